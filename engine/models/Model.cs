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
        if (_loaded.TryGetValue(name, out var known))
            return known;

        var file = $"models/{name}.glb";
        var bytes = AssetFiles.Read(file);
        if (bytes is null)
            return StandIn(name);

        try
        {
            var content = GlbFile.Parse(bytes);
            return _loaded.GetOrAdd(name, new Model(name, ModelReader.Read(content)) { Clips = ClipReader.Read(content) });
        }
        catch (Exception exception) when (exception is AssetException or JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException or IndexOutOfRangeException)
        {
            Log.Error($"The model {file} can't be used: {exception.Message}");
            return StandIn(name);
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

    /// <summary>One node with all below it; it comes to stand where its parent is.</summary>
    public SceneObject Place(string node, Transform? parent = null)
    {
        var placed = new Dictionary<ModelNode, SceneObject>();
        var top = Place(Find(node) ?? throw new ArgumentException($"The model {Name} has no node \"{node}\""), parent, placed);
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

            Renderer renderer = node.Bones.Count == 0
                ? new MeshRenderer { Mesh = mesh }
                : new SkinnedRenderer { Mesh = mesh, Bones = [.. node.Bones.Select(bone => placed[bone].Transform)] };
            renderer.Materials = [.. node.IsClear.Select(isClear => isClear ? Material.Clear : Material.Solid)];
            made.Add(renderer);
        }
    }

    static Model StandIn(string name)
    {
        var box = Mesh.Box(new Vector3(0.3f));
        foreach (ref var vertex in box.WriteVertices(box.Vertices.Length))
            vertex.Color = Color.Hex("#FF6A2B");

        return new Model(name, [new ModelNode(name) { Mesh = box }]);
    }
}
