using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The libraries that aren't .NET. Each is a file of its own beside the program, and can get lost.</summary>
public static class NativeLibraries
{
    static unsafe (string Name, Action Call)[] All =>
        [
            ("SDL3", static () => SDL_GetVersion()),
            ("SkiaSharp", static () => new SKPaint().Dispose()),
            ("HarfBuzzSharp", static () => new HarfBuzzSharp.Buffer().Dispose()),
            ("openal", static () => OpenAl.alcGetIntegerv(0, OpenAl.FREQUENCY, 0, null)),
        ];

    /// <summary>The name of the first one that can't be used, or null. Later such a fault would end the game, or spoil all its texts.</summary>
    public static string? FindMissing() => Array.Find(All, static library => !CanCall(library.Call)).Name;

    static bool CanCall(Action call)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception exception)
            when ((exception.InnerException ?? exception) is DllNotFoundException or EntryPointNotFoundException or BadImageFormatException)
        {
            return false;
        }
    }
}
