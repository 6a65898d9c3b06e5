/// <summary>
/// Base class of components that stop saves from capturing the level's objects for a while, such as during a scripted scene. Every new
/// scene switches saving on again.
/// </summary>
internal abstract class SavingTogglerBase : Component
{
    const float START_DELAY = 0.5f; // seconds

    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _notes = "";

    /// <summary>Ignores the first half second, in which the scene raises its starting and restored states.</summary>
    internal bool _delayEventListeningAtStart = true;

    bool _canToggleSaving = true;

    public void ToggleSaving(bool on)
    {
        if (_canToggleSaving)
            SessionManager.SetSavingEnabled(on, this);
    }

    public void EnableSaving() => ToggleSaving(true);

    public void DisableSaving() => ToggleSaving(false);

    public void SetCanToggleSaving(bool canToggle) => _canToggleSaving = canToggle;

    public void SetCanToggleSavingTrue() => SetCanToggleSaving(true);

    protected override void OnCreate()
    {
        if (!_delayEventListeningAtStart)
            return;

        SetCanToggleSaving(false);
        CallLater(SetCanToggleSavingTrue, START_DELAY);
    }

    protected override void OnEnable() => SubscribeToEvents(true);

    protected override void OnDisable()
    {
        SubscribeToEvents(false);
        SessionManager.SetSavingEnabled(true, this);
    }

    protected abstract void SubscribeToEvents(bool subscribe);
}

/// <summary>Switches saving on by some channels and off by others.</summary>
internal sealed class BasicEventSavingToggler : SavingTogglerBase
{
    [Hears]
    internal BasicEventData[] _SavingEnabledEvents = [],
        _SavingDisabledEvents = [];

    protected override void SubscribeToEvents(bool subscribe)
    {
        SetSubscribed(_SavingEnabledEvents, EnableSaving);
        SetSubscribed(_SavingDisabledEvents, DisableSaving);

        void SetSubscribed(BasicEventData[] channels, Action listener)
        {
            foreach (var channel in channels)
            {
                if (subscribe)
                    channel.Subscribe(listener);
                else
                    channel.Unsubscribe(listener);
            }
        }
    }
}

/// <summary>Base class of togglers that decide by a channel's payload.</summary>
internal abstract class OneParamEventSavingToggler<TEvent, TParam> : SavingTogglerBase
    where TEvent : OneParamEventData<TParam>
{
    [Hears]
    internal required TEvent[] _Events;

    protected override void SubscribeToEvents(bool subscribe)
    {
        foreach (var channel in _Events)
        {
            if (subscribe)
                channel.Subscribe(Callback);
            else
                channel.Unsubscribe(Callback);
        }
    }

    protected abstract void Callback(TParam param);
}

/// <summary>Switches saving on for true and off for false.</summary>
internal sealed class BoolEventSavingToggler : OneParamEventSavingToggler<BoolEventData, bool>
{
    internal bool _invertIncomingBool;

    protected override void Callback(bool param) => ToggleSaving(param ^ _invertIncomingBool);
}
