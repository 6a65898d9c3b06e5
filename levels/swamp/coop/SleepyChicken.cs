/// <summary>
/// A hen who dozes until somebody slaps her or hits her with something. One who can lay then lays her egg, and flings it to the player.
/// </summary>
internal sealed class SleepyChicken : CharacterBase
{
    const float LAUNCH_ANGLE = 37; // degrees
    const float SHORTFALL = 0.65f; // metres before the player
    const float LANDING_HEIGHT = 0.05f; // metres above the nest
    const float BOUNCE = 0.8f; // metres per second

    [SoundName]
    const string EGG_SOUND = "Egg_Appear";

    static readonly Vector3 _launchTorque = new(-0.1f, 0, 0);

    internal required ItemData _EggData;

    /// <summary>Under the hen.</summary>
    internal required ItemAttachPoint _EggAttachPoint;

    /// <summary>Met while a hand of the player is on the hen.</summary>
    internal required ConditionChecker _PlayerHandCondition;

    internal required Template _FeathersVFX;
    internal bool _canLayEgg;

    ChickenEgg? _Egg;
    HavrelHand?[] _Hands = [];
    bool _wasEggJustLaid,
        _canBeHit = true;

    public SleepyChickenAnim? Anim { get; private set; }

    /// <summary>There is an egg to come at the next slap.</summary>
    public bool CanLayNow => _canLayEgg && _Egg is { IsActive: false };

    public void SetCanBehit(bool canBeHit) => _canBeHit = canBeHit;

    public void LayEgg()
    {
        VXAudioManager.PlaySound3DAtTransform(EGG_SOUND, Anim?.GetAnimator()?.Transform ?? Transform);
        if (!CanLayNow)
            return;

        _wasEggJustLaid = true;
        _Egg!.Object.ActiveSelf = true;
        _Egg.AttachableItem.ForceAttach(_EggAttachPoint, forceDetachFirst: true);
        _Egg.AttachableItem.InteractiveObject.LockSelection(this);
    }

    public void LaunchEgg()
    {
        if (!_canLayEgg || !_wasEggJustLaid || _Egg is null)
            return;

        _wasEggJustLaid = false;
        _Egg.AttachableItem.ForceDetach();
        StartRoutine(Fly(_Egg.AttachableItem));
    }

    /// <returns>0 for the left hand, 1 for the right one.</returns>
    public int GetClosestHandIndex(Vector3 point)
    {
        return SqrDistance(1) < SqrDistance(0) ? 1 : 0;

        float SqrDistance(int hand) =>
            _Hands.ElementAtOrDefault(hand) is { } found
                ? Vector3.DistanceSquared(found.PalmLocation.Position, point)
                : float.PositiveInfinity;
    }

    public void OnPlayerHandConditionUpdated(bool isPlayerHandPresent)
    {
        if (!isPlayerHandPresent || !_canBeHit)
            return;

        Anim?.HitByPlayer();
        var hand = _Hands.ElementAtOrDefault(GetClosestHandIndex(_PlayerHandCondition.Transform.Position));
        if (hand is null)
            return;

        PlayerHandSelfActions.Smack(hand.controller, hand.PalmLocation.Position);
        PoolManager.Instance?.Spawn(_FeathersVFX, hand.PalmLocation.Position, Quaternion.Identity);
    }

    public void OnHitByObject(BodyCollisionPayload payload)
    {
        if (!_canBeHit)
            return;

        Anim?.HitByPlayer();
        PoolManager.Instance?.Spawn(_FeathersVFX, payload.collisionInfo.Point, Quaternion.Identity);
    }

    protected override void InitAnimReferences() => Anim = _Anim as SleepyChickenAnim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Egg = ItemManager.GetItem(_EggData)?.Object.Get<ChickenEgg>();
        if (Anim?.GetAnimator() is { } animator)
            SleepyChickenSmackSMB.Initialise(animator, this);
    }

    protected override void OnEnable()
    {
        Hear(_PlayerHandCondition.OnConditionsUpdated, OnPlayerHandConditionUpdated);
        Hear(Anim?.BodyCollision?.OnHit, OnHitByObject);
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(FindHands());
    }

    IEnumerator FindHands()
    {
        yield return null;
        _Hands =
        [
            (HavrelHand?)HandWatcher.FindHand(VXInput.Controller.LHandController),
            (HavrelHand?)HandWatcher.FindHand(VXInput.Controller.RHandController),
        ];
    }

    IEnumerator Fly(AttachableItem egg)
    {
        var (start, player) = (egg.Transform.Position, VXCameraRig.instance.Transform.Position);
        var target = player - SHORTFALL * ((player - start) with { Y = 0 }).Normalized();
        var arc = ProjectileMotion.CalculateMotion(start, target with { Y = start.Y + LANDING_HEIGHT }, LAUNCH_ANGLE);
        var body = egg.Item.InteractiveObject.Rigidbody;
        body.AddRelativeTorque(_launchTorque, ForceMode.Acceleration);
        yield return body.Fly(arc);

        // At full speed it would drop behind the player.
        body.velocity = BOUNCE * Vector3.UnitY;
        egg.InteractiveObject.UnlockSelection(this);
    }
}

/// <summary>Drives a dozing hen's animator.</summary>
internal sealed class SleepyChickenAnim : CharacterAnim
{
    /// <summary>Seconds by which a hen may start late, so that several don't nod in step.</summary>
    internal float _animatorPauseAtStartMax;

    protected override IEnumerable<int> RequiredParameters => [AnimHashIDs.HIT_BY_PLAYER_TRIGGER];

    public void HitByPlayer() => SetTrigger(AnimHashIDs.HIT_BY_PLAYER_TRIGGER);

    /// <summary><see cref="SleepyChicken.OnHitByObject"/> takes care of that: a hen doesn't flinch, she lays.</summary>
    public override void OnHitByObject(BodyCollisionPayload payload) { }

    protected override void OnStart()
    {
        Pause();
        CallLater(Resume, RandomSource.Gameplay.Range(0, _animatorPauseAtStartMax));
    }
}

/// <summary>Receives the events of a dozing hen's clips.</summary>
internal sealed class SleepyChickenAnimEvents : CharacterAnimEventsBase<SleepyChicken>
{
    public void LayEgg_AE() => _Character.LayEgg();

    public void LaunchEgg_AE() => _Character.LaunchEgg();
}

/// <summary>While a hen reacts to one slap, she ignores the next.</summary>
internal sealed class SleepyChickenSmackSMB : OwnedSMB<SleepyChicken>
{
    protected override void OnAdvancedStateEnter(StateInfo state) => Owner?.SetCanBehit(false);

    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.SetCanBehit(true);
}
