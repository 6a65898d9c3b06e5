using Vorlix;

/// <summary>What a mechanism does each time it clicks: something to feel, something to hear. Not more often than a hand can tell apart.</summary>
internal abstract class ClickBase : Component
{
    const int MAX_CLICKS_PER_SECOND = 4;
    const float MIN_TIME_BETWEEN_CLICKS = 1f / MAX_CLICKS_PER_SECOND;

    protected AnchoredInteractiveObject? _AnchoredObject;
    float _lastClickTime = float.NegativeInfinity;

    public void Init(AnchoredInteractiveObject mechanism) => _AnchoredObject = mechanism;

    public void Click()
    {
        if (Time.Now - _lastClickTime > MIN_TIME_BETWEEN_CLICKS && DoClick())
            _lastClickTime = Time.Now;
    }

    /// <returns>Whether it did anything.</returns>
    protected abstract bool DoClick();
}

/// <summary>Ticks in the hand that holds the mechanism, with a sound if it has one.</summary>
internal sealed class HapticClick : ClickBase
{
    internal VXInput.RumblePulseStrength _hapticStrength;
    internal VXInput.RumblePusleLength _hapticLength;

    /// <summary>Empty for silence.</summary>
    internal string _clickSound = "";

    protected override bool DoClick()
    {
        if (_AnchoredObject?.GetInteractor() is not { } hand)
            return false;

        if (_clickSound.Length > 0)
            VXAudioManager.PlaySound3DAtTransform(_clickSound, Transform);

        VXInput.StartRumblePulse(hand.controller, _hapticStrength, _hapticLength);
        return true;
    }
}

/// <summary>Keeps its place in scenes; the sound comes with <see cref="HapticClick"/>.</summary>
internal sealed class AudioClick : ClickBase
{
    protected override bool DoClick() => false;
}
