/// <summary>What stands on the way of a thing that is taken and carried stays where it is.</summary>
public sealed class BystanderTests
{
    [Theory]
    [InlineData(2.6f)]
    [InlineData(2.7f)]
    [InlineData(2.85f)]
    public void A_hat_that_is_taken_off_a_customer_clears_nothing_off_the_counter(float x)
    {
        using var walk = LateShift.StartAt("LostPet");
        LateShift.PutOnCounter("jelly_jar", x);
        walk.ListenUntil("LostPet_Lost_Hat");
        var jar = Visit.FindObject("jelly_jar").Transform;
        var place = jar.Position;
        walk.Player.Take("bowler");
        walk.Visit.Wait(2);
        walk.Player.LookAt(new Vector3(3.05f, 1.06f, 4.85f));
        Assert.Near(place, jar.Position, 0.01f);
    }
}
