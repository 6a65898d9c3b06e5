using static SpaceStationPowerController;

/// <summary>
/// The control room's charger: a seat for a battery, plungers in two rows, of which the right ones are to be pushed in, and a screen. Its
/// button waits under a cage.
/// </summary>
internal sealed class Charger(SpaceStation station, SceneObject machines) : RoomPart(station)
{
    const float PLUNGER_STROKE = 0.05f; // metres
    const int PLUNGER_COUNT = 2 * BatteryCharger.PLUNGERS_PER_ROW;

    // The charger's recipes are drawn with these, and a change would give the player others.
    const int PARTIAL_SCRAMBLE = 1911,
        FULL_SCRAMBLE = 4805;

    static readonly Color _deadButton = Color.Hex("#5A3440");

    public BatteryCharger Device { get; private set; } = null!;

    static BatteryChargerSettings PlungerColors =>
        Asset(nameof(PlungerColors), static name => new BatteryChargerSettings
        {
            Name = name,
            _plungerColors =
            [
                .. new[] { "#E8483F", "#F5C62E", "#46B05A", "#3B78E0", "#F59AC4", "#FFF6E4", "#8E4FCB", "#2BB9BE" }.Select(Color.Hex),
            ],
        });

    public override void Build()
    {
        var socket = AttachRing.Place(
            machines.Part("charger_battery").Transform,
            DozewellItems.Charger.Name,
            machines.Part("charger_ring").Transform,
            radius: 0.12f
        );
        ReachAnswer.PlaceAt(socket, size: 0.1f);
        // So that no battery can be put in while another is being charged.
        (socket._mustBeActivated, socket._startActivated) = (true, true);
        var charger = machines.Part("charger");
        charger.Add(new VXInstanceID { _Data = BatteryCharger.InstanceID });
        var button = PlaceButton();
        var cage = PlaceCage(button);
        Device = charger.Add(
            new BatteryCharger
            {
                _Button = button,
                _AttachPoint = socket,
                _BatteriesData = [DozewellItems.SmallBattery, DozewellItems.BigBattery],
                _SmokeParticles = PlaceSmoke(),
                _BatteryChargerPlungers = [.. Enumerable.Range(0, PLUNGER_COUNT).Select(PlacePlunger)],
                _Settings = PlungerColors,
                _BatteryClampsTriggeredObject = PlaceClamp(),
                _ChargingLocksTriggeredObject = PlaceLocks(),
                _recipes =
                [
                    new(Battery.State.Partial, sequenceLength: 3, PARTIAL_SCRAMBLE),
                    new(Battery.State.Full, sequenceLength: 4, FULL_SCRAMBLE),
                ],
                _Delegates = { OnGenerateItemFail = BatteryChannels.ChargeFailed },
            }
        );
        AskForPower(PowerIndicators.Connect(charger, Power.Low, machines.Part("charger_power").Transform), cage);
        ChannelRelay.On(cage.OnTouchedByPlayer).Where(_ => Device.IsPowered).Raise(AstronautChannels.CageTouched);
        PlaceScreen();
        // The small battery came out of a hen.
        ChannelRelay
            .On(BatteryChannels.SmallBatteryCharged)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Chicken_Cluck", socket.Transform));
    }

