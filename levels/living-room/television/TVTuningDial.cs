/// <summary>Tells the channel of a knob that has one settle location for each.</summary>
internal sealed class TVTuningDial : Component
{
    internal required AnchoredInteractiveObject _InteractiveObject;

    int _currentChannel = -1;

    public VXCallback<int> OnChannelChanged { get; } = new();

    /// <summary>Channel 0 until the knob has moved.</summary>
    public int CurrentChannel => Math.Max(0, _currentChannel);

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnMove, OnMove);
        Hear(_InteractiveObject.OnSettle, SetCurrentChannel);
    }

    void OnMove(float amount, float normalizedAmount) => SetCurrentChannel(_InteractiveObject.GetNearestSettleLocation());

    void SetCurrentChannel(int channel)
    {
        // Between two locations, a knob with a settle threshold is nowhere.
        if (channel < 0 || channel == _currentChannel)
            return;

        _currentChannel = channel;
        OnChannelChanged.Run(channel);
        if (_InteractiveObject.GetInteractor() is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
