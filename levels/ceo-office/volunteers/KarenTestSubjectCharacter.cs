/// <summary>Karen, of Forecasts, who wishes that her figures would freeze. Her chalkboard freezes with her.</summary>
internal sealed class KarenTestSubjectCharacter : TestSubjectCharacter
{
    internal required ItemData _ChalkboardData;
    internal required VXInstanceIDData _IceBlockID;

    /// <summary>Where Karen stands in the ice, in the world.</summary>
    internal required TransformSettings _frozenTransformSettings;

    /// <summary>
    /// Both stay null where the level has no board or ice, as when IceDish builds only the dish
    /// outside the ending.
    /// </summary>
    Chalkboard? _Chalkboard;
    IceBlock? _IceBlock;

    public KarenTestSubjectAnim Anim { get; private set; } = null!;

    public override void SetState(int stateIndex)
    {
        // The base call comes first, because the checks below read the state it has just set.
        base.SetState(stateIndex);
        if (CurrentState == State.Waiting)
            Inventory?.AddItemToInventory(_ChalkboardData, putInPocket: true);

        // This takes the board from wherever Karen had put it and returns it to its place in the
        // ice.
        if (CurrentState == State.Trapped)
            _Chalkboard?.SetState(Chalkboard.State.StuckInIce);

        // Released sets the pose as well, so she steps free from the same spot even if she has
        // been moved.
        if (CurrentState is State.Trapped or State.Released)
            Transform.SetPose(_frozenTransformSettings.Position, _frozenTransformSettings.Rotation);
    }

    protected override void InitAnimReferences() => Anim = (KarenTestSubjectAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Chalkboard = ItemManager.GetComponentOnItem<Chalkboard>(_ChalkboardData);
        _IceBlock = VXInstanceIDManager.GetComponentOnObject<IceBlock>(_IceBlockID);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The block has to be looked up in OnCreate before this, or there is nothing to listen to.
        Hear(_IceBlock?.OnStateUpdated, OnIceBlockStateUpdated);
    }

    void OnIceBlockStateUpdated(int stateIndex)
    {
        // The block reports this once its melted amount reaches 0.9999; its other states leave her
        // as she is.
        if (stateIndex == (int)IceBlock.State.Melted)
            SetState(State.Released);
    }
}

internal sealed class KarenTestSubjectAnim : TalkingCharacterAnim;

internal sealed class KarenTestSubjectAnimEvents : CharacterAnimEventsBase<KarenTestSubjectCharacter>;
