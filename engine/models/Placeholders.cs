using System.Text.Json;

namespace Engine;

/// <summary>
/// Substitutes for missing models, nodes and clips (an orange box that can be touched, an empty clip), so that the rest of the scene is still built.
/// Each missing name is logged once per run, since a shelf may ask for it fifty times.
/// </summary>
internal sealed class Placeholders
{
    const float BOX_SIZE = 0.1f;        // metres: as near to each other as buttons are, each can still be pushed

    // The nodes of all models, made by art/models/outlines.py.
    const string OUTLINES = "models/outlines.json";

    readonly Dictionary<string, Model> _models = [];
    readonly HashSet<string> _logged = [];
    readonly Mesh _box = CreateBox();
    readonly ModelCollider _boxCollider = new(ColliderShape.Box, Bounds.FromCentre(Vector3.Zero, new Vector3(BOX_SIZE)), [], [], "Generic");

    static Placeholders RunState => Run.Get<Placeholders>();

    public static Model? Find(string model) => RunState._models.GetValueOrDefault(model);

    /// <summary>A model with boxes in the places of all pieces that can't be read. Of one that nobody has made, it is a single box.</summary>
    /// <param name="damaged">The file's content, if there is any.</param>
    public static Model ForModel(string name, byte[]? damaged = null)
    {
        if (Find(name) is { } existing)
            return existing;

        return RunState._models[name] = (damaged is null ? null : Model.Salvage(name, () => GlbFile.Parse(damaged, isCut: true), Box(name)))
            ?? Model.Salvage(name, () => GlbFile.Of(JsonDocument.Parse(File.ReadAllBytes(AssetFiles.PathOf(OUTLINES))).RootElement.GetProperty(name)), Box(name))
            ?? new Model(name, [Box(name)], new Dictionary<string, Clip>());
    }

    public static ModelNode ForNode(Model model, string name)
    {
        // A missing model has been logged already: its nodes and clips need no lines of their own.
        if (!model.IsStandIn)
            LogOnce($"The model {model.Name} has no node \"{name}\"");

        return Box(name);
    }

    public static Clip ForClip(Model model, string name)
    {
        if (!model.IsStandIn)
            LogOnce($"The model {model.Name} has no clip \"{name}\"");

        return new Clip(name, length: 1) { IsPlaceholder = true };
    }

    public static SceneObject ForPart(SceneObject parent, string name)
    {
        // Several models may stand below the parent, and the part be missing because one of them is.
        if (!parent.GetAllInChildren<MeshRenderer>(includeInactive: true).Exists(IsBox))
            LogOnce($"{parent.Name} has no part \"{name}\"");

        var part = new SceneObject(name, parent.Transform);
        part.Add(new MeshRenderer { Mesh = RunState._box, Materials = [Material.Opaque] });
        // Most parts mark a place, in which nothing must be in the way.
        part.Add(new BoxCollider { Size = new Vector3(BOX_SIZE), IsTrigger = true });
        return part;
    }

    /// <summary>Whether the object stands for something that is missing, which has been logged.</summary>
    public static bool IsStandIn(SceneObject candidate) => IsBox(candidate.Get<MeshRenderer>());

    static bool IsBox(MeshRenderer? renderer) => renderer?.Mesh == RunState._box;

    static void LogOnce(string message)
    {
        if (RunState._logged.Add(message))
            Log.Error(message);
    }

    static ModelNode Box(string name) => new(name) { Mesh = RunState._box, Collider = RunState._boxCollider, Materials = [new ModelMaterial(isTransparent: false)] };

    static Mesh CreateBox()
    {
        var box = Mesh.Box(new Vector3(BOX_SIZE));
        foreach (ref var vertex in box.WriteVertices(box.Vertices.Length))
            vertex.Color = Color.Hex("#FF6A2B");

        return box;
    }
}
