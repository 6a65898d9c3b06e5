/// <summary>The sign that counts the days since an item last fell to the floor.</summary>
internal sealed class DaysWithoutIncidentSign : Component
{
    internal readonly Listeners _Listeners = new();

    int _days = 12;
    Routine? _flip;

    public required Text CounterText { get; init; }

    protected override void OnCreate() => Show(_days);

    protected override void OnEnable() => Hear(_Listeners.OnIncident, ResetCount);

    void ResetCount()
    {
        if (_days > 0)
            StartOnce(ref _flip, Flip());
    }

    /// <summary>Counts down one day at a time, with a click for each.</summary>
    IEnumerator Flip()
    {
        yield return Wait.Seconds(0.8f);
        while (_days > 0)
        {
            Show(--_days);
            VXAudioManager.PlaySound3DAtTransform("Dial_Detent", Transform, 0.5f);
            yield return Wait.Seconds(0.07f);
        }
    }

    void Show(int days)
    {
        _days = days;
        CounterText.Content = $"{days}";
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnIncident;
    }
}
