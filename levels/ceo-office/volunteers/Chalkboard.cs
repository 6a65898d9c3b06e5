/// <summary>
/// Karen's chalkboard. It is frozen into the <see cref="IceBlock"/> with her and comes free when enough of that has melted. A bee's stinger
/// that is drawn over it screeches, which every <see cref="ChalkboardScrapeReceiver"/> nearby hears.
/// </summary>
internal sealed class Chalkboard : StateMachine
{
    const float TAP_VOLUME = 0.5f;
    /// <summary>
    /// Full volume is reached at a third of the normalised speed: 0.2 gives 0.6, while 0.5 gives
    /// 1.5, which is heard as 1.
    /// </summary>
    const float VOLUME_PER_SPEED = 3; // of the normalised speed
    const float VOLUME_FALL_SPEED = 15; // share of the volume lost in a second
    const float MIN_VOLUME = 0.001f;
    const float SOUND_FADE_TIME = 0.05f; // seconds

    [SoundName]
    const string TAP_SOUND = "Chalkboard_Tap",
        SCRATCH_SOUND = "Chalkboard_Scratch_Loop";

    internal required Item _Item;
    internal required ItemData _BeeStingerItemData;
    internal required ParticleSystemController _ScrapeParticlesController;

    /// <summary>Metres a second; half of it already makes the loudest screech.</summary>
    internal float _maxScrapeSpeedThreshold = 1;

    /// <summary>The melted amount of the ice beyond which the board comes free.</summary>
    internal float _iceBlockMeltAmountToFree = 0.5f;

    internal readonly Listeners _Listeners = new();

    // A stinger touches the board with several colliders, and there are three of them.
    readonly List<(BeeStinger Stinger, Collider Part)> _touches = [];
    BeeStinger[] _BeeStingers = [];
    BeeStinger? _interactingStinger;
    bool _hasInteractingStinger;
    /// <summary>
    /// The pose at creation, to which Freeze returns the board wherever it has been carried since.
    /// </summary>
    Vector3 _frozenPos;
    Quaternion _frozenRot;
    Voice? _scrapeAudioLoop;
    Routine? _scrapeRoutine;
    /// <summary>
    /// Holds a volume before clamping, so up to 3. It is the last peak, sinking until a faster
    /// scrape exceeds it.
    /// </summary>
    float _lastMaxSpeed;

    public enum State
    {
        Normal = 0,
        StuckInIce = 1,
        Free = 2,
    }

    /// <summary>Raised with the position of the stinger's tip.</summary>
    public static VXCallback<Vector3> OnScrapeStart => Run.Get<Callbacks>().ScrapeStart;

    public static VXCallback OnScrapeEnd => Run.Get<Callbacks>().ScrapeEnd;

    /// <summary>Raised every frame of a scrape, with the tip's position and its speed, 0 to 1.</summary>
    public static VXCallback<Vector3, float> OnScraped => Run.Get<Callbacks>().Scraped;

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsFree => CurrentState == State.Free;

    /// <summary>
    /// Letting the item go hangs on this overload. Freezing sits in the one that takes an int, so
    /// it happens whichever of the two is called.
    /// </summary>
    public void SetState(State state)
    {
        SetState((int)state);
        if (state != State.Free)
            return;

        _Item.ToggleKinematic(false);
        _Item.InteractiveObject.SetCanBeSelected(true);
    }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (CurrentState == State.StuckInIce)
            Freeze();
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // A board restored as free needs its physics back, unless it hangs on an attach point,
        // where it has to stay put.
        if (IsFree && _Item.AttachableItem is not { IsAttached: true })
            _Item.ToggleKinematic(false);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnCreate()
    {
        base.OnCreate();
        (_frozenPos, _frozenRot) = (Transform.Position, Transform.Rotation);
        // Collected once, so a stinger made later is not recognised. No result at all becomes an
        // empty array.
        _BeeStingers = [.. ItemManager.GetComponentsOnAllItemsOfType<BeeStinger>(_BeeStingerItemData)?.OfType<BeeStinger>() ?? []];
    }

