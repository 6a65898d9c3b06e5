/// <summary>The channels that stay in the living room.</summary>
internal static class LivingRoomChannels
{
    /// <summary>The acceleration of the hand that holds the snow globe, every frame.</summary>
    public static Vector3EventData GlobeShaken => Channel<Vector3EventData>("LivingRoom_GlobeShaken");

    public static BasicEventData GlobeReleased => Channel("LivingRoom_GlobeReleased");
    public static BasicEventData FrozenPepperTouched => Channel("LivingRoom_FrozenPepperTouched");
    public static BasicEventData SetSlapped => Channel("LivingRoom_SetSlapped");

    /// <summary>Somebody breathes fire at the television.</summary>
    public static BasicEventData SetHeated => Channel("LivingRoom_SetHeated");

    public static BasicEventData RerunRevealed => Channel("LivingRoom_RerunRevealed");

    /// <summary>The creature in the television has been knocked loose.</summary>
    public static BasicEventData ScreenOpen => Channel("LivingRoom_ScreenOpen");
}
