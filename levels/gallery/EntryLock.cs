/// <summary>Whether a level's entrance has been unlocked. The state is saved, so the player unlocks it only once.</summary>
internal sealed class EntryLock : StateMachine
{
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    public enum State { Locked = 0, Open = 1 }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (stateIndex == (int)State.Open)
            _Delegates.OnOpened?.Invoke();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable() => _Listeners.OnOpen?.Subscribe(Open);

    protected override void OnDisable() => _Listeners.OnOpen?.Unsubscribe(Open);

    void Open()
    {
        SetState((int)State.Open);
        SessionManager.instance?.RequestSave();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnOpen;
    }

    internal sealed class Delegates
    {
        /// <summary>Raised on unlocking, and also when a save is loaded with the lock open.</summary>
        public BasicEventData? OnOpened;
    }
}
