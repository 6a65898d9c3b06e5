namespace Engine;

/// <summary>The texts that explain the controls. They must be readable, also on a machine without a typeface for the game's language.</summary>
internal static class DeskTexts
{
    /// <summary>The term's text, or its English one if no typeface has the characters.</summary>
    /// <param name="language">Null for the game's current language.</param>
    public static string Translate(string term, SystemLanguage? language = null)
    {
        var text = Localisation.Translate(term, language ?? Localisation.Language);
        return Font.Default.CanShow(text) ? text : Localisation.Translate(term, SystemLanguage.English);
    }
}
