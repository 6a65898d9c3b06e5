/*
 * Builds the projector, the hatch and platform that lift it out of the desk, and the button that
 * sets them going. All of this exists only in the ending; on another visit Build hides the button
 * and stops. The pieces are tied together by channels: the button raises ProjectorButtonPushed, to
 * which the desk's CEODesk and the projector both listen, while CEODesk holds the controller that
 * has both flaps and the platform in it. The delays of flaps and platform are worked out from the
 * same two time constants, so that the platform never meets a closed hatch.
 */
using static MovementData;

/// <summary>
/// The projector, which rises through a hatch in the desk at the push of a button. It takes two batteries, and popcorn in its drum. On the
/// visit with the key the hatch stays shut.
/// </summary>
internal sealed class ProjectorInDesk(CEOOffice office, SceneObject desk) : RoomPart(office)
{
    public const string MODEL = "ceo-office/projector";

    /// <summary>Seconds from the push of the button until it has risen, and its slide with it.</summary>
    public const float RISE_TIME = HATCH_TIME / 2 + PLATFORM_TIME;

    const float PLATFORM_TRAVEL = 0.42f; // metres
    const float FLAP_ANGLE = 105; // degrees
    /// <summary>
    /// Going up, the flaps turn from 0 to 0.9 s, and the platform sets off at 0.45 s and arrives at
    /// 1.55 s, which is RISE_TIME. Going down, the platform takes the first 1.1 s and the flaps the
    /// next 0.9 s, 2 s in all.
    /// </summary>
    const float HATCH_TIME = 0.9f; // seconds
    const float PLATFORM_TIME = 1.1f; // seconds

    [SoundName]
    const string HUM = "Office_Projector_Loop";

    /// <summary>Only in the ending.</summary>
    public CEOOfficeProjector? Projector { get; private set; }

    /// <summary>The projector shows them, and Perk knows them by heart.</summary>
    public CEOOfficeProjectorSlidesData Slides => field ??= OfficeSlides.Load();

    /// <summary>
    /// Outside the ending it returns before PlaceProjector, so Projector stays null and callers
    /// have to allow for that. Slides doesn't depend on Build, as it loads on first use.
    /// </summary>
    public override void Build()
    {
        if (!OfficeVisits.IsEnding)
        {
            desk.Part("projector_button").ActiveSelf = false;
            return;
        }

        PlaceHatch();
        PlaceButton();
        PlaceProjector();
    }

