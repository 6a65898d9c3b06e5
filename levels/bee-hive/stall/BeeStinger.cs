using Vorlix;

/// <summary>The merchant's stinger, which the player stabs with. The hand feels each stab that meets something stabbable.</summary>
internal sealed class BeeStinger : Component
{
    internal required Item _Item;
    internal required StabAction _StabAction;
    internal required Transform _TipLocation;

    public Item Item => _Item;

    public Transform TipLocation => _TipLocation;

    protected override void OnEnable() => _StabAction.OnObjectSuccessfullyStabbed.AddCallback(OnStabbed);

    protected override void OnDisable() => _StabAction.OnObjectSuccessfullyStabbed.RemoveCallback(OnStabbed);

    void OnStabbed(StabbableProperty stabbed)
    {
        if (_Item.InteractiveObject.GetInteractor() is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
