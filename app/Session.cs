using System.Diagnostics;

/// <summary>One run of the game as the command line wants it: played in a window, or by itself as fast as it goes.</summary>
static class Session
{
    const int WIDTH = 1280;
    const int HEIGHT = 720;

    /// <summary>False if the game has broken down; the log says why.</summary>
    public static bool Play(Options options)
    {
        using var run = new Run();
        using var logbook = new Logbook(options.IsVerbose);
        try
        {
            Play(options, run, logbook);
            return true;
        }
        catch (Exception exception) when (exception is not (OptionException or RecordingException or DisplayException))
        {
            // Caught, so that a recording of it is closed and can be played.
            Log.Exception(exception);
            return false;
        }
    }

    static void Play(Options options, Run run, Logbook logbook)
    {
        Havrel.Begin();
        var recording = options.Replay is { } file ? Recording.Load(file) : null;
        var scene = SceneNames.Find(options.Scene ?? recording?.Scene ?? Scenes.Known[0].Name);

        var isSeen = options.Ticks is null;
        using var window = isSeen || options.Picture is not null ? new Window("Havrel", WIDTH, HEIGHT, isHidden: !isSeen) : null;
        if (isSeen)
            Greet(options, logbook);

        var player = new MouseAndKeyboard(window?.Desk ?? new Desk());
        Headset.Source = player;
        using var recorder = options.Record is { } target ? Record(target, scene, player) : null;
        var replay = recording?.Play();
        Scenes.Load(scene);

        if (isSeen)
            new GameLoop(run, window!).Go(replay);

        for (var left = options.Ticks ?? 0; left > 0 && !IsOver(); left--)
            run.Tick();

        if (options.Picture is { } picture)
            Save(window!, picture);

        bool IsOver() => Application.IsQuitting || replay is { IsOver: true } || window is { IsClosed: true };
    }

    /// <summary>Somebody is there: with ears, a language and games of his own, and he wants no two visits alike.</summary>
    static void Greet(Options options, Logbook logbook)
    {
        Sound.UseSpeakers();
        Dice.Game.State = (ulong)Stopwatch.GetTimestamp();
        try
        {
            // A recorded visit starts like a first one, or it could be replayed nowhere else.
            if (options is { Record: null, Replay: null })
            {
                Application.Language = Application.FindLanguage();
                Application.DataFolder = Application.PlayersFolder;
            }
        }
        catch (Exception exception) when (IsRefusal(exception))
        {
            Console.Error.WriteLine($"There is no place for your saved games, so nothing of this visit will be kept: {exception.Message}");
        }

        try
        {
            logbook.KeepIn(Application.PlayersFolder);
        }
        catch (Exception exception) when (IsRefusal(exception))
        {
            Log.Warning($"There is no place for the log: {exception.Message}");
        }
    }

    static Recorder Record(string file, string scene, IHeadsetSource player)
    {
        try
        {
            return new Recorder(file, scene, player);
        }
        catch (Exception exception) when (IsRefusal(exception))
        {
            throw new OptionException($"--record can't write a file at \"{file}\": {exception.Message}");
        }
    }

    static void Save(Window window, string file)
    {
        try
        {
            window.Save(file);
        }
        catch (Exception exception) when (IsRefusal(exception))
        {
            throw new OptionException($"--picture can't write a file at \"{file}\": {exception.Message}");
        }
    }

    static bool IsRefusal(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
