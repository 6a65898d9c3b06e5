using System.Collections.Concurrent;

/// <summary>
/// Has a curious player try out everything between the steps of some levels or all, and prints what gets no answer:
/// <c>dotnet run --project tests curious Annex Dozewell</c>, or before some steps only: <c>curious Annex FetchCrank</c>. Each line has the places
/// and the steps before which nothing happened.
/// </summary>
internal static class CuriousProgram
{
    public static void Play(string[] options)
    {
        var levels = options.Choose(Walkthrough.Courses.Keys);
        Rehearsal[] rehearsals = [.. levels.Select(static level => new Rehearsal(level))];
        var chosen = options.Choose(rehearsals.SelectMany(static rehearsal => rehearsal.StepNames));
        options.Check("level or step", levels, chosen);
        var threads = new ParallelOptions { MaxDegreeOfParallelism = (Walkthrough.MaxPlaysAtOnce + 1) / 2 };
        foreach (var rehearsal in rehearsals)
        {
            ConcurrentBag<Silence> found = [];
            var steps = rehearsal.StepNames;
            int[] numbers = [.. Enumerable.Range(0, steps.Count).Where(step => chosen.Contains(steps[step]))];
            Parallel.ForEach(numbers, threads, step =>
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
                    $"{rehearsal.Level}: {attempt.Key} ({places}), before {(names.Length == numbers.Length ? "every step" : string.Join(", ", names))}"
                );
            }
        }
    }

    readonly record struct Silence(string Attempt, string Place, int Step);
}
