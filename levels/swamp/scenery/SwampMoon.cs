/// <summary>The moon over the swamp, as near as the station's tractor beam holds it.</summary>
internal sealed class SwampMoon : StateMachine
{
    /// <summary>
    /// Takes the scale in place of this object's own transform, whose scale is left alone.
    /// </summary>
    internal required Transform _ScaleContainer;
    internal float _farScale = 1,
        _closeScale = 1;
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        Far = 0,
        Close = 1,
    }

    /// <summary>
    /// The size changes at once, with no tween. An index that is neither Far nor Close still goes
    /// to the base, but leaves the size as it was.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        var state = (State)stateIndex;
        if (state is State.Far or State.Close)
            _ScaleContainer.LocalScale = (state == State.Close ? _closeScale : _farScale) * Vector3.One;
    }

    /// <summary>
    /// Goes through SetState, so that the kept state and the visible size change together.
    /// </summary>
    public void OnMoonClose() => SetState((int)State.Close);

    public void OnMoonFar() => SetState((int)State.Far);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMoonClose, OnMoonClose);
        Hear(_Listeners.OnMoonFar, OnMoonFar);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    internal sealed class Listeners
    {
        public BasicEventData? OnMoonClose,
            OnMoonFar;
    }
}
