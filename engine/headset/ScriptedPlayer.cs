namespace Engine;

/// <summary>
/// A player made of code, with the same body as one at mouse and keyboard. Each call lets the game go on until the body has done
/// it, so a test or a benchmark reads like what a player does. Points and ways are in the world.
/// </summary>
public sealed class ScriptedPlayer : IHeadsetSource
{
    const float HEAD_TURN_SPEED = 240;              // degrees a second
    const float ACTION_TIMEOUT = 10;            // seconds

    readonly EmulatedBody _body = new();
    readonly Action _tick;
    readonly List<(Func<bool> IsDone, string Name)> _pending = [];
    Vector3? _lookTarget;
    bool _isBatching;

    /// <param name="tick">Lets the game go on by one tick; the current run's own, if not given.</param>
    public ScriptedPlayer(Action? tick = null)
    {
        _tick = tick ?? Run.Current.Tick;
        LeftHand = new ScriptedHand(this, _body, _body.Left);
        RightHand = new ScriptedHand(this, _body, _body.Right);
        Headset.Source = this;
    }

    public ScriptedHand LeftHand { get; }
    public ScriptedHand RightHand { get; }

    /// <summary>Whether the player sees the game, or a menu of his headset.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>Turns the head until the point is in the middle of the view, and keeps it there until told to look elsewhere.</summary>
    public void LookAt(Vector3 point)
    {
        _lookTarget = point;
        WaitUntil(() => AngleTo(point) is { X: < 0.5f and > -0.5f, Y: < 0.5f and > -0.5f }, $"look at {point}");
    }

    /// <summary>Takes a small step, to a place given in metres from the middle of the room.</summary>
    public void StepTo(float right, float forward)
    {
        _body.StepTo(new Vector3(right, 0, forward));
        WaitUntil(() => _body.IsStanding, $"step to {right}, {forward}");
    }

    public void Wait(float seconds)
    {
        for (var secondsLeft = seconds; secondsLeft > 0.001f; secondsLeft -= Time.UnscaledDelta)
            _tick();
    }

    /// <summary>Does several things at once and waits for the last of them: both hands at one crank, a look and a grip.</summary>
    public void Together(params ReadOnlySpan<Action> actions)
    {
        _isBatching = true;
        foreach (var action in actions)
            action();

        _isBatching = false;
        WaitUntil(static () => true, "do that");
    }

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        if (_lookTarget is { } point)
        {
            var maxTurn = HEAD_TURN_SPEED * Time.UnscaledDelta;
            var angle = AngleTo(point);
            _body.Turn(Math.Clamp(angle.X, -maxTurn, maxTurn), Math.Clamp(angle.Y, -maxTurn, maxTurn));
        }

        LeftHand.Advance();
        RightHand.Advance();
        _body.Advance(Time.UnscaledDelta);
        _body.Write(ref state);
        state.HasFocus = HasFocus;
    }

    /// <summary>Lets the game go on until it is done, or leaves that to the last of several things done together.</summary>
    internal void WaitUntil(Func<bool> isDone, string name)
    {
        _pending.Add((isDone, name));
        if (_isBatching)
            return;

        try
        {
            for (var secondsLeft = ACTION_TIMEOUT; ;)
            {
                _tick();
                secondsLeft -= Time.UnscaledDelta;
                var unfinished = _pending.FindIndex(static pending => !pending.IsDone());
                if (unfinished < 0)
                    return;

                if (secondsLeft < 0)
                    throw new TimeoutException($"The player could not {_pending[unfinished].Name} within {ACTION_TIMEOUT} seconds");
            }
        }
        finally
        {
            _pending.Clear();
        }
    }

    /// <summary>Degrees to the right and down that the head must still turn.</summary>
    Vector2 AngleTo(Vector3 point) => _body.AnglesTo(Headset.ToRoom(point) - _body.View.Position);
}
