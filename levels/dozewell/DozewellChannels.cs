/// <summary>The channels that pass between Dozewell's floors and its cabin. Those of one floor stay in that floor's files.</summary>
internal static class DozewellChannels
{
    // ---- things done for good, each raised by a Flag: when it happens, and again on every later visit

    /// <summary>The cage over the station's charger has lifted.</summary>
    public static BasicEventData CageOpen => Channel("Dozewell_CageOpen");

    /// <summary>The reactor is tuned, so the airlock takes a medal.</summary>
    public static BasicEventData Tuned => Channel("Dozewell_Tuned");

    /// <summary>The swamp's cabin is unlocked.</summary>
    public static BasicEventData CabinOpen => Channel("Dozewell_CabinOpen");

    /// <summary>The bees have seen off the keeper, and the way to the throne is free.</summary>
    public static BasicEventData ThroneOpen => Channel("Dozewell_ThroneOpen");

    /// <summary>The hive has been full of smoke.</summary>
    public static BasicEventData Smoked => Channel("Dozewell_Smoked");

    /// <summary>The bulb has left the construction bee's lunchbox.</summary>
    public static BasicEventData BulbTaken => Channel("Dozewell_BulbTaken");

    // ---- the living room

    /// <summary>The grown kids, as the television shows and hides them.</summary>
    public static BoolEventData KeeperToggled => Channel<BoolEventData>("Dozewell_KeeperToggled");

    public static BoolEventData FishermanToggled => Channel<BoolEventData>("Dozewell_FishermanToggled");
    public static BoolEventData AstronautToggled => Channel<BoolEventData>("Dozewell_AstronautToggled");

    /// <summary>The player breathes fire, on whatever floor.</summary>
    public static BasicEventData PepperEaten => Channel("Dozewell_PepperEaten");

    // ---- the swamp

    /// <summary>
    /// The index of the fishing location at which the boat has arrived. <see cref="Swamp.AT_CHIMNEY"/> is the gator's. Also raised once the
    /// level is restored.
    /// </summary>
    public static IntEventData BoatArrived => Channel<IntEventData>("Dozewell_BoatArrived");

    /// <summary>Fire reaches the fresh carrot. Raised each tick.</summary>
    public static BasicEventData CarrotBurnt => Channel("Dozewell_CarrotBurnt");

    // ---- the station

    /// <summary>
    /// The tractor beam has pulled the moon close to the Earth, so the swamp is flooded. Also raised once the level is restored.
    /// </summary>
    public static BasicEventData MoonNear => Channel("Dozewell_MoonNear");

    /// <summary>The moon has been pushed away, so the swamp runs dry. Also raised once the level is restored.</summary>
    public static BasicEventData MoonFar => Channel("Dozewell_MoonFar");
}
