namespace Engine;

/// <summary>
/// Turns the run's voices into samples for two ears. It follows the voices, never the other way round. Its native device belongs
/// to this run alone, and its context to the thread that speaks to it, so runs on other threads don't notice.
/// </summary>
internal sealed unsafe class Mixer : IDisposable
{
    public const int RATE = 48000;

    const int MOST_CHANNELS = 128;
    const float SILENCE = 0.0005f;

    // Sounds are mixed with much room above them, for when many come together. The limiter looks after the few moments that need it.
    const float OUTPUT = 2;

    // Long recordings are handed over in pieces: they can start before they are decoded, and no tick has to copy a whole song.
    const int PIECE = 1 << 17;

    // Seconds that a channel may be ahead of its voice or behind it: past the first it plays a little slower or faster,
    // past the second it jumps.
    const float NEAR_ENOUGH = 0.02f;
    const float TOO_FAR = 0.05f;
    const float TRIM = 0.003f;

    readonly nint _device, _context;
    readonly Dictionary<SoundClip, List<uint>> _pieces = [];
    readonly Stack<Channel> _free = [];
    readonly List<Channel> _ringing = [];
    int _channels;
    Vector3 _ears;
    int _earsVersion = -1;

    public Mixer()
    {
        _device = OpenAl.alcLoopbackOpenDeviceSOFT(null);
        var attributes = stackalloc int[]
        {
            OpenAl.FORMAT_CHANNELS, OpenAl.STEREO, OpenAl.FORMAT_TYPE, OpenAl.FLOAT, OpenAl.FREQUENCY, RATE,
            OpenAl.HRTF, OpenAl.TRUE, OpenAl.OUTPUT_LIMITER, OpenAl.TRUE, 0,
        };
        _context = OpenAl.alcCreateContext(_device, attributes);
        OpenAl.alcSetThreadContext(_context);
        OpenAl.alDistanceModel(OpenAl.NO_DISTANCE_MODEL);
        OpenAl.alListenerf(OpenAl.GAIN, OUTPUT);
    }

    /// <summary>Takes over what a tick has changed.</summary>
    public void Hear(Sounds sounds)
    {
        OpenAl.alcSetThreadContext(_context);
        OpenAl.alDeferUpdatesSOFT();
        if (sounds.Listeners is [.., var listener])
            MoveEars(listener.Transform);

        foreach (var voice in sounds.Voices)
        {
            sounds.Report(voice.Clip);
            Hear(voice, sounds);
        }

        for (var i = _ringing.Count - 1; i >= 0; i--)
        {
            if (_ringing[i].State != OpenAl.STOPPED)
                continue;

            _free.Push(_ringing[i]);
            _ringing.RemoveAt(i);
        }

        OpenAl.alProcessUpdatesSOFT();
    }

    /// <summary>Parts with a voice that is over. One that came to its end may ring out, since the mixer can be a little behind.</summary>
    public void Release(Voice voice)
    {
        if (voice.Channel is not { } channel)
            return;

        voice.Channel = null;
        var hasEnded = voice.Sample >= voice.Clip.Length;
        if (hasEnded)
        {
            _ringing.Add(channel);
            return;
        }

        OpenAl.alcSetThreadContext(_context);
        OpenAl.alSourceStop(channel.Source);
        _free.Push(channel);
    }

