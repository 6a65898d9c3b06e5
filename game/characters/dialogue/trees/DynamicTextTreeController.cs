/// <summary>
/// A tree controller that, while its override is active, shows a list of lines chosen at run time instead of following the links.
/// </summary>
internal sealed class DynamicTextTreeController : TextTreeController
{
    internal readonly DynamicTTCListeners _DynamicListeners = new();

    string[] _overrideTokens = [];
    int _overridesIndex;
    bool _overrideActive;

    /// <summary>Doesn't activate the override.</summary>
    public void SetOverrideTokens(string[] tokens)
    {
        _overrideTokens = tokens;
        SetOverridesIndex(0);
    }

    /// <summary>An index past the list deactivates the override, and makes the next advance complete the tree.</summary>
    public void SetOverridesIndex(int index)
    {
        _overridesIndex = Math.Min(index, _overrideTokens.Length - 1);
        if (index < _overrideTokens.Length)
            return;

        _textTree.SetReachedEndOverride(true);
        _overrideActive = false;
    }

    public void IncrementOverridesIndex() => SetOverridesIndex(_overridesIndex + 1);

    public void ToggleOverride(bool active) => _overrideActive = active;

    public void ActivateOverride() => ToggleOverride(true);

    public void DeactivateOverride() => ToggleOverride(false);

    public override void StartTextBox(int startingIndex)
    {
        if (!CanStart())
            return;

        SetOverridesIndex(0);
        base.StartTextBox(startingIndex);
        TryShowNextOverride();
    }

    public override void OnTextBoxAdvanced(TextBox.MessageType messageType, bool yes)
    {
        if (!TryShowNextOverride())
            base.OnTextBoxAdvanced(messageType, yes);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_DynamicListeners.OnActivateOverride, ActivateOverride);
        Hear(_DynamicListeners.OnDeactivateOverride, DeactivateOverride);
    }

    bool TryShowNextOverride()
    {
        if (!_overrideActive || _overridesIndex < 0)
            return false;

        JumpToLine(_overrideTokens[_overridesIndex]);
        IncrementOverridesIndex();
        return true;
    }

    internal sealed class DynamicTTCListeners
    {
        public BasicEventData? OnActivateOverride,
            OnDeactivateOverride;
    }
}
