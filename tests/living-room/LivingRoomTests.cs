/// <summary>Plays the living room's steps with mouse and keys. What comes from other floors is put into the player's reach.</summary>
public sealed class LivingRoomTests
{
    [Fact]
    public void After_a_load_his_portrait_and_his_boat_know_that_the_fisherman_is_there()
    {
        using var walk = new Walkthrough();
        var save = SavedGames.Of("Dozewell").Single(static file => Path.GetFileName(file) == "ParkBoat.json");
        walk.Begin(static () => Levels.Dozewell, File.ReadAllText(save));
        string[] glows = ["portrait_1_glow", "portrait_2_glow", "portrait_3_glow"];
        // The list must match in full, so the second portrait glows and the first and third are
        // inactive.
        Assert.Equal(["portrait_2_glow"], glows.Where(static glow => Visit.FindObject(glow).ActiveInHierarchy));
        // Inactive texts are searched too, so the term ruled out below may not even sit on a
        // hidden object.
        var terms = Scenes.FindAll<LocalisedText>(includeInactive: true).ConvertAll(static text => text.Term);
        // Minnow has been traded by then.
        Assert.Contains("Swamp_ComesForBait", terms);
        Assert.DoesNotContain("Swamp_BackLater", terms);
    }

    [Fact]
    public void The_antenna_brings_three_shows()
    {
        using var walk = Walkthrough.StartIn<Dozewell>();
        walk.MeetOtto();
        PocketAntenna(walk);
        walk.TuneIn();
        walk.KnockRerunLoose();
    }

    [Fact]
    public void Fire_melts_some_of_the_snow_until_more_has_fallen()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Sideboard");
        var drift = Visit.FindObject("snow_drift").Transform;
        walk.Player.LookAt("tree_place");
        DozewellChannels.PepperEaten.Invoke();
        // The drift first has to shrink below 0.6 of its height and then return to exactly full
        // scale within a minute, so a partial recovery fails.
        walk.Visit.Until(() => drift.LocalScale.Y < 0.6f, seconds: 5);
        walk.Visit.Until(() => drift.LocalScale == Vector3.One, seconds: 60);
    }

    [Fact]
    public void Otto_recognises_the_antenna_that_the_player_brings()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set");
        PocketAntenna(walk);
        // The antenna is in the pocket before the player steps onto the rug, so the line about the
        // ears is expected in place of the usual meeting line.
        walk.Player.TeleportTo("LivingRoom_Rug");
        walk.Visit.UntilSaid("Otto_Ears_Line");
        Assert.False(Visit.IsSaid("Otto_Met_Line"));
    }

    [Fact]
    public void The_creature_lets_go_of_a_television_that_is_off()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        walk.KnockRerunLoose();
    }

    [Fact]
    public void Whoever_quits_with_the_creature_just_in_hand_can_have_it_on_the_return()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        // Throwing from the tick breaks KnockRerunLoose off at the very tick in which the creature
        // is first held, which no fixed wait could hit reliably.
        Action quitOnceHeld = static () =>
        {
            if (DeskPlayer.HeldBy() == "Rerun")
                throw new OperationCanceledException();
        };
        walk.Visit.Ticked += quitOnceHeld;
        Assert.Throws<OperationCanceledException>(walk.KnockRerunLoose);
        // The handler has to go before Rerun is taken again below, or that grip would throw as
        // well.
        walk.Visit.Ticked -= quitOnceHeld;
        // The exception cut the step short, so whatever it still held down is let go before the
        // reload.
        walk.Player.Desk.ReleaseAll();

        walk.Visit.Reload("LivingRoom_Set");
        walk.Player.Take("Rerun");
        walk.Picture("Returned");
    }

    [Fact]
    public void The_tree_drops_a_pepper_when_the_globe_is_shaken()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Rug");
        walk.ShakePepper();
    }

    /// <summary>Stands in for the station, where the antenna is found.</summary>
    static void PocketAntenna(Walkthrough walk)
    {
        // Receive comes first, because Pocket names no item and needs something to put away.
        walk.Player.Receive("rabbit_ears");
        walk.Player.Pocket();
    }
}