    /// <summary>The next samples, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        fixed (float* first = into)
            Mix(first, into.Length / 2);
    }

    /// <summary>Any thread may ask, one at a time.</summary>
    public void Mix(float* into, int count) => OpenAl.alcRenderSamplesSOFT(_device, into, count);

    public void Dispose()
    {
        OpenAl.alcSetThreadContext(0);
        OpenAl.alcDestroyContext(_context);
        OpenAl.alcCloseDevice(_device);
    }

    void MoveEars(Transform head)
    {
        if (head.Version == _earsVersion)
            return;

        _ears = head.Position;
        _earsVersion = head.Version;
        var (forward, up) = (head.Forward, head.Up);
        OpenAl.alListener3f(OpenAl.POSITION, _ears.X, _ears.Y, -_ears.Z);
        var orientation = stackalloc float[] { forward.X, forward.Y, -forward.Z, up.X, up.Y, -up.Z };
        OpenAl.alListenerfv(OpenAl.ORIENTATION, orientation);
    }

    void Hear(Voice voice, Sounds sounds)
    {
        var gain = sounds.GainOf(voice);
        if (voice.HasPlace)
            gain *= voice.Group.Kind.GainAt(Vector3.Distance(voice.Point, _ears));

        if (voice.Channel is null && !TryStart(voice, gain, sounds))
            return;

        var channel = voice.Channel!;
        channel.SetPaused(sounds.IsPaused || voice.IsPaused);
        channel.SetGain(gain);
        channel.SetPitch(voice.Pitch * (1 + channel.Trim));
        channel.SetLowPass(voice.LowPass);
        channel.SetLooping(voice.Loops);
        if (voice.HasPlace)
            channel.SetPoint(voice.Point);

        if (!channel.IsComplete)
        {
            HandOver(voice.Clip, channel);
            // It ran dry before its next piece was decoded.
            if (channel.State == OpenAl.STOPPED)
                channel.Start(voice);
        }

        KeepTime(voice, channel);
    }

    bool TryStart(Voice voice, float gain, Sounds sounds)
    {
        var isHeard = gain > SILENCE && voice.IsPlaying && !voice.IsWaiting && !sounds.IsPaused;
        if (!isHeard || !IsDecodedAt(voice) || TakeChannel() is not { } channel)
            return false;

        voice.Channel = channel;
        channel.Prepare(voice, gain);
        do
            HandOver(voice.Clip, channel);
        while (channel.Pieces * (long)PIECE <= voice.Sample);

        channel.Start(voice);
        return true;
    }

    static bool IsDecodedAt(Voice voice) => voice.Clip.Decoded >= Math.Min(voice.Clip.Length, (voice.Sample / PIECE + 1) * PIECE);

    /// <summary>Gives the channel the next piece of its recording, if it is there.</summary>
    void HandOver(SoundClip clip, Channel channel)
    {
        var first = channel.Pieces * PIECE;
        var length = (int)Math.Min(PIECE, clip.Length - first);
        if (clip.Decoded < first + length)
            return;

        if (!_pieces.TryGetValue(clip, out var pieces))
            _pieces.Add(clip, pieces = []);

        if (pieces.Count == channel.Pieces)
        {
            uint buffer;
            OpenAl.alGenBuffers(1, &buffer);
            fixed (short* samples = clip.Samples[(first * clip.Channels)..])
                OpenAl.alBufferData(buffer, clip.Channels == 2 ? OpenAl.STEREO_16 : OpenAl.MONO_16, samples, length * clip.Channels * sizeof(short), clip.Rate);

            pieces.Add(buffer);
        }

        channel.Add(pieces[channel.Pieces]);
        channel.IsComplete = first + length == clip.Length;
    }

    static void KeepTime(Voice voice, Channel channel)
    {
        if (voice.Jumps != channel.Jumps)
        {
            channel.JumpTo(voice);
            return;
        }

        if (channel.IsPaused || channel.State != OpenAl.PLAYING)
            return;

        // Ticks come in bunches when pictures are slow, so only the average tells.
        var behind = voice.Sample - channel.Sample;
        if (voice.Loops && Math.Abs(behind) > voice.Clip.Length / 2)
            behind -= Math.Sign(behind) * voice.Clip.Length;

        channel.Lag += (behind / (float)voice.Clip.Rate - channel.Lag) * 0.05f;
        var lag = Math.Abs(channel.Lag);
        if (lag > TOO_FAR)
            channel.JumpTo(voice);
        else if (lag > NEAR_ENOUGH)
            channel.Trim = TRIM * Math.Sign(channel.Lag);
        else if (lag < NEAR_ENOUGH / 4)
            channel.Trim = 0;
    }

    Channel? TakeChannel()
    {
        if (_free.TryPop(out var free))
            return free;

        if (_channels == MOST_CHANNELS)
            return null;

        _channels++;
        uint source;
        OpenAl.alGenSources(1, &source);
        return new Channel(source);
    }

    /// <summary>One of the native sources, and what it was told last: only changes are passed on.</summary>
    internal sealed class Channel(uint source)
    {
        float _gain, _pitch, _lowPass = Voice.OPEN;
        Vector3 _point;
        uint _filter;
        bool _loops;

        public uint Source => source;
        public bool IsPaused { get; private set; }
        public int Jumps { get; private set; }

        /// <summary>Seconds behind the voice, on average.</summary>
        public float Lag { get; set; }

        public float Trim { get; set; }

        public int State => Ask(OpenAl.SOURCE_STATE);

        public int Sample => Ask(OpenAl.SAMPLE_OFFSET);

        /// <summary>How many pieces of the recording it has got so far.</summary>
        public int Pieces { get; private set; }

        public bool IsComplete { get; set; }

        public void Prepare(Voice voice, float gain)
        {
            OpenAl.alSourcei(source, OpenAl.BUFFER, 0);
            OpenAl.alSourcei(source, OpenAl.SOURCE_RELATIVE, voice.HasPlace ? 0 : 1);
            OpenAl.alSourcei(source, OpenAl.DIRECT_CHANNELS, voice.HasPlace ? 0 : OpenAl.REMIX_UNMATCHED);
            OpenAl.alSource3f(source, OpenAl.POSITION, 0, 0, 0);
            OpenAl.alSourcei(source, OpenAl.LOOPING, 0);
            (Pieces, IsComplete, IsPaused, _loops) = (0, false, false, false);
            (_point, _gain, _pitch, Trim) = (default, -1, -1, 0);
            SetGain(gain);
        }

        public void Add(uint piece)
        {
            OpenAl.alSourceQueueBuffers(source, 1, &piece);
            Pieces++;
        }

        public void Start(Voice voice)
        {
            // A sound that is just a little late starts from its beginning all the same: that is where a knock is.
            Jumps = voice.Jumps;
            if (voice.Sample > TOO_FAR * voice.Clip.Rate)
                JumpTo(voice);

            Lag = 0;
            OpenAl.alSourcePlay(source);
        }

        public void JumpTo(Voice voice)
        {
            OpenAl.alSourcei(source, OpenAl.SAMPLE_OFFSET, (int)voice.Sample);
            (Jumps, Lag, Trim) = (voice.Jumps, 0, 0);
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

        public void SetLooping(bool loops)
        {
            // Before the last piece is there it would go round within the others.
            loops &= IsComplete;
            if (loops != _loops)
                OpenAl.alSourcei(source, OpenAl.LOOPING, (_loops = loops) ? 1 : 0);
        }

        public void SetPoint(Vector3 point)
        {
            if (point == _point)
                return;

            _point = point;
            OpenAl.alSource3f(source, OpenAl.POSITION, point.X, point.Y, -point.Z);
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

            // The filter wants to know how much is left at 5000 Hz.
            var left = hertz >= Voice.OPEN ? 1 : 1 / MathF.Sqrt(1 + 5000 / hertz * (5000 / hertz));
            OpenAl.alFilterf(_filter, OpenAl.LOW_PASS_GAIN_HIGH, left);
            OpenAl.alSourcei(source, OpenAl.DIRECT_FILTER, (int)_filter);
        }

        int Ask(int parameter)
        {
            int answer;
            OpenAl.alGetSourcei(source, parameter, &answer);
            return answer;
        }
    }
}
