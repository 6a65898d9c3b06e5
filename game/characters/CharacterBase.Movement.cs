// Scripted walks and turns. Start one at a time: two routines on one character are not coordinated.
internal abstract partial class CharacterBase
{
    /// <summary>
    /// The number of frames over which the walking animation's speed is averaged.
    /// </summary>
    public const int SPEED_BUFFER_SIZE = 10;

    internal Movement _MovementSettings = new();

    readonly float[] _speedBuffer = new float[SPEED_BUFFER_SIZE];
    int _speedBufferIndex;
    /// <summary>
    /// A cancellation counts only while both are true, so CancelPathing does nothing to a walk that
    /// MoveToPosition started outside a path.
    /// </summary>
    bool _movingAlongPath,
        _pathCancelled;

    public enum MovementEasing
    {
        EaseInOut = 0,
        EaseIn = 1,
        EaseOut = 2,
        Linear = 3,
    }

    public Movement MovementSettings => _MovementSettings;

    /// <summary>Ends a running path walk by placing the character on its last waypoint.</summary>
    public void CancelPathing() => _pathCancelled = true;

    public bool IsPathCancelled() => _pathCancelled && _movingAlongPath;

    public IEnumerator MoveAlongPathRoutine(IReadOnlyList<CharacterWaypoint> waypoints)
    {
        // A cancelled path may still be winding down. Clearing its flag below before it has
        // noticed would let it walk on, so wait until its finally block has reset both flags.
        while (IsPathCancelled())
            yield return null;

        // Drops a cancellation that was asked for while no path was running.
        _pathCancelled = false;
        ClearSpeedBuffer();
        _movingAlongPath = true;
        try
        {
            foreach (var waypoint in waypoints)
            {
                yield return MoveToWaypointRoutine(waypoint);
                // A cancelled waypoint routine ends early and leaves the character at that
                // waypoint or on the way to it, so the last pose is set here. An empty list never
                // gets this far.
                if (!IsPathCancelled())
                    continue;

                Transform.SetPose(waypoints[^1].Transform.Position, waypoints[^1].Transform.Rotation);
                break;
            }
        }
        finally
        {
            // Must happen on failure too: if both flags stayed set, the next path would wait at
            // its start forever.
            _movingAlongPath = _pathCancelled = false;
        }
    }

    public IEnumerator MoveToWaypointRoutine(CharacterWaypoint waypoint) =>
        MoveToPositionRoutine(
            waypoint.Transform.Position,
            waypoint.Transform.Rotation,
            waypoint.FaceDestination,
            waypoint.Easing,
            waypoint.OrientToDestinationBeforeArriving,
            waypoint.NormalizedOirentationStartTime,
            waypoint.IsFinalWaypoint,
            waypoint.OverrideMovementSettings ? waypoint.MovementSettingsOverride : null
        );

    /// <summary>Starts <see cref="MoveToPositionRoutine"/> on the character.</summary>
    public void MoveToPosition(
        Vector3 position,
        Quaternion endingOrientation,
        bool faceDestination = true,
        MovementEasing easing = MovementEasing.EaseInOut,
        bool orientToDestinationBeforeArriving = false,
        float normalizedOrienationStartTime = 0,
        bool isFinalDestination = true,
        Movement? movementSettingsOverride = null
    )
    {
        // Forgets the speeds of an earlier walk. MoveToWaypointRoutine doesn't do this, so the
        // average carries on from one waypoint of a path to the next.
        ClearSpeedBuffer();
        StartRoutine(
            MoveToPositionRoutine(
                position,
                endingOrientation,
                faceDestination,
                easing,
                orientToDestinationBeforeArriving,
                normalizedOrienationStartTime,
                isFinalDestination,
                movementSettingsOverride
            )
        );
    }

