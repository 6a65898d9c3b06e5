namespace Engine;

/// <summary>
/// Cyclic coordinate descent: from the tip to the base, each bone swings the tip towards the target. Bones near the tip bend most,
/// unless they are given less weight. Suits fingers, and short chains with hinges.
/// </summary>
public sealed class CCDSolver : IterativeChainSolver
{
    protected override void Iterate(Vector3 target)
    {
        for (var bone = TipIndex - 1; bone >= 0; bone--)
            Swing(bone, PositionOf(TipIndex), target);
    }
}
