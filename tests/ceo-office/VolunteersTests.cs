/// <summary>The volunteers Karen and Bud: how the spell traps them, and how the player frees them.</summary>
public sealed class VolunteersTests
{
    /// <summary>
    /// Each volunteer has to wave first, then tell the problem when visited, and stay silent on a
    /// second visit.
    /// </summary>
    [Fact]
    public void Volunteers_explain_their_problem_once_and_hold_the_player_meanwhile()
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
        {
            walk.Player.LookAt(volunteer.BodyRefs._Head!.Position);
            // The hand counts as raised once it is more than 1.1 m above the volunteer's own
            // position, so the check works wherever each one stands.
            walk.Visit.Until(
                () => volunteer.BodyRefs._HandRight!.Position.Y > volunteer.Transform.Position.Y + 1.1f,
                seconds: 7,
                $"{volunteer.Object.Name} waves"
            );
            walk.Picture("waving");
        }

        Meet(walk, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
        Meet(walk, "Console", "Bud_Problem_Butter", "Bud_Problem_Level");
        walk.Player.TeleportTo("CEOOffice_Ice");
        // Karen has already explained, so two seconds back at her place must pass without a
        // bubble.
        walk.Visit.Wait(2);
        Assert.Empty(Visit.Bubbles);
        walk.EndStep();
    }

    /// <summary>
    /// Goes through the remarks in the order of the story: after meeting each volunteer, then after
    /// the storm, when the same click on Bud gets a different answer.
    /// </summary>
    [Fact]
    public void Bud_and_Karen_have_a_word_for_whoever_is_too_early_with_butter_and_board()
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        Meet(walk, "Console", "Bud_Problem_Butter", "Bud_Problem_Level");
        Ask<BudTestSubjectCharacter>("Bud_Met_Line");
        Offer<BudTestSubjectCharacter>("Bud_Offered_Line");
        // Bud must have finished before the butter is clicked, or his running remark could stand
        // in the way of the next.
        walk.Visit.Until(() => !walk.Visit.Find<RemarkSpeaker>("Bud").IsTalking, seconds: 12);
        walk.Player.Click(walk.Visit.Find<BudTestSubjectCharacter>()._HeldButterObj.Transform.Position);
        walk.Visit.UntilSaid("Bud_Butter_Line");
        walk.Picture("butter");
        Meet(walk, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
        Ask<KarenTestSubjectCharacter>("Karen_Met_Line");
        Offer<KarenTestSubjectCharacter>("Karen_Offered_Line");

        walk.BeginStorm();
        walk.Visit.Find<IceBlock>().MeltCompletely();
        walk.Player.TeleportTo("CEOOffice_Ice");
        walk.Player.Receive("chalkboard");
        walk.Player.BringTo("dish", seconds: 1);
        walk.Visit.UntilSaid("Karen_Dip_Line", seconds: 12);
        walk.Picture("board in the dish");
        // Runs the scrape event by hand at the board's position, so Karen hears a screech without
        // a stinger having to touch the board.
        Chalkboard.OnScrapeStart.Run(walk.Visit.Find<Chalkboard>().Transform.Position);
        walk.Visit.UntilSaid("Karen_Screech_Line", seconds: 12);
        walk.Player.TeleportTo("CEOOffice_Console");
        Ask<BudTestSubjectCharacter>("Bud_Darts_Line");
        walk.Visit.Until(() => !walk.Visit.Find<RemarkSpeaker>("Bud").IsTalking, seconds: 12);
        walk.Player.Click("Game button");
        walk.Visit.UntilSaid("Bud_GameOver_Line");
        walk.Picture("game over");

        // Holds a trophy up to the volunteer's eyes, unlike Ask, which only clicks there. The
        // trophy is pocketed afterwards to leave the hand empty for the next click.
        void Offer<T>(string answer)
            where T : TestSubjectCharacter
        {
            walk.Player.Receive("trophy_cube");
            walk.Player.BringTo(walk.Visit.Find<T>().Object.Part("eyes").Transform.Position, seconds: 1);
            walk.Visit.UntilSaid(answer);
            walk.Picture(answer);
            walk.Player.Pocket();
        }

        void Ask<T>(string answer)
            where T : TestSubjectCharacter
        {
            walk.Player.Click(walk.Visit.Find<T>().Object.Part("eyes").Transform.Position);
            walk.Visit.UntilSaid(answer);
            walk.Picture(answer);
        }
    }

