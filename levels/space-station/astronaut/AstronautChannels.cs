/// <summary>What the astronaut, the plasma balls and the airlock tell.</summary>
internal static class AstronautChannels
{
    /// <summary>The player has come to the station, and the astronaut exists.</summary>
    public static BasicEventData Arrived => Channel("Astronaut_Arrived");

    /// <summary>Whether the player is in one of the control wing's two places.</summary>
    public static BoolEventData PlayerInControlRoom => Channel<BoolEventData>("SpaceStation_PlayerInControlRoom");

    /// <summary>Whether a hand, on either side of the glass, is at the plasma ball in the entry; at the one in the control wing.</summary>
    public static BoolEventData EntryBallTouched => Channel<BoolEventData>("SpaceStation_EntryBallTouched");

    public static BoolEventData ControlBallTouched => Channel<BoolEventData>("SpaceStation_ControlBallTouched");

    /// <summary>Both are being touched.</summary>
    public static BasicEventData BothBallsTouched => Channel("SpaceStation_BothBallsTouched");

    /// <summary>A hand has tried the cage over the charger's button.</summary>
    public static BasicEventData CageTouched => Channel("SpaceStation_CageTouched");

    /// <summary>The slider has been pushed home with medal and power.</summary>
    public static BasicEventData AirlockUnlocked => Channel("SpaceStation_AirlockUnlocked");

    /// <summary>The slider has been pushed home in vain.</summary>
    public static BasicEventData AirlockRefused => Channel("SpaceStation_AirlockRefused");

    /// <summary>The astronaut is at the doormat, and can see the player through the door.</summary>
    public static BasicEventData AtDoormat => Channel("Astronaut_AtDoormat");

    /// <summary>The astronaut is through the door, which may close.</summary>
    public static BasicEventData ThroughDoor => Channel("Astronaut_ThroughDoor");

    /// <summary>The astronaut stands before the player, with the cube in his hand.</summary>
    public static BasicEventData Inside => Channel("Astronaut_Inside");

    public static BasicEventData AirlockClosed => Channel("SpaceStation_AirlockClosed");

    /// <summary>The player has taken the cube, and the level is won.</summary>
    public static BasicEventData CubeTaken => Channel("Astronaut_CubeTaken");
}
