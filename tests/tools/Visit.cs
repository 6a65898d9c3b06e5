using System.Runtime.CompilerServices;

/// <summary>
/// A test harness: a fresh run of the game with a scripted player, recording its sounds and errors. It runs in game time, so it
/// is fast and deterministic.
/// </summary>
internal sealed class Visit : IDisposable
{
    readonly Run _run;

    Visit(string? dataFolder)
    {
        _run = new Run();
        if (dataFolder is not null)
            Application.DataFolder = dataFolder;

        // Codes and recipes are drawn from both.
        (Application.MachineName, Application.Now) = ("tests", new DateTime(2027, 1, 4, 9, 0, 0));
        Log.IsSilent = true;
        Log.Written.AddCallback(entry =>
        {
            if (entry.Level == LogLevel.Error)
                Errors.Add(entry.Text);
        });
        Havrel.Initialize();
        if (Enum.TryParse<SystemLanguage>(Environment.GetEnvironmentVariable("HAVREL_LANGUAGE"), out var language))
            Application.Language = language;

        Player = new ScriptedPlayer(Tick);
    }

    public ScriptedPlayer Player { get; }

    public ScriptedHand LeftHand => Player.LeftHand;

    public ScriptedHand RightHand => Player.RightHand;

    /// <summary>The sound groups that began to play, in order.</summary>
    public List<string> PlayedSounds { get; } = [];

    /// <summary>The speech bubbles that are open, and not yet closing.</summary>
    public static List<TextBox> Bubbles =>
        [
            .. TextBoxManager.TextBoxes.Where(static bubble =>
                bubble is { Object.ActiveInHierarchy: true, IsClosing: false } && bubble.IsShowing()
            ),
        ];

    /// <summary>The names of the things that are outlined.</summary>
    public static List<string> Outlined =>
        [
            .. Scenes
                .FindAll<VXHighlight>()
                .Where(static thing => thing.ActiveHighlightRenderers.Any(static overlay => overlay is not null))
                .Select(static thing => thing.Object.Name),
        ];

    public List<string> Errors { get; } = [];

    /// <summary>What the line of keys answered to the last click, if anything.</summary>
    public string? Answer { get; set; }

    /// <summary>Called after each tick, for what happens in the middle of a script.</summary>
    public Action? Ticked { get; set; }

    /// <summary>What the player has waited for in vain. Null if that ends the visit, as it does unless a script is started over.</summary>
    public List<string>? Missed { get; set; }

    /// <summary>Loads a scene directly, also one of a test's own, and waits for the fade-in.</summary>
    /// <param name="place">The full name of the teleport point to start at.</param>
    /// <param name="dataFolder">Where games are saved, for a later visit to find.</param>
    /// <param name="level">One of the levels that share the scene, in place of its default: <c>() => Levels.AnnexOvertime</c>.</param>
    public static Visit To<T>(string? place = null, string? dataFolder = null, Func<LevelData>? level = null)
        where T : SceneBuilder
    {
        var visit = new Visit(dataFolder);
        if (!Scenes.Has(typeof(T).Name))
            Scenes.Add(Activator.CreateInstance<T>());

        return visit.Enter(typeof(T).Name, place, level?.Invoke());
    }

    /// <summary>Loads a scene of the game by its builder's name.</summary>
    public static Visit To(string scene, string place) => new Visit(dataFolder: null).Enter(scene, place, level: null);

    /// <summary>Starts the game from the splash screen. Pass an earlier visit's data folder to continue from its saves.</summary>
    public static Visit FromTheStart(string? dataFolder = null)
    {
        var visit = new Visit(dataFolder);
        Scenes.Load(Scenes.Builders[0].Name);
        return visit;
    }

    /// <summary>Saves, and loads the level again at the given teleport point.</summary>
    public void Reload(string place, float seconds = 3)
    {
        SessionManager.instance!.SaveSessionData();
        DirectStart.Load(Scenes.Active.Name, LevelManager.instance!.ActiveLevel, place);
        Wait(seconds);
    }

    /// <summary>Goes on with the game in a save slot, as the menu does, and waits until the player has arrived.</summary>
    /// <param name="place">The teleport point to arrive at, in place of the level's own.</param>
    public void LoadGame(LevelData level, string? place = null, int slot = 0)
    {
        if (LevelManager.instance!.ActiveLevel == level)
            throw new InvalidOperationException($"The player is in {level.Name} already: use {nameof(Reload)}");

        SessionManager.instance!.InitializeFromSlot(slot);
        OptionsManager.Initialize(force: true);
        LevelManager.instance!.LoadLevel(level, place is null ? null : NamedAssets.Asset<VXTeleportPointData>(place));
        UntilIn(level);
    }

    /// <summary>Waits until the level has loaded and its first picture has faded in.</summary>
    public void UntilIn(LevelData level)
    {
        Until(
            () => LevelManager.instance is { } levels && levels.ActiveLevel == level && !levels.IsLoadingLevel(),
            seconds: 20,
            $"the level is {level.Name}"
        );
        Wait(1);
    }

