using System.Diagnostics;

namespace Engine;

/// <summary>
/// The fixed-timestep main loop. Runs as many ticks as real time calls for and draws at the monitor's rate, interpolating between
/// the last two ticks so that motion is smooth at any refresh rate. While the game is paused, it draws only what has changed.
/// </summary>
public sealed class GameLoop(Run run, Window window)
{
    // Ticks in which the scene comes to rest once time stands still.
    const int SETTLING_TICKS = 36;

    // Seconds without a new picture after which the window may seem to hang.
    const float LONG_BUILD = 1;

    long _restTick;
    long? _lastPicture;
    float? _fieldOfView;

    /// <summary>The game is paused, and nothing has changed for a while.</summary>
    bool IsResting => Time.Tick >= _restTick;

    /// <summary>Returns when the window is closed, the game quits or the replay ends.</summary>
    public void RunUntilQuit(Replay? replay = null)
    {
        _restTick = Time.Tick + SETTLING_TICKS;
        Scenes.PartBuilt.AddCallback(DrawDuringLongBuild);
        var last = Stopwatch.GetTimestamp();
        var accumulator = new TickAccumulator();
        while (!IsOver(replay))
        {
            // A replay goes on whatever the player does.
            var isPaused = replay is null && window.IsPaused;
            if (isPaused)
                Window.WaitForEvent(IsResting);

            window.PollEvents();
            while (!IsOver(replay) && accumulator.TryConsumeTick())
            {
                run.Tick();
                // The next tick may build a level, and the window keeps its picture meanwhile.
                if (Screen.IsCovered && Application.IsLoading())
                    break;
            }

            // Time may go on in a pause, as behind a window that has opened without the focus.
            if (!isPaused || Time.Scale > 0 || _fieldOfView != Screen.FieldOfView || window.Events.HasFlag(WindowEvents.Other))
                (_restTick, _fieldOfView) = (Time.Tick + SETTLING_TICKS, Screen.FieldOfView);

            if (window.Input.IsVisible)
                Draw(accumulator.Interpolation);

            var now = Stopwatch.GetTimestamp();
            accumulator.AddTime(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }

        Application.RaiseQuitting();
    }

    void Draw(float interpolation)
    {
        if (!IsResting)
            window.Draw(interpolation);
        else if (window.Events != WindowEvents.None)
            window.DrawLastScene();
        else
            return;

        PresentWithOverlay();
    }

    /// <summary>Lets the player read the <see cref="Notice"/> of a load that takes long.</summary>
    void DrawDuringLongBuild()
    {
        if (_lastPicture is not { } last || !window.Input.IsVisible || Stopwatch.GetElapsedTime(last).TotalSeconds < LONG_BUILD)
            return;

        window.DrawLastScene();
        PresentWithOverlay();
    }

    void PresentWithOverlay()
    {
        window.DrawOverlay();
        window.Present();
        _lastPicture = Stopwatch.GetTimestamp();
    }

    bool IsOver(Replay? replay) => window.IsClosed || Application.IsQuitting || replay is { IsOver: true };
}
