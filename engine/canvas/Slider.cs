namespace Engine;

/// <summary>A value from 0 to <see cref="MaxValue"/>, set by dragging along the slider's rectangle from left to right.</summary>
public sealed class Slider : CanvasControl, IDragBegin, IDrag
{
    float _value;

    public VXCallback<float> Changed { get; } = new();

    public float MaxValue { get; set; } = 1;

    /// <summary>The rectangle that stretches from the start of the track to the current value.</summary>
    public LayoutRect? FillBar
    {
        get => field.Live();
        set;
    }

    /// <summary>The handle, anchored at the current value.</summary>
    public LayoutRect? Knob
    {
        get => field.Live();
        set;
    }

    public float Value
    {
        get => _value;
        set
        {
            var clamped = Math.Clamp(value, 0, MaxValue);
            if (_value == clamped)
                return;

            _value = clamped;
            UpdateBarAndKnob();
            Changed.Run(clamped);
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
        if (
            !IsInteractive
            || Object.Get<LayoutRect>() is not { } track
            || pointer.PressCamera is not { } camera
            || !track.TryProject(pointer.Position, camera, out var point)
        )
            return;

        Value = MaxValue * Scalars.InverseLerp(track.MinCorner.X, track.MaxCorner.X, Transform.PointToLocal(point).X);
    }

    void UpdateBarAndKnob()
    {
        var normalized = Scalars.InverseLerp(0, MaxValue, _value);
        if (FillBar is { } bar)
            bar.AnchorMax = bar.AnchorMax with { X = normalized };
        if (Knob is { } knob)
            knob.Anchor = knob.AnchorMin with { X = normalized };
    }
}
