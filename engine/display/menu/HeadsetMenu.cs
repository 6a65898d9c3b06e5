using SkiaSharp;

namespace Engine;

public enum MenuState
{
    /// <summary>The game runs, and waits for the first click to take the mouse.</summary>
    Welcome,

    Playing,

    /// <summary>The menu has the focus, so the game pauses.</summary>
    Open,
}

/// <summary>
/// The headset's system menu: its state, its controls and what they do. The window feeds it events; <see cref="MenuView"/> draws it.
/// </summary>
public sealed class HeadsetMenu
{
    // The game takes a few ticks to wake from its pause, and ignores buttons that were down before.
    const int OPTIONS_DELAY_TICKS = 8;

    readonly DesktopInput _input;
    readonly string? _settingsFolder;
    long? _optionsTick;
    bool _isQuitUnconfirmed;

    /// <param name="settingsFolder">Where the settings are remembered. Null keeps the defaults and remembers nothing.</param>
    public HeadsetMenu(DesktopInput input, string? settingsFolder, MenuState state = MenuState.Welcome)
    {
        _input = input;
        _settingsFolder = settingsFolder;
        State = state;
        var settings = Settings = settingsFolder is null ? new() : HeadsetSettings.Load(settingsFolder);
        Controls =
        [
            new MenuButton("Headset_Resume", Row(26, 58), Resume) { Face = OverlayColors.Orange, Print = OverlayColors.Cream },
            new MenuButton("Headset_Options", Row(90, 46), OpenOptions) { IsAvailable = static () => Application.HasOptions() },
            new MenuSlider(
                "Headset_Volume",
                Row(146, 56),
                HeadsetSettings.Volumes,
                () => settings.volume,
                volume => settings.volume = volume
            )
            {
                Format = "P0",
            },
            new MenuSlider(
                "Headset_MouseSpeed",
                Row(206, 56),
                HeadsetSettings.MouseSpeeds,
                () => settings.mouseSpeed,
                speed => settings.mouseSpeed = speed
            )
            {
                Format = "×0.0",
            },
            new MenuSwitch("Headset_InvertMouse", Row(268, 38), () => settings.isMouseInverted, () => settings.isMouseInverted ^= true),
            new MenuSlider(
                "Headset_FieldOfView",
                Row(310, 56),
                HeadsetSettings.FieldsOfView,
                () => settings.fieldOfView,
                degrees => settings.fieldOfView = degrees
            )
            {
                Format = "0°",
            },
            new MenuSwitch("Headset_FullScreen", Row(372, 38), () => settings.isFullScreen, () => settings.isFullScreen ^= true),
            new MenuButton("Headset_Quit", Row(424, 50), Quit)
            {
                Face = OverlayColors.Rose,
                Question = () => _isQuitUnconfirmed ? "Headset_QuitUnsaved" : null,
            },
        ];

        static SKRect Row(float top, float height) => SKRect.Create(32, top, 300, height);
    }

    /// <summary>The panel's size in layout units.</summary>
    public static Vector2 PanelSize => new(920, 500);

    public MenuState State { get; private set; }

    public HeadsetSettings Settings { get; }

    public MenuControl[] Controls { get; }

    public MenuControl? Hovered { get; private set; }

    public MenuControl? Pressed { get; private set; }

    /// <summary>Applies the settings, and presses the controller's menu button when that is due. Call before each frame's ticks.</summary>
    public void Update()
    {
        _input.LookScale = Settings.mouseSpeed * new Vector2(1, Settings.isMouseInverted ? -1 : 1);
        Screen.FieldOfView = Settings.fieldOfView;
        Sound.OutputVolume = Settings.volume;
        if (_optionsTick is not { } due || Time.Tick < due)
            return;

        _optionsTick = null;
        _input.Press(DesktopAction.Menu);
        _input.Release(DesktopAction.Menu);
    }

