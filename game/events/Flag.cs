/// <summary>
/// Remembers for good that something has been done in a level, and has the game saved. A channel tells of it: when it happens, and again
/// on each later visit, once the level is restored and selectability can be changed.
/// <code>
/// Flag.Place(bridgeBuilt, when: lastPlankLaid, Levels.AnnexOvertime);
/// var hasBridge = Happened(bridgeBuilt);        // for what asks later
/// </code>
/// </summary>
internal static class Flag
{
    /// <param name="raised">Also gives the flag its id, so it is used for one flag only.</param>
    /// <param name="when">Sets the flag. Others can do so with <c>PlayForward</c>.</param>
    /// <param name="setIn">Levels that begin with the flag set.</param>
    /// <returns>The prop that holds the flag: 0 until it is set, then 1.</returns>
    public static ToggleTriggeredObject Place(BasicEventData raised, BasicEventData? when = null, params LevelData[] setIn)
    {
        var flag = new SceneObject($"{raised.Name}_Flag").Add(
            new ToggleTriggeredObject
            {
                _Listeners = { PlayForward = when },
                _initialStateOverrides =
                [
                    .. setIn.Select(static level => new StateMachine.StateOverride(level, (int)TriggeredObjectBase.State.Forward)),
                ],
            }
        );
        When($"{raised.Name}_Happened", InState(flag, TriggeredObjectBase.State.Forward), Heard(LevelRestorer.Restored))
            .Once()
            .Raises(raised);
        // What is worth a flag is worth a save.
        ChannelRelay.On(flag.OnStateUpdated).UnlessRestoring().Call(_ => SessionManager.instance?.RequestSave()).Under(flag.Object);
        return flag.Saved();
    }

    /// <summary>Whether the flag that raises this channel is set. For what asks rarely: others keep a <c>Happened</c>.</summary>
    public static bool IsSet(BasicEventData raised) =>
        Scenes.FindObject($"{raised.Name}_Flag")?.Get<ToggleTriggeredObject>()?.CurrentStateIndex == (int)TriggeredObjectBase.State.Forward;
}
