using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Mixes the run's voices to binaural stereo. It follows the voices' state and never changes their timing. Each run has its own
/// loopback device, and the context is thread-local, so runs on other threads are unaffected.
/// </summary>
internal sealed unsafe class Mixer : IDisposable
{
    public const int SAMPLE_RATE = 48000;

    const int MAX_CHANNELS = 128;
    const float AUDIBLE_GAIN = 0.0005f;

    // Make-up gain: sounds are authored with plenty of headroom. The limiter catches the rare peaks.
    const float OUTPUT_GAIN = 2;

    // Long clips are queued in chunks, so that they can start before they are fully decoded and no tick copies a whole song.
    const int CHUNK_SAMPLES = 1 << 17;

    // Seconds of drift between a channel and its voice. Past the tolerance the pitch is corrected slightly; past the maximum the
    // channel seeks.
    const float DRIFT_TOLERANCE = 0.02f;
    const float MAX_DRIFT = 0.05f;
    const float PITCH_CORRECTION = 0.003f;

    readonly nint _device,
        _context;
    readonly Dictionary<SoundClip, List<uint>> _clipBuffers = [];
    readonly Stack<Channel> _freeChannels = [];
    readonly List<Channel> _drainingChannels = [];
    readonly List<uint> _buffersToDelete = [];
    int _channelCount;
    int _listenerVersion = -1;

    public Mixer()
    {
        // It would complain in the terminal about sound servers that don't run. The game mixes without any.
        SDL_setenv_unsafe("ALSOFT_LOGLEVEL", "0", 1);
        _device = OpenAl.alcLoopbackOpenDeviceSOFT(null);
        var attributes = stackalloc int[]
        {
            OpenAl.FORMAT_CHANNELS,
            OpenAl.STEREO,
            OpenAl.FORMAT_TYPE,
            OpenAl.FLOAT,
            OpenAl.FREQUENCY,
            SAMPLE_RATE,
            OpenAl.HRTF,
            OpenAl.TRUE,
            OpenAl.HRTF_ID,
            FindBuiltInHrtf(),
            OpenAl.OUTPUT_LIMITER,
            OpenAl.TRUE,
            0,
        };
        _context = OpenAl.alcCreateContext(_device, attributes);
        OpenAl.alcSetThreadContext(_context);
        OpenAl.alDistanceModel(OpenAl.NO_DISTANCE_MODEL);
        OpenAl.alListenerf(OpenAl.GAIN, OUTPUT_GAIN);
    }

    /// <summary>Applies this tick's listener and voice state to the native sources.</summary>
    public void Sync(SoundSystem sounds)
    {
        OpenAl.alcSetThreadContext(_context);
        OpenAl.alDeferUpdatesSOFT();
        if (sounds.Listeners is [.., var listener])
            UpdateListener(listener.Transform);

        foreach (var voice in sounds.Voices)
        {
            voice.Clip.StartDecoding();
            sounds.ReportDecodeError(voice.Clip);
            Sync(voice, sounds);
        }

        for (var i = _drainingChannels.Count - 1; i >= 0; i--)
        {
            if (_drainingChannels[i].State != OpenAl.STOPPED)
                continue;

            Free(_drainingChannels[i]);
            _drainingChannels.RemoveAt(i);
        }

        // A buffer can't be deleted while a source has it queued, as a draining one may.
        if (_drainingChannels.Count == 0)
            DeleteUnusedBuffers();

        OpenAl.alProcessUpdatesSOFT();
    }

    /// <summary>Frees a finished voice's channel. If the clip ran to its end the channel drains first, since the mixer may lag.</summary>
    public void Release(Voice voice)
    {
        if (voice.Channel is not { } channel)
            return;

        voice.Channel = null;
        var hasEnded = voice.Sample >= voice.Clip.Length;
        if (hasEnded)
        {
            _drainingChannels.Add(channel);
            return;
        }

        OpenAl.alcSetThreadContext(_context);
        OpenAl.alSourceStop(channel.Source);
        Free(channel);
    }

    /// <summary>Deletes the native copy of a clip that no voice plays.</summary>
    public void Unload(SoundClip clip)
    {
        if (_clipBuffers.Remove(clip, out var buffers))
            _buffersToDelete.AddRange(buffers);
    }

