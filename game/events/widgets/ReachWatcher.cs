/// <summary>
/// Notices a hand that the player stretches out to what they look at, empty or with an item, also when it is too far away to be touched. So
/// things that can't be had can answer whoever tries.
/// <code>
/// ReachWatcher.Place("Museum_DoorTried", door, size: 0.6f).Call(_ => sign.PlayForward());
/// </code>
/// </summary>
internal sealed class ReachWatcher : Component, IAddressee
{
    public const float RANGE = 3.6f; // metres from the eyes
    const float TOUCH_GAP = 0.12f; // metres
    const float OUTSTRETCHED = 0.52f; // metres from the eyes. A carried thing is nearer, or aside.
    const float MIN_TIME = 0.12f; // seconds, which leaves out a hand that passes by
    const float SETTLING_TIME = 0.6f; // seconds after a teleport, in which what is carried swings past the view
    const float RESTING_TIME = 0.2f; // seconds after which a hand that stays where it is may try again
    const float TIME_TO_SPEAK = 1; // seconds
    const float MAX_WAIT = 5; // seconds that an answer may wait for the end of another line

    // Degrees from the view's centre. An idle hand waits farther aside, and so does one that carries something. What is held out comes from
    // the side.
    const float AIM_ERROR = 3,
        HAND_ERROR = 13,
        ITEM_ERROR = 24;

    /// <summary>Metres from the centre within which a look means the thing.</summary>
    internal required float _size;

    /// <summary>Metres from the eyes beyond which nobody is answered.</summary>
    internal float _range = RANGE;

    /// <summary>Metres by which a tall thing goes on above and below the centre.</summary>
    internal float _extent;

    readonly List<RemarkSpeaker> _speakers = [];
    CharacterBase? _character;
    bool _isWordless;
    ChannelRelay<Item?>? _answer;
    float _reachedSeconds,
        _restingSeconds,
        _arrival = float.NegativeInfinity,
        _answered = float.NegativeInfinity;
    bool _isHeard;
    Item? _heldItem;

    /// <summary>Run once for each try, with the item in the hand if there is one.</summary>
    public VXCallback<Item?> OnReached { get; } = new();

    /// <param name="isWordless">Nobody says anything, so the line of keys offers no talk.</param>
    public static ChannelRelay<Item?> Place(
        string name,
        Transform at,
        float size,
        float range = RANGE,
        float extent = 0,
        bool isWordless = false
    )
    {
        var watcher = new SceneObject(name, at).Add(
            new ReachWatcher
            {
                _size = size,
                _range = range,
                _extent = extent,
                _isWordless = isWordless,
            }
        );
        return watcher._answer = ChannelRelay.On(watcher.OnReached);
    }

    /// <summary>From the middle of the character's face: a hat counts as much as a chin.</summary>
    public static ChannelRelay<Item?> Place(string name, CharacterBase character, float size, float range = RANGE) =>
        Place(name, character.Object.Part("eyes").Transform, size, range);

    /// <summary>
    /// Whoever has just answered would only repeat it, and gives a start instead. So does whoever waits to be heard out.
    /// </summary>
    bool IAddressee.WouldSpeak =>
        Time.Now > AnswerTime + RemarkSpeaker.REPEAT_PAUSE
        && IsSeen()
        && _answer?.WouldPass(null) == true
        && _character is not TalkingCharacter { AwaitsPlayer: true }
        && !HasJustSpoken
        && !IsHidden()
        && !IsForOther(Transform.Parent!);

    /// <summary>When the last answer began. It may have waited for the end of another line.</summary>
    float AnswerTime => TextBoxManager.LastLineTime is var line && line > _answered && line < _answered + MAX_WAIT ? line : _answered;

    /// <summary>The character wouldn't repeat the last remark yet, whoever or whatever gave rise to it.</summary>
    bool HasJustSpoken => _speakers.Exists(static speaker => speaker.HasJustSpoken);

    /// <summary>Somebody's voice is behind it. Things have none, though others may speak for them.</summary>
    bool HasVoice => _character is not null && !_isWordless;

    /// <summary>Whether the player looks at a character.</summary>
    public static bool IsAtSomebody => CastLook(out var hit) && hit.Collider.Object.GetInParents<CharacterBase>() is not null;

    /// <summary>Whether the player looks at something else that can be taken or pushed, or at a hidden creature, in front of what gives the answer.</summary>
    public static bool IsForOther(Transform at) =>
        CastLook(out var hit)
        && VXInteractiveObjectManager.GetInteractiveObjectFromCollider(hit.Collider) is { } thing
        && (thing.CanBeSelected() || thing.Object.Get<ZedAveveBase>() is not null)
        && !thing.HasInteractor()
        && !thing.Transform.IsSelfOrDescendantOf(at)
        && !at.IsSelfOrDescendantOf(thing.Transform);

