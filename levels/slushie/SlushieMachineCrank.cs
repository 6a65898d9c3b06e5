/// <summary>A crank that comes off once it has been turned far enough, either way. Add it to the crank's own object.</summary>
internal sealed class SlushieMachineCrank : StateMachine
{
    /// <summary>The loose crank, which waits inactive.</summary>
    internal required ItemData _CrankItemData;

    /// <summary>
    /// Holds the interactor that Break lets go of before this object is hidden.
    /// </summary>
    internal required AnchoredInteractiveObject _AnchoredCrank;
    /// <summary>
    /// Compared with travel summed in both directions, so with 90 a swing of 45 forward and 45 back
    /// is enough.
    /// </summary>
    internal required float _amountToCrankBeforeBreak; // degrees

    [SoundName]
    internal string _crankBreakSound = "Slushie_Crank_Break";
    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    Item? _CrankItem;
    /// <summary>
    /// Starts at 0, so the first move event adds the angle between 0 and the crank's amount at that
    /// time.
    /// </summary>
    float _lastMoveAmount,
        _totalMoveAmount;

    public enum State
    {
        NotBroken = 0,
        Broken = 1,
    }

    bool IsBroken => CurrentStateIndex == (int)State.Broken;

    /// <summary>
    /// Restores the broken look without going through Break, so there is no sound, no event and no
    /// loose crank put in place.
    /// </summary>
    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        if (IsBroken)
            Object.ActiveSelf = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _CrankItem = ItemManager.GetItem(_CrankItemData);
    }

    protected override void OnEnable() => Hear(_Listeners.OnCrankMove, OnCrankMove);

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>
    /// Moving from 350 to 10 adds 20, not 340, and going back to 350 adds another 20.
    /// </summary>
    void OnCrankMove(float current, float normalized)
    {
        // The crank's amount wraps after a full turn, which must not count as another.
        SetTotalMoveAmount(_totalMoveAmount + MathF.Abs(Scalars.DeltaAngle(_lastMoveAmount, current)));
        _lastMoveAmount = current;
    }

    /// <summary>
    /// Later moves may still add to the total, so the state check is what keeps Break from running
    /// twice.
    /// </summary>
    void SetTotalMoveAmount(float degrees)
    {
        _totalMoveAmount = degrees;
        if (!IsBroken && _totalMoveAmount >= _amountToCrankBeforeBreak)
            Break();
    }

    void Break()
    {
        // Set before the hand is released and listeners are told, so that a crank move they cause
        // finds the crank already broken.
        SetState((int)State.Broken);
        _AnchoredCrank.GetInteractor()?.ForceDeselect();
        _Delegates.OnCrankBreak?.Invoke();
        VXAudioManager.PlaySound3DAtTransform(_crankBreakSound, Transform);
        // Posed while still inactive, so that the loose crank appears exactly where the fixed one
        // vanishes.
        _CrankItem?.Transform.SetPose(Transform.Position, Transform.Rotation);
        _CrankItem?.Object.ActiveSelf = true;
        Object.ActiveSelf = false;
    }

    internal sealed class Listeners
    {
        public TwoFloatEventData? OnCrankMove;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnCrankBreak;
    }
}
