using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window with its OpenGL context and input events. A hidden window also works on a machine without a display.</summary>
public sealed unsafe class Window : IDisposable
{
    const ulong MIN_CLICK_GAP = 20_000_000; // nanoseconds

    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly PosixSignalRegistration[] _quitSignals;
    readonly WindowPlacement _placement;
    readonly bool _isHidden;
    bool _isShown,
        _isMouseCaptured,
        _isFullScreen;
    ulong _lastClickTime,
        _presentTime;
    SDL_MouseButtonFlags _missedReleases;
    volatile bool _isClosed;
    Overlay? _overlay;

    /// <param name="width">On a screen of usual density; more on a dense one, and the player's own choice after the first visit.</param>
    /// <param name="isHidden">It is never shown, and as large as asked. Otherwise the first <see cref="PollEvents"/> shows it.</param>
    public Window(string title, int width, int height, bool isHidden)
    {
        _isHidden = isHidden;
        if (isHidden && !HasDisplay())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");

        // The click that gives the window the focus counts: otherwise it takes two to begin, or to resume.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new DisplayException($"No display can be opened: {SDL_GetError()}");

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 4);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        var flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN
            | (isHidden ? 0 : SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        _window = SDL_CreateWindow(title, width, height, flags);
        _context = _window is null ? null : SDL_GL_CreateContext(_window);
        if (_context is null)
            throw new DisplayException($"This game needs OpenGL 4.1: {SDL_GetError()}");

        _placement = new WindowPlacement(_window);
        // The driver stays loaded until the process ends: every thread that has drawn calls into it once more when it exits.
        SDL_GL_LoadLibrary((byte*)null);
        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        // In a smaller window the menu can't be read.
        SDL_SetWindowMinimumSize(_window, isHidden ? 320 : 480, isHidden ? 180 : 270);
        SDL_GL_SetSwapInterval(isHidden ? 0 : 1);

        // Shut down normally on logout, on Ctrl+C or with the terminal, so that no progress is lost.
        _quitSignals =
        [
            .. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(kind =>
                PosixSignalRegistration.Create(kind, HandleQuitSignal)
            ),
        ];
    }

    public GL Gl { get; }

    /// <summary>What draws, for the log.</summary>
    public string Graphics =>
        $"{Gl.GetStringS(StringName.Renderer)}, {Gl.GetStringS(StringName.Vendor)}, OpenGL {Gl.GetStringS(StringName.Version)}, {SDL_GetCurrentVideoDriver()}";

    /// <summary>Receives the window's events and feeds its overlay. A test passes the input that it plays with.</summary>
    public DesktopInput Input { get; init; } = new();

    /// <summary>Where the menu's settings are remembered. Null keeps the defaults.</summary>
    public string? SettingsFolder { get; init; }

    /// <summary>A hidden window needs no click to begin.</summary>
    public HeadsetMenu Menu => field ??= new HeadsetMenu(Input, SettingsFolder, _isHidden ? MenuState.Playing : MenuState.Welcome);

    /// <summary>The framebuffer size in pixels, which on a high-DPI display is larger than the window size.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width,
                height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>The process received a quit signal. The close button works like the menu's: see <see cref="Application.IsQuitting"/>.</summary>
    public bool IsClosed => _isClosed;

    /// <summary>The menu is open, or the player does something else.</summary>
    public bool IsPaused => !Input.HasFocus || !Input.IsVisible;

    /// <summary>What the last <see cref="PollEvents"/> has found.</summary>
    internal WindowEvents Events { get; private set; }

    /// <summary>Spares the battery while the game is paused: waits for the next event, or a moment at most.</summary>
    /// <param name="isResting">Nothing changes, so the moment may be longer. The game's ticks go on more slowly then.</param>
    public static void WaitForEvent(bool isResting)
    {
        const int MAX_WAIT = 40, // milliseconds
            MAX_REST = 250;
        SDL_WaitEventTimeout(null, isResting ? MAX_REST : MAX_WAIT);
    }

    public void PollEvents()
    {
        Events = WindowEvents.None;
        FindMissedReleases();
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
        {
            Events |= sdlEvent.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION ? WindowEvents.MouseMotion : WindowEvents.Other;
            HandleEvent(sdlEvent);
        }

        Menu.Update();
        if (!_isHidden)
            FollowMenu();
    }

    /// <param name="interpolation">The fraction of a tick that has elapsed since the last one, 0 to 1.</param>
    /// <param name="isScreenshot">The frame will be saved, so quality matters more than speed.</param>
    public void Draw(float interpolation = 1, bool isScreenshot = false)
    {
        var (width, height) = Size;
        Screen.Size = new Vector2(width, height);
        Cursor.ApplyTo(_window);
        Run.Get<RenderSystem>().Draw(Gl, width, height, interpolation, isScreenshot);
    }

    /// <summary>Draws the last picture of the scene again, without rendering it. The window must still have its size.</summary>
    public void DrawLastScene() => Run.Get<RenderSystem>().DrawLastFrame();

