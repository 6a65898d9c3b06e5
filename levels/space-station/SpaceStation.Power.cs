/*
 * Builds the station's power grid and the things that answer to it. Sunlight and the battery in
 * the reactor each contribute one unit to the controller, which raises PowerChannels; the signs,
 * hums, planets and the charger's button listen to those channels and not to each other.
 * PlacePower has to load _machines before it places the charger, because Machine looks every node
 * up there. The charger is one BatteryCharger, wired to a socket, a caged button, plungers, smoke,
 * clamps and locks, and to a screen that is given the charger itself.
 */
using Vorlix;
using static NamedAssets;
using static SpaceStationPowerController;

// The power grid with its indicators, and the charger for batteries.
internal sealed partial class SpaceStation
{
    /// <summary>
    /// Serves both as the limit of the slide and as the lower resting place, which therefore can't
    /// drift apart.
    /// </summary>
    const float PLUNGER_STROKE = 0.05f;             // metres
    /// <summary>
    /// The machines' model needs plunger_0 up to one less than this, each with its _goo node, and
    /// the screen draws as many pips.
    /// </summary>
    const int PLUNGER_COUNT = 2 * BatteryCharger.PLUNGERS_PER_ROW;

    // The charger's recipes are drawn with these, and a change would give the player others.
    const int PARTIAL_SCRAMBLE = 1911, FULL_SCRAMBLE = 4805;

    static readonly Color _deadButton = Color.Hex("#5A3440");
    /// <summary>
    /// One colour for each level, from none to full. The first also tints the beacon and the lens
    /// of the warning light.
    /// </summary>
    static readonly Color[] _powerColors = [Color.Hex("#FF3B3B"), Color.Hex("#FFA63B"), Color.Hex("#FFF3D6")];

    // By power level.
    [SoundName] static readonly string[] _hums = ["Station_Hum_Emergency_Loop", "Station_Hum_Half_Loop", "Station_Hum_Full_Loop"];

    /// <summary>
    /// Null until PlacePower has loaded the model, so Machine can't be used earlier.
    /// </summary>
    SceneObject _machines = null!;
    SpaceStationPowerController _powerGrid = null!;

    /// <summary>The object with the <see cref="BatteryCharger"/>, for those on other floors.</summary>
    public static VXInstanceIDData ChargerID => Asset<VXInstanceIDData>("SpaceStation_BatteryCharger");

    static BatteryChargerSettings PlungerColors => Asset(new BatteryChargerSettings
    {
        Name = nameof(PlungerColors),
        _plungerColors = [.. new[] { "#E8483F", "#F5C62E", "#46B05A", "#3B78E0", "#F59AC4", "#FFF6E4", "#8E4FCB", "#2BB9BE" }.Select(Color.Hex)],
    });

    void PlacePower()
    {
        _machines = Model.Load("space-station/machines").Place(Root);
        // Sun and reactor weigh the same: with neither the contributions add up to 0, with one of
        // them to 1, and with both to 2, which are also the indices of _hums.
        Place("Solar power", Root, new SpaceStationPowerContributor { _powerAmountToContribute = 1, _Listeners = { OnPowerToggled = PowerChannels.SunlightReceived } });
        Place("Reactor power", Root, new SpaceStationPowerContributor { _powerAmountToContribute = 1, _Listeners = { OnPowerToggled = BatteryChannels.ReactorFed } });
        // Losing power and regaining it each raise a channel, whereas low and full power raise one
        // only when they begin.
        _powerGrid = Place("Power grid", Root, new SpaceStationPowerController
        {
            _SpaceStationFloorData = Data,
            _noPower = { _onActivated = PowerChannels.PowerOut, _onDeactivated = PowerChannels.PowerBack },
            _lowPower = { _onActivated = PowerChannels.PowerLow },
            _fullPower = { _onActivated = PowerChannels.PowerFull },
            _Delegates = { OnPowerLevelUpdated = PowerChannels.LevelUpdated, OnPowerLevelChanged = PowerChannels.LevelChanged },
        }).Get<SpaceStationPowerController>()!.Saved("SpaceStation_Power");
        PlacePowerDisplays();
        PlaceHums();
        PlaceCharger();
    }

