/// <summary>A stick of butter that greases what it is rubbed on. The finger trap uses it up.</summary>
internal sealed class Butter : VXObjectBase
{
    /// <summary>
    /// One stroke can reach no more colliders than this.
    /// </summary>
    public const int COLLIDER_BUFFER_LENGTH = 20;
    /// <summary>
    /// Measured between passes of ButterUpRoutine, which come once a frame, so the speed needed
    /// grows with the frame rate: 0.3 m/s at 60 frames a second, 0.45 m/s at 90.
    /// </summary>
    public const float MIN_MOVE_AMT = 0.005f; // metres a tick

    /// <summary>
    /// A move of 0.02 m gives an intensity of 0.3, and about 0.067 m reaches the limit of 1.
    /// </summary>
    const float INTENSITY_PER_METRE = 15; // of the distance moved in a tick
    const float VOLUME_DECAY_RATE = 6; // per second
    const float LOOP_FADE_TIME = 0.1f; // seconds

    [SoundName]
    const string RUB_SOUND = "Butter_Squish_Loop";

    internal required VXPhysicsInteractiveObject _InteractiveObject;
    internal required WetAction _WetAction;
    internal required ParticleSystemController _ButterParticles;
    internal required Transform _ButterStick;

    /// <summary>The sphere that is buttered.</summary>
    internal required RaycastSettings _raycastSettings;

    /// <summary>The stick's height once the trap is fully buttered.</summary>
    internal float _minButterStickScale = 1;

    internal readonly Listeners _Listeners = new();

    readonly Collider[] _colliders = new Collider[COLLIDER_BUFFER_LENGTH];
    Routine? _butterUpRoutine;
    Voice? _butterLoop;
    float _normalizedButteringAudioSpeed;
    bool _isRubbing;

    protected override void OnEnable()
    {
        Hear(_InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(_Listeners.OnFingerTrapButtered, OnFingerTrapButtered);
        Hear(_Listeners.OnFingerTrapBroken, OnFingerTrapBroken);
    }

    protected override void OnDisable()
    {
        // Also covers the broken trap, after which the routine ends without fading the loop.
        _butterLoop?.FadeOut(LOOP_FADE_TIME);
    }

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        _WetAction.Activate();
        // After a pass from hand to hand, two routines would butter twice as fast.
        Restart(ref _butterUpRoutine, ButterUpRoutine());
    }

    /// <summary>
    /// Only the height shrinks. With a minimum of 0.2, an amount of 0.5 gives a height of 0.6.
    /// </summary>
    void OnFingerTrapButtered(WetnessInfo info) =>
        _ButterStick.LocalScale = new Vector3(1, float.Lerp(1, _minButterStickScale, info.amount), 1);

    void OnFingerTrapBroken()
    {
        // The hand has to let go while the butter is still active. If nobody holds it, there is
        // nothing to release.
        _InteractiveObject.GetInteractor()?.ForceDeselect();
        Object.ActiveSelf = false;
    }

    IEnumerator ButterUpRoutine()
    {
        // A routine that was restarted midway never got to its fade, so its loop may still be
        // playing.
        _butterLoop?.Stop();
        _butterLoop = VXAudioManager.PlaySound3DFollowTransform(RUB_SOUND, Transform);
        SetVolume(0);
        var lastPosition = Transform.Position;
        yield return VXYielders.EndOfFrame;
        while (_InteractiveObject.GetInteractor() is { } hand)
        {
            var move = Vector3.Distance(lastPosition, Transform.Position);
            lastPosition = Transform.Position;
            // The order matters: ButterSphere wets what it finds, so it must run only after the
            // stick has moved far enough. Butter held still greases nothing.
            var isRubbing = move >= MIN_MOVE_AMT && ButterSphere();
            // The last stroke breaks the trap, which deactivates the butter.
            if (!IsActive)
                yield break;

            var intensity = isRubbing ? Math.Min(1, move * INTENSITY_PER_METRE) : 0;
            // The volume rises at once but sinks gradually: from 0.6, a still frame of 0.01 s
            // leaves 0.564. This bridges the short pauses between strokes.
            SetVolume(Math.Max(intensity, float.Lerp(_normalizedButteringAudioSpeed, 0, VOLUME_DECAY_RATE * Time.Delta)));
            SetRubbing(isRubbing);
            if (isRubbing)
                VXInput.SetRumble(hand.controller, intensity);

            yield return VXYielders.EndOfFrame;
        }

        _butterLoop?.FadeOut(LOOP_FADE_TIME);
        _WetAction.Deactivate();
        SetRubbing(false);
    }

    /// <summary>Butters the bodies in the sphere. False if nothing is in it.</summary>
    bool ButterSphere()
    {
        var sphere = _raycastSettings;
        var count = Space.FindInSphere(
            (sphere.Origin ?? Transform).Position,
            sphere.Radius,
            _colliders,
            sphere.LayerMask,
            sphere.QueryTriggers
        );
        foreach (var collider in _colliders.AsSpan(0, count))
        {
            // A collider without a rigidbody isn't wetted but still counts in the result, so
            // rubbing bare scenery makes sound, particles and rumble too.
            if (collider.HasAttachedRigidbody(out SceneObject body))
                _WetAction.TriggerAction(body, null);
        }

        return count > 0;
    }

    void SetVolume(float volume)
    {
        // Remembered because the next frame's decay starts from it.
        _normalizedButteringAudioSpeed = volume;
        _butterLoop?.Volume = volume;
    }

    void SetRubbing(bool isRubbing)
    {
        // The routine calls this every frame, so the particles are told only when the state
        // changes.
        if (isRubbing == _isRubbing)
            return;

        _isRubbing = isRubbing;
        if (isRubbing)
            _ButterParticles.Play();
        else
            _ButterParticles.Stop();
    }

    internal sealed class Listeners
    {
        public WetnessInfoEventData? OnFingerTrapButtered;
        public BasicEventData? OnFingerTrapBroken;
    }
}
