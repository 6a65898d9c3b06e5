/*
 * Shows one beacon with light, particles and a looping sound at a teleport point. Show moves it
 * there, subscribes to the point's accessibility changes and fades it in; Hide undoes this, at
 * once or with a fade. While it is shown, a routine can shift it to where the head will arrive.
 * Both fades drive a single visibility value under one tween id, so a new fade replaces the
 * running one.
 */
namespace Vorlix.Locomotion;

/// <summary>Marks where the player's head will be at the focused teleport point. Its colour shows the point's accessibility.</summary>
internal sealed class VXTeleportBeacon : VXObjectBase
{
    const string TELEPORT_SOUND_LOOP = "Teleport_Loop_01";

    // Seconds.
    const float FADE_IN_TIME = 0.2f;
    const float FADE_OUT_TIME = 0.1f;

    internal required MeshRenderer _BeaconRenderer;

    /// <summary>The beacon's particles. Sprite frame 0 is for available points, frame 1 for blocked ones.</summary>
    internal required ParticleSystem _Particles;

    Voice? _teleportSoundLoop;
    /// <summary>
    /// The point whose accessibility event is subscribed to, or null once hidden. Change it through
    /// SetPoint only, which keeps the subscription in step.
    /// </summary>
    VXTeleportPoint? _currentPoint;
    Routine? _updatePositionRoutine;
    float _visibility;

    public static VXTeleportBeacon? instance => Run.Get<State>().Instance.Live();

    public void Show(VXTeleportPoint point)
    {
        SetPoint(point);
        Transform.Position = point.Transform.Position;
        // A rug or raised tiles would hide the light's foot.
        _BeaconRenderer.Transform.LocalPosition = (TeleportMarkers.OnGround(point).Y - point.Transform.Position.Y) * Vector3.UnitY;
        Transform.MarkTeleport();
        SetColorForAccessibility(point.GetAccessibility());
        _BeaconRenderer.Enabled = true;

        // Show can follow another Show without a Hide, so the former loop is faded out before its
        // reference is overwritten, and the former routine is stopped below.
        _teleportSoundLoop?.FadeOut(FADE_IN_TIME);
        _teleportSoundLoop = VXAudioManager.PlaySound3DFollowTransform(TELEPORT_SOUND_LOOP, Transform);
        StopRoutine(_updatePositionRoutine);
        if (VXTeleportManager.USE_POSITIONAL_CORRECTION)
            _updatePositionRoutine = StartRoutine(FollowHead(point));

        _Particles.Object.ActiveSelf = true;
        // Starts from zero even if the beacon was still visible at another point.
        SetVisibility(0);
        Fade(1, FADE_IN_TIME, Ease.OutBack);
    }

    public void Hide(bool instantly)
    {
        _teleportSoundLoop?.FadeOut(instantly ? 0 : FADE_IN_TIME);
        _teleportSoundLoop = null;
        StopRoutine(_updatePositionRoutine);
        if (instantly)
        {
            // A fade still running would go on writing the visibility after the renderer is off.
            Tween.Kill(Id);
            DisableRenderer();
        }
        else if (_currentPoint is not null)
        {
            Fade(0, FADE_OUT_TIME, Ease.Unset).OnComplete(DisableRenderer);
        }

        // Cleared last because the fade branch above tests the current point. A second Hide then
        // finds null and starts no new fade.
        SetPoint(null);
    }

    public void SetVisibility(float v)
    {
        _visibility = v;
        _BeaconRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, v);
        // The fade-in's easing overshoots, so the size may briefly exceed 1; only negative sizes
        // are cut off.
        _Particles.SizeMultiplier = Math.Max(0, v);
    }

    public void DisableRenderer()
    {
        _BeaconRenderer.Enabled = false;
        _Particles.Object.ActiveSelf = false;
    }

    /// <summary>Keeps the previous colour if the accessibility has no settings.</summary>
    public void SetColorForAccessibility(VXTeleportPoint.Accessibility accessibility)
    {
        if (VXTeleportManager.instance.GetSettingsForAccessibility(accessibility) is not { } settings)
            return;

        var color = settings.Color;
        _BeaconRenderer.SetInstancedProperty(ShaderProps.COLOR, color);
        var isBlocked = settings.Accessibility == VXTeleportPoint.Accessibility.Blocked;
        _Particles.SpriteIndex = isBlocked ? 1 : 0;
        // Particles are a lighter tint of the settings' colour. Blocked (1, 0, 0) gives (1, 0.3,
        // 0.3) at alpha 0.85; for other points, (0, 0.5, 0.5) gives (0.2, 0.7, 0.7) at alpha 0.3.
        _Particles.StartColor = isBlocked
            ? new Color(color.R, color.G + 0.3f, color.B + 0.3f, 0.85f)
            : new Color(color.R + 0.2f, color.G + 0.2f, color.B + 0.2f, 0.3f);
    }

    protected override void OnRegister()
    {
        // The first beacon keeps the role while it lives; a later one doesn't displace it.
        if (instance is null)
            Run.Get<State>().Instance = this;
    }

    protected override void OnCreate() => DisableRenderer();

    protected override void OnDisable() => Hide(instantly: true);

    Tween Fade(float target, float seconds, Ease ease)
    {
        Tween.Kill(Id);
        return Tween
            .Of(this, static beacon => beacon._visibility, static (beacon, value) => beacon.SetVisibility(value), target, seconds)
            .Ease(ease)
            .Id(Id);
    }

    void SetPoint(VXTeleportPoint? point)
    {
        // Unsubscribes from the old point before the field changes, or its changes would still
        // recolour the beacon.
        _currentPoint?.OnPointAccessibilityChanged.RemoveCallback(SetColorForAccessibility);
        _currentPoint = point;
        point?.OnPointAccessibilityChanged.AddCallback(SetColorForAccessibility);
    }

    /// <summary>Keeps the beacon at the head's arrival position as the player moves in the play area while aiming.</summary>
    IEnumerator FollowHead(VXTeleportPoint point)
    {
        while (!point.IsDestroyed)
        {
            // Read anew each frame, as the head moves. With turning enabled, the head's offset
            // from the rig is added to the point: rig (2, 0, 2), head (2.3, 1.7, 2.1) and point
            // (5, 0, 5) give (5.3, 0, 5.1), the height being the point's own.
            var rig = VXCameraRig.instance;
            var position = point.Transform.Position;
            if (OptionsManager.TurningMode == OptionsManager.VXTurningMode.None)
                point.GetCorrectedRigPosition(out _, out position);
            else
                position += rig.GetCenter().Position - rig.Transform.Position;

            Transform.Position = position with { Y = point.Transform.Position.Y };
            yield return null;
        }
    }

    sealed class State
    {
        public VXTeleportBeacon? Instance { get; set; }
    }
}
