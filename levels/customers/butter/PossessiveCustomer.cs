/// <summary>A customer who puts one thing on the desk, and keeps another, in the right mitten, away from the player.</summary>
internal abstract class PossessiveCustomer : CustomerCharacter
{
    internal required AttachPointData _DeskAttachPointData;

    /// <summary>The lines of the first tree during which a reach for the guarded thing doesn't break off the acting.</summary>
    internal IReadOnlyCollection<int> _linesToDisableButterGrab = [];

    public ButterCustomerAnim Anim { get; private set; } = null!;

    protected ItemAttachPoint? DeskAttachPoint => AttachPointManager.GetAttachPoint(_DeskAttachPointData);

    public override IEnumerable<string> FindContentProblems() =>
        DeskAttachPoint is null
            ? base.FindContentProblems().Append($"There is no attach point {_DeskAttachPointData.Name}")
            : base.FindContentProblems();

    protected override void InitAnimReferences() => Anim = (ButterCustomerAnim)_Anim;

    protected override void OnEnable()
    {
        base.OnEnable();
        _TextTrees.FirstOrDefault()?.OnLineStart.Subscribe(UpdateButterGrabAbility);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _TextTrees.FirstOrDefault()?.OnLineStart.Unsubscribe(UpdateButterGrabAbility);
    }

    void UpdateButterGrabAbility(int lineIndex) => Anim.SetCanPlayerReachForButter(!_linesToDisableButterGrab.Contains(lineIndex));
}
