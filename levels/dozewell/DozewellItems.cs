/// <summary>
/// The kinds of item that are carried from one of Dozewell's floors to another, and the attach points that wait for them. Whoever places an
/// item lists the points that it fits, with its pose there at the point's own origin; whoever places a point turns it to suit.
/// </summary>
internal static class DozewellItems
{
    // ---- from the swamp
    public static ItemData CabinKey => ItemKind("cabin_key");
    public static ItemData Seed => ItemKind("sunflower_seed");

    /// <summary>The hen's egg-shaped battery, which drives the bees' lift.</summary>
    public static ItemData SmallBattery => ItemKind("small_battery");

    /// <summary>The battery from the frog's radio, which the reactor needs.</summary>
    public static ItemData BigBattery => ItemKind("big_battery");

    /// <summary>The shoe on the gator's nose, which the queen wants.</summary>
    public static ItemData Shoe => ItemKind("queen_shoe");

    /// <summary>Grown from the seed in overtime, and the same carrot after thirty years with Otto.</summary>
    public static ItemData Carrot => ItemKind("carrot");

    public static ItemData OldCarrot => ItemKind("old_carrot");

    /// <summary>From the bag that hangs on the porch by night.</summary>
    public static ItemData Chip => ItemKind("chip");

    /// <summary>What the second hen lays at night. After thirty years with Otto, it has hatched.</summary>
    public static ItemData Egg => ItemKind("hen_egg");

    // ---- from the living room
    public static ItemData Pepper => ItemKind("pepper");
    public static ItemData SmokeCan => ItemKind("smoke_can");

    // ---- from the hive
    public static ItemData Stinger => ItemKind("bee_stinger");
    public static ItemData Bulb => ItemKind("reactor_bulb");
    public static ItemData Medal => ItemKind("queen_medal");

    // ---- from the station
    public static ItemData Antenna => ItemKind("rabbit_ears");
    public static ItemData Sunflower => ItemKind("sunflower");

    // ---- where they go
    public static AttachPointData TelevisionSocket => AttachPointKind("TelevisionAntenna");
    public static AttachPointData SatelliteAntenna => AttachPointKind("SatelliteAntenna");
    public static AttachPointData BoatMast => AttachPointKind("BoatMast");
    public static AttachPointData CabinLock => AttachPointKind("SwampCabinLock");
    public static AttachPointData SeedBag => AttachPointKind("SunflowerSeedBag");
    public static AttachPointData HenNest => AttachPointKind("HenNest");
    public static AttachPointData Radio => AttachPointKind("FrogRadio");
    public static AttachPointData Lamp => AttachPointKind("SwampLamp");
    public static AttachPointData GatorNose => AttachPointKind("GatorFace");
    public static AttachPointData GatorHand => AttachPointKind("GatorHandRight");
    public static AttachPointData CoffeeTable => AttachPointKind("GatorCoffeeTable");
    public static AttachPointData MerchantHand => AttachPointKind("MerchantHandRight");
    public static AttachPointData MerchantStinger => AttachPointKind("MerchantButt");

    /// <summary>A hook beside the station's jar. By night the stinger starts there.</summary>
    public static AttachPointData StingerHook => AttachPointKind("StingerHook");

    /// <summary>The saucer on the merchant's counter, for change.</summary>
    public static AttachPointData Saucer => AttachPointKind("MerchantSaucer");

    public static AttachPointData Lunchbox => AttachPointKind("BeeLunchbox");

    /// <summary>The battery slot of the bees' lift.</summary>
    public static AttachPointData LiftSlot => AttachPointKind("BeeLiftBattery");

    public static AttachPointData QueenFoot => AttachPointKind("QueenFoot");
    public static AttachPointData QueenChest => AttachPointKind("QueenChest");
    public static AttachPointData QueenHand => AttachPointKind("QueenHandLeft");
    public static AttachPointData Charger => AttachPointKind("BatteryCharger");
    public static AttachPointData Compartment => AttachPointKind("ReactorBattery");
    public static AttachPointData ReactorSocket => AttachPointKind("ReactorBulb");
    public static AttachPointData Planter => AttachPointKind("SpaceStationPlanter");

    /// <summary>The pad of the plant grower.</summary>
    public static AttachPointData GrowerPad => AttachPointKind("PlantGrowerPad");

    /// <summary>What Otto is given at night, the astronaut has kept.</summary>
    public static AttachPointData OttoHand => AttachPointKind("OttoHandRight");

    public static AttachPointData AstronautHand => AttachPointKind("AstronautHandRight");
    public static AttachPointData AirlockLock => AttachPointKind("AirlockMedal");
}
