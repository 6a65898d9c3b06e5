/*
 * Places the points where the player can stand, and links them so that one can be reached from
 * another. PlaceTeleportPoints gets a VXTeleportPointData from PlaceTeleportPoint or PlaceExit for
 * each point, keeps them in _teleportPoints and links them at the end, once the list is complete.
 * The snacksToggled channel joins the settings panel, which raises it, to the TeleportPointToggle
 * on the snack bar's point.
 */
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>The room's teleport points, the locomotion settings panel and the volumes where items may not settle.</summary>
internal sealed partial class Training
{
    void PlaceTeleportPoints()
    {
        var snacksToggled = Channel<BoolEventData>("Training_SnacksToggled");
        var classroom = PlaceRegion("Training");
        var snackBar = PlaceRegion("Training_SnackBar");

        var entrance = PlaceTeleportPoint("Entrance", classroom, new Outlook { Yaw = 5, Pitch = 8 }, new DefaultSpawnPoint());
        var desk = PlaceTeleportPoint("Desk", classroom, new Outlook { Pitch = 17 });
        var machine = PlaceTeleportPoint("Machine", classroom, new Outlook { Pitch = 17 });
        var counter = PlaceTeleportPoint("Counter", classroom, new Outlook { Yaw = 2, Pitch = 17 });
        // This point adds a check of its own, which blocks it while an interactable collider
        // stands in the space above it.
        var crate = PlaceTeleportPoint("Crate", classroom, new Outlook { Yaw = 85, Pitch = 18 }, new TeleportObstructionCheck());
        var screen = PlaceTeleportPoint("Screen", classroom, new Outlook { Pitch = 12 });
        var shelves = PlaceTeleportPoint("Shelves", classroom, new Outlook { Yaw = 18 });
        // The toggle blocks this point when it is created, so the snack bar is closed until the
        // panel raises true. It also rewrites the sign's text and colour then.
        var snacks = PlaceTeleportPoint("Snacks", snackBar, new Outlook { Pitch = 2 }, new TeleportPointToggle
        {
            Sign = PlaceText(Locator("hours_text"), "Training_Closed", 0.17f),
            _Listeners = { OnToggled = snacksToggled },
        });
        var exit = PlaceExit();
        _teleportPoints = [entrance, desk, machine, counter, crate, screen, shelves, snacks, exit];

        // A wall stands between the screen and the snack bar.
        VXTeleportPointData.LinkAll([.. _teleportPoints.Except([snacks])]);
        // The two calls overlap and together leave out a single pair. Nine points have 36 pairs;
        // each call covers 28 and they share 21, so 28 + 28 - 21 = 35 are linked, all but screen
        // with snacks.
        VXTeleportPointData.LinkAll([.. _teleportPoints.Except([screen])]);

        // Items that land in these volumes are out of the player's reach.
        Place("Behind the snack bar", Locator("no_things_snack_bar"), new VXInvalidSettleVolume { _size = new Vector3(4.6f, 3.4f, 0.35f) });
        Place("On the lockers", Locator("no_things_lockers"), new VXInvalidSettleVolume { _size = new Vector3(3.5f, 1.5f, 0.5f) });

        var panel = Model.Load("common/panel").Place(Locator("panel_place"));
        panel.Part("panel_screen").Add(new TrainingSettingsPanel { _Delegates = { OnSnacksToggled = snacksToggled } });
        PlaceText(panel.Part("panel_text").Transform, "Training_Panel", 0.085f);
    }

    static VXTeleportRegion PlaceRegion(string name) =>
        Place(name, new VXTeleportRegion { _Data = Asset<VXTeleportRegionData>(name) }).Get<VXTeleportRegion>()!;

    /// <summary>Places a teleport point at its locator in the room model. The locator's children are its item retrieval points.</summary>
    VXTeleportPointData PlaceTeleportPoint(string name, VXTeleportRegion region, params Component[] components)
    {
        // One name gives both keys: "Desk" reads the locator point_Desk and the asset
        // Training_Desk.
        var locator = Locator($"point_{name}");
        var data = Asset<VXTeleportPointData>($"Training_{name}");
        data._footstepSubstance = FootstepSubstance.Tile;
        var point = new VXTeleportPoint { _Data = data, _Region = region, _retrievalPoints = [.. locator.Children.Select(static home => new ItemRetrievalPoint(home))] };
        // The extra components go on the point's own object because TeleportObstructionCheck and
        // TeleportPointToggle fetch the VXTeleportPoint from there. Only the locator's position is
        // used, not its rotation.
        Place(data.Name, [point, new RetrievalPointFinder(), .. components]).Transform.Position = locator.Position;
        return data;
    }

    /// <summary>Places the exit to the hub, which works with or without the trophy.</summary>
    VXTeleportPointData PlaceExit()
    {
        // Parent of both door leaves and of the exit point, so they move with this locator. The
        // leaves sit 0.95 to either side of it.
        var door = Locator("way_out");
        foreach (var (leaf, hinge) in ((string, float)[])[("entry_left", 0.95f), ("entry_right", -0.95f)])
            Model.Load("gallery/gallery").Place(leaf, door).Transform.SetLocalPose(new Vector3(hinge, 0, 0), Rotations.Euler(0, 180, 0));

        PlaceText(Locator("way_out_text"), "Training_WayOut", 0.17f, _amber);
        var entry = new LevelEntryTeleportPoint { _Data = Asset<VXTeleportPointData>("Training_WayOut"), _startingChosenLevel = Levels.Hub };
        // Set here as well, since the exit does not pass through PlaceTeleportPoint.
        entry._Data._footstepSubstance = FootstepSubstance.Tile;
        Place(entry._Data.Name, door, entry, new SaveOnExit()).Transform.LocalPosition = new Vector3(0, 0, 0.7f);
        return entry._Data;
    }
}
