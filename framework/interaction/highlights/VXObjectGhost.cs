namespace Vorlix.InteractionSystem;

/// <summary>A see-through copy of an object. It fades in whenever it is shown.</summary>
internal sealed class VXObjectGhost : Component
{
    const float FADE_TIME = 0.1f;             // seconds

    MeshRenderer[] _Renderers = [];
    float _visibility;

    public void Init(int renderersCount) => _Renderers = new MeshRenderer[renderersCount];

    public void AddRenderer(MeshRenderer renderer, int index) => _Renderers[index] = renderer;

    public void SetMaterial(Material m)
    {
        foreach (var renderer in _Renderers)
            renderer.Material = m;
    }

    /// <summary>Parts that the object doesn't show now are missing in its ghost too.</summary>
    public void UpdateRendererVisibilityBasedOnSourceMeshes(IReadOnlyList<MeshRenderer> filters)
    {
        for (var i = 0; i < _Renderers.Length; i++)
            _Renderers[i].Enabled = filters[i].Live()?.Object.ActiveSelf == true;
    }

    /// <param name="duration">Seconds.</param>
    /// <param name="delay">Seconds before it begins.</param>
    public Tween Fade(bool fadeIn, float duration, Ease ease = Ease.Linear, float delay = 0)
    {
        Tween.Kill(Id);
        UpdateVisibility(fadeIn ? 0 : 1);
        return Tween.Of(this, static ghost => ghost._visibility, static (ghost, value) => ghost.UpdateVisibility(value), fadeIn ? 1 : 0, duration)
            .Ease(ease).Delay(delay).Unscaled().Id(Id);
    }

    public void UpdateVisibility(float value)
    {
        _visibility = value;
        _Renderers.SetInstancedProperty(ShaderProps.VISIBILITY, value);
    }

    protected override void OnEnable() => Fade(fadeIn: true, FADE_TIME, Ease.OutSine);

    protected override void OnDisable()
    {
        Tween.Kill(Id);
        UpdateVisibility(0);
    }
}
