using Vorlix;

/// <summary>The round bee who rides in the lift and fills the comb.</summary>
internal sealed class ConstructionBeeCharacter : BeeCharacter<BeeAnim>
{
    public void GetStuckInSmoker(BeeSmoker smoker) => Transform.MakeZeroedChildOf(smoker.BeeAttachPoint);
}
