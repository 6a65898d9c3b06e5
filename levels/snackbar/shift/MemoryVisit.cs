/// <summary>The first customer brings a memory toy, and leaves her glasses, with which the trainer teaches the pack.</summary>
internal sealed class MemoryVisit() : CustomerVisit("Memory", upholstery: "#4F83A3")
{
    /// <summary>
    /// Sets both the pattern length and the number of round lamps. The toy's model needs a part for
    /// each round, here memory_round_1 to memory_round_3, and only the first two wins have a cue of
    /// their own.
    /// </summary>
    const int ROUNDS = 3;
    const float PATIENCE = 9; // seconds without a press
    const float FIRST_BLINK = 2; // seconds until the toy has done what its owner complains of

    // Dark, lit, and the pitch of the beep: F, A, C, D.
    static readonly (string Dark, string Lit, float Pitch)[] _lamps =
    [
        ("#7E2638", "#FF7A80", 1),
        ("#1F5E3E", "#6BFFA0", 1.26f),
        ("#283F80", "#7AC4FF", 1.498f),
        ("#85661C", "#FFF070", 1.682f),
    ];

    protected override GoalData Goal => TrainingGoals.Memory;

    /// <summary>
    /// Creates the cues first, because the toy, the customer, the timer and the text trees are
    /// wired to each other only through them. The objects raise or hear the cues, and the returned
    /// script steps wait on them.
    /// </summary>
    protected override ScriptStep[] PlaceCustomer()
    {
        var (toyPlaced, toyTaken, started, solved) = (Cue("ToyPlaced"), Cue("ToyTaken"), Cue("Started"), Cue("Solved"));
        var (asked, pressed, stalled, glassesTaken) = (Cue("Asked"), Cue("Pressed"), Cue("Stalled"), Cue("GlassesTaken"));
        var (wrong, wrongAgain, forgotten, wonOne, wonTwo) = (
            Cue("Wrong"),
            Cue("WrongAgain"),
            Cue("Forgotten"),
            Cue("WonOne"),
            Cue("WonTwo")
        );

        var toy = PlaceToy(started, pressed, solved);
        var game = toy.Object.Get<SimonSays>()!;
        // Splits the wrong presses by count: failures 1 and 2 raise wrong, failure 3 and later
        // ones raise wrongAgain, so that the customer's hint changes from Wrong to SameOrder.
        ChannelRelay.On(game.OnWrongPress).BeforeThirdFailure().Raise(wrong);
        ChannelRelay.On(game.OnWrongPress).FromThirdFailure().Raise(wrongAgain);
        ChannelRelay.On(game.OnForgotten).Raise(forgotten);
        // Rounds count from 1. The third win needs no cue here, since the pattern is then at its
        // full length of 3 and the game raises solved, which ends the customer's instructions.
        ChannelRelay.On(game.OnRoundWon).Is(1).Raise(wonOne);
        ChannelRelay.On(game.OnRoundWon).Is(2).Raise(wonTwo);
        PlaceRoundLamps(game);
        var customer = Seat(
            new CharacterRow("MemoryCustomer", "snackbar/memory_customer") { GestureSize = 0.6f },
            new SimonSaysCustomer
            {
                _SimonItemData = toy.Data,
                _DeskAttachPointData = Store.DeskPoint.Data,
                _Listeners = { OnPlaceItemOnDesk = toyPlaced, OnTakeItemFromDesk = toyTaken },
            },
            new SimonSaysCustomerAnim(),
            new SimonSaysCustomerAnimEvents()
        );
        StartOn(AddBodyPoint(CharacterBase.BodyPart.HandLeft), toy, new Vector3(0, 0.04f, 0));

        var face = AddBodyPoint(CharacterBase.BodyPart.Face);
        // Raised by whatever leaves her face, where only the glasses are placed. It ends the step
        // that plays Memory_Glasses.
        face._Delegates.OnItemDetached = glassesTaken;
        var glasses = Store.Glasses = PlaceGlasses();
        StartOn(face, glasses, new Vector3(0, -0.005f, 0.225f));
        // The Copy task raises asked, which starts the clock, and a press on any of the toy's
        // buttons cancels it. If 9 seconds pass without one, stalled is raised and brings up the
        // Missed line.
        new SceneObject("Shift_MemoryPatience").Add(
            new ToggleTimer
            {
                _waitTime = PATIENCE,
                _listeners = { timerStartEvent = asked, timerCancelEvent = pressed },
                _timerCompleteDelegate = stalled,
            }
        );

        // Glasses on the player's head don't end the trainer's step, which wants them in the
        // inventory, so this condition brings up the Worn line instead.
        var isWorn = When("Shift_GlassesWorn", Worn(glasses, PlayerHead.GlassesPoint));

        var blinks = Says(
            KeepsDistance(
                new TextTreeData { Name = "Memory_Toy" }
                    .Say("Blinks")
                    .Task("Copy", raises: asked)
                    .Twin("Missed", stalled)
                    .Twin("Forgotten", forgotten)
                    .Twin("Wrong", wrong)
                    .Twin("SameOrder", wrongAgain)
                    .Twin("Two", wonOne)
                    .Gesturing("nod")
                    .Twin("Three", wonTwo)
                    .Gesturing("nod")
            )
        );
        var enough = new TextTreeData { Name = "Memory_Glasses" }
            .Say("Wanted", raises: toyTaken)
            .Task("Take");
        Says(enough.HintsFrom(TriesAt(enough, face.Transform, size: 0.15f).Later));
        var pocket = Store.TrainerSays(
            new TextTreeData { Name = "Memory_Pocket" }
                .Task("Well")
                .Gesturing("explain")
                .Twin("Worn", isWorn)
        );
        var takeOut = Store.TrainerSays(
            new TextTreeData { Name = "Memory_TakeOut" }
                .Say("Same")
                .Gesturing("nod")
        );
        var goodbye = Says(
            new TextTreeData { Name = "Memory_Goodbye" }
                .Say("Pay", raises: LastLine)
                .Gesturing("nod")
        );

        // The first step raises both cues: toyPlaced moves the toy from her hand to the desk and
        // makes the glasses selectable, and started starts the game. It lasts 2 seconds, so the
        // toy blinks before she speaks of it. She then instructs until solved, and asks for the
        // glasses until they leave her face, after which the trainer instructs until they are in
        // the inventory.
        return
        [
            Raise(toyPlaced, started).Lasting(FIRST_BLINK),
            Instruct(customer, blinks, Happened(solved)),
            Animate(customer, "isGlad", true),
            Instruct(customer, enough, Happened(glassesTaken), Light(glasses.InteractiveObject)),
            Instruct(
                Store.Trainer,
                pocket,
                When("Shift_GlassesPocketed", InInventory(glasses.Data)).Once(),
                Light(glasses.InteractiveObject)
            ),
            Talk(Store.Trainer, takeOut),
            Talk(customer, goodbye),
        ];
    }

