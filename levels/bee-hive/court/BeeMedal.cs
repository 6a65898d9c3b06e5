/// <summary>The queen's medal, which opens the station's airlock.</summary>
internal sealed class BeeMedal : Component
{
    /// <summary>The airlock reports how far its lever has moved. This medal is brass and doesn't glow.</summary>
    public void SetGlowAmount(float amount) => _ = amount;
}
