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
        var hooks = State<Hooks>();
        var routines = State<Routines>();

        time.BeginTick();
        // Who steers or draws may ask where things are, and a replay doesn't: asking must make no difference.
        State<Space>().Look();
        State<Headset>().Latch();
        hooks.RunFirstFrames();

        for (var step = 0; step < time.StepsThisTick; step++)
        {
            time.BeginStep();
            hooks.Steps.Call();
            State<Tweens>().Advance(step: Time.Step);
            State<Space>().Advance(Time.Step);
            routines.Resume(Routines.Phase.Step);
            time.EndStep();
        }

        hooks.Ticks.Call();
        routines.Resume(Routines.Phase.Frame);
        State<DelayedCalls>().Advance();
        State<Tweens>().Advance(Time.Delta, Time.UnscaledDelta);

        hooks.Animates.Call();
        hooks.Lates.Call();
        State<Drawing>().Remember();
        State<Sounds>().Advance();

        routines.Resume(Routines.Phase.EndOfFrame);

        _scenes.BuryTheDead();
        _scenes.LoadRequested();
        _scenes.BuryTheDead();
    }
}
