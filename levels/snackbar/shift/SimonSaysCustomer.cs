/// <summary>The customer with the memory toy. While it stands on the desk and ever after, her glasses can be taken.</summary>
internal sealed class SimonSaysCustomer : CustomerCharacter
{
    internal required ItemData _SimonItemData;
    internal required AttachPointData _DeskAttachPointData;
    internal readonly Listeners _Listeners = new();

    AttachableItem? _SimonItem;
    ItemAttachPoint? _DeskAttachPoint;

    public SimonSaysCustomerAnim Anim { get; private set; } = null!;

    protected override void InitAnimReferences() => Anim = (SimonSaysCustomerAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Looked up once by its data. If no item is found the field stays null, and MoveItemTo
        // then does nothing.
        _SimonItem = ItemManager.GetItem(_SimonItemData)?.AttachableItem;
        _DeskAttachPoint = AttachPointManager.GetAttachPoint(_DeskAttachPointData);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnPlaceItemOnDesk, OnPlaceItemOnDesk);
        Hear(_Listeners.OnTakeItemFromDesk, OnTakeItemFromDesk);
    }

    void OnPlaceItemOnDesk()
    {
        MoveItemTo(_DeskAttachPoint);
        // Until now the glasses can't be taken, so the player can't skip the game. No handler in
        // this class turns this off again, so they stay selectable after the toy is back in her
        // hand.
        GetBodyAttachPoint(BodyPart.Face)?.SetAttachedObjectsSelectable(true);
    }

    void OnTakeItemFromDesk() => MoveItemTo(GetBodyAttachPoint(BodyPart.HandLeft));

    void MoveItemTo(ItemAttachPoint? point)
    {
        // The toy is normally still attached to the hand or the desk when it has to move, so it is
        // detached from there first. A missing attach point leaves it where it is.
        if (point is not null)
            _SimonItem?.ForceAttach(point, forceDetachFirst: true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnPlaceItemOnDesk,
            OnTakeItemFromDesk;
    }
}

internal sealed class SimonSaysCustomerAnim : CustomerAnim;

internal sealed class SimonSaysCustomerAnimEvents : CustomerAnimEvents;
