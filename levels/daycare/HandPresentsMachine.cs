using static Vorlix.VXInput;

/// <summary>
/// Changes the player's hands. With the cartridge of another skin in its slot and a hand on each handle, it pulls the hands in,
/// shakes them, and gives them back in that skin.
/// </summary>
internal sealed class HandPresentsMachine : Component
{
    const float PULL_DEPTH = 0.35f; // metres along each handle's local Z
    const float PULL_TIME = 0.2f; // seconds
    const float LIGHT_OFF_TIME = 0.15f; // seconds
    const float PULSE_TIME = 1; // seconds
    const float SUSPENSE = 0.4f; // seconds, for which the player sees the old hands close up
    const float SHOW_TIME = 2.4f; // seconds, for which the player sees the new ones
    const float MIN_SHOW_TIME = 0.6f; // seconds, in which controllers come to rest
    const float TURN_TIME = 1.4f; // seconds, in which these turn once, back to back
    const float LOWER_TIME = 0.45f; // seconds
    const float HURRY_TIME = 0.12f; // seconds, in which they go back to a player who wants them
    const float UNLOCK_DELAY = 0.15f; // seconds of real time
    const float FANFARE_DISTANCE = 0.64f; // metres before the player's eyes
    const int RUMBLE_HALF_LOOPS = 8;

    // Of the right hand, in the head's space. The left one mirrors it.
    static readonly Vector3 _shownHand = new(0.13f, -0.1f, 0.42f);

    [SoundName]
    const string INSERT = "HandPresesnts_Cartridge_Insert",
        EJECT = "HandPresesnts_Cartridge_Eject";

    internal required Renderer _slotRenderer,
        _handHoleRenderer,
        _sideVentRenderer;
    internal required HandSkinRoster _HandSkinRoster;
    internal required ItemAttachPoint _cartridgeAttachPoint;

    /// <summary>Each rests at local Z 0.</summary>
    internal required IReadOnlyList<AnchoredSlider> _handles;

    internal string _colorProperty = "_Color";
    internal Color _glowColor = Color.WHITE,
        _lowGlowColor = Color.WHITE,
        _activeColor = Color.WHITE,
        _errorColor = Color.Hex("#FF0000");
    internal required Light _pointLight;

    /// <summary>Flies out of the machine while it works.</summary>
    internal required ParticleSystemController _sparks;

    /// <summary>Where confetti rises when the new hands are shown.</summary>
    internal required Transform _confettiPlace;

    /// <summary>Bursts open behind the new hands.</summary>
    internal required SceneObject _fanfare;

    internal required Transform _audioCenterTransform;
    internal float transformationTime = 4; // seconds

    Lamp _slot = null!,
        _handHoles = null!,
        _sideVents = null!;
    HandSkinData? _targetSkin;
    Routine? _change;
    Voice? _humLoop,
        _transformSound;
    readonly List<PinnedHand> _pinnedHands = [];

    public bool IsChanging { get; private set; }

    public bool IsSwapAvailable => _targetSkin is not null && _targetSkin != PlayerHandSkinManager.GetActiveSkin() && !IsChanging;

    protected override void OnCreate()
    {
        var property = ShaderProperty.Id(_colorProperty);
        _slot = new(_slotRenderer, property);
        _handHoles = new(_handHoleRenderer, property);
        _sideVents = new(_sideVentRenderer, property);
        _pointLight.Enabled = _fanfare.ActiveSelf = false;
    }

    protected override void OnEnable()
    {
        Hear(_cartridgeAttachPoint.OnItemAttached, OnCartridgeAttached);
        Hear(_cartridgeAttachPoint.OnItemDetached, OnCartridgeDetached);
        Hear(OptionsLoader.OnGoToOptions, CancelChange);
        foreach (var handle in _handles)
            Hear(handle.OnSelectByInteractor, OnHandleGrabbed);
    }

    protected override void OnStart() => ShowIdle();

    protected override void OnDisable()
    {
        foreach (var lamp in (ReadOnlySpan<Lamp>)[_slot, _handHoles, _sideVents])
            Tween.Kill(lamp);

        StopRoutine(_change);
        ReleaseHands();
    }

