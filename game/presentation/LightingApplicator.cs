/// <summary>The light of a place: how it shines from all sides, and what hangs in its air.</summary>
internal sealed class LightingConfig : DataAsset
{
    internal Color _sky, _equator, _ground;
    internal float _ambient;
    internal Color _key;
    internal float _keyPower;
    internal Color _fog;

    // Metres.
    internal float _fogStart, _fogEnd;
}

/// <summary>Puts a place in its light when the player is there.</summary>
internal sealed class LightingApplicator : Component
{
    internal required LightingConfig _LightingConfig;

    public void ApplyLightingConfig()
    {
        var light = _LightingConfig;
        (Surroundings.Sky, Surroundings.Equator, Surroundings.Ground) = (light._sky, light._equator, light._ground);
        Surroundings.Ambient = light._ambient;
        (Surroundings.Key, Surroundings.KeyPower) = (light._key, light._keyPower);
        (Surroundings.Fog, Surroundings.FogStart, Surroundings.FogEnd) = (light._fog, light._fogStart, light._fogEnd);
    }
}
