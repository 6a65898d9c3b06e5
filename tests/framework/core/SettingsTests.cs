/*
 * Checks what settings files do to the display quality, the physics step and the player's saved
 * options. Most tests redirect the path of the headset's settings to another file, enter a scene,
 * tick a few frames and then read global state such as Time, Xr and HmdManager. The redirect comes
 * before TestScene.Enter, so the scene starts with the chosen file in place. UseTimestep writes
 * such a file, and the run created with the test is disposed after it.
 */
using Vorlix.Settings;
using static Vorlix.VXSettings;

public sealed class SettingsTests : IDisposable
{
    readonly Run _run = new();

    /// <summary>
    /// Silencing the log doesn't cut off callbacks on Log.Written, which the control settings test
    /// relies on.
    /// </summary>
    public SettingsTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_headset_without_a_settings_file_gets_the_defaults_of_its_family()
    {
        AssetFiles.Redirect(SettingsFile, Path.Combine(Application.DataFolder, "missing.json"));
        TestScene.Enter("One");
        _run.Tick(4);

        Assert.Equal(1.2f, Xr.EyeTextureScale);
        Assert.Equal(VXQualityLevel.Low, GetDisplaySettings().qualityLevel);
        Assert.Equal(VXQualityLevel.VeryLow, GetCurrentQualityLevel());
        Assert.Equal(HmdManager.FoveationLevel.Low, HmdManager.fixedFoveatedRenderingLevel);
        Assert.Equal(VXInput.ControlType.HandControllers, VXInput.GetActiveControlType());

        // With isNewTarget false the level changes but the target doesn't, so the reset leads back
        // to Low instead of High.
        VXOrvaneSettings.SetFixedFoveatedRenderingLevel(VXOrvaneSettings.FixedFoveatedRenderingLevel.High, isNewTarget: false);
        VXOrvaneSettings.ResetFoveatedRenderingToTarget();
        Assert.Equal(HmdManager.FoveationLevel.Low, HmdManager.fixedFoveatedRenderingLevel);
    }

    [Fact]
    public void Without_control_settings_no_controller_is_supported_and_the_log_says_so()
    {
        var warnings = new List<string>();
        // The callback has to be in place before the scene is entered, because the expected
        // warning is written during entry.
        Log.Written.AddCallback(entry => warnings.Add(entry.Text));
        AssetFiles.Redirect($"texts/{settingsFolder}{controlSettingsFileName}.json", Path.Combine(Application.DataFolder, "missing.json"));
        TestScene.Enter("One");

        Assert.Contains("No controller types are enabled in VXInput's settings!", warnings);
        Assert.False(VXInput.SupportsControlType(VXInput.ControlType.HandControllers));
    }

    [Fact]
    public void The_physics_step_can_be_half_a_frame_at_any_refresh_rate()
    {
        UseTimestep(VXTimestep.Half);
        TestScene.Enter("One");
        _run.Tick(5);
        Assert.Equal(1 / 144f, Time.Step);

        // The step follows a new refresh rate without another scene load: half a frame is 1/144 s
        // at 72 Hz and 1/180 s at 90 Hz.
        HmdManager.display!.displayFrequency = 90;
        _run.Tick(2);
        Assert.Equal(1 / 180f, Time.Step);
    }

    [Theory]
    [InlineData(null, 72, 4)]
    [InlineData(nameof(VXTimestep.Locked), 72, 1)]
    [InlineData(nameof(VXTimestep.Half), 72, 2)]
    [InlineData(nameof(VXTimestep.Half), 90, 2)]
    [InlineData(nameof(VXTimestep.KeepEngineSetting), 72, 4)]
    public void After_a_stall_a_frame_catches_up_with_as_much_as_the_settings_allow(string? most, float rate, int ticks)
    {
        // A null row writes no file, and its expected count is the same 4 as with
        // KeepEngineSetting.
        if (most is not null)
            UseTimestep(VXTimestep.Locked, Enum.Parse<VXTimestep>(most));

        TestScene.Enter("One");
        _run.Tick(5);
        HmdManager.display!.displayFrequency = rate;
        _run.Tick(2);
        var frame = new TickAccumulator();
        // One second stands for the stall. The loop counts how many ticks the accumulator hands
        // out before it refuses, so the result is the cap and not the length of the stall.
        frame.AddTime(1);
        var played = 0;
        while (frame.TryConsumeTick())
            played++;

        Assert.Equal(ticks, played);
    }

