using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>
/// Lets a carried item pass through whatever it arrives in after a teleport, until it is clear. Otherwise a wall at the new point would
/// fling it out of the hand, and it would sweep a table.
/// </summary>
internal sealed class ArrivalClearance : Component
{
    const float GRACE = 0.5f;                   // seconds for the hand to draw back
    const float MARGIN = 0.1f;                  // metres that the item may move within a step

    readonly Collider[] _nearby = new Collider[32];
    readonly List<Collider> _passed = new(32);
    VXInteractorHand _hand = null!;
    VXPhysicsInteractiveObject? _item;
    float _graceEnd;

    protected override void OnCreate() => _hand = Object.Get<VXInteractorHand>()!;

    protected override void OnEnable() => VXTeleportManager.OnPlayerMoveEnd.AddCallback(OnArrival);

    protected override void OnStep()
    {
        if (_item.Live() is not { } item)
            return;

        var isHeld = item.GetInteractor() == _hand;
        var isInGrace = isHeld && Time.Now < _graceEnd;
        var bounds = item.GetColliderBounds(recalculateFirst: true).Expanded(isInGrace ? MARGIN : 0);
        var nearby = _nearby.AsSpan(0, isHeld ? Space.FindInBox(bounds.Centre, bounds.Size, Quaternion.Identity, _nearby, triggers: TriggerMode.Ignore) : 0);
        if (isInGrace)
            PassThrough(item, nearby);
        else
            CollideAgain(item, except: nearby);
    }

    protected override void OnDisable() => VXTeleportManager.OnPlayerMoveEnd.RemoveCallback(OnArrival);

    void OnArrival(VXTeleportPoint point)
    {
        if (_item.Live() is { } last)
            CollideAgain(last, except: []);

        _passed.Clear();
        (_item, _graceEnd) = (_hand.GetSelectedInteractiveObject() as VXPhysicsInteractiveObject, Time.Now + GRACE);
    }

    void PassThrough(VXPhysicsInteractiveObject item, ReadOnlySpan<Collider> others)
    {
        foreach (var other in others)
        {
            // What is ignored for another reason, such as the hand, is not ours to restore.
            if (other.Transform.IsSelfOrDescendantOf(item.Transform) || item.Colliders is [] || item.Colliders[0].Collider.Ignores(other))
                continue;

            _passed.Add(other);
            SetIgnored(item, other, true);
        }
    }

    void CollideAgain(VXPhysicsInteractiveObject item, ReadOnlySpan<Collider> except)
    {
        for (var i = _passed.Count - 1; i >= 0; i--)
        {
            if (except.Contains(_passed[i]))
                continue;

            if (_passed[i].Live() is { } other)
                SetIgnored(item, other, false);

            _passed.RemoveAt(i);
        }

        if (_passed.Count == 0)
            _item = null;
    }

    static void SetIgnored(VXPhysicsInteractiveObject item, Collider other, bool ignores)
    {
        foreach (var own in item.Colliders)
            own.Collider.Ignore(other, ignores);
    }
}
