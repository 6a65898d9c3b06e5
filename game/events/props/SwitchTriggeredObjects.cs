/// <summary>A prop without an animation: playing it sets the end pose.</summary>
internal abstract class SwitchTriggeredObject : TriggeredObjectBase
{
    /// <summary>Whether a play completes in the next frame instead of at once.</summary>
    protected virtual bool TakesOneFrame => false;

    protected abstract void Switch(bool forward);

    protected sealed override IEnumerator PlayForwardRoutine() => SwitchAndWait(forward: true);

    protected sealed override IEnumerator PlayReverseRoutine() => SwitchAndWait(forward: false);

    protected sealed override void GoToForwardState() => Switch(forward: true);

    protected sealed override void GoToReverseState() => Switch(forward: false);

    IEnumerator SwitchAndWait(bool forward)
    {
        Switch(forward);
        if (TakesOneFrame)
            yield return null;
    }
}

/// <summary>
/// Activates and deactivates objects. They keep their authored state until the first play. Without objects it is a flag that can be saved.
/// </summary>
internal sealed class ToggleTriggeredObject : SwitchTriggeredObject
{
    internal ObjectSettings[] _ObjectsToToggle = [];

    public void ToggleAllObjects(bool forward)
    {
        foreach (var entry in _ObjectsToToggle)
            entry.Toggle(forward);
    }

    protected override void Switch(bool forward) => ToggleAllObjects(forward);

    /// <param name="_forwardIsOn">
    /// The object is active in the forward state and inactive in the reverse one; else the other way round.
    /// </param>
    public sealed record ObjectSettings(SceneObject _Object, bool _forwardIsOn = true)
    {
        public void Toggle(bool forward) => _Object.Live()?.ActiveSelf = forward == _forwardIsOn;
    }
}

/// <summary>Opens, blocks or hides a teleport point.</summary>
internal sealed class TeleportPointTriggeredObject : SwitchTriggeredObject
{
    [Opens]
    internal required VXTeleportPoint _TeleportPoint;
    internal VXTeleportPoint.Accessibility _forwardAccessibility = VXTeleportPoint.Accessibility.Available;
    internal VXTeleportPoint.Accessibility _reverseAccessibility = VXTeleportPoint.Accessibility.Blocked;

    protected override bool TakesOneFrame => true;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // Or the point's own start for the level would replace what the player has reached.
        _TeleportPoint.LoadedFromSave |= stateIndex == (int)State.Forward;
    }

    protected override void Switch(bool forward) =>
        _TeleportPoint.SetPointAccessibility(forward ? _forwardAccessibility : _reverseAccessibility);
}

/// <summary>A prop that changes an interactive object, which is given directly or by its id.</summary>
internal abstract class InteractiveObjectTriggeredObject : SwitchTriggeredObject, IContentCheck
{
    internal VXInstanceIDData? _InteractiveObjectID;
    internal VXInteractiveObjectBase? _InteractiveObject;

    protected VXInteractiveObjectBase? InteractiveObject =>
        (_InteractiveObject ??= VXInstanceIDManager.GetComponentOnObject<VXInteractiveObjectBase>(_InteractiveObjectID)).Live();

    public IEnumerable<string> FindContentProblems() => InteractiveObject is null ? ["has no interactive object"] : [];
}

/// <summary>Lets an object be grabbed, or not.</summary>
internal sealed class SelectableTriggeredObject : InteractiveObjectTriggeredObject
{
    internal bool _forwardIsSelecable = true;

    protected override void Switch(bool forward) => InteractiveObject?.SetCanBeSelected(forward == _forwardIsSelecable);
}
