/// <summary>
/// Base class of conditions that test the player's pose every frame. Polling begins with <see cref="SetActive"/>, which a checker that
/// starts active never calls: under such a checker, set <see cref="_activatesItself"/>.
/// </summary>
internal abstract class PolledPlayerCondition : ConditionBase
{
    internal bool _activatesItself;

    bool _isPolling;

    protected static Transform Head => Player.instance!.Head.Transform;

    public override void SetActive(bool active)
    {
        _isPolling = active;
        base.SetActive(active);
    }

    protected override void OnStart() => _isPolling |= _activatesItself;

    protected override void OnLate()
    {
        if (_isPolling)
            IsMet = Test();
    }

    protected abstract bool Test();
}

/// <summary>Met while the player's head or one of the hands is within a radius.</summary>
internal sealed class PlayerProximityCondition : PolledPlayerCondition
{
    internal bool _trackHead = true,
        _trackHands = true;
    internal float _radius = 1; // metres

    /// <summary>Multiplies the radius by the object's world scale along X, once.</summary>
    internal bool _considerObjectScale;

    /// <summary>Defaults to this object.</summary>
    internal Transform? _OptionalProximityCenter;

    Transform? _leftHand,
        _rightHand;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_considerObjectScale)
            _radius *= Transform.Scale.X;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!_trackHands)
            return;

        _leftHand = HandWatcher.FindHand(VXInput.Controller.LHandController)?.interactionCenter;
        _rightHand = HandWatcher.FindHand(VXInput.Controller.RHandController)?.interactionCenter;
    }

    protected override bool Test() => (_trackHead && IsInside(Head)) || IsInside(_leftHand) || IsInside(_rightHand);

    bool IsInside(Transform? part) =>
        part is not null && Vector3.DistanceSquared((_OptionalProximityCenter ?? Transform).Position, part.Position) <= _radius * _radius;
}

/// <summary>Met while the player faces a target, whatever stands between. Deactivating it also resets it.</summary>
internal sealed class PlayerGazeTargetCondition : PolledPlayerCondition
{
    internal Transform? _GazeTarget;

    /// <summary>Used to look the target up when it can't be referenced directly.</summary>
    internal VXInstanceIDData? _GazeTargetID;

    /// <summary>One round cone, limited by the lateral threshold. Otherwise yaw and pitch are limited separately.</summary>
    internal bool _lateralAngleForBoth = true;

    internal float _lateralAngleThreshold; // degrees
    internal float _pitchAngleThreshold; // degrees

    public override void SetActive(bool active)
    {
        base.SetActive(active);
        if (!active)
            ResetCondition();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _GazeTarget ??= Require(VXInstanceIDManager.GetObject(_GazeTargetID)?.Transform, "gaze target", _GazeTargetID);
    }

    protected override bool Test()
    {
        if (_GazeTarget.Live() is not { } target)
            return false;

        var head = Head;
        var (forward, toTarget) = (head.Forward, target.Position - head.Position);
        if (_lateralAngleForBoth)
            return Vectors.Angle(forward, toTarget) <= _lateralAngleThreshold;

        var levelRight = (head.Right with { Y = 0 }).Normalized();
        return AngleAround(Vector3.UnitY) <= _lateralAngleThreshold && AngleAround(levelRight) <= _pitchAngleThreshold;

        float AngleAround(Vector3 axis) => Vectors.Angle(Vectors.ProjectOnPlane(forward, axis), Vectors.ProjectOnPlane(toTarget, axis));
    }
}

/// <summary>Met while any item lies inside a box. It polls from its start, without being activated.</summary>
internal sealed class AnyItemsWithinBoundsCondition : ConditionBase
{
    const int ITEMS_BUFFER_SIZE = 25;

    /// <summary>Seconds between checks. Every frame unless above 0.</summary>
    internal float _checkFrequency = -1;

    internal bool _includeInventoryItems;

    /// <summary>Relative to the object's position at creation; it neither turns nor moves with the object.</summary>
    internal required Bounds _bounds;

    readonly Item[] _itemsBuffer = new Item[ITEMS_BUFFER_SIZE];
    Bounds _worldSpaceBounds;
    float _nextCheckTime;

    public override void SetActive(bool active)
    {
        base.SetActive(active);
        if (IsActive)
            Check();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _worldSpaceBounds = Bounds.FromCentre(Transform.Position + _bounds.Centre, _bounds.Size);
    }

    protected override void OnTick()
    {
        if (Time.Now >= _nextCheckTime)
            Check();
    }

    void Check()
    {
        _nextCheckTime = Time.Now + _checkFrequency;
        var hasItem = false;
        foreach (var item in _itemsBuffer.AsSpan(0, ItemManager.GetItemsWithinBounds(_worldSpaceBounds, _itemsBuffer)))
            hasItem |= _includeInventoryItems || !item.IsInInventory;

        IsMet = hasItem;
    }
}
