// Dozewell in overtime, as one run.
internal sealed partial class Walkthrough
{
    /// <summary>
    /// The order matters at the end: PostSoggy leaves the chip bag in the pocket, and PostMunchie
    /// takes its chip from there. CompleteDozewellWithQuits also splits off the last step by its
    /// position, so a step added at the end becomes the one that runs into the farewell.
    /// </summary>
    Step[] DozewellOvertimeSteps =>
        [
            new(PostYolk, static () => Creatures.Yolk.IsCollected),
            new(PostLeftover, static () => Creatures.Leftover.IsCollected),
            new(PostWatt, static () => Creatures.Watt.IsCollected),
            new(PostSoggy, static () => Creatures.Soggy.IsCollected),
            new(PostMunchie, static () => Creatures.Munchie.IsCollected),
        ];

    internal void CompleteDozewell()
    {
        Begin(Visit.To<Dozewell>(level: static () => Levels.DozewellOvertime));
        SeeNightsDrawings();
        Play(DozewellOvertimeSteps);

        // With the five creatures posted no goal may be left, and that is checked before the
        // return.
        Assert.Null(GoalManager.GetNextGoal());
        ReturnFromOvertime("Dozewell_OvertimeOutro_Moon");
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_DOZEWELL"));
    }

    /// <summary>
    /// Four of the five steps are followed by a save, a restart and a new way into the night, so
    /// what one step leaves for a later one has to survive that. The chip bag in the pocket is such
    /// a thing. The drawings are seen just once, on the first visit.
    /// </summary>
    internal void CompleteDozewellWithQuits()
    {
        StartFrom(
            new("Training", levelCompleted: true, macGuffinTurnedIn: false),
            new("Annex", levelCompleted: true, macGuffinTurnedIn: true),
            new("Dozewell", levelCompleted: true, macGuffinTurnedIn: true)
        );
        HearOutHub();
        EnterDozewellOvertime();
        SeeNightsDrawings();
        foreach (var step in DozewellOvertimeSteps[..^1])
        {
            Play(step);
            SaveAndStartAgain();
            EnterDozewellOvertime();
        }

        Play(DozewellOvertimeSteps[^1]);
        // Whoever quits during the farewell hears it on the return.
        Application.RaiseQuitting();
        StartAgain();
        EnterDozewellOvertime();
        ReturnFromOvertime("Dozewell_OvertimeOutro_Moon");
        Assert.True(VXServiceManager.IsAchievementUnlocked("HVL_DUVUV_DOZEWELL"));
    }

    /// <summary>Hears the intro, and sees the drawings over the television.</summary>
    void SeeNightsDrawings()
    {
        ListenUntil("Dozewell_OvertimeIntro_Drawn");
        Player.Continue();
        // An open amount of 1 is fully open, and the walk to the rug starts only then.
        Visit.Until(() => Cabin.Doors.CurrentOpenAmount == 1, seconds: 15, "the doors have opened after the intro");
        GoTo("LivingRoom_Rug");
        Picture("LivingRoom");
        GoTo("LivingRoom_Set");
        Player.LookAt(LivingRoom.DIAL);
        Picture("Set");
        ExpectHint("Egg");
        EndStep();
    }

    /// <summary>What Otto is given as a boy, the astronaut still has thirty years later: the egg has hatched.</summary>
    void PostYolk()
    {
        // The egg goes through the pocket because LeaveWithOtto takes its item from there.
        // CollectFromAstronaut leaves the creature in the hand, where PostInCabin needs it.
        GoTo("Swamp_Coop");
        GetEgg();
        Player.Pocket();
        LeaveWithOtto("hen_egg", "Otto_Egg_Line");
        ExpectHint("Yolk");
        CollectFromAstronaut(Creatures.Yolk.Name);
        PostInCabin();
    }

    void PostLeftover()
    {
        // One thing leads to the next: the seed grows the carrot, the carrot left with Otto is the
        // old one at the astronaut's, and feeding that to the frog yields the creature to post.
        ShowFrogHisCreature();
        Player.Take("sunflower_seed");
        Player.Pocket();
        GrowCarrot();
        LeaveWithOtto("carrot", "Otto_Carrot_Line");
        ExpectHint("OldCarrot");
        CollectFromAstronaut("old_carrot");
        Player.Pocket();
        GoTo("Swamp_Porch");
        Player.TakeFromPocket("old_carrot");
        FeedFrogOldCarrot();
        PostInCabin();
    }

    /// <summary>The code is written on four signs round the house.</summary>
    void PostWatt()
    {
        GoTo("SpaceStation_Keypad");
        Picture("NewCode");
        ExpectHint("Code");
        // The calls run from left to right, so the array holds the keys in the order of sign
        // indexes 0 to 3. The calls lead away to other places, hence the way back to the keypad
        // afterwards.
        int[] code = [ReadUnderLid(), ReadSatellite(), ReadWindmill(), ReadBall()];
        GoTo("SpaceStation_Keypad");
        EnterReactorRoom(code);
        Picture("Watt");
        Player.Drag("reactor_handle", 0, 900);
        Player.Take(Creatures.Watt.Name);
        EndStep();
        PostInCabin();
    }

