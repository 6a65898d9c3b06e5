/// <summary>
/// Has a forgetful player leave things all over a level, and prints what can't be had again: <c>dotnet run --project tests forgetful Annex
/// 0-99</c>. A single number repeats the play of that seed.
/// </summary>
internal static class ForgetfulProgram
{
    /// <summary>Plays on half of the processors.</summary>
    public static void Play(string level, string seeds)
    {
        int[] ends = [.. seeds.Split('-').Select(int.Parse)];
        var threads = new ParallelOptions { MaxDegreeOfParallelism = (Walkthrough.MaxPlaysAtOnce + 1) / 2 };
        Parallel.ForEach(Enumerable.Range(ends[0], ends[^1] - ends[0] + 1), threads, seed =>
        {
            foreach (var finding in ForgetfulPlay.Play(level, seed))
                Console.WriteLine(finding);
        });
    }
}
