/// <summary>
/// The tape across the way to the hand presents. It tears when the player goes through, and stays torn once a present is earned.
/// </summary>
internal sealed class DaycareCautionTape : Component
{
    internal required SceneObject _closedTape,
        _openTape;

    [SoundName]
    internal required string _breakSound;
    internal required VXTeleportPointData _handPresentsRoomPoint;

    VXCallback? OnRoomEntered => VXTeleportManager.GetPoint(_handPresentsRoomPoint)?.OnPointEntered;

    protected override void OnEnable() => Hear(OnRoomEntered, Tear);

    protected override void OnStart() => SetOpen(DaycareController.instance!.GetNumUnlockedPresents() > 1);

    void Tear()
    {
        VXAudioManager.PlaySound3DAtTransform(_breakSound, Transform);
        SetOpen(true);
    }

    void SetOpen(bool isOpen)
    {
        (_closedTape.ActiveSelf, _openTape.ActiveSelf) = (!isOpen, isOpen);
        if (isOpen)
            Destroy();
    }
}
