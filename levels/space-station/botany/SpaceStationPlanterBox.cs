/// <summary>
/// The lab's planter. A watered sunflower seed grows into a sunflower and goes back to its bag; in overtime it becomes the carrot. The
/// bees' stinger digs up the creature in the soil.
/// </summary>
internal sealed class SpaceStationPlanterBox : StateMachine
{
    /// <summary>
    /// The creature's RevealRoutine waits for this time as well, so changing it moves both the
    /// stinger's pull and the start of the rise.
    /// </summary>
    public const float STINGER_MOVE_TIME = 1; // seconds
    public const float STINGER_VERT_MOVE_DIST = 0.07f; // metres
    public const float STINGER_SHAKE_DIST = 0.01f; // metres

    // Seconds.
    const float GROW_DELAY = 1,
        COLLISION_DELAY = 0.25f;

    [SoundName]
    const string STAB = "DirtBox_Stab",
        EMERGE = "DirtBox_Emerge",
        SHAKE = "DirtBox_Shake",
        BUMP = "zedAveve_impact_short";

    internal required ItemData _SunflowerSeedData,
        _CarrotData,
        _StingerItemData;
    internal required ItemAttachPoint _AttachPoint;

    /// <summary>The soil, which what is planted may stand in.</summary>
    internal required Collider[] _Colliders;

    internal required VXInstanceIDData _SunflowerPoolID;
    internal required ZedAveveRevealer _DuvuvRevealer;
    internal required ParticleSystemController _DirtParticles;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    SunflowerSeed? _SunflowerSeed;
    SunflowerPool? _SunflowerPool;
    AttachableItem? _Stinger;
    Carrot? _Carrot;
    /// <summary>
    /// Shared by both kinds of growth, as there is one bed and one seed.
    /// </summary>
    Routine? _growing;

    /// <summary>
    /// The numbers matter: Planter casts these values for the starting state of each level, and
    /// OnSprinklersWater compares them with CurrentStateIndex.
    /// </summary>
    public enum State
    {
        Sunflowers = 0,
        Carrot = 1,
    }

