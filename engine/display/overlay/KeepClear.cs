namespace Engine;

/// <summary>
/// Marks what the player should see or read, such as a sign, a screen, a label on it or a clue: all that its object and the children show.
/// While it is in sight, speech bubbles and the line of keys keep off it.
/// </summary>
public sealed class KeepClear : Component
{
    /// <summary>What covers all of it goes this far to leave it clear, in halves of the view's height.</summary>
    internal const float WEIGHT = 3;

    const float WEIGHT_IF_SOUGHT = 8;

    /// <summary>Around it, in metres at a distance of one metre.</summary>
    public const float GAP = 0.015f;

    const float MIN_SOUGHT_PART = 0.25f; // a smaller share can't be made out
    const float MAX_DISTANCE = 8; // metres
    const float MIN_SIZE = 0.06f; // metres at a distance of one metre; smaller things can't be made out
    const float THICKNESS = 0.3f; // metres
    const float MAX_SLANT = 65; // degrees from which letters are seen; farther aside nobody reads them
    const int TICKS_PER_LOOK = 18;

    readonly List<Renderer> _renderers = [];
    Label? _label;
    CanvasGroup? _group;
    int _ticksToLook;
    bool _isInSight,
        _isLettered;

    /// <summary>The size of something that is modelled with its room and has no renderer of its own, around the object.</summary>
    public Vector3? Size { get; init; }

    /// <summary>The player is being led to it, so that the part counts which the window's edge leaves.</summary>
    public bool IsSought { get; init; }

    /// <summary>Adds all that can be seen now.</summary>
    /// <param name="picture">
    /// If given, what its edge cuts off by more than half gives no reason to move: nobody reads that. Nor does a sign as a whole, which may have a
    /// long post, if its lettering is marked by itself.
    /// </param>
    public static void AddAllTo(ViewLayout layout, Transform eyes, ViewArea? picture = null)
    {
        foreach (var (area, isSought, isLettered) in Run.Get<View>().FindAreas(eyes))
        {
            if (isSought && picture is { } whole && area.ShareCoveredBy(whole) > MIN_SOUGHT_PART)
                layout.KeepClear(area.CutTo(whole), WEIGHT_IF_SOUGHT);
            else if (IsInPicture(area, picture) && !(picture is not null && isLettered))
                layout.KeepClear(area, WEIGHT);
            else if (picture is { } frame && area.ShareCoveredBy(frame) > 0)
                layout.KeepOff(area.CutTo(frame));
        }
    }

    /// <summary>Whether at least half of an area is in the picture, if one is given.</summary>
    internal static bool IsInPicture(in ViewArea area, ViewArea? picture) => picture is not { } whole || area.ShareCoveredBy(whole) > 0.5f;

    /// <summary>Whether no wall stands between the eyes and the middle of a thing.</summary>
    /// <param name="thickness">Metres before the middle that may belong to the thing itself.</param>
    internal static bool IsInSight(Vector3 eyes, Vector3 middle, float thickness)
    {
        var way = middle - eyes;
        return !Space.Raycast(eyes, way, way.Length() - thickness, out _, 1u << Layers.DEFAULT, TriggerMode.Ignore);
    }

    /// <summary>Where it appears. Null if it can't be seen.</summary>
    /// <param name="toEyes">From world space to the eyes'.</param>
    public ViewArea? FindArea(in Matrix4x4 toEyes)
    {
        if (!_isInSight)
            return null;

        var seen = ViewArea.EMPTY;
        if (Size is { } size)
            seen = seen.Including(Bounds.FromCentre(Vector3.Zero, size), Transform.ToWorld * toEyes);
        if (_label is { IsActive: true, Content: not "" } label && _group is not { Alpha: 0 } && IsReadable(label.Transform, toEyes))
            seen = seen.Including(
                new Bounds(new Vector3(label.MinCorner, 0), new Vector3(label.MaxCorner, 0)),
                label.Transform.ToWorld * toEyes
            );

        foreach (var renderer in _renderers)
        {
            if (
                renderer is { IsActive: true, CurrentMesh.Bounds: { IsEmpty: false } bounds }
                && (renderer is not Text || IsReadable(renderer.Transform, toEyes))
            )
                seen = seen.Including(bounds, renderer.LocalToWorld * toEyes);
        }

        // Nothing, or something that reaches behind the eyes, has no finite size.
        return Math.Max(seen.Size.X, seen.Size.Y) is > MIN_SIZE and < float.PositiveInfinity ? seen : null;
    }

    /// <summary>Whether the eyes are before the letters, and not aside or behind them as where a lid hangs open.</summary>
    static bool IsReadable(Transform letters, in Matrix4x4 toEyes) =>
        Vectors.Angle(Vector3.TransformNormal(letters.Forward, toEyes), Vector3.Transform(letters.Position, toEyes)) < MAX_SLANT;

    protected internal override void OnEnable()
    {
        EnabledComponents<KeepClear>.All.Add(this);
        // Spread over the ticks, since a level has hundreds.
        _ticksToLook = EnabledComponents<KeepClear>.All.Count % TICKS_PER_LOOK;
    }

    protected internal override void OnDisable() => EnabledComponents<KeepClear>.All.Remove(this);

    protected internal override void OnTick()
    {
        if (--_ticksToLook > 0)
            return;

        _ticksToLook = TICKS_PER_LOOK;
        _isInSight = Headset.HeadCamera is { } camera && IsInSight(camera.Transform.Position);
    }

    bool IsInSight(Vector3 eyes)
    {
        // Many a sign is modelled in its place, and has its origin in the middle of the room.
        var place = Object.Get<Renderer>() is { CurrentMesh: not null } renderer ? renderer.Bounds.Centre : Transform.Position;
        if (Vector3.Distance(eyes, place) > MAX_DISTANCE)
            return false;

        _renderers.Clear();
        Object.CollectInChildren(_renderers);
        _label = Object.Get<Label>();
        _group = _label is null ? null : Object.GetInParents<CanvasGroup>();
        var bounds = _label is null ? Bounds.EMPTY : Bounds.FromCentre(_label.PointAt(new Vector2(0.5f)), Vector3.Zero);
        _isLettered = false;
        foreach (var part in _renderers)
        {
            bounds = bounds.Including(part.Bounds);
            _isLettered |= part is Text && part.Object != Object && part.Object.Get<KeepClear>() is not null;
        }

        if (Size is not null)
            bounds = bounds.Including(Transform.Position);

        return !bounds.IsEmpty && IsInSight(eyes, bounds.Centre, THICKNESS);
    }

    /// <summary>The areas of all that can be seen, found once a tick for all who ask.</summary>
    sealed class View
    {
        readonly List<(ViewArea Area, bool IsSought, bool IsLettered)> _areas = [];
        (long Tick, Vector3 Position, Quaternion Rotation) _found = (-1, default, default);

        public List<(ViewArea Area, bool IsSought, bool IsLettered)> FindAreas(Transform eyes)
        {
            var now = (Time.Tick, eyes.Position, eyes.Rotation);
            if (now == _found)
                return _areas;

            _found = now;
            _areas.Clear();
            var toEyes = eyes.ToLocal;
            foreach (var thing in EnabledComponents<KeepClear>.All)
            {
                if (thing.FindArea(toEyes) is { } area)
                    _areas.Add((area.Grown(GAP), thing.IsSought, thing._isLettered));
            }

            return _areas;
        }
    }
}