    static bool CastLook(out RaycastHit hit)
    {
        var head = Player.instance!.Head.Transform;
        var start = head.Position + ReachAnswer.WORN_DEPTH * head.Forward;
        return Space.Raycast(start, head.Forward, RANGE, out hit, GameLayers.Scenery, TriggerMode.Ignore);
    }

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnPlayerMoveEnd, _ => _arrival = Time.Now);
        _character = Object.GetInParents<CharacterBase>();
        if (HasVoice)
            Addressees.All.Add(this);
    }

    protected override void OnStart() => _character?.Object.GetAll(_speakers);

    protected override void OnLate()
    {
        // Both hands count: one may wait there while the other tries.
        var (item, isTrying) = (default(Item), false);
        var isReached =
            Time.Now > _arrival + SETTLING_TIME
            && IsSeen()
            && (
                Reaches(VXInput.Controller.RHandController, ref item, ref isTrying)
                | Reaches(VXInput.Controller.LHandController, ref item, ref isTrying)
            );
        _reachedSeconds = isReached ? _reachedSeconds + Time.Delta : 0;
        // A player who looks down may have the resting hands before what they look at.
        _restingSeconds = isTrying ? 0 : _restingSeconds + Time.Delta;
        _isHeard &= isReached && _restingSeconds < RESTING_TIME;
        // A hand that has just given its item away asks for nothing.
        _isHeard |= isReached && item is null && _heldItem is not null;
        _heldItem = item;
        if (_reachedSeconds < MIN_TIME || _isHeard || !isTrying)
            return;

        _isHeard = true;
        if (IsForOther(Transform.Parent!))
            return;

        if (HasVoice && _answer?.WouldPass(item) == true)
        {
            StartIfUnanswered();
            if (Time.Now > _answered + RemarkSpeaker.REPEAT_PAUSE && !HasJustSpoken)
                _answered = Time.Now;
        }

        OnReached.Run(item);
    }

    /// <summary>
    /// Nobody says the same twice in a row, or anything else before a line has been sent on. But whoever is asked then gives a start.
    /// </summary>
    void StartIfUnanswered()
    {
        // A method of its own: in the tick's, each tick would allocate what the callback remembers.
        var tried = Time.Now;
        CallLater(
            () =>
            {
                var isWaiting = TextBoxManager.LastLineTime < tried && _character is TalkingCharacter { AwaitsPlayer: true };
                if (isWaiting || !TextBoxManager.IsAnybodyTalking)
                    ReachAnswer.Squash(_character!.Transform);
            },
            TIME_TO_SPEAK
        );
    }

    protected override void OnDisable()
    {
        Addressees.All.Remove(this);
        (_reachedSeconds, _isHeard) = (0, false);
    }

    bool IsSeen()
    {
        if (Player.instance?.Head.Transform is not { } head)
            return false;

        var offset = FindCentre(head) - head.Position;
        var distance = offset.Length();
        return distance < _range && Vectors.Angle(head.Forward, offset) < AIM_ERROR + float.RadiansToDegrees(MathF.Atan2(_size, distance));
    }

    /// <summary>Whether the player looks at something else that stands before the centre. Glass hides nothing.</summary>
    bool IsHidden()
    {
        var head = Player.instance!.Head.Transform;
        // Worn glasses are nearer.
        var start = head.Position + ReachAnswer.WORN_DEPTH * head.Forward;
        var distance = Vector3.Distance(start, FindCentre(head)) - _size;
        return distance > 0
            && Space.Raycast(start, head.Forward, distance, out var hit, GameLayers.Scenery, TriggerMode.Ignore)
            && hit.Collider.Object.GetInParents<CharacterBase>() != _character;
    }

    /// <param name="item">Set to what the hand holds there.</param>
    /// <param name="isTrying">Set unless the hand is idle, and only waits beside what the player looks at.</param>
    bool Reaches(VXInput.Controller controller, ref Item? item, ref bool isTrying)
    {
        if (HandWatcher.FindHand(controller) is not { } hand)
            return false;

        var (head, held) = (Player.instance!.Head.Transform, hand.GetSelectedInteractiveObject());
        var position = (held?.Transform ?? hand.interactionCenter).Position;
        var offset = position - head.Position;
        var isAtThing = Vector3.Distance(position, FindCentre(head)) < _size + TOUCH_GAP;
        if (
            Vectors.Angle(head.Forward, offset) > (held is null ? HAND_ERROR : ITEM_ERROR)
            || !(isAtThing || offset.Length() > OUTSTRETCHED)
        )
            return false;

        var heldItem = default(Item);
        // A handle is worked, not held out.
        if (held is not null && !ItemManager.IsItem(held.Object, out heldItem))
            return false;

        item ??= heldItem;
        isTrying |= held is not null || hand is not HavrelHand { IsSlack: true };
        return true;
    }

    /// <summary>The centre, or the part of a tall thing at the height of the player's look.</summary>
    Vector3 FindCentre(Transform head)
    {
        var centre = Transform.Position;
        if (_extent == 0)
            return centre;

        var distance = new Vector2(centre.X - head.Position.X, centre.Z - head.Position.Z).Length();
        var slope = head.Forward.Y / Math.Max(0.01f, new Vector2(head.Forward.X, head.Forward.Z).Length());
        return centre with { Y = Math.Clamp(head.Position.Y + distance * slope, centre.Y - _extent, centre.Y + _extent) };
    }
}
