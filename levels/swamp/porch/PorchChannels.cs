/// <summary>The channels of the swamp's cabin and porch.</summary>
internal static class PorchChannels
{
    /// <summary>The brass key has turned in its lock.</summary>
    public static BasicEventData CabinUnlocked => Channel("Porch_CabinUnlocked");

    /// <summary>The player has opened the lamp's door, and there is no bulb behind it.</summary>
    public static BasicEventData EmptyLampOpened => Channel("Porch_EmptyLampOpened");

    /// <summary>No fly is left on the player's hands, and the frog is about to leap.</summary>
    public static BasicEventData HandsLicked => Channel("Porch_HandsLicked");

    public static BasicEventData FrogLeapt => Channel("Porch_FrogLeapt");
    public static BasicEventData FrogSplashed => Channel("Porch_FrogSplashed");
    public static BasicEventData FrogPetted => Channel("Porch_FrogPetted");

    /// <summary>A hand has rattled at the cabin's locked door.</summary>
    public static BasicEventData LockedDoorTried => Channel("Porch_LockedDoorTried");

    /// <summary>A hand wants the empty packet that hangs outside the cabin.</summary>
    public static BasicEventData PacketTried => Channel("Porch_PacketTried");

    /// <summary>A hand wants another seed from the bag.</summary>
    public static BasicEventData SecondSeedTried => Channel("Porch_SecondSeedTried");

    /// <summary>A hand has come too near to the frog's radio.</summary>
    public static BasicEventData RadioGuarded => Channel("Porch_RadioGuarded");
}
