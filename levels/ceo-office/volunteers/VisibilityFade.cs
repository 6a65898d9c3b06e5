/// <summary>Fades renderers whose material has a visibility.</summary>
internal sealed class VisibilityFade
{
    float _visibility;

    public List<Renderer> Renderers { get; } = [];

    public void SetVisibility(float visibility)
    {
        _visibility = visibility;
        foreach (var renderer in Renderers)
            renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void ToggleRenderers(bool on)
    {
        foreach (var renderer in Renderers)
            renderer.Enabled = on;
    }

    /// <summary>Fades from the present visibility. At 0 the renderers are switched off.</summary>
    /// <param name="onShown">Called once the renderers have faded in.</param>
    public Tween Animate(float target, float duration, Ease ease, Action? onShown = null)
    {
        const float MIN_VISIBILITY = 0.0001f;
        Tween.Kill(this);
        var isFadingOut = target < MIN_VISIBILITY;
        if (!isFadingOut)
        {
            SetVisibility(_visibility);
            ToggleRenderers(true);
        }

        return Tween
            .Value(_visibility, target, duration, SetVisibility)
            .Ease(ease)
            .Target(this)
            .OnComplete(() =>
            {
                if (isFadingOut)
                    ToggleRenderers(false);
                else
                    onShown?.Invoke();
            });
    }
}
