using Vorlix;
using Vorlix.Audio;
using static NamedAssets;
using static Script;

// The wall of comb, and the construction bee that fills it from a lift.
internal sealed partial class Hive
{
    const string WORKS = "bee-hive/works";
    const int EMPTY_CELLS = 3;

    // Metres. The lift runs along the comb, and the first row of cells is level with the bee's mouth when it is all the way down.
    const float RAIL_X = -3.8f, COMB_Z = 6.5f, COLUMN_SPACING = 0.75f, LOWEST_SEAT = 0.56f, LIFT_HEIGHT = 1.78f;

    static VXInstanceIDData CombID => Asset<VXInstanceIDData>("Hive_Comb");
    static VXInstanceIDData LiftID => Asset<VXInstanceIDData>("Hive_Lift");

    ConstructionBeeCharacter _bee = null!;
    MechanicalScaffolding _lift = null!;
    Transform _seat = null!;
    ItemAttachPoint _slot = null!;
    AnchoredLever[] _levers = [];
    SceneObject _lunchbox = null!;

    void PlaceWorks()
    {
        PlaceComb();
        PlaceConstructionBee();
        var console = Model.Load(WORKS).Place("console", Root);
        console.Transform.SetLocalPose(new Vector3(-2.5f, 0, COMB_Z), Rotations.Euler(0, -90, 0));
        PlaceLift();
        PlaceConsole(console);
        PlaceLunchbox(console.Part("lunchbox"));
        PlaceRemarks();
        PlaceKeeper();
        PlaceLamp();
        Place("Drone", Root, new AmbianceSource { _audioClipName = "BeeHive_Ambience_Loop", _activePoints = [.. TeleportPoints, CabinPoint] });
    }

    /// <summary>A jar of honey that glows beside the comb.</summary>
    void PlaceLamp()
    {
        var jar = Model.Load(WORKS).Place("honey_lamp", Root);
        jar.Transform.SetLocalPose(new Vector3(-4.05f, 4.45f, COMB_Z + 2.55f), Rotations.Euler(0, -90, 0));
        Place("Light", jar.Transform, new Light { Color = Color.Hex("#FFC060"), Intensity = 0.55f, Range = 5 }).Transform.LocalPosition = new Vector3(0, -0.5f, -0.5f);
    }

    // ---- the comb and its bee

    void PlaceComb()
    {
        var frame = Locator("frame").Object;
        var honey = Locator("honey").Object;
        var cells = frame.Transform.Children.Where(static child => child.Object.Name.StartsWith("cell_", StringComparison.Ordinal)).ToList();
        frame.Add(new VXInstanceID { _Data = CombID });
        frame.Add(new HoneycombWall
        {
            _PotentialEmptyHexes = [.. cells.Select(cell => cell.Object.Add(new HoneycombHex { _Renderer = Model.Load(RoomModel).Place("honey", cell).Get<MeshRenderer>()! }))],
            _maxEmptyHexesCount = EMPTY_CELLS,
            _Delegates = { OnWallFilled = WorksChannels.CombFilled },
        });
        // Only the copies in the cells are needed.
        honey.Destroy();
        ChannelRelay.On(WorksChannels.CombFilled).Call(() => VXAudioManager.PlaySound3DAtTransform("Hive_Comb_Full", frame.Transform));
    }

    void PlaceConstructionBee()
    {
        var bee = _bee = new ConstructionBeeCharacter
        {
            _ScaffoldingIDData = LiftID,
            _HoneycombWallIDData = CombID,
            _SmokerIDData = SmokerID,
            _honeyVomitParticles = null!,
            _honeycombSearchRadius = 0.6f,
            _maxLaunchHeight = 2.2f,
            _maxLaunchHangTime = 0.6f,
            _Listeners = { OnVomit = WorksChannels.HoneyOrdered },
            _Delegates = { OnVomitComplete = WorksChannels.HoneyServed },
        };
        BeeCast.Place(ConstructionBeeGraph.Row, Root, bee, new ConstructionBeeAnim());
        bee._honeyVomitParticles = HiveEffects.HoneyStream().PlaceUnder(bee.Object.Part("mouth").Transform, pitch: 90);

        // The body that the trigger in the smoker's mouth meets.
        Place("Ball", bee.Transform, new Body { IsKinematic = true }, new SphereCollider { Radius = 0.4f, Centre = new Vector3(0, 0.42f, 0) });
        bee.Saved("Hive_ConstructionBee");
    }

