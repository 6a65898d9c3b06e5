/// <summary>Fills in a line's placeholders. "Press {0}.|Key_Continue" takes its arguments from the terms behind the bars.</summary>
internal static class LineFormatter
{
    const char FORMATTING_DELIMITER = '{',
        PARAM_DELIMITER = '|';

    // The second pass is for an argument that has placeholders and terms of its own.
    const int MAX_FORMATTING_ITERATIONS = 2;

    /// <param name="injected">The arguments of a line without bars.</param>
    /// <param name="warns">Logs a line whose arguments don't fit. It is shown unformatted either way.</param>
    public static string Format(string text, Func<string, string> translate, string[]? injected, bool warns = true)
    {
        for (var pass = 0; pass < MAX_FORMATTING_ITERATIONS && text.Contains(FORMATTING_DELIMITER); pass++)
        {
            var pieces = text.Split(PARAM_DELIMITER);
            object[] arguments =
                pieces.Length > 1 ? [.. pieces.Skip(1).Where(static term => term != "").Select(translate)] : injected ?? [];
            try
            {
                text = string.Format(pieces[0], arguments);
            }
            catch (FormatException)
            {
                if (warns)
                    Log.Warning($"The placeholders of \"{text}\" don't fit its {arguments.Length} arguments");

                return pieces[0];
            }
        }

        return text;
    }

    /// <summary>The terms that a line names behind its bars.</summary>
    public static IEnumerable<string> InlineTerms(string text) =>
        text.Split(PARAM_DELIMITER, StringSplitOptions.RemoveEmptyEntries).Skip(1);
}
