using SkiaSharp;

namespace Engine;

/// <summary>
/// The line of keys at the window's lower edge: what can be done now. It makes way for a label, a bubble or a face that is there.
/// </summary>
internal sealed class KeyHintBar(QuadRenderer quads)
{
    /// <summary>The line's top above the window's lower edge, in layout units.</summary>
    public const float TOP = HEIGHT + MARGIN;

    const float HEIGHT = 41;
    const float MARGIN = 10;
    const float PADDING = 8;
    const float FONT_SIZE = 19;
    const float LABEL_GAP = 8;
    const float HINT_GAP = 22;
    const float MAX_RISE = 130;
    const float WEIGHT_OF_FACE = 8; // in halves of the room's height, against 3 of a label

    readonly OverlayImage _image = new(quads);
    readonly SteadyHints _hints = new();

    // A sweeping gaze moves nothing. The line slides along the edge rather than rise into the picture.
    readonly ViewLayout _layout = new() { SettleTime = 0.3f, EffortAside = 0.4f };

    (Vector2 Window, SystemLanguage Language) _painted;

    public void Draw(ReadOnlySpan<KeyHint> hints, in OverlayFrame frame)
    {
        var hasChanged = _hints.Update(hints, frame.Seconds);
        if (_hints.Shown.IsEmpty)
            return;

        if (hasChanged || _painted != (frame.Size, Localisation.Language))
        {
            _painted = (frame.Size, Localisation.Language);
            Paint([.. _hints.Shown.ToArray().SelectMany(Entry.AllOf)], frame);
        }

        var corner = new Vector2((frame.Size.X - _image.Size.X) / 2, frame.Size.Y - MARGIN * frame.Scale - _image.Size.Y);
        if (Headset.HeadCamera is { } camera)
            corner = MakeWay(corner, camera, frame);

        _image.Draw(corner);
    }

    Vector2 MakeWay(Vector2 corner, Camera camera, in OverlayFrame frame)
    {
        _layout.Clear();
        KeepClear.AddAllTo(_layout, camera.Transform, frame.Unproject(Vector2.Zero, frame.Size, camera));
        Caption.AddAllTo(_layout, camera.Transform);
        Face.AddAllTo(_layout, camera.Transform, WEIGHT_OF_FACE);
        var own = frame.Unproject(corner, corner + _image.Size, camera);
        var (margin, bottom) = (MARGIN * frame.Scale, corner.Y + _image.Size.Y);
        var room = frame.Unproject(
            new Vector2(margin, corner.Y - MAX_RISE * frame.Scale),
            new Vector2(frame.Size.X - margin, bottom),
            camera
        );
        return frame.Shift(corner, _layout.UpdateShift(own, room, frame.Seconds), camera);
    }

    void Paint(Entry[] entries, in OverlayFrame frame)
    {
        // Words need more room from the rounded ends than a keycap does.
        var x = entries[0].Keys.Length > 0 ? PADDING : 2 * PADDING;
        var strip = new SKRect(0, 0, x + entries.Sum(static entry => entry.Width + HINT_GAP) - HINT_GAP + 2 * PADDING, HEIGHT);
        using var painter = _image.Paint(
            new Vector2(strip.Width, HEIGHT),
            Math.Min(frame.Scale, frame.Size.X / (strip.Width + 2 * MARGIN))
        );
        painter.Box(strip, 14, OverlayColors.Ink.WithAlpha(232));
        painter.Outline(SKRect.Inflate(strip, -0.6f, -0.6f), 13.4f, OverlayColors.Cream.WithAlpha(90), 1.2f);
        foreach (var entry in entries)
        {
            Keycap.Paint(painter, entry.Keys, x, strip.MidY, OverlayColors.Cream, OverlayColors.Ink);
            painter.Text(
                entry.Words,
                x + entry.Width,
                strip.MidY - 1,
                entry.Keys.Length > 0 ? OverlayColors.Cream : OverlayColors.Amber,
                TextAlign.Right
            );
            x += entry.Width + HINT_GAP;
        }
    }

    readonly record struct Entry(Keycap[] Keys, TextBlock Words)
    {
        public float Width => Words.Extent.X + (Keys.Length > 0 ? Keycap.Measure(Keys) + LABEL_GAP : 0);

        /// <summary>One entry, or for the hand signs the hint's words and then each key with its sign.</summary>
        public static IEnumerable<Entry> AllOf(KeyHint hint) =>
            hint.Icon == HintIcon.Signs
                ? [Of([], hint.Term), .. Keycap.Signs.Select(static sign => Of([Keycap.Of(sign.Key)], sign.Term))]
                : [Of(Keycap.Row(hint.Icon, hint.Action), hint.Term)];

        static Entry Of(Keycap[] keys, string term) => new(keys, Painter.Line(Localisation.Translate(term), FONT_SIZE));
    }
}
