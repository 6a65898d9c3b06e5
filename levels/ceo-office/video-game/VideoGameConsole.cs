/// <summary>
/// The console of the <see cref="VideoGame"/>. One battery powers it, and its button starts the game and makes its character jump.
/// </summary>
internal sealed class VideoGameConsole : StateMachine
{
    internal required ItemAttachPoint _BatteryAttachPoint;
    internal required PushButtonAdvanced _Button;

    /// <summary>The console's art, with the button.</summary>
    internal required SceneObject _Container;

    internal readonly Delegates _Delegates = new();

    bool _isPowered;

    public enum State
    {
        Invisible = 0,
        Visible = 1,
    }

    public bool IsPowered => _isPowered;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _Container.ActiveSelf = stateIndex == (int)State.Visible;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable()
    {
        Hear(_BatteryAttachPoint.OnItemAttached, OnBatteryAttached);
        Hear(_BatteryAttachPoint.OnItemDetached, OnBatteryDetached);
        Hear(_Button.OnActivate, OnButtonActivated);
        Hear(CEOCharacter.OnEndingScenarioStart, Appear);
    }

    void Appear() => SetState((int)State.Visible);

    void OnBatteryAttached(AttachableItem battery) => SetPowered(true);

    void OnBatteryDetached(AttachableItem battery) => SetPowered(false);

    void SetPowered(bool isPowered)
    {
        if (_isPowered == isPowered)
            return;

        _isPowered = isPowered;
        _Delegates.OnPowerUpdated?.Invoke(isPowered);
    }

    void OnButtonActivated()
    {
        (_isPowered ? _Delegates.OnButtonPushed : _Delegates.OnRefused)?.Invoke();
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnPowerUpdated;
        public BasicEventData? OnButtonPushed;

        /// <summary>The button was pushed without power.</summary>
        public BasicEventData? OnRefused;
    }
}
