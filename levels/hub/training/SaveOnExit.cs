using Vorlix.Locomotion;

/// <summary>Whoever leaves the room here finds everything in it as he left it.</summary>
internal sealed class SaveOnExit : Component
{
    protected override void OnStart() =>
        Object.Get<VXTeleportPointInteractiveObject>()!.OnSelectByInteractor.AddCallback(static (_, _) => SessionManager.instance?.RequestSave());
}