    /// <summary>
    /// Each load lies just below the cap of its setting, 0.95 of one tick and 1.95 of two, so the
    /// cap must not swallow any time.
    /// </summary>
    [Theory]
    [InlineData(nameof(VXTimestep.Locked), 0.95f)]
    [InlineData(nameof(VXTimestep.Half), 1.95f)]
    public void No_time_is_lost_in_frames_that_are_shorter_than_the_settings_allow(string most, float ticksPerFrame)
    {
        const int FRAMES = 200;
        UseTimestep(VXTimestep.Locked, Enum.Parse<VXTimestep>(most));
        TestScene.Enter("One");
        _run.Tick(5);
        var (frame, played) = (new TickAccumulator(), 0);
        // Ticks are consumed before time is added, so the extra pass plays what the 200th frame
        // added, and the time added last is never counted. For 0.95 that makes 200 * 0.95 = 190
        // expected ticks, give or take the fraction left in the accumulator.
        for (var i = 0; i <= FRAMES; i++)
        {
            while (frame.TryConsumeTick())
                played++;

            frame.AddTime(ticksPerFrame * Time.UnscaledDelta);
        }

        Assert.Equal(FRAMES * ticksPerFrame, played, 1.5f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(72)]
    [InlineData(90)]
    public void Things_fall_at_their_speed_on_every_display_that_keeps_the_engines_step(float rate)
    {
        UseTimestep(VXTimestep.KeepEngineSetting);
        Time.Rate = rate;
        TestScene.Enter("One");
        var ball = new SceneObject("Ball").Add(new Body()).Object;
        ball.Add(new SphereCollider());
        _run.Play(1);

        Assert.Equal(VXTimestep.KeepEngineSetting, GetDisplaySettings().targetTimestep);
        // Free fall for one second covers half of 9.8, or 4.9 units; the tolerance absorbs the
        // error of stepping at different rates.
        Assert.Equal(-4.9f, ball.Transform.Position.Y, 0.2f);
    }

    [Fact]
    public void Player_settings_are_saved_to_a_file()
    {
        Assert.Equal(default, VXGameSettings.GetActivePlayerSettings());
        TestScene.Enter("One");
        VXGameSettings.ReadPlayerSettings();
        VXGameSettings.SetMusicVolume(0.5f);
        // The request for 3 is cut to 2, both in the value applied to the eye texture and in the
        // saved file.
        VXGameSettings.SetRenderscale(3);
        VXGameSettings.SaveSettings();

        Assert.Equal(2, Xr.EyeTextureScale);
        // The text is compared as a whole, so a new field, another order or another number format
        // breaks this test.
        Assert.Equal(
            """{"language":10,"musicVolume":0.5,"voVolume":1,"sfxVolume":1,"renderScale":2,"antialiasing":4}""",
            File.ReadAllText(Path.Combine(Application.DataFolder, "PlayerSettings.json"))
        );
    }

    static string SettingsFile => $"texts/{settingsFolder}{VXOrvaneSettings.GetOrvaneSettingsFilename(VRHeadset.OrvaneSolo2)}.json";

    /// <summary>
    /// Writes the enum values as integers and redirects the headset's settings to the result; call
    /// it before entering the scene. The three dollar signs make triple braces the interpolation
    /// marks, so single and double braces stay plain JSON.
    /// </summary>
    static void UseTimestep(VXTimestep step, VXTimestep most = VXTimestep.Locked)
    {
        var file = Path.Combine(Application.DataFolder, "settings.json");
        File.WriteAllText(
            file,
            $$$"""{"displaySettings":{"initialized":true,"targetTimestep":{{{(int)step}}},"maxTimestep":{{{(int)most}}}}}"""
        );
        AssetFiles.Redirect(SettingsFile, file);
    }
}
