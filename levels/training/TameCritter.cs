/*
 * Sways a critter about its rest rotation, wider and faster while a hand is near.
 * SetHasNearbyInteractors starts or fades the purr, and OnTick takes a non-null _purr as the sign
 * to blend towards the petted sway.
 */
using Vorlix;

/// <summary>A tame critter that purrs and sways when a hand comes near.</summary>
internal sealed class TameCritter : ProximityInteractiveObject
{
    // Sway amplitudes are in degrees, speeds in radians per second.
    const float IDLE_SWAY = 2.5f, PETTED_SWAY = 7;
    const float IDLE_SPEED = 1.5f, PETTED_SPEED = 5;
    const string PURR = "zedAveve_purr";

    Voice? _purr;
    Quaternion _restRotation;
    float _phase, _pettedBlend;

    protected override bool CheckingForInteractors => IsActive;

    protected override void OnCreate()
    {
        base.OnCreate();
        _restRotation = Transform.LocalRotation;
        Sound.Preload(PURR);
    }

    protected override void OnStart() => StartCheckingForInteractors();

    protected override void OnTick()
    {
        // At 3 per second, a full change of blend takes a third of a second.
        _pettedBlend = Scalars.Towards(_pettedBlend, _purr is null ? 0 : 1, 3 * Time.Delta);
        // Accumulated, because multiplying the total time by a changing speed would make the sway
        // jump.
        _phase += float.Lerp(IDLE_SPEED, PETTED_SPEED, _pettedBlend) * Time.Delta;
        Transform.LocalRotation = _restRotation * Rotations.AxisAngle(Vector3.UnitZ, float.Lerp(IDLE_SWAY, PETTED_SWAY, _pettedBlend) * MathF.Sin(_phase));
    }

    protected override void SetHasNearbyInteractors(bool value)
    {
        // Compares value with whether a purr is held, so a repeated true does not restart it.
        var hasChanged = value != _purr is not null;
        base.SetHasNearbyInteractors(value);
        if (!hasChanged)
            return;

        _purr?.FadeOut();
        _purr = value ? VXAudioManager.PlaySound3DFollowTransform(PURR, Transform) : null;
    }
}