    /// <summary>
    /// The creature's reveal and the stinger's digging run side by side without signalling each
    /// other. Only their shared time constants keep them in step.
    /// </summary>
    public void StartZedAveveReveal()
    {
        _DuvuvRevealer.RevealZedAveve();
        StartRoutine(DigUp().WithoutSaving());
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        _SunflowerSeed = ItemManager.GetComponentOnItem<SunflowerSeed>(_SunflowerSeedData);
        _SunflowerPool = VXInstanceIDManager.GetComponentOnObject<SunflowerPool>(_SunflowerPoolID);
        _Stinger = ItemManager.GetComponentOnItem<AttachableItem>(_StingerItemData);
        _Carrot = ItemManager.GetComponentOnItem<Carrot>(_CarrotData);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnSprinklersWater, OnSprinklersWater);
        Hear(LevelRestorer.Restored, ReturnLostSeed);
        Hear(_AttachPoint.OnItemAttached, OnItemAttached);
        Hear(_AttachPoint.OnItemDetached, OnItemDetached);
    }

    /// <summary>The seed is off only while a carrot has grown from it. Some saved games have neither.</summary>
    void ReturnLostSeed()
    {
        // Either carrot explains why the seed is off, so it is then left alone. Otherwise a seed
        // that is switched off is switched on and sent back to its bag.
        var hasCarrot = ItemManager.Exists(_CarrotData) || ItemManager.Exists(DozewellItems.OldCarrot);
        if (_SunflowerSeed is not { Object.ActiveSelf: false } seed || hasCarrot)
            return;

        seed.Object.ActiveSelf = true;
        seed.ReturnToSeedBag();
    }

    void OnItemAttached(AttachableItem item)
    {
        // Done for whatever is attached, before anything else, because a planted item overlaps the
        // soil's colliders and would be pushed by them.
        IgnoreSoil(item, true);
        if (item.Item.Data == _SunflowerSeedData)
            _Delegates.OnSunflowerSeedAttached?.Invoke();

        if (!_DuvuvRevealer.IsComplete && item.Item.Data == _StingerItemData)
            StartZedAveveReveal();
    }

    /// <summary>
    /// The delay gives the item a quarter of a second to leave the soil before the two collide
    /// again.
    /// </summary>
    void OnItemDetached(AttachableItem item) => CallLater(() => IgnoreSoil(item, false), COLLISION_DELAY);

    void IgnoreSoil(AttachableItem item, bool ignore)
    {
        // Ignoring works on pairs, so each collider of the item is matched with each of the soil:
        // 2 against 3 makes 6 calls.
        foreach (var collider in item.Object.GetAllInChildren<Collider>())
        {
            foreach (var soil in _Colliders)
                collider.Ignore(soil, ignore);
        }
    }

    void OnSprinklersWater()
    {
        // An empty bed gives null here, which differs from the seed's data, so water on it does
        // nothing.
        if (_AttachPoint.AttachedItem?.Item.Data != _SunflowerSeedData)
            return;

        if (CurrentStateIndex == (int)State.Carrot)
            StartOnce(ref _growing, GrowCarrot().WithoutSaving());
        else if (CurrentStateIndex == (int)State.Sunflowers && _SunflowerPool?.HasAvailableInstances() == true)
            StartOnce(ref _growing, GrowSunflower().WithoutSaving());
    }

    /// <summary>
    /// Relies on OnSprinklersWater having found the seed in the bed. The bed stays locked from
    /// before the delay until the flower is in, so the seed can't be pulled out meanwhile.
    /// </summary>
    IEnumerator GrowSunflower()
    {
        SetLocked(true);
        yield return VXYielders.WaitForSeconds(GROW_DELAY);
        // The seed leaves first, to free the place for the flower.
        _SunflowerSeed!.ReturnToSeedBag();
        if (_SunflowerPool!.Spawn() is { } sunflower)
        {
            sunflower.AttachableItem.ForceAttach(_AttachPoint);
            sunflower.Grow(instantly: false);
        }

        SetLocked(false);
        _Delegates.OnSunflowerGrown?.Invoke();
    }

    IEnumerator GrowCarrot()
    {
        SetLocked(true);
        yield return VXYielders.WaitForSeconds(GROW_DELAY);
        // In contrast to GrowSunflower the seed is switched off, not sent to its bag.
        // ReturnLostSeed depends on this when it takes a switched-off seed without a carrot for a
        // lost one.
        _SunflowerSeed!.Object.ActiveSelf = false;
        if (_Carrot is not null)
        {
            _Carrot.Object.ActiveSelf = true;
            _Carrot.AttachableItem.ForceAttach(_AttachPoint);
            _Carrot.Grow(instantly: false);
        }

        SetLocked(false);
    }

    /// <summary>Nothing can be planted or pulled out while something grows.</summary>
    void SetLocked(bool isLocked)
    {
        _AttachPoint.SetBusy(isLocked);
        if (isLocked)
            _AttachPoint.Deactivate();
        else
            _AttachPoint.Activate();
    }

    /// <summary>
    /// Runs for about 3 seconds: 0.5 of sounds, 1 in which the stinger works loose, and 1.5 in
    /// which the dirt goes on flying while the creature rises.
    /// </summary>
    IEnumerator DigUp()
    {
        var stinger = _Stinger!;
        _DirtParticles.Play();
        // Keeps hands off the stinger while its position is set frame by frame. The lock is taken
        // and released with the same key, this box.
        stinger.InteractiveObject.LockSelection(this);
        VXAudioManager.PlaySound3DAtTransform(STAB, Transform);
        yield return VXYielders.WaitForSeconds(0.1f);
        VXAudioManager.PlaySound3DAtTransform(BUMP, Transform);
        yield return VXYielders.WaitForSeconds(0.4f);
        VXAudioManager.PlaySound3DAtTransform(EMERGE, Transform);
        VXAudioManager.PlaySound3DAtTransform(SHAKE, Transform);

        // The start is stored once and each frame is computed from it, so the random shakes don't
        // add up to a drift.
        var (start, startTime) = (stinger.Transform.Position, Time.SinceLoad);
        for (var progress = 0f; progress < 1; progress = (Time.SinceLoad - startTime) / STINGER_MOVE_TIME)
        {
            var random = RandomSource.Gameplay;
            var shake = new Vector3(
                random.Range(-STINGER_SHAKE_DIST, STINGER_SHAKE_DIST),
                0,
                random.Range(-STINGER_SHAKE_DIST, STINGER_SHAKE_DIST)
            );
            // At a progress of 0.5 the stinger is 0.035 metres up, with up to 0.01 of shake to
            // each side along X and Z.
            stinger.Transform.Position = start + progress * STINGER_VERT_MOVE_DIST * Vector3.UnitY + shake;
            yield return null;
        }

        // Detached before the lock is released, so that a hand can't take hold of it while it is
        // still in the bed.
        stinger.ForceDetach(useAttachTimeout: true);
        stinger.InteractiveObject.UnlockSelection(this);
        if (stinger.Object.Get<Body>() is { } body)
        {
            // Tosses the freed stinger up and along negative Z, so it doesn't drop straight back
            // onto the rising creature.
            body.Velocity += new Vector3(0, 1, -1);
            body.AngularVelocity -= Vector3.UnitX;
        }

        yield return VXYielders.WaitForSeconds(SpaceStationPlanterZedAveve.REVEAL_TIME);
        _DirtParticles.Stop();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnSunflowerSeedAttached,
            OnSunflowerGrown;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnSprinklersWater;
    }
}

