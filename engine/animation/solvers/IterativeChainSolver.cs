namespace Engine;

/// <summary>Base of the chain solvers that come nearer to the target pass by pass. Each tick starts anew from the animated pose.</summary>
public abstract class IterativeChainSolver : ChainSolver
{
    public int MaxIterations { get; init; } = 6;

    /// <summary>The distance from the target at which the tip has arrived, in metres at the model's own scale.</summary>
    public float Tolerance { get; init; } = 0.0005f;

    protected sealed override void Reach(Vector3 target)
    {
        for (var i = 0; i < MaxIterations && Vector3.Distance(PositionOf(TipIndex), target) > Tolerance; i++)
            Iterate(target);
    }

    /// <summary>One pass over the chain.</summary>
    protected abstract void Iterate(Vector3 target);
}
