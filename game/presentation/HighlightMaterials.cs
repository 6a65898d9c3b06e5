/// <summary>The materials that show what can be done with things.</summary>
internal sealed class HighlightMaterials
{
    /// <summary>Lies on a thing that the player could take.</summary>
    public Material Highlight { get; } = Make("Highlight", Color.Hex("#8792FF"), CullMode.None);

    /// <summary>Shows where a thing goes, or where it lay.</summary>
    public Material Ghost { get; } = Make("Ghost", Color.Hex("#5FF0CF"), CullMode.Back);

    static Material Make(string shader, Color color, CullMode culling)
    {
        var material = new Material(shader) { Name = shader, Queue = Material.TRANSPARENT_QUEUE, BlendMode = BlendMode.Alpha, CullMode = culling, WritesDepth = false, DepthBias = 1 };
        material.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, color);
        return material;
    }
}
