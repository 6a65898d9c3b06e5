/// <summary>A catapult that throws whatever lies in its cup to its target, spinning.</summary>
internal sealed class DinoCatapult : Component
{
    const float FIRE_TIME = 0.3f; // seconds
    const float SETTLE_TIME = 0.7f; // seconds
    const float SETTLE_DELAY = 0.15f; // seconds
    const float SETTLE_SOUND_DELAY = 0.25f; // seconds
    const float SPIN_SPEED = 720; // degrees per second

    [SoundName]
    const string FIRE_SOUND = "Dino_Catapult_Fire",
        WOBBLE_SOUND = "Dino_Catapult_Wobble",
        SETTLE_SOUND = "Dino_Catapult_Settle";

    internal required Transform _CatapultArmTransform;

    /// <summary>The cup. The forward axis of what lies in it gives the launch its elevation.</summary>
    internal required ItemAttachPoint _CatapultAttachPoint;

    internal required Transform _LaunchTarget;
    internal readonly Listeners _Listeners = new();

    Item? _item;
    ProjectileMotion.MotionParams _motionParams;

    /// <summary>Euler angles of the fired arm, in degrees.</summary>
    readonly Vector3 rotationEnd = new(62, 0, 0);

    public void OnCatapultFired()
    {
        Tween
            .LocalRotation(_CatapultArmTransform, Rotations.Euler(rotationEnd), FIRE_TIME)
            .Ease(Ease.OutElastic)
            .OnComplete(SettleCatapult);
        StartRoutine(Launch());
        VXAudioManager.PlaySound3DAtTransform(FIRE_SOUND, _CatapultArmTransform);
        VXAudioManager.PlaySound3DAtTransform(WOBBLE_SOUND, _CatapultArmTransform);
    }

    protected override void OnEnable() => Hear(_Listeners.OnCatapultFired, OnCatapultFired);

    IEnumerator Launch()
    {
        if (_CatapultAttachPoint.AttachedItem is not { } projectile)
            yield break;

        var item = _item = projectile.Item;
        var (start, target) = (item.Transform.Position, _LaunchTarget.Position);
        // The angle is that at which the item happens to lie, so it may have no arc to the target.
        var angle = ProjectileMotion.ClampLaunchAngle(start, target, ProjectileMotion.GetLaunchAngle(item.Transform));
        _motionParams = ProjectileMotion.CalculateMotion(start, target, angle);
        projectile.ForceDetach(useAttachTimeout: true);
        item.InteractiveObject.SetCanBeSelected(false);
        yield return item.InteractiveObject.Fly(_motionParams, UpdateMovement);
        if (item.Live() is not null)
            item.InteractiveObject.Rigidbody.angularVelocity = item.Transform.Right * (Time.Delta * SPIN_SPEED);
    }

    void UpdateMovement(float value)
    {
        _item!.Transform.Position = ProjectileMotion.GetPosition(_motionParams, value, timeIsNormalized: true);
        _item.Transform.LocalRotation *= Rotations.AxisAngle(Vector3.UnitX, Time.Delta * SPIN_SPEED);
    }

    void SettleCatapult()
    {
        Tween.LocalRotation(_CatapultArmTransform, Quaternion.Identity, SETTLE_TIME).Delay(SETTLE_DELAY).Ease(Ease.OutBounce);
        VXAudioManager.PlaySound3DAtTransform(SETTLE_SOUND, _CatapultArmTransform, delay: SETTLE_SOUND_DELAY);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnCatapultFired;
    }
}
