/// <summary>The channels by which the parts of the CEO's office hear of each other. Those of one part stay in that part's files.</summary>
internal static class OfficeChannels
{
    // ---- where the player is
    public static BoolEventData AtDesk => Channel<BoolEventData>("Office_AtDesk");
    public static BoolEventData AtConsole => Channel<BoolEventData>("Office_AtConsole");

    // ---- the CEO and his spell

    /// <summary>The CEO is ready for the errand: the player stands at the desk, and has met everybody.</summary>
    public static BasicEventData TestReady => Channel("Office_TestReady");

    /// <summary>The CEO's hand takes a trophy from now on.</summary>
    public static BasicEventData HandOpens => Channel("Office_CEOHandOpens");

    public static BasicEventData KeyReceived => Channel("Office_KeyReceived");
    public static BasicEventData CubeReceived => Channel("Office_CubeReceived");

    /// <summary>The key can be taken out of the CEO's hand.</summary>
    public static BasicEventData KeyOfferedBack => Channel("Office_KeyOfferedBack");

    /// <summary>The player has taken the key back, so the book's lock opens to it.</summary>
    public static BasicEventData KeyTakenFromHand => Channel("Office_KeyTakenFromHand");

    public static BasicEventData BookUnlocked => Channel("Office_BookUnlocked");

    // Raised by the events in the CEO's clips.
    public static BasicEventData SpinBookToPlayer => Channel("Office_SpinBookToPlayer");
    public static BasicEventData SpinBookBack => Channel("Office_SpinBookBack");
    public static BasicEventData OpenBook => Channel("Office_OpenBook");
    public static BasicEventData ShakeCube => Channel("Office_ShakeCube");
    public static BasicEventData ActivateShackleLeft => Channel("Office_ActivateShackleLeft");
    public static BasicEventData ActivateShackleRight => Channel("Office_ActivateShackleRight");

    /// <summary>The room is white, and everybody has got what they asked for.</summary>
    public static BasicEventData EndingScenarioStart => Channel("Office_EndingScenarioStart");

    /// <summary>Night, violet lamps, and the throne on its back. It lasts until <see cref="StormEnd"/>, also over a load.</summary>
    public static BasicEventData StormStart => Channel("Office_StormStart");

    /// <summary>Everything is in its place again, and morning comes within 6 s.</summary>
    public static BasicEventData StormEnd => Channel("Office_StormEnd");

    /// <summary>The player goes from the cabin into the room.</summary>
    public static BasicEventData PlayerLeavesCabin => Channel("Office_PlayerLeavesCabin");

    /// <summary>Throws the elevator's doors off.</summary>
    public static BasicEventData BreakDoors => Channel("Office_BreakDoors");

    // ---- the projector
    public static BasicEventData EnableProjectorButton => Channel("Office_EnableProjectorButton");
    public static BasicEventData DisableProjectorButton => Channel("Office_DisableProjectorButton");
    public static BasicEventData ProjectorButtonPushed => Channel("Office_ProjectorButtonPushed");
    public static FloatEventData ProjectorPlatformMove => Channel<FloatEventData>("Office_ProjectorPlatformMove");

    /// <summary>Sinks the projector. Raise it together with <see cref="EndingScenarioComplete"/>, which switches it off.</summary>
    public static BasicEventData HideProjector => Channel("Office_HideProjector");

    public static BasicEventData EndingScenarioComplete => Channel("Office_EndingScenarioComplete");

    /// <summary>Nothing can be taken out of the projector any more, and its button is dead.</summary>
    public static BasicEventData LockProjector => Channel("Office_LockProjector");

    /// <summary>The safe has its password, and lets go of the honey.</summary>
    public static BasicEventData SafeOpened => Channel("Office_SafeOpened");

    /// <summary>Popcorn is poured, if the machine has any.</summary>
    public static BasicEventData PopcornButtonPushed => Channel("Office_PopcornButtonPushed");