    static void PlaceRoundLamps(SimonSays game)
    {
        for (var round = 1; round <= ROUNDS; round++)
        {
            var lamp = game.Object.Part($"memory_round_{round}").Get<Renderer>()!;
            lamp.Color = Palette.Ink;
            // Is takes the value of round at once, while the handler captures the variable lamp.
            // As lamp is declared inside the loop, each handler has its own; declared outside, all
            // three would colour the last lamp.
            ChannelRelay.On(game.OnRoundWon).Is(round).Call(() => lamp.Color = Color.Hex("#7DFF6B"));
        }
    }

    static Item PlaceGlasses()
    {
        // Not barred from the pocket as the toy is, because the trainer's step ends only once the
        // glasses are in the inventory.
        var glasses = LooseItems.Place(Storefront.THINGS, "spectacles", locator: null, mass: 0.08f);
        var worn = glasses.Object.Part("spectacles_worn");
        worn.ActiveSelf = false;
        glasses.Object.Add(
            new GlassesAttachReaction { _RegularObjects = [glasses.Object.Part("spectacles_frame")], _WearableObjects = [worn] }
        );
        glasses.Fits(new AttachSettings { _AttachPoint = PlayerHead.GlassesPoint });
        // By the rim, with the temples ahead: they would run through the wrist.
        return glasses.HeldBy(new Vector3(-0.145f, -0.01f, -0.012f), ahead: -Vector3.UnitZ, radius: 0.009f);
    }

