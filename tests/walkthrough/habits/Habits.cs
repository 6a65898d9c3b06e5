/// <summary>Ways to go about anything, by name.</summary>
internal static class Habits
{
    /// <summary>The players that show a habit in a step: one, or one for each moment at which it matters.</summary>
    public static IReadOnlyDictionary<string, Func<RehearsedStep, IEnumerable<Func<Walkthrough, Visit, PersistentPlayer>>>> All { get; } =
        new Dictionary<string, Func<RehearsedStep, IEnumerable<Func<Walkthrough, Visit, PersistentPlayer>>>>
        {
            ["packs"] = static _ => [static (walk, visit) => new Packer(walk, visit)],
            ["left-handed"] = static _ => [static (walk, visit) => new LeftHander(walk, visit)],
            ["walks-off"] = static _ => [static (walk, visit) => new TalkLeaver(walk, visit)],
            ["hurries"] = static step =>
                step.Moments.Select<float, Func<Walkthrough, Visit, PersistentPlayer>>(moment =>
                    (walk, visit) => new Hurrier(walk, visit, moment)
                ),
            ["collects"] = static _ => [static (walk, visit) => new Collector(walk, visit)],
            ["clings"] = static _ => [static (walk, visit) => new Clinger(walk, visit)],
            ["lays-down"] = static _ => [static (walk, visit) => new Arranger(walk, visit)],
        };
}
