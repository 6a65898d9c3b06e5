/// <summary>A material and the renderers that are to have it.</summary>
internal sealed class MaterialMap
{
    /// <summary>A label for the reader.</summary>
    internal string _name = "";
    internal required Material _material;
    internal Renderer[] _renderers = [];

    public void Apply()
    {
        foreach (var renderer in _renderers)
            renderer.Material = _material;
    }

    public void UpdateRenderers(Renderer[] renderers) => _renderers = renderers;

    /// <summary>A renderer that is in several maps ends with the material of the last.</summary>
    public static void ApplyAll(MaterialMap[] maps)
    {
        foreach (var map in maps)
            map.Apply();
    }
}

/// <summary>Gives groups of renderers their materials, on request.</summary>
internal sealed class MaterialApplicator : Component
{
    internal required MaterialMap[] _materialMaps;

    public void ApplyMaterials() => MaterialMap.ApplyAll(_materialMaps);

    /// <summary>Fills a map with all renderers on and below this object, inactive ones too.</summary>
    public void ApplyChildRenderersToMaterialMap(int mapIndex) =>
        _materialMaps.ElementAtOrDefault(mapIndex)?.UpdateRenderers([.. Object.GetAllInChildren<Renderer>(includeInactive: true)]);
}

/// <summary>Switches between whole sets of materials, such as a character's clean and sooty looks.</summary>
internal sealed class MaterialSwapper : Component
{
    internal required MaterialSet[] _materialSets;

    /// <summary>An index outside the list takes the nearest set.</summary>
    public void SwapToMaterialSet(int materialSetIndex)
    {
        if (_materialSets.Length > 0)
            MaterialMap.ApplyAll(_materialSets[Math.Clamp(materialSetIndex, 0, _materialSets.Length - 1)]._materialMaps);
    }

    internal sealed class MaterialSet
    {
        /// <summary>A label for the reader.</summary>
        internal string _description = "";
        internal required MaterialMap[] _materialMaps;
    }
}
