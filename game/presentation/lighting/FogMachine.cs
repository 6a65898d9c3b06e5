/// <summary>Puffs, and pulses its hose, while a canister is attached. It is heard only from its own teleport point.</summary>
internal sealed class FogMachine : Component, IContentCheck
{
    const float HOSE_FADE_TIME = 0.5f; // seconds
    const float LEAVE_FADE_TIME = 0.25f; // seconds

    internal required ItemAttachPoint _CanisterAttachPoint;
    internal required ItemData _CaniserItemData;
    internal required ParticleSystem _FogParticles;
    internal required Renderer _HoseRenderer;

    [SoundName]
    internal required string _startSound,
        _loopSound,
        _endSound;
    internal required VXTeleportPointData _point;

    /// <summary>
    /// Follows each step of the hose's fade, so that a fade that interrupts another starts from
    /// what is shown: detaching at 0.4 fades from 0.4 to 0, not from 1.
    /// </summary>
    float _currentVisibility = 1;
    VXTeleportPoint? _teleportPoint;
    Voice? _voice;
    Routine? _startSoundRoutine;

    bool IsPlayerAtMachine => VXTeleportManager.GetCurrentPoint()?.Data == _point;

    bool IsPlayerInRegion => _teleportPoint?.Region is { } region && region == VXTeleportManager.GetCurrentRegion();

    public void SetPulseVisibility(float value)
    {
        _currentVisibility = value;
        _HoseRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, value);
    }

    /// <summary>
    /// With the player elsewhere only the hose reacts. The loop then begins in OnTeleportToPoint,
    /// and the particles in OnRegionEnter.
    /// </summary>
    public void OnItemAttached(AttachableItem attachable)
    {
        if (!IsCanister(attachable))
            return;

        FadeHose(1, Ease.OutSine);
        if (!IsPlayerAtMachine)
            return;

        _FogParticles.Play();
        StopSound();
        Restart(ref _startSoundRoutine, PlayStartThenLoop());
    }

    public void OnItemDetached(AttachableItem attachable)
    {
        if (!IsCanister(attachable))
            return;

        FadeHose(0, Ease.InSine);
        _FogParticles.Stop();
        if (!IsPlayerAtMachine)
            return;

        // Must come before the end sound. PlayStartThenLoop waits on whatever voice is in the
        // field, so if it were still running it would wait for the end sound to finish and then
        // start the loop.
        StopSound();
        Log.Info("Stopped sound!", this);
        Play(_endSound);
    }

    public void OnTeleportToPoint()
    {
        if (!_CanisterAttachPoint.HasMaxObjectsAttached)
            return;

        // A start sequence that is still waiting would otherwise begin a loop of its own. The old
        // voice is faded before Play puts the new one in the field.
        StopRoutine(_startSoundRoutine);
        _voice?.FadeOut();
        Play(_loopSound);
    }

    /// <summary>
    /// Ends only the sound; the particles go on until the player leaves the region or the canister
    /// is detached.
    /// </summary>
    public void OnTeleportAway()
    {
        StopRoutine(_startSoundRoutine);
        _voice?.FadeOut(LEAVE_FADE_TIME);
    }

    public void OnRegionEnter()
    {
        if (!_CanisterAttachPoint.AttachedItems.Any(IsCanister))
            return;

        Log.Info("Playing fog particles", this);
        _FogParticles.Play();
    }

    public void OnRegionExit() => _FogParticles.Stop();

    public IEnumerable<string> FindContentProblems() =>
        VXTeleportManager.GetPoint(_point) is null ? [$"stands at {_point}, which is not in the scene"] : [];

    protected override void OnEnable()
    {
        _teleportPoint = VXTeleportManager.GetPoint(_point);
        Hear(_CanisterAttachPoint.OnItemAttached, OnItemAttached);
        Hear(_CanisterAttachPoint.OnItemDetached, OnItemDetached);
        Hear(_teleportPoint?.OnPointEntered, OnTeleportToPoint);
        Hear(_teleportPoint?.OnPointExited, OnTeleportAway);
        Hear(_teleportPoint?.Region?.OnRegionEntered, OnRegionEnter);
        Hear(_teleportPoint?.Region?.OnRegionExit, OnRegionExit);
        // While the scene starts, this is left to OnStart, which waits a frame before it looks at
        // the canister and the region.
        if (!Scenes.IsStarting)
            TakeUpState();
    }

    protected override void OnStart() => StartRoutine(ShowStartingState());

    protected override void OnDisable()
    {
        // Nothing would end the loop any more.
        StopSound();
    }

    bool IsCanister(AttachableItem attachable) => attachable.Item.Data == _CaniserItemData;

    void FadeHose(float visibility, Ease ease)
    {
        // The renderer serves as the tween's target, so this ends the hose's earlier fade. Two at
        // once would both write the visibility.
        Tween.Kill(_HoseRenderer);
        Tween.Value(_currentVisibility, visibility, HOSE_FADE_TIME, SetPulseVisibility).Ease(ease).Target(_HoseRenderer);
    }

    IEnumerator ShowStartingState()
    {
        yield return null;
        ShowHose();
        // In a game that begins here, the region was entered before the canister lay in its place.
        if (IsPlayerInRegion)
            OnRegionEnter();
    }

    /// <summary>Shows and plays what has become of canister and player while the machine was inactive.</summary>
    void TakeUpState()
    {
        ShowHose();
        // OnDisable ends the sound but not the particles, so they may still be playing. They start
        // again only if the player is in the region and the canister is attached.
        _FogParticles.Stop();
        if (IsPlayerInRegion)
            OnRegionEnter();

        if (IsPlayerAtMachine)
            OnTeleportToPoint();
    }

    void ShowHose()
    {
        Tween.Kill(_HoseRenderer);
        SetPulseVisibility(_CanisterAttachPoint.HasMaxObjectsAttached ? 1 : 0);
    }

    IEnumerator PlayStartThenLoop()
    {
        Play(_startSound);
        while (_voice is { IsOver: false })
            yield return null;

        // The player may have gone while the start sound played, and the loop is meant for this
        // point alone.
        if (IsPlayerAtMachine)
            Play(_loopSound);
    }

    /// <summary>
    /// Overwrites the only reference to the previous voice, so stop or fade that one first, or it
    /// can't be ended from here.
    /// </summary>
    void Play(string sound) => _voice = VXAudioManager.PlaySound3DAtTransform(sound, Transform, pitch: 1);

    /// <summary>
    /// The routine has to end along with the voice: it would take a stopped voice for one that is
    /// over, and go on to the loop.
    /// </summary>
    void StopSound()
    {
        StopRoutine(_startSoundRoutine);
        _voice?.Stop();
    }
}
