/// <summary>The shared materials for interaction feedback.</summary>
internal sealed class HighlightMaterials
{
    /// <summary>Overlay for an object that the player can grab.</summary>
    public Material Highlight { get; } = Make("Highlight", Palette.Player, CullMode.None);

    /// <summary>Overlay for an object that a tutorial points out.</summary>
    public Material Hint { get; } = Make("Highlight", Color.Hex("#FFD030"), CullMode.None);

    /// <summary>Translucent preview of where an item goes, or where it was.</summary>
    public Material Ghost { get; } = Make("Ghost", Palette.Snap, CullMode.Back);

    static Material Make(string shader, Color color, CullMode culling)
    {
        var material = new Material(shader)
        {
            Name = shader,
            Queue = Material.TRANSPARENT_QUEUE,
            BlendMode = BlendMode.Alpha,
            CullMode = culling,
            WritesDepth = false,
            DepthBias = 1,
        };
        material.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, color);
        return material;
    }
}
