/// <summary>What planter, plant, sprinklers and window tell each other.</summary>
internal static class BotanyChannels
{
    public const int BOIL_COUNT = 3;

    /// <summary>The first sunflower has grown.</summary>
    public static BasicEventData Flowered => Channel("SpaceStation_Flowered");

    // ---- water
    public static BasicEventData Sprinkle => Channel("SpaceStation_Sprinkle");
    public static BasicEventData SprinklersOver => Channel("SpaceStation_SprinklersOver");

    // ---- the planter
    public static BasicEventData SeedPlanted => Channel("SpaceStation_SeedPlanted");
    public static BasicEventData SunflowerGrown => Channel("SpaceStation_SunflowerGrown");

    /// <summary>A sunflower was picked, and the creature is still in the soil.</summary>
    public static BasicEventData CreatureLeftInSoil => Channel("SpaceStation_CreatureLeftInSoil");

    // ---- the plant and its jar
    public static BasicEventData PlantGrows => Channel("SpaceStation_PlantGrows");
    public static BasicEventData PlantShrinks => Channel("SpaceStation_PlantShrinks");
    public static BasicEventData PlantSunlit => Channel("SpaceStation_PlantSunlit");
    public static BasicEventData PlantShaded => Channel("SpaceStation_PlantShaded");
    public static IntEventData LidLeverSettled => Channel<IntEventData>("SpaceStation_LidLeverSettled");
    public static BoolEventData LidWanted => Channel<BoolEventData>("SpaceStation_LidWanted");

    // ---- the window
    public static BoolEventData PlayerFacesWindow => Channel<BoolEventData>("SpaceStation_PlayerFacesWindow");
    public static BasicEventData WindowWiped => Channel("SpaceStation_WindowWiped");

    public static BasicEventData BoilBurst(int index) => Channel($"SpaceStation_BoilBurst{index}");
}
