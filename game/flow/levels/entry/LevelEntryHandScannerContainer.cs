/// <summary>Decides from the save slot whether a gate has its normal or its bonus scanners, and whether they are unlocked.</summary>
internal sealed class LevelEntryHandScannerContainer : Component
{
    /// <summary>The level whose trophy, once turned in, brings the bonus scanners.</summary>
    internal required LevelData _levelData;

    /// <summary>The level whose trophy, once turned in, unlocks the normal scanners.</summary>
    internal required LevelData _levelDataForStandardUnlock;

    internal IReadOnlyList<SceneObject> _normalScanners = [],
        _bonusScanners = [];

    [Raises]
    internal BasicEventData? _activateRegularScanners,
        _activateBonusScanners;

    /// <summary>The authored value holds while the slot has no record of the level.</summary>
    internal bool showBonus;

    internal bool unlockNormal;

    protected override void OnCreate()
    {
        var slot = SessionManager.instance?.GetSessionData();
        showBonus = slot?.GetSaveDataByLevel(_levelData)?.macGuffinTurnedIn ?? showBonus;
        if (!showBonus)
            unlockNormal = slot?.GetSaveDataByLevel(_levelDataForStandardUnlock) is { macGuffinTurnedIn: true };

        foreach (var scanner in showBonus ? _normalScanners : _bonusScanners)
        {
            Log.Info($"Setting {scanner.Name} False");
            scanner.ActiveSelf = false;
        }
    }

    protected override void OnStart() => StartRoutine(Activate());

    IEnumerator Activate()
    {
        // The scanners take their initial state in the first frame.
        yield return null;
        if (showBonus)
            _activateBonusScanners?.Invoke();
        else if (unlockNormal)
            _activateRegularScanners?.Invoke();
    }
}
