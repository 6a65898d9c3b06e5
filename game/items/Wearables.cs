/// <summary>Hats and glasses that the player can put on. Each is placed loose at the origin.</summary>
internal static class Wearables
{
    const string MODEL = "common/wearables";

    public static Item PlaceBoater() => Place("boater", mass: 0.2f, PlayerHead.HatPoint);

    public static Item PlacePartyHat() => Place("party_hat", mass: 0.1f, PlayerHead.HatPoint);

    public static Item PlaceGlasses()
    {
        var glasses = LooseItems.Place(MODEL, "glasses", locator: null, mass: 0.08f);
        // From the inside, two small lenses would be all frame. Worn, the glasses are one wide rim around the view.
        var worn = glasses.Object.Part("glasses_worn");
        worn.ActiveSelf = false;
        glasses.Object.Add(
            new GlassesAttachReaction { _RegularObjects = [glasses.Object.Part("glasses_frame")], _WearableObjects = [worn] }
        );
        glasses.Fits(new AttachSettings { _AttachPoint = PlayerHead.GlassesPoint });
        return glasses;
    }

    static Item Place(string node, float mass, AttachPointData wornAt)
    {
        var item = LooseItems.Place(MODEL, node, locator: null, mass);
        item.Fits(new AttachSettings { _AttachPoint = wornAt });
        return item;
    }
}
