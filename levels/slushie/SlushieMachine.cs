/// <summary>
/// A tank of slush with a creature afloat in it. Once its crank has broken it pours without end. A hand that holds the nozzle shut
/// makes the tank fill up until it bursts.
/// </summary>
internal sealed class SlushieMachine : StateMachine
{
    /// <summary>
    /// The level after the leak, to which the tank also sinks back when the nozzle is let go.
    /// Public because the builder works out from it how far Sleet can rise.
    /// </summary>
    public const float FILL_AMT_LOW = 0.215f;
    const float FILL_AMT_NORMAL = 0.621f;
    /// <summary>
    /// Used for filling and for sinking back. From the low level to the brim is 0.785, so the
    /// player has to hold on for about 2.1 seconds.
    /// </summary>
    const float LIQUID_FILL_SPEED = 0.38f; // per second
    const float WATERFALL_LOW_SCALE = 0.6573632f;
    const float LOOP_FADE_TIME = 0.1f; // seconds

    internal required WetAction _WetAction;
    internal required ZedAveveRevealer _DuvuvRevealer;
    internal required SceneObject _SmallSpoutParticles;

    /// <summary>The liquid until the crank breaks, and the one whose level can change.</summary>
    internal required SceneObject _SimpleInteriorLiquid;

    /// <inheritdoc cref="_SimpleInteriorLiquid"/>
    internal required Renderer _InteriorLiquidRenderer;

    /// <summary>
    /// World heights of the levels 1 and 0. The splash and the waterfall move between them as the
    /// tank drains.
    /// </summary>
    internal required Transform _FullHeightRef,
        _EmptyHeightRef;
    internal required SceneObject _Glass,
        _CrackedGlass;
    internal required ParticleSystemController _GlassParticles;

    /// <summary>Hangs from its origin, which starts at the full height.</summary>
    internal required Renderer _WaterfallRenderer;

    /// <summary>What the burst leaves on the counter.</summary>
    internal required SceneObject _Puddle;

    internal required ParticleSystemController _WaterfallSplashParticles,
        _WaterfallSourceSplashParticles;

    /// <summary>Over the fill amount.</summary>
    internal required Curve _sourceSplashRadiusMultiplier;

    internal required SceneObject _NormalNozzle;
    internal required VXInteractiveObjectBase _InteractiveNozzle;

    /// <summary>The pour, which falls straight down.</summary>
    internal required RaycastSettings _RaycastSettings;

    [SoundName]
    internal string _dripLoopSound = "Slushie_Drip_Loop";

    /// <summary>Entering this region restarts the drip's sound, if there is such a region.</summary>
    internal VXTeleportRegionData? _danceClubRegion;

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    /// <summary>
    /// Started through Restart, which keeps a second grab or a reload from leaving two loops
    /// running.
    /// </summary>
    Routine? _dispenseRoutine,
        _fillRoutine;
    Voice? _loopSound,
        _slushieFillAudioLoop;
    Tween _fillPitch;
    float _currentFillAmount;

    /// <summary>
    /// The order counts: the code compares states with &lt; and &gt;=, so a new one can't go in
    /// just anywhere.
    /// </summary>
    public enum State
    {
        Normal = 0,
        CrankBroken = 1,
        LowLiquid = 2,
        GlassBroken = 3,
    }

    State CurrentState => (State)CurrentStateIndex;

    /// <summary>
    /// Applies what a state needs at the moment of a change. The base call comes first, because
    /// CurrentState has to be the new state below.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        var isNozzleOffered = CurrentState >= State.LowLiquid;
        _NormalNozzle.ActiveSelf = !isNozzleOffered;
        _SmallSpoutParticles.ActiveSelf = isNozzleOffered;
        // The burst takes the glass and the nozzle away in its own time.
        if (CurrentState == State.GlassBroken)
            return;

