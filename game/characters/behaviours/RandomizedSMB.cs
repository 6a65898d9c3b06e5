/// <summary>Writes a random index into an integer parameter, for a transition or a <see cref="StateChooserSMB"/> to act on.</summary>
internal sealed class RandomizedSMB : AdvancedSMB
{
    internal required string animationParameter;
    internal Timing evaluationTiming;
    internal int randomAnimCount = 1;

    /// <summary>
    /// If set, the index is 1 to the count by <see cref="chanceOfRandomAnim"/>, and else 0. If not, it is 0 to the count less one.
    /// </summary>
    internal bool randomizeChanceOfRandomAnim = true;

    internal float chanceOfRandomAnim = 0.5f;

    NameHash _animationParameterHash;

    public enum Timing
    {
        StateEnter = 0,
        StateExit = 1,
    }

    public override IEnumerable<string> FindProblems() => CheckParameter(animationParameter, ParameterKind.Int);

    protected override void OnCreate() => _animationParameterHash = animationParameter;

    protected override void OnAdvancedStateEnter(StateInfo state) => Randomize(Timing.StateEnter);

    protected override void OnAdvancedStateExit(StateInfo state) => Randomize(Timing.StateExit);

    void Randomize(Timing timing)
    {
        if (timing != evaluationTiming)
            return;

        var random = RandomSource.Gameplay;
        var index =
            !randomizeChanceOfRandomAnim ? random.Range(0, randomAnimCount)
            : random.Value < chanceOfRandomAnim ? random.Range(1, randomAnimCount + 1)
            : 0;
        Animator.SetInt(_animationParameterHash, index);
    }
}
