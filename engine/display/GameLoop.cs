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

    public void Go()
    {
        var drawing = Run.Get<Drawing>();
        var last = Stopwatch.GetTimestamp();
        var due = 1d;
        while (!window.IsClosed && !Application.IsQuitting)
        {
            window.Poll();
            for (; due >= 1 && !Application.IsQuitting; due--)
                run.Tick();

            drawing.Draw(window.Gl, window.Size.Width, window.Size.Height);
            window.Show();

            var now = Stopwatch.GetTimestamp();
            due = Math.Min(MOST_TICKS, due + Stopwatch.GetElapsedTime(last, now).TotalSeconds * Time.Rate);
            last = now;
        }
    }
}
