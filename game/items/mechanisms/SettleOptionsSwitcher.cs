/// <summary>Holds alternative sets of settle locations for a mechanism, and hands it one on request.</summary>
internal sealed class SettleOptionsSwitcher : Component
{
    internal required AnchoredInteractiveObject _AnchoredObject;

    /// <summary>Inserts the mechanism's own options into the list, at the latest before its last set.</summary>
    internal bool _includeDefaultSettleOptions = true;

    internal int _defaultSettleOptionsIndex;
    internal List<SettleOptionsDef> _SettleOptions = [];

    /// <inheritdoc cref="AnchoredInteractiveObject.OverrideSettleOptions"/>
    public void ApplySettleOptionsToAnchoredObject(int settleOptionsIndex, bool evaluateSettleLocation, float delay) =>
        _AnchoredObject.OverrideSettleOptions(_SettleOptions[settleOptionsIndex], evaluateSettleLocation, delay);

    /// <summary>For scene builders: gives every set the mechanism's own options, to change from there.</summary>
    public void CopyDefaultSettingsToAll()
    {
        foreach (var options in _SettleOptions)
        {
            options.CopyValuesFrom(_AnchoredObject.SettleOptions);
            // Each set converts its locations in place, so it needs an array of its own.
            options._locations = [.. options._locations];
        }
    }

    protected override void OnCreate()
    {
        foreach (var options in _SettleOptions)
            options.Init(_AnchoredObject.Movement);

        if (_includeDefaultSettleOptions)
            _SettleOptions.Insert(
                Math.Clamp(_defaultSettleOptionsIndex, 0, Math.Max(0, _SettleOptions.Count - 1)),
                _AnchoredObject.SettleOptions
            );
    }
}
