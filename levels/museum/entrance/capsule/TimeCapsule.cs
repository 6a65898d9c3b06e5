/// <summary>
/// A sealed capsule that may be opened in so many years, which are its state. They pass with its clock, or at once when it is sent through
/// time. At zero its button opens the cap, and frees what is frozen inside.
/// </summary>
internal sealed class TimeCapsule : StateMachine
{
    public const int SLOW_SPEED_AGE_AMOUNT = 15; // years
    public const string TEXT_FORMAT = "D4";

    [SoundName]
    const string CHANGE_SOUND = "TimeCapsule_Change";

    internal required TimeTravellingItem _TimeTravellingComponent;
    internal required Text _DigitalReadout;
    internal required TimeCapsuleClock _Clock;
    internal required TimeCapsuleCap _Cap;
    internal required SceneObject _CollidersCapClosed,
        _CollidersCapOpened;

    /// <summary>The socket for the loose knob.</summary>
    internal required ItemAttachPoint _SpeedDialAttachPoint;

    /// <summary>The knob that takes its place.</summary>
    internal required TimeCapsuleSpeedDial _SpeedDial;

    internal required ZedAveveRevealer _DuvuvRevealer;

    bool _isFast;

    public override void SetState(int stateIndex)
    {
        base.SetState(Math.Max(0, stateIndex));
        _DigitalReadout.Content = CurrentStateIndex.ToString(TEXT_FORMAT);
        _Cap.SetLocked(CurrentStateIndex > 0);
    }

    public void SetIsFast(bool isFast)
    {
        _isFast = isFast;
        _Clock.SetSpeed(isFast);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnEnable()
    {
        Hear(_TimeTravellingComponent.OnAged, OnAged);
        Hear(_SpeedDial.AnchoredObject.OnSettle, OnSpeedDialSettle);
        Hear(_SpeedDialAttachPoint.OnFinalItemAttached, OnSpeedDialAttached);
        Hear(_Clock.OnRevolutionComplete, OnClockRevolutionComplete);
        Hear(_Cap.OnOpenStateUpdated, OnCapOpenUpdated);
    }

    void OnSpeedDialSettle(int settleIndex) => SetIsFast(settleIndex == 1);

    void OnSpeedDialAttached(AttachableItem knob)
    {
        knob.Object.ActiveSelf = false;
        _SpeedDial.SetState(TimeCapsuleSpeedDial.State.Visible);
    }

    void OnClockRevolutionComplete()
    {
        SetState(CurrentStateIndex - 1);
        VXAudioManager.PlaySound3DAtTransform(CHANGE_SOUND, Transform, 0.3f, pitch: 1);
    }

    void OnAged() => SetState(_isFast ? 0 : CurrentStateIndex - SLOW_SPEED_AGE_AMOUNT);

    void OnCapOpenUpdated(bool isOpened)
    {
        _CollidersCapClosed.ActiveSelf = !isOpened;
        _CollidersCapOpened.ActiveSelf = isOpened;
        if (isOpened)
            _DuvuvRevealer.RevealZedAveve();
    }
}
