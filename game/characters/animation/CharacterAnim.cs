/// <summary>A character's animator wrapper: turns its state, its walks and hits on its body into parameters.</summary>
internal class CharacterAnim : AnimBase
{
    const float MOVE_SPEED_DAMP_TIME = 0.1f; // seconds

    /// <summary>
    /// With its channel set, the looking parameter becomes required and OnEnable subscribes to it;
    /// left null, neither applies.
    /// </summary>
    internal readonly Listeners _Listeners = new();

    /// <summary>Blends "stateFloat" to a new state instead of setting it.</summary>
    internal bool _blendStateFloat;

    internal BlendSettings _blendSettings = new();

    /// <summary>
    /// Filled by CheckForParameters. While one is false, SetState and LoadIntoState skip that
    /// parameter without a warning, so an animator may have just some of them.
    /// </summary>
    bool _hasStateIndex,
        _hasStateFloat,
        _hasLoadTrigger;

    /// <summary>
    /// Null until OnCreate has searched the children, and afterwards too if the character has no
    /// body to hit.
    /// </summary>
    public BodyCollision? BodyCollision { get; private set; }

    public bool HasBodyCollision => BodyCollision is not null;

    /// <summary>
    /// Depends on how the character is equipped: the hit trigger is required only with a body, the
    /// looking bool only with a listener.
    /// </summary>
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. HasBodyCollision ? [AnimHashIDs.HIT_BY_OBJECT_TRIGGER] : Array.Empty<int>(),
            .. _Listeners.OnPlayerLookAtCharacter is not null ? [AnimHashIDs.PLAYER_LOOKING_BOOL] : Array.Empty<int>(),
        ];

    /// <summary>
    /// Writes the index to whichever of the two parameters the animator has, or to both. Only the
    /// float can blend: from 0 to 2 with the default settings it takes one second and passes 1
    /// halfway, while the integer is set at once.
    /// </summary>
    public virtual void SetState(int stateIndex)
    {
        if (_hasStateIndex)
            SetInteger(AnimHashIDs.STATE_INDEX_INT, stateIndex);

        if (_hasStateFloat && _blendStateFloat)
            BlendFloat(
                AnimHashIDs.STATE_FLOAT_FLOAT,
                stateIndex,
                _blendSettings.blendTime,
                _blendSettings.blendTimeIsSpeed,
                _blendSettings.blendEase
            );
        else if (_hasStateFloat)
            SetFloat(AnimHashIDs.STATE_FLOAT_FLOAT, stateIndex);
    }

    public virtual void LoadIntoState(int stateIndex)
    {
        // The state goes in before the trigger, so that a transition fired by the trigger already
        // finds the new index. A blended float is still on its way then.
        SetState(stateIndex);
        if (_hasLoadTrigger)
            SetTriggerThenReset(AnimHashIDs.LOAD_TRIGGER);
    }

    /// <summary>A walking character can't be hit.</summary>
    public void SetMoving(bool moving)
    {
        SetBoolAndTrigger(AnimHashIDs.MOVING_BOOL, AnimHashIDs.MOVE_TRIGGER, moving);
        // This wrapper is the owner of the lock, so stopping lifts only its own ban. A state
        // behaviour that forbids hits keeps its own.
        BodyCollision?.SetCanBeHit(!moving, this);
    }

    public virtual void SetNormalizedMoveSpeed(float normalizedMoveSpeed, float deltaTime) =>
        GetAnimator()?.SetFloat(AnimHashIDs.NORMALIZED_MOVE_SPEED_FLOAT, normalizedMoveSpeed, MOVE_SPEED_DAMP_TIME, deltaTime);

    public virtual void SetNormalizedMoveSpeed(float normalizedMoveSpeed) =>
        SetFloat(AnimHashIDs.NORMALIZED_MOVE_SPEED_FLOAT, normalizedMoveSpeed);

    public void OnPlayerLookAtCharacterUpdated(bool looking) => SetBool(AnimHashIDs.PLAYER_LOOKING_BOOL, looking);

    public virtual void OnHitByObject(BodyCollisionPayload payload)
    {
        // The four values are written before the trigger, so the reaction it starts reads this hit
        // and not the last. A contact at 3.5 metres a second, against the maximum of 7, arrives as
        // 0.5.
        SetFloat(AnimHashIDs.HIT_SPEED_FLOAT, payload.normalizedHitSpeed);
        SetFloat(AnimHashIDs.HIT_DIRECTION_X_FLOAT, payload.normalizedPlanarHitDirection.X);
        // The planar vector holds world X and Z, so its Y is the Z direction.
        SetFloat(AnimHashIDs.HIT_DIRECTION_Z_FLOAT, payload.normalizedPlanarHitDirection.Y);
        SetFloat(AnimHashIDs.NORMALIZED_HIT_HEIGHT_FLOAT, payload.normalizedHitHeight);
        SetTriggerThenReset(AnimHashIDs.HIT_BY_OBJECT_TRIGGER);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Inactive children count too, because a body that is switched on later must already be
        // linked. OnEnable subscribes to the hits of the body found here.
        BodyCollision = Object.GetInChildren<BodyCollision>(includeInactive: true);
        if (BodyCollision is not null && GetAnimator() is { } animator)
            BodyCollisionOwnedSMB.Initialise(animator, BodyCollision);
    }

    protected override void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters)
    {
        _hasStateIndex = Contains(parameters, AnimHashIDs.STATE_INDEX_INT);
        _hasStateFloat = Contains(parameters, AnimHashIDs.STATE_FLOAT_FLOAT);
        _hasLoadTrigger = Contains(parameters, AnimHashIDs.LOAD_TRIGGER);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPlayerLookAtCharacter, OnPlayerLookAtCharacterUpdated);
        Hear(BodyCollision?.OnHit, OnHitByObject);
    }

    /// <param name="blendTime">Seconds, or units a second with <paramref name="blendTimeIsSpeed"/>.</param>
    internal sealed record BlendSettings(float blendTime = 1, bool blendTimeIsSpeed = false, Ease blendEase = Ease.Linear);

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerLookAtCharacter;
    }
}
