namespace Vorlix.Locomotion;

/// <summary>Enables components while the player is on one of the monitored teleport points.</summary>
internal sealed class VXToggleOnTeleport : Component
{
    internal IReadOnlyList<VXTeleportPointData> _pointsToMonitor = [];
    internal IReadOnlyList<Component> _componentsToToggle = [];

    /// <summary>Called with the new state on each toggle.</summary>
    internal Action<bool>? _delegates;

    bool _on;

    public void UpdateComponents(bool on)
    {
        foreach (var component in _componentsToToggle)
            component.Enabled = on;
    }

    public void UpdateDelegates(bool on) => _delegates?.Invoke(on);

    protected override void OnEnable()
    {
        foreach (var data in _pointsToMonitor)
        {
            Hear(VXTeleportManager.GetPoint(data)?.OnPointEntered, OnPointEntered);
            Hear(VXTeleportManager.GetPoint(data)?.OnPointExited, OnPointExited);
        }

        Toggle(IsOnMonitoredPoint());
    }

    void OnPointEntered()
    {
        if (!_on)
            Toggle(true);
    }

    /// <summary>The next point is already the current one here, and may be monitored too.</summary>
    void OnPointExited()
    {
        if (_on && !IsOnMonitoredPoint())
            Toggle(false);
    }

    void Toggle(bool on)
    {
        _on = on;
        UpdateComponents(on);
        UpdateDelegates(on);
    }

    bool IsOnMonitoredPoint() => VXTeleportManager.GetCurrentPoint() is { } current && _pointsToMonitor.Contains(current.Data);
}
