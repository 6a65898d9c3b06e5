using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws the headset's menu: a padded panel under a half sun, with the controls on the left and the list of keys on the right.
/// </summary>
internal sealed class MenuView
{
    // Sizes in layout units.
    const float CREST_HEIGHT = 84;
    const float SHADOW_MARGIN = 44;
    const float CONTROL_MARGIN = 4;
    const float CORNER_RADIUS = 44;

    readonly HeadsetMenu _menu;
    readonly OverlayImage _dimmer,
        _panel;

    // Each control has a picture of its own: at a high resolution the whole panel takes too long to paint for every pointer move.
    readonly (OverlayImage Image, Look Painted)[] _controls;
    (float Scale, SystemLanguage Language) _painted;

    public MenuView(QuadRenderer quads, HeadsetMenu menu)
    {
        _menu = menu;
        (_dimmer, _panel) = (new OverlayImage(quads), new OverlayImage(quads));
        _controls = [.. menu.Controls.Select(_ => (new OverlayImage(quads), default(Look)))];
        using var painter = _dimmer.Paint(Vector2.One, scale: 1);
        painter.Canvas.Clear(OverlayColors.Ink);
    }

    static Vector2 PanelOffset => new(SHADOW_MARGIN, CREST_HEIGHT);

    /// <summary>
    /// The panel's upper left corner in pixels, and its pixels per layout unit. In a small window it fills all, and the crest is cut off.
    /// </summary>
    public static (Vector2 Corner, float Scale) Place(Vector2 window)
    {
        var fit = window / (HeadsetMenu.PanelSize + new Vector2(12));
        var scale = Math.Min(Math.Min(fit.X, fit.Y), Math.Max(1, window.Y / 720));
        var corner = (window - HeadsetMenu.PanelSize * scale) / 2;
        var hasRoomForCrest = corner.Y > 0.6f * CREST_HEIGHT * scale;
        return (corner + new Vector2(0, hasRoomForCrest ? 0.45f * CREST_HEIGHT * scale : 0), scale);
    }

    public void Draw(in OverlayFrame frame)
    {
        var (corner, scale) = Place(frame.Size);
        if (_painted != (scale, Localisation.Language))
        {
            _painted = (scale, Localisation.Language);
            PaintPanel(scale);
        }

        _dimmer.DrawStretched(frame.Centre, frame.Size, alpha: 0.5f);
        _panel.Draw(corner - PanelOffset * scale);
        for (var i = 0; i < _controls.Length; i++)
            DrawControl(_menu.Controls[i], ref _controls[i], corner, scale);
    }

    void DrawControl(MenuControl control, ref (OverlayImage Image, Look Painted) view, Vector2 corner, float scale)
    {
        var area = SKRect.Inflate(control.Area, CONTROL_MARGIN, CONTROL_MARGIN);
        var look = new Look(
            control.Value,
            control == (_menu.Pressed ?? _menu.Hovered),
            control == _menu.Pressed && control == _menu.Hovered,
            _painted
        );
        if (look != view.Painted)
        {
            view.Painted = look;
            using var painter = view.Image.Paint(new Vector2(area.Width, area.Height), scale);
            painter.Canvas.Translate(-area.Left, -area.Top);
            control.Paint(painter, look.IsHovered, look.IsPressed);
        }

        view.Image.Draw(corner + new Vector2(area.Left, area.Top) * scale);
    }

    void PaintPanel(float scale)
    {
        var size = HeadsetMenu.PanelSize;
        var panel = SKRect.Create(size.X, size.Y);
        using var painter = _panel.Paint(size + PanelOffset + new Vector2(SHADOW_MARGIN), scale);
        painter.Canvas.Translate(PanelOffset.X, PanelOffset.Y);
        painter.Shadow(panel, CORNER_RADIUS, blur: 12);
        PaintCrest(painter, panel.MidX);
        painter.Box(panel, CORNER_RADIUS, OverlayColors.Cream);
        PaintPadding(painter, SKRect.Inflate(panel, -7, -7), CORNER_RADIUS - 7);
        KeyList.Paint(painter, new SKRect(358, 26, size.X - 26, size.Y - 26));
    }

    /// <summary>A rising sun with a rim of bulbs, like the sign in the game's first room.</summary>
    static void PaintCrest(Painter painter, float x)
    {
        const float RADIUS = 210;
        var canvas = painter.Canvas;
        var y = RADIUS - CREST_HEIGHT + 8;
        canvas.DrawCircle(x, y, RADIUS, painter.Fill(OverlayColors.Rose.Mix(new SKColor(0xFF8E2F3C), 0.55f)));
        canvas.DrawCircle(x, y, RADIUS, painter.Stroke(OverlayColors.Brass, 7));
        for (var bulb = -4; bulb <= 4; bulb++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(bulb * 10.5f));
            canvas.DrawCircle(x + RADIUS * sin, y - RADIUS * cos, 6, painter.Fill(OverlayColors.Cream));
        }

        painter.Text(
            Painter.Line($"<b>{Localisation.Translate("Headset_Title")}</b>", 40, maxWidth: 170),
            x,
            -27,
            OverlayColors.Cream,
            TextAlign.Center
        );
    }

    /// <summary>Upright pillows, as on the walls.</summary>
    static void PaintPadding(Painter painter, SKRect area, float radius)
    {
        const int PILLOWS = 20;
        var seam = OverlayColors.Teal.Mix(OverlayColors.Ink, 0.22f);
        using var pillows = SKShader.CreateLinearGradient(
            new SKPoint(area.Left, 0),
            new SKPoint(area.Left + area.Width / PILLOWS / 2, 0),
            [seam, OverlayColors.Teal],
            [0, 0.45f],
            SKShaderTileMode.Mirror
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = pillows };
        painter.Canvas.DrawRoundRect(area, radius, radius, paint);
        painter.Outline(area, radius, OverlayColors.Brass, 3);
    }

    readonly record struct Look(float Value, bool IsHovered, bool IsPressed, (float Scale, SystemLanguage Language) Panel);
}
