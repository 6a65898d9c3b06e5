/// <summary>The audio of one area of the building: its sounds, music and ambiance, audible only while the player is there.</summary>
internal abstract class AreaAudioBase : Component
{
    public const string AMBIANCE_BUS = "FloorAmbiance";

    const float FADE_TIME = 1; // seconds
    const float MIN_AGE_TO_STOP = 0.5f; // seconds

    /// <summary>The bus that the area's sounds play on. Empty for none.</summary>
    internal string _areaBus = "";

    internal VXMusicTrackData? _areaMusic;

    readonly List<AmbianceSource> _ambianceSources = [];
    readonly List<Voice> _pausedLoops = [];
    Routine? _pauseRoutine;

    static State Shared => Run.Get<State>();

    /// <summary>The player is where this is heard.</summary>
    public abstract bool IsPlayerHere { get; }

    /// <summary>Changes the music of the place where the player is, until another is told.</summary>
    public static void ChangeMusicHere(VXMusicTrackData? track)
    {
        if (Shared.Area.Live() is { IsPlayerHere: true } area)
            area.ChangeMusic(track);
        else
            VXMusicManager.SetPrimaryMusic(track);
    }

    /// <summary>Silences the place where the player is, until it is given other music.</summary>
    public static void FadeMusicOutHere(float seconds)
    {
        if (Shared.Area.Live() is { IsPlayerHere: true } area)
            area._areaMusic = null;

        VXMusicManager.FadeOut(seconds);
    }

    /// <summary>
    /// Fades the area's audio in as the player arrives. Music and ambiance are skipped until the elevator intro has played.
    /// </summary>
    public void OnAreaArrive()
    {
        if (_areaBus.Length > 0)
        {
            // The player may return before the fade-out has finished.
            _pauseRoutine?.Stop();
            Sound.Bus(_areaBus).FadeTo(1, FADE_TIME);
            foreach (var loop in _pausedLoops)
                loop.Resume();
        }

        if (!ElevatorManager.HasActiveElevator)
            Log.Info("No active elevator!");
        else if (ElevatorManager.ActiveElevator?.Intro is not { HasPlayedIntro: true })
            return;

        PlayAreaMusic();
        Sound.Bus(AMBIANCE_BUS).FadeTo(1, FADE_TIME);
        ToggleAmbianceSources(true);
    }

    public void OnAreaDepart()
    {
        if (_areaBus.Length > 0)
        {
            Sound.Bus(_areaBus).FadeTo(0, FADE_TIME);
            Restart(ref _pauseRoutine, PauseLoops(Sound.Bus(_areaBus)));
        }

        var ambiance = Sound.Bus(AMBIANCE_BUS);
        ambiance.FadeTo(0, FADE_TIME);
        foreach (var voice in ambiance.Voices)
        {
            if (voice.SecondsPlayed >= MIN_AGE_TO_STOP)
                voice.FadeOut(FADE_TIME);
        }

        ToggleAmbianceSources(false);
    }

    /// <summary>Gives the area other music from now on, or none. It is heard as soon as the player is here.</summary>
    public void ChangeMusic(VXMusicTrackData? track)
    {
        _areaMusic = track;
        if (IsPlayerHere)
            PlayAreaMusic();
    }

    public virtual void PlayAreaMusic()
    {
        Log.Info("playing area music!");
        Shared.Area = this;
        VXMusicManager.SetPrimaryMusic(_areaMusic);
    }

    public virtual void ToggleAmbianceSources(bool on)
    {
        foreach (var source in _ambianceSources)
        {
            source.Enabled = on;
            if (on && source.IsActive)
                source.UpdateAmbiance();
        }
    }

    public virtual void RegisterAmbianceSource(AmbianceSource source) => _ambianceSources.Add(source);

    public virtual void LoadSoundGroups(IReadOnlyList<VXSoundGroupData>? groups)
    {
        foreach (var group in groups ?? [])
            VXAudioManager.LoadSoundGroupsFromData(group);
    }

    /// <summary>Or the area would keep its level in memory.</summary>
    protected override void OnDestroy()
    {
        if (Shared.Area == this)
            Shared.Area = null;
    }

    /// <summary>Pauses the bus's loops after the fade-out, so that they resume where they were when the player returns.</summary>
    IEnumerator PauseLoops(SoundBus bus)
    {
        yield return null;
        // Loops that an earlier departure paused stay listed, or they would never resume.
        _pausedLoops.RemoveAll(static loop => loop.IsOver || !loop.IsPaused);
        _pausedLoops.AddRange(bus.Voices.Where(static voice => voice is { Loops: true, IsPlaying: true }));
        yield return VXYielders.WaitForSeconds(FADE_TIME);
        foreach (var loop in _pausedLoops)
        {
            // Or the end of its fade would be heard when the player returns.
            if (!loop.IsFadingOut)
                loop.Pause();
        }
    }

    sealed class State
    {
        /// <summary>The area whose music was played last.</summary>
        public AreaAudioBase? Area;
    }
}
