/// <summary>The bin at the far end of the room. It slows items so that they stay in, and rewards a throw with stars and a sound.</summary>
internal sealed class TargetBin : Component, IThrowTarget
{
    public const float HEIGHT = 0.46f; // metres
    const float WIDTH = 0.74f; // metres, with the rim

    // The fraction of its velocity that an item keeps on entering the bin.
    const float VELOCITY_RETAINED = 0.2f;

    const float MIN_THROW_SPEED = 1; // metres per second

    internal readonly Delegates _Delegates = new();

    // One reused emitter, since items can land here every few seconds.
    ParticleSystem _stars = null!;

    public Vector3 Mouth => Transform.Position + HEIGHT * Vector3.UnitY;

    protected override void OnCreate()
    {
        // Within the walls, or a throw that lands beside the bin would score.
        Object.Add(
            new BoxCollider
            {
                Size = new Vector3(0.36f, 0.12f, 0.36f),
                Centre = new Vector3(0, 0.3f, 0),
                IsTrigger = true,
            }
        );
        // An object of its own, so that only the trigger within the walls scores.
        new SceneObject("Aim", Transform).Add(
            new BoxCollider
            {
                Size = new Vector3(WIDTH, HEIGHT, WIDTH),
                Centre = HEIGHT / 2 * Vector3.UnitY,
                IsTrigger = true,
            }
        );
        _stars = Effects
            .StarBurst.Instantiate(Transform.Position + new Vector3(0, 0.5f, 0), Quaternion.Identity, Transform)
            .Get<ParticleSystem>()!;
        _stars.PlaysOnEnable = false;
        _stars.Stop();
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } item || item.HasInteractor())
            return;

        var speed = item.Rigidbody.velocity.Length();
        item.Rigidbody.velocity *= VELOCITY_RETAINED;
        item.Rigidbody.angularVelocity *= VELOCITY_RETAINED;
        if (speed < MIN_THROW_SPEED)
            return;

        _stars.Play();
        VXAudioManager.PlaySound3DAtTransform("zedAveve_surprise", Transform);
        _Delegates.OnScored?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnScored;
    }
}
