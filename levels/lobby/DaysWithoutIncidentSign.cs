using Vorlix;

/// <summary>The sign that counts the days since an item last fell to the floor.</summary>
public sealed class DaysWithoutIncidentSign : Component
{
    int _days = 12;
    bool _isFlipping;

    public required Text CounterText { get; init; }

    protected override void OnCreate() => Show(_days);

    /// <summary>Starts flipping the counter back to zero.</summary>
    public void ResetCount()
    {
        if (_days > 0 && !_isFlipping)
            StartRoutine(Flip());
    }

    /// <summary>Counts down one day at a time, with a click for each.</summary>
    IEnumerator Flip()
    {
        _isFlipping = true;
        yield return Wait.Seconds(0.8f);
        while (_days > 0)
        {
            Show(--_days);
            VXAudioManager.PlaySound3DAtTransform("Dial_Detent", Transform, 0.5f);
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
