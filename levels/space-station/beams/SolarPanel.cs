/// <summary>The last link of a beam. Tells when sunlight reaches it, and when it no longer does.</summary>
internal sealed class SolarPanel : Component
{
    internal required BeamReflector _BeamReflector;
    internal readonly Delegates _Delegates = new();

    public bool IsReceivingSunlight { get; private set; }

    protected override void OnEnable() => Hear(_BeamReflector.OnHitByPreviousUpdated, SetReceivingSunlight);

    void SetReceivingSunlight(bool value)
    {
        if (value == IsReceivingSunlight)
            return;

        IsReceivingSunlight = value;
        _Delegates.OnSunlightReceivedUpdated?.Invoke(value);
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnSunlightReceivedUpdated;
    }
}
