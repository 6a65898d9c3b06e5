/// <summary>
/// Checks the life of VXCore and what hangs on it: the order of its events, the choice of platform
/// and camera, the physics step, the focus and the game state. Tests enter a TestScene, subscribe,
/// tick _run and compare what the listeners wrote to the shared list _events. Most of them
/// subscribe after entering, so that the start of the scene leaves no entries. How many ticks lie
/// between a cause and its event is part of what is tested, so they cannot be changed freely.
/// </summary>
public sealed class CoreTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _events = [];

    public CoreTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_first_core_persists_and_later_ones_announce_their_scene_and_are_destroyed()
    {
        TestScene.Enter("One");
        var core = VXCore.instance;
        var rig = VXCameraRig.instance;
        Assert.Equal(VRPlatform.OrvaneMobile, VXCore.GetActivePlatform());
        Assert.Equal(VRHeadset.OrvaneSolo2, VXCore.GetActiveHeadset());

        VXCore.OnNewScene.Subscribe(() => _events.Add($"new scene: {Scenes.Active.Name}"));
        VXCore.OnUpdate.Subscribe(() => _events.Add("update"));
        TestScene.Enter("Two");
        _run.Tick();

        Assert.Equal(["update", "new scene: Two", "update"], _events);
        Assert.Same(core, VXCore.instance);
        // Counts inactive objects as well, so a second core that was merely switched off would be
        // found.
        Assert.Single(Scenes.FindAll<VXCore>(includeInactive: true));
        Assert.NotSame(rig, VXCameraRig.instance);
    }

    [Fact]
    public void Update_events_run_in_order_and_a_throwing_listener_stops_no_others()
    {
        TestScene.Enter("One");
        // Subscribed before the others, so that its exception comes while a later listener of the
        // same event is still waiting. The rest are subscribed out of order, which shows that the
        // order comes from the tick and not from the subscriptions.
        VXCore.OnUpdate.Subscribe(() => throw new InvalidOperationException("on purpose"));
        VXCore.OnBeforeRender.Subscribe(() => _events.Add("before render"));
        VXCore.OnLateUpdate.Subscribe(() => _events.Add("late"));
        VXCore.OnUpdate.Subscribe(() => _events.Add("update"));
        VXCore.OnFixedUpdate.Subscribe(() => _events.Add("step"));
        new SceneObject("late riser").Add(new LateHookRecorder { Calls = _events });

        _run.Tick();

        Assert.Equal(["step", "update", "late", "a component's late hook", "before render"], _events);
    }

    [Fact]
    public void Focus_changes_are_raised_one_frame_later()
    {
        TestScene.Enter("One");
        var player = new ScriptedPlayer { HasFocus = false };
        VXCore.Events.OnSystemMenu.Subscribe(hasFocus => _events.Add($"{hasFocus}"));

        _run.Tick();
        // Nothing may be raised in the tick that first sees the change; the event belongs to the
        // one after.
        Assert.Empty(_events);
        _run.Tick();
        Assert.Equal(["False"], _events);

        player.HasFocus = true;
        _run.Tick();
        _run.Tick();
        Assert.Equal(["False", "True"], _events);
    }

    [Fact]
    public void The_2D_camera_is_used_until_a_headset_connects()
    {
        Xr.LoadedDevice = "";
        Xr.IsEnabled = false;
        TestScene.Enter("One");
        var rig = VXCameraRig.instance;
        _run.Tick();
        Assert.Equal(VRPlatform.None, VXCore.GetActivePlatform());
        Assert.False(rig.GetCenterEyeCamera()!.IsHeadTracked);
        // Creates the fade while the flat camera is in use, since the screen fade has to sit on
        // the camera the player is looking through.
        VXFade.FadeIn(1);
        Assert.Same(rig.GetCenterEyeCamera()!.Object, VXFade.screenFade!.Object);

        Xr.LoadedDevice = "Orvane";
        Xr.IsEnabled = true;
        _run.Tick();

        Assert.Equal(VRPlatform.OrvaneMobile, VXCore.GetActivePlatform());
        Assert.True(rig.GetCenterEyeCamera()!.IsHeadTracked);
        // The flat camera has to go when the tracked one comes, or the scene would be drawn by
        // both.
        Assert.Single(Scenes.FindAll<Camera>());

        // A second request must not initialize everything again.
        VXTracking.OnNodeCreated.Subscribe((node, _) => _events.Add($"{node}"));
        VXCore.instance.StartCheckingForHMD();
        _run.Tick();
        Assert.Empty(_events);
    }

    [Fact]
    public void A_rig_added_late_is_initialized_then_and_only_once()
    {
        VXTracking.OnNodeCreated.Subscribe((node, _) => _events.Add($"{node}"));
        // The core starts here without a rig to set up. That must not count as done, because the
        // rig of the next scene still needs its nodes, and the extra tick at the end must not
        // create them twice.
        Scenes.Add(new TestScene("Bare") { HasRig = false });
        Scenes.Load("Bare");
        _run.Tick();
        _run.Tick();
        Assert.Empty(_events);

        TestScene.Enter("One");
        _run.Tick();
        Assert.Single(_events, "Head");
    }

    [Theory]
    [InlineData("orvane display", VRPlatform.OrvaneMobile, VRHeadset.OrvaneSolo2, 0)]
    [InlineData("daydream", VRPlatform.Daydream, VRHeadset.Daydream, 0)]
    [InlineData("OpenVR", VRPlatform.OrvanePC, VRHeadset.OrvaneSolo2, 0)]
    [InlineData("WindowsMR", VRPlatform.WindowsMR, VRHeadset.WindowsMR, 0)]
    [InlineData("PlayStationVR", VRPlatform.PlayStationVR, VRHeadset.None, 4)]
    [InlineData("toy", VRPlatform.None, VRHeadset.None, 2)]
    internal void The_platform_follows_the_device(string device, VRPlatform platform, VRHeadset headset, int errors)
    {
        var lines = 0;
        // Counts from before the scene is entered, so errors during the start are included in the
        // expected number.
        Log.Written.AddCallback(entry => lines += entry.Level == LogLevel.Error ? 1 : 0);
        Xr.LoadedDevice = device;
        TestScene.Enter("One");
        for (var i = 0; i < 5; i++)
        {
            // Switched on again before each tick, so that a device the core cannot use is offered
            // to it repeatedly. The errors must still stay at the numbers given above: 4 for a
            // known platform without a headset, 2 for an unknown device.
            Xr.IsEnabled = true;
            _run.Tick();
        }

        Assert.Equal((platform, headset, errors), (VXCore.GetActivePlatform(), VXCore.GetActiveHeadset(), lines));
        Assert.True(Xr.EyeTextureScale > 0);
    }

    [Fact]
    public void The_physics_step_follows_the_display()
    {
        TestScene.Enter("One");
        VXCore.Events.OnRefreshRateChanged.Subscribe(() => _events.Add($"{Time.Step:0.0000}"));
        _run.Tick(5);

        Assert.Equal(1 / 72f, Time.Step);
        HmdManager.display!.displayFrequency = 90;
        _run.Tick();
        _run.Tick();

        Assert.Equal(1 / 90f, Time.Step);
        // 0.0139 is 1/72, so the listener was called while the old step was still in force, and it
        // was called once.
        Assert.Equal(["0.0139"], _events);

        // A display reports 0 while it switches modes.
        HmdManager.display.displayFrequency = 0;
        _run.Tick();
        // One divided by 0 would be an infinite step, so the last good rate has to be kept.
        Assert.Equal(1 / 90f, Time.Step);
    }

    [Fact]
    public void Pause_and_resume_listeners_still_see_the_old_state()
    {
        VXGameStateManager.OnPause.Subscribe(() => _events.Add($"pause from {VXGameStateManager.GetState()}"));
        VXGameStateManager.OnResume.Subscribe(() => _events.Add($"resume from {VXGameStateManager.GetState()}"));
        VXGameStateManager.ChangeState(VXGameStateManager.VXGameState.Paused);
        // Asking for the state that is already set must raise nothing, which is why a single pause
        // is expected. The texts also show that the events come before the state is replaced.
        VXGameStateManager.ChangeState(VXGameStateManager.VXGameState.Paused);
        VXGameStateManager.ChangeState(VXGameStateManager.VXGameState.InGame);
        Assert.Equal(["pause from InGame", "resume from Paused"], _events);
    }

    [Fact]
    public void The_core_and_the_managers_leave_no_garbage()
    {
        TestScene.Enter("One", static () => new SceneObject("Game").Add(new VXGameCore { presetManagers = Havrel.Managers }));
        var calls = 0;
        VXCore.OnUpdate.Subscribe(() => calls++);
        // Two listeners on one event and one on each of two others, so that the measurement
        // includes the way through a list of several. The count at the end proves that they were
        // called at all.
        VXCore.OnUpdate.Subscribe(() => calls++);
        VXCore.OnFixedUpdate.Subscribe(() => calls++);
        VXCore.OnLateUpdate.Subscribe(() => calls++);

        Assert.Equal(0, Garbage.Of(() => _run.Tick(100)));
        Assert.True(calls > 0);
    }

    sealed class LateHookRecorder : Component
    {
        /// <summary>
        /// The test passes in its own _events, so the component's late hook can be placed among the
        /// core's events in one list.
        /// </summary>
        public required List<string> Calls { get; init; }

        protected override void OnLate() => Calls.Add("a component's late hook");
    }
}
