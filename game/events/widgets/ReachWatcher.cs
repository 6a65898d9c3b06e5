using Vorlix;

/// <summary>
/// Notices a hand that the player stretches out to what they look at, empty or with an item, also when it is too far away to be touched. So
/// things that can't be had can answer whoever tries.
/// <code>
/// ReachWatcher.Place("Museum_DoorTried", door, size: 0.6f).Call(_ => sign.PlayForward());
/// </code>
/// </summary>
internal sealed class ReachWatcher : Component
{
    public const float RANGE = 3.6f;                // metres from the eyes
    const float TOUCH_GAP = 0.12f;                  // metres
    const float OUTSTRETCHED = 0.52f;               // metres from the eyes. A carried thing is nearer, or aside.
    const float AIM_ERROR = 3, HAND_ERROR = 13;     // degrees from the view's centre

    /// <summary>Metres from the centre within which a look means the thing.</summary>
    internal required float _size;

    /// <summary>Metres from the eyes beyond which nobody is answered.</summary>
    internal float _range = RANGE;

    bool _isReached;

    /// <summary>Run once for each try, with the item in the hand if there is one.</summary>
    public VXCallback<Item?> OnReached { get; } = new();

    public static ChannelRelay<Item?> Place(string name, Transform at, float size, float range = RANGE) =>
        ChannelRelay.On(new SceneObject(name, at).Add(new ReachWatcher { _size = size, _range = range }).OnReached);

    protected override void OnLate()
    {
        var item = default(Item);
        var isReached = IsSeen() && (Reaches(VXInput.Controller.RHandController, ref item) || Reaches(VXInput.Controller.LHandController, ref item));
        if (isReached && !_isReached)
            OnReached.Run(item);

        _isReached = isReached;
    }

    protected override void OnDisable() => _isReached = false;

    bool IsSeen()
    {
        if (Player.instance?.Head.Transform is not { } head)
            return false;

        var offset = Transform.Position - head.Position;
        var distance = offset.Length();
        return distance < _range && Vectors.Angle(head.Forward, offset) < AIM_ERROR + float.RadiansToDegrees(MathF.Atan2(_size, distance));
    }

    bool Reaches(VXInput.Controller controller, ref Item? item)
    {
        if (HandWatcher.FindHand(controller) is not { } hand)
            return false;

        var (head, held) = (Player.instance!.Head.Transform, hand.GetSelectedInteractiveObject());
        var position = (held?.Transform ?? hand.interactionCenter).Position;
        var offset = position - head.Position;
        var isAtThing = Vector3.Distance(position, Transform.Position) < _size + TOUCH_GAP;
        var isHeldOut = offset.Length() > OUTSTRETCHED && Vectors.Angle(head.Forward, offset) < HAND_ERROR;
        if (!isAtThing && !isHeldOut)
            return false;

        // A handle is worked, not held out.
        return held is null || ItemManager.IsItem(held.Object, out item);
    }
}
