/// <summary>
/// Builds the menu's creature, which stretches its curl across the room to point at the scanner. It isn't one of those that are counted.
/// </summary>
internal static class PointingCreature
{
    const float SIZE = 3; // times a creature's own
    const float JAB = 0.025f; // metres

    // From the top of its head, by way of a loop, to just above the scanner.
    static readonly Vector3[] _path =
    [
        new(1.62f, 1.36f, 2),
        new(1.66f, 1.6f, 1.9f),
        new(1.56f, 1.82f, 1.55f),
        new(1.22f, 1.86f, 1.15f),
        new(1, 1.7f, 1),
        new(1.12f, 1.56f, 0.85f),
        new(1.14f, 1.74f, 0.55f),
        new(0.72f, 1.86f, 0.2f),
        new(0.42f, 1.8f, -0.02f),
        new(0.25f, 1.66f, -0.1f),
    ];

    /// <summary>
    /// Builds a new object at each read. Place reads it for the body and PlaceArm for the colour,
    /// so the curl matches the creature as long as both go through here.
    /// </summary>
    static ZedAveveData Data =>
        new()
        {
            Name = "Greeter",
            _VXID = Asset<VXInstanceIDData>("Menu_Greeter"),
            _LevelData = Levels.Menu,
            Shape = CreatureShape.Bun,
            Color = Color.Hex("#FF9FC2"),
        };

    public static void Place(SceneObject room, BasicEventData retractOn)
    {
        var hand = room.Part("pointing_hand");
        var arm = PlaceArm(hand);
        var model = CreatureModel.Place(Data, room.Part("creature_place").Transform);
        model.Transform.LocalScale = new Vector3(SIZE);
        var lookAt = model.Add(new LookAtPlayerIK { _lookSolver = CreatureModel.AddLookSolver(model) });
        model.Add(
            new MainMenuZedAveve
            {
                _LookAt = lookAt,
                _Arm = arm,
                _HandLookAtLocation = hand.Transform,
            }
        );

        // It giggles at whoever is after the hats or itself, and has no patience with whoever pushes START first.
        Answer(PlaceSpot(room.Part("logo").Transform.Position + new Vector3(-2.7f, -0.2f, 0)), size: 0.35f, "zedAveve_giggle");
        // The middle is measured after the model has been scaled, or the spot would fit a creature
        // a third of the size. It is a fixed point that doesn't follow the model, whereas START is
        // watched through its own transform.
        var (middle, start) = (PlaceSpot(Renderer.BoundsOf(model).Centre), room.Part("start_button").Transform);
        // Both sets of words depend on this, so they are no longer shown once retractOn has been
        // raised. The giggle beside the logo has no such condition.
        var hasRetracted = Happened(retractOn);
        Answer(middle, size: 0.25f, "zedAveve_giggle").Unless(hasRetracted).Call(ReachAnswer.PlaceWords(middle, "MainMenu_Greeter"));
        Answer(start, size: 0.14f, "zedAveve_hmph").Unless(hasRetracted).Call(ReachAnswer.PlaceWords(start, "MainMenu_NoPower"));

        // The mitten grows out of the curl, and shrinks back into it.
        ChannelRelay
            .On(arm.OnArmVisibilityUpdated)
            .Call(visibility => hand.Transform.LocalScale = new Vector3(Math.Clamp(8 * visibility, 0.01f, 1)));
        // As the arm reports its visibility, the handler above scales the mitten by eight times
        // that value. It has its full size down to a visibility of 0.125, half of it at 0.0625,
        // and never less than 0.01, which keeps the scale from reaching zero.
        ChannelRelay.On(retractOn).Call(() => arm.Retract(seconds: 0.9f));

        static Transform PlaceSpot(Vector3 position) => new SceneObject("Wanted thing") { Transform = { Position = position } }.Transform;

        // Watches one thing for a hand that reaches for it in vain. The whole creature is squashed
        // whichever thing it is, but the sound comes from the thing. The relay is returned so that
        // callers can add conditions and words.
        ChannelRelay<Item?> Answer(Transform thing, float size, string sound) =>
            ReachWatcher
                .Place("Reach", thing, size, range: 5)
                .InVain()
                .Call(() =>
                {
                    ReachAnswer.Squash(model.Transform);
                    VXAudioManager.PlaySound3DAtTransform(sound, thing);
                });
    }

    static MainMenuArm PlaceArm(SceneObject hand)
    {
        // The arm stays at the origin without a turn, so the points of _path mean the same places
        // to the spline and to the poses set below.
        var arm = new SceneObject("Arm");
        var spline = Spline.Through(arm, _path);
        var renderer = arm.Add(
            new MeshRenderer { Material = Material.Opaque.With(Surface.FILL_CUT, Surface.FILL_BY_VISIBILITY), Color = Data.Color }
        );
        var tube = arm.Add(
            new SplineTubeRenderer
            {
                _Spline = spline,
                _Filter = renderer,
                _radius = 0.016f,
                _segments = 140,
                _featureUV = true,
                _applyVertColors = true,
                _vertColors = new Gradient((0, Color.Hex("#D8D8D8")), (0.4f, Color.WHITE)),
            }
        );

        var tip = new SceneObject("Fingertip", arm.Transform).Transform;
        // Sits at the end of the path and looks along the curl's last direction, so that its Z
        // axis is the way the finger points. The jab below relies on that.
        tip.SetPose(_path[^1], Rotations.Look(spline.GetTangent(1)));
        // Starts by itself and swings for ever: 0.35 s forward by JAB and 0.35 s back.
        tip.Object.Add(
            new SliderTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, JAB),
                _ForwardMoveSettings =
                {
                    _moveTime = 0.35f,
                    _easeType = Ease.InOutSine,
                    _looping = true,
                    _loopType = LoopKind.Yoyo,
                },
                _playOnStart = true,
            }
        );
        // Disabled at first, so the mitten doesn't follow the jabbing fingertip yet. MainMenuArm
        // receives the constraint together with the hand.
        var constraint = hand.Add(new ParentConstraint { Enabled = false });
        constraint.AddSource(tip);
        // Should the hand have no renderer of its own, the arm's takes its place, so _HandRenderer
        // is never null. The guides mark the beginning, the third point and the end of the path.
        return arm.Add(
            new MainMenuArm
            {
                _Spline = spline,
                _SplineTubeRenderer = tube,
                _ArmRenderer = renderer,
                _Hand = hand.Transform,
                _HandRenderer = hand.Get<Renderer>() ?? renderer,
                _HandOrienationGuides =
                [
                    Guide(_path[0], up: Vector3.UnitZ),
                    Guide(_path[2], up: Vector3.UnitY),
                    Guide(_path[^1], up: Vector3.UnitY),
                ],
                _HandConstraint = constraint,
                _revealTime = 1.8f,
                _easeCurve = Curve.Smooth((0, 0), (1, 1)),
            }
        );

        // Turns the guide so that its Y axis points along up: no turn at all for UnitY, a quarter
        // turn for UnitZ at the creature's head.
        Transform Guide(Vector3 position, Vector3 up)
        {
            var guide = new SceneObject("Guide", arm.Transform).Transform;
            guide.SetPose(position, Rotations.FromTo(Vector3.UnitY, up));
            return guide;
        }
    }
}
