/// <summary>The construction bee's lunchbox. Its lid opens only while the bee is soft from smoke, or stuck in the smoker.</summary>
internal sealed class BeeLunchbox : Component
{
    const int CLOSED = 0,
        OPEN = 1;
    const float HARVEST_DELAY = 0.15f; // seconds

    internal required AnchoredInteractiveObject _Lid;

    /// <summary>The attach point inside the lunchbox.</summary>
    internal required ItemAttachPoint _AttachPoint;

    internal required CharacterData _ConstructionBeeData;

    ConstructionBeeCharacter _ConstructionBee = null!;

    // ---- for the scene to call

    public void OnBeeKeeperHarvestStart() => CallLater(UpdateLidSelectability, HARVEST_DELAY);

    public void OnBeeKeeperHarvestComplete() => UpdateLidSelectability();

    public void OnBeeStuckInSmoker() => UpdateLidSelectability();

    public void UpdateLidSelectability()
    {
        var isUnguarded = _ConstructionBee.IsHigh || _ConstructionBee.IsStuckInSmoker;
        _Lid.SetCanBeSelected(isUnguarded);
        if (!isUnguarded)
            _Lid.SettleIntoLockLocation(CLOSED, instantly: false, speedMultiplier: 1);
    }

    protected override void OnCreate() => _ConstructionBee = CharacterManager.GetCharacter<ConstructionBeeCharacter>(_ConstructionBeeData)!;

    protected override void OnEnable()
    {
        Hear(_Lid.OnSelectByInteractor, OnLidGrabbed);
        Hear(_Lid.OnSettle, OnLidSettled);
    }

    void OnLidGrabbed(VXInteractiveObjectBase lid, VXInteractorBase hand) => _AttachPoint.SetAttachedObjectsSelectable(false);

    void OnLidSettled(int settleIndex) => _AttachPoint.SetAttachedObjectsSelectable(settleIndex == OPEN);
}
