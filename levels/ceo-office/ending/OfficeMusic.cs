/// <summary>The music of the CEO's office.</summary>
internal static class OfficeMusic
{
    public static VXMusicTrackData Regular => Asset<VXMusicTrackData>("Music_CEO");

    /// <summary>For the last scene, when everybody is in a good mood.</summary>
    public static VXMusicTrackData Fast => Asset<VXMusicTrackData>("Music_CEO_Fast");

    /// <summary>From the spell until the CEO is cured.</summary>
    public static VXMusicTrackData Boss => Asset<VXMusicTrackData>("Music_CEO_Boss");
}
