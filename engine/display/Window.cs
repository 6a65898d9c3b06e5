using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window with its OpenGL context and input events. A hidden window also works on a machine without a display.</summary>
public sealed unsafe class Window : IDisposable
{
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly PosixSignalRegistration[] _quitSignals;
    readonly bool _isHidden;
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
        _isHidden = isHidden;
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

        // Shut down normally on logout or Ctrl+C, so that no progress is lost.
        _quitSignals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT }.Select(kind => PosixSignalRegistration.Create(kind, HandleQuitSignal))];
    }

    public GL Gl { get; }

    /// <summary>Receives the window's events and feeds its overlay. A test passes the input that it plays with.</summary>
    public DesktopInput Input { get; init; } = new();

    /// <summary>The framebuffer size in pixels, which on a high-DPI display is larger than the window size.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>The window was closed, or the process received a quit signal.</summary>
    public bool IsClosed => _isClosed;

    /// <summary>The mouse is in relative mode and controls the game. A click in the window captures it; Escape releases it.</summary>
    public bool IsMouseCaptured
    {
        get => _isMouseCaptured;
        private set
        {
            _isMouseCaptured = value;
            SDL_SetWindowRelativeMouseMode(_window, value);
        }
    }

    public void PollEvents()
    {
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
            HandleEvent(sdlEvent);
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

    /// <summary>Draws the desktop aids over the frame: pause overlay, crosshair, rumble indicators and key hints.</summary>
    public void DrawOverlay()
    {
        _overlay ??= new Overlay(Gl);
        _rumbleIndicator ??= new RumbleIndicator(_overlay);
        _pauseOverlay ??= new PauseOverlay(_overlay);
        _crosshair ??= new Crosshair(_overlay);
        _keyHints ??= new KeyHintBar(_overlay);
        var context = IsMouseCaptured || _isHidden ? Input.HintContext : HintContext.Unfocused;
        if (!Input.HasFocus)
            _pauseOverlay.Draw(Size.Width, Size.Height);

        _crosshair.Draw(context, Size.Width, Size.Height);
        _rumbleIndicator.Draw(Headset.Left, Size.Width, Size.Height);
        _rumbleIndicator.Draw(Headset.Right, Size.Width, Size.Height);
        if (_showsKeyHints)
            _keyHints.Draw(context, Input.ActiveHand, Size.Width, Size.Height);
    }

    /// <summary>Draws the current state of the run and saves it as a PNG file.</summary>
    /// <param name="withOverlay">Includes what <see cref="DrawOverlay"/> draws.</param>
    public void SaveScreenshot(string path, bool withOverlay = false)
    {
        Draw(isScreenshot: true);
        if (withOverlay)
            DrawOverlay();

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
        // A second Ctrl+C kills the process, in case the game hangs.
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
                // The click that captures the mouse is not passed on as a grab.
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

    /// <summary>Tells the game that it has lost focus, and releases the mouse.</summary>
    void LoseFocus()
    {
        Input.HasFocus = false;
        IsMouseCaptured = false;
    }
}

/// <summary>No window or OpenGL context could be created. The message is one sentence for the user.</summary>
public sealed class DisplayException(string message) : Exception(message);
