/// <summary>What can't be taken before its puzzle is solved, and what the metal detector stops.</summary>
public sealed class AnnexItemsTests
{
    [Fact]
    public void What_a_puzzle_guards_cannot_be_taken_at_the_start()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        visit.Wait(1);
        ItemData[] guarded =
        [
            AnnexItems.Sunglasses, AnnexItems.GoldTicket, AnnexItems.Gear, AnnexItems.Pipe, AnnexItems.Cap, AnnexItems.BlueRecord, AnnexItems.PinkRecord,
            NamedAssets.ItemKind("drumstick"), NamedAssets.ItemKind("trophy_key"),
        ];

        Assert.All(guarded, static kind => Assert.False(ItemManager.GetItem(kind)!.InteractiveObject.CanBeSelected(), $"{kind.Name} can be taken"));
    }

    [Fact]
    public void Each_item_of_metal_is_tagged_so_that_the_detector_finds_it()
    {
        using var visit = Visit.To<Annex>("Museum_Hall");
        ItemData[] metal =
        [
            AnnexItems.Spoon, AnnexItems.Crank, AnnexItems.RestroomKey, AnnexItems.Pipe, AnnexItems.Canister, AnnexItems.CabinetKey, AnnexItems.Gear, AnnexItems.Cap,
            AnnexItems.Microphone,
        ];

        Assert.All(metal, static kind => Assert.Equal(SurfaceTag.Type.Metallic, ItemManager.GetItem(kind)!.Object.Get<SurfaceTag>()?._type));
    }

    [Fact]
    public void A_save_in_overtime_lists_that_shifts_five_creatures()
    {
        using var visit = Visit.To<Annex>("Museum_Hall", level: static () => Levels.AnnexOvertime);
        SessionManager.instance!.RequestSave();
        visit.StandAt("Museum_Lobby");
        visit.Wait(1);

        var record = SessionManager.instance.GetSessionData().GetSaveDataByLevel(Levels.AnnexOvertime)!;
        Assert.Equal(5, record.GetAllStateMachineSaveDataOfType(StateMachine.Type.ZedAveve).Count);
    }
}
