/*
 * Assembles the time capsule from the parts of one model and wires their events together. Place
 * makes the item first, then the creature, clock, cap and socket, because the TimeCapsule
 * component takes them as references; the relays that read its state come after it. PlaceKnob
 * makes the loose knob, which finds the capsule through the shared Socket kind. Once it is
 * attached, TimeCapsule hides it and shows the dial from PlaceDial, whose settled index sets the
 * speed at which the years pass.
 */
using static MovementData;

/// <summary>Places the night shift's time capsule with the creature in it, and its loose knob.</summary>
internal static class TimeCapsuleBuilder
{
    const string MODEL = "museum/capsule";
    /// <summary>
    /// Four digits, as the readout's format shows. At slow speed a trip through time takes off 15
    /// years, so 600 trips would be needed; at fast speed one trip brings the state to 0.
    /// </summary>
    public const int YEARS = 9000;

    // Metres. The hand brings the knob to a place before its socket, and from there it jumps in. Were that place in the capsule's side, the
    // knob would push the capsule off its column.
    const float KNOB_REACH = 0.15f,
        KNOB_GAP = 0.12f;

    public static ItemData Capsule => ItemKind("capsule");

    public static ItemData Knob => ItemKind("capsule_knob");

    static AttachPointData Socket => AttachPointKind("CapsuleSocket");

    /// <summary>By day a dummy has its place.</summary>
    public static SceneObject PlaceDummy(Transform at) => Model.Load(MODEL).Place("dummy", at).OnlyByDay();

    public static Item Place(Transform plinth)
    {
        // The capsule's front faces backwards, so that the player who carries it can read it.
        var turned = new Vector3(0, 180, 0);
        var at = new SceneObject("Capsule's place", plinth) { Transform = { LocalEuler = turned } }.Transform;
        var item = LooseItems.Place(MODEL, Capsule.Name, at, mass: 1.2f, fitsPocket: false);
        // The button and the dial must still work while the capsule stands in the pit or on the
        // shelf.
        item.InteractiveObject._blockChildInteractionWhenAttached = false;
        var capsule = item.Object;
        // Both stops get the same half turn as the starting place, so the capsule faces the same
        // way wherever it arrives.
        foreach (var point in (AttachPointData[])[AnnexItems.TimePit, AnnexItems.CloakroomShelf])
            item.Fits(
                new AttachSettings
                {
                    _AttachPoint = point,
                    _TransformData = new() { _rotation = turned },
                }
            );

        // The creature's place is a part of the capsule, and its holder names the item as owner,
        // so the creature travels along.
        var eon = CreatureBuilder.Place(Creatures.Eon, capsule.Part("creature_place").Transform, new TimeCapsuleZedAveve());
        eon.StartingOn(LooseItems.PlaceHolder(capsule.Part("creature_place").Transform, AttachPointKind("CapsuleInside"), owner: item));
        eon.OnlyInOvertime();
        // The creature can't be stroked through the glass.
        var stroke = eon.Object.Get<Usable>()!;
        // Off from the start, and switched on by the relay below when the creature's state goes
        // past Hidden.
        stroke.Enabled = false;
        ChannelRelay.On(eon.OnStateUpdated).Call(state => stroke.Enabled = state > (int)ZedAveveBase.State.Hidden);

        var clock = capsule.Add(new TimeCapsuleClock { _ClockHand = capsule.Part("clock_hand").Transform });
        var cap = PlaceCap(item);
        // The use key's way to the button. OfferOpening decides when it is on.
        var opening = capsule.Add(new Usable(UseVerb.Open) { Part = cap._Button.Transform });
        var socket = PlaceSocket(item);
        var readout = new Text
        {
            Size = 0.024f,
            TextColor = Palette.Amber,
            Shading = Shading.FLAT,
        };
        capsule.Part("readout").Add(readout);
        // The dial is made in here, the other parts above. The override starts the overtime level
        // with all 9000 years, and the creature is revealed by TimeCapsule when the cap opens, not
        // by a channel.
        var machine = capsule.Add(
            new TimeCapsule
            {
                _TimeTravellingComponent = capsule.Add(
                    new TimeTravellingItem { _AttachableItem = item.AttachableItem!, _thisItemAge = TimeTravellingItem.ItemAge.Young }
                ),
                _DigitalReadout = readout,
                _Clock = clock,
                _Cap = cap,
                _CollidersCapClosed = capsule.Part("colliders_closed"),
                _CollidersCapOpened = capsule.Part("colliders_opened"),
                _SpeedDialAttachPoint = socket,
                _SpeedDial = PlaceDial(item),
                _DuvuvRevealer = eon.RevealedBy(channel: null),
                _initialStateOverrides = [new(Levels.AnnexOvertime, YEARS)],
            }
        );
        // Matches a closed cap. From here on TimeCapsule swaps the two sets whenever the cap
        // reports a change.
        capsule.Part("colliders_opened").ActiveSelf = false;
        // The offer depends on the cap, the years and the dial, so a change in any of them works
        // it out anew.
        ChannelRelay.On(cap.OnOpenStateUpdated).Call(_ => OfferOpening());
        ChannelRelay.On(machine.OnStateUpdated).Call(_ => OfferOpening());
        ChannelRelay.On(machine._SpeedDial.OnStateUpdated).Call(_ => OfferOpening());
        // A press while years are left gets the words about the seal. At 0 the filter stops them,
        // and the press is left to the cap.
        ChannelRelay
            .On(cap._Button.OnActivate)
            .Where(_ => machine.CurrentStateIndex > 0)
            .Call(ReachAnswer.PlaceWords(capsule.Transform, "Museum_CapsuleSealed"));
        // Only an open cap lets the creature wake.
        ChannelRelay.On(LevelRestorer.Restored).Where(_ => eon.CurrentStateIndex > (int)ZedAveveBase.State.Hidden).Call(cap.RestoreOpened);
        // Saves the years that are left, which are the machine's state.
        capsule.Add(new SavableStateMachine { _StateMachine = machine });
        return item.StartsOn(at, "Museum_TimeCapsule").OnlyInOvertime();

        // While years are left, the use key turns the knob, once there is one.
        void OfferOpening() =>
            opening.Enabled =
                !cap.IsOpened
                && (machine.CurrentStateIndex == 0 || machine._SpeedDial.CurrentStateIndex == (int)TimeCapsuleSpeedDial.State.Invisible);
    }

