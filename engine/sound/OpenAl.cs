using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The part of the mixer's native interface that the game uses.</summary>
static unsafe partial class OpenAl
{
    const string LIBRARY = "openal";

    public const int FREQUENCY = 0x1007, FORMAT_CHANNELS = 0x1990, FORMAT_TYPE = 0x1991, STEREO = 0x1501, FLOAT = 0x1406;
    public const int MONO_16 = 0x1101, BUFFER = 0x1009, POSITION = 0x1004, ORIENTATION = 0x100F;

    [LibraryImport(LIBRARY)] public static partial nint alcLoopbackOpenDeviceSOFT(byte* name);
    [LibraryImport(LIBRARY)] public static partial nint alcCreateContext(nint device, int* attributes);
    [LibraryImport(LIBRARY)] public static partial byte alcMakeContextCurrent(nint context);
    [LibraryImport(LIBRARY)] public static partial void alcRenderSamplesSOFT(nint device, float* samples, int count);
    [LibraryImport(LIBRARY)] public static partial void alcDestroyContext(nint context);
    [LibraryImport(LIBRARY)] public static partial byte alcCloseDevice(nint device);
    [LibraryImport(LIBRARY)] public static partial void alGenBuffers(int count, uint* names);
    [LibraryImport(LIBRARY)] public static partial void alBufferData(uint buffer, int format, void* data, int size, int frequency);
    [LibraryImport(LIBRARY)] public static partial void alGenSources(int count, uint* names);
    [LibraryImport(LIBRARY)] public static partial void alSourcei(uint source, int parameter, int value);
    [LibraryImport(LIBRARY)] public static partial void alSource3f(uint source, int parameter, float x, float y, float z);
    [LibraryImport(LIBRARY)] public static partial void alSourcePlay(uint source);
}
