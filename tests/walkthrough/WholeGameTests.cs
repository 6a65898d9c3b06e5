/// <summary>A class of its own, so that it runs beside the other long tests.</summary>
public sealed class WholeGameTests
{
    /// <summary>
    /// The replay keeps pace in a process of its own, because what differs between processes, such as hash codes, must not matter.
    /// </summary>
    [Fact]
    public async Task The_whole_game_can_be_played_and_its_recording_replays_the_same()
    {
        using var process = ReplayProgram.Start();
        var report = process.StandardOutput.ReadToEndAsync();
        Chronicle? played = null;
        Recorder? recorder = null;
        using (var walk = new Walkthrough())
        {
            try
            {
                walk.PlayWholeGame(desk =>
                    recorder = new Recorder(process.StandardInput.BaseStream, Scenes.Builders[0].Name, played = new Chronicle(desk))
                );
            }
            finally
            {
                recorder?.Dispose();
            }

            played!.End();
        }

        if (Walkthrough.KeepsSaves)
            return;

        var replayed = (await report).Split('\n');
        foreach (var (line, again) in played.Lines.Zip(replayed))
            Assert.Equal(line, again);

        Assert.Equal(played.Lines.Count, replayed.Length);
    }
}
