namespace Engine;

/// <summary>
/// Cyclic coordinate descent: from the tip to the base, each bone swings the tip towards the target. Bones near the tip bend most,
/// unless they are given less weight. Suits fingers, and short chains with hinges.
/// </summary>
public sealed class CCDSolver : ChainSolver
{
    public int MaxIterations { get; init; } = 6;

    /// <summary>The distance from the target at which the tip has arrived, in metres at the model's own scale.</summary>
    public float Tolerance { get; init; } = 0.0005f;

    protected override void Reach(Vector3 target)
    {
        for (var i = 0; i < MaxIterations && Vector3.Distance(PositionOf(TipIndex), target) > Tolerance; i++)
        {
            for (var bone = TipIndex - 1; bone >= 0; bone--)
                Swing(bone, PositionOf(TipIndex), target);
        }
    }
}
