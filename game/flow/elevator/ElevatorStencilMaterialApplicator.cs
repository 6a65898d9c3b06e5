/// <summary>While the player is on a teleport point, draws some renderers only where they are seen through a doorway's mask.</summary>
internal sealed class ElevatorStencilMaterialApplicator : Component
{
    /// <summary>The value that the doorway's mask must write.</summary>
    public const int STENCIL_REF_VALUE = 5;

    public static readonly int STENCIL_REF_PROP = ShaderProperty.Id("_StencilRef"),
        STENCIL_MASK_PROP = ShaderProperty.Id("_StencilReadMask");

    internal required IReadOnlyList<Renderer> _Renderers;
    internal VXTeleportPointData? _PointToEnableStencilData;
    internal bool _applyOnStartup;

    StencilRenderer[] _stencilRenderers = [];
    VXTeleportPoint? _point;

    protected override void OnCreate()
    {
        _point = VXTeleportManager.GetPoint(_PointToEnableStencilData);
        // Distinct gives a material shared by several renderers one copy, so they still share
        // after the swap. It also keeps ToDictionary from throwing on a repeated key.
        var copies = _Renderers
            .SelectMany(static renderer => renderer.Materials)
            .Distinct()
            .ToDictionary(static material => material, CopyWithStencil);
        // The normal arrays are read here, before any swap, so that leaving the point puts back
        // exactly these. Both arrays keep the order of the renderer's materials, so each copy
        // lands on its own sub-mesh.
        _stencilRenderers =
        [
            .. _Renderers.Select(renderer => new StencilRenderer(
                renderer,
                [.. renderer.Materials],
                [.. renderer.Materials.Select(material => copies[material])]
            )),
        ];
    }

    protected override void OnEnable()
    {
        Hear(_point?.OnPointEntered, ApplyStencilMaterials);
        Hear(_point?.OnPointExited, ApplyNormalMaterials);
    }

    protected override void OnStart()
    {
        // The player may stand on the point already, so the state is checked once here. The null
        // test matters: with no point and no current point, null would equal null and switch the
        // masking on.
        if (_applyOnStartup || (_point is not null && VXTeleportManager.GetCurrentPoint() == _point))
            ApplyStencilMaterials();
    }

    static Material CopyWithStencil(Material material)
    {
        var copy = material.With(Surface.DOORWAY);
        copy.Properties.Set(STENCIL_REF_PROP, STENCIL_REF_VALUE);
        // The read mask is the same 5 (binary 101), so only those two bits count: in a masked
        // compare, a stored 7 passes for 5 too.
        copy.Properties.Set(STENCIL_MASK_PROP, STENCIL_REF_VALUE);
        return copy;
    }

    void ApplyStencilMaterials() => Array.ForEach(_stencilRenderers, static renderer => renderer.ApplyStencilMat());

    void ApplyNormalMaterials() => Array.ForEach(_stencilRenderers, static renderer => renderer.ApplyNormalMat());

    /// <summary>A renderer with both versions of its materials, one for each sub-mesh.</summary>
    internal sealed record StencilRenderer(Renderer _renderer, Material[] _normalMats, Material[] _stencilMats)
    {
        public void ApplyStencilMat() => _renderer.Materials = _stencilMats;

        public void ApplyNormalMat() => _renderer.Materials = _normalMats;
    }
}
