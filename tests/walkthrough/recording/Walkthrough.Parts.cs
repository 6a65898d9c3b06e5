// The game in parts, which are recorded side by side.
internal sealed partial class Walkthrough
{
    const float REST = 40; // seconds

    /// <summary>The longest come first, so that the threads end together.</summary>
    internal static IReadOnlyDictionary<string, Action<Walkthrough>> Parts { get; } =
        new Dictionary<string, Action<Walkthrough>>
        {
            ["Dozewell"] = static walk =>
            {
                walk.BeginIn("Dozewell");
                walk.Play(walk.DozewellSteps);
            },
            ["Annex"] = static walk =>
            {
                walk.BeginIn("Annex");
                walk.Play(walk.AnnexSteps);
            },
            ["Start"] = static walk =>
            {
                var visit = Visit.FromTheStart();
                visit.Ticked = walk.Ticked;
                walk.Begin(visit);
                walk.PlayFirstDay();
            },
            ["Ending"] = static walk =>
            {
                walk.BeginIn("OfficeEnding");
                walk.PlayEnding(walk.EndingSteps);
                walk.WalkOverRoof();
            },
            ["Rest-Dozewell"] = static walk => walk.RestOnEachFloor("Dozewell"),
            ["Rest-Annex"] = static walk => walk.RestOnEachFloor("Annex"),
            ["Rest-Hub"] = static walk => walk.RestOnEachFloor("Hub"),
            ["Rest-Office"] = static walk => walk.RestOnEachFloor("OfficeEnding"),
        };

    /// <summary>Called after each tick of a part.</summary>
    internal Action? Ticked { get; init; }

    void BeginIn(string level)
    {
        var course = Courses[level];
        Begin(course.Level, course.Save);
        Visit.Ticked += Ticked;
    }

    /// <summary>Stands still on each floor, as somebody does who thinks.</summary>
    void RestOnEachFloor(string level)
    {
        BeginIn(level);
        foreach (var floor in Scenes.FindAll<Floor>().Where(static floor => floor.ActiveLocation is not null))
        {
            // Hears out who holds the player.
            for (var lines = 0; !VXTeleportManager.CanTeleport() && lines < 60; lines++)
                Player.Press(DesktopAction.SecondaryButton, 0.7f);

            GoTo(floor.ActiveLocation!.EntryTeleportPoint!.Data.Name);
            Visit.Wait(REST);
        }
    }
}
