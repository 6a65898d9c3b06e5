/// <summary>
/// The level of the cube: a living room, a swamp, a bee hive and a space station. The living room's television decides which of its grown
/// kids exists. Both shifts share the scene.
/// </summary>
internal sealed class Dozewell : ElevatorLevel
{
    protected override LevelData Level => Levels.Dozewell;

    protected override bool DrawsShaft => true;

    // No outro by day: only the cube ends it.
    protected override CabinTalk[] CabinTalks =>
        [
            new(
                Levels.Dozewell,
                Intro: new TextTreeData { Name = "Dozewell_Intro" }
                    .Say("Otto")
                    .Say("Cube")
                    .Say("Watch")
            ),
            new(
                Levels.DozewellOvertime,
                Intro: new TextTreeData { Name = "Dozewell_OvertimeIntro" }
                    .Say("Late")
                    .Say(Creatures.AnyCollectedIn(Levels.DozewellOvertime) ? "Ghosts" : "Drawn"),
                Outro: new TextTreeData { Name = "Dozewell_OvertimeOutro" }
                    .Say("Five")
                    .Say("Moon"),
                Achievement: "HVL_DUVUV_DOZEWELL"
            ),
        ];

    protected override FloorBuilder[] CreateFloors() => [new LivingRoom(), new Swamp(), new Hive(), new SpaceStation()];

    protected override void FitCabin(SceneObject cabin) => new DozewellCabin(cabin, [Levels.Dozewell, Levels.DozewellOvertime]).Build();

    protected override void PopulateLevel(FloorBuilder[] floors)
    {
        BuildEach(PlaceSaving, DozewellGoals.Place);
        Place("Goals", DozewellGoals.Branches).DestroyedInOvertime();
        Place("Night's goals", DozewellNightGoals.Branches).OnlyInOvertime();
    }

    /// <summary>Saves after the great steps. Whatever has a <see cref="Flag"/> is saved without this.</summary>
    static void PlaceSaving() =>
        Place(
            "Saving",
            new DozewellMainSaveRequester
            {
                _TVID = LivingRoom.TelevisionID,
                _AlienPlantID = AlienPlant.InstanceID,
                _ReactorRoomAccessPanelID = ReactorRoomAccessPanel.InstanceID,
                _TractorBeamID = TractorBeam.InstanceID,
                _MoonID = SpaceStationMoon.InstanceID,
                _AstronautData = DozewellCast.Astronaut,
                _FrogData = DozewellCast.Frog,
                _GatorData = DozewellCast.Gator,
                _BeeKeeperData = DozewellCast.BeeKeeper,
                _QueenData = DozewellCast.Queen,
                _MerchantBeeData = DozewellCast.Merchant,
                _BatteryData = DozewellItems.BigBattery,
                _onSpaceStationPowerLevelChanged = PowerChannels.LevelChanged,
            }
        );
}
