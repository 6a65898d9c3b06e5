/// <summary>The frog's chair. It rocks while he is awake, and kicks back when he leaps off.</summary>
internal sealed class SwampRockingChair : VXObjectBase
{
    const float KICK_TIME = 1.5f; // seconds
    /// <summary>
    /// Negative, so the chair first tips against the direction of _maxRotAngle. With an angle of 5
    /// degrees the kick is 15 degrees.
    /// </summary>
    const float KICK_SCALE = -3; // in rocking amplitudes
    const int KICK_VIBRATO = 5;
    const float KICK_ELASTICITY = 1;

    internal required CharacterData _FrogData;
    internal required float _maxRotAngle; // degrees about the right axis
    /// <summary>
    /// At 0.5 a swing from one end to the other takes two seconds, and there and back takes four.
    /// </summary>
    internal float _rockSpeed = 1; // swings a second

    /// <summary>The frog's local pose on the chair.</summary>
    internal required TransformSettings _frogAttachSettings;

    internal readonly Listeners _Listeners = new();

    FrogCharacter? _Frog;
    Quaternion _defaultRot,
        _maxRot;
    float _currentRotAmt;

    /// <summary>
    /// 0 is the rest pose and 1 the full tilt. The amount is kept so that a later settling can
    /// start from where the chair stands.
    /// </summary>
    public void SetRockingChairRotation(float rotAmount)
    {
        _currentRotAmt = rotAmount;
        Transform.Rotation = Quaternion.Slerp(_defaultRot, _maxRot, rotAmount);
    }

    /// <summary>
    /// Awake and Asleep both bring the chair back to rest first; Awake then goes on to rock. Other
    /// states leave the running motion alone.
    /// </summary>
    public void OnFrogStateUpdated(int stateIndex)
    {
        if (stateIndex is not ((int)FrogCharacter.State.Awake or (int)FrogCharacter.State.Asleep))
            return;

        Tween.Kill(this);
        var settling = SwingTo(0, from: _currentRotAmt);
        if (stateIndex == (int)FrogCharacter.State.Awake)
            settling.OnComplete(RockLoop);
    }

    public void OnFrogLaunch()
    {
        // The frog is let go before the kick, or the chair would swing him along.
        _Frog?.Transform.SetParent(null);
        // Rocking and kick both write the rotation, so the one has to end before the other begins.
        Tween.Kill(this);
        Tween.PunchRotation(Transform, Vector3.UnitX * (_maxRotAngle * KICK_SCALE), KICK_TIME, KICK_VIBRATO, KICK_ELASTICITY).Target(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Frog = CharacterManager.GetCharacter<FrogCharacter>(_FrogData);
        _defaultRot = Transform.Rotation;
        _maxRot = _defaultRot * Rotations.AxisAngle(Vector3.UnitX, _maxRotAngle);
    }

    protected override void OnEnable()
    {
        Hear(_Frog?.OnStateUpdated, OnFrogStateUpdated);
        Hear(_Listeners.OnFrogLaunch, OnFrogLaunch);
    }

    protected override void OnStart() => StartRoutine(SeatFrog());

    /// <summary>
    /// Seats the frog unless he is in the water. A frame later it looks again, and stops the
    /// rocking if he has turned out to be there after all.
    /// </summary>
    IEnumerator SeatFrog()
    {
        if (_Frog is not { } frog)
            yield break;

        if (frog.CurrentState != FrogCharacter.State.InWater)
        {
            frog.Transform.SetParent(Transform);
            frog.Transform.SetLocalPose(_frogAttachSettings.Position, _frogAttachSettings.Rotation);
        }

        yield return null;
        if (frog.CurrentState == FrogCharacter.State.InWater)
            Tween.Kill(this);
    }

    /// <summary>
    /// Starts from 0 without a jump, because it runs when the settling has reached 0.
    /// </summary>
    void RockLoop() => SwingTo(1, from: 0).Loops(Tween.INFINITE, LoopKind.Yoyo);

    /// <summary>
    /// Target(this) is what lets Tween.Kill(this) find the swing.
    /// </summary>
    Tween SwingTo(float end, float from) =>
        Tween.Value(from, end, _rockSpeed, SetRockingChairRotation).SpeedBased().Ease(Ease.InOutSine).Target(this);

    internal sealed class Listeners
    {
        public BasicEventData? OnFrogLaunch;
    }
}
