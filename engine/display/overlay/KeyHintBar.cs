/*
 * Paints the key hints into a kept image and draws it at the corner that KeyHintLine finds, so
 * that a line that only slides needs no new painting.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Draws the line of keys: what can be done now.</summary>
internal sealed class KeyHintBar(QuadRenderer quads)
{
    /// <summary>The line's top above the window's lower edge, in layout units.</summary>
    public const float TOP = KeyHintLine.HEIGHT + KeyHintLine.MARGIN;

    readonly OverlayImage _image = new(quads);
    readonly KeyHintLine _line = new();
    Vector2 _paintedWindow;

    public void Draw(ReadOnlySpan<KeyHint> hints, in OverlayFrame frame)
    {
        // Runs even while nothing shows, since the hints are timed by these seconds and an update
        // can bring the line back.
        var hasChanged = _line.Update(hints, frame.Size, frame.Seconds);
        if (!_line.IsShown)
            return;

        if (hasChanged || _paintedWindow != frame.Size)
        {
            _paintedWindow = frame.Size;
            Paint(frame);
        }

        _image.Draw(_line.Corner);
    }

    void Paint(in OverlayFrame frame)
    {
        var strip = SKRect.Create(_line.Size.X, _line.Size.Y);
        using var painter = _image.Paint(_line.Size, _line.ScaleIn(frame));
        painter.Box(strip, 14, OverlayColors.Ink.WithAlpha(232));
        // Inset by half the stroke of 1.2, so that the rim ends flush with the strip; the radius
        // shrinks alike, 14 - 0.6 = 13.4.
        painter.Outline(SKRect.Inflate(strip, -0.6f, -0.6f), 13.4f, OverlayColors.Cream.WithAlpha(90), 1.2f);
        var x = _line.Start;
        foreach (var entry in _line.Entries)
        {
            var (face, ink) = entry.IsOff
                ? (OverlayColors.Cream.Mix(OverlayColors.Ink, 0.5f), OverlayColors.Cream.WithAlpha(190))
                : (OverlayColors.Cream, entry.Keys.Length > 0 ? OverlayColors.Cream : OverlayColors.Amber);
            Keycap.Paint(painter, entry.Keys, x, strip.MidY, face, OverlayColors.Ink);
            // Width counts keycaps, gap and words, so words that end at its right edge leave
            // LABEL_GAP after the keys.
            painter.Text(entry.Words, x + entry.Width, strip.MidY - 1, ink, TextAlign.Right);
            // Must advance as KeyHintLine.Write sums, or the entries no longer fit the strip.
            x += entry.Width + KeyHintLine.HINT_GAP;
        }
    }
}