    /// <summary>Each room shows the power: by its lights, and by a bolt that fills. The entry also has a beacon for when there is none.</summary>
    void PlacePowerDisplays()
    {
        foreach (var room in (string[])["entry", "lab", "reactor", "wing"])
        {
            Room.Part($"{room}_power").Add(new SpaceStationPowerLevelScreen { _ScreenRenderer = RendererOf(Room, $"{room}_power") });
            Room.Part($"{room}_lights").Add(new SpaceStationWallLightController { _Renderers = [RendererOf(Room, $"{room}_lights")], _colors = _powerColors });
        }
        Room.Part("reactor_core").Add(new SpaceStationWallLightController { _Renderers = [RendererOf(Room, "reactor_core")], _colors = [Color.Hex("#6A3A4A"), Color.Hex("#B8643A"), Color.Hex("#FFCF5A")] });
        var (ember, halo) = (Room.Part("reactor_ember"), Room.Part("reactor_halo"));
        var (halfDisplays, displays, runningLights) = (Room.Part("displays_half"), Room.Part("displays"), Room.Part("running_lights"));
        // All five start hidden, because the switch below has entries for low and full alone, and
        // none that stands for a station without power.
        ember.ActiveSelf = halo.ActiveSelf = halfDisplays.ActiveSelf = displays.ActiveSelf = runningLights.ActiveSelf = false;
        Place("Signs of power", Root, new ToggledSwitchObjects
        {
            _SwitchPosition = PowerChannels.LevelUpdated,
            _ToggleObjects = [new([ember, halfDisplays], (int)Power.Low), new([halo, displays, runningLights], (int)Power.Full)],
        });
        PlaceOrrery();

        // A child of the spinner, so that the light turns with it.
        var beacon = Place("Beacon", Room.Part("warning_spinner").Transform, new Light { Color = _powerColors[0], Intensity = 0.7f, Range = 3, Angle = 80 });
        Room.Part("warning_base").Add(new SpaceStationWarningLight
        {
            _Spinner = Room.Part("warning_spinner").Transform,
            _Light = beacon.Get<Light>()!,
            _LensRenderer = RendererOf(Room, "warning_lens"),
            _spinSpeed = 150,
            _lensColor = _powerColors[0],
            _Listeners = { OnActivate = PowerChannels.PowerOut, OnDeactivate = PowerChannels.PowerBack },
        });
    }

