/// <summary>Requests a save when one of the Annex's main puzzles has moved on.</summary>
internal sealed class PrototypeMainSaveRequester : SaveRequesterBase
{
    [Hears]
    internal BasicEventData? _onElevatorCrankAttached,
        _onSecurityGuardTakingShower,
        _onDinoExhibitUnlocked,
        _onEgyptExhibitUnlocked;

    [Hears]
    internal BasicEventData? _onDinoLegAttachedLeft,
        _onDinoLegAttachedRight;

    [Hears]
    internal BoolEventData? _onCampFireToggled;

    [Hears]
    internal BasicEventData? _onEgyptArtifactComplete,
        _onSecurityEnabled,
        _onSecurityDisabled;

    /// <summary>
    /// OfType drops the channels that are null, so one that was not assigned is passed over. The
    /// fields are read anew on each call, here whenever the component is enabled.
    /// </summary>
    IEnumerable<BasicEventData> Channels =>
        new[]
        {
            _onElevatorCrankAttached,
            _onSecurityGuardTakingShower,
            _onDinoExhibitUnlocked,
            _onEgyptExhibitUnlocked,
            _onDinoLegAttachedLeft,
            _onDinoLegAttachedRight,
            _onEgyptArtifactComplete,
            _onSecurityEnabled,
            _onSecurityDisabled,
        }.OfType<BasicEventData>();

    protected override void OnEnable()
    {
        // What was raised makes no difference: these channels all lead straight to the same
        // request.
        foreach (var channel in Channels)
            Hear(channel, RequestSave);

        // The campfire's channel carries a bool, so it cannot join the list above and needs a
        // handler that takes one.
        Hear(_onCampFireToggled, OnGenericBoolEvent);
    }
}
