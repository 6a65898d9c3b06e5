/// <summary>The lab's keypad, and the door to the reactor that its code opens.</summary>
internal sealed class ReactorKeypad(SpaceStation station, SceneObject machines) : RoomPart(station)
{
    /// <summary>
    /// The panel takes the length of its code from the number of slots built with this. NightCode
    /// also counts its dots by it, but gives its symbols the places 0 to 3 by hand, so another
    /// length needs new places there and more readout parts here.
    /// </summary>
    public const int CODE_LENGTH = 4;

    /// <summary>
    /// Null until PlacePanel has run.
    /// </summary>
    public ReactorRoomAccessPanel Panel { get; private set; } = null!;

    public override void Build()
    {
        // Has to come before PlaceLamp, which hangs the lamp on the panel.
        PlacePanel();
        LocalisedText.Place(machines.Part("keypad_note_text").Transform, "Station_NewCode", Palette.Ink, size: 0.036f, maxWidth: 0.5f);
        machines.Part("keypad_note").OnlyInOvertime();
        machines.Part("astronaut_sign").OnlyByDay();
        // He draws the code for whoever has pushed one.
        LocalisedText
            .Place(machines.Part("astronaut_sign_text").Transform, "Station_TryKey", Palette.Amber, size: 0.048f, maxWidth: 0.38f)
            .Object.OnlyByDay();
        var readout = machines.Part("readout_1").Transform;
        // The panel raises this channel as the wrong keys begin to blink, so the sound comes about
        // two seconds before the keys can be pushed again.
        ChannelRelay.On(ReactorChannels.CodeRefused).Call(() => VXAudioManager.PlaySound3DAtTransform("Keypad_Refuse", readout));
        PlaceLamp(readout);
        PlaceDoor();
    }

    void PlacePanel()
    {
        var pad = machines.Part("keypad");
        // NightCode gives its hidden symbols the same ID, so the two must stay in step.
        pad.Add(new VXInstanceID { _Data = ReactorRoomAccessPanel.InstanceID });
        // The keys and slots are built while the initialiser runs, so they exist before the panel
        // is added. Their order matters: the key at place 3 shows symbol 3, and the panel's code
        // is a row of such places.
        Panel = pad.Add(
            new ReactorRoomAccessPanel
            {
                _Buttons = [.. Enumerable.Range(0, KeypadSymbols.Count).Select(PlaceKey)],
                _EmptyReadoutSprite = KeypadSymbols.EMPTY_SLOT,
                _SequenceReadoutRenderers = [.. Enumerable.Range(0, CODE_LENGTH).Select(PlaceSlot)],
                // By night the symbols are found one by one, and may be entered as they are found.
                _forgetsUnfinishedCode = !Shifts.IsOvertime,
                _Delegates =
                {
                    OnInputSequenceCorrect = ReactorChannels.CodeEntered,
                    OnInputSequenceIncorrect = ReactorChannels.CodeRefused,
                },
            }
        );
        // When the state comes back as Unlocked, the panel pushes the keys of its code once more,
        // which fills the readout and raises CodeEntered.
        pad.Add(new SavableStateMachine { _StateMachine = Panel });
        pad.Add(new SaveObject { _lookForLoadablesInChildren = false });
        machines.Part("keypad_place").Add(new ButtonPanel { Radius = 0.21f });
        machines.Part("keypad_place").Add(new KeepClear());
    }

    /// <summary>
    /// A slot starts out empty; the panel later swaps only its sprite, so size and colour stay as
    /// set here.
    /// </summary>
    SpriteRenderer PlaceSlot(int index)
    {
        var slot = new SpriteRenderer
        {
            Sprite = KeypadSymbols.EMPTY_SLOT,
            Size = new(0.075f),
            Color = Palette.Amber,
            Shading = Shading.FLAT,
        };
        return machines.Part($"readout_{index}").Add(slot);
    }

    /// <summary>
    /// The index picks the key, its symbol, its rim and the sprite, so index 5 needs the parts
    /// key_5, key_5_symbol and key_5_rim.
    /// </summary>
    ReactorRoomAccessPanelButton PlaceKey(int index)
    {
        var key = machines.Part($"key_{index}");
        key.Get<MeshRenderer>()!.Color = Color.Hex("#F3DFC2");
        key.Add(new Body { IsKinematic = true });
        var button = key.Add(
            new PushButton
            {
                _ButtonMoveParams = new()
                {
                    localMoveAmount = new Vector3(0, 0, 0.012f),
                    moveTime = 0.07f,
                    easeType = Ease.OutQuad,
                    stayCompressedUntilAvailableAgain = true,
                },
                _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
                _distanceToActivate = 0.045f,
            }
        );
        key.SetLayer(GameLayers.INTERACTABLE);
        var symbol = new SpriteRenderer
        {
            Sprite = KeypadSymbols.GetSprite(index),
            Size = new(0.062f),
            Color = Palette.Ink,
        };
        return key.Add(
            new ReactorRoomAccessPanelButton
            {
                _PushButton = button,
                _SpriteRenderer = machines.Part($"key_{index}_symbol").Add(symbol),
                // The keys themselves are too bright for a glow to show on them.
                _TintableMeshes = [RendererOf(machines, $"key_{index}_rim")],
                _pushedColor = Color.Hex("#FFB53B"),
                _correctColor = Color.Hex("#4CFF6A"),
                _incorrectColor = Color.Hex("#FF3B3B"),
            }
        );
    }

    /// <summary>The keypad has a lamp of its own. With a clean window, the code can be asked for: then it flares up once.</summary>
    void PlaceLamp(Transform readout)
    {
        // Both the resting brightness and the pulser's minimum, so that a flare to 4.5 sinks back
        // to where it began.
        const float GLOW = 2.4f;
        var lamp = Place(
            "Lamp",
            Panel.Transform,
            new Light
            {
                Color = Palette.Amber,
                Intensity = GLOW,
                Range = 1.4f,
            },
            new LightPulser
            {
                _maxIntensity = 4.5f,
                _minIntensity = GLOW,
                _intensityFadeTime = 1.6f,
                _intensityEvent = BotanyChannels.WindowWiped,
            }
        );
        // Set in world space after the lamp has its parent, so the offset from the second slot
        // doesn't turn with the keypad.
        lamp.Transform.Position = readout.Position + new Vector3(0.28f, 0.4f, 0);
        ChannelRelay
            .On(BotanyChannels.WindowWiped)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Keypad_Ding", readout))
            .Under(Panel.Object);
    }

    /// <summary>Neither the door nor the way in is saved: a restored panel raises the channel again.</summary>
    void PlaceDoor()
    {
        // After the last right key the panel waits a frame and half a second before it raises the
        // channel. With a slide of 1.4 seconds, the door stands fully open about 1.9 seconds after
        // the push.
        var door = machines.Part("reactor_door");
        door.Add(new Body { IsKinematic = true });
        door.Add(
            new SliderTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegX, 1.22f),
                _ForwardMoveSettings =
                {
                    _moveTime = 1.4f,
                    _easeType = Ease.InOutCubic,
                    _triggerSound = "Reactor_Door_Open",
                },
                _Listeners = { PlayForward = ReactorChannels.CodeEntered },
            }
        );
        // Hears the channel itself instead of waiting for the door, so it is triggered as the
        // slide begins, not when it ends.
        Place(
            "Way to the reactor",
            new TeleportPointTriggeredObject
            {
                _TeleportPoint = Point(StationPlaces.Reactor),
                _Listeners = { PlayForward = ReactorChannels.CodeEntered },
            }
        );
    }
}
