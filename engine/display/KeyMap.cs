using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Which key does what. Keys are known by their place on the keyboard, so they lie together on every layout, and are called by
/// what is printed on them.
/// </summary>
internal static class KeyMap
{
    public const SDL_Scancode HELP = SDL_Scancode.SDL_SCANCODE_H;
    public const SDL_Scancode FULL_SCREEN = SDL_Scancode.SDL_SCANCODE_F11;
    public const SDL_Scancode LEAVE = SDL_Scancode.SDL_SCANCODE_ESCAPE;

    public static SDL_Scancode KeyOf(Control control) => control switch
    {
        Control.Open => SDL_Scancode.SDL_SCANCODE_LSHIFT,
        Control.MoveHand => SDL_Scancode.SDL_SCANCODE_E,
        Control.TurnHand => SDL_Scancode.SDL_SCANCODE_R,
        Control.Fix => SDL_Scancode.SDL_SCANCODE_F,
        Control.Throw => SDL_Scancode.SDL_SCANCODE_T,
        Control.Forward => SDL_Scancode.SDL_SCANCODE_W,
        Control.Back => SDL_Scancode.SDL_SCANCODE_S,
        Control.Leftwards => SDL_Scancode.SDL_SCANCODE_A,
        Control.Rightwards => SDL_Scancode.SDL_SCANCODE_D,
        Control.Go => SDL_Scancode.SDL_SCANCODE_SPACE,
        Control.StickUp => SDL_Scancode.SDL_SCANCODE_UP,
        Control.StickDown => SDL_Scancode.SDL_SCANCODE_DOWN,
        Control.StickLeft => SDL_Scancode.SDL_SCANCODE_LEFT,
        Control.StickRight => SDL_Scancode.SDL_SCANCODE_RIGHT,
        Control.ThumbsUp => SDL_Scancode.SDL_SCANCODE_1,
        Control.ThumbsDown => SDL_Scancode.SDL_SCANCODE_2,
        Control.Clap => SDL_Scancode.SDL_SCANCODE_3,
        Control.RaiseHand => SDL_Scancode.SDL_SCANCODE_4,
        Control.HandToMouth => SDL_Scancode.SDL_SCANCODE_5,
        Control.HandsOut => SDL_Scancode.SDL_SCANCODE_6,
        Control.PullWaistband => SDL_Scancode.SDL_SCANCODE_TAB,
        Control.FirstButton => SDL_Scancode.SDL_SCANCODE_X,
        Control.SecondButton => SDL_Scancode.SDL_SCANCODE_C,
        Control.Menu => SDL_Scancode.SDL_SCANCODE_M,
        Control.Recentre => SDL_Scancode.SDL_SCANCODE_HOME,
        Control.Spare => SDL_Scancode.SDL_SCANCODE_Q,
        _ => SDL_Scancode.SDL_SCANCODE_UNKNOWN,
    };

    /// <summary>What the key does, if anything.</summary>
    public static Control? ControlOf(SDL_Scancode key)
    {
        foreach (var control in Enum.GetValues<Control>())
        {
            if (KeyOf(control) == key)
                return control;
        }

        return null;
    }

    public static Control? ControlOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => Control.RightHand,
        SDLButton.SDL_BUTTON_RIGHT => Control.LeftHand,
        _ => null,
    };

    /// <summary>The key by what the player's keyboard calls it.</summary>
    public static string NameOf(SDL_Scancode key) => SDL_GetKeyName(SDL_GetKeyFromScancode(key, SDL_Keymod.SDL_KMOD_NONE, true)) ?? "?";
}