/// <summary>
/// A creature that is buried in the planter. It rises once the stinger has loosened the soil, and turns towards the player.
/// </summary>
internal sealed class SpaceStationPlanterZedAveve : ZedAveveBase<ZedAveveAnim>
{
    /// <summary>
    /// Used by DigUp for the dirt, not by the creature itself. It is longer than MOVE_TIME, so the
    /// dirt outlasts the rise by about half a second.
    /// </summary>
    public const float REVEAL_TIME = 1.5f; // seconds
    public const float MOVE_TIME = 1; // seconds
    public const float MOVE_DIST = 0.11f; // metres

    const float TURN_START = 0.75f; // of the rise

    protected override IEnumerator RevealRoutine()
    {
        InteractiveObject.SetCanBeSelected(false);
        // The extra 0.5 matches DigUp's two waits of 0.1 and 0.4 before the stinger moves. The
        // creature therefore begins to rise about when the stinger comes free.
        yield return VXYielders.WaitForSeconds(SpaceStationPlanterBox.STINGER_MOVE_TIME + 0.5f);

        var (start, turned) = (new Pose(Transform.Position, Transform.Rotation), Rotations.Look(-Vector3.UnitX));
        var startTime = Time.SinceLoad;
        for (var progress = 0f; progress < 1; progress = (Time.SinceLoad - startTime) / MOVE_TIME)
        {
            // Holds the turn at 0 for the first three quarters of the rise, then runs it to 1 in
            // the last quarter. A progress of 0.5 gives -1, clamped to 0, and 0.875 gives 0.5.
            var turn = Math.Clamp((progress - TURN_START) / (1 - TURN_START), 0, 1);
            Transform.SetPose(start.Position + progress * MOVE_DIST * Vector3.UnitY, Quaternion.Slerp(start.Rotation, turned, turn));
            yield return null;
        }

        // Physics and hands get the creature only after the rise, since either would work against
        // the pose set in each frame above.
        InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        InteractiveObject.SetCanBeSelected(true);
    }
}
