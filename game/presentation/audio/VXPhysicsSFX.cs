using static Vorlix.Audio.VXPhysicsSFXManager;

namespace Vorlix.Audio;

/// <summary>
/// An object's grab, collision and drag sounds, and its rumble. The drag loop follows the object's speed from a grab until it has
/// been released and is slow, which suits drawers and levers. Items that can be carried take <see cref="LooseObjectSFX"/>.
/// </summary>
internal class VXPhysicsSFX : Component, IContentCheck
{
    /// <summary>The fraction of <see cref="maxSpeed"/> below which the object counts as resting.</summary>
    protected const float MIN_DRAG_SPEED = 0.05f;

    protected const float MIN_IMPACT_SPEED = 0.25f; // metres per second

    const float MIN_RUMBLE_SPEED = 0.06f; // fraction of maxSpeed
    const float ROTATOR_MAX_SPEED = 10; // degrees per tick
    const float SPEED_SMOOTHING = 20; // per second
    const int TICKS_PER_DRAG_UPDATE = 2;

    /// <summary>Where the grab, release and drag sounds play. Defaults to this transform.</summary>
    internal Transform? _soundPositionOverride;

    /// <summary>Defaults to this object's body, or else that of its collider.</summary>
    internal Body? _rigidbodyOverride;

    /// <summary>Replaces all three substances.</summary>
    internal PhysicsSFXData? _physicsSFXData;

    internal Substance grabSubstance = Substance.None,
        collisionSubstance = Substance.None,
        slideSubstance = Substance.None;
    internal bool playGrabSounds = true,
        playCollisionSounds = true,
        playSlideSounds;

    /// <summary>Only <see cref="_physicsSFXData"/> has a release sound.</summary>
    internal bool playReleaseSounds;

    internal bool _adjustSlidePitch;
    internal GrabHapticsSet grabHaptics;
    internal VXHapticProfile? hapticProfile;

    /// <summary>Metres per second at which the drag is loudest. Ignored on a rotator.</summary>
    internal float maxSpeed = 1;

    /// <summary>The impulse in newton seconds at which a collision is loudest.</summary>
    internal float maxWeight = 15;

    VXInteractiveObjectBase? _interactiveObject;
    AnchoredRotator? _anchoredRotator;
    SubstanceSoundGroup? _movementSubstanceGroup;
    Voice? _movementSound;
    Vector3 _lastPosition;
    float _lastAngle,
        _normalizedSpeed;
    int _ticksToDragUpdate;
    bool _isSelected;

    /// <summary>Raised for each collision that is hard enough to be heard, with the impulse per kilogram.</summary>
    public VXCallback<float> OnCollisionSound { get; } = new();

    /// <summary>Null while an interactive object's body is removed.</summary>
    public Body? Rigidbody => _interactiveObject is not null ? _interactiveObject.Rigidbody.RB : _rigidbodyOverride;

    protected bool IsDragging { get; private set; }

    /// <summary>Whether the drag loop starts with a grab, and goes on while the object is held still.</summary>
    protected virtual bool DragsWhileHeld => true;

    /// <summary>A factor on the pitch of all sounds.</summary>
    protected virtual float Pitch => 1;

    protected Transform SoundPosition => _soundPositionOverride ?? Transform;

    /// <summary>Swaps the object's sounds, or returns to its substances for null. A running drag loop changes over at once.</summary>
    public void OverrideSFXData(PhysicsSFXData? data)
    {
        _physicsSFXData = data;
        if (!playSlideSounds)
            return;

        var previousLoop = _movementSubstanceGroup?.movementLoop;
        _movementSubstanceGroup = data?.SubstanceSoundGroup ?? GetSoundGroup(slideSubstance);
        if (_movementSubstanceGroup?.movementLoop != previousLoop)
            StopMovementSound();
    }

    /// <summary>Acts as if the hand had let go. The drag loop goes on until the object is slow.</summary>
    public void ForceRelease()
    {
        _isSelected = false;
        if (playReleaseSounds && _physicsSFXData is { } data)
            Finish(VXAudioManager.PlaySound3DAtTransform(data.SubstanceSoundGroup.releaseSound, SoundPosition));
    }

    public IEnumerable<string> FindContentProblems() =>
        from substance in (Substance[])[grabSubstance, collisionSubstance, slideSubstance]
        where _physicsSFXData is null && substance is (Substance.Book or Substance.Carpet)
        select $"The substance {substance} has no sounds";

    protected override void OnCreate()
    {
        _rigidbodyOverride ??= Object.Get<Body>();
        if (_rigidbodyOverride is null)
        {
            if (Object.Get<Collider>() is not { } collider)
            {
                Log.Error(
                    $"Couldn't find collider to use for VXPhysicsFX on {Object.Name}. Please supply an override in the inspector.",
                    this
                );
                return;
            }

            _rigidbodyOverride = collider.Body;
        }

        _interactiveObject = _rigidbodyOverride?.Object.Get<VXInteractiveObjectBase>();
        _anchoredRotator = _interactiveObject?.Object.Get<AnchoredRotator>();
        if (_anchoredRotator is not null)
            maxSpeed = ROTATOR_MAX_SPEED;

        OverrideSFXData(_physicsSFXData);

        // Otherwise the first sound would have to wait for its file.
        Preload(SoundsOf(grabSubstance)?.grabSound);
        Preload(SoundsOf(collisionSubstance)?.collisionSound);
        Preload(_movementSubstanceGroup?.movementLoop);
    }

    protected override void OnEnable()
    {
        Hear(_interactiveObject?.OnSelectByInteractor, OnGrab);
        Hear(_interactiveObject?.OnDeselectByInteractor, OnRelease);
    }

