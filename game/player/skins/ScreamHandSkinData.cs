/// <summary>
/// Hands that sing. The release sound is the open voice and the grab sound the muffled one: two loops of the same tune, so that
/// one takes over where the other leaves off.
/// </summary>
internal sealed class ScreamHandSkinData : HandSkinData
{
    const float CROSSFADE_TIME = 0.1f; // seconds
    const float MIN_AMPLITUDE = 0.05f;

    /// <summary>The level that counts as full amplitude. A louder sample raises it.</summary>
    internal float _maxRMS = 0.1f;

    internal float _minRMS = 0.01f;

    /// <summary>By <see cref="HandSkinData.HandID"/>.</summary>
    readonly HandVoices[] _voices = [new(), new()];

    public bool isActive { get; private set; }

    public override void Apply(PlayerHandRenderer leftHand, PlayerHandRenderer rightHand)
    {
        isActive = true;
        StopVoices();
        base.Apply(leftHand, rightHand);
    }

    public override void Remove(PlayerHandRenderer leftHand, PlayerHandRenderer rightHand)
    {
        base.Remove(leftHand, rightHand);
        StopVoices();
        isActive = false;
    }

    public override void PlayGrabSound(Transform handTransform, HandID hand) =>
        SwitchVoice(ref _voices[(int)hand].Scream, ref _voices[(int)hand].Muffle, _grabSound, handTransform);

    public override void PlayReleaseSound(Transform handTransform, HandID hand) =>
        SwitchVoice(ref _voices[(int)hand].Muffle, ref _voices[(int)hand].Scream, _releaseSound, handTransform);

    /// <summary>Whether a hand sings with its mouth shut.</summary>
    public bool IsMuffled(HandID hand) => _voices[(int)hand].Muffle is not null;

    /// <summary>How loudly a hand sings at the moment, 0 to 1.</summary>
    public float GetScreamAmplitude(HandID hand)
    {
        var voices = _voices[(int)hand];
        if ((voices.Scream ?? voices.Muffle) is { IsPlaying: true } voice)
            voices.Rms = GetRMS(voice);

        var amplitude = voices.Rms / _maxRMS;
        return amplitude < MIN_AMPLITUDE ? 0 : amplitude;
    }

    float GetRMS(Voice voice)
    {
        var rms = Math.Max(voice.Level, _minRMS);
        _maxRMS = Math.Max(_maxRMS, rms);
        return rms;
    }

    void SwitchVoice(ref Voice? from, ref Voice? to, string sound, Transform hand)
    {
        if (!isActive || sound is "")
            return;

        // A hand may be told to let go when it is open already. Its voice then goes on undisturbed.
        if (to is not { IsPlaying: true })
            to = VXAudioManager.PlaySound3DFollowTransform(sound, hand, pitch: 1);

        if (from is { IsPlaying: true })
        {
            to?.Seconds = from.Seconds;
            from.FadeOut(CROSSFADE_TIME);
        }

        from = null;
    }

    void StopVoices()
    {
        foreach (var hand in _voices)
        {
            hand.Scream?.Stop();
            hand.Muffle?.Stop();
            hand.Scream = null;
            hand.Muffle = null;
            hand.Rms = 0;
        }
    }

    sealed class HandVoices
    {
        public Voice? Scream,
            Muffle;

        /// <summary>The last level measured.</summary>
        public float Rms;
    }
}
