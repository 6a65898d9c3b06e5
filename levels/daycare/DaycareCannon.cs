/// <summary>The cannon that puts creatures to bed: it aims at each of its crates in turn, and lobs a creature into it.</summary>
internal sealed class DaycareCannon : Component
{
    [SoundName]
    public const string SFX_CANNON_FIRE = "DaycareCannon_Fire",
        SFX_CANNON_MOVE = "DaycareCannon_Aim";

    [SoundName]
    public const string SFX_DUVUV_IMPACT = "zedAveve_impact",
        SFX_CRATE_SHAKE = "Daycare_Crate_Shake";

    const float LANDING_VOLUME = 0.7f;

    /// <summary>Turns about the vertical.</summary>
    internal required Transform _Base;

    /// <summary>A child of the base. It fires along its Z axis.</summary>
    internal required Transform _Barrel;

    internal required Template _LaunchableDuvuvPrefab,
        _PoofPrefab;
    internal required Transform _PoofSpawnLocation;
    internal required IReadOnlyList<Target> _targets;
    internal float _baseRotSpeed = 300; // degrees a second
    internal float _barrelRotSpeed = 100; // degrees a second
    internal readonly Listeners _Listeners = new();

    int _targetIndex;

    /// <summary>Runs with the object that has just left the barrel.</summary>
    public VXCallback<SceneObject> OnFired { get; } = new();

    /// <summary>Runs with the object that has flown and the target's index, before the object is despawned.</summary>
    public VXCallback<SceneObject, int> OnLanded { get; } = new();

    /// <summary>An index past the targets gives the first.</summary>
    public void SetTargetIndex(int index) => _targetIndex = index < _targets.Count ? index : 0;

    public void IncrementTargetIndex() => SetTargetIndex(_targetIndex + 1);

    protected override void OnEnable()
    {
        foreach (var channel in _Listeners.OnLaunchDuvuv)
            Hear(channel, Launch);
    }

    void Launch() => StartRoutine(AimAndFire(_targetIndex));

    IEnumerator AimAndFire(int index)
    {
        var (crate, angle) = _targets[index];
        Tween.Kill(this);
        var motor = VXAudioManager.PlaySound3DAtTransform(SFX_CANNON_MOVE, Transform);
        yield return Tween
            .Rotation(_Base, Rotations.Look((crate.Transform.Position - _Base.Position) with { Y = 0 }), _baseRotSpeed)
            .SpeedBased()
            .Ease(Ease.Linear)
            .Id(this);
        yield return Tween.LocalRotation(_Barrel, Rotations.Euler(angle, 0, 0), _barrelRotSpeed).SpeedBased().Ease(Ease.Linear).Id(this);
        motor?.FadeOut(0.05f);

        var pool = PoolManager.Instance!;
        var duvuv = pool.Spawn(_LaunchableDuvuvPrefab, _Barrel.Position, _Barrel.Rotation);
        pool.Spawn(_PoofPrefab, _PoofSpawnLocation.Position, _PoofSpawnLocation.Rotation);
        Tween.PunchScale(_Barrel, new Vector3(0.25f), 0.5f, vibrato: 10, elasticity: 1);
        var whistle = VXAudioManager.PlaySound3DFollowTransform(SFX_CANNON_FIRE, duvuv.Transform);
        OnFired.Run(duvuv);
        yield return Fly(duvuv.Transform, crate.Transform.Position, MathF.Abs(angle));

        whistle?.Stop();
        VXAudioManager.PlaySound3DAtTransform(SFX_DUVUV_IMPACT, duvuv.Transform, LANDING_VOLUME);
        VXAudioManager.PlaySound3DAtTransform(SFX_CRATE_SHAKE, crate.Transform, LANDING_VOLUME);
        crate.PlayToggle();
        OnLanded.Run(duvuv, index);
        pool.Despawn(duvuv.Transform);
        IncrementTargetIndex();
    }

    static IEnumerator Fly(Transform duvuv, Vector3 target, float angle)
    {
        var motion = ProjectileMotion.CalculateMotion(duvuv.Position, target, angle);
        // The arc overshoots a target that lies lower than the barrel, so the miss is taken out along the way.
        var miss = ProjectileMotion.GetPosition(motion, 1, timeIsNormalized: true) - target;
        for (var t = 0f; t < 1; t += Time.Delta / motion.totalTravelTime)
        {
            duvuv.SetPose(
                ProjectileMotion.GetPosition(motion, t, timeIsNormalized: true) - t * miss,
                Rotations.Look(ProjectileMotion.GetVelocity(motion, t, timeIsNormalized: true))
            );
            yield return null;
        }
    }

    /// <param name="triggeredObject">The crate, which is toggled by a hit.</param>
    /// <param name="cannonAngle">The barrel's pitch in degrees: negative is up.</param>
    internal readonly record struct Target(TriggeredObjectBase triggeredObject, float cannonAngle);

    internal sealed class Listeners
    {
        public BasicEventData?[] OnLaunchDuvuv = [];
    }
}