    /// <summary>The knob with the tortoise and the hare lies on the club's record player.</summary>
    public static Item PlaceKnob()
    {
        // It has no locator, because its starting attach point below, the record player's lid,
        // says where it lies.
        var knob = LooseItems.Place(MODEL, Knob.Name, locator: null, mass: 0.06f).OfMetal();
        knob.Object.Add(new CrankAttachReaction());
        // The socket is final, so the knob stays there. The lid isn't, so the knob can be taken
        // from it; it lies there turned by 90 degrees, and without the reaction that plays at the
        // socket.
        knob.Fits(
            new AttachSettings { _AttachPoint = Socket, _finalAttachPoint = true },
            new AttachSettings
            {
                _AttachPoint = AnnexItems.RecordPlayerLid,
                _noReactionRoutine = true,
                _TransformData = new() { _rotation = new Vector3(-90, 0, 0) },
            }
        )._OptionalStartingAttachPoint = new(AnnexItems.RecordPlayerLid);
        (knob.AttachableItem!._overrideMinDistForAutoAttach, knob.AttachableItem._minDistForAutoAttach) = (true, KNOB_REACH);
        // Keeps the knob's whereabouts between visits, wherever the player has left it.
        SaveObject.PersistLocation(knob.Object, "Annex_CapsuleKnob");
        return knob.OnlyInOvertime();
    }

