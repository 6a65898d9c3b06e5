/*
 * Turns a teleport into a timed series of step sounds. Once enabled, the component hears the
 * teleport manager's start event, looks up the substance at both ends and picks a walk or a run by
 * the distance between them. Both routines go through Steps, which spreads its sounds evenly over
 * the teleport's duration.
 */
using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>Plays footsteps during a teleport: first on the ground that the player leaves, then on the ground that they reach.</summary>
internal sealed class PlayerFootsteps : Component
{
    const float RUN_DISTANCE = 5; // metres
    const int WALK_STEPS = 3,
        RUN_STEPS = 4,
        STEPS_ON_START_SUBSTANCE = 2;

    public void OnTeleportStart(VXTeleportPoint? start, VXTeleportPoint? destination)
    {
        // Without both ends there is neither a distance nor a pair of substances, so the teleport
        // stays silent.
        if (start is null || destination is null)
            return;

        var (from, to) = (start.Data.GetFootstepSubstance(), destination.Data.GetFootstepSubstance());
        var isNear = Vector3.Distance(start.Transform.Position, destination.Transform.Position) < RUN_DISTANCE;
        StartRoutine(isNear ? WalkRoutine(from, to) : RunRoutine(from, to));
    }

    public IEnumerator WalkRoutine(FootstepSubstance startSubstance, FootstepSubstance endSubstance) =>
        Steps(PlayWalkSound, WALK_STEPS, startSubstance, endSubstance);

    public IEnumerator RunRoutine(FootstepSubstance startSubstance, FootstepSubstance endSubstance) =>
        Steps(PlayRunSound, RUN_STEPS, startSubstance, endSubstance);

    protected override void OnEnable() => Hear(VXTeleportManager.OnTeleportStart, OnTeleportStart);

    static IEnumerator Steps(
        Action<Transform, FootstepSubstance, float> play,
        int count,
        FootstepSubstance startSubstance,
        FootstepSubstance endSubstance
    )
    {
        // The wait also follows the last step, so that step sounds one interval before the
        // teleport's time is up. A walk plays two steps on the old ground and one on the new, a
        // run two on each.
        var stepTime = VXTeleportManager.GetTeleportDuration() / count;
        for (var step = 0; step < count; step++)
        {
            play(VXCameraRig.instance.Transform, step < STEPS_ON_START_SUBSTANCE ? startSubstance : endSubstance, 1);
            yield return VXYielders.WaitForSeconds(stepTime);
        }
    }
}
