using Vorlix;
using static NamedAssets;

// The cabin and its porch, where a frog sleeps under a lamp without a bulb.
internal sealed partial class Swamp
{
    const string PORCH_THINGS = "swamp/porch_things";

    void PlacePorch()
    {
        var lap = new SceneObject("Lap", Root) { Transform = { LocalPosition = new Vector3(6.4f, 0.62f, 7.4f) } };
        PlaceSeeds(lap.Transform);
    }

    void PlaceSeeds(Transform lap)
    {
        var bag = Model.Load(PORCH_THINGS).Place("seed_bag", lap);
        var seat = new SceneObject(DozewellItems.SeedBag.Name, bag.Part("seed_seat").Transform);
        seat.Add(new SphereCollider { Radius = 0.1f, IsTrigger = true });
        seat.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>(DozewellItems.SeedBag.Name) });
        var point = seat.Add(new ItemAttachPoint { _Data = DozewellItems.SeedBag });
        bag.Add(new SunflowerSeedBag { _SeedAttachPoint = point, _SeedPileRenderer = bag.Part("seed_pile").Get<MeshRenderer>()!, _FrogData = DozewellCast.Frog });

        var seed = LooseItems.Place(PORCH_THINGS, "sunflower_seed", bag.Part("seed_seat").Transform, mass: 0.05f, kind: DozewellItems.Seed.Name);
        AttachPointData[] points = [DozewellItems.SeedBag, DozewellItems.Planter, DozewellItems.MerchantHand, DozewellItems.Saucer, DozewellItems.GrowerPad];
        seed.Fits([.. points.Select(static point => new AttachSettings { _AttachPoint = point })])._OptionalStartingAttachPoint = new(DozewellItems.SeedBag);
        seed.Object.Add(new SunflowerSeed());
        // A seed that was left lying is back in its bag on the next visit.
        SaveObject.Persist(seed.Object, "Swamp_Seed", new SavableAttachable { _loadBehaviorWhenNotAttached = SavableAttachable.LoadBehavior.StartingAttachPoint });
    }
}