    /// <summary>The hatch opens ahead of the platform, and shuts over it.</summary>
    void PlaceHatch()
    {
        // Only the way up has a delay, which gives the flaps half of their time as a head start.
        // On the way down it is the flaps that wait, by their reverse delay.
        var platform = new SliderTriggeredObject
        {
            _Movement = Along(MovementAxis.Y, PLATFORM_TRAVEL),
            _forwardDelay = HATCH_TIME / 2,
            _ForwardMoveSettings =
            {
                _moveTime = PLATFORM_TIME,
                _easeType = Ease.InOutSine,
                _triggerSound = "Office_Desk_Open",
            },
            _ReverseMoveSettings =
            {
                _moveTime = PLATFORM_TIME,
                _easeType = Ease.InOutSine,
                _triggerSound = "Office_Desk_Close",
            },
        };
        // The platform has to be added before the next line, which reaches its scene object
        // through it. The body is kinematic because the slider moves it, not physics.
        desk.Part("platform").Add(platform);
        platform.Object.Add(new Body { IsKinematic = true });
        // The same platform goes in twice: directly, and through PlaceMovements as one of the
        // controller's three movements. PlaceMovements also sets up the flaps, so it must run just
        // once.
        desk.Add(
            new CEODesk
            {
                _TriggeredController = PlaceMovements(),
                _ProjectorPlatform = platform,
                _ProjectorID = OfficeIds.Projector,
                _Delegates = { OnProjectorPlatformMove = OfficeChannels.ProjectorPlatformMove },
                _Listeners =
                {
                    OnProjectorButtonPushed = OfficeChannels.ProjectorButtonPushed,
                    OnPlayerAtDeskUpdated = OfficeChannels.AtDesk,
                    OnHideProjector = OfficeChannels.HideProjector,
                },
            }
        );
        // What falls down here couldn't be reached.
        var behind = Place("Behind the desk", new VXInvalidSettleVolume { _size = new Vector3(9.8f, 3, 2.8f) });
        behind.Transform.LocalPosition = new Vector3(0, 0, 9);
        // This volume hangs on the platform and so rides up and down with it, unlike the one
        // behind the desk.
        Place("In the desk", platform.Transform, new VXInvalidSettleVolume { _size = new Vector3(0.5f, 0.43f, 0.44f) });

        // The two flaps turn by the same angle about opposite directions of Z, and so open away
        // from each other. The reverse delay is the platform's whole travel time: with a shorter
        // one they would close on the projector while it is still sinking.
        RotatorTriggeredObject PlaceFlap(string name, MovementAxis axis)
        {
            var flap = desk.Part(name);
            flap.Add(new Body { IsKinematic = true });
            return flap.Add(
                new RotatorTriggeredObject
                {
                    _Movement = Along(axis, FLAP_ANGLE),
                    _reverseDelay = PLATFORM_TIME,
                    _ForwardMoveSettings = { _moveTime = HATCH_TIME, _easeType = Ease.InOutSine },
                    _ReverseMoveSettings = { _moveTime = HATCH_TIME, _easeType = Ease.InOutSine },
                }
            );
        }

        TriggeredObjectController PlaceMovements()
        {
            var movements = new TriggeredObjectController
            {
                _TriggeredObjects = [PlaceFlap("hatch_left", MovementAxis.NegZ), PlaceFlap("hatch_right", MovementAxis.Z), platform],
            };
            return Place("Projector's way up", desk.Transform).Add(movements);
        }
    }

    void PlaceButton()
    {
        var housing = desk.Part("projector_button");
        LocalisedText.Place(
            housing.Part("projector_button_text").Transform,
            "Office_Desk_Projector",
            Palette.Cream,
            size: 0.04f,
            maxWidth: 0.28f
        );
        var button = Controls.ConfigureButton(
            housing.Part("projector_button_cap"),
            OfficeChannels.ProjectorButtonPushed,
            radius: 0.1f,
            sinksBy: 0.01f
        );
        // This component sits on an object of its own and gets the housing and the button through
        // its fields. It enables, disables or locks the button by channel; the push itself goes
        // out from the button configured above.
        Place(
                "Projector's button",
                desk.Transform,
                new CEOOfficeProjectorButton
                {
                    _ButtonObject = housing,
                    _Button = button,
                    _Listeners =
                    {
                        OnEnableButton = OfficeChannels.EnableProjectorButton,
                        OnDisableButton = OfficeChannels.DisableProjectorButton,
                        LockButtonForEnding = OfficeChannels.LockProjector,
                    },
                }
            )
            .Get<CEOOfficeProjectorButton>()!
            .Saved("Office_ProjectorButton");
    }

