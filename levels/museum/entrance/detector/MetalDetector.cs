/*
 * Turns focus changes of the monitored teleport points into checks that block or free the point
 * and raise a delegate for the outcome. A change in the hands or the pack repeats the check for
 * the point in focus. Metal that enters the trigger from outside the museum is shot by the zapper
 * and raises a count, and a routine then recounts the metal in a box until none is left. While
 * that count is above zero, checks fail too, unless the guard is gone. Hands are looked up in
 * OnStart, so they are first subscribed there and later in OnEnable.
 */
using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Guards some teleport points. When the player stands in front of it and aims at one of them, metal in a hand, in the pack or too close
/// to the detector blocks the point. Once its guard is gone, everything passes.
/// </summary>
internal sealed class MetalDetector : StateMachine
{
    /// <summary>
    /// One recount looks at no more than this many colliders.
    /// </summary>
    public const int COLLIDER_BUFFER_SIZE = 30;

    [SoundName]
    const string AUDIO_FAIL = "MetalDetector_Fail",
        AUDIO_PASS = "MetalDetector_Pass";

    const float VOLUME = 0.25f;

    // Seconds.
    const float SILENT_TIME = 0.5f; // after the level has loaded
    const float TOO_CLOSE_INTERVAL = 0.25f;

    /// <summary>Aiming counts only in this region.</summary>
    internal required VXTeleportRegionData _Region;

    internal required MonitoredPoint[] _MonitoredPoints;

    /// <summary>Where the player stands when the detector checks.</summary>
    internal required IReadOnlyList<VXTeleportPointData> _EnforcedDeparturePoints;

    /// <summary>Metal in this box fails every check.</summary>
    internal required BoxCollider _MetalTooCloseTrigger;

    internal required RaycastSettings _OverlapBoxSettings;
    internal required ItemZapper _ItemZapper;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    readonly Collider[] _colliders = new Collider[COLLIDER_BUFFER_SIZE];
    VXInteractorBase?[] _Hands = [];
    /// <summary>
    /// Set just while OnHandDeselect runs its check, so that FindMetalItem skips this object.
    /// </summary>
    VXInteractiveObjectBase? _beingReleased;
    Routine? _tooCloseCheck;
    int _tooCloseMetalItemsCount;
    bool _hearsHands,
        _guardChasedAway;

    public enum State
    {
        GuardPresent = 0,
        GuardGone = 1,
    }

    public bool AnyMetalItemsNearby => _tooCloseMetalItemsCount > 0;

    /// <summary>Opens or blocks a point by what the player carries.</summary>
    public void CheckForMetal(VXTeleportPoint point)
    {
        // Asked before the guard is considered, so OnMetalItemDetected is raised even when the
        // point then opens because the guard is gone.
        var hasMetal = PlayerHasMetalItem();
        if ((hasMetal || AnyMetalItemsNearby) && !_guardChasedAway)
        {
            point.SetPointAccessibility(VXTeleportPoint.Accessibility.Blocked);
            VXAudioManager.PlaySound3DAtTransform(AUDIO_FAIL, Transform, VOLUME, pitch: 1);
            _Delegates.OnMetalDetected?.Invoke();
            return;
        }

        point.SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
        // Soon after loading, the point still opens and the delegate still runs, but without the
        // sound.
        if (Time.SinceLoad > SILENT_TIME)
            VXAudioManager.PlaySound3DAtTransform(AUDIO_PASS, Transform, VOLUME, pitch: 1);

        _Delegates.OnNoMetalDetected?.Invoke();
    }

    /// <summary>Announces the item that it finds: the left hand's, else the right one's, else the first in the pack.</summary>
    public bool PlayerHasMetalItem()
    {
        if (FindMetalItem() is not { } item)
            return false;

        _Delegates.OnMetalItemDetected?.Invoke(item);
        return true;
    }

    public bool AnyPointsFocused([NotNullWhen(true)] out VXTeleportPoint? point)
    {
        foreach (var monitored in _MonitoredPoints)
        {
            if (!monitored.IsFocused)
                continue;

            // Focus is set by a callback that is subscribed with a resolved point alone, so Point
            // is not null here. With several points in focus, the first in the array wins.
            point = monitored.Point!;
            return true;
        }

        point = null;
        return false;
    }

    public bool CurrentlyOnAnyPoints()
    {
        var current = VXTeleportManager.GetCurrentPoint();
        // A monitored point that was not resolved has a null Point, which would match a null
        // current point without the first test.
        return current is not null && Array.Exists(_MonitoredPoints, monitored => monitored.Point == current);
    }

