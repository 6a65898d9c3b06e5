/// <summary>
/// Checks what the desktop emulator does with and without a headset, and how mouse movement becomes
/// head or hand rotation. The constructor silences the log and enters a scene on a fresh run; tests
/// then add a component wired to the shared desktop input, change that input and tick the run to
/// see the effect. PersistentMouseLook overrides creation so that the component stays alive, and
/// passes toggles straight to the protected handler.
/// </summary>
public sealed class EmulatorTests : IDisposable
{
    readonly Run _run = new();
    readonly DesktopInput _desk = new();

    public EmulatorTests()
    {
        Log.IsSilent = true;
        TestScene.Enter("One");
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Emulator_controls_are_destroyed_when_there_is_a_headset()
    {
        var overlay = new SceneObject("Overlay");
        var canvas = new SceneObject("Canvas", overlay.Transform).Add(new Canvas());
        var controls = overlay.Add(new VXEmulatorOverlay { _desk = _desk });
        _run.Tick();
        Assert.True(controls.IsDestroyed);
        Assert.True(canvas.IsDestroyed);
    }

    [Fact]
    public void A_game_for_mouse_and_keyboard_alone_waits_for_no_headset()
    {
        // A second run is needed because the constructor has already entered a scene with a
        // headset; device and mode must be set before this one enters its own.
        using var run = new Run();
        Log.IsSilent = true;
        (Xr.LoadedDevice, Xr.IsEnabled) = ("", false);
        Run.Get<VXCore.State>()._activeMode = EmulatorMode.EmulatorOnly;
        TestScene.Enter("One");
        run.Tick();

        Assert.Equal((VRPlatform.None, true), (VXCore.GetActivePlatform(), VXCore.IsInitialized));
        Assert.IsType<VXCameraBase>(VXCameraRig.instance.GetCenter().Object.Get<VXCameraBase>());
        Assert.False(VXInput.GetButton(VXInput.Button.Any, VXInput.Controller.AnyHandController));
        Assert.True(new SceneObject("Look").Add(new PersistentMouseLook { _desk = _desk }).IsFocused);
    }

    [Fact]
    public void The_mouse_turns_the_head_while_the_emulator_is_on()
    {
        var look = new SceneObject("Look").Add(new PersistentMouseLook { _desk = _desk });
        _desk.MoveMouse(50, 900);
        _run.Tick();
        Assert.Equal(Vector2.Zero, look.MouseRotation);

        look.Toggle(true);
        // Switching on twice must count once. Horizontal 50 gives 5 in Y, where a doubled look
        // would give 10; vertical 900 stops at 30 in X.
        look.Toggle(true);
        _run.Tick();
        Assert.Equal(new Vector2(30, 5), look.MouseRotation);

        look.Toggle(false);
        _run.Tick();
        // Switching off keeps the last rotation instead of recentring the view.
        Assert.Equal(new Vector2(30, 5), look.MouseRotation);
    }

    [Fact]
    public void A_key_makes_the_mouse_rotate_the_hand_and_escape_releases_the_mouse()
    {
        var look = new SceneObject("Look").Add(
            new PersistentMouseLook
            {
                _desk = _desk,
                _handRotationIsToggle = true,
                _hideMouseWhenFocused = true,
                _dropFocusOnEscape = true,
            }
        );
        look.Toggle(true);
        _desk.Press(DesktopAction.TurnHand);
        _desk.MoveMouse(900, -100);
        _run.Tick();
        Assert.Equal((Vector2.Zero, new Vector2(-10, 35)), (look.MouseRotation, look.HandRotation));
        Assert.Equal((true, false), (Cursor.IsHidden, Cursor.IsLocked));

        // The release is provoked by taking focus from the desktop input, and takes one tick to
        // arrive.
        _desk.HasFocus = false;
        _run.Tick();
        Assert.False(look.IsFocused || Cursor.IsHidden);
    }

    /// <summary>Mouse look that doesn't destroy itself, as on a platform that needs it.</summary>
    sealed class PersistentMouseLook : VXEmulatorMouseLookWithHands
    {
        public bool IsFocused => _hasFocus;

        public void Toggle(bool on) => OnEmulatorToggled(on);

        protected override void OnCreate() { }
    }
}
