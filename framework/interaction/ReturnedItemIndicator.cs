/// <summary>Shows the way to an item that has come back behind the player, and says so on the line of keys, until it has been seen.</summary>
internal sealed class ReturnedItemIndicator : Component
{
    const float RANGE = 4; // metres; an item that is farther away came back to another place
    const float MAX_TIME = 10; // seconds
    const float VIEW_ANGLE = 25; // degrees

    readonly OffscreenIndicator _arrow = new() { Range = RANGE, Enabled = false };
    readonly KeyPrompt _words = new(new KeyHint("Recall_IsBack", HintIcon.None)) { Range = RANGE, Enabled = false };
    Transform? _item;
    float _timeLeft;

    public void Show(Transform item)
    {
        _item = item;
        _timeLeft = MAX_TIME;
        Transform.Position = item.Position;
        SetShown(true);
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
            SetShown(false);
    }

    void SetShown(bool isShown) => _arrow.Enabled = _words.Enabled = isShown;

    static bool IsSeen(Transform item) =>
        Headset.HeadCamera?.Transform is not { } head || Vectors.Angle(head.Forward, item.Position - head.Position) < VIEW_ANGLE;
}
