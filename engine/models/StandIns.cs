namespace Engine;

/// <summary>
/// What takes the place of a model, or of a piece of one, that isn't there: an orange box, a clip that stands still. So the rest of
/// the scene is built all the same. Each loss is told once a run, since a shelf may want fifty of what is missing.
/// </summary>
internal sealed class StandIns
{
    readonly Dictionary<string, Model> _models = [];
    readonly HashSet<string> _told = [];
    readonly Mesh _box = MakeBox();

    static StandIns RunState => Run.Get<StandIns>();

    public static Model? Known(string model) => RunState._models.GetValueOrDefault(model);

    public static Model ForModel(string name) => RunState._models[name] = new Model(name, [Box(name)], new Dictionary<string, Clip>());

    public static ModelNode ForNode(Model model, string name)
    {
        if (!Is(model))
            Tell($"The model {model.Name} has no node \"{name}\"");

        return Box(name);
    }

    public static Clip ForClip(Model model, string name)
    {
        if (!Is(model))
            Tell($"The model {model.Name} has no clip \"{name}\"");

        return new Clip(name, length: 1);
    }

    public static SceneObject ForPart(SceneObject whole, string name)
    {
        if (whole.GetInChildren<MeshRenderer>(includeInactive: true)?.Mesh != RunState._box)
            Tell($"{whole.Name} has no part \"{name}\"");

        var part = new SceneObject(name, whole.Transform);
        part.Add(new MeshRenderer { Mesh = RunState._box, Materials = [Material.Opaque] });
        return part;
    }

    // What is missing as a whole was spoken of already.
    static bool Is(Model model) => Known(model.Name) == model;

    static void Tell(string loss)
    {
        if (RunState._told.Add(loss))
            Log.Error(loss);
    }

    static ModelNode Box(string name) => new(name) { Mesh = RunState._box, IsClear = [false] };

    static Mesh MakeBox()
    {
        var box = Mesh.Box(new Vector3(0.3f));
        foreach (ref var vertex in box.WriteVertices(box.Vertices.Length))
            vertex.Color = Color.Hex("#FF6A2B");

        return box;
    }
}
