internal static class ReactorChannels
{
    /// <summary>The keypad has got its code, so the door opens. Raised again on every later visit.</summary>
    public static BasicEventData CodeEntered => Channel("SpaceStation_CodeEntered");

    /// <summary>The keypad has got a wrong code.</summary>
    public static BasicEventData CodeRefused => Channel("SpaceStation_CodeRefused");
}
