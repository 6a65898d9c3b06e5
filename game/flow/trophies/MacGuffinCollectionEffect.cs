/// <summary>
/// The pooled effect for collecting a trophy: glow, particles, sound and rumble, ending in a sphere wipe that covers the view.
/// It follows the trophy while it plays.
/// </summary>
internal sealed class MacGuffinCollectionEffect : VXObjectBase
{
    const string SOUND = "Trophy_Won";
    const float MAX_CONTROLLER_RUMBLE_STRENGTH = 0.5f;
    /// <summary>
    /// A fraction, as is the one below, but of the rumble's time, not of the whole effect: with a
    /// rumble of 5.6 seconds, full strength is reached after 2.8.
    /// </summary>
    const float VIBRATION_RAMP_TIME_PERCENT = 0.5f;
    /// <summary>
    /// Share of _effectDuration kept for the closing wipe: 0.2 of 7 seconds is 1.4, so that wipe
    /// begins at 5.6.
    /// </summary>
    const float SPHERE_WIPE_TIME_PERCENT = 0.2f;

    // Metres behind the trophy, as seen from the player's head.
    const float RAYS_DISTANCE = 0.1f;

    /// <summary>Glow overlays; one is needed for each of the trophy's meshes.</summary>
    internal required IReadOnlyList<MeshRenderer> _ObjectRenderers;

    internal required ParticleSystemController _ParticleController;

    /// <summary>The wipe sphere, which encloses the player's head and the trophy.</summary>
    internal required MeshRenderer _SphereWipeRenderer;

    internal required Transform _RaysParticles;
    /// <summary>
    /// The delays in CollectionRoutine are fixed and don't scale with this. The first wipe tween
    /// ends at 5 seconds, so below 6.25 (5 / 0.8) the closing wipe would cut it short.
    /// </summary>
    internal float _effectDuration = 7; // seconds

    MacGuffin? _macGuffin;
    /// <summary>
    /// How many overlays, counted from the first, are attached to the trophy. SetGlow and
    /// ReturnToPool touch only these.
    /// </summary>
    int _activeRendererCount;

    /// <summary>The controller that holds the trophy, or null.</summary>
    VXInput.Controller? HoldingController =>
        _macGuffin.Live()?.Item.InteractiveObject.GetInteractor() is { } interactor ? interactor.controller : null;

    /// <summary>Plays the effect. The routine ends once the wipe covers the view.</summary>
    public IEnumerator CollectionRoutine(MacGuffin macGuffin)
    {
        _macGuffin = macGuffin;
        // ReturnToPool leaves the wipe as it was, so a reused instance would otherwise start with
        // the view covered.
        SetWipe(0);
        SubscribeToLateUpdate(true);
        AttachOverlays(macGuffin);
        VXAudioManager.PlaySound3DFollowTransform(SOUND, Transform);

        var wipeDuration = _effectDuration * SPHERE_WIPE_TIME_PERCENT;
        StartRoutine(Rumble(Time.Now, Time.Now + _effectDuration - wipeDuration));
        // Only a faint veil, up to 0.07 between seconds 3 and 5, after the glow has begun to grow
        // at second 2.
        TweenWipe(0.07f, 2).Ease(Ease.OutSine).Delay(3);
        Tween.Value(0, 1, 2, SetGlow).Ease(Ease.OutSine).Delay(2).Target(this);
        _ParticleController.Play();
        yield return VXYielders.WaitForSeconds(_effectDuration - wipeDuration);

        TweenWipe(1, wipeDuration).Ease(Ease.Linear);
        if (HoldingController is { } controller)
            VXInput.StartRumblePulse(controller, VXInput.RumblePulseStrength.High, VXInput.RumblePusleLength.Medium);

        // The extra second holds the full cover, so with a duration of 7 the routine ends after 8
        // seconds. The wipe stays up afterwards, which lets the caller fade the screen behind it.
        yield return VXYielders.WaitForSeconds(wipeDuration + 1);
        _ParticleController.Stop(waitForAllParticlesToDieBeforeDisabling: false);
    }

