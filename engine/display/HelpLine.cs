/*
 * Shows the keys for the current situation as one strip near the lower edge of the window. Draw
 * compares situation, hand and height with those of the last painting; on a difference, WordsFor
 * picks pairs of key and deed, and Paint turns them into a bitmap and uploads it. The texture and
 * its size stay in fields, so that other frames only place a quad. Paint has to run before the
 * size is used, which the first Draw with a height above 0 brings about.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The quiet line at the lower edge that says which keys matter now. It is painted anew only when they change.</summary>
internal sealed class HelpLine(Overlay overlay)
{
    // In points: pixels of a window that is 720 high.
    const float HEIGHT = 26;
    const float LETTERS = 15;
    const float INSET = 8;
    const float GAP = 7;
    const float BETWEEN = 22;
    const float MARGIN = 6;

    /// <summary>
    /// Both names are markers as well as words: CapOf and Paint compare a key with them and give it
    /// a mouse icon in place of text.
    /// </summary>
    const string LEFT_BUTTON = "left button";
    const string RIGHT_BUTTON = "right button";

    /// <summary>
    /// A font file that can't be read becomes empty data, which yields no typeface, and then the
    /// default one steps in.
    /// </summary>
    readonly SKTypeface _typeface = SKTypeface.FromData(SKData.CreateCopy(AssetFiles.Read("fonts/LeagueSpartan-SemiBold.otf") ?? [])) ?? SKTypeface.Default;
    (Situation Situation, Control Hand, int Height) _painted;
    uint _texture;
    SKSizeI _size;

    public void Draw(Situation situation, Control hand, int width, int height)
    {
        // The width isn't compared because it only changes the quad, whereas a new height changes
        // the size of the painted letters.
        if ((situation, hand, height) != _painted)
        {
            _painted = (situation, hand, height);
            // Hands and buttons are crossed, as in KeyMap: what the left hand has is held with the
            // right button.
            Paint(WordsFor(situation, hand == Control.LeftHand ? RIGHT_BUTTON : LEFT_BUTTON), height / 720f);
        }

        // A narrow window gets a smaller line, not half of one.
        var scale = Math.Min(1, 0.96f * width / _size.Width);
        // Clip space is 2 wide and 2 high, hence the factor 2. A strip of 1200 pixels in a window
        // of 1000 gets the scale 0.8 and a width of 1.92, which is 96 % of the window; the height
        // shrinks by the same factor.
        var (wide, high) = (2f * _size.Width / width * scale, 2f * _size.Height / height * scale);
        overlay.Draw(_texture, -wide / 2, -0.97f, wide, high, alpha: 0.9f);
    }

    /// <param name="heldButton">Of the hand that has something, if one has.</param>
    static (string Key, string Deed)[] WordsFor(Situation situation, string heldButton) => situation switch
    {
        Situation.Elsewhere => [("click", "play"), (KeyMap.NameOf(KeyMap.FULL_SCREEN), "full screen")],
        Situation.Aiming => [("look", "where you want to be"), (Key(Control.Go), "let go")],
        Situation.AtTheEdge => [(Key(Control.Go), "go farther than a step")],
        Situation.Staying => [("mouse", "look at something orange"), (KeyMap.NameOf(KeyMap.HELP), "hide this")],
        Situation.TooFar => [(Key(Control.Forward), "a step closer"), (Key(Control.Go), "go nearer")],
        Situation.Carrying =>
        [
            (heldButton, "let go to put it there"), (Key(Control.Throw), "throw"), (Key(Control.TurnHand), "turn it"),
            (Key(Control.Open), "hold it to something"), (Key(Control.Fix), "keep hold"),
        ],
        Situation.Gripping => [(Key(Control.MoveHand), "move your hand"), (Key(Control.TurnHand), "turn it"), (Key(Control.Fix), "keep hold")],
        Situation.Operating => [("mouse", "moves it"), (Key(Control.Fix), "keep hold and look around")],
        Situation.NearHandle => [(LEFT_BUTTON, "hold it and move the mouse"), (RIGHT_BUTTON, "with the left hand")],
        Situation.NearButton => [(LEFT_BUTTON, "press"), (RIGHT_BUTTON, "with the left hand")],
        Situation.Pointing => [(LEFT_BUTTON, "press")],
        Situation.NearThing => [(LEFT_BUTTON, "hold to carry it"), (RIGHT_BUTTON, "with the left hand"), (Key(Control.Open), "touch")],
        _ =>
        [
            (Key(Control.Go), "hold to go somewhere"),
            ($"{Key(Control.Forward)}{Key(Control.Leftwards)}{Key(Control.Back)}{Key(Control.Rightwards)}", "a step"),
            ($"{Key(Control.ThumbsUp)} - {Key(Control.HandsOut)}", "signs"), (KeyMap.NameOf(KeyMap.HELP), "hide this"),
        ],
    };

    /// <summary>
    /// Shortens a name like "Left Shift" to "Shift". The space in the pattern spares a key called
    /// just "Left".
    /// </summary>
    static string Key(Control control) => KeyMap.NameOf(KeyMap.KeyOf(control)).Replace("Left ", "", StringComparison.Ordinal);

    void Paint((string Key, string Deed)[] words, float scale)
    {
        using var font = new SKFont(_typeface, LETTERS);
        // Starts below zero to cancel the space that the loop adds after the last pair.
        var length = -BETWEEN;
        foreach (var (key, deed) in words)
            length += CapOf(key, font) + GAP + font.MeasureText(deed) + BETWEEN;

        var strip = new SKRect(0, 0, length + 2 * MARGIN + INSET, HEIGHT + 2 * MARGIN);
        _size = new SKSizeI((int)MathF.Ceiling(strip.Width * scale), (int)MathF.Ceiling(strip.Height * scale));
        using var bitmap = new SKBitmap(_size.Width, _size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var ink = new SKPaint { Color = Overlay.Ink, IsAntialias = true };
        using var cream = new SKPaint { Color = Overlay.Cream, IsAntialias = true };
        using var ground = new SKPaint { Color = ink.Color.WithAlpha(150), IsAntialias = true };
        canvas.Scale(scale);
        canvas.DrawRoundRect(strip, strip.Height / 2.6f, strip.Height / 2.6f, ground);
        canvas.Translate(MARGIN, MARGIN);

        // Ascent is negative and descent positive, so this centres the letters: with -12 and 4 the
        // line is at 17, and they reach from 5 to 21 of 26.
        var line = HEIGHT / 2 - (font.Metrics.Ascent + font.Metrics.Descent) / 2;
        var x = 0f;
        foreach (var (key, deed) in words)
        {
            var cap = new SKRect(x, 0, x + CapOf(key, font), HEIGHT);
            canvas.DrawRoundRect(cap, HEIGHT / 3, HEIGHT / 3, cream);
            if (key is LEFT_BUTTON or RIGHT_BUTTON)
                PaintMouse(canvas, cap, key == LEFT_BUTTON, ink);
            else
                canvas.DrawText(key, cap.Left + INSET, line, SKTextAlign.Left, font, ink);

            x = cap.Right + GAP;
            canvas.DrawText(deed, x, line, SKTextAlign.Left, font, cream);
            x += font.MeasureText(deed) + BETWEEN;
        }

        canvas.Flush();
        _texture = overlay.Upload(bitmap, _texture);
    }

    /// <summary>
    /// Paint measures the strip and places the caps with this same width, so the two can't drift
    /// apart. Short names get a square cap.
    /// </summary>
    static float CapOf(string key, SKFont font) => key is LEFT_BUTTON or RIGHT_BUTTON ? HEIGHT : Math.Max(HEIGHT, font.MeasureText(key) + 2 * INSET);

    /// <summary>A mouse with the button filled that is meant.</summary>
    static void PaintMouse(SKCanvas canvas, SKRect cap, bool isLeft, SKPaint ink)
    {
        using var outline = ink.Clone();
        (outline.Style, outline.StrokeWidth) = (SKPaintStyle.Stroke, 1.6f);
        var body = new SKRoundRect(new SKRect(cap.MidX - 6, cap.MidY - 9, cap.MidX + 6, cap.MidY + 9), 6);
        // The clip rounds the corners of the filled button. It must be lifted before the outline
        // is drawn, or the outer half of that stroke would be cut off.
        canvas.Save();
        canvas.ClipRoundRect(body, antialias: true);
        canvas.DrawRect(isLeft ? cap.MidX - 6 : cap.MidX, cap.MidY - 9, 6, 8, ink);
        canvas.Restore();
        canvas.DrawRoundRect(body, outline);
    }
}
