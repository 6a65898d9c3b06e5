using NVorbis;

namespace Engine;

/// <summary>Mixes the run's sounds into samples that the sound card, or a test, asks for.</summary>
public sealed unsafe class Mixer : IDisposable
{
    public const int RATE = 48000;

    readonly nint _device, _context;

    public Mixer()
    {
        _device = OpenAl.alcLoopbackOpenDeviceSOFT(null);
        var attributes = stackalloc int[] { OpenAl.FORMAT_CHANNELS, OpenAl.STEREO, OpenAl.FORMAT_TYPE, OpenAl.FLOAT, OpenAl.FREQUENCY, RATE, 0 };
        _context = OpenAl.alcCreateContext(_device, attributes);
        OpenAl.alcMakeContextCurrent(_context);
    }

    public void Play(string path, Vector3 position)
    {
        using var ogg = new VorbisReader(path);
        var samples = new float[ogg.TotalSamples * ogg.Channels];
        var count = ogg.ReadSamples(samples, 0, samples.Length);
        var data = Array.ConvertAll(samples, sample => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue));

        uint buffer, source;
        OpenAl.alGenBuffers(1, &buffer);
        fixed (short* first = data)
            OpenAl.alBufferData(buffer, OpenAl.MONO_16, first, count * sizeof(short), ogg.SampleRate);

        OpenAl.alGenSources(1, &source);
        OpenAl.alSourcei(source, OpenAl.BUFFER, (int)buffer);
        OpenAl.alSource3f(source, OpenAl.POSITION, position.X, position.Y, -position.Z);
        OpenAl.alSourcePlay(source);
    }

    /// <summary>The next samples, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        fixed (float* first = into)
            OpenAl.alcRenderSamplesSOFT(_device, first, into.Length / 2);
    }

    public void Dispose()
    {
        OpenAl.alcMakeContextCurrent(0);
        OpenAl.alcDestroyContext(_context);
        OpenAl.alcCloseDevice(_device);
    }
}
