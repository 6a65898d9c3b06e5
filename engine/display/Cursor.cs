using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Visibility and confinement of the mouse cursor. Only matters while the window hasn't captured the mouse.</summary>
public sealed class Cursor
{
    (bool IsHidden, bool IsLocked) _requested,
        _applied;

    static Cursor Instance => Run.Get<Cursor>();

    public static bool IsHidden
    {
        get => Instance._requested.IsHidden;
        set => Instance._requested.IsHidden = value;
    }

    /// <summary>Confines the cursor to the window.</summary>
    public static bool IsLocked
    {
        get => Instance._requested.IsLocked;
        set => Instance._requested.IsLocked = value;
    }

    internal static unsafe void ApplyTo(SDL_Window* window)
    {
        var cursor = Instance;
        if (cursor._requested == cursor._applied)
            return;

        cursor._applied = cursor._requested;
        SDL_SetWindowMouseGrab(window, IsLocked);
        if (IsHidden)
            SDL_HideCursor();
        else
            SDL_ShowCursor();
    }
}
