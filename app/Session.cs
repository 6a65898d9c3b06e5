using System.Diagnostics;

/// <summary>One run of the game as the command line wants it: played in a window, or by itself as fast as it goes.</summary>
static class Session
{
    const int WIDTH = 1280;
    const int HEIGHT = 720;

    public static void Play(Options options)
    {
        using var run = new Run();
        Havrel.Begin();
        var recording = options.Replay is { } file ? Recording.Load(file) : null;
        var scene = options.Scene ?? recording?.Scene ?? Scenes.Known[0].Name;
        if (!Scenes.Has(scene))
            throw new OptionException($"There is no scene \"{scene}\", only {string.Join(", ", Scenes.Known.Select(static known => known.Name))}");

        var isSeen = options.Ticks is null;
        using var window = isSeen || options.Picture is not null ? new Window("Havrel", WIDTH, HEIGHT, isHidden: !isSeen) : null;
        if (isSeen && recording is null)
            Greet(isRecorded: options.Record is not null);

        var player = new MouseAndKeyboard(window?.Desk ?? new Desk());
        Headset.Source = player;
        using var recorder = options.Record is { } target ? new Recorder(target, scene, player) : null;
        var replay = recording?.Play();
        Scenes.Load(scene);

        if (isSeen)
            new GameLoop(run, window!).Go(replay);

        for (var left = options.Ticks ?? 0; left > 0 && !Application.IsQuitting && replay is not { IsOver: true }; left--)
            run.Tick();

        if (options.Picture is { } picture)
            window!.Save(picture);
    }

    /// <summary>Somebody is there: with ears, a language and games of his own, and he wants no two visits alike.</summary>
    static void Greet(bool isRecorded)
    {
        Sound.UseSpeakers();
        Dice.Game.State = (ulong)Stopwatch.GetTimestamp();
        // A recorded visit starts like a first one, or it could be replayed nowhere else.
        if (isRecorded)
            return;

        Application.Language = Application.FindLanguage();
        try
        {
            Application.DataFolder = Application.PlayersFolder;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no place for your saved games, so nothing of this visit will be kept: {exception.Message}");
        }
    }
}
