namespace Engine;

/// <summary>
/// Base class of everything visible. A subclass supplies the mesh for the coming frame; materials, property overrides,
/// sorting and placement are handled here.
/// </summary>
public abstract class Renderer : Component
{
    /// <summary>For models: about a pixel and a half in a window 720 high.</summary>
    private protected const float MODEL_DETAIL = 0.003f;

    Material[] _materials = [];
    Transform[]? _poseTransforms;

    /// <summary>The world bounds of all that an object shows, with its children. Empty if that is nothing.</summary>
    public static Bounds BoundsOf(SceneObject shown) =>
        shown.GetAllInChildren<Renderer>().Aggregate(Bounds.EMPTY, static (bounds, renderer) => bounds.Including(renderer.Bounds));

    /// <summary>The first submesh's material. It is shared: changing its values affects every renderer that uses it.</summary>
    public Material Material
    {
        get => _materials.Length > 0 ? _materials[0] : Material.Opaque;
        set
        {
            // Copy on write: a list that Materials has returned must not change.
            if (_materials.Length == 0 || _materials[0] != value)
                _materials = _materials.Length > 1 ? [value, .. _materials[1..]] : [value];
        }
    }

    /// <summary>One material per submesh; the last one also serves any further submeshes.</summary>
    public IReadOnlyList<Material> Materials
    {
        get => _materials.Length > 0 ? _materials : _materials = [Material.Opaque];
        set => _materials = value == _materials ? _materials : [.. value];
    }

    /// <summary>This renderer's overrides of its material's values. Several components may each write their own properties.</summary>
    public PropertyBlock Properties { get; } = new();

    /// <summary>The point that picks the <see cref="ReflectionProbe"/>; null uses the centre of the bounds.</summary>
    public Transform? ProbeAnchor
    {
        get => field.Live();
        set;
    }

    /// <summary>Among transparent objects, a higher order is drawn over a lower one, whatever their distance.</summary>
    public int SortingOrder { get; set; }

    /// <summary>
    /// Drawn over all that isn't in front too, the player's hands included. Walls still hide it, as far as they are an <see cref="Occluder"/>.
    /// </summary>
    public bool IsInFront { get; set; }

    /// <summary>The renderer isn't drawn while its bounds' diagonal, divided by its distance from the camera, is below this.</summary>
    public float MinApparentSize { get; set; }

    /// <summary>
    /// Detail whose size, divided by its distance from the camera, is below this may be simplified away. Dynamic meshes never are.
    /// </summary>
    public float MinApparentDetail { get; set; }

    public Color Color
    {
        get => Color.FromVector(GetValue(ShaderProperty.COLOR, Color.WHITE.ToVector()));
        set => Properties.Set(ShaderProperty.COLOR, value);
    }

    /// <summary>World-space bounds.</summary>
    public virtual Bounds Bounds => CurrentMesh is { } mesh ? mesh.Bounds.Transformed(LocalToWorld) : Bounds.EMPTY;

    /// <summary>The mesh to draw now, or null to draw nothing.</summary>
    protected internal abstract Mesh? CurrentMesh { get; }

    protected internal virtual Matrix4x4 LocalToWorld => Transform.ToWorld;

    /// <summary>The transforms that pose the mesh: the object's own, or the bones.</summary>
    internal virtual IReadOnlyList<Transform> PoseTransforms => _poseTransforms ??= [Transform];

    internal PoseHistory Poses { get; } = new();

    /// <summary>Called for each camera after the renderer has passed culling. Rebuild view-dependent geometry here.</summary>
    protected internal virtual void PrepareToRender(Camera camera) { }

    /// <summary>The renderer's override, else the material's value, else the fallback.</summary>
    public Vector4 GetValue(int id, Vector4 fallback = default) =>
        Properties.TryGet(id, out var value) || Material.Properties.TryGet(id, out value) ? value : fallback;

    /// <summary>
    /// Turns on a feature of <see cref="Surface"/> for this renderer. Renderers that shared a material go on sharing one.
    /// </summary>
    public void EnableFeature(string keyword) => Materials = [.. Materials.Select(material => material.SharedWith(keyword))];

    internal virtual Matrix4x4 GetPoseMatrix(int index) => LocalToWorld;

    internal Material MaterialFor(int subMesh) =>
        _materials.Length == 0 ? Material.Opaque : _materials[Math.Min(subMesh, _materials.Length - 1)];

    protected internal override void OnEnable() => Run.Get<RenderSystem>().Renderers.Add(this);

    protected internal override void OnDisable() => Run.Get<RenderSystem>().Renderers.Remove(this);
}
