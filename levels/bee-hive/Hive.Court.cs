// The queen, her shoe and her medal, and the two knights before her.
internal sealed partial class Hive
{
    const string GOODS = "bee-hive/goods";

    void PlaceCourt()
    {
        var chest = Place("Chest", Root).Transform;
        chest.LocalPosition = new Vector3(0, 1.35f, 10.7f);
        PlaceMedal(chest);
        PlaceShoe();
    }

    static void PlaceMedal(Transform chest)
    {
        var medal = LooseItems.Place(GOODS, "queen_medal", chest, mass: 0.15f, kind: DozewellItems.Medal.Name).OfMetal();
        medal.Object.Add(new BeeMedal());
        medal.Fits(new AttachSettings { _AttachPoint = DozewellItems.QueenHand }, new AttachSettings { _AttachPoint = DozewellItems.AirlockLock, _finalAttachPoint = true });
        medal.StartsOn(LooseItems.PlaceHolder(chest, DozewellItems.QueenChest, isSelectable: false), "Hive_Medal").OnlyByDay();
    }

    /// <summary>It starts on the gator's nose, two floors down.</summary>
    static void PlaceShoe()
    {
        var shoe = LooseItems.Place(GOODS, "queen_shoe", locator: null, mass: 0.3f, kind: DozewellItems.Shoe.Name);
        shoe.Object.Transform.Position = OriginOf(new Swamp().Data) + new Vector3(-1.3f, 0, 6.2f);
        var attachable = shoe.Fits(
            new AttachSettings { _AttachPoint = DozewellItems.GatorNose, _noReactionRoutine = true },
            new AttachSettings { _AttachPoint = DozewellItems.GatorHand },
            new AttachSettings { _AttachPoint = DozewellItems.CoffeeTable },
            new AttachSettings { _AttachPoint = DozewellItems.QueenFoot });
        attachable._OptionalStartingAttachPoint = new(DozewellItems.GatorNose);
        shoe.Object.Add(new BeeShoe { _AttachableItem = attachable, _GatorData = DozewellCast.Gator, _GatorTableAttachPoint = new(DozewellItems.CoffeeTable) });
        SaveObject.Persist(shoe.Object, "Hive_Shoe", new SavableAttachable());
        shoe.OnlyByDay();
    }
}
