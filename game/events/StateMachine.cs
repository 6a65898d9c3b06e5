/// <summary>
/// A character, prop or puzzle whose progress is a state index that can be saved. Subclasses define the states. The initial state
/// is the saved one, else the active level's override, else 0, and is announced in the first frame.
/// </summary>
internal abstract class StateMachine : Component, ILoadable
{
    /// <summary>Set to false on a part of a saved object that must not count as restored with it.</summary>
    internal bool _allowLoadingFromSave = true;

    /// <summary>Per-level initial states; the first match wins.</summary>
    internal IReadOnlyList<StateOverride> _initialStateOverrides = [];

    bool _loadedFromSave;

    /// <summary>Saved with the object's id, so that one object can hold state machines of several types.</summary>
    public enum Type
    {
        Generic = 0,
        Character = 1,
        TriggeredObject = 2,
        PuzzleResult = 3,
        Item = 4,
        ZedAveve = 5,
        MacGuffin = 6,
    }

    /// <summary>Raised on every <see cref="SetState"/>, even if the state is unchanged.</summary>
    public VXCallback<int> OnStateUpdated { get; } = new();

    /// <summary>Setting the index directly doesn't raise <see cref="OnStateUpdated"/>.</summary>
    public int CurrentStateIndex { get; set; }

    public Type StateMachineType { get; protected set; }

    public virtual bool IsSavable { get; set; }

    public virtual bool LoadedFromSave
    {
        get => _loadedFromSave;
        set => _loadedFromSave = value && _allowLoadingFromSave;
    }

    public virtual void SetState(int stateIndex)
    {
        CurrentStateIndex = stateIndex;
        OnStateUpdated.Run(stateIndex);
    }

    /// <summary>Restores a saved state. Subclasses snap to that state's final pose.</summary>
    public virtual void LoadIntoState(int stateIndex) => SetState(stateIndex);

    /// <summary>Applies the active level's initial state override.</summary>
    public virtual void OverrideInitialState(int stateIndex) => SetState(stateIndex);

    /// <summary>Whether the subclass knows the state. By default its states are the values of its enum <c>State</c>.</summary>
    public virtual bool HasState(int stateIndex)
    {
        for (var type = GetType(); type is not null; type = type.BaseType)
        {
            if (type.GetNestedType("State") is { IsEnum: true } states)
                return Enum.IsDefined(states, stateIndex);
        }

        return true;
    }

    /// <summary>Sets the type ahead of OnCreate: it is part of the key of the save record, which is looked up earlier.</summary>
    public void EarlyInitType() => SetType();

    protected override void OnCreate() => SetType();

    protected override void OnStart()
    {
        if (LoadedFromSave)
            return;

        var level = LevelManager.instance?.ActiveLevel;
        foreach (var stateOverride in _initialStateOverrides)
        {
            if (stateOverride.levelData != level)
                continue;

            OverrideInitialState(stateOverride.stateIndex);
            return;
        }

        SetState(0);
    }

    /// <summary>Sets <see cref="StateMachineType"/>, and nothing else.</summary>
    protected abstract void SetType();

    public sealed record StateOverride(LevelData? levelData, int stateIndex);
}