    /// <summary>It turns at full power, and stands still where it is without.</summary>
    void PlaceOrrery()
    {
        // One turn of 360 degrees takes 9 seconds for the near planets and 24 for the far ones,
        // that is 40 and 15 degrees a second.
        foreach (var (planets, seconds) in (ReadOnlySpan<(string, float)>)[("planets_near", 9), ("planets_far", 24)])
        {
            var turning = new LoopingSpinner { _space = LoopingMoverBase.Space.Local, _movement = new Vector3(0, 360, 0), _loopTimeOrSpeed = seconds, Enabled = false };
            Room.Part(planets).Add(turning);
            // Only the exact level counts: at half power the planets stand still as they do at
            // none. Each pass of the loop has its own spinner, and the handler captures that one.
            ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => turning.Enabled = level == (int)Power.Full);
        }
    }

    void PlaceHums()
    {
        // ToArray places each hum once. Left as a lazy query, the loop and the switch below would
        // each place them over again.
        var hums = _hums.Select(hum => PlaceAmbience(hum)).ToArray();
        // Starts from 1, so that the emergency hum at 0 stays on until a level is announced.
        for (var level = 1; level < hums.Length; level++)
            hums[level].ActiveSelf = false;

        // The index in _hums becomes the switch position, so the order of that array has to follow
        // the levels.
        Place("Hums", Root, new ToggledSwitchObjects { _SwitchPosition = PowerChannels.LevelUpdated, _ToggleObjects = [.. hums.Select(static (hum, level) => new ToggledSwitchObjects.ToggleObject([hum], level))] });
    }

    void PlaceCharger()
    {
        var socket = AttachRing.Place(Machine("charger_battery"), DozewellItems.Charger.Name, Machine("charger_ring"), radius: 0.12f);
        // So that no battery can be put in while another is being charged.
        (socket._mustBeActivated, socket._startActivated) = (true, true);
        var charger = Machine("charger").Object;
        charger.Add(new VXInstanceID { _Data = ChargerID });
        var (button, cage) = PlaceChargerButton();
        // The plungers are placed in order of their index, which is also the order of the screen's
        // pips. Clamps and locks may both be interrupted, so they can turn back midway. A partial
        // charge takes a sequence of 3, a full one a sequence of 4.
        var device = charger.Add(new BatteryCharger
        {
            _Button = button,
            _AttachPoint = socket,
            _BatteriesData = [DozewellItems.SmallBattery, DozewellItems.BigBattery],
            _SmokeParticles = PlaceChargerSmoke(),
            _BatteryChargerPlungers = [.. Enumerable.Range(0, PLUNGER_COUNT).Select(PlacePlunger)],
            _Settings = PlungerColors,
            _BatteryClampsTriggeredObject = Machine("charger_clamp").Object.Add(new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, 50),
                _canBeInterrupted = true,
                _ForwardMoveSettings = { _moveTime = 0.25f, _easeType = Ease.OutBack },
                _ReverseMoveSettings = { _moveTime = 0.25f, _easeType = Ease.OutQuad },
            }),
            _ChargingLocksTriggeredObject = Machine("charger_locks").Object.Add(new SliderTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 0.07f),
                _canBeInterrupted = true,
                _ForwardMoveSettings = { _moveTime = 0.2f, _easeType = Ease.OutBack },
                _ReverseMoveSettings = { _moveTime = 0.2f, _easeType = Ease.InQuad },
            }),
            _recipes = [new(Battery.State.Partial, sequenceLength: 3, PARTIAL_SCRAMBLE), new(Battery.State.Full, sequenceLength: 4, FULL_SCRAMBLE)],
            _Delegates = { OnGenerateItemFail = BatteryChannels.ChargeFailed },
        });
        // The level asked for is low and not full, so the indicator treats half power as enough.
        var indicator = PowerIndicators.Connect(charger, Power.Low, Machine("charger_power"));
        // Whoever tries anything here without power is told why nothing happens.
        ChannelRelay.On(cage.OnTouchedByPlayer).Call(indicator.Announce);
        // IsPowered is read at the moment of each touch, so this relay stays quiet while the
        // charger is dead and raises its channel once there is power.
        ChannelRelay.On(cage.OnTouchedByPlayer).Where(_ => device.IsPowered).Raise(AstronautChannels.CageTouched);
        ChannelRelay.On(device.OnBatteryAttachmentUpdated).Where(static update => update.Item1).Call(indicator.Announce);
        foreach (var plunger in device._BatteryChargerPlungers)
            ChannelRelay.On(plunger._InteractiveObject.OnSelectByInteractor).Call(indicator.Announce);

        PlaceChargerScreen(device);
        // The small battery came out of a hen.
        ChannelRelay.On(BatteryChannels.SmallBatteryCharged).Call(() => VXAudioManager.PlaySound3DAtTransform("Chicken_Cluck", Machine("charger_battery")));
    }

    /// <summary>Tells from the charger's near edge how full the battery at its end is.</summary>
    void PlaceChargerScreen(BatteryCharger charger)
    {
        // The canvas is laid out in handy units and scaled down: 300 by 90 of them become 0.3 by
        // 0.09 metres.
        const float UNIT = 0.001f;                  // metres
        const float LINE = 21;
        var canvas = new SceneObject("Screen", Machine("charger_screen"));
        canvas.Transform.LocalScale = new Vector3(UNIT);
        canvas.Add(new Canvas { Size = new Vector2(300, 90) });
        // The picture starts invisible, with an alpha of 0. Pips are 34 apart and 30 wide, which
        // leaves gaps of 4: index 0 stands at -117, index 1 at -83. Their radius of 15, half their
        // size, makes them round. The four captions on LINE share one place, so they would overlap
        // if several were shown at a time.
        canvas.Add(new BatteryChargerScreen
        {
            _Charger = charger,
            _Picture = canvas.Add(new CanvasGroup { Alpha = 0 }),
            _Outline = [AddImage(new Vector2(-96, 21), new Vector2(72, 38)), AddImage(new Vector2(-56, 21), new Vector2(10, 18))],
            _Charge = AddCharge(),
            _Pips = [.. Enumerable.Range(0, PLUNGER_COUNT).Select(index => AddImage(new Vector2(34 * index - 117, -22), new Vector2(30), radius: 15))],
            _Captions = [AddCaption("Station_Charger", y: 0), AddCaption("Station_BatteryEmpty", LINE), AddCaption("Station_BatteryHalfFull", LINE), AddCaption("Station_BatteryFull", LINE), AddCaption("Station_Mixing", LINE)],
        });

        Image AddImage(Vector2 position, Vector2 size, float radius = 8) =>
            new SceneObject("Image", canvas.Transform).Add(new Image { Position = position, Size = size, Radius = radius });

        // Adds a dark backing and the bar, and returns only the bar, which is the part that
        // changes. Inside the outline of 72 by 38, the backing of 62 by 28 leaves a border of 5,
        // and the bar of 56 by 22 leaves 3 more.
        Image AddCharge()
        {
            AddImage(new Vector2(-96, 21), new Vector2(62, 28)).Color = Palette.Ink;
            var charge = AddImage(new Vector2(-96, 21), new Vector2(56, 22));
            charge.Fill = FillMode.FromLeft;
            return charge;
        }

        Label AddCaption(string term, float y)
        {
            var caption = new SceneObject(term, canvas.Transform);
            var label = caption.Add(new Label { Position = new Vector2(50, y), Size = new Vector2(180, 80), FontSize = 30, Align = TextAlign.Center });
            caption.Add(new LocalisedText { _term = term });
            return label;
        }
    }

    /// <summary>The button waits under a cage, which opens for good once both plasma balls are touched at a time. Whoever touches the cage is shown the wires that lead to it.</summary>
    (PushButton Button, PlayerTouchTrigger Cage) PlaceChargerButton()
    {
        // The cap starts in its dead colour and can't be selected. Two separate events change
        // that: power brings the colour and the open cage makes it selectable, so a bright cap may
        // still refuse a push.
        var cap = Machine("charger_button").Object;
        cap.Get<MeshRenderer>()!.Color = _deadButton;
        cap.Add(new Body { IsKinematic = true });
        var button = cap.Add(new PushButton
        {
            _ButtonMoveParams = new() { localMoveAmount = new Vector3(0, -0.018f, 0), moveTime = 0.1f, easeType = Ease.OutQuad, stayCompressedUntilAvailableAgain = true },
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
            _distanceToActivate = 0.07f,
            startCanBeSelected = false,
        });
        cap.SetLayer(GameLayers.INTERACTABLE);
        // The cap is bright only while the station has power.
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => cap.Get<MeshRenderer>()!.Color = level > 0 ? Palette.Touch : _deadButton);
        var cage = Machine("charger_cage").Object;
        var touch = cage.Add(new PlayerTouchTrigger());
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(() => Tween.ShakeRotation(cage.Transform, new Vector3(12), 0.7f)).Call(() => VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", cage.Transform));
        // An open cage no longer answers to touch, which also silences the rattle and the relays
        // that PlaceCharger hangs on the trigger.
        ChannelRelay.On(DozewellChannels.CageOpen).Call(() => touch.SetActive(false));
        // Only PlayForward has a channel, so nothing here swings the cage back.
        cage.Add(new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, 112),
            _ForwardMoveSettings = { _moveTime = 0.9f, _easeType = Ease.OutBounce, _triggerSound = "BatteryCharger_Cage" },
            _Listeners = { PlayForward = DozewellChannels.CageOpen },
        });
        ChannelRelay.On(DozewellChannels.CageOpen).Call(() => button.SetCanBeSelected(true));
        return (button, touch);
    }

    /// <summary>
    /// The index picks both the rod and the goo that belongs to it. The slider runs from 0 down to
    /// -0.05 and has its resting places at just those two ends, so a rod let go midway settles
    /// fully up or fully down.
    /// </summary>
    BatteryChargerPlunger PlacePlunger(int index)
    {
        var rod = Machine($"plunger_{index}").Object;
        // It would lie under the dark plate, which has no collider, and look out in front of it.
        rod.Add(new BlobShadow { Enabled = false });
        var slider = Controls.Configure(rod, new AnchoredSlider
        {
            _Movement = Asset(new MovementData { Name = "PlungerStroke", _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-PLUNGER_STROKE, 0) }),
            _SettleOptions = new() { _useSettle = true, _speed = 0.3f, _easeType = Ease.OutQuad, _locations = [0, -PLUNGER_STROKE] },
        });
        return rod.Add(new BatteryChargerPlunger { _InteractiveObject = slider, _gooRenderer = RendererOf(_machines, $"plunger_{index}_goo") });
    }

    /// <summary>A plume that rises behind the dashboard: whoever has just pushed the button sees it, and it hides no plunger.</summary>
    ParticleSystemController PlaceChargerSmoke()
    {
        var vent = new SceneObject("Smoke vent", Machine("charger_smoke")) { Transform = { LocalPosition = new Vector3(-0.26f, 0.06f, 0.1f) } }.Transform;
        var smoke = Effects.Steam.Instantiate(vent).Get<ParticleSystem>()!;
        (smoke.Rate, smoke.SizeMultiplier, smoke.Palette) = (70, 1.4f, [Color.Hex("#6E6880"), Color.Hex("#8C86A4"), Color.Hex("#B9B3C9")]);
        return Place("Smoke", vent, new ParticleSystemController { _ParticleSystem = smoke, _startEnabled = false }).Get<ParticleSystemController>()!;
    }

    Transform Machine(string name) => _machines.Part(name).Transform;

    /// <summary>
    /// Takes the model as a parameter, because renderers come from the room as well as from the
    /// machines. The part must have a Renderer: the ! only quiets the compiler and checks nothing
    /// at run time.
    /// </summary>
    static Renderer RendererOf(SceneObject model, string part) => model.Part(part).Get<Renderer>()!;
}
