/// <summary>
/// The kinds of item that are carried from one room of the Annex to another, and the attach points that wait for them. Whoever places an
/// item lists the points that it fits, with its pose there at the point's own origin; whoever places a point turns it to suit.
/// </summary>
internal static class AnnexItems
{
    // ---- from the museum
    public static ItemData Spoon => ItemKind("spoon");
    public static ItemData DinoTicket => ItemKind("green_ticket");
    public static ItemData EgyptTicket => ItemKind("gold_ticket");
    public static ItemData Crank => ItemKind("museum_crank");
    public static ItemData LeftBone => ItemKind("left_bone");
    public static ItemData CodeRing => ItemKind("code_ring");
    public static ItemData CabinetKey => ItemKind("cabinet_key");
    public static ItemData SleepyRecord => ItemKind("blue_record");
    public static ItemData Microphone => ItemKind("microphone");

    // ---- from the bathroom
    public static ItemData Sunglasses => ItemKind("sunglasses");
    public static ItemData Pipe => ItemKind("teal_pipe");
    public static ItemData Gear => ItemKind("elevator_gear");
    public static ItemData Cap => ItemKind("guard_cap");
    public static ItemData Egg => ItemKind("egg");

    // ---- from the club
    public static ItemData Stub => ItemKind("cloakroom_stub");
    public static ItemData RestroomKey => ItemKind("restroom_key");
    public static ItemData Canister => ItemKind("smoke_canister");
    public static ItemData DanceRecord => ItemKind("pink_record");
    public static ItemData NightBottle => ItemKind("night_bottle");

    // ---- where they go
    public static AttachPointData TicketSlot => AttachPointKind("TicketTaker");
    public static AttachPointData CrankSlot => AttachPointKind("ElevatorCrankSlot");
    public static AttachPointData GearSlot => AttachPointKind("ElevatorGearSlot");

    /// <summary>The dial that the loose gear becomes in its slot.</summary>
    public static AnchoredObjectData AnchoredGear => Asset<AnchoredObjectData>("ElevatorGear");

    /// <summary>The dishes by the sink and in front of the caveman, either of which holds the match box.</summary>
    public static AttachPointData SinkDish => AttachPointKind("SinkMatchDish");

    public static AttachPointData CaveDish => AttachPointKind("CaveMatchDish");

    /// <summary>A holder on the toilet that only gives. In overtime the egg waits there.</summary>
    public static AttachPointData Nest => AttachPointKind("Nest");

    public static AttachPointData CatapultCup => AttachPointKind("CatapultCup");
    public static AttachPointData BoomBox => AttachPointKind("BoomBox");
    public static AttachPointData CabinetLock => AttachPointKind("CabinetLock");
    public static AttachPointData Padlock => AttachPointKind("BathroomPadlock");
    public static AttachPointData HatHook => AttachPointKind("BathroomHatHook");
    public static AttachPointData PipeBrackets => AttachPointKind("ClubPipeBrackets");
    public static AttachPointData Turntable => AttachPointKind("DanceClubRecordPlayer");

    /// <summary>The pit in the caveman's floor. What is buried there turns up on the cloakroom's shelf, older.</summary>
    public static AttachPointData TimePit => AttachPointKind("TimePit");

    public static AttachPointData CloakroomShelf => AttachPointKind("CloakroomShelf");

    /// <summary>A holder on the club's record player that only gives. In overtime the time capsule's knob waits there.</summary>
    public static AttachPointData RecordPlayerLid => AttachPointKind("ClubRecordPlayerLid");
}
