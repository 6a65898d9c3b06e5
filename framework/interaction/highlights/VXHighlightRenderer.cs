namespace Vorlix.InteractionSystem;

/// <summary>A pooled highlight overlay for one mesh. It fades in when enabled.</summary>
internal sealed class VXHighlightRenderer : Component
{
    /// <summary>The feature of a highlight material that keeps glass clear.</summary>
    public const string SEE_THROUGH = "SEE_THROUGH";

    Transform? _poolParent;
    Material _DefaultMat = null!;
    float _visibility;

    /// <summary>The renderer that draws the overlay.</summary>
    public MeshRenderer Filter { get; private set; } = null!;

    public bool InUse { get; private set; }

    public void Init(MeshRenderer filter)
    {
        Filter = filter;
        _DefaultMat = filter.Material;
        _poolParent = Transform.Parent;
        UpdateVisibility(0);
    }

    public void SetInUse(bool val)
    {
        InUse = val;
        Object.ActiveSelf = val;
        if (val)
            return;

        Filter.Materials = [_DefaultMat];
        if (_poolParent.Live() is { } poolParent)
            Transform.SetParent(poolParent, keepWorldPose: false);
        else
            Object.Destroy();
    }

    /// <summary>Replaces the pool's material until the overlay is released.</summary>
    public void OverrideMaterial(Material mat) => Filter.Material = mat;

    /// <param name="surfaces">The materials of the highlighted mesh.</param>
    public void KeepGlassClear(IReadOnlyList<Material> surfaces)
    {
        var highlight = Filter.Material;
        Filter.Materials = [.. surfaces.Select(surface => surface.IsOpaque ? highlight : highlight.SharedWith(SEE_THROUGH))];
    }

    public void UpdateVisibility(float value)
    {
        _visibility = value;
        Filter.SetInstancedProperty(ShaderProps.VISIBILITY, value);
    }

    protected override void OnEnable() =>
        Tween
            .Of(
                this,
                static overlay => overlay._visibility,
                static (overlay, value) => overlay.UpdateVisibility(value),
                1,
                VXHighlightManager.HIGHLIGHT_FADE_TIME
            )
            .Ease(Ease.InSine)
            .Unscaled()
            .Id(Id);

    protected override void OnDisable()
    {
        Tween.Kill(Id);
        UpdateVisibility(0);
    }
}