    void OnCartridgeAttached(AttachableItem cartridge)
    {
        VXAudioManager.PlaySound3DAtTransform(INSERT, _cartridgeAttachPoint.Transform);
        if (cartridge.Object.Get<Item>() is not { } item)
        {
            Log.Error("No item data found on attached cartridge!", cartridge);
            return;
        }

        _targetSkin = _HandSkinRoster.GetSkinByCartridgeItemData(item.Data).SkinData;
        if (IsSwapAvailable)
            ShowReady();
        else
            _slot.FadeTo(_errorColor, 0);
    }

    void OnCartridgeDetached(AttachableItem cartridge)
    {
        _targetSkin = null;
        VXAudioManager.PlaySound3DAtTransform(EJECT, _cartridgeAttachPoint.Transform);
        ShowIdle();
    }

    void OnHandleGrabbed(VXInteractiveObjectBase grabbed, VXInteractorBase hand)
    {
        if (!IsSwapAvailable || !_handles.All(static handle => handle.HasInteractor()))
            return;

        Log.Info($"Starting hand change! {_targetSkin!.Name}");
        _change = StartRoutine(ChangeHands(_targetSkin));
    }

    void ShowIdle()
    {
        _slot.Pulse(_lowGlowColor, _glowColor);
        _handHoles.FadeTo(Color.BLACK, LIGHT_OFF_TIME);
        _sideVents.FadeTo(Color.BLACK, 0);
        _humLoop?.FadeOut();
    }

    void ShowReady()
    {
        _slot.FadeTo(_activeColor, 0);
        _handHoles.Pulse(_lowGlowColor, _glowColor);
        VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_Start", _audioCenterTransform);
        _humLoop?.Stop();
        _humLoop = VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_LowHum_Loop", _audioCenterTransform);
    }

    IEnumerator ChangeHands(HandSkinData skin)
    {
        IsChanging = true;
        PinHands();
        // The glove that came last has yet to close on its handle.
        yield return null;
        (_pointLight.Enabled, _pointLight.Intensity) = (true, 0);
        FadePointLight(3, 0.4f);
        MoveHandles(PULL_DEPTH);
        VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_PullHands", _audioCenterTransform);
        foreach (var hand in _pinnedHands)
            StartRumblePulse(hand.Interactor.controller, 0.2f, 0.2f);

        yield return VXYielders.WaitForSeconds(0.3f);
        VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_Lock", _audioCenterTransform);
        yield return VXYielders.WaitForSeconds(0.1f);
        CallLater(LiftHands, transformationTime - PULL_TIME - SUSPENSE);
        yield return Shake();

        _sparks.Stop();
        PlayerHandSkinManager.instance?.SetSkin(skin, isTemporary: false);
        FadePointLight(0, PULL_TIME);
        MoveHandles(0);
        VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_PushHands", _audioCenterTransform);
        _handHoles.FadeTo(Color.BLACK, LIGHT_OFF_TIME);
        _sideVents.FadeTo(Color.BLACK, LIGHT_OFF_TIME);
        _humLoop?.FadeOut();
        yield return ShowHands();
        ReleaseHands();
    }

    /// <summary>Takes both hands off their handles and before the player's eyes, where they change.</summary>
    void LiftHands()
    {
        var head = VXCameraRig.instance.GetCenter();
        foreach (var hand in _pinnedHands)
        {
            var side = hand.Interactor.controller == Controller.LHandController ? -1 : 1;
            hand.MoveTo(head.PointToWorld(_shownHand * new Vector3(side, 1, 1)), PULL_TIME);
        }
    }

