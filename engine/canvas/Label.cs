/*
 * Draws a text block inside the label's rectangle: the properties pass through to the block, and a
 * version comparison tells when its geometry must be written again.
 */
namespace Engine;

/// <summary>Text on a canvas, laid out within its rectangle and centred vertically.</summary>
public sealed class Label : Graphic
{
    int _builtVersion;

    public Label()
    {
        Color = Color.Hex("#2A2F4F");
        Block.Size = 12;
        BlocksRaycasts = false;
    }

    /// <inheritdoc cref="Text.Block"/>
    public TextBlock Block { get; } = new();

    public string Content
    {
        get => Block.Content;
        set => Block.Content = value;
    }

    /// <inheritdoc cref="TextBlock.Size"/>
    public float FontSize
    {
        get => Block.Size;
        set => Block.Size = value;
    }

    public TextAlign Align
    {
        get => Block.Align;
        set => Block.Align = value;
    }

    internal override bool IsStale(Transform canvas) => _builtVersion != Block.Version || base.IsStale(canvas);

    internal override void AppendGeometry(ShapeBatcher batcher, float alpha)
    {
        Block.TextColor = Color;
        Block.Shading = Shading;
        Block.Width = Size.X;
        // Read after the assignments above, so a version change that they cause counts as built.
        _builtVersion = Block.Version;
        // Room left around the text, split evenly above and below: a height of 40 with text 30
        // high starts 5 under the upper edge.
        var slack = Size - Block.Extent;
        Block.Write(batcher, new Vector2(MinCorner.X + slack.X * Block.Align.Fraction(), MaxCorner.Y - slack.Y / 2), alpha);
    }
}
