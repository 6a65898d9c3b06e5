/// <summary>Plays a sound and a haptic pulse when a mechanism hits a limit or settles between its limits.</summary>
internal sealed class EndStopFeedback : Component
{
    // How far the mechanism leaves a limit until it can hit it again, as a fraction of its way. A hand that holds it there trembles.
    const float LEAVING_DISTANCE = 0.04f;

    /// <summary>The speed, in degrees or units per tick, at which the limit sound reaches full volume.</summary>
    internal float FullVolumeSpeed = 6;

    [SoundName]
    internal string LimitSound = "Lever_Stop";

    [SoundName]
    internal string SettleSound = "Lever_Detent";

    AnchoredInteractiveObject _mechanism = null!;
    float _lastAmount;
    bool _isAtLimit = true;

    protected override void OnCreate() => _mechanism = Object.Get<AnchoredInteractiveObject>()!;

    protected override void OnEnable()
    {
        Hear(_mechanism.OnMove, OnMove);
        Hear(_mechanism.OnSettle, OnSettle);
    }

    void OnMove(float amount, float normalized)
    {
        var current = _mechanism.CurrentMovementAmount;
        var speed = MathF.Abs(current - _lastAmount);
        var wasAtLimit = _isAtLimit;
        _lastAmount = current;
        var way = _mechanism.NormalizedCurrentMovementAmount;
        _isAtLimit = _mechanism.HasLimits && Math.Min(way, 1 - way) <= (wasAtLimit ? LEAVING_DISTANCE : 0);
        if (_isAtLimit && !wasAtLimit)
            PlayFeedback(LimitSound, Math.Clamp(speed / FullVolumeSpeed, 0.3f, 1));
    }

    void OnSettle(int index)
    {
        if (!_isAtLimit)
            PlayFeedback(SettleSound, volume: 0.7f);
    }

    void PlayFeedback(string sound, float volume)
    {
        VXAudioManager.PlaySound3DAtTransform(sound, Transform, volume);
        if (_mechanism.GetInteractor() is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
