/// <summary>
/// The hive's lid. The keeper lifts it with his right hand, and the hall's light follows it.
/// It shuts when the television makes the keeper vanish.
/// </summary>
internal sealed class BeeHiveCeiling : StateMachine
{
    internal required FloorData _BeeHiveFloorData;
    internal required CharacterData _BeeKeeperData;
    internal required LightingConfigData _CeilingClosedConfigData,
        _CeilingOpenConfigData;

    /// <summary>The shaft of light that falls in through the opening.</summary>
    internal required Renderer _Daylight;

    /// <summary>The lid's rotation when it is fully open, in degrees. Negative lifts what lies ahead of the hinge.</summary>
    internal float _maxOpenAngle = -55;

    BeeKeeperCharacter? _BeeKeeper;
    Floor _BeeHiveFloor = null!;
    MultiConfigLightingApplicator _lighting = null!;
    int _ceilingClosedConfigIndex,
        _ceilingOpenConfigIndex;
    Quaternion _closedRot,
        _openRot;
    Routine? _openRoutine;
    /// <summary>
    /// The first decides whether light is blended or simply chosen. The second keeps
    /// FollowKeepersHand running, and the keeper's two ceiling callbacks switch it.
    /// </summary>
    bool _isPlayerOnBeeHiveFloor,
        _isBeingOpenedByBeeKeeper;

    public enum State
    {
        Closed = 0,
        Open = 1,
    }

    /// <summary>Runs when the keeper has let go of the lid.</summary>
    public VXCallback OnOpenComplete { get; } = new();

    public bool IsOpen => CurrentStateIndex == (int)State.Open;

    /// <summary>
    /// With instantly false, the lid only begins to follow the keeper's hand. The state remains
    /// Closed, and IsOpen false, until he lets go.
    /// </summary>
    public void Open(bool instantly)
    {
        if (IsOpen)
            return;

        if (!instantly)
        {
            Restart(ref _openRoutine, FollowKeepersHand());
            return;
        }

        SetState((int)State.Open);
        ChooseLighting(_ceilingOpenConfigIndex);
        SetOpenAmount(1);
    }

    public void Close()
    {
        // This also skips a lid that is still being lifted, because it doesn't count as open until
        // the keeper has finished.
        if (!IsOpen)
            return;

        SetState((int)State.Closed);
        ChooseLighting(_ceilingClosedConfigIndex);
        SetOpenAmount(0);
    }

    /// <param name="value">0 to 1.</param>
    public void SetOpenAmount(float value)
    {
        // The amount is a share of the full turn: at -55 degrees, 0.5 lifts the lid by 27.5.
        Transform.Rotation = Quaternion.Slerp(_closedRot, _openRot, value);
        _Daylight.Enabled = value > 0;
        _Daylight.SetInstancedProperty(ShaderProps.VISIBILITY, value);
        if (_isPlayerOnBeeHiveFloor)
            _lighting.BlendToConfig(_ceilingOpenConfigIndex, value);
    }

    public override void LoadIntoState(int stateIndex)
    {
        // The lid moves before the base takes over the state. Open and Close compare with the
        // current state, so in the reverse order they would find it already reached and leave lid
        // and light untouched.
        Toggle((State)stateIndex);
        base.LoadIntoState(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        Toggle((State)stateIndex);
        base.OverrideInitialState(stateIndex);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _BeeKeeper = CharacterManager.GetCharacter<BeeKeeperCharacter>(_BeeKeeperData);
        _BeeHiveFloor = FloorManager.GetFloor(_BeeHiveFloorData)!;
        _lighting = _BeeHiveFloor.Object.Get<MultiConfigLightingApplicator>()!;
        _ceilingClosedConfigIndex = _lighting.GetIndexOfConfig(_CeilingClosedConfigData);
        _ceilingOpenConfigIndex = _lighting.GetIndexOfConfig(_CeilingOpenConfigData);
        // The lid must still be shut here, since its present rotation becomes the closed one.
        // Multiplying on the right turns it about its own X axis, whatever way the hive faces.
        _closedRot = Transform.Rotation;
        _openRot = _closedRot * Rotations.AxisAngle(Vector3.UnitX, _maxOpenAngle);
        _Daylight.Enabled = false;
    }

    protected override void OnEnable()
    {
        Hear(_BeeHiveFloor.OnElevatorArrived, OnElevatorArrived);
        Hear(_BeeHiveFloor.OnElevatorDeparting, OnElevatorDeparting);
        Hear(_BeeKeeper?.OnVisibilityUpdated, OnBeeKeeperVisibilityUpdated);
        Hear(_BeeKeeper?.OnCeilingOpenStart, OnCeilingOpenStart);
        Hear(_BeeKeeper?.OnCeilingOpenComplete, OnCeilingOpenComplete);
    }

    void Toggle(State state)
    {
        if (state == State.Open)
            Open(instantly: true);
        else
            Close();
    }

    /// <summary>Changes the light. On another floor nobody sees a blend, so it is chosen when the player arrives.</summary>
    void ChooseLighting(int configIndex)
    {
        if (_isPlayerOnBeeHiveFloor)
            _lighting.StartBlend(configIndex);
        else
            _lighting.SetLightingConfig(configIndex);
    }

    IEnumerator FollowKeepersHand()
    {
        var hand = _BeeKeeper!.BodyRefs._HandRight!;
        _lighting.StartBlend(_ceilingOpenConfigIndex);
        while (_isBeingOpenedByBeeKeeper)
        {
            yield return null;
            // Dropping the sideways part leaves the hand's angle above the Z axis as seen from the
            // hinge. With a maximum of -55, a hand at 27.5 degrees gives 0.5, and one at 70 is
            // held at 1.
            var toHand = Vectors.ProjectOnPlane(hand.Position - Transform.Position, Vector3.UnitX);
            SetOpenAmount(Math.Clamp(Vectors.Angle(Vector3.UnitZ, toHand) / MathF.Abs(_maxOpenAngle), 0, 1));
        }

        SetState((int)State.Open);
        // SetOpenAmount leaves the light alone while the player is on another floor, so the open
        // configuration is chosen here for his arrival.
        if (!_isPlayerOnBeeHiveFloor)
            _lighting.SetLightingConfig(_ceilingOpenConfigIndex);

        // Comes after SetState, so that listeners already find IsOpen true.
        OnOpenComplete.Run();
    }

    void OnElevatorArrived() => _isPlayerOnBeeHiveFloor = true;

    void OnElevatorDeparting() => _isPlayerOnBeeHiveFloor = false;

    void OnCeilingOpenStart()
    {
        // Has to be set before Open, because the routine tests it before its first wait and would
        // otherwise finish without following the hand.
        _isBeingOpenedByBeeKeeper = true;
        Open(instantly: false);
    }

    /// <summary>
    /// Only ends the loop. The routine itself then sets the state and reports completion.
    /// </summary>
    void OnCeilingOpenComplete() => _isBeingOpenedByBeeKeeper = false;

    void OnBeeKeeperVisibilityUpdated(bool isVisible)
    {
        // Three things must hold together: the keeper has vanished, he wasn't chased away, and the
        // player is on another floor. Without a keeper the comparison with false fails, and the
        // lid stays as it is.
        if (!isVisible && _BeeKeeper?.IsChasedAway == false && !_isPlayerOnBeeHiveFloor)
            Close();
    }
}
