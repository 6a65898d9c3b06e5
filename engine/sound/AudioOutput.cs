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

    AudioOutput(SDL_AudioStream* stream, GCHandle mixer)
    {
        _stream = stream;
        _mixer = mixer;
    }

    /// <summary>Returns null if there is no audio device.</summary>
    public static AudioOutput? Open(Mixer mixer)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BUFFER_FRAMES);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;

        var handle = GCHandle.Alloc(mixer);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.SAMPLE_RATE };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &FillStream, GCHandle.ToIntPtr(handle));
        if (stream is null)
        {
            handle.Free();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }

        SDL_ResumeAudioStreamDevice(stream);
        return new AudioOutput(stream, handle);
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
