/// <summary>The knob on the capsule, which is there once the loose one has been fitted.</summary>
internal sealed class TimeCapsuleSpeedDial : StateMachine
{
    [SoundName]
    const string ATTACH_SOUND = "TimeCapsule_Knob_Attach";

    const float SELECTABLE_DELAY = 0.35f; // seconds; sooner, changes are ignored

    internal required AnchoredInteractiveObject _AnchoredObject;

    public enum State
    {
        Invisible = 0,
        Visible = 1,
    }

    public AnchoredInteractiveObject AnchoredObject => _AnchoredObject;

    public void SetState(State state) => SetState((int)state);

    /// <summary>
    /// Showing the knob also makes it selectable and plays the attach sound, while any other index
    /// just hides its object. The State overload ends up here too.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        var isVisible = stateIndex == (int)State.Visible;
        _AnchoredObject.Object.ActiveSelf = isVisible;
        if (!isVisible)
            return;

        _AnchoredObject.SetCanBeSelected(true);
        VXAudioManager.PlaySound3DAtTransform(ATTACH_SOUND, Transform);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable() => MakeSelectable();

    protected override void OnStart()
    {
        base.OnStart();
        // OnEnable's own try can fall within the time in which changes are ignored, so it is
        // repeated once SELECTABLE_DELAY has passed.
        StartRoutine(MakeSelectableLater());
    }

    IEnumerator MakeSelectableLater()
    {
        yield return VXYielders.WaitForSeconds(SELECTABLE_DELAY);
        MakeSelectable();
    }

    void MakeSelectable()
    {
        // The state is read at the moment of the call, so a knob that was hidden during the delay
        // is left alone.
        if (CurrentStateIndex == (int)State.Visible)
            _AnchoredObject.SetCanBeSelected(true);
    }
}
