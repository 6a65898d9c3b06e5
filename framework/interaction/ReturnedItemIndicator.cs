/// <summary>
/// Shows the way to an item that has come back behind the player, until it has been seen. The first time that something was lost, the line of
/// keys says what the arrow means.
/// </summary>
internal sealed class ReturnedItemIndicator : Component
{
    const float RANGE = 4; // metres; an item that is farther away came back to another place
    const float VIEW_ANGLE = 25; // degrees

    // Seconds.
    const float MAX_TIME = 10,
        READING_TIME = 4;

    readonly OffscreenIndicator _arrow = new() { Range = RANGE, Enabled = false };
    readonly KeyPrompt _words = new(new KeyHint("Recall_IsBack", HintIcon.None)) { Range = RANGE, Enabled = false };
    Transform? _item;
    float _timeLeft;
    bool _isExplained;

    /// <param name="item">The item.</param>
    /// <param name="isMissed">The player didn't mean to be rid of it.</param>
    public void Show(Transform item, bool isMissed)
    {
        _item = item;
        _timeLeft = MAX_TIME;
        Transform.Position = item.Position;
        _arrow.Enabled = true;
        _words.Enabled = isMissed && !_isExplained;
    }

    protected override void OnCreate()
    {
        Object.Add(_arrow);
        Object.Add(_words);
    }

    protected override void OnTick()
    {
        if (!_arrow.Enabled)
            return;

        _timeLeft -= Time.Delta;
        if (_timeLeft > 0 && _item.Live() is { Object.ActiveInHierarchy: true } item && !IsSeen(item))
            Transform.Position = item.Position;
        else
            _arrow.Enabled = false;

        if (_words.Enabled && (!_arrow.Enabled || _timeLeft < MAX_TIME - READING_TIME))
            (_words.Enabled, _isExplained) = (false, true);
    }

    static bool IsSeen(Transform item) =>
        Headset.HeadCamera?.Transform is not { } head || Vectors.Angle(head.Forward, item.Position - head.Position) < VIEW_ANGLE;
}
