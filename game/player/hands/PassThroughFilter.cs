/// <summary>
/// Lets the carried item pass through things where the player can't steer it: on its flight in a distance grab, on arrival from a
/// teleport, out of a seat, past the open door before it, and off what it is caught on as the player turns round. It would be torn from the
/// hand, or shoot other items about. It collides again once it is clear.
/// </summary>
internal sealed class PassThroughFilter : Component
{
    const float DRAWING_BACK_SECONDS = 0.5f;

    // Metres around the item: more than it moves in one step.
    const float FETCH_MARGIN = 0.5f,
        DRAWING_BACK_MARGIN = 0.1f;

    const float MAX_GAP = 0.1f; // metres by which the hand may be ahead of the item

    internal required HavrelHand _Hand;

    readonly Collider[] _nearby = new Collider[64];
    readonly List<(Collider Own, Collider Other)> _ignored = new(64);
    VXPhysicsInteractiveObject? _item;
    float _drawingBackEnd,
        _turnEnd;

    Vector3 _lastForward;

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnPlayerMoveEnd, OnArrival);
        Hear(_Hand.OnSelectItem, OnTaken);
    }

    protected override void OnStep()
    {
        var held = _Hand.GetSelectedInteractiveObject() as VXPhysicsInteractiveObject;
        if (held != _item)
            RestoreCollisions(except: []);

        _item = held;
        NoticeTurn();
        if (held is null)
            return;

        if (Time.Now < _turnEnd && !held.IsWithin(MAX_GAP, _Hand.interactionCenter.Position))
            _drawingBackEnd = Time.Now + DRAWING_BACK_SECONDS;

        if (_Hand.IsFlying || Time.Now < _drawingBackEnd)
            Ignore(held, FindAround(held, _Hand.IsFlying ? FETCH_MARGIN : DRAWING_BACK_MARGIN));
        else if (_ignored.Count > 0)
            RestoreCollisions(except: FindAround(held, margin: 0));
    }

    protected override void OnDisable()
    {
        RestoreCollisions(except: []);
    }

    void OnArrival(VXTeleportPoint point) => _drawingBackEnd = _Hand.HasSelectedInteractiveObject() ? Time.Now + DRAWING_BACK_SECONDS : 0;

    /// <summary>By now the hand has yet to take the item off its seat.</summary>
    void OnTaken(Item item)
    {
        if (item.AttachableItem is { IsAttached: true })
            _drawingBackEnd = Time.Now + DRAWING_BACK_SECONDS;
    }

    /// <summary>The hand comes round a little later than the head.</summary>
    void NoticeTurn()
    {
        const float MIN_SPEED = 40; // degrees a second
        const float HAND_DELAY = 0.5f; // seconds
        if (Player.instance?.Head.Transform.Forward is not { } forward)
            return;

        if (Vectors.Angle(_lastForward, forward) > MIN_SPEED * Time.Step)
            _turnEnd = Time.Now + HAND_DELAY;

        _lastForward = forward;
    }

    ReadOnlySpan<Collider> FindAround(VXPhysicsInteractiveObject item, float margin)
    {
        var bounds = item.GetColliderBounds(recalculateFirst: true).Expanded(margin);
        return _nearby.AsSpan(0, Space.FindInBox(bounds.Centre, bounds.Size, Quaternion.Identity, _nearby, triggers: TriggerMode.Ignore));
    }

    void Ignore(VXPhysicsInteractiveObject item, ReadOnlySpan<Collider> others)
    {
        foreach (var other in others)
        {
            if (other.Transform.IsSelfOrDescendantOf(item.Transform))
                continue;

            foreach (var own in item.Colliders)
            {
                // What is ignored for another reason, such as the hand, is not ours to restore.
                if (own.Collider.Ignores(other))
                    continue;

                own.Collider.Ignore(other);
                _ignored.Add((own.Collider, other));
            }
        }
    }

    void RestoreCollisions(ReadOnlySpan<Collider> except)
    {
        for (var i = _ignored.Count - 1; i >= 0; i--)
        {
            var (own, other) = _ignored[i];
            if (except.Contains(other))
                continue;

            if (!own.IsDestroyed && !other.IsDestroyed)
                own.Ignore(other, ignores: false);

            _ignored.RemoveAt(i);
        }
    }
}
