/// <summary>Plays a scene's music and ambience loop, and fades both out when disabled.</summary>
public sealed class BackgroundAudio : Component
{
    Voice? _ambience;

    public required string Song { get; init; }
    public required string Ambience { get; init; }
    public float MusicVolume { get; init; } = 0.7f;

    protected override void OnStart()
    {
        // The song is added only when Find returns null, so one already in the playlist is not
        // listed twice.
        var playlist = Music.GetPlaylist("Main");
        if (playlist.Find(Song) is null)
            playlist.Songs.Add(new Song(Song));

        Music.SetPlaylist(playlist, play: false);
        // Zero before Play, so that the song starts silent and the fade alone brings it up to
        // MusicVolume.
        Music.Volume = 0;
        Music.Play(Song);
        Music.FadeTo(MusicVolume, seconds: 3);
        _ambience = Sound.Play(Ambience);
    }

    protected override void OnDisable()
    {
        // Null if OnStart has not run yet.
        _ambience?.FadeOut();
        Music.FadeTo(0, seconds: 1, stopsAfterwards: true);
    }
}
