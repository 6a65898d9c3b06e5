/*
 * Checks the emulator's controls against a stand-alone Desk handed to them as input. With the
 * run's headset present the overlay has to remove itself and the canvas below it. The mouse look
 * is driven through a subclass that exposes its toggle.
 */
using Vorlix;

public sealed class EmulatorTests : IDisposable
{
    readonly Run _run = new();
    readonly Desk _desk = new();

    public EmulatorTests()
    {
        Log.IsSilent = true;
        Room.Enter("One");
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Who_wears_a_headset_needs_no_other_controls()
    {
        var overlay = new SceneObject("Overlay");
        var canvas = new SceneObject("Canvas", overlay.Transform).Add(new Canvas());
        var controls = overlay.Add(new VXEmulatorOverlay { _desk = _desk });
        _run.Tick();
        Assert.True(controls.IsDestroyed);
        Assert.True(canvas.IsDestroyed);
    }

    [Fact]
    public void Without_one_the_mouse_turns_the_head_while_the_emulator_is_on()
    {
        var look = new SceneObject("Look").Add(new StayingLook { _desk = _desk });
        _desk.MoveMouse(50, 900);
        _run.Tick();
        Assert.Equal(Vector2.Zero, look.MouseRotation);

        // Switched on twice, the look must still turn just once per tick.
        look.Toggle(true);
        look.Toggle(true);
        _run.Tick();
        Assert.Equal(new Vector2(30, 5), look.MouseRotation);

        // Switching off stops further turning but keeps the angle reached.
        look.Toggle(false);
        _run.Tick();
        Assert.Equal(new Vector2(30, 5), look.MouseRotation);
    }

    /// <summary>As on a device where these controls have a purpose.</summary>
    sealed class StayingLook : VXEmulatorMouseLook
    {
        public void Toggle(bool on) => OnEmulatorToggled(on);

        /// <summary>
        /// Left empty so that the base class's own creation step does not run and the component
        /// stays.
        /// </summary>
        protected override void OnCreate() { }
    }
}
