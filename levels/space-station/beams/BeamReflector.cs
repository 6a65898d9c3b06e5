/// <summary>
/// A link in a chain of mirrors. It is lit while the ray of the link before it hits its body, and then casts a ray of its own. The first
/// link is the <see cref="BeamSource"/>'s, the last one the <see cref="SolarPanel"/>'s.
/// </summary>
internal sealed class BeamReflector : Component
{
    public const float POINT_LIGHT_OFFSET = 0.12358f; // metres between the light and the beam's end

    // Metres and seconds.
    const float RAY_START_OFFSET = 0.05f,
        GLOW_FADE_TIME = 0.5f;

    internal BeamReflector? _PreviousReflector,
        _NextReflector;

    /// <summary>The beam that leaves this link, one metre long as it is modelled.</summary>
    internal MeshRenderer? _BeamRenderer;

    /// <summary>Shines where the beam ends.</summary>
    internal Light? _PointLight;

    /// <summary>The mechanisms that turn this link.</summary>
    internal ConnectedObjectBase[] _ConnectedObjects = [];

    /// <summary>Glow while this link is the selected one.</summary>
    internal MeshRenderer[] _GlowRenderers = [];

    internal ColorPaletteData _ReflectorControlsColorPalette = new();

    /// <summary>
    /// Degrees by which the ray may miss the next link's middle and is still drawn to it, for a mirror that is held by hand.
    /// </summary>
    internal float _aimTolerance;

    /// <summary>The middle of this link, if that isn't its own position.</summary>
    internal Transform? _Middle;

    /// <summary>This link's number on the selector.</summary>
    internal int _reflectorIndex = -1;

    /// <summary>The origin's forward axis is the mirror's normal. It has to lie a little before the link's own position.</summary>
    internal RaycastSettings _RaycastSettings;

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Color _currentGlowColor;

    /// <summary>Raised when the link is lit or no longer lit.</summary>
    public VXCallback<bool> OnHitByPreviousUpdated { get; } = new();

    /// <summary>The direction of the ray that leaves this link.</summary>
    public Vector3 BeamDirection { get; private set; }

    public bool IsLit { get; private set; }

    /// <summary>Where the ray that leaves this link ends. Only valid while <see cref="Lights"/> holds for something.</summary>
    public Vector3 End => _RaycastSettings.HitData.Point;

    Transform RayOrigin => _RaycastSettings.Origin ?? Transform;

    /// <summary>Works out this link's ray, and with it every link after it.</summary>
    /// <param name="hitByPrevious">Whether the ray of the link before has hit this one.</param>
    /// <param name="hitPoint">Where it has; none for the first link.</param>
    public void UpdateBeam(bool hitByPrevious, Vector3? hitPoint)
    {
        SetHitByPrevious(hitByPrevious);
        var start = hitPoint ?? RayOrigin.Position;
        var isHitInFront = Vector3.Dot((start - Transform.Position).Normalized(), RayOrigin.Forward) > 0;
        if (!hitByPrevious || _NextReflector is null || !isHitInFront)
        {
            ToggleLightBeam(false);
            if (_NextReflector is null)
                return;

            _NextReflector.UpdateBeam(false, null);
            _Delegates.OnRaycastHitUpdated?.Invoke(null);
            return;
        }

        BeamDirection = _PreviousReflector is null
            ? RayOrigin.Forward
            : Vector3.Reflect(_PreviousReflector.BeamDirection, RayOrigin.Forward);
        var toNext = (_NextReflector._Middle ?? _NextReflector.Transform).Position - start;
        if (Vectors.Angle(BeamDirection, toNext) < _aimTolerance)
            BeamDirection = toNext.Normalized();

        ref var ray = ref _RaycastSettings;
        var didHit = Space.Raycast(
            start + BeamDirection * RAY_START_OFFSET,
            BeamDirection,
            ray.Distance,
            out ray.HitData,
            ray.LayerMask,
            ray.QueryTriggers
        );
        ToggleLightBeam(true);
        if (didHit)
        {
            // A mirror that sits in a clip has no body of its own.
            var isNextLit = ray.HitData.Collider!.Transform.IsSelfOrDescendantOf(_NextReflector.Transform);
            _NextReflector.UpdateBeam(isNextLit, isNextLit ? ray.HitData.Point : null);
            _Delegates.OnRaycastHitUpdated?.Invoke(ray.HitData.Collider);
        }
        else
        {
            _NextReflector.UpdateBeam(false, null);
            _Delegates.OnRaycastHitUpdated?.Invoke(null);
        }

        UpdateLightBeam(start, BeamDirection, didHit ? ray.HitData.Distance : ray.Distance);
    }

    public void SetHitByPrevious(bool hitByPrevious)
    {
        if (hitByPrevious == IsLit)
            return;

        IsLit = hitByPrevious;
        OnHitByPreviousUpdated.Run(hitByPrevious);
    }

    /// <summary>Whether the ray that leaves this link ends on the thing, or on a part of it.</summary>
    public bool Lights(SceneObject thing) =>
        _BeamRenderer is { Enabled: true } && _RaycastSettings.HitData.Collider?.Transform.IsSelfOrDescendantOf(thing.Transform) == true;

    protected override void OnCreate() => ToggleLightBeam(false);

    protected override void OnEnable() => Hear(_Listeners.OnReflectorSelectorSettle, OnReflectorSelectorSettle);

    void ToggleLightBeam(bool on)
    {
        _BeamRenderer?.Enabled = on;
        // With the spot that is seen there.
        _PointLight?.Object.ActiveSelf = on;
    }

    void UpdateLightBeam(Vector3 position, Vector3 direction, float distance)
    {
        if (_BeamRenderer is null)
            return;

        _BeamRenderer.Transform.SetPose(position, Rotations.Look(direction));
        _BeamRenderer.SetInstancedProperty(ShaderProps.DISTANCE, distance);
        _PointLight?.Transform.LocalPosition = Vector3.UnitZ * (distance - POINT_LIGHT_OFFSET);
    }

    void OnReflectorSelectorSettle(int settleIndex)
    {
        var isSelected = settleIndex == _reflectorIndex;
        SetConnectedObjectsActive(isSelected);
        AnimateGlowColors(isSelected ? _ReflectorControlsColorPalette.GetHDRColorAtIndex(_reflectorIndex) : Color.BLACK);
    }

    void SetConnectedObjectsActive(bool active)
    {
        foreach (var connected in _ConnectedObjects)
            connected.SetCanMove(active);
    }

    void AnimateGlowColors(Color target)
    {
        Tween.Kill(this);
        Tween.Value(_currentGlowColor, target, GLOW_FADE_TIME, SetGlowColor).Ease(Ease.OutSine).Target(this);
    }

    void SetGlowColor(Color color)
    {
        _currentGlowColor = color;
        _GlowRenderers.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);
    }

    internal sealed class Delegates
    {
        /// <summary>Raised with what the ray hits, or none, at every update.</summary>
        public ColliderEventData? OnRaycastHitUpdated;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnReflectorSelectorSettle;
    }
}
