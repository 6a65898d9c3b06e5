/// <summary>What the operator says of a creature that has come out of hiding, and isn't posted yet.</summary>
internal static class CreatureHints
{
    /// <summary>Tells on which floor it waits.</summary>
    /// <param name="creature">The name of its data, which asks for the level, and that for its goals.</param>
    public static GoalData.LaterHint AtLarge(string creature) =>
        new(GoalData.HintDef.Of("Cabin_Hint", "AtLarge") with { Place = () => FloorOf(Find(creature)?.Transform) }, () =>
            Find(creature) is { CurrentStateIndex: (int)ZedAveveBase.State.Revealed }
        );

    /// <summary>The label of the floor on which something lies. What is in the cabin is where that stands.</summary>
    public static string FloorOf(Transform? thing) =>
        (thing is null ? null : FloorManager.GetContainingFloor(thing.Position) ?? ElevatorManager.ActiveElevator?.CurrentFloor)
            ?.Data
            .FloorLabel
        ?? "";

    static ZedAveveBase? Find(string creature) =>
        Scenes.FindAll<ZedAveveBase>(includeInactive: true).Find(found => found.Data.Name == creature);
}
