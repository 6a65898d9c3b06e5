using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>What a run wants of the mouse's pointer while the window hasn't captured it anyway.</summary>
public sealed class Cursor
{
    (bool IsHidden, bool IsLocked) _wanted, _shown;

    static Cursor Own => Run.Get<Cursor>();

    public static bool IsHidden { get => Own._wanted.IsHidden; set => Own._wanted.IsHidden = value; }

    /// <summary>It can't leave the window.</summary>
    public static bool IsLocked { get => Own._wanted.IsLocked; set => Own._wanted.IsLocked = value; }

    internal static unsafe void ShowIn(SDL_Window* window)
    {
        var cursor = Own;
        if (cursor._wanted == cursor._shown)
            return;

        cursor._shown = cursor._wanted;
        SDL_SetWindowMouseGrab(window, IsLocked);
        if (IsHidden)
            SDL_HideCursor();
        else
            SDL_ShowCursor();
    }
}
