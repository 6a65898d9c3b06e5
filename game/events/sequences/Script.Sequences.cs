/// <summary>
/// The words in which scene builders write sequences and checkers. Import them with <c>using static Script;</c>. Each makes one stock
/// component; any other action or condition can stand among them as <c>new ...</c>.
/// <code>
/// var paid = When("Paid", Attached(slot, coin), Heard(leverPulled)).Once();
/// Sequence("OpenGate",
///     WaitFor(paid),
///     Together(Play(gate), PlaySound("Gate_Rise", gate.Transform).Delayed(0.2f)),
///     Raise(opened).After(WaitSeconds(1), WaitFor(guardAwake)),
///     RequestSave()).StartedBy(arrived).Saved();
/// </code>
/// </summary>
internal static partial class Script
{
    // ---- sequences and their steps

    /// <summary>Places a sequence. Each step, a single action or several <see cref="Together"/>, ends before the next begins.</summary>
    public static ScriptedSequence Sequence(string name, params ReadOnlySpan<ScriptStep> steps)
    {
        var root = new SceneObject(name);
        for (var i = 0; i < steps.Length; i++)
            steps[i].Place($"{name}_Step{i + 1}", root.Transform);

        return root.Add(new ScriptedSequence());
    }

    /// <summary>A step whose actions start at once, and which ends with the last of them.</summary>
    public static ScriptStep Together(params ScriptedActionBase[] actions) => new(actions);

    /// <summary>Starts the sequence on a channel. While it plays, a raise does only what one of <see cref="SkippedBy"/> does.</summary>
    public static ScriptedSequence StartedBy(this ScriptedSequence sequence, BasicEventData channel) =>
        Rewire(sequence, () => sequence._Listeners.OnPlaySequence = channel);

    public static ScriptedSequence StartedWithScene(this ScriptedSequence sequence)
    {
        sequence._playOnSceneStart = true;
        return sequence;
    }

    /// <summary>Each raise cuts an <see cref="ScriptStep.Interruptable"/> step short: the current one, or else the next.</summary>
    public static ScriptedSequence SkippedBy(this ScriptedSequence sequence, params BasicEventData[] channels) =>
        Rewire(sequence, () => sequence._Listeners.OnMoveToNextActionGroup = channels);

    /// <summary>Saves the state of a placed sequence, prop or other state machine.</summary>
    /// <param name="id">Unique within the level. Defaults to the object's name.</param>
    /// <param name="stage">When to restore it, if not with the other state machines.</param>
    public static T Saved<T>(this T machine, string? id = null, RestoreStage? stage = null)
        where T : StateMachine
    {
        var saveObject = SaveObject.Persist(machine.Object, id ?? machine.Object.Name, new SavableStateMachine { _StateMachine = machine });
        (saveObject._lookForLoadablesInChildren, saveObject._restoreStage) = (false, stage);
        return machine;
    }

    // ---- timing of an action within its step

    /// <summary>Begins the action once the others are over. Those written inline join its step.</summary>
    public static T After<T>(this T action, params ScriptedActionBase[] others)
        where T : ScriptedActionBase
    {
        action._blockingActions = [.. action._blockingActions, .. others];
        return action;
    }

    /// <summary>Begins the action when the channel is raised during its step.</summary>
    public static T On<T>(this T action, BasicEventData channel)
        where T : ScriptedActionBase => Rewire(action, () => action._BaseListeners.PlayAction = channel);

    public static T Delayed<T>(this T action, float seconds)
        where T : ScriptedActionBase
    {
        // A generic action waits its delay twice.
        action._delay = action is GenericScriptedAction ? seconds / 2 : seconds;
        return action;
    }

    /// <summary>Holds the step for at least this long after the action has begun.</summary>
    public static T Lasting<T>(this T action, float seconds)
        where T : ScriptedActionBase
    {
        action._minDuration = seconds;
        return action;
    }

    // ---- actions that wait

    public static WaitForDurationScriptedAction WaitSeconds(float seconds) => new() { _duration = seconds };

    /// <summary>Ends at once if the checker already has that result, so a thing done early counts.</summary>
    public static WaitForConditionScriptedAction WaitFor(ConditionChecker checker, bool met = true) =>
        new() { _ConditionChecker = checker, _requiredValueToContinue = met };

    /// <summary>Waits for any of the channels. A raise before the step is missed; a checker remembers one.</summary>
    public static WaitForEventScriptedAction WaitFor(params BasicEventData[] channels) =>
        new() { _Listeners = { OnBasicContinue = channels } };

