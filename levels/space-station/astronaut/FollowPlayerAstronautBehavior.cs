/*
 * Moves the astronaut with a spring towards a point near the player, inside the region of the
 * current window. A change of region first asks for activation, then puts him at the new entrance
 * and tells the listeners; from then on the loop in BehaviorRoutine calls FloatWithin once a
 * frame. The loop idles until there is a region and InitFloatSettings has prepared the spring.
 */
using static AstronautCharacter;

/// <summary>The astronaut floats after the player, from window to window.</summary>
internal sealed class FollowPlayerAstronautBehavior : AstronautBehaviorBase
{
    const float MIN_SQR_SPEED = 0.01f; // below it the astronaut counts as still
    const float DISTANCE_FROM_FACE = 0.18f; // metres behind the region's near face: closer, the glass would flatten the astronaut's own

    /// <summary>
    /// A damping ratio of 1 is critical: he settles without swinging past the target.
    /// </summary>
    internal HarmonicMotion.SpringSettings _floatSettings = new() { _dampingRatio = 1, _frequency = 1.6f };

    /// <summary>Metres between the astronaut and the point of the region nearest to the player, before he sets off.</summary>
    internal float _maxDistFromPlayer = 1;

    /// <summary>
    /// Kept through Deactivate, so when he resumes at the same window he floats on from where he is
    /// instead of jumping to the entrance.
    /// </summary>
    AstronautFloatRegion? _currentFloatRegion;
    Vector3 _currentFloatDestination,
        _currentVelocity;

    public VXCallback<AstronautFloatRegion> OnAstronautMoveToFloatRegion { get; } = new();

    public override void Deactivate()
    {
        base.Deactivate();
        _Astronaut.LookAt?.SetLookingAtPlayer(false);
        _Astronaut.Anim.CompleteFloatMovement();
    }

    protected override void OnEnable() => Hear(AstronautFloatRegionController.OnActiveRegionChanged, OnActiveRegionChanged);

    protected override void OnStart() => StartRoutine(InitFloatSettings());

    protected override IEnumerator BehaviorRoutine()
    {
        _Astronaut.LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
        SetCurrentFloatRegion(AstronautFloatRegionController.ActiveRegion);
        while (true)
        {
            yield return VXYielders.EndOfFrame;
            if (_currentFloatRegion.Live() is { } region && _floatSettings.IsInitialized && Time.Delta > 0)
                FloatWithin(region);
        }
    }

    void FloatWithin(AstronautFloatRegion region)
    {
        var nearPlayer = region.GetClosestPointInRegionToPlayer() - DISTANCE_FROM_FACE * region.Transform.Forward;
        // At 0.8 m the old destination stands, at 1.2 m it becomes the new point. He still goes
        // all the way there, since closing in doesn't reset it.
        if (Vector3.Distance(nearPlayer, _Astronaut.AlignmentReferencePoint.Position) > _maxDistFromPlayer)
            _currentFloatDestination = nearPlayer;

        var position = Transform.Position;
        // The destination is meant for the reference point, but the root is what moves, so the
        // turned offset between them comes off.
        var target = _currentFloatDestination - Vector3.Transform(_Astronaut.AlignmentReferenceLocalPos, Transform.Rotation);
        HarmonicMotion.Calculate(ref position, ref _currentVelocity, target, _floatSettings.MotionParams);
        Transform.Position = position;
        if (_currentVelocity.LengthSquared() > MIN_SQR_SPEED)
            _Astronaut.Anim.StartFloatMovement();
        else
            _Astronaut.Anim.CompleteFloatMovement();
    }

    void SetCurrentFloatRegion(AstronautFloatRegion? region)
    {
        if (!IsActive || region is null || region == _currentFloatRegion)
            return;

        // The pose must be set before the destination, which is taken from the reference point at
        // its new place. Old speed would carry over to the new window.
        _currentFloatRegion = region;
        _currentVelocity = Vector3.Zero;
        Transform.SetPose(region.EntrancePoint.Position, region.EntrancePoint.Rotation);
        // Or the astronaut would drift off to the window that he has left.
        _currentFloatDestination = region.GetClosestPointInRegion(_Astronaut.AlignmentReferencePoint.Position);
        OnAstronautMoveToFloatRegion.Run(region);
    }

    void OnActiveRegionChanged(AstronautFloatRegion? region)
    {
        // Activation comes first because SetCurrentFloatRegion ignores an inactive behaviour. A
        // change missed during the plasma ball is made up for when BehaviorRoutine next reads
        // ActiveRegion.
        if (_Astronaut.CurrentBehavior?._state != BehaviorState.TouchingPlasmaBall)
            TryActivateBehavior();

        SetCurrentFloatRegion(region);
    }

    IEnumerator InitFloatSettings()
    {
        yield return null;
        _floatSettings.Calculate();
    }
}
