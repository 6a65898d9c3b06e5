/// <summary>
/// Turns a whole floor about its forward axis, between orientations that each have their own elevator stop. Its state is the orientation.
/// </summary>
internal sealed class FloorRotator : StateMachine
{
    /// <summary>Passes the old and the new orientation.</summary>
    public sealed class RotationEvent : VXEvent<RotationSettings, RotationSettings>;

    internal required Floor _Floor;

    /// <summary>Raised with the new orientation's index.</summary>
    [Raises]
    internal IntEventData? _OnOrientationChanged;

    internal int _startingRotationIndex;
    internal required RotationSettings[] _RotationSettings;

    Vector3 _startingPosition;

    /// <summary>Runs with the old and the new orientation.</summary>
    public RotationEvent OnFloorRotateStart { get; } = new();

    /// <inheritdoc cref="OnFloorRotateStart"/>
    public RotationEvent OnFloorRotateComplete { get; } = new();

    public int CurrentRotationIndex { get; private set; }

    public bool ShouldStayInCurrentOrientation() => _RotationSettings[CurrentRotationIndex].StayInOrientationWhenLeaving;

    /// <summary>Turns at once. An index outside the orientations, as from an edited save, means the nearest one.</summary>
    public void Rotate(int rotationIndex)
    {
        rotationIndex = Math.Clamp(rotationIndex, 0, _RotationSettings.Length - 1);
        if (rotationIndex == CurrentRotationIndex)
            return;

        var (from, to) = (_RotationSettings[CurrentRotationIndex], _RotationSettings[rotationIndex]);
        OnFloorRotateStart.Raise(from, to);
        Transform.SetPose(to.MoveFloorPosition ? to.FloorPosition : _startingPosition, to.Rotation);
        Transform.MarkTeleport();
        _Floor.UpdateBounds();
        _Floor.SetActiveLocation(to.ElevatorLocationIndex);
        OnFloorRotateComplete.Raise(from, to);
        CurrentRotationIndex = rotationIndex;
        SetState(rotationIndex);
        _OnOrientationChanged?.Invoke(rotationIndex);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        Rotate(stateIndex);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _startingPosition = Transform.Position;
        for (var i = 0; i < _RotationSettings.Length; i++)
            (_RotationSettings[i].Index, _RotationSettings[i].Rotation) = (
                i,
                Transform.Rotation * Rotations.AxisAngle(Vector3.UnitZ, _RotationSettings[i].RotationAmount)
            );

        if (!LoadedFromSave)
            Rotate(_startingRotationIndex);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>One orientation of the floor.</summary>
    internal struct RotationSettings
    {
        /// <summary>Degrees about the rotator's forward axis.</summary>
        internal float _rotationAmount;

        internal int _elevatorLocationIndex;

        /// <summary>The floor stands at <see cref="_floorPosition"/>, in world space, while it has this orientation.</summary>
        internal bool _moveFloorPosition;

        internal Vector3 _floorPosition;

        /// <summary>The floor doesn't turn back when the cabin leaves.</summary>
        internal bool _stayInOrientationWhenLeaving;

        public readonly float RotationAmount => _rotationAmount;
        public readonly int ElevatorLocationIndex => _elevatorLocationIndex;
        public readonly bool MoveFloorPosition => _moveFloorPosition;
        public readonly Vector3 FloorPosition => _floorPosition;
        public readonly bool StayInOrientationWhenLeaving => _stayInOrientationWhenLeaving;

        /// <summary>Set by the rotator when it is created.</summary>
        public int Index { get; set; }

        /// <summary>In world space. Set by the rotator when it is created.</summary>
        public Quaternion Rotation { get; set; }
    }
}
