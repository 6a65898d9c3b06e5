/// <summary>The prize of the game next to the stall. The merchant holds it out, and it counts as found once the player has it.</summary>
internal sealed class HoneycombGameZedAveve : ZedAveveBase<ZedAveveAnim>
{
    /// <summary>Shows the creature, and keeps the player at the stall until it is taken.</summary>
    public void KeepPlayer()
    {
        VXTeleportManager.AddLock(this);
        ToggleVisibility(true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(InteractiveObject.OnSelectByInteractor, OnTaken);
    }

    protected override IEnumerator RevealRoutine()
    {
        yield break;
    }

    void OnTaken(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        if (_currentState != State.Hidden)
            return;

        Reveal(null);
        VXTeleportManager.RemoveLock(this);
    }
}

/// <summary>The creature that the merchant gives for a chip while the hall is full of smoke.</summary>
internal sealed class BeeMerchantZedAveve : ZedAveveBase<ZedAveveAnim>
{
    internal required CharacterData _BeeMerchantData;

    CharacterBase? _BeeMerchant;

    protected override void OnCreate()
    {
        base.OnCreate();
        _BeeMerchant = CharacterManager.GetCharacter(_BeeMerchantData);
    }

    protected override IEnumerator RevealRoutine()
    {
        if (_BeeMerchant?.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight) is { } hand)
            Item.AttachableItem?.ForceAttach(hand);

        InteractiveObject.SetCanBeSelected(true);
        VXServiceManager.UnlockAchievement("HVL_SNACKTIME");
        yield break;
    }
}
