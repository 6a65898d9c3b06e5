using static MovementData;

// The guarded case with the skeleton's left thigh, and its beams and dials.
internal sealed partial class DinosaurWing
{
    /// <summary>Where the bone lies in its case.</summary>
    public const string CASE_BONE_SEAT = "Museum_LeftBone_Holder";

    const float SINK_DEPTH = 0.32f; // metres that the lift sinks
    const float DIAL_START = 195; // degrees clockwise from the top, which leaves the gap between the stops at the bottom

    static readonly uint _beamMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH, GameLayers.PLAYER_HAND);

    static MovementData DialTurn => Asset("SecurityDialTurn", static name => new MovementData
        {
            Name = name,
            _axis = MovementAxis.Y,
            _hasLimits = true,
            _Limits = new(0, 330),
        });

    static VXInstanceIDData BlueDial => Asset<VXInstanceIDData>("SecurityDial_blue");

    static VXInstanceIDData GreenDial => Asset<VXInstanceIDData>("SecurityDial_green");

    /// <summary>Where the code ring fits around the blue dial.</summary>
    static AttachPointData BlueDialSeat => AttachPointKind("BlueDialSeat");

    void PlaceCase()
    {
        var (triggered, reset) = (Channel("Dinosaurs_CaseTriggered"), Channel("Dinosaurs_CaseReset"));

        var obj = new SceneObject("Display case", Root);
        // From the skeleton, the hall lies right behind the case's edge.
        Set.Part("case").Add(new TeleportLandmark(MuseumPlaces.Case));
        PlaceBeams(obj, BlueDial, "blue", Color.Hex("#4C8DFF"), triggered, reset)._SecurityDial._RingSeat = new(BlueDialSeat);
        PlaceBeams(obj, GreenDial, "green", Color.Hex("#35C77B"), triggered, reset).OnlyByDay();
        Locator("dial_green").Object.OnlyByDay();
        PlaceNightThing("dial_cover", Root.PointToLocal(Locator("dial_green").Position), yaw: 90);
        PlaceNightThing("case_card", new Vector3(-3.27f, 2.2f, 4.35f), yaw: 90);
        obj.Add(
            new MuseumDisplayCase
            {
                _MonitoredTeleportPoint = MuseumPlaces.Case,
                _ItemCatcher = Set.Part("case_catcher").GetInChildren<Collider>()!,
                _SmokeParticles = PlaceEffect(DinosaurEffects.GroundPoof(), Locator("case_middle"), height: 0),
                _boxcastCenter = Locator("case_middle"),
                _Delegates = { OnSecurityTriggered = triggered, OnSecurityReset = reset },
            }
        );

        var bone = PlaceThigh(AnnexItems.LeftBone, Locator("case_piece"), LeftLeg).StartsOn(Locator("case_piece"), "Museum_LeftBone");
        bone.Object.Add(new DisplayCaseItem { _Listeners = { OnSecurityTriggered = triggered, OnSecurityReset = reset } });
        ReturnOnAlarm(bone, AttachPointKind(CASE_BONE_SEAT), triggered);
        bone.OnlyByDay();
        PlaceGem(triggered, reset);
        PlaceText("case_text", "Dinosaurs_Case", Palette.Ink, size: 0.036f);
        // The same word stands on the club's machine.
        PlaceText("canister_text", "Club_FogMachine", Palette.Ink, size: 0.03f).OnlyByDay();
        PlaceLift(triggered, reset);
        ChannelRelay
            .On(triggered)
            .Unless(Happened(AnnexChannels.CanisterTaken))
            .Call(ReachAnswer.PlaceWords(Locator("case_middle"), "Dinosaurs_LightFelt", "Dinosaurs_LightInFog"))
            .OnlyByDay();
    }

    /// <summary>Returns a piece that is pulled out through the beams to the lift. Otherwise it could be picked up from the floor.</summary>
    /// <param name="seat">Where the piece lies on the lift.</param>
    void ReturnOnAlarm(Item piece, AttachPointData seat, BasicEventData triggered)
    {
        const float REACH = 1.2f; // metres
        const float TIME = 0.25f; // seconds
        var (holder, middle) = (new AttachPointReference(seat), Locator("case_middle"));
        // A frame later the hand has let go.
        ChannelRelay
            .On(triggered)
            .AfterFrames(1)
            .Call(() =>
            {
                var (lift, attachable) = (holder.Component!, piece.AttachableItem!);
                if (attachable.IsAttached || Vector3.Distance(piece.Transform.Position, middle.Position) > REACH)
                    return;

                piece.InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
                Tween.Rotation(piece.Transform, lift.Transform.Rotation, TIME);
                Tween
                    .Position(piece.Transform, lift.Transform.Position, TIME)
                    .Ease(Ease.InOutSine)
                    .OnComplete(() =>
                    {
                        attachable.SetCanAttachTrue();
                        attachable.ForceAttach(lift);
                    });
            });
    }

    /// <summary>By night the creature Gem sits where the bone lies by day.</summary>
    void PlaceGem(BasicEventData triggered, BasicEventData reset)
    {
        var gem = CreatureBuilder
            .Place(Creatures.Gem, Locator("gem_place"), new DinoBoneCaseZedAveve())
            .StartingOn(PlaceCreatureSeat("gem_place", "CaseCushion"));
        gem.Object.Add(new DisplayCaseItem { _Listeners = { OnSecurityTriggered = triggered, OnSecurityReset = reset } });
        ReturnOnAlarm(gem.Item, AttachPointKind("CaseCushion"), triggered);
        gem.OnlyInOvertime();
    }

    /// <summary>
    /// The ring whose arrow shows the blue dial's secret angle. It waits in the skeleton's jaw, and fits around the dial.
    /// </summary>
    Item PlaceCodeRing(Transform jaw, BasicEventData offered)
    {
        var seat = PlaceAttachPoint(Locator("dial_blue"), BlueDialSeat, new SphereCollider { Radius = 0.2f });
        // So that the arrow and the dial's mark count from the same place.
        seat.Transform.LocalRotation = Rotations.Euler(0, DIAL_START, 0);
        var ring = LooseItems.Place(THINGS, AnnexItems.CodeRing.Name, jaw, mass: 0.2f);
        // Being hollow, it would touch only the neighbours of the pack's well that it is held over.
        ring.Object.Add(new SphereCollider { Radius = 0.02f, IsTrigger = true });
        ring.OfMetal().StartsOn(jaw, "Museum_CodeRing", isSelectable: false).Fits(new AttachSettings { _AttachPoint = seat.Data });
        ring.Object.Add(
            new DinoCaseCodeRing
            {
                _Item = ring,
                _ArrowSpriteParent = ring.Object.Part("code_ring_arrow").Transform,
                _TargetDialID = BlueDial,
                _AllDialIDs = [BlueDial, GreenDial],
                _Listeners = { OnSetSelectable = offered },
            }
        );
        return ring;
    }

    /// <summary>The lift takes the piece down while security is engaged.</summary>
    void PlaceLift(BasicEventData triggered, BasicEventData reset)
    {
        var sink = new Clip("sink", 1.1f).WithPosition(
            "case_lift",
            new Vector3(0, -SINK_DEPTH, 0),
            Curve.Smooth((0, 0), (0.7f, 1), (1.1f, 1))
        );
        var rise = new Clip("rise", 1.2f).WithPosition(
            "case_lift",
            new Vector3(0, -SINK_DEPTH, 0),
            Curve.Smooth((0, 1), (0.2f, 1), (1.2f, 0))
        );
        var graph = new AnimatorGraph().Trigger("securityOn").Trigger("securityOff");
        var lift = graph.Layer("Base Layer");
        lift.State("Up");
        lift.State(
            "Sink",
            sink.WithEvent(0, nameof(MuseumDisplayCaseAnimEvents.OnDescend)).WithEvent(0.9f, nameof(MuseumDisplayCaseAnimEvents.OnClose))
        );
        lift.State(
            "Rise",
            rise.WithEvent(0, nameof(MuseumDisplayCaseAnimEvents.OnOpen)).WithEvent(0.2f, nameof(MuseumDisplayCaseAnimEvents.OnAscend))
        );
        lift.FromAny().To("Sink").If("securityOn");
        lift.FromAny().To("Rise").If("securityOff");
        lift.From("Rise").To("Up").AtEnd();

        // An animator moves what is below it.
        var shaft = new SceneObject("Lift shaft", Root);
        shaft.Transform.Position = Locator("case_lift").Position;
        Locator("case_lift").SetParent(shaft.Transform);
        shaft.Add(new Animator(graph));
        shaft.Add(new MuseumDisplayCaseAnim { _Listeners = { OnSecurityTriggered = triggered, OnSecurityReset = reset } });
        shaft.Add(new MuseumDisplayCaseAnimEvents());
    }

    /// <param name="name">Of the beams' and the dial's locators.</param>
    /// <param name="color">Shared with the ring around the dial.</param>
    SecurityLaserArray PlaceBeams(
        SceneObject displayCase,
        VXInstanceIDData id,
        string name,
        Color color,
        BasicEventData triggered,
        BasicEventData reset
    )
    {
        var dial = PlaceDial(id, Locator($"dial_{name}"), Locator($"{name}_view"));
        var array = new SceneObject($"{name} beams", displayCase.Transform);
        array.Add(new Body { IsKinematic = true });
        return array.Add(
            new SecurityLaserArray
            {
                _LayerMask = _beamMask,
                _SecurityDial = dial,
                _Lasers = [.. Enumerable.Range(1, 4).Select(i => PlaceBeam(Locator($"beam_{name}_{i}"), color, array, triggered, reset))],
            }
        );
    }

    SecurityLaser PlaceBeam(Transform emitter, Color color, SceneObject array, BasicEventData triggered, BasicEventData reset)
    {
        var beam = new SceneObject("Beam", array.Transform);
        beam.Transform.SetPose(emitter.Position, emitter.Rotation);
        // Smoke looks for colliders that nothing else touches. It fills the case, so one puff shows all beams.
        var air = new SceneObject("Air", beam.Transform) { Transform = { Position = Locator("case_middle").Position } };
        air.SetLayer(GameLayers.NO_COLLISION);
        air.Add(new BoxCollider { IsTrigger = true, Size = new Vector3(0.5f, 0.5f, 1) });
        return beam.Add(
            new SecurityLaser
            {
                _LineRenderer = Model.Load(SetModel).Place("beam", beam.Transform).Get<MeshRenderer>()!,
                _Color = color,
                _Smokable = air.Add(new SmokableProperty()),
                _Listeners = { OnSecurityTriggered = triggered, OnSecurityReset = reset },
            }
        );
    }

    SecurityLaserDial PlaceDial(VXInstanceIDData id, Transform place, Transform view)
    {
        var dial = Controls.Place("dial", place, new AnchoredSpinner { _Movement = DialTurn });
        dial.Transform.LocalRotation *= Rotations.Euler(0, DIAL_START, 0);
        dial.Object.Name = id.Name;
        dial.Object.Add(new HandleView(view));
        dial.Object.Add(new VXInstanceID { _Data = id });
        PlaceThing("dial_pointer", dial.Transform);
        return dial.Object.Add(
            new SecurityLaserDial { _Dial = dial, _Colliders = [.. dial.Object.Transform.Parent!.Object.GetAllInChildren<Collider>()] }
        );
    }
}