    protected override void OnDisable()
    {
        _isSelected = false;
        StopDrag();
    }

    protected override void OnTick()
    {
        if (IsDragging && --_ticksToDragUpdate <= 0)
            UpdateDrag();
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (!playCollisionSounds)
            return;

        if (Rigidbody is not { } body)
        {
            Log.Warning($"Tried playing collision sounds for {Object.Name} but could not find an attached rigidbody.", this);
            return;
        }

        var impulse = contact.Impulse.Length();
        if (impulse <= body.Mass * MIN_IMPACT_SPEED)
            return;

        OnCollisionSound.Run(impulse / Math.Min(body.Mass, maxWeight));
        if (SoundsOf(collisionSubstance) is { } sounds)
            PlayCollision(contact, sounds, Math.Min(1, impulse / maxWeight));
    }

    protected virtual void PlayCollision(in Contact contact, SubstanceSoundGroup sounds, float volume) =>
        Finish(VXAudioManager.PlaySound3DAtVector3(sounds.collisionSound, contact.Points[0], volume));

    /// <summary>The speed since the last drag update, in the unit of <see cref="maxSpeed"/>.</summary>
    protected virtual float MeasureSpeed()
    {
        var (distance, angle) = (Vector3.Distance(Transform.Position, _lastPosition), _lastAngle);
        RememberPose();
        if (Rigidbody is { IsKinematic: false } body)
            return body.Velocity.Length();

        return _anchoredRotator is null
            ? distance / Time.UnscaledDelta
            : Math.Abs(MathF.IEEERemainder(_lastAngle - angle, 360)) / TICKS_PER_DRAG_UPDATE;
    }

    protected void StartDrag(float normalizedSpeed)
    {
        if (!playSlideSounds && hapticProfile is null)
            return;

        (IsDragging, _normalizedSpeed) = (true, normalizedSpeed);
        RememberPose();
        UpdateDrag();
    }

    protected SubstanceSoundGroup? SoundsOf(Substance substance) =>
        _physicsSFXData?.SubstanceSoundGroup ?? (substance == Substance.None ? null : GetSoundGroup(substance));

    /// <summary>Applies the object's pitch to a one-shot, and releases its voice to the pool.</summary>
    protected void Finish(Voice? voice)
    {
        voice?.Pitch *= Pitch;
        voice?.Release();
    }

    static void Preload(string? sound)
    {
        if (!string.IsNullOrEmpty(sound))
            Sound.Preload(sound);
    }

    void OnGrab(VXInteractiveObjectBase grabbed, VXInteractorBase interactor)
    {
        _isSelected = true;
        if (playGrabSounds && SoundsOf(grabSubstance) is { } sounds)
            Finish(VXAudioManager.PlaySound3DAtTransform(sounds.grabSound, SoundPosition));

        if (grabHaptics.enable)
            VXInput.StartRumblePulse(interactor.controller, grabHaptics.strength, grabHaptics.length);

        if (DragsWhileHeld)
            StartDrag(normalizedSpeed: 0.5f);
    }

    void OnRelease(VXInteractiveObjectBase released, VXInteractorBase interactor) => ForceRelease();

    void RememberPose() => (_lastPosition, _lastAngle) = (Transform.Position, _anchoredRotator?.CurrentMovementAmount ?? 0);

    void UpdateDrag()
    {
        if (_normalizedSpeed < MIN_DRAG_SPEED && !(_isSelected && DragsWhileHeld))
        {
            StopDrag();
            return;
        }

        _ticksToDragUpdate = TICKS_PER_DRAG_UPDATE;
        _normalizedSpeed = float.Lerp(
            _normalizedSpeed,
            Math.Min(1, MeasureSpeed() / maxSpeed),
            Math.Min(1, SPEED_SMOOTHING * Time.UnscaledDelta)
        );
        if (playSlideSounds && _movementSubstanceGroup is { } sounds)
            UpdateMovementSound(sounds, _normalizedSpeed);

        if (hapticProfile is { } profile && _normalizedSpeed >= MIN_RUMBLE_SPEED && _interactiveObject?.GetInteractor() is { } holder)
        {
            var strength = float.Lerp(profile.MinStrength, profile.MaxStrength, _normalizedSpeed);
            VXInput.SetRumble(holder.controller, strength, float.Lerp(profile.MinFrequency, profile.MaxFrequency, _normalizedSpeed));
        }
    }

    void UpdateMovementSound(SubstanceSoundGroup sounds, float speed)
    {
        if (_movementSound is { IsPlaying: false })
        {
            Log.Info($"movement sound is not playing {Object.Name}", this);
            StopMovementSound();
        }

        _movementSound ??= VXAudioManager.PlaySound3DFollowTransform(sounds.movementLoop, SoundPosition);
        _movementSound?.Volume = float.Lerp(sounds.minMovementVolume, sounds.maxMovementVolume, speed);
        _movementSound?.Pitch = Pitch * (_adjustSlidePitch ? float.Lerp(sounds.minPitch, sounds.maxPitch, speed) : 1);
        SetLowPassFilter(_movementSound, speed, sounds.minMovementHertz, sounds.maxMovementHertz);
    }

    void StopDrag()
    {
        IsDragging = false;
        StopMovementSound();
    }

    void StopMovementSound()
    {
        _movementSound?.FadeOutAndRelease();
        _movementSound = null;
    }

    /// <summary>A controller pulse on grab.</summary>
    public record struct GrabHapticsSet(bool enable, VXInput.RumblePulseStrength strength, VXInput.RumblePusleLength length);
}
