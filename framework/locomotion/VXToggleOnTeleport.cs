namespace Vorlix.Locomotion;

/// <summary>Switches components on while the player stands on one of some points.</summary>
internal sealed class VXToggleOnTeleport : Component
{
    internal IReadOnlyList<VXTeleportPointData> _pointsToMonitor = [];
    internal IReadOnlyList<Component> _componentsToToggle = [];

    /// <summary>Hears what they are switched to.</summary>
    internal ToggleEvent? _delegates;

    bool _on;

    public void UpdateComponents(bool on)
    {
        foreach (var component in _componentsToToggle)
            component.Enabled = on;
    }

    public void UpdateDelegates(bool on) => _delegates.Raise(on);

    protected override void OnEnable()
    {
        foreach (var data in _pointsToMonitor)
        {
            VXTeleportManager.GetPoint(data)?.OnPointEntered.AddCallback(OnPointEntered);
            VXTeleportManager.GetPoint(data)?.OnPointExited.AddCallback(OnPointExited);
        }

        Toggle(IsOnMonitoredPoint());
    }

    protected override void OnDisable()
    {
        foreach (var data in _pointsToMonitor)
        {
            VXTeleportManager.GetPoint(data)?.OnPointEntered.RemoveCallback(OnPointEntered);
            VXTeleportManager.GetPoint(data)?.OnPointExited.RemoveCallback(OnPointExited);
        }
    }

    void OnPointEntered()
    {
        if (!_on)
            Toggle(true);
    }

    /// <summary>By now the player is at the next point, which may be one of these as well.</summary>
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
