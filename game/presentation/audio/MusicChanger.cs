/// <summary>Starts and stops a music track on two channels.</summary>
internal sealed class MusicChanger : Component
{
    internal VXMusicTrackData? _musicTrack;
    internal readonly Listeners _listeners = new();

    public void PlayMusic() => VXMusicManager.SetPrimaryMusic(_musicTrack);

    public void StopMusic()
    {
        // Cuts off whatever is heard, even a track that interrupts the primary one.
        VXMusicManager.StopPrimaryMusic();
        // The stop alone would leave the track stored as primary, to start again when an
        // interruption ends. The argument's name picks the overload for tracks.
        VXMusicManager.SetPrimaryMusic(data: null);
    }

    protected override void OnEnable()
    {
        Hear(_listeners.musicStartEvent, PlayMusic);
        Hear(_listeners.musicStopEvent, StopMusic);
    }

    internal sealed class Listeners
    {
        public BasicEventData? musicStartEvent,
            musicStopEvent;
    }
}
