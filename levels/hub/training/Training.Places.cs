using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>Where the player can stand, and the panel that says how he gets about.</summary>
internal sealed partial class Training
{
    void FurnishPlaces()
    {
        var classroom = PlaceRegion("Training");
        var snackBar = PlaceRegion("Training_SnackBar");
        var counter = PlaceAt("Training_Counter", classroom, Start.Position);
        var machine = PlaceAt("Training_Machine", classroom, new Vector3(-0.2f, 0, -1.27f));
        var screen = PlaceAt("Training_Screen", classroom, new Vector3(-2.2f, 0, 1.4f));
        var shelves = PlaceAt("Training_Shelves", classroom, Spot("point_2").Position);
        var projector = PlaceAt("Training_Projector", classroom, Spot("point_4").Position);
        var crate = PlaceAt("Training_Crate", classroom, Spot("thing_crate").Position);
        var snacks = PlaceAt("Training_Snacks", snackBar, Spot("point_3").Position);
        var wayOut = PlaceWayOut();
        VXTeleportPointData.Join(counter.Data, machine.Data, screen.Data, shelves.Data, projector.Data, crate.Data, snacks.Data, wayOut.Data);

        counter.Object.Add(new FirstPlace());
        crate.Object.Add(new Cluttered());
        PlacePanel(snacks);
    }

    /// <summary>Beside the player, where he starts. The snack bar is closed until he opens it here.</summary>
    void PlacePanel(VXTeleportPoint snacks)
    {
        var panel = Model.Load("panel").Place();
        panel.Transform.SetPose(new Vector3(-1.98f, 0, -1.9f), Rotations.Euler(0, -110, 0));
        panel.Part("panel_screen").Add(new TurningPanel { OpensSnackBar = snacks });
    }

    /// <summary>Back to the elevator, for whoever has the trophy already or enough of it all.</summary>
    static VXTeleportPoint PlaceWayOut()
    {
        var door = Place("Way out").Transform;
        door.Position = new Vector3(2.4f, 0, -3.5f);
        foreach (var (wing, hinge) in ((string, float)[])[("entry_left", 0.95f), ("entry_right", -0.95f)])
            Model.Load("second_floor").Place(wing, door).Transform.SetLocalPose(new Vector3(hinge, 0, 0), Rotations.Euler(0, 180, 0));

        var sign = Place("Name", door, new Text { Words = "WAY OUT", Size = 0.17f, Ink = Color.Hex("#2A2F4F"), Look = Look.FLAT });
        sign.Transform.SetLocalPose(new Vector3(0, 2.75f, 0), Rotations.Euler(0, 180, 0));
        // Without a region nothing lost comes back to it: nobody ever stands there.
        var entry = new LevelEntryTeleportPoint { _Data = Asset<VXTeleportPointData>("Training_WayOut"), _startingChosenLevel = Levels.Hub };
        Place(entry._Data.Name, door, entry, new WayOut()).Transform.LocalPosition = new Vector3(0, 0, 0.7f);
        return entry;
    }

    static VXTeleportRegion PlaceRegion(string name) =>
        Place(name, new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(name) }).Get<VXTeleportRegion>()!;

    static VXTeleportPoint PlaceAt(string name, VXTeleportRegion region, Vector3 position)
    {
        var point = Place(name, new VXTeleportPoint { _Data = Asset<VXTeleportPointData>(name), _Region = region, _retrievalPoints = WhereThingsComeBack(name) });
        point.Transform.Position = position;
        return point.Get<VXTeleportPoint>()!;
    }
}
