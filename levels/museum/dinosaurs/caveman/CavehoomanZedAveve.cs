/// <summary>A creature that the caveman has swallowed. It flies in an arc to where the scene placed it.</summary>
internal sealed class CavehoomanZedAveve : ZedAveveBase<BathroomToiletZedAveveAnim>
{
    Transform _burpDestination = null!;
    ProjectileMotion.MotionParams _motionParams;

    protected override void OnCreate()
    {
        // Keeps the placed position on a separate object, because by the time of the reveal the
        // creature's own position serves as the start of the flight.
        _burpDestination = new SceneObject("Red Duvuv Cavehooman Burp Destination")
        {
            Transform = { Position = Transform.Position },
        }.Transform;
        base.OnCreate();
    }

    protected override IEnumerator RevealRoutine()
    {
        var (start, destination) = (Transform.Position, _burpDestination.Position);
        // The height of a unit vector is the sine of its pitch, so a forward Y of 0.5 gives 30
        // degrees. Rounding can push it just past 1, where Asin would return NaN, hence the clamp.
        var elevation = float.RadiansToDegrees(MathF.Asin(Math.Clamp(Transform.Forward.Y, -1, 1)));
        _motionParams = ProjectileMotion.CalculateMotion(
            start,
            destination,
            ProjectileMotion.ClampLaunchAngle(start, destination, elevation)
        );
        Item.AttachableItem?.ForceDetach();
        yield return InteractiveObject.Fly(_motionParams, UpdateMovement);
    }

    void UpdateMovement(float value) => Transform.MoveAlong(_motionParams, value);
}
