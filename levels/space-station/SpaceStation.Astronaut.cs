using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;
using static AstronautCharacter;
using static NamedAssets;
using static Script;

// The astronaut, what he does outside the windows, and the plasma balls that he touches.
internal sealed partial class SpaceStation
{
    const string PLASMA = "space-station/plasma";
    const float BALL_REACH = 0.22f;                                         // metres from a ball's centre
    const float HOLD_TIME = 12;                                             // seconds: enough to get from one ball to the other
    const float SYMBOL_HEIGHT = 1.83f;                                      // metres

    static readonly float[] _symbolPlaces = [-7.74f, -7.16f, -6.58f, -6];

    /// <summary>Broad, as the player at the keypad sees the window from the side.</summary>
    static readonly Vector2 _symbolSize = new(0.5f, 0.37f);

    static readonly Vector3 _solarPanel = new(-9.8f, 2.6f, 4.9f), _airlock = new(7.1f, 1, 9.8f);

    readonly List<Transform> _plasmaBalls = [];

    AstronautCharacter _astronaut = null!;
    ToggleTriggeredObject _cageFlag = null!;

    /// <summary>The astronaut's way in; its last child is his place inside.</summary>
    static VXInstanceIDData AirlockPathID => Asset<VXInstanceIDData>("SpaceStation_AirlockPath");

    static VXInstanceIDData FormulaPlaceID => Asset<VXInstanceIDData>("SpaceStation_FormulaPlace");

    void PlaceAstronaut()
    {
        PlacePlasmaBalls();
        When("SpaceStation_PlayerInControlRoom", AnyOf(PlayerAt(PointData(CONTROL)), PlayerAt(PointData(TRACTOR)))).Raises(AstronautChannels.PlayerInControlRoom);
        PlaceFloatRegions();
        PlaceWindowSymbols();
        // Low and far enough to be seen from the waist up by a player who looks down at the charger, and left of the ball.
        Mark("Formula place", new Vector3(1.1f, 0.66f, 7.62f), yaw: 90).Object.Add(new VXInstanceID { _Data = FormulaPlaceID });

        _astronaut = CharacterBuilder.Place(AstronautGraph.Row, Root, new AstronautCharacter
        {
            _TVInstanceIDData = LivingRoom.TelevisionID,
            _tvChannelIndexToEnable = (int)LivingRoomTV.State.Astronaut,
            _Region = Asset<VXTeleportRegionData>(Data.Name),
            _SpaceStationFloorData = Data,
            _PuzzleCubeData = Cube,
            _TimeTravelItems = [ItemKind(Creatures.Yolk.Name), DozewellItems.OldCarrot],
            _AirlockPathID = AirlockPathID,
            _ElevatorTPData = CabinPoint,
            _StationEntranceTPData = PointData(ENTRY),
            _MovementSettings = new(maxSpeed: 0.9f, maxTurnSpeed: 160),
            _WindowMovementSettings = new(maxSpeed: 1.5f),
            _JetpackMovementSettings = new(maxSpeed: 2.4f, maxTurnSpeed: 200),
            _initialStateOverrides = [new(Levels.DozewellOvertime, (int)State.InStationTimeTravel)],
            _AdultKidDelegates = { OnAdultKidToggled = DozewellChannels.AstronautToggled, OnFloorArrivedWhenActive = AstronautChannels.Arrived },
            _Listeners = { OnPlayerInControlRoomUpdated = AstronautChannels.PlayerInControlRoom },
        }, new AstronautAnim(), new AstronautAnimEvents());
        _astronaut.Transform.LocalPosition = new Vector3(-1.5f, 0.2f, 6.8f);
        _astronaut.Transform.LocalRotation = Rotations.Euler(0, 180, 0);
        FitBody();
        PlaceRightHand();
        AddBehaviors();
        PlaceHints();
        _astronaut.Saved();
        ChannelRelay.On(AstronautChannels.Arrived).After(0.8f).Where(_ => _astronaut.CurrentState == State.InSpace)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Window_Tap", _astronaut.BodyRefs._HandRight));
    }

    // ---- the astronaut

