/// <summary>Base class of what the credits show only while the player stands on one teleport point.</summary>
internal abstract class CreditsPointListener : Component
{
    internal required VXTeleportPointData _TPData;

    VXTeleportPoint? _TP;

    /// <summary>A level's first point is entered before anything listens to it.</summary>
    protected bool IsPlayerOnPoint => _TP is not null && VXTeleportManager.GetCurrentPoint() == _TP;

    protected override void OnCreate() => _TP = VXTeleportManager.GetPoint(_TPData);

    protected override void OnEnable()
    {
        Hear(_TP?.OnPointEntered, Show);
        Hear(_TP?.OnPointExited, Hide);
    }

    protected abstract void Show();

    protected abstract void Hide();
}
