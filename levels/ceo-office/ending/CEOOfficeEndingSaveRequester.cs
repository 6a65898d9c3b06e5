/// <summary>Asks for a save after every step of the ending's puzzles.</summary>
internal sealed class CEOOfficeEndingSaveRequester : SaveRequesterBase, IContentCheck
{
    internal required CharacterData _BudCharacterData,
        _KarenCharacterData,
        _TammyCharacterData;
    internal required VXInstanceIDData[] _BalloonIDs;
    internal required VXInstanceIDData _PopcornMachineID,
        _SummoningTableID,
        _ProjectorScreenID;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Each stays null if its character isn't found. The subscriptions then skip it, and
    /// FindContentProblems reports it.
    /// </summary>
    TestSubjectCharacter? _Bud,
        _Karen;
    CEOOfficeTrainerCharacter? _Tammy;

    // Any state that they take is worth a save.
    StateMachine?[] _machines = [];

    /// <summary>
    /// Judges what OnCreate has looked up, so it only makes sense after that. One message covers
    /// every missing character or machine.
    /// </summary>
    public IEnumerable<string> FindContentProblems()
    {
        if (_Bud is null || _Karen is null || _Tammy is null || _machines.Contains(null))
            yield return "doesn't find everybody and everything that it is to save for";
    }

    protected override void OnCreate()
    {
        _Bud = CharacterManager.GetCharacter<TestSubjectCharacter>(_BudCharacterData);
        _Karen = CharacterManager.GetCharacter<TestSubjectCharacter>(_KarenCharacterData);
        _Tammy = CharacterManager.GetCharacter<CEOOfficeTrainerCharacter>(_TammyCharacterData);
        // Objects that aren't found stay in the list as null, because the content check searches
        // for them. Tammy is here as well as in her own field: her states count like a machine's,
        // while her hat has an event of its own.
        _machines =
        [
            _Tammy,
            .. _BalloonIDs.Select(VXInstanceIDManager.GetComponentOnObject<Balloon>),
            VXInstanceIDManager.GetComponentOnObject<PopcornMachine>(_PopcornMachineID),
            VXInstanceIDManager.GetComponentOnObject<SummoningTable>(_SummoningTableID),
            VXInstanceIDManager.GetComponentOnObject<CEOOfficeProjectorScreen>(_ProjectorScreenID),
        ];
    }

    /// <summary>
    /// Bud and Karen go through a filter, since only their release is worth a save. For Tammy and
    /// the machines, each state update asks for one.
    /// </summary>
    protected override void OnEnable()
    {
        Hear(_Bud?.OnStateUpdated, OnTestSubjectStateUpdated);
        Hear(_Karen?.OnStateUpdated, OnTestSubjectStateUpdated);
        Hear(_Tammy?.OnThrowHat, RequestSave);
        Hear(SummoningResult.OnItemSummoned, RequestSave);
        foreach (var machine in _machines)
            Hear(machine?.OnStateUpdated, OnGenericIntEvent);

        Hear(_Listeners.OnGameConsolePowerUpdated, OnGenericBoolEvent);
    }

    /// <summary>
    /// The event carries the state as a number, so it is compared with the enum's value. Other
    /// states of the two pass without a save.
    /// </summary>
    void OnTestSubjectStateUpdated(int state)
    {
        if (state == (int)TestSubjectCharacter.State.Released)
            RequestSave();
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnGameConsolePowerUpdated;
    }
}
