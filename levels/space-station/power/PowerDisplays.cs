/// <summary>Fills a sign with the station's power level.</summary>
internal sealed class SpaceStationPowerLevelScreen : Component
{
    internal required Renderer _ScreenRenderer;

    protected override void OnEnable() => Hear(SpaceStationPowerController.OnPowerLevelUpdated, SetPower);

    void SetPower(int level) => _ScreenRenderer.SetInstancedProperty(ShaderProps.POWER, (float)level);
}

/// <summary>Tells on a device how much power it needs.</summary>
internal sealed class SpaceStationPowerReceiverReadout : Component
{
    internal required SpaceStationPowerReceiver _PowerReceiver;

    /// <summary>One for each level.</summary>
    internal required SpriteRenderer[] _Sprites;

    internal required Color _inactiveColor,
        _activeColor;

    protected override void OnCreate()
    {
        for (var i = 0; i < _Sprites.Length; i++)
            _Sprites[i].Color = i <= (int)_PowerReceiver.MinPowerLevelRequired ? _activeColor : _inactiveColor;
    }
}

/// <summary>Gives wall lights the colour of the power level.</summary>
internal sealed class SpaceStationWallLightController : Component
{
    internal required Renderer?[] _Renderers;

    /// <summary>The last one serves all higher levels.</summary>
    internal required Color[] _colors;

    protected override void OnEnable() => Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnPowerLevelUpdated);

    void OnPowerLevelUpdated(int level) =>
        _Renderers.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _colors[Math.Clamp(level, 0, _colors.Length - 1)]);
}
