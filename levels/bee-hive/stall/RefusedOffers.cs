/// <summary>Reports items that are brought to the merchant's counter and aren't on the menu.</summary>
internal sealed class RefusedOffers : Component
{
    internal required MerchantBeeCharacter _Merchant;

    public VXCallback<Item> OnRefused { get; } = new();

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (!_Merchant.IsPlayerStandingAtMerchantTable || touch.Body is not { } body || !ItemManager.IsItem(body.Object, out var item))
            return;

        // What the merchant has just handed over is no offer.
        if (item.InteractiveObject.HasInteractor() && !_Merchant.Wants(item) && !_Merchant.Sells(item))
            OnRefused.Run(item);
    }
}