    Item PlaceToy(BasicEventData started, BasicEventData pressed, BasicEventData solved)
    {
        var toy = LooseItems.Place(Storefront.THINGS, "memory_toy", locator: null, mass: 0.6f, fitsPocket: false);
        // The game is played while the toy is attached to the desk, so its buttons must stay
        // usable then.
        toy.InteractiveObject._blockChildInteractionWhenAttached = false;
        toy.Fits(new AttachSettings { _AttachPoint = Store.DeskPoint.Data });

        // The model's parts count from 1, so the lamp at index 0 gets memory_button_1 and
        // memory_cap_1.
        var buttons = _lamps
            .Select((lamp, i) => PlaceButton(toy.Object, i + 1, Color.Hex(lamp.Dark), Color.Hex(lamp.Lit), lamp.Pitch, pressed))
            .ToArray();
        toy.Object.Add(new ButtonPanel { Radius = 0.13f });
        // The push buttons are enabled when started arrives, so that presses made before the game
        // don't count.
        toy.Object.Add(
            new SimonSays
            {
                _Buttons = buttons,
                _totalPatternLength = ROUNDS,
                _InteractiveObjectsToEnableAtStart = [.. buttons.Select(static button => button._PushButton)],
                _Listeners = { OnChallengeStart = started },
                _Delegates = { OnChallengeComplete = solved },
            }
        );
        toy.Object.Add(new SimpleAudioEventTrigger { _sfxGroupName = "SimonSays_Solved", _event = solved });
        return toy;
    }

    /// <summary>
    /// The socket stays put and carries the button, the light and the game's part, while the cap
    /// moves and changes colour. Pitches are ratios to the first lamp's: 1.26 is 2^(4/12), four
    /// semitones up, 1.498 is seven and 1.682 is nine.
    /// </summary>
    static SimonSaysButton PlaceButton(SceneObject toy, int number, Color dark, Color lit, float pitch, BasicEventData pressed)
    {
        var (socket, cap) = (toy.Part($"memory_button_{number}"), toy.Part($"memory_cap_{number}"));
        var lens = cap.Get<Renderer>()!;
        // Dim while pushes don't count.
        var dim = Color.Lerp(dark, Color.BLACK, 0.6f);
        // Set once by hand, because the handler below recolours the lens only when the button
        // reports an update. Mixing 0.6 of black leaves 40% of the dark colour.
        lens.Color = dim;
        socket.Add(new Body { IsKinematic = true });
        var button = socket.Add(
            new PushButton
            {
                _ButtonMoveParams = new()
                {
                    MovableParent = cap.Transform,
                    localMoveAmount = new Vector3(0, -0.018f, 0),
                    moveTime = 0.07f,
                    easeType = Ease.OutQuad,
                    stayCompressedUntilAvailableAgain = true,
                },
                _TouchOverrideLocation = cap.Transform,
                _distanceToActivate = 0.06f,
                _EventDelegates = { OnActivate = pressed },
            }
        );
        ChannelRelay.On(button.OnCanBeSelectedUpdated).Call(() => lens.Color = button.CanBeSelected() ? dark : dim);
        var glow = new SceneObject("glow", socket.Transform);
        glow.Transform.LocalPosition = new Vector3(0, 0.12f, 0);
        var light = new Light
        {
            Color = lit,
            Intensity = 1.2f,
            Range = 1,
        };
        return socket.Add(
            new SimonSaysButton
            {
                _PushButton = button,
                _beepPitch = pitch,
                _Light = new(glow.Add(light)),
                _TriggeredObject = AddFlash(),
            }
        );

        // The flash has its own colour, apart from the lens's dark or dim one. It reaches lit in
        // 0.6 seconds and returns by lowering only the alpha, so it fades without passing through
        // another hue.
        InstancedColorTriggeredObject AddFlash() =>
            cap.Add(
                new InstancedColorTriggeredObject
                {
                    _Renderers = [lens],
                    _ForwardTween =
                    {
                        _Color = lit,
                        _changeTime = 0.6f,
                        _easeType = Ease.OutExpo,
                    },
                    _ReverseTween = { _Color = lit.WithAlpha(0), _changeTime = 0.2f },
                }
            );
    }
}
