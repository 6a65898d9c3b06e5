/// <summary>Lights renderers between two rooms like the room that the player is in, by moving the point that picks their probe.</summary>
internal sealed class AnchorOverrideUpdater : Component, IContentCheck
{
    internal required Renderer[] _Renderers;
    internal required Anchor[] _Anchors;

    /// <summary>
    /// All the renderers share one anchor, and the latest call wins. Disabling the component
    /// doesn't put the earlier anchor back.
    /// </summary>
    public void ApplyAnchorOverride(Transform anchor)
    {
        foreach (var renderer in _Renderers)
            renderer.ProbeAnchor = anchor;
    }

    /// <summary>
    /// Init leaves out points that the scene lacks without a word, so this check is what reports
    /// them.
    /// </summary>
    public IEnumerable<string> FindContentProblems() =>
        _Anchors
            .SelectMany(static anchor => anchor._teleportPointsData)
            .Where(static data => VXTeleportManager.GetPoint(data) is null)
            .Select(static data => $"waits for {data}, which is not in the scene");

    /// <summary>
    /// Must precede the subscribing, which goes through the points that Init looks up. Until then
    /// an anchor's list is empty and nothing would be hooked up.
    /// </summary>
    protected override void OnCreate() => Array.ForEach(_Anchors, anchor => anchor.Init(this));

    protected override void OnEnable() => Array.ForEach(_Anchors, static anchor => anchor.SubscribeToTPEvents(true));

    protected override void OnDisable() => Array.ForEach(_Anchors, static anchor => anchor.SubscribeToTPEvents(false));

    /// <summary>The location that is used from the player's arrival on one of the points.</summary>
    internal sealed class Anchor(Transform location, params VXTeleportPointData[] points)
    {
        internal readonly Transform _anchorLocation = location;
        internal readonly VXTeleportPointData[] _teleportPointsData = points;

        VXTeleportPoint[] _teleportPoints = [];
        AnchorOverrideUpdater? _updater;
        bool _subscribedToEvents;

        public void Init(AnchorOverrideUpdater updater) =>
            (_updater, _teleportPoints) = (updater, [.. _teleportPointsData.Select(VXTeleportManager.GetPoint).OfType<VXTeleportPoint>()]);

        public void SubscribeToTPEvents(bool subscribe)
        {
            // Keeps repeated calls from adding the callback twice to a point, or removing it when
            // it was not added.
            if (subscribe == _subscribedToEvents)
                return;

            _subscribedToEvents = subscribe;
            foreach (var point in _teleportPoints)
            {
                if (subscribe)
                    point.OnPointEntered.AddCallback(OnPointEntered);
                else
                    point.OnPointEntered.RemoveCallback(OnPointEntered);
            }

            // A player who already stands on one of the points won't enter it again, so the anchor
            // is applied here. If two anchors name that point, the later one in _Anchors wins,
            // because they subscribe in order.
            if (subscribe && VXTeleportManager.GetCurrentPoint() is { } here && _teleportPoints.Contains(here))
                OnPointEntered();
        }

        public void OnPointEntered() => _updater?.ApplyAnchorOverride(_anchorLocation);
    }
}