    /// <summary>Draws the desktop aids over the frame: crosshair, line of keys, captions and rumble, or else the headset's menu.</summary>
    public void DrawOverlay() => (_overlay ??= new Overlay(Gl, Menu, Input)).Draw(new Vector2(Size.Width, Size.Height));

    /// <summary>Draws the current state of the run and saves it as a PNG file.</summary>
    /// <param name="withOverlay">Includes what <see cref="DrawOverlay"/> draws.</param>
    public void SaveScreenshot(string path, bool withOverlay = false)
    {
        // Another window may have been opened since the last one.
        SDL_GL_MakeCurrent(_window, _context);
        // A caption fades the bubble that it repeats, so the scene is drawn after a first round of the overlay.
        if (withOverlay)
            DrawOverlay();

        Draw(isScreenshot: true);
        if (withOverlay)
            DrawOverlay();

        RenderSystem.SaveScreenshot(Gl, Size.Width, Size.Height, path);
    }

    /// <summary>Shows what has been drawn, and returns when the monitor is about to be ready for more.</summary>
    public void Present()
    {
        SDL_GL_SwapWindow(_window);
        if (!_isHidden)
            LimitFrameRate();
    }

    public void Dispose()
    {
        foreach (var registration in _quitSignals)
            registration.Dispose();

        if (_isShown)
            Menu.RememberWindowSize(_placement.NormalSize);

        _overlay?.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
    }

    /// <summary>Waits where the driver doesn't, as without a graphics card: more pictures than the monitor shows are wasted.</summary>
    void LimitFrameRate()
    {
        const float USUAL_RATE = 60; // hertz, for monitors that don't tell
        // Where the driver does wait, this mustn't make it miss the monitor's next refresh.
        const float SHARE_OF_PERIOD = 0.9f;
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        var rate = mode is null || mode->refresh_rate <= 0 ? USUAL_RATE : mode->refresh_rate;
        var due = _presentTime + (ulong)(SHARE_OF_PERIOD / rate * SDL_NS_PER_SECOND);
        var now = SDL_GetTicksNS();
        if (now < due)
            SDL_DelayNS(due - now);

        _presentTime = Math.Max(now, due);
    }

