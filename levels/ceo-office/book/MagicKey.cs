/// <summary>The gem of the key that opens the spell book. It glows as the book answers it.</summary>
internal sealed class MagicKey : Component
{
    internal required Renderer _GemRenderer;

    /// <summary>At full glow.</summary>
    internal Color _gemGlowColor = Color.WHITE;

    Color _defaultGemEmissionColor;

    /// <param name="amount">0 for the gem's own colour, 1 for full glow.</param>
    public void SetGlowAmount(float amount) =>
        _GemRenderer.SetInstancedProperty(
            ShaderProps.EMISSION_COLOR,
            Color.Lerp(_defaultGemEmissionColor, _gemGlowColor, Math.Clamp(amount, 0, 1))
        );

    protected override void OnCreate() => _defaultGemEmissionColor = _GemRenderer.Material.Properties.GetColor(ShaderProps.EMISSION_COLOR);
}
