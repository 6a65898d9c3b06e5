using System.Runtime.CompilerServices;

/// <summary>
/// Plays the game as a player does, with mouse and keys alone: one method for each step. No step sets a state, raises a channel or moves
/// anything by code. With <c>HAVREL_PICTURES=folder</c> it saves a picture of each step and of each line that is said, and with
/// <c>HAVREL_SAVES=folder</c> the game as it stands after each step, in a folder for each level. <c>HAVREL_LANGUAGE=French</c> plays in that
/// language.
/// </summary>
internal sealed partial class Walkthrough : IDisposable
{
    static readonly string? _pictureFolder = SourceTree.FolderIn("HAVREL_PICTURES");
    static readonly string? _savesFolder = SourceTree.FolderIn("HAVREL_SAVES");

    // Several plays may go on side by side, and save their pictures into the same folder.
    static int _picturedPlays;

    readonly Dictionary<TextBox, string> _picturedLines = [];
    Window? _window;
    int _pictureCount,
        _play;

    internal Visit Visit { get; private set; } = null!;

    internal DeskPlayer Player { get; private set; } = null!;

    internal static bool SavesPictures => _pictureFolder is not null;

    /// <summary>How many plays may go on at once. Each has a window if pictures were asked for, and two at once crash the driver.</summary>
    internal static int MaxPlaysAtOnce => SavesPictures ? 1 : Environment.ProcessorCount;

    /// <summary>Whether saves were asked for. They are more than the player's own, so a replay ends with other records.</summary>
    internal static bool KeepsSaves => _savesFolder is not null;

    /// <summary>The name of the teleport point at which the player stands.</summary>
    internal static string? Here => VXTeleportManager.GetCurrentPoint()?.Data.Name;

    public void Dispose()
    {
        // Shows where a test has failed.
        if (Visit is not null)
            Picture("end");

        _window?.Dispose();
        Visit?.Dispose();
        _saves?.Dispose();
    }

    /// <summary>Begins in the middle of the game, for a test that plays some of the steps.</summary>
    /// <param name="dataFolder">Holds the saved games to go on from.</param>
    internal static Walkthrough StartIn<T>(string? place = null, string? dataFolder = null, Func<LevelData>? level = null)
        where T : SceneBuilder => new Walkthrough().Begin(Visit.To<T>(place, dataFolder, level));

    /// <summary>Begins at the splash screen.</summary>
    internal static Walkthrough StartGame(string? dataFolder = null) => new Walkthrough().Begin(Visit.FromTheStart(dataFolder));

    /// <summary>Saves what the player sees now, if pictures were asked for.</summary>
    internal void Picture(string name)
    {
        if (_pictureFolder is null)
            return;

        if (_pictureCount == 0)
            _play = Interlocked.Increment(ref _picturedPlays);

        Directory.CreateDirectory(_pictureFolder);
        GetWindow().SaveScreenshot(Path.Combine(_pictureFolder, $"{_play}-{++_pictureCount:000}-{name}.png"), withOverlay: true);
    }

    /// <summary>Does something. If pictures were asked for each moment of it is drawn, for what stays where it was drawn.</summary>
    internal void Film(Action scene)
    {
        var ticked = Visit.Ticked;
        if (_pictureFolder is not null)
            Visit.Ticked += () => GetWindow().Draw();

        try
        {
            scene();
        }
        finally
        {
            Visit.Ticked = ticked;
        }
    }

    /// <inheritdoc cref="Visit.UntilIn"/>
    internal void UntilIn(LevelData level) => Visit.UntilIn(level);

    /// <summary>Reads along and continues each line that waits for it, until the term's text has been typed.</summary>
    internal void ListenUntil(string term, float seconds = 60, string? orElse = null)
    {
        for (var deadline = Time.UnscaledNow + seconds; !Visit.IsSaid(term) && (orElse is null || !Visit.IsSaid(orElse)); Visit.Wait(0.05f))
        {
            if (Time.UnscaledNow > deadline)
            {
                Visit.Miss(
                    $"Nobody has said {term}. The bubbles say: {string.Join(" | ", Visit.Bubbles.Select(static bubble => bubble.Text))}"
                );
                return;
            }

            if (Visit.Bubbles.Exists(static bubble => bubble is { Type: TextBox.MessageType.Default } && !bubble.IsTyping()))
                Player.Continue();
        }
    }

    /// <summary>Plays each step, and expects what it is for.</summary>
    internal void Play(params ReadOnlySpan<Step> steps)
    {
        foreach (var step in steps)
        {
            step.Play();
            Assert.True(step.IsDone?.Invoke() ?? true, $"{step.Name} is done");
        }
    }

    static bool IsReached(GoalData goal) => GoalManager.GetState(goal);

    internal static bool IsInPack(string name) =>
        Scenes.FindAll<InventorySlot>(includeInactive: true).Exists(slot => slot.Item?.Object.Name == name);

    /// <summary>The last line of every step.</summary>
    internal void EndStep([CallerMemberName] string step = "")
    {
        Picture(step);
        KeepSave(step);
        Assert.True(Visit.Errors.Count == 0, string.Join('\n', Visit.Errors));
    }

    /// <summary>Copies the saved game, if that was asked for. A moment at which the game can't be saved is passed over.</summary>
    static void KeepSave(string step)
    {
        if (_savesFolder is null || !SessionManager.IsSavingEnabled || SessionManager.instance?.SaveSessionData() != true)
            return;

        var folder = Directory.CreateDirectory(Path.Combine(_savesFolder, LevelManager.instance!.ActiveLevel!.Name));
        File.Copy(
            Path.Combine(Application.DataFolder, SaveManager.GetFileName(0)),
            Path.Combine(folder.FullName, $"{step}.json"),
            overwrite: true
        );
    }

    /// <summary>Saves a picture of each line that is said, once it can be read: most scenes are only listened to.</summary>
    void PictureNewLines()
    {
        // A teleport is black for a moment between its two fades.
        if (VXFade.IsFading() || (VXFade.screenFade is { Enabled: true } fade && fade.Color == Color.BLACK))
            return;

        foreach (var bubble in Visit.Bubbles)
        {
            if (bubble.IsTyping() || _picturedLines.GetValueOrDefault(bubble) == bubble.Text)
                continue;

            _picturedLines[bubble] = bubble.Text;
            var speaker = Scenes.FindAll<TextTreeController>().Find(controller => controller.GetActiveTextBox() == bubble);
            if (speaker?.TextTree.ReachedEnd() is false)
                Picture(speaker.TextTree.GetActiveMessage().MessageToken);
        }
    }

    Window GetWindow() => _window ??= new Window("Walkthrough", 1280, 720, isHidden: true) { Input = Player.Desk };

    Walkthrough Begin(Visit visit, Func<IHeadsetSource, IHeadsetSource>? wrap = null)
    {
        visit.Ticked += new SoundMonitor(visit).Listen;
        visit.Ticked += new LockMonitor(visit).Watch;
        visit.Ticked += new SightMonitor(visit).Look;
        (Visit, Player) = (visit, CreatePlayer?.Invoke(this, visit) ?? new DeskPlayer(visit, wrap));
        if (_pictureFolder is not null)
            visit.Ticked += PictureNewLines;

        return this;
    }
}
