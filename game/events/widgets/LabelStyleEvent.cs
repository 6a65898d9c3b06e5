/// <summary>
/// Restyles the <see cref="Text"/> or <see cref="Label"/> on its object while a mechanism is at a settle location or within a range, and
/// can show the mechanism's value. The text keeps its authored look until it is first active.
/// </summary>
internal class LabelStyleEvent : Component, IContentCheck
{
    const string BOLD_OPEN = "<b>",
        BOLD_CLOSE = "</b>";

    /// <summary>The range of the normalized value in which the label is active, both ends included.</summary>
    internal Vector2 _twoFloatLimits;

    internal int _activeInt;

    [Hears]
    internal IntEventData? _intData;

    [Hears]
    internal TwoFloatEventData? _twoFloatData;

    internal bool _changeStyle,
        _makeBold;
    internal float _inactiveSize,
        _activeSize;

    internal bool _changeColor;
    internal Color _activeColor,
        _inactiveColor;

    /// <summary>Shows the movement amount, or the normalized value as a percentage.</summary>
    internal bool _updateValue,
        _convertToPercentage;

    bool _active;

    TextBlock? TextMesh => field ??= Object.Get<Text>()?.Block ?? Object.Get<Label>()?.Block;

    public virtual void OnTwoFloatDataChanged(float movement, float normalized)
    {
        SetActiveState(normalized >= _twoFloatLimits.X && normalized <= _twoFloatLimits.Y);
        if (_updateValue)
            ShowText(
                _convertToPercentage ? normalized.ToString("P0", Localisation.NumberFormat) : movement.ToString(Localisation.NumberFormat)
            );
    }

    public virtual void OnIntDataChanged(int position) => SetActiveState(position == _activeInt);

    public virtual void SetActiveState(bool on)
    {
        if (on == _active || TextMesh is not { } text)
            return;

        _active = on;
        if (_changeColor)
            text.TextColor = on ? _activeColor : _inactiveColor;

        if (!_changeStyle)
            return;

        text.Size = on ? _activeSize : _inactiveSize;
        ShowText(text.Content.Replace(BOLD_OPEN, "").Replace(BOLD_CLOSE, ""));
    }

    public IEnumerable<string> FindContentProblems() => TextMesh is null ? ["There is no text on the object"] : [];

    protected override void OnEnable()
    {
        Hear(_intData, OnIntDataChanged);
        Hear(_twoFloatData, OnTwoFloatDataChanged);
    }

    void ShowText(string text) => TextMesh?.Content = _active && _changeStyle && _makeBold ? BOLD_OPEN + text + BOLD_CLOSE : text;
}
