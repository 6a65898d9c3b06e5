/// <summary>The customer with the jigsaw, whose picture is whatever the player was last asked about.</summary>
internal sealed class JigsawCustomer : PossessiveCustomer
{
    internal required ItemData _JigsawItemData;
    internal required ItemData[] _JigsawPiecesData;
    internal readonly Listeners _Listeners = new();

    AttachableItem _JigsawItem = null!;
    JigsawPuzzle _Jigsaw = null!;
    JigsawPiece[] _JigsawPieces = [];

    public static void DetachAttach(AttachableItem item, ItemAttachPoint point) => item.ForceAttach(point);

    /// <summary>
    /// Changes board and loose pieces together, or they would show parts of different pictures. The
    /// index must lie within the materials of both.
    /// </summary>
    public void ApplyMaterialToPuzzle(int index)
    {
        _Jigsaw.ApplyMaterialToPuzzlePieces(index);
        foreach (var piece in _JigsawPieces)
            piece.SetMaterial(index);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The items are looked up by their data, so board and pieces have to be placed before the
        // customer is created.
        _JigsawItem = FindOnItem<AttachableItem>(_JigsawItemData);
        _Jigsaw = FindOnItem<JigsawPuzzle>(_JigsawItemData);
        _JigsawPieces = [.. _JigsawPiecesData.Select(FindOnItem<JigsawPiece>)];
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnPlaceItemOnDesk, OnPlaceItemOnDesk);
        Hear(_Listeners.OnTakeItemFromDesk, OnTakeItemFromDesk);
        Hear(_Listeners.OnPuzzleOneChosen, OnPuzzleOneChosen);
        Hear(_Listeners.OnPuzzleTwoChosen, OnPuzzleTwoChosen);
        Hear(_Listeners.OnPuzzleThreeChosen, OnPuzzleThreeChosen);
    }

    /// <summary>
    /// Throws at creation, naming the item and the component, so that a missing one doesn't show up
    /// later as a null in the middle of the visit.
    /// </summary>
    static T FindOnItem<T>(ItemData data)
        where T : class =>
        ItemManager.GetComponentOnItem<T>(data)
        ?? throw new InvalidOperationException($"There is no item {data.Name} with a {typeof(T).Name}");

    /// <summary>
    /// The board is made active and put on the desk before the challenge starts and opens its
    /// slots.
    /// </summary>
    void OnPlaceItemOnDesk()
    {
        _JigsawItem.Object.ActiveSelf = true;
        MoveJigsawTo(DeskAttachPoint);
        _Jigsaw.StartChallenge();
    }

    void OnTakeItemFromDesk() => MoveJigsawTo(GetBodyAttachPoint(BodyPart.HandLeft));

    /// <summary>
    /// The board is still attached to its last place, hand or desk, so it is detached first. With
    /// no point to go to, it stays where it is.
    /// </summary>
    void MoveJigsawTo(ItemAttachPoint? point)
    {
        if (point is not null)
            _JigsawItem.ForceAttach(point, forceDetachFirst: true);
    }

    /// <summary>
    /// The value isn't read here or in the next two: the event itself means that this picture is to
    /// be shown.
    /// </summary>
    void OnPuzzleOneChosen(bool answer) => ApplyMaterialToPuzzle(0);

    void OnPuzzleTwoChosen(bool answer) => ApplyMaterialToPuzzle(1);

    void OnPuzzleThreeChosen(bool answer) => ApplyMaterialToPuzzle(2);

    internal sealed class Listeners
    {
        public BasicEventData? OnPlaceItemOnDesk,
            OnTakeItemFromDesk;
        public BoolEventData? OnPuzzleOneChosen,
            OnPuzzleTwoChosen,
            OnPuzzleThreeChosen;
    }
}