    /// <summary>Also once he has said the same for another reason, or the player has shut it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Talk_with_Bud_is_offered_only_when_he_has_an_answer(bool isShut)
    {
        using var walk = OfficeEndingVisit.StartAt("Console");
        walk.BeginStorm();
        // With every balloon popped there is nothing left to say about darts, so the line about
        // the finished game is the one in question.
        Array.ForEach(Scenes.FindAll<Balloon>().ToArray(), static balloon => balloon.LoadIntoState((int)Balloon.State.Popped));
        walk.Player.Click("Game button");
        walk.Visit.UntilSaid("Bud_GameOver_Line");
        var offers = 0;
        // Eight attempts in a row, counting those at which talk is offered. When isShut is true,
        // the player closes the bubble each time, so answers can follow one another faster.
        for (var click = 0; click < 8; click++)
        {
            if (walk.Player.Address(walk.Visit.Find<BudTestSubjectCharacter>().Object.Part("eyes").Transform.Position))
                offers++;
            if (isShut)
                walk.Player.Continue();
        }

        // At least one offer shows that Bud does answer. At most four of eight shows that the
        // offer disappears while he has nothing new to say.
        Assert.InRange(offers, 1, 4);
    }

    [Fact]
    public void Whoever_quits_while_a_volunteer_explains_is_told_again()
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        walk.Player.TeleportTo("CEOOffice_Ice");
        // The game is left after the first line and before the last. Karen must not count as met
        // yet, so Meet has to hear both lines again.
        walk.Visit.UntilSaid("Karen_Problem_Growth");
        walk.Visit.Reload("CEOOffice_Carpet");
        Meet(walk, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
    }

    /// <summary>
    /// Follows the whole chain: the wish traps Karen in ice, winning the game brings Bud back with
    /// burning hair, the hat carries his fire to the ice, and the melted ice releases Karen, her
    /// board and the water.
    /// </summary>
    [Fact]
    public void Fire_from_Buds_hair_melts_the_ice_and_frees_Karen_with_her_board()
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        // Kept in a variable because the same object is checked again after the wishes, when the
        // stand must have appeared.
        var stand = Visit.FindObject("board_stand");
        Assert.False(stand.ActiveSelf);
        GrantWishes(walk);
        walk.Player.TeleportTo("CEOOffice_Ice");
        walk.Picture("frozen");
        Assert.True(stand.ActiveSelf);
        Assert.Equal(Chalkboard.State.StuckInIce, walk.Visit.Find<Chalkboard>().CurrentState);
        walk.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(walk);

        // Neither a bare hand nor honey takes the fire along. Both attempts only earn the same
        // warning, with a pause between them.
        walk.Player.Hold("Quiff");
        walk.Visit.UntilSaid("Bud_Flame_Line");
        walk.Picture("hand");
        walk.Player.Release();
        walk.Visit.Until(() => !walk.Visit.Find<RemarkSpeaker>("Bud").IsTalking, seconds: 12);
        // Nobody repeats a remark at once.
        walk.Visit.Wait(2);
        walk.Player.Receive("honey");
        walk.Player.Hold("Quiff");
        walk.Visit.UntilSaid("Bud_Flame_Line");
        walk.Picture("honey");
        walk.Player.Release();
        walk.Player.Pocket();

        walk.Player.TeleportTo("CEOOffice_Ice");
        walk.Visit.UntilSaid("Bud_Thaw_Line");
        walk.Picture("straw");
        // One of the papers that the storm has left on the floor, a step away.
        OfficeChannels.StormStart.Invoke();
        walk.Player.LookAt(new Vector3(3, 0.05f, 3.1f));
        // The paper is looked at first and clicked only after this step, which brings it within
        // reach.
        walk.Player.Step(DesktopAction.Forward, seconds: 0.5f);
        walk.Player.Click(new Vector3(3, 0.05f, 3.1f));
        walk.Visit.UntilSaid("Tammy_Paper_Line");
        walk.Picture("paper");