    // ---- the lift

    void PlaceLift()
    {
        var works = Model.Load(WORKS);
        works.Place("rail", Root).Transform.SetLocalPose(new Vector3(RAIL_X, 0, COMB_Z), Rotations.Euler(0, -90, 0));
        var mast = works.Place("mast", Root);
        mast.Transform.SetLocalPose(new Vector3(RAIL_X, 0, COMB_Z), Rotations.Euler(0, -90, 0));

        var carriage = Model.Load("bee-hive/carriage").Place(mast.Transform);
        carriage.Transform.LocalPosition = new Vector3(0, LOWEST_SEAT, 0);
        _seat = Place("Seat", carriage.Transform).Transform;
        var lamp = Place("Lamp", carriage.Transform, new Light { Color = Color.Hex("#FFD880"), Intensity = 0.35f, Range = 3 });
        lamp.Transform.LocalPosition = new Vector3(-0.3f, 1.5f, -0.4f);

        var lateral = mast.Add(new MechanicalScaffoldingMovingPiece
        {
            _ControllerObjectData = Asset<AnchoredObjectData>("Hive_LateralLever"),
            _Movement = new() { _axis = MovementData.MovementAxis.Z, _hasLimits = true, _Limits = new(-2 * COLUMN_SPACING, 2 * COLUMN_SPACING) },
            _SettleOptions = new() { _useSettle = true, _speed = 0.8f, _easeType = Ease.OutQuad, _locations = [.. Enumerable.Range(-2, 5).Select(static column => column * COLUMN_SPACING)] },
            // In overdrive, one notch of the wheel or a short pull holds the lever long enough for one column, and too briefly for two.
            _speedMultiplier = 0.62f,
            _PhysicsSFXData = LiftSounds,
            _Delegates = { OnMove = WorksChannels.LiftTravelled },
        });
        var vertical = carriage.Add(new MechanicalScaffoldingMovingPiece
        {
            _ControllerObjectData = Asset<AnchoredObjectData>("Hive_VerticalLever"),
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, LIFT_HEIGHT),
            _PhysicsSFXData = LiftSounds,
            _Delegates = { OnMove = WorksChannels.LiftRose },
        });
        mast.Add(new VXInstanceID { _Data = LiftID });
        _lift = mast.Add(new MechanicalScaffolding
        {
            _LateralMover = lateral,
            _VerticalMover = vertical,
            _ConstructionBeeData = DozewellCast.ConstructionBee,
            _CarriageAttachPoint = _seat,
            _Light = lamp,
            _SpaceStationBatteryData = DozewellItems.BigBattery,
            _beeAttachSettings = new() { _position = new Vector3(0, 0.03f, 0), _rotation = new Vector3(0, 180, 0) },
            _normalMaxSpeed = 0.86f,
            _overdriveMaxSpeed = 0.9f,
            _Delegates = { OnCanMoveUpdated = WorksChannels.LiftCanMove },
        });
        Turn("pulley", MovementData.MovementAxis.X, vertical, degreesPerMetre: 380, WorksChannels.LiftRose);
        Turn("wheels_1", MovementData.MovementAxis.Z, lateral, degreesPerMetre: 640, WorksChannels.LiftTravelled);
        Turn("wheels_2", MovementData.MovementAxis.Z, lateral, degreesPerMetre: 640, WorksChannels.LiftTravelled);
        PlaceMallet(carriage);
        PlaceCable(carriage.Transform);

