using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>The nodes and clips of a .glb file, ready to be placed in scenes. Loaded once and shared.</summary>
public sealed class Model
{
    [ProcessWide("decoded files never change")]
    static readonly ConcurrentDictionary<string, Model> _loaded = new();

    [ProcessWide("decoded files never change")]
    static readonly ConcurrentDictionary<string, ModelMaterial[]> _materials = new();

    internal Model(string name, IReadOnlyList<ModelNode> roots, IReadOnlyDictionary<string, Clip> clips)
    {
        (Name, Roots) = (name, roots);
        Clips = new ModelClips(this, clips);
    }

    public string Name { get; }

    public IReadOnlyList<ModelNode> Roots { get; }

    public ModelClips Clips { get; }

    /// <summary>Whether boxes take the place of the model or of pieces of it, because its file is missing or damaged.</summary>
    public bool IsStandIn => Placeholders.Find(Name) == this;

    /// <summary>
    /// Loads assets/models/NAME.glb, as in "lobby/lobby". The pieces of a missing file, and the damaged ones of any, are logged and
    /// replaced by orange boxes.
    /// </summary>
    public static Model Load(string name)
    {
        var file = $"models/{name}.glb";
        var path = AssetFiles.PathOf(file);
        Run.Get<Usage>().Add(path);
        if (_loaded.GetValueOrDefault(path) is { } loaded)
            return loaded;

        if (Placeholders.Find(name) is null && AssetFiles.Read(file) is { } bytes)
        {
            try
            {
                return _loaded.GetOrAdd(path, Read(name, bytes));
            }
            catch (AssetException exception)
            {
                Log.Error($"The model {file} can't be used as it is: {exception.Message}");
                Placeholders.ForModel(name, bytes);
            }
        }

        Scenes.Active.IsIncomplete = true;
        return Placeholders.ForModel(name);
    }

    /// <summary>
    /// The distinct materials of all model files, without decoding their meshes.
    /// A damaged file is skipped here and logged when it is loaded.
    /// </summary>
    public static IEnumerable<Material> FindAllMaterials() =>
        AssetFiles
            .Find("models", ".glb")
            .SelectMany(static file => _materials.GetOrAdd(AssetFiles.PathOf(file), ReadMaterials))
            .Select(static material => material.Resolve())
            .Distinct();

    /// <summary>
    /// Forgets the models that an earlier scene of this run has loaded, and the present one hasn't.
    /// They are read again when they are wanted.
    /// </summary>
    internal static void UnloadUnused()
    {
        foreach (var path in Run.Get<Usage>().ReleaseEarlier())
            _loaded.TryRemove(path, out _);
    }

    internal static void OnSceneUnloaded() => Run.Get<Usage>().BeginScene();

    /// <summary>Parses the bytes of a .glb file.</summary>
    public static Model Read(string name, byte[] bytes)
    {
        try
        {
            var file = GlbFile.Parse(bytes);
            return new Model(name, ModelReader.Read(file), ClipReader.Read(file));
        }
        catch (Exception exception) when (exception is not AssetException && IsDamage(exception))
        {
            throw new AssetException($"it is damaged ({exception.Message})");
        }
    }

    /// <summary>Reads what is whole in a file. Returns null if not even its nodes are.</summary>
    /// <inheritdoc cref="ModelReader.Read(GlbFile, Func{string, ModelNode})" path="/param"/>
    internal static Model? Salvage(string name, Func<GlbFile> parse, Func<string, ModelNode> standInFor)
    {
        try
        {
            var file = parse();
            return new Model(name, ModelReader.Read(file, standInFor), ClipReader.Read(file, skipsDamaged: true));
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            return null;
        }
    }

    /// <summary>Instantiates the whole model under one object, named like the file without its folder.</summary>
    public SceneObject Place(Transform? parent = null)
    {
        var top = new SceneObject(Path.GetFileName(Name), parent);
        var placed = new Dictionary<ModelNode, SceneObject>();
        foreach (var root in Roots)
            Place(root, top.Transform, placed);

        AddRenderers(placed);
        return top;
    }

    /// <summary>Instantiates one node and its descendants at the parent's origin. An unknown name gives an orange box.</summary>
    public SceneObject Place(string node, Transform? parent = null)
    {
        var placed = new Dictionary<ModelNode, SceneObject>();
        var top = Place(Node(node), parent, placed);
        top.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        AddRenderers(placed);
        return top;
    }

    public ModelNode? Find(string node) => Find(Roots, node);

    /// <summary>The node with this name. An unknown name is logged and gives an orange box.</summary>
    public ModelNode Node(string name) => Find(name) ?? Placeholders.ForNode(this, name);

    internal static bool IsDamage(Exception exception) =>
        exception
            is AssetException
                or JsonException
                or FormatException
                or OverflowException
                or KeyNotFoundException
                or InvalidOperationException
                or ArgumentException
                or IndexOutOfRangeException;

    static ModelMaterial[] ReadMaterials(string path)
    {
        try
        {
            return [.. ModelReader.ReadMaterials(GlbFile.Parse(File.ReadAllBytes(path))).DistinctBy(static material => material.Key)];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException || IsDamage(exception))
        {
            return [];
        }
    }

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
        var instance = new SceneObject(node.Name, parent);
        instance.Transform.SetLocalPose(node.Position, node.Rotation);
        instance.Transform.LocalScale = node.Scale;
        placed[node] = instance;
        if (node.Collider is { } collider)
            instance.Add(collider.Create());

        foreach (var child in node.Children)
            Place(child, instance.Transform, placed);

        return instance;
    }

    // A second pass, because a skinned renderer needs all its bones to exist.
    static void AddRenderers(Dictionary<ModelNode, SceneObject> placed)
    {
        foreach (var (node, instance) in placed)
        {
            if (node.Mesh is not { } mesh)
                continue;

            // A skin that is placed without its bones stays in its bind pose.
            var bones = node.Bones.Where(placed.ContainsKey).Select(bone => placed[bone].Transform).ToArray();
            Renderer renderer =
                bones.Length == 0 && mesh.BlendShapes.Count == 0
                    ? new MeshRenderer { Mesh = mesh }
                    : new SkinnedRenderer { Mesh = mesh, Bones = bones };
            renderer.Materials = [.. node.Materials.Select(material => material.Resolve())];
            instance.Add(renderer);
        }
    }

    /// <summary>The paths of the models that a run has asked for.</summary>
    sealed class Usage : IDisposable
    {
        /// <summary>How many runs use each model. None may unload what another one shows.</summary>
        [ProcessWide("counts the users in all runs")]
        static readonly ConcurrentDictionary<string, int> _users = new();

        /// <summary>Since the present scene began to load.</summary>
        readonly HashSet<string> _now = [];

        readonly HashSet<string> _before = [];

        public void Add(string path)
        {
            if (_now.Add(path) && !_before.Contains(path))
                _users.AddOrUpdate(path, 1, static (_, count) => count + 1);
        }

        public void BeginScene()
        {
            _before.UnionWith(_now);
            _now.Clear();
        }

        /// <summary>Ends the use of models that only earlier scenes have asked for.</summary>
        /// <returns>The models of which that was the last use.</returns>
        public List<string> ReleaseEarlier()
        {
            var unused = _before.Except(_now).Where(IsLastUse).ToList();
            _before.Clear();
            return unused;
        }

        public void Dispose()
        {
            BeginScene();
            ReleaseEarlier();
        }

        static bool IsLastUse(string path) => _users.AddOrUpdate(path, 0, static (_, count) => count - 1) == 0;
    }
}
