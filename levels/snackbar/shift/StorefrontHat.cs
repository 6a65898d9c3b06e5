/// <summary>The bowler with the creature Bobbin on its crown. Bobbin can be plucked off once the hat has left its owner's head.</summary>
internal sealed class StorefrontHat : Component
{
    internal required ItemAttachPoint _DuvuvAttachPoint;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Give it more seats with <see cref="LooseItems.Fits"/>. Its origin is the middle of its opening, which is 0.23 m wide.
    /// </summary>
    public required Item Item { get; init; }

    public required StorefrontZedAveve Bobbin { get; init; }

    /// <summary>Places the hat, which fits the player's head and the pack, with Bobbin on its crown.</summary>
    /// <param name="turnAround">Bobbin turns to face the player.</param>
    /// <param name="removed">Raised when the hat leaves its owner: Bobbin is revealed, and can be taken.</param>
    public static StorefrontHat Place(Transform? locator, BasicEventData turnAround, BasicEventData removed)
    {
        var item = LooseItems.Place("creatures/bowler", "bowler", locator, mass: 0.25f);
        item.Fits(new AttachSettings { _AttachPoint = PlayerHead.HatPoint });
        var perch = LooseItems.PlaceSeat(item.Object.Part("perch").Transform, AttachPointKind("Bowler_Perch"), item);
        perch._startAttachedObjectSelectable = false;
        // Carried, the hat shows Bobbin's face, and the use key has the other hand pluck the creature.
        item.Object.Add(new ItemGrip { _ahead = -Vector3.UnitZ });
        item.Object.Add(new Usable(UseVerb.TakeFrom) { Part = perch.Transform, Term = "LostPet_TakeBobbin" });

        var bobbin = new StorefrontZedAveve { _Listeners = { OnTurnAround = turnAround } };
        CreatureBuilder.Place(Creatures.Bobbin, perch.Transform, bobbin, isSaved: false).StartingOn(perch).RevealedBy(removed);
        return item.Object.Add(
            new StorefrontHat
            {
                _DuvuvAttachPoint = perch,
                _Listeners = { OnHatRemovedFromCustomer = removed },
                Item = item,
                Bobbin = bobbin,
            }
        );
    }

    protected override void OnEnable() => Hear(_Listeners.OnHatRemovedFromCustomer, FreeCreature);

    void FreeCreature() => _DuvuvAttachPoint.SetAttachedObjectsSelectable(true);

    internal sealed class Listeners
    {
        public BasicEventData? OnHatRemovedFromCustomer;
    }
}
