/// <summary>The channels that pass between the classroom and the snack bar.</summary>
internal static class TrainingChannels
{
    /// <summary>The class has ended or was skipped, and the snack bar opens.</summary>
    public static BasicEventData ClassOver => Channel("Training_ClassOver");

    /// <summary>The player has come into the room, also from the options room.</summary>
    public static BasicEventData ClassroomEntered => Channel("Training_ClassroomEntered");

    /// <inheritdoc cref="ClassroomEntered"/>
    public static BasicEventData SnackBarEntered => Channel("Training_SnackBarEntered");

    /// <summary>True while quitting would lose the player's progress in this level.</summary>
    public static BoolEventData Busy => Channel<BoolEventData>("Training_Busy");
}
