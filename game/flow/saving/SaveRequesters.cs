/// <summary>
/// Base class of components that ask for a save when something worth keeping happens. The session writes it at its next safe moment.
/// </summary>
internal abstract class SaveRequesterBase : Component
{
    public void RequestSave() => SessionManager.instance?.RequestSave();

    public void OnGenericIntEvent(int _) => RequestSave();

    public void OnGenericBoolEvent(bool _) => RequestSave();
}

/// <summary>Requests a save whenever one of its channels is raised.</summary>
internal sealed class BasicEventSaveRequester : SaveRequesterBase
{
    [Hears]
    internal required BasicEventData[] _Events;

    protected override void OnEnable()
    {
        foreach (var channel in _Events)
            Hear(channel, RequestSave);
    }
}

/// <summary>Base class of requesters that decide by a channel's payload.</summary>
internal abstract class OneParamEventSaveRequester<TEvent, TParam> : SaveRequesterBase
    where TEvent : OneParamEventData<TParam>
{
    [Hears]
    internal required TEvent[] _Events;

    protected override void OnEnable()
    {
        foreach (var channel in _Events)
            Hear(channel, Callback);
    }

    protected abstract void Callback(TParam param);
}

/// <summary>Requests a save when one of its channels is raised with the chosen value.</summary>
internal sealed class BoolEventSaveRequester : OneParamEventSaveRequester<BoolEventData, bool>
{
    internal BoolType _boolValueToRequestSave;

    public enum BoolType
    {
        True = 0,
        False = 1,
        Either = 2,
    }

    protected override void Callback(bool param)
    {
        if (_boolValueToRequestSave == BoolType.Either || param == (_boolValueToRequestSave == BoolType.True))
            RequestSave();
    }
}
