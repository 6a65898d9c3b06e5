/// <summary>What Egypt's alarm tells the museum's cameras and its siren.</summary>
internal static class SecurityChannels
{
    public static BasicEventData Triggered => Channel("Museum_SecurityTriggered");

    /// <summary>Carries the hand or head that has tripped it.</summary>
    public static TransformEventData TriggeredBy => Channel<TransformEventData>("Museum_SecurityTriggeredBy");

    /// <summary>The alarm has cleared, and has stayed clear for a moment.</summary>
    public static BasicEventData Reset => Channel("Museum_SecurityReset");
}
