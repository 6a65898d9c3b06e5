// The wall of comb, and the construction bee that fills it from a lift, with what it says.
internal sealed partial class Hive
{
    const string WORKS = "bee-hive/works";
    const int EMPTY_CELLS = 3;

    // Metres. The lift runs along the comb, and the first row of cells is level with the bee's mouth when it is all the way down.
    const float RAIL_X = -3.8f,
        COMB_Z = 6.5f,
        COLUMN_SPACING = 0.75f,
        LOWEST_SEAT = 0.56f,
        LIFT_HEIGHT = 1.78f;

    [ProcessWide("an outline never changes")]
    static readonly Sprite _cellOutline = Sprite.FromStroke("Cell", "M4 50L27 10H73L96 50L73 90H27Z", width: 2.6f);

    [ProcessWide("a shape never changes")]
    static readonly Sprite _cellShape = Sprite.FromPath("Lit cell", "M4 50L27 10H73L96 50L73 90H27Z");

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
        // On a plinth, so that the player at its buttons also sees the bee and its cell.
        console.Transform.SetLocalPose(new Vector3(-2.5f, 0.14f, COMB_Z), Rotations.Euler(0, -90, 0));
        PlaceLift();
        PlaceBeeLight();
        TossAtTop();
        PlaceCellMark();
        PlaceConsole(console);
        PlaceLunchbox(console.Part("lunchbox"));
        PlaceRemarks();
        PlaceLamps();
        PlaceAmbience("BeeHive_Ambience_Loop");
    }

    /// <summary>Jars of honey that glow, one beside the comb and two beside the elevator. Those two share a light.</summary>
    void PlaceLamps()
    {
        const float RANGE = 5; // metres
        var places = new[] { (-4.05f, 4.45f, COMB_Z + 2.55f, -90), (-1.5f, 3.1f, 2.5f, 180), (1.5f, 3.1f, 2.5f, 180) };
        foreach (var (x, y, z, yaw) in places)
            Model.Load(WORKS).Place("honey_lamp", Root).Transform.SetLocalPose(new Vector3(x, y, z), Rotations.Euler(0, yaw, 0));

        foreach (
            var (at, intensity) in (ReadOnlySpan<(Vector3, float)>)[(new(-3.55f, 3.95f, COMB_Z + 2.55f), 2.2f), (new(0, 2.7f, 2.9f), 3)]
        )
            Place(
                "Lamp's light",
                new Light
                {
                    Color = Color.Hex("#FFB850"),
                    Intensity = intensity,
                    Range = RANGE,
                }
            ).Transform.LocalPosition = at;
    }

    void PlaceComb()
    {
        var frame = Locator("frame").Object;
        var honey = Locator("honey").Object;
        // The console's open hatch stands before the hidden cell.
        const string HIDDEN_CELL = "cell_11";
        var cells = frame
            .Transform.Children.Where(static child => child.Object.Name.StartsWith("cell_", StringComparison.Ordinal))
            .OrderBy(static child => child.Object.Name == HIDDEN_CELL)
            .ToList();
        frame.Add(new VXInstanceID { _Data = CombID });
        frame.Add(
            new HoneycombWall
            {
                _PotentialEmptyHexes =
                [
                    .. cells.Select(cell =>
                        cell.Object.Add(new HoneycombHex { _Renderer = Model.Load(RoomModel).Place("honey", cell).Get<MeshRenderer>()! })
                    ),
                ],
                _maxEmptyHexesCount = EMPTY_CELLS,
                _hiddenHexesCount = 1,
                _Delegates = { OnWallFilled = WorksChannels.CombFilled },
            }
        );
        // Only the copies in the cells are needed.
        honey.Destroy();
        ChannelRelay.On(WorksChannels.CombFilled).Call(() => VXAudioManager.PlaySound3DAtTransform("Hive_Comb_Full", frame.Transform));
    }

    /// <summary>Marks the cell behind the bee for the player at the console. One that honey would fill has a green mark, and is lit.</summary>
    void PlaceCellMark()
    {
        // The share of the way from the cell to the player's eyes. There the outline is before the bee, which would hide it.
        const float SHARE = 0.42f;
        const float SIZE = 1.4f; // metres
        var (green, cream) = (Color.Hex("#7CF28A"), Palette.Cream);
        var comb = Locator("frame").Object.Get<HoneycombWall>()!;
        // Shows around the bee.
        var light = new SpriteRenderer
        {
            Sprite = _cellShape,
            Size = new(SIZE),
            Color = green.WithAlpha(0.5f),
            Shading = Shading.FLAT,
        };
        var mark = Place("Cell mark", comb.Transform, light);
        mark.Transform.Rotation = Rotations.Look(-Vector3.UnitX);
        var outline = new SpriteRenderer
        {
            Sprite = _cellOutline,
            Size = new(SIZE * (1 - SHARE)),
            Shading = Shading.FLAT,
        };
        Place("Outline", mark.Transform, outline, new SightLineFollower { _share = SHARE }).Transform.LocalRotation = Quaternion.Identity;
        mark.ActiveSelf = false;
        foreach (var channel in (TwoFloatEventData[])[WorksChannels.LiftTravelled, WorksChannels.LiftRose])
            ChannelRelay.On(channel).Call(MoveMark);

        foreach (var channel in (BasicEventData[])[WorksChannels.HoneyServed, WorksChannels.HarvestOver, WorksChannels.CombFilled])
            ChannelRelay.On(channel).AfterFrames(1).Call(MoveMark);

        ChannelRelay.On(MechanicalScaffoldingControlPanel.OnPoweredUpdated).AfterFrames(1).Call(_ => MoveMark());

        void MoveMark()
        {
            mark.ActiveSelf = MechanicalScaffoldingControlPanel.IsPowered && !comb.IsFull && !_bee.IsStuckInSmoker;
            if (!mark.ActiveSelf)
                return;

            var fillable = _bee.FindCellToFill();
            var cell = fillable ?? comb.FindNearestHex(_bee.MouthAtRest);
            mark.Transform.Position = cell.Center.Position + 0.16f * Vector3.UnitX;
            outline.Color = fillable is null ? cream : green;
            light.Enabled = fillable is not null;
        }
    }

    /// <summary>In overdrive, the lift also tosses the bee when it is at the top already, and can take no run-up.</summary>
    void TossAtTop()
    {
        var (piece, isDue) = (_lift.VerticalMover, false);
        ChannelRelay.On(piece.OnMoveStart).Call(() => isDue = piece.CurrentMovementAmount >= LIFT_HEIGHT);
        ChannelRelay
            .On(WorksChannels.LiftRose)
            .Where(_ => isDue && piece.FrameMovementAmount != 0)
            .Call(_ =>
            {
                isDue = false;
                if (piece.FrameMovementAmount > 0 && _lift.IsInOverdrive && !_bee.IsStuckInSmoker)
                    _bee.Toss();
            });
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
        Place(
            "Ball",
            bee.Transform,
            new Body { IsKinematic = true },
            new SphereCollider { Radius = 0.4f, Centre = new Vector3(0, 0.42f, 0) }
        );
        bee.Saved("Hive_ConstructionBee");
    }

    /// <summary>
    /// In the smoke, warm light falls on the bee, which stands out before the dark comb. Only for players at the lift: elsewhere it would take
    /// another light's place.
    /// </summary>
    void PlaceBeeLight()
    {
        const float FADE_TIME = 3; // seconds, like the smoke's
        var intensity = Shifts.IsOvertime ? 7 : 5;
        var lamp = new Light
        {
            Color = Color.Hex(Shifts.IsOvertime ? "#FFC888" : "#FFE4B0"),
            Intensity = 0,
            Range = 2.6f,
            Angle = 60,
            InnerAngle = 30,
        };
        var place = Place("Light on the bee", _seat, lamp, new VXLightTeleportCulling { _visiblePoints = [HivePlaces.Panel] });
        place.Transform.Position = _seat.Position + new Vector3(1.2f, 1.5f, 0.9f);
        lamp.AimAt(new Vector3(0, 0.5f, 0));
        ChannelRelay.On(HiveChannels.SmokeStart).Call(() => Tween.Intensity(lamp, intensity, FADE_TIME));
        ChannelRelay.On(HiveChannels.SmokeStop).Call(() => Tween.Intensity(lamp, 0, FADE_TIME));
    }

    void PlaceRemarks()
    {
        var speaker = PlaceSpeaker();
        ChannelRelay
            .On(Point(HivePlaces.Panel).OnPointEntered)
            .Where(_ => _slot.AttachedItem is null && !_bee.IsStuckInSmoker)
            .After(0.8f)
            .Call(speaker.Remarks("Break"));
        var (noPower, flat) = (speaker.Answers("NoPower"), speaker.Remarks("Flat"));
        foreach (var lever in _levers)
            ChannelRelay
                .On(lever.OnSelectByInteractor)
                .Where(_ => !MechanicalScaffoldingControlPanel.IsPowered)
                .Call(() => (_slot.AttachedItem is null ? noPower : flat)());

        ChannelRelay
            .On(_slot.OnItemAttached)
            .UnlessRestoring()
            .After(0.5f)
            .Call(_ =>
            {
                if (!MechanicalScaffoldingControlPanel.IsPowered)
                    flat();
            });
        ChannelRelay
            .On(Channel("Hive_HoneyPushed"))
            .Where(_ => !MechanicalScaffoldingControlPanel.IsPowered)
            .Call(() => (_slot.AttachedItem is null ? noPower : flat)());
        // Honey that runs down a full cell would look like a job done.
        var comb = Locator("frame").Object.Get<HoneycombWall>()!;
        ChannelRelay
            .On(WorksChannels.HoneyOrdered)
            .Where(_ => !comb.IsFull && !_bee.IsStuckInSmoker && _bee.FindCellToFill() is null)
            .Call(speaker.Answers("FullCell"));
        PlaceShortPullRemark(speaker);
        PlaceTooLowRemark(speaker);
        PlaceDream(speaker);
        ChannelRelay
            .On(WorksChannels.HatchSettled)
            .Where(location => location == 1 && _slot.AttachedItem is null)
            .Call(speaker.Answers("Hatch"));
        ChannelRelay
            .On(WorksChannels.CombFilled)
            .Where(static _ => CharacterManager.GetCharacter(DozewellCast.BeeKeeper)?.IsVisible != true)
            .After(1)
            .Call(speaker.Remarks("Full"));
        ChannelRelay.On(_lift.OnOverdriveStatusUpdated).Is(true).UnlessRestoring().Call(speaker.Remarks("Overdrive"));
        ChannelRelay
            .On(_bee.OnLaunched)
            .Where(_ => _bee.IsHigh)
            .FromThirdFailure()
            .After(1.5f)
            .Call(speaker.Remarks("Tossed", reason: () => !_bee.IsStuckInSmoker));
        ChannelRelay
            .On(WorksChannels.SmokerPelted)
            .Where(_ => !Shifts.IsOvertime && !_bee.IsStuckInSmoker)
            .Call(speaker.Remarks("Pelted", reason: () => !_bee.IsStuckInSmoker));
        // After the knights' cry and the keeper's answer: the window repeats only the latest of the lines that are out of view.
        ChannelRelay.On(_bee.OnStuckInSmoker).After(7).Call(speaker.Remarks("Stuck"));

        AnswerSmoke(_bee.Transform, speaker.Remarks("Smoked"), () => _bee.IsHigh);

        ReachWatcher
            .Place("Lunch tried", _lunchbox.Part("lunch_text").Transform, size: 0.14f)
            .Where(item => item is null && !_bee.IsHigh && !_bee.IsStuckInSmoker)
            .Call(speaker.Answers("Lunch"));
        PlaceChiliRemark(speaker);

        var notForBee = speaker.Remarks("Offered");
        ReachWatcher
            .Place("Hive_BeeOffered", _bee.PlaceInHead("Construction bee's face"), size: 0.25f)
            .Where(item => item is not null && !_bee.IsStuckInSmoker)
            .Call(item =>
            {
                // Those have their place beside the bee.
                if (item!.Data == DozewellItems.Pepper || item.Object.Get<Battery>() is not null)
                    ReachAnswer.Squash(_bee.Transform);
                else
                    notForBee();
            });
    }

    /// <summary>The bubble stays beside the bee and in view from the console, wherever the lift is.</summary>
    RemarkSpeaker PlaceSpeaker()
    {
        var bubble = Place("Bubble", _seat).Transform;
        var speaker = RemarkSpeaker.Place(
            _bee,
            ConstructionBeeGraph.Row,
            new Speaker(bubble) { Tail = TextBoxLine.AnchorPosition.BottomCenter }
        );
        MoveBubble();
        // While the player reads, the bubble only rides along.
        ChannelRelay.On(WorksChannels.LiftTravelled).Where(_ => !speaker.IsTalking).Call(MoveBubble);
        ChannelRelay.On(WorksChannels.LiftRose).Where(_ => !speaker.IsTalking).Call(MoveBubble);
        return speaker;

        void MoveBubble()
        {
            // From the middle on, the console's open lid would hide a bubble on the right.
            var isOnRight = _lift.LateralMover.CurrentMovementAmount > -COLUMN_SPACING / 2;
            // A bee that has risen leaves less room above it.
            bubble.LocalPosition = new Vector3(
                isOnRight ? -0.95f : 0.8f,
                Math.Max(0.8f, 1.17f - 0.45f * _lift.VerticalMover.CurrentMovementAmount),
                -0.4f
            );
        }
    }

    /// <summary>The bee wants no chili, neither in its lunch nor on the player's breath.</summary>
    void PlaceChiliRemark(RemarkSpeaker speaker)
    {
        // While there is a candle, a chili is good for something.
        var (chili, noChili) = (speaker.Answers("Chili"), speaker.Remarks("Chili"));
        var lunch = Place(
            "Lunch",
            _lunchbox.Transform,
            new BoxCollider
            {
                Size = new Vector3(0.4f, 0.3f, 0.36f),
                Centre = new Vector3(-0.04f, 0.12f, 0),
                IsTrigger = true,
            }
        );
        lunch.SetLayer(GameLayers.NO_GRAB);
        ChannelRelay
            .On(When("Hive_ChiliForLunch", ItemIn(lunch.Get<Collider>()!, DozewellItems.Pepper)).OnConditionsUpdated)
            .Is(true)
            .Call(_ => Refuse());
        ChannelRelay
            .On(DozewellChannels.PepperEaten)
            .Where(_ => VXTeleportManager.GetCurrentPoint() == Point(HivePlaces.Panel))
            .After(0.8f)
            .Call(Refuse);

        void Refuse()
        {
            if (!_bee.IsStuckInSmoker)
                (_candle.ActiveInHierarchy ? chili : noChili)();
        }
    }

    /// <summary>
    /// On the small battery the lift ends short of the smoker. The bee says so on the first ride to the top, and on each in the smoke, when
    /// there is a reason to try. After a few of these it says what would take it there.
    /// </summary>
    void PlaceTooLowRemark(RemarkSpeaker speaker)
    {
        const float TOP = 0.97f; // of the lift's way
        const float LOW = 0.6f; // of the lift's way
        var (isDue, say) = (!Shifts.IsOvertime, speaker.Answers("TooLow"));
        ChannelRelay.On(HiveChannels.SmokeStart).Call(() => isDue = !Shifts.IsOvertime);
        ChannelRelay.On(WorksChannels.LiftRose).Where(way => _bee.IsHigh && way.Item2 < LOW).Call(_ => isDue = !Shifts.IsOvertime);
        ChannelRelay
            .On(WorksChannels.LiftRose)
            .UnlessRestoring()
            .Where(way => isDue && way.Item2 > TOP && !_lift.IsInOverdrive && !_bee.IsStuckInSmoker)
            .Call(_ =>
            {
                isDue = false;
                say();
            });
    }

    /// <summary>By day, the bee dreams in the smoke of the place where it would be of use.</summary>
    void PlaceDream(RemarkSpeaker speaker)
    {
        var dream = speaker.Answers("HighUp");
        ChannelRelay
            .On(HiveChannels.SmokeStart)
            .Where(static _ => !Shifts.IsOvertime)
            .After(6)
            .Call(() =>
            {
                if (_bee is { IsHigh: true, IsStuckInSmoker: false } && !_lift.IsInOverdrive)
                    dream();
            });
    }

    /// <summary>A lever that is let go too soon has the lift slide back to its column.</summary>
    void PlaceShortPullRemark(RemarkSpeaker speaker)
    {
        const float MIN_TRAVEL = 0.01f; // metres
        var (rail, start) = (_lift.LateralMover, 0f);
        ChannelRelay.On(rail.OnMoveStart).Call(() => start = rail.CurrentMovementAmount);
        ChannelRelay
            .On(_levers[0].OnDeselectByInteractor)
            .Where(_ => MathF.Abs(rail.CurrentMovementAmount - start) is > MIN_TRAVEL and < COLUMN_SPACING / 2)
            .Call(speaker.Remarks("ShortPull"));
    }
}
