/// <summary>A loose thing that a <see cref="Forcefield"/> sends back. It slows down on its way, and stops where it may stay.</summary>
internal sealed class ForcefieldBoundedObject : VXObjectBase
{
    const float MIN_SPEED = 0.4f; // metres a second: without it, a thing that only leans on the field would stay there
    const float MAX_TIME = 4; // seconds, in case something is in the way

    internal required Body _Rigidbody;
    internal required VXInteractiveObjectBase _InteractiveObject;

    Routine? _returning;

    /// <summary>Makes an item turn back at forcefields that list it.</summary>
    public static ForcefieldBoundedObject AddTo(Item item) =>
        item.Object.Add(new ForcefieldBoundedObject { _Rigidbody = item.Object.Get<Body>()!, _InteractiveObject = item.InteractiveObject });

    /// <summary>Ignored in a hand, and while an earlier return is under way.</summary>
    /// <param name="returnRegion">Where it may stay, in the world.</param>
    public void ReturnToPlayArea(Bounds returnRegion, Vector3 destination, Vector3 startingVelocity)
    {
        if (!_InteractiveObject.HasInteractor())
            StartOnce(ref _returning, Return(returnRegion, destination, startingVelocity.Length()));
    }

    protected override void OnEnable() => Hear(_InteractiveObject.OnSelectByInteractor, OnGrabbed);

    protected override void OnDisable()
    {
        StopReturning();
    }

    IEnumerator Return(Bounds returnRegion, Vector3 destination, float startingSpeed)
    {
        var (start, startingSpin, deadline) = (Transform.Position, _Rigidbody.AngularVelocity, Time.Now + MAX_TIME);
        var direction = (destination - start).Normalized();
        var distance = Vector3.Distance(start, destination);
        while (!returnRegion.Contains(Transform.Position) && Time.Now < deadline)
        {
            var progress = Scalars.InverseLerp(distance, 0, Vector3.Distance(Transform.Position, destination));
            yield return VXYielders.FixedUpdate;
            _Rigidbody.Velocity = Math.Max(MIN_SPEED, float.Lerp(startingSpeed, 0, progress)) * direction;
            _Rigidbody.AngularVelocity = Vector3.Lerp(startingSpin, Vector3.Zero, progress);
        }

        _Rigidbody.Velocity = _Rigidbody.AngularVelocity = Vector3.Zero;
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor) => StopReturning();

    void StopReturning() => StopRoutine(_returning);
}
