/// <summary>Raises a channel when its state is entered or left.</summary>
internal sealed class SendBasicEventSMB : AdvancedSMB
{
    [Raises]
    internal BasicEventData? _eventDelegate;
    internal SendTime _sendTime;

    public enum SendTime
    {
        StateEnter = 0,
        StateExit = 1,
    }

    /// <summary>
    /// Sent as the fade in begins, so even a state that is interrupted during it raises the
    /// channel.
    /// </summary>
    protected override void OnAdvancedStateEnter(StateInfo state) => Send(SendTime.StateEnter);

    /// <summary>
    /// Sent once the state has faded out, not when it starts to.
    /// </summary>
    protected override void OnAdvancedStateExit(StateInfo state) => Send(SendTime.StateExit);

    void Send(SendTime time)
    {
        if (time == _sendTime)
            _eventDelegate?.Invoke();
    }
}
