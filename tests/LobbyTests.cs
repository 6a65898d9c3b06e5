public sealed class LobbyTests
{
    [Fact]
    public void A_hand_pushes_the_parcel_off_the_counter_and_it_is_heard()
    {
        using var run = new Run();
        Scenes.Add(new Lobby());
        Scenes.Load(nameof(Lobby));
        for (var i = 0; i < 72; i++)
            run.Tick();

        var parcel = Scenes.FindObject("Parcel")!.Transform;
        var hand = Scenes.FindObject("Hand")!.Transform;
        Assert.Equal(1.1f, parcel.Position.Y, 0.02f);

        var loudest = 0f;
        var heard = new float[Sound.RATE / 72 * 2];
        for (var i = 0; i < 216; i++)
        {
            if (hand.Position.X < 1)
                hand.Position += new Vector3(0.01f, 0, 0);

            run.Tick();
            Sound.Mix(heard);
            loudest = Math.Max(loudest, heard.Max());
        }

        Assert.Equal(0.1f, parcel.Position.Y, 0.02f);
        Assert.True(loudest > 0.01f, $"The landing was not heard: {loudest}");
    }
}
