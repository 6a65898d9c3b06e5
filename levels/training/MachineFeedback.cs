using Vorlix;

/// <summary>
/// Animates the practice machine with the parts attached so far. The gear spins and powers the lamp in proportion to the dial,
/// so that a player who experiments sees progress.
/// </summary>
internal sealed class MachineFeedback : Component
{
    // Degrees per second.
    const float MIN_GEAR_SPEED = 30, MAX_GEAR_SPEED = 540;

    /// <summary>How quickly the power follows the dial, per second.</summary>
    const float RESPONSE_RATE = 4;

    /// <summary>The fraction of its travel at which the lever counts as pulled.</summary>
    public const float LEVER_THRESHOLD = 0.85f;

    static readonly Color _glowColor = Color.Hex("#FFE28A");

    // The lamp's emission at lowest and full power. The maximum exceeds white to stand out in the bright room.
    static readonly Color _minEmission = Color.Hex("#FFD34F");
    static readonly Color _maxEmission = new(1.9f, 1.05f, 0.35f);

    internal required ItemAttachPoint GearPin, LampSocket;
    internal required AnchoredInteractiveObject Dial;
    internal required Transform Chimney;
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Light _glow = null!;
    ParticleSystem _shimmer = null!;
    Voice? _hum;
    float _power;
    bool _isReady, _isLeverDown;

    protected override void OnCreate()
    {
        var glowObject = new SceneObject("Glow", LampSocket.Transform);
        glowObject.Transform.LocalPosition = new Vector3(0, 0.12f, 0);
        _glow = glowObject.Add(new Light { Color = _glowColor, Range = 1.2f, Intensity = 0 });
        _shimmer = glowObject.Add(new ParticleSystem
        {
            PlaysOnEnable = false,
            IsLooping = true,
            IsLocal = true,
            Rate = 4,
            Emitter = { Radius = 0 },
            Lifetime = 1.2f,
            Speed = 0,
            Size = new(0.4f, 0.5f),
            Sprites = [Sprite.DOT],
            Softness = 1,
            Palette = [_glowColor],
            ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.5f, Color.WHITE.WithAlpha(0.16f)), (1, Color.WHITE.WithAlpha(0))),
        });
    }

    protected override void OnEnable()
    {
        _Listeners.OnReady?.Subscribe(SetReady);
        _Listeners.OnLeverMove?.Subscribe(OnLeverMoved);
    }

    protected override void OnDisable()
    {
        _Listeners.OnReady?.Unsubscribe(SetReady);
        _Listeners.OnLeverMove?.Unsubscribe(OnLeverMoved);
        _hum?.FadeOut();
        _hum = null;
    }

    protected override void OnTick()
    {
        var isDriven = GearPin.AttachedItem is { InteractiveObject.HasRigidbody: false };
        var targetPower = isDriven ? 0.1f + 0.9f * Dial.NormalizedCurrentMovementAmount : 0;
        if (_power == 0 && targetPower == 0)
            return;

        _power = float.Lerp(_power, targetPower, RESPONSE_RATE * Time.Delta);
        if (_power < 0.01f && targetPower == 0)
            _power = 0;

        GearPin.AttachLocation.LocalRotation *= Rotations.AxisAngle(Vector3.UnitY, float.Lerp(MIN_GEAR_SPEED, MAX_GEAR_SPEED, _power * _power) * MathF.Sign(_power) * Time.Delta);
        var isLit = LampSocket.AttachedItem is { InteractiveObject.HasRigidbody: false };
        _glow.Intensity = isLit ? 0.7f * _power : 0;
        _shimmer.SizeMultiplier = _power;
        if (isLit != _shimmer.IsPlaying)
            SetShimmer(isLit);
        if (isLit)
            LampSocket.AttachedItem!.Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(_minEmission, _maxEmission, _power));

        UpdateHum();
    }

    void SetShimmer(bool isOn)
    {
        if (isOn)
            _shimmer.Play();
        else
            _shimmer.Stop();
    }

    void UpdateHum()
    {
        if (_power == 0)
        {
            _hum?.FadeOut();
            _hum = null;
            return;
        }

        _hum ??= VXAudioManager.PlaySound3DFollowTransform("Clockwork_Loop", Transform, 0);
        _hum?.Volume = 0.6f * _power;
        _hum?.Pitch = 0.6f + 0.9f * _power;
    }

    void SetReady(bool isReady) => _isReady = isReady;

    /// <summary>Each pull of the lever puffs steam. If the machine is not ready, it misfires.</summary>
    void OnLeverMoved(float amount, float normalized)
    {
        var wasDown = _isLeverDown;
        _isLeverDown = normalized >= LEVER_THRESHOLD;
        if (!_isLeverDown || wasDown)
            return;

        Effects.Spawn(Effects.Puff, Chimney.Position);
        if (_isReady)
            return;

        _power = 0;
        VXAudioManager.PlaySound3DAtTransform("Steam_Burst", Transform, 0.35f, pitch: 0.8f);
        _Delegates.OnMisfire?.Invoke();
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnReady;
        public TwoFloatEventData? OnLeverMove;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnMisfire;
    }
}
