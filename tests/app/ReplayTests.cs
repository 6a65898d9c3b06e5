/// <summary>
/// The game depends on headset input alone. The mouse and keyboard emulation queries the scene to steer the hands, the window draws it, and
/// this replay does neither, so both must have no side effects.
/// </summary>
[Collection("Pictures")]
public sealed class ReplayTests : IDisposable
{
    const int TICKS = 1500;
    /// <summary>
    /// Pictures are drawn at ticks 0, 12, 24 and so on up to 1488, 125 in a run.
    /// </summary>
    const int TICKS_PER_PICTURE = 12;

    readonly string _file = Path.GetTempFileName();

    public void Dispose() => File.Delete(_file);

    [Theory]
    [InlineData(nameof(Hub), 1)]
    [InlineData(nameof(Training), 2)]
    public void Whatever_a_player_does_its_replay_leaves_everything_in_the_same_place(string scene, ulong seed)
    {
        string[] played;
        // The recorder, the window and the run are disposed of at the end of this block, before
        // the recording is loaded and the second run begins.
        using (var run = Begin())
        {
            var (desk, random) = (new DesktopInput(), new RandomSource(seed));
            DesktopAction[] controls = [DesktopAction.RightHand, DesktopAction.LeftHand, DesktopAction.Throw, DesktopAction.Teleport];
            using var recorder = new Recorder(_file, scene, new MouseAndKeyboard(desk));
            using var window = new Window("Replay", 320, 180, isHidden: true) { Input = desk };
            Scenes.Load(scene);
            for (var tick = 0; tick < TICKS; tick++)
            {
                // Sideways the speed swings between -6 and 6. Up or down it is 1 for the first 200
                // ticks and then swings between -4 and 4.
                desk.MoveMouse(MathF.Cos(tick * 0.02f) * 6, tick < 200 ? 1 : MathF.Cos(tick * 0.05f) * 4);
                if (tick % 20 == 0)
                    (random.Value < 0.5f ? desk.Press : (Action<DesktopAction>)desk.Release)(controls[random.Range(0, controls.Length)]);

                run.Tick();
                if (tick % TICKS_PER_PICTURE != 0)
                    continue;

                // Draws halfway between two ticks, so a pose that is interpolated for the picture
                // and stays in the scene would show up as a difference.
                window.Draw(interpolation: 0.5f);
                window.DrawOverlay();
            }

            played = Describe();
        }

        using (var run = Begin())
        {
            var replay = Recording.Load(_file).Play();
            // As in the first run, the input is in place before the scene is loaded.
            Scenes.Load(scene);
            while (!replay.IsOver)
                run.Tick();

            Assert.Equal(played, Describe());
        }
    }

    static Run Begin()
    {
        var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        return run;
    }

    /// <summary>
    /// Inactive components count too. The state of the random source gives away a number drawn in
    /// one run only, even if nothing has moved because of it yet.
    /// </summary>
    static string[] Describe() =>
        [
            .. Scenes
                .FindAll<Component>(includeInactive: true)
                .Select(static part => $"{part} {part.IsActive} {part.Transform.ToWorld} {(part as Renderer)?.Bounds}"),
            $"{RandomSource.Gameplay.State}",
        ];
}
