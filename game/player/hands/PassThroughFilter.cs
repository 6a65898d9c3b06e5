/// <summary>
/// Lets the carried item pass through things where the player can't steer it: on its flight in a distance grab, on arrival from a
/// teleport, out of a seat, past the open door before it, and off what it is caught on as the player turns round. It would be torn from the
/// hand, or shoot other items about. It collides again once it is clear. On its way to the player, and as it comes round with the head, it also
/// leaves other items alone, but for those that stood on it.
/// </summary>
internal sealed class PassThroughFilter : Component
{
    const float DRAWING_BACK_SECONDS = 0.5f,
        LIFTING_SECONDS = 0.8f;

    // Metres around the item: more than it moves in one step.
    const float FETCH_MARGIN = 0.5f,
        DRAWING_BACK_MARGIN = 0.1f;

    const float MAX_GAP = 0.1f; // metres by which the hand may be ahead of the item

    internal required HavrelHand _Hand;

    readonly Collider[] _nearby = new Collider[64];
    readonly List<(Collider Own, Collider Other)> _ignored = new(64);
    readonly List<Collider> _own = [];
    readonly List<Body> _onTop = [];
    VXPhysicsInteractiveObject? _item;
    float _drawingBackEnd,
        _liftingEnd,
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
        else if (Time.Now < _liftingEnd || Time.Now < _turnEnd)
            Ignore(held, FindAround(held, DRAWING_BACK_MARGIN), isForItems: true);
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

        _liftingEnd = Time.Now + LIFTING_SECONDS;
        _onTop.Clear();
        var taken = item.InteractiveObject.GetColliderBounds(recalculateFirst: true);
        foreach (var other in FindAround(item.InteractiveObject, DRAWING_BACK_MARGIN))
        {
            if (other.Body is { } body && other.Bounds.Min.Y > taken.Centre.Y)
                _onTop.Add(body);
        }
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

    /// <summary>Finds what is around the item with all that is attached to it.</summary>
    ReadOnlySpan<Collider> FindAround(VXPhysicsInteractiveObject item, float margin)
    {
        var bounds = item.GetColliderBounds(recalculateFirst: true);
        _own.Clear();
        item.Object.CollectInChildren(_own);
        foreach (var own in _own)
            bounds = own.IsTrigger ? bounds : bounds.Including(own.Bounds);

        bounds = bounds.Expanded(margin);
        return _nearby.AsSpan(0, Space.FindInBox(bounds.Centre, bounds.Size, Quaternion.Identity, _nearby, triggers: TriggerMode.Ignore));
    }

    /// <param name="isForItems">Leaves out scenery, and what stood on the item as it was taken.</param>
    void Ignore(VXPhysicsInteractiveObject item, ReadOnlySpan<Collider> others, bool isForItems = false)
    {
        foreach (var other in others)
        {
            if (other.Transform.IsSelfOrDescendantOf(item.Transform) || (isForItems && !IsBystander(other)))
                continue;

            foreach (var own in _own)
            {
                // What is ignored for another reason, such as the hand, is not ours to restore.
                if ((isForItems && own.IsTrigger) || own.Ignores(other))
                    continue;

                own.Ignore(other);
                _ignored.Add((own, other));
            }
        }
    }

    bool IsBystander(Collider other) =>
        other.Body is { } body && body.Object.Get<VXPhysicsInteractiveObject>()?.HasInteractor() == false && !_onTop.Contains(body);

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
