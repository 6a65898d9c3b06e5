/*
 * Turns the measurements of a mix into lines of text: first a table with a row for each room and
 * one for all, then lists by sound, and last the error of the computed levels. Measurements are
 * grouped by quantity, for each room and as a whole, and both kinds of group go through the same
 * helpers. Goals are printed beside the results, while the limits for crest and offset decide
 * which sounds are listed.
 */
using Values = System.Linq.ILookup<Quantity, Measurement>;

/// <summary>Compares what was measured on the mix with what is wanted, by room and by sound.</summary>
internal static class MixReport
{
    const double MAX_CREST = 14,
        MAX_TOASTER_CREST = 18,
        MAX_OFFSET = 0.5,
        MAX_SPLASH = 4;

    /// <summary>The least decibels that are wanted.</summary>
    static readonly (Quantity Quantity, double Goal)[] _goals =
    [
        (Quantity.Music, 10),
        (Quantity.Voice, 9),
        (Quantity.Story, 0),
        (Quantity.Hit, 3),
        (Quantity.Grab, 3),
        (Quantity.Lever, 3),
        (Quantity.Line, 3),
    ];

    public static IEnumerable<string> Write(IReadOnlyCollection<Measurement> measurements)
    {
        var all = ByQuantity(measurements);
        var rooms = measurements.GroupBy(static measurement => measurement.Room).ToDictionary(static room => room.Key, ByQuantity);
        yield return $"{"", -14}{"minutes", 8}{"LUFS", 8}{"peak", 8}{"silent", 8}{string.Concat(_goals.Select(static column => $"{column.Quantity, 8}"))}";
        // The name's 14 characters and four columns of 8 make 46, so the goals stand under their
        // headings.
        yield return $"{"goal", -46}{string.Concat(_goals.Select(static column => $"{column.Goal, 8}"))}";
        foreach (var (room, values) in rooms.OrderBy(static room => room.Key).Append(new("all", all)))
        {
            // Loudness has one value for each second, hence the division by 60. A room needs
            // loudness, peak and silence, or Max and Average throw; a missing median just leaves
            // its column blank.
            yield return $"{room, -14}{values[Quantity.Loudness].Count() / 60.0, 8:0.0}{LoudnessOf(values), 8:0.0}{values[Quantity.Peak].Max(static peak => peak.Value), 8:0.0}"
                + $"{values[Quantity.Silence].Average(static moment => moment.Value), 7:0}%{string.Concat(_goals.Select(column => $"{Quantile(0.5, values[column.Quantity]), 8:0.0}"))}";
        }

        // Music is left out, as its measurements name no sound to list.
        foreach (var (quantity, _) in _goals[1..])
            yield return Line($"{quantity}", all[quantity]);

        yield return Line("Highest peaks in dBFS", all[Quantity.Peak].OrderByDescending(static peak => peak.Value).Take(10));
        yield return Line(
            $"Loops whose peaks are more than {MAX_CREST} dB above their loudness, or {MAX_TOASTER_CREST} for the toaster",
            all[Quantity.Crest].Where(static loop => loop.Value > (loop.Sound == "Toaster_Tick_Loop" ? MAX_TOASTER_CREST : MAX_CREST))
        );
        yield return Line("Sounds that begin more than four times a second for three seconds, and how often in all", all[Quantity.Repeats]);
        yield return Line(
            $"Sounds more than {MAX_OFFSET} m away from what they come from",
            all[Quantity.Offset].Where(static sound => sound.Value > MAX_OFFSET)
        );
        if (rooms.TryGetValue("Splash", out var splash) && rooms.TryGetValue("Menu", out var menu))
            yield return $"\nSplash over menu, in dB, goal {MAX_SPLASH} at most: {LoudnessOf(splash) - LoudnessOf(menu):0.0}";

        yield return $"\nError of computed levels, in dB, in nine of ten moments at most: {Quantile(0.9, all[Quantity.Error]):0.0}";
    }

    static Values ByQuantity(IEnumerable<Measurement> measurements) => measurements.ToLookup(static measurement => measurement.Quantity);

    /// <summary>
    /// Decibels are averaged as powers, so loud seconds weigh more: -20 and -30 give -22.6, not
    /// -25.
    /// </summary>
    static double LoudnessOf(Values values) =>
        10 * Math.Log10(values[Quantity.Loudness].Average(static second => Math.Pow(10, second.Value / 10)));

    /// <summary>The median of each sound.</summary>
    static string Line(string heading, IEnumerable<Measurement> measurements)
    {
        // The lowest median comes first, which for the goals is the sound that falls shortest.
        var sounds =
            from measurement in measurements
            group measurement by measurement.Sound into sound
            let median = Quantile(0.5, sound)
            orderby median
            select $"{sound.Key} {median:0.0}";
        return $"\n{heading}: {string.Join(", ", sounds)}";
    }

    static double? Quantile(double share, IEnumerable<Measurement> measurements)
    {
        var values = measurements.Select(static measurement => measurement.Value).Order().ToList();
        // Of four values, the median is the third, at index (int)(0.5 * 4) = 2. The share must be
        // below 1 to stay within the list.
        return values is [] ? null : values[(int)(share * values.Count)];
    }
}
