namespace Engine;

/// <summary>
/// A volume with a linear fade. Not a tween, because a scene change kills tweens and sounds must keep fading across it.
/// </summary>
internal struct Fader(float value)
{
    float _target;
    int _ticksLeft;

    public float Value { get; private set; } = value;

    public readonly bool IsFading => _ticksLeft > 0;

    /// <summary>The value that the fade ends at, or the current value if there is no fade.</summary>
    public readonly float Target => IsFading ? _target : Value;

    public void Set(float value)
    {
        Value = value;
        _ticksLeft = 0;
    }

    public void Start(float target, float seconds)
    {
        _target = target;
        _ticksLeft = (int)MathF.Round(seconds * Time.Rate);
        if (_ticksLeft <= 0)
            Set(target);
    }

    /// <summary>Advances the fade by one tick. Returns true on the tick that completes it.</summary>
    public bool Advance()
    {
        if (_ticksLeft == 0)
            return false;

        Value += (_target - Value) / _ticksLeft;
        if (--_ticksLeft > 0)
            return false;

        Value = _target;
        return true;
    }
}
