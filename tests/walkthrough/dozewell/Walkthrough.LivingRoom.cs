// Dozewell's living room. The cabin stands at floor 1.
internal sealed partial class Walkthrough
{
    const float PIXELS_PER_CHANNEL = 112;

    /// <summary>Hears the intro, meets the boy, tries the dial, and gets snow.</summary>
    internal void MeetOtto()
    {
        ListenUntil("Dozewell_Intro_Watch");
        Player.Continue();
        Visit.Until(() => Cabin.Doors.CurrentOpenAmount == 1, seconds: 15, "the doors have opened after the intro");
        Player.TeleportTo("LivingRoom_Rug");
        Visit.UntilSaid("Otto_Met_Line");
        Picture("Otto");
        GoTo("LivingRoom_Set");
        TurnDial(1);
        Visit.UntilSaid("Otto_Snow_Line");
        Picture("Snow");
        TurnDial(0);
        EndStep();
    }

    /// <summary>Puts the antenna from the pocket on the television, and watches the three shows. The boy has a career for each.</summary>
    internal void TuneIn()
    {
        GoTo("LivingRoom_Set");
        Player.TakeFromPocket("rabbit_ears");
        Player.PutOn("TelevisionAntenna");
        Visit.Until(() => Visit.Find<LivingRoomTV>().HasAntennae, seconds: 2, "the television has its antenna");
        foreach (var (channel, plan) in ((string[])["Bees", "Fish", "Space"]).Index())
        {
            TurnDial(channel + 1);
            Visit.UntilSaid($"Otto_{plan}_Line");
            Visit.Expect(Visit.Find<LivingRoomTV>().CurrentStateIndex == channel + 1);
            Picture(plan);
        }

        Visit.Expect(Visit.Find<LivingRoomTVZedAveve>().CurrentStateIndex == (int)ZedAveveBase.State.Hidden);
        EndStep();
    }

    /// <summary>
    /// Slaps the set while it is on, and something holds tight. Turns it off, slaps it again, and takes the creature that falls out.
    /// </summary>
    internal void KnockRerunLoose()
    {
        GoTo("LivingRoom_Set");
        TurnDial(2);
        SlapSet("top_place");
        Visit.Expect(Visit.Find<LivingRoomTVZedAveve>().CurrentStateIndex == (int)ZedAveveBase.State.Hidden);

        TurnDial(0);
        SlapSet("screen");
        Visit.Wait(1.5f);
        Picture("ScreenOpen");
        Player.Take("Rerun");
        EndStep();
    }

    /// <summary>Takes the snow globe and shakes it until the tree drops a pepper, then pockets that.</summary>
    internal void ShakePepper()
    {
        GoTo("LivingRoom_Sideboard");
        Player.Take("snow_globe");
        Player.Use();
        Picture("Shaken");
        Player.PutOn("globe_place");
        Player.Take("pepper 1");
        Player.Pocket();
        EndStep();
    }

    /// <summary>Sets the television to a channel: 1 for the keeper, 2 for the fisherman, 3 for the astronaut.</summary>
    void Watch(int channel)
    {
        GoTo("LivingRoom_Set");
        TurnDial(channel);
    }

    /// <summary>Turns the knob with the mouse, a channel at a time.</summary>
    void TurnDial(int channel)
    {
        var dial = Visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL);
        for (var tries = 0; tries < 4 && dial.GetNearestSettleLocation() != channel; tries++)
            Player.Drag(LivingRoom.DIAL, PIXELS_PER_CHANNEL * (channel - dial.GetNearestSettleLocation()), 0);

        Assert.Equal(channel, dial.GetNearestSettleLocation());
        Visit.Wait(0.5f);
    }

    void SlapSet(string part)
    {
        Player.Click(part);
        Visit.Wait(0.7f);
        Picture("Slapped");
    }
}
