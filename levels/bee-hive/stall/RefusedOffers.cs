using Vorlix;

/// <summary>Reports whatever is brought to the merchant's counter and doesn't interest him.</summary>
internal sealed class RefusedOffers : Component
{
    internal required MerchantBeeCharacter _Merchant;

    public VXCallback<Item> OnRefused { get; } = new();

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (!_Merchant.IsPlayerStandingAtMerchantTable || touch.Body is not { } body || !ItemManager.IsItem(body.Object, out var item))
            return;

        // What he has just sold is no offer.
        if (item.InteractiveObject.HasInteractor() && !_Merchant.Wants(item) && !_Merchant.Sells(item))
            OnRefused.Run(item);
    }
}