    /// <summary>
    /// Builds the lid, its button, the two lamps and the refusal, and hands them to one
    /// TimeCapsuleCap. TimeCapsule locks that while its state is above 0.
    /// </summary>
    static TimeCapsuleCap PlaceCap(Item item)
    {
        var cap = item.Object.Part("cap");
        var buttonCap = item.Object.Part("cap_button");
        // Kinematic, so that the button's own movement places it and neither gravity nor a push
        // does.
        buttonCap.Add(new Body { IsKinematic = true });
        // The button travels 6 mm inwards in 0.08 s.
        var press = Asset("CapsuleButton", static name => new ButtonBehaviorData
        {
            Name = name,
            _movement =
            {
                localMoveAmount = new Vector3(0, 0, -0.006f),
                moveTime = 0.08f,
                pressType = ButtonBehaviorData.PressType.Single,
            },
            _sounds = { activate = "Button_Press_Small" },
        });
        var button = buttonCap.Add(new PushButtonAdvanced { _buttonBehavior = press, _distanceToActivate = 0.05f });
        item.Mount(button);
        return cap.Add(
            new TimeCapsuleCap
            {
                _TriggeredObject = cap.Add(
                    new RotatorTriggeredObject
                    {
                        _Movement = Along(MovementAxis.NegX, 110),
                        _ForwardMoveSettings = { _moveTime = 0.7f, _easeType = Ease.OutBack },
                    }
                ),
                _LockedLight = item.Object.Part("locked_light").Get<Renderer>()!,
                _UnlockedLight = item.Object.Part("unlocked_light").Get<Renderer>()!,
                _Button = button,
                _Refusal = AddRefusal(),
                _ButtonRenderer = buttonCap.Get<Renderer>()!,
                _lockedColor = Color.Hex("#FF4F6D"),
                _unlockedColor = Color.Hex("#5FF08A"),
            }
        );

        // The years that are left swell.
        PunchTriggeredObject AddRefusal()
        {
            var swelling = new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new Vector3(0.4f),
                _duration = 1.6f,
                _vibrato = 5,
                _canBeInterrupted = true,
            };
            // Sits on the readout, so that the digits themselves swell when the cap refuses.
            return item.Object.Part("readout").Add(swelling);
        }
    }

    static ItemAttachPoint PlaceSocket(Item item)
    {
        // The sphere's centre is 0.12 m out from the socket and its radius is 0.15 m. It thus
        // reaches from 0.03 m behind the socket to 0.27 m in front, and a knob is caught before it
        // touches the capsule's side.
        var socket = new SceneObject(Socket.Name, item.Object.Part("socket").Transform).AddAttachPoint(
            Socket,
            new SphereCollider { Centre = KNOB_GAP * Vector3.UnitY, Radius = KNOB_REACH }
        );
        socket._OptionalInteractiveObject = item.InteractiveObject;
        return socket;
    }

    /// <summary>Tortoise is 0, hare is 1.</summary>
    static TimeCapsuleSpeedDial PlaceDial(Item item)
    {
        // The part points half way between the animals. A quarter turn back puts it on the
        // tortoise, and the 180 degrees of travel then end at the hare.
        var part = item.Object.Part("speed_dial");
        // Modelled with its pointer half way between the two.
        part.Transform.LocalRotation *= Rotations.Euler(0, -90, 0);
        // Settling at the limits leaves two resting places, index 0 and 1. It can't be grabbed at
        // first, as the knob isn't there yet.
        var dial = Controls.Configure(
            part,
            new AnchoredSpinner
            {
                _Movement = Along(MovementAxis.Y, 180),
                _SettleOptions = Controls.SettleAtLimits(),
                startCanBeSelected = false,
            }
        );
        item.Mount(dial);
        // The dial's state, whether the knob is there, lives on an object of its own, apart from
        // the capsule's years.
        var speedDial = new SceneObject("Museum_CapsuleDial", item.Transform).Add(new TimeCapsuleSpeedDial { _AnchoredObject = dial });
        // The use key may turn the dial once it is visible. OfferOpening withdraws the opening at
        // that point while years are left, so the two don't compete for the key.
        var usable = item.Object.Add(new Usable(UseVerb.Turn) { Part = dial.Transform, Enabled = false });
        ChannelRelay.On(speedDial.OnStateUpdated).Call(state => usable.Enabled = state == (int)TimeCapsuleSpeedDial.State.Visible);
        // Saves how far the dial is turned, which its state doesn't tell.
        speedDial.Object.Add(new SavableAnchoredObject { _AnchoredObject = dial });
        LightAnimals(item.Object, speedDial);
        return speedDial.Saved();
    }

    /// <summary>
    /// The animal that the knob points at lights up. The hare, which it is for, also gets a chime, and a word on what else speeds up the
    /// years: its clock takes a day for the rest.
    /// </summary>
    static void LightAnimals(SceneObject capsule, TimeCapsuleSpeedDial speedDial)
    {
        const float GLOW = 2;
        var dial = speedDial.AnchoredObject;
        // The order must match the dial's settle indices, because Show compares them directly.
        Renderer[] animals = [capsule.Part("tortoise").Get<Renderer>()!, capsule.Part("hare").Get<Renderer>()!];
        // No animal has the index -1, so both begin unlit.
        Show(-1);
        // When the dial appears it may not have settled yet, so its position is read instead: 0.2
        // lights the tortoise, 0.8 the hare.
        ChannelRelay
            .On(speedDial.OnStateUpdated)
            .Is((int)TimeCapsuleSpeedDial.State.Visible)
            .Call(() => Show(dial.NormalizedCurrentMovementAmount > 0.5f ? 1 : 0));
        ChannelRelay.On(dial.OnSettle).Call(Show);
        // The chime and the words are for a player who turns the dial to the hare. A load that
        // puts it there stays silent, though Show above still lights the animal.
        ChannelRelay
            .On(dial.OnSettle)
            .UnlessRestoring()
            .Is(1)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Button_Press_Ding", dial.Transform))
            .Call(ReachAnswer.PlaceWords(capsule.Transform, "Museum_CapsuleFaster"));

        // Sets both animals each time, so that the one lit before goes dark.
        void Show(int chosen)
        {
            for (var i = 0; i < animals.Length; i++)
            {
                var isChosen = i == chosen;
                animals[i].Color = isChosen ? Palette.Amber : Palette.Cream;
                animals[i].SetInstancedProperty(ShaderProps.EMISSION_COLOR, isChosen ? Palette.Amber.WithIntensity(GLOW) : Color.BLACK);
            }
        }
    }
}