    void FitBody()
    {
        const float GAZE = 36;          // degrees

        var head = _astronaut.BodyRefs._Head!;
        _astronaut._AlignmentReferencePoint = new SceneObject("Middle of the helmet", _astronaut.Transform).Transform;
        _astronaut._AlignmentReferencePoint.LocalPosition = new Vector3(0, 1.19f, 0.05f);
        // From the keypad, the goo at the window's edge may hide the astronaut while he waits to be looked at.
        var window = Mark("Middle of the drawing", new Vector3(_symbolPlaces.Average(), SYMBOL_HEIGHT, 6));
        _astronaut._PlayerGazeCondition = When("Astronaut_PlayerLooks", AnyOf(LookingAt(head, GAZE), LookingAt(window, GAZE)));
        _astronaut._PlayerGazeCondition._startActive = false;
        // The window that the astronaut is pressed against is no wall to hit.
        ChannelRelay.On(_astronaut.OnStateUpdated).Call(state => _astronaut.CharacterAnim.BodyCollision!.SetCanBeHit(state != (int)State.InSpace));
        foreach (var piece in _astronaut.Object.GetAllInChildren<SkinnedRenderer>())
        {
            piece.EnableFeature(Surface.PRESS);
            // The astronaut's helmet may be nearer than the middle of the window that it is behind, and would be drawn over the goo.
            piece.SortingOrder = -1;
        }

        var flames = new SceneObject("Jetpack flames", _astronaut.Object.Part("body").Transform);
        flames.Transform.LocalPosition = new Vector3(0, 0.3f, -0.36f);
        _astronaut._JetpackParticles = _astronaut.Object.Add(new ParticleSystemController
        {
            _startEnabled = false,
            _ParticleSystem = flames.Add(new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                Emitter = { Radius = 0.1f },
                Rate = 46,
                IsLooping = true,
                PlaysOnEnable = false,
                Lifetime = new(0.25f, 0.5f),
                Speed = 0.3f,
                Gravity = 0.4f,
                Size = new(0.06f, 0.13f),
                SizeOverLife = Curve.Smooth((0, 0.5f), (0.3f, 1), (1, 0)),
                Palette = [Color.Hex("#FFF3C4"), Color.Hex("#FFCF5A"), Color.Hex("#F6EAD2")],
            }),
        });
    }

    /// <summary>What Otto is given to keep, the astronaut has in this hand. It also carries the cube.</summary>
    void PlaceRightHand()
    {
        var hand = _astronaut.AddAttachPoint(CharacterBase.BodyPart.HandRight,
            new ItemAttachPoint { _Data = DozewellItems.AstronautHand, _mustBeActivated = true, _startAttachedObjectSelectable = false, _canAttachedObjectsSaveAttachState = true });
        hand.Object.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(DozewellItems.AstronautHand.Name) });
        hand.Object.Add(new TimeTravelAttachPoint
        {
            _AttachPoint = hand,
            _ConnectedAttachPointData = DozewellItems.OttoHand,
            _ContainingFloorData = Data,
            _timePeriod = TimeTravelAttachPoint.Period.Future,
        });
    }

    /// <summary>The cube on the astronaut's belt is behind glass, like himself: he answers whoever reaches for either.</summary>
    void PlaceHints()
    {
        const float MIDDLE = 0.85f, SIZE = 0.5f;            // metres
        var hints = _astronaut.Object.Add(new AstronautHints { _FindWhatIsLacking = FindWhatIsLacking });
        var isBallTouched = When("SpaceStation_AnyBallTouched", AnyOf(IsTrue(AstronautChannels.EntryBallTouched), IsTrue(AstronautChannels.ControlBallTouched)));
        // A hand may be on its way to a ball that is in front of him.
        ReachWatcher.Place("Astronaut asked", Mark("Astronaut's middle", new Vector3(0, MIDDLE, 0), parent: _astronaut.Transform), SIZE).After(0.5f).Call(_ =>
        {
            if (!isBallTouched.AllConditionsMet)
                hints.Ask();
        });
    }

    /// <summary>What the player needs next on the way to the cube, in the station's rooms.</summary>
    Vector3 FindWhatIsLacking()
    {
        var power = _powerGrid.CurrentPowerLevel;
        if (power == SpaceStationPowerController.Power.None)
            return Root.PointToWorld(_solarPanel);

        if (_cageFlag.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse)
            return _plasmaBalls.MinBy(ball => Vector3.Distance(ball.Position, _astronaut.Transform.Position))!.Position;

        if (ItemManager.GetComponentOnItem<Battery>(DozewellItems.BigBattery) is { CurrentState: not Battery.State.Full })
            return Machine("charger_battery").Position;

        return power == SpaceStationPowerController.Power.Full ? Root.PointToWorld(_airlock) : Machine("compartment_battery").Position;
    }

    void AddBehaviors()
    {
        var (arm, finger) = AddArm();
        var body = _astronaut.Object;
        var follow = body.Add(new FollowPlayerAstronautBehavior());
        var balls = body.Add(new PlasmaBallAstronautBehavior { _ArmIK = arm, _maxHoldDuration = HOLD_TIME, _stateOnComplete = BehaviorState.FollowPlayer });
        var formula = body.Add(new IndicateFormulaAstronautBehavior
        {
            _BatteryChargerID = ChargerID,
            _BatteryData = DozewellItems.BigBattery,
            _ControlRoomTPData = PointData(CONTROL),
            _FormulaIndicationLocationID = FormulaPlaceID,
            _FollowBehavior = follow,
            _ToyKnob = PlaceToyKnob(),
            _stateOnComplete = BehaviorState.FollowPlayer,
        });
        var drawing = body.Add(new WindowDrawingAstronautBehavior
        {
            _ArmIK = arm,
            _DrawingFinger = finger,
            _DrawingParticles = Goo.AddPen(new SceneObject("Astronaut's pen", Root), width: 0.045f),
            _GooWindowData = GooWindow.InstanceID,
            _stateOnComplete = BehaviorState.FollowPlayer,
        });
        var entering = body.Add(new EnterAirlockAstronautBehavior
        {
            _AirlockPathID = AirlockPathID,
            _TractorBeamControlRoomTPData = PointData(TRACTOR),
            _stateOnComplete = BehaviorState.InsideStation,
            _Listeners = { LookAtPlayerAsSpaceStationEntered = AstronautChannels.AtDoormat },
        });
        _astronaut._SmushController = body.Add(new AstronautMeshSmushController
        {
            _Renderer = _astronaut._Renderers[0],
            _FollowPlayerBehavior = follow,
            _smushColors = [Color.Hex("#FF8A7A").WithAlpha(0.12f), Color.Hex("#FFD9A0").WithAlpha(0.12f), Color.Hex("#FFF6E4").WithAlpha(0.14f)],
        });
        _astronaut._Behaviors =
        [
            new(BehaviorState.None),
            new(BehaviorState.FollowPlayer, follow),
            new(BehaviorState.WindowDrawing, drawing),
            // A battery that already waits in the charger must not lure the astronaut from the ball: the charger's cage would never open.
            new(BehaviorState.TouchingPlasmaBall, balls, ~BehaviorState.IndicatingFormula),
            new(BehaviorState.IndicatingFormula, formula),
            new(BehaviorState.EnteringAirlock, entering, BehaviorState.InsideStation),
            new(BehaviorState.InsideStation, null, BehaviorState.None),
        ];

        // Once the astronaut is in, nothing outside concerns him. What he is doing goes on.
        ChannelRelay.On(_astronaut.OnStateUpdated).Call(state =>
        {
            foreach (var row in _astronaut._Behaviors)
                row._Behavior?.Enabled = state == (int)State.InSpace;
        });
        // Strokes that were drawn before the wiper came are gone: the astronaut begins anew.
        ChannelRelay.On(BotanyChannels.WindowWiped).Where(_ => drawing.IsActive).Call(() => _astronaut.SetBehaviorState(BehaviorState.FollowPlayer)).Call(() => drawing.TryActivateBehavior());
    }

    /// <summary>One of the charger's own knobs, on the toy plunger that the astronaut's clips blow up from a speck.</summary>
    Renderer PlaceToyKnob()
    {
        const float SPECK = 0.05f, SIZE = 5;        // of the toy at rest; of the real knob
        var knob = Model.Load("space-station/machines").Place("plunger_0_goo", _astronaut.Object.Part("toy_knob").Transform);
        knob.Transform.LocalPosition = new Vector3(0, 0.16f * SPECK, 0);
        knob.Transform.LocalScale = new Vector3(SIZE * SPECK);
        return knob.Get<Renderer>()!;
    }

    /// <summary>Three unseen bones from the astronaut's shoulder to his right mitten, so that it reaches whatever he draws or touches.</summary>
    (CCDIKController Arm, Transform Finger) AddArm()
    {
        var (root, seat, mitten) = (_astronaut.Object.Part("root").Transform, _astronaut.Object.Part("hand.R.seat").Transform, _astronaut.Object.Part("hand.R").Transform);
        var shoulder = AddBone("arm_0", root, new Vector3(0.24f, 0.84f, 0.02f));
        var elbow = AddBone("arm_1", shoulder, new Vector3(0.32f, -0.24f, -0.06f));
        var wrist = AddBone("arm_2", elbow, new Vector3(0.08f, 0, 0.4f));
        seat.SetParent(wrist);
        var finger = AddBone("finger", mitten, new Vector3(-0.03f, 0.2f, 0.06f));
        finger.Object.Add(new PlasmaBallInteractor());
        var solver = _astronaut.Object.Add(new CCDSolver
        {
            MaxIterations = 12,
            Bones = [new(shoulder), new(elbow), new(wrist), new(seat, weight: 0), new(mitten, weight: 0), new(finger)],
        });
        return (_astronaut.Object.Add(new CCDIKController { _IK = solver }), finger);

        static Transform AddBone(string name, Transform parent, Vector3 position)
        {
            var bone = new SceneObject(name, parent).Transform;
            bone.LocalPosition = position;
            return bone;
        }
    }

    /// <summary>The near faces are a quarter of a metre from the glass: farther away, the astronaut's mitten would miss the balls.</summary>
    void PlaceFloatRegions()
    {
        var regions = Place("Float regions", Root);
        AddRegion(AstronautFloatRegion.RegionTag.EntryRoom, ENTRY, new Vector3(0, 1.5f, 6.5f), new Vector3(3, 0.4f, 0.5f), yaw: 180, entrance: 1.5f);
        AddRegion(AstronautFloatRegion.RegionTag.BotanyLab, LAB, new Vector3(-6.8f, 1.3f, 6.5f), new Vector3(2.9f, 0.3f, 0.5f), yaw: 180, entrance: 1.6f, KEYPAD, REACTOR);
        AddRegion(AstronautFloatRegion.RegionTag.ControlRoom, CONTROL, new Vector3(2, 1.55f, 8.9f), new Vector3(3.4f, 0.4f, 0.5f), yaw: 90, entrance: -1.6f, TRACTOR);
        regions.Add(new AstronautFloatRegionController());

        void AddRegion(AstronautFloatRegion.RegionTag tag, string point, Vector3 centre, Vector3 size, float yaw, float entrance, params string[] farPoints)
        {
            var place = Mark($"{tag} region", centre, yaw, regions.Transform);
            place.Object.Add(new AstronautFloatRegion
            {
                _regionTag = tag,
                _ActiveTeleportPointData = PointData(point),
                _farPoints = [.. farPoints.Select(PointData)],
                _size = size,
                _startingRegion = tag == AstronautFloatRegion.RegionTag.EntryRoom,
                _EntrancePoint = Mark("entrance", new Vector3(entrance, -1.1f, -0.2f), 0, place),
                _GlassSurfaceLocation = Mark("glass", new Vector3(0, 0, 0.47f), 180, place),
            });
        }
    }

    /// <summary>The code is drawn from left to right, as seen from the lab.</summary>
    void PlaceWindowSymbols()
    {
        var symbols = Enumerable.Range(0, KeypadSymbols.Count).Select(index =>
        {
            var symbol = Mark($"Window symbol {index}", new Vector3(-6.8f, SYMBOL_HEIGHT, 6));
            return symbol.Object.Add(new WindowSymbol
            {
                _transitionSpeed = 0.8f,
                _DrawableSplines = [.. KeypadSymbols.GetStrokes(index).Select(stroke =>
                    new WindowSymbol.DrawableSpline(Spline.Through(new SceneObject("Stroke", symbol), Array.ConvertAll(stroke, static point => new Vector3(_symbolSize * point, 0))), 0.7f))],
            });
        });
        Place("Window symbols", Root, new WindowSymbolController
        {
            _ReactorRoomAccessPanelData = AccessPanelID,
            _AllSymbols = [.. symbols],
            _SymbolLocations = [.. _symbolPlaces.Select((x, place) => Mark($"Place {place} of the code", new Vector3(x, SYMBOL_HEIGHT, 6)))],
        });
    }

    // ---- the plasma balls

    void PlacePlasmaBalls()
    {
        foreach (var hand in Scenes.FindAll<VXInteractorHand>())
            hand.Object.Add(new PlasmaBallInteractor { _Center = hand.Object.Get<ProximityInteractor>()!.Center });

        Transform[] prints =
        [
            PlacePlasmaBall("Entry ball", new Vector3(0.5f, 1.3f, 6), yaw: 0, AstronautChannels.EntryBallTouched),
            PlacePlasmaBall("Control ball", new Vector3(2.5f, 1.4f, 8.4f), yaw: -90, AstronautChannels.ControlBallTouched),
        ];
        var charger = Machine("charger").Object;
        var wires = Place("Wires to the cage", Root, new PlasmaBallWires
        {
            _isWaitedFor = () => _cageFlag.CurrentStateIndex == (int)TriggeredObjectBase.State.Reverse && charger.Get<BatteryCharger>() is { IsPowered: true, AttachedBattery: not null },
            _Renderers = [Wire("wire_entry"), Wire("wire_control")],
            _activeColor = Color.Hex("#FF9CF0"),
            _Listeners = new() { OnPlasmaBallInteractionToggled = [AstronautChannels.EntryBallTouched, AstronautChannels.ControlBallTouched], OnBlink = AstronautChannels.CageTouched },
        }).Get<PlasmaBallWires>()!;
        foreach (var print in prints)
            ChannelRelay.On(wires.OnBlinked).Call(() => Tween.PunchScale(print, new Vector3(0.3f), PlasmaBallWires.BLINKING_TIME, vibrato: 3));

        When("SpaceStation_BothBalls", IsTrue(AstronautChannels.EntryBallTouched), IsTrue(AstronautChannels.ControlBallTouched)).Raises(AstronautChannels.BothBallsTouched);
        _cageFlag = Flag.Place(DozewellChannels.CageOpen, when: AstronautChannels.BothBallsTouched, Levels.DozewellOvertime);
    }

    MeshRenderer Wire(string node) => Model.Load(PLASMA).Place(node, Root).Get<MeshRenderer>()!;

    /// <param name="yaw">Out of the window.</param>
    /// <returns>The print of a mitten beside the ball.</returns>
    Transform PlacePlasmaBall(string name, Vector3 position, float yaw, BoolEventData touched)
    {
        const int FILAMENTS = 5;
        const float SIMPLE_FROM = 5;        // metres
        var model = Model.Load(PLASMA);
        var ball = model.Place("ball", Mark(name, position, yaw));
        var light = new SceneObject("Light", ball.Transform).Add(new Light { Color = Color.Hex("#C79BFF"), Intensity = 0.5f, Range = 1.4f });
        var (near, far) = (new SceneObject("Near", ball.Transform), new SceneObject("Far", ball.Transform) { ActiveSelf = false });
        var (meshes, farMeshes) = (TakeMeshes(near, ""), TakeMeshes(far, "_far"));
        ball.Add(new VXLODObject { _highDetail = new(sceneObjects: [near]), _lowDetail = new(sceneObjects: [far]) });
        ball.Add(new VXLODDistanceController { _lowestLevel = VXLODObject.LODLevel.Low, _distanceOverrides = [new(VXLODObject.LODLevel.High, SIMPLE_FROM)] });
        ball.Add(new PlasmaBall
        {
            _InteractionCenter = ball.Transform,
            _interactionRadius = BALL_REACH,
            _SpaceStationFloorData = Data,
            _Light = light,
            _Meshes = meshes,
            _LODMeshes = farMeshes,
            _PlasmaLines = [.. Enumerable.Range(0, FILAMENTS).Select(_ => model.Place("filament", ball.Transform).Transform)],
            _Delegates = { OnInteractionToggled = touched },
        });
        _plasmaBalls.Add(ball.Transform);
        PowerIndicators.Connect(ball, SpaceStationPowerController.Power.Low, Mark("Power", new Vector3(0.32f, -0.02f, -0.02f), parent: ball.Transform));
        // Shows that the ball can be touched from outside too.
        var print = model.Place("mitten_print", ball.Transform).Transform;
        print.LocalPosition = new Vector3(0.34f, 0.17f, 0.012f);
        return print;

        // The level of detail switches their parent, and the ball's power the meshes themselves.
        PlasmaBall.Meshes TakeMeshes(SceneObject parent, string suffix)
        {
            return new(Take("dome"), Take("dome_glow"), Take("centre"), Take("centre_glow"));

            MeshRenderer Take(string part)
            {
                var mesh = ball.Part(part + suffix);
                mesh.Transform.SetParent(parent.Transform);
                return mesh.Get<MeshRenderer>()!;
            }
        }
    }
}
