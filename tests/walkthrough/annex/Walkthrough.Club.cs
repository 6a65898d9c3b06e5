// The Annex's dance club. The cabin stands at floor 3, or the player is in the club already.
internal sealed partial class Walkthrough
{
    /// <summary>Takes the restroom key at the bar, into the pocket.</summary>
    internal void TakeRestroomKey()
    {
        GoToClub("DanceClub_Bar");
        Player.Take("restroom_key");
        Player.Pocket();
        EndStep();
    }

    /// <summary>Is barred without sunglasses, puts on those from the pocket, and is admitted.</summary>
    internal void GetPastRope()
    {
        GoToClub("DanceClub_Door");
        Player.AimTeleport("DanceClub_Floor");
        Visit.UntilSaid("Bouncer_Barred1_Line");
        Visit.Expect(Here == "DanceClub_Door");
        Picture("Barred");

        Player.TakeFromPocket("sunglasses");
        Player.Use();
        Visit.UntilSaid("Bouncer_Admitted_Line");
        Player.TeleportTo("DanceClub_Floor");
        EndStep();
    }

    /// <summary>
    /// Pulls the canister out of the fog machine, shuts its valve and pockets it. The fog thins out, and the lasers fade.
    /// </summary>
    internal void TakeCanister()
    {
        GoToClub("DanceClub_Fog");
        Player.Grab("smoke_canister");
        Visit.Until(() => Visit.Find<SmokeCanister>("smoke_canister").IsSpraying, seconds: 1, "the canister sprays");
        Visit.Wait(3);
        Picture("Spraying");
        Player.Pocket();
        Player.TeleportTo("DanceClub_Floor");
        EndStep();
    }

    /// <summary>Swings the cap aside, and lays the pipe from the pocket between fountain and funnel. Slush runs into the funnel.</summary>
    internal void FitPipe()
    {
        GoToClub("DanceClub_Bar");
        Player.Drag("pipe_cap", 0, -500);
        Picture("CapAside");
        Player.TakeFromPocket("teal_pipe");
        Player.PutOn("ClubPipeBrackets");
        Visit.Wait(1);
        Picture("PipeLaid");
        Visit.Until(
            () => Visit.Find<WettableProperty>("funnel").WetnessInfo is { amount: 1, lastLiquidType: LiquidData.Type.Slushie },
            seconds: 6,
            "slush runs into the funnel"
        );
        EndStep();
    }

    /// <summary>Ejects the pink record, is kept in, and puts on the blue one from the pocket. The whole club nods off.</summary>
    internal void SwapRecords()
    {
        GoToClub("DanceClub_Deck");
        Player.Click("eject_place");
        Visit.Wait(1);
        Player.Grab("pink_record");
        Player.Pocket();
        Picture("Quiet");

        Player.TeleportTo("DanceClub_Floor");
        Player.AimTeleport("DanceClub_Door");
        Visit.UntilSaid("Bouncer_ShutIn1_Line");
        Visit.Expect(Here == "DanceClub_Floor");

        Player.TeleportTo("DanceClub_Deck");
        Player.TakeFromPocket("blue_record");
        Player.PutOn("DanceClubRecordPlayer");
        Visit.Wait(3);
        Picture("Asleep");
        Player.TeleportTo("DanceClub_Floor");
        Player.TeleportTo("DanceClub_Door");
        EndStep();
    }

    /// <summary>Knocks over the bottle that twitches, and posts who lived in it.</summary>
    internal void FindCorky()
    {
        GoToClub("DanceClub_Bar");
        Picture("Bottles");
        Player.BringTo("bottle_3");
        Visit.Until(() => IsRevealed(Creatures.Corky), seconds: 2, "the bottle has broken");
        Visit.Wait(2);
        PostFromClub(Creatures.Corky);
        EndStep();
    }

    /// <summary>Throws a coaster at the DJ's laptop. What hides there is flicked to the dance floor.</summary>
    internal void FindFader()
    {
        GoToClub("DanceClub_Deck");
        Player.Grab("deck_coasters_place");
        Player.ThrowAt("laptop");
        Visit.Until(() => IsRevealed(Creatures.Fader), seconds: 2, "the coaster has hit the laptop");
        Picture("Leaping");
        Visit.Wait(5);
        Player.TeleportTo("DanceClub_Floor");
        PostFromClub(Creatures.Fader);
        EndStep();
    }

    /// <summary>At night: takes the empty bottle out of its holder, and fills it at the fountain.</summary>
    internal void FillNightBottle()
    {
        GoToClub("DanceClub_Fog");
        Picture("Hood");
        Player.Grab("night_bottle");
        GoToClub("DanceClub_Bar");
        Player.PutOn("bottle_stand_top");
        Visit.Until(() => Visit.Find<NightBottle>().IsFull, seconds: 6, "the bottle is full");
        Picture("Full");
        Player.Grab("night_bottle");
        EndStep();
    }

    /// <summary>At night: puts the warm bottle into the cot's holder, lifts out who has slept there, and posts them.</summary>
    internal void FindJammies()
    {
        GoToClub("DanceClub_Fog");
        Player.PutOn("cot_holder");
        Visit.Wait(2);
        Picture("Awake");
        PostFromClub(Creatures.Jammies);
        EndStep();
    }

    /// <summary>In this level, whatever was found before it was reset.</summary>
    static bool IsRevealed(ZedAveveData creature) =>
        ZedAveveManager.GetZedAveve(creature)?.CurrentStateIndex == (int)ZedAveveBase.State.Revealed;

    /// <summary>Walks to a point of the club by way of the others.</summary>
    void GoToClub(string point)
    {
        string[] way = point switch
        {
            "DanceClub_Door" => [point],
            "DanceClub_Bar" or "DanceClub_Floor" => ["DanceClub_Door", point],
            _ => ["DanceClub_Door", "DanceClub_Floor", point],
        };
        if (Here is "DanceClub_Deck" or "DanceClub_Fog" && Here != point)
            Player.TeleportTo("DanceClub_Floor");

        foreach (var stop in way.Skip(Array.IndexOf(way, Here) + 1))
            Player.TeleportTo(stop);
    }

    /// <summary>Carries a creature to the cabin and posts it.</summary>
    void PostFromClub(ZedAveveData creature)
    {
        Player.Grab(creature.Name);
        Picture("Carried");
        GoToClub("DanceClub_Door");
        Player.TeleportTo("Elevator");
        Player.Post();
        Assert.True(creature.IsCollected);
    }
}
