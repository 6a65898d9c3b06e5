using Vorlix;

/// <summary>
/// What the machine does with the parts it has. The gear turns on its pin and drives the lamp, the more the farther the dial is up;
/// so whoever tries things out sees that he gets warmer.
/// </summary>
internal sealed class MachineWorks : Component
{
    // Degrees a second.
    const float SLOWEST = 30, QUICKEST = 540;

    /// <summary>How quickly it follows the dial.</summary>
    const float AGILITY = 4;

    /// <summary>The share of its way from which the lever counts as pulled.</summary>
    public const float LEVER_DOWN = 0.85f;

    static readonly Color _shine = Color.Hex("#FFE28A");

    // Of the lamp when it is barely driven, and brighter than white: it has to outshine the room.
    static readonly Color _pale = Color.Hex("#FFD34F");
    static readonly Color _brightest = new(1.9f, 1.05f, 0.35f);

    internal required ItemAttachPoint Pin, Socket;
    internal required AnchoredInteractiveObject Dial;
    internal required Transform Chimney;
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Light _glow = null!;
    Particles _shimmer = null!;
    Voice? _hum;
    float _drive;
    bool _isReady, _isLeverDown;

    protected override void OnCreate()
    {
        var place = new SceneObject("Glow", Socket.Transform);
        place.Transform.LocalPosition = new Vector3(0, 0.12f, 0);
        _glow = place.Add(new Light { Color = _shine, Range = 1.2f, Intensity = 0 });
        _shimmer = place.Add(new Particles
        {
            PlaysByItself = false,
            IsLooping = true,
            IsLocal = true,
            Rate = 4,
            Emission = { Radius = 0 },
            Lifetime = 1.2f,
            Speed = 0,
            Size = new(0.4f, 0.5f),
            Sprites = [Sprite.DOT],
            Softness = 1,
            Palette = [_shine],
            ColorOverLife = new((0, Color.WHITE.WithAlpha(0)), (0.5f, Color.WHITE.WithAlpha(0.16f)), (1, Color.WHITE.WithAlpha(0))),
        });
    }

    protected override void OnEnable()
    {
        _Listeners.OnReady?.Subscribe(SetReady);
        _Listeners.OnLeverMove?.Subscribe(MoveLever);
    }

    protected override void OnDisable()
    {
        _Listeners.OnReady?.Unsubscribe(SetReady);
        _Listeners.OnLeverMove?.Unsubscribe(MoveLever);
        _hum?.FadeOut();
        _hum = null;
    }

    protected override void OnTick()
    {
        var isDriven = Pin.AttachedItem is { InteractiveObject.HasRigidbody: false };
        var wanted = isDriven ? 0.1f + 0.9f * Dial.NormalizedCurrentMovementAmount : 0;
        if (_drive == 0 && wanted == 0)
            return;

        _drive = float.Lerp(_drive, wanted, AGILITY * Time.Delta);
        if (_drive < 0.01f && wanted == 0)
            _drive = 0;

        Pin.AttachLocation.LocalRotation *= Rotations.About(Vector3.UnitY, float.Lerp(SLOWEST, QUICKEST, _drive * _drive) * MathF.Sign(_drive) * Time.Delta);
        var isLit = Socket.AttachedItem is { InteractiveObject.HasRigidbody: false };
        _glow.Intensity = isLit ? 0.7f * _drive : 0;
        _shimmer.SizeMultiplier = _drive;
        if (isLit != _shimmer.IsPlaying)
            Shimmer(isLit);
        if (isLit)
            Socket.AttachedItem!.Object.Get<MeshRenderer>()?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(_pale, _brightest, _drive));

        Hum();
    }

    void Shimmer(bool isOn)
    {
        if (isOn)
            _shimmer.Play();
        else
            _shimmer.Stop();
    }

    void Hum()
    {
        if (_drive == 0)
        {
            _hum?.FadeOut();
            _hum = null;
            return;
        }

        _hum ??= VXAudioManager.PlaySound3DFollowTransform("Clockwork_Loop", Transform, 0);
        _hum?.Volume = 0.6f * _drive;
        _hum?.Pitch = 0.6f + 0.9f * _drive;
    }

    void SetReady(bool isReady) => _isReady = isReady;

    /// <summary>Every pull lets off steam. Pulled too early, that is all: it coughs.</summary>
    void MoveLever(float amount, float normalized)
    {
        var wasDown = _isLeverDown;
        _isLeverDown = normalized >= LEVER_DOWN;
        if (!_isLeverDown || wasDown)
            return;

        Effects.Show(Effects.Puff, Chimney.Position);
        if (_isReady)
            return;

        _drive = 0;
        VXAudioManager.PlaySound3DAtTransform("Steam_Burst", Transform, 0.35f, pitch: 0.8f);
        _Delegates.OnCough?.Invoke();
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnReady;
        public TwoFloatEventData? OnLeverMove;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnCough;
    }
}
