using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A visible submesh with everything needed to draw it.</summary>
internal struct RenderItem
{
    public PropertyBlock Overrides;
    public SkinnedRenderer? Skin;
    public Mesh Mesh;
    public SubMesh Part;
    public CompiledMaterial Material;
    public int StateId;
    public Matrix4x4 LocalToWorld;
    public float ReflectionIntensity;
    public bool IsFading,
        IsMirrored,
        IsInFront;

    /// <summary>The submesh's index in the mesh of a <see cref="StaticBatch"/>, if it is drawn from one.</summary>
    public int? StaticIndex;
}

/// <summary>One camera's visible items in draw order: opaque ones grouped by render state, then transparent ones back to front.</summary>
internal sealed class RenderQueue(RenderStateRegistry states)
{
    const int MAX_QUEUE = 4095;

    // Metres. A mesh whose bounds have a longer diagonal is sorted as a room.
    const float ROOM_DIAGONAL = 5;

    readonly List<RenderItem> _items = [];

    // The index makes the sort stable: a canvas's submeshes are all at one distance, yet must overlap in order.
    readonly List<(ulong Key, int Index)> _order = [];
    readonly List<OcclusionVolume> _occlusionVolumes = [];
    readonly PropertyBlock _noOverrides = new();
    readonly Mesh _skybox = CreateSkybox();
    CameraView _view;
    float _farSquared;
    bool _cullsBehindWalls;

    public int Count => _items.Count;

    public ref readonly RenderItem this[int index] => ref CollectionsMarshal.AsSpan(_items)[_order[index].Index];

    public void Collect(Camera camera, in CameraView view, in FrameInfo frame, RenderSystem system)
    {
        _view = view;
        _farSquared = camera.Far * camera.Far;
        _cullsBehindWalls = camera.UsesOcclusionCulling;
        _items.Clear();
        _order.Clear();
        _occlusionVolumes.Clear();
        foreach (var occluder in system.Occluders)
            _occlusionVolumes.Add(new OcclusionVolume(occluder, view));

        for (var i = 0; i < system.Renderers.Count; i++)
        {
            var renderer = system.Renderers[i];
            if ((camera.CullingMask & (1u << renderer.Object.Layer)) == 0)
                continue;

            try
            {
                Collect(renderer, camera, frame, system.Probes);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, renderer);
            }
        }

        if (camera.ClearMode == ClearMode.Sky && SceneLighting.SkyMaterial is { } sky)
            Add(
                new RenderItem
                {
                    Overrides = _noOverrides,
                    Mesh = _skybox,
                    LocalToWorld = Matrix4x4.Identity,
                },
                _skybox.Part(0),
                sky,
                order: 0,
                distance: 0
            );

