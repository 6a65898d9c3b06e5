/// <summary>The developers' level, in which each of the general classes can be tried by hand. No way leads here from the game.</summary>
internal sealed class Workshop : ElevatorLevel
{
    protected override LevelData Level => Levels.Workshop;

    protected override FloorBuilder[] CreateFloors() =>
        [
            // What floors are made of.
            new WorkshopFloor(Asset("Workshop", static name => new FloorData
                {
                    Name = name,
                    _floorNumber = 0,
                    _overrideFloorLabel = true,
                    _floorLabelOverride = "W",
                }), new SequenceStation(), new PropsStation(), new KitchenStation(), new SinkStation(), new CurvesStation(), new SurfacesStation(), new LightStation(), new DetailStation(), new SoundStation(), new TalkStation(), new DialogueStation()),
            // What the player's hands and body can do.
            new WorkshopFloor(Asset("Gym", static name => new FloorData
                {
                    Name = name,
                    _floorNumber = 1,
                    _overrideFloorLabel = true,
                    _floorLabelOverride = "G",
                }), new HandlesStation(), new TouchStation(), new ThrowingStation(), new ThingsStation(), new ToolsStation(), new PocketStation(), new WardrobeStation(), new SkinsStation(), new LimbsStation(), new RobotStation(), new DanceStation()),
            // What hides on the floors, and what is worked without being taken.
            new WorkshopFloor(Asset("Nursery", static name => new FloorData
                {
                    Name = name,
                    _floorNumber = 2,
                    _overrideFloorLabel = true,
                    _floorLabelOverride = "N",
                }), new CreaturesStation(), new PanelStation()),
        ];
}
