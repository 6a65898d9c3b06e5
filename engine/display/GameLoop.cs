using System.Diagnostics;

namespace Engine;

/// <summary>
/// Plays a run in a window. The game goes by its own ticks, as many as real time asks for, and is drawn as often as the screen
/// likes: between the last two ticks, so that every screen sees it move evenly.
/// </summary>
public sealed class GameLoop(Run run, Window window)
{
    // A machine that can't keep up sees the game slow down, not jump.
    const int MOST_TICKS = 4;

    /// <summary>Until the player or the game wants to end it, or a replay is over.</summary>
    public void Go(Replay? replay = null)
    {
        var last = Stopwatch.GetTimestamp();
        var due = 1d;
        while (!IsOver(replay))
        {
            window.Poll();
            for (; due >= 1 && !IsOver(replay); due--)
                run.Tick();

            window.Draw((float)due);
            window.DrawHints();
            window.Show();

            var now = Stopwatch.GetTimestamp();
            due = Math.Min(MOST_TICKS, due + Stopwatch.GetElapsedTime(last, now).TotalSeconds * Time.Rate);
            last = now;
        }
    }

    bool IsOver(Replay? replay) => window.IsClosed || Application.IsQuitting || replay is { IsOver: true };
}
