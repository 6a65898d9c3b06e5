/*
 * Builds the room of floor 1 and wires its button to the entry of the training level. The way in
 * is a chain of three channels: the button raises pushed, EntryLock answers by opening and raising
 * opened, and the level trigger hears that and passes the level on through chosen, to which the
 * teleport point behind the gate listens. The objects know one another only through these
 * channels, so each channel must be handed to both its sender and its receiver. Populate places
 * the room's own points before it calls PlaceEntry, which links the entry point with them.
 */
using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>Floor 1: a gallery of honoured staff. The button on the post opens the large door to the training level.</summary>
internal sealed class Gallery : FloorBuilder
{
    public override FloorData Data => Asset(new FloorData
    {
        Name = "Gallery",
        _floorNumber = 1,
        _primaryMusicTrack = Asset<VXMusicTrackData>("Music_Museum"),
        _ambianceGroups = [new() { _soundGroups = ["Music_Museum"] }],
    });

    protected override string RoomModel => "gallery/gallery";

    protected override LightingConfig Lighting =>
        new LightingConfig().WithAmbient("#FFEBD0", "#CDAEB4", "#7B5A66", 0.72f).WithKey("#FFE2B0", 0.36f).WithLinearFog("#9A6B80", 5, 26);

    /// <summary>
    /// PlaceEntry also asks with "Training", which is neither of the two carpeted names, so the
    /// entry point sounds of tile.
    /// </summary>
    protected override FootstepSubstance GroundAt(string pointName) => pointName is "Elevator" or "Gate" ? FootstepSubstance.Carpet : FootstepSubstance.Tile;

    protected override void Populate()
    {
        var elevator = PlaceTeleportPoint("Elevator", Locator("player_start").LocalPosition);
        var gate = PlaceTeleportPoint("Gate", Locator("point_1").LocalPosition, new Outlook { Yaw = 170, Pitch = 4 });
        var settee = PlaceTeleportPoint("Settee", Locator("point_2").LocalPosition, new Outlook { Yaw = -100, Pitch = 8 });
        var dome = PlaceTeleportPoint("Dome", Locator("point_3").LocalPosition, new Outlook { Yaw = 135, Pitch = 15 });
        LinkWithCabin(elevator.Data, gate.Data, settee.Data, dome.Data);
        PlaceEntry(gate.Data);
        // Negative z is the room's side of level_entry and positive z the hall's. This light hangs
        // 1.3 before the gate, while the entry point stands 0.9 behind it and the hall's own light
        // 1.6.
        Place("Light on the gate", Locator("level_entry"), new Light { Intensity = 0.55f, Range = 3.6f }).Transform.LocalPosition = new Vector3(0, 2.1f, -1.3f);
        PlaceLamps("lamp_1", "lamp_2", "lamp_3");
    }

    void PlaceEntry(VXTeleportPointData gate)
    {
        var pushed = Channel("Gallery_EntryButtonPushed");
        var opened = Channel("Gallery_EntryOpened");
        var chosen = Channel<LevelDataEventData>("Gallery_LevelChosen");

        var parts = Model.Load("gallery/entry_hall");
        var post = parts.Place("post", Root);
        post.Transform.SetLocalPose(Locator("post_place").LocalPosition, Locator("post_place").LocalRotation);
        Controls.Place("button_large", post.Part("button_place").Transform, press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
            _EventDelegates = { OnActivate = pushed },
        });
        // The lock stands between button and trigger so that unlocking outlasts the session: a
        // save loaded with the lock open raises opened again without a push. A further push also
        // goes through SetState, so it raises opened and requests a save once more.
        SaveObject.Persist(Place("Lock", Root, new EntryLock { _Listeners = { OnOpen = pushed }, _Delegates = { OnOpened = opened } }), "Gallery_EntryLock", new SavableStateMachine());
        Place("Choice", Root, new LevelEntryEventTrigger
        {
            _AdjacentPoint = gate,
            _LevelData = Levels.Training,
            _Listeners = { OnUnlockElevator = opened },
            _Delegates = { OnLevelChosen = chosen },
        });

        var entryPoint = PointData("Training");
        entryPoint._footstepSubstance = GroundAt("Training");
        // The point starts inactive and is linked all the same. The component made from it below
        // is what listens for the level being chosen.
        entryPoint._accessibility = VXTeleportPoint.Accessibility.Inactive;
        VXTeleportPointData.LinkAll([entryPoint, .. TeleportPoints]);
        var entry = new LevelEntryTeleportPoint { _Data = entryPoint, _Listeners = { OnLevelChosen = [chosen] } };
        Place(entryPoint.Name, Locator("level_entry"), entry).Transform.LocalPosition = new Vector3(0, 0, 0.9f);
        Place("Entry", Root, new EntryDoors
        {
            Entry = entry,
            LeftDoor = Locator("entry_left"),
            RightDoor = Locator("entry_right"),
            Hall = PlaceHall(),
            Blackout = Locator("entry_dark").Object,
        });
        // The name is translated once, while the floor is being populated. The invariant upper
        // case doesn't depend on the machine's culture.
        Place("Name", Locator("level_name_text"), new Text { Content = Localisation.Translate(Levels.Training.LocNameToken).ToUpperInvariant(), Size = 0.2f, TextColor = Color.Hex("#FFC247"), Shading = Shading.FLAT });

        // Called from within the initialiser of EntryDoors, which receives the hall. It takes its
        // node from the same loaded model as the post.
        SceneObject PlaceHall()
        {
            var hall = parts.Place("hall", Locator("level_entry"));
            Place("Morning", hall.Transform, new Light { Color = Color.Hex("#FFE2A8"), Intensity = 0.9f, Range = 3.2f }).Transform.LocalPosition = new Vector3(0, 1.4f, 1.6f);
            return hall;
        }
    }
}
