/// <summary>A wet sponge swells, and the drop that is printed on it turns blue.</summary>
internal sealed class SpongeLook : Component
{
    const float WET_SCALE = 1.3f;
    const float SWELL_TIME = 0.8f; // seconds

    static readonly Color _dry = Color.Hex("#E8D9B0"),
        _wet = Color.Hex("#2F8FE0");

    internal required Sponge _Sponge;
    internal required Renderer[] _Renderers;
    internal required Renderer _DropRenderer;

    float _wetness;

    protected override void OnCreate() => Show(0);

    protected override void OnEnable()
    {
        Hear(_Sponge.OnStateUpdated, OnStateUpdated);
        // Shows the present state at once, without the swelling, since OnDisable may have stopped
        // a tween halfway.
        Show(_Sponge.IsWet ? 1 : 0);
    }

    protected override void OnDisable()
    {
        Tween.Kill(this);
    }

    void OnStateUpdated(int state)
    {
        Tween.Kill(this);
        // Starts from the wetness last shown, so a change in mid-tween does not jump. OutBack
        // overshoots its end, so Show briefly gets values above 1.
        Tween.Value(_wetness, _Sponge.IsWet ? 1 : 0, SWELL_TIME, Show).Ease(Ease.OutBack).Id(this);
    }

    void Show(float wetness)
    {
        _wetness = wetness;
        // Wetness 0 gives 1, 0.5 gives 1.15 and 1 gives 1.3; an overshoot to 1.1 gives 1.33.
        var scale = 1 + (WET_SCALE - 1) * wetness;
        _Renderers.SetInstancedProperty(ShaderProps.SCALE, scale);
        // The print stays on the surface.
        _DropRenderer.Transform.LocalScale = new Vector3(scale);
        _DropRenderer.SetInstancedProperty(ShaderProps.COLOR, Color.Lerp(_dry, _wet, wetness));
    }
}
