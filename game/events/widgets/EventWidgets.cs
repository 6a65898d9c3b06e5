/// <summary>Raises all its channels whenever any of those that it hears is raised.</summary>
internal sealed class EventRepeater : Component, IContentCheck
{
    [Hears]
    internal required IReadOnlyList<BasicEventData> _listeners;

    [Raises]
    internal required IReadOnlyList<BasicEventData> _delegates;

    public IEnumerable<string> FindContentProblems() =>
        _listeners.Intersect(_delegates).Select(channel => $"{channel.Name} is both heard and raised, and would repeat without end");

    protected override void OnEnable()
    {
        foreach (var channel in _listeners)
            Hear(channel, Repeat);
    }

    void Repeat()
    {
        for (var i = 0; i < _delegates.Count; i++)
            _delegates[i].Invoke();
    }
}

/// <summary>Enables components on one channel and disables them on another.</summary>
internal sealed class ToggleComponentOnEvent : Component
{
    [Hears]
    internal BasicEventData? _enableEvent,
        _disableEvent;
    internal required IReadOnlyList<Component> _components;

    protected override void OnEnable()
    {
        Hear(_enableEvent, EnableAll);
        Hear(_disableEvent, DisableAll);
    }

    void EnableAll() => SetAllEnabled(true);

    void DisableAll() => SetAllEnabled(false);

    void SetAllEnabled(bool enabled)
    {
        foreach (var component in _components)
            component.Live()?.Enabled = enabled;
    }
}

/// <summary>Spawns a pooled effect as a child of this object whenever a channel is raised.</summary>
internal sealed class VFXEvent : Component, IContentCheck
{
    internal required string _vfxName;

    [Hears]
    internal BasicEventData? _playEvent;

    public IEnumerable<string> FindContentProblems() =>
        PoolManager.Instance?.CanSpawn(_vfxName) is true ? [] : [$"The pool has no \"{_vfxName}\""];

    protected override void OnEnable() => Hear(_playEvent, Play);

    void Play() => PoolManager.Instance?.Spawn(_vfxName, Transform.Position, Transform.Rotation, Transform);
}

/// <summary>Turns the settle locations of a two-position mechanism into channels: 1 is on, 0 is off.</summary>
internal sealed class InteractionDemoSwitch : Component
{
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable() => Hear(_Listeners.OnSwitchSettle, OnSwitchSettle);

    void OnSwitchSettle(int index)
    {
        if (index == 1)
            _Delegates.OnSwitchOn?.Invoke();
        else if (index == 0)
            _Delegates.OnSwitchOff?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSwitchOn,
            OnSwitchOff;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnSwitchSettle;
    }
}
