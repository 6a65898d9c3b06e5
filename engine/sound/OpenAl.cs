/*
 * Declares the native calls that render audio into memory, not to a device. A caller opens a
 * loopback device, creates a context on it, makes that context current for its thread, sets up
 * sources, buffers and filters, then pulls mixed samples. The al functions act on the calling
 * thread's current context, whereas most alc functions take a device or context handle. Each
 * method's name is its native entry point, so renaming one breaks its binding.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Bindings for the OpenAL functions and constants that the mixer uses.</summary>
internal static unsafe partial class OpenAl
{
    const string LIBRARY = "openal";

    public const int TRUE = 1,
        STEREO = 0x1501,
        FLOAT = 0x1406;
    /// <summary>
    /// Context attributes and device queries. FREQUENCY has the same value as LOOPING below, which
    /// is a source parameter, so only the function called tells them apart.
    /// </summary>
    public const int FREQUENCY = 0x1007,
        FORMAT_CHANNELS = 0x1990,
        FORMAT_TYPE = 0x1991,
        HRTF = 0x1992,
        OUTPUT_LIMITER = 0x199A;
    public const int HRTF_COUNT = 0x1994,
        HRTF_NAME = 0x1995,
        HRTF_ID = 0x1996;
    public const int MONO_16 = 0x1101,
        STEREO_16 = 0x1103;
    public const int PITCH = 0x1003,
        POSITION = 0x1004,
        LOOPING = 0x1007,
        BUFFER = 0x1009,
        GAIN = 0x100A,
        ORIENTATION = 0x100F;
    public const int SOURCE_STATE = 0x1010,
        PLAYING = 0x1012,
        STOPPED = 0x1014,
        SAMPLE_OFFSET = 0x1025;
    public const int SOURCE_RELATIVE = 0x202,
        SOURCE_RADIUS = 0x1031,
        DIRECT_CHANNELS = 0x1033,
        REMIX_UNMATCHED = 2;
    public const int NO_DISTANCE_MODEL = 0;
    public const int DIRECT_FILTER = 0x20005,
        FILTER_TYPE = 0x8001,
        LOW_PASS = 1,
        LOW_PASS_GAIN_HIGH = 2;

    [LibraryImport(LIBRARY)]
    public static partial nint alcLoopbackOpenDeviceSOFT(byte* name);

    [LibraryImport(LIBRARY)]
    public static partial void alcGetIntegerv(nint device, int parameter, int size, int* values);

    [LibraryImport(LIBRARY)]
    public static partial byte* alcGetStringiSOFT(nint device, int parameter, int index);

    /// <summary>
    /// The attributes are key and value pairs ended by a single 0, such as FREQUENCY, 48000, 0.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial nint alcCreateContext(nint device, int* attributes);

    [LibraryImport(LIBRARY)]
    public static partial byte alcSetThreadContext(nint context);

    /// <summary>
    /// The count is in frames, not floats: with STEREO and FLOAT, 480 frames fill 960 floats.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial void alcRenderSamplesSOFT(nint device, float* samples, int count);

    [LibraryImport(LIBRARY)]
    public static partial void alcDestroyContext(nint context);

    [LibraryImport(LIBRARY)]
    public static partial byte alcCloseDevice(nint device);

    /// <summary>
    /// Holds back source and listener changes until alProcessUpdatesSOFT, so that they take effect
    /// together.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial void alDeferUpdatesSOFT();

    [LibraryImport(LIBRARY)]
    public static partial void alProcessUpdatesSOFT();

    [LibraryImport(LIBRARY)]
    public static partial void alDistanceModel(int model);

    [LibraryImport(LIBRARY)]
    public static partial void alListenerf(int parameter, float value);

    [LibraryImport(LIBRARY)]
    public static partial void alListener3f(int parameter, float x, float y, float z);

    /// <summary>
    /// For ORIENTATION, reads six floats: the forward vector, then the up vector.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial void alListenerfv(int parameter, float* values);

    [LibraryImport(LIBRARY)]
    public static partial void alGenBuffers(int count, uint* names);

    [LibraryImport(LIBRARY)]
    public static partial void alDeleteBuffers(int count, uint* names);

    /// <summary>
    /// The size is in bytes: 100 frames of STEREO_16 take 400.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial void alBufferData(uint buffer, int format, void* data, int size, int frequency);

    [LibraryImport(LIBRARY)]
    public static partial void alGenSources(int count, uint* names);

    [LibraryImport(LIBRARY)]
    public static partial void alSourceQueueBuffers(uint source, int count, uint* buffers);

    /// <summary>
    /// Setting DIRECT_FILTER copies the filter's current parameters, so a later filter change is
    /// heard only after setting it again.
    /// </summary>
    [LibraryImport(LIBRARY)]
    public static partial void alSourcei(uint source, int parameter, int value);

    [LibraryImport(LIBRARY)]
    public static partial void alSourcef(uint source, int parameter, float value);

    [LibraryImport(LIBRARY)]
    public static partial void alSource3f(uint source, int parameter, float x, float y, float z);

    [LibraryImport(LIBRARY)]
    public static partial void alGetSourcei(uint source, int parameter, int* value);

    [LibraryImport(LIBRARY)]
    public static partial void alSourcePlay(uint source);

    [LibraryImport(LIBRARY)]
    public static partial void alSourcePause(uint source);

    [LibraryImport(LIBRARY)]
    public static partial void alSourceStop(uint source);

    [LibraryImport(LIBRARY)]
    public static partial void alGenFilters(int count, uint* names);

    [LibraryImport(LIBRARY)]
    public static partial void alFilteri(uint filter, int parameter, int value);

    [LibraryImport(LIBRARY)]
    public static partial void alFilterf(uint filter, int parameter, float value);
}
