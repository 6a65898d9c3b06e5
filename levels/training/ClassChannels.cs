/// <summary>The channels that pass between the classroom's things and the lesson.</summary>
internal static class ClassChannels
{
    public static BasicEventData Scored => Channel("Class_Scored");
    public static BasicEventData CallEnded => Channel("Class_CallClosed");

    public static BasicEventData OperatorCalled => Channel("Class_OperatorCalled");

    public static BasicEventData CarouselAttached => Channel("Class_CarouselAttached");
    public static BasicEventData PowerOn => Channel("Class_PowerOn");
    public static BasicEventData PowerOff => Channel("Class_PowerOff");
    public static BasicEventData SlideChanged => Channel("Class_SlideChanged");

    /// <summary>NEXT was pulled while the projector had no slides or no power.</summary>
    public static BasicEventData NextPulledInVain => Channel("Class_NextPulledInVain");

    public static BasicEventData SlidesComplete => Channel("Class_SlidesComplete");

    public static BasicEventData TrainerClapped => Channel("Class_TrainerClapped");

    /// <summary>From here on the player's claps count. Earlier they would cut the projector's power.</summary>
    public static BasicEventData ClapsWanted => Channel("Class_ClapsWanted");

    public static BasicEventData PlayerClapped => Channel("Class_PlayerClapped");
}
