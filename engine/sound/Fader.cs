namespace Engine;

/// <summary>
/// A volume that can glide. Sound fades are no tweens: those all end when a scene does, and a sound has to fade across that.
/// </summary>
internal struct Fader(float value)
{
    float _target;
    int _ticksLeft;

    public float Value { get; private set; } = value;

    public readonly bool IsFading => _ticksLeft > 0;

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

    /// <summary>One tick further. True when that was the last one of a glide.</summary>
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
