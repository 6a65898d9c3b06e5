/// <summary>The options page with a latching button for each language. Only those in which the game has texts are powered.</summary>
internal sealed class LanguageOptionsMenu : Component
{
    /// <summary>
    /// A language counts as translated if it has this term. The names of keys and the headset's menu come in more languages than the game.
    /// </summary>
    [Term]
    public const string TRANSLATED_TERM = "Options_Resume";

    internal required IReadOnlyList<LanguageListenerPair> _languageListeners;

    readonly List<(PushButtonAdvanced Button, Action Handler)> _subscriptions = [];

    /// <summary>Stores the language, and releases the buttons of all others.</summary>
    public void SetLanguage(SystemLanguage language)
    {
        OptionsManager.Language = language;
        foreach (var pair in _languageListeners.Where(pair => pair.Language != language))
            pair.button.ForceDeactivate();
    }

    public void RefreshLanguage()
    {
        var language = OptionsManager.Language;
        SetLanguage(language);
        foreach (var pair in _languageListeners)
        {
            pair.button.SetPowered(Localisation.IsTranslated(TRANSLATED_TERM, pair.Language));
            SetLanguageActive(pair, language);
        }
    }

    /// <summary>Shows the pair's button as pressed, if it stands for this language.</summary>
    public static void SetLanguageActive(LanguageListenerPair pair, SystemLanguage language)
    {
        if (pair.Language == language)
            pair.button.SetActivationStateFromSave(true);
    }

    protected override void OnEnable()
    {
        foreach (var (button, language) in _languageListeners)
        {
            _subscriptions.Add((button, () => SetLanguage(language)));
            button.OnActivate.Subscribe(_subscriptions[^1].Handler);
        }

        RefreshLanguage();
    }

    protected override void OnDisable()
    {
        foreach (var (button, handler) in _subscriptions)
            button.OnActivate.Unsubscribe(handler);

        _subscriptions.Clear();
    }

    internal readonly record struct LanguageListenerPair(PushButtonAdvanced button, SystemLanguage Language);
}
