using System.Diagnostics;

namespace Engine;

/// <summary>
/// Plays a run in a window. The game goes by its own ticks, as many as real time asks for, and is drawn as often as the screen
/// likes: between the last two ticks, so that every screen sees it move evenly.
/// </summary>
public sealed class GameLoop(Run run, Window window)
{
    /// <summary>Until the player or the game wants to end it, or a replay is over.</summary>
    public void RunUntilQuit(Replay? replay = null)
    {
        var last = Stopwatch.GetTimestamp();
        var accumulator = new TickAccumulator();
        while (!IsOver(replay))
        {
            window.PollEvents();
            while (!IsOver(replay) && accumulator.TryConsumeTick())
                run.Tick();

            window.Draw(accumulator.Interpolation);
            window.DrawOverlay();
            window.Present();

            var now = Stopwatch.GetTimestamp();
            accumulator.AddTime(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    bool IsOver(Replay? replay) => window.IsClosed || Application.IsQuitting || replay is { IsOver: true };
}
