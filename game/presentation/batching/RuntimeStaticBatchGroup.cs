/// <summary>Gathers the batch objects of one material while a scene loads, and batches them when it starts.</summary>
internal sealed class RuntimeStaticBatchGroup : Component
{
    readonly List<RuntimeStaticBatchObject> _members = [];
    bool _batched;

    public static RuntimeStaticBatchGroup Create(Material material, Transform? parent) =>
        new SceneObject("RuntimeStaticBatchGroup-" + material.Name, parent).Add(new RuntimeStaticBatchGroup());

    /// <summary>Takes the object as a child until the group has batched. One that comes later stays where it is, unbatched.</summary>
    public void Add(RuntimeStaticBatchObject member)
    {
        if (_batched)
            return;

        _members.Add(member);
        member.Transform.SetParent(Transform);
    }

    public void RunBatching()
    {
        if (_batched)
            return;

        _batched = true;
        _members.RemoveAll(member => member.IsDestroyed);
        Log.Info($"Child batch objects count: {_members.Count}", Object);
        if (RuntimeStaticBatchManager.batchingEnabled)
            StaticBatch.Combine(Object);

        foreach (var member in _members)
            member.ReturnToStartingParent();
    }

    protected override void OnStart() => RunBatching();
}

/// <summary>Gives the batch objects under it groups of their own, or keeps them out of batching, as under something that moves.</summary>
internal sealed class RuntimeStaticBatchGroupOverride : Component
{
    internal OverrideBehavior overrideBehavior;

    readonly Dictionary<Material, RuntimeStaticBatchGroup> _batchGroups = [];

    public enum OverrideBehavior
    {
        CreateBatchGroupsAsChildrenOfThis = 0,
        ExcludeChildBatchObjectsFromBatching = 1,
    }

    public void RegisterBatchObject(RuntimeStaticBatchObject obj)
    {
        if (overrideBehavior == OverrideBehavior.CreateBatchGroupsAsChildrenOfThis)
            (_batchGroups.GetValueOrDefault(obj.Renderer!.Material) ?? CreateBatchGroup(obj)).Add(obj);
    }

    public RuntimeStaticBatchGroup CreateBatchGroup(RuntimeStaticBatchObject obj) =>
        _batchGroups[obj.Renderer!.Material] = RuntimeStaticBatchGroup.Create(obj.Renderer.Material, Transform);
}

/// <summary>Keeps one batch group per material and scene, for the batch objects that are under no override.</summary>
internal static class RuntimeStaticBatchManager
{
    /// <summary>If false, groups gather and return their objects without batching them.</summary>
    public static bool batchingEnabled
    {
        get => Run.Get<State>().IsEnabled;
        set => Run.Get<State>().IsEnabled = value;
    }

    static Dictionary<(Material, Scene), RuntimeStaticBatchGroup> Groups => Run.Get<State>().Groups;

    public static void RegisterBatchObject(RuntimeStaticBatchObject obj) =>
        (Groups.GetValueOrDefault((obj.Renderer!.Material, obj.Object.Scene)).Live() ?? CreateBatchGroup(obj)).Add(obj);

    public static RuntimeStaticBatchGroup CreateBatchGroup(RuntimeStaticBatchObject obj)
    {
        // The groups of unloaded scenes would keep their members' meshes in memory.
        foreach (var (key, _) in Groups.Where(pair => pair.Value.IsDestroyed).ToList())
            Groups.Remove(key);

        var group = RuntimeStaticBatchGroup.Create(obj.Renderer!.Material, parent: null);
        group.Object.MoveToScene(obj.Object.Scene);
        return Groups[(obj.Renderer.Material, obj.Object.Scene)] = group;
    }

    sealed class State
    {
        public bool IsEnabled { get; set; } = true;
        public Dictionary<(Material, Scene), RuntimeStaticBatchGroup> Groups { get; } = [];
    }
}
