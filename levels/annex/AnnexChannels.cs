/// <summary>
/// The channels that pass between the Annex's floors, its wings and its cabin. Those of one room stay in that room's files.
/// </summary>
internal static class AnnexChannels
{
    // ---- things done for good, each raised by a Flag: when it happens, and again on every later visit

    /// <summary>The crank sits in the cabin's slot.</summary>
    public static BasicEventData CrankFitted => Channel("Annex_CrankFitted");

    /// <summary>The guard has broken the crank, so the lid of PLAN B springs open.</summary>
    public static BasicEventData PlanB => Channel("Annex_PlanB");

    public static BasicEventData GearFitted => Channel("Annex_GearFitted");

    /// <summary>The padlock outside the bathroom's window is off.</summary>
    public static BasicEventData WindowFree => Channel("Annex_WindowFree");

    /// <summary>The sunglasses have fallen out of the bathroom's window.</summary>
    public static BasicEventData GlassesDropped => Channel("Annex_GlassesDropped");

    /// <summary>The bouncer has let the player onto the dance floor.</summary>
    public static BasicEventData Admitted => Channel("Annex_Admitted");

    /// <summary>The smoke canister has been taken from the club's fog machine.</summary>
    public static BasicEventData CanisterTaken => Channel("Annex_CanisterTaken");

    /// <summary>The pipe lies between the club's slush fountain and the funnel that feeds the sink.</summary>
    public static BasicEventData Piped => Channel("Annex_Piped");

    /// <summary>The bathroom's cabinet is open.</summary>
    public static BasicEventData CabinetOpened => Channel("Annex_CabinetOpened");

    /// <summary>The museum's security switch is off.</summary>
    public static BasicEventData AlarmOff => Channel("Annex_AlarmOff");

    /// <summary>The sleepy record plays in the club.</summary>
    public static BasicEventData RecordsSwapped => Channel("Annex_RecordsSwapped");

    /// <summary>At night, the life jacket over the bathroom's heater has been pricked.</summary>
    public static BasicEventData JacketDeflated => Channel("Bathroom_JacketDeflated");

    // ---- the museum

    /// <summary>The dinosaurs' gate has opened, or was open when the level was restored.</summary>
    public static BasicEventData DinosaursOpen => Channel("Annex_DinosaursOpen");

    /// <summary>Egypt's gate has opened, or was open when the level was restored.</summary>
    public static BasicEventData EgyptOpen => Channel("Annex_EgyptOpen");

    /// <summary>The caveman's campfire is lit, or has gone out.</summary>
    public static BoolEventData CampfireToggled => Channel<BoolEventData>("Annex_CampfireToggled");

    /// <summary>The bone from the case is on the skeleton, for good.</summary>
    public static BasicEventData LeftLegFitted => Channel("Annex_LeftLegFitted");

    /// <summary>The caveman's drumstick is on the skeleton, for good.</summary>
    public static BasicEventData RightLegFitted => Channel("Annex_RightLegFitted");

    /// <summary>The figure is put together as in the photo, and the plunger pushed.</summary>
    public static BasicEventData ArtifactComplete => Channel("Annex_ArtifactComplete");

    /// <summary>The office's big switch has been thrown.</summary>
    public static BasicEventData SecurityEnabled => Channel("Annex_SecurityEnabled");

    public static BasicEventData SecurityDisabled => Channel("Annex_SecurityDisabled");

    /// <summary>The door CAPS ONLY has opened, or was open when the level was restored.</summary>
    public static BasicEventData StaffDoorOpen => Channel("Annex_StaffDoorOpen");

    /// <summary>The soaked guard sets off for the bathroom.</summary>
    public static BasicEventData GuardLeaves => Channel("Annex_GuardLeaves");

    /// <summary>The guard rides away in the player's elevator for a moment.</summary>
    public static BasicEventData ElevatorStolen => Channel("Annex_ElevatorStolen");

    /// <summary>The guard is in the shower, also when the level was restored that way.</summary>
    public static BasicEventData GuardGone => Channel("Annex_GuardGone");

    /// <summary>The guard's cap is on the player's head, or off it.</summary>
    public static BasicEventData CapOn => Channel("Annex_CapOn");

    public static BasicEventData CapOff => Channel("Annex_CapOff");

    // ---- the cabin

    /// <summary>
    /// Which deck of the cabin's model of the bathroom has come to rest as its floor, by crank or by gear. The next ride to 2 obeys it.
    /// </summary>
    public static IntEventData OrientationChosen => Channel<IntEventData>("Annex_OrientationChosen");

    // ---- the bathroom

    /// <summary>Which deck of the bathroom is down, as an index of <see cref="Bathroom.Deck"/>.</summary>
    public static IntEventData Orientation => Channel<IntEventData>("Annex_Orientation");

    /// <summary>The player has reached for a deck that isn't down.</summary>
    public static BasicEventData WallTried => Channel("Annex_WallTried");

    /// <summary>Whether slush pours out of the bathroom's window onto the museum's doormat.</summary>
    public static BoolEventData SlushFalls => Channel<BoolEventData>("Annex_SlushFalls");

    // ---- the club

    /// <summary>The liquid that runs into the funnel that feeds the bathroom's sink.</summary>
    public static WetnessInfoEventData FunnelWetted => Channel<WetnessInfoEventData>("Annex_FunnelWetted");
}
