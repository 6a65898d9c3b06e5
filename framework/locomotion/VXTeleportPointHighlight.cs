namespace Vorlix.Locomotion;

/// <summary>Lets something fade in whenever it is switched on.</summary>
internal sealed class VXTeleportPointHighlight : Component
{
    const float SECONDS = 0.2f;

    internal required Renderer _Renderer;

    float _visibility;

    protected override void OnEnable()
    {
        Tween.Kill(Transform);
        Show(0);
        Tween.Of(this, static mark => mark._visibility, static (mark, value) => mark.Show(value), 1, SECONDS).Ease(Ease.Linear).On(Transform);
    }

    void Show(float visibility)
    {
        _visibility = visibility;
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }
}