    // ---- the volunteers and the video game
    public static BoolEventData ConsolePowerUpdated => Channel<BoolEventData>("Office_ConsolePowerUpdated");
    public static BasicEventData ConsoleButtonPushed => Channel("Office_ConsoleButtonPushed");
    public static BasicEventData GameWon => Channel("Office_GameWon");
    public static FloatEventData IceMeltUpdated => Channel<FloatEventData>("Office_IceMeltUpdated");

    /// <summary>The player reaches for one of the papers on the floor.</summary>
    public static BasicEventData PaperTouched => Channel("Office_PaperTouched");

    /// <summary>The console's button was pushed without a battery.</summary>
    public static BasicEventData ConsoleRefused => Channel("Office_ConsoleRefused");

    /// <summary>A hand was laid on Karen's ice, or something held to it.</summary>
    public static BasicEventData IceTried => Channel("Office_IceTried");

    /// <summary>A hand, or something blunt, went for the balloon with the CEO's lunch.</summary>
    public static BasicEventData LunchTried => Channel("Office_LunchTried");

    /// <summary>A stinger was thrown past that balloon.</summary>
    public static BasicEventData LunchMissed => Channel("Office_LunchMissed");

    /// <summary>A hand, or something blunt, went for the balloons on Tammy's hat, or one of them was popped and others are left.</summary>
    public static BasicEventData HatBalloonsTried => Channel("Office_HatBalloonsTried");

    /// <summary>The sponge touches the chalkboard.</summary>
    public static BasicEventData SpongeOnBoard => Channel("Office_SpongeOnBoard");

    /// <summary>Whether the straw hat is on fire.</summary>
    public static BoolEventData HatBurns => Channel<BoolEventData>("Office_HatBurns");

    // ---- the last scene

    /// <summary>The giant Perk has seen the popcorn on the window.</summary>
    public static BasicEventData PreJumpAtWindow => Channel("Office_PreJumpAtWindow");

    public static BasicEventData JumpAtWindow => Channel("Office_JumpAtWindow");
    public static BasicEventData SlideDownWindowComplete => Channel("Office_SlideDownWindowComplete");
    public static BasicEventData DropCube => Channel("Office_DropCube");
    public static BasicEventData PortalAppear => Channel("Office_PortalAppear");
    public static BasicEventData PortalDisappear => Channel("Office_PortalDisappear");

    /// <summary>The CEO is sooty from his fall through the portal, until <see cref="ResetToDefaultMaterials"/>.</summary>
    public static BasicEventData FallThroughPortal => Channel("Office_FallThroughPortal");

    public static BasicEventData ResetToDefaultMaterials => Channel("Office_ResetToDefaultMaterials");

    /// <summary>Puts the spell book back on its stand.</summary>
    public static BasicEventData ShowBookStand => Channel("Office_ShowBookStand");

    /// <summary>From now on, a slap of the player shuts the open book.</summary>
    public static BasicEventData BookMayBeShut => Channel("Office_BookMayBeShut");

    public static BasicEventData BookShut => Channel("Office_BookShut");

    /// <summary>Claps the lamps off, and on again.</summary>
    public static BasicEventData SwitchLamps => Channel("Office_SwitchLamps");

    /// <summary>Tammy has clapped the lamps off.</summary>
    public static BasicEventData LightsClappedOff => Channel("Finale_LightsClappedOff");

    /// <summary>From now on the player's claps count.</summary>
    public static BasicEventData ClapsWanted => Channel("Finale_ClapsWanted");

    /// <summary>The player has clapped the lamps on again.</summary>
    public static BasicEventData LightsClappedOn => Channel("Finale_LightsClappedOn");

    // ---- Perk
    public static BasicEventData SpellCastAttempt => Channel("Office_SpellCastAttempt");
    public static BasicEventData PerkCrawlsOutOfHair => Channel("Office_PerkCrawlsOutOfHair");
    public static BasicEventData PerkHides => Channel("Office_PerkHides");
    public static BasicEventData PerkMovesToPopcornMachine => Channel("Office_PerkMovesToPopcornMachine");
    public static BoolEventData PerkHearts => Channel<BoolEventData>("Office_PerkHearts");
}
