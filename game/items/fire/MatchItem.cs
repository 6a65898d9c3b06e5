/// <summary>
/// A match: struck once it has been picked up, it burns with a flame that trails the hand. Pooled, so it is reset when disabled.
/// </summary>
internal sealed class MatchItem : VXObjectBase
{
    const float LIGHT_TIME = 0.25f; // seconds
    const float OUT_TIME = 0.1f; // seconds

    internal required Item _Item;
    internal required FlamableProperty _FlamableProperty;
    internal required SparkAction _SparkAction;

    /// <summary>Offers to strike the match, until it burns.</summary>
    internal required Usable _Usable;

    /// <summary>Its tip glows while the match burns.</summary>
    internal required Renderer _MatchRenderer;

    /// <summary>Sways with the match and fades by its visibility.</summary>
    internal required Renderer _FlameRenderer;

    /// <summary>Metres by which the flame trails, for each metre a second.</summary>
    internal float _velocityScale = 1;

    internal HarmonicMotion.SpringSettings _flameMoveSettings = new(0.4f, 18);
    internal Color _matchTipLitColor;

    bool _isFireEnabled,
        _isInitialized;
    float _currentFlameVisibility;
    Vector3 _currentFlameVelocity,
        _springVelocity;
    Routine? _flameRoutine;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetFlameVisibility(0);
        _FlameRenderer.Object.ActiveSelf = false;
    }

    protected override void OnEnable()
    {
        // A match can't burn before it is picked up, or a fire near the box would light the whole supply.
        _FlamableProperty.SetActive(false);
        if (_isInitialized)
            CalculateSpring();

        _Item.ToggleKinematic(true);
        _SparkAction.SetActivated(true);
        Hear(_FlamableProperty.OnFireToggled, OnFireToggled);
        Hear(_Item.InteractiveObject.OnSelectByInteractor, OnHandSelect);
    }

    protected override void OnStart()
    {
        _SparkAction.SetActivated(true);
        StartRoutine(Initialize());
    }

    protected override void OnDisable()
    {
        _Item.ToggleKinematic(true);
        _isInitialized = true;
        SetFireEnabled(false, instantly: true);
    }

    IEnumerator Initialize()
    {
        yield return null;
        if (_isInitialized)
            yield break;

        CalculateSpring();
        _isInitialized = true;
    }

    void CalculateSpring()
    {
        if (!_flameMoveSettings.IsInitialized)
            _flameMoveSettings.Calculate();
    }

    void OnHandSelect(VXInteractiveObjectBase obj, VXInteractorBase interactor) => _FlamableProperty.SetActive(true);

    void OnFireToggled(bool fireOn) => SetFireEnabled(fireOn, instantly: false);

    void SetFireEnabled(bool enabled, bool instantly)
    {
        if (_isFireEnabled == enabled)
            return;

        _isFireEnabled = enabled;
        _SparkAction.SetActivated(!enabled);
        _Usable.Enabled = !enabled;
        if (enabled)
        {
            _FlameRenderer.Object.ActiveSelf = true;
            Restart(ref _flameRoutine, Burn());
        }

        if (!instantly)
        {
            TweenFlameVisibility(enabled, enabled ? LIGHT_TIME : OUT_TIME);
            return;
        }

        Tween.Kill(this);
        SetFlameVisibility(enabled ? 1 : 0);
        _FlameRenderer.Object.ActiveSelf = enabled;
    }

    void TweenFlameVisibility(bool enabled, float duration)
    {
        Tween.Kill(this);
        Tween
            .Value(_currentFlameVisibility, enabled ? 1 : 0, duration, SetFlameVisibility)
            .Ease(enabled ? Ease.OutBack : Ease.Linear)
            .Id(this)
            .OnComplete(() => _FlameRenderer.Object.ActiveSelf = _isFireEnabled);
    }

    void SetFlameVisibility(float visibility)
    {
        _currentFlameVisibility = visibility;
        _MatchRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(Color.CLEAR, _matchTipLitColor, visibility));
        _FlameRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    /// <summary>Sways the flame for as long as the match burns: it is put out, or dropped.</summary>
    IEnumerator Burn()
    {
        (_currentFlameVelocity, _springVelocity) = (Vector3.Zero, Vector3.Zero);
        while (_isFireEnabled)
        {
            CalculateSpring();
            var velocity = _Item.InteractiveObject is { HasRigidbody: true } obj ? obj.Rigidbody.velocity : Vector3.Zero;
            HarmonicMotion.Calculate(
                ref _currentFlameVelocity,
                ref _springVelocity,
                velocity * _velocityScale,
                _flameMoveSettings.MotionParams
            );
            _FlameRenderer.SetInstancedProperty(ShaderProps.VELOCITY, _currentFlameVelocity);
            yield return null;
        }
    }
}
