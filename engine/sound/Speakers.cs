using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Brings what the mixer makes to the sound card, whose own thread fetches it: a tick that comes late holds up no sound.
/// </summary>
internal sealed unsafe class Speakers : IDisposable
{
    // Small enough that a knock is heard with the hit, large enough for a busy machine.
    const string SAMPLES_AT_ONCE = "512";

    readonly SDL_AudioStream* _stream;
    GCHandle _mixer;

    Speakers(SDL_AudioStream* stream, GCHandle mixer)
    {
        _stream = stream;
        _mixer = mixer;
    }

    /// <summary>Null on a machine without a sound card.</summary>
    public static Speakers? Open(Mixer mixer)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, SAMPLES_AT_ONCE);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;

        var handle = GCHandle.Alloc(mixer);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.RATE };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fetch, GCHandle.ToIntPtr(handle));
        if (stream is null)
        {
            handle.Free();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }

        SDL_ResumeAudioStreamDevice(stream);
        return new Speakers(stream, handle);
    }

    public void Dispose()
    {
        // Whoever closed the display may have ended all of SDL, this stream included.
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0)
        {
            SDL_DestroyAudioStream(_stream);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }

        _mixer.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fetch(nint mixer, SDL_AudioStream* stream, int bytesMissing, int bytesWanted)
    {
        const int CHUNK = 256;
        var samples = stackalloc float[CHUNK * 2];
        var left = bytesMissing / (2 * sizeof(float));
        while (left > 0)
        {
            var count = Math.Min(left, CHUNK);
            ((Mixer)GCHandle.FromIntPtr(mixer).Target!).Mix(samples, count);
            SDL_PutAudioStreamData(stream, (nint)samples, count * 2 * sizeof(float));
            left -= count;
        }
    }
}
