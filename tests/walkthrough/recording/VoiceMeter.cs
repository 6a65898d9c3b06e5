using System.Collections.Concurrent;
using Clip = SoundKit.Clip;

/// <summary>
/// Tells how loud a single voice is in the mix, where it can't be measured. Each clip is played once more by itself, right in front of the
/// player, and what arrives at both ears is scaled by the gain with which the voice is heard.
/// </summary>
internal sealed class VoiceMeter
{
    readonly ConcurrentDictionary<(string Clip, bool IsSpatial), ClipLevels> _clips = [];

    /// <summary>What the voice has added to the last moment.</summary>
    public HeardSound Measure(Voice voice)
    {
        var (group, clip, isSpatial) = (voice.Group.Name, voice.Clip.Name, voice.IsSpatial);
        var game = Run.Current;
        var levels = _clips.GetOrAdd((clip, isSpatial), _ => new ClipLevels(PlayAlone(group, clip, isSpatial)));
        game.MakeCurrent();
        return new HeardSound(
            group,
            levels.At(voice.Seconds - Moment.SECONDS / 2) * Sound.HeardGain(voice),
            voice.Loops ? levels.Crest : 0
        );
    }

    /// <summary>In a run of its own, which takes the place of the thread's.</summary>
    static Clip PlayAlone(string group, string clip, bool isSpatial)
    {
        // So many ticks last a whole number of samples.
        const int TICKS = 3,
            CHUNK = 2 * WaveFile.RATE * TICKS / (int)Time.DEFAULT_RATE;
        const float VOLUME = 0.25f; // out of the limiter's reach
        using var run = new Run();
        Log.IsSilent = true;
        var voice = (
            isSpatial
                ? Sound.Play(group, Vector3.UnitZ, VOLUME, pitch: 1, variation: clip)
                : Sound.Play(group, VOLUME, pitch: 1, variation: clip)
        )!;
        var gain = Sound.HeardGain(voice);
        var samples = new float[2 * voice.Clip.Length];
        // From now on the mixer keeps step.
        Sound.Mix([]);
        for (var start = 0; start < samples.Length; start += CHUNK)
        {
            run.Tick(TICKS);
            Sound.Mix(samples.AsSpan(start, Math.Min(CHUNK, samples.Length - start)));
        }

        return WaveFile.ToClip(Array.ConvertAll(samples, sample => sample / gain));
    }

    /// <summary>How loud a clip is from moment to moment, at full gain.</summary>
    sealed class ClipLevels(Clip clip)
    {
        readonly Level[] _moments =
        [
            .. clip
                .Left.Chunk(Moment.LENGTH)
                .Zip(clip.Right!.Chunk(Moment.LENGTH), static (left, right) => Level.Of(new Clip(left, right))),
        ];

        public double Crest { get; } = SoundKit.Measure.Crest(clip);

        public Level At(float seconds) => _moments[Math.Clamp((int)(seconds / Moment.SECONDS), 0, _moments.Length - 1)];
    }
}
