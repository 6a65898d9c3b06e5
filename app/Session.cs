using System.Diagnostics;

/// <summary>Runs the game as the options ask: interactively in a window, or headless at full speed.</summary>
static class Session
{
    const int WIDTH = 1280;
    const int HEIGHT = 720;

    /// <exception cref="StartException">The game can't start.</exception>
    /// <exception cref="CrashException">The game has stopped in the middle.</exception>
    public static void Play(Options options)
    {
        CheckInstallation();
        var recording = options.ReplayPath is { } file ? Recording.Load(file) : null;
        var start = recording is null ? StartLocation.Find(options.Scene, options.Place) : StartLocation.Parse(recording.Scene);
        using var run = new Run();
        using var logWriter = new LogWriter(options.IsVerbose);
        try
        {
            Play(options, start, recording, run, logWriter);
        }
        catch (Exception exception) when (exception is not (OptionException or RecordingException or DisplayException or StartException))
        {
            // Caught so that the recorder is disposed and the recording of the crash can be replayed.
            Log.Exception(exception);
            throw new CrashException(logWriter.FilePath);
        }
    }

    /// <summary>Half a game may start, and then be wordless or end at once.</summary>
    static void CheckInstallation()
    {
        string[] folders = ["fonts", "models", "pictures", "shaders", "sounds", "texts", "video"];
        var fault =
            Array.Find(folders, static folder => !AssetFiles.HasFolder(folder)) is { } folder
                ? $"The folder \"assets/{folder}\" is missing beside the program."
            : NativeLibraries.FindMissing() is { } library
                ? $"The library \"{library}\" is missing beside the program, or too new for this system."
            : null;
        if (fault is not null)
            throw new StartException($"{fault} Please unpack or install the whole game again.");
    }

    static void Play(Options options, StartLocation start, Recording? recording, Run run, LogWriter logWriter)
    {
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
        {
            SetUpInteractive(isPlayersOwn, logWriter);
            Log.Info($"Graphics: {window!.Graphics}");
        }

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

/// <summary>The game has ended by a fault of its own, which is in the log.</summary>
sealed class CrashException(string? logFile)
    : Exception($"Havrel has stopped because of a fault.{(logFile is null ? "" : $" What happened is written in {logFile}")}");
