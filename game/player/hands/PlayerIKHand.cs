using Vorlix;

/// <summary>The hand model, which can stay on an object while the controller moves away.</summary>
internal sealed class PlayerIKHand : VXObjectBase
{
    internal required HavrelHand _HandInteractor;

    /// <summary>Where an arm joins the hand. Its Z axis points towards the fingers.</summary>
    internal required Transform _ArmAttachLocation;

    public HavrelHand HandInteractor => _HandInteractor;

    public Transform ArmAttachLocation => _ArmAttachLocation;
}
