/// <summary>
/// A source of liquid. It draws the liquid in its colour, and wets the <see cref="WettableProperty"/> that it is fired at.
/// Its owner, usually a <see cref="Spout"/>, casts for the target and fires once a tick.
/// </summary>
internal sealed class WetAction : ActionBase, IContentCheck
{
    const float COLOR_FADE_TIME = 1; // seconds
    const float HIT_DISTANCE_TOLERANCE = 1e-6f; // metres

    internal LiquidData _LiquidData = LiquidData.Standard;
    internal LiquidData.Type _StartingLiquidType;

    /// <summary>Selects which of the next three fields draws the liquid.</summary>
    internal LiquidRenderType _liquidRenderType;

    internal ParticleSystem? _LiquidParticles;
    internal ParticleSystemController? _ParticleController;
    internal BezierLiquidStream? _BezierStream;

    internal float _wetnessIncreaseSpeed = 1; // amount per second
    internal bool _canCauseControllerRumble = true;

    Color _currentColor,
        _startingColor,
        _targetColor;
    float _lastHitDistance;
    float? _speedOverride;

    public enum LiquidRenderType
    {
        Particles = 0,
        BezierStream = 1,
        None = 2,
        ParticleController = 3,
    }

    public static ActionEvent OnWet => EventOf<WetAction>();

    /// <summary>Setting it leaves the colour as it is; see <see cref="SetLiquidType"/>.</summary>
    public LiquidData.Type CurrentLiquidType { get; set; }

    /// <summary>The colour shown, which lags behind a change of liquid.</summary>
    public Color CurrentColor => _currentColor;

    public bool CanCauseControllerRumble => _canCauseControllerRumble;

    /// <summary>The amount for this tick.</summary>
    public float WetnessIncreaseSpeed => (_speedOverride ?? _wetnessIncreaseSpeed) * Time.Delta;

    ParticleSystem? Particles => _liquidRenderType == LiquidRenderType.Particles ? _LiquidParticles : null;

    ParticleSystemController? Controller => _liquidRenderType == LiquidRenderType.ParticleController ? _ParticleController : null;

    BezierLiquidStream? Stream => _liquidRenderType == LiquidRenderType.BezierStream ? _BezierStream : null;

    /// <summary>Changes the liquid at once. Its colour follows over a second, unless <paramref name="instantly"/>.</summary>
    public void SetLiquidType(LiquidData.Type type, bool instantly)
    {
        if (type == CurrentLiquidType)
            return;

        Tween.Kill(this);
        _targetColor = _LiquidData.GetSettingsForType(type).Color;
        // After no liquid at all, a fade would begin in black.
        if (_currentColor.A == 0)
            _currentColor = _targetColor.WithAlpha(0);

        (CurrentLiquidType, _startingColor) = (type, _currentColor);
        if (instantly)
            UpdateLiquidColor(1);
        else
            Tween.Value(0, 1, COLOR_FADE_TIME, UpdateLiquidColor).Ease(Ease.Linear).Target(this);
    }

    /// <param name="rate">Amount per second.</param>
    public void OverrideWetnessIncreaseRate(float rate) => _speedOverride = rate;

    /// <param name="t">Progress of the fade to the current liquid's colour, 0 to 1.</param>
    public void UpdateLiquidColor(float t) => SetLiquidColor(_currentColor = Color.Lerp(_startingColor, _targetColor, t));

    public void SetLiquidColor(Color color)
    {
        (Particles ?? Controller?.MainModule)?.StartColor = color;
        Stream?.SetColor(color);
    }

    public void SetLiquidPressure(float pressure) => Stream?.SetPressure(pressure);

    public void RefreshLiquidRenderer(bool instantly) => Stream?.Refresh(instantly);

    public void SetLiquidHitPoint(Vector3 point) => Stream?.SetBezierPoints(point);

    /// <summary>Shows or hides the liquid. Firing doesn't depend on it.</summary>
    public void ToggleLiquid(bool on)
    {
        Stream?.SetVisible(on);
        Particles?.Object.ActiveSelf = on;
        if (on)
        {
            Particles?.Play();
            Controller?.Play();
        }
        else
        {
            Controller?.Stop();
            _lastHitDistance = 0;
        }
    }

    public IEnumerable<string> FindContentProblems()
    {
        if (_liquidRenderType != LiquidRenderType.None && Particles is null && Controller is null && Stream is null)
            yield return $"The liquid is to be drawn as {_liquidRenderType}, but that field is empty";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetLiquidType(_StartingLiquidType, instantly: true);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        var hit = payload.RaycastHitData;
        if (MathF.Abs(hit.Distance - _lastHitDistance) > HIT_DISTANCE_TOLERANCE)
            SetLiquidHitPoint(hit.Point);

        OnWet.Raise(payload, target, contact);
        _lastHitDistance = hit.Distance;
    }
}
