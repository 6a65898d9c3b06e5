/// <summary>The materials that show what can be done with things.</summary>
internal sealed class Glows
{
    /// <summary>Lies on a thing that the player could take.</summary>
    public Material Highlight { get; } = Make("Highlight", Color.Hex("#8792FF"), Culling.None);

    /// <summary>Shows where a thing goes, or where it lay.</summary>
    public Material Ghost { get; } = Make("Ghost", Color.Hex("#5FF0CF"), Culling.Back);

    static Material Make(string shader, Color color, Culling culling)
    {
        var material = new Material(shader) { Name = shader, Queue = Material.CLEAR_QUEUE, Blending = Blending.Alpha, Culling = culling, WritesDepth = false, Lift = 1 };
        material.Properties.Set(ShaderProps.HIGHLIGHT_COLOR, color);
        return material;
    }
}
