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
    readonly PosixSignalRegistration[] _farewells;
    bool _isCaptured, _wasCaptured;
    bool _showsHelp = true;
    volatile bool _isClosed;
    Overlay? _overlay;
    RumbleMarks? _rumble;
    AimPoint? _aim;
    PauseSign? _pause;
    HelpLine? _help;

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
        _farewells = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT }.Select(kind => PosixSignalRegistration.Create(kind, TakeLeave))];
    }

    public GL Gl { get; }

    public Desk Desk { get; } = new();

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
    public bool IsCaptured
    {
        get => _isCaptured;
        private set
        {
            _isCaptured = value;
            SDL_SetWindowRelativeMouseMode(_window, value);
        }
    }

    /// <summary>Takes in what has happened since the last time.</summary>
    public void Poll()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
            Take(happened);
    }

    /// <param name="share">How much of the time from the last tick to the next has passed.</param>
    /// <param name="isStill">To be kept, so it may take its time.</param>
    public void Draw(float share = 1, bool isStill = false)
    {
        var (width, height) = Size;
        Screen.Size = new Vector2(width, height);
        Cursor.ShowIn(_window);
        Run.Get<Drawing>().Draw(Gl, width, height, share, isStill);
    }

    /// <summary>Lays over it what a player without a headset needs: where his hands will go, what they feel, which keys matter now.</summary>
    public void DrawHints()
    {
        _overlay ??= new Overlay(Gl);
        _rumble ??= new RumbleMarks(_overlay);
        _pause ??= new PauseSign(_overlay);
        _aim ??= new AimPoint(_overlay);
        _help ??= new HelpLine(_overlay);
        var situation = IsCaptured ? Desk.Situation : Situation.Elsewhere;
        if (!Desk.IsAttended)
            _pause.Draw(Size.Width, Size.Height);

        _aim.Draw(situation, Size.Width, Size.Height);
        _rumble.Draw(Headset.Left, Size.Width, Size.Height);
        _rumble.Draw(Headset.Right, Size.Width, Size.Height);
        if (_showsHelp)
            _help.Draw(situation, Desk.Hand, Size.Width, Size.Height);
    }

    /// <summary>Draws the run's present state into a PNG file.</summary>
    public void Save(string path)
    {
        Draw(isStill: true);
        Drawing.Save(Gl, Size.Width, Size.Height, path);
    }

    public void Show() => SDL_GL_SwapWindow(_window);

    public void Dispose()
    {
        foreach (var farewell in _farewells)
            farewell.Dispose();

        _overlay?.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    static bool HasDisplay() =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is not null || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    void TakeLeave(PosixSignalContext signal)
    {
        // A second Ctrl+C ends a game that hangs.
        signal.Cancel = !_isClosed || signal.Signal == PosixSignal.SIGTERM;
        _isClosed = true;
    }

    void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                _isClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _wasCaptured = IsCaptured;
                Leave();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Desk.IsAttended = true;
                if (_wasCaptured)
                    IsCaptured = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                Desk.IsVisible = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Desk.IsVisible = true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !happened.key.repeat:
                Press(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyMap.ControlOf(happened.key.scancode) is { } control:
                Desk.Release(control);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when !IsCaptured:
                // The click that begins the game takes hold of nothing yet.
                Desk.IsAttended = IsCaptured = true;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when KeyMap.ControlOf(happened.button.Button) is { } control:
                Desk.Press(control);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when KeyMap.ControlOf(happened.button.Button) is { } control:
                Desk.Release(control);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when IsCaptured:
                Desk.MoveMouse(happened.motion.xrel, happened.motion.yrel);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when IsCaptured:
                Desk.TurnWheel(happened.wheel.y);
                break;
        }
    }

    void Press(in SDL_KeyboardEvent key)
    {
        var isFullScreenKey = key.scancode == KeyMap.FULL_SCREEN
            || (key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

        if (isFullScreenKey)
            SDL_SetWindowFullscreen(_window, (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
        else if (key.scancode == KeyMap.HELP)
            _showsHelp = !_showsHelp;
        else if (key.scancode == KeyMap.LEAVE)
            Leave();
        else if (KeyMap.ControlOf(key.scancode) is { } control)
            Desk.Press(control);
    }

    /// <summary>The player turns to his system: the game is told, and he has his mouse back.</summary>
    void Leave()
    {
        Desk.IsAttended = false;
        IsCaptured = false;
    }
}

/// <summary>The machine can't show the game; the message says why in one sentence.</summary>
public sealed class DisplayException(string message) : Exception(message);
