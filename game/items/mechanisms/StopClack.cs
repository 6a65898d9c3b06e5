using Vorlix;

/// <summary>Lets a mechanism be heard, and felt by the hand that holds it, where it stops: at both ends of its way and where it comes to rest.</summary>
internal sealed class StopClack : Component
{
    /// <summary>Degrees or units in one tick that make the loudest clack.</summary>
    internal float FullSpeed = 6;

    internal string EndSound = "Lever_Stop";
    internal string RestSound = "Lever_Detent";

    AnchoredInteractiveObject _mechanism = null!;
    float _last;
    bool _isAtEnd = true;

    protected override void OnCreate() => _mechanism = Object.Get<AnchoredInteractiveObject>()!;

    protected override void OnEnable()
    {
        _mechanism.OnMove += Move;
        _mechanism.OnSettle += Rest;
    }

    protected override void OnDisable()
    {
        _mechanism.OnMove -= Move;
        _mechanism.OnSettle -= Rest;
    }

    void Move(float amount, float normalized)
    {
        var now = _mechanism.CurrentMovementAmount;
        var speed = MathF.Abs(now - _last);
        var wasAtEnd = _isAtEnd;
        _last = now;
        _isAtEnd = _mechanism.HasLimits && _mechanism.NormalizedCurrentMovementAmount is <= 0 or >= 1;
        if (_isAtEnd && !wasAtEnd)
            Clack(EndSound, Math.Clamp(speed / FullSpeed, 0.3f, 1));
    }

    void Rest(int index)
    {
        if (!_isAtEnd)
            Clack(RestSound, volume: 0.7f);
    }

    void Clack(string sound, float volume)
    {
        VXAudioManager.PlaySound3DAtTransform(sound, Transform, volume);
        if (_mechanism.GetInteractor() is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
