/// <summary>
/// The Annex's own controls in the cabin. A crank, and once the guard has broken it a gear, turn a model of the bathroom; the button of
/// floor 2 then turns the bathroom itself. Behind the player stands the creatures' chute.
/// </summary>
internal sealed class AnnexCabin(SceneObject cabin) : SceneBuilder
{
    const float HATCH_SWING = 150; // degrees
    const float LID_SWING = 168; // degrees
    const float FULL_TURN = 360;

    [SoundName]
    const string NOTCH_SOUND = "Elevator_Crank_Click";

    // Degrees of the model, by crank or by gear.
    readonly TwoFloatEventData _modelTurned = Channel<TwoFloatEventData>("Annex_ModelTurned");

    // A creature has gone down the chute.
    readonly BasicEventData _posted = Channel("Annex_Posted");
    readonly Model _model = Model.Load("annex/cabin");
    SceneObject _fittings = null!;

    public override void Build()
    {
        _fittings = _model.Place("fittings", cabin.Transform);
        LocalisedText.Place(cabin.Part("hatch_text").Transform, "Annex_PlanA", Palette.Ink, size: 0.05f, maxWidth: 0.39f);
        PlaceModel();
        PlaceCrank();
        PlaceGear();
        PointOutPlanA();
        CabinChute.Place(_fittings, _posted);
        OvertimeGoals.Night.Place(_posted);
        PlaceLease();
        PlaceCards(Creatures.Gem, Creatures.Kite, Creatures.Eon, Creatures.Icky, Creatures.Jammies);
        // From outside, the open doors show a strip of them.
        foreach (var part in _fittings.GetAllInChildren<MeshRenderer>(includeInactive: true))
            part.MinApparentDetail = 0.005f;
    }

    TextHintController Operator => cabin.GetInChildren<TextHintController>()!;

    Transform Locator(string name) => _fittings.Part(name).Transform;

    /// <summary>Places the model of the bathroom, and lets the button of that floor obey it.</summary>
    void PlaceModel()
    {
        var bathroom = Bathroom.FloorData;
        var model = _model.Place("bathroom_model", Locator("model_place"));
        // The operator talks about it, and would put the bubble there.
        model.Add(new KeepClear());
        model.Add(
            new RotatorConnectedObject
            {
                _TrackedObjectMovementData = Controls.DialRotation,
                _ConnectedData = new() { _axis = MovementData.MovementAxis.NegZ },
                _Listeners = { OnTrackedObjectMove = _modelTurned },
            }
        );

        var button = cabin.GetAllInChildren<ElevatorButton>().Single(button => button._FloorData == bathroom);
        button.Object.Add(
            new FloorRotatorButtonListener
            {
                _PushButton = button,
                _FloorToRotateData = bathroom,
                _settleEventData = AnnexChannels.OrientationChosen,
                _RotationSettings =
                [
                    .. Enum.GetValues<Bathroom.Deck>()
                        .Select(static deck => new FloorRotatorButtonListener.RotationSettings([(int)deck], (int)deck)),
                ],
            }
        );
        Place(
            "Reminder",
            _fittings.Transform,
            new RideReminder
            {
                _Lamps =
                [
                    .. ((string[])["model_lamp", "button_lamp"]).Select(name => _model.Place("line_lamp", Locator(name)).Get<Renderer>()!),
                ],
                _Advise = Operator.PlaceRemark("Annex_RideToTurn"),
                _OnOrientationChosen = AnnexChannels.OrientationChosen,
                _OnOrientationChanged = AnnexChannels.Orientation,
                _OnModelTurned = _modelTurned,
            }
        );
    }

