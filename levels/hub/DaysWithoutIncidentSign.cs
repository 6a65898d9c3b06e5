/// <summary>The sign that counts the days since something last fell to the floor.</summary>
public sealed class DaysWithoutIncidentSign : Component
{
    int _days = 12;
    bool _isFlipping;

    public required Text CounterText { get; init; }

    protected override void OnCreate() => Show(_days);

    /// <summary>Something has fallen.</summary>
    public void ResetCount()
    {
        if (_days > 0 && !_isFlipping)
            StartRoutine(Flip());
    }

    /// <summary>The old number goes back one leaf at a time, and everybody hears it.</summary>
    IEnumerator Flip()
    {
        _isFlipping = true;
        yield return Wait.Seconds(0.8f);
        while (_days > 0)
        {
            Show(--_days);
            Sound.Play("Dial_Detent", Transform, 0.5f);
            yield return Wait.Seconds(0.07f);
        }

        _isFlipping = false;
    }

    void Show(int days)
    {
        _days = days;
        CounterText.Content = $"{days}";
    }
}
