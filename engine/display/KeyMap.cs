/*
 * Binds the desktop's actions to keys and mouse buttons and answers in both directions. KeyOf
 * holds the table of keys; the hints and KeyNames use it to find a label, and ActionOf searches it
 * backwards, so a binding changed there changes for both. The two hands have no key and come from
 * the mouse buttons instead.
 */
using SDL;

namespace Engine;

/// <summary>
/// The key bindings. Keys are bound by scancode, so they are in the same place on every layout. <see cref="KeyNames"/> has their labels.
/// </summary>
internal static class KeyMap
{
    /// <summary>
    /// KeyOf uses none of these three keys, so ActionOf returns null for them and they don't set
    /// off an action as well.
    /// </summary>
    public const SDL_Scancode HELP = SDL_Scancode.SDL_SCANCODE_H;
    public const SDL_Scancode FULL_SCREEN = SDL_Scancode.SDL_SCANCODE_F11;
    public const SDL_Scancode MENU = SDL_Scancode.SDL_SCANCODE_ESCAPE;

    /// <summary>A second key for <see cref="DesktopAction.SecondaryButton"/>.</summary>
    public const SDL_Scancode NEXT_LINE = SDL_Scancode.SDL_SCANCODE_RETURN;

    /// <summary>
    /// Give a key to one action only, as ActionOf stops at the first match. LeftHand and RightHand
    /// end at UNKNOWN, which is why KeyNames handles them before it asks here.
    /// </summary>
    public static SDL_Scancode KeyOf(DesktopAction action) =>
        action switch
        {
            DesktopAction.Fast => SDL_Scancode.SDL_SCANCODE_LSHIFT,
            DesktopAction.Use => SDL_Scancode.SDL_SCANCODE_E,
            DesktopAction.TurnHand => SDL_Scancode.SDL_SCANCODE_R,
            DesktopAction.Throw => SDL_Scancode.SDL_SCANCODE_Q,
            DesktopAction.Forward => SDL_Scancode.SDL_SCANCODE_W,
            DesktopAction.Back => SDL_Scancode.SDL_SCANCODE_S,
            DesktopAction.Left => SDL_Scancode.SDL_SCANCODE_A,
            DesktopAction.Right => SDL_Scancode.SDL_SCANCODE_D,
            DesktopAction.Teleport => SDL_Scancode.SDL_SCANCODE_SPACE,
            DesktopAction.StickUp => SDL_Scancode.SDL_SCANCODE_UP,
            DesktopAction.StickDown => SDL_Scancode.SDL_SCANCODE_DOWN,
            DesktopAction.StickLeft => SDL_Scancode.SDL_SCANCODE_LEFT,
            DesktopAction.StickRight => SDL_Scancode.SDL_SCANCODE_RIGHT,
            DesktopAction.ThumbsUp => SDL_Scancode.SDL_SCANCODE_1,
            DesktopAction.ThumbsDown => SDL_Scancode.SDL_SCANCODE_2,
            DesktopAction.Clap => SDL_Scancode.SDL_SCANCODE_3,
            DesktopAction.RaiseHand => SDL_Scancode.SDL_SCANCODE_4,
            DesktopAction.HandToFace => SDL_Scancode.SDL_SCANCODE_5,
            DesktopAction.HandsOut => SDL_Scancode.SDL_SCANCODE_6,
            DesktopAction.Pack => SDL_Scancode.SDL_SCANCODE_TAB,
            DesktopAction.PrimaryButton => SDL_Scancode.SDL_SCANCODE_X,
            DesktopAction.SecondaryButton => SDL_Scancode.SDL_SCANCODE_F,
            DesktopAction.Menu => SDL_Scancode.SDL_SCANCODE_M,
            DesktopAction.Recentre => SDL_Scancode.SDL_SCANCODE_HOME,
            DesktopAction.Spare => SDL_Scancode.SDL_SCANCODE_P,
            DesktopAction.MoveCamera => SDL_Scancode.SDL_SCANCODE_Z,
            DesktopAction.WarmShaders => SDL_Scancode.SDL_SCANCODE_L,
            _ => SDL_Scancode.SDL_SCANCODE_UNKNOWN,
        };

    /// <summary>The action bound to the key, or null.</summary>
    public static DesktopAction? ActionOf(SDL_Scancode key)
    {
        // Searching the table spares a second one that would have to agree with it: the scancode W
        // leads to Forward.
        foreach (var action in Enum.GetValues<DesktopAction>())
        {
            if (KeyOf(action) == key)
                return action;
        }

        // Return isn't in the table, so it gets here and gives the same action as F. KeyOf answers
        // with F alone, so that is the key the player sees named.
        return key == NEXT_LINE ? DesktopAction.SecondaryButton : null;
    }

    /// <summary>
    /// The left button works the right hand and the other way round. The texts in HelpLine,
    /// KeyHintBar and KeyNames assume this pairing, so they have to change with it.
    /// </summary>
    public static DesktopAction? ActionOf(SDLButton button) =>
        button switch
        {
            SDLButton.SDL_BUTTON_LEFT => DesktopAction.RightHand,
            SDLButton.SDL_BUTTON_RIGHT => DesktopAction.LeftHand,
            _ => null,
        };
}
