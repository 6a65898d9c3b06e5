using Vorlix;
using Vorlix.Audio;
using static NamedAssets;
using static Script;

// The keypad, and the reactor behind its door.
internal sealed partial class SpaceStation
{
    const int CODE_LENGTH = 4;
    const float HANDLE_TRAVEL = 0.6f;               // metres
    const float GOO_HEIGHT = 0.69f;                 // metres, of a full tube
    const int WINDOW_SEED = 77;
    const float COLD = 0.02f;                       // of the handle's travel

    static readonly Vector3 _portholeSill = new(-10.2f, 1.3f, 4.5f);

    [ProcessWide("an outline never changes")]
    static readonly Sprite _emptySlot = Sprite.FromPath("Empty slot", "M30 46H70Q74 46 74 50Q74 54 70 54H30Q26 54 26 50Q26 46 30 46Z");

    [ProcessWide("an outline never changes")]
    static readonly Sprite _sun = Sprite.FromStroke("Sun", "M50 32C74 32 74 68 50 68C26 68 26 32 50 32M50 8V20M50 80V92M8 50H20M80 50H92M20 20L29 29M71 71L80 80M80 20L71 29M29 71L20 80", width: 6);

    ReactorRoomPowerAdjuster _adjuster = null!;
    ToggleTriggeredObject _tunedFlag = null!;

    /// <summary>The object with the <see cref="ReactorRoomAccessPanel"/>, whose code the window and the hidden symbols show.</summary>
    public static VXInstanceIDData AccessPanelID => Asset<VXInstanceIDData>("SpaceStation_AccessPanel");

    void PlaceReactor()
    {
        PlaceKeypad();
        PlaceCompartment();
        PlaceAdjuster();
    }

