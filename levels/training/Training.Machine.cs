/*
 * Builds the puzzle as a chain of event channels. Attached parts and the settled dial raise one
 * bool channel each, the three together raise isReady, and isReady with a moved lever raises
 * started, which OpenDomeResult listens to. It reports back on isOpen, and taking the trophy
 * raises trophyTaken, which completes the last goal. PlaceMachine creates the channels and the
 * model first, since the helper methods look up their parts in _machine. The loose lamp and gear
 * must already be in the scene by then.
 */
using Vorlix.InteractionSystem;
using static NamedAssets;
using static Script;

/// <summary>
/// The practice machine puzzle: attach the lamp and the gear, turn up the dial and pull the lever. Then the glass dome over the
/// trophy opens.
/// </summary>
internal sealed partial class Training
{
    /// <summary>
    /// Set by PlaceMachine before it calls a helper; PlaceStep, PlaceAttachPoint and the dial,
    /// lever and trophy methods all read it.
    /// </summary>
    SceneObject _machine = null!;

    /// <summary>Raised when the lever is pulled before the machine is ready.</summary>
    static BasicEventData MachineMisfired => Channel("Machine_Coughs");

    MacGuffin PlaceMachine()
    {
        var dialSettled = Channel<IntEventData>("Machine_DialRests");
        var leverMoved = Channel<TwoFloatEventData>("Machine_LeverMoves");
        var hasLamp = Channel<BoolEventData>("Machine_HasLamp");
        var hasGear = Channel<BoolEventData>("Machine_HasGear");
        var isTurnedUp = Channel<BoolEventData>("Machine_IsTurnedUp");
        var isReady = Channel<BoolEventData>("Machine_IsReady");
        var started = Channel("Machine_Starts");
        var isOpen = Channel<BoolEventData>("Machine_IsOpen");
        var trophyTaken = Channel("Machine_TrophyTaken");

        _machine = Model.Load("training/training_things").Place("machine", Locator("thing_machine"));
        var socket = PlaceAttachPoint("LampSocket", "machine_lamp", "lamp_pear", TrainingGoals.Lamp, new PlugAttachReaction { Turns = 1, Seconds = 0.4f });
        var pin = PlaceAttachPoint("GearPin", "machine_gear", "gear", TrainingGoals.Gear, new PlugAttachReaction());
        var dial = PlaceMachineDial(onSettle: dialSettled);
        PlaceMachineLever(onMove: leverMoved);
        var trophy = PlaceTrophy(onTaken: trophyTaken);
        // Needs the trophy to be placed already, because it takes the VXPhysicsInteractiveObject
        // that PlaceTrophy added with selection turned off.
        var glass = new OpenDomeResult { Trophy = trophy.Object.Get<VXPhysicsInteractiveObject>()!, OnIsOpen = isOpen, _Listeners = { OnOpen = started } };
        SaveObject.Persist(_machine.Part("machine_dome").Add(glass).Object, "PracticeMachine_Glass", new SavableStateMachine());

        When("Has it a lamp?", Attached(socket)).Raises(hasLamp);
        When("Has it a gear?", Attached(pin)).Raises(hasGear);
        // Index 1 is the second entry of _locations in PlaceMachineDial, the upper limit.
        // Reordering that list would change which end counts as turned up.
        When("Is it turned up?", new AnchoredObjectSettleCondition { _settleIndices = [1], _Listeners = { OnObjectSettle = dialSettled } }).Raises(isTurnedUp);
        When("Is it ready?", IsTrue(hasLamp), IsTrue(hasGear), IsTrue(isTurnedUp)).Raises(isReady);
        // Listens to the lever's movement and not to its settling, because the lever has a single
        // resting place. The threshold is the one MachineFeedback defines, and that component gets
        // the same isReady and leverMoved channels for its misfires, so change the two together.
        When("Is it started?",
            IsTrue(isReady),
            new AnchoredObjectMoveCondition { _targetValueIsNormalized = true, _targetMoveValue = MachineFeedback.LEVER_THRESHOLD, _Listeners = { OnObjectMove = leverMoved } })
            .Once().Raises(started);

        // The four chimes form a chord.
        PlaceStep(1, "Training_Lamp", TrainingGoals.Lamp, hasLamp, pitch: 0.75f);
        // Pitch 1 is the root: 1.26 is about a major third above it, 1.5 a fifth above it, and
        // 0.75 that same fifth an octave lower.
        PlaceStep(2, "Training_Gear", TrainingGoals.Gear, hasGear, pitch: 1);
        PlaceStep(3, "Training_Turn", TrainingGoals.Dial, isTurnedUp, pitch: 1.26f);
        // Completed by isOpen, which comes from the dome, so pulling the lever too early does not
        // finish this step.
        PlaceStep(4, "Training_Pull", TrainingGoals.Lever, isOpen, pitch: 1.5f);
        Place("Goal", new GoalCompleter { _goalData = TrainingGoals.Trophy, _completionEvent = trophyTaken });

        _machine.Add(new MachineFeedback
        {
            GearPin = pin,
            LampSocket = socket,
            Dial = dial,
            Chimney = _machine.Part("machine_chimney").Transform,
            _Listeners = { OnReady = isReady, OnLeverMove = leverMoved },
            _Delegates = { OnMisfire = MachineMisfired },
        });
        return trophy;
    }

