namespace Engine;

/// <summary>Words on a canvas, set within their rectangle.</summary>
public sealed class Label : Graphic
{
    float _level = 0.5f;
    int _written;

    public Label()
    {
        Color = Color.Hex("#2A2F4F");
        Block.Size = 12;
        CatchesPointers = false;
    }

    /// <inheritdoc cref="Text.Block"/>
    public TextBlock Block { get; } = new();

    public string Words { get => Block.Words; set => Block.Words = value; }

    public Font Font { get => Block.Font; set => Block.Font = value; }

    /// <inheritdoc cref="TextBlock.Size"/>
    public float LetterSize { get => Block.Size; set => Block.Size = value; }

    public float LineSpacing { get => Block.LineSpacing; set => Block.LineSpacing = value; }

    public TextAlign Align { get => Block.Align; set => Block.Align = value; }

    /// <summary>Where the words stand between the rectangle's lower edge, 0, and its upper, 1.</summary>
    public float Level { get => _level; set => Change(ref _level, value); }

    internal override bool IsStale(Transform canvas) => _written != Block.Version || base.IsStale(canvas);

    internal override void Write(ShapeWriter writer, float alpha)
    {
        Block.Ink = Color;
        Block.Look = Look;
        Block.Width = Size.X;
        _written = Block.Version;
        var slack = Size - Block.Extent;
        Block.Write(writer, new Vector2(LowCorner.X + slack.X * Block.Align.Share(), HighCorner.Y - slack.Y * (1 - _level)), alpha);
    }
}
