/*
 * Builds the training classroom on its room model and ties its things to the lesson through
 * channels. Populate sets the order: teleport points come first because the room's sound reads
 * them, then lamps, signs and furniture, and at the end the projector desk and the HELP lever,
 * which the Lesson takes. PlaceLights fills _lights, from which Lighting makes the bright config,
 * and builds a dark config beside it. The claps and the player's moves between the rooms meet in
 * the bool channel Class_IsDark, which plays the room's triggered objects forward into darkness
 * and back into light.
 */
using static ClassChannels;

/// <summary>The room where the trainer teaches the controls. Its floor and teleport region also hold the snack bar.</summary>
internal sealed class Classroom : RoomBuilder
{
    // The first two lamps hang over the bench.
    static readonly (string Name, float Intensity)[] _lamps = [("lamp_1", 2.6f), ("lamp_2", 2.6f), ("lamp_3", 1.4f), ("lamp_4", 1.8f)];

    // Sizes in metres.
    static readonly (string Locator, string Term, float Size, float Width, Color Color)[] _signs =
    [
        ("title_text", "Class_Title", 0.19f, 1.2f, Palette.Ink),
        ("snacks_text", "Class_Snacks", 0.25f, 1.15f, Palette.Amber),
        ("bin_text", "Class_Bin", 0.1f, 0.3f, Palette.Ink),
        ("ticket_text", "Class_Ticket", 0.07f, 0.3f, Palette.Ink),
        ("tray_text", "Class_Tray", 0.042f, 0.13f, Palette.Ink),
        ("help_text", "Class_Help", 0.046f, 0.17f, Palette.Ink),
        ("dial_text", "Class_Screen", 0.042f, 0.17f, Palette.Ink),
        ("button_text", "Class_Power", 0.042f, 0.17f, Palette.Ink),
        ("lever_text", "Class_Next", 0.042f, 0.17f, Palette.Ink),
    ];

    /// <summary>
    /// PlaceLights fills this, and Lighting copies it whenever it is read. A read before Populate
    /// would give a config without lamps.
    /// </summary>
    readonly List<LightDef> _lights = [];

    public static VXMusicTrackData Tune => Asset("Music_Practice", static name => new VXMusicTrackData { Name = name, _fadeInTime = 3 });

    public override FloorData Data => Asset("Training", static name => new FloorData
        {
            Name = name,
            _floorNumber = 0,
            _onlyFloorInScene = true,
        });

    protected override string RoomModel => "training/training";

    protected override LightingConfig Lighting =>
        new LightingConfig { _MainLights = [.. _lights] }
            .WithAmbient("#EFE4EC", "#DCCBD0", "#8F6C80", 0.68f)
            .WithKey("#FFE0B0", 0.66f, bounce: 0.2f)
            .WithLinearFog("#F3DEC6", 7, 45);

    /// <summary>
    /// Keep the order: the sound sources need the teleport points, and the lesson needs the desk
    /// and the HELP lever.
    /// </summary>
    protected override void Populate()
    {
        PlaceTeleportPoints();
        PlaceLights();
        // A new sign needs a row in _signs and a locator of the same name.
        foreach (var (locator, term, size, width, color) in _signs)
            LocalisedText.Place(Locator(locator), term, color, size, width);

        Locator("bin").Object.Add(new TargetBin { _Delegates = { OnScored = Scored } });
        Locator("radiator").Object.Add(CreateSteam());
        PlaceFurnitureAnswers();
        // Items that land here are out of the player's reach.
        Place("On the lockers", Locator("no_things_lockers"), new VXInvalidSettleVolume { _size = new Vector3(3.5f, 1.5f, 0.5f) });
        // The list itself, which the snack bar adds its points to: one tune plays in both rooms.
        var audio = new TeleportAreaAudio { _points = TeleportPoints, _areaMusic = Tune };
        // This list is a copy, unlike the one for the music. Points that the snack bar adds later
        // don't get the classroom's room tone.
        Place("Room tone", audio, new AmbianceSource { _audioClipName = "Classroom_Ambience_Loop", _activePoints = [.. TeleportPoints] });

        var desk = new ProjectorDesk(Room);
        desk.Build();
        var help = PlaceHelp();
        // The answer is for a hand that already holds something. For an empty hand the item is
        // null, and the lever simply moves.
        foreach (var lever in (AnchoredLever[])[desk.Lever, help])
            ReachAnswer.Place("Lever tried with a full hand", lever.Transform, size: 0.2f, "Desk_NeedEmptyHand", static item =>
                item is not null
            );
        new Lesson(this, Room, desk, Playthings.Place(Room), help).Build();
    }

