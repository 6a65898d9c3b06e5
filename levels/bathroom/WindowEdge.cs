/// <summary>
/// Tips through the open window what has come to rest on its edge. Half over the hole, a thing would seem to hang in the air.
/// </summary>
internal sealed class WindowEdge : Component
{
    const float INTERVAL = 0.3f; // seconds
    const float MAX_SPEED = 0.2f; // metres per second, below which a thing rests

    // Metres per second that a thing is given: enough for its length to clear the edge.
    const float PUSH = 1.3f,
        HOP = 1;

    /// <summary>Hole and edge, in metres. It lies on this object.</summary>
    public static readonly Vector3 SIZE = new(1.14f, 0.2f, 1.14f);

    /// <summary>Met while the window is open, and the floor.</summary>
    internal required ConditionChecker _IsHole;

    readonly Collider[] _near = new Collider[16];
    readonly uint _layerMask = Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH);
    float _nextCheck;

    protected override void OnTick()
    {
        if (Time.Now < _nextCheck || !_IsHole.AllConditionsMet)
            return;

        _nextCheck = Time.Now + INTERVAL;
        var count = Space.FindInBox(Transform.Position, SIZE, Transform.Rotation, _near, _layerMask, TriggerMode.Ignore);
        foreach (var collider in _near.AsSpan(0, count))
        {
            if (
                collider.Body is not { IsKinematic: false } body
                || body.Velocity.Length() > MAX_SPEED
                || body.Object.Get<VXPhysicsInteractiveObject>() is not { } thing
                || thing.HasInteractor()
            )
                continue;

            var inwards = (Transform.Position - body.Transform.Position) with { Y = 0 };
            body.Velocity = PUSH * inwards.Normalized() + HOP * Vector3.UnitY;
        }
    }
}
