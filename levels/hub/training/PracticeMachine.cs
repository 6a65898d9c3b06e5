/*
 * Builds the machine out of one model's parts and wires them together by event channels. The
 * dial's settling and the two attach points feed a first checker, which raises isReady; that and
 * the lever's movement feed a second, which raises opens; the glass then swings up and frees the
 * trophy. MachineWorks listens to isReady and the lever as well, for the steam and the cough. The
 * order in Place matters: attach points come before the parts that fit them, and the trophy before
 * the glass that needs it.
 */
using Vorlix.InteractionSystem;
using static NamedAssets;

/// <summary>
/// The machine on the counter. It wants a gear on its pin and a lamp in its socket; then its dial is turned up and its lever pulled,
/// and the glass opens over the trophy.
/// </summary>
internal static class PracticeMachine
{
    // Degrees.
    const float DIAL_MARK = 60;
    /// <summary>
    /// In degrees, while MachineWorks.LEVER_DOWN is a share of the way. The lever has 48 degrees to
    /// go, so a share of 0.85 is reached at -10 + 0.85 * 48 = 30.8.
    /// </summary>
    const float LEVER_UP = -10, LEVER_DOWN = 38;

    static MovementData DialTurn => Asset(new MovementData
    {
        Name = "PracticeMachine_Dial",
        _axis = MovementData.MovementAxis.Y,
        _hasLimits = true,
        _Limits = new(-DIAL_MARK, DIAL_MARK),
    });

    static MovementData LeverSwing => Asset(new MovementData { Name = "PracticeMachine_Lever", _axis = MovementData.MovementAxis.NegX, _hasLimits = true, _Limits = new(LEVER_UP, LEVER_DOWN) });

    /// <param name="gear">What fits on the pin.</param>
    /// <param name="lamp">What fits into the socket.</param>
    public static void Place(Transform spot, SceneObject gear, SceneObject lamp)
    {
        var dialRests = Channel<IntEventData>("PracticeMachine_DialRests");
        var leverMoves = Channel<TwoFloatEventData>("PracticeMachine_LeverMoves");
        var isReady = Channel<BoolEventData>("PracticeMachine_IsReady");
        var opens = Channel("PracticeMachine_Opens");
        var isOpen = Channel("PracticeMachine_IsOpen");

        var machine = Model.Load("training_things").Place("machine", spot);
        var pin = AttachRing.Place(Part("machine_gear_place"), "GearPin", Part("machine_gear_ring"), reach: 0.15f);
        var socket = AttachRing.Place(Part("machine_lamp_place"), "LampSocket", Part("machine_lamp_ring"), reach: 0.15f);
        // With a body of its own it can turn all day: what stands fast in the world is made to stay there.
        var axle = new SceneObject("Axle", pin.Transform);
        axle.Add(new Body { IsKinematic = true });
        pin._OptionalAttachLocation = axle.Transform;
        MakePart(gear, "Gear", pin, new PlugAttachReaction());
        MakePart(lamp, "Lamp", socket, new PlugAttachReaction { Turns = 1, Seconds = 0.4f });
        MachineWorks.Shine(lamp, 0);

        // The dial settles at shares of its limits: 0, 0.5 and 1 are -60, 0 and 60 degrees. Their
        // order matters, since the first checker below picks one by its index.
        var dial = Controls.Fit(Part("machine_dial").Object, new AnchoredSpinner
        {
            _Movement = DialTurn,
            _StartOffset = new(true, true, 0),
            _SettleOptions = new() { _useSettle = true, _speed = 240, _locationsArePercentageOfLimits = true, _locations = [0, 0.5f, 1] },
            _Delegates = { OnSettle = dialRests },
        });
        // With 0 as its one resting place the lever swings back up to -10 degrees, so it can be
        // pulled again after a cough.
        Controls.Fit(Part("machine_lever").Object, new AnchoredLever
        {
            _Movement = LeverSwing,
            _StartOffset = new(true, true, 0),
            _SettleOptions = new() { _useSettle = true, _speed = 200, _easeType = Ease.InQuad, _locationsArePercentageOfLimits = true, _locations = [0] },
            _Delegates = { OnMove = leverMoves },
        });

        // Index 2 is the dial's last place, fully up. The result goes out as a bool, so it can
        // also be taken back, as when the gear is pulled off.
        GameScene.PlaceChecker("Is it ready?", new ConditionChecker { _Delegates = { OnConditionsUpdated = isReady } },
            new AttachPointCondition { _AttachPoint = pin, _anyItemAcceptible = true },
            new AttachPointCondition { _AttachPoint = socket, _anyItemAcceptible = true },
            new AnchoredObjectSettleCondition { _settleIndices = [2], _Listeners = { OnObjectSettle = dialRests } });
        // The 0.85 has to equal MachineWorks.LEVER_DOWN, or the steam would puff at another point
        // of the pull than the one that opens the glass.
        GameScene.PlaceChecker("Is it started?", new ConditionChecker { _completable = true, _Delegates = { OnConditionsMet = opens } },
            new GenericCondition { _Listeners = { OnConditionStatusChanged = isReady } },
            new AnchoredObjectMoveCondition { _targetValueIsNormalized = true, _targetMoveValue = 0.85f, _Listeners = { OnObjectMove = leverMoves } });

        var trophy = PlaceTrophy(Part("machine_trophy_place"));
        var glass = Part("machine_dome").Object;
        glass.Add(new GlassOpens { Trophy = trophy, _Listeners = { OnOpen = opens }, _Delegates = { OnPuzzleComplete = isOpen } });
        machine.Add(new MachineWorks { Pin = pin, Socket = socket, Dial = dial, _Listeners = { OnReady = isReady, OnLeverMove = leverMoves } });

        SaveObject.Keep(gear, "PracticeMachine_Gear", new SavableAttachable());
        SaveObject.Keep(lamp, "PracticeMachine_Lamp", new SavableAttachable());
        SaveObject.Keep(dial.Object, "PracticeMachine_Dial", new SavableAnchoredObject());
        SaveObject.Keep(glass, "PracticeMachine_Glass", new SavableStateMachine());

        Transform Part(string name) => machine.Part(name).Transform;
    }

    /// <summary>
    /// The part's data names one attach point only, so the gear is not meant for the socket, nor
    /// the lamp for the pin.
    /// </summary>
    static void MakePart(SceneObject thing, string kind, ItemAttachPoint place, AttachReactionBase reaction)
    {
        thing.Add(reaction);
        thing.Add(new AttachableItem
        {
            _ItemAttachData = Asset(new ItemAttachData { Name = kind, _attachSettings = [new AttachSettings { _AttachPoint = place.Data }] }),
            // The pin stands in the way of coming any nearer.
            _overrideMinDistForAutoAttach = true,
            _minDistForAutoAttach = 0.06f,
        });
    }

    static VXPhysicsInteractiveObject PlaceTrophy(Transform stage)
    {
        var trophy = Model.Load("training_things").Place("trophy_key", stage);
        // The stage only gives it its place. Loose from the machine, it goes where its body and
        // the hand take it.
        trophy.Transform.SetParent(null);
        trophy.Add(new Body { Mass = 0.3f, AngularDrag = 0.6f });
        trophy.Add(new Clatter());
        trophy.SetLayer(GameLayers.INTERACTABLE);
        // Nobody takes it through the glass.
        var hold = trophy.Add(new VXPhysicsInteractiveObject { startCanBeSelected = false });
        Trophies.Make(trophy, Levels.Hub);
        trophy.Add(new SavableItem());
        return hold;
    }
}
