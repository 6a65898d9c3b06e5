/// <summary>A bee's stinger, which the player stabs with. The hand feels each stab that meets something stabbable.</summary>
internal sealed class BeeStinger : Component
{
    internal required Item _Item;
    internal required StabAction _StabAction;
    internal required Transform _TipLocation;

    public Item Item => _Item;

    public Transform TipLocation => _TipLocation;

    /// <summary>Whether a hand has it or has thrown it. Otherwise it lies about, and neither stabs nor scratches.</summary>
    public bool IsWielded => _StabAction.IsActivated();

    /// <param name="stabs">Which contacts stab: those of the tip's trigger, of the solid stinger, or both.</param>
    /// <param name="tipRadius">Metres.</param>
    public static Item Place(Transform at, ItemData kind, StabAction.EventType stabs, float tipRadius)
    {
        var item = LooseItems.Place(Hive.GOODS, "bee_stinger", at, mass: 0.1f, kind: kind.Name);
        var tip = item.Object.Part("stinger_tip");
        tip.Add(new SphereCollider { Radius = tipRadius, IsTrigger = true });
        item.Object.Add(
            new BeeStinger
            {
                _Item = item,
                _StabAction = item.AddPoint(stabs),
                _TipLocation = tip.Transform,
            }
        );
        return item;
    }

    protected override void OnEnable() => Hear(_StabAction.OnObjectSuccessfullyStabbed, OnStabbed);

    void OnStabbed(StabbableProperty stabbed)
    {
        if (_Item.InteractiveObject.GetInteractor() is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);
    }
}
