/// <summary>The channels that pass between the hive's works, its court and its stall.</summary>
internal static class HiveChannels
{
    /// <summary>The keeper's smoker begins to smoke, and every bee goes soft.</summary>
    public static BasicEventData SmokeStart => Channel("Hive_SmokeStart");

    public static BasicEventData SmokeStop => Channel("Hive_SmokeStop");

    /// <summary>The construction bee is stuck in the smoker, and the knights take off.</summary>
    public static BasicEventData SmokerClogged => Channel("Hive_SmokerClogged");

    /// <summary>The first knight strikes.</summary>
    public static BasicEventData KnightsAttack => Channel("Hive_KnightsAttack");
}
