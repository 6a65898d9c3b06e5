/*
 * Paints a card with one row per control, its keycaps beside its translated words, and keeps no
 * state between calls. The menu's view calls it while painting the panel, so key names and
 * translations are looked up again only when the scale or the language changes.
 */
using SkiaSharp;
using static Engine.DesktopAction;

namespace Engine;

/// <summary>The card in the headset's menu that lists all controls.</summary>
internal static class KeyList
{
    const float PADDING = 14;
    const float KEYS_WIDTH = 122;
    const float GAP = 14;

    /// <summary>
    /// Built anew at each access, so Paint reads it once. The order here is the order on the card,
    /// and another row makes all of them lower.
    /// </summary>
    static (Keycap[] Keys, string Term)[] Rows =>
        [
            (Keycap.Row(RightHand, LeftHand), "Keys_Click"),
            (Keycap.Row(HintIcon.Hold, RightHand), "Keys_LongPress"),
            (Keycap.Row(Use), "Keys_Use"),
            (Keycap.Row(Throw), "Keys_Throw"),
            (Keycap.Row(HintIcon.Hold, TurnHand), "Keys_Turn"),
            (Keycap.Row(HintIcon.Wheel), "Keys_Wheel"),
            (Keycap.Row(Teleport), "Keys_Go"),
            (Keycap.Row(HintIcon.Steps), "Keys_Step"),
            (Keycap.Row(Pack), "Keys_Pack"),
            ([Keycap.Of(SecondaryButton), new(KeyNames.Of(KeyMap.NEXT_LINE))], "Keys_Next"),
            (Keycap.Row(ThumbsUp, ThumbsDown), "Keys_Answer"),
            (Keycap.Row(Clap, RaiseHand, HandToFace, HandsOut), "Keys_Signs"),
            (Keycap.Row(Menu), "Keys_Options"),
            ([new(KeyNames.Of(KeyMap.HELP))], "Keys_Hints"),
        ];

    public static void Paint(Painter painter, SKRect card)
    {
        painter.Box(SKRect.Inflate(card, 3, 3), 25, OverlayColors.Ink.WithAlpha(140));
        painter.Box(card, 22, OverlayColors.Cream);

        var rows = Rows;
        var height = (card.Height - PADDING) / rows.Length;
        var wordsX = card.Left + PADDING + KEYS_WIDTH + GAP;
        foreach (var (index, (keys, term)) in rows.Index())
        {
            // Half the padding stays above the first row and half below the last: on a card 434
            // high, 14 rows get 30 each, from 7 to 427.
            var row = SKRect.Create(card.Left + PADDING / 2, card.Top + PADDING / 2 + index * height, card.Width - PADDING, height);
            if (index % 2 == 1)
                painter.Box(row, 10, OverlayColors.Brass.WithAlpha(36));

            // Keycaps end GAP before the words. KEYS_WIDTH doesn't limit them: wider ones reach
            // further left.
            Keycap.Paint(painter, keys, wordsX - GAP - Keycap.Measure(keys), row.MidY, OverlayColors.Ink, OverlayColors.Cream);
            painter.Text(
                Painter.Line(Localisation.Translate(term), 20, card.Right - PADDING - wordsX),
                wordsX,
                row.MidY - 1,
                OverlayColors.Ink
            );
        }
    }
}
