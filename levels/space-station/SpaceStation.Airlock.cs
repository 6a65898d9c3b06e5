/*
 * Builds the station's airlock and wires the lock, the door, the astronaut's route and his trophy
 * cube together through AstronautChannels. Tuning the reactor opens the iris over the medal's
 * seat, and the console, with medal and slider, raises AirlockUnlocked, which opens the door. The
 * route raises ThroughDoor once the astronaut is past the door, which closes it, and the finished
 * closing raises AirlockClosed. PlaceAirlock runs the other methods, and _astronaut must exist
 * before it is called, since the cube's belt and the remarks are attached to him.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using static AstronautCharacter;
using static CharacterBase;
using static NamedAssets;
using AirlockAction = EnterAirlockAstronautBehavior.Action;

// The airlock, its lock, the astronaut's way through it, and the cube that he brings.
internal sealed partial class SpaceStation
{
    const string AIRLOCK = "space-station/airlock";

    static readonly Color _beaconColor = Color.Hex("#FFB04A");

    static ItemData Cube => ItemKind("trophy_cube");

    static AttachPointData Belt => AttachPointKind("AstronautBelt");

    void PlaceAirlock()
    {
        PlaceAirlockPath();
        var model = Model.Load(AIRLOCK);
        SignLettering.Write(model.Place("porch", Root), AIRLOCK, "Station");
        // Forward is open: the door rises 2.2 m in 1.6 seconds, and reverse lowers it in 1.3.
        var prop = model.Place("airlock_door", Mark("Airlock door", new Vector3(7.1f, 0, 9.8f))).Add(new SliderTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 2.2f),
            _ForwardMoveSettings = { _moveTime = 1.6f, _easeType = Ease.InOutSine },
            _ReverseMoveSettings = { _moveTime = 1.3f, _easeType = Ease.InOutSine },
        });
        prop.Saved("SpaceStation_AirlockDoor");
        // The sounds follow the door's own movement and not the channels, so they play whatever
        // sets it moving.
        ChannelRelay.On(prop.OnForwardStart).Call(() => VXAudioManager.PlaySound3DAtTransform("Airlock_Open", prop.Transform));
        ChannelRelay.On(prop.OnReverseStart).Call(() => VXAudioManager.PlaySound3DAtTransform("Airlock_Close", prop.Transform));
        Place("Airlock", Root, new AirlockDoor
        {
            _DoorTriggeredObject = prop,
            _WarningLight = PlaceBeacon(model),
            _Listeners = { OnDoorOpen = AstronautChannels.AirlockUnlocked, OnDoorClose = AstronautChannels.ThroughDoor },
            _Delegates = { OnDoorClosedComplete = AstronautChannels.AirlockClosed },
        });
        PlaceAirlockLock(model);
        PlaceCube();
        PlaceAstronautRemarks();
    }

    /// <summary>
    /// The light is a child of the spinner and sweeps round with it, while the lens is placed apart
    /// under Root and stays still.
    /// </summary>
    SpaceStationWarningLight PlaceBeacon(Model model)
    {
        var spinner = model.Place("beacon_spinner", Mark("Airlock beacon", new Vector3(6.79f, 2.62f, 9.8f)));
        var lens = model.Place("beacon_lens", Root);
        return lens.Add(new SpaceStationWarningLight
        {
            _Spinner = spinner.Transform,
            _Light = Place("Light", spinner.Transform, new Light { Color = _beaconColor, Intensity = 0.6f, Range = 2.5f, Angle = 80 }).Get<Light>()!,
            _LensRenderer = lens.Get<MeshRenderer>()!,
            _spinSpeed = 150,
            _lensColor = _beaconColor,
        });
    }

    /// <summary>Takes the astronaut past the bay's window, where the player sees it, to the doormat, where the hem is wiped, and in.</summary>
    void PlaceAirlockPath()
    {
        const float HEAD = 1.19f;           // metres: the astronaut floats with his helmet on the point
        var path = Place("Airlock path", Root, new VXInstanceID { _Data = AirlockPathID });
        // The waypoints are visited in order. On the doormat, the four Window points at helmet
        // height, 0.03 + 1.19 = 1.22 m, swing from z 10.1 to 9.5, back to 10.1 and then to the
        // middle, 9.8. The door stands at x 7.1, so ThroughDoor, which closes it, belongs to the
        // point at x 6.4, 0.7 m beyond it; raised earlier, it would shut the door in front of him.
        path.Add(new AstronautAirlockPath
        {
            _Waypoints =
            [
                new(At(1.8f, 2.6f, 10, 90), MovementType.Window, _actionWhenTravellingToThis: AirlockAction.DisableSmush),
                new(At(1.6f, 1.3f, 14.6f, 150), MovementType.Jetpack, MovementEasing.EaseIn, _orientToPointBeforeArriving: true),
                new(At(8.4f, 2.4f, 14.2f, 180), MovementType.Jetpack, MovementEasing.Linear, _orientToPointBeforeArriving: true),
                // Over the porch's rail.
                new(At(8.6f, 1.6f, 11.5f, 180), MovementType.Jetpack, MovementEasing.Linear, _orientToPointBeforeArriving: true),
                new(At(8.6f, 0.4f, 9.8f, -90), MovementType.Jetpack, MovementEasing.EaseOut, AirlockAction.GrabPuzzleCube, _orientToPointBeforeArriving: true, _onArrivedAtWaypoint: AstronautChannels.AtDoormat),
                new(At(8.6f, 0.03f + HEAD, 10.1f, -90), MovementType.Window),
                new(At(8.6f, 0.03f + HEAD, 9.5f, -90), MovementType.Window),
                new(At(8.6f, 0.03f + HEAD, 10.1f, -90), MovementType.Window),
                new(At(8.6f, 0.03f + HEAD, 9.8f, -90), MovementType.Window),
                new(At(6.4f, 0, 9.8f, -90), MovementType.Jetpack, MovementEasing.EaseInOut, AirlockAction.Land, _orientToPointBeforeArriving: true, _onArrivedAtWaypoint: AstronautChannels.ThroughDoor),
                new(At(5.7f, 0, 9.4f, -31), MovementType.Walking, _facePointWhenMovingToIt: true, _onArrivedAtWaypoint: AstronautChannels.Inside),
            ],
        });

        // Waypoints are children of the path, so moving the path moves the whole route.
        Transform At(float x, float y, float z, float yaw) => Mark("Waypoint", new Vector3(x, y, z), yaw, path.Transform);
    }

    void PlaceAirlockLock(Model model)
    {
        var console = model.Place("console", Mark("Airlock console", new Vector3(5.9f, 0, 10.85f), yaw: -90));
        // A medal stands upright by itself, and lies in this lock with its face up.
        var seat = Mark("Medal's seat", new Vector3(0, 0.012f, 0), parent: console.Part("medal_place").Transform);
        seat.LocalRotation = Rotations.Euler(-90, 0, 0);
        var ring = Model.Load("common/controls").Place("attach_ring", console.Part("medal_place").Transform);
        var medal = AttachRing.Place(seat, DozewellItems.AirlockLock.Name, ring.Transform, radius: 0.14f);
        // Hidden until the reactor is tuned. The ring's active state also serves as the sign that
        // the iris is open: the watcher below refuses the medal only while the ring is inactive.
        ring.ActiveSelf = false;
        medal._mustBeActivated = true;
        // The reactor's cable ends here: the iris opens once there is a tuned reactor at its other end.
        var iris = console.Part("iris");
        // Activating the seat lets it take the medal, which _mustBeActivated prevents until then.
        // The ring appears at once, while the iris shrinks to nothing in half a second.
        ChannelRelay.On(DozewellChannels.Tuned).Call(() =>
        {
            medal.Activate();
            ring.ActiveSelf = true;
            Tween.Scale(iris.Transform, 0, 0.5f).Ease(Ease.InBack);
        });

        // Held to the shut iris, the medal is refused like the slider.
        ReachWatcher.Place("Iris tried", seat, size: 0.12f).Where(item => item?.Data == DozewellItems.Medal && !ring.ActiveSelf).Raise(AstronautChannels.AirlockRefused);

        // Starts at 0 and settles at 0 or 1, the two ends of its travel, so a slider let go midway
        // doesn't rest there.
        var slider = Controls.Place("slider", Mark("Slider's mount", Vector3.Zero, yaw: 180, console.Part("slider_place").Transform), new AnchoredSlider
        {
            _Movement = Controls.SliderTravel,
            _StartOffset = new(offsetStartingMovementAmount: true, offsetIsPercentOfLimits: true, 0),
            _SettleOptions = new() { _useSettle = true, _speed = 0.6f, _easeType = Ease.OutQuad, _locationsArePercentageOfLimits = true, _locations = [0, 1] },
        });
        slider.Object.Name = "airlock_slider";
        // The starting state depends on the level: locked in Dozewell, unlocked in
        // DozewellOvertime. OnRefused raises the same channel as the iris watcher, so both
        // refusals get the same response.
        var airlock = console.Add(new AirlockInterface
        {
            _ActivationSlider = slider,
            _MedalAttachPoint = medal,
            _MedalItemData = DozewellItems.Medal,
            _AstronautData = AstronautGraph.Row,
            _initialStateOverrides = [new(Levels.Dozewell, (int)AirlockInterface.State.AirlockLocked), new(Levels.DozewellOvertime, (int)AirlockInterface.State.AirlockUnlocked)],
            _Delegates = { OnAirlockUnlocked = AstronautChannels.AirlockUnlocked, OnRefused = AstronautChannels.AirlockRefused },
        });
        airlock.Saved("SpaceStation_AirlockInterface");
        // Unlocking also asks for a save, so that this progress is kept from that moment.
        console.Add(new BasicEventSaveRequester { _Events = [AstronautChannels.AirlockUnlocked] });
        PowerIndicators.Connect(console, SpaceStationPowerController.Power.Full, console.Part("power_place").Transform);
    }

    /// <summary>The level's trophy. It hangs on the astronaut's belt until he takes it in his hand.</summary>
    void PlaceCube()
    {
        var belt = LooseItems.PlaceSeat(_astronaut.Object.Part("body").Transform, Belt);
        // Before the astronaut's belly, where the player sees it from inside.
        belt.Transform.LocalPosition = new Vector3(0.23f, 0.46f, 0.26f);
        // The player can't pluck the cube from the belt; it has to reach the astronaut's hand
        // first.
        belt._startAttachedObjectSelectable = false;

        var cube = new SceneObject(Cube.Name);
        Model.Load(Trophies.MODEL).Place(Cube.Name, cube.Transform).Name = CubeGraph.ART;
        cube.SetLayer(GameLayers.INTERACTABLE);
        cube.Add(new Body { Mass = 0.4f, AngularDrag = 0.6f });
        // Kinematic while it can't be selected, so that physics doesn't pull the cube about as it
        // hangs on the belt.
        cube.Add(new VXPhysicsInteractiveObject { startCanBeSelected = false, physicsOptions = new() { setKinematicIfCantBeSelected = true } });
        cube.Add(new LooseObjectSFX());
        var trophy = Trophies.Make(cube, Levels.Hub);
        trophy._OnCollectedDelegate = AstronautChannels.CubeTaken;
        // The cube fits both places that the astronaut carries it in, the belt and his hand.
        var attachable = cube.Get<Item>()!.Fits(
            new AttachSettings { _AttachPoint = Belt, _noReactionRoutine = true }, new AttachSettings { _AttachPoint = DozewellItems.AstronautHand, _noReactionRoutine = true });
        attachable._OptionalStartingAttachPoint = new(Belt);
        // The cipher's shake is tied to the channel that the door raises once it is fully shut.
        SixSidedCipher.AddTo(attachable, onShake: AstronautChannels.AirlockClosed);
        // Only its state is saved, and a restored item doesn't look for its starting point.
        ChannelRelay.On(LevelRestorer.Restored).Where(_ => trophy.CurrentStateIndex != (int)MacGuffin.State.Collected).Call(() =>
        {
            // A collected cube has been filtered out above. If the astronaut was saved while
            // holding the cube, he holds it out again; otherwise a cube that is attached nowhere
            // goes back to the belt.
            if (_astronaut.CurrentState == State.HoldingPuzzleCube)
                _astronaut.HoldOutPuzzleCube();
            else if (!attachable.IsAttached)
                attachable.TryAttachToStartingPoint();
        });
        cube.OnlyByDay();
    }

    void PlaceAstronautRemarks()
    {
        var speaker = RemarkSpeaker.Place(_astronaut, AstronautGraph.Row, new Speaker(Mark("Astronaut's bubble", new Vector3(5.7f, 2.0f, 9.4f), yaw: 148)) { Scale = 0.9f });
        // Spoken when an empty hand reaches his chest while he is in the station and holds
        // nothing. In that condition, "is A or B" is a single pattern, so both station states need
        // the other two tests as well.
        var greet = speaker.Remarks("Greeting");
        ChannelRelay.On(AstronautChannels.Inside).Call(speaker.Remarks("Landed")).Under(_astronaut.Object);
        // Inside sets off both remarks: Landed at once, and Cube 3.5 seconds later, so that they
        // don't overlap at the start.
        ChannelRelay.On(AstronautChannels.Inside).After(3.5f).Call(speaker.Remarks("Cube")).Under(_astronaut.Object);
        // Inside, with nothing to give away.
        ReachWatcher.Place("Astronaut greeted", Mark("Astronaut's heart", new Vector3(0, 0.85f, 0), parent: _astronaut.Transform), size: 0.4f)
            .Where(item => item is null && _astronaut.CurrentState is State.InStation or State.InStationTimeTravel && _astronaut.GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem is null)
            .Call(_ => greet());
        // The hand is checked when the player enters the control room, and the remark follows a
        // second later. With an empty hand, or an item of another kind, nothing is said.
        RemarkOnKept(ItemKind(Creatures.Yolk.Name), "Yolk");
        RemarkOnKept(DozewellItems.OldCarrot, "Carrot");

        // The item gets into the astronaut's hand before the player has left the elevator, so the remark waits for the player.
        void RemarkOnKept(ItemData kind, string key) => ChannelRelay.On(AstronautChannels.PlayerInControlRoom)
            .Where(isThere => isThere && _astronaut.GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem?.Item.Data == kind)
            .After(1).Call(speaker.Remarks(key)).Under(_astronaut.Object);
    }
}
