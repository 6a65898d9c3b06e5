/// <summary>Shows whether a level is complete, by one of two sprites.</summary>
internal abstract class LevelCompletionIconBase : Component
{
    /// <summary>Defaults to the active level.</summary>
    internal LevelData? _levelToCheck;

    /// <summary>The first set for the level is used. Without one the icon is left alone.</summary>
    internal required IReadOnlyList<IconSet> _sets;

    /// <summary>Tints, since vector sprites have no colour of their own.</summary>
    internal Color _lockedColor = Color.WHITE,
        _unlockedColor = Color.WHITE;

    bool _levelCompleted;

    protected override void OnCreate() => _levelToCheck ??= LevelManager.instance?.ActiveLevel;

    protected override void OnEnable()
    {
        if (_sets.FirstOrDefault(set => set.levelData == _levelToCheck) is { } icons)
            Show(_levelCompleted ? icons.unlockedIcon : icons.lockedIcon, _levelCompleted ? _unlockedColor : _lockedColor);
    }

    protected void ReadCompletion() =>
        _levelCompleted = _levelToCheck is { } level && LevelManager.instance?.IsLevelCompleted(level) == true;

    protected abstract void Show(Sprite sprite, Color color);

    internal sealed record IconSet(LevelData levelData, Sprite lockedIcon, Sprite unlockedIcon);
}

/// <summary>A completion icon in the world. It reads the save slot each time it is enabled.</summary>
internal sealed class LevelCompletionIcon : LevelCompletionIconBase
{
    internal required SpriteRenderer _icon;

    protected override void OnEnable()
    {
        ReadCompletion();
        base.OnEnable();
    }

    protected override void Show(Sprite sprite, Color color) => (_icon.Sprite, _icon.Color) = (sprite, color);
}

/// <summary>A completion icon on a canvas. It reads the save slot once, when it is created.</summary>
internal sealed class LevelCompletionIconCanvas : LevelCompletionIconBase
{
    internal required Image _icon;

    protected override void OnCreate()
    {
        base.OnCreate();
        ReadCompletion();
    }

    protected override void Show(Sprite sprite, Color color) => (_icon.Sprite, _icon.Color) = (sprite, color);
}
