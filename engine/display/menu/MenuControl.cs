using SkiaSharp;

namespace Engine;

/// <summary>A button, switch or slider of the headset's menu. Positions are in the panel's layout units.</summary>
public abstract class MenuControl(string term, SKRect area)
{
    public string Term => term;

    public SKRect Area => area;

    /// <summary>The control is repainted when this changes.</summary>
    public virtual float Value => 0;

    /// <summary>While it says no, the control is pale and does nothing.</summary>
    public Func<bool> IsAvailable { get; init; } = static () => true;

    /// <summary>Called while the mouse button that went down on this control is held.</summary>
    public virtual void Drag(Vector2 pointer) { }

    /// <summary>Called when the mouse button goes down and up on this control, or for Enter.</summary>
    public virtual void Click() { }

    /// <summary>Called for the arrow keys.</summary>
    /// <param name="direction">-1 for left, 1 for right.</param>
    public virtual void Step(int direction) { }

    internal abstract void Paint(Painter painter, bool isHovered, bool isPressed);

    /// <summary>The dark pill under a control's cap or knob. It has a rim while the pointer or the arrow keys are there.</summary>
    private protected static void PaintBed(Painter painter, SKRect area, bool isHovered)
    {
        painter.Pill(area, OverlayColors.Ink);
        if (isHovered)
            painter.Outline(area, area.Height / 2, OverlayColors.Amber, 2.5f);
    }

    private protected static SKColor Lit(SKColor color, bool isHovered) => isHovered ? color.Mix(OverlayColors.Cream, 0.18f) : color;

    private protected static void PaintKnob(Painter painter, float x, float y, float radius, bool isHovered)
    {
        painter.Canvas.DrawCircle(x, y, radius + 2.5f, painter.Fill(OverlayColors.Ink));
        painter.GlossyPill(new SKRect(x - radius, y - radius, x + radius, y + radius), Lit(OverlayColors.Orange, isHovered));
    }
}

internal sealed class MenuButton(string term, SKRect area, Action click) : MenuControl(term, area)
{
    public SKColor Face { get; init; } = OverlayColors.Cream;

    public SKColor Print { get; init; } = OverlayColors.Ink;

    /// <summary>The term that stands on the button instead of its own while the player is asked to click again, or null.</summary>
    public Func<string?> Question { get; init; } = static () => null;

    public override float Value => (IsAvailable() ? 1 : 0) + (Question() is null ? 0 : 2);

    public override void Click()
    {
        if (IsAvailable())
            click();
    }

    internal override void Paint(Painter painter, bool isHovered, bool isPressed)
    {
        var isAvailable = IsAvailable();
        PaintBed(painter, Area, isHovered && isAvailable);
        var cap = SKRect.Inflate(Area, -5, -5.5f);
        cap.Offset(0, isPressed && isAvailable ? 1.5f : -1.5f);
        painter.GlossyPill(cap, isAvailable ? Lit(Face, isHovered) : Face.Mix(OverlayColors.Teal, 0.7f));
        var label = Painter.Line($"<b>{Localisation.Translate(Question() ?? Term)}</b>", 0.46f * Area.Height, cap.Width - cap.Height);
        painter.Text(label, cap.MidX, cap.MidY + 0.5f, Print, TextAlign.Center);
    }
}

internal sealed class MenuSwitch(string term, SKRect area, Func<bool> isOn, Action toggle) : MenuControl(term, area)
{
    const float WIDTH = 62,
        HEIGHT = 30;

    public override float Value => isOn() ? 1 : 0;

    public override void Click() => toggle();

    public override void Step(int direction)
    {
        if (isOn() != direction > 0)
            toggle();
    }

    internal override void Paint(Painter painter, bool isHovered, bool isPressed)
    {
        painter.Text(
            Painter.Line(Localisation.Translate(Term), 22, Area.Width - WIDTH - 16),
            Area.Left + 6,
            Area.MidY,
            OverlayColors.Cream
        );
        var slot = SKRect.Create(Area.Right - WIDTH, Area.MidY - HEIGHT / 2, WIDTH, HEIGHT);
        PaintBed(painter, slot, isHovered);
        if (isOn())
            painter.Pill(SKRect.Inflate(slot, -4, -4), OverlayColors.Amber);

        PaintKnob(painter, isOn() ? slot.Right - HEIGHT / 2 : slot.Left + HEIGHT / 2, slot.MidY, HEIGHT / 2 - 2.5f, isHovered);
    }
}

/// <summary>A slider with evenly spaced stops.</summary>
internal sealed class MenuSlider(string term, SKRect area, float[] stops, Func<float> get, Action<float> set) : MenuControl(term, area)
{
    const float KNOB_RADIUS = 12.5f,
        TRACK_HEIGHT = 16;

    /// <summary>How the value is written, as for <see cref="float.ToString(string)"/>.</summary>
    public required string Format { get; init; }

    public override float Value => get();

    float FirstStopX => Area.Left + 15;

    float StopSpacing => (Area.Width - 30) / (stops.Length - 1);

    int Stop => stops.Index().MinBy(stop => MathF.Abs(stop.Item - Value)).Index;

    public override void Drag(Vector2 pointer) => SetStop((int)MathF.Round((pointer.X - FirstStopX) / StopSpacing));

    public override void Step(int direction) => SetStop(Stop + direction);

    internal override void Paint(Painter painter, bool isHovered, bool isPressed)
    {
        var (labelY, trackY) = (Area.Top + 14, Area.Bottom - 16);
        var number = Painter.Line(Value.ToString(Format, Localisation.NumberFormat), 22);
        painter.Text(Painter.Line(Localisation.Translate(Term), 22, Area.Width - 80), Area.Left + 6, labelY, OverlayColors.Cream);
        painter.Text(number, Area.Right - 6, labelY, OverlayColors.Amber, TextAlign.Right);

        var track = SKRect.Create(Area.Left + 4, trackY - TRACK_HEIGHT / 2, Area.Width - 8, TRACK_HEIGHT);
        var knobX = FirstStopX + StopSpacing * Stop;
        PaintBed(painter, track, isHovered);
        painter.Pill(SKRect.Inflate(track, -4.5f, -4.5f) with { Right = knobX }, OverlayColors.Amber);
        PaintKnob(painter, knobX, trackY, KNOB_RADIUS, isHovered);
    }

    void SetStop(int stop) => set(stops[Math.Clamp(stop, 0, stops.Length - 1)]);
}
