namespace Engine;

/// <summary>
/// Brings a song back into step with the beats that the game counts, after it has played on through a stall. The song moves by a small
/// step after each stroke, which covers the seam. It may stay whole beats ahead.
/// </summary>
internal static class BeatAlignment
{
    const float TOLERANCE = 0.004f; // seconds
    const float MAX_STEP = 0.02f; // seconds by which a beat may last longer or shorter unnoticed
    const float COVER_START = 0.03f; // seconds after a stroke
    const float COVER_END = 0.09f; // seconds after a stroke

    // The length of the native mixer's crossfade when a source seeks.
    const int SEAM_SAMPLES = 64;

    /// <summary>Called every tick while the channel plays.</summary>
    public static void Advance(Voice voice, Mixer.Channel channel)
    {
        var (clip, beat, position) = (voice.Clip, voice.CountedBeat, channel.Sample);
        var sinceStroke = position / (float)clip.SampleRate % beat;
        if (sinceStroke is < COVER_START or > COVER_END || voice.SecondsPlayed - channel.LastStroke?.Time < beat / 2)
            return;

        // A game that goes on losing time is left alone: its beats can't be met.
        var isSteady = channel.LastStroke is { } last && Math.Abs(channel.Lag - last.Lag) < MAX_STEP;
        var lag = MathF.IEEERemainder(channel.Lag, beat);
        if (isSteady && Math.Abs(lag) > TOLERANCE)
            channel.SeekBy(FindStep(clip, position, lag), clip);

        channel.LastStroke = (voice.SecondsPlayed, channel.Lag);
    }

    /// <summary>The step, in samples, that changes the waveform least at the seam, so that it doesn't click.</summary>
    static int FindStep(SoundClip clip, int position, float lag)
    {
        var longest = (int)(Math.Min(Math.Abs(lag), MAX_STEP) * clip.SampleRate);
        if (position < longest || position + longest + SEAM_SAMPLES > clip.DecodedLength)
            return 0;

        var samples = clip.Samples;
        var (best, leastChange) = (0, long.MaxValue);
        for (var length = longest / 3; length <= longest; length++)
        {
            var (step, change) = (length * Math.Sign(lag), 0L);
            for (var i = position; i < position + SEAM_SAMPLES; i++)
            {
                long difference = samples[(i + step) * clip.Channels] - samples[i * clip.Channels];
                change += difference * difference;
            }

            if (change < leastChange)
                (best, leastChange) = (step, change);
        }

        return best;
    }
}
