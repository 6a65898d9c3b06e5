/// <summary>The last four customers, served by a careful, a sloppy, an idle and an impatient player.</summary>
public sealed class CustomerTests
{
    /// <summary>
    /// Each helper relies on the state that the one before it leaves, so the order is that of the
    /// customers in the shift. The spectacles, for one, are pocketed long before they are needed
    /// for the disguise.
    /// </summary>
    [Fact]
    public void The_whole_shift_is_played_at_a_desk()
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Till");
        walk.TakeOath();
        walk.EatLunch();
        walk.PlayMemoryGame();
        walk.PocketSpectacles();
        walk.PostBobbin();
        walk.RepairToaster();
        walk.BreakFingerTrap();
        walk.DisguiseArsonist();
        walk.SolveJigsaw();
        // The whole picture and the loose piece have separate renderers, so both are checked for
        // the same texture.
        Assert.Equal("customers/duck", PictureOn("jigsaw_picture"));
        Assert.Equal("customers/duck", PictureOn("piece_2_picture"));
        walk.HandOverEvidence();
        walk.ListenUntil("Shift_Hired_Reception");

        Assert.Equal(6, walk.Visit.PlayedSounds.Count(static sound => sound == "Storefront_Cashier_Scan"));
        Assert.True(GoalManager.GetState(TrainingGoals.Passed));
    }

    /// <summary>
    /// The error is added to the aim as right and down. The rows cover both diagonals and a larger
    /// miss straight to the side.
    /// </summary>
    [Theory]
    [InlineData(1.4f, 1.4f)]
    [InlineData(-1.4f, -1.4f)]
    [InlineData(2, 0)]
    [InlineData(-1.4f, 1.4f)]
    public void The_last_customers_can_be_served_with_a_sloppy_aim(float right, float down)
    {
        using var walk = LateShift.StartAt("Arsonist", "butter", "bowler", "spectacles");
        walk.Player.AimError = new Vector2(right, down);
        // The glasses wait in the pocket while the trap is dealt with, so taking them out again is
        // done with the poor aim too.
        walk.Player.Grab("spectacles");
        walk.Player.Pocket();
        walk.BreakFingerTrap();
        walk.DisguiseArsonist();
        walk.SolveJigsaw();
        walk.HandOverEvidence();
    }

    /// <summary>
    /// The first number is how long the player steps to the left, the second how far above or below
    /// the middle of the face the click goes. No row does both.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(0, -0.1f)]
    [InlineData(0, -0.2f)]
    [InlineData(0.3f, 0)]
    public void A_click_anywhere_on_a_face_puts_the_glasses_on_it_and_the_line_of_keys_says_so(float secondsAside, float height)
    {
        using var walk = LateShift.StartAt("Arsonist", "butter", "bowler", "spectacles");
        walk.BreakFingerTrap();
        walk.ListenUntil("Arsonist_Disguise_Party");
        walk.Player.Grab("bowler");
        walk.Player.PutOn("Arsonist_Head");
        walk.Player.Grab("spectacles");
        walk.Player.Step(DesktopAction.Left, secondsAside);
        walk.Player.LookAt(Visit.FindObject("Arsonist_Face").Transform.Position + height * Vector3.UnitY);
        // The hint is checked before the click, since the line of keys has to promise what the
        // click then does.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_PutIn"));

        walk.Player.Put();
        walk.ListenUntil("Arsonist_Lighter_Have");
    }

    [Theory]
    [InlineData("LostPet", "Bobbin", "LostPet_Lost_Bobbin", "LostPet_Found_There")]
    [InlineData("Arsonist", "butter", "Arsonist_Trap_Warehouse", "Arsonist_Disguise_Party")]
    [InlineData("Cop", "lighter", "Cop_Evidence_Tape", "Cop_Goodbye_Closed")]
    public void Help_counts_before_it_is_asked_for_and_the_line_that_waited_goes_by_itself(
        string customer,
        string item,
        string waiting,
        string thanks
    )
    {
        // The pet is already in the level, so only the other two customers need their item laid
        // out.
        using var walk = LateShift.StartAt(customer, customer == "LostPet" ? [] : [item]);
        // The policeman asks about the photo first. Without an answer he never gets to the
        // evidence.
        if (customer == "Cop")
        {
            walk.ListenUntil("Cop_Photo_Seen");
            walk.Player.Answer(yes: false);
        }

        // From here on, nobody continues the talk. The line that waits has to give way because of
        // the help alone.
        walk.ListenUntil(waiting);
        walk.Player.Grab(item);
        // For the lost pet, picking it up is all the help there is. Butter has to be rubbed in,
        // and the lighter has to be put into the hand.
        if (customer == "Arsonist")
            walk.RubTrap();
        else if (customer == "Cop")
            walk.Player.PutOn("Cop_HandLeft");

        walk.Visit.UntilSaid(thanks, seconds: 12);
    }

    [Fact]
    public void An_idle_player_completes_no_challenge_but_the_toaster()
    {
        using var walk = LateShift.StartAt("Butter");
        var visit = walk.Visit;
        walk.ListenUntil("Butter_Toaster_Orange");
        var toaster = visit.Find<BombToaster>();
        // The clock stands until the customer has spoken.
        Assert.InRange(TimeSpan.ParseExact(toaster._TimerText.Content, @"mm\:ss\:fff", null).TotalSeconds, 19.8, 20);
        // After 17 of the 20 seconds the toaster may not be done yet. The remaining 3 fit into the
        // 8 allowed below, so the clock runs out and the customer moves on without any help.
        visit.Wait(17);
        Assert.False(toaster.IsChallengeComplete);
        walk.ListenUntil("Butter_Goodbye_Morning", seconds: 8);
        Assert.Equal("00:00:000", toaster._TimerText.Content);

        // The other three side by side, since none of them would make way.
        walk.ListenUntil("Arsonist_Trap_Stuck");
        // Raises the cues that would otherwise come one after another, so that a single wait of 30
        // seconds tests all three customers.
        foreach (var cue in (string[])["Arsonist_DisguiseStarted", "Jigsaw_Called", "Cop_Called"])
            Channel($"Shift_{cue}").Invoke();

        walk.ListenUntil("Jigsaw_Puzzle_Sunset");
        walk.Player.Answer(yes: true);
        walk.ListenUntil("Cop_Evidence_Hand");
        visit.Wait(30);

        // Each customer must still be saying the line that sets the task. The amounts below show
        // in addition that butter and trap did not change by themselves.
        Assert.All((string[])["Arsonist_Trap_Stuck", "Jigsaw_Puzzle_Butter", "Cop_Evidence_Hand"], static task =>
            Assert.True(Visit.IsSaid(task), task)
        );
        Assert.Equal(0, visit.Find<FingerTrap>()._Wettable.WetnessInfo.amount);
        Assert.Equal(0, visit.Find<MeltableButter>()._Cookable.CookedAmount);
    }

    [Theory]
    [InlineData("Cop", "photo", "Cop_Photo_Singed", "Cop_Photo_Seen")]
    [InlineData("Jigsaw", "jigsaw_picture", "Jigsaw_Puzzle_Early", "Jigsaw_Puzzle_Sunset")]
    public void Whoever_holds_the_lighter_to_what_a_customer_asks_about_is_told_off_and_asked_again(
        string customer,
        string thing,
        string answer,
        string question
    )
    {
        using var walk = LateShift.StartAt(customer, "lighter");
        walk.ListenUntil(question);
        walk.Player.Grab("lighter");
        // One second with the flame at the thing is enough for a reproach in place of an answer.
        walk.Player.BringTo(thing, seconds: 1);
        walk.Visit.UntilSaid(answer);
        walk.Player.Continue();
        // The question has to come back after the reproach. If it were lost, the customer could no
        // longer be answered.
        walk.ListenUntil(question);
        walk.Player.Answer(yes: true);
        walk.Visit.Until(() => !Visit.IsSaid(question), seconds: 4, "the question is answered");
    }

    [Fact]
    public void The_first_customer_is_only_offered_talk_when_she_has_an_answer_and_is_glad_once_her_toy_is_solved()
    {
        using var walk = LateShift.StartAt("Memory");
        var (visit, player) = (walk.Visit, walk.Player);
        var customer = visit.Find<SimonSaysCustomer>().Object;
        // Not every part of the face has this expression. A negative index means that the part
        // lacks it, so the first part with an index of 0 or more is taken.
        var face = customer.GetAllInChildren<SkinnedRenderer>().First(static part => part.FindBlendShape("glad") >= 0);
        visit.UntilSaid("Memory_Toy_Blinks", seconds: 15);
        // While she is still explaining her toy there is nothing to reply, so no talk is offered.
        // Once it is the player's turn to copy, a click gets an answer.
        Assert.False(IsTalkOffered());
        walk.ListenUntil("Memory_Toy_Copy");
        Assert.True(IsTalkOffered());
        player.Click();
        visit.UntilSaid("Customer_Distance");

        walk.RepeatMemoryToy();
        visit.UntilSaid("Memory_Glasses_Wanted", seconds: 10);
        Assert.False(IsTalkOffered());
        walk.ListenUntil("Memory_Glasses_Take");
        player.Take("spectacles");
        visit.Wait(2);
        // Allows for an expression that is still moving: anything from 70 up counts as glad.
        Assert.InRange(face.GetBlendShape("glad"), 70, 100);
        walk.Picture("Glad");

        bool IsTalkOffered()
        {
            // Aims 0.2 below the eyes, worked out anew each time because she may have moved since
            // the last look.
            var chin = customer.Part("eyes").Transform.Position - 0.2f * Vector3.UnitY;
            player.LookAt(chin);
            return player.Desk.Hints.Contains("Desk_Talk");
        }
    }

    [Fact]
    public void The_face_that_goes_with_a_line_stays_until_the_next_one()
    {
        using var walk = LateShift.StartAt("LostPet");
        var customer = walk.Visit.Find<LostPetCustomer>();
        var face = customer.Object.GetAllInChildren<SkinnedRenderer>().First(static part => part.FindBlendShape("glad") >= 0);
        walk.ListenUntil("LostPet_Lost_Hat");
        walk.Player.Take("bowler");
        walk.Visit.UntilSaid("LostPet_Found_There", seconds: 10);
        // The gesture is long over.
        walk.Visit.Wait(6);
        // Six seconds after the line, the expression must be nearly full. The next line then has
        // one second to bring it down to 45 or less.
        Assert.InRange(face.GetBlendShape("glad"), 90, 100);
        walk.Player.Pocket();
        walk.Visit.UntilSaid("LostPet_Found_Pocketed");
        walk.Visit.Wait(1);
        Assert.InRange(face.GetBlendShape("glad"), 0, 45);
    }

    [Fact]
    public void The_butter_is_withheld_and_the_toaster_answers_each_control_once_it_ticks()
    {
        using var walk = LateShift.StartAt("Butter");
        var player = walk.Player;
        walk.ListenUntil("Butter_Toaster_Ticks");
        var (butter, controls) = (Visit.FindObject("butter").Transform, walk.Visit.Find<BombToaster>()._InteractiveObjectsToEnableAtStart);
        // Until the toaster ticks, none of its controls may react to a hand.
        Assert.All(controls, static control => Assert.False(control.CanBeSelected()));

        // Remembers where the butter is offered. When the player reaches for it, it must be pulled
        // back by more than 0.3, and the hand must stay empty.
        var shown = butter.Position;
        player.Hold("butter");
        Assert.True(Vector3.Distance(shown, butter.Position) > 0.3f, "The butter is still in reach");
        player.Release();
        Assert.Null(DeskPlayer.HeldBy());

        walk.ListenUntil("Butter_Toaster_Orange");
        player.Hold(Walkthrough.ToasterKnob("crank_handle"));
        var bubbles = walk.Visit.Find<BombToasterBubbleEmitter>()._Particles;
        player.CircleMouse(turns: 1);
        Assert.NotEqual(0, bubbles.Count);
        // The crank is still held but no longer turned, so the bubbles have to run out: they come
        // from the turning, not from the grip.
        walk.Visit.Wait(3.5f);
        Assert.Equal(0, bubbles.Count);
        player.Release();

        var lamp = walk.Visit.Find<BombToasterIndicatorLight>()._TriggeredObject;
        (float, TriggeredObjectBase.State)[] turns = [(-200, TriggeredObjectBase.State.Forward), (200, TriggeredObjectBase.State.Reverse)];
        // Moving the arm up by 200 has to light the lamp for Forward, moving it down by 200 the
        // one for Reverse. The hand lets go in between, so each move starts with a new grip.
        foreach (var (down, state) in turns)
        {
            player.Hold(Walkthrough.ToasterKnob("toggle_arm"));
            player.MoveMouse(0, down);
            player.Release();
            Assert.Equal((int)state, lamp.CurrentStateIndex);
        }
    }

    [Fact]
    public void Butter_and_disguise_still_serve_after_being_thrown_pocketed_or_worn()
    {
        using var walk = LateShift.StartAt("Arsonist", "butter", "bowler", "spectacles");
        var (visit, player) = (walk.Visit, walk.Player);
        var wettable = Visit.FindObject("finger_trap").Get<WettableProperty>()!;
        walk.ListenUntil("Arsonist_Trap_Warehouse");
        player.Grab("bowler");
        // Puts the hat on the player's own head, where it stays until the customer asks for it.
        player.Use();
        walk.LookAtCustomer();
        walk.Picture("HatWorn");
        player.Grab("butter");
        ThrowAwayAndTakeBack(walk, "butter");
        // With the butter in the pocket the hand is empty, so the tries that follow are made
        // without any grease.
        player.Pocket();
        walk.LookAtCustomer();
        // Only the third try in vain earns the solution.
        foreach (var answer in (string[])["Pulling", "Pulling", "Grease"])
        {
            walk.ListenUntil("Arsonist_Trap_Stuck");
            player.BringTo("finger_trap", seconds: 0.5f);
            visit.UntilSaid($"Arsonist_Trap_{answer}");
        }

        player.TakeFromPocket("butter");
        player.BringTo("finger_trap", seconds: 3);
        visit.UntilSaid("Arsonist_Trap_Scrub");
        visit.Wait(8);
        // With 0 seconds the line must be there already. It has thus lasted through 8 seconds in
        // which the butter was not moved.
        visit.UntilSaid("Arsonist_Trap_Scrub", seconds: 0);
        Assert.True(wettable.WetnessInfo.amount < 0.5f, "Butter that is held still must not do");
        walk.RubTrap();

        walk.ListenUntil("Arsonist_Disguise_Worn");
        player.Grab("spectacles");
        player.PutOn("Arsonist_Face");
        // Glasses that the customer wears can't be taken back, so the hand stays empty.
        player.Grab("spectacles");
        Assert.Null(DeskPlayer.HeldBy());
        player.Use();
        // The hat comes off the player's head into one hand or the other. If the default hand
        // holds nothing, it must be in the left one.
        player.PutOn("Arsonist_Head", DeskPlayer.HeldBy() is null ? DesktopAction.LeftHand : DesktopAction.RightHand);
        walk.ListenUntil("Arsonist_Lighter_Have");
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_piece_that_is_taken_from_before_the_doughnuts_brings_no_word_about_them()
    {
        using var walk = LateShift.StartAt("Jigsaw");
        walk.ListenUntil("Jigsaw_Puzzle_Sunset");
        walk.Player.Answer(yes: true);
        walk.ListenUntil("Jigsaw_Puzzle_Butter");
        var isSaid = false;
        // Looks at the hints on each tick, since a check at the end would miss a hint that came
        // and went. It starts only now, so that earlier hints don't count.
        walk.Visit.Ticked += () => isSaid |= walk.Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW);
        walk.Player.Take("piece_1");
        walk.Visit.Wait(1);
        Assert.False(isSaid);
    }

    [Fact]
    public void The_pieces_that_the_butter_lets_go_of_leave_the_rest_of_the_jigsaw_in_sight()
    {
        const float CELL = 0.105f; // metres
        using var walk = LateShift.StartAt("Jigsaw", "lighter");
        walk.ListenUntil("Jigsaw_Puzzle_Sunset");
        walk.Player.Answer(yes: true);
        walk.ListenUntil("Jigsaw_Puzzle_Butter");
        walk.Player.Grab("lighter");
        walk.MeltButter();
        walk.Visit.Wait(1);

        // Below the holes is a row that is finished, down to its lower edge.
        var hole = Visit.FindObject("piece_2_slot").Transform;
        // Goes through four columns, from one cell left of the hole to two cells right of it, each
        // 1.4 cells (0.147) below its centre.
        foreach (var column in (int[])[-1, 0, 1, 2])
        {
            var cell = hole.PointToWorld(new Vector3(CELL * column, 0, -1.4f * CELL));
            var way = (cell - Headset.HeadCamera!.Transform.Position).Normalized();
            // The ray follows the player's line of sight. It starts 2 cells (0.21) before the spot
            // and is 3 cells (0.315) long, so it ends one cell behind it. A loose piece lying in
            // front is hit first and gives another name than the jigsaw.
            Assert.True(Space.Raycast(cell - 2 * CELL * way, way, 3 * CELL, out var seen, triggers: TriggerMode.Ignore));
            Assert.Equal("jigsaw", seen.Collider.Object.GetInParents<Item>()?.Object.Name);
        }
    }

    [Fact]
    public void An_early_and_careless_player_can_still_complete_the_jigsaw_and_the_evidence()
    {
        using var walk = LateShift.StartAt("Jigsaw", "lighter");
        var (visit, player) = (walk.Visit, walk.Player);
        var (lighter, butter) = (visit.Find<Lighter>(), Visit.FindObject("jigsaw_butter").Get<CookableProperty>()!);
        walk.ListenUntil("Jigsaw_Puzzle_Sunset");
        // Before the picture is settled, neither the pieces nor the butter react: the piece can't
        // be taken, and even a lit lighter melts nothing.
        player.Grab("piece_1");
        Assert.Null(DeskPlayer.HeldBy());
        player.Grab("lighter");
        Assert.True(lighter.IsLit);
        player.BringTo("jigsaw_butter", seconds: 1);
        Assert.Equal(0, butter.CookedAmount);
        player.Pocket();
        // The pocket puts the flame out.
        Assert.False(lighter.IsLit);

        walk.LookAtCustomer();
        // Says no to each suggestion in turn. The last one is used all the same, so the jigsaw
        // shows the chief.
        foreach (var question in (string[])["Sunset", "Duck", "Chief"])
        {
            walk.ListenUntil($"Jigsaw_Puzzle_{question}");
            player.Answer(yes: false);
        }

        walk.ListenUntil("Jigsaw_Puzzle_Butter");
        Assert.Equal("customers/chief", PictureOn("jigsaw_picture"));
        // The first two tries only get told that the piece is stuck. The third one earns the hint
        // about warmth.
        foreach (var answer in (string[])["Stuck", "Stuck", "Warm"])
        {
            walk.ListenUntil("Jigsaw_Puzzle_Butter");
            player.Grab("piece_2");
            visit.UntilSaid($"Jigsaw_Puzzle_{answer}");
            Assert.Null(DeskPlayer.HeldBy());
        }

        player.Grab("piece_1");
        player.PutOn("piece_3_slot");
        // A piece that is put at the wrong slot must not stick there, or the jigsaw could no
        // longer be completed.
        Assert.False(Visit.FindObject("piece_1").Get<AttachableItem>()!.IsAttached);
        player.TakeFromPocket("lighter");
        ThrowAwayAndTakeBack(walk, "lighter");

        // Nobody would find it behind the board, with the customers' side closed.
        visit.Find<VXTeleportPoint>("Training_Snacks").SetPointAccessibility(VXTeleportPoint.Accessibility.Hidden);
        walk.PutOnCounter(x: 3.6f);
        // Sets the lighter down at a depth of 4.47, short of the 4.7 that counts as in view. With
        // the customers' side closed, the player can't fetch it, so the game itself has to bring
        // it back.
        lighter.Transform.Position = new Vector3(3.05f, 1.1f, 4.47f);
        lighter.Transform.MarkTeleport();
        visit.Wait(1);
        visit.Until(() => lighter.Transform.Position.Z > 4.7f, seconds: 15, "the lighter is back in view");
        visit.Wait(1);
        player.Take("lighter");
        walk.MeltButter();
        player.Pocket();
        walk.FitPieces(DesktopAction.RightHand);
        visit.UntilSaid("Jigsaw_Goodbye_Never");
        player.TakeFromPocket("lighter");
        // Even the finished picture gets the customer's reproach when the flame comes near. The
        // lighter goes back into the pocket, where the policeman's part needs it.
        player.BringTo("jigsaw_picture", seconds: 1);
        visit.UntilSaid("Jigsaw_Goodbye_Singed");
        player.Pocket();

        walk.ListenUntil("Cop_Photo_Seen");
        player.Answer(yes: false);
        // An empty hand is turned down twice with the same words, and the third time brings the
        // hint to look in the pack.
        foreach (var answer in (string[])["Fingerprints", "Fingerprints", "Pack"])
        {
            walk.ListenUntil("Cop_Evidence_Hand");
            player.BringTo("Cop_HandLeft");
            visit.UntilSaid($"Cop_Evidence_{answer}");
        }

        Assert.False(Visit.FindObject("photo").ActiveSelf);
        Assert.True(Visit.FindObject("tape_recorder").ActiveSelf);
        LateShift.PutOnCounter("spectacles", x: 3.05f);
        // Offering the wrong thing gets an answer from the mere look at the hand. The glasses are
        // then thrown away to free the player's hand for the lighter.
        player.Grab("spectacles");
        player.LookAt("Cop_HandLeft");
        visit.UntilSaid("Cop_Evidence_Arrest");
        player.Click(DesktopAction.Throw);
        player.TakeFromPocket("lighter");
        player.PutOn("Cop_HandLeft");
        walk.ListenUntil("Cop_Goodbye_Closed");
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void The_policeman_takes_the_lighter_only_out_of_a_hand()
    {
        using var walk = LateShift.StartAt("Cop");
        LateShift.PutOnCounter("lighter", x: 2.95f);
        walk.ListenUntil("Cop_Photo_Seen");
        walk.Player.Answer(yes: false);
        walk.ListenUntil("Cop_Evidence_Hand");
        // The lighter is put by the policeman both before and after he asks for it. In neither
        // case may his hand take it from the counter by itself.
        LateShift.PutOnCounter("lighter", x: 2.95f);
        walk.Visit.Wait(2);
        Assert.False(Visit.FindObject("lighter").Get<AttachableItem>()!.IsAttached);
        walk.Player.Take("lighter");
        walk.Player.PutOn("Cop_HandLeft");
        walk.ListenUntil("Cop_Goodbye_Closed");
    }

    [Fact]
    public void A_lighter_that_is_deactivated_while_its_cover_shuts_goes_out()
    {
        using var walk = LateShift.StartAt("Jigsaw", "lighter");
        var lighter = walk.Visit.Find<Lighter>();
        walk.Player.Grab("lighter");
        lighter._Cover.PlayReverse();
        walk.Visit.Wait(0.05f);
        // The cover has only begun to shut, so the flame is still on. Deactivating the lighter now
        // cuts the movement short, and the flame must go out without waiting for its end.
        Assert.True(lighter.IsLit);

        lighter.Object.ActiveSelf = false;

        Assert.False(lighter.IsLit);
        Assert.Empty(walk.Visit.Errors);
    }

    /// <summary>
    /// Gives the name of the texture on the part's material, or null if it has none. The part
    /// itself must exist and have a renderer, otherwise the call throws.
    /// </summary>
    static string? PictureOn(string part) =>
        Scenes.FindObject(part)!.Get<Renderer>()!.Material.Properties.GetTexture(ShaderProps.MAIN_TEX)?.Name;

    /// <summary>Into the street, behind the customer.</summary>
    static void ThrowAwayAndTakeBack(Walkthrough walk, string name)
    {
        var item = Visit.FindObject(name).Transform;
        walk.Player.ThrowAt(new Vector3(4.3f, 1.5f, 2.8f));
        // The way there is checked before the way back. Without it, a throw that fell short would
        // pass for a thing that had returned.
        walk.Visit.Until(() => item.Position.Z < 4.3f, seconds: 2, $"the {name} is beyond the counter");
        // Back means higher than 1 and on the player's side of 4.45. A further second lets the
        // thing come to rest before it is taken.
        walk.Visit.Until(() => item.Position is { Y: > 1, Z: > 4.45f }, seconds: 15, $"the {name} is back");
        walk.Visit.Wait(1);
        walk.Player.Take(name);
    }
}
