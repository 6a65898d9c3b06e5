/// <summary>A creature that waves from where it is stranded, and is flicked over to the player by the gator's tail.</summary>
internal sealed class GatorBreadChipZedAveve : GiftZedAveve
{
    const float HIDDEN_DEPTH = 0.25f; // metres
    const float RISE_TIME = 1; // seconds
    const float LAUNCH_ANGLE = 60; // degrees
    const float TURN_SPEED = 10;

    internal readonly Listeners _Listeners = new();

    Vector3 _startingPos;
    /// <summary>
    /// Stays set once raised. A flick that comes while the creature is still rising is therefore
    /// kept, and the wait below ends at once.
    /// </summary>
    bool _hasBeenFlicked;

    internal override ZedAveveAnim CreateAnim() => new WavingZedAveveAnim();

    public void OnFlicked() => _hasBeenFlicked = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Remembered before the reveal moves the creature. From a height of 1 it is put at 0.75
        // and rises back to 1.
        _startingPos = Transform.Position;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnFlicked, OnFlicked);
    }

    protected override IEnumerator RevealRoutine()
    {
        InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
        var depth = _startingPos - HIDDEN_DEPTH * Vector3.UnitY;
        // Chosen once, before the rise. A player who moves on afterwards doesn't change where the
        // creature lands.
        var place = VXTeleportManager.GetNearestActiveTeleportPointToPosition(depth)?.Transform.Position ?? PlayerPosition;
        var ahead = ((place - depth) with { Y = 0 }).Normalized();
        Transform.SetPose(depth, Rotations.Look(ahead));
        yield return Tween.Position(Transform, _startingPos, RISE_TIME).Ease(Ease.OutBack);

        while (!_hasBeenFlicked)
            yield return null;

        // Lands half a metre short of the place and slightly above it. With the place at (4, 0, 0)
        // and ahead at (1, 0, 0), the target is (3.5, 0.1, 0).
        var arc = ProjectileMotion.CalculateMotion(Transform.Position, place - 0.5f * ahead + 0.1f * Vector3.UnitY, LAUNCH_ANGLE);
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        // Turns the creature along its flight. A frame of 0.02 seconds covers 0.2 of the remaining
        // turn, and the clamp stops a frame longer than 0.1 seconds from turning too far.
        yield return InteractiveObject.Rigidbody.Fly(arc, velocity =>
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotations.Look(velocity), Math.Clamp(Time.Delta * TURN_SPEED, 0, 1))
        );

        InteractiveObject.SetCanBeSelected(true);
        yield return HopIntoView();
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnFlicked;
    }

    sealed class WavingZedAveveAnim : ZedAveveAnim
    {
        internal override string HiddenClip => "fidget_wave";
    }
}
