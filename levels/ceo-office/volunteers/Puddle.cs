/// <summary>
/// What the <see cref="IceBlock"/> leaves in Karen's dish. It grows with the melt, and once it is full it wets every body in it.
/// </summary>
internal sealed class Puddle : StateMachine
{
    /// <summary>
    /// Slightly below 1, so that rounding in the melted amount cannot keep the puddle from filling:
    /// 0.9995 counts as full, 0.998 does not.
    /// </summary>
    const float FULL_SCALE = 0.999f;
    const int COLLIDER_BUFFER_SIZE = 100;

    internal required Renderer _Renderer;
    internal required WetAction _WetAction;
    internal required VXInstanceIDData _IceBlockID;

    /// <summary>Which colliders of a body count as still being in the water.</summary>
    internal uint _collisionCheckLayerMask = Layers.ALL;

    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Each body once, however many boxes it touches. Trigger events and the melting of the ice
    /// change it, and each change must be followed by UpdateWetAction.
    /// </summary>
    readonly List<Body> _intersectingRBs = [];
    readonly Collider[] _colliderBuffer = new Collider[COLLIDER_BUFFER_SIZE];
    IceBlock? _IceBlock;
    BoxCollider[] _Colliders = [];
    ActionPayload _wetActionPayload;
    Routine? _wetRoutine;
    /// <summary>
    /// Mirrors whether the list holds a body. WetBodies polls it, so setting it to false is what
    /// ends the routine.
    /// </summary>
    bool _wetActionActive;

    public enum State
    {
        None = 0,
        Full = 1,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public void SetState(State state) => SetState((int)state);

    /// <summary>
    /// The base call comes first because CurrentState is read afterwards. The boxes are on in Full
    /// alone, so a growing puddle wets nobody. Back in None the list is emptied by hand instead of
    /// waiting for exits from boxes that are now off.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        foreach (var collider in _Colliders)
            collider.Enabled = CurrentState == State.Full;

        if (CurrentState != State.None)
            return;

        _intersectingRBs.Clear();
        UpdateWetAction();
    }

    /// <summary>
    /// The size follows from the state alone: Full is drawn at 1, None at 0 and therefore hidden.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        SetPuddleScale(CurrentState == State.Full ? 1 : 0);
    }

    /// <summary>
    /// Works in one direction: reaching FULL_SCALE sets Full, but a smaller scale afterwards
    /// changes the drawing and leaves the state as it is.
    /// </summary>
    public void SetPuddleScale(float scale)
    {
        _Renderer.Enabled = scale > 0;
        _Renderer.SetInstancedProperty(ShaderProps.SCALE, scale);
        if (scale >= FULL_SCALE)
            SetState(State.Full);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _IceBlock = VXInstanceIDManager.GetComponentOnObject<IceBlock>(_IceBlockID);
        _Colliders = [.. Object.GetAllInChildren<BoxCollider>(includeInactive: true)];
        _wetActionPayload = new ActionPayload(_WetAction);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnIceBlockMelt, OnIceBlockMelt);
        Hear(_IceBlock?.OnStateUpdated, OnIceBlockStateUpdated);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // A loaded puddle got its size in LoadIntoState, and a reset here would hide a full one.
        if (!LoadedFromSave)
            SetPuddleScale(0);
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        // A body that reaches a second box enters again, and a duplicate would survive the single
        // Remove on its way out.
        if (touch.Body is not { } body || _intersectingRBs.Contains(body))
            return;

        _intersectingRBs.Add(body);
        UpdateWetAction();
    }

    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (touch.Body is { } body && !IsInWater(body))
            Remove(body);
    }

    void OnIceBlockMelt(float amount)
    {
        SetPuddleScale(amount);
        // A full puddle puts fires out, so nothing could melt the last sliver any more.
        if (CurrentState == State.Full)
            _IceBlock?.MeltCompletely();
    }

    void OnIceBlockStateUpdated(int stateIndex)
    {
        // The ice lies in its own water. Once melted it is taken off the list here, without
        // waiting for a trigger exit.
        if (stateIndex == (int)IceBlock.State.Melted && _IceBlock?.Rigidbody is { } ice)
            Remove(ice);
    }

    /// <summary>A body that has left one of the boxes may still be in another.</summary>
    bool IsInWater(Body body)
    {
        foreach (var box in _Colliders)
        {
            // The buffer is reused, so entries from count onwards are left over from earlier
            // queries and must not be searched.
            var count = box.OverlapNonAlloc(_colliderBuffer, _collisionCheckLayerMask, TriggerMode.Include);
            if (_colliderBuffer.ContainsRigidbody(body, count))
                return true;
        }

        return false;
    }

    void Remove(Body body)
    {
        if (_intersectingRBs.Remove(body))
            UpdateWetAction();
    }

    /// <summary>
    /// Acts on the change between empty and occupied: the first body starts the routine, a second
    /// changes nothing, and the last one to leave stops it.
    /// </summary>
    void UpdateWetAction()
    {
        var isActive = _intersectingRBs.Count > 0;
        if (isActive == _wetActionActive)
            return;

        _wetActionActive = isActive;
        if (isActive)
            StartOnce(ref _wetRoutine, WetBodies());
    }

    IEnumerator WetBodies()
    {
        while (_wetActionActive)
        {
            // Runs once a frame for each listed body. The list must not change during this loop,
            // or the enumeration throws.
            foreach (var body in _intersectingRBs)
                _WetAction.TriggerAction(_wetActionPayload, body.Object, null);

            yield return null;
        }
    }

    internal sealed class Listeners
    {
        /// <summary>The melted amount, 0 to 1.</summary>
        public FloatEventData? OnIceBlockMelt;
    }
}
