/// <summary>What splash screen and menu warm up. A floor adds nothing here: its models' materials are found in their files.</summary>
internal static class GameShaders
{
    /// <summary>The default materials, and those that are on no renderer until they are first shown.</summary>
    public static ShaderCollectionData Common
    {
        get
        {
            var feedback = Run.Get<HighlightMaterials>();
            return ScriptableShaderCollectionBaker.Bake([
                Material.Opaque,
                Material.Transparent,
                feedback.Highlight,
                feedback.Highlight.SharedWith(VXHighlightRenderer.SEE_THROUGH),
                feedback.Ghost,
                .. TrophyEffectTemplate.Materials,
            ]);
        }
    }

    /// <summary>The materials of all model files.</summary>
    public static ShaderCollectionData OfModels => ScriptableShaderCollectionBaker.Bake(Model.FindAllMaterials());
}

/// <summary>
/// Warms whatever a level's renderers need beyond <see cref="GameShaders"/>, inactive ones too, while its first frame is still black.
/// </summary>
internal sealed class SceneShaderWarmer : Component
{
    protected override void OnStart()
    {
        foreach (var renderer in Scenes.FindAll<Renderer>(includeInactive: true))
            ShaderWarmup.Add(renderer);
    }
}