        _order.Sort();
    }

    public bool IsVisible(in Bounds bounds) => IsInView(bounds) && !(_cullsBehindWalls && IsOccluded(bounds));

    bool IsInView(in Bounds bounds) =>
        // The frustum's corners reach farther than the far clip distance, and would take in the next floor.
        _view.IsInFrustum(bounds)
        && Vector3.DistanceSquared(bounds.ClosestPoint(_view.Eye), _view.Eye) <= _farSquared;

    bool IsOccluded(in Bounds bounds)
    {
        foreach (ref readonly var volume in CollectionsMarshal.AsSpan(_occlusionVolumes))
        {
            if (volume.Occludes(bounds))
                return true;
        }

        return false;
    }

    void Collect(Renderer renderer, Camera camera, in FrameInfo frame, List<ReflectionProbe> probes)
    {
        if (renderer.CurrentMesh is not { } mesh)
            return;

        var skin = renderer is SkinnedRenderer { IsSkinned: true } skinned ? skinned : null;
        var toWorld = skin is not null ? Matrix4x4.Identity : renderer.Poses.GetMatrix(renderer, 0, frame);
        var bounds = skin is not null ? renderer.Bounds : mesh.Bounds.Transformed(toWorld);
        // What is drawn over everything shows through walls, unless it is only in front of all in its room.
        var isShown =
            renderer.IsInFront ? IsInView(bounds) && !IsOccluded(bounds)
            : renderer.Material.TestsDepth ? IsVisible(bounds)
            : IsInView(bounds);
        if (!isShown && !(GetBoundsPadding(renderer) is > 0 and var padding && IsVisible(bounds.Expanded(padding))))
            return;

        if (renderer.MinApparentSize > 0 && bounds.Size.Length() < renderer.MinApparentSize * Vector3.Distance(bounds.Centre, _view.Eye))
            return;

        renderer.PrepareToRender(camera);
        mesh = renderer.CurrentMesh;
        if (mesh is null)
            return;

        var item = new RenderItem
        {
            Overrides = renderer.Properties,
            Skin = skin,
            Mesh = mesh,
            LocalToWorld = toWorld,
            ReflectionIntensity = ReflectionProbe.IntensityAt(renderer.ProbeAnchor?.Position ?? bounds.Centre, probes),
            IsMirrored = skin is null && toWorld.GetDeterminant() < 0,
            IsInFront = renderer.IsInFront,
        };
        var distance = Vector3.DistanceSquared(bounds.Centre, _view.Eye);
        if (renderer is MeshRenderer { Batch: { } batch } batched && batch.StillMatches(batched))
        {
            item.Mesh = batch.Mesh;
            item.LocalToWorld = Matrix4x4.Identity;
            item.IsMirrored = false;
            for (var i = 0; i < batch.SubMeshIndices.Length; i++)
            {
                item.StaticIndex = batch.SubMeshIndices[i];
                Add(item, batch.Mesh.SubMeshes[batch.SubMeshIndices[i]], renderer.MaterialFor(i), renderer.SortingOrder, distance);
            }

            return;
        }

        if (renderer.MinApparentDetail > 0)
            item.Mesh = mesh = Simplify(renderer, mesh, bounds);

        for (var i = 0; i < mesh.PartCount; i++)
            Add(item, mesh.Part(i), renderer.MaterialFor(i), renderer.SortingOrder, distance);
    }

    Mesh Simplify(Renderer renderer, Mesh mesh, in Bounds bounds)
    {
        // In the mesh's units.
        var distance = Vector3.Distance(bounds.ClosestPoint(_view.Eye), _view.Eye) / Math.Max(renderer.Transform.ToWorld.X.Length(), 1e-6f);
        Mesh source;
        float detail;
        if (renderer is SkinnedRenderer { IsSkinned: true, Mesh: { } unmorphed } skinned)
        {
            // A skinned mesh is simplified without its blend shapes, so it keeps its detail while they can be seen.
            (source, detail) = (unmorphed, distance * renderer.MinApparentDetail);
            if (skinned.MorphSize > detail)
                return mesh;
        }
        else
        {
            // Where small things are left out, larger ones are drawn coarser.
            (source, detail) = (mesh, distance * Math.Max(renderer.MinApparentDetail, renderer.MinApparentSize / 2));
        }

        if (source.IsDynamic)
            return mesh;

        var simplified = source.Simplifier.Within(detail);
        return simplified == source ? mesh : simplified;
    }

    float GetBoundsPadding(Renderer renderer)
    {
        var padding = 0f;
        for (var i = 0; i < renderer.Materials.Count; i++)
        {
            // Only features move vertices, and most materials have none.
            if (renderer.Materials[i] is not { Keywords.Count: > 0, Compiled: var compiled })
                continue;

            compiled.Refresh(states);
            padding = Math.Max(padding, compiled.GetBoundsPadding(renderer.Properties));
        }

        return padding;
    }

    void Add(RenderItem item, SubMesh part, Material material, int order, float distance)
    {
        var compiled = material.Compiled;
        compiled.Refresh(states);
        var visibility = compiled.GetVisibility(item.Overrides);
        if (part.Count == 0 || visibility <= 0)
            return;

        var stateId = compiled.StateIdFor(item.Overrides, states);
        var isFading = visibility < 0.999f && compiled.Source.Visibility == VisibilityMode.Fades && !compiled.State.IsTransparent;
        if (isFading)
            stateId = states.IdOf(states[stateId] with { BlendMode = BlendMode.Alpha });
        if (item.IsInFront)
            stateId = states.IdOf(states[stateId] with { IsInFront = true });

        item.Part = part;
        item.Material = compiled;
        item.StateId = stateId;
        item.IsFading = isFading;
        var key =
            isFading || compiled.Queue >= Material.FIRST_SORTED_QUEUE
                ? TransparentSortKey(order, isFading ? Material.TRANSPARENT_QUEUE : compiled.Queue, distance)
                : OpaqueSortKey(compiled.Queue, item, distance);
        _order.Add((key, _items.Count));
        _items.Add(item);
    }

    /// <summary>
    /// Room-sized meshes come last, nearest first, because the depth test then rejects much of them. Before them, the streamed meshes of
    /// a render state stand together, so that they become one batch.
    /// </summary>
    static ulong OpaqueSortKey(int queue, in RenderItem item, float distance)
    {
        var isRoom = item.StaticIndex is null && item.Mesh.Bounds.Size.Length() > ROOM_DIAGONAL;
        var order = isRoom
            ? BitConverter.SingleToInt32Bits(distance)
            : (RuntimeHelpers.GetHashCode(item.Mesh) + (item.StaticIndex ?? 0)) & int.MaxValue;
        return ((ulong)Math.Clamp(queue, 0, MAX_QUEUE) << 50)
            | (isRoom ? 1ul << 49 : 0)
            | ((ulong)(item.StateId & 0x1FFFF) << 32)
            | (Batcher.IsStreamed(item) ? 0 : 1ul << 31)
            | (uint)order;
    }

    static ulong TransparentSortKey(int order, int queue, float distance) =>
        (1ul << 63)
        | ((ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 43)
        | ((ulong)Math.Clamp(queue, 0, MAX_QUEUE) << 31)
        | (uint)(int.MaxValue - BitConverter.SingleToInt32Bits(distance));

    /// <summary>A box with its faces turned inwards.</summary>
    static Mesh CreateSkybox()
    {
        var skybox = Mesh.Box(Vector3.One);
        skybox.WriteTriangles(skybox.Triangles.Length).Reverse();
        return skybox;
    }
}
