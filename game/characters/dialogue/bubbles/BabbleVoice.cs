/// <summary>
/// A bubble's voice: it babbles while a line types, fades out with the syllable it is in, and measures its level for the speaker's mouth.
/// Who begins while somebody else speaks is quieter until then.
/// </summary>
internal sealed class BabbleVoice : Component
{
    const float MIN_RMS = 0.02f;
    const float NOISE_GATE = 0.05f; // of the peak
    const float ASIDE = 0.3f; // the volume of who isn't listened to
    const float ASIDE_TIME = 0.15f; // seconds

    internal required Typewriter _Typewriter;

    Voice? _voice;
    Routine? _routine;
    bool _isAside;
    float _rms,
        _maxRMS = MIN_RMS;

    public VXCallback Finished { get; } = new();

    public bool IsPlaying { get; private set; }

    /// <summary>The voice's level, from 0 to 1 at its loudest since the bubble opened.</summary>
    public float Amplitude => _rms / _maxRMS is var amplitude and >= NOISE_GATE ? amplitude : 0;

    public void ResetPeak() => _maxRMS = MIN_RMS;

    /// <param name="actor">Null for a silent speaker.</param>
    public void Play(BurbleActorData? actor)
    {
        if (actor is null)
            return;

        _routine?.Stop();
        _rms = 0;
        _routine = StartRoutine(Babble(actor));
    }

    public void Stop()
    {
        _routine?.Stop();
        FadeOut();
        Finish();
    }

    protected override void OnDisable() => Run.Get<Speakers>().Voices.Remove(this);

    IEnumerator Babble(BurbleActorData actor)
    {
        yield return null;
        FadeOut();
        IsPlaying = true;
        var loop = actor.UseLegacySystem ? null : actor.GetRandomVOLoop;
        _voice = loop is null ? null : VXAudioManager.PlaySound3DFollowTransform(loop.soundGroup, Transform, variationName: loop.variation);
        if (loop is { startPoints.Count: > 0 })
            _voice?.Seconds = loop.startPoints[RandomSource.Gameplay.Range(0, loop.startPoints.Count)];

        _isAside = false;
        var speakers = Run.Get<Speakers>().Voices;
        speakers.Remove(this);
        speakers.Add(this);
        while (_Typewriter.IsTyping)
        {
            if (actor.UseLegacySystem && _voice is not { IsOver: false })
                _voice = VXAudioManager.PlaySound3DFollowTransform(actor.NormalGroupName, Transform);

            Measure();
            yield return null;
        }

        if (loop is not null && _voice is { } voice)
        {
            var typedAt = voice.Seconds;
            var end = loop.NextStartPoint(typedAt) ?? voice.Clip.Seconds;
            var fadeStart = end - voice.Group.Preset.FadeOutSeconds;
            // A voice that has looped is past the end too.
            while (!voice.IsOver && voice.Seconds < end && voice.Seconds >= typedAt)
            {
                if (voice.Seconds >= fadeStart)
                    FadeOut();

                Measure();
                yield return null;
            }

            FadeOut();
        }

        Finish();
    }

    void FadeOut()
    {
        if (_voice is { IsFadingOut: false })
            _voice.FadeOut();
    }

    void Measure()
    {
        if (_voice is { IsFadingOut: false } && _isAside != IsAnotherHeard())
        {
            _isAside = !_isAside;
            _voice.FadeTo(_isAside ? ASIDE : 1, ASIDE_TIME);
        }

        _rms = _voice is { IsPlaying: true } ? _voice.Level : 0;
        _maxRMS = Math.Max(_maxRMS, _rms);
    }

    /// <summary>Whether somebody has spoken for longer, and is about as near.</summary>
    bool IsAnotherHeard()
    {
        if (_voice is null)
            return false;

        foreach (var other in Run.Get<Speakers>().Voices)
        {
            if (other == this)
                return false;
            if (other._voice is { IsFadingOut: false } voice && Sound.HeardGain(voice) > 0.5f * Sound.HeardGain(_voice))
                return true;
        }

        return false;
    }

    void Finish()
    {
        Run.Get<Speakers>().Voices.Remove(this);
        (_rms, IsPlaying) = (0, false);
        Finished.Run();
    }

    /// <summary>Who speaks at the moment, from the longest on.</summary>
    sealed class Speakers
    {
        public List<BabbleVoice> Voices { get; } = [];
    }
}