    void SetIcon()
    {
        try
        {
            var icon = Bitmap.Load(AssetFiles.PathOf("pictures/start/icon.png"));
            fixed (byte* pixels = icon.Pixels)
            {
                var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, 4 * icon.Width);
                SDL_SetWindowIcon(_window, surface);
                SDL_DestroySurface(surface);
            }
        }
        catch (AssetException exception)
        {
            Log.Warning($"The window has no icon: {exception.Message}");
        }
    }

    static bool HasDisplay() =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is not null
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    void HandleQuitSignal(PosixSignalContext signal)
    {
        // A second Ctrl+C kills the process, in case the game hangs.
        signal.Cancel = !_isClosed || signal.Signal != PosixSignal.SIGINT;
        _isClosed = true;
    }

    /// <summary>Captures the mouse and keeps the screen on while the game is played, and fills the screen as the settings say.</summary>
    void FollowMenu()
    {
        if (IsPaused)
            SDL_EnableScreenSaver();
        else
            SDL_DisableScreenSaver();

        if (_isMouseCaptured != (Menu.State == MenuState.Playing))
        {
            _isMouseCaptured = !_isMouseCaptured;
            if (_isMouseCaptured)
                PlacePointer();

            SDL_SetWindowRelativeMouseMode(_window, _isMouseCaptured);
            if (!_isMouseCaptured)
                PlacePointer();
        }

        if (!_isShown)
        {
            _isShown = true;
            SetIcon();
            _placement.Show((Menu.Settings.windowWidth, Menu.Settings.windowHeight));
        }

        if (_isFullScreen != Menu.Settings.isFullScreen)
        {
            _isFullScreen = !_isFullScreen;
            SDL_SetWindowFullscreen(_window, _isFullScreen);
        }
    }

    /// <summary>
    /// Puts the pointer on the menu's first button, which resumes. Captured outside the window, it would give the next click to another program.
    /// Shown wherever the mouse has gone during play, it might be on the button that quits.
    /// </summary>
    void PlacePointer()
    {
        var (corner, scale) = MenuView.Place(new Vector2(Size.Width, Size.Height));
        var button = Menu.Controls[0].Area;
        var point = (corner + scale * new Vector2(button.MidX, button.MidY)) / SDL_GetWindowPixelDensity(_window);
        SDL_WarpMouseInWindow(_window, point.X, point.Y);
        // SDL learns of the new place from an event, and only then captures the pointer there.
        SDL_PumpEvents();
    }

    void HandleEvent(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Menu.CloseWindow();
                if (!Application.IsQuitting)
                    BringToFront();

                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Menu.SetWindowFocus(sdlEvent.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                // The desktop has its own ways to fill the screen.
                _isFullScreen = sdlEvent.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN;
                Menu.SetFullScreen(_isFullScreen);
                if (!_isFullScreen)
                    _placement.KeepInView();

                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                _placement.OnResized();
                break;
            case SDL_EventType.SDL_EVENT_KEYMAP_CHANGED:
                // It has the names of the keys painted into it.
                _overlay?.Dispose();
                _overlay = null;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                Input.IsVisible = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Input.IsVisible = true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !sdlEvent.key.repeat:
                HandleKeyDown(sdlEvent.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyMap.ActionOf(sdlEvent.key.scancode) is { } action:
                Input.Release(action);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsRepeatedClick(sdlEvent.button):
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when (_missedReleases & SDL_BUTTON(sdlEvent.button.Button)) != 0:
                _missedReleases &= ~SDL_BUTTON(sdlEvent.button.Button);
                var press = sdlEvent;
                press.type = (uint)SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN;
                PassMouse(press);
                PassMouse(sdlEvent);
                break;
            default:
                PassMouse(sdlEvent);
                break;
        }
    }

    /// <summary>
    /// A button that is let go over another window still counts as held, and its next press is dropped: of that click, only the release
    /// will arrive.
    /// </summary>
    void FindMissedReleases()
    {
        if (SDL_GetMouseState(null, null) == 0 || SDL_GetKeyboardFocus() == _window)
            return;

        // In this order: a release that has only yet to be told isn't missed.
        var held = SDL_GetGlobalMouseState(null, null);
        SDL_PumpEvents();
        _missedReleases |= SDL_GetMouseState(null, null) & ~held;
    }

    void PassMouse(in SDL_Event sdlEvent)
    {
        if (Menu.State == MenuState.Playing)
            PassMouseToGame(sdlEvent);
        // Before the pointer is shown, no click can have been aimed at the menu.
        else if (!_isMouseCaptured)
            PassMouseToMenu(sdlEvent);
    }

    void BringToFront()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(_window);

        SDL_RaiseWindow(_window);
    }

    /// <summary>Some window managers deliver a very short click twice, which would flip a switch and flip it back.</summary>
    bool IsRepeatedClick(in SDL_MouseButtonEvent click)
    {
        var gap = click.timestamp - _lastClickTime;
        _lastClickTime = click.timestamp;
        return click.clicks > 1 && gap < MIN_CLICK_GAP;
    }

    void PassMouseToGame(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when KeyMap.ActionOf(sdlEvent.button.Button) is { } action:
                Input.Press(action);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when KeyMap.ActionOf(sdlEvent.button.Button) is { } action:
                Input.Release(action);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when _isMouseCaptured:
                Input.MoveMouse(sdlEvent.motion.xrel, sdlEvent.motion.yrel);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.ScrollWheel(sdlEvent.wheel.y);
                break;
        }
    }

    void PassMouseToMenu(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                Menu.PressPointer(ToPanel(sdlEvent.button.x, sdlEvent.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                Menu.ReleasePointer(ToPanel(sdlEvent.button.x, sdlEvent.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Menu.MovePointer(ToPanel(sdlEvent.motion.x, sdlEvent.motion.y));
                break;
        }
    }

    void PassKeyToMenu(SDL_Scancode key)
    {
        switch (key)
        {
            case SDL_Scancode.SDL_SCANCODE_UP or SDL_Scancode.SDL_SCANCODE_DOWN:
                Menu.MoveSelection(key == SDL_Scancode.SDL_SCANCODE_UP ? -1 : 1);
                break;
            case SDL_Scancode.SDL_SCANCODE_LEFT or SDL_Scancode.SDL_SCANCODE_RIGHT:
                Menu.StepSelected(key == SDL_Scancode.SDL_SCANCODE_LEFT ? -1 : 1);
                break;
            case SDL_Scancode.SDL_SCANCODE_RETURN or SDL_Scancode.SDL_SCANCODE_KP_ENTER:
                Menu.ClickSelected();
                break;
        }
    }

    /// <summary>Converts window coordinates, which on a high-DPI display aren't pixels, to the menu's layout units.</summary>
    Vector2 ToPanel(float x, float y)
    {
        var (corner, scale) = MenuView.Place(new Vector2(Size.Width, Size.Height));
        return (new Vector2(x, y) * SDL_GetWindowPixelDensity(_window) - corner) / scale;
    }

    void HandleKeyDown(in SDL_KeyboardEvent key)
    {
        var isFullScreenKey =
            key.scancode == KeyMap.FULL_SCREEN
            || (key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

        if (isFullScreenKey)
            Menu.SetFullScreen(!Menu.Settings.isFullScreen);
        else if (key.scancode == KeyMap.HELP)
            Menu.ToggleKeyHints();
        else if (key.scancode == KeyMap.MENU)
            Menu.Toggle();
        else if (Menu.State == MenuState.Open)
            PassKeyToMenu(key.scancode);
        else if (Menu.State == MenuState.Playing && KeyMap.ActionOf(key.scancode) is { } action)
            Input.Press(action);
    }
}

[Flags]
internal enum WindowEvents
{
    None = 0,
    MouseMotion = 1,
    Other = 2,
}

/// <summary>No window or OpenGL context could be created. The message is one sentence for the user.</summary>
public sealed class DisplayException(string message) : Exception(message);
