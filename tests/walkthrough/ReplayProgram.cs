using System.Diagnostics;

/// <summary>
/// A child process that replays a whole game while it is being played, a few seconds behind. It prints the <see cref="Chronicle"/> and then
/// the saved game.
/// </summary>
internal static class ReplayProgram
{
    public static Process Start() => OwnProcess.Start(nameof(ReplayProgram));

    public static void Play(Stream stream)
    {
        try
        {
            Console.Write(string.Join('\n', Replay(Recording.Follow(stream)).Lines));
        }
        catch (Exception exception)
        {
            Console.Write(exception);
            // The player would otherwise fail at a broken pipe, which hides the cause.
            stream.CopyTo(Stream.Null);
        }
    }

    static Chronicle Replay(Recording recording)
    {
        using var run = new Run();
        Log.IsSilent = true;
        Havrel.Initialize();
        var replay = recording.Play();
        var chronicle = new Chronicle(replay);
        Headset.Source = chronicle;
        Scenes.Load(recording.Scene);
        while (!replay.IsOver)
            run.Tick();

        chronicle.End();
        return chronicle;
    }
}