        walk.Player.TeleportTo("CEOOffice_Table");
        ReceiveHat(walk);
        walk.Player.TeleportTo("CEOOffice_Console");
        Assert.False(IsHatBurning);
        walk.Player.BringTo("Quiff");
        walk.Picture("lit");
        Assert.True(IsHatBurning);

        walk.Player.TeleportTo("CEOOffice_Ice");
        var (ice, puddle, karen) = (walk.Visit.Find<IceBlock>(), walk.Visit.Find<Puddle>(), walk.Visit.Find<KarenTestSubjectCharacter>());
        // The burning hat is held to the ice until Release further down, so the melting continues
        // through the pictures and checks between.
        walk.Player.Hold("ice");
        walk.Visit.Wait(1.5f);
        walk.Picture("melting");
        // The block shrinks gradually, while the states change only at the end: partly melted, it
        // is still Frozen and the puddle still None.
        Assert.InRange(ice.Transform.LocalScale.Y, 0.3f, 0.95f);
        Assert.Equal((IceBlock.State.Frozen, Puddle.State.None), (ice.CurrentState, puddle.CurrentState));

        // The ice has sunk below the board.
        walk.Player.LookAt("chalkboard");
        walk.Picture("board");
        walk.Visit.Until(() => karen.CurrentState == TestSubjectCharacter.State.Released, seconds: 5);
        Assert.Equal(
            (IceBlock.State.Melted, Puddle.State.Full, Chalkboard.State.Free),
            (ice.CurrentState, puddle.CurrentState, walk.Visit.Find<Chalkboard>().CurrentState)
        );
        walk.Player.Release();
        // Puts the hat on the floor, which frees the hand for the board.
        walk.Player.PutOn(new Vector3(2.6f, 0, 3));
        walk.Visit.UntilSaid("Karen_TakeBoard_Line");
        walk.Picture("free");
        // At the height of the eyes, not down in the dish.
        Assert.Equal("board_place", ItemManager.GetItem(OfficeItems.Chalkboard)!.AttachableItem!.AttachPoint?.Object.Name);
        walk.Player.Take("chalkboard");
        walk.EndStep();
    }

    /// <summary>
    /// Karen's advice depends on how far the player has come. The missing sponge and the grown corn
    /// are both set directly, so neither has to be played through.
    /// </summary>
    [Fact]
    public void Karen_sends_whoever_has_the_sponge_to_her_puddle_and_the_table_until_corn_has_grown()
    {
        using var walk = OfficeEndingVisit.StartAt("Ice");
        walk.BeginStorm();
        walk.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.NoSponge);
        Ask("Karen_WaterChart_Line");

        ItemManager.GetItem(OfficeItems.Corn)!.Object.ActiveSelf = true;
        Ask("Karen_Thanks_Line");

        void Ask(string answer)
        {
            walk.Player.Click(walk.Visit.Find<KarenTestSubjectCharacter>().Object.Part("eyes").Transform.Position);
            walk.Visit.UntilSaid(answer, seconds: 12);
            walk.Picture(answer);
        }
    }

    /// <summary>Beside the hair, and at Bud's chest.</summary>
    [Theory]
    [InlineData(7, 0)]
    [InlineData(0, 18)]
    public void The_hat_catches_fire_near_Buds_hair(float right, float down)
    {
        using var walk = OfficeEndingVisit.StartAt("Table");
        GrantWishes(walk);
        ReceiveHat(walk);
        walk.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(walk);
        walk.Player.AimError = new(right, down);
        walk.Player.LookAt("Quiff");
        // Looking towards the hair isn't enough. The hat catches fire only when the hand is
        // stretched out.
        Assert.False(IsHatBurning);
        walk.Player.Hold();
        Assert.True(IsHatBurning);
        walk.EndStep();
    }

    /// <summary>
    /// Follows the scraping through its two events, so a start without an end shows up as a flag
    /// that stays true.
    /// </summary>
    [Fact]
    public void A_stinger_screeches_on_the_board_until_it_leaves_or_is_put_away()
    {
        using var walk = OfficeEndingVisit.StartAt("Console");
        GrantWishes(walk);
        ReturnBud(walk);
        walk.Player.Take("Office_Stinger1");
        walk.Picture("plucked");
        walk.Player.TeleportTo("CEOOffice_Sideboard");
        var isScraping = false;
        Chalkboard.OnScrapeStart.AddCallback(_ => isScraping = true);
        Chalkboard.OnScrapeEnd.AddCallback(() => isScraping = false);
        walk.Visit.Find<IceBlock>().MeltCompletely();
        walk.Visit.Wait(0.5f);
        var board = walk.Visit.Find<Chalkboard>();
        // The first angle of -90 lays the board on its back, so the stinger comes down on it from
        // above.
        board.Transform.SetPose(new Vector3(4.05f, 0.95f, 6.12f), Rotations.Euler(-90, -90, 0));
        board.Transform.MarkTeleport();
        walk.Visit.Wait(1);

        walk.Player.LookAt("chalkboard");
        walk.Picture("board");
        walk.Player.Hold();
        Assert.True(isScraping);
        walk.Player.MoveMouse(60, 0);
        walk.Picture("scratching");
        Assert.Contains("Chalkboard_Scratch_Loop", walk.Visit.PlayedSounds);
        walk.Player.Release();
        Assert.False(isScraping);

        // Whoever is switched off or attached in mid-stroke can't go on screeching.
        walk.Player.Hold();
        Assert.True(isScraping);
        // Several stingers may exist, and the one with an interactor is the one in the player's
        // hand. Switching it off ends the stroke without a release, and the end event must come
        // all the same.
        ItemManager.GetAllItemsOfType(OfficeItems.Stinger)!.First(static item => item.InteractiveObject.HasInteractor()).Object.ActiveSelf =
            false;
        walk.Visit.Wait(0.1f);
        Assert.False(isScraping);
        walk.EndStep();
    }

    /// <summary>
    /// Contact alone must not count as scratching: neither when the board is set up against a
    /// stinger that lies there, nor when a stinger comes to rest on the board.
    /// </summary>
    [Fact]
    public void A_stinger_that_lies_at_the_easel_scratches_nothing_by_itself()
    {
        using var walk = OfficeEndingVisit.StartAt("Sideboard");
        GrantWishes(walk);
        walk.Visit.Find<IceBlock>().MeltCompletely();
        var easel = walk.Visit.Find<ItemAttachPoint>("Easel").Transform.Position;
        walk.Player.Receive("Office_Stinger1");
        walk.Player.PutOn(easel);
        walk.Visit.Wait(3);
        walk.Picture("lying");

        // Counting begins only after the stinger has come to rest, so its own landing doesn't
        // matter.
        var (starts, ends) = (0, 0);
        Chalkboard.OnScrapeStart.AddCallback(_ => starts++);
        Chalkboard.OnScrapeEnd.AddCallback(() => ends++);
        walk.Player.Receive("chalkboard");
        walk.Player.PutOn("Easel");
        walk.Visit.Wait(2);
        walk.Picture("board");
        Assert.Equal(0, starts);

        // One that is let go on the board is silent once it has come to rest.
        walk.Player.Take("Office_Stinger1");
        walk.Player.BringTo("chalkboard");
        // Shows that this stinger does scratch when it is moved, without which equal counts could
        // simply be zero and zero.
        Assert.NotEqual(0, starts);
        walk.Player.Put();
        walk.Visit.Wait(3);
        // Each start has been matched by an end, so no screech is left running.
        Assert.Equal(starts, ends);
    }

    [Fact]
    public void Whoever_quits_while_Bud_takes_shape_finds_him_there_with_his_stingers()
    {
        using var walk = OfficeEndingVisit.StartAt("Console");
        GrantWishes(walk);
        OfficeChannels.GameWon.Invoke();
        // ReturnBud watches the same arrival for 3.3 seconds, so after one second Bud is still
        // taking shape when the game is reloaded.
        walk.Visit.Wait(1);
        walk.Visit.Reload("CEOOffice_Console");
        Assert.Equal(TestSubjectCharacter.State.Released, walk.Visit.Find<BudTestSubjectCharacter>().CurrentState);
        walk.Player.Take("Office_Stinger1");
    }

    [Fact]
    public void On_its_easel_the_board_is_scratched_beside_Tammy_and_can_be_taken_back()
    {
        using var walk = OfficeEndingVisit.StartAt("Ice");
        GrantWishes(walk);
        walk.Visit.Find<IceBlock>().MeltCompletely();
        walk.Visit.Wait(1);
        walk.Player.Take("chalkboard");
        walk.Player.TeleportTo("CEOOffice_Sideboard");
        walk.Picture("arrived");
        walk.Player.LookAt("Easel");
        walk.Picture("offered");
        // Put without a target uses the present view, so the easel has to be looked at before.
        walk.Player.Put();
        AssertStands();

        // The board must stand on its easel after being placed, after a load and after being
        // scratched. The last matters because the stroke pushes against it.
        walk.Visit.Reload("CEOOffice_Sideboard", seconds: 1);
        AssertStands();
        walk.Player.Receive("Office_Stinger1");
        walk.Player.Hold("chalkboard");
        walk.Player.MoveMouse(60, 0);
        walk.Picture("scratching");
        Assert.Contains("Chalkboard_Scratch_Loop", walk.Visit.PlayedSounds);
        walk.Player.Release();
        AssertStands();

        // The stinger is put away to free a hand. The scratching has made Tammy let go of her
        // sponge, so it goes into the left hand and the board into the other.
        walk.Player.Pocket();
        walk.Player.Take("sponge", DesktopAction.LeftHand);
        walk.Picture("sponge");
        walk.Player.Take("chalkboard");
        walk.Picture("taken");
        walk.EndStep();

        static void AssertStands() =>
            Assert.Equal("Easel", ItemManager.GetItem(OfficeItems.Chalkboard)!.AttachableItem!.AttachPoint?.Object.Name);
    }

    [Fact]
    public void Volunteers_stay_as_they_are_after_a_load()
    {
        using var walk = OfficeEndingVisit.StartAt("Carpet");
        // Functions instead of variables, so that each check finds the objects of the scene as it
        // is after the latest load.
        var karen = () => walk.Visit.Find<KarenTestSubjectCharacter>();
        var bud = () => walk.Visit.Find<BudTestSubjectCharacter>();
        var board = () => walk.Visit.Find<Chalkboard>();
        AssertKept(TestSubjectCharacter.State.Waiting, TestSubjectCharacter.State.Waiting, Chalkboard.State.Normal);
        Meet(walk, "Ice", "Karen_Problem_Growth", "Karen_Problem_Wish");
        AssertKept(TestSubjectCharacter.State.TalkedToPlayer, TestSubjectCharacter.State.Waiting, Chalkboard.State.Normal);
        // The board's state is Normal before the wishes as well, though it can't be seen yet, so
        // visibility needs its own check.
        Assert.False(board().Object.ActiveInHierarchy);

        GrantWishes(walk);
        AssertKept(TestSubjectCharacter.State.Trapped, TestSubjectCharacter.State.Trapped, Chalkboard.State.StuckInIce);
        walk.Player.TeleportTo("CEOOffice_Ice");
        walk.Picture("frozen");
        Assert.True(board().Object.ActiveInHierarchy);
        Assert.False(bud().IsVisible);

        // A half-melted block is whole again, with the board in it.
        walk.Visit.Find<IceBlock>()._CookableProp.SetCookedAmount(0.7f);
        walk.Visit.Reload("CEOOffice_Ice");
        Assert.Equal(
            (1, IceBlock.State.Frozen),
            (walk.Visit.Find<IceBlock>().Transform.LocalScale.Y, walk.Visit.Find<IceBlock>().CurrentState)
        );
        walk.Visit.Find<IceBlock>()._CookableProp.SetCookedAmount(0.76f);
        AssertKept(TestSubjectCharacter.State.Released, TestSubjectCharacter.State.Trapped, Chalkboard.State.Free);
        Assert.Equal(Puddle.State.Full, walk.Visit.Find<Puddle>().CurrentState);
        walk.Player.TeleportTo("CEOOffice_Ice");
        walk.Picture("thawed");

        walk.Player.TeleportTo("CEOOffice_Console");
        ReturnBud(walk);
        AssertKept(TestSubjectCharacter.State.Released, TestSubjectCharacter.State.Released, Chalkboard.State.Free);
        walk.Player.TeleportTo("CEOOffice_Console");
        walk.Picture("burning");
        Assert.True(bud()._HairFlames.IsBurning);
        walk.Player.Take("Office_Stinger1");
        walk.EndStep();

        // Compares the three states before and after a load, so a wrong state is caught before
        // saving can be blamed. It leaves the player on the carpet, which is why callers teleport
        // again.
        void AssertKept(TestSubjectCharacter.State karenState, TestSubjectCharacter.State budState, Chalkboard.State boardState)
        {
            AssertStates();
            walk.Visit.Reload("CEOOffice_Carpet");
            AssertStates();

            void AssertStates() =>
                Assert.Equal((karenState, budState, boardState), (karen().CurrentState, bud().CurrentState, board().CurrentState));
        }
    }

    [Fact]
    public void The_dish_wets_what_is_dipped_in_it()
    {
        using var walk = OfficeEndingVisit.StartAt("Ice");
        GrantWishes(walk);
        var sponge = walk.Player.Receive("sponge").Object.Get<Sponge>()!;
        // The dish is still empty while the ice is whole, so the sponge must come out dry. This
        // gives the later wetting something to be compared with.
        walk.Player.BringTo("dish");
        Assert.Equal((int)Sponge.State.Dry, sponge.CurrentStateIndex);

        var puddle = walk.Visit.Find<Puddle>();
        walk.Visit.Find<IceBlock>().MeltCompletely();
        walk.Visit.Wait(1);
        // Beside the board, which has dropped into the water.
        walk.Player.LookAt(puddle.Transform.Position + new Vector3(-0.36f, 0.03f, 0.1f));
        walk.Picture("puddle");
        // The sponge is kept in the water for a moment before the release, as it needs contact to
        // become wet.
        walk.Player.Hold();
        walk.Visit.Wait(0.6f);
        walk.Picture("dipped");
        walk.Player.Release();
        Assert.Equal((int)Sponge.State.Wet, sponge.CurrentStateIndex);
        // The wet sponge touches the chart, and Tammy remarks on it from her own place.
        walk.Player.BringTo("chalkboard");
        walk.Visit.UntilSaid("Tammy_DampChart_Line");
        walk.Picture("watered");
        walk.EndStep();
    }

    [Fact]
    public void On_the_first_visit_the_volunteers_only_wait()
    {
        using var walk = Walkthrough.StartIn<Office>("CEOOffice_Carpet");
        // TalkedToPlayer is the state that follows the explanation, so starting in it keeps the
        // volunteers quiet. Their two teleport points are hidden as well, and the player can't go
        // to them.
        Assert.All(Scenes.FindAll<TestSubjectCharacter>(), static volunteer =>
            Assert.Equal(TestSubjectCharacter.State.TalkedToPlayer, volunteer.CurrentState)
        );
        Assert.All((string[])["Ice", "Console"], point =>
            Assert.Equal(VXTeleportPoint.Accessibility.Hidden, walk.Visit.Find<VXTeleportPoint>($"CEOOffice_{point}").GetAccessibility())
        );
        walk.EndStep();
    }

    [Fact]
    public void The_huge_hat_stays_in_the_hand_on_quick_turns_and_off_what_the_player_looks_at()
    {
        using var walk = OfficeEndingVisit.StartAt("Popcorn");
        GrantWishes(walk);
        ReceiveHat(walk);
        // Each pitch is added to the view as it is, so the mouse stands at 0, 250, -250 and 400 in
        // turn, unless the view reaches a limit.
        foreach (var pitch in (float[])[0, 250, -500, 650])
        {
            walk.Player.MoveMouse(0, pitch);
            foreach (
                var (turn, ticks) in ((float, int)[])
                    [(90, 12), (-180, 14), (180, 30), (-90, 6), (175, 8), (-175, 8), (60, 3), (60, 3), (60, 3), (60, 3)]
            )
            {
                // Spreads the turn evenly over ticks of 0.01 seconds. The quickest, 175 in 8
                // ticks, moves the mouse 218.75 per tick. The product is a float, so nothing is
                // lost in the division.
                for (var tick = 0; tick < ticks; tick++)
                {
                    walk.Player.Desk.MoveMouse(10 * turn / ticks, 0);
                    walk.Visit.Wait(0.01f);
                }

                // Gives the hat time to catch up with the hand before checking that it hasn't been
                // dropped.
                walk.Visit.Wait(0.7f);
                Assert.Equal("straw_hat", DeskPlayer.HeldBy());
            }

            walk.Picture($"held{pitch}");
            // Casts rays of 3 m from the eyes, one straight ahead and one about 8 degrees off.
            // Neither may meet a collider of the hat, which would then cover whatever the player
            // wants to select.
            var (eyes, hat) = (Headset.HeadCamera!.Transform, ItemManager.GetItem(OfficeItems.StrawHat)!);
            // Also a little aside and below.
            foreach (var direction in (Vector3[])[new(0, 0, 1), new(0.1f, -0.1f, 1)])
                Assert.DoesNotContain(hat.InteractiveObject.Colliders, collider =>
                    collider.Collider.Raycast(eyes.Position, eyes.DirectionToWorld(direction.Normalized()), 3, out _)
                );
        }
    }

    /// <summary>Gives the player the hat that Tammy throws once its balloons are popped.</summary>
    static void ReceiveHat(Walkthrough walk)
    {
        // The hat may still be inactive, so the search includes such objects. Single fails if
        // there isn't exactly one hat.
        foreach (var balloon in Scenes.FindAll<StrawHat>(includeInactive: true).Single()._Balloons)
            balloon.LoadIntoState((int)Balloon.State.Popped);

        // The hat must have left Tammy before it is given to the player, or her throw could still
        // be under way.
        walk.Visit.Until(static () => ItemManager.GetItem(OfficeItems.StrawHat)!.InteractiveObject.CanBeSelected(), seconds: 10);
        walk.Visit.Wait(1);
        walk.Player.Receive("straw_hat");
    }

    static bool IsHatBurning => ItemManager.GetComponentOnItem<FlamableProperty>(OfficeItems.StrawHat)!.IsOnFire;

    /// <summary>Traps both volunteers, as the spell does while the view is white.</summary>
    static void GrantWishes(Walkthrough walk)
    {
        // The volunteers are set as if they had told their problems, and this has to come before
        // the event, which turns the state into Trapped.
        foreach (var volunteer in Scenes.FindAll<TestSubjectCharacter>())
            volunteer.SetState(TestSubjectCharacter.State.TalkedToPlayer);

        CEOCharacter.OnEndingScenarioStart.Run();
        // Tammy's briefing is over.
        walk.Visit.Find<CEOOfficeTrainerCharacter>().SetState((int)CEOOfficeTrainerCharacter.State.CleaningTable);
        walk.Visit.Wait(0.5f);
    }

    /// <summary>Wins the video game for the player, and hears Bud out.</summary>
    static void ReturnBud(Walkthrough walk)
    {
        // The callers stand at the console, where Bud arrives. The three waits add up to 3.3
        // seconds of his arrival, with a picture after each.
        OfficeChannels.GameWon.Invoke();
        foreach (var time in (float[])[1.3f, 1, 1])
        {
            walk.Visit.Wait(time);
            walk.Picture("warp");
        }

        walk.Visit.UntilSaid("Bud_Back_Bees");
        walk.Picture("back");
        // Hears his speech to its last line and closes it, so that later remarks by Bud don't have
        // to compete with it.
        walk.ListenUntil("Bud_Back_Warm");
        walk.Player.Continue();
        walk.Visit.Wait(1);
    }

    static void Meet(Walkthrough walk, string point, string firstLine, string lastLine)
    {
        walk.Player.TeleportTo($"CEOOffice_{point}");
        var eyes = Headset.HeadCamera!.Transform;
        // Arriving must turn the view to within 15 degrees of a volunteer's head, so the player
        // sees who is talking.
        Assert.Contains(Scenes.FindAll<TestSubjectCharacter>(), volunteer =>
            Vectors.Angle(eyes.Forward, volunteer.BodyRefs._Head!.Position - eyes.Position) < 15
        );
        walk.Visit.UntilSaid(firstLine);
        // Teleporting is locked from the first line until the last has been closed, so nobody can
        // leave in the middle of an explanation.
        Assert.True(VXTeleportManager.GetLocked());
        walk.Picture(firstLine);
        walk.ListenUntil(lastLine);
        walk.Picture(lastLine);
        walk.Player.Continue();
        walk.Visit.Until(() => !VXTeleportManager.GetLocked(), seconds: 2, "the player may go");
    }
}
