/// <summary>Fits the rectangle on its object to a text, whose rows it keeps about equally long.</summary>
internal class TextBoxSizer : Component
{
    const float RESIZE_TIME = 0.25f; // seconds

    public required Label Text;

    /// <summary>Also sizes the text's own rectangle, and at once: a text that wraps anew while it types is hard to read.</summary>
    public bool ResizeTextObject = true;

    public Vector2 Padding,
        MaxSize = new(1000, float.PositiveInfinity),
        MinSize = new(50, 1);
    public Mode ControlAxes = Mode.Both;

    [Flags]
    public enum Mode
    {
        None = 0,
        Horizontal = 1,
        Vertical = 2,
        Both = 3,
    }

    public virtual float MinX => Controls(Mode.Horizontal) ? MinSize.X : Inner.X;
    public virtual float MinY => Controls(Mode.Vertical) ? MinSize.Y : Inner.Y;
    public virtual float MaxX => Controls(Mode.Horizontal) ? MaxSize.X : Inner.X;
    public virtual float MaxY => Controls(Mode.Vertical) ? MaxSize.Y : Inner.Y;

    LayoutRect Rect => field ??= Object.Get<LayoutRect>()!;

    Vector2 Inner => Rect.Size - Padding;

    public virtual void Refresh(bool animate) => RefreshSize(animate);

    public virtual void RefreshSize(bool animate)
    {
        var textSize = Vector2.Max(new Vector2(MinX, MinY), Vector2.Min(Text.Block.MeasureBalanced(MaxX), new Vector2(MaxX, MaxY)));
        if (ResizeTextObject)
            Text.Block.Width = (Text.Size = textSize with { X = textSize.X + 0.01f }).X;

        Tween.Kill(Rect);
        if (animate)
            Tween.Of(
                Rect,
                static rect => new Vector3(rect.Size, 0),
                static (rect, size) => rect.Size = new Vector2(size.X, size.Y),
                new Vector3(textSize + Padding, 0),
                RESIZE_TIME
            );
        else
            Rect.Size = textSize + Padding;
    }

    bool Controls(Mode axis) => (ControlAxes & axis) != 0;
}
