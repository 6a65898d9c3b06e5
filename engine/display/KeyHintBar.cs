/*
 * Tells the player which keys work in the current context, in a bar that is kept as a texture.
 * Draw is called with the context and the window's size; when context, hand or height differ from
 * the last painting, it has HintsFor choose the hints and Paint render them. Paint leaves the
 * texture and its pixel size in fields, from which Draw works out a quad that fits the window.
 * Measuring and painting are two passes over the same hints and have to use the same widths and
 * gaps.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The bar at the bottom of the window with hints for the keys that matter now. Repainted only when the hints change.</summary>
internal sealed class KeyHintBar(Overlay overlay)
{
    // Sizes in pixels at a window height of 720.
    const float HEIGHT = 26;
    const float FONT_SIZE = 15;
    const float KEY_PADDING = 8;
    const float LABEL_GAP = 7;
    const float HINT_SPACING = 22;
    const float MARGIN = 6;

    /// <summary>
    /// Not only labels: a hint whose key equals one of these gets a square keycap with a mouse
    /// icon, so compare with the constants and don't retype them.
    /// </summary>
    const string LEFT_BUTTON = "left button";
    const string RIGHT_BUTTON = "right button";

    /// <summary>
    /// Read may return null, which becomes empty data; if no typeface comes of it, the default one
    /// is used and the bar still has text.
    /// </summary>
    readonly SKTypeface _typeface = SKTypeface.FromData(SKData.CreateCopy(AssetFiles.Read("fonts/LeagueSpartan-SemiBold.otf") ?? [])) ?? SKTypeface.Default;
    (HintContext Situation, DesktopAction Hand, int Height) _painted;
    uint _texture;
    SKSizeI _size;

    public void Draw(HintContext context, DesktopAction hand, int width, int height)
    {
        // The fields start with height 0, so the first call with a real height paints. Without
        // that, the division by the bar's width below would have a zero in it.
        if ((context, hand, height) != _painted)
        {
            _painted = (context, hand, height);
            // KeyMap gives the left hand the right mouse button, hence the swap. The scale is 1 at
            // a height of 720 and 1.5 at 1080.
            Paint(HintsFor(context, hand == DesktopAction.LeftHand ? RIGHT_BUTTON : LEFT_BUTTON), height / 720f);
        }

        // Scale the bar down in a narrow window so that it isn't cropped.
        var scale = Math.Min(1, 0.96f * width / _size.Width);
        // Pixels become clip space, which spans 2 in both directions: a bar of 640 pixels in a
        // window of 1280 is 1 wide and starts at -0.5. The bottom edge at -0.97 leaves a small gap
        // below.
        var (quadWidth, quadHeight) = (2f * _size.Width / width * scale, 2f * _size.Height / height * scale);
        overlay.Draw(_texture, -quadWidth / 2, -0.97f, quadWidth, quadHeight, alpha: 0.9f);
    }

    /// <param name="heldButton">The mouse button of the hand that is carrying an object, if any.</param>
    static (string Key, string Label)[] HintsFor(HintContext context, string heldButton) => context switch
    {
        HintContext.Unfocused => [("click", "play"), (KeyMap.NameOf(KeyMap.FULL_SCREEN), "full screen")],
        HintContext.AimingTeleport => [("look", "where you want to be"), (Key(DesktopAction.Teleport), "let go")],
        HintContext.AtBoundary => [(Key(DesktopAction.Teleport), "go farther than a step")],
        HintContext.Stationary => [("mouse", "look at something orange"), (KeyMap.NameOf(KeyMap.HELP), "hide this")],
        HintContext.TooFar => [(Key(DesktopAction.Forward), "a step closer"), (Key(DesktopAction.Teleport), "go nearer")],
        HintContext.Carrying =>
        [
            (heldButton, "let go to put it there"), (Key(DesktopAction.Throw), "throw"), (Key(DesktopAction.TurnHand), "turn it"),
            (Key(DesktopAction.Touch), "hold it to something"), (Key(DesktopAction.LockHand), "keep hold"),
        ],
        HintContext.Gripping => [(Key(DesktopAction.MoveHand), "move your hand"), (Key(DesktopAction.TurnHand), "turn it"), (Key(DesktopAction.LockHand), "keep hold")],
        HintContext.Dragging => [("mouse", "moves it"), (Key(DesktopAction.LockHand), "keep hold and look around")],
        HintContext.NearHandle => [(LEFT_BUTTON, "hold it and move the mouse"), (RIGHT_BUTTON, "with the left hand")],
        HintContext.NearButton => [(LEFT_BUTTON, "press"), (RIGHT_BUTTON, "with the left hand")],
        HintContext.Pointing => [(LEFT_BUTTON, "press")],
        HintContext.NearItem => [(LEFT_BUTTON, "hold to carry it"), (RIGHT_BUTTON, "with the left hand"), (Key(DesktopAction.Touch), "touch")],
        _ =>
        [
            (Key(DesktopAction.Teleport), "hold to go somewhere"),
            ($"{Key(DesktopAction.Forward)}{Key(DesktopAction.Left)}{Key(DesktopAction.Back)}{Key(DesktopAction.Right)}", "a step"),
            ($"{Key(DesktopAction.ThumbsUp)} - {Key(DesktopAction.HandsOut)}", "signs"), (KeyMap.NameOf(KeyMap.HELP), "hide this"),
        ],
    };

    /// <summary>
    /// Left Shift is shown as "Shift" to keep its cap short. A name without the trailing space,
    /// such as "Left", stays whole.
    /// </summary>
    static string Key(DesktopAction control) => KeyMap.NameOf(KeyMap.KeyOf(control)).Replace("Left ", "", StringComparison.Ordinal);

    void Paint((string Key, string Label)[] hints, float scale)
    {
        using var font = new SKFont(_typeface, FONT_SIZE);
        // Two hints of 100 and 80, gaps within them included, make -22 + 122 + 102 = 202: the
        // negative start removes the spacing after the last one.
        var length = -HINT_SPACING;
        foreach (var (key, label) in hints)
            length += KeycapWidth(key, font) + LABEL_GAP + font.MeasureText(label) + HINT_SPACING;

        // The extra KEY_PADDING gives the last label some room before the rounded end, where no
        // keycap provides it.
        var strip = new SKRect(0, 0, length + 2 * MARGIN + KEY_PADDING, HEIGHT + 2 * MARGIN);
        // Rounded up, so that a fraction of a pixel doesn't crop the right or upper and lower
        // edges.
        _size = new SKSizeI((int)MathF.Ceiling(strip.Width * scale), (int)MathF.Ceiling(strip.Height * scale));
        using var bitmap = new SKBitmap(_size.Width, _size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var ink = new SKPaint { Color = Overlay.Ink, IsAntialias = true };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true };
        using var background = new SKPaint { Color = ink.Color.WithAlpha(150), IsAntialias = true };
        canvas.Scale(scale);
        canvas.DrawRoundRect(strip, strip.Height / 2.6f, strip.Height / 2.6f, background);
        canvas.Translate(MARGIN, MARGIN);

        // Skia measures ascent upwards as a negative number, so half the sum of both metrics is
        // what shifts the text's middle to the keycap's.
        var baseline = HEIGHT / 2 - (font.Metrics.Ascent + font.Metrics.Descent) / 2;
        var x = 0f;
        foreach (var (key, label) in hints)
        {
            var keycap = new SKRect(x, 0, x + KeycapWidth(key, font), HEIGHT);
            canvas.DrawRoundRect(keycap, HEIGHT / 3, HEIGHT / 3, cream);
            if (key is LEFT_BUTTON or RIGHT_BUTTON)
                PaintMouse(canvas, keycap, key == LEFT_BUTTON, ink);
            else
                canvas.DrawText(key, keycap.Left + KEY_PADDING, baseline, SKTextAlign.Left, font, ink);

            x = keycap.Right + LABEL_GAP;
            canvas.DrawText(label, x, baseline, SKTextAlign.Left, font, cream);
            // Must advance by the same sum as the measuring loop above, or the hints would run
            // past the strip or leave a hole.
            x += font.MeasureText(label) + HINT_SPACING;
        }

        canvas.Flush();
        // The previous texture goes along, 0 the first time. The result has to be kept, since Draw
        // passes it on in later frames.
        _texture = overlay.Upload(bitmap, _texture);
    }

    static float KeycapWidth(string key, SKFont font) => key is LEFT_BUTTON or RIGHT_BUTTON ? HEIGHT : Math.Max(HEIGHT, font.MeasureText(key) + 2 * KEY_PADDING);

    /// <summary>Paints a mouse icon with the left or right button filled.</summary>
    static void PaintMouse(SKCanvas canvas, SKRect keycap, bool isLeft, SKPaint ink)
    {
        // A copy, because the caller's paint must stay filled for the key names that follow.
        using var outline = ink.Clone();
        (outline.Style, outline.StrokeWidth) = (SKPaintStyle.Stroke, 1.6f);
        var body = new SKRoundRect(new SKRect(keycap.MidX - 6, keycap.MidY - 9, keycap.MidX + 6, keycap.MidY + 9), 6);
        canvas.Save();
        canvas.ClipRoundRect(body, antialias: true);
        canvas.DrawRect(isLeft ? keycap.MidX - 6 : keycap.MidX, keycap.MidY - 9, 6, 8, ink);
        // Ends the clip to the body, which would otherwise swallow the outer 0.8 of the outline's
        // 1.6.
        canvas.Restore();
        canvas.DrawRoundRect(body, outline);
    }
}
