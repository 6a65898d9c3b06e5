/// <summary>The channels of the comb, the lift and the keeper.</summary>
internal static class WorksChannels
{
    // ---- the lift
    public static BasicEventData HoneyOrdered => Channel("Hive_HoneyOrdered");
    public static BasicEventData HoneyServed => Channel("Hive_HoneyServed");

    /// <summary>False while the construction bee fills a cell.</summary>
    public static BoolEventData LiftCanMove => Channel<BoolEventData>("Hive_LiftCanMove");

    public static TwoFloatEventData LiftTravelled => Channel<TwoFloatEventData>("Hive_LiftTravelled");
    public static TwoFloatEventData LiftRose => Channel<TwoFloatEventData>("Hive_LiftRose");

    /// <summary>0 for shut, 1 for open.</summary>
    public static IntEventData HatchSettled => Channel<IntEventData>("Hive_HatchSettled");

    public static BasicEventData BulbRemoved => Channel("Hive_BulbRemoved");

    /// <summary>The construction bee is stuck in the smoker. Also raised on later visits.</summary>
    public static BasicEventData BeeStuck => Channel("Hive_BeeStuck");

    /// <summary>Something was thrown at the smoker.</summary>
    public static BasicEventData SmokerPelted => Channel("Hive_SmokerPelted");

    // ---- the comb and its keeper
    public static BasicEventData CombFilled => Channel("Hive_CombFilled");
    public static BasicEventData KeeperVisited => Channel("Hive_KeeperVisited");
    public static BasicEventData LidOpening => Channel("Hive_LidOpening");
    public static BasicEventData HarvestStarted => Channel("Hive_HarvestStarted");
    public static BasicEventData HarvestOver => Channel("Hive_HarvestOver");
}
