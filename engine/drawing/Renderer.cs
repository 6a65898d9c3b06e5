namespace Engine;

/// <summary>
/// Something visible. A subclass says which mesh it shows for the coming picture; materials, own values, order and place are
/// the same for all.
/// </summary>
public abstract class Renderer : Component
{
    Material[] _materials = [];
    Transform[]? _poseTransforms;

    /// <summary>The material of the mesh's first part. Shared: changing its values changes all who use it.</summary>
    public Material Material
    {
        get => _materials.Length > 0 ? _materials[0] : Material.Opaque;
        set
        {
            // Whoever has asked for the list keeps it as it was.
            if (_materials.Length == 0 || _materials[0] != value)
                _materials = _materials.Length > 1 ? [value, .. _materials[1..]] : [value];
        }
    }

    /// <summary>One for every part of the mesh; the last one serves for all further parts.</summary>
    public IReadOnlyList<Material> Materials
    {
        get => _materials.Length > 0 ? _materials : _materials = [Material.Opaque];
        set => _materials = value == _materials ? _materials : [.. value];
    }

    /// <summary>What this renderer wants different from its material. Several may write here, each his own value.</summary>
    public PropertyBlock Properties { get; } = new();

    /// <summary>Where it takes its reflections from; by itself the middle of what is shown. See <see cref="ReflectionProbe"/>.</summary>
    public Transform? ProbeAnchor { get => field.Live(); set; }

    /// <summary>Among what is seen through: high numbers are drawn over low ones, whatever their distance.</summary>
    public int SortingOrder { get; set; }

    public Color Color
    {
        get => Color.FromVector(GetValue(ShaderProperty.COLOR, Color.WHITE.ToVector()));
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    /// <summary>Around what is shown, in the world.</summary>
    public virtual Bounds Bounds => CurrentMesh is { } mesh ? mesh.Bounds.Transformed(LocalToWorld) : Bounds.EMPTY;

    /// <summary>The mesh as it is to be drawn now, or null for nothing.</summary>
    protected internal abstract Mesh? CurrentMesh { get; }

    /// <summary>From the mesh's space to the world.</summary>
    protected internal virtual Matrix4x4 LocalToWorld => Transform.ToWorld;

    /// <summary>What moves the mesh: its object, or its bones.</summary>
    internal virtual IReadOnlyList<Transform> PoseTransforms => _poseTransforms ??= [Transform];

    internal PoseHistory Poses { get; } = new();

    /// <summary>Before every picture that may show this: the time to rebuild what depends on the eye.</summary>
    protected internal virtual void PrepareToRender(Camera camera) { }

    /// <summary>This renderer's value, or that of its material, or the one given.</summary>
    public Vector4 GetValue(int id, Vector4 fallback = default) =>
        Properties.TryGet(id, out var value) || Material.Properties.TryGet(id, out value) ? value : fallback;

    internal virtual Matrix4x4 GetPoseMatrix(int index) => LocalToWorld;

    internal Material MaterialFor(int subMesh) => _materials.Length == 0 ? Material.Opaque : _materials[Math.Min(subMesh, _materials.Length - 1)];

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Renderers.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Renderers.Remove(this);
}
