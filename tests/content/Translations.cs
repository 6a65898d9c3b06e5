/*
 * Goes through all terms and yields a message for each rule that a translation breaks. A term must
 * have a text in both languages before Compare checks its marks and letters and a label measures
 * its length. One bubble label is shared by all measurements, so its content changes as the search
 * goes on.
 */
using System.Text.RegularExpressions;

/// <summary>Compares a language's tables with the English ones, and measures the texts that stand on no sign.</summary>
internal static partial class Translations
{
    /// <summary>Lines in a speech bubble of the usual width.</summary>
    const int MAX_BUBBLE_LINES = 6;

    // The line of keys shows four hints side by side, in letters of this size.
    const float HINT_FONT_SIZE = 19,
        MAX_HINT_WIDTH = 272,
        MAX_HINT_GROWTH = 1.7f;

    public static IEnumerable<string> FindProblems(SystemLanguage language)
    {
        var skin = TextBoxSkinData.Standard();
        var bubble = new Label { FontSize = skin.FontSize }.Block;
        bubble.Width = skin.MaxWidth;

        // True if a line wraps beyond the breaks that the author wrote. A text with one break may
        // fill two lines, and a third means that it wrapped. Texts without a break may wrap
        // freely.
        bool WrapsAnew(string text, SystemLanguage of)
        {
            bubble.Content = Fill(text, of);
            return text.Contains('\n') && bubble.LineCount > bubble.Content.Count('\n') + 1;
        }

        foreach (var term in Localisation.GetTerms())
        {
            var isTranslated = Localisation.IsTranslated(term, language);
            if (!Localisation.IsTranslated(term, SystemLanguage.English))
            {
                if (isTranslated)
                    yield return $"{term}: a text in {language}, but none in English";

                continue;
            }

            if (!isTranslated)
            {
                yield return $"{term}: no text in {language}";
                continue;
            }

            var (english, text) = (Localisation.Translate(term, SystemLanguage.English), Localisation.Translate(term, language));
            foreach (var problem in Compare(english, text))
                yield return $"{term}: {problem} in {language}";

            // The line count must be read before WrapsAnew is called, which puts other content
            // into the same label.
            bubble.Content = Fill(text, language);
            if (bubble.LineCount > MAX_BUBBLE_LINES)
                yield return $"{term}: {bubble.LineCount} lines in a speech bubble in {language}, {MAX_BUBBLE_LINES} at most";
            else if (IsSpoken(english) && WrapsAnew(text, language) && !WrapsAnew(english, SystemLanguage.English))
                yield return $"{term}: a line breaks twice in a speech bubble in {language}";

            // The larger limit holds. An English hint 100 wide allows 272, and one 200 wide allows
            // 340; the growth factor takes over above 160.
            if (KeyHint().IsMatch(term) && HintWidth(text) > Math.Max(MAX_HINT_WIDTH, MAX_HINT_GROWTH * HintWidth(english)))
                yield return $"{term}: too long for the line of keys in {language}";
        }
    }

    /// <summary>Signs are in capitals.</summary>
    static bool IsSpoken(string english) => english.Any(char.IsLower);

    static IEnumerable<string> Compare(string english, string text)
    {
        if (text.Length == 0 && english.Length > 0)
            yield return "an empty text";
        if (!LineFormatter.InlineTerms(english).SequenceEqual(LineFormatter.InlineTerms(text)))
            yield return $"other terms behind the bars than \"{english}\"";
        // The order of placeholders may differ, but for the terms behind the bars above it must be
        // the same.
        if (!Marks(Placeholder(), english).SequenceEqual(Marks(Placeholder(), text)))
            yield return $"other placeholders than \"{english}\"";
        if (!Marks(Tag(), english).SequenceEqual(Marks(Tag(), text)))
            yield return $"other tags than \"{english}\"";

        // Runes instead of chars, so that a letter made of two chars is looked up as one.
        var missing = text.EnumerateRunes().Where(static letter => !Font.Default.CanShow(letter)).Distinct().ToList();
        if (missing.Count > 0)
            yield return $"no typeface for {string.Join(' ', missing)} (art/fonts/cut.py adds letters)";
    }

    /// <summary>The different matches in alphabetical order, since a translation may move or repeat them.</summary>
    static IEnumerable<string> Marks(Regex kind, string text) =>
        kind.Matches(text).Select(static match => match.Value).Distinct().Order(StringComparer.Ordinal);

    /// <summary>The line with the names of its keys. Other placeholders hold a name of some length.</summary>
    static string Fill(string text, SystemLanguage language) =>
        LineFormatter.Format(text, key => Localisation.Translate(key, language), ["Marigold"], warns: false);

    static float HintWidth(string text) =>
        new Label { FontSize = HINT_FONT_SIZE, Content = text }
            .Block
            .Extent
            .X;

    /// <summary>
    /// The closing bracket is optional, so a placeholder that was left open is still compared and
    /// shows up as different.
    /// </summary>
    [GeneratedRegex(@"\{[^}]*\}?")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"</?[a-z]+[^>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// Only terms with these beginnings are measured as hints.
    /// </summary>
    [GeneratedRegex("^(Desk|Teleport|Pack)_")]
    private static partial Regex KeyHint();
}
