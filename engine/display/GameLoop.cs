using System.Diagnostics;

namespace Engine;

/// <summary>
/// Plays a run in a window. The game goes by its own ticks, as many as real time asks for, and is drawn as often as the screen
/// likes: between the last two ticks, so that every screen sees it move evenly.
/// </summary>
public sealed class GameLoop(Run run, Window window)
{
    /// <summary>Until the player or the game wants to end it, or a replay is over.</summary>
    public void Go(Replay? replay = null)
    {
        var last = Stopwatch.GetTimestamp();
        var pace = new Pace();
        while (!IsOver(replay))
        {
            window.Poll();
            while (!IsOver(replay) && pace.TakeTick())
                run.Tick();

            window.Draw(pace.Share);
            window.DrawHints();
            window.Show();

            var now = Stopwatch.GetTimestamp();
            pace.Pass(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    bool IsOver(Replay? replay) => window.IsClosed || Application.IsQuitting || replay is { IsOver: true };
}
