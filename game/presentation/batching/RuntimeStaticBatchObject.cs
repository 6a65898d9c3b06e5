/// <summary>
/// Marks a kit piece that never moves, to be drawn in one batch with the others of its material. It lives under its
/// <see cref="RuntimeStaticBatchGroup"/> for the scene's first tick, then returns to its parent.
/// </summary>
internal sealed class RuntimeStaticBatchObject : Component
{
    /// <summary>The renderer whose material picks the group. Defaults to the first one on or under this object.</summary>
    internal MeshRenderer? _Renderer;

    Transform? _startingParent;
    bool _initialized;

    public MeshRenderer? Renderer => _Renderer ??= Object.GetInChildren<MeshRenderer>(includeInactive: true);

    /// <summary>Joins a group. Later calls do nothing.</summary>
    public void Init()
    {
        if (_initialized)
            return;

        (_initialized, _startingParent) = (true, Transform.Parent);
        if (Renderer is null)
            Log.Error("A batch object needs a mesh renderer", this);
        else if (Transform.Parent?.Object.GetInParents<RuntimeStaticBatchGroupOverride>() is { } nearest)
            nearest.RegisterBatchObject(this);
        else
            RuntimeStaticBatchManager.RegisterBatchObject(this);
    }

    public void ReturnToStartingParent()
    {
        if (_startingParent is { IsDestroyed: true })
            Object.Destroy();
        else
            Transform.SetParent(_startingParent);
    }

    protected override void OnCreate() => Init();
}

/// <summary>Lets batch objects that start inactive join their scene's batches.</summary>
internal sealed class RuntimeStaticBatchForceInit : Component
{
    /// <summary>Every batch object on or under these joins.</summary>
    internal IReadOnlyList<SceneObject> parentObjects = [];

    internal IReadOnlyList<RuntimeStaticBatchObject> objectsToInit = [];

    protected override void OnCreate()
    {
        var pieces = parentObjects
            .SelectMany(parent => parent.GetAllInChildren<RuntimeStaticBatchObject>(includeInactive: true))
            .Concat(objectsToInit);
        foreach (var piece in pieces)
            piece.Init();
    }
}
