/// <summary>Requests a save after Dozewell's great steps. All that it listens to must be in the scene when it is created.</summary>
internal sealed class DozewellMainSaveRequester : SaveRequesterBase
{
    internal required VXInstanceIDData _TVID,
        _AlienPlantID,
        _ReactorRoomAccessPanelID,
        _TractorBeamID,
        _MoonID;
    internal required CharacterData _AstronautData,
        _FrogData,
        _GatorData,
        _BeeKeeperData,
        _QueenData,
        _MerchantBeeData;
    internal required ItemData _BatteryData;

    [Hears]
    internal BasicEventData? _onSpaceStationPowerLevelChanged;

    LivingRoomTV _TV = null!;
    FrogCharacter _Frog = null!;
    GatorCharacter _Gator = null!;
    BeeKeeperCharacter _BeeKeeper = null!;
    QueenBeeCharacter _Queen = null!;
    MerchantBeeCharacter _MerchantBee = null!;

    // Each of their states is worth a save.
    StateMachine[] _machines = [];

    /// <summary>
    /// Looks up everything once, so that OnEnable can subscribe straight away. Anything missing
    /// throws here and names its asset, instead of leaving a step that quietly requests no save.
    /// </summary>
    protected override void OnCreate()
    {
        _TV = Find<LivingRoomTV>(_TVID);
        _Frog = Find<FrogCharacter>(_FrogData);
        _Gator = Find<GatorCharacter>(_GatorData);
        _BeeKeeper = Find<BeeKeeperCharacter>(_BeeKeeperData);
        (_Queen, _MerchantBee) = (Find<QueenBeeCharacter>(_QueenData), Find<MerchantBeeCharacter>(_MerchantBeeData));
        // Only machines whose states need no filter belong in this list. The battery is found
        // through its item, because the two Find overloads take an instance id or a character.
        _machines =
        [
            Find<AlienPlant>(_AlienPlantID),
            Find<ReactorRoomAccessPanel>(_ReactorRoomAccessPanelID),
            Find<TractorBeam>(_TractorBeamID),
            Find<TractorBeamTarget>(_MoonID),
            Find<AstronautCharacter>(_AstronautData),
            ItemManager.GetComponentOnItem<Battery>(_BatteryData) ?? throw Missing(_BatteryData),
        ];
    }

    protected override void OnEnable()
    {
        // The new state's index plays no part in the choice here: each update goes to the same
        // inherited handler.
        foreach (var machine in _machines)
            Hear(machine.OnStateUpdated, OnGenericIntEvent);

        // The television is heard through its settled dial and not through its states, so it is
        // kept out of the list above.
        Hear(_TV.OnTVDialSettled, OnGenericIntEvent);
        Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnGenericIntEvent);
        Hear(_onSpaceStationPowerLevelChanged, RequestSave);
        Hear(_Queen.OnPlayerTakeMedalFromQueen, RequestSave);
        Hear(_MerchantBee.OnGivenCurrencyItem, RequestSave);
        // These three characters go through handlers that pass on a single state each.
        Hear(_Frog.OnStateUpdated, OnFrogStateUpdated);
        Hear(_Gator.OnStateUpdated, OnGatorStateUpdated);
        Hear(_BeeKeeper.OnStateUpdated, OnBeeKeeperStateUpdated);
    }

    /// <summary>
    /// The frog counts only on entering the water; an update to another state, such as
    /// HoldingDuvuv, requests nothing.
    /// </summary>
    void OnFrogStateUpdated(int state) => RequestSaveIf(state == (int)FrogCharacter.State.InWater);

    void OnGatorStateUpdated(int state) => RequestSaveIf(state == (int)GatorCharacter.State.Lounging);

    void OnBeeKeeperStateUpdated(int state) => RequestSaveIf(state == (int)BeeKeeperCharacter.State.ChasedAway);

    /// <summary>
    /// Shared by the three character handlers, so that each needs to name only the state it waits
    /// for.
    /// </summary>
    void RequestSaveIf(bool isWorthIt)
    {
        if (isWorthIt)
            RequestSave();
    }

    static T Find<T>(VXInstanceIDData id)
        where T : class => VXInstanceIDManager.GetComponentOnObject<T>(id) ?? throw Missing(id);

    /// <summary>
    /// The overload is picked by the argument's type: character data is looked up in
    /// CharacterManager, an instance id in VXInstanceIDManager.
    /// </summary>
    static T Find<T>(CharacterData character)
        where T : CharacterBase => CharacterManager.GetCharacter<T>(character) ?? throw Missing(character);

    static InvalidOperationException Missing(DataAsset asset) =>
        new($"{nameof(DozewellMainSaveRequester)} needs {asset.Name}, which isn't in the scene");
}
