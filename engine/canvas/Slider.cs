namespace Engine;

/// <summary>A value set by dragging along the slider's rectangle, from left to right or from bottom to top.</summary>
public sealed class Slider : CanvasControl, IDragBegin, IDrag
{
    float _value;

    public event Action<float>? Changed;

    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1;

    public bool UsesWholeNumbers { get; set; }

    public bool IsVertical { get; set; }

    /// <summary>The rectangle that stretches from the start of the track to the current value.</summary>
    public LayoutRect? FillBar { get => field.Live(); set; }

    /// <summary>The handle, anchored at the current value.</summary>
    public LayoutRect? Knob { get => field.Live(); set; }

    public float Value
    {
        get => _value;
        set
        {
            var clamped = Math.Clamp(UsesWholeNumbers ? MathF.Round(value) : value, Math.Min(MinValue, MaxValue), Math.Max(MinValue, MaxValue));
            if (_value == clamped)
                return;

            _value = clamped;
            UpdateBarAndKnob();
            Changed.Raise(clamped);
        }
    }

    protected override Transform? ScaleTarget => Knob?.Transform;

    protected internal override void OnCreate()
    {
        base.OnCreate();
        UpdateBarAndKnob();
    }

    protected override void OnPress(PointerEvent pointer) => DragTo(pointer);

    void IDragBegin.OnDragBegin(PointerEvent pointer) => DragTo(pointer);

    void IDrag.OnDrag(PointerEvent pointer) => DragTo(pointer);

    // Always reproject: the camera may have turned while the pointer's screen position stayed the same.
    void DragTo(PointerEvent pointer)
    {
        if (!IsInteractiveInHierarchy || Object.Get<LayoutRect>() is not { } track || pointer.PressCamera is not { } camera || !track.TryProject(pointer.Position, camera, out var point))
            return;

        var local = Transform.PointToLocal(point);
        var normalized = (new Vector2(local.X, local.Y) - track.MinCorner) / Vector2.Max(track.Size, new Vector2(float.Epsilon));
        Value = float.Lerp(MinValue, MaxValue, Math.Clamp(IsVertical ? normalized.Y : normalized.X, 0, 1));
    }

    void UpdateBarAndKnob()
    {
        var normalized = Scalars.InverseLerp(MinValue, MaxValue, _value);
        if (FillBar is { } bar)
            bar.AnchorMax = IsVertical ? new Vector2(bar.AnchorMax.X, normalized) : new Vector2(normalized, bar.AnchorMax.Y);
        if (Knob is { } knob)
            knob.Anchor = IsVertical ? new Vector2(knob.AnchorMin.X, normalized) : new Vector2(normalized, knob.AnchorMin.Y);
    }
}
