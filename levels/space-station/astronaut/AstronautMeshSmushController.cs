/// <summary>Presses the astronaut's mesh flat where it touches the window that he floats behind.</summary>
internal sealed class AstronautMeshSmushController : Component
{
    internal required Renderer _Renderer;
    internal required FollowPlayerAstronautBehavior _FollowPlayerBehavior;

    /// <summary>The colour of the flattened patch at each power level of the station.</summary>
    internal required Color[] _smushColors;

    float _currentSmushAmount;

    /// <param name="speed">Of the whole change, per second.</param>
    public void ToggleSmush(bool enabled, bool instantly, float speed = 1)
    {
        Tween.Kill(this);
        var target = enabled ? 1 : 0;
        if (instantly)
            SetSmushAmount(target);
        else
            Tween
                .Of(this, static self => self._currentSmushAmount, static (self, amount) => self.SetSmushAmount(amount), target, speed)
                .SpeedBased()
                .Ease(Ease.Linear)
                .Target(this);
    }

    protected override void OnEnable()
    {
        Hear(_FollowPlayerBehavior.OnAstronautMoveToFloatRegion, OnAstronautMoveToFloatRegion);
        Hear(SpaceStationPowerController.OnPowerLevelUpdated, OnPowerLevelUpdated);
    }

    void SetSmushAmount(float amount)
    {
        _currentSmushAmount = amount;
        _Renderer.SetInstancedProperty(ShaderProps.SMUSH_AMOUNT, amount);
    }

    void OnAstronautMoveToFloatRegion(AstronautFloatRegion region)
    {
        _Renderer.SetInstancedProperty(ShaderProps.PLANE_NORMAL, region.GlassSurfaceLocation.Forward);
        _Renderer.SetInstancedProperty(ShaderProps.POINT_ON_PLANE, region.GlassSurfaceLocation.Position);
    }

    void OnPowerLevelUpdated(int level) => _Renderer.SetInstancedProperty(ShaderProps.SMUSH_COLOR, _smushColors[level]);
}
