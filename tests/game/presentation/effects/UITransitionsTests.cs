/*
 * Checks the panel and button transitions by starting them as routines on a canvas and ticking a
 * Run until they end. The constructor pauses the game, so the slides and fades have to run on
 * unpaused time; the button test lifts the pause first. The panel starts inactive at y = 7, the
 * resting place that the slides are measured from.
 */
using static UITransitions;

public sealed class UITransitionsTests : IDisposable
{
    readonly Run _run = new();
    readonly Canvas _canvas;
    readonly Transform _panel;

    public UITransitionsTests()
    {
        _canvas = new SceneObject("canvas").Add(new Canvas());
        _panel = new SceneObject("panel", _canvas.Transform) { ActiveSelf = false }.Transform;
        _panel.LocalPosition = new Vector3(3, 7, 0);
        Time.Pause(this);
    }

    /// <summary>
    /// The panel is made without a CanvasGroup, so a transition must have been started before this
    /// is read.
    /// </summary>
    float Alpha => _panel.Object.Get<CanvasGroup>()!.Alpha;

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Both directions move by 10 around the rest at 7: up comes from 7 - 10 = -3 and leaves to 7 +
    /// 10 = 17.
    /// </summary>
    [Theory]
    [InlineData(SlideDirection.Up, -3, 17)]
    [InlineData(SlideDirection.Down, 17, -3)]
    internal void A_slide_out_waits_for_the_slide_in_while_the_game_is_paused(SlideDirection direction, float start, float end)
    {
        var slideIn = _canvas.StartRoutine(SlideInObject(_panel, direction, 0.2f));
        var slideOut = _canvas.StartRoutine(SlideOutObject(_panel, direction, 0.2f));
        Assert.Equal((start, 0), (_panel.LocalPosition.Y, Alpha));

        Finish(slideIn);
        Assert.True(_panel.Object.ActiveSelf);
        // The waiting slide out may have begun by the time the slide in is seen to end, hence the
        // tolerance.
        Assert.Equal(7, _panel.LocalPosition.Y, tolerance: 0.3f);

        Finish(slideOut);
        Assert.Equal((new Vector3(3, end, 0), 0, false), (_panel.LocalPosition, Alpha, _panel.Object.ActiveSelf));

        Finish(_canvas.StartRoutine(SlideInObject(_panel, direction, 0.2f)));
        Assert.Equal((new Vector3(3, 7, 0), 1), (_panel.LocalPosition, Alpha));
    }

    [Fact]
    public void Fades_show_and_hide_an_object_in_place()
    {
        Finish(_canvas.StartRoutine(FadeInObject(_panel)));
        Assert.Equal((1, true), (Alpha, _panel.Object.ActiveSelf));

        Finish(_canvas.StartRoutine(FadeOutObject(_panel)));
        Assert.Equal((0, false, 7), (Alpha, _panel.Object.ActiveSelf, _panel.LocalPosition.Y));
    }

    [Fact]
    public void A_hovered_button_lifts_and_sinks_back()
    {
        Time.Resume(this);
        Finish(_canvas.StartRoutine(OnButtonHoverEnter(_panel)));
        Finish(_canvas.StartRoutine(OnButtonSelected(_panel)));
        Assert.Equal(-10, _panel.LocalPosition.Z);

        Finish(_canvas.StartRoutine(OnButtonHoverExit(_panel)));
        Finish(_canvas.StartRoutine(VXYielders.WaitForRealSeconds(0.1f)));
        Assert.Equal(0, _panel.LocalPosition.Z);
    }

    /// <summary>
    /// The bound of Time.Rate ticks makes a routine that never ends fail the test instead of
    /// hanging it.
    /// </summary>
    void Finish(Routine routine)
    {
        for (var tick = 0; tick < Time.Rate && routine.IsRunning; tick++)
            _run.Tick();

        Assert.False(routine.IsRunning);
    }
}
