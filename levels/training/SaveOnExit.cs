using Vorlix.Locomotion;

/// <summary>Requests a save when the player selects this exit, so that the room keeps its state.</summary>
internal sealed class SaveOnExit : Component
{
    protected override void OnStart() =>
        Object.Get<VXTeleportPointInteractiveObject>()!.OnSelectByInteractor.AddCallback(static (_, _) => SessionManager.instance?.RequestSave());
}
