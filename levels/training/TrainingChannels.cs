using static NamedAssets;

/// <summary>The channels that pass between the classroom and the snack bar.</summary>
internal static class TrainingChannels
{
    /// <summary>The class has ended or was skipped, and the snack bar opens.</summary>
    public static BasicEventData ClassOver => Channel("Training_ClassOver");

    /// <summary>True while quitting would lose the player's progress in this level.</summary>
    public static BoolEventData Busy => Channel<BoolEventData>("Training_Busy");
}
