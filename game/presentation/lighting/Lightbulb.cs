/// <summary>A bulb with a glowing glass and a point light. Whether it is on is its saved state.</summary>
internal sealed class Lightbulb : StateMachine
{
    const float MAX_OFF_BRIGHTNESS = 0.1f;

    internal required Renderer _BulbRenderer;
    internal required Light _PointLight;
    internal Color _standardOnColor = Color.WHITE;
    internal float _standardIntensity = 0.21f;
    internal float _standardRange = 3.1f; // metres

    public enum State
    {
        LightOff = 0,
        LightOn = 1,
    }

    public void ToggleLightStandard(bool on) => SetLightColor(on ? _standardOnColor : Color.CLEAR, _standardRange, _standardIntensity);

    /// <param name="hdrColor">The glass's emission. The light gets its hue and saturation, and is off for a dim colour.</param>
    /// <param name="range">Metres. Ignored unless above 0.</param>
    /// <param name="intensity">Ignored unless above 0.</param>
    public void SetLightColor(Color hdrColor, float range, float intensity)
    {
        _BulbRenderer.SetInstancedProperty(ShaderProps.EMISSION_COLOR, hdrColor);
        var rgb = hdrColor.ToVector().AsVector3();
        var brightness = rgb.MaxComponent();
        _PointLight.Color = Color.FromVector(new Vector4(rgb / Math.Max(1, brightness), 1));
        _PointLight.Enabled = brightness > MAX_OFF_BRIGHTNESS;
        SetState((int)(_PointLight.Enabled ? State.LightOn : State.LightOff));
        if (intensity > 0)
            _PointLight.Intensity = intensity;

        if (range > 0)
            _PointLight.Range = range;
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ShowState(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        ShowState(stateIndex);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    void ShowState(int stateIndex)
    {
        if (stateIndex is (int)State.LightOn or (int)State.LightOff)
            ToggleLightStandard(stateIndex == (int)State.LightOn);
    }
}