    RotatorTriggeredObject PlaceClamp()
    {
        var clamp = new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Z, 50),
            _canBeInterrupted = true,
            _ForwardMoveSettings = { _moveTime = 0.25f, _easeType = Ease.OutBack },
            _ReverseMoveSettings = { _moveTime = 0.25f, _easeType = Ease.OutQuad },
        };
        return machines.Part("charger_clamp").Add(clamp);
    }

    /// <summary>The bars that keep the plungers where they are while the battery is being charged.</summary>
    SliderTriggeredObject PlaceLocks()
    {
        var locks = new SliderTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 0.07f),
            _canBeInterrupted = true,
            _ForwardMoveSettings = { _moveTime = 0.2f, _easeType = Ease.OutBack },
            _ReverseMoveSettings = { _moveTime = 0.2f, _easeType = Ease.InQuad },
        };
        return machines.Part("charger_locks").Add(locks);
    }

    /// <summary>Whoever tries anything here without power is told why nothing happens.</summary>
    void AskForPower(SpaceStationPowerIndicator indicator, PlayerTouchTrigger cage)
    {
        ChannelRelay.On(cage.OnTouchedByPlayer).Call(indicator.Announce);
        ChannelRelay.On(Device.OnBatteryAttachmentUpdated).Where(static update => update.Item1).Call(indicator.Announce);
        foreach (var plunger in Device._BatteryChargerPlungers)
            ChannelRelay.On(plunger._InteractiveObject.OnSelectByInteractor).Call(indicator.Announce);
    }

    /// <summary>Tells from the charger's near edge how full the battery at its end is.</summary>
    void PlaceScreen()
    {
        const float UNIT = 0.001f; // metres
        const float LINE = 21;
        var canvas = new SceneObject("Screen", machines.Part("charger_screen").Transform);
        canvas.Transform.LocalScale = new Vector3(UNIT);
        canvas.Add(new Canvas { Size = new Vector2(300, 90) });
        canvas.Add(
            new BatteryChargerScreen
            {
                _Charger = Device,
                _Picture = canvas.Add(new CanvasGroup { Alpha = 0 }),
                _Outline = [AddImage(new Vector2(-96, 21), new Vector2(72, 38)), AddImage(new Vector2(-56, 21), new Vector2(10, 18))],
                _Charge = AddCharge(),
                _Pips =
                [
                    .. Enumerable
                        .Range(0, PLUNGER_COUNT)
                        .Select(index => AddImage(new Vector2(34 * index - 117, -22), new Vector2(30), radius: 15)),
                ],
                _Captions =
                [
                    AddCaption("Station_Charger", y: 0),
                    AddCaption("Station_BatteryEmpty", LINE),
                    AddCaption("Station_BatteryHalfFull", LINE),
                    AddCaption("Station_BatteryFull", LINE),
                    AddCaption("Station_Mixing", LINE),
                ],
            }
        );

        Image AddImage(Vector2 position, Vector2 size, float radius = 8) =>
            new SceneObject("Image", canvas.Transform).Add(
                new Image
                {
                    Position = position,
                    Size = size,
                    Radius = radius,
                }
            );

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
            var label = caption.Add(
                new Label
                {
                    Position = new Vector2(50, y),
                    Size = new Vector2(180, 80),
                    FontSize = 30,
                    Align = TextAlign.Center,
                }
            );
            caption.Add(new LocalisedText { _term = term });
            return label;
        }
    }

    PushButton PlaceButton()
    {
        var cap = machines.Part("charger_button");
        cap.Get<MeshRenderer>()!.Color = _deadButton;
        cap.Add(new Body { IsKinematic = true });
        var button = cap.Add(
            new PushButton
            {
                _ButtonMoveParams = new()
                {
                    localMoveAmount = new Vector3(0, -0.018f, 0),
                    moveTime = 0.1f,
                    easeType = Ease.OutQuad,
                    stayCompressedUntilAvailableAgain = true,
                },
                _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Large,
                _distanceToActivate = 0.07f,
                startCanBeSelected = false,
            }
        );
        cap.SetLayer(GameLayers.INTERACTABLE);
        // The cap is bright only while the station has power.
        ChannelRelay
            .On(PowerChannels.LevelUpdated)
            .Call(level => cap.Get<MeshRenderer>()!.Color = level > 0 ? Palette.Touch : _deadButton);
        return button;
    }

    /// <summary>
    /// The button's cage opens for good once both plasma balls are touched at a time. Whoever touches the cage is shown the wires that lead
    /// to it.
    /// </summary>
    PlayerTouchTrigger PlaceCage(PushButton button)
    {
        // Still going on when the hand is drawn back.
        const float SECONDS = 1.8f,
            SWINGS = 4; // a second
        // It shows what opens the cage.
        var sign = machines.Part("charger_dashboard").Transform;
        var cage = machines.Part("charger_cage");
        var touch = cage.Add(new PlayerTouchTrigger());
        ChannelRelay
            .On(touch.OnTouchedByPlayer)
            .Call(() => Tween.PunchRotation(cage.Transform, new Vector3(14, 0, 9), SECONDS, SWINGS))
            .Call(() => Tween.PunchPosition(sign, 0.03f * Vector3.UnitY, SECONDS, SWINGS))
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", cage.Transform));
        ChannelRelay.On(DozewellChannels.CageOpen).Call(() => touch.SetActive(false));
        cage.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.X, 112),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.9f,
                    _easeType = Ease.OutBounce,
                    _triggerSound = "BatteryCharger_Cage",
                },
                _Listeners = { PlayForward = DozewellChannels.CageOpen },
            }
        );
        ChannelRelay.On(DozewellChannels.CageOpen).Call(() => button.SetCanBeSelected(true));
        return touch;
    }

    BatteryChargerPlunger PlacePlunger(int index)
    {
        var rod = machines.Part($"plunger_{index}");
        // It would lie under the dark plate, which has no collider, and look out in front of it.
        rod.Add(new BlobShadow { Enabled = false });
        // Behind the plungers, the astronaut acts out which one he means. A hand that waits over them would hide him.
        rod.Add(new ReadableHandle());
        var slider = Controls.Configure(
            rod,
            new AnchoredSlider
            {
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(-PLUNGER_STROKE, 0),
                },
                _SettleOptions = Controls.SettleAt(speed: 0.3f, Ease.OutQuad, 0, -PLUNGER_STROKE),
            }
        );
        return rod.Add(
            new BatteryChargerPlunger { _InteractiveObject = slider, _gooRenderer = RendererOf(machines, $"plunger_{index}_goo") }
        );
    }

    /// <summary>A plume that rises behind the dashboard: whoever has just pushed the button sees it, and it hides no plunger.</summary>
    ParticleSystemController PlaceSmoke()
    {
        var vent = new SceneObject("Smoke vent", machines.Part("charger_smoke").Transform)
        {
            Transform = { LocalPosition = new Vector3(-0.26f, 0.06f, 0.1f) },
        }.Transform;
        var smoke = Effects.Steam.Instantiate(vent).Get<ParticleSystem>()!;
        smoke.Rate = 70;
        smoke.SizeMultiplier = 1.4f;
        smoke.Palette = [Color.Hex("#6E6880"), Color.Hex("#8C86A4"), Color.Hex("#B9B3C9")];
        return Place("Smoke", vent, new ParticleSystemController { _ParticleSystem = smoke, _startEnabled = false })
            .Get<ParticleSystemController>()!;
    }
}
