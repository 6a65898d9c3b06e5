/// <summary>Receives the clip events for a character's lines, footsteps and gaze. Add it beside the animator.</summary>
internal class CharacterAnimEventsAudio : Component
{
    /// <summary>Where lines play, and where steps and other sounds play. Both default to this transform.</summary>
    internal Transform? _voiceSource,
        _stepSource;

    internal VXPhysicsSFXManager.FootstepSubstance _defaultStepSubstance;
    internal float _footstepVol = 0.5f;

    /// <summary>The character's sounds, loaded with the scene.</summary>
    internal VXSoundGroupData? soundGroup;

    /// <summary>Defaults to this object's actor, which is added if there is none.</summary>
    [RequiredField]
    internal VXAudioActor _audioActor = null!;

    /// <summary>Defaults to the nearest among the ancestors. Without one the look events do nothing.</summary>
    internal LookAtPlayerIK? _lookAtPlayerIK;

    Transform StepSource => _stepSource ?? Transform;

    /// <summary>Plays a line, unless the character is already speaking.</summary>
    public void PlayVO([SoundName] string soundGroup) => _audioActor.PlayClip(soundGroup);

    public void PlayImportantVO([SoundName] string soundGroup) => _audioActor.PlayClip(soundGroup, important: true, interrupt: true);

    // Clips call this by name. It hides the physics hook without overriding it, so the engine never calls it.
    public new void OnStep() => VXPhysicsSFXManager.PlayWalkSound(StepSource, _defaultStepSubstance, _footstepVol);

    public void OnScuff() => OnStep();

    public void OnRunStep() => VXPhysicsSFXManager.PlayRunSound(StepSource, _defaultStepSubstance, _footstepVol);

    public void PlaySoundAtTransform([SoundName] string soundGroup) => VXAudioManager.PlaySound3DFollowTransform(soundGroup, StepSource);

    public void PlaySound2D([SoundName] string soundGroup) => Sound.Play(soundGroup);

    public void StopSounds() => _audioActor.StopAllSounds();

    public void StartLookAtPlayer() => _lookAtPlayerIK?.SetLookingAtPlayer(true, playerInPosition: true);

    public void StopLookAtPlayer() => _lookAtPlayerIK?.SetLookingAtPlayer(false);

    public void ResetLookAtTarget() => _lookAtPlayerIK?.ResetTarget();

    protected override void OnCreate()
    {
        VXAudioManager.LoadSoundGroupsFromData(soundGroup);
        _audioActor ??= Object.Get<VXAudioActor>() ?? Object.Add(new VXAudioActor());
        _audioActor.talkLocation = _voiceSource ?? Transform;
        _lookAtPlayerIK ??= Object.GetInParents<LookAtPlayerIK>();
    }
}
