using SkiaSharp;

namespace Engine;

/// <summary>While it is enabled, the window shows a few words at its upper edge: over fades and menus, and whatever the settings.</summary>
/// <param name="picture">Fills the window behind the words: "start/loading" is assets/pictures/start/loading.png.</param>
public sealed class Notice(string term, string picture = "") : Component
{
    public string Term => term;

    public string Picture => picture;

    /// <summary>The notice that was enabled last, or null.</summary>
    public static Notice? Latest => EnabledComponents<Notice>.All is [.., var last] ? last : null;

    protected internal override void OnEnable() => EnabledComponents<Notice>.All.Add(this);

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
    readonly OverlayImage _picture = new(quads);
    string _paintedPicture = "";
    (string? Term, Vector2 Window, SystemLanguage Language) _painted;

    public void Draw(in OverlayFrame frame)
    {
        if (Notice.Latest is not { } notice)
            return;

        if (notice.Picture.Length > 0)
            DrawPicture(notice.Picture, frame);

        if (_painted != (notice.Term, frame.Size, Localisation.Language))
        {
            _painted = (notice.Term, frame.Size, Localisation.Language);
            Paint(Painter.Line(Localisation.Translate(notice.Term), FONT_SIZE), frame);
        }

        _image.Draw(new Vector2((frame.Size.X - _image.Size.X) / 2, MARGIN * frame.Scale));
    }

    void DrawPicture(string name, in OverlayFrame frame)
    {
        if (_paintedPicture != name)
        {
            _paintedPicture = name;
            using var source = SKBitmap.Decode(AssetFiles.PathOf($"pictures/{name}.png"));
            using var painter = _picture.Paint(source is null ? Vector2.One : new Vector2(source.Width, source.Height), scale: 1);
            if (source is null)
                Log.Error($"The picture {name} can't be read");
            else
                painter.Canvas.DrawBitmap(source, 0, 0, SKSamplingOptions.Default);
        }

        // As large as it takes to leave no edge free.
        var (window, picture) = (frame.Size, _picture.Size);
        _picture.DrawStretched(frame.Centre, picture * Math.Max(window.X / picture.X, window.Y / picture.Y), alpha: 1);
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
