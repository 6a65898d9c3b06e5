/// <summary>A bottle that shatters when anything loose, or a hand, hits it.</summary>
internal sealed class DanceClubBottle : Component
{
    public sealed class BottleEvent : VXEvent;

    const float SHATTER_TIME = 0.25f; // seconds

    internal required ParticleSystemController _ShatterParticles;

    List<MeshRenderer> _Renderers = [];
    List<Collider> _Colliders = [];

    public BottleEvent OnBreak { get; } = new();

    protected override void OnCreate()
    {
        _Renderers = Object.GetAllInChildren<MeshRenderer>();
        _Colliders = Object.GetAllInChildren<Collider>();
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.Other.HasAttachedRigidbody())
            Break();
    }

    void Break()
    {
        foreach (var renderer in _Renderers)
            renderer.Object.ActiveSelf = false;

        foreach (var collider in _Colliders)
            collider.Enabled = false;

        _ShatterParticles.PlayForDuration(SHATTER_TIME);
        VXAudioManager.PlaySound3DAtTransform("Bar_Bottle_Break", Transform);
        OnBreak.Raise();
    }
}

/// <summary>Makes the bottle with the creature twitch until it is found, and reveals it when the bottle breaks.</summary>
internal sealed class DanceClubZedAveveBottle : Component
{
    const int WAITS_COUNT = 30;
    const float MIN_WAIT = 3; // seconds
    const float MAX_WAIT = 6; // seconds
    const float TWITCH_ANGLE = 7; // degrees
    const float TWITCH_TIME = 0.5f; // seconds

    internal required DanceClubBottle _Bottle;
    internal required ZedAveveRevealer _Revealer;

    /// <summary>The bottle's mesh, which twitches.</summary>
    internal required Transform _MeshParent;

    readonly float[] _waits = new float[WAITS_COUNT];

    protected override void OnCreate()
    {
        for (var i = 0; i < WAITS_COUNT; i++)
            _waits[i] = RandomSource.Gameplay.Range(MIN_WAIT, MAX_WAIT);
    }

    protected override void OnEnable() => _Bottle.OnBreak.Subscribe(_Revealer.RevealZedAveve);

    protected override void OnStart()
    {
        if (!_Revealer.IsComplete)
            StartRoutine(Twitch());
    }

    protected override void OnDisable() => _Bottle.OnBreak.Unsubscribe(_Revealer.RevealZedAveve);

    IEnumerator Twitch()
    {
        while (!_Revealer.IsComplete)
        {
            Tween.PunchRotation(_MeshParent, new Vector3(0, 0, TWITCH_ANGLE), TWITCH_TIME);
            yield return VXYielders.WaitForSeconds(_waits[RandomSource.Gameplay.Range(0, WAITS_COUNT)]);
        }
    }
}

/// <summary>A creature that is thrown out of its bottle, in an arc to where the scene placed it.</summary>
internal sealed class DanceClubBottleZedAveve : ZedAveveBase<ZedAveveAnim>
{
    const float LAUNCH_ANGLE = 46; // degrees
    const float TURN_RATE = 10; // share of the way, a second

    Vector3 _targetLandLocation;

    protected override void OnCreate()
    {
        _targetLandLocation = Transform.Position;
        base.OnCreate();
    }

    protected override IEnumerator RevealRoutine()
    {
        if (_revealer is not null)
            Transform.Position = _revealer.Transform.Position;

        var motion = ProjectileMotion.CalculateMotion(Transform.Position, _targetLandLocation, LAUNCH_ANGLE);
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        yield return InteractiveObject.Rigidbody.Fly(motion, velocity =>
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotations.Look(velocity), Time.Delta * TURN_RATE)
        );
    }
}
