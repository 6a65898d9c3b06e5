/*
 * Loads a level from the normal start, teleports to all its points so that their code has run, and
 * then leaves it for another level. What belonged to the level is noted beforehand, and the object
 * graph is searched from the running game for a path to any of it. The level names come from a
 * short run of their own, which has ended before a test starts.
 */
using Vorlix.Locomotion;

/// <summary>What is still referred to after its level was left takes memory until the game ends, and usually the whole level with it.</summary>
public sealed class LeftLevelTests
{
    public static TheoryData<string> LevelNames()
    {
        using var run = new Run();
        Havrel.Initialize();
        return [.. DirectStart.AllLevels.Select(static level => level.Name)];
    }

    [Theory]
    [MemberData(nameof(LevelNames))]
    public void Nothing_of_a_level_that_has_been_left_stays_alive(string name)
    {
        using var visit = Visit.FromTheStart();
        _ = new DeskPlayer(visit);
        var level = DirectStart.AllLevels.Single(level => level.Name == name);
        DirectStart.Load(level.Scene, level);
        visit.Wait(2);
        foreach (var point in VXTeleportManager.Points.ToList())
        {
            VXTeleportManager.TeleportToPoint(point, instantly: true);
            visit.Wait(0.2f);
        }

        // This has to be gathered before the level is left, while its objects can still be found.
        // Persistent objects are excluded because they are meant to survive. The set itself keeps
        // its contents alive, so the test looks for paths from the run and does not wait for the
        // garbage collector.
        var left = Scenes.FindAll<Component>(includeInactive: true).Where(static component => component.Object.Scene != Scenes.Persistent)
            .SelectMany(static component => new object[] { component, component.Object, component.Transform }).ToHashSet();
        // The next level must differ from the one under test, so the menu is left for the ride and
        // everything else for the menu.
        LevelManager.instance!.LoadLevel(level == Levels.Menu ? Levels.Ride : Levels.Menu);
        visit.Until(static () => !LevelManager.instance!.IsLoadingLevel(), seconds: 10);
        visit.Wait(3);

        var paths = ObjectGraph.FindPaths(Run.Current, left.Contains);
        Assert.True(paths.Count == 0, string.Join('\n', paths.Take(20)));
    }
}
