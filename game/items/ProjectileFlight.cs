/// <summary>
/// Flies items and creatures along the arcs of <see cref="ProjectileMotion"/>: either out of reach of physics until they land, or by the
/// velocity of a body that may hit something on its way.
/// <code>
/// yield return InteractiveObject.Fly(arc, progress => Transform.MoveAlong(arc, progress));
/// </code>
/// </summary>
internal static class ProjectileFlight
{
    /// <summary>A routine that lasts for the flight. At its end the item goes on falling, and can be taken.</summary>
    /// <param name="move">Moves the item, each time with its progress from 0 to 1.</param>
    public static IEnumerator Fly(this VXPhysicsInteractiveObject item, ProjectileMotion.MotionParams arc, Action<float> move)
    {
        item.SetKinematic(true, applyChachedVelocities: false);
        yield return Tween.Value(0, 1, arc.totalTravelTime, move).Ease(Ease.Linear).Target(item);
        if (item.Live() is null)
            yield break;

        item.SetKinematic(false, applyChachedVelocities: false);
        item.Rigidbody.velocity = ProjectileMotion.GetVelocity(arc, 1, timeIsNormalized: true);
        item.SetCanBeSelected(true);
    }

    /// <summary>A routine that lasts for the flight, and gives a body the arc's velocity in each physics step.</summary>
    /// <param name="onStep">Receives the velocity, to turn the projectile.</param>
    public static IEnumerator Fly(this VXRigidbody body, ProjectileMotion.MotionParams arc, Action<Vector3>? onStep = null)
    {
        for (var start = Time.SinceLoad; Time.SinceLoad < start + arc.totalTravelTime; )
        {
            body.velocity = ProjectileMotion.GetVelocity(arc, Time.SinceLoad - start, timeIsNormalized: false);
            onStep?.Invoke(body.velocity);
            yield return VXYielders.FixedUpdate;
        }
    }

    /// <summary>Places a transform on its arc, and turns it to look where it flies.</summary>
    public static void MoveAlong(this Transform projectile, in ProjectileMotion.MotionParams arc, float progress)
    {
        var position = ProjectileMotion.GetPosition(arc, progress, timeIsNormalized: true);
        projectile.SetPose(
            position,
            position == projectile.Position ? projectile.Rotation : Rotations.Look(position - projectile.Position)
        );
    }
}
