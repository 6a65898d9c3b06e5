/// <summary>The hand crank of an unpowered elevator. It breaks when the elevator is stolen.</summary>
internal sealed class ElevatorCrank : StateMachine
{
    internal required AnchoredInteractiveObject _CrankInteractiveObject;
    internal SceneObject[] _WholeCrankPieces = [],
        _BrokenCrankPieces = [];
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        /// <summary>The crank is not installed yet.</summary>
        Disabled = 0,
        Whole = 1,
        Broken = 2,
    }

    public void SetBroken(bool broken)
    {
        SetState((int)(broken ? State.Broken : State.Whole));
        SetPiecesActive(_WholeCrankPieces, !broken);
        SetPiecesActive(_BrokenCrankPieces, broken);
    }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (stateIndex == (int)State.Disabled)
            Object.ActiveSelf = false;
    }

    public override void LoadIntoState(int stateIndex)
    {
        SetBroken(stateIndex == (int)State.Broken);
        base.LoadIntoState(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!LoadedFromSave)
            SetBroken(false);
    }

    protected override void OnEnable() => Hear(_Listeners.OnElevatorStolen, Break);

    void Break()
    {
        _CrankInteractiveObject.ResetMovementAmount();
        SetBroken(true);
    }

    static void SetPiecesActive(SceneObject[] pieces, bool isActive)
    {
        foreach (var piece in pieces)
            piece.ActiveSelf = isActive;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnElevatorStolen;
    }
}
