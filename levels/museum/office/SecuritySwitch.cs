/// <summary>Turns security on while a switch rests at its location 1, and off at any other.</summary>
internal sealed class SecuritySwitch : Component
{
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    bool _securityEnabled;

    /// <summary>
    /// Raises the event on each call, even if the state is the same as before, so listeners must
    /// bear repeats.
    /// </summary>
    public void ToggleSecurityEnabled(bool on)
    {
        _securityEnabled = on;
        (_securityEnabled ? _Delegates.OnSecurityEnabled : _Delegates.OnSecurityDisabled)?.Invoke();
    }

    protected override void OnEnable() => Hear(_Listeners.OnSecuritySwitchSettled, OnSettle);

    /// <summary>
    /// The lever can settle at 1 again after a small nudge, which then raises the enabling event
    /// once more.
    /// </summary>
    void OnSettle(int index) => ToggleSecurityEnabled(index == 1);

    internal sealed class Listeners
    {
        public IntEventData? OnSecuritySwitchSettled;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSecurityEnabled,
            OnSecurityDisabled;
    }
}
