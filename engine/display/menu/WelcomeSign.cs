/*
 * Shows a pill-shaped sign at the middle of the window's lower edge. Draw runs for each frame but
 * calls Paint only when the window's size or the language has changed, and otherwise reuses the
 * picture.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Tells a player who has just started the game that a click begins it, and how to get the mouse back.</summary>
internal sealed class WelcomeSign(QuadRenderer quads)
{
    // Sizes in layout units.
    const float HEIGHT = 92;
    const float MARGIN = 26;
    const float PADDING = 38;
    const float GAP = 10;

    readonly OverlayImage _image = new(quads);
    (Vector2 Window, SystemLanguage Language) _painted;

    public void Draw(in OverlayFrame frame)
    {
        if (_painted != (frame.Size, Localisation.Language))
        {
            _painted = (frame.Size, Localisation.Language);
            Paint(frame);
        }

        // Comes after painting, because the position depends on the picture's new size.
        _image.Draw(new Vector2((frame.Size.X - _image.Size.X) / 2, frame.Size.Y - _image.Size.Y));
    }

    void Paint(in OverlayFrame frame)
    {
        var invitation = Painter.Line($"<b>{Localisation.Translate("Headset_ClickToBegin")}</b>", 30);
        var note = Painter.Line(Localisation.Translate("Headset_MenuNote"), 19);
        Keycap[] menuKey = [new(KeyNames.OfMenu())];
        var noteWidth = Keycap.Measure(menuKey) + GAP + note.Extent.X;

        // The wider line decides: with lines of 300 and 340, the sign is 340 + 2 * 38 = 416 wide.
        // MARGIN leaves room for the shadow and keeps the sign off the window's edge.
        var sign = SKRect.Create(MARGIN, MARGIN, Math.Max(invitation.Extent.X, noteWidth) + 2 * PADDING, HEIGHT);
        var size = new Vector2(sign.Right + MARGIN, sign.Bottom + MARGIN);
        // In a narrow window the scale drops until the picture fits: 468 units in 351 pixels give
        // at most 0.75.
        using var painter = _image.Paint(size, Math.Min(frame.Scale, frame.Size.X / size.X));
        painter.Shadow(sign, HEIGHT / 2, blur: 7);
        painter.Pill(sign, OverlayColors.Cream);
        painter.Outline(sign, HEIGHT / 2, OverlayColors.Brass, 3.5f);
        painter.Text(invitation, sign.MidX, sign.Top + 30, OverlayColors.Ink, TextAlign.Center);
        // Keycap and note are centred as one line: the keycap starts at its left end, the note
        // ends at its right, and GAP remains between.
        Keycap.Paint(painter, menuKey, sign.MidX - noteWidth / 2, sign.Bottom - 26, OverlayColors.Ink, OverlayColors.Cream);
        painter.Text(note, sign.MidX + noteWidth / 2, sign.Bottom - 27, OverlayColors.Teal, TextAlign.Right);
    }
}