    /// <summary>
    /// Raises events just when the count passes between zero and more. From 0 to 1 it raises
    /// OnMetalTooClose and starts the recount, from 1 to 3 it does nothing more than store the
    /// number, and from 3 to 0 it raises OnNoMetalNearby.
    /// </summary>
    public void SetTooCloseMetalItemsCount(int count)
    {
        var wasNearby = AnyMetalItemsNearby;
        _tooCloseMetalItemsCount = count;
        if (wasNearby == AnyMetalItemsNearby)
            return;

        if (AnyMetalItemsNearby)
        {
            _Delegates.OnMetalTooClose?.Invoke();
            StartTooCloseCheck();
        }
        else
        {
            _Delegates.OnNoMetalNearby?.Invoke();
        }
    }

    public void IncrementTooCloseMetalItemCount() => SetTooCloseMetalItemsCount(_tooCloseMetalItemsCount + 1);

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // Loading does not go through OnGuardChasedAway, so the flag that the checks read is
        // derived from the state here.
        _guardChasedAway = stateIndex == (int)State.GuardGone;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Has to come before Subscribe, which does nothing for a point that Init has not resolved.
        foreach (var monitored in _MonitoredPoints)
            monitored.Init(_Region);
    }

    protected override void OnEnable()
    {
        foreach (var monitored in _MonitoredPoints)
        {
            monitored.Subscribe();
            monitored.OnPointFocused.Subscribe(OnPointFocused);
        }

        Hear(Inventory.OnItemAdded, OnPackChanged);
        Hear(Inventory.OnItemRemoved, OnPackChanged);
        Hear(_Listeners.OnGuardChasedAway, OnGuardChasedAway);
        // Does nothing until OnStart has filled _Hands. After that, it restores the subscriptions
        // when the detector is enabled again.
        SubscribeToHands();
    }

    protected override void OnStart()
    {
        base.OnStart();
        _Hands = [HandWatcher.FindHand(VXInput.Controller.LHandController), HandWatcher.FindHand(VXInput.Controller.RHandController)];
        SubscribeToHands();
        StartTooCloseCheck();
    }

    protected override void OnDisable()
    {
        foreach (var monitored in _MonitoredPoints)
        {
            monitored.Unsubscribe();
            monitored.OnPointFocused.Unsubscribe(OnPointFocused);
        }

        // Lets the next OnEnable subscribe to the hands again, as SubscribeToHands returns early
        // while this is true.
        _hearsHands = false;
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // Once one item has raised the count, further ones are ignored until a recount finds the
        // box empty.
        if (_guardChasedAway || AnyMetalItemsNearby || touch.Body is not { } body || !IsMetalItem(body, out var item))
            return;

        // Metal that comes from the museum's side may leave.
        if (_ItemZapper.InsideMuseum(item.Transform.Position))
            return;

        _ItemZapper.ZapItem(item);
        // Counts the item at once, which starts the recount. About a quarter of a second later,
        // the number of colliders really in the box replaces this one.
        IncrementTooCloseMetalItemCount();
    }

    void SubscribeToHands()
    {
        if (_hearsHands || _Hands.Length == 0)
            return;

        _hearsHands = true;
        foreach (var hand in _Hands)
        {
            Hear(hand?.Events.OnInteractiveObjectSelect, OnHandSelect);
            Hear(hand?.Events.OnInteractiveObjectDeselect, OnHandDeselect);
        }
    }

    void OnPointFocused(VXTeleportPoint point, bool isFocused)
    {
        // False as well when the player is on no teleport point.
        var isInFront = VXTeleportManager.GetCurrentPoint() is { } current && _EnforcedDeparturePoints.Contains(current.Data);
        if (isFocused)
        {
            if (isInFront)
                CheckForMetal(point);

            return;
        }

        // A change in a hand or the pack may also have blocked the point while the player stood behind the detector, where no later check
        // would free it.
        if (!isInFront && !point.IsBlocked())
            return;

        // Losing focus frees the point without a check, so a block lasts no longer than the aim,
        // and the next focus from in front decides anew.
        point.SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
        _Delegates.OnNeutral?.Invoke();
    }

    void OnHandSelect(VXInteractiveObjectBase? obj) => CheckFocusedPoint();

    /// <summary>The hand may count the object as its own until the button is up.</summary>
    void OnHandDeselect(VXInteractiveObjectBase? obj)
    {
        // The check runs within this call, so the object is left out for its length alone and
        // counts again when it is next picked up.
        _beingReleased = obj;
        CheckFocusedPoint();
        _beingReleased = null;
    }

    void OnPackChanged(Item item) => CheckFocusedPoint();

    void CheckFocusedPoint()
    {
        if (AnyPointsFocused(out var point))
            CheckForMetal(point);
    }

    void OnGuardChasedAway()
    {
        // The checks read this flag, not the state, so both are set together.
        _guardChasedAway = true;
        SetState((int)State.GuardGone);
    }

    Item? FindMetalItem()
    {
        foreach (var hand in _Hands)
        {
            // Whatever fails one of these tests, an empty or missing hand included, passes the
            // search on to the next hand and then to the pack.
            if (
                hand?.GetSelectedInteractiveObject() is { } held
                && held != _beingReleased
                && held.HasInteractor()
                && ItemManager.IsItem(held.Object, out var item)
                && item.HasSurfaceType(SurfaceTag.Type.Metallic)
            )
                return item;
        }

        return Inventory.ContainsItemWithSurfaceType(SurfaceTag.Type.Metallic, out var packed) ? packed : null;
    }

    void StartTooCloseCheck() => StartOnce(ref _tooCloseCheck, CheckForTooCloseItems());

    IEnumerator CheckForTooCloseItems()
    {
        // The count is first tested a frame later, so a start with a count of zero, as from
        // OnStart, ends there.
        yield return null;
        while (AnyMetalItemsNearby)
        {
            yield return VXYielders.WaitForSeconds(TOO_CLOSE_INTERVAL);
            SetTooCloseMetalItemsCount(CountTooCloseColliders());
        }
    }

    /// <summary>
    /// Counts colliders, not items: one metal item with three colliders in the box gives 3. That is
    /// enough, since callers just tell zero from more.
    /// </summary>
    int CountTooCloseColliders()
    {
        var box = _MetalTooCloseTrigger;
        var found = Space.FindInBox(
            Transform.Position + box.Centre,
            box.Size,
            Transform.Rotation,
            _colliders,
            _OverlapBoxSettings._LayerMask,
            _OverlapBoxSettings._QueryTriggers
        );
        var count = 0;
        // Slots from found onwards may still hold colliders of an earlier query.
        foreach (var collider in _colliders.AsSpan(0, found))
        {
            if (collider.Body is { } body && IsMetalItem(body, out _))
                count++;
        }

        return count;
    }

    static bool IsMetalItem(Body body, [NotNullWhen(true)] out Item? item) =>
        ItemManager.IsItem(body.Object, out item) && item.HasSurfaceType(SurfaceTag.Type.Metallic);

    /// <summary>A teleport point that the detector guards.</summary>
    internal sealed class MonitoredPoint
    {
        public sealed class PointEvent : VXEvent<VXTeleportPoint, bool>;

        [Opens]
        internal required VXTeleportPointData _PointData;

        VXTeleportRegionData? _Region;
        VXTeleportPoint? _Point;
        bool _subscribed,
            _focused;

        public PointEvent OnPointFocused { get; } = new();

        public VXTeleportPoint? Point => _Point;

        public bool IsFocused => _focused;

        public void Init(VXTeleportRegionData region) => (_Region, _Point) = (region, VXTeleportManager.GetPoint(_PointData));

        public void Subscribe()
        {
            // A point that the manager did not find is left unmonitored, and a second call does
            // not add the callback twice.
            if (_subscribed || _Point is null)
                return;

            _subscribed = true;
            _Point.OnPointFocusChanged.AddCallback(OnFocusChanged);
        }

        public void Unsubscribe()
        {
            if (!_subscribed)
                return;

            _subscribed = false;
            _Point!.OnPointFocusChanged.RemoveCallback(OnFocusChanged);
        }

        void OnFocusChanged(bool isFocused)
        {
            // A change that comes while the player is in another region is dropped, and _focused
            // keeps its last value.
            if (VXTeleportManager.GetCurrentRegion()?.Data != _Region)
                return;

            // Set before the event is raised, so that a handler that asks IsFocused gets the new
            // value.
            _focused = isFocused;
            OnPointFocused.Raise(_Point!, isFocused);
        }
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnNeutral,
            OnMetalDetected,
            OnNoMetalDetected,
            OnMetalTooClose,
            OnNoMetalNearby;
        public ItemEventData? OnMetalItemDetected;
    }

    /// <summary>
    /// Works the other way round from Delegates: the detector hears this event and does not raise
    /// it.
    /// </summary>
    internal sealed class Listeners
    {
        public BasicEventData? OnGuardChasedAway;
    }
}