        ToggleGlass(true);
        _Puddle.ActiveSelf = false;
        _InteractiveNozzle.Object.ActiveSelf = isNozzleOffered;
        // Before the leak the level is back at normal, which is where the four glugs start from.
        if (!isNozzleOffered)
            SetFillAmount(FILL_AMT_NORMAL);
    }

    /// <summary>
    /// Puts the machine in the finished look of a state, with no cracking or draining. The leak
    /// sequence also uses it, to enter LowLiquid.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        // At most one liquid shows: the still one in Normal and CrankBroken, the one with a level
        // in LowLiquid, and neither in GlassBroken.
        ToggleSimpleInteriorLiquid(CurrentState < State.LowLiquid);
        ToggleInteriorLiquid(CurrentState == State.LowLiquid);
        if (CurrentState == State.LowLiquid)
            SetFillAmount(FILL_AMT_LOW);

        if (CurrentState is State.CrankBroken or State.LowLiquid)
            CrankBroken();

        if (CurrentState != State.GlassBroken)
            return;

        // SetState leaves the glass and the nozzle alone in this state, for the sake of the burst,
        // so the aftermath has to be set here.
        ToggleGlass(false);
        _Puddle.ActiveSelf = true;
        _InteractiveNozzle.Object.ActiveSelf = false;
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    /// <summary>
    /// The one place that changes the level, which keeps the number, the shader and the listeners
    /// in step. Clamping lets callers overshoot: 0.05 less 0.1 gives 0.
    /// </summary>
    public void SetFillAmount(float amount)
    {
        _currentFillAmount = Math.Clamp(amount, 0, 1);
        _InteriorLiquidRenderer.SetInstancedProperty(ShaderProps.FILL_AMOUNT, _currentFillAmount);
        _Delegates.OnFillUpdated?.Invoke(_currentFillAmount);
    }

    public void IncrementFillAmount(float amount) => SetFillAmount(_currentFillAmount + amount);

    public void ToggleInteriorLiquid(bool on) => _InteriorLiquidRenderer.Object.ActiveSelf = on;

    public void ToggleSimpleInteriorLiquid(bool on) => _SimpleInteriorLiquid.ActiveSelf = on;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetParticleEmission(0);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnCrankBreak, OnCrankBreak);
        Hear(_InteractiveNozzle.OnSelectByInteractor, OnNozzleGrabbed);
        Hear(VXTeleportManager.GetRegion(_danceClubRegion)?.OnRegionEntered, CheckDripSound);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>
    /// Off hides both panes, and on shows the whole one. The cracked pane is shown by CrackGlass
    /// alone.
    /// </summary>
    void ToggleGlass(bool on) => (_Glass.ActiveSelf, _CrackedGlass.ActiveSelf) = (on, false);

    // ---- pouring

    void OnCrankBreak()
    {
        SetState((int)State.CrankBroken);
        CrankBroken();
    }

    /// <summary>
    /// Shared by the break itself and by loading a state in which the slush is pouring. The leak
    /// goes through both, so the pour is restarted, not started twice.
    /// </summary>
    void CrankBroken()
    {
        SetParticleEmission(1);
        Restart(ref _dispenseRoutine, DispenseRoutine());
    }

    /// <summary>
    /// Works as a switch: any amount above 0 is on.
    /// </summary>
    void SetParticleEmission(float amount)
    {
        _WetAction.ToggleLiquid(amount > 0);
        if (amount > 0)
            CheckDripSound();
        else
            StopDripSound();
    }

    void CheckDripSound()
    {
        // Can be called at any time, as a loop that still plays is kept. It is silent in Normal,
        // and plays with 0.25 instead of 1 after the burst.
        if (CurrentState != State.Normal && _loopSound is not { IsPlaying: true })
            _loopSound = VXAudioManager.PlaySound3DAtTransform(
                _dripLoopSound,
                _WetAction.Transform,
                CurrentState == State.GlassBroken ? 0.25f : 1
            );
    }

    void StopDripSound()
    {
        _loopSound?.FadeOut(LOOP_FADE_TIME);
        // Forgotten at once, so that CheckDripSound can start a new loop while the old one is
        // still fading.
        _loopSound = null;
    }

    IEnumerator DispenseRoutine()
    {
        // Has no end of its own; the burst stops it. With two yields to a pass, the pour casts its
        // ray every second frame.
        while (true)
        {
            yield return null;
            // By reference, so that the hit is stored in the field's own settings.
            ref var ray = ref _RaycastSettings;
            if (Space.Raycast(ray.Origin!.Position, -Vector3.UnitY, ray.Distance, out ray.HitData, ray.LayerMask, ray.QueryTriggers))
                _WetAction.TriggerAction(new ActionPayload(_WetAction, ray.HitData), ray.HitData.Collider.GetSceneObject(), null);

            yield return null;
        }
    }

    // ---- filling

    void OnNozzleGrabbed(VXInteractiveObjectBase nozzle, VXInteractorBase hand)
    {
        if (CurrentState != State.GlassBroken)
            Restart(ref _fillRoutine, LiquidFillRoutine(hand));
    }

    IEnumerator LiquidFillRoutine(VXInteractorBase hand)
    {
        VXAudioManager.PlaySound3DAtTransform("Slushie_Grab_Nozzle", _WetAction.Transform);
        StopDripSound();
        StartFillSound();
        // The level rises after the yield, so the test for a full tank comes on the next pass, if
        // the hand still holds on. Clamping stops the level at exactly 1, which is enough for that
        // test.
        for (; _InteractiveNozzle.HasInteractor(); IncrementFillAmount(LIQUID_FILL_SPEED * Time.Delta))
        {
            if (_currentFillAmount >= 1)
            {
                // The state changes before the event goes out, so listeners already find
                // GlassBroken, and a new grab is refused from here on. The fill sound plays on
                // until CrackGlass stops it.
                SetState((int)State.GlassBroken);
                _Delegates.OnGlassBreak?.Invoke();
                StartRoutine(BurstRoutine());
                yield break;
            }

            VXInput.SetRumble(hand.controller, 0.1f);
            yield return null;
        }

        CheckDripSound();
        StopFillSound();
        // Let go too early, the tank sinks back at the speed at which it filled. Another grab
        // restarts the routine and goes on from the level reached.
        while (_currentFillAmount > FILL_AMT_LOW)
        {
            IncrementFillAmount(-LIQUID_FILL_SPEED * Time.Delta);
            yield return null;
        }
    }

    void StartFillSound()
    {
        // A second grab may come while the last loop is still there, so that one goes first, along
        // with its pitch tween.
        StopFillSound();
        _slushieFillAudioLoop = VXAudioManager.PlaySound3DAtTransform("Slushie_Fill_Loop", _EmptyHeightRef, 0.5f);
        if (_slushieFillAudioLoop is { } loop)
            _fillPitch = Tween.Value(loop.Pitch, 1.35f, 5, pitch => loop.Pitch = pitch);
    }

    void StopFillSound()
    {
        _fillPitch.Kill();
        _slushieFillAudioLoop?.FadeOut(LOOP_FADE_TIME);
    }

    // ---- bursting

    IEnumerator BurstRoutine()
    {
        // Nothing flies until the glass has finished cracking.
        yield return CrackGlass();

        _CrackedGlass.ActiveSelf = false;
        _GlassParticles.PlayForDuration(0.25f);
        VXAudioManager.PlaySound3DAtTransform("Slushie_Glass_Break", _FullHeightRef);
        _DuvuvRevealer.RevealZedAveve();
        // The pour ends before the waterfall begins. Switching it off also drops the drip loop, so
        // CheckDripSound below can start the quieter one.
        StopRoutine(_dispenseRoutine);
        SetParticleEmission(0);
        // The hand is made to let go before its handle disappears.
        _InteractiveNozzle.GetInteractor()?.ForceDeselect();
        _InteractiveNozzle.Object.ActiveSelf = false;
        StartWaterfall();
        CheckDripSound();
        yield return VXYielders.WaitForSeconds(1.25f);

        // The upper splash stops at 1.25 seconds and the lower one at 2, when the tank has
        // drained.
        _WaterfallSourceSplashParticles.Stop();
        yield return VXYielders.WaitForSeconds(0.75f);

        _WaterfallSplashParticles.Stop();
    }

    IEnumerator CrackGlass()
    {
        const float CRACK_TIME = 0.66f; // seconds
        (_Glass.ActiveSelf, _CrackedGlass.ActiveSelf) = (false, true);
        VXAudioManager.PlaySound3DAtTransform("Slushie_Glass_Crack", _FullHeightRef);
        SetWaveScale(0);
        StopFillSound();
        if (_InteractiveNozzle.GetInteractor() is { } holder)
            VXInput.StartRumblePulse(holder.controller, VXInput.RumblePulseStrength.Medium, VXInput.RumblePusleLength.Short);

        // The rumble climbs from 0.1 to 0.5, passing 0.3 halfway. The hand is looked up each frame
        // because it may let go meanwhile.
        for (var start = Time.SinceLoad; Time.SinceLoad < start + CRACK_TIME; )
        {
            if (_InteractiveNozzle.GetInteractor() is { } hand)
                VXInput.SetRumble(hand.controller, float.Lerp(0.1f, 0.5f, (Time.SinceLoad - start) / CRACK_TIME));

            yield return null;
        }
    }

    void StartWaterfall()
    {
        const float DRAIN_TIME = 2; // seconds
        _Puddle.ActiveSelf = true;
        _Puddle.Transform.LocalScale = new Vector3(0.5f, 1, 0.5f);
        Tween.Scale(_Puddle.Transform, 1, DRAIN_TIME).Ease(Ease.OutQuad);
        var waterfall = _WaterfallRenderer.Transform;
        _WaterfallRenderer.Enabled = true;
        waterfall.LocalScale = new Vector3(0.8f, 1, 0.8f);
        // Sets the level and moves the upper splash to the full mark before it starts to play.
        DrainLiquid(1);
        _WaterfallSplashParticles.Play();
        _WaterfallSourceSplashParticles.Play();

        Tween.Value(1, 0, DRAIN_TIME, DrainLiquid).Ease(Ease.Linear).OnComplete(() => ToggleInteriorLiquid(false));
        // The waterfall's origin sinks with the level, at the same even pace, so its top stays at
        // the surface.
        Tween.Position(waterfall, waterfall.Position with { Y = _EmptyHeightRef.Position.Y }, DRAIN_TIME).Ease(Ease.Linear);
        Tween.Scale(waterfall, new Vector3(1, WATERFALL_LOW_SCALE, 1), DRAIN_TIME).Ease(Ease.OutQuad);
        // Fades from 1.75 to 2.25 seconds, so the last of the water outlasts the draining a
        // little.
        Tween.Value(1, 0, 0.5f, SetWaterfallVisibility).Delay(1.75f).Ease(Ease.Linear).OnComplete(() => _WaterfallRenderer.Enabled = false);
    }

    /// <summary>
    /// Moves the level and the upper splash together: at 0.5 the splash sits halfway between the
    /// two marks. Its X and Z stay as they are.
    /// </summary>
    void DrainLiquid(float amount)
    {
        var splash = _WaterfallSourceSplashParticles;
        SetFillAmount(amount);
        splash.SetPosition(
            splash.SystemTransform.Position with
            {
                Y = float.Lerp(_EmptyHeightRef.Position.Y, _FullHeightRef.Position.Y, amount),
            }
        );
        splash.Shape.SetRadiusMultiplier(_sourceSplashRadiusMultiplier.Evaluate(amount));
    }

    void SetWaveScale(float scale) => _InteriorLiquidRenderer.SetInstancedProperty(ShaderProps.SCALE, scale);

    void SetWaterfallVisibility(float visibility) => _WaterfallRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    internal sealed class Listeners
    {
        public BasicEventData? OnCrankBreak;
    }

    internal sealed class Delegates
    {
        public FloatEventData? OnFillUpdated;
        public BasicEventData? OnGlassBreak;
    }
}
