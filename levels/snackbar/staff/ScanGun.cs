/// <summary>The cashier's scanner. A shot lights its bar and its cone for half a second.</summary>
internal sealed class ScanGun : Component
{
    [SoundName]
    const string SCAN_SOUND = "Storefront_Cashier_Scan";
    const float RISE_TIME = 0.25f; // seconds

    // Beyond 1, so that the light stays full for two thirds of the shot.
    const float PEAK = 3;

    internal required Renderer _LightBar,
        _LightCone;
    internal Color _lightBarColor;

    /// <summary>Whom the light follows: the customers are on their way out.</summary>
    public Transform? Target { get; set; }

    public void FireGun()
    {
        VXAudioManager.PlaySound3DFollowTransform(SCAN_SOUND, Transform, pitch: 1);
        Tween.Value(0, PEAK, RISE_TIME, ShineAtTarget).Ease(Ease.Linear).Loops(2, LoopKind.Yoyo).Target(this);
    }

    public void SetLightValues(float value)
    {
        var brightness = Math.Clamp(value, 0, 1);
        _LightBar.Properties.Set(ShaderProps.EMISSION_COLOR, Color.Lerp(Color.BLACK, _lightBarColor, brightness));
        _LightCone.Properties.Set(ShaderProps.VISIBILITY, brightness);
        _LightCone.Enabled = brightness > 0;
    }

    protected override void OnCreate() => SetLightValues(0);

    void ShineAtTarget(float value)
    {
        if (Target.Live() is { } target)
            Transform.LocalRotation *= Rotations.Look(Transform.PointToLocal(target.Position) with { Y = 0 }, Vector3.UnitY);

        SetLightValues(value);
    }
}
