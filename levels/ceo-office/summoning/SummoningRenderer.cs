/// <summary>Renderers that share a material, and change to one that can fade while something is summoned.</summary>
internal sealed class SummoningRenderer
{
    internal required Material _summoningMaterial;
    internal required Renderer[] _renderers;

    Material _defaultMaterial = null!;

    public void Init() => _defaultMaterial = _renderers[0].Material;

    public void StartSummon() => SetMaterialOnRenderers(_summoningMaterial);

    public void UpdateSummoningVisibility(float visibility)
    {
        foreach (var renderer in _renderers)
            renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void CancelOrCompleteSummon() => SetMaterialOnRenderers(_defaultMaterial);

    public void SetMaterialOnRenderers(Material material)
    {
        foreach (var renderer in _renderers)
            renderer.Material = material;
    }
}