    void PlaceCrank()
    {
        var (hatchMoved, hatchSettled) = (Channel<TwoFloatEventData>("Annex_HatchMoved"), Channel<IntEventData>("Annex_HatchSettled"));
        var (cranked, crankSettled) = (Channel<TwoFloatEventData>("Annex_Cranked"), Channel<IntEventData>("Annex_CrankSettled"));
        var inserted = Channel("Annex_CrankInserted");

        var door = _model.Place("hatch_door", Locator("hatch_hinge"));
        var hatch = Controls.Configure(
            door,
            new AnchoredLever
            {
                _Movement = new()
                {
                    _axis = MovementData.MovementAxis.Y,
                    _hasLimits = true,
                    _Limits = new(-HATCH_SWING, 0),
                },
                _StartOffset = new(true, false, 0),
                _StartOffsetOverrides = [new(Levels.AnnexOvertime, new(true, false, -HATCH_SWING))],
                _clickTerm = "Desk_Pull",
                startCanBeSelected = !Shifts.IsOvertime,
                // Open, shut, and ajar: a short pull would seem to be ignored. Shut comes second, as the slot expects.
                _SettleOptions = Controls.SettleAt(speed: 320, Ease.InQuad, -HATCH_SWING, 0, -30, -60, -90, -120),
                _Delegates = { OnMove = hatchMoved, OnSettle = hatchSettled },
            }
        );
        SaveObject.Persist(door, "Annex_CrankHatch", new SavableAnchoredObject { _AnchoredObject = hatch });

        // The crank that turns waits in the slot, unseen until the loose one is put there.
        var axle = _model.Place("crank_socket", Locator("crank_place")).Part("crank_axle").Transform;
        var mount = Place("Crank", axle);
        var handle = Model.Load("common/controls").Place("crank_handle", mount.Transform);
        var lever = Controls.Configure(
            handle,
            new AnchoredLever
            {
                _Movement = Controls.DialRotation,
                _SettleOptions = Controls.SettleAt(speed: 400, Ease.OutQuad, -FULL_TURN, 0, FULL_TURN),
                _Delegates = { OnMove = cranked, OnSettle = crankSettled },
            }
        );
        handle.Add(new HandleView(Locator("model_place")));
        handle.Get<HapticClick>()!._clickSound = NOTCH_SOUND;
        var crank = new ElevatorCrank
        {
            _CrankInteractiveObject = lever,
            _WholeCrankPieces = [handle],
            _BrokenCrankPieces = [_model.Place("crank_stump", mount.Transform), PlaceTape()],
            _initialStateOverrides = [new(Levels.AnnexOvertime, (int)ElevatorCrank.State.Broken)],
            _Listeners = { OnElevatorStolen = AnnexChannels.ElevatorStolen },
        };
        mount.Add(crank).Saved("Annex_Crank");
        var rotation = mount.Add(
            new RotationDataInterface
            {
                settleLocations = [0, 90, 180, 270],
                _Listeners = { OnSourceChange = cranked, OnSourceSettle = crankSettled },
                _Delegates = { OnChange = _modelTurned, OnSettle = AnnexChannels.OrientationChosen },
            }
        );

        var seat = Place("Crank's place", axle);
        var ring = Model.Load("common/controls").Place("attach_ring", Locator("crank_ring")).OnlyByDay();
        var slot = AttachRing.Place(seat.Transform, AnnexItems.CrankSlot.Name, ring.Transform, radius: 0.13f);
        (slot._mustBeActivated, slot._Delegates.OnFinalItemAttached) = (true, inserted);
        slot.Object.Add(
            new ElevatorCrankSlot
            {
                _AttachPoint = slot,
                _ElevatorCrank = crank,
                _Listeners = { OnCrankDoorSettle = hatchSettled, OnCrankDoorMove = hatchMoved },
            }
        );
        door.Add(new ElevatorCrankSlotCover { _AnchoredObject = hatch, _CrankAttachPointData = AnnexItems.CrankSlot });

        // The slot only shows the crank, and must not ask for another. The crank's saved state must be whole, too, for the next visit.
        ChannelRelay.On(inserted).UnlessRestoring().Call(() => crank.SetBroken(false));
        ChannelRelay.On(AnnexChannels.CrankFitted).Call(() => (slot.Enabled, ring.ActiveSelf) = (false, false));
        ChannelRelay
            .On(AnnexChannels.ElevatorStolen)
            .Call(rotation.ResetRotation)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Elevator_Crank_Crash", mount.Transform));
        AnnexGoals.Crank.CompletedBy(Flag.Place(AnnexChannels.CrankFitted, when: inserted));
        ReachAnswer.PlaceAt(slot, size: 0.13f);
    }

