/// <summary>
/// Takes the player to the options room and back, and pauses the level meanwhile. For the level the player hasn't left: who wants to know
/// of the visit listens here. The room is built at the first visit, behind the fade, so a level pays nothing for it until then.
/// </summary>
internal sealed class OptionsLoader : Component
{
    const float FADE_TIME = 0.2f; // seconds

    /// <summary>Its root has the room's <see cref="Floor"/>.</summary>
    internal required Template _roomTemplate;

    [LeadsTo]
    internal required VXTeleportPointData _OptionsTeleportPoint;
    internal VXMusicTrackData? _optionsMusic;

    readonly List<HeldThing> _heldBefore = [];

    SceneObject? _FloorContainer;
    Routine? _optionsTransitionRoutine;

    /// <summary>The player is in the room or on the way there.</summary>
    bool _OptionsEnabled;

    /// <summary>Null in a level without an options room.</summary>
    public static OptionsLoader? instance => Run.Get<State>().Instance.Live();

    /// <summary>Raised while the screen is black, just before the player enters the options room.</summary>
    public static VXCallback OnGoToOptions => Run.Get<State>().GoToOptions;

    /// <summary>Raised when the player is back in the level, just before the fade-in.</summary>
    public static VXCallback OnReturnToGame => Run.Get<State>().ReturnToGame;

    /// <summary>True from the first fade-out until the level has faded in again.</summary>
    public static bool InsideOptionsRoutine =>
        instance is { } loader && (loader._OptionsEnabled || loader._optionsTransitionRoutine is { IsRunning: true });

    /// <summary>The player stands in the room, and the level is paused.</summary>
    public bool IsPlayerInRoom => _FloorContainer is { ActiveSelf: true };

    static bool IsLeavingLevel => VXSceneManager.instance.IsChangingScene;

    static bool CanEnter =>
        !VXTeleportManager.IsFocusing()
        && VXTeleportManager.GetCurrentPoint() is not null
        && !VXTeleportManager.instance.IsTeleporting
        && !IsLeavingLevel;

    /// <summary>Enters the room or leaves it. In the middle of a transition it turns back.</summary>
    public void ToggleOptions()
    {
        if (_OptionsEnabled)
            ResumeGame();
        else if (Enabled && CanEnter)
            StartTransition(toOptions: true);
    }

    public void ResumeGame()
    {
        if (_OptionsEnabled && !IsLeavingLevel)
            StartTransition(toOptions: false);
    }

    protected override void OnCreate()
    {
        Run.Get<State>().Instance = this;
        OptionsManager.Initialize(force: false);
    }

    protected override void OnDestroy() => Run.Get<State>().Instance = null;

    protected override void OnTick()
    {
        if (VXInput.GetButtonDown(VXInput.Button.Options, VXInput.Controller.AnyHandController))
            ToggleOptions();
    }

    void StartTransition(bool toOptions)
    {
        _OptionsEnabled = toOptions;
        if (toOptions)
            VXMusicManager.Interrupt(this, _optionsMusic);
        else
            VXMusicManager.EndInterruption(this);

        Restart(ref _optionsTransitionRoutine, Transition());
    }

    IEnumerator Transition()
    {
        VXFade.FadeOut(FADE_TIME, ignoreTimestep: true);
        // The level runs until the screen is black, and a script may have begun to move the player meanwhile.
        while (VXFade.IsFading() || VXTeleportManager.instance.IsTeleporting)
            yield return null;

        // What disables the loader is about to leave the level, and has taken over the fade.
        if (IsLeavingLevel || !Enabled)
            yield break;

        if (_OptionsEnabled && !IsPlayerInRoom)
            EnterRoom();
        else if (!_OptionsEnabled && IsPlayerInRoom)
            LeaveRoom();

        yield return null;
        VXFade.FadeIn(FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;
    }

    static Pose PoseOf(Transform part) => new(part.Position, part.Rotation);

    void EnterRoom()
    {
        _heldBefore.Clear();
        ReadOnlySpan<VXInput.Controller> controllers = [VXInput.Controller.LHandController, VXInput.Controller.RHandController];
        foreach (var controller in controllers)
        {
            if (
                VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, controller) is { } hand
                && hand.GetSelectedInteractiveObject() is { } thing
                && ItemManager.IsItem(thing.Object, out _)
            )
                _heldBefore.Add(HeldThing.TakeFrom(hand, thing));
        }

        OnGoToOptions.Run();
        Player.instance?.ToggleFannyPackFromOptions(false);
        LevelManager.instance?.PauseLevel();
        _FloorContainer ??= _roomTemplate.Instantiate(Transform);
        _FloorContainer.ActiveSelf = true;
        VXTeleportManager.BeginDetour(_OptionsTeleportPoint);
        _FloorContainer.Get<Floor>()?.LightingApplicator?.ApplyLightingConfig();
    }

    void LeaveRoom()
    {
        Player.instance?.ToggleFannyPackFromOptions(true);
        OptionsManager.SaveOptionsData();
        LevelManager.instance?.UnpauseLevel();
        VXTeleportManager.EndDetour();
        _heldBefore.ForEach(static held => held.GiveBack());
        _FloorContainer!.ActiveSelf = false;
        OnReturnToGame.Run();
    }

    /// <summary>What a hand left at the door. The level's physics go on, so it hangs there until it is given back.</summary>
    /// <param name="InHand">Its place in the hand, at which it may not have arrived yet.</param>
    readonly record struct HeldThing(VXInteractorBase Hand, VXInteractiveObjectBase Thing, Pose InHand)
    {
        public static HeldThing TakeFrom(VXInteractorBase hand, VXInteractiveObjectBase thing)
        {
            var place = thing.Transform.IsSelfOrDescendantOf(hand.Transform) ? thing.Transform : hand.GetPickupTransform();
            var held = new HeldThing(hand, thing, PoseOf(hand.Transform).ToLocal(PoseOf(place)));
            // A seat beside the hand mustn't keep it.
            thing.PassOn();
            thing.SetKinematic(true, applyChachedVelocities: false);
            return held;
        }

        public void GiveBack()
        {
            // The level may have done something else with it meanwhile.
            if (Thing.Live() is null || Thing.Object.Get<AttachableItem>() is { IsAttached: true })
                return;

            Thing.SetKinematic(false, applyChachedVelocities: false);
            if (!Thing.Object.ActiveInHierarchy || Thing.HasInteractor() || !Thing.CanBeSelected())
                return;

            var (position, rotation) = PoseOf(Hand.Transform).ToParent(InHand);
            Thing.Transform.SetPose(position, rotation);
            Thing.Transform.MarkTeleport();
            Hand.ForceSelect(Thing);
        }
    }

    sealed class State
    {
        public OptionsLoader? Instance { get; set; }
        public VXCallback GoToOptions { get; } = new();
        public VXCallback ReturnToGame { get; } = new();
    }
}
