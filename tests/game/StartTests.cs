/// <summary>The startup sequence, from launch to the first scene.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Creating a Run also makes it the current one. As a field it exists before the constructor's
    /// body, which sets up the log and the game inside it.
    /// </summary>
    readonly Run _run = new();
    /// <summary>
    /// Texts of the entries logged as errors, in order, filled by the callback in the constructor.
    /// </summary>
    readonly List<string> _errors = [];

    public StartTests()
    {
        Log.IsSilent = true;
        // Added before Initialize, so that errors during initialization are collected as well.
        Log.Written.AddCallback(entry =>
        {
            if (entry.Level == LogLevel.Error)
                _errors.Add(entry.Text);
        });
        Havrel.Initialize();
    }

    /// <summary>
    /// Worked out at each reading, because the data folder belongs to whichever run is current.
    /// </summary>
    static string AchievementsFile => Path.Combine(Application.DataFolder, "Achievements.json");

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Follows the clock: after 2.9 seconds the fade is over but the platform doesn't know the user
    /// yet, and 1.5 seconds later the first scene is active and both platform and managers are
    /// ready.
    /// </summary>
    [Fact]
    public void The_splash_is_shown_and_leads_to_the_first_scene_with_platform_and_managers_ready()
    {
        Scenes.Load(Scenes.Builders[0].Name);
        _run.Tick();
        Assert.StartsWith("Splash-", Scenes.Active.Name);
        Assert.True(VXFade.screenFade!.Enabled);
        _run.Play(2.9f);
        Assert.False(VXFade.screenFade.Enabled);
        Assert.Equal("NoUsernameFound", VXServiceManager.GetUsername());

        _run.Play(1.5f);
        Assert.Equal(Havrel.FIRST_SCENE, Scenes.Active.Name);
        Assert.Equal(Environment.UserName, VXServiceManager.GetUsername());
        Assert.Equal(0, VXServiceManager.GetNumAchievements(unlocked: true));
        // None unlocked and some locked shows that the list of achievements has been read, which a
        // plain count of 0 would not.
        Assert.NotEqual(0, VXServiceManager.GetNumAchievements(unlocked: false));
        Assert.Single(Scenes.FindAll<FocusManager>());
        Assert.Empty(_errors);
    }

    /// <summary>
    /// Three ways to fail: no settings, no list of achievements, and a list that is broken JSON.
    /// Where the content is null, no file is written and the redirected path leads nowhere.
    /// </summary>
    [Theory]
    [InlineData("VorlixSettings/ServiceOrvane", null)]
    [InlineData("OrvanePlatform/havrel", null)]
    [InlineData("OrvanePlatform/havrel", "{ torn")]
    public void Without_its_achievements_the_game_says_so_and_goes_on(string file, string? content)
    {
        var path = Path.Combine(Application.DataFolder, "file");
        if (content is not null)
            File.WriteAllText(path, content);

        // Must come before the scene is loaded, since the platform reads these texts during
        // startup.
        AssetFiles.Redirect($"texts/{file}.json", path);
        Scenes.Load(Scenes.Builders[0].Name);
        _run.Play(4);

        Assert.Equal((Havrel.FIRST_SCENE, false), (Scenes.Active.Name, Application.IsQuitting));
        Assert.Contains("Platform failed to initialize due to exception.", _errors);
        // Unlocking after the failed start must not throw, and the user's name must be known all
        // the same.
        VXServiceManager.UnlockAchievement("HVL_SLAP");
        Assert.Equal(Environment.UserName, VXServiceManager.GetUsername());
    }

    [Fact]
    public void The_loading_scene_continues_to_the_requested_scene()
    {
        Scenes.Load(Scenes.Builders[0].Name);
        // One tick lets the scene start, so that VXSceneManager.instance can be used.
        _run.Tick();
        VXSceneManager.instance.ChangeScene(Havrel.FIRST_SCENE, 0.5f, useLoadingScene: true);
        _run.Play(0.7f);
        Assert.True(VXSceneManager.instance.IsLoadingScreen());
        _run.Play(1.6f);
        Assert.Equal(Havrel.FIRST_SCENE, Scenes.Active.Name);
    }

    /// <summary>
    /// Walks through the cases in which a request is dropped: before the platform is ready, for an
    /// unknown name, and once the achievement is unlocked.
    /// </summary>
    [Fact]
    public void An_achievement_is_requested_only_until_it_is_unlocked_and_persists()
    {
        const string NAME = "HVL_BATHROOM";
        var requested = new List<string>();
        VXServiceManager.Events.OnAchievementUnlocked.Subscribe(requested.Add);
        StartService();
        // Comes right after the start, before the platform is ready, so it must not be passed on.
        VXServiceManager.UnlockAchievement(NAME);
        _run.Play(0.1f);
        VXServiceManager.UnlockAchievement("HVL_UNHEARD_OF");
        Assert.Empty(requested);

        // The second request comes before the platform has answered the first.
        VXServiceManager.UnlockAchievement(NAME);
        VXServiceManager.UnlockAchievement(NAME);
        // The unlocking counts only once the platform has answered, which takes some of the game's
        // time.
        Assert.False(VXServiceManager.IsAchievementUnlocked(NAME));
        _run.Play(0.1f);
        // The third request finds the achievement unlocked and is dropped, so the list below holds
        // the name twice and not three times.
        VXServiceManager.UnlockAchievement(NAME);
        Assert.True(VXServiceManager.IsAchievementUnlocked(NAME));
        Assert.Equal([NAME, NAME], requested);
        Assert.Empty(_errors);

        // A new run with a data folder of its own plays the next launch. It becomes the current
        // run, so StartService and the service's calls now act on it.
        using var nextTime = new Run();
        Log.IsSilent = true;
        // Copied before the service starts, because that is when the stored achievements are read.
        File.Copy(Path.Combine(DataFolderOf(_run), "Achievements.json"), Path.Combine(DataFolderOf(nextTime), "Achievements.json"));
        StartService();
        nextTime.Play(0.1f);
        Assert.True(VXServiceManager.IsAchievementUnlocked(NAME));
        Assert.Equal(1, VXServiceManager.GetNumAchievements(unlocked: true));
    }

    [Fact]
    public void An_achievement_that_cannot_be_stored_stays_locked()
    {
        StartService();
        _run.Play(0.1f);
        // A directory in the file's place makes storing fail. It is created only after the start,
        // so that reading at startup isn't disturbed.
        Directory.CreateDirectory(AchievementsFile);
        VXServiceManager.UnlockAchievement("HVL_SLAP");
        _run.Play(6);

        Assert.False(VXServiceManager.IsAchievementUnlocked("HVL_SLAP"));
        Assert.Equal("Orvane Platform services encountered an error while trying to unlock the achievement!", _errors[^1]);
    }

    /// <summary>
    /// The first file is sound but locked by another stream, and names an achievement this game
    /// doesn't know, which must survive the rewriting. The second breaks off inside a name, and the
    /// third has a number among the names. From both, HVL_SLAP must be recovered.
    /// </summary>
    [Theory]
    [InlineData("""{"unlocked":["HVL_SLAP","HVL_OF_A_LATER_VERSION"]}""", true)]
    [InlineData("""{"unlocked":["HVL_SLAP","HVL_BATHR""", false)]
    [InlineData("""{"unlocked":["HVL_SLAP",5]}""", false)]
    public void A_busy_or_damaged_file_costs_no_achievement(string content, bool isBusy)
    {
        File.WriteAllText(AchievementsFile, content);
        // FileShare.None keeps everyone else from opening the file until the block ends. For the
        // damaged files the resource is null, which a using statement accepts.
        using (isBusy ? new FileStream(AchievementsFile, FileMode.Open, FileAccess.Read, FileShare.None) : null)
        {
            StartService();
            _run.Play(0.1f);
            VXServiceManager.UnlockAchievement("HVL_BATHROOM");
            _run.Play(2);
        }

        // The lock lasted more than two seconds. The service must have kept trying, since nobody
        // asks for the achievement again.
        _run.Play(1);
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_BATHROOM"));
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_SLAP"));
        Assert.Equal(
            isBusy
                ? """{"unlocked":["HVL_SLAP","HVL_OF_A_LATER_VERSION","HVL_BATHROOM"]}"""
                : """{"unlocked":["HVL_SLAP","HVL_BATHROOM"]}""",
            File.ReadAllText(AchievementsFile)
        );
        // A damaged file's text is kept unchanged beside the new one. A file that was only busy
        // must not be set aside.
        Assert.Equal(isBusy ? [] : [content], Directory.GetFiles(Application.DataFolder, "*.damaged").Select(File.ReadAllText));
    }

    /// <summary>
    /// Works on the current run, so a test that creates another Run can call it again for that one.
    /// After the single tick the platform isn't ready yet; tests play on for 0.1 seconds.
    /// </summary>
    static void StartService()
    {
        TestScene.Enter("One");
        VXCore.instance.Object.Add(new VXServiceManager());
        Run.Current.Tick();
    }

    /// <summary>
    /// The data folder can only be asked of the current run, so this switches to the given run and
    /// back again. Without the second switch the caller would go on in the wrong run.
    /// </summary>
    static string DataFolderOf(Run run)
    {
        var current = Run.Current;
        run.MakeCurrent();
        var folder = Application.DataFolder;
        current.MakeCurrent();
        return folder;
    }
}
