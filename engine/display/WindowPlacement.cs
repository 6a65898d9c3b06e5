using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Where the window stands on the desktop, and how large it is while it doesn't fill the screen. Sizes are the desktop's, not pixels.
/// </summary>
internal sealed unsafe class WindowPlacement(SDL_Window* window)
{
    const float MIN_SHARE_IN_VIEW = 0.5f;

    /// <summary>The window's size when it last was neither maximised nor in full screen.</summary>
    public (int Width, int Height) NormalSize { get; private set; }

    /// <summary>Shows the window in the middle of its screen, for the first time.</summary>
    /// <param name="remembered">The size that it had when the game was last closed. (0, 0) if that isn't known.</param>
    public void Show((int Width, int Height) remembered)
    {
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        // What is drawn grows with the window, so this makes it as large as other programs are on a dense screen.
        var scale = Math.Max(1, SDL_GetDisplayContentScale(SDL_GetDisplayForWindow(window)));
        var size = remembered is { Width: > 0, Height: > 0 }
            ? new Vector2(remembered.Width, remembered.Height)
            : scale * new Vector2(width, height);
        Fit(size);
        SDL_ShowWindow(window);
        // Only now does it have a title bar, for which there may be no room.
        SDL_SyncWindow(window);
        Fit(size);
    }

    public void OnResized()
    {
        if (
            (
                SDL_GetWindowFlags(window)
                & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)
            ) != 0
        )
            return;

        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        NormalSize = (width, height);
    }

    /// <summary>Fetches the window back if most of it is out of view, as after a screen was unplugged.</summary>
    public void KeepInView()
    {
        int x,
            y,
            width,
            height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        var (place, room) = (
            new SDL_Rect
            {
                x = x,
                y = y,
                w = width,
                h = height,
            },
            Room()
        );
        SDL_Rect seen;
        if (!SDL_GetRectIntersection(&place, &room, &seen) || seen.w * (float)seen.h < MIN_SHARE_IN_VIEW * width * height)
            Fit(new Vector2(width, height));
    }

    /// <summary>Puts the window into the middle of its screen, and makes it smaller if it is too large for that.</summary>
    void Fit(Vector2 size)
    {
        var room = Room();
        // A screen that is being unplugged tells no size.
        if (room is not { w: > 0, h: > 0 })
            return;

        size *= Math.Min(1, Math.Min(room.w / size.X, room.h / size.Y));
        NormalSize = ((int)size.X, (int)size.Y);
        SDL_SetWindowSize(window, NormalSize.Width, NormalSize.Height);
        SDL_SetWindowPosition(window, room.x + (room.w - NormalSize.Width) / 2, room.y + (room.h - NormalSize.Height) / 2);
    }

    /// <summary>The window's screen without the desktop's panels, and without what the title bar and the other borders take.</summary>
    SDL_Rect Room()
    {
        SDL_Rect room;
        SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room);
        int top,
            left,
            bottom,
            right;
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        return new SDL_Rect
        {
            x = room.x + left,
            y = room.y + top,
            w = room.w - left - right,
            h = room.h - top - bottom,
        };
    }
}
