/// <summary>The registry of the active level's creatures.</summary>
internal static class ZedAveveManager
{
    static Dictionary<ZedAveveData, ZedAveveBase> _zedAveves => Run.Get<State>().Creatures;

    /// <summary>Runs at every state update of a creature while all of them are collected, also during a load.</summary>
    public static VXCallback OnAllZedAvevesFoundInCurrentLevel => Run.Get<State>().AllFound;

    /// <summary>All of the level's creatures are collected.</summary>
    public static bool AreAllFound =>
        _zedAveves.Count > 0 && _zedAveves.Values.All(static creature => creature.CurrentStateIndex >= (int)ZedAveveBase.State.Deposited);

    /// <summary>Also gives the creature its record in the slot. A creature of another level is switched off instead.</summary>
    public static void Register(ZedAveveBase duvuv)
    {
        if (duvuv.Data.LevelData != LevelManager.instance?.ActiveLevel)
        {
            duvuv.Object.ActiveSelf = false;
            return;
        }

        if (_zedAveves.TryAdd(duvuv.Data, duvuv))
            duvuv.OnStateUpdated.AddCallback(CheckAllFound);

        SessionManager.instance?.RegisterZedAveveSaveData(duvuv);
    }

    /// <summary>Does nothing for a duplicate, which must not take the first creature's entry with it.</summary>
    public static void Unregister(ZedAveveBase duvuv)
    {
        if (GetZedAveve(duvuv.Data) != duvuv)
            return;

        _zedAveves.Remove(duvuv.Data);
        duvuv.OnStateUpdated.RemoveCallback(CheckAllFound);
    }

    public static ZedAveveBase? GetZedAveve(ZedAveveData data) => _zedAveves.GetValueOrDefault(data);

    static void CheckAllFound(int stateIndex)
    {
        if (AreAllFound)
            OnAllZedAvevesFoundInCurrentLevel.Run();
    }

    sealed class State
    {
        public Dictionary<ZedAveveData, ZedAveveBase> Creatures { get; } = [];
        public VXCallback AllFound { get; } = new();
    }
}

/// <summary>Keeps a creature in the <see cref="ZedAveveManager"/> while it exists.</summary>
internal sealed class ZedAveveRegistrator : Component
{
    internal required ZedAveveBase _ZedAveve;

    protected override void OnRegister() => ZedAveveManager.Register(_ZedAveve);

    protected override void OnDestroy() => ZedAveveManager.Unregister(_ZedAveve);
}
