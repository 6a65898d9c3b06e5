/*
 * Builds the airlock and joins its pieces through shared channels instead of direct calls. The
 * console raises AirlockUnlocked when its slider is pushed home with medal and power, and the door
 * opens on it. The astronaut's path raises ThroughDoor at its first point past the doorway, which
 * closes the door; once shut, the door raises AirlockClosed. A vain try at the slider or at the
 * shut iris raises AirlockRefused. The medal's lock itself stays inactive until the Tuned channel
 * is raised.
 */
using static AstronautCharacter;
using static CharacterBase;
using AirlockAction = EnterAirlockAstronautBehavior.Action;

/// <summary>
/// The airlock: its door, the astronaut's way through it, and the console that opens it for the queen's medal and a full grid.
/// </summary>
internal sealed class AirlockPassage(SpaceStation station) : RoomPart(station)
{
    const string MODEL = "space-station/airlock";

    /// <summary>
    /// Shared by the light and the lens, so that the glow and the glass match.
    /// </summary>
    static readonly Color _beaconColor = Color.Hex("#FFB04A");

    public override void Build()
    {
        PlacePath();
        SignLettering.Write(Model.Load(MODEL).Place("porch", Root), MODEL, "Station");
        PlaceDoor();
        PlaceConsole();
    }

    /// <summary>
    /// Takes the astronaut past the bay's window, where the player sees it, to the doormat, where the hem is wiped, and in.
    /// </summary>
    void PlacePath()
    {
        const float HEAD = 1.19f; // metres: the astronaut floats with his helmet on the point
        var path = Place("Airlock path", new VXInstanceID { _Data = AstronautAirlockPath.InstanceID });
        // The list is the order of travel. On the doormat z runs 10.1, 9.5, 10.1, 9.8: 0.3 to
        // either side of the door's middle, ending on it, at a height of 0.03 + 1.19 = 1.22. The
        // next point, x 6.4, lies 0.7 past the door at x 7.1, so ThroughDoor, which shuts the
        // door, is raised only when he is clear of it. Move the door and these points must move
        // too.
        path.Add(
            new AstronautAirlockPath
            {
                _Waypoints =
                [
                    new(At(1.8f, 2.6f, 10, 90), MovementType.Window, _actionWhenTravellingToThis: AirlockAction.DisableSmush),
                    new(At(1.6f, 1.3f, 14.6f, 150), MovementType.Jetpack, MovementEasing.EaseIn, _orientToPointBeforeArriving: true),
                    new(At(8.4f, 2.4f, 14.2f, 180), MovementType.Jetpack, MovementEasing.Linear, _orientToPointBeforeArriving: true),
                    // Over the porch's rail.
                    new(At(8.6f, 1.6f, 11.5f, 180), MovementType.Jetpack, MovementEasing.Linear, _orientToPointBeforeArriving: true),
                    new(
                        At(8.6f, 0.4f, 9.8f, -90),
                        MovementType.Jetpack,
                        MovementEasing.EaseOut,
                        AirlockAction.GrabPuzzleCube,
                        _orientToPointBeforeArriving: true,
                        _onArrivedAtWaypoint: AstronautChannels.AtDoormat
                    ),
                    new(At(8.6f, 0.03f + HEAD, 10.1f, -90), MovementType.Window),
                    new(At(8.6f, 0.03f + HEAD, 9.5f, -90), MovementType.Window),
                    new(At(8.6f, 0.03f + HEAD, 10.1f, -90), MovementType.Window),
                    new(At(8.6f, 0.03f + HEAD, 9.8f, -90), MovementType.Window),
                    new(
                        At(6.4f, 0, 9.8f, -90),
                        MovementType.Jetpack,
                        MovementEasing.EaseInOut,
                        AirlockAction.Land,
                        _orientToPointBeforeArriving: true,
                        _onArrivedAtWaypoint: AstronautChannels.ThroughDoor
                    ),
                    new(
                        At(5.7f, 0, 9.4f, -31),
                        MovementType.Walking,
                        _facePointWhenMovingToIt: true,
                        _onArrivedAtWaypoint: AstronautChannels.Inside
                    ),
                ],
            }
        );

        // Hangs each mark under the path's own object. It captures path, which is why the object
        // is placed first and the component added to it afterwards.
        Transform At(float x, float y, float z, float yaw) => Mark("Waypoint", new Vector3(x, y, z), yaw, path.Transform);
    }

