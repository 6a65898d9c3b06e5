using Vorlix;

/// <summary>The beam of light through which Bud comes out of the television.</summary>
internal sealed class TVWarpTube : Component
{
    const float MIN_VISIBILITY = 0.0001f;

    internal required Renderer _Renderer;

    float _currentVisibility;

    public void SetVisibility(float visibility)
    {
        _currentVisibility = visibility;
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void ToggleRenderer(bool on) => _Renderer.Enabled = on;

    /// <summary>Fades the tube from its present visibility. At 0 it is no longer drawn.</summary>
    public Tween AnimateVisibility(float target, float duration, Ease ease)
    {
        Tween.Kill(this);
        var isFadingOut = target < MIN_VISIBILITY;
        if (!isFadingOut)
        {
            SetVisibility(_currentVisibility);
            ToggleRenderer(true);
        }

        var fade = Tween.Value(_currentVisibility, target, duration, SetVisibility).Ease(ease).Target(this);
        return isFadingOut ? fade.OnComplete(() => ToggleRenderer(false)) : fade;
    }

    protected override void OnCreate()
    {
        SetVisibility(0);
        ToggleRenderer(false);
    }
}
