// The merchant's stall, and the game beside it.
internal sealed partial class Hive
{
    void PlaceStall()
    {
        var butt = Place("Butt", Root).Transform;
        (butt.LocalPosition, butt.LocalRotation) = (new Vector3(4.5f, 0.8f, 4.6f), Rotations.Euler(0, 90, 0));
        PlaceStinger(butt);
    }

    /// <summary>By night it hangs on a hook beside the station's jar.</summary>
    static void PlaceStinger(Transform butt)
    {
        var stinger = LooseItems.Place(GOODS, "bee_stinger", butt, mass: 0.1f, kind: DozewellItems.Stinger.Name);
        var tip = stinger.Object.Part("stinger_tip");
        tip.Add(new SphereCollider { Radius = 0.02f, IsTrigger = true });
        stinger.Object.Add(new BeeStinger
        {
            _Item = stinger,
            _StabAction = stinger.Object.Add(new StabAction { _eventType = StabAction.EventType.Trigger }),
            _TipLocation = tip.Transform,
        });
        stinger.Fits(
            new AttachSettings { _AttachPoint = DozewellItems.MerchantHand },
            new AttachSettings { _AttachPoint = DozewellItems.Planter },
            new AttachSettings { _AttachPoint = DozewellItems.StingerHook, _noReactionRoutine = true });
        stinger.StartsOn(LooseItems.PlaceHolder(butt, DozewellItems.MerchantStinger, isSelectable: false), "Hive_Stinger");
        stinger.AttachableItem!._StartingAttachPointLevelOverride = [new(Levels.DozewellOvertime, new(DozewellItems.StingerHook))];
    }
}
