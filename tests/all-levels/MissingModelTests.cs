/// <summary>
/// A missing or damaged model costs what it shows, and never a level: scenes reach its pieces through Part and Node, which have a stand-in
/// ready, and build each floor for itself.
/// </summary>
public sealed class MissingModelTests
{
    [Theory]
    [MemberData(nameof(ContentTests.ScenesAndLevels), MemberType = typeof(ContentTests))]
    public void The_log_names_a_missing_model_once_and_nothing_else_goes_wrong(string scene, string? level)
    {
        // The measure for all later loads: where the player can stand and ride while every model
        // is there. The errors of this load are left aside.
        var (_, ways) = Load(scene, level);
        var all = AllModels();
        // One load with all models missing shows which of them this scene asks for at all. The
        // loop then loads the scene again only for those, and not once for each model of the game.
        var (withoutAny, _) = Load(scene, level, all);
        var faults = new List<string>();
        foreach (var model in all.Where(model => withoutAny.Exists(error => error.Text.Contains(model))))
        {
            var (errors, remaining) = Load(scene, level, model);
            // Finds the first error that names the model, which is the only one allowed. A second
            // one that names it counts as a fault, and if none does, the index is -1 and every
            // error is a fault.
            var named = errors.FindIndex(error => error.Text.Contains(model));
            faults.AddRange(
                errors.Where((_, i) => i != named).Select(error => $"Without {model}: {error.Text} [{error.Context}]\n{error.Stack}")
            );
            if (remaining != ways)
                faults.Add($"Without {model} there are {remaining}, and not {ways}");
        }

        // Distinct merges an error that one model causes many times over. Different models stay
        // apart, since each text begins with the model's name.
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Theory]
    [InlineData("common/elevator")]
    [InlineData("common/controls")]
    [InlineData("lobby/lobby")]
    [InlineData("daycare/daycare")]
    [InlineData("options/drum")]
    public void The_player_can_ride_and_leave(string model)
    {
        using var walk = Walkthrough.StartGame();
        // Done after the game has started but before the hub is loaded, so the hub is the first
        // room to look for the model in vain.
        AssetFiles.Redirect($"models/{model}.glb", "nowhere");
        DirectStart.Load(nameof(Hub), pointName: "Lobby_Elevator");
        walk.Visit.Wait(2);
        HubVisit.SkipWelcome(walk.Visit);
        // Up and down again, because the counter that comes next is in the lobby.
        foreach (var floor in (int[])[1, 0])
            walk.RideTo(floor);

        walk.GoTo("Lobby_Counter");
        walk.GoToOptions();
        walk.QuitFromOptions();
    }

    [Theory]
    [InlineData("menu/menu")]
    [InlineData("options/drum")]
    public void The_player_is_told_and_can_start_a_game(string model)
    {
        using var walk = Walkthrough.StartGame();
        // Must come before the menu is reached, as the notice checked below is about files that
        // were found missing by then.
        AssetFiles.Redirect($"models/{model}.glb", "nowhere");
        walk.UntilIn(Levels.Menu);
        Assert.Equal("Files_Missing", Notice.Latest?.Term);
        walk.ChooseSlot(0);
        walk.PushGo(Levels.Ride);
    }

    static string[] AllModels()
    {
        using var run = new Run();
        // Copies the paths into an array before the run is disposed at the end of the method.
        return [.. AssetFiles.Find("models", ".glb")];
    }

    /// <returns>The errors that were logged, and where the player can stand and ride.</returns>
    static (List<LogEntry> Errors, string Ways) Load(string scene, string? level, params string[] missing)
    {
        using var run = new Run();
        var errors = new List<LogEntry>();
        // Listens before anything is loaded, so that errors from the start of the game are caught
        // as well as those of the ten seconds after it.
        Log.Written.AddCallback(entry => errors.AddRange(entry.Level == LogLevel.Error ? [entry] : []));
        Start(scene, level, missing);
        // Sorted and joined into one text, so that two loads can be compared with a plain
        // inequality, whatever order the points and buttons were found in.
        var places = VXTeleportManager
            .Points.Select(static point => point.Data.Name)
            .Concat(Scenes.FindAll<ElevatorButton>().Select(static button => $"a button to {button._FloorData.Name}"));
        return (errors, string.Join(", ", places.Order()));
    }

    static void Start(string scene, string? level, string[] missing)
    {
        Log.IsSilent = true;
        // The models have to be redirected before the game initializes and loads, or one that was
        // already read would not be missing.
        foreach (var model in missing)
            AssetFiles.Redirect(model, $"nowhere/{model}");

        Havrel.Initialize();
        // A null level matches no known name, and the scene is then loaded without a particular
        // level.
        DirectStart.Load(scene, DirectStart.AllLevels.FirstOrDefault(known => known.Name == level));
        Run.Current.Tick(10);
    }
}
