/// <summary>
/// A creature that leaps out of its hiding place to where the scene has placed it: a spot of the room, which turns with it.
/// </summary>
internal abstract class BathroomZedAveve<TAnim> : ZedAveveBase<TAnim>
    where TAnim : ZedAveveAnim, new()
{
    internal required FloorData _BathroomFloorData;

    Transform _counterDestination = null!;
    ProjectileMotion.MotionParams _motionParams;

    protected abstract string DestinationName { get; }

    /// <summary>Degrees above the horizontal.</summary>
    protected abstract float LaunchAngle { get; }

    protected override void OnCreate()
    {
        var floor = FloorManager.GetFloor(_BathroomFloorData)!;
        _counterDestination = new SceneObject(DestinationName)
        {
            Transform = { Position = Transform.Position, Rotation = Transform.Rotation },
        }.Transform;
        _counterDestination.SetParent(floor.Transform);
        base.OnCreate();
    }

    protected override IEnumerator RevealRoutine()
    {
        _motionParams = ProjectileMotion.CalculateMotion(Transform.Position, _counterDestination.Position, LaunchAngle);
        Item.AttachableItem?.ForceDetach(useAttachTimeout: true);
        yield return InteractiveObject.Fly(_motionParams, progress => Transform.MoveAlong(_motionParams, progress));
        // From there it falls, and lands on its feet.
        Tween.Rotation(Transform, _counterDestination.Rotation, 0.12f).Target(this);
    }
}

/// <summary>Hides in the shower's head, and comes out on honey.</summary>
internal sealed class BathroomShowerZedAveve : BathroomZedAveve<BathroomShowerZedAveveAnim>
{
    protected override string DestinationName => "Counter Destination";

    protected override float LaunchAngle => 75;
}

/// <summary>Hides in the toilet, and is flushed out of it.</summary>
internal sealed class BathroomToiletZedAveve : BathroomZedAveve<BathroomToiletZedAveveAnim>
{
    protected override string DestinationName => "Red Duvuv Bathroom Counter Destination";

    protected override float LaunchAngle => 81;
}

internal sealed class BathroomShowerZedAveveAnim : ZedAveveAnim;