    /// <param name="faceDestination">Turns towards the destination before walking.</param>
    /// <param name="orientToDestinationBeforeArriving">Turns into the ending orientation while walking, instead of afterwards.</param>
    /// <param name="normalizedOrienationStartTime">The share of the walk after which that turn begins.</param>
    /// <param name="isFinalDestination">Ends the walking animation on arrival.</param>
    public virtual IEnumerator MoveToPositionRoutine(
        Vector3 destination,
        Quaternion endingOrientation,
        bool faceDestination = true,
        MovementEasing easing = MovementEasing.EaseInOut,
        bool orientToDestinationBeforeArriving = false,
        float normalizedOrienationStartTime = 0,
        bool isFinalDestination = true,
        Movement? movementSettingsOverride = null
    )
    {
        const float MIN_DISTANCE = 0.001f;
        var (start, settings) = (Transform.Position, movementSettingsOverride ?? _MovementSettings);
        var distance = Vector3.Distance(start, destination);
        var isOver = false;
        try
        {
            // From less than a millimetre away there is no usable direction, so the character's
            // own forward is taken.
            if (faceDestination && !IsPathCancelled())
                yield return TurnToFaceDirectionRoutine(
                    Rotations.Look(distance < MIN_DISTANCE ? Transform.Forward : destination - start),
                    settings
                );

            // The finally block still runs and stops the animation, because isOver is false.
            if (IsPathCancelled())
                yield break;

            // Read after the turn, so that the time spent turning doesn't shorten the walk.
            var (startTime, startRotation, previous) = (Time.SinceLoad, Transform.Rotation, start);
            // 3 metres at a maxSpeed of 1.5 take 2 seconds, whatever the easing. With a speed or
            // distance of 0 the loop is skipped, and SetPose below arrives at once.
            var duration = settings.maxSpeed > 0 ? distance / settings.maxSpeed : 0;
            _Anim.SetMoving(true);
            // Progress comes from the clock and not from a step per pass, so the frame rate
            // doesn't change the duration. The Math.Min makes the last pass land on exactly 1.
            for (var progress = 0f; duration > 0 && progress < 1 && !IsPathCancelled(); )
            {
                progress = Math.Min(1, (Time.SinceLoad - startTime) / duration);
                Transform.Position = GetEasedPosition(start, destination, progress, easing);
                // With a start time of 0.5, the turn is half done at a progress of 0.75 and
                // complete on arrival.
                if (orientToDestinationBeforeArriving)
                    Transform.Rotation = Quaternion.Slerp(
                        startRotation,
                        endingOrientation,
                        Scalars.InverseLerp(normalizedOrienationStartTime, 1, progress)
                    );

                // Measures the distance really covered in this frame, so the animation slows down
                // and speeds up with the easing.
                ReportSpeed(Vector3.Distance(previous, Transform.Position), settings.maxSpeed);
                previous = Transform.Position;
                yield return null;
            }

            // A walk cancelled in the loop also jumps to its destination here, before
            // MoveAlongPathRoutine moves the character on to the last waypoint.
            Transform.SetPose(destination, orientToDestinationBeforeArriving ? endingOrientation : Transform.Rotation);
            // Between waypoints the animation keeps running, so the character doesn't halt at each
            // one.
            if (isFinalDestination)
                StopWalkAnimation();

            if (!orientToDestinationBeforeArriving && !IsPathCancelled())
                yield return TurnToFaceDirectionRoutine(endingOrientation, settings);

            // Stays false after a cancellation, so that the finally block also stops the animation
            // at a waypoint that isn't the final one.
            isOver = !IsPathCancelled();
        }
        finally
        {
            // A character whose walk was stopped half-way would go on waddling, and could never be hit.
            if (!isOver)
                StopWalkAnimation();
        }
    }

    public IEnumerator TurnToFaceDirectionRoutine(Quaternion destOrientation, Movement? movementSettings = null)
    {
        const float MIN_ANGLE = 0.01f;
        var (startTime, start) = (Time.Now, Transform.Rotation);
        var (angle, speed) = (Rotations.Angle(start, destOrientation), (movementSettings ?? _MovementSettings).maxTurnSpeed);
        // Nothing to turn, and the angle is a divisor below.
        if (angle < MIN_ANGLE)
            yield break;

        for (var progress = 0f; speed > 0 && progress < 1 && !IsPathCancelled(); )
        {
            // Turning 90 degrees at 300 degrees a second takes 0.3 seconds.
            progress = Math.Min(1, (Time.Now - startTime) * speed / angle);
            Transform.Rotation = Quaternion.Slerp(start, destOrientation, progress);
            yield return null;
        }

        // Reached at once when the speed is 0 or the path is cancelled, so the turn then snaps to
        // its end.
        Transform.Rotation = destOrientation;
    }

    /// <summary>
    /// At a lerpValue of 0.25 the share of the way covered is about 0.08 for EaseIn, 0.38 for
    /// EaseOut, 0.25 for Linear and 0.16 for EaseInOut, which is also the fallback. Values outside
    /// 0 to 1 are clamped.
    /// </summary>
    public static Vector3 GetEasedPosition(Vector3 startPos, Vector3 targetPos, float lerpValue, MovementEasing easing)
    {
        var t = Math.Clamp(lerpValue, 0, 1);
        return Vector3.Lerp(
            startPos,
            targetPos,
            easing switch
            {
                MovementEasing.EaseIn => 1 - MathF.Cos(t * MathF.PI / 2),
                MovementEasing.EaseOut => MathF.Sin(t * MathF.PI / 2),
                MovementEasing.Linear => t,
                _ => t * t * (3 - 2 * t),
            }
        );
    }

    public void ClearSpeedBuffer()
    {
        Array.Clear(_speedBuffer);
        _speedBufferIndex = 0;
    }

    public void AddValueToSpeedBuffer(float speed)
    {
        _speedBuffer[_speedBufferIndex] = speed;
        SetSpeedBufferIndex(_speedBufferIndex + 1);
    }

    /// <summary>
    /// Index 10 wraps to 0, so each new speed replaces the oldest.
    /// </summary>
    public void SetSpeedBufferIndex(int index) => _speedBufferIndex = index < SPEED_BUFFER_SIZE ? index : 0;

    void ReportSpeed(float distance, float maxSpeed)
    {
        // A paused frame has no speed.
        if (Time.Delta <= 0)
            return;

        AddValueToSpeedBuffer(distance / Time.Delta);
        // The average always divides by the whole buffer, including slots that are still 0. At a
        // steady 1 metre a second it reads 0.1 after the first frame and 1 after the tenth, which
        // blends the walk in.
        _Anim.SetNormalizedMoveSpeed(Scalars.InverseLerp(0, maxSpeed, _speedBuffer.Average()), Time.Delta);
    }

    /// <summary>
    /// Empties the buffer too, so that the next walk's average builds up from 0 again.
    /// </summary>
    void StopWalkAnimation()
    {
        _Anim.SetMoving(false);
        ClearSpeedBuffer();
    }

    /// <param name="maxSpeed">Metres a second; 0 arrives at once.</param>
    /// <param name="maxTurnSpeed">Degrees a second; 0 turns at once.</param>
    public sealed record Movement(float maxSpeed = 1, float maxTurnSpeed = 300);
}
