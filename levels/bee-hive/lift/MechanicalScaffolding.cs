/// <summary>
/// The construction bee's lift: one piece travels along the comb, another up and down it, and the bee sits in its carriage. A full battery
/// of the station's puts it into overdrive.
/// </summary>
internal sealed class MechanicalScaffolding : Component
{
    internal required MechanicalScaffoldingMovingPiece _LateralMover,
        _VerticalMover;
    internal required CharacterData _ConstructionBeeData;
    internal required Transform _CarriageAttachPoint;

    /// <summary>Lit while the lift has power.</summary>
    internal required SceneObject _Light;

    internal required ItemData _SpaceStationBatteryData;

    /// <summary>How the bee sits in the carriage.</summary>
    internal TransformSettings _beeAttachSettings = new();

    internal float _normalMaxSpeed = 1; // metres a second
    internal float _overdriveMaxSpeed = 1; // metres a second
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// How many of the two pieces are on the move. OnMoveStatusUpdated reports when it leaves or
    /// reaches zero.
    /// </summary>
    int _movingPiecesCount;
    bool _canMove = true;

    public MechanicalScaffoldingMovingPiece LateralMover => _LateralMover;
    public MechanicalScaffoldingMovingPiece VerticalMover => _VerticalMover;
    public Transform CarriageAttachPoint => _CarriageAttachPoint;
    public TransformSettings BeeAttachSettings => _beeAttachSettings;

    public VXCallback<bool> OnMoveStatusUpdated { get; } = new();
    public VXCallback<bool> OnOverdriveStatusUpdated { get; } = new();

    /// <summary>The speed at full lever, 0 without power.</summary>
    public float MaxSpeed => MechanicalScaffoldingControlPanel.IsPowered ? TopSpeed : 0;

    /// <summary>The speed at full lever, if there is power.</summary>
    public float TopSpeed => IsInOverdrive ? _overdriveMaxSpeed : _normalMaxSpeed;

    /// <summary>
    /// Listeners run on a change and not on a repeated value. The field is written first, so a
    /// handler that reads TopSpeed gets the new speed.
    /// </summary>
    public bool IsInOverdrive
    {
        get;
        set
        {
            if (value == field)
                return;

            field = value;
            OnOverdriveStatusUpdated.Run(value);
        }
    }

    /// <summary>
    /// A plain switch, not a count: a single true releases the lift however many times it was told
    /// false. Listeners hear changes alone.
    /// </summary>
    public void SetCanMove(bool canMove)
    {
        if (canMove == _canMove)
            return;

        _canMove = canMove;
        _Delegates.OnCanMoveUpdated?.Invoke(canMove);
    }

    public void IncrementMovingPiecesCount() => SetMovingPiecesCount(_movingPiecesCount + 1);

    public void DecrementMovingPiecesCount() => SetMovingPiecesCount(_movingPiecesCount - 1);

    /// <summary>
    /// Reports the lift as a whole. Going from 0 to 1 runs the callback with true, 1 to 2 and 2 to
    /// 1 run nothing, and 1 to 0 runs it with false.
    /// </summary>
    public void SetMovingPiecesCount(int count)
    {
        if (count == _movingPiecesCount)
            return;

        var wasMoving = _movingPiecesCount > 0;
        _movingPiecesCount = count;
        // The comparison with 0 binds tighter than the inequality, so this asks whether moving or
        // not has changed.
        if (count > 0 != wasMoving)
            OnMoveStatusUpdated.Run(count > 0);
    }

    /// <summary>
    /// Seats the bee at the same position that the bee's OnStart later takes as its reference for
    /// returning from a launch.
    /// </summary>
    protected override void OnCreate()
    {
        var bee = CharacterManager.GetCharacter<ConstructionBeeCharacter>(_ConstructionBeeData)!;
        bee.Transform.SetParent(_CarriageAttachPoint);
        bee.Transform.SetLocalPose(_beeAttachSettings.Position, _beeAttachSettings.Rotation);
        _LateralMover.Init(this);
        _VerticalMover.Init(this);
        // Dark until OnPoweredUpdated says otherwise; the panel runs that on changes, not for the
        // state at the start.
        _Light.ActiveSelf = false;
    }

    protected override void OnEnable()
    {
        // Every start of a piece must be matched by one settling, or the count drifts and the lift
        // seems to move for good.
        foreach (var piece in (ReadOnlySpan<MechanicalScaffoldingMovingPiece>)[_LateralMover, _VerticalMover])
        {
            Hear(piece.OnMoveStart, IncrementMovingPiecesCount);
            Hear(piece.OnSettle, OnPieceSettled);
        }

        // The panel announces the battery before it evaluates the power, so overdrive is already
        // right when the power comes on.
        Hear(MechanicalScaffoldingControlPanel.OnBatteryAttachmentUpdated, OnBatteryAttachmentUpdated);
        Hear(MechanicalScaffoldingControlPanel.OnPoweredUpdated, OnPoweredUpdated);
    }

    void OnPieceSettled(int settleIndex) => DecrementMovingPiecesCount();

    /// <summary>
    /// An empty slot gives null, which differs from the battery data and ends the test before the
    /// charge is read. A full battery of another kind gives no overdrive either.
    /// </summary>
    void OnBatteryAttachmentUpdated(Battery? battery) =>
        IsInOverdrive = battery?.Item.Data == _SpaceStationBatteryData && battery.IsInState(Battery.State.Full);

    void OnPoweredUpdated(bool isPowered) => _Light.ActiveSelf = isPowered;

    internal sealed class Delegates
    {
        public BoolEventData? OnCanMoveUpdated;
    }
}
