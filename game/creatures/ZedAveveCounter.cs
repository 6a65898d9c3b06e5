/// <summary>
/// Shows how many creatures of some levels the save slot has collected, and how many there are. It counts when it is enabled.
/// </summary>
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
    internal required Text _collectedText,
        _totalText;

    /// <summary>Writes a counter, like 3/5, at a locator.</summary>
    /// <param name="size">Of the digits, in metres.</param>
    /// <param name="spread">Metres from the stroke in the middle to either number.</param>
    /// <param name="levels">Empty for the active level.</param>
    public static ZedAveveCounter Place(
        Transform locator,
        ZedAveveRoster roster,
        Color color,
        float size,
        float spread,
        params IReadOnlyList<LevelData> levels
    )
    {
        var digits = new SceneObject("Digits", locator);
        Write("/", 0);
        return locator.Object.Add(
            new ZedAveveCounter
            {
                _roster = roster,
                levelsToCount = levels,
                _container = digits,
                _collectedText = Write("", -spread),
                _totalText = Write("", spread),
            }
        );

        Text Write(string content, float x)
        {
            var text = new SceneObject("Text", digits.Transform) { Transform = { LocalPosition = new Vector3(x, 0, 0) } };
            return text.Add(
                new Text
                {
                    Content = content,
                    Size = size,
                    TextColor = color,
                    Shading = Shading.FLAT,
                }
            );
        }
    }

    protected override void Show(string collected, string total) => (_collectedText.Content, _totalText.Content) = (collected, total);
}

/// <summary>A creature counter that writes into two labels of a canvas.</summary>
internal sealed class ZedAveveCounterCanvas : ZedAveveCounterBase
{
    internal required Label _collectedText,
        _totalText;

    protected override void Show(string collected, string total) => (_collectedText.Content, _totalText.Content) = (collected, total);
}
