/// <summary>
/// A security beam along its forward axis. It is invisible except in smoke, and while it flashes after a trip. Belongs under a
/// <see cref="SecurityLaserArray"/>.
/// </summary>
internal sealed class SecurityLaser : VXObjectBase
{
    const float RADIUS = 0.034f; // metres: of the cast, and the width of the trigger
    const float FLASH_TIME = 0.75f; // seconds, each way
    const float SMOKE_GLOW_RADIUS = 50; // metres: the whole beam
    const float MIN_WIDTH = 0.4f; // of the weakest beam, as fractions of a full one
    const float MIN_BRIGHTNESS = 0.75f; // of the weakest beam, as fractions of a full one

    /// <summary>A beam from the origin along +Z, as long as its mesh. On an object of its own, which gets thinner with the beam.</summary>
    internal required MeshRenderer _LineRenderer;

    internal required Color _Color;
    internal required SmokableProperty _Smokable;
    internal readonly Listeners _Listeners = new();

    BoxCollider _Trigger = null!;
    float _laserDistance,
        _currentSmokedAmount;
    bool _isSecurityActive;

    public Collider Trigger => _Trigger;

    public bool IsSmoked => _currentSmokedAmount > 0;

    public void SetVisibility(float visibility) => _LineRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    public void SetSmokedVisibility(float visibility) => _LineRenderer.SetInstancedProperty(ShaderProps.SMOKED_VISIBILITY, visibility);

    /// <summary>
    /// A beam without power can't be tripped. A weak one is thin rather than faint, since a beam that can't be seen would still trip.
    /// </summary>
    public void SetLaserPower(float val)
    {
        _LineRenderer.SetInstancedProperty(ShaderProps.LASER_POWER, val);
        ToggleLaser(val > 0);
        if (val <= 0)
            return;

        var width = float.Lerp(MIN_WIDTH, 1, val);
        _LineRenderer.Transform.LocalScale = new Vector3(width, width, 1);
        _LineRenderer.SetInstancedProperty(ShaderProps.COLOR, _Color with { A = float.Lerp(MIN_BRIGHTNESS, 1, val) / val });
    }

    public void ToggleLaser(bool on)
    {
        if (_Trigger.Enabled != on)
            _Trigger.Enabled = _LineRenderer.Enabled = on;
    }

    public void SetHitPointAndRadius(Vector3 position, float radius) =>
        _LineRenderer.SetInstancedProperty(ShaderProps.HIT_POSITION_AND_RADIUS, new Vector4(position, radius));

    /// <summary>Finds what stands in the beam, and flashes if there is something.</summary>
    public bool FireRay(uint layerMask, out RaycastHit hit)
    {
        var isHit = Space.SphereCast(
            Transform.Position,
            RADIUS,
            Transform.Forward,
            _laserDistance,
            out hit,
            layerMask,
            TriggerMode.Include
        );
        if (isHit)
            FadeInOut();

        return isHit;
    }

    public void FadeInOut()
    {
        Tween.Kill(this);
        Tween.Value(0, 1, FLASH_TIME, SetVisibility).Ease(Ease.Linear).Loops(2, LoopKind.Yoyo).Target(this);
    }

    protected override void OnRegister()
    {
        // Ahead of the array, whose first target switches the triggers.
        _laserDistance = _LineRenderer.Mesh?.Bounds.Max.Z ?? 1;
        _Trigger = Object.Add(
            new BoxCollider
            {
                IsTrigger = true,
                Centre = new Vector3(0, 0, _laserDistance / 2),
                Size = new Vector3(RADIUS, RADIUS, _laserDistance),
            }
        );
        SetVisibility(0);
        SetSmokedVisibility(0);
    }

    protected override void OnEnable()
    {
        Hear(_Smokable.OnSmoked, OnSmoked);
        Hear(_Listeners.OnSecurityTriggered, OnSecurityTriggered);
        Hear(_Listeners.OnSecurityReset, OnSecurityReset);
    }

    void OnSmoked(float smokedAmount)
    {
        if (_isSecurityActive)
            smokedAmount = 0;
        else if (smokedAmount >= _currentSmokedAmount)
            SetHitPointAndRadius((Transform.Parent ?? Transform).Position, SMOKE_GLOW_RADIUS);

        _currentSmokedAmount = smokedAmount;
        SetSmokedVisibility(smokedAmount);
    }

    void OnSecurityTriggered()
    {
        _isSecurityActive = true;
        _Smokable.SetActive(false);
        _Smokable.OverrideSmokedAmount(0);
    }

    void OnSecurityReset()
    {
        _isSecurityActive = false;
        _Smokable.SetActive(true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSecurityTriggered,
            OnSecurityReset;
    }
}
