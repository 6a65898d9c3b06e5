/// <summary>The channels of the dance club. Those that other rooms hear are in <see cref="AnnexChannels"/>.</summary>
internal static class ClubChannels
{
    /// <summary>What the record player plays, a <see cref="DanceClubRecordPlayer.MusicType"/>.</summary>
    public static IntEventData MusicChanged => Channel<IntEventData>("Club_MusicChanged");

    public static BoolEventData MusicPlaying => Channel<BoolEventData>("Club_MusicPlaying");

    public static BasicEventData Ejected => Channel("Club_Ejected");
    public static BasicEventData DiscInserted => Channel("Club_DiscInserted");
    public static BasicEventData SleepyDiscInserted => Channel("Club_SleepyDiscInserted");

    /// <summary>The music winds down.</summary>
    public static BasicEventData MusicStopped => Channel("Club_MusicStopped");

    /// <summary>Raised with the beat's number, 1 to 4.</summary>
    public static IntEventData Beat => Channel<IntEventData>("Club_Beat");

    /// <summary>Beats 1 and 3.</summary>
    public static BasicEventData FirstBeat => Channel("Club_FirstBeat");

    public static BasicEventData CanisterIn => Channel("Club_CanisterIn");
    public static BasicEventData CanisterOut => Channel("Club_CanisterOut");

    /// <summary>The sunglasses are on the player's head, or off it.</summary>
    public static BasicEventData GlassesOn => Channel("Club_GlassesOn");

    /// <inheritdoc cref="GlassesOn"/>
    public static BasicEventData GlassesOff => Channel("Club_GlassesOff");

    /// <summary>The cloakroom's ticket was held or thrown to the coats.</summary>
    public static BasicEventData StubShown => Channel("Club_StubShown");

    public static BasicEventData LaptopHit => Channel("Club_LaptopHit");
    public static BasicEventData FaderLanded => Channel("Club_FaderLanded");
    public static BasicEventData FaderFlicked => Channel("Club_FaderFlicked");
}