    /// <summary>Renders the next samples as interleaved stereo.</summary>
    public void Mix(Span<float> output)
    {
        fixed (float* first = output)
            Mix(first, output.Length / 2);
    }

    /// <summary>Renders <paramref name="count"/> stereo frames. May be called from any thread, but not concurrently.</summary>
    public void Mix(float* output, int count) => OpenAl.alcRenderSamplesSOFT(_device, output, count);

    public void Dispose()
    {
        OpenAl.alcSetThreadContext(0);
        OpenAl.alcDestroyContext(_context);
        OpenAl.alcCloseDevice(_device);
    }

    /// <summary>
    /// The index of the head-related filters that come with the library, or -1 for its default. Others that are installed on the machine
    /// would change the levels of the mix.
    /// </summary>
    int FindBuiltInHrtf()
    {
        int count;
        OpenAl.alcGetIntegerv(_device, OpenAl.HRTF_COUNT, 1, &count);
        for (var i = 0; i < count; i++)
        {
            if (Marshal.PtrToStringUTF8((nint)OpenAl.alcGetStringiSOFT(_device, OpenAl.HRTF_NAME, i)) == "Built-In HRTF")
                return i;
        }

        return -1;
    }

    void Free(Channel channel)
    {
        OpenAl.alSourcei(channel.Source, OpenAl.BUFFER, 0);
        _freeChannels.Push(channel);
    }

    void DeleteUnusedBuffers()
    {
        foreach (var buffer in _buffersToDelete)
            OpenAl.alDeleteBuffers(1, &buffer);

        _buffersToDelete.Clear();
    }

    void UpdateListener(Transform head)
    {
        if (head.Version == _listenerVersion)
            return;

        _listenerVersion = head.Version;
        var (position, forward, up) = (head.Position, head.Forward, head.Up);
        OpenAl.alListener3f(OpenAl.POSITION, position.X, position.Y, -position.Z);
        var orientation = stackalloc float[] { forward.X, forward.Y, -forward.Z, up.X, up.Y, -up.Z };
        OpenAl.alListenerfv(OpenAl.ORIENTATION, orientation);
    }

    void Sync(Voice voice, SoundSystem sounds)
    {
        var gain = sounds.GainOf(voice);
        if (voice.Channel is null && !TryStart(voice, gain, sounds))
            return;

        var channel = voice.Channel!;
        channel.SetPaused(sounds.IsPaused || voice.IsPaused);
        channel.SetGain(gain);
        channel.SetPitch(voice.Pitch * (1 + channel.PitchCorrection));
        channel.SetLowPass(voice.LowPass);
        channel.SetLooping(voice.Loops);
        channel.SetRadius(voice.Spatializer.Radius);
        if (voice.IsSpatial)
            channel.SetPosition(voice.Position);

        // A buffer underrun: the next chunk was queued too late.
        if (!channel.IsFullyQueued && TryQueueNextChunk(voice.Clip, channel) && channel.State == OpenAl.STOPPED)
            channel.Start(voice, voice.IsContinuous ? (channel.QueuedChunks - 1) * CHUNK_SAMPLES : voice.Sample);

        CorrectDrift(voice, channel);
    }

    bool TryStart(Voice voice, float gain, SoundSystem sounds)
    {
        var isAudible = gain > AUDIBLE_GAIN && voice.IsPlaying && !voice.IsDelayed && !sounds.IsPaused;
        if (!isAudible)
            return false;

        var start = StartOf(voice, sounds);
        if (!IsDecodedAt(voice.Clip, start) || AcquireChannel() is not { } channel)
            return false;

        voice.Channel = channel;
        channel.Prepare(voice, gain);
        do TryQueueNextChunk(voice.Clip, channel);
        while (channel.QueuedChunks * (long)CHUNK_SAMPLES <= start);

        channel.Start(voice, start);
        return true;
    }

