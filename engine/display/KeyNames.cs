using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>What the player calls the keys and mouse buttons, by language and keyboard layout.</summary>
public sealed class KeyNames
{
    bool _followsLayout;

    /// <summary>
    /// Takes the letters from the player's keyboard; else they are those of an English one. Must be off for recordings: a line that
    /// names a key takes its time to type.
    /// </summary>
    public static bool FollowsLayout
    {
        get => Run.Get<KeyNames>()._followsLayout;
        set => Run.Get<KeyNames>()._followsLayout = value;
    }

    /// <param name="language">Null for the game's current language.</param>
    public static string Of(DesktopAction action, SystemLanguage? language = null) =>
        action switch
        {
            DesktopAction.RightHand => Translate("KeyName_LeftButton", language),
            DesktopAction.LeftHand => Translate("KeyName_RightButton", language),
            _ => Of(KeyMap.KeyOf(action), language),
        };

    /// <summary>The key that opens the headset's menu.</summary>
    public static string OfMenu(SystemLanguage? language = null) => Of(KeyMap.MENU, language);

    internal static string Of(SDL_Scancode key, SystemLanguage? language = null) =>
        key switch
        {
            SDL_Scancode.SDL_SCANCODE_SPACE => Translate("KeyName_Space", language),
            SDL_Scancode.SDL_SCANCODE_RETURN => Translate("KeyName_Enter", language),
            SDL_Scancode.SDL_SCANCODE_ESCAPE => Translate("KeyName_Escape", language),
            _ when FollowsLayout && SDL_GetKeyName(SDL_GetKeyFromScancode(key, SDL_Keymod.SDL_KMOD_NONE, true)) is { Length: > 0 } name =>
                name,
            _ => SDL_GetScancodeName(key) ?? "?",
        };

    static string Translate(string term, SystemLanguage? language) => Localisation.Translate(term, language ?? Localisation.Language);
}
