/// <summary>What the station's sources and its power grid tell.</summary>
internal static class PowerChannels
{
    /// <summary>Whether the beam of sunlight reaches the solar panel. Contributes one unit.</summary>
    public static BoolEventData SunlightReceived => Channel<BoolEventData>("SpaceStation_SunlightReceived");

    /// <summary>The power level, at every change and whenever the elevator arrives.</summary>
    public static IntEventData LevelUpdated => Channel<IntEventData>("SpaceStation_PowerLevelUpdated");

    /// <summary>Raised together with <see cref="LevelUpdated"/>.</summary>
    public static BasicEventData LevelChanged => Channel("SpaceStation_PowerLevelChanged");

    /// <summary>The power has gone.</summary>
    public static BasicEventData PowerOut => Channel("SpaceStation_PowerOut");

    /// <summary>The station has power again, at whatever level.</summary>
    public static BasicEventData PowerBack => Channel("SpaceStation_PowerBack");

    /// <summary>The station has half of its power.</summary>
    public static BasicEventData PowerLow => Channel("SpaceStation_PowerLow");

    public static BasicEventData PowerFull => Channel("SpaceStation_PowerFull");
}
