/// <summary>The options room's first page: where the player is, what has been found, and whether leaving now would lose anything.</summary>
internal sealed class ProgressOptionsMenu : Component
{
    /// <summary>In these levels the page shows the level's own progress, in all others the whole game's.</summary>
    internal IReadOnlyList<LevelData> _localUILevels = [];

    internal IReadOnlyList<LevelData> _bonusLevels = [];

    /// <summary>The level that is never saved part-way, and has a notice of its own.</summary>
    internal LevelData? _trainingLevel;

    internal required Label _levelName,
        _saveDataNotice,
        _levelMode;
    internal required SceneObject _localUI,
        _globalUI;

    bool _isLocal;

    static LevelData? Level => LevelManager.instance?.ActiveLevel;

    public void InitUI()
    {
        _levelName.Content = Localisation.Translate(Level?.LocNameToken ?? "");
        _saveDataNotice.Content =
            SessionManager.IsSavingEnabled ? Localisation.Translate("Options_SaveNotice")
            : Level == _trainingLevel ? Localisation.Translate("Options_TrainingNotice")
            : Localisation.Translate("Options_NoSaveNotice");
        if (_isLocal)
            _levelMode.Content = _bonusLevels.Contains(Level)
                ? Localisation.Translate("Options_BonusMode")
                : Localisation.Translate("Options_NormalMode");
    }

    protected override void OnCreate()
    {
        _isLocal = _localUILevels.Contains(Level);
        (_localUI.ActiveSelf, _globalUI.ActiveSelf) = (_isLocal, !_isLocal);
    }

    // At every visit, since a level turns saving off and on.
    protected override void OnEnable()
    {
        Hear(Localisation.LanguageChanged, InitUI);
        InitUI();
    }
}
