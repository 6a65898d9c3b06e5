using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window with its OpenGL context, and what the player does in it. Hidden, it serves machines without a display.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly PosixSignalRegistration[] _quitSignals;
    bool _isMouseCaptured, _wasMouseCaptured;
    bool _showsKeyHints = true;
    volatile bool _isClosed;
    Overlay? _overlay;
    RumbleIndicator? _rumbleIndicator;
    Crosshair? _crosshair;
    PauseOverlay? _pauseOverlay;
    KeyHintBar? _keyHints;

    public Window(string title, int width, int height, bool isHidden)
    {
        if (isHidden && !HasDisplay())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");

        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new DisplayException($"No display can be opened: {SDL_GetError()}");

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 4);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | (isHidden ? SDL_WindowFlags.SDL_WINDOW_HIDDEN : SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        _window = SDL_CreateWindow(title, width, height, flags);
        _context = _window is null ? null : SDL_GL_CreateContext(_window);
        if (_context is null)
            throw new DisplayException($"This game needs OpenGL 4.1: {SDL_GetError()}");

        Gl = GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        SDL_SetWindowMinimumSize(_window, 320, 180);
        SDL_GL_SetSwapInterval(isHidden ? 0 : 1);

        // Logging out, or Ctrl+C, must not cost the player what a normal goodbye would have kept.
        _quitSignals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT }.Select(kind => PosixSignalRegistration.Create(kind, HandleQuitSignal))];
    }

    public GL Gl { get; }

    public DesktopInput Input { get; } = new();

    /// <summary>In pixels, which on a fine display are more than the window's own points.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>The player wants to leave.</summary>
    public bool IsClosed => _isClosed;

    /// <summary>The mouse belongs to the game. A click into the window gives it away, escape takes it back.</summary>
    public bool IsMouseCaptured
    {
        get => _isMouseCaptured;
        private set
        {
            _isMouseCaptured = value;
            SDL_SetWindowRelativeMouseMode(_window, value);
        }
    }

    /// <summary>Takes in what has happened since the last time.</summary>
    public void PollEvents()
    {
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
            HandleEvent(sdlEvent);
    }

    /// <param name="interpolation">How much of the time from the last tick to the next has passed.</param>
    /// <param name="isScreenshot">To be kept, so it may take its time.</param>
    public void Draw(float interpolation = 1, bool isScreenshot = false)
    {
        var (width, height) = Size;
        Screen.Size = new Vector2(width, height);
        Cursor.ApplyTo(_window);
        Run.Get<RenderSystem>().Draw(Gl, width, height, interpolation, isScreenshot);
    }

    /// <summary>Lays over it what a player without a headset needs: where his hands will go, what they feel, which keys matter now.</summary>
    public void DrawOverlay()
    {
        _overlay ??= new Overlay(Gl);
        _rumbleIndicator ??= new RumbleIndicator(_overlay);
        _pauseOverlay ??= new PauseOverlay(_overlay);
        _crosshair ??= new Crosshair(_overlay);
        _keyHints ??= new KeyHintBar(_overlay);
        var context = IsMouseCaptured ? Input.HintContext : HintContext.Unfocused;
        if (!Input.HasFocus)
            _pauseOverlay.Draw(Size.Width, Size.Height);

        _crosshair.Draw(context, Size.Width, Size.Height);
        _rumbleIndicator.Draw(Headset.Left, Size.Width, Size.Height);
        _rumbleIndicator.Draw(Headset.Right, Size.Width, Size.Height);
        if (_showsKeyHints)
            _keyHints.Draw(context, Input.ActiveHand, Size.Width, Size.Height);
    }

    /// <summary>Draws the run's present state into a PNG file.</summary>
    public void SaveScreenshot(string path)
    {
        Draw(isScreenshot: true);
        RenderSystem.SaveScreenshot(Gl, Size.Width, Size.Height, path);
    }

    public void Present() => SDL_GL_SwapWindow(_window);

    public void Dispose()
    {
        foreach (var registration in _quitSignals)
            registration.Dispose();

        _overlay?.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    static bool HasDisplay() =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is not null || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    void HandleQuitSignal(PosixSignalContext signal)
    {
        // A second Ctrl+C ends a game that hangs.
        signal.Cancel = !_isClosed || signal.Signal == PosixSignal.SIGTERM;
        _isClosed = true;
    }

    void HandleEvent(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                _isClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _wasMouseCaptured = IsMouseCaptured;
                LoseFocus();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Input.HasFocus = true;
                if (_wasMouseCaptured)
                    IsMouseCaptured = true;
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
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when !IsMouseCaptured:
                // The click that begins the game takes hold of nothing yet.
                Input.HasFocus = IsMouseCaptured = true;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when KeyMap.ActionOf(sdlEvent.button.Button) is { } action:
                Input.Press(action);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when KeyMap.ActionOf(sdlEvent.button.Button) is { } action:
                Input.Release(action);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when IsMouseCaptured:
                Input.MoveMouse(sdlEvent.motion.xrel, sdlEvent.motion.yrel);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when IsMouseCaptured:
                Input.ScrollWheel(sdlEvent.wheel.y);
                break;
        }
    }

    void HandleKeyDown(in SDL_KeyboardEvent key)
    {
        var isFullScreenKey = key.scancode == KeyMap.FULL_SCREEN
            || (key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

        if (isFullScreenKey)
            SDL_SetWindowFullscreen(_window, (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
        else if (key.scancode == KeyMap.HELP)
            _showsKeyHints = !_showsKeyHints;
        else if (key.scancode == KeyMap.RELEASE_MOUSE)
            LoseFocus();
        else if (KeyMap.ActionOf(key.scancode) is { } action)
            Input.Press(action);
    }

    /// <summary>The player turns to his system: the game is told, and he has his mouse back.</summary>
    void LoseFocus()
    {
        Input.HasFocus = false;
        IsMouseCaptured = false;
    }
}

/// <summary>The machine can't show the game; the message says why in one sentence.</summary>
public sealed class DisplayException(string message) : Exception(message);
