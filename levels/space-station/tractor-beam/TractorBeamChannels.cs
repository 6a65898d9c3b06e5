/// <summary>What the tractor beam and its console tell each other.</summary>
internal static class TractorBeamChannels
{
    // ---- the lever that aims

    /// <summary>A hand has taken it, also without power.</summary>
    public static BasicEventData AimTried => Channel("TractorBeam_AimTried");

    public static IntEventData AimSettled => Channel<IntEventData>("TractorBeam_AimSettled");
    public static BasicEventData AimedAtMoon => Channel("TractorBeam_AimedAtMoon");
    public static BasicEventData AimedAtSatellite => Channel("TractorBeam_AimedAtSatellite");

    // ---- the head
    public static BasicEventData TurnStarted => Channel("TractorBeam_TurnStarted");
    public static BasicEventData TurnComplete => Channel("TractorBeam_TurnComplete");

    // ---- the handle that fires
    public static IntEventData HandleSettled => Channel<IntEventData>("TractorBeam_HandleSettled");
    public static BasicEventData Pulled => Channel("TractorBeam_Pulled");
    public static BasicEventData Pushed => Channel("TractorBeam_Pushed");

    // ---- a shot
    public static BasicEventData ShotStarted => Channel("TractorBeam_ShotStarted");
    public static BasicEventData ShotComplete => Channel("TractorBeam_ShotComplete");
}