    /// <summary>Finds the only component of this type, or the one on the named object. Throws unless exactly one matches.</summary>
    public T Find<T>(string? name = null)
        where T : Component
    {
        var found = Scenes.FindAll<T>(includeInactive: true).FindAll(component => name is null || component.Object.Name == name);
        return found.Count == 1
            ? found[0]
            : throw new InvalidOperationException($"{found.Count} {typeof(T).Name} {name} in {Scenes.Active.Name}, not one");
    }

    /// <summary>Finds the <see cref="Flag"/> that raises a channel.</summary>
    public ToggleTriggeredObject FindFlag(BasicEventData raised) => Find<ToggleTriggeredObject>($"{raised.Name}_Flag");

    /// <summary>Finds an object by name. An item goes before a namesake, such as a character's bone "hat".</summary>
    public static SceneObject FindObject(string name) =>
        Scenes.FindAll<Item>().Find(item => item.Object.Name == name)?.Object
        ?? Scenes.FindObject(name)
        ?? throw new InvalidOperationException($"No {name} in {Scenes.Active.Name}");

    /// <summary>Puts the player at a teleport point instantly, without input.</summary>
    public void StandAt(string pointName)
    {
        CheckPlace(pointName);
        VXTeleportManager.TeleportToPoint(NamedAssets.Asset<VXTeleportPointData>(pointName), instantly: true);
        Wait(0.1f);
    }

    /// <summary>Looks at a teleport point and presses the stick, without waiting for the arrival.</summary>
    public void AimTeleport(string pointName)
    {
        Player.LookAt(Find<VXTeleportPoint>(pointName).Transform.Position + new Vector3(0, 1.2f, 0));
        LeftHand.Press(HandButtons.Stick, seconds: 0.3f);
    }

    /// <summary>Teleports to a point through player input and waits for the arrival.</summary>
    public void TeleportTo(string pointName)
    {
        if (VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName)
            return;

        AimTeleport(pointName);
        Until(
            () => VXTeleportManager.GetCurrentPoint()?.Data.Name == pointName && !VXTeleportManager.instance.IsTeleporting,
            seconds: 1,
            $"the player is at {pointName}"
        );
    }

    /// <summary>Whether an open bubble has typed the term's text.</summary>
    public static bool IsSaid(string term)
    {
        var text = LineFormatter.Format(Localisation.Translate(term), Localisation.Translate, injected: null);
        return Bubbles.Exists(bubble => bubble.Text == text && !bubble.IsTyping());
    }

    public void UntilSaid(string term, float seconds = 8)
    {
        var heard = new HashSet<string>();
        if (!Reaches(HearTerm, seconds))
            Miss(
                $"After {seconds} seconds nobody has said {term}, \"{Localisation.Translate(term)}\", {(heard.Count == 0 ? "nor anything else" : $"only \"{string.Join("\", \"", heard)}\"")}"
            );

        bool HearTerm()
        {
            heard.UnionWith(Bubbles.Select(static bubble => bubble.Text));
            return IsSaid(term);
        }
    }

    public void Wait(float seconds) => Player.Wait(seconds);

    /// <summary>Ticks until the condition holds. Misses it after the given seconds of game time.</summary>
    public void Until(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        if (!Reaches(condition, seconds))
            Miss($"After {seconds} seconds still not: {description}");
    }

    /// <summary>Misses what doesn't hold now.</summary>
    public void Expect(bool holds, [CallerArgumentExpression(nameof(holds))] string description = "")
    {
        if (!holds)
            Miss($"Not so: {description}");
    }

    /// <summary>Throws, unless a script is started over.</summary>
    public void Miss(string what)
    {
        if (Answer is not null)
            what += $". The last click was answered with \"{Answer}\"";

        if (Missed is null)
            throw new TimeoutException(what);

        Missed.Add(what);
    }

    public void Dispose() => _run.Dispose();

    Visit Enter(string scene, string? place, LevelData? level)
    {
        DirectStart.Load(scene, level, place);
        Wait(2);
        CheckPlace(place);
        return this;
    }

    static void CheckPlace(string? name)
    {
        if (name is not null && !DirectStart.PointNames.Contains(name))
            throw new ArgumentException(
                $"{name} is not a place of {Scenes.Active.Name}, which has {string.Join(", ", DirectStart.PointNames)}"
            );
    }

    bool Reaches(Func<bool> condition, float seconds)
    {
        for (var remaining = seconds; !condition(); remaining -= Time.UnscaledDelta)
        {
            if (remaining < 0)
                return false;

            Tick();
        }

        return true;
    }

    void Tick()
    {
        _run.Tick();
        foreach (var voice in Sound.Voices)
        {
            if (voice.SecondsPlayed is > 0 and < 0.02f)
                PlayedSounds.Add(voice.Group.Name);
        }

        Ticked?.Invoke();
    }
}
