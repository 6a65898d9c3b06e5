/// <summary>A creature that leaps onto the DJ's turntable, and is flicked from there to the dance floor.</summary>
internal sealed class DanceClubDJZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float LAUNCH_ANGLE = 60; // degrees
    const float MAX_WAIT = 2; // seconds on the turntable

    // Metres from the dance floor's teleport point, along the world's axes.
    static readonly Vector3 _landingOffset = new(0, 0.2f, -0.5f);

    internal required VXTeleportPointData _DanceFloorTPData;
    internal required VXInstanceIDData _TurnTableLandLocationID;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    VXTeleportPoint? _DanceFloorTP;
    Transform? _TurnTableLandLocation;
    bool _wasFlicked;

    protected override void OnCreate()
    {
        base.OnCreate();
        _DanceFloorTP = VXTeleportManager.GetPoint(_DanceFloorTPData);
        _TurnTableLandLocation = VXInstanceIDManager.GetObject(_TurnTableLandLocationID)?.Transform;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnLaunchTowardPlayer, OnLaunchTowardPlayer);
    }

    protected override IEnumerator RevealRoutine()
    {
        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        yield return Fly(_TurnTableLandLocation!.Position, looksAhead: false);

        _Delegates.OnLandOnTurnTable?.Invoke();
        // A change of music may distract the DJ. The creature must not sit there for good, with saving paused.
        for (var wait = 0f; !_wasFlicked && wait < MAX_WAIT; wait += Time.Delta)
            yield return null;

        yield return Fly(_DanceFloorTP!.Transform.Position + _landingOffset, looksAhead: true);

        InteractiveObject.SetCanBeSelected(true);
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
    }

    Tween Fly(Vector3 destination, bool looksAhead)
    {
        var arc = ProjectileMotion.CalculateMotion(Transform.Position, destination, LAUNCH_ANGLE);
        return Tween.Value(0, 1, arc.totalTravelTime, Move).Ease(Ease.Linear).Target(this);

        void Move(float progress)
        {
            if (looksAhead)
                Transform.MoveAlong(arc, progress);
            else
                Transform.Position = ProjectileMotion.GetPosition(arc, progress, timeIsNormalized: true);
        }
    }

    void OnLaunchTowardPlayer() => _wasFlicked = true;

    internal sealed class Delegates
    {
        public BasicEventData? OnLandOnTurnTable;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnLaunchTowardPlayer;
    }
}
