/// <summary>Cached ids of the shader properties that the game sets.</summary>
internal static class ShaderProps
{
    public static readonly int EMISSION_COLOR = ShaderProperty.Id("_EmissionColor");
    public static readonly int COLOR = ShaderProperty.Id("_Color");
    public static readonly int VISIBILITY = ShaderProperty.Id("_Visibility");
    public static readonly int HIGHLIGHT_COLOR = ShaderProperty.Id("_HighlightColor");

    // Global properties, shared by all shaders.
    public static readonly int G_PLAYER_VIEW_POSITION = ShaderProperty.Id("g_PlayerViewPosition");
    public static readonly int G_MSAA_QUALITY = ShaderProperty.Id("g_MSAAQuality");
    public static readonly int G_DITHER_PARAMS = ShaderProperty.Id("g_DitherParams");
}
