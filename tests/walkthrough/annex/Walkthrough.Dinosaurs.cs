// The museum's dinosaur wing.
internal sealed partial class Walkthrough
{
    const string SKELETON = "Museum_Dinosaur",
        CAVEMAN = "Museum_Caveman",
        CASE = "Museum_Case";

    internal void TakeCrank()
    {
        GoTo(CAVEMAN);
        Player.Take(AnnexItems.Crank.Name);
        EndStep();
    }

    /// <summary>The player carries the match box.</summary>
    internal void LightFire()
    {
        GoTo(CAVEMAN);
        // Whatever is still in the hand goes on the cave dish before the match is grabbed. With an
        // empty hand there is nothing to lay down, so this is skipped.
        if (DeskPlayer.HeldBy() is not null)
            Player.PutOn(AnnexItems.CaveDish.Name);

        Player.Grab("match");
        Player.BringTo("matchbox_striker");
        Picture("MatchLit");
        Player.BringTo("campfire");
        Visit.Expect(Visit.Find<FlamableProperty>("campfire").IsOnFire);
        Player.Click(DesktopAction.Throw);
        EndStep();
    }

    internal void FeedCaveman()
    {
        GoTo(CAVEMAN);
        Player.Push("lunch_button");
        Player.LookAt("eye.R");
        Visit.Wait(1.3f);
        Picture("Eating");
        Visit.Wait(2.3f);
        Picture("Burping");
        // The pattern also fails on a null AttachableItem, so the wait ends only when the bone
        // reports itself detached, or after 5 seconds.
        Visit.Until(
            () => Visit.Find<Item>("drumstick").AttachableItem is { IsAttached: false },
            seconds: 5,
            "the caveman has tossed the bone away"
        );
        Visit.Wait(1.5f);
        EndStep();
    }

    internal void FitRightLeg()
    {
        GoTo(CAVEMAN);
        Player.Take("drumstick");
        FitLeg("SkeletonRightLeg");
        EndStep();
    }

    /// <summary>
    /// The leg must already be in hand. This doesn't end the step, so the caller does, as
    /// FitRightLeg shows.
    /// </summary>
    internal void FitLeg(string hip)
    {
        GoTo(SKELETON);
        Player.PutOn(hip);
        Visit.Wait(0.5f);
    }

    /// <summary>The right hand carries the smoking canister. Ends with the bone in the left one.</summary>
    internal void BeatLasers()
    {
        GoTo(CASE);
        Player.LookAt("case_middle");
        Visit.Wait(2.5f);
        Picture("Smoke");
        Visit.Expect(Scenes.FindAll<SecurityLaser>().TrueForAll(static beam => beam.IsSmoked));
        // TuneDial works with the left hand and releases it each time, which leaves that hand free
        // for the bone.
        foreach (var color in (string[])["blue", "green"])
            TuneDial(color);

        Player.Take("left_bone", DesktopAction.LeftHand);
        EndStep();
    }

    /// <summary>Turns the dial on until its beams have gone: first up, then down.</summary>
    void TuneDial(string color)
    {
        // The first beam stands for the whole array, both in the loop and in the check after it.
        var beams = Visit.Find<SecurityLaserArray>($"{color} beams")._Lasers;
        Player.Hold($"SecurityDial_{color}", DesktopAction.LeftHand);
        // Stops as soon as the beam's trigger is off. If it is off from the start, the dial isn't
        // scrolled at all.
        for (var notch = 0; notch < 120 && beams[0].Trigger.Enabled; notch++)
        {
            // Notches 0 to 39 scroll up 40 times, and 40 to 119 scroll down 80 times, so the
            // search goes back past its start to 40 notches below it.
            Player.Scroll(notch < 40 ? 1 : -1);
            if (notch == 5)
                Picture($"{color}Turning");
        }

        Picture($"{color}Tuned");
        Visit.Expect(!beams[0].Trigger.Enabled, $"the {color} beams are off");
        Player.Release(DesktopAction.LeftHand);
    }

    /// <summary>Ends with the gold ticket in hand.</summary>
    internal void TakeGoldTicket()
    {
        GoTo(SKELETON);
        Player.Push("walk_button");
        Visit.Wait(2.2f);
        Picture("Roaring");
        Visit.Wait(3);
        Player.Take(AnnexItems.EgyptTicket.Name);
        EndStep();
    }

    internal void FindAlto()
    {
        GoTo(SKELETON);
        TurnSky();
        Picture("CloudAtHand");
        Player.Take(Creatures.Alto.Name);
        EndStep();
    }

    /// <summary>Burble comes with the caveman's third burp. That of the step before counts.</summary>
    internal void FindBurble()
    {
        GoTo(CAVEMAN);
        var burble = Visit.Find<CavehoomanZedAveve>();
        // Stops pressing once the state is no longer Hidden. With one burp already counted, the
        // second press brings the third burp, and the last press is left out.
        for (var press = 0; press < 3 && burble.CurrentStateIndex == (int)ZedAveveBase.State.Hidden; press++)
        {
            Player.Push("lunch_button");
            Player.LookAt("eye.R");
            Picture("Burp");
            Visit.Wait(1.5f);
        }

        Player.Take(Creatures.Burble.Name);
        EndStep();
    }

    /// <summary>Brings what flies there from the other side of the sky to the railing.</summary>
    void TurnSky()
    {
        // Waits after each press, about 7 seconds in all, so callers can reach for things at the
        // railing straight away. FindAlto and FindKite both rely on this and end the step
        // themselves.
        for (var press = 0; press < 2; press++)
        {
            Player.Push("sky_button");
            Visit.Wait(3.5f);
        }
    }
}
