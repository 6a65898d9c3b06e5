/*
 * Builds a floor from which the player enters the training level. Furnish sets four standing
 * places, joins them, and hands the one at the gate to PlaceEntry. From there the parts speak
 * through channels instead of calling each other: the button raises pushed, the lock listens for
 * it and raises opened, the level trigger listens for that and raises chosen, and the teleport
 * point at the entry listens for chosen. Sender and listener must hold the same channel, or the
 * chain stops there.
 */
using Vorlix.Audio;
using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>One floor up: a gallery of honoured staff, full of pomp. The button on the post opens the large door, and behind that the training begins.</summary>
internal sealed class Gallery : HubFloor
{
    /// <summary>
    /// The number also sets the height: HubFloor.Build multiplies it by 15 metres, so number 1 puts
    /// this floor 15 metres up.
    /// </summary>
    public override FloorData Data => Asset(new FloorData
    {
        Name = "Gallery",
        _floorNumber = 1,
        _primaryMusicTrack = Asset<VXMusicTrackData>("Music_Museum"),
        _ambianceGroups = [new() { _soundGroups = ["Music_Museum"] }],
    });

    protected override string RoomModel => "second_floor";

    protected override LightingConfig Light => new()
    {
        _sky = Color.Hex("#FFEBD0"),
        _equator = Color.Hex("#CDAEB4"),
        _ground = Color.Hex("#7B5A66"),
        _ambient = 0.72f,
        _key = Color.Hex("#FFE2B0"),
        _keyPower = 0.36f,
        _fog = Color.Hex("#9A6B80"),
        _fogStart = 5,
        _fogEnd = 26,
    };

    protected override void Furnish()
    {
        var elevator = PlaceToStand("Elevator", Spot("player_start").LocalPosition);
        var gate = PlaceToStand("Gate", Spot("point_1").LocalPosition, new Outlook { Yaw = 180, Pitch = -1 });
        var settee = PlaceToStand("Settee", Spot("point_2").LocalPosition, new Outlook { Yaw = -100 });
        var dome = PlaceToStand("Dome", Spot("point_3").LocalPosition, new Outlook { Yaw = 112, Pitch = 6 });
        VXTeleportPointData.Join(elevator.Data, gate.Data, settee.Data, dome.Data);
        // Only the gate's point is handed on, so the way to the training is joined to the gate and
        // not directly to the settee or the dome.
        PlaceEntry(gate.Data);
        Place("Light on the gate", Spot("level_entry"), new Light { Intensity = 0.55f, Range = 3.6f }).Transform.LocalPosition = new Vector3(0, 2.1f, -1.3f);
        HangLamps("lamp_1", "lamp_2", "lamp_3");
    }

    void PlaceEntry(VXTeleportPointData gate)
    {
        var pushed = Channel("Gallery_EntryButtonPushed");
        var opened = Channel("Gallery_EntryOpened");
        var chosen = Channel<LevelDataEventData>("Gallery_LevelChosen");

        var parts = Model.Load("entry_hall");
        var post = parts.Place("post", Top);
        post.Transform.SetLocalPose(Spot("post_place").LocalPosition, Spot("post_place").LocalRotation);
        Controls.Place("button_large", post.Part("button_place").Transform, press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
            _EventDelegates = { OnActivate = pushed },
        });
        // The lock's state is saved under this name, so a new name would part it from what was
        // saved before.
        SaveObject.Keep(Place("Lock", Top, new EntryLock { _Listeners = { OnOpen = pushed }, _Delegates = { OnOpened = opened } }), "Gallery_EntryLock", new SavableStateMachine());
        Place("Choice", Top, new LevelEntryEventTrigger
        {
            _AdjacentPoint = gate,
            _LevelData = Levels.Training,
            _Listeners = { OnUnlockElevator = opened },
            _Delegates = { OnLevelChosen = chosen },
        });

        var way = PointCalled("Training");
        // The point starts Inactive although it is joined to the gate; chosen is the one channel
        // it is given to listen for.
        way._accessibility = VXTeleportPoint.Accessibility.Inactive;
        VXTeleportPointData.Join(gate, way);
        var entry = new LevelEntryTeleportPoint { _Data = way, _Listeners = { OnLevelChosen = [chosen] } };
        Place(way.Name, Spot("level_entry"), entry).Transform.LocalPosition = new Vector3(0, 0, 0.9f);
        Place("Entry", Top, new EntryWings
        {
            Entry = entry,
            LeftWing = Spot("entry_left"),
            RightWing = Spot("entry_right"),
            Hall = PlaceHall(),
            Dark = Spot("entry_dark").Object,
        });
        Place("Name", Spot("level_name_text"), new Text { Words = Terms.Translate(Levels.Training.LocNameToken).ToUpperInvariant(), Size = 0.2f, Ink = Color.Hex("#FFC247"), Look = Look.FLAT });

        // Morning falls out of it.
        SceneObject PlaceHall()
        {
            // Runs while EntryWings is being filled in, and takes the hall from the same loaded
            // model as the post.
            var hall = parts.Place("hall", Spot("level_entry"));
            Place("Morning", hall.Transform, new Light { Color = Color.Hex("#FFE2A8"), Intensity = 0.9f, Range = 3.2f }).Transform.LocalPosition = new Vector3(0, 1.4f, 1.6f);
            return hall;
        }
    }
}