    /// <summary>A synchronized song takes over where the other is heard, which isn't where the game is after a stall.</summary>
    static long StartOf(Voice voice, SoundSystem sounds) =>
        voice.IsSynchronized && sounds.Voices.FindLast(static other => other.IsMusic && other.Channel is not null) is { } previous
            ? previous.Channel!.Sample % voice.Clip.Length
            : voice.Sample;

    static bool IsDecodedAt(SoundClip clip, long sample) =>
        clip.DecodedLength >= Math.Min(clip.Length, (sample / CHUNK_SAMPLES + 1) * CHUNK_SAMPLES);

    /// <summary>Queues the clip's next chunk on the channel, if it has been decoded.</summary>
    bool TryQueueNextChunk(SoundClip clip, Channel channel)
    {
        var first = channel.QueuedChunks * CHUNK_SAMPLES;
        var length = (int)Math.Min(CHUNK_SAMPLES, clip.Length - first);
        if (clip.DecodedLength < first + length)
            return false;

        if (!_clipBuffers.TryGetValue(clip, out var buffers))
            _clipBuffers.Add(clip, buffers = []);

        if (buffers.Count == channel.QueuedChunks)
        {
            uint buffer;
            OpenAl.alGenBuffers(1, &buffer);
            fixed (short* samples = clip.Samples[(first * clip.Channels)..])
                OpenAl.alBufferData(
                    buffer,
                    clip.Channels == 2 ? OpenAl.STEREO_16 : OpenAl.MONO_16,
                    samples,
                    length * clip.Channels * sizeof(short),
                    clip.SampleRate
                );

            buffers.Add(buffer);
        }

        channel.QueueBuffer(buffers[channel.QueuedChunks]);
        channel.IsFullyQueued = first + length == clip.Length;
        return true;
    }

    static void CorrectDrift(Voice voice, Channel channel)
    {
        if (voice.SeekCount != channel.SeekCount)
        {
            channel.SeekTo(voice);
            return;
        }

        if (channel.IsPaused || channel.State != OpenAl.PLAYING)
            return;

        // Ticks come in bursts at low frame rates, so only the average drift is meaningful.
        var behind = voice.Sample - channel.Sample;
        if (voice.Loops && Math.Abs(behind) > voice.Clip.Length / 2)
            behind -= Math.Sign(behind) * voice.Clip.Length;

        channel.Lag += (behind / (float)voice.Clip.SampleRate - channel.Lag) * 0.05f;
        if (voice.CountedBeat > 0)
            BeatAlignment.Advance(voice, channel);

        if (voice.IsContinuous)
            return;

        var lag = Math.Abs(channel.Lag);
        if (lag > MAX_DRIFT)
            channel.SeekTo(voice);
        else if (lag > DRIFT_TOLERANCE)
            channel.PitchCorrection = PITCH_CORRECTION * Math.Sign(channel.Lag);
        else if (lag < DRIFT_TOLERANCE / 4)
            channel.PitchCorrection = 0;
    }

    Channel? AcquireChannel()
    {
        if (_freeChannels.TryPop(out var free))
            return free;

        if (_channelCount == MAX_CHANNELS)
            return null;

        _channelCount++;
        uint source;
        OpenAl.alGenSources(1, &source);
        return new Channel(source);
    }

    /// <summary>A native source with its last parameters cached, so that only changes are sent.</summary>
    internal sealed class Channel(uint source)
    {
        float _gain,
            _pitch,
            _radius,
            _lowPass = Voice.NO_LOW_PASS;
        Vector3 _position;
        uint _filter;
        bool _loops;

        public uint Source => source;
        public bool IsPaused { get; private set; }
        public int SeekCount { get; private set; }

        /// <summary>The average number of seconds that the channel is behind its voice.</summary>
        public float Lag { get; set; }

        public float PitchCorrection { get; set; }

        /// <summary>The voice's playing time in seconds at the last stroke of a counted beat, and the lag at that time.</summary>
        public (float Time, float Lag)? LastStroke { get; set; }

        public int State => GetInt(OpenAl.SOURCE_STATE);

        public int Sample => GetInt(OpenAl.SAMPLE_OFFSET);

        public int QueuedChunks { get; private set; }

        public bool IsFullyQueued { get; set; }

