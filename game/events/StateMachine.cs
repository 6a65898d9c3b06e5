using Vorlix;

/// <summary>
/// Something whose progress is one small number that outlives the visit: a character, a prop, a puzzle. What the numbers mean is up to
/// the subclass. It begins with the saved one, with the one for this level, or with 0, and says so in its first frame.
/// </summary>
internal abstract class StateMachine : Component, ILoadable
{
    /// <summary>Cleared for a part of something saved that is not to be restored with it.</summary>
    internal bool _allowLoadingFromSave = true;

    /// <summary>Where it begins in some levels; the first that fits counts.</summary>
    internal IReadOnlyList<StateOverride> _initialStateOverrides = [];

    bool _loadedFromSave;

    /// <summary>Saved beside the object's id, so that one object may hold several kinds.</summary>
    public enum Type { Generic = 0, Character = 1, TriggeredObject = 2, PuzzleResult = 3, Item = 4, ZedAveve = 5, MacGuffin = 6 }

    /// <summary>Run with every state that is set, also if it is no news.</summary>
    public VXCallback<int> OnStateUpdated { get; } = new();

    /// <summary>Written directly, nobody hears of it.</summary>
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

    /// <summary>Restores a saved state. Subclasses take its final pose at once.</summary>
    public virtual void LoadIntoState(int stateIndex) => SetState(stateIndex);

    /// <summary>Begins in a state that the level asks for.</summary>
    public virtual void OverrideInitialState(int stateIndex) => SetState(stateIndex);

    /// <summary>The type is part of what a saved state is looked up by, and that happens before this one's creation.</summary>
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
