/// <summary>The fidgets of whoever has nothing to do, in the animator graphs of people and creatures.</summary>
internal static class Fidgets
{
    /// <summary>
    /// Adds the state "Idle" and the group "Fidgets", which plays the fidget that "idleIndex" was set to on entering "Idle".
    /// The caller adds the transitions between the two.
    /// </summary>
    /// <param name="chance">How often a fidget follows, from 0 to 1.</param>
    /// <param name="addState">Adds a state that plays a clip.</param>
    public static void AddTo(
        StateGroup resting,
        Clip idle,
        Clip[] fidgets,
        float chance,
        Func<StateGroup, string, Clip, AnimatorState> addState
    )
    {
        const string INDEX = "idleIndex",
            GROUP = "Fidgets";
        addState(resting, "Idle", idle.Looped())
            .With(() =>
                new RandomizedSMB
                {
                    animationParameter = INDEX,
                    randomAnimCount = fidgets.Length,
                    chanceOfRandomAnim = chance,
                }
            );
        var group = resting.Group(GROUP);
        addState(group, "Choose", idle)
            .With(() =>
                new StateChooserSMB
                {
                    _intParamName = INDEX,
                    _statePrefix = $"{resting.Path}.",
                    _stateNames = ["Idle", .. fidgets.Select(static clip => $"{GROUP}.{clip.Name}")],
                }
            );
        foreach (var clip in fidgets)
            addState(group, clip.Name, clip);
    }
}
