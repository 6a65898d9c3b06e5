/// <summary>The stall's menu. The stinger is crossed out after it has been sold, while the player isn't looking.</summary>
internal sealed class BeeMerchantMenu : Component
{
    internal required Renderer _CrossOutSprite;
    internal required CharacterData _BeeMerchantData;
    internal required FloorData _BeeHiveFloorData;

    MerchantBeeCharacter? _BeeMerchant;
    Floor _BeeHiveFloor = null!;
    /// <summary>
    /// Starts as true so that the first update, in OnStart, really hides the sprite while the
    /// stinger is unsold. Starting as false, ShowCrossOut would see no change and leave the
    /// renderer as it was.
    /// </summary>
    bool _crossOutSpriteVisible = true;

    protected override void OnCreate()
    {
        _BeeMerchant = CharacterManager.GetCharacter<MerchantBeeCharacter>(_BeeMerchantData);
        _BeeHiveFloor = FloorManager.GetFloor(_BeeHiveFloorData)!;
    }

    protected override void OnEnable() => Hear(_BeeHiveFloor.OnElevatorDeparted, UpdateCrossOut);

    protected override void OnStart() => UpdateCrossOut();

    /// <summary>
    /// Without a merchant the pattern fails, and nothing is crossed out.
    /// </summary>
    void UpdateCrossOut() => ShowCrossOut(_BeeMerchant is { HasStinger: false });

    void ShowCrossOut(bool isVisible)
    {
        if (isVisible == _crossOutSpriteVisible)
            return;

        _crossOutSpriteVisible = isVisible;
        _CrossOutSprite.Enabled = isVisible;
    }
}
