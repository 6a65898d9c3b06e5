/// <summary>
/// Bakes mesh renderers into one renderer on a child object, and disables them. The result moves with this object; the sources'
/// own movement and property overrides are lost.
/// </summary>
internal sealed class RuntimeCombinedMeshInstance : Component
{
    IReadOnlyList<MeshRenderer> _objectsToCombine = [];
    MeshRenderer? _combineRenderer;

    /// <summary>Adds an instance to the owner and bakes at once. The list must not be empty.</summary>
    public static MeshRenderer Combine(SceneObject owner, IReadOnlyList<MeshRenderer> renderers)
    {
        var instance = owner.Add(new RuntimeCombinedMeshInstance());
        instance.SetMeshes(renderers);
        instance.Iniitialize();
        return instance.GetCombineMeshRenderer() ?? throw new ArgumentException("There is nothing to combine", nameof(renderers));
    }

    public void SetMeshes(IReadOnlyList<MeshRenderer> renderers) => _objectsToCombine = renderers;

    /// <summary>Null until something has been baked.</summary>
    public MeshRenderer? GetCombineMeshRenderer() => _combineRenderer;

    /// <summary>Bakes the sources as they stand now, replacing an earlier result.</summary>
    public void Iniitialize()
    {
        if (_objectsToCombine.Count == 0)
            return;

        _combineRenderer ??= new SceneObject("Combined_" + Object.Name, Transform).Add(new MeshRenderer());
        _combineRenderer.Object.Layer = _objectsToCombine[0].Object.Layer;
        _combineRenderer.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        _combineRenderer.Transform.LocalScale = Vector3.One;

        var toLocal = Transform.ToLocal;
        var byMaterial = _objectsToCombine
            .SelectMany(source => MeshCombiner.PiecesOf(source, toLocal))
            .GroupBy(piece => piece.Material)
            .ToList();
        _combineRenderer.Mesh = MeshCombiner.Combine(_combineRenderer.Object.Name, byMaterial);
        _combineRenderer.Materials = [.. byMaterial.Select(group => group.Key)];
        _combineRenderer.Enabled = true;
        foreach (var source in _objectsToCombine)
            source.Enabled = false;
    }

    protected override void OnDestroy() => _combineRenderer?.Mesh = null;
}

/// <summary>Combines a list of renderers when its scene loads.</summary>
internal sealed class SimpleMeshCombineGroup : Component, IContentCheck
{
    internal required IReadOnlyList<MeshRenderer> _objectsToCombine;

    public IEnumerable<string> FindContentProblems() => _objectsToCombine.Count == 0 ? ["There are no renderers to combine."] : [];

    protected override void OnCreate()
    {
        if (_objectsToCombine.Count > 0)
            RuntimeCombinedMeshInstance.Combine(Object, _objectsToCombine);
    }
}
