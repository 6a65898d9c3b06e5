using Vorlix.InteractionSystem;

/// <summary>The player's visual hand, which can stay on an object while the controller moves away.</summary>
internal sealed class PlayerIKHand : Component
{
    internal required VXInteractorHand _HandInteractor;

    public VXInteractorHand HandInteractor => _HandInteractor;
}
