/// <summary>Plays a short musical stinger when a channel is raised, with the music ducked under it.</summary>
internal sealed class StingerEventTrigger : Component
{
    const float CUT_OFF_TIME = 0.1f; // seconds

    /// <summary>Seconds of silence after a load, which raises the channels of puzzles that were solved long ago.</summary>
    internal float _muteAfterLoad = 5;

    internal Stinger _stinger;

    /// <summary>A sound group to play instead of <see cref="_stinger"/>.</summary>
    [SoundName]
    internal string _stingerOverride = "";

    /// <summary>The fraction of its volume that the music keeps under the stinger.</summary>
    internal float _musicVolPercentage = 0.25f;

    /// <summary>If false, the music fades out altogether and stops.</summary>
    internal bool _restoreMusicAfterPlaying = true;

    internal float _musicFadeOutTime = 0.5f; // seconds
    internal float _musicRestoreTime = 0.5f; // seconds
    internal readonly Listeners _listeners = new();

    /// <summary>None ducks and restores the music without a sound.</summary>
    public enum Stinger
    {
        Big_01 = 0,
        Mystical_01 = 10,
        Whimsical_01 = 20,
        Small_01 = 30,
        Small_02 = 31,
        Small_03 = 32,
        None = 1000,
    }

    static Ducking SharedDucking => Run.Get<Ducking>();

    string SoundGroup =>
        _stingerOverride.Length > 0 ? _stingerOverride
        : _stinger == Stinger.None ? ""
        : $"Stinger_{_stinger}";

    public void PlayStinger()
    {
        if (Time.SinceLoad < _muteAfterLoad)
            return;

        if (_stingerOverride.Length > 0 || Enum.IsDefined(_stinger))
            StartRoutine(Play(SoundGroup));
        else
            Log.Error($"Tried to play stinger {_stinger} but it isn't defined in the stinger library yet.", this);
    }

    protected override void OnEnable()
    {
        Hear(_listeners.startEvent, PlayStinger);
        // Or it would keep the options room's music down.
        Hear(OptionsLoader.OnGoToOptions, CutOff);
    }

    protected override void OnDisable()
    {
        StopRoutines();
    }

    void CutOff()
    {
        // All of them, for a stinger that was raised again plays over the first.
        var soundGroup = SoundGroup;
        foreach (var voice in Sound.Voices)
        {
            if (voice.Group.Name == soundGroup)
                voice.FadeOut(CUT_OFF_TIME);
        }
    }

    IEnumerator Play(string soundGroup)
    {
        var song = Music.Voice;
        SharedDucking.StingerCount++;
        Music.Duck(_restoreMusicAfterPlaying ? _musicVolPercentage : 0, _musicFadeOutTime);
        try
        {
            yield return soundGroup.Length > 0 ? Sound.Play(soundGroup) : null;
            // What has begun meanwhile is to be heard.
            if (!_restoreMusicAfterPlaying && Music.Voice == song && !VXMusicManager.IsInSceneChange)
                Music.Stop();
        }
        finally
        {
            // Also after a stinger that is cut off.
            if (--SharedDucking.StingerCount == 0)
                Music.Duck(1, _musicRestoreTime);
        }
    }

    internal sealed class Listeners
    {
        public BasicEventData? startEvent;
    }

    /// <summary>Shared by all stingers that overlap: the last to end brings the music back.</summary>
    sealed class Ducking
    {
        public int StingerCount;
    }
}
