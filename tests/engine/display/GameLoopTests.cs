public sealed class GameLoopTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData("in the menu", 1, 40)]
    [InlineData("minimised", 0, 0)]
    public void A_paused_game_draws_little_and_a_minimised_one_nothing(string state, int minFrames, int maxFrames)
    {
        Log.IsSilent = true;
        using var window = new Window("Pause", 320, 180, isHidden: true);
        new SceneObject("Camera").Add(new Camera());
        window.Menu.Toggle();
        window.Input.IsVisible = state != "minimised";
        var frames = 0;
        RenderSystem.CameraBegins += _ => frames++;

        new SceneObject("Clock").Add(new Alarm { Tick = (long)Time.Rate });
        new GameLoop(_run, window).RunUntilQuit();
        Assert.InRange(frames, minFrames, maxFrames);
    }

    /// <summary>Quits at a tick.</summary>
    sealed class Alarm : Component
    {
        public required long Tick { get; init; }

        protected override void OnTick()
        {
            if (Time.Tick >= Tick)
                Application.Quit();
        }
    }
}