    /// <summary>Places one step's indicator light, goal completer and label.</summary>
    void PlaceStep(int number, string term, GoalData goal, BoolEventData isDone, float pitch)
    {
        // The number picks both machine_light_ and machine_text_ parts, so a new step needs both
        // nodes in the model. The light also hears misfires, whichever step is missing.
        var light = _machine.Part($"machine_light_{number}");
        light.Add(new StepLight { Pitch = pitch, _Listeners = { OnDone = isDone, OnMisfire = MachineMisfired } });
        light.Add(new GoalCompleter { _goalData = goal, _completionToggleEvent = isDone });
        PlaceText(_machine.Part($"machine_text_{number}").Transform, term, 0.034f);
    }

    /// <summary>Places an attach point on the machine, and makes one prop attach to it permanently.</summary>
    ItemAttachPoint PlaceAttachPoint(string kind, string node, string propName, GoalData goal, AttachReactionBase reaction)
    {
        var attachPoint = AttachRing.Place(_machine.Part($"{node}_place").Transform, kind, _machine.Part($"{node}_ring").Transform, radius: 0.15f);
        // The axle spins all the time, so it needs a kinematic body: static colliders are not meant to move.
        attachPoint._OptionalAttachLocation = Place("Axle", attachPoint.Transform, new Body { IsKinematic = true }).Transform;

        // Looks the prop up by its name in the scene, so PlaceProps has to run before
        // PlaceMachine; without the prop the next line would fail on null.
        var part = Scenes.FindObject(propName)!;
        part.Add(reaction);
        // Lists this one attach point as the prop's sole target. The kind, such as "LampSocket",
        // names the asset here and is also part of the save key below.
        part.Add(new AttachableItem
        {
            _ItemAttachData = Asset(new ItemAttachData { Name = kind, _attachSettings = [new AttachSettings { _AttachPoint = attachPoint.Data, _finalAttachPoint = true }] }),
            // The pin's collider keeps the part from coming any closer.
            _overrideMinDistForAutoAttach = true,
            _minDistForAutoAttach = 0.06f,
        });
        // Gives the part its SaveObject. RegisterPropsForSaving skips props that have one, so it
        // must run after this, or the part would be registered there first.
        SaveObject.Persist(part, $"PracticeMachine_{kind}", new SavableAttachable());
        attachPoint.Object.Add(new MissingPartHint { Part = part, Goal = goal });
        return attachPoint;
    }

    /// <summary>
    /// The two resting places are fractions of the limits: 0 gives -60 degrees and 1 gives -60 + 1
    /// * 120 = 60. The settled index goes out on onSettle.
    /// </summary>
    AnchoredSpinner PlaceMachineDial(IntEventData onSettle)
    {
        var dial = Controls.Configure(_machine.Part("machine_dial"), new AnchoredSpinner
        {
            _Movement = Asset(new MovementData { Name = "Machine_Dial", _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-60, 60) }),
            _StartOffset = new(true, true, 0),
            _SettleOptions = new() { _useSettle = true, _speed = 240, _locationsArePercentageOfLimits = true, _locations = [0, 1] },
            _Delegates = { OnSettle = onSettle },
        });
        SaveObject.Persist(dial.Object, "PracticeMachine_Dial", new SavableAnchoredObject());
        return dial;
    }

    /// <summary>
    /// The one resting place, 0, is the lower limit of -28 degrees, so a released lever settles
    /// back there instead of staying pulled.
    /// </summary>
    void PlaceMachineLever(TwoFloatEventData onMove) => Controls.Configure(_machine.Part("machine_lever"), new AnchoredLever
    {
        _Movement = Asset(new MovementData { Name = "Machine_Lever", _axis = MovementData.MovementAxis.NegX, _hasLimits = true, _Limits = new(-28, 30) }),
        _StartOffset = new(true, true, 0),
        _SettleOptions = new() { _useSettle = true, _speed = 200, _easeType = Ease.InQuad, _locationsArePercentageOfLimits = true, _locations = [0] },
        _Delegates = { OnMove = onMove },
    });

    MacGuffin PlaceTrophy(BasicEventData onTaken)
    {
        var key = Model.Load("training/training_things").Place("trophy_key", _machine.Part("machine_trophy_place").Transform);
        // Placed under the machine part only to find its spot, then detached, so the key is no
        // longer a child of the machine.
        key.Transform.SetParent(null);
        // Kinematic and unselectable until the dome opens, so the key can't be knocked over or grabbed through the glass.
        key.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f, IsKinematic = true });
        key.Add(new LooseObjectSFX());
        key.SetLayer(GameLayers.INTERACTABLE);
        key.Add(new VXPhysicsInteractiveObject { startCanBeSelected = false });
        var trophy = Trophies.Make(key, Levels.Hub);
        // Links collecting the trophy to the GoalCompleter that PlaceMachine sets up for
        // TrainingGoals.Trophy.
        trophy._OnCollectedDelegate = onTaken;
        key.Add(new SavableItem());
        return trophy;
    }
}
