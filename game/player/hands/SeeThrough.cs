using Vorlix;

/// <summary>
/// Turns a part of the player translucent while it covers what the player looks at, a control within reach, or what such a control has
/// as its <see cref="HandleView"/>. It changes nothing but the picture. A skinned mesh is tested bone by bone, any other by its bounds.
/// </summary>
internal class SeeThrough : Component
{
    /// <summary>The usual opacity when fully faded.</summary>
    public const float MIN_OPACITY = 0.35f;

    /// <summary>The opacity of an arm that holds a plunger or covers a button. The usual one would hide the plunger's stroke, and tint the button.</summary>
    const float FAINT_OPACITY = 0.12f;

    const float FADE_SPEED = 5;             // opacity per second

    /// <summary>How far from the middle of a subject's bounds its sides are tested, as a share of the bounds.</summary>
    const float SUBJECT_MARGIN = 0.35f;

    internal required Renderer _Renderer;
    internal float _minOpacity = MIN_OPACITY;

    /// <summary>The hand that the renderer is a part of, if any.</summary>
    internal VXInput.Controller _controller;

    /// <summary>The box around the whole renderer, once a line of sight has been tested in this tick.</summary>
    Bounds? _bounds;

    public float Opacity { get; private set; } = 1;

    protected override void OnLate()
    {
        _bounds = null;
        var opacity = Scalars.Towards(Opacity, FindOpacity(), FADE_SPEED * Time.UnscaledDelta);
        if (opacity == Opacity)
            return;

        Opacity = opacity;
        _Renderer.Properties.Set(ShaderProperty.VISIBILITY, opacity);
    }

    /// <summary>The distance at which the line of sight enters the renderer, or infinity if it passes by.</summary>
    protected virtual float Raycast(Vector3 eye, Vector3 gaze)
    {
        // Most lines of sight miss the hand by far, and needn't be tested against each bone.
        var distance = DistanceTo(_bounds ??= _Renderer.Bounds, eye, gaze);
        if (_Renderer is not SkinnedRenderer { Bones: { Count: > 0 } bones } skin || float.IsInfinity(distance))
            return distance;

        var nearest = float.PositiveInfinity;
        for (var i = 0; i < bones.Count; i++)
            nearest = Math.Min(nearest, DistanceTo(skin.GetBoneBounds(bones[i]), bones[i].PointToLocal(eye), bones[i].VectorToLocal(gaze)));

        return nearest;
    }

    protected virtual bool CoversTarget()
    {
        var head = VXCameraRig.instance.GetCenter();
        var distance = Raycast(head.Position, head.Forward);
        // What lies in front, such as the held item, is the target itself.
        var coversGaze = float.IsFinite(distance) && !Space.Raycast(head.Position, head.Forward, distance, out _, GameLayers.Scenery, TriggerMode.Ignore);
        return coversGaze || CoversControl(head);
    }

    float FindOpacity()
    {
        if (HoldsPlunger())
            return FAINT_OPACITY;

        if (!CoversTarget())
            return 1;

        var coversButton = _controller != default && CoversControl(VXCameraRig.instance.GetCenter(), buttonsOnly: true);
        return coversButton ? FAINT_OPACITY : _minOpacity;
    }

    bool HoldsPlunger() =>
        _controller != default && AvatarHands.On(_controller == VXInput.Controller.RHandController)?.Held?.Get<IFixture>() is { IsPlunger: true };

    bool CoversControl(Transform head, bool buttonsOnly = false)
    {
        var eye = head.Position;
        foreach (var (collider, isButton, subject) in Run.Get<ControlsInReach>().Find(head))
        {
            if (buttonsOnly && !isButton)
                continue;

            if (Covers(eye, collider.Bounds.Centre) && !IsBehindScenery(eye, collider))
                return true;

            if (subject is not null && CoversSubject(eye, subject))
                return true;
        }

        return false;
    }

    bool CoversSubject(Vector3 eye, Transform subject)
    {
        if (subject.Object.Get<Renderer>() is not { Bounds: var bounds })
            return Covers(eye, subject.Position);

        var (up, aside) = (SUBJECT_MARGIN * bounds.Size.Y * Vector3.UnitY, SUBJECT_MARGIN * bounds.Size with { Y = 0 });
        return Covers(eye, bounds.Centre) || Covers(eye, bounds.Centre + up + aside) || Covers(eye, bounds.Centre + up - aside)
            || Covers(eye, bounds.Centre - up + aside) || Covers(eye, bounds.Centre - up - aside);
    }

    static bool IsBehindScenery(Vector3 eye, Collider control)
    {
        var way = control.Bounds.Centre - eye;
        return Space.Raycast(eye, way, way.Length(), out var hit, GameLayers.Scenery, TriggerMode.Ignore) && hit.Collider != control;
    }

    bool Covers(Vector3 eye, Vector3 point) => Raycast(eye, (point - eye).Normalized()) < Vector3.Distance(eye, point);

    static float DistanceTo(Bounds box, Vector3 origin, Vector3 direction) =>
        !box.IsEmpty && box.Raycast(origin, direction, out var distance) ? distance : float.PositiveInfinity;
}

/// <summary>The controls before the player's eyes, searched for once a tick for all that could cover them.</summary>
internal sealed class ControlsInReach
{
    /// <summary>Metres from the eyes within which controls are kept in sight.</summary>
    const float REACH = 1.5f;

    readonly uint _layers = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH);
    readonly Collider[] _found = new Collider[48];
    readonly List<(Collider Collider, bool IsButton, Transform? Subject)> _controls = [];
    long _searchTick = -1;

    /// <summary>Each control, with what its <see cref="HandleView"/> shows.</summary>
    public List<(Collider Collider, bool IsButton, Transform? Subject)> Find(Transform head)
    {
        if (_searchTick == Time.Tick)
            return _controls;

        _searchTick = Time.Tick;
        _controls.Clear();
        var count = Space.FindInSphere(head.Position + REACH / 2 * head.Forward, REACH / 2, _found, _layers, TriggerMode.Ignore);
        foreach (var collider in _found.AsSpan(0, count))
        {
            if (collider.Object.GetInParents<IFixture>() is { } control)
                _controls.Add((collider, control.Motion == FixtureMotion.Push, collider.Object.GetInParents<HandleView>()?.Subject));
        }

        // The buffer would keep a level in memory that has been left.
        Array.Clear(_found);
        return _controls;
    }
}
