namespace Engine;

/// <summary>Text on a canvas, laid out within its rectangle.</summary>
public sealed class Label : Graphic
{
    float _verticalAlign = 0.5f;
    int _builtVersion;

    public Label()
    {
        Color = Color.Hex("#2A2F4F");
        Block.Size = 12;
        BlocksRaycasts = false;
    }

    /// <inheritdoc cref="Text.Block"/>
    public TextBlock Block { get; } = new();

    public string Content { get => Block.Content; set => Block.Content = value; }

    public Font Font { get => Block.Font; set => Block.Font = value; }

    /// <inheritdoc cref="TextBlock.Size"/>
    public float FontSize { get => Block.Size; set => Block.Size = value; }

    public float LineSpacing { get => Block.LineSpacing; set => Block.LineSpacing = value; }

    public TextAlign Align { get => Block.Align; set => Block.Align = value; }

    /// <summary>Vertical alignment of the text: 0 at the rectangle's bottom edge, 1 at its top.</summary>
    public float VerticalAlign { get => _verticalAlign; set => SetAndMarkDirty(ref _verticalAlign, value); }

    internal override bool IsStale(Transform canvas) => _builtVersion != Block.Version || base.IsStale(canvas);

    internal override void AppendGeometry(ShapeBatcher batcher, float alpha)
    {
        Block.TextColor = Color;
        Block.Shading = Shading;
        Block.Width = Size.X;
        _builtVersion = Block.Version;
        var slack = Size - Block.Extent;
        Block.Write(batcher, new Vector2(MinCorner.X + slack.X * Block.Align.Fraction(), MaxCorner.Y - slack.Y * (1 - _verticalAlign)), alpha);
    }
}
