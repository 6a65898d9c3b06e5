/// <summary>
/// Lets the fog take its colours from the lighting configuration's gradient, where that has one. The setting outlasts the component.
/// </summary>
internal sealed class GradientFog : Component
{
    internal bool _useGradientFog;

    bool _usingGradientFog;

    public void SetUsingGradientFog(bool on)
    {
        if (on == _usingGradientFog)
            return;

        _usingGradientFog = on;
        Shader.SetKeyword(FogManager.GRADIENT_FOG_KEYWORD, on);
    }

    protected override void OnTick() => SetUsingGradientFog(_useGradientFog);
}
