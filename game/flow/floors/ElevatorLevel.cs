/// <summary>The scene of a level with an elevator: it names its floors, and gets them with a cabin that travels between them.</summary>
internal abstract class ElevatorLevel : GameScene
{
    /// <summary>The player starts in the cabin, facing the doors.</summary>
    protected override Pose SpawnPose => new(Vector3.Zero, Rotations.Euler(0, 180, 0));

    protected virtual string CabinModel => "common/elevator";

    /// <summary>Whether the cabin offers the way back to the hub.</summary>
    protected virtual bool HasLobbyButton => true;

    /// <summary>Whether the cabin's display draws the shaft, with a marker that travels along it, instead of the floor's number.</summary>
    protected virtual bool DrawsShaft => false;

    /// <summary>The operator's intros and outros, for those of the scene's levels that have any.</summary>
    protected virtual CabinTalk[] CabinTalks => [];

    /// <summary>New builders for one load of the scene, numbered without gaps.</summary>
    protected abstract FloorBuilder[] CreateFloors();

    protected sealed override void Populate()
    {
        var floors = CreateFloors();
        BuildEach([.. floors.Select<FloorBuilder, Action>(static floor => floor.Build)]);
        var cabin = new CabinBuilder(floors, CabinModel, HasLobbyButton, CabinTalks, FitCabin) { DrawsShaft = DrawsShaft };
        BuildEach(cabin.Build, () => PopulateLevel(floors), cabin.EnableCabinLighting);
    }

    /// <summary>Places the controls on the panel to the right of HELP. By default, those are the air conditioning's.</summary>
    /// <param name="cabin">The cabin's model. The floor buttons are in place.</param>
    protected virtual void FitCabin(SceneObject cabin) =>
        AirConditioning.Place(cabin, [Level!, .. CabinTalks.Select(static talk => talk.Level)]);

    /// <summary>Places what belongs to no one floor. The floors and the cabin stand by now.</summary>
    protected virtual void PopulateLevel(FloorBuilder[] floors) { }
}
