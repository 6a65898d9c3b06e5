/// <summary>Base class of actions that act on a teleport point.</summary>
internal abstract class TeleportPointScriptedAction : ScriptedActionBase, IContentCheck
{
    [LeadsTo]
    internal required VXTeleportPointData _TPData;

    public IEnumerable<string> FindContentProblems() =>
        VXTeleportManager.GetPoint(_TPData) is null ? [$"There is no teleport point {_TPData.Name}"] : [];
}

/// <summary>Teleports the player, and lasts until the arrival.</summary>
internal sealed class MoveToTeleportPointScriptedAction : TeleportPointScriptedAction
{
    internal bool _instantly;

    public override IEnumerator ActionRoutine()
    {
        // Sequences go on while the game is paused, and a teleport's fade doesn't.
        // A teleport that the player has just begun would end elsewhere.
        while (OptionsLoader.InsideOptionsRoutine || VXTeleportManager.instance.IsTeleporting)
            yield return null;

        VXTeleportManager.TeleportToPoint(_TPData, _instantly);
        while (VXTeleportManager.instance.IsTeleporting)
            yield return null;
    }
}

/// <summary>Base class of actions that take or end a lock. It belongs to the action's sequence, and ends with it.</summary>
internal abstract class LockScriptedAction : ScriptedActionBase
{
    protected abstract bool IsUnlocking { get; }

    bool BeginsWithGroup => _delay <= 0 && _blockingActions is [] && _BaseListeners.PlayAction is null;

    object Owner => Object.GetInParents<ScriptedSequence>() ?? (Component)this;

    public override IEnumerator ActionRoutine()
    {
        SetLocked(!IsUnlocking, Owner);
        yield break;
    }

    /// <summary>Takes the lock as soon as the sequence is started, unless the action waits for something first.</summary>
    public void LockAhead()
    {
        if (!IsUnlocking && BeginsWithGroup)
            SetLocked(true, Owner);
    }

    protected abstract void SetLocked(bool isLocked, object owner);

    protected override void OnDisable()
    {
        base.OnDisable();
        SetLocked(false, Owner);
    }
}

/// <summary>Keeps the player from teleporting, or lets them go.</summary>
internal sealed class ToggleTeleportationScriptedAction : LockScriptedAction
{
    internal bool _teleportationEnabled = true;

    protected override bool IsUnlocking => _teleportationEnabled;

    protected override void SetLocked(bool isLocked, object owner)
    {
        if (isLocked)
            VXTeleportManager.AddLock(owner);
        else
            VXTeleportManager.RemoveLock(owner);
    }
}

/// <summary>Requests a save.</summary>
internal sealed class SaveRequestScriptedAction : ScriptedActionBase
{
    /// <summary>Writes at once, and so before the sequence itself is complete, instead of at the next safe moment.</summary>
    internal bool _processRequestedSaveImmediately;

    public override IEnumerator ActionRoutine()
    {
        SessionManager.instance?.RequestSave();
        if (_processRequestedSaveImmediately)
            SessionManager.instance?.ProcessRequestedSave();

        yield break;
    }
}

/// <summary>Sets whether saves capture the state of the level's objects.</summary>
internal sealed class ToggleSavingScriptedAction : LockScriptedAction
{
    internal bool _enableSaving;

    protected override bool IsUnlocking => _enableSaving;

    protected override void SetLocked(bool isLocked, object owner) => SessionManager.SetSavingEnabled(!isLocked, owner);
}

/// <summary>Marks a level as complete, or as not complete.</summary>
internal sealed class SetLevelCompleteScriptedAction : ScriptedActionBase
{
    /// <summary>Defaults to the active level.</summary>
    internal LevelData? _levelData;

    internal bool _complete = true;

    public override IEnumerator ActionRoutine()
    {
        if (_levelData is null)
            LevelManager.instance?.SetActiveLevelComplete(_complete);
        else
            LevelManager.instance?.SetLevelComplete(_levelData, _complete);

        yield break;
    }
}

/// <summary>Starts loading a level.</summary>
internal sealed class LoadLevelScriptedAction : ScriptedActionBase
{
    internal required LevelData _levelToLoad;

    /// <summary>Where the player arrives, instead of the level's own starting point.</summary>
    internal VXTeleportPointData? _teleportPointOverride;

    public override IEnumerator ActionRoutine()
    {
        LevelManager.instance?.LoadLevel(_levelToLoad, _teleportPointOverride);
        yield break;
    }
}
