/*
 * Drives one visibility value, written to the renderer's instanced shader property, linearly from
 * 0 to 1 over 0.2 seconds.
 */
namespace Vorlix.Locomotion;

/// <summary>Fades a renderer in whenever this component is enabled.</summary>
internal sealed class VXTeleportPointHighlight : Component
{
    const float FADE_TIME = 0.2f;

    internal required Renderer _Renderer;

    float _visibility;

    protected override void OnEnable()
    {
        // The tween is targeted at Transform, so this stops a fade left from an earlier enable.
        Tween.Kill(Transform);
        SetVisibility(0);
        Tween
            .Of(this, static highlight => highlight._visibility, static (highlight, value) => highlight.SetVisibility(value), 1, FADE_TIME)
            .Ease(Ease.Linear)
            .Target(Transform);
    }

    void SetVisibility(float visibility)
    {
        _visibility = visibility;
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }
}
