namespace Engine;

/// <summary>
/// Substitutes for missing models, nodes and clips (an orange box, an empty clip), so that the rest of the scene is still built.
/// Each missing name is logged once per run, since a shelf may ask for it fifty times.
/// </summary>
internal sealed class Placeholders
{
    readonly Dictionary<string, Model> _models = [];
    readonly HashSet<string> _logged = [];
    readonly Mesh _box = CreateBox();

    static Placeholders RunState => Run.Get<Placeholders>();

    public static Model? Find(string model) => RunState._models.GetValueOrDefault(model);

    public static Model ForModel(string name) => RunState._models[name] = new Model(name, [Box(name)], new Dictionary<string, Clip>());

    public static ModelNode ForNode(Model model, string name)
    {
        if (!IsPlaceholder(model))
            LogOnce($"The model {model.Name} has no node \"{name}\"");

        return Box(name);
    }

    public static Clip ForClip(Model model, string name)
    {
        if (!IsPlaceholder(model))
            LogOnce($"The model {model.Name} has no clip \"{name}\"");

        return new Clip(name, length: 1) { IsPlaceholder = true };
    }

    public static SceneObject ForPart(SceneObject parent, string name)
    {
        if (parent.GetInChildren<MeshRenderer>(includeInactive: true)?.Mesh != RunState._box)
            LogOnce($"{parent.Name} has no part \"{name}\"");

        var part = new SceneObject(name, parent.Transform);
        part.Add(new MeshRenderer { Mesh = RunState._box, Materials = [Material.Opaque] });
        return part;
    }

    // A missing model has been logged already: its nodes and clips need no lines of their own.
    static bool IsPlaceholder(Model model) => Find(model.Name) == model;

    static void LogOnce(string message)
    {
        if (RunState._logged.Add(message))
            Log.Error(message);
    }

    static ModelNode Box(string name) => new(name) { Mesh = RunState._box, Materials = [new ModelMaterial(isTransparent: false)] };

    static Mesh CreateBox()
    {
        var box = Mesh.Box(new Vector3(0.3f));
        foreach (ref var vertex in box.WriteVertices(box.Vertices.Length))
            vertex.Color = Color.Hex("#FF6A2B");

        return box;
    }
}
