using static VXLODObject;

/// <summary>
/// Merges the <see cref="CombinableSkinnedMesh"/> pieces below it into one mesh per level of detail on one renderer, and switches
/// the pieces off. It is created before the animators, which bind their clips to the merged blend shapes.
/// </summary>
[Order(Order.DEFAULT - 1)]
internal sealed class SkinnedMeshCombiner : Component
{
    /// <summary>Draws the merged mesh. It may be one of the pieces.</summary>
    internal required SkinnedRenderer _Renderer;

    /// <summary>The pieces' bones are matched by name with the transforms below this one.</summary>
    internal required Transform _Skeleton;

    /// <summary>Gets the merged mesh of each level. Without one, the renderer shows the finest.</summary>
    internal VXLODSkinnedMeshObject? _LODObject;

    internal IReadOnlyList<SceneObject> _OptionalObjectsToDelete = [];

    readonly List<Transform> _finalBones = [];

    protected override void OnCreate()
    {
        var pieces = Object.GetAllInChildren<CombinableSkinnedMesh>().OrderBy(piece => !piece.IsBaseMesh).ToList();
        _finalBones.AddRange(_Renderer.Bones);
        var boneMaps = pieces.ConvertAll(piece => piece.Renderer.Bones.Select(MapBone).ToArray());
        var materials = pieces.SelectMany(piece => piece.Renderer.Materials).ToList();
        var useSubMeshes = materials.Distinct().Count() > 1;

        var merged = new List<(LODLevel Level, Mesh Mesh)>();
        foreach (var level in (ReadOnlySpan<LODLevel>)[LODLevel.High, LODLevel.Medium, LODLevel.Low])
        {
            var merger = new SkinnedMeshMerger(_finalBones.Count);
            for (var i = 0; i < pieces.Count; i++)
                merger.Add(pieces[i].GetLODMesh(level), boneMaps[i], pieces[i].Renderer.Materials.Count);

            if (!merger.IsEmpty)
                merged.Add((level, merger.Build($"{Object.Name}_{level}", useSubMeshes)));
        }

        if (merged.Count == 0)
            return;

        foreach (var piece in pieces.Where(piece => piece.Renderer != _Renderer))
            piece.Object.ActiveSelf = false;

        _Renderer.Bones = _finalBones;
        _Renderer.Materials = useSubMeshes ? materials : [materials[0]];
        _Renderer.Mesh = merged[0].Mesh;
        foreach (var (level, mesh) in merged)
            _LODObject?.GetLODGroup(level)._renderers.Add(new(_Renderer, mesh));

        _LODObject?.Initialize();
        _LODObject?.ForceRefresh();
        foreach (var leftover in _OptionalObjectsToDelete)
            leftover.Destroy();
    }

    /// <summary>The index of the skeleton's bone of the same name in the shared list, which grows as needed.</summary>
    int MapBone(Transform pieceBone)
    {
        var name = pieceBone.Object.Name;
        var bone = _Skeleton.Object.Name == name ? _Skeleton : _Skeleton.Object.Find(name)?.Transform;
        if (bone is null)
        {
            Log.Error($"The skeleton has no bone \"{name}\"; its vertices follow the root", this);
            bone = _Skeleton;
        }

        if (!_finalBones.Contains(bone))
            _finalBones.Add(bone);

        return _finalBones.IndexOf(bone);
    }
}