    public static WaitForEventScriptedAction WaitFor(BoolEventData channel, bool value = true) =>
        new() { _Listeners = { OnBoolContinue = [channel], requiredBoolValueToContinue = value } };

    // ---- actions on the world

    public static BasicEventScriptedAction Raise(params BasicEventData[] channels) => new() { _Events = channels };

    public static BoolEventScriptedAction Raise(BoolEventData channel, bool value) => new() { _event = channel, _payload = value };

    public static IntEventScriptedAction Raise(IntEventData channel, int value) => new() { _event = channel, _payload = value };

    /// <summary>Calls code. The Content test can't see into it, so raise channels with <see cref="Raise(BasicEventData[])"/>.</summary>
    public static GenericScriptedAction Call(Action operation)
    {
        var action = new GenericScriptedAction();
        action.eventTrigger.OnActionPlayed.AddCallback(operation);
        return action;
    }

    public static ObjectActivationScriptedAction Activate(params SceneObject[] objects) =>
        new() { _active = true, _objectsToToggle = objects };

    public static ObjectActivationScriptedAction Deactivate(params SceneObject[] objects) =>
        new() { _active = false, _objectsToToggle = objects };

    /// <summary>Plays a prop forward, to its end.</summary>
    public static TriggeredObjectScriptedAction Play(TriggeredObjectBase prop) => new() { _TriggeredObject = prop };

    public static TriggeredObjectScriptedAction PlayReverse(TriggeredObjectBase prop) =>
        new() { _TriggeredObject = prop, _playType = TriggeredObjectScriptedAction.PlayType.Reverse };

    public static GenericScriptedAction PlaySound(string sound, Transform at, float volume = 1, bool waits = false) =>
        new()
        {
            actionType = GenericScriptedAction.ActionType.PlaySound,
            playSound =
            {
                soundName = sound,
                location = at,
                volumePercentage = volume,
                waitForSoundToFinish = waits,
            },
        };

    /// <summary>Spawns a pooled object, such as an effect.</summary>
    public static GenericScriptedAction Spawn(string name, Transform at) =>
        new() { actionType = GenericScriptedAction.ActionType.SpawnObject, spawnObject = { objectToSpawnName = name, spawnLocation = at } };

    public static MusicScriptedAction PlayMusic(VXMusicTrackData? track) => new() { _musicTrackData = track };

    public static MusicFadeScriptedAction FadeMusicOut(float seconds) => new() { _fadeTime = seconds };

    public static FadeScriptedAction FadeOut(float seconds) => new() { _fadeTime = seconds };

    public static FadeScriptedAction FadeIn(float seconds) => new() { _fadeTime = seconds, _fadeType = FadeScriptedAction.FadeType.FadeIn };

    // ---- actions on the game's flow

    public static MoveToTeleportPointScriptedAction MovePlayerTo(VXTeleportPointData point, bool instantly = false) =>
        new() { _TPData = point, _instantly = instantly };

    public static ToggleTeleportationScriptedAction LockTeleport() => new() { _teleportationEnabled = false };

    public static ToggleTeleportationScriptedAction UnlockTeleport() => new() { _teleportationEnabled = true };

    public static ToggleSavingScriptedAction DisableSaving() => new() { _enableSaving = false };

    public static ToggleSavingScriptedAction EnableSaving() => new() { _enableSaving = true };

    /// <inheritdoc cref="SaveRequestScriptedAction._processRequestedSaveImmediately"/>
    public static SaveRequestScriptedAction SaveNow() => new() { _processRequestedSaveImmediately = true };

    /// <summary>Asks for a save at the next safe moment.</summary>
    public static SaveRequestScriptedAction RequestSave() => new();

    /// <param name="level">Defaults to the active level.</param>
    public static SetLevelCompleteScriptedAction CompleteLevel(LevelData? level = null) => new() { _levelData = level };

    public static LoadLevelScriptedAction LoadLevel(LevelData level, VXTeleportPointData? at = null) =>
        new() { _levelToLoad = level, _teleportPointOverride = at };

    /// <summary>
    /// Changes what a component hears. One that is listening already stops for the moment, and then takes up the new channels.
    /// </summary>
    static T Rewire<T>(T component, Action change)
        where T : Component
    {
        var wasEnabled = component.Enabled;
        component.Enabled = false;
        change();
        component.Enabled = wasEnabled;
        return component;
    }
}
