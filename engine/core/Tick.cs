namespace Engine;

public sealed partial class Run
{
    readonly Scenes _scenes;

    /// <summary>
    /// Advances the game by one frame of the headset. The order is a promise to the whole game: what reads a hand's pose,
    /// a contact or a tween's value relies on who came before it.
    /// </summary>
    public void Tick()
    {
        var time = State<Time>();
        var hooks = State<HookScheduler>();
        var routines = State<RoutineScheduler>();

        time.BeginTick();
        // Who steers or draws may ask where things are, and a replay doesn't: asking must make no difference.
        State<Space>().SyncForQueries();
        State<Headset>().Latch();
        hooks.RunStartHooks();

        for (var step = 0; step < time.StepsThisTick; step++)
        {
            time.BeginStep();
            hooks.StepHooks.CallAll();
            State<TweenManager>().Advance(step: Time.Step);
            State<Space>().Advance(Time.Step);
            routines.Resume(RoutineScheduler.Phase.Step);
            time.EndStep();
        }

        hooks.TickHooks.CallAll();
        routines.Resume(RoutineScheduler.Phase.Frame);
        State<DelayedCalls>().Advance();
        State<TweenManager>().Advance(Time.Delta, Time.UnscaledDelta);

        hooks.AnimateHooks.CallAll();
        hooks.LateHooks.CallAll();
        State<RenderSystem>().RecordPoses();
        State<SoundSystem>().Advance();

        routines.Resume(RoutineScheduler.Phase.EndOfFrame);

        _scenes.DestroyMarked();
        _scenes.ProcessRequests();
        _scenes.DestroyMarked();
    }
}
