using Vorlix.InteractionSystem;

/// <summary>The hand that the player sees, which may lie on a thing while the controller is elsewhere.</summary>
internal sealed class PlayerIKHand : Component
{
    internal required VXInteractorHand _HandInteractor;

    public VXInteractorHand HandInteractor => _HandInteractor;
}
