/// <summary>A cardboard likeness of a character, posed and pressed flat. It pops up, rocks, and waves a mitten on a stick.</summary>
/// <param name="PlaceModel">Places the character at the world's origin, facing +Z. It is destroyed once it has been pressed.</param>
/// <param name="Pose">The clip that poses it.</param>
internal sealed record CutOut(string Name, Func<SceneObject> PlaceModel, Clip Pose, float Scale)
{
    const float POSE_TIME = 0.85f; // seconds into the clip

    /// <summary>Places what the left mitten holds, with the grip at the world's origin.</summary>
    public Func<SceneObject>? Held { get; init; }

    /// <param name="model">A model on the cast's skeleton.</param>
    public static CutOut Of(string model) =>
        new(Path.GetFileName(model), () => Model.Load(model).Place(), Model.Load("cast/clips").Clips["wave"], Scale: 0.85f);

    public static CutOut Of(ZedAveveData creature) =>
        new(creature.Name, () => CreatureModel.Place(creature, parent: null, clip: null), CreatureGraph.Clip("fidget_wave"), Scale: 4.4f);

    /// <summary>Stands it on a stage, facing -Z.</summary>
    /// <param name="turn">Its place in the order of popping up. No two turns rock in step.</param>
    public SceneObject Place(Transform stage, Vector3 position, int turn)
    {
        var stand = new SceneObject($"Cut-out of {Name}", stage);
        stand.Transform.SetLocalPose(position, Rotations.Euler(0, 180, 0));
        var hinge = new SceneObject("Hinge", stand.Transform);
        hinge.Add(new PopUp { _delay = 0.45f + 0.14f * turn });
        var figure = new SceneObject("Figure", hinge.Transform);
        figure.Add(new Rocker { _degrees = new Vector3(0, 0, 3), _period = 2.07f + 0.13f * turn });

        var model = PlaceModel();
        model.Add(new ClipPlayer(Pose)).ShowFrame(0, POSE_TIME);
        model.Transform.LocalScale *= Scale;
        var hands = model
            .GetAllInChildren<SkinnedRenderer>()
            .SelectMany(static piece => piece.Bones)
            .Distinct()
            .Where(static bone => bone.Object.Name is "hand.L" or "hand.R")
            .ToList();
        var pieces = CardboardPress.Bake(model);
        var body = CardboardPress.Press(pieces.Where(facet => !hands.Exists(facet.Follows)));
        figure.Add(new MeshRenderer { Mesh = body });
        // On an object of its own: the shadow of a tall figure is thrown forwards, which would leave the foot in the air.
        new SceneObject("Foot", stand.Transform).Add(
            new BlobShadow
            {
                Footprint = Bounds.FromCentre(new Vector3(0, 0.03f, 0), new Vector3(0.95f * body.Bounds.Size.X, 0.06f, 0.36f)),
            }
        );
        foreach (var hand in hands)
            PlaceArm(figure.Transform, hand, pieces.Where(facet => facet.Follows(hand)), turn);

        Discard(model);
        return stand;
    }

    static void Discard(SceneObject model)
    {
        model.ActiveSelf = false;
        model.Destroy();
    }

    /// <summary>A stick that turns on a pin behind the body, with the mitten on its end.</summary>
    void PlaceArm(Transform figure, Transform hand, IEnumerable<CardboardPress.Facet> mitten, int turn)
    {
        var waves = hand.Object.Name == "hand.R";
        var held = waves ? null : Held?.Invoke();
        // The wave is drawn in and up, to keep it off the neighbour's face, and what is held must clear the floor.
        var wrist =
            hand.Position
            * (
                waves ? new Vector3(0.66f, 1.12f, 0)
                : held is null ? new Vector3(0.9f, 0.9f, 0)
                : new Vector3(1.22f, 1.15f, 0)
            );
        var pin = new Vector3(0.3f * wrist.X, (waves ? 0.62f : 0.9f) * wrist.Y, 0);
        var arm = new SceneObject("Arm", figure);
        arm.Transform.LocalPosition = pin;
        arm.Add(new Rocker { _degrees = new Vector3(0, 0, waves ? 11 : 3), _period = waves ? 1.03f + 0.07f * turn : 2.6f });
        AddLayer(CardboardPress.Stick(wrist - pin), new Vector3(0, 0, -0.05f));
        AddLayer(CardboardPress.Press(mitten), wrist - pin - (hand.Position with { Z = 0 }) + new Vector3(0, 0, 0.11f));
        if (held is null)
            return;

        held.Transform.LocalScale *= Scale;
        AddLayer(CardboardPress.Press(CardboardPress.Bake(held)), wrist - pin + new Vector3(0, 0, 0.07f));
        Discard(held);

        void AddLayer(Mesh mesh, Vector3 position) =>
            new SceneObject("Layer", arm.Transform).Add(new MeshRenderer { Mesh = mesh }).Transform.LocalPosition = position;
    }
}
