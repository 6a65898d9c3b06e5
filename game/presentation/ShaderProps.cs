/// <summary>The values that the game sets on its shaders, looked up once.</summary>
internal static class ShaderProps
{
    public static readonly int EMISSION_COLOR = ShaderProperty.Id("_EmissionColor");
    public static readonly int COLOR = ShaderProperty.Id("_Color");
    public static readonly int VISIBILITY = ShaderProperty.Id("_Visibility");
    public static readonly int HIGHLIGHT_COLOR = ShaderProperty.Id("_HighlightColor");
}