    void PlaceDoor()
    {
        var door = Model.Load(MODEL).Place("airlock_door", Mark("Airlock door", new Vector3(7.1f, 0, 9.8f)));
        // Forward lifts the panel 2.2 along Y, and AirlockDoor takes forward as open. A negative
        // distance would sink it into the floor; swapping the two directions would turn the door's
        // status around.
        var panel = door.Add(
            new SliderTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 2.2f),
                _ForwardMoveSettings = { _moveTime = 1.6f, _easeType = Ease.InOutSine },
                _ReverseMoveSettings = { _moveTime = 1.3f, _easeType = Ease.InOutSine },
            }
        );
        panel.Saved("SpaceStation_AirlockDoor");
        // The sounds hang on the panel's own start events, not on the channels, so they follow the
        // movement whatever set it off.
        ChannelRelay.On(panel.OnForwardStart).Call(() => VXAudioManager.PlaySound3DAtTransform("Airlock_Open", panel.Transform));
        ChannelRelay.On(panel.OnReverseStart).Call(() => VXAudioManager.PlaySound3DAtTransform("Airlock_Close", panel.Transform));
        // The door opens on the same AirlockUnlocked that the console raises below, and closes on
        // ThroughDoor from the path above. Neither holds a reference to the door.
        Place(
            "Airlock",
            new AirlockDoor
            {
                _DoorTriggeredObject = panel,
                _WarningLight = PlaceBeacon(),
                _Listeners = { OnDoorOpen = AstronautChannels.AirlockUnlocked, OnDoorClose = AstronautChannels.ThroughDoor },
                _Delegates = { OnDoorClosedComplete = AstronautChannels.AirlockClosed },
            }
        );
    }

    SpaceStationWarningLight PlaceBeacon()
    {
        // The spinner gets a mark of its own, so it has a pivot to turn about, while the lens
        // stays fixed under Root. The light is placed under the spinner and so sweeps round with
        // it.
        var spinner = Model.Load(MODEL).Place("beacon_spinner", Mark("Airlock beacon", new Vector3(6.79f, 2.62f, 9.8f))).Transform;
        var lens = Model.Load(MODEL).Place("beacon_lens", Root);
        var light = new Light
        {
            Color = _beaconColor,
            Intensity = 0.6f,
            Range = 2.5f,
            Angle = 80,
        };
        // Sits on the lens because it needs that object's MeshRenderer. The lookup is not checked
        // for null, so the beacon_lens part must have one.
        return lens.Add(
            new SpaceStationWarningLight
            {
                _Spinner = spinner,
                _Light = Place("Light", spinner).Add(light),
                _LensRenderer = lens.Get<MeshRenderer>()!,
                _spinSpeed = 150,
                _lensColor = _beaconColor,
            }
        );
    }

    void PlaceConsole()
    {
        var console = Model.Load(MODEL).Place("console", Mark("Airlock console", new Vector3(5.9f, 0, 10.85f), yaw: -90));
        var medal = PlaceMedalLock(console.Part("medal_place").Transform, console.Part("iris").Transform);
        // Older than the interface, which moves it as the level begins.
        var slider = PlaceSlider(console.Part("slider_place").Transform);
        // The starting state depends on the level: in Dozewell the slider begins at home and can
        // be grabbed, in DozewellOvertime it begins at the far end and can't.
        var airlock = console.Add(
            new AirlockInterface
            {
                _ActivationSlider = slider,
                _MedalAttachPoint = medal,
                _MedalItemData = DozewellItems.Medal,
                _AstronautData = AstronautGraph.Row,
                _initialStateOverrides =
                [
                    new(Levels.Dozewell, (int)AirlockInterface.State.AirlockLocked),
                    new(Levels.DozewellOvertime, (int)AirlockInterface.State.AirlockUnlocked),
                ],
                _Delegates = { OnAirlockUnlocked = AstronautChannels.AirlockUnlocked, OnRefused = AstronautChannels.AirlockRefused },
            }
        );
        airlock.Saved("SpaceStation_AirlockInterface");
        console.Add(new BasicEventSaveRequester { _Events = [AstronautChannels.AirlockUnlocked] });
        // Full power is the second condition beside the medal: with less, a slider pushed to the
        // end is refused and slides back.
        PowerIndicators.Connect(console, SpaceStationPowerController.Power.Full, console.Part("power_place").Transform);
    }

    /// <summary>The reactor's cable ends here: the iris over the lock opens once there is a tuned reactor at its other end.</summary>
    static ItemAttachPoint PlaceMedalLock(Transform place, Transform iris)
    {
        // A medal stands upright by itself, and lies in this lock with its face up.
        var seat = Place("Medal's seat", place).Transform;
        // The quarter turn about X lays the upright medal flat, and 0.012 lifts it off the bottom
        // of the lock.
        seat.SetLocalPose(new Vector3(0, 0.012f, 0), Rotations.Euler(-90, 0, 0));
        var ring = Model.Load("common/controls").Place("attach_ring", place);
        var medal = AttachRing.Place(seat, DozewellItems.AirlockLock.Name, ring.Transform, radius: 0.14f);
        // Hidden until the iris opens. Its ActiveSelf also serves as the flag for that: the
        // watcher below refuses a medal only while the ring is inactive, so showing the ring
        // earlier would silence the refusal.
        ring.ActiveSelf = false;
        // Keeps the attach point waiting for the Activate call below, so that the medal can't be
        // attached through the shut iris.
        medal._mustBeActivated = true;
        ChannelRelay
            .On(DozewellChannels.Tuned)
            .Call(() =>
            {
                medal.Activate();
                ring.ActiveSelf = true;
                // InBack makes the iris swell slightly before it shrinks to nothing. The object is
                // scaled to zero, not removed.
                Tween.Scale(iris, 0, 0.5f).Ease(Ease.InBack);
            });

        // Held to the shut iris, the medal is refused like the slider.
        ReachWatcher
            .Place("Iris tried", seat, size: 0.12f)
            .Where(item => item?.Data == DozewellItems.Medal && !ring.ActiveSelf)
            .Raise(AstronautChannels.AirlockRefused);
        return medal;
    }

    AnchoredSlider PlaceSlider(Transform place)
    {
        // The shares 0 and 1 are the two settle locations, in the order AirlockInterface counts
        // them: 0 is HOME, 1 is FAR_END. A share put between them would become location 1, and the
        // slider would then unlock halfway. The start offset of 0 percent begins it at home.
        var slider = Controls.Place(
            "slider",
            Mark("Slider's mount", Vector3.Zero, yaw: 180, place),
            new AnchoredSlider
            {
                _Movement = Controls.SliderTravel,
                _StartOffset = new(offsetStartingMovementAmount: true, offsetIsPercentOfLimits: true, 0),
                _SettleOptions = Controls.SettleAtShares(speed: 0.6f, Ease.OutQuad, 0, 1),
            }
        );
        slider.Object.Name = "airlock_slider";
        return slider;
    }
}
