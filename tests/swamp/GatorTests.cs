/// <summary>The gator and his shoe. Tide, boat and medal come from other floors, and are given by the test.</summary>
public sealed class GatorTests : IDisposable
{
    Walkthrough _walk = null!;

    Visit Visit => _walk.Visit;

    GatorCharacter Gator => Visit.Find<GatorCharacter>();

    AttachableItem Shoe => ItemManager.GetItem(DozewellItems.Shoe)!.AttachableItem!;

    AttachPointData? ShoePlace => (Shoe.AttachPoint as ItemAttachPoint)?.Data;

    public void Dispose() => _walk?.Dispose();

    [Fact]
    public void A_boat_parts_him_from_his_shoe_and_the_shoe_from_his_creature()
    {
        Start("Swamp_Landing");
        _walk.SeeShoeSnatched();
        Visit.Until(() => Gator.CurrentState == GatorCharacter.State.Lounging, seconds: 5);
        Assert.Equal(DozewellItems.CoffeeTable, ShoePlace);

        ParkBoat();
        DozewellChannels.MoonFar.Invoke();
        _walk.TakeShoe();
        Assert.Equal(GatorCharacter.State.Disabled, Gator.CurrentState);

        DozewellChannels.MoonNear.Invoke();
        Gator.OnPlayerTakeMedalFromQueen();
        _walk.FindLoafer();
        Assert.False(Shoe.Object.ActiveSelf && Shoe.AttachPoint is null);
    }

    [Fact]
    public void The_first_hen_lays_a_battery()
    {
        Start("Swamp_Landing");
        _walk.SlapHen();
    }

    void Start(string place, Func<LevelData>? level = null) => _walk = Walkthrough.StartIn<Dozewell>(place, level: level);

    void ParkBoat() => Visit.Find<FishingBoat>().LoadIntoState(2);
}
