using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Substitutes for missing models, nodes and clips (an orange box that can be touched, an empty clip), so that the rest of the scene is
/// still built. Each missing name is logged once per run, since a shelf may ask for it fifty times.
/// </summary>
internal sealed class Placeholders
{
    // Metres. What is larger would hide what it holds, and buttons are as near to each other.
    const float MAX_BOX_SIZE = 0.1f;

    const string BOX_NAME = "Stand-in";

    // The nodes of all models, made by art/models/outlines.py.
    const string OUTLINES = "models/outlines.json";

    [ProcessWide("read files never change")]
    static readonly ConcurrentDictionary<string, JsonElement> _outlines = new();

    readonly Dictionary<string, Model> _models = [];
    readonly HashSet<string> _logged = [];

    static Placeholders RunState => Run.Get<Placeholders>();

    static Bounds SmallBox => Bounds.FromCentre(Vector3.Zero, new Vector3(MAX_BOX_SIZE));

    public static Model? Find(string model) => RunState._models.GetValueOrDefault(model);

    /// <summary>
    /// A model with boxes in the places of all pieces that can't be read. Of one that nobody has made, it is a single box.
    /// </summary>
    /// <param name="damaged">The file's content, if there is any.</param>
    public static Model ForModel(string name, byte[]? damaged = null)
    {
        if (Find(name) is { } existing)
            return existing;

        var outline = FindOutline(name);
        var sizes = outline is { } json ? ReadBounds(json) : [];
        return RunState._models[name] = (
            damaged is null ? null : Model.Salvage(name, () => GlbFile.Parse(damaged, isCut: true), StandInFor)
        )
            ?? (outline is { } nodes ? Model.Salvage(name, () => GlbFile.Of(nodes), StandInFor) : null)
            ?? new Model(name, [Box(name, SmallBox)], new Dictionary<string, Clip>());

        ModelNode StandInFor(string node) => Box(node, sizes.GetValueOrDefault(node, SmallBox));
    }

    public static ModelNode ForNode(Model model, string name)
    {
        // A missing model has been logged already: its nodes and clips need no lines of their own.
        if (!model.IsStandIn)
            LogOnce($"The model {model.Name} has no node \"{name}\"");

        return Box(name, SmallBox);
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
        if (!parent.GetAllInChildren<MeshRenderer>(includeInactive: true).Exists(static renderer => IsBox(renderer.Mesh)))
            LogOnce($"{parent.Name} has no part \"{name}\"");

        var part = new SceneObject(name, parent.Transform);
        part.Add(new MeshRenderer { Mesh = CreateBox(SmallBox), Materials = [Material.Opaque] });
        // Most parts mark a place, in which nothing must be in the way.
        part.Add(new BoxCollider { Size = SmallBox.Size, IsTrigger = true });
        return part;
    }

    /// <summary>Whether the object stands for something that is missing, which has been logged.</summary>
    public static bool IsStandIn(SceneObject candidate) => IsBox(candidate.Get<MeshRenderer>()?.Mesh);

    public static bool IsBox(Mesh? mesh) => mesh?.Name == BOX_NAME;

    static void LogOnce(string message)
    {
        if (RunState._logged.Add(message))
            Log.Error(message);
    }

    static JsonElement? FindOutline(string model)
    {
        try
        {
            return _outlines.GetOrAdd(AssetFiles.PathOf(OUTLINES), ReadOutlines).GetProperty(model);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException || Model.IsDamage(exception))
        {
            return null;
        }
    }

    static JsonElement ReadOutlines(string path) => JsonDocument.Parse(File.ReadAllBytes(path)).RootElement;

    /// <summary>The bounds of the nodes that have a mesh, by their names.</summary>
    static Dictionary<string, Bounds> ReadBounds(JsonElement outline)
    {
        var bounds = new Dictionary<string, Bounds>();
        foreach (var node in outline.GetProperty("nodes").EnumerateArray())
        {
            if (
                node.TryGetProperty("bounds", out var corners)
                && GlbFile.Floats(corners) is [var left, var bottom, var front, var right, var top, var back]
            )
                bounds[GlbFile.NameOf(node)] = new Bounds(new Vector3(left, bottom, -back), new Vector3(right, top, -front));
        }

        return bounds;
    }

    static ModelNode Box(string name, Bounds bounds) =>
        new(name)
        {
            Mesh = CreateBox(bounds),
            Collider = new ModelCollider(ColliderShape.Box, bounds, [], [], "Generic"),
            Materials = [new ModelMaterial(isTransparent: false)],
        };

    static Mesh CreateBox(Bounds bounds)
    {
        var box = Mesh.Box(Vector3.Min(bounds.Size, new Vector3(MAX_BOX_SIZE)));
        return Mesh.Of(
            BOX_NAME,
            [
                .. box
                    .Vertices.ToArray()
                    .Select(vertex => vertex with { Position = vertex.Position + bounds.Centre, Color = Color.Hex("#FF6A2B") }),
            ],
            [.. box.Triangles]
        );
    }
}
