namespace Engine;

/// <summary>
/// An input source for tests and benchmarks, with the same emulated body as the desktop player. Each call ticks the game until the
/// action is complete, so a script reads like a play-through. Points and offsets are in world space.
/// </summary>
public sealed class ScriptedPlayer : IHeadsetSource
{
    const float HEAD_TURN_SPEED = 240; // degrees per second
    const float ACTION_TIMEOUT = 10; // seconds

    readonly EmulatedBody _body = new();
    readonly Action _tick;
    readonly List<(Func<bool> IsDone, string Name)> _pending = [];
    Vector3? _lookTarget;
    bool _isBatching;

    /// <param name="tick">Advances the game by one tick. Defaults to ticking the current run.</param>
    public ScriptedPlayer(Action? tick = null)
    {
        _tick = tick ?? Run.Current.Tick;
        LeftHand = new ScriptedHand(this, _body, _body.Left);
        RightHand = new ScriptedHand(this, _body, _body.Right);
        Headset.Source = this;
    }

    public ScriptedHand LeftHand { get; }
    public ScriptedHand RightHand { get; }

    /// <summary>Whether the game has input focus. False emulates an open system menu.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>Turns the head to centre the point in the view, and tracks it until the next call.</summary>
    public void LookAt(Vector3 point)
    {
        _lookTarget = point;
        WaitUntil(() => AngleTo(point) is { X: < 0.5f and > -0.5f, Y: < 0.5f and > -0.5f }, $"look at {point}");
    }

    /// <summary>Steps to a position given in metres from the centre of the play area.</summary>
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

    /// <summary>Starts several actions at once and waits for all of them, for example both hands on one crank.</summary>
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

    /// <summary>
    /// Ticks the game until the action is done, or throws on timeout. Within <see cref="Together"/> it only queues the wait.
    /// </summary>
    internal void WaitUntil(Func<bool> isDone, string name)
    {
        _pending.Add((isDone, name));
        if (_isBatching)
            return;

        try
        {
            for (var secondsLeft = ACTION_TIMEOUT; ; )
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

    /// <summary>The degrees right and down that the head must turn to face the point.</summary>
    Vector2 AngleTo(Vector3 point) => _body.AnglesTo(Headset.ToRoom(point) - _body.View.Position);
}
