/// <summary>
/// The level of the cube: a living room, a swamp, a bee hive and a space station. The living room's television decides which of its grown
/// kids exists. Both shifts share the scene.
/// </summary>
internal sealed class Dozewell : ElevatorLevel
{
    protected override LevelData Level => Levels.Dozewell;

    protected override FloorBuilder[] CreateFloors() => [new LivingRoom(), new Swamp(), new Hive(), new SpaceStation()];

    protected override void PopulateLevel(FloorBuilder[] floors) => Place("Saving",
        new BasicEventSavingToggler { _SavingEnabledEvents = [DozewellChannels.SavingOn], _SavingDisabledEvents = [DozewellChannels.SavingOff] });
}