    /// <summary>Shows the new hands from all sides, unless the player wants to use them.</summary>
    IEnumerator ShowHands()
    {
        var head = VXCameraRig.instance.GetCenter();
        VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_Complete", _audioCenterTransform);
        _slot.FadeTo(_errorColor, 0);
        Effects.Spawn(Effects.Confetti, _confettiPlace.Position);
        Effects.Spawn(Effects.StarBurst, head.PointToWorld(_shownHand with { X = 0 }));
        OpenFanfare(head);
        foreach (var hand in _pinnedHands)
            hand.TurnOnce(head.Up, TURN_TIME, delay: (SHOW_TIME - TURN_TIME) / 2);

        yield return VXYielders.WaitForRealSeconds(UNLOCK_DELAY);
        (IsChanging, _pointLight.Enabled) = (false, false);
        VXInteractorManager.RemoveLock(this);

        yield return VXYielders.WaitForSeconds(MIN_SHOW_TIME);
        _pinnedHands.ForEach(static hand => hand.RememberController());
        for (var seconds = MIN_SHOW_TIME; seconds < SHOW_TIME && !AreHandsWanted(); seconds += Time.Delta)
            yield return null;

        var returnTime = AreHandsWanted() ? HURRY_TIME : LOWER_TIME;
        Tween.Scale(_fanfare.Transform, 0.01f, returnTime).Ease(Ease.InQuad).Id(this);
        foreach (var hand in _pinnedHands)
            hand.ReturnToController(returnTime);

        yield return VXYielders.WaitForSeconds(returnTime);
        _fanfare.ActiveSelf = false;
    }

    bool AreHandsWanted() => _pinnedHands.Exists(static hand => hand.HasControllerMoved);

    void OpenFanfare(Transform head)
    {
        var fanfare = _fanfare.Transform;
        _fanfare.ActiveSelf = true;
        fanfare.SetPose(head.PointToWorld(new Vector3(0, _shownHand.Y, FANFARE_DISTANCE)), head.Rotation);
        fanfare.LocalScale = new Vector3(0.01f);
        Tween.Scale(fanfare, 1, 0.35f).Ease(Ease.OutBack).Id(this);
        Tween.LocalRotation(fanfare, fanfare.LocalRotation * Rotations.Euler(0, 0, 40), SHOW_TIME).Ease(Ease.OutQuad).Id(this);
    }

    IEnumerator Shake()
    {
        foreach (var handle in _handles)
            Tween.ShakePosition(handle.Transform, new Vector3(0, 0.05f, 0.05f), transformationTime, vibrato: 10).Id(this);

        _transformSound = VXAudioManager.PlaySound3DAtTransform("HandPresentsMachine_Transform", _audioCenterTransform);
        _handHoles.FadeTo(_activeColor, 0.1f);
        _sideVents.FadeTo(_activeColor, 0.5f);
        _sparks.Play();
        var rumble = 0f;
        Tween.Value(0, 1, transformationTime / RUMBLE_HALF_LOOPS, level => rumble = level).Loops(RUMBLE_HALF_LOOPS, LoopKind.Yoyo).Id(this);
        for (var seconds = 0f; seconds < transformationTime; seconds += Time.Delta)
        {
            _pointLight.Intensity = RandomSource.Cosmetic.Range(3.5f, 5);
            foreach (var hand in _pinnedHands)
                SetRumble(hand.Interactor.controller, rumble);

            yield return null;
        }
    }

    /// <summary>The options room stops time and needs the hands. The cartridge stays in, for another try.</summary>
    void CancelChange()
    {
        if (_pinnedHands.Count == 0)
            return;

        StopRoutine(_change);
        CancelCalls(LiftHands);
        ReleaseHands();
        Tween.Kill(this);
        _transformSound?.Stop();
        _pointLight.Enabled = false;
        _sparks.Stop();
        _fanfare.ActiveSelf = false;
        _sideVents.FadeTo(Color.BLACK, 0);
        if (IsSwapAvailable)
            _handHoles.Pulse(_lowGlowColor, _glowColor);

        MoveHandles(0);
    }

    void MoveHandles(float z)
    {
        foreach (var handle in _handles)
            Tween.LocalZ(handle.Transform, z, PULL_TIME).Id(this);
    }

    void FadePointLight(float intensity, float seconds) => Tween.Intensity(_pointLight, intensity, seconds).Id(this);

    /// <summary>Teleporting is locked too: the hands would stay behind.</summary>
    void PinHands()
    {
        VXInteractorManager.AddLock(this);
        VXTeleportManager.AddLock(this);
        _pinnedHands.AddRange(_handles.Select(static handle => new PinnedHand(handle)));
    }

