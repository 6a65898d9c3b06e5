/// <summary>
/// A ring whose arrow shows the secret angle of one security dial. It can be held against the dials, which don't touch it.
/// </summary>
internal sealed class DinoCaseCodeRing : Component
{
    internal required Item _Item;
    internal required Transform _ArrowSpriteParent;
    internal required VXInstanceIDData _TargetDialID;

    /// <summary>The dials that the ring passes through.</summary>
    internal required VXInstanceIDData[] _AllDialIDs;

    internal readonly Listeners _Listeners = new();

    SecurityLaserDial _TargetDial = null!;

    /// <summary>
    /// Looks the dial up once and throws if it is missing, so that OnEnable can use _TargetDial
    /// without a null check.
    /// </summary>
    protected override void OnCreate() =>
        _TargetDial = VXInstanceIDManager.GetComponentOnObject<SecurityLaserDial>(_TargetDialID)
            ?? throw new InvalidOperationException($"{Object.Name} shows the dial {_TargetDialID.Name}, which doesn't exist");

    protected override void OnEnable()
    {
        // The dial raises its event only at a scramble, so a ring enabled between two scrambles
        // has to read the current target itself. A target of 90 turns the arrow to 90 degrees
        // about its parent's Y axis.
        _ArrowSpriteParent.LocalRotation = Rotations.Euler(0, _TargetDial.MovementTarget, 0);
        Hear(_TargetDial.OnMovementTargetUpdated, OnMovementTargetUpdated);
        Hear(_Listeners.OnSetSelectable, OnSetSelectable);
    }

    protected override void OnStart() => IgnoreDialColliders();

    void IgnoreDialColliders()
    {
        // An ID without a dial adds no colliders instead of failing. Each collider of the ring is
        // then paired with each part of each dial found.
        var dialParts = _AllDialIDs
            .SelectMany(static id => VXInstanceIDManager.GetComponentOnObject<SecurityLaserDial>(id)?.Colliders ?? [])
            .ToList();
        foreach (var own in _Item.Object.GetAllInChildren<Collider>())
        {
            foreach (var part in dialParts)
                own.Ignore(part);
        }
    }

    void OnMovementTargetUpdated(float movementTarget)
    {
        // A new target can arrive during the last turn, and two tweens would pull at the same
        // arrow. Time and easing match those of the dial's own spin.
        Tween.Kill(_ArrowSpriteParent);
        Tween
            .LocalRotation(_ArrowSpriteParent, Rotations.Euler(0, movementTarget, 0), SecurityLaserDial.SCRAMBLE_ROTATION_TIME)
            .Ease(Ease.OutElastic);
    }

    void OnSetSelectable() => _Item.InteractiveObject.SetCanBeSelected(true);

    internal sealed class Listeners
    {
        public BasicEventData? OnSetSelectable;
    }
}
