namespace Vorlix.Audio;

/// <summary>An object's own sounds, in place of those of its substances.</summary>
internal sealed class PhysicsSFXData : DataAsset
{
    internal required VXPhysicsSFXManager.SubstanceSoundGroup _substanceSoundGroup;

    public VXPhysicsSFXManager.SubstanceSoundGroup SubstanceSoundGroup => _substanceSoundGroup;
}

/// <summary>The rumble of a dragged object, from rest to full speed. All values are 0 to 1.</summary>
internal sealed class VXHapticProfile : DataAsset
{
    internal float _minStrength,
        _maxStrength = 1;
    internal float _minFrequency,
        _maxFrequency = 1;

    public float MinStrength => _minStrength;
    public float MaxStrength => _maxStrength;
    public float MinFrequency => _minFrequency;
    public float MaxFrequency => _maxFrequency;
}
