using Vorlix.InteractionSystem;

/// <summary>The bin at the far end of the room. Whatever is thrown into it stays in, and whoever lives there is delighted.</summary>
internal sealed class WelcomeBin : Component
{
    // Of its speed that a thing keeps among all that rubbish.
    const float SOFTNESS = 0.2f;

    const float FASTEST_DROP = 1.5f;          // metres a second: slower was no throw

    internal readonly Delegates _Delegates = new();

    // The same ones each time: in a lively room something lands here every few seconds.
    Particles _stars = null!;

    protected override void OnCreate()
    {
        Object.Add(new BoxCollider { Size = new Vector3(0.5f, 0.3f, 0.5f), Centre = new Vector3(0, 0.25f, 0), IsTrigger = true });
        _stars = Effects.StarBurst.Copy(Transform.Position + new Vector3(0, 0.5f, 0), Quaternion.Identity, Transform).Get<Particles>()!;
        _stars.PlaysByItself = false;
        _stars.Stop();
    }

    protected override void OnTriggerEnter(Touch touch)
    {
        if (touch.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } thing || thing.HasInteractor())
            return;

        var speed = thing.Rigidbody.velocity.Length();
        thing.Rigidbody.velocity *= SOFTNESS;
        thing.Rigidbody.angularVelocity *= SOFTNESS;
        if (speed < FASTEST_DROP)
            return;

        _stars.Play();
        Sound.Play("zedAveve_surprise", Transform);
        _Delegates.OnScored?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnScored;
    }
}