    /// <summary>
    /// The hatch lies outside the view of the doors. So the operator names it to a player who
    /// comes back from reaching up the bathroom's walls, and tells why the bathroom has turned back once the guard has broken the crank.
    /// </summary>
    void PointOutPlanA()
    {
        TellOnReturn("Annex_UpTheWalls", after: AnnexChannels.WallTried, unless: AnnexChannels.CrankFitted);
        TellOnReturn("Annex_PlanABroke", after: AnnexChannels.ElevatorStolen, unless: AnnexChannels.GearFitted);
    }

    /// <summary>Has the operator remark on what has happened elsewhere as soon as the player is back in the cabin.</summary>
    void TellOnReturn(string remark, BasicEventData after, BasicEventData unless)
    {
        var (isOver, isDue, advise) = (Happened(unless), false, Operator.PlaceRemark(remark));
        ChannelRelay.On(after).Call(() => isDue = true).OnlyByDay();
        ChannelRelay
            .On(When($"{remark}_InCabin", PlayerAt(FloorBuilder.CabinPoint)).OnConditionsUpdated)
            .Is(true)
            .Unless(isOver)
            .Where(_ => isDue)
            .After(0.8f)
            .Call(() =>
            {
                isDue = false;
                advise();
            });
    }

    /// <summary>Tapes the hatch off once there is nothing left in it to turn.</summary>
    SceneObject PlaceTape()
    {
        var tape = _model.Place("out_of_order", Locator("out_of_order_place"));
        LocalisedText.Place(tape.Part("out_of_order_text").Transform, "Annex_OutOfOrder", Palette.Ink, size: 0.036f, maxWidth: 0.235f);
        return tape;
    }