    /// <summary>
    /// The sockets come first, since the projector, the drum and the saving at the end all need
    /// them.
    /// </summary>
    void PlaceProjector()
    {
        var model = Model.Load(MODEL).Place("projector", desk.Part("projector_place").Transform);
        model.Add(new VXInstanceID { _Data = OfficeIds.Projector });
        var drumSocket = PlaceSocket(model, "drum", OfficeItems.ProjectorDrum, radius: 0.12f);
        AttachRing.ShowWhileEmpty(Model.Load(MODEL).Place("drum_ghost", drumSocket.Transform), drumSocket);

        var sockets = new ItemAttachPoint[2];
        // Numbers start at 1, because PlaceSocket takes 0 to mean a socket without a number.
        for (var i = 0; i < sockets.Length; i++)
        {
            sockets[i] = PlaceSocket(model, "battery", OfficeItems.ProjectorBattery, radius: 0.08f, number: i + 1);
            AttachRing.ShowWhileEmpty(Model.Load(OfficeItems.MODEL).Place("battery_ghost", sockets[i].Transform), sockets[i]);
        }

        // Projector must be set before the lines below: the relay reads it at once, and the two
        // reach answers read it whenever they are asked.
        Projector = model.Add(
            new CEOOfficeProjector
            {
                _CartridgeData = OfficeItems.Drum,
                _CartridgeAttachPoint = drumSocket,
                _BatteryAttachPoints = sockets,
                _SlidesData = Slides,
                _Listeners =
                {
                    OnProjectorButtonPushed = OfficeChannels.ProjectorButtonPushed,
                    OnPlayerAtDeskUpdated = OfficeChannels.AtDesk,
                    OnEndingScenarioComplete = OfficeChannels.EndingScenarioComplete,
                    LockDownForEnding = OfficeChannels.LockProjector,
                },
            }
        );

        // Whoever brings something for it while it is down means the hatch. An empty hand may mean something else on the desk.
        const float HATCH_SIZE = 0.3f, // metres
            MIDDLE_SIZE = 0.18f;
        var (left, right) = (desk.Part("hatch_left").Transform, desk.Part("hatch_right").Transform);
        var hatch = Place("Hatch", desk.Transform).Transform;
        // Halfway between the two flaps. The mark is a child of the desk and not of a flap, so it
        // stays put while they turn.
        hatch.Position = Vector3.Lerp(left.Position, right.Position, 0.5f);
        // Only a drum or a battery in the hand gets this answer; other items get none. Both
        // answers fall silent while the projector is active.
        ReachAnswer.Place("Hatch tried", hatch, HATCH_SIZE, "Desk_OpenFirst", item =>
            !Projector.IsActive && (item?.Data == OfficeItems.Drum || item?.Data == OfficeItems.Battery)
        );
        ReachAnswer.Place("Hatch touched", hatch, MIDDLE_SIZE, "Desk_OpenFirst", item => item is null && !Projector.IsActive);

        var beam = model.Part("beam");
        var hum = Place("Hum", model.Transform, new NearbyLoop { _sound = HUM, _points = [OfficePlaces.Desk] });
        // One assignment sets both, so that light and sound can't get out of step.
        ChannelRelay.On(Projector.OnPowerUpdated).Call(isPowered => beam.ActiveSelf = hum.ActiveSelf = isPowered);
        ProjectorDrum.Place(drumSocket.Transform);
        // Filling any of the three sockets asks for a save. Their channels are there to be read
        // because PlaceSocket has set them.
        Place(
            "Projector's saving",
            new BasicEventSaveRequester
            {
                _Events = [.. sockets.Append(drumSocket).Select(static socket => socket._Delegates.OnItemAttached!)],
            }
        );
    }

    /// <param name="thing">Begins the names of the model's place and of its ring.</param>
    /// <param name="number">If there are several.</param>
    static ItemAttachPoint PlaceSocket(SceneObject projector, string thing, AttachPointData kind, float radius, int number = 0)
    {
        // With "battery" and 2 the parts are battery_place_2 and battery_ring_2; with "drum" and
        // no number they are drum_place and drum_ring. The model must have parts of these names.
        var suffix = number > 0 ? $"_{number}" : "";
        // The id also begins the channel's name below, so sockets of the same kind need different
        // numbers to be told apart.
        var id = $"Office_{kind.Name}{suffix}";
        var point = AttachRing.Place(
            projector.Part($"{thing}_place{suffix}").Transform,
            kind,
            id,
            projector.Part($"{thing}_ring{suffix}").Transform,
            radius,
            height: 0.05f,
            number
        );
        point._Delegates.OnItemAttached = Channel($"{id}Filled");
        ReachAnswer.PlaceAt(point, radius);
        return point;
    }
}
