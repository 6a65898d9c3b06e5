/*
 * Builds the projector and wires it to its controls, mostly through channels. The dial reports its
 * turning to the screen, the button raises PowerOn and PowerOff, and the projector takes the
 * lever, the button and the carousel's attach point directly. Build must therefore run the
 * projector's step last, after the steps that create those. The slide changes that the projector
 * raises also turn the carousel and drive the lesson, which reads the public properties for its
 * conditions and hints.
 */
using static ClassChannels;
using static Vorlix.VXSettings;

/// <summary>The projector with its carousel and screen, and the three controls on the desk that work them.</summary>
internal sealed class ProjectorDesk(SceneObject room) : SceneBuilder
{
    /// <summary>
    /// To either side, so the whole turn is 120 degrees.
    /// </summary>
    const float DIAL_LIMIT = 60; // degrees
    const float SCREEN_TRAVEL = 1.06f; // metres

    /// <summary>
    /// The trainer is given the same ID, which ties him to the projector that carries it.
    /// </summary>
    public static VXInstanceIDData ProjectorID => Asset<VXInstanceIDData>("Class_Projector");

    /// <summary>
    /// Null until Build has run, as are the properties below, so the desk must be built before a
    /// lesson that uses them.
    /// </summary>
    public AnchoredSpinner Dial { get; private set; } = null!;

    public PushButton Button { get; private set; } = null!;

    public AnchoredLever Lever { get; private set; } = null!;

    public AttachableItem Carousel { get; private set; } = null!;

    public ItemAttachPoint CarouselPoint { get; private set; } = null!;

    public TrainingRoomProjector Projector { get; private set; } = null!;

    /// <summary>Met while the button is in.</summary>
    public ConditionChecker IsSwitchedOn { get; private set; } = null!;

    public override void Build()
    {
        PlaceScreenAndDial();
        PlaceButtonAndLever();
        PlaceCarousel();
        PlaceProjector();
    }