    void ReleaseHands()
    {
        IsChanging = false;
        VXInteractorManager.RemoveLock(this);
        VXTeleportManager.RemoveLock(this);
        _pinnedHands.ForEach(static hand => hand.Release());
        _pinnedHands.Clear();
    }

    /// <summary>A hand that moves with the handle that it holds, wherever its controller goes.</summary>
    sealed class PinnedHand
    {
        const float MOVED = 0.12f; // metres

        readonly VXTrackingNodeBase? _node;
        readonly SceneObject _anchor;
        Vector3 _controller;

        public PinnedHand(AnchoredSlider handle)
        {
            Interactor = handle.GetInteractor()!;
            _node = VXTracking.GetNode(Interactor.attachParams.nodeToAttachWith);
            _anchor = new SceneObject("Pinned hand", handle.Transform);
            _anchor.Transform.Position = (_node?.Transform ?? handle.Transform).Position;
            _node?.TogglePositionOverride(true, _anchor.Transform);
            _node?.PauseRotationTracking(true);
        }

        public VXInteractorBase Interactor { get; }

        /// <summary>Whether the player has done something with this hand since <see cref="RememberController"/>.</summary>
        public bool HasControllerMoved => _node is not null && Vector3.Distance(_node.GetRawTrackedPosition(), _controller) > MOVED;

        public void RememberController() => _controller = _node?.GetRawTrackedPosition() ?? default;

        /// <summary>Takes the hand off its handle.</summary>
        public void MoveTo(Vector3 position, float seconds)
        {
            Interactor.ForceDeselect();
            _anchor.Transform.SetParent(null);
            Tween.Position(_anchor.Transform, position, seconds).Ease(Ease.OutQuad);
        }

        /// <summary>Shows the hand from all sides. The two of them turn their palms to the player, not to each other.</summary>
        public void TurnOnce(Vector3 axis, float seconds, float delay)
        {
            if (_node is not { Transform: var hand })
                return;

            var (start, way) = (hand.Rotation, Interactor.controller == Controller.LHandController ? -1 : 1);
            Tween
                .Value(0, way * MathF.Tau, seconds, angle => hand.Rotation = Quaternion.CreateFromAxisAngle(axis, angle) * start)
                .Ease(Ease.InOutSine)
                .Delay(delay)
                .Target(_anchor);
        }

        /// <summary>Moves the hand to where the player holds the controller.</summary>
        public void ReturnToController(float seconds)
        {
            if (_node is not { Transform: { Parent: { } space } hand } node)
                return;

            Tween.Kill(_anchor);
            var (position, rotation) = (_anchor.Transform.Position, hand.LocalRotation);
            Tween
                .Value(0, 1, seconds, progress =>
                {
                    _anchor.Transform.Position = Vector3.Lerp(position, space.PointToWorld(node.GetRawTrackedPosition()), progress);
                    hand.LocalRotation = Quaternion.Slerp(rotation, node.GetRawTrackedRotation(), progress);
                })
                .Ease(Ease.InOutSine)
                .Target(_anchor);
        }

        public void Release()
        {
            // A locked interactor has missed the button's release.
            if (!GetButton(Interactor.selectButton, Interactor.controller))
                Interactor.Live()?.ForceDeselect();

            Tween.Kill(_anchor);
            _node?.TogglePositionOverride(false);
            _node?.PauseRotationTracking(false);
            _anchor.Destroy();
        }
    }

    /// <summary>A glowing part of the machine. A new fade or pulse replaces the running one.</summary>
    sealed class Lamp(Renderer renderer, int property)
    {
        public void FadeTo(Color color, float seconds)
        {
            Tween.Kill(this);
            if (seconds > 0)
                Tween.Value(renderer.Properties.GetColor(property), color, seconds, Set).Target(this);
            else
                Set(color);
        }

        public void Pulse(Color low, Color high)
        {
            Tween.Kill(this);
            Tween.Value(low, high, PULSE_TIME, Set).Loops(Tween.INFINITE, LoopKind.Yoyo).Target(this);
        }

        void Set(Color color) => renderer.SetInstancedProperty(property, color);
    }
}
