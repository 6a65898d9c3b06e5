using System.Diagnostics;
using SkiaSharp;

namespace Engine;

/// <summary>While it is enabled, the window shows a few words at its upper edge: over fades and menus, and whatever the settings.</summary>
/// <param name="delay">Real seconds before it is shown, so that what is soon over goes unmentioned.</param>
public sealed class Notice(string term, float delay = 0) : Component
{
    long _enabledAt;

    public string Term => term;

    /// <summary>The notice that was enabled last, or null. One whose delay isn't over doesn't count.</summary>
    public static Notice? Latest => EnabledComponents<Notice>.All.FindLast(static notice => notice.IsDue);

    bool IsDue => Stopwatch.GetElapsedTime(_enabledAt).TotalSeconds >= delay;

    protected internal override void OnEnable()
    {
        _enabledAt = Stopwatch.GetTimestamp();
        EnabledComponents<Notice>.All.Add(this);
    }

    protected internal override void OnDisable() => EnabledComponents<Notice>.All.Remove(this);
}

/// <summary>Draws the latest <see cref="Notice"/>.</summary>
internal sealed class NoticeView(QuadRenderer quads)
{
    // Layout units.
    const float HEIGHT = 46,
        MARGIN = 14,
        PADDING = 20,
        FONT_SIZE = 21;

    readonly OverlayImage _image = new(quads);
    (string? Term, Vector2 Window, SystemLanguage Language) _painted;

    public void Draw(in OverlayFrame frame)
    {
        if (Notice.Latest is not { } notice)
            return;

        if (_painted != (notice.Term, frame.Size, Localisation.Language))
        {
            _painted = (notice.Term, frame.Size, Localisation.Language);
            Paint(Painter.Line(Localisation.Translate(notice.Term), FONT_SIZE), frame);
        }

        _image.Draw(new Vector2((frame.Size.X - _image.Size.X) / 2, MARGIN * frame.Scale));
    }

    void Paint(TextBlock words, in OverlayFrame frame)
    {
        var strip = new SKRect(0, 0, words.Extent.X + 2 * PADDING, HEIGHT);
        using var painter = _image.Paint(
            new Vector2(strip.Width, HEIGHT),
            Math.Min(frame.Scale, frame.Size.X / (strip.Width + 2 * MARGIN))
        );
        painter.Box(strip, 14, OverlayColors.Amber);
        painter.Text(words, strip.Right - PADDING, strip.MidY - 1, OverlayColors.Ink, TextAlign.Right);
    }
}
