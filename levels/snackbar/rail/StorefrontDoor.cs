/// <summary>The door at the end of the rail. It is flung open by each chair that reaches it, and springs shut.</summary>
internal sealed class StorefrontDoor : VXObjectBase
{
    const float SHUT_ANGLE = 0.0001f; // degrees
    const float REST_SPEED = 0.01f; // squared

    internal float _openDegrees = 90;

    /// <summary>Must overshoot: the door starts to close only when it has reached <see cref="_openDegrees"/>.</summary>
    internal required HarmonicMotion.SpringSettings _openSpringSettings;

    internal required HarmonicMotion.SpringSettings _closeSpringSettings;

    Vector3 _startingForwardDir,
        _openForwardDir,
        _forwardState,
        _forwardVelocity;
    Routine? _openRoutine;
    float _heldUntil; // on the game's clock

    float Angle => Vectors.Angle(_startingForwardDir, Transform.Forward);

    /// <summary>Starts the swing anew, from shut.</summary>
    public void Open() => Restart(ref _openRoutine, OpenRoutine());

    /// <summary>Keeps the door from closing, for somebody who needs longer than a chair.</summary>
    public void Hold(float seconds) => _heldUntil = Time.Now + seconds;

    protected override void OnCreate()
    {
        _startingForwardDir = Transform.Forward;
        _openForwardDir = Vector3.Transform(_startingForwardDir, Rotations.Euler(0, _openDegrees, 0));
    }

    protected override void OnEnable() => Hear(StorefrontChair.OnArrivedAtLocationStatic, OnChairArrivedAtDoor);

    void OnChairArrivedAtDoor(StorefrontChair.Location location)
    {
        if (location == StorefrontChair.Location.Door)
            Open();
    }

    IEnumerator OpenRoutine()
    {
        _openSpringSettings.Calculate();
        _closeSpringSettings.Calculate();
        (_forwardState, _forwardVelocity) = (_startingForwardDir, Vector3.Zero);
        Transform.Rotation = Rotations.Look(_startingForwardDir);
        while (Angle < Math.Abs(_openDegrees))
        {
            SwingTowards(_openForwardDir, _openSpringSettings);
            yield return null;
        }

        while (Time.Now < _heldUntil)
        {
            SwingTowards(_openForwardDir, _openSpringSettings);
            yield return null;
        }

        while (Angle > SHUT_ANGLE || _forwardVelocity.LengthSquared() > REST_SPEED)
        {
            SwingTowards(_startingForwardDir, _closeSpringSettings);
            yield return null;
        }

        Transform.Rotation = Rotations.Look(_startingForwardDir);
    }

    void SwingTowards(Vector3 forward, HarmonicMotion.SpringSettings spring)
    {
        HarmonicMotion.Calculate(ref _forwardState, ref _forwardVelocity, forward, spring.MotionParams);
        Transform.Rotation = Rotations.Look(_forwardState);
    }
}
