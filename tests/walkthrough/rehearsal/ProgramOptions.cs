/// <summary>What the programs that play the walk-through are given: names of levels, steps and the like, in any order.</summary>
internal static class ProgramOptions
{
    /// <summary>Those of the names that are among the options, or all if none is.</summary>
    public static string[] Choose(this string[] options, IEnumerable<string> names)
    {
        string[] all = [.. names],
            chosen = [.. all.Intersect(options)];
        return chosen is [] ? all : chosen;
    }

    /// <exception cref="ArgumentException">An option is none of the names.</exception>
    public static void Check(this string[] options, string kind, params ReadOnlySpan<string[]> names)
    {
        foreach (var option in options)
        {
            var isKnown = false;
            foreach (var group in names)
                isKnown |= group.Contains(option);

            if (!isKnown)
                throw new ArgumentException($"{option} is no {kind}");
        }
    }
}