    public void ReturnToPool()
    {
        // The overlays hang on the trophy's own parts while the effect plays. They must come back
        // before the despawn, or they would stay with the trophy and be missing at the next use.
        for (var i = 0; i < _activeRendererCount; i++)
        {
            _ObjectRenderers[i].Transform.MakeZeroedChildOf(Transform);
            _ObjectRenderers[i].Transform.LocalScale = Vector3.One;
        }

        // Must precede the reset of the count, because SetGlow loops only up to it.
        SetGlow(0);
        _activeRendererCount = 0;
        PoolManager.Instance?.Despawn(Transform);
    }

    protected override void OnLateUpdate()
    {
        // Without a living trophy, everything stays at its last pose.
        if (_macGuffin.Live() is not { } macGuffin)
            return;

        Transform.Position = macGuffin.Transform.Position;
        var head = VXCameraRig.instance.GetCenter().Position;
        var toTrophy = Transform.Position - head;
        var wipe = _SphereWipeRenderer.Transform;
        wipe.SetPose(head + toTrophy * 0.5f, Rotations.Look(toTrophy));
        // The sphere is centred halfway between head and trophy, and the mesh is one metre wide.
        // At 0.6 m apart it becomes 0.69 m wide: its radius of 0.345 m reaches past both ends,
        // which lie 0.3 m from the centre.
        wipe.LocalScale = new Vector3(toTrophy.Length() * 1.15f);
        _RaysParticles.Position = Transform.Position + toTrophy.Normalized() * RAYS_DISTANCE;
    }

    protected override void OnDisable()
    {
        SubscribeToLateUpdate(false);
        Tween.Kill(this);
    }

    void AttachOverlays(MacGuffin macGuffin)
    {
        IReadOnlyList<Renderer> parts = macGuffin.UsesSkinnedRenderers ? macGuffin.SkinnedRenderers : macGuffin.MeshFilters;
        // Parts beyond the number of overlays get no glow: of six meshes with four overlays, the
        // first four are covered.
        _activeRendererCount = Math.Min(parts.Count, _ObjectRenderers.Count);
        for (var i = 0; i < _activeRendererCount; i++)
        {
            _ObjectRenderers[i].Mesh = parts[i] is SkinnedRenderer skinned ? skinned.Mesh : ((MeshRenderer)parts[i]).Mesh;
            _ObjectRenderers[i].Transform.MakeZeroedChildOf(parts[i].Transform);
            _ObjectRenderers[i].Transform.LocalScale = Vector3.One;
        }
    }

    IEnumerator Rumble(float start, float end)
    {
        var rampEnd = start + (end - start) * VIBRATION_RAMP_TIME_PERCENT;
        while (Time.Now < end)
        {
            // Looked up again each frame, so the rumble follows the trophy into the other hand and
            // isn't renewed while nobody holds it.
            if (HoldingController is { } controller)
                VXInput.SetRumble(controller, MAX_CONTROLLER_RUMBLE_STRENGTH * Math.Clamp((Time.Now - start) / (rampEnd - start), 0, 1));

            yield return null;
        }
    }

    Tween TweenWipe(float to, float seconds)
    {
        // The two wipe tweens share this id, so starting the closing one ends the first, and they
        // can't both write the visibility.
        Tween.Kill(_SphereWipeRenderer.Id);
        return Tween
            .Of(
                _SphereWipeRenderer,
                static wipe => wipe.Properties.GetFloat(ShaderProps.VISIBILITY),
                static (wipe, value) => wipe.SetInstancedProperty(ShaderProps.VISIBILITY, value),
                to,
                seconds
            )
            .Id(_SphereWipeRenderer.Id);
    }

    void SetWipe(float visibility) => _SphereWipeRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    /// <summary>
    /// One number drives both size and visibility, so at 0 the overlays are neither swollen nor
    /// visible.
    /// </summary>
    void SetGlow(float scale)
    {
        for (var i = 0; i < _activeRendererCount; i++)
        {
            _ObjectRenderers[i].SetInstancedProperty(ShaderProps.SCALE, scale);
            _ObjectRenderers[i].SetInstancedProperty(ShaderProps.VISIBILITY, scale);
        }
    }
}
