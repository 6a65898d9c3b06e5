using Vorlix;

/// <summary>A level of the game. Everybody compares it by its identity.</summary>
internal sealed class LevelData : DataAsset;

/// <summary>Knows which level the player is in.</summary>
internal sealed class LevelManager : VXGameManagerBase
{
    public static LevelManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>None until the first level has been chosen.</summary>
    public LevelData? ActiveLevel { get; private set; }

    public void OverrideLevelData(LevelData level) => ActiveLevel = level;

    protected override void Initialize() => Run.Get<State>().Instance = this;

    sealed class State
    {
        public LevelManager? Instance { get; set; }
    }
}
