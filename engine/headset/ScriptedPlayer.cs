namespace Engine;

/// <summary>
/// A player made of code, with the same body as one at mouse and keyboard. Each call lets the game go on until the body has done
/// it, so a test or a benchmark reads like what a player does. Points and ways are in the world.
/// </summary>
public sealed class ScriptedPlayer : IHeadsetSource
{
    const float HEAD_PACE = 240;              // degrees a second
    const float LONGEST_DEED = 10;            // seconds

    readonly Figure _figure = new();
    readonly Action _tick;
    readonly List<(Func<bool> IsDone, string Name)> _pending = [];
    Vector3? _watched;
    bool _isTogether;

    /// <param name="tick">Lets the game go on by one tick; the current run's own, if not given.</param>
    public ScriptedPlayer(Action? tick = null)
    {
        _tick = tick ?? Run.Current.Tick;
        LeftHand = new ScriptedHand(this, _figure, _figure.Left);
        RightHand = new ScriptedHand(this, _figure, _figure.Right);
        Headset.Source = this;
    }

    public ScriptedHand LeftHand { get; }
    public ScriptedHand RightHand { get; }

    /// <summary>Whether the player sees the game, or a menu of his headset.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>Turns the head until the point is in the middle of the view, and keeps it there until told to look elsewhere.</summary>
    public void LookAt(Vector3 point)
    {
        _watched = point;
        Do(() => AngleTo(point) is { X: < 0.5f and > -0.5f, Y: < 0.5f and > -0.5f }, $"look at {point}");
    }

    /// <summary>Takes a small step, to a place given in metres from the middle of the room.</summary>
    public void StepTo(float right, float forward)
    {
        _figure.StepTo(new Vector3(right, 0, forward));
        Do(() => _figure.IsStanding, $"step to {right}, {forward}");
    }

    public void Wait(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= Time.UnscaledDelta)
            _tick();
    }

    /// <summary>Does several things at once and waits for the last of them: both hands at one crank, a look and a grip.</summary>
    public void Together(params ReadOnlySpan<Action> deeds)
    {
        _isTogether = true;
        foreach (var deed in deeds)
            deed();

        _isTogether = false;
        Do(static () => true, "do that");
    }

    void IHeadsetSource.Fill(ref DeviceState state)
    {
        if (_watched is { } point)
        {
            var most = HEAD_PACE * Time.UnscaledDelta;
            var angle = AngleTo(point);
            _figure.Turn(Math.Clamp(angle.X, -most, most), Math.Clamp(angle.Y, -most, most));
        }

        LeftHand.Go();
        RightHand.Go();
        _figure.Advance(Time.UnscaledDelta);
        _figure.Write(ref state);
        state.HasFocus = HasFocus;
    }

    /// <summary>Lets the game go on until it is done, or leaves that to the last of several things done together.</summary>
    internal void Do(Func<bool> isDone, string name)
    {
        _pending.Add((isDone, name));
        if (_isTogether)
            return;

        try
        {
            for (var left = LONGEST_DEED; ;)
            {
                _tick();
                left -= Time.UnscaledDelta;
                var open = _pending.FindIndex(static pending => !pending.IsDone());
                if (open < 0)
                    return;

                if (left < 0)
                    throw new TimeoutException($"The player could not {_pending[open].Name} within {LONGEST_DEED} seconds");
            }
        }
        finally
        {
            _pending.Clear();
        }
    }

    /// <summary>Degrees to the right and down that the head must still turn.</summary>
    Vector2 AngleTo(Vector3 point) => _figure.TurnTo(Headset.ToRoom(point) - _figure.View.Position);
}
