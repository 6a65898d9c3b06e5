/// <summary>Reveals one creature on a channel, when conditions are met, or when a puzzle calls it.</summary>
internal sealed class ZedAveveRevealer : Component
{
    internal required ZedAveveData _ZedAveveData;

    /// <summary>The channel reveals only while these conditions are met.</summary>
    internal ConditionChecker? _OptionalConditionChecker;

    /// <summary>The conditions reveal by themselves.</summary>
    internal bool _revealWhenConditionsAreTrue;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>Null if the creature belongs to another level, which also disables the revealer.</summary>
    public ZedAveveBase? ZedAveve { get; private set; }

    public bool IsComplete => !Enabled || ZedAveve?.CurrentStateIndex > (int)ZedAveveBase.State.Hidden;

    public void RevealZedAveve()
    {
        if (ZedAveve is null || IsComplete)
            return;

        ZedAveve.Reveal(this);
        _Delegates.OnZedAveveRevealed?.Invoke();
    }

    protected override void OnCreate()
    {
        if (_ZedAveveData.LevelData == LevelManager.instance?.ActiveLevel)
            ZedAveve = ZedAveveManager.GetZedAveve(_ZedAveveData);
        else
            Enabled = false;
    }

    protected override void OnEnable()
    {
        Hear(_OptionalConditionChecker?.OnConditionsUpdated, OnConditionsUpdated);
        Hear(_Listeners.OnRevealZedAveve, OnRevealRequested);
    }

    void OnConditionsUpdated(bool areAllMet)
    {
        if (_revealWhenConditionsAreTrue && areAllMet)
            RevealZedAveve();
    }

    void OnRevealRequested()
    {
        if (_OptionalConditionChecker is not { AllConditionsMet: false })
            RevealZedAveve();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnRevealZedAveve;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnZedAveveRevealed;
    }
}
