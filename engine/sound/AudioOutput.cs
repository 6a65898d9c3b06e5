using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Streams the mixer's output to the audio device. The audio thread pulls the samples, so a late tick causes no dropout.
/// </summary>
internal sealed unsafe class AudioOutput : IDisposable
{
    // Small enough for low latency on impacts, large enough not to underrun on a busy machine.
    const string BUFFER_FRAMES = "512";

    readonly SDL_AudioStream* _stream;
    GCHandle _mixer;

    AudioOutput(SDL_AudioStream* stream, Mixer mixer)
    {
        _stream = stream;
        _mixer = GCHandle.Alloc(mixer);
        SDL_SetAudioStreamGetCallback(stream, &FillStream, GCHandle.ToIntPtr(_mixer));
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>No device is left, as when the sound server has ended. Only a new output finds the next one.</summary>
    public bool IsLost
    {
        get
        {
            int count;
            SDL_free(SDL_GetAudioPlaybackDevices(&count));
            return count == 0;
        }
    }

    /// <summary>Asks the mixer for nothing. That spares some percent of a processor.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            if (value == field)
                return;

            field = value;
            if (value)
                SDL_PauseAudioStreamDevice(_stream);
            else
                SDL_ResumeAudioStreamDevice(_stream);
        }
    }

    public float Volume
    {
        set => SDL_SetAudioStreamGain(_stream, value);
    }

    /// <summary>Returns null if there is no audio device.</summary>
    /// <param name="getMixer">Called only if there is one.</param>
    public static AudioOutput? Open(Func<Mixer> getMixer)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BUFFER_FRAMES);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;

        var format = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = 2,
            freq = Mixer.SAMPLE_RATE,
        };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream is not null)
            return new AudioOutput(stream, getMixer());

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    /// <summary>For the log, which players may pass on: headphones are often named after their owner.</summary>
    public override string ToString()
    {
        var device = SDL_GetAudioStreamDevice(_stream);
        SDL_AudioSpec format;
        int bufferFrames;
        SDL_GetAudioDeviceFormat(device, &format, &bufferFrames);
        var (name, owner) = (SDL_GetAudioDeviceName(device) ?? "", Environment.UserName);
        if (owner.Length > 0)
            name = name.Replace(owner, "…", StringComparison.OrdinalIgnoreCase);

        return $"{name}, {SDL_GetCurrentAudioDriver()}, {format.channels} channels of {format.freq} Hz, {bufferFrames} frames at a time";
    }

    public void Dispose()
    {
        // Closing the display may already have shut down all of SDL, including this stream.
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0)
        {
            SDL_DestroyAudioStream(_stream);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }

        _mixer.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void FillStream(nint mixer, SDL_AudioStream* stream, int bytesMissing, int bytesWanted)
    {
        const int CHUNK_FRAMES = 256;
        var samples = stackalloc float[CHUNK_FRAMES * 2];
        var framesLeft = bytesMissing / (2 * sizeof(float));
        while (framesLeft > 0)
        {
            var count = Math.Min(framesLeft, CHUNK_FRAMES);
            ((Mixer)GCHandle.FromIntPtr(mixer).Target!).Mix(samples, count);
            SDL_PutAudioStreamData(stream, (nint)samples, count * 2 * sizeof(float));
            framesLeft -= count;
        }
    }
}
