/*
 * Builds and paints pictures of keys and mouse parts as rounded caps, with an optional hold note
 * to the right of the symbol. Row turns a hint or a list of actions into caps by way of Of, which
 * picks a mouse picture or a key name. Measure and the static Paint step along such a row with the
 * same widths and gaps, so the measured width is what the painted row fills. A cap lays out its
 * texts when it is constructed, and painting only places them.
 */
using SkiaSharp;

namespace Engine;

/// <summary>The picture of a key, or of a part of the mouse. One that has to be held down says so.</summary>
internal sealed class Keycap
{
    // Sizes in layout units.
    public const float HEIGHT = 27;
    const float GAP = 3;
    const float PADDING = 8;
    const float MOUSE_WIDTH = 17;
    const float MOUSE_HEIGHT = 21;

    /// <summary>
    /// The constructors set either this or _name, so a cap shows a mouse or a word but not both.
    /// </summary>
    readonly MousePart? _mousePart;
    readonly TextBlock? _name,
        _holdNote;

    public Keycap(string name, bool isHeld = false)
        : this(isHeld) => _name = Painter.Line($"<b>{name}</b>", 17);

    Keycap(MousePart part, bool isHeld = false)
        : this(isHeld) => _mousePart = part;

    /// <summary>
    /// The note is translated once, here. A cap that is kept through a change of language keeps its
    /// old words.
    /// </summary>
    Keycap(bool isHeld) => _holdNote = isHeld ? Painter.Line(Localisation.Translate("Keys_Hold"), 14) : null;

    /// <summary>The hand signs that a dance asks for.</summary>
    public static (DesktopAction Key, string Term)[] Signs =>
        [
            (DesktopAction.ThumbsUp, "Sign_ThumbUp"),
            (DesktopAction.ThumbsDown, "Sign_ThumbDown"),
            (DesktopAction.RaiseHand, "Sign_HandUp"),
            (DesktopAction.HandToFace, "Sign_HandToFace"),
            (DesktopAction.HandsOut, "Sign_PalmsOut"),
        ];

    enum MousePart
    {
        Body,
        LeftButton,
        RightButton,
        Wheel,
    }

    /// <summary>
    /// At least as wide as high, so short names get a square cap. A name 30 units wide gives 30 + 2
    /// * 8 = 46.
    /// </summary>
    float SymbolWidth => Math.Max(HEIGHT, (_name?.Extent.X ?? 0) + 2 * PADDING);

    /// <summary>
    /// The note is right-aligned at PADDING from the edge, so it starts GAP inside the symbol's
    /// part. That leaves 8 - 3 = 5 units between a padded name and its note.
    /// </summary>
    float Width => SymbolWidth + (_holdNote is null ? 0 : _holdNote.Extent.X + PADDING - GAP);

    /// <summary>
    /// The right hand is on the left button and the left hand on the right one. Other actions show
    /// their key's name.
    /// </summary>
    public static Keycap Of(DesktopAction action, bool isHeld = false) =>
        action switch
        {
            DesktopAction.RightHand => new(MousePart.LeftButton, isHeld),
            DesktopAction.LeftHand => new(MousePart.RightButton, isHeld),
            _ => new(KeyNames.Of(action), isHeld),
        };

    public static Keycap[] Row(params DesktopAction[] actions) => [.. actions.Select(static action => Of(action))];

    /// <summary>
    /// Only Tap, Hold and HoldAndUse use the action. An icon without a case gives an empty row,
    /// which measures 0 and paints nothing.
    /// </summary>
    public static Keycap[] Row(HintIcon icon, DesktopAction action = default) =>
        icon switch
        {
            HintIcon.Tap => [Of(action)],
            HintIcon.Hold => [Of(action, isHeld: true)],
            HintIcon.HoldAndUse => [Of(action, isHeld: true), Of(DesktopAction.Use)],
            HintIcon.Mouse => [new(MousePart.Body)],
            HintIcon.Wheel => [new(MousePart.Wheel)],
            HintIcon.Steps => Row(DesktopAction.Forward, DesktopAction.Left, DesktopAction.Back, DesktopAction.Right),
            _ => [],
        };

    /// <summary>
    /// Each key brings a gap and the last one is taken off again: two square keys give 27 + 3 + 27
    /// + 3 - 3 = 57. Without the Max an empty row would measure -3.
    /// </summary>
    public static float Measure(Keycap[] row) => Math.Max(0, row.Sum(static key => key.Width + GAP) - GAP);

    public static void Paint(Painter painter, Keycap[] row, float left, float middleY, SKColor face, SKColor print)
    {
        foreach (var key in row)
        {
            key.Paint(painter, SKRect.Create(left, middleY - HEIGHT / 2, key.Width, HEIGHT), face, print);
            left += key.Width + GAP;
        }
    }

    void Paint(Painter painter, SKRect box, SKColor face, SKColor print)
    {
        // The face ends 2.5 units above the box, so the darker box shows below it as the key's
        // edge. The symbol and note are centred on the face, not on the box.
        var top = box with { Bottom = box.Bottom - 2.5f };
        painter.Box(box, 7.5f, face.Mix(print, 0.35f));
        painter.Box(top, 7.5f, face);

        var symbolX = box.Left + SymbolWidth / 2;
        if (_name is not null)
            painter.Text(_name, symbolX, top.MidY, print, TextAlign.Center);
        if (_mousePart is { } part)
            PaintMouse(
                painter,
                SKRect.Create(symbolX - MOUSE_WIDTH / 2, top.MidY - MOUSE_HEIGHT / 2, MOUSE_WIDTH, MOUSE_HEIGHT),
                part,
                print
            );
        if (_holdNote is not null)
            painter.Text(_holdNote, box.Right - PADDING, top.MidY, print, TextAlign.Right);
    }

    static void PaintMouse(Painter painter, SKRect body, MousePart part, SKColor print)
    {
        const float RADIUS = MOUSE_WIDTH / 2,
            LINE = 1.4f;
        var canvas = painter.Canvas;
        var buttons = body with { Bottom = body.MidY + 2 };
        if (part is MousePart.LeftButton or MousePart.RightButton)
        {
            // The clip must be undone before the outline is drawn, or only the part around one
            // button would get its line.
            canvas.Save();
            canvas.ClipRect(
                part == MousePart.LeftButton
                    ? buttons with
                    {
                        Left = body.Left - 3,
                        Right = body.MidX,
                    }
                    : buttons with
                    {
                        Left = body.MidX,
                        Right = body.Right + 3,
                    },
                antialias: true
            );
            // The button that is meant stands out beyond the outline, so that left and right differ in shape and not only in colour.
            painter.Box(SKRect.Inflate(body, 3, 0), 4, OverlayColors.Orange);
            canvas.Restore();
        }

        painter.Outline(body, RADIUS, print, LINE);
        if (part == MousePart.Wheel)
        {
            painter.Box(SKRect.Create(body.MidX - 2.4f, body.Top + 2.6f, 4.8f, 9), 2.4f, OverlayColors.Orange);
            // The wheel's picture does without the button lines, because the middle one would run
            // through the wheel.
            return;
        }

        canvas.DrawLine(body.Left, buttons.Bottom, body.Right, buttons.Bottom, painter.Stroke(print, LINE));
        canvas.DrawLine(body.MidX, body.Top, body.MidX, buttons.Bottom, painter.Stroke(print, LINE));
    }
}
