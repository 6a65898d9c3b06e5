using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>What a modeller made, ready to be placed in scenes. Loaded once and shared by all.</summary>
public sealed class Model
{
    [ProcessWide("decoded files never change")]
    static readonly ConcurrentDictionary<string, Model> _loaded = new();

    internal Model(string name, IReadOnlyList<ModelNode> roots) => (Name, Roots) = (name, roots);

    public string Name { get; }

    public IReadOnlyList<ModelNode> Roots { get; }

    /// <summary>Its animations by name.</summary>
    public IReadOnlyDictionary<string, Clip> Clips { get; internal init; } = new Dictionary<string, Clip>();

    /// <summary>From assets/models. What is missing or damaged gets a line in the log and an orange box in its place.</summary>
    public static Model Load(string name)
    {
        if (_loaded.TryGetValue(name, out var known) || Run.Get<StandIns>().Models.TryGetValue(name, out known))
            return known;

        var file = $"models/{name}.glb";
        var bytes = AssetFiles.Read(file);
        if (bytes is null)
            return StandIn(name);

        try
        {
            return _loaded.GetOrAdd(name, Read(name, bytes));
        }
        catch (AssetException exception)
        {
            Log.Error($"The model {file} can't be used: {exception.Message}");
            return StandIn(name);
        }
    }

    /// <summary>From the bytes of a .glb file.</summary>
    public static Model Read(string name, byte[] bytes)
    {
        try
        {
            var content = GlbFile.Parse(bytes);
            return new Model(name, ModelReader.Read(content)) { Clips = ClipReader.Read(content) };
        }
        catch (Exception exception) when (exception is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException or IndexOutOfRangeException)
        {
            throw new AssetException($"it is damaged ({exception.Message})");
        }
    }

    /// <summary>The whole model below one object of its name.</summary>
    public SceneObject Place(Transform? parent = null)
    {
        var top = new SceneObject(Name, parent);
        var placed = new Dictionary<ModelNode, SceneObject>();
        foreach (var root in Roots)
            Place(root, top.Transform, placed);

        Join(placed);
        return top;
    }

    /// <summary>One node with all below it; it comes to stand where its parent is. A name that the model doesn't have gives an orange box.</summary>
    public SceneObject Place(string node, Transform? parent = null)
    {
        var placed = new Dictionary<ModelNode, SceneObject>();
        var top = Place(Find(node) ?? StandInFor(node), parent, placed);
        top.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        Join(placed);
        return top;
    }

    public ModelNode? Find(string node) => Find(Roots, node);

    static ModelNode? Find(IReadOnlyList<ModelNode> nodes, string name)
    {
        foreach (var node in nodes)
        {
            if (node.Name == name)
                return node;

            if (Find(node.Children, name) is { } found)
                return found;
        }

        return null;
    }

    static SceneObject Place(ModelNode node, Transform? parent, Dictionary<ModelNode, SceneObject> placed)
    {
        var made = new SceneObject(node.Name, parent);
        made.Transform.SetLocalPose(node.Position, node.Rotation);
        made.Transform.LocalScale = node.Scale;
        placed[node] = made;
        if (node.Collider is { } collider)
            made.Add(collider.Make());

        foreach (var child in node.Children)
            Place(child, made.Transform, placed);

        return made;
    }

    // Only now all bones stand.
    static void Join(Dictionary<ModelNode, SceneObject> placed)
    {
        foreach (var (node, made) in placed)
        {
            if (node.Mesh is not { } mesh)
                continue;

            // A skin that is placed without its bones stands as it was modelled.
            var bones = node.Bones.Where(placed.ContainsKey).Select(bone => placed[bone].Transform).ToArray();
            Renderer renderer = bones.Length == 0 && mesh.BlendShapes.Count == 0
                ? new MeshRenderer { Mesh = mesh }
                : new SkinnedRenderer { Mesh = mesh, Bones = bones };
            renderer.Materials = [.. node.IsClear.Select(isClear => isClear ? Material.Clear : Material.Solid)];
            made.Add(renderer);
        }
    }

    // Said once for each run: a shelf may want fifty of what is missing.
    static Model StandIn(string name) => Run.Get<StandIns>().Models[name] = new Model(name, [BoxFor(name)]);

    ModelNode StandInFor(string node)
    {
        var nodes = Run.Get<StandIns>().Nodes;
        if (nodes.TryGetValue((this, node), out var known))
            return known;

        // A model that is missing as a whole was spoken of already.
        if (!Run.Get<StandIns>().Models.ContainsValue(this))
            Log.Error($"The model {Name} has no node \"{node}\"");

        return nodes[(this, node)] = BoxFor(node);
    }

    static ModelNode BoxFor(string name)
    {
        var box = Mesh.Box(new Vector3(0.3f));
        foreach (ref var vertex in box.WriteVertices(box.Vertices.Length))
            vertex.Color = Color.Hex("#FF6A2B");

        return new ModelNode(name) { Mesh = box };
    }

    sealed class StandIns
    {
        public Dictionary<string, Model> Models { get; } = [];
        public Dictionary<(Model, string), ModelNode> Nodes { get; } = [];
    }
}
