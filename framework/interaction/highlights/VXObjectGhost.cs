namespace Vorlix.InteractionSystem;

/// <summary>A translucent copy of an object that fades in when shown.</summary>
internal sealed class VXObjectGhost : Component
{
    const float FADE_TIME = 0.1f; // seconds

    MeshRenderer[] _Renderers = [];
    float _visibility;

    public void Init(int renderersCount) => _Renderers = new MeshRenderer[renderersCount];

    public void AddRenderer(MeshRenderer renderer, int index) => _Renderers[index] = renderer;

    public void SetMaterial(Material m)
    {
        foreach (var renderer in _Renderers)
            renderer.Material = m;
    }

    /// <summary>Hides the ghost's parts whose source meshes are inactive.</summary>
    public void UpdateRendererVisibilityBasedOnSourceMeshes(IReadOnlyList<MeshRenderer> filters)
    {
        for (var i = 0; i < _Renderers.Length; i++)
            _Renderers[i].Enabled = filters[i].Live()?.Object.ActiveSelf == true;
    }

    /// <summary>
    /// Arranges the ghost's parts as those of the object are now. An arrow or a lid may have moved since the ghost was made.
    /// </summary>
    public void CopyPoses(Transform source, IReadOnlyList<MeshRenderer> parts)
    {
        for (var i = 0; i < _Renderers.Length; i++)
        {
            if (parts[i].Live() is not { } part)
                continue;

            var rotation = Quaternion.Conjugate(source.Rotation) * part.Transform.Rotation;
            _Renderers[i].Transform.SetLocalPose(source.PointToLocal(part.Transform.Position), rotation);
        }
    }

    /// <param name="duration">Fade time in seconds.</param>
    /// <param name="delay">Seconds before the fade starts.</param>
    public Tween Fade(bool fadeIn, float duration, Ease ease = Ease.Linear, float delay = 0)
    {
        Tween.Kill(Id);
        UpdateVisibility(fadeIn ? 0 : 1);
        return Tween
            .Of(this, static ghost => ghost._visibility, static (ghost, value) => ghost.UpdateVisibility(value), fadeIn ? 1 : 0, duration)
            .Ease(ease)
            .Delay(delay)
            .Unscaled()
            .Id(Id);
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