        public void Prepare(Voice voice, float gain)
        {
            OpenAl.alSourcei(source, OpenAl.SOURCE_RELATIVE, voice.IsSpatial ? 0 : 1);
            OpenAl.alSourcei(source, OpenAl.DIRECT_CHANNELS, voice.IsSpatial ? 0 : OpenAl.REMIX_UNMATCHED);
            OpenAl.alSource3f(source, OpenAl.POSITION, 0, 0, 0);
            OpenAl.alSourcei(source, OpenAl.LOOPING, 0);
            QueuedChunks = 0;
            IsFullyQueued = false;
            IsPaused = false;
            _loops = false;
            _position = default;
            _gain = -1;
            _pitch = -1;
            PitchCorrection = 0;
            SetGain(gain);
        }

        public void QueueBuffer(uint buffer)
        {
            OpenAl.alSourceQueueBuffers(source, 1, &buffer);
            QueuedChunks++;
        }

        public void Start(Voice voice, long sample)
        {
            // A slightly late sound still starts from its first sample, so that its attack isn't cut off.
            SeekCount = voice.SeekCount;
            if (sample > MAX_DRIFT * voice.Clip.SampleRate)
                OpenAl.alSourcei(source, OpenAl.SAMPLE_OFFSET, (int)sample);

            (Lag, LastStroke) = (0, null);
            OpenAl.alSourcePlay(source);
        }

        public void SeekTo(Voice voice)
        {
            OpenAl.alSourcei(source, OpenAl.SAMPLE_OFFSET, (int)voice.Sample);
            SeekCount = voice.SeekCount;
            Lag = 0;
            PitchCorrection = 0;
        }

        public void SeekBy(int samples, SoundClip clip)
        {
            OpenAl.alSourcei(source, OpenAl.SAMPLE_OFFSET, Sample + samples);
            Lag -= samples / (float)clip.SampleRate;
        }

        public void SetPaused(bool isPaused)
        {
            if (isPaused == IsPaused)
                return;

            IsPaused = isPaused;
            if (isPaused)
                OpenAl.alSourcePause(source);
            else
                OpenAl.alSourcePlay(source);
        }

        public void SetGain(float gain)
        {
            if (gain != _gain)
                OpenAl.alSourcef(source, OpenAl.GAIN, _gain = gain);
        }

        public void SetPitch(float pitch)
        {
            if (pitch != _pitch)
                OpenAl.alSourcef(source, OpenAl.PITCH, _pitch = pitch);
        }

        public void SetRadius(float metres)
        {
            if (metres != _radius)
                OpenAl.alSourcef(source, OpenAl.SOURCE_RADIUS, _radius = metres);
        }

        public void SetLooping(bool loops)
        {
            // Before the last chunk is queued, the source would loop over only part of the clip.
            loops &= IsFullyQueued;
            if (loops != _loops)
                OpenAl.alSourcei(source, OpenAl.LOOPING, (_loops = loops) ? 1 : 0);
        }

        public void SetPosition(Vector3 position)
        {
            if (position == _position)
                return;

            _position = position;
            OpenAl.alSource3f(source, OpenAl.POSITION, position.X, position.Y, -position.Z);
        }

        public void SetLowPass(float hertz)
        {
            if (hertz == _lowPass)
                return;

            _lowPass = hertz;
            if (_filter == 0)
            {
                uint filter;
                OpenAl.alGenFilters(1, &filter);
                OpenAl.alFilteri(filter, OpenAl.FILTER_TYPE, OpenAl.LOW_PASS);
                _filter = filter;
            }

            // The native filter takes its gain at 5000 Hz rather than a cutoff frequency.
            var highFrequencyGain = hertz >= Voice.NO_LOW_PASS ? 1 : 1 / MathF.Sqrt(1 + 5000 / hertz * (5000 / hertz));
            OpenAl.alFilterf(_filter, OpenAl.LOW_PASS_GAIN_HIGH, highFrequencyGain);
            OpenAl.alSourcei(source, OpenAl.DIRECT_FILTER, (int)_filter);
        }

        int GetInt(int parameter)
        {
            int value;
            OpenAl.alGetSourcei(source, parameter, &value);
            return value;
        }
    }
}
