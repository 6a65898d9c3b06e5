/// <summary>The creature inside the television. The screen in front of it opens; the creature stays where it is.</summary>
internal sealed class LivingRoomTVZedAveve : ZedAveveBase<ZedAveveAnim>
{
    protected override IEnumerator RevealRoutine()
    {
        yield break;
    }
}
