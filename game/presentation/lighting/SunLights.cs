/// <summary>The one far light of planets and other surfaces with the sun feature. It shines along this object's forward.</summary>
internal sealed class SuperSimpleLight : Component
{
    internal Color lightColor = Color.WHITE;
    internal float lightIntensity = 1;

    /// <summary>Call it again after turning the object or changing the light.</summary>
    public void UpdateShaderValues()
    {
        Shader.Globals.Set(ShaderProps.G_SIMPLE_LIGHT_COLOR, lightColor.WithIntensity(lightIntensity));
        Shader.Globals.Set(ShaderProps.G_SIMPLE_LIGHT_DIR, -Transform.Forward);
    }

    protected override void OnCreate() => UpdateShaderValues();
}

/// <summary>Places the sun on a sky dome without a real light. It writes to the dome's material, and so to all that share it.</summary>
internal sealed class NoLightSkybox : Component
{
    public static readonly int LIGHT_DIR_PROP = ShaderProperty.Id("_LightDirection");

    /// <summary>The sun shines along its forward.</summary>
    internal required Transform _LightTransform;

    internal required Renderer _SkyboxRenderer;

    public void UpdateLightDirection() => _SkyboxRenderer.Material.Properties.Set(LIGHT_DIR_PROP, _LightTransform.Forward);

    protected override void OnCreate() => UpdateLightDirection();
}
