/// <summary>Turns a hit's world direction into the side of the body that was struck, farther from the centre for a harder hit.</summary>
internal sealed class HitSideSMB : AdvancedSMB
{
    public const string SIDE_X = "hitSideX",
        SIDE_Z = "hitSideZ";

    const float SOFTEST_FLINCH = 0.4f;
    const float FULL_FLINCH_SPEED = 0.4f; // share of BodyCollision.MAX_HIT_SPEED

    protected override void OnAdvancedStateEnter(StateInfo state)
    {
        var world = new Vector3(
            Animator.GetFloat(AnimHashIDs.HIT_DIRECTION_X_FLOAT),
            0,
            Animator.GetFloat(AnimHashIDs.HIT_DIRECTION_Z_FLOAT)
        );
        var strength = Scalars.Remap(Animator.GetFloat(AnimHashIDs.HIT_SPEED_FLOAT), 0, FULL_FLINCH_SPEED, SOFTEST_FLINCH, 1);
        var side = Animator.Transform.DirectionToLocal(world) * strength;
        Animator.SetFloat(SIDE_X, side.X);
        Animator.SetFloat(SIDE_Z, side.Z);
    }
}
