/// <summary>
/// The scroll with the table's recipes. While nobody has pulled it out, they aren't drawn, and a stand-in shows the edge of the sheet.
/// </summary>
internal sealed class SummoningScroll : Component
{
    internal required VXInteractiveObjectBase _PullOutPiece;
    internal required Renderer[] _ScrollSprites;
    internal required SceneObject[] _StenciledObjects;
    internal required Renderer _PullOutStandInRenderer;
    internal readonly Listeners _Listeners = new();

    public void OnBaseSelected() => _PullOutPiece.SetCanBeSelected(true);

    public void OnBaseDeselected() => _PullOutPiece.SetCanBeSelected(false);

    /// <summary>
    /// Begins rolled up, so the recipes stay hidden until the first grab.
    /// </summary>
    protected override void OnCreate() => Show(isPulledOut: false);

    protected override void OnEnable()
    {
        // The grab shows the recipes at once, before the sheet has moved.
        Hear(_PullOutPiece.OnSelectByInteractor, OnPullOutPieceSelected);
        Hear(_Listeners.OnPullOutPieceSettle, OnPullOutPieceSettled);
    }

    void OnPullOutPieceSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Show(isPulledOut: true);

    /// <summary>
    /// Ignores the location, and so relies on a channel that carries nothing but the rolled-up
    /// stop. Connected directly to the slider, it would hide the recipes as soon as they were
    /// pulled out.
    /// </summary>
    void OnPullOutPieceSettled(int location) => Show(isPulledOut: false);

    void Show(bool isPulledOut)
    {
        foreach (var sprite in _ScrollSprites)
            sprite.Enabled = isPulledOut;

        foreach (var obj in _StenciledObjects)
            obj.ActiveSelf = isPulledOut;

        // The reverse of the sheet, so that either the sheet or its edge is seen.
        _PullOutStandInRenderer.Enabled = !isPulledOut;
    }

    internal sealed class Listeners
    {
        public IntEventData? OnPullOutPieceSettle;
    }
}
