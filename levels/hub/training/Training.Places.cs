using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>Where the player can stand, the panel that says how he gets about, and where nothing may be left lying.</summary>
internal sealed partial class Training
{
    void FurnishPlaces()
    {
        var snacksToggled = Channel<BoolEventData>("Training_SnacksToggled");
        var classroom = PlaceRegion("Training");
        var snackBar = PlaceRegion("Training_SnackBar");

        var entrance = PlaceToStand("Entrance", classroom, new Outlook { Pitch = 6 }, new FirstPlace());
        var desk = PlaceToStand("Desk", classroom, new Outlook { Pitch = 20 });
        var machine = PlaceToStand("Machine", classroom, new Outlook { Pitch = 20 });
        var counter = PlaceToStand("Counter", classroom, new Outlook { Yaw = 15, Pitch = 18 });
        var crate = PlaceToStand("Crate", classroom, new Outlook { Yaw = 85, Pitch = 18 }, new Cluttered());
        var screen = PlaceToStand("Screen", classroom, new Outlook { Pitch = 12 });
        var shelves = PlaceToStand("Shelves", classroom, new Outlook { Yaw = 18 });
        var snacks = PlaceToStand("Snacks", snackBar, new Outlook { Pitch = 2 }, new OpeningHours
        {
            Sign = Write(Spot("hours_text"), "Training_Closed", 0.17f),
            _Listeners = { OnToggled = snacksToggled },
        });
        var wayOut = PlaceWayOut();

        // No link leads through the machine, nor past a nearer place: nobody could tell which of the two he means.
        Link(entrance, desk, machine, counter, crate, wayOut);
        Link(desk, machine, screen, shelves);
        Link(machine, counter, screen, snacks, wayOut);
        Link(counter, crate, shelves, snacks, wayOut);
        Link(crate, snacks, wayOut);
        Link(screen, shelves);

        // Where only the staff gets, and where nobody gets without a ladder.
        Place("Behind the snack bar", Spot("no_things_snack_bar"), new VXInvalidSettleVolume { _size = new Vector3(4.6f, 3.4f, 0.35f) });
        Place("On the lockers", Spot("no_things_lockers"), new VXInvalidSettleVolume { _size = new Vector3(3.5f, 1.5f, 0.5f) });

        var panel = Model.Load("panel").Place(Spot("panel_place"));
        panel.Part("panel_screen").Add(new TurningPanel { _Delegates = { OnSnacksToggled = snacksToggled } });
        Write(panel.Part("panel_text").Transform, "Training_Panel", 0.085f);
    }

    static VXTeleportRegion PlaceRegion(string name) =>
        Place(name, new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(name) }).Get<VXTeleportRegion>()!;

    /// <summary>The room says where that is, and where lost things come back to from there.</summary>
    VXTeleportPointData PlaceToStand(string name, VXTeleportRegion region, params Component[] more)
    {
        var spot = Spot($"point_{name}");
        var data = Asset<VXTeleportPointData>($"Training_{name}");
        var point = new VXTeleportPoint { _Data = data, _Region = region, _retrievalPoints = [.. spot.Children.Select(static home => new ItemRetrievalPoint(home))] };
        Place(data.Name, [point, .. more]).Transform.Position = spot.Position;
        return data;
    }

    /// <summary>Back to the elevator, for whoever has the trophy already or enough of it all.</summary>
    VXTeleportPointData PlaceWayOut()
    {
        var door = Spot("way_out");
        foreach (var (wing, hinge) in ((string, float)[])[("entry_left", 0.95f), ("entry_right", -0.95f)])
            Model.Load("second_floor").Place(wing, door).Transform.SetLocalPose(new Vector3(hinge, 0, 0), Rotations.Euler(0, 180, 0));

        Write(Spot("way_out_text"), "Training_WayOut", 0.17f, _amber);
        // Without a region nothing lost comes back to it: nobody ever stands there.
        var entry = new LevelEntryTeleportPoint { _Data = Asset<VXTeleportPointData>("Training_WayOut"), _startingChosenLevel = Levels.Hub };
        Place(entry._Data.Name, door, entry, new WayOut()).Transform.LocalPosition = new Vector3(0, 0, 0.7f);
        return entry._Data;
    }

    /// <summary>From the first to each of the others, and back.</summary>
    static void Link(VXTeleportPointData place, params ReadOnlySpan<VXTeleportPointData> others)
    {
        foreach (var other in others)
            VXTeleportPointData.Join(place, other);
    }
}
