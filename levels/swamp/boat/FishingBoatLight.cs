/*
 * Aims and switches the boat's searchlight by events. A new target stores the splash and starts a
 * routine, while movement updates supply the activity that keeps it going. Each frame the routine
 * turns the base and then the tilt piece part of the way, until the boat rests. The fisherman's
 * visibility only switches light and lens and leaves the aim alone.
 */
using static FishingLocations;

/// <summary>The boat's searchlight. It swings towards the splash while the boat is on its way, and is dark without a fisherman.</summary>
internal sealed class FishingBoatLight : Component
{
    const float RESTING = 0.01f; // of the boat's activity

    /// <summary>Its object is switched on and off.</summary>
    internal required Light _Light;

    internal required Renderer _LensRenderer;

    /// <summary>Turns about the vertical.</summary>
    internal required Transform _Base;

    /// <summary>A child of the base, which tilts up and down.</summary>
    internal required Transform _TiltPiece;

    internal float _rotSpeed = 10;
    internal readonly Listeners _Listeners = new();

    float _boatMoveSpeed;
    Vector3 _fishLocation;
    Routine? _adjusting;
    Color _lensColor;

    public void OnFishingLocationDetermined(BoatLocation location, Vector3 fishLocation)
    {
        _fishLocation = fishLocation;
        StartOnce(ref _adjusting, LookAtFishRoutine());
    }

    /// <summary>
    /// A turn amount of 0.5 means straight ahead, so the distance from it counts as activity beside
    /// the speed: turn 0.75 and speed 0.2 give 0.5 + 0.2 = 0.7.
    /// </summary>
    public void OnUpdateMovement(float normalizedMoveSpeed, float normalizedTurnAmt, float deltaTime) =>
        _boatMoveSpeed = Math.Clamp(MathF.Abs(Scalars.Remap(normalizedTurnAmt, 0, 1, -1, 1)) + normalizedMoveSpeed, 0, 1);

    public void OnFishermanVisibilityUpdated(bool visible)
    {
        _Light.Object.ActiveSelf = visible;
        _LensRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, visible ? _lensColor : Color.BLACK);
    }

    public IEnumerator LookAtFishRoutine()
    {
        do
        {
            // Waiting first gives the boat a frame to get going; a test made at once could still
            // see it at rest and end the routine.
            yield return null;
            if (_boatMoveSpeed > RESTING)
                TurnToFish(Math.Clamp(Time.Delta * _rotSpeed, 0, 1));
        } while (_boatMoveSpeed > RESTING);
    }

    protected override void OnCreate() => _lensColor = Color.FromVector(_LensRenderer.GetValue(ShaderProps.EMISSION_COLOR));

    protected override void OnEnable()
    {
        Hear(FishingBoat.OnBoatTargetUpdated, OnFishingLocationDetermined);
        Hear(FishingBoat.OnMovementUpdated, OnUpdateMovement);
        Hear(_Listeners.OnFishermanVisibilityUpdated, OnFishermanVisibilityUpdated);
    }

    void TurnToFish(float share)
    {
        var toFish = _fishLocation - _Base.Position;
        _Base.Rotation = Quaternion.Slerp(_Base.Rotation, Rotations.Look(toFish with { Y = 0 }), share);
        // Dropping the sideways part leaves a pure tilt. The base must have turned already, since
        // its new rotation is used here and below to get from world to local space.
        var down = Vectors.ProjectOnPlane(toFish, _Base.Right);
        _TiltPiece.LocalRotation = Quaternion.Slerp(
            _TiltPiece.LocalRotation,
            Quaternion.Conjugate(_Base.Rotation) * Rotations.Look(down),
            share
        );
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnFishermanVisibilityUpdated;
    }
}
