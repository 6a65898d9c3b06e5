namespace Engine;

public sealed partial class Run
{
    readonly Scenes _scenes;

    /// <summary>
    /// Advances the game by one headset frame. The order of the phases is a contract: code that reads a hand pose, a contact
    /// or a tweened value relies on it.
    /// </summary>
    public void Tick()
    {
        var time = State<Time>();
        var hooks = State<HookScheduler>();
        var routines = State<RoutineScheduler>();

        time.BeginTick();
        // Input and rendering may run physics queries between ticks, and a replay doesn't. Syncing here keeps both identical.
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
