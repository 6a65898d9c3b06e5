/// <summary>Shows how many creatures of some levels the save slot has collected, and how many there are. It counts when it is enabled.</summary>
internal abstract class ZedAveveCounterBase : Component
{
    /// <summary>Hidden if those levels have no creatures. Must not hold the counter itself.</summary>
    internal required SceneObject _container;

    /// <summary>Empty for the active level.</summary>
    internal IReadOnlyList<LevelData> levelsToCount = [];

    internal required ZedAveveRoster _roster;

    List<ZedAveveData> _duvuvsToCheck = [];

    /// <summary>Counts again, for a counter that stays on while creatures are collected.</summary>
    public void Refresh()
    {
        _container.ActiveSelf = _duvuvsToCheck.Count > 0;
        Show($"{_duvuvsToCheck.Count(static creature => creature.IsCollected)}", $"{_duvuvsToCheck.Count}");
    }

    protected override void OnCreate()
    {
        if (levelsToCount.Count == 0 && LevelManager.instance?.ActiveLevel is { } level)
            levelsToCount = [level];

        _duvuvsToCheck = [.. _roster.AllZedAveves.Where(creature => levelsToCount.Contains(creature.LevelData))];
    }

    protected override void OnEnable() => Refresh();

    protected abstract void Show(string collected, string total);
}

/// <summary>A creature counter that writes into two world-space texts.</summary>
internal sealed class ZedAveveCounter : ZedAveveCounterBase
{
    internal required Text _collectedText, _totalText;

    protected override void Show(string collected, string total) => (_collectedText.Content, _totalText.Content) = (collected, total);
}

/// <summary>A creature counter that writes into two labels of a canvas.</summary>
internal sealed class ZedAveveCounterCanvas : ZedAveveCounterBase
{
    internal required Label _collectedText, _totalText;

    protected override void Show(string collected, string total) => (_collectedText.Content, _totalText.Content) = (collected, total);
}
