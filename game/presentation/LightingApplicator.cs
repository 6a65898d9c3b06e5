/// <summary>An area's lighting settings: ambient gradient, key light and fog.</summary>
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

/// <summary>Applies an area's lighting settings while the player is there.</summary>
internal sealed class LightingApplicator : Component
{
    internal required LightingConfig _LightingConfig;

    public void ApplyLightingConfig()
    {
        var light = _LightingConfig;
        (SceneLighting.SkyColor, SceneLighting.EquatorColor, SceneLighting.GroundColor) = (light._sky, light._equator, light._ground);
        SceneLighting.AmbientIntensity = light._ambient;
        (SceneLighting.KeyColor, SceneLighting.KeyIntensity) = (light._key, light._keyPower);
        (SceneLighting.FogColor, SceneLighting.FogStart, SceneLighting.FogEnd) = (light._fog, light._fogStart, light._fogEnd);
    }
}