    /// <summary>Places the axle behind the lid PLAN B, and the gear that turns there once it is found.</summary>
    void PlaceGear()
    {
        var fitted = Channel("Annex_GearInserted");
        var lid = _model.Place("plan_b_lid", Locator("lid_hinge"));
        LocalisedText.Place(lid.Part("plan_b_text").Transform, "Annex_PlanB", Palette.Ink, size: 0.052f, maxWidth: 0.165f);
        lid.Add(
            new RotatorTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegX, LID_SWING),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.9f,
                    _easeType = Ease.OutBounce,
                    _triggerSound = "Annex_PlanB_Open",
                },
                _Listeners = { PlayForward = AnnexChannels.PlanB },
            }
        );
        var (isOpen, middle) = (Happened(AnnexChannels.PlanB), lid.Part("plan_b_text").Transform);
        ReachAnswer
            .Place("Annex_PlanBTried", middle, size: 0.14f, "Annex_PlanBShut", _ => !isOpen.AllConditionsMet)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Bathroom_Lock_Rattle", middle));

        // It turns on and on, either way.
        var (axle, settled) = (Locator("axle"), Channel<IntEventData>("Annex_GearSettled"));
        float[] quarters = [0, 90, 180, 270, 360, -90, -180, -270, -360];
        var gear = Controls.Configure(
            Model.Load("bathroom/things").Place("elevator_gear", axle),
            new AnchoredSpinner
            {
                _Data = AnnexItems.AnchoredGear,
                _Movement = new() { _axis = MovementData.MovementAxis.Z },
                _SettleOptions = Controls.SettleAt(speed: 220, Ease.OutQuad, quarters),
                _Delegates = { OnMove = _modelTurned, OnSettle = settled },
            }
        );
        ChannelRelay.On(settled).Call(index => AnnexChannels.OrientationChosen.Invoke(((int)quarters[index] + 360) / 90 % 4));
        gear.Object.Name = "fitted_gear";
        gear.Object.Add(new HandleView(Locator("model_place")));
        gear.Object.Add(new StartDisabled { _WhenToDisable = StartDisabled.StartupTime.BeforeFirstFrame });
        gear.Object.Get<HapticClick>()!._clickSound = NOTCH_SOUND;

        var slot = AttachRing.Place(
            axle,
            AnnexItems.GearSlot.Name,
            Model.Load("common/controls").Place("attach_ring", Locator("axle_ring")).Transform,
            radius: 0.12f
        );
        (slot._mustBeActivated, slot._Delegates.OnItemAttached) = (true, fitted);
        ChannelRelay.On(AnnexChannels.PlanB).Unless(Happened(AnnexChannels.GearFitted)).Call(slot.Activate);
        // The slot only shows the gear, and must not ask for another.
        ChannelRelay.On(AnnexChannels.GearFitted).Call(() => gear.Object.ActiveSelf = true).Call(slot.Deactivate);

        ReachAnswer.PlaceAt(slot, size: 0.13f);

        Flag.Place(AnnexChannels.PlanB, when: AnnexChannels.ElevatorStolen, Levels.AnnexOvertime);
        AnnexGoals.Gear.CompletedBy(Flag.Place(AnnexChannels.GearFitted, when: fitted, Levels.AnnexOvertime));
    }

    /// <summary>By day a notice on the wall tells what the Annex is, and how many creatures live there.</summary>
    void PlaceLease()
    {
        var lease = _model.Place("lease", Locator("lease_place")).OnlyByDay();
        LocalisedText.Place(lease.Part("lease_title").Transform, "Annex_Lease_Title", Color.Hex("#B9475C"), size: 0.075f, maxWidth: 0.4f);
        LocalisedText.Place(lease.Part("lease_text").Transform, "Annex_Lease_Text", Palette.Ink, size: 0.048f, maxWidth: 0.4f);
        LocalisedText.Place(lease.Part("lease_pets").Transform, "Annex_Lease_Pets", Palette.Ink, size: 0.04f, maxWidth: 0.24f);
    }

    /// <summary>In overtime the hints hang on the wall: one card for each creature that missed the pick-up.</summary>
    void PlaceCards(params ReadOnlySpan<ZedAveveData> missing)
    {
        _model.Place("lamplight", _fittings.Transform).OnlyInOvertime();
        for (var i = 0; i < missing.Length; i++)
            PlaceCard(missing[i], Locator($"card_place_{i}"));
    }

    /// <summary>The card's title and hint give way to FOUND once the creature has been posted.</summary>
    void PlaceCard(ZedAveveData creature, Transform pin)
    {
        var card = _model.Place($"card_{creature.Name}", pin).OnlyInOvertime();
        CreaturePrint.Place(creature, card.Part($"picture_{creature.Name}").Transform, scale: 0.69f);
        var (top, bottom) = (card.Part($"title_{creature.Name}").Transform, card.Part($"hint_{creature.Name}").Transform);
        var title = LocalisedText.Place(top, "Annex_Missing", Color.Hex("#B9475C"), size: 0.036f, maxWidth: 0.22f).Object;
        var hint = LocalisedText.Place(bottom, $"Annex_Missing_{creature.Name}", Palette.Ink, size: 0.03f, maxWidth: 0.245f).Object;
        var stamp = LocalisedText.Place(bottom, "Annex_Found", Color.Hex("#3E8E6E"), size: 0.065f, maxWidth: 0.245f).Object;
        stamp.Transform.LocalEuler = new Vector3(0, 0, 8);
        ChannelRelay.On(LevelRestorer.Restored).Call(Refresh);
        ChannelRelay.On(_posted).Call(Refresh);

        void Refresh()
        {
            var isFound = creature.IsCollected;
            title.ActiveSelf = !isFound;
            hint.ActiveSelf = !isFound;
            stamp.ActiveSelf = isFound;
        }
    }
}
