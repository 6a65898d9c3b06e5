/// <summary>The button on the CEO's desk that raises the projector. It appears with the crisis.</summary>
internal sealed class CEOOfficeProjectorButton : StateMachine
{
    /// <summary>Not this component's own object, or it would hear nothing while hidden.</summary>
    internal required SceneObject _ButtonObject;

    internal required PushButtonAdvanced _Button;
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        Hidden = 0,
        Visible = 1,
    }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _ButtonObject.ActiveSelf = (State)stateIndex == State.Visible;
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnEnableButton, Show);
        Hear(_Listeners.OnDisableButton, Hide);
        Hear(_Listeners.LockButtonForEnding, Lock);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void Show() => SetState((int)State.Visible);

    void Hide() => SetState((int)State.Hidden);

    void Lock() => _Button.SetCanBeSelected(false);

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableButton,
            OnDisableButton,
            LockButtonForEnding;
    }
}
