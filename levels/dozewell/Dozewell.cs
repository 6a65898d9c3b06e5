/// <summary>
/// The level of the cube: a living room, a swamp, a bee hive and a space station. The living room's television decides which of its grown
/// kids exists. Both shifts share the scene.
/// </summary>
internal sealed class Dozewell : ElevatorLevel
{
    protected override LevelData Level => Levels.Dozewell;

    // No outro by day: only the cube ends it.
    protected override CabinTalk[] CabinTalks =>
    [
        new(Levels.Dozewell, Intro: new TextTreeData { Name = "Dozewell_Intro" }.Say("Otto").Say("Cube").Say("Watch")),
        new(
            Levels.DozewellOvertime,
            Intro: new TextTreeData { Name = "Dozewell_OvertimeIntro" }.Say("Late").Say("Drawn"),
            Outro: new TextTreeData { Name = "Dozewell_OvertimeOutro" }.Say("Five").Say("Moon")),
    ];

    protected override FloorBuilder[] CreateFloors() => [new LivingRoom(), new Swamp(), new Hive(), new SpaceStation()];

    protected override void FitCabin(SceneObject cabin) => new DozewellCabin(cabin, [Levels.Dozewell, Levels.DozewellOvertime]).Build();

    protected override void PopulateLevel(FloorBuilder[] floors) => Place("Saving",
        new BasicEventSavingToggler { _SavingEnabledEvents = [DozewellChannels.SavingOn], _SavingDisabledEvents = [DozewellChannels.SavingOff] });
}
