/// <summary>Counts how often the player fails at one thing. Whoever does so a third time wants advice, and nobody does before.</summary>
internal sealed class FailureCount
{
    const int FIRST_ADVISED_FAILURE = 3;

    /// <summary>Seconds. What is reported sooner after a failure still belongs to it.</summary>
    internal float _tryTime = 1;

    int _count;
    float _lastReport = float.NegativeInfinity;

    /// <returns>Whether it is time for advice.</returns>
    public bool Add()
    {
        if (Time.Now > _lastReport + _tryTime)
            _count++;

        _lastReport = Time.Now;
        return _count >= FIRST_ADVISED_FAILURE;
    }
}
