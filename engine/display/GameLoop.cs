using System.Diagnostics;

namespace Engine;

/// <summary>
/// The fixed-timestep main loop. Runs as many ticks as real time calls for and draws at the monitor's rate, interpolating between
/// the last two ticks so that motion is smooth at any refresh rate.
/// </summary>
public sealed class GameLoop(Run run, Window window)
{
    /// <summary>Returns when the window is closed, the game quits or the replay ends.</summary>
    public void RunUntilQuit(Replay? replay = null)
    {
        var last = Stopwatch.GetTimestamp();
        var accumulator = new TickAccumulator();
        while (!IsOver(replay))
        {
            if (replay is null)
                window.WaitWhilePaused();

            window.PollEvents();
            while (!IsOver(replay) && accumulator.TryConsumeTick())
                run.Tick();

            if (window.Input.IsVisible)
            {
                window.Draw(accumulator.Interpolation);
                window.DrawOverlay();
                window.Present();
            }

            var now = Stopwatch.GetTimestamp();
            accumulator.AddTime(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }

        Application.RaiseQuitting();
    }

    bool IsOver(Replay? replay) => window.IsClosed || Application.IsQuitting || replay is { IsOver: true };
}