    protected override void OnEnable()
    {
        Hear(VXCore.OnUpdate, OnUpdate);
        Hear(_Listeners.OnIceBlockMeltUpdated, OnIceBlockMeltUpdated);
    }

    protected override void OnDisable()
    {
        // The touches are forgotten first. Passing null then raises OnScrapeEnd if a scrape was
        // under way, so that listeners do not wait for an end, and it lets the Scrape routine run
        // out.
        _touches.Clear();
        SetInteractingStinger(null);
        StopScrapeSound();
    }

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (FindStinger(touch) is not { } stinger)
            return;

        // One entry for each collider: when two parts of a stinger touch and one leaves, the other
        // entry keeps the scrape going.
        _touches.Add((stinger, touch.Other));
        SetInteractingStinger(FindInteractingStinger());
    }

    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (FindStinger(touch) is { } stinger && _touches.Remove((stinger, touch.Other)))
            SetInteractingStinger(FindInteractingStinger());
    }

    /// <summary>
    /// The board may be in a pocket, switched off or under another parent when this is called, so
    /// it is detached, put back at its first pose and switched on again.
    /// </summary>
    void Freeze()
    {
        _Item.ToggleKinematic(true);
        _Item.InteractiveObject.SetCanBeSelected(false);
        Transform.SetParent(null);
        Transform.SetPose(_frozenPos, _frozenRot);
        Object.ActiveSelf = true;
    }

    void OnIceBlockMeltUpdated(float amount)
    {
        // Melting goes on after the board is free, and those later updates must not release it
        // again. The limit itself is not enough: with 0.75, only an amount above 0.75 frees the
        // board.
        if (!IsFree && amount > _iceBlockMeltAmountToFree)
            SetState(State.Free);
    }

    BeeStinger? FindStinger(CollisionPair touch)
    {
        if (touch.Body is null)
            return null;

        foreach (var stinger in _BeeStingers)
        {
            if (stinger.Item.InteractiveObject.IsColliderOnThisObject(touch.Other))
                return stinger;
        }

        return null;
    }

    /// <summary>
    /// The last that came. One that is attached to something, switched off or lies still is silent, even if it touches the board.
    /// </summary>
    BeeStinger? FindInteractingStinger()
    {
        // New touches are appended, so going backwards finds the newest first. If that one is
        // silent, an older one that still touches takes over.
        for (var i = _touches.Count - 1; i >= 0; i--)
        {
            var stinger = _touches[i].Stinger;
            if (stinger.IsWielded && stinger.Object.ActiveInHierarchy && stinger.Item.AttachableItem is not { IsAttached: true })
                return stinger;
        }

        return null;
    }

    void SetInteractingStinger(BeeStinger? stinger)
    {
        // Set before the call below, which may start Scrape, and that ends at once when this is
        // null. Changing from one stinger straight to another raises neither an end nor a start,
        // since there is a stinger before and after.
        _interactingStinger = stinger;
        SetHasInteractingStinger(stinger is not null, stinger?.TipLocation.Position ?? Vector3.Zero);
    }

    void SetHasInteractingStinger(bool hasStinger, Vector3 tipPosition)
    {
        // OnUpdate comes through here every frame; only a change may play the tap and raise the
        // callbacks.
        if (hasStinger == _hasInteractingStinger)
            return;

        _hasInteractingStinger = hasStinger;
        if (!hasStinger)
        {
            _ScrapeParticlesController.Stop();
            OnScrapeEnd.Run();
            return;
        }

        VXAudioManager.PlaySound3DAtVector3(TAP_SOUND, tipPosition, TAP_VOLUME);
        OnScrapeStart.Run(tipPosition);
        _ScrapeParticlesController.Play();
        StartOnce(ref _scrapeRoutine, Scrape());
    }

    IEnumerator Scrape()
    {
        // The field is read anew on each pass, so the routine follows a change of stinger and ends
        // once there is none.
        while (_interactingStinger is { } stinger)
        {
            var (tip, obj) = (stinger.TipLocation.Position, stinger.Item.InteractiveObject);
            // Points to the side of the board on which the tip is: a tip behind it gives a sign of
            // -1 and turns the dust backwards.
            var normal = Transform.Forward * MathF.Sign(Vector3.Dot(Transform.Forward, tip - Transform.Position));
            // With a threshold of 1, a stinger at 0.25 metres a second gives 0.5, and from 0.5
            // metres a second upwards it gives 1.
            var speed = Math.Clamp(2 * Scalars.InverseLerp(0, _maxScrapeSpeedThreshold, obj.Rigidbody.velocity.Length()), 0, 1);
            ExecuteScrape(tip, normal, speed);
            // Only a stinger in a hand has a controller to shake.
            if (obj.GetInteractor() is { } hand)
                VXInput.SetRumble(hand.controller, speed);

            yield return null;
        }
    }

    void ExecuteScrape(Vector3 tip, Vector3 normal, float speed)
    {
        _ScrapeParticlesController.SetPositionAndRotation(tip, Rotations.Look(normal));
        _ScrapeParticlesController.Emission.SetRateOverTimeMultiplierScale(speed);
        UpdateScrapeSound(speed);
        OnScraped.Run(tip, speed);
    }

    void OnUpdate()
    {
        // Checked each frame because a stinger can be put down, attached or switched off while it
        // touches the board, without its colliders leaving.
        SetInteractingStinger(FindInteractingStinger());
        // During a scrape the Scrape routine feeds the sound. Without one, zeros from here let it
        // die away.
        if (!_hasInteractingStinger)
            UpdateScrapeSound(0);
    }

    void UpdateScrapeSound(float speed)
    {
        // The first call only starts the loop; its volume is set from the next call on.
        if (_scrapeAudioLoop is null)
        {
            if (_hasInteractingStinger)
                _scrapeAudioLoop = VXAudioManager.PlaySound3DFollowTransform(SCRATCH_SOUND, Transform);

            return;
        }

        var volume = VOLUME_PER_SPEED * speed;
        // The sound swells at once but falls gradually, so short halts in a stroke do not chop it
        // up.
        if (volume > _lastMaxSpeed)
        {
            _lastMaxSpeed = volume;
            _scrapeAudioLoop.Volume = Math.Clamp(volume, 0, 1);
            return;
        }

        // At 60 frames a second this is 0.25, so a quarter of the volume goes each frame. The
        // clamp keeps a frame longer than a fifteenth of a second from pushing the volume below
        // zero.
        var fall = Math.Clamp(VOLUME_FALL_SPEED * Time.Delta, 0, 1);
        _lastMaxSpeed = float.Lerp(_lastMaxSpeed, 0, fall);
        _scrapeAudioLoop.Volume = float.Lerp(_scrapeAudioLoop.Volume, 0, fall);
        // The loop is kept while a stinger merely rests on the board, ready to swell again.
        if (!_hasInteractingStinger && _scrapeAudioLoop.Volume < MIN_VOLUME)
            StopScrapeSound();
    }

    void StopScrapeSound()
    {
        _scrapeAudioLoop?.FadeOut(SOUND_FADE_TIME);
        _scrapeAudioLoop?.Release();
        _scrapeAudioLoop = null;
        // Otherwise the old peak would hold down the start of the next screech.
        _lastMaxSpeed = 0;
    }

    internal sealed class Listeners
    {
        /// <summary>The melted amount of the ice, 0 to 1.</summary>
        public FloatEventData? OnIceBlockMeltUpdated;
    }

    /// <summary>
    /// Reached through Run.Get by the static callbacks above, so a listener needs no reference to a
    /// board.
    /// </summary>
    sealed class Callbacks
    {
        public VXCallback<Vector3> ScrapeStart { get; } = new();
        public VXCallback ScrapeEnd { get; } = new();
        public VXCallback<Vector3, float> Scraped { get; } = new();
    }
}
