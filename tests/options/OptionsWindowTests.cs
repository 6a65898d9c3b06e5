/// <summary>What needs a window to be seen of the options room.</summary>
[Collection("Pictures")]
public sealed class OptionsWindowTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Workshop>();
    readonly Window _window = new("Options", 320, 180, isHidden: true);

    /// <summary>
    /// The test framework creates a new instance for each test, so each one enters the room afresh.
    /// </summary>
    public OptionsWindowTests() => _walk.GoToOptions();

    public void Dispose()
    {
        _window.Dispose();
        _walk.Dispose();
    }

    [Fact]
    public void The_room_keeps_the_budget_even_while_the_drum_turns()
    {
        // Sets the drum turning; the measurement starts 0.2 seconds later, in mid-turn.
        _walk.Visit.Find<OptionsMenuController>().ShowDataDelete();
        _walk.Visit.Wait(0.2f);
        var (calls, triangles) = RenderBudget.MeasureFromHere(_window, step: 45);

        // The lower bound of 1 catches a picture in which nothing was drawn.
        Assert.InRange(calls, 1, RenderBudget.MAX_DRAW_CALLS);
        Assert.InRange(triangles, 1, RenderBudget.MAX_TRIANGLES);
    }

    [Fact]
    public void Closing_the_window_in_the_room_keeps_what_was_set()
    {
        SessionManager.instance!.InitializeFromSlot(0);
        OptionsManager.Initialize(force: true);
        OptionsManager.MusicVolume = 0.5f;

        Application.Quit();
        new GameLoop(Run.Current, _window).RunUntilQuit();

        // Loads the slots again, so that the volume checked below comes from the stored data and
        // not from the value set above.
        SaveManager.instance!.InitializeFromData(0);
        Assert.Equal(0.5f, SaveManager.instance.GetSaveDataFromSlot(0).optionsData!.Audio.MusicVolume);
    }
}
