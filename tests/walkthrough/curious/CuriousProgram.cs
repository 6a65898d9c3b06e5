using System.Collections.Concurrent;

/// <summary>
/// Has a curious player try out everything between the steps of some levels or all, and prints what gets no answer:
/// <c>dotnet run --project tests curious Annex Dozewell</c>. Each line has the places and the steps before which nothing happened.
/// </summary>
internal static class CuriousProgram
{
    public static void Play(string[] levels)
    {
        Rehearsal[] rehearsals = [.. (levels is [] ? Walkthrough.Courses.Keys : levels).Select(static level => new Rehearsal(level))];
        foreach (var rehearsal in rehearsals)
        {
            ConcurrentBag<Silence> found = [];
            var steps = rehearsal.StepNames;
            Parallel.For(0, steps.Count, new ParallelOptions { MaxDegreeOfParallelism = (Walkthrough.MaxPlaysAtOnce + 1) / 2 }, step =>
            {
                using var play = new CuriousPlay(rehearsal, step);
                foreach (var (place, attempt) in play.FindSilence())
                    found.Add(new Silence(attempt, place, step));
            });

            var attempts = found.GroupBy(static silence => silence.Attempt).OrderBy(static group => group.Key, StringComparer.Ordinal);
            foreach (var attempt in attempts)
            {
                var places = string.Join(", ", attempt.Select(static silence => silence.Place).Distinct().Order(StringComparer.Ordinal));
                var names = attempt.Select(static silence => silence.Step).Distinct().Order().Select(step => steps[step]).ToArray();
                Console.WriteLine(
                    $"{rehearsal.Level}: {attempt.Key} ({places}), before {(names.Length == steps.Count ? "every step" : string.Join(", ", names))}"
                );
            }
        }
    }

    readonly record struct Silence(string Attempt, string Place, int Step);
}