        void Turn(string part, MovementData.MovementAxis axis, MechanicalScaffoldingMovingPiece piece, float degreesPerMetre, TwoFloatEventData moved) => mast.Part(part).Add(new RotatorConnectedObject
        {
            _TrackedObjectMovementData = piece._Movement,
            _ConnectedData = new() { _axis = axis },
            _speedModifier = degreesPerMetre,
            _Listeners = { OnTrackedObjectMove = moved },
        });
    }

    /// <summary>A cable from the console's foot to the carriage, with an end that follows the carriage.</summary>
    void PlaceCable(Transform carriage)
    {
        var cable = Place("Cable", Root, new MeshRenderer { Color = Color.Hex("#3A3F5A") });
        var spline = Spline.Through(cable, new(-2.7f, 0.25f, COMB_Z - 0.2f), new(-3.15f, 0.06f, COMB_Z - 0.3f), default);
        var plug = spline.ControlPoints[^1].Point;
        plug.SetParent(carriage);
        plug.SetLocalPose(new Vector3(-0.54f, 0, -0.1f), Quaternion.Identity);
        cable.Add(new RuntimeSplineTubeRenderer { _Spline = spline, _radius = 0.018f, _sides = 6, _segments = 18, _updateType = RuntimeSplineTubeRenderer.UpdateType.LateUpdate });
    }

    static PhysicsSFXData LiftSounds => Asset(new PhysicsSFXData
    {
        Name = "BeeLift",
        _substanceSoundGroup = new() { movementLoop = "BeeLift_Move_Loop", minMovementVolume = 0.35f, minPitch = 0.9f, maxPitch = 1.25f, minMovementHertz = 3000 },
    });

    static void PlaceMallet(SceneObject carriage)
    {
        var clip = Model.Load("bee-hive/carriage").Clips["bonk"]
            .WithEvent(0.02f, nameof(MechanicalScaffoldingCarriageAnimEvents.OpenDoor_AE))
            .WithEvent(0.15f, nameof(MechanicalScaffoldingCarriageAnimEvents.ExtendHammer_AE))
            .WithEvent(0.47f, nameof(MechanicalScaffoldingCarriageAnimEvents.Bonk_AE))
            .WithEvent(0.7f, nameof(MechanicalScaffoldingCarriageAnimEvents.RetractHammer_AE))
            .WithEvent(1.05f, nameof(MechanicalScaffoldingCarriageAnimEvents.CloseDoor_AE));
        var graph = new AnimatorGraph().Trigger("bonk");
        var layer = graph.Layer("Base Layer");
        layer.State("Rest");
        layer.State("Bonk", clip);
        layer.FromAny().To("Bonk", 0.02f).If("bonk");
        layer.From("Bonk").To("Rest").AtEnd();

        var contact = new SceneObject("Contact", carriage.Transform).Transform;
        contact.LocalPosition = new Vector3(0, 1.02f, 0);
        var mallet = carriage.Add(new MechanicalScaffoldingCarriage
        {
            _Animator = carriage.Add(new Animator(graph)),
            _MalletContactLocation = contact,
            _BonkVFX = HiveEffects.Bonk,
            _Listeners = { ActivateHammer = WorksChannels.HoneyOrdered },
        });
        carriage.Add(new MechanicalScaffoldingCarriageAnimEvents { _Carriage = mallet, _hammerTransform = carriage.Part("mallet").Transform, _doorTransform = carriage.Part("door").Transform });
    }

    // ---- its console

    void PlaceConsole(SceneObject console)
    {
        _slot = AttachRing.Place(console.Part("battery_place").Transform, DozewellItems.LiftSlot.Name,
            Model.Load("common/controls").Place("attach_ring", console.Part("battery_ring").Transform).Transform, radius: 0.14f);
        _slot._mustBeActivated = true;
        AttachRing.ShowWhileEmpty(console.Part("battery_ghost"), _slot);
        _levers = [PlaceLever("Lateral"), PlaceLever("Vertical")];

        var honey = Controls.ConfigurePowered(console.Part("honey_button"), Channel("Hive_HoneyPushed"), isPowered: true);
        honey._Listeners.DeactivateButton = WorksChannels.HoneyServed;
        var panel = console.Add(new MechanicalScaffoldingControlPanel
        {
            _BatteryAttachPoint = _slot,
            _SpaceStationBatteryData = DozewellItems.BigBattery,
            _BeeBatteryData = DozewellItems.SmallBattery,
            _HoneyButton = honey,
            _Controls = _levers,
            _ControlPanelTPData = PointData(PANEL),
            _Renderer = console.Part("indicator").Get<Renderer>()!,
            _Delegates = { OnHoneyButtonPressed = WorksChannels.HoneyOrdered },
            _Listeners = { OnScaffoldingCanMoveUpdated = WorksChannels.LiftCanMove },
        });
        // An empty battery is refused at once, not only when a lever is tried.
        ChannelRelay.On(_slot.OnItemAttached).UnlessRestoring().AfterFrames(1).Call(_ => panel.FlashLowPowerLight());
        PlaceHatch(console);

        AnchoredLever PlaceLever(string name)
        {
            var lever = Controls.Place("lever", console.Part($"{name.ToLowerInvariant()}_lever_place").Transform, new AnchoredLever
            {
                _Data = Asset<AnchoredObjectData>($"Hive_{name}Lever"),
                _Movement = Controls.LeverSwing,
                _SettleOptions = new() { _useSettle = true, _speed = 400, _easeType = Ease.OutQuad, _locations = [0] },
            });
            lever.Object.Name = $"Hive_{name}Lever";
            return lever;
        }
    }

    void PlaceHatch(SceneObject console)
    {
        var part = console.Part("hatch");
        part.Name = "Hive_Hatch";
        var hatch = Controls.Configure(part, new AnchoredLever
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, 112),
            _SettleOptions = new() { _useSettle = true, _speed = 320, _easeType = Ease.InQuad, _locations = [0, 112] },
            _Delegates = { OnSettle = WorksChannels.HatchSettled },
        });
        part.Add(new MechanicScaffoldingControlPanelBatteryHatch
        {
            _InteractiveObject = hatch,
            _BatteryAttachPoint = _slot,
            _BatteryChargerID = SpaceStation.ChargerID,
            _RecipeSprites = [.. Enumerable.Range(1, 8).Select(number => part.Part($"recipe_{number}").Add(new SpriteRenderer { Sprite = Sprite.DISC, Size = new Vector2(0.058f), Shading = Shading.FLAT }))],
        });
        ChannelRelay.On(WorksChannels.HatchSettled).Call(location =>
        {
            if (location == 1)
                _slot.Activate();
            else
                _slot.Deactivate();
        });
        LocalisedText.Place(part.Part("work_text").Transform, "Hive_Work", Palette.Ink, size: 0.045f, maxWidth: 0.17f);
        LocalisedText.Place(part.Part("dont_text").Transform, "Hive_DoNot", Palette.Ink, size: 0.045f, maxWidth: 0.17f);
    }

    void PlaceLunchbox(SceneObject box)
    {
        _lunchbox = box;
        var part = box.Part("lunchbox_lid");
        part.Name = "Hive_LunchboxLid";
        var lid = Controls.Configure(part, new AnchoredLever
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, 100),
            _SettleOptions = new() { _useSettle = true, _speed = 300, _easeType = Ease.InQuad, _locations = [0, 100] },
            startCanBeSelected = false,
        });
        var inside = LooseItems.PlaceHolder(box.Part("bulb_place").Transform, DozewellItems.Lunchbox, isSelectable: false);
        inside._Delegates.OnItemDetached = WorksChannels.BulbRemoved;
        StationItems.PlaceBulb(box.Part("bulb_place").Transform).StartsOn(inside, "Hive_Bulb").OnlyByDay();
        Flag.Place(DozewellChannels.BulbTaken, when: WorksChannels.BulbRemoved);

        LocalisedText.Place(box.Part("note_text").Transform, "Hive_GoneToAFrog", Palette.Ink, size: 0.026f, maxWidth: 0.14f);
        box.Part("lunch_note").OnlyInOvertime();

        var lunchbox = box.Add(new BeeLunchbox { _Lid = lid, _AttachPoint = inside, _ConstructionBeeData = DozewellCast.ConstructionBee });
        ChannelRelay.On(HiveChannels.SmokeStart).Call(lunchbox.OnBeeKeeperHarvestStart);
        ChannelRelay.On(HiveChannels.SmokeStop).Call(lunchbox.OnBeeKeeperHarvestComplete);
        When("Hive_BeeStuck", InState(_bee, ConstructionBeeCharacter.State.StuckInSmoker), Heard(LevelRestorer.Restored)).Once().Raises(WorksChannels.BeeStuck);
        // A frame later, since right after a load the lid can't change yet.
        ChannelRelay.On(WorksChannels.BeeStuck).AfterFrames(1).Call(lunchbox.OnBeeStuckInSmoker);
        LocalisedText.Place(box.Part("lunch_text").Transform, "Hive_LightLunch", Palette.Ink, size: 0.034f, maxWidth: 0.19f);
    }

    // ---- what the bee says

    void PlaceRemarks()
    {
        var speaker = PlaceSpeaker();
        ChannelRelay.On(Point(PANEL).OnPointEntered).Where(_ => _slot.AttachedItem is null && !_bee.IsStuckInSmoker).After(0.8f).Call(speaker.Remarks("Break"));
        foreach (var lever in _levers)
            ChannelRelay.On(lever.OnSelectByInteractor).Where(_ => !MechanicalScaffoldingControlPanel.IsPowered).Call(speaker.Remarks("NoPower"));

        PlaceShortPullRemark(speaker);
        PlaceTooLowRemark(speaker);
        ChannelRelay.On(WorksChannels.HatchSettled).Where(location => location == 1 && _slot.AttachedItem is null).Call(speaker.Remarks("Hatch"));
        ChannelRelay.On(WorksChannels.CombFilled).Where(static _ => CharacterManager.GetCharacter(DozewellCast.BeeKeeper)?.IsVisible != true).After(1).Call(speaker.Remarks("Full"));
        ChannelRelay.On(_lift.OnOverdriveStatusUpdated).Is(true).UnlessRestoring().Call(speaker.Remarks("Overdrive"));
        ChannelRelay.On(_bee.OnStuckInSmoker).After(1.2f).Call(speaker.Remarks("Stuck"));

        // No larger than the box, or a hand that leaves the lever beside it would be suspected.
        var guarded = Place("Guarded lunch", _lunchbox.Transform, new BoxCollider { Size = new Vector3(0.32f, 0.2f, 0.3f), Centre = new Vector3(-0.04f, 0.08f, 0), IsTrigger = true });
        ChannelRelay.On(When("Hive_LunchTouched", FreeHandIn(guarded.Get<Collider>()!)).OnConditionsUpdated).Is(true).Call(speaker.Remarks("Lunch"));
        // While the lunch is unguarded, this trigger would be in the way of it.
        ChannelRelay.On(BeeSmoker.OnSmokingUpdated).Call(isSmoking => guarded.ActiveSelf = !isSmoking && !_bee.IsStuckInSmoker);
        ChannelRelay.On(WorksChannels.BeeStuck).Call(() => guarded.ActiveSelf = false);
    }

    /// <summary>The bubble stays beside the bee and in view from the console, wherever the lift is.</summary>
    RemarkSpeaker PlaceSpeaker()
    {
        var bubble = Place("Bubble", _seat).Transform;
        var speaker = RemarkSpeaker.Place(_bee, ConstructionBeeGraph.Row, new Speaker(bubble) { Tail = TextBoxLine.AnchorPosition.BottomCenter });
        MoveBubble();
        // While the player reads, the bubble only rides along.
        ChannelRelay.On(WorksChannels.LiftTravelled).Where(_ => !speaker.IsTalking).Call(MoveBubble);
        ChannelRelay.On(WorksChannels.LiftRose).Where(_ => !speaker.IsTalking).Call(MoveBubble);
        return speaker;

        void MoveBubble()
        {
            var isOnRight = _lift.LateralMover.CurrentMovementAmount > COLUMN_SPACING / 2;
            // A bee that has risen leaves less room above it.
            bubble.LocalPosition = new Vector3(isOnRight ? -0.95f : 0.8f, Math.Max(0.8f, 1.17f - 0.45f * _lift.VerticalMover.CurrentMovementAmount), -0.4f);
        }
    }

    /// <summary>On the small battery the lift ends short of the smoker. The bee says what would take it there, once in each harvest.</summary>
    void PlaceTooLowRemark(RemarkSpeaker speaker)
    {
        const float TOP = 0.97f;                // of the lift's way
        var (isDue, say) = (false, speaker.Remarks("TooLow"));
        ChannelRelay.On(HiveChannels.SmokeStart).Call(() => isDue = !Shifts.IsOvertime);
        ChannelRelay.On(HiveChannels.SmokeStop).Call(() => isDue = false);
        ChannelRelay.On(WorksChannels.LiftRose).Where(way => isDue && way.Item2 > TOP && !_lift.IsInOverdrive).Call(_ =>
        {
            isDue = false;
            say();
        });
    }

    /// <summary>A lever that is let go too soon has the lift slide back to its column.</summary>
    void PlaceShortPullRemark(RemarkSpeaker speaker)
    {
        const float MIN_TRAVEL = 0.01f;         // metres
        var (rail, start) = (_lift.LateralMover, 0f);
        ChannelRelay.On(rail.OnMoveStart).Call(() => start = rail.CurrentMovementAmount);
        ChannelRelay.On(_levers[0].OnDeselectByInteractor)
            .Where(_ => MathF.Abs(rail.CurrentMovementAmount - start) is > MIN_TRAVEL and < COLUMN_SPACING / 2)
            .Call(speaker.Remarks("ShortPull"));
    }
}
