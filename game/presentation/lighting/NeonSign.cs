/// <summary>A sign that stutters out and comes back when something hits it.</summary>
internal sealed class NeonSign : Component
{
    const float OUT_TIME = 0.5f; // seconds
    const float BACK_TIME = 1; // seconds

    internal required Renderer _Renderer;
    internal required Light _Light;

    /// <summary>
    /// Taken from the light at creation, before a hit can dim it, and used as its brightness at
    /// full visibility.
    /// </summary>
    float _startingLightIntensity;
    Tween _flicker;

    public void SetVisibility(float visibility)
    {
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
        // Only the light's share is clamped: at a starting intensity of 4, visibility 0.25 gives
        // 1, and 1.2 still gives 4.
        _Light.Intensity = Math.Clamp(visibility, 0, 1) * _startingLightIntensity;
    }

    protected override void OnCreate() => _startingLightIntensity = _Light.Intensity;

    protected override void OnContactEnter(in Contact contact)
    {
        // A hit during a flicker is ignored, so it can't jump back to full visibility. OutBounce
        // touches 0 and rebounds several times, which makes the stutter.
        if (!_flicker.IsPlaying)
            _flicker = Tween
                .Value(1, 0, OUT_TIME, SetVisibility)
                .Ease(Ease.OutBounce)
                .Then(Tween.Value(0, 1, BACK_TIME, SetVisibility).Ease(Ease.InOutSine))
                .Target(this);
    }
}
