using System.Diagnostics;

/// <summary>Runs the game as the options ask: interactively in a window, or headless at full speed.</summary>
static class Session
{
    const int WIDTH = 1280;
    const int HEIGHT = 720;

    /// <summary>Returns false if the game crashed; the exception is logged.</summary>
    public static bool Play(Options options)
    {
        var recording = options.ReplayPath is { } file ? Recording.Load(file) : null;
        var start = recording is null ? StartLocation.Find(options.Scene, options.Place) : StartLocation.Parse(recording.Scene);
        using var run = new Run();
        using var logWriter = new LogWriter(options.IsVerbose);
        try
        {
            Play(options, start, recording, run, logWriter);
            return true;
        }
        catch (Exception exception) when (exception is not (OptionException or RecordingException or DisplayException or StartException))
        {
            // Caught so that the recorder is disposed and the recording of the crash can be replayed.
            Log.Exception(exception);
            return false;
        }
    }

    static void Play(Options options, StartLocation start, Recording? recording, Run run, LogWriter logWriter)
    {
        if (!AssetFiles.AreInstalled)
            throw new StartException("The folder \"assets\" is missing beside the program. Please unpack or install the whole game again.");

        Havrel.Initialize();
        var isInteractive = options.Ticks is null;
        // Recordings use the default key names and no saved games, so that they replay on any machine.
        var isPlayersOwn = isInteractive && options is { RecordPath: null, ReplayPath: null };
        using var folderLock = isPlayersOwn ? OpenUserFolder() : null;
        using var window =
            isInteractive || options.ScreenshotPath is not null
                ? new Window("Havrel", WIDTH, HEIGHT, isHidden: !isInteractive)
                {
                    SettingsFolder = isInteractive ? Application.UserFolder : null,
                }
                : null;
        if (isInteractive)
            SetUpInteractive(isPlayersOwn, logWriter);
        if (options.Language is { } language)
            Application.Language = language;

        var player = new MouseAndKeyboard(window?.Input ?? new DesktopInput());
        Headset.Source = player;
        using var recorder = options.RecordPath is { } target ? StartRecorder(target, start.ToString(), player) : null;
        var replay = recording?.Play();
        start.Load();

        if (isInteractive)
            new GameLoop(run, window!).RunUntilQuit(replay);

        for (var ticksLeft = options.Ticks ?? 0; ticksLeft > 0 && !IsOver(); ticksLeft--)
            run.Tick();

        if (options.ScreenshotPath is { } screenshot)
            SaveScreenshot(window!, screenshot, options.WantsOverlay);

        bool IsOver() => Application.IsQuitting || replay is { IsOver: true } || window is { IsClosed: true };
    }

    /// <summary>Sets up what only a human player needs: audio output, a fresh random seed, language and log file.</summary>
    static void SetUpInteractive(bool isPlayersOwn, LogWriter logWriter)
    {
        Sound.EnableOutput();
        RandomSource.Gameplay.State = (ulong)Stopwatch.GetTimestamp();
        Application.Language = Application.DetectLanguage();
        KeyNames.FollowsLayout = isPlayersOwn;

        try
        {
            logWriter.OpenFile(Application.UserFolder);
        }
        catch (Exception exception) when (IsFileError(exception))
        {
            Log.Warning($"There is no place for the log: {exception.Message}");
        }
    }

    /// <summary>Makes the user's folder the place for saved games, and returns the lock on it.</summary>
    static IDisposable? OpenUserFolder()
    {
        try
        {
            Application.DataFolder = Application.UserFolder;
            return DataFolderLock.Take(Application.DataFolder);
        }
        catch (Exception exception) when (IsFileError(exception))
        {
            Console.Error.WriteLine($"There is no place for your saved games, so nothing of this visit will be kept: {exception.Message}");
            return null;
        }
    }

    static Recorder StartRecorder(string file, string scene, IHeadsetSource player)
    {
        try
        {
            return new Recorder(file, scene, player);
        }
        catch (Exception exception) when (IsFileError(exception))
        {
            throw new OptionException($"--record can't write a file at \"{file}\": {exception.Message}");
        }
    }

    static void SaveScreenshot(Window window, string file, bool withOverlay)
    {
        try
        {
            window.SaveScreenshot(file, withOverlay);
        }
        catch (Exception exception) when (IsFileError(exception))
        {
            throw new OptionException($"--picture can't write a file at \"{file}\": {exception.Message}");
        }
    }

    static bool IsFileError(Exception exception) => exception is IOException or UnauthorizedAccessException;
}

/// <summary>The game can't start on this machine as it is. The message is one sentence for the user.</summary>
sealed class StartException(string message) : Exception(message);