    void PostSoggy()
    {
        GoTo("LivingRoom_Dust");
        Picture("Dust");
        Player.Take("smoke_canister");
        Player.Pocket();
        GoTo("Swamp_Porch");
        Player.TakeFromPocket("smoke_canister");
        SmokeBees();
        Player.Pocket();
        Player.Take("chip_bag");
        Player.Pocket();
        GoTo("Swamp_Pier");
        TakeChip();
        ExpectHint("Soggy");
        FindSoggy();
        Player.Pocket();
        // TakeChip has put the bag down by the pier. It goes back into the pocket for PostMunchie.
        Player.Take("chip_bag");
        Player.Pocket();
        EnterCabin();
        Player.TakeFromPocket(Creatures.Soggy.Name);
        PostInCabin();
    }

    /// <summary>The merchant is only generous in the keeper's smoke.</summary>
    void PostMunchie()
    {
        Watch(1);
        ExpectHint("Munchie");
        MeetKeeper();
        FillComb();
        SeeSmoke();
        GoTo("Hive_Stall");
        TakeChip();
        // TakeChip leaves the chip in the left hand, so the default of the right hand doesn't fit
        // here.
        FindMunchie(DesktopAction.LeftHand);
        PostInCabin();
    }

    internal void GrowCarrot()
    {
        GoTo(LAB);
        Player.TakeFromPocket("sunflower_seed");
        Player.PutOn(DozewellItems.Planter.Name);
        Player.BringTo("sprinkler_button");
        Visit.Wait(3.5f);
        Picture("Carrot");
        Player.Take("carrot");
        Player.Pocket();
        EndStep();
    }

    internal void LeaveWithOtto(string item, string line)
    {
        GoTo("LivingRoom_Set");
        Player.TakeFromPocket(item);
        Player.LookAt("Otto");
        Picture("Offered");
        Player.PutOn("Otto_HandRight");
        Visit.UntilSaid(line);
        EndStep();
    }

    void CollectFromAstronaut(string item)
    {
        GoTo(TRACTOR);
        Visit.Wait(1);
        Player.LookAt(item);
        Picture("Kept");
        Player.Take(item);
        EndStep();
    }

    int ReadUnderLid()
    {
        GoTo(LAB);
        Player.Drag("lid_lever", 0, -300);
        Visit.Wait(1);
        return ReadSign(0);
    }

    int ReadSatellite()
    {
        GoTo(TRACTOR);
        Pull(BEAM_HANDLE);
        Visit.Wait(9);
        return ReadSign(1);
    }

    int ReadWindmill()
    {
        GoTo("SpaceStation_Entry");
        Player.Take("hand_mirror");
        Picture("Mirror");
        Player.PutOn("HandMirrorClip");
        Visit.Wait(1);
        Picture("MirrorClipped");
        return ReadSign(2);
    }

    int ReadBall()
    {
        GoTo("SpaceStation_Entry");
        // The sign shines while the hand is there.
        RestHandOn(ENTRY_BALL, seconds: 0.6f);
        return ReadSign(3);
    }

    /// <summary>Looks at a sign, and finds its symbol on the keypad.</summary>
    int ReadSign(int index)
    {
        // The sign is found by its place in the code, and the key by having the same sprite. If
        // the sign shows the sprite of the button at index 7, the result is 7; without a match it
        // is -1.
        var sign = Scenes.FindAll<ReactorRoomHiddenCodeSymbol>().Find(sign => sign._sequenceIndex == index)!;
        Player.LookAt(sign.Transform.Position);
        Picture($"Sign{index + 1}");
        return Array.FindIndex(Visit.Find<ReactorRoomAccessPanel>()._Buttons, key => key.ButtonSprite == sign._Renderer.Sprite);
    }

    /// <summary>Takes a chip out of the bag from the pocket, with the left hand, and puts the bag down.</summary>
    void TakeChip()
    {
        Player.TakeFromPocket("chip_bag");
        Picture("Bag");
        Player.Use();
        Visit.Expect(DeskPlayer.HeldBy(DesktopAction.LeftHand) == "chip");
        // The offset is local to the current teleport point, so the bag lands at the same spot
        // beside the player at the pier and at the stall, and PostSoggy can pick it up again
        // without moving.
        Player.PutOn(VXTeleportManager.GetCurrentPoint()!.Transform.PointToWorld(new Vector3(0.35f, 0, 0.3f)));
    }

    /// <summary>Stays long enough for HELP to talk about this place.</summary>
    void ExpectHint(string name)
    {
        // The hint is read only after the stay, and a missing hint fails the check just as a wrong
        // one does.
        Visit.Wait(GoalBranches.STAY);
        Visit.Expect(GoalExtensions.NextHint == name, $"HELP speaks of {name}");
    }

    /// <summary>
    /// Posts what the hand holds, so callers come with the creature in the hand and not in the
    /// pocket.
    /// </summary>
    void PostInCabin()
    {
        EnterCabin();
        Player.Post();
        Visit.Wait(1);
        Picture("Posted");
        EndStep();
    }
}