    public void Toggle()
    {
        if (State == MenuState.Open)
            Resume();
        else
            Open();
    }

    /// <summary>A player who has begun comes back to the open menu, not into the running game.</summary>
    public void SetWindowFocus(bool hasFocus)
    {
        if (State == MenuState.Welcome)
            _input.HasFocus = hasFocus;
        else if (!hasFocus)
            Open();
    }

    /// <summary>The window's close button does what the menu's button for quitting does, and shows the menu if that asks.</summary>
    public void CloseWindow()
    {
        if (State != MenuState.Open)
            Open();

        Quit();
    }

    public void SetFullScreen(bool isFullScreen)
    {
        if (isFullScreen == Settings.isFullScreen)
            return;

        Settings.isFullScreen = isFullScreen;
        SaveSettings();
    }

    public void RememberWindowSize((int Width, int Height) size)
    {
        if (size == (Settings.windowWidth, Settings.windowHeight))
            return;

        (Settings.windowWidth, Settings.windowHeight) = size;
        SaveSettings();
    }

    public void ToggleKeyHints()
    {
        Settings.showsKeyHints ^= true;
        SaveSettings();
    }

    /// <param name="pointer">In layout units from the panel's upper left corner.</param>
    public void MovePointer(Vector2 pointer)
    {
        if (State != MenuState.Open)
            return;

        Hovered = Array.Find(Controls, control => control.Area.Contains(pointer.X, pointer.Y));
        Pressed?.Drag(pointer);
    }

    /// <summary>A click beside the panel resumes, as the first click begins.</summary>
    public void PressPointer(Vector2 pointer)
    {
        if (State != MenuState.Open || Vector2.Clamp(pointer, Vector2.Zero, PanelSize) != pointer)
        {
            Resume();
            return;
        }

        MovePointer(pointer);
        Pressed = Hovered;
        Pressed?.Drag(pointer);
    }

    public void ReleasePointer(Vector2 pointer)
    {
        MovePointer(pointer);
        if (Pressed == Hovered)
            Pressed?.Click();

        EndPress();
    }

    /// <summary>Moves from control to control with the arrow keys, as the pointer does.</summary>
    /// <param name="direction">-1 for up, 1 for down.</param>
    public void MoveSelection(int direction)
    {
        var available = Array.FindAll(Controls, static control => control.IsAvailable());
        var index = Array.IndexOf(available, Hovered);
        Hovered = available[index < 0 ? 0 : Math.Clamp(index + direction, 0, available.Length - 1)];
    }

    /// <inheritdoc cref="MenuControl.Step"/>
    public void StepSelected(int direction)
    {
        Pressed = Hovered;
        Pressed?.Step(direction);
        EndPress();
    }

    /// <summary>Until a control is selected, that is the first one: whoever has looked up a key goes on with Enter.</summary>
    public void ClickSelected()
    {
        Pressed = Hovered ?? Controls[0];
        Pressed.Click();
        EndPress();
    }

    void Open()
    {
        EndPress();
        State = MenuState.Open;
        Hovered = null;
        _optionsTick = null;
        _isQuitUnconfirmed = false;
        _input.HasFocus = false;
    }

    void Resume()
    {
        EndPress();
        State = MenuState.Playing;
        _input.HasFocus = true;
    }

    /// <summary>The first click only asks if something would be lost.</summary>
    void Quit()
    {
        if (_isQuitUnconfirmed || !Application.HasUnsavedProgress())
            Application.Quit();

        _isQuitUnconfirmed = true;
    }

    void OpenOptions()
    {
        Resume();
        _optionsTick = Time.Tick + OPTIONS_DELAY_TICKS;
    }

    void EndPress()
    {
        if (Pressed is MenuSlider or MenuSwitch)
            SaveSettings();

        Pressed = null;
    }

    void SaveSettings()
    {
        if (_settingsFolder is not null)
            Settings.Save(_settingsFolder);
    }
}
