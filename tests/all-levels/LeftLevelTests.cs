/// <summary>
/// What is still referred to after its level was left takes memory until the game ends, and usually the whole level with it.
/// </summary>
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

        AssertReleased(visit, next: level == Levels.Menu ? Levels.Ride : Levels.Menu);
    }

    [Fact]
    public void A_hub_that_is_left_with_an_item_in_the_hand_does_not_stay_alive()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        player.Click(DesktopAction.Clap);
        player.Grab("duck");
        player.TeleportTo("Lobby_Lounge");
        AssertReleased(visit, next: Levels.Training);
    }

    /// <summary>Loads the next level, and expects that nothing refers to the present one any more.</summary>
    static void AssertReleased(Visit visit, LevelData next)
    {
        var left = Scenes
            .FindAll<Component>(includeInactive: true)
            .Where(static component => component.Object.Scene != Scenes.Persistent)
            .SelectMany(static component => new object[] { component, component.Object, component.Transform })
            .ToHashSet();
        LevelManager.instance!.LoadLevel(next);
        visit.Until(static () => !LevelManager.instance!.IsLoadingLevel(), seconds: 10);
        visit.Wait(3);

        var paths = ObjectGraph.FindPaths(visit, left.Contains);
        Assert.True(paths.Count == 0, string.Join('\n', paths.Take(20)));
    }
}
