using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>What a modeller made, ready to be placed in scenes. Loaded once and shared by all.</summary>
public sealed class Model
{
    [ProcessWide("decoded files never change")]
    static readonly ConcurrentDictionary<string, Model> _loaded = new();

    internal Model(string name, IReadOnlyList<ModelNode> roots, IReadOnlyDictionary<string, Clip> clips)
    {
        (Name, Roots) = (name, roots);
        Clips = new ModelClips(this, clips);
    }

    public string Name { get; }

    public IReadOnlyList<ModelNode> Roots { get; }

    public ModelClips Clips { get; }

    /// <summary>From assets/models. What is missing or damaged gets a line in the log and an orange box in its place.</summary>
    public static Model Load(string name)
    {
        var file = $"models/{name}.glb";
        var path = AssetFiles.PathOf(file);
        if ((_loaded.GetValueOrDefault(path) ?? StandIns.Known(name)) is { } known)
            return known;

        var bytes = AssetFiles.Read(file);
        if (bytes is null)
            return StandIns.ForModel(name);

        try
        {
            return _loaded.GetOrAdd(path, Read(name, bytes));
        }
        catch (AssetException exception)
        {
            Log.Error($"The model {file} can't be used: {exception.Message}");
            return StandIns.ForModel(name);
        }
    }

    /// <summary>From the bytes of a .glb file.</summary>
    public static Model Read(string name, byte[] bytes)
    {
        try
        {
            var content = GlbFile.Parse(bytes);
            return new Model(name, ModelReader.Read(content), ClipReader.Read(content));
        }
        catch (Exception exception) when (exception
            is JsonException or FormatException or OverflowException or KeyNotFoundException or InvalidOperationException or ArgumentException or IndexOutOfRangeException)
        {
            throw new AssetException($"it is damaged ({exception.Message})");
        }
    }

    /// <summary>Instantiates the whole model under one object, named like the file without its folder.</summary>
    public SceneObject Place(Transform? parent = null)
    {
        var top = new SceneObject(Path.GetFileName(Name), parent);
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
        var top = Place(Node(node), parent, placed);
        top.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        Join(placed);
        return top;
    }

    public ModelNode? Find(string node) => Find(Roots, node);

    /// <summary>A node that has to be there. If it isn't, the log says so and an orange box stands in.</summary>
    public ModelNode Node(string name) => Find(name) ?? StandIns.ForNode(this, name);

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
            renderer.Materials = [.. node.IsClear.Select(isClear => isClear ? Material.Transparent : Material.Opaque)];
            made.Add(renderer);
        }
    }
}
