/// <summary>The beam of light through which Bud comes out of the television.</summary>
internal sealed class TVWarpTube : Component
{
    internal required Renderer _Renderer;

    readonly VisibilityFade _fade = new();

    public void SetVisibility(float visibility) => _fade.SetVisibility(visibility);

    public void ToggleRenderer(bool on) => _fade.ToggleRenderers(on);

    /// <summary>Fades the tube from its present visibility. At 0 it is no longer drawn.</summary>
    public Tween AnimateVisibility(float target, float duration, Ease ease) => _fade.Animate(target, duration, ease);

    protected override void OnCreate()
    {
        _fade.Renderers.Add(_Renderer);
        SetVisibility(0);
        ToggleRenderer(false);
    }
}