    /// <summary>
    /// The three snack bar places lie in this room's teleport region but keep the base's ground.
    /// Any other place sounds like wood, so a new place with another floor must be added to the
    /// test.
    /// </summary>
    protected override VXPhysicsSFXManager.FootstepSubstance GroundAt(VXTeleportPointData place) =>
        place == TrainingPlaces.Snacks || place == TrainingPlaces.Till || place == TrainingPlaces.Slushie
            ? base.GroundAt(place)
            : VXPhysicsSFXManager.FootstepSubstance.Wood;

    /// <summary>
    /// Negative gravity lets the puffs rise. At 2.5 a second and 2.6 seconds of life, about six or
    /// seven are in the air at a time.
    /// </summary>
    static ParticleSystem CreateSteam() =>
        new()
        {
            Look = ParticleLook.Cloud,
            IsLooping = true,
            Rate = 2.5f,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.06f },
            Lifetime = 2.6f,
            Speed = 0.03f,
            Gravity = -0.025f,
            Size = new(0.14f, 0.24f),
            SizeOverLife = Curve.Smooth((0, 0.2f), (0.5f, 1), (1, 0)),
            IsLit = true,
            Palette = [Color.Hex("#FFF9EC"), Color.Hex("#F0E4DC")],
        };

    void PlaceTeleportPoints()
    {
        PlaceTeleportPoint(TrainingPlaces.Entrance, new Vector3(-0.95f, 0, -2.6f), new Outlook { Yaw = 16, Pitch = 8 });
        // Lost things come home to either side of the tray's label.
        PlaceTeleportPoint(TrainingPlaces.Bench, new Vector3(0.25f, 0, -1.45f), new Outlook { Yaw = 0, Pitch = 19 })._retrievalPoints =
        [
            HomeAt(0.25f),
            HomeAt(-0.2f),
        ];
        PlaceTeleportPoint(TrainingPlaces.Phone, new Vector3(-0.85f, 0, -1.45f), new Outlook { Yaw = 5, Pitch = 14 });
        PlaceTeleportPoint(TrainingPlaces.Desk, new Vector3(-2.15f, 0, -1.45f), new Outlook { Yaw = 8, Pitch = 15 });
        PlaceTeleportPoint(TrainingPlaces.Shelves, new Vector3(-1.88f, 0, 1.42f), new Outlook { Yaw = 58, Pitch = 8 });
        // Links the points placed so far, so a new classroom point belongs above this line.
        VXTeleportPointData.LinkAll([.. TeleportPoints]);
        // The points are taken now, before the snack bar adds its own, so standing at one of those
        // doesn't count as being in the class.
        When("Class_Entered", AnyOf([.. TeleportPoints.Select(static point => PlayerAt(point))])).Raises(TrainingChannels.ClassroomEntered);

        // Height and depth are fixed, so the homes lie in one row and differ just in x.
        VXTeleportPoint.ItemRetrievalPoint HomeAt(float x)
        {
            var home = Place("Lost and found").Transform;
            home.LocalPosition = new Vector3(x, 0.96f, -0.93f);
            return new(home);
        }
    }

    /// <summary>Nothing opens, but everything rattles. Somebody lives behind the small door in one of the lockers.</summary>
    void PlaceFurnitureAnswers()
    {
        // These counts must fit the numbered locators: sideboard_door_0 to 2 and locker_0 to 4.
        const int DOORS = 3,
            LOCKERS = 5;
        const float PEEP_TIME = 1.8f; // seconds
        for (var i = 0; i < DOORS; i++)
            ReachAnswer.PlaceWobble(
                Locator($"sideboard_door_{i}").Object,
                size: 0.26f,
                "Collide_Wood_Light",
                new Vector3(0, 0, 5),
                term: ReachAnswer.LOCKED
            );
        for (var i = 0; i < LOCKERS; i++)
            ReachAnswer.PlaceWobble(
                Locator($"locker_{i}").Object,
                size: 0.3f,
                "Bathroom_Lock_Rattle",
                swing: new Vector3(2, 0, 2),
                extent: 0.65f,
                term: ReachAnswer.LOCKED
            );

        var (eyes, hole, tried) = (Locator("mouse_eyes").Object, Place("Mouse hole").Transform, Channel("Class_MouseTried"));
        // The hole is an object of its own at the same spot, because the eyes' object is switched
        // off until somebody reaches for it and couldn't keep watch.
        hole.Position = eyes.Transform.Position;
        eyes.ActiveSelf = false;
        ReachWatcher.Place("Mouse tried", hole, size: 0.16f).Raise(tried);
        ChannelRelay.On(tried).Call(() => eyes.ActiveSelf = true).Call(() => VXAudioManager.PlaySound3DAtTransform("zedAveve_peep", hole));
        // Hides the eyes again 1.8 seconds after the reach that showed them.
        ChannelRelay.On(tried).After(PEEP_TIME).Call(() => eyes.ActiveSelf = false);
    }

    /// <summary>Two claps switch the room's light: the trainer's off, the player's on again.</summary>
    void PlaceLights()
    {
        // Both rooms share one lighting, so the darkness lifts for a player who walks out of a repeated class.
        var isDark = Channel<BoolEventData>("Class_IsDark");
        // Dark needs both: the trainer has clapped with no answer from the player yet, and the
        // player was last in the classroom. If he walks to the snack bar before clapping, the
        // light returns; if he comes back, it is dark again.
        When(
                "Class_IsDark",
                Heard(TrainerClapped, until: PlayerClapped),
                Heard(TrainingChannels.ClassroomEntered, until: TrainingChannels.SnackBarEntered)
            )
            .Raises(isDark);
        // The same lamps that swing in the room become the main lights of the bright config.
        foreach (var (name, intensity) in _lamps)
            _lights.Add(new(SwingingLamp.AddTo(Locator(name), intensity).Light));

        // What light is left comes from the night in the portholes, from the slides, and through the arch from the snack bar.
        var fromSnackBar = new Light
        {
            Enabled = false,
            Color = Color.Hex("#FFA24C"),
            Intensity = 3,
            Range = 6.6f,
        };
        Place("Light from the snack bar", fromSnackBar).Transform.LocalPosition = new Vector3(1.5f, 1.9f, 3.2f);
        // Both spots start disabled, like the light from the snack bar. They belong to the dark
        // config's main lights.
        var (onTrainer, moonbeam) = (
            PlaceDarkSpot("Lamp on the trainer", "#FFA050", 2.4f, angle: 44, new(0.75f, 2.3f, -0.2f), new(-0.12f, 1.15f, 1.1f)),
            PlaceDarkSpot("Moonbeam on the desk", "#B4CCFF", 1.4f, angle: 22, new(-3.7f, 2.6f, -0.2f), new(-1.9f, 0.9f, -0.85f))
        );
        var dark = new LightingConfig
        {
            _Data = Asset<LightingConfigData>("Class_Dark"),
            _MainLights = [new(fromSnackBar), new(onTrainer), new(moonbeam)],
        }
            .WithAmbient("#7A82FF", "#4E5CF0", "#2E2C96", 0.24f)
            .WithKey("#9FB8FF", 0.16f, bounce: 0.05f, from: new(-0.9f, 0.45f, 0.2f))
            .WithLinearFog("#1F2A5C", 7, 45);
        var probe = Place("Shine").Add(new ReflectionProbe { Size = new Vector3(8, 7, 7.4f) });
        var (glow, day, night) = (Locator("room_glow").Object, Locator("weather_day").Object, Locator("weather_night").Object);
        // The room starts as the reverse side of the toggle below leaves it: glow and day on,
        // night off.
        night.ActiveSelf = false;
        Place("Dark", new LightingProfile { _LightingConfig = dark });
        // The tracker listens from ClapsWanted on and raises PlayerClapped after two claps no more
        // than 2.5 seconds apart. That ends isDark, and the controller plays its three objects in
        // reverse. The two parts know each other only through the channels.
        Place(
            "Clap switch",
            new ClapTracker
            {
                _requiredClapCount = 2,
                _maxTimeBetweenClaps = 2.5f,
                _Listeners = { OnActivate = ClapsWanted, OnTrainerClapTwice = TrainerClapped },
                _Delegates = { OnPlayerClap = PlayerClapped },
            },
            new TriggeredObjectController
            {
                _TriggeredObjects =
                [
                    Place("Darkness")
                        .Add(new LightingTriggeredObject { _ForwardConfigData = dark.Data!, _ReverseConfigData = LightingKey }),
                    Place("Glow")
                        .Add(
                            new ToggleTriggeredObject
                            {
                                _ObjectsToToggle = [new(glow, _forwardIsOn: false), new(day, _forwardIsOn: false), new(night)],
                            }
                        ),
                    DimReflections(),
                ],
                _Listeners = { PlayForwardOrReverse = isDark },
            }
        );

        // Looked up by the names in _lamps, so each of those parts must have a MeshRenderer.
        Renderer[] bulbs = [.. _lamps.Select(lamp => Room.Part(lamp.Name).Get<MeshRenderer>()!)];
        // The bulbs follow the claps directly and not isDark, as their glow is a property of the
        // material and not of the lighting config.
        ChannelRelay.On(TrainerClapped).Call(() => bulbs.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Hex("#30304A")));
        ChannelRelay.On(PlayerClapped).Call(() => bulbs.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.CLEAR));

        // Lowers the reflections to a fifth in the dark, or the shiny things would still mirror a
        // bright room.
        ReflectionProbeIntensityTriggeredObject DimReflections() =>
            probe.Object.Add(
                new ReflectionProbeIntensityTriggeredObject
                {
                    _Probe = probe,
                    _forwardTween = { _intensity = 0.2f, _duration = 0.2f },
                    _reverseTween = { _intensity = 1, _duration = 0.2f },
                }
            );
    }

    /// <summary>Places a spot that shines only while the room's own lamps are off.</summary>
    Light PlaceDarkSpot(string name, string color, float intensity, float angle, Vector3 from, Vector3 at)
    {
        var spot = new Light
        {
            Enabled = false,
            Color = Color.Hex(color),
            Intensity = intensity,
            Range = 4.5f,
            Angle = angle,
            InnerAngle = angle / 2,
        };
        Place(name, spot).Transform.LocalPosition = from;
        // Aimed after it is placed, since the direction depends on where the spot stands.
        spot.AimAt(at);
        return spot;
    }

    /// <summary>The HELP lever, which springs back, and the operator whom it calls.</summary>
    AnchoredLever PlaceHelp()
    {
        // The lever starts at the upper end of its way and settles at 25, its upper limit, so it
        // springs back up when let go.
        var lever = Controls.Place(
            "lever",
            Locator("help_place"),
            new AnchoredLever
            {
                _Movement = new() { _hasLimits = true, _Limits = new(-40, 25) },
                _StartOffset = new(true, true, 1),
                _SettleOptions = Controls.SettleAt(speed: 160, Ease.OutQuad, 25),
            }
        );
        var pulledDown = MovedPast(lever, 0.25f);
        // Less, because the lever rests at the top and is pulled down: the condition is unmet at
        // rest, and met in the lowest quarter of the way.
        pulledDown._comparisonType = AnchoredObjectMoveCondition.Comparison.Less;
        When("Class_HelpPulled", pulledDown).Raises(OperatorCalled);

        // Between the levers and in front of the grille, so that neither a knob nor the tail hides the answers. Farther up, it would make way for
        // the screen, and hide the mugs on the trainer.
        var bubble = Place("Operator's bubble").Transform;
        bubble.LocalPosition = new Vector3(-1.32f, 1.56f, -0.68f);
        lever.Object.Add(new HandleView(bubble) { AbsorbsOvershoot = true });
        var hints = HintOperator.Place("Class", Locator("operator_place"), bubble, OperatorCalled);
        hints._lineAnchorPosition = TextBoxLine.AnchorPosition.BottomLeft;
        // Without this a hint still open at the end of the class would stay in the air.
        ChannelRelay.On(TrainingChannels.ClassOver).Call(hints.EndHint);
        return lever;
    }
}
