/// <summary>Base class of the haptic or audio feedback for a mechanism's clicks. Rate-limited, so that clicks stay distinct.</summary>
internal abstract class ClickBase : Component
{
    const int MAX_CLICKS_PER_SECOND = 4;
    const float MIN_TIME_BETWEEN_CLICKS = 1f / MAX_CLICKS_PER_SECOND;

    protected AnchoredInteractiveObject? _AnchoredObject;
    float _lastClickTime = float.NegativeInfinity;

    public void Init(AnchoredInteractiveObject mechanism) => _AnchoredObject = mechanism;

    public void Click()
    {
        if (Time.UnscaledNow - _lastClickTime > MIN_TIME_BETWEEN_CLICKS && DoClick())
            _lastClickTime = Time.UnscaledNow;
    }

    /// <returns>Whether any feedback was played.</returns>
    protected abstract bool DoClick();
}

/// <summary>Pulses the controller that holds the mechanism, with an optional sound.</summary>
internal sealed class HapticClick : ClickBase
{
    internal VXInput.RumblePulseStrength _hapticStrength;
    internal VXInput.RumblePusleLength _hapticLength;

    /// <summary>Sound group name; empty plays nothing.</summary>
    [SoundName]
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

/// <summary>
/// The audible half of a click. It stays silent by itself: <see cref="HapticClick"/> plays the sound along with its pulse.
/// </summary>
internal sealed class AudioClick : ClickBase
{
    protected override bool DoClick() => false;
}