    void PlaceKeypad()
    {
        var pad = Machine("keypad").Object;
        pad.Add(new VXInstanceID { _Data = AccessPanelID });
        var panel = pad.Add(new ReactorRoomAccessPanel
        {
            _Buttons = [.. Enumerable.Range(0, KeypadSymbols.Count).Select(PlaceKey)],
            _EmptyReadoutSprite = _emptySlot,
            _SequenceReadoutRenderers = [.. Enumerable.Range(0, CODE_LENGTH).Select(i => Machine($"readout_{i}").Object.Add(new SpriteRenderer { Sprite = _emptySlot, Size = new(0.075f), Color = Palette.Amber, Shading = Shading.FLAT }))],
            // By night the symbols are found one by one, and may be entered as they are found.
            _forgetsUnfinishedCode = !Shifts.IsOvertime,
            _Delegates = { OnInputSequenceCorrect = ReactorChannels.CodeEntered, OnInputSequenceIncorrect = ReactorChannels.CodeRefused },
        });
        pad.Add(new SavableStateMachine { _StateMachine = panel });
        pad.Add(new SaveObject { _lookForLoadablesInChildren = false });
        Machine("keypad_place").Object.Add(new ButtonPanel { Radius = 0.21f });

        LocalisedText.Place(Machine("keypad_note_text"), "Station_NewCode", Palette.Ink, size: 0.036f, maxWidth: 0.5f);
        Machine("keypad_note").Object.OnlyInOvertime();
        Machine("astronaut_sign").Object.OnlyByDay();
        ChannelRelay.On(ReactorChannels.CodeRefused).Call(() => VXAudioManager.PlaySound3DAtTransform("Keypad_Refuse", Machine("readout_1")));

        // With a clean window, the code can be asked for.
        var lamp = Place("Lamp", pad.Transform, new Light { Color = Palette.Amber, Intensity = 0, Range = 1.2f }, new LightPulser { _maxIntensity = 2.4f, _minIntensity = 0, _intensityFadeTime = 1.6f, _intensityEvent = BotanyChannels.WindowWiped });
        lamp.Transform.Position = Machine("readout_1").Position + 0.3f * Vector3.UnitX;
        ChannelRelay.On(BotanyChannels.WindowWiped).Call(() => VXAudioManager.PlaySound3DAtTransform("Keypad_Ding", Machine("readout_1"))).Under(pad);

        // Neither the door nor the way in is saved: a restored panel raises the channel again.
        Machine("reactor_door").Object.Add(new Body { IsKinematic = true });
        Machine("reactor_door").Object.Add(new SliderTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.NegX, 1.22f),
            _ForwardMoveSettings = { _moveTime = 1.4f, _easeType = Ease.InOutCubic, _triggerSound = "Reactor_Door_Open" },
            _Listeners = { PlayForward = ReactorChannels.CodeEntered },
        });
        Place("Way to the reactor", Root, new TeleportPointTriggeredObject { _TeleportPoint = Point(REACTOR), _Listeners = { PlayForward = ReactorChannels.CodeEntered } });
    }

    ReactorRoomAccessPanelButton PlaceKey(int index)
    {
        var key = Machine($"key_{index}").Object;
        key.Get<MeshRenderer>()!.Color = Color.Hex("#F3DFC2");
        key.Add(new Body { IsKinematic = true });
        var button = key.Add(new PushButton
        {
            _ButtonMoveParams = new() { localMoveAmount = new Vector3(0, 0, 0.012f), moveTime = 0.07f, easeType = Ease.OutQuad, stayCompressedUntilAvailableAgain = true },
            _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
            _distanceToActivate = 0.045f,
        });
        key.SetLayer(GameLayers.INTERACTABLE);
        return key.Add(new ReactorRoomAccessPanelButton
        {
            _PushButton = button,
            _SpriteRenderer = Machine($"key_{index}_symbol").Object.Add(new SpriteRenderer { Sprite = KeypadSymbols.GetSprite(index), Size = new(0.062f), Color = Palette.Ink }),
            // The keys themselves are too bright for a glow to show on them.
            _TintableMeshes = [RendererOf(_machines, $"key_{index}_rim")],
            _pushedColor = Color.Hex("#FFB53B"),
            _correctColor = Color.Hex("#4CFF6A"),
            _incorrectColor = Color.Hex("#FF3B3B"),
        });
    }

    void PlaceCompartment()
    {
        var slot = AttachRing.Place(Machine("compartment_battery"), DozewellItems.Compartment.Name, Machine("compartment_ring"), radius: 0.14f);
        HideWhileFilled(slot, "compartment_ghost");
        Machine("reactor_console").Object.Add(new SpaceStationBatteryCompartment
        {
            // The bail lies back, and swings over the battery.
            _ClampsTriggeredObject = Machine("compartment_clamp").Object.Add(new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegZ, 62),
                _canBeInterrupted = true,
                _ForwardMoveSettings = { _moveTime = 0.3f, _easeType = Ease.OutBounce },
                _ReverseMoveSettings = { _moveTime = 0.3f, _easeType = Ease.OutQuad },
            }),
            _BatteryAttachPoint = slot,
            _BatteryItemData = DozewellItems.BigBattery,
            _Delegates = { OnBatteryAttachedAndAtFullCharge = BatteryChannels.ReactorFed },
        });
    }

    void PlaceAdjuster()
    {
        var areMarksShown = Channel<BoolEventData>("SpaceStation_TuningMarks");
        var inRange = Channel<BoolEventData>("SpaceStation_HandleInRange");
        var tuned = Channel("SpaceStation_HandleLetGo");
        var socket = AttachRing.Place(Machine("socket_bulb"), DozewellItems.ReactorSocket.Name, Machine("socket_ring"), radius: 0.1f);
        HideWhileFilled(socket, "socket_ghost");
        var handle = Controls.Configure(Machine("reactor_handle").Object, new AnchoredSlider { _Movement = MovementData.Along(MovementData.MovementAxis.Y, HANDLE_TRAVEL), _startCanMove = false }).Scraping(VXPhysicsSFXManager.Substance.Metal);
        SaveObject.Persist(handle.Object, "SpaceStation_ReactorHandle", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
        _adjuster = Machine("reactor_tube").Object.Add(new ReactorRoomPowerAdjuster
        {
            _Handle = handle,
            _BulbAttachPoint = socket,
            _LightbulbData = DozewellItems.Bulb,
            _GooRenderer = RendererOf(_machines, "reactor_goo"),
            _ReactorRoomTPData = PointData(REACTOR),
            _DozewellBonusLevelData = Levels.DozewellOvertime,
            _randomSeedOffset = WINDOW_SEED,
            _correctLightColor = Color.Hex("#4CFF6A"),
            _incorrectLightColor = Color.Hex("#FF3B3B"),
            _lightIntensity = 0.6f,
            _lightRange = 1.4f,
            _poweredSFXData = Asset(new PhysicsSFXData { Name = "LiveReactorHandle", _substanceSoundGroup = new() { movementLoop = "Drag_Reactor_Loop", minPitch = 0.8f, maxPitch = 1.2f } }),
            _activeGooColor = Color.Hex("#E89A1E"),
            _Delegates = { OnHandleInProperRange = inRange },
            _Listeners = { OnBatteryAttachedAndAtFullCharge = BatteryChannels.ReactorFed },
        });
        When("Reactor tuned", IsTrue(inRange), Attached(socket, DozewellItems.Bulb), IsTrue(BatteryChannels.ReactorFed), Not(Holding(handle))).Raises(tuned);
        _tunedFlag = Flag.Place(DozewellChannels.Tuned, when: tuned, Levels.DozewellOvertime);
        // The bulb's colour tells enough. The marks are for whoever misses it again and again.
        var missed = Channel("SpaceStation_TuningMissed");
        ChannelRelay.On(handle.OnDeselectByInteractor).Where(_ => _adjuster is { IsPowered: true, HasBulb: true, IsHandleInWindow: false }).FromThirdFailure().Raise(missed);
        When("Reactor's marks are shown", Attached(socket, DozewellItems.Bulb), IsTrue(BatteryChannels.ReactorFed), Heard(missed).Latched()).Raises(areMarksShown);
        PlaceTuningMark("tube_mark", GOO_HEIGHT, areMarksShown);
        PlaceTuningMark("rail_mark", HANDLE_TRAVEL, areMarksShown);
        ChannelRelay.On(inRange).Is(true).UnlessRestoring().Where(_ => _adjuster is { IsPowered: true, HasBulb: true }).Call(() => VXAudioManager.PlaySound3DAtTransform("Reactor_InTune", socket.Transform));

        // It lights up all the way to the airlock.
        Room.Part("tuned_cable").Add(new InstancedFloatTriggeredObject
        {
            _Renderers = [RendererOf(Room, "tuned_cable")],
            _InstancedProperty = "_Progress",
            _ForwardTween = { _value = 1, _changeTime = 3.5f },
            _Listeners = { PlayForward = DozewellChannels.Tuned },
        });
        PlaceWatt(handle);
    }

    /// <summary>A green mark shows how high the goo or the handle has to stand.</summary>
    void PlaceTuningMark(string node, float height, BoolEventData shown)
    {
        var mark = Machine(node);
        var bottom = mark.LocalPosition;
        mark.Object.ActiveSelf = false;
        ChannelRelay.On(shown).Call(isShown =>
        {
            mark.LocalPosition = bottom + height * _adjuster.TargetHandleLocation * Vector3.UnitY;
            mark.Object.ActiveSelf = isShown;
        });
    }

    /// <summary>
    /// At night a creature looks out of the porthole beside the keypad. When the door opens it leaps on to the warm column, and hugs that until
    /// it is cold.
    /// </summary>
    void PlaceWatt(AnchoredInteractiveObject handle)
    {
        var perch = LooseItems.PlaceHolder(Machine("watt_place"), AttachPointKind("ReactorColumn"), isSelectable: false);
        var column = perch.Transform.Position;
        perch.Transform.Position = Root.PointToWorld(_portholeSill);
        ChannelRelay.On(ReactorChannels.CodeEntered).Call(() => Tween.Position(perch.Transform, column, 0.5f).Ease(Ease.InOutQuad));
        var watt = CreatureBuilder.Place(Creatures.Watt, Machine("watt_place"), new ReactorRoomZedAveve()).StartingOn(perch);
        watt.OnlyInOvertime();
        // Through the porthole's glass it can only be heard.
        ReachWatcher.Place("Watt tried", Mark("Watt's place", Vector3.Zero, parent: watt.Transform), size: 0.12f).Where(_ => watt.CurrentStateIndex == (int)ZedAveveBase.State.Hidden)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("zedAveve_huh", watt.Transform));
        var revealer = watt.RevealedBy(channel: null);
        revealer._OptionalConditionChecker = When("Column is cold", PlayerAt(PointData(REACTOR)), Not(MovedPast(handle, COLD)));
        revealer._revealWhenConditionsAreTrue = true;
    }

    /// <summary>
    /// At night the code is written round the house. Call it when all else is placed. The dots of each symbol also stand below its slot on the
    /// keypad, and where they are seen before the symbol is.
    /// </summary>
    void PlaceCodeSymbols()
    {
        for (var i = 0; i < CODE_LENGTH; i++)
            PlaceCodeDots(Machine($"readout_{i}"), i, size: 0.08f, Palette.Amber);

        const float LID_SYMBOL = 0.15f;
        PlaceCodeSymbol(Root.Object.Part("under_lid").Transform, index: 0, LID_SYMBOL, Palette.Ink);
        PlaceCodeDots(Root.Object.Part("over_lid").Transform, index: 0, 2 * LID_SYMBOL, Palette.Ink, height: 0);
        PlaceCodeSymbol(Root.Object.Part("satellite_wing").Transform, index: 1, size: 0.34f, Palette.Cream);

        // The small beam of sunlight turns this one over, for good.
        var card = Machine("windmill_card").Object.OnlyInOvertime();
        var lit = Channel("SpaceStation_WindmillFound");
        PlaceCodeSymbol(Machine("windmill_card_back"), index: 2, size: 0.2f, Palette.Ink);
        PlaceSprite(_sun, 0.17f, Machine("windmill_card_front"), new Vector3(0, 0.03f, 0), Palette.Ink);
        PlaceCodeDots(Machine("windmill_card_front"), index: 2, size: 0.2f, Palette.Ink);
        ChannelRelay.On(BeamChannels.WindmillLit).Is(true).UnlessRestoring().Raise(lit);
        card.Add(new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 180),
            _ForwardMoveSettings = { _moveTime = 0.6f, _easeType = Ease.OutBack, _triggerSound = "PowerIndicator_Appear" },
            _Listeners = { PlayForward = lit },
        }).Saved("SpaceStation_WindmillCard");

        // And this one shines while the ball is touched.
        Machine("ball_plate").Object.OnlyInOvertime();
        var shining = PlaceCodeSymbol(Machine("ball_plate_face"), index: 3, size: 0.12f, Palette.Amber);
        shining.Enabled = false;
        ChannelRelay.On(AstronautChannels.EntryBallTouched).Call(isTouched => shining.Enabled = isTouched);
    }

    /// <summary>Places one symbol of the code above its dots.</summary>
    /// <param name="place">The reader looks along its forward axis.</param>
    static SpriteRenderer PlaceCodeSymbol(Transform place, int index, float size, Color color)
    {
        var symbol = Place($"Code symbol {index + 1}", place).OnlyInOvertime();
        var renderer = PlaceSprite(_emptySlot, size, symbol.Transform, Vector3.Zero, color);
        symbol.Add(new ReactorRoomHiddenCodeSymbol { _Renderer = renderer, _AccessPanelID = AccessPanelID, _sequenceIndex = index });
        PlaceCodeDots(symbol.Transform, index, size, color);
        return renderer;
    }

    /// <summary>Places as many dots as a symbol's place in the code says.</summary>
    /// <param name="size">Of the symbol above them.</param>
    /// <param name="height">In parts of that size.</param>
    static void PlaceCodeDots(Transform place, int index, float size, Color color, float height = -0.65f)
    {
        var dots = Place($"Code dots {index + 1}", place).OnlyInOvertime().Transform;
        for (var i = 0; i <= index; i++)
            PlaceSprite(Sprite.DISC, 0.13f * size, dots, new Vector3((i - index / 2f) * 0.22f, height, 0) * size, color);
    }

    static SpriteRenderer PlaceSprite(Sprite sprite, float size, Transform place, Vector3 position, Color color)
    {
        var drawn = Place(sprite.Name, place, new SpriteRenderer { Sprite = sprite, Size = new(size), Color = color });
        drawn.Transform.LocalPosition = position;
        return drawn.Get<SpriteRenderer>()!;
    }

    /// <summary>The ghost of what an attach point waits for shows even from outside the room.</summary>
    void HideWhileFilled(ItemAttachPoint point, string ghost)
    {
        var renderer = RendererOf(_machines, ghost);
        AttachRing.LetGhostAnswer(renderer.Object);
        ChannelRelay.On(point.OnItemAttached).Call(_ => renderer.Enabled = false);
        ChannelRelay.On(point.OnItemDetached).Call(_ => renderer.Enabled = true);
    }
}
