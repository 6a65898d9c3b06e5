/// <summary>
/// A fly of the <see cref="FlySwarm"/>. It buzzes from point to point, until it is sent to a sticky target, where it stays.
/// </summary>
internal sealed class Fly : Follower
{
    // Seconds.
    const float GROW_TIME = 1;
    const float SHRINK_TIME = 1;

    /// <summary>
    /// Applied to the angle that remains, so the turn slows as it closes: with a fixed heading,
    /// about 35% of the angle is left after 10 frames (0.9 to the power of 10).
    /// </summary>
    const float TURN_SHARE = 0.1f; // of the angle to where it flies, each frame

    internal required Renderer _Renderer;
    internal HarmonicMotion.SpringSettings _SpringSettings = new(0.5f, 6);

    FlySwarm _swarm = null!;
    Vector3 _destination,
        _currentState,
        _currentVelocity;

    /// <summary>
    /// Already true while a despawned fly is still shrinking, which is why Spawn has to clear up
    /// before it starts.
    /// </summary>
    public bool AvailableForSpawn { get; private set; }

    public void Init(FlySwarm swarm)
    {
        _swarm = swarm;
        AvailableForSpawn = true;
        Transform.SetParent(swarm.Transform);
        Transform.LocalScale = Vector3.Zero;
        Object.ActiveSelf = false;
    }

    /// <summary>Also takes over a fly that is still fading out.</summary>
    public void Spawn(Vector3 spawnPoint, Vector3 destination)
    {
        // A DespawnRoutine left running would switch the new fly off at its end, and the old
        // shrinking tween would fight the growing one.
        StopRoutines();
        Tween.Kill(Transform);
        Transform.Position = spawnPoint;
        Transform.MarkTeleport();
        (_currentState, _currentVelocity) = (spawnPoint, Vector3.Zero);
        Object.ActiveSelf = true;
        Tween.Scale(Transform, 1, GROW_TIME).Ease(Ease.InSine);
        SetDestination(destination);
        StartRoutine(FlyToDestinationRoutine());
        AvailableForSpawn = false;
    }

    /// <summary>
    /// The flight routine is not stopped here: it keeps running beside DespawnRoutine and carries
    /// the fly outwards while it shrinks.
    /// </summary>
    public void Despawn(bool instantly)
    {
        AvailableForSpawn = true;
        Tween.Kill(Transform);
        // A fly in an inactive hierarchy can't play the fade, so it goes back directly.
        if (instantly || !Object.ActiveInHierarchy)
            ReturnToSwarm();
        else
            StartRoutine(DespawnRoutine());
    }

    public void SetDestination(Vector3 destination) => _destination = destination;

    /// <summary>
    /// Stopping the routines ends the endless flight to _destination, which would otherwise move
    /// the fly as well and pull it off its target after landing.
    /// </summary>
    public void SetTargetAndStick(FollowTarget target, FollowTarget.FollowLocation location)
    {
        SetTarget(target, location);
        StopRoutines();
        StartRoutine(FlyToTargetAndStickRoutine(target, location.transform));
    }

    /// <summary>For what pulls the fly off its target, on which it may not even have landed yet.</summary>
    public void LeaveTarget()
    {
        // Afterwards no routine moves the fly, and it keeps its current parent, so the caller
        // decides where it goes until it is despawned or spawned again.
        StopRoutines();
        SetTarget(null, null);
        SetTongueAvoidanceAmount(0);
    }

    /// <summary>One frame of flight.</summary>
    public void FlyToPosition(Vector3 position)
    {
        var towards = position - Transform.Position;
        // The limit is a squared length, so it stands for 0.0001 metres. Closer than that there is
        // no usable direction to look in.
        if (towards.LengthSquared() > 1e-8f)
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotations.Look(towards), TURN_SHARE);

        // Only the speed of the spring is used. The fly moves along its own nose, so it flies
        // curves while it turns: a velocity of (3, 0, 4) has length 5, which in 0.02 seconds gives
        // 0.1 metres forward.
        _currentState = Transform.Position;
        HarmonicMotion.Calculate(ref _currentState, ref _currentVelocity, position, _SpringSettings.MotionParams);
        Transform.Position += Transform.Forward * (Time.Delta * _currentVelocity.Length());
    }

    /// <param name="amount">1 for a fly that dodges the tongue, 0 for one that can't.</param>
    public void SetTongueAvoidanceAmount(float amount) => _Renderer.SetInstancedProperty(ShaderProps.TONGUE_AVOIDANCE_AMOUNT, amount);

    protected override void OnStart() => StartRoutine(InitSpring());

    IEnumerator InitSpring()
    {
        yield return null;
        _SpringSettings.Calculate();
    }

    IEnumerator FlyToDestinationRoutine()
    {
        while (true)
        {
            yield return VXYielders.EndOfFrame;
            // Copied each frame to follow a moving target. When the target is gone, the fly keeps
            // heading for its last known position.
            if (_target.Live() is { } target)
                _destination = target.FollowTransform.Position;

            FlyToPosition(_destination);
        }
    }

    IEnumerator FlyToTargetAndStickRoutine(FollowTarget target, Transform place)
    {
        // Both sides are squared, which saves a root. The position is read anew on each pass, as
        // the place may move.
        while (Vector3.DistanceSquared(Transform.Position, place.Position) > target.SqrMinFollowRaius)
        {
            yield return VXYielders.EndOfFrame;
            FlyToPosition(place.Position);
        }

        target.TryRumble(VXInput.RumblePulseStrength.Low, VXInput.RumblePusleLength.Short);
        // Parented before the offset is zeroed, so the fly sits exactly on the place and moves
        // along with it.
        Transform.SetParent(place);
        Transform.LocalPosition = Vector3.Zero;
        SetTongueAvoidanceAmount(0);
        VXAudioManager.PlaySound3DAtTransform("Splat_Soft", Transform);
        yield return null;
        VXAudioManager.PlaySound3DAtTransform("Fly_Attach", Transform);
    }

    IEnumerator DespawnRoutine()
    {
        // One metre further from the lamp: with the swarm at the origin, a fly at (0.6, 0, 0)
        // heads for (1.6, 0, 0).
        var outwards = (Transform.Position - _swarm.Transform.Position).Normalized();
        SetDestination(Transform.Position + outwards);
        yield return Tween.Scale(Transform, 0, SHRINK_TIME).Ease(Ease.InQuad);
        ReturnToSwarm();
    }

    void ReturnToSwarm()
    {
        // Undoes what a flight or a landing may have changed, target, parent, scale and dodging,
        // so that the next Spawn starts from a known state.
        SetTarget(null, null);
        Transform.SetParent(_swarm.Transform);
        Transform.LocalScale = Vector3.Zero;
        SetTongueAvoidanceAmount(1);
        Object.ActiveSelf = false;
    }
}