    void PlaceScreenAndDial()
    {
        // Carries each move of the dial to the screen, which holds no reference to the dial
        // itself.
        var turned = Channel<TwoFloatEventData>("Class_DialTurned");
        // Shared by the dial and the screen's follower, so that both measure the turn against the
        // same limits.
        var turn = new MovementData
        {
            _axis = MovementData.MovementAxis.Y,
            _hasLimits = true,
            _Limits = new(-DIAL_LIMIT, DIAL_LIMIT),
        };
        Dial = Controls.Place(
            "dial",
            Part("dial_place"),
            new AnchoredSpinner
            {
                _Movement = turn,
                _StartOffset = new(true, true, 0),
                _Delegates = { OnMove = turned },
            }
        );
        Dial.Object.Add(new HandleView(Part("slide_place")) { AbsorbsOvershoot = true });
        var screen = room.Part("screen");
        // Maps the dial's range onto the screen's travel: -60 degrees is the top, 0 lowers it by
        // 0.53 m, and 60 by the full 1.06 m. The second limit is negative because the screen moves
        // down.
        screen.Add(
            new SliderConnectedObject
            {
                _TrackedObjectMovementData = turn,
                _ConnectedData = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(0, -SCREEN_TRAVEL),
                },
                _Listeners = { OnTrackedObjectMove = turned },
            }
        );
    }

    void PlaceButtonAndLever()
    {
        // A touch toggles the button, so one press raises PowerOn and the next PowerOff. The press
        // settings are changed before the button is made from them.
        Button = Controls.Place("button_large", Part("button_place"), press =>
        {
            press.stayCompressedUntilAvailableAgain = true;
            return new PushButton
            {
                _ButtonMoveParams = press,
                _touchIsToggle = true,
                _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
                _EventDelegates = { OnActivate = PowerOn, OnDeactivate = PowerOff },
            };
        });
        // Turns the two separate events into a lasting state, which the pilot light, the lesson
        // and the late loading of the carousel all use.
        IsSwitchedOn = When("Class_IsSwitchedOn", Heard(PowerOn, until: PowerOff));
        // The relay hears only changes, so the light has to be put out here to begin with.
        room.Part("pilot").ActiveSelf = false;
        ChannelRelay.On(IsSwitchedOn.OnConditionsUpdated).Call(isOn => room.Part("pilot").ActiveSelf = isOn);

        // The lever starts at share 1 and has that as its only place to settle, so on release it
        // swings back to where it began, ready for the next pull.
        Lever = Controls.Place(
            "lever",
            Part("lever_place"),
            new AnchoredLever
            {
                _Movement = Controls.LeverSwing,
                _StartOffset = new(true, true, 1),
                _SettleOptions = Controls.SettleAtShares(speed: 220, Ease.OutQuad, 1),
            }
        );
        Lever.Object.Add(new HandleView(Part("slide_place")) { AbsorbsOvershoot = true });
    }

    void PlaceCarousel()
    {
        const float SLIDE_ANGLE = 24; // degrees
        // Comes before the carousel, whose attach settings need this point's data.
        CarouselPoint = AttachRing.Place(Part("carousel_place"), "Class_CarouselPoint", Part("carousel_ring"), radius: 0.18f);
        // The projector and the checks in PlaceProjector listen to this event to learn that the
        // carousel is in.
        CarouselPoint._Delegates.OnFinalItemAttached = CarouselAttached;
        // The carousel would knock down whatever lies there.
        var top = Place("Top of the projector", Part("carousel_place")).Transform;
        top.LocalPosition = -0.05f * Vector3.UnitY;
        top.Object.Add(new VXInvalidSettleVolume { _size = new Vector3(0.3f) });
        var carousel = room.Part("carousel_place");
        // The turn is additive: each slide change adds 24 degrees to the last position instead of
        // starting from zero, so 15 changes make a full circle.
        carousel.Add(
            new RotatorTriggeredObject
            {
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(0, SLIDE_ANGLE),
                },
                _movementIsAdditive = true,
                _ForwardMoveSettings = { _moveTime = 0.35f, _easeType = Ease.OutBack },
                _Listeners = { PlayForward = SlideChanged },
            }
        );

        // Too wide for the pack, where the lesson would lose sight of it.
        Carousel = LooseItems
            .Place(Playthings.MODEL, "carousel", Part("thing_carousel"), mass: 0.5f, fitsPocket: false)
            .Fits(new AttachSettings { _AttachPoint = CarouselPoint.Data, _finalAttachPoint = true });
    }

    void PlaceProjector()
    {
        // The image starts with the first of these sprites, and the projector gets the same set,
        // so the two agree before any slide has changed.
        var slides = Slides.Paint();
        var image = new SpriteRenderer
        {
            Sprite = slides[0],
            Size = new Vector2(1.72f, 1.03f),
            Shading = Shading.FLAT,
        };
        room.Part("slide_place").Add(image);
        // What the screen throws back. It stands before it, so that it also shines on the faces.
        var glow = new Light
        {
            Color = Color.Hex("#FFD08A"),
            Intensity = 1.9f,
            Range = 4.2f,
        };
        Place("Light of the screen", Part("slide_place"), glow).Transform.LocalPosition = new Vector3(1.1f, -0.2f, -1.4f);
        room.Part("projector").Add(new VXInstanceID { _Data = ProjectorID });
        // The three delegates are what the projector announces, and the lesson follows them. The
        // listeners are what it obeys: the attached carousel, and the player's clap, which toggles
        // the room lights.
        Projector = new TrainingRoomProjector
        {
            _Lever = Lever,
            _PowerButton = Button,
            _CartridgeAttachPoint = CarouselPoint,
            _Lights = [new(glow)],
            _LensTriggeredObject = PlaceLens(),
            _SpriteRenderer = image,
            _SlideSprites = slides,
            _Delegates =
            {
                OnSlideChanged = SlideChanged,
                OnPulledInVain = NextPulledInVain,
                OnSlideShowComplete = SlidesComplete,
            },
            _Listeners = { OnCartridgeAttached = CarouselAttached, OnRoomLightsToggled = PlayerClapped },
        };
        room.Part("projector").Add(Projector);

        // Without its carousel the projector shows a bare beam.
        var isLoaded = Happened(CarouselAttached);
        // The projector handles the same press itself, so the picture is hidden a frame later,
        // when that is done and can't show it again.
        ChannelRelay.On(PowerOn).Unless(isLoaded).AfterFrames(1).Call(() => Projector.ToggleSpriteRenderer(false));
        // A carousel that arrives while the power is on brings the picture up at once, without a
        // second press of the button.
        ChannelRelay.On(CarouselAttached).While(IsSwitchedOn).Call(() => Projector.ToggleSpriteRenderer(true));
    }

    /// <summary>The cap flips back onto the barrel, and the beam shows with its motes.</summary>
    TriggeredObjectController PlaceLens()
    {
        // The motes hang under the beam, so switching the beam off hides them too.
        var beam = room.Part("projector_beam");
        var motes = Place(
            "Motes",
            beam.Transform,
            CreateMotes(),
            new VXCullObject { lowestAllowed = VXQualityLevel.Medium, highestAllowed = VXQualityLevel.Ultra }
        );
        // Set in world space after parenting, so the beam's own place doesn't shift them off their
        // marker.
        motes.Transform.Position = Part("motes").Position;

        // Opening swings the cap through 245 degrees in 0.2 seconds with a slight overshoot, and
        // closing takes 0.12.
        var cap = new RotatorTriggeredObject
        {
            _Movement = new() { _hasLimits = true, _Limits = new(0, -245) },
            _ForwardMoveSettings = { _moveTime = 0.2f, _easeType = Ease.OutBack },
            _ReverseMoveSettings = { _moveTime = 0.12f },
        };
        room.Part("lens_cap").Add(cap);
        var shutter = Place("Shutter").Add(new ToggleTriggeredObject { _ObjectsToToggle = [new(beam)] });
        // One controller works both cap and shutter, so the projector has a single object to
        // trigger for the whole lens.
        return Place("Lens").Add(new TriggeredObjectController { _TriggeredObjects = [cap, shutter] });
    }

    /// <summary>
    /// At 10 a second and 2 to 3.5 seconds of life, some 20 to 35 motes drift at a time, and the
    /// burst of 6 keeps a fresh beam from looking empty. They grow from nothing in the first fifth
    /// of their life and shrink back to nothing, so none pops in or out.
    /// </summary>
    static ParticleSystem CreateMotes() =>
        new()
        {
            IsLooping = true,
            Rate = 10,
            Bursts = [new(0, 6)],
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.36f, 0.26f, 0.9f) },
            Lifetime = new(2, 3.5f),
            Speed = new(0.005f, 0.03f),
            Size = new(0.008f, 0.016f),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0)),
            Sprites = [Sprite.DOT],
            Softness = 0.6f,
            Palette = [Color.Hex("#FFFDF2")],
        };

    Transform Part(string name) => room.Part(name).Transform;
}
