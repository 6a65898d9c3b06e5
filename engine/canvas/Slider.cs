namespace Engine;

/// <summary>A value that is set by pulling along its rectangle, from left to right or from bottom to top.</summary>
public sealed class Slider : CanvasControl, IDragBegin, IDrag
{
    float _value;

    public event Action<float>? Changed;

    public float Low { get; set; }
    public float High { get; set; } = 1;

    /// <summary>Only whole numbers.</summary>
    public bool IsWhole { get; set; }

    public bool IsUpright { get; set; }

    /// <summary>Reaches from the beginning to the value.</summary>
    public Rectangle? Bar { get => field.Live(); set; }

    /// <summary>Rides on the value.</summary>
    public Rectangle? Knob { get => field.Live(); set; }

    public float Value
    {
        get => _value;
        set
        {
            var allowed = Math.Clamp(IsWhole ? MathF.Round(value) : value, Math.Min(Low, High), Math.Max(Low, High));
            if (_value == allowed)
                return;

            _value = allowed;
            ShowValue();
            Changed.Tell(allowed);
        }
    }

    protected override Transform? Springy => Knob?.Transform;

    protected internal override void OnCreate()
    {
        base.OnCreate();
        ShowValue();
    }

    protected override void OnPress(PointerEvent pointer) => Follow(pointer);

    void IDragBegin.OnDragBegin(PointerEvent pointer) => Follow(pointer);

    void IDrag.OnDrag(PointerEvent pointer) => Follow(pointer);

    // The pointer may have stayed where it was on the screen while the eye behind it has turned: ask anew each time.
    void Follow(PointerEvent pointer)
    {
        if (!CanBeUsed || Object.Get<Rectangle>() is not { } track || pointer.PressCamera is not { } camera || !track.TryProject(pointer.Position, camera, out var point))
            return;

        var local = Transform.PointToLocal(point);
        var share = (new Vector2(local.X, local.Y) - track.LowCorner) / Vector2.Max(track.Size, new Vector2(float.Epsilon));
        Value = float.Lerp(Low, High, Math.Clamp(IsUpright ? share.Y : share.X, 0, 1));
    }

    void ShowValue()
    {
        var share = Scalars.InverseLerp(Low, High, _value);
        if (Bar is { } bar)
            bar.HighAnchor = IsUpright ? new Vector2(bar.HighAnchor.X, share) : new Vector2(share, bar.HighAnchor.Y);
        if (Knob is { } knob)
            knob.Anchor = IsUpright ? new Vector2(knob.LowAnchor.X, share) : new Vector2(share, knob.LowAnchor.Y);
    }
}
