/// <summary>The first half of the shift: lunch and two customers. And what a player finds who comes back after the shift.</summary>
public sealed class ShiftTests : IDisposable
{
    const string TILL = "Training_Till";

    /// <summary>
    /// xUnit builds a new instance of the class for each test, so the walks within one test share
    /// this folder and two tests don't. That is what lets a second walk load what the first has
    /// saved.
    /// </summary>
    readonly SaveFolder _saves = new();

    public void Dispose() => _saves.Dispose();

    [Fact]
    public void Lunch_and_the_first_two_customers_are_played_at_a_desk()
    {
        using var walk = Walkthrough.StartIn<Training>(TILL);
        // Checked before anything is played, so a pack that is worn from the start of a fresh game
        // fails here and not in a later step.
        Assert.False(HasPack);
        walk.TakeOath();
        walk.EatLunch();
        walk.PlayMemoryGame();
        walk.PocketSpectacles();
        walk.PostBobbin();
        walk.Player.Continue();
        walk.Visit.Wait(2);

        // Counts over the whole walk, from the oath to the end of the wait, so a third scan fails
        // the test just as a missing one does.
        Assert.Equal(2, walk.Visit.PlayedSounds.Count(static sound => sound == "Storefront_Cashier_Scan"));
        Assert.True(GoalManager.GetState(TrainingGoals.Bobbin));
        Assert.False(GoalManager.GetState(TrainingGoals.Disguise));
    }

    [Fact]
    public void Whoever_tries_the_treats_after_lunch_or_wants_a_word_with_the_cashier_gets_an_answer()
    {
        using var walk = Walkthrough.StartIn<Training>(TILL);
        walk.TakeOath();
        walk.EatLunch();
        walk.OpenShop();
        walk.Visit.Wait(4);
        foreach (var treat in (string[])["apple_crate", "cake_stand"])
        {
            walk.Player.Click(Renderer.BoundsOf(Visit.FindObject(treat)).Centre);
            walk.Visit.Wait(0.5f);
            // The name of the treat is the message of the assertion, because the loop would
            // otherwise not tell which of the two gave no answer.
            Assert.True(walk.Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW), treat);
        }

        walk.Player.Click(walk.Visit.Find<StorefrontCashierCharacter>().Object.Part("eyes").Transform.Position);
        walk.Visit.Wait(1);
        // Demands exactly one scan since the start of the level. A cashier who also scans because
        // of the clicks on the treats breaks this as much as one who ignores the click on the
        // eyes.
        Assert.Single(walk.Visit.PlayedSounds, "Storefront_Cashier_Scan");
    }

    [Theory]
    [InlineData("Training_Slushie", "Plates")]
    [InlineData("Training_Slushie", "Western jars")]
    [InlineData("Training_Till", "Eastern jars")]
    [InlineData("Training_Till", "Urn")]
    [InlineData("Training_Till", "Pans")]
    public void Kitchenware_is_only_for_show(string place, string thing)
    {
        using var walk = Walkthrough.StartIn<Training>(place);
        walk.Player.Click(thing);
        // Polls for up to two seconds instead of checking once, as the hint need not be there in
        // the same tick as the click.
        walk.Visit.Until(() => walk.Player.Desk.Hints.Contains(ReachAnswer.FOR_SHOW), seconds: 2);
        walk.Picture(thing);
    }

    [Fact]
    public void One_tap_leads_from_the_arch_to_the_till_where_the_operator_knows_about_lunch()
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Snacks");
        walk.ListenUntil("Lunch_Invitation_Counter");
        walk.Picture("Snacks");
        // The teleport is clicked without aiming first, so the direction in which the player looks
        // after the invitation has to be good enough to reach the till.
        walk.Player.Click(DesktopAction.Teleport);
        walk.ListenUntil("Lunch_Oath_Swear");
        walk.Picture("Till");
        walk.Player.Click(Visit.FindObject("SnackBar_OpenLever").GetInChildren<SphereCollider>()!.Bounds.Centre);
        walk.Visit.UntilSaid("Lunch_NotYet");
        walk.Player.Drag("SnackBar_HelpLever", right: 0, down: 400);
        // The operator may open with one of three lines, Operator_Hint_Intro_01 to
        // Operator_Hint_Intro_03, so the condition accepts whichever is said within eight seconds.
        walk.Visit.Until(
            () => Enumerable.Range(1, 3).Any(static i => Visit.IsSaid($"Operator_Hint_Intro_0{i}")),
            seconds: 8,
            "the operator answers"
        );
        walk.Picture("Operator");
        walk.Player.Answer(yes: true);
        walk.ListenUntil("Training_Hint_Lunch_Vague");
        Assert.False(walk.Visit.Find<AppleCrate>().IsChallengeComplete, "the hand on its way to the lever swears no oath");
        walk.EndStep();
    }

    [Fact]
    public void Whoever_is_touched_or_offered_a_mug_in_the_middle_of_a_talk_gives_a_start()
    {
        using var walk = Walkthrough.StartIn<Training>(TILL);
        walk.ListenUntil("Lunch_Oath_Swear");
        AssertStarts(walk.Visit.Find<StorefrontTrainerCharacter>(), face => walk.Player.Click(face));
        // Invoking the channel calls the second customer straight away, without the memory game
        // that comes first in a played shift.
        Channel("Shift_LostPet_Called").Invoke();
        walk.ListenUntil("LostPet_Lost_Hat");
        // Picks the first customer whose object is active. If none is active the result is null,
        // and AssertStarts fails as soon as it reads the transform.
        var customer = Scenes.FindAll<CustomerCharacter>().Find(static customer => customer.Object.ActiveInHierarchy)!;
        AssertStarts(customer, face => walk.Player.Click(face));
        walk.Player.Receive("mug_1");
        AssertStarts(customer, face => walk.Player.BringTo(face));

        // Records the lowest height the character has during the gesture and the second after it.
        // The lowest must lie between 50 and 95 percent of the height before: from 1.0, a dip to
        // 0.8 passes, while 0.97 is too little and 0.4 too much. The action is a parameter so that
        // a click and an offered mug are measured alike.
        void AssertStarts(CharacterBase somebody, Action<Vector3> tryFace)
        {
            // The minimum starts at infinity, so a run in which no tick is measured falls outside
            // the range and fails instead of passing unnoticed.
            var (height, least) = (somebody.Transform.LocalScale.Y, float.PositiveInfinity);
            void Measure() => least = Math.Min(least, somebody.Transform.LocalScale.Y);
            // Subscribed before the gesture, because the gesture itself may let ticks pass in
            // which the character already shrinks.
            walk.Visit.Ticked += Measure;
            tryFace(somebody.Object.Part("eyes").Transform.Position);
            walk.Visit.Wait(1);
            walk.Visit.Ticked -= Measure;
            Assert.InRange(least, 0.5f * height, 0.95f * height);
        }
    }

    [Fact]
    public void An_idle_player_completes_no_challenge()
    {
        using var walk = Walkthrough.StartIn<Training>(TILL);
        walk.ListenUntil("Lunch_Oath_Swear");
        Channel("Shift_Memory_Called").Invoke();
        walk.ListenUntil("Memory_Toy_Copy");
        FirstShiftChallengeBase[] challenges =
        [
            walk.Visit.Find<AppleCrate>(),
            walk.Visit.Find<FirstShiftSandwich>(),
            walk.Visit.Find<JellyJar>(),
            walk.Visit.Find<SimonSays>(),
        ];
        // All four are started together, even those whose turn hasn't come in the shift, so that
        // one idle stretch tests them all.
        Array.ForEach(challenges, static challenge => challenge.StartChallenge());

        // Waiting for the line about the miss proves that the toy has noticed the idle player.
        // Only then does the long wait of 30 seconds begin, with the eyes on a lamp that belongs
        // to no challenge in the list.
        walk.Visit.UntilSaid("Memory_Toy_Missed", seconds: 15);
        walk.Player.LookAt(Visit.FindObject("kitchen_lamp").Transform.Position);
        walk.Visit.Wait(30);

        Assert.All(challenges, static challenge =>
            Assert.True(challenge is { IsChallengeActive: true, IsChallengeComplete: false }, $"{challenge}")
        );
    }

    [Fact]
    public void Lunch_that_is_taken_before_the_oath_counts_and_the_lever_waits_for_its_end()
    {
        using var walk = Walkthrough.StartIn<Training>(TILL);
        var player = walk.Player;
        // Lever, sandwich and jelly all come before the trainer asks for the oath. The rest of the
        // test checks that the food counts and that the lever takes no effect until lunch is over.
        player.Drag("SnackBar_OpenLever", right: 0, down: 400);
        player.Grab("sandwich");
        player.Use();
        player.Grab("jelly_jar");
        player.Use();
        walk.ListenUntil("Lunch_Oath_Swear");

        // A full hand holds a button, so it swears nothing.
        player.Click(DesktopAction.RaiseHand);
        walk.Visit.Wait(2);
        // The request for the oath must still stand after two seconds, which shows that the raised
        // hand was not taken for an oath.
        Assert.True(Visit.IsSaid("Lunch_Oath_Swear"));

        player.Click(DesktopAction.Throw);
        // Chosen after the throw, since the throw changes what is held: if HeldBy returns null the
        // left hand puts its thing down, otherwise the right hand does.
        walk.PutOnCounter(x: 3.05f, DeskPlayer.HeldBy() is null ? DesktopAction.LeftHand : DesktopAction.RightHand);
        player.Click(DesktopAction.RaiseHand);
        // The flag is set by the first line of the Lunch_Jar talk. The subscription has to come
        // before ListenUntil, because a line that started earlier would go unnoticed and the
        // assertion would pass for the wrong reason.
        var hasAskedForJar = false;
        walk.Visit.Find<StorefrontTrainerCharacter>()
            ._TextTrees.First(static tree => tree.Name == "Lunch_Jar")
            .OnLineStart.Subscribe(_ => hasAskedForJar = true);
        walk.ListenUntil("Lunch_Pack_Yours");
        Assert.False(hasAskedForJar, "the jar is open already");
        // The lever was pulled at the very start, yet up to this line of the trainer the cashier
        // must not have risen.
        Assert.DoesNotContain("Storefront_Cashier_Rise", walk.Visit.PlayedSounds);

        walk.PlayMemoryGame();
    }

    /// <param name="pause">Seconds from a press until the player looks at the next lamp.</param>
    [Theory]
    [InlineData(0.6f)]
    [InlineData(0.1f)]
    public void A_quick_player_who_already_looks_at_the_next_lamp_pushes_the_right_one(float pause)
    {
        using var walk = StartAfterLunch();
        walk.OpenShop();
        walk.ListenUntil("Memory_Toy_Copy");
        // Gets one entry for each round won, so its count can be compared with the number of the
        // round being played.
        var wonRounds = new List<int>();
        walk.Visit.Find<SimonSays>().OnRoundWon.AddCallback(wonRounds.Add);
        for (var round = 1; round <= 3; round++)
        {
            foreach (var number in walk.WatchMemoryToy(round))
            {
                // A quarter of a second on the right lamp, a press of 0.05 seconds, then the eyes
                // move on. The push has to go to the lamp looked at when the button went down,
                // even if the hand arrives after the glance has left it.
                Glance(number, seconds: 0.25f);
                walk.Player.Desk.Press(DesktopAction.RightHand);
                walk.Visit.Wait(0.05f);
                walk.Player.Desk.Release(DesktopAction.RightHand);
                // Gives the next button and wraps after the last: 1 leads to 2, 3 to 4, and 4 to
                // 1. It is therefore never the button just pressed, and a push that follows the
                // eyes too late hits a wrong one.
                Glance(number % 4 + 1, pause);
            }

            // A push that went to the wrong lamp doesn't win the round, so the count stays behind
            // and the wait runs out after three seconds.
            walk.Visit.Until(() => wonRounds.Count == round, seconds: 3, $"round {round} is won");
            walk.Visit.Wait(0.5f);
        }

        void Glance(int button, float seconds)
        {
            var target = Visit.FindObject($"memory_button_{button}").GetInChildren<Collider>()!.Bounds.Centre;
            // The end is fixed once, and the turn is repeated after each short wait until then. A
            // single call of TurnTowards would not keep the view on the target for the whole time.
            for (var end = Time.Now + seconds; Time.Now < end; walk.Visit.Wait(0.01f))
                walk.Player.Desk.TurnTowards(target, default);
        }
    }

    [Fact]
    public void A_hand_that_waits_to_push_leaves_all_lamps_of_the_memory_toy_in_sight()
    {
        using var walk = LateShift.StartAt("Memory");
        walk.ListenUntil("Memory_Toy_Copy");
        walk.WatchMemoryToy(1);
        var eye = Headset.HeadCamera!.Transform;
        // Four positions of the hand are tried against four lamps, which makes 16 lines of sight.
        // Each position needs its own look, since the hand goes where the player looks.
        for (var button = 1; button <= 4; button++)
        {
            walk.Player.LookAt($"memory_button_{button}");
            // Leaves the hand time to arrive at its waiting place. Measured earlier, its bounds
            // would still be those of the way there.
            walk.Visit.Wait(0.8f);
            var hand = Renderer.BoundsOf(((Component)AvatarHands.On(isRight: true)!).Object);
            Assert.All(Enumerable.Range(1, 4), lamp =>
            {
                // The line runs from the eye to the centre of the cap. The eye is read after the
                // player has turned, because turning the head may move it.
                var way = Renderer.BoundsOf(Visit.FindObject($"memory_cap_{lamp}")).Centre - eye.Position;
                Assert.False(hand.Raycast(eye.Position, way, out _), $"the hand at button {button} hides lamp {lamp}");
            });
        }
    }

    [Fact]
    public void A_wrong_push_replays_the_memory_toys_round_and_a_visit_to_the_options_loses_nothing()
    {
        using var walk = StartAfterLunch();
        walk.OpenShop();
        walk.ListenUntil("Memory_Toy_Copy");
        walk.WatchMemoryToy(1).ForEach(walk.PushMemoryButton);
        var second = walk.WatchMemoryToy(2);

        // The same button is pushed twice. The first push is right and the second is wrong only if
        // the two numbers of the round differ: for 3, 1 the pushes are 3, 3. The test relies on
        // the toy not showing the same lamp twice here.
        walk.PushMemoryButton(second[0]);
        walk.PushMemoryButton(second[0]);
        // After the mistake the toy must show the same two numbers again, neither a new pair nor
        // the first round.
        Assert.Equal(second, walk.WatchMemoryToy(2));

        walk.GoToOptions();
        walk.ResumeFromOptions();
        Assert.Equal("Music_Shift", VXMusicManager.ActiveMusicData?.Name);
        // Who comes back may have forgotten the round.
        Assert.Equal(second, walk.WatchMemoryToy(2));
        second.ForEach(walk.PushMemoryButton);
        var third = walk.WatchMemoryToy(3);
        // A new round keeps the old numbers and adds to them: after 3, 1 the third round has to
        // begin with 3, 1.
        Assert.Equal(second, third[..2]);
        // Two rounds won are not enough. The challenge may only be complete after the third, which
        // is pushed next.
        Assert.False(walk.Visit.Find<SimonSays>().IsChallengeComplete);

        third.ForEach(walk.PushMemoryButton);
        walk.ListenUntil("Memory_Glasses_Wanted");
        walk.EndStep();
    }

    [Fact]
    public void A_push_before_the_toy_has_shown_anything_is_no_answer()
    {
        using var walk = StartAfterLunch();
        walk.OpenShop();
        // One counter serves both verdicts, so the test fails whether the early push is judged
        // right or wrong.
        var (toy, judged) = (walk.Visit.Find<SimonSays>(), 0);
        toy.OnWrongPress.AddCallback(() => judged++);
        toy.OnRoundWon.AddCallback(_ => judged++);
        toy.SetChallengeActive(true);
        walk.Visit.Wait(0.1f);
        // Activates the button directly, without a hand, so that the push surely comes 0.1 seconds
        // after the start, before the toy has shown a lamp.
        toy._Buttons[2]._PushButton.ForceActivate();
        // A verdict that comes late, while or after the toy shows its round, would still be
        // counted within these four seconds.
        walk.Visit.Wait(4);
        Assert.Equal(0, judged);
    }

    [Fact]
    public void A_toy_that_is_left_alone_shows_its_round_again_and_keeps_the_rounds_won()
    {
        using var walk = StartAfterLunch();
        walk.OpenShop();
        walk.ListenUntil("Memory_Toy_Copy");
        walk.WatchMemoryToy(1).ForEach(walk.PushMemoryButton);
        var second = walk.WatchMemoryToy(2);
        Assert.True(Visit.IsSaid("Memory_Toy_Two"));
        // The first round is won and the second is not, so their lamps must differ. Once the
        // second is won as well, the same two lamps are compared again and must be equal.
        Assert.NotEqual(RoundLamp(1), RoundLamp(2));

        // One right push and then silence: the round is begun but not finished, which is the state
        // that the toy has to recover from.
        walk.PushMemoryButton(second[0]);
        walk.Visit.UntilSaid("Memory_Toy_Forgotten", seconds: 15);
        walk.Picture("MemoryForgotten");
        Assert.Equal(second, walk.WatchMemoryToy(2));
        walk.Picture("MemoryReplayed");
        walk.Visit.Wait(4);
        Assert.Equal(second, walk.WatchMemoryToy(2));

        // Pushed from the first number on, although that one was pushed before the silence. A toy
        // that still remembered the earlier push would take the first number for the second.
        second.ForEach(walk.PushMemoryButton);
        walk.WatchMemoryToy(3);
        Assert.Equal(RoundLamp(1), RoundLamp(2));

        static Color RoundLamp(int round) => Visit.FindObject($"memory_round_{round}").Get<Renderer>()!.Color;
    }

    [Fact]
    public void Glasses_that_are_snatched_thrown_and_worn_still_reach_the_pack()
    {
        using var walk = StartAfterLunch();
        // Keeps the transform and not a position, so that the later wait reads where the glasses
        // are at that moment.
        var (player, glasses) = (walk.Player, Visit.FindObject("spectacles").Transform);
        player.Click("SnackBar_OpenLever");
        walk.Visit.UntilSaid("Memory_Toy_Blinks", seconds: 15);
        Assert.Contains("SimonSays_Beep", walk.Visit.PlayedSounds);
        player.Grab("spectacles");
        player.ThrowAt(new Vector3(0.9f, 1.4f, 1));
        walk.ListenUntil("Memory_Toy_Copy");
        walk.RepeatMemoryToy();

        walk.ListenUntil("Memory_Pocket_Well");
        // Stands for the top of the counter: higher than 1 and between 4.45 and 5.05 in depth. The
        // throw aimed at a depth of 1, so the glasses only get here if something brings them back.
        walk.Visit.Until(() => glasses.Position is { Y: > 1, Z: > 4.45f and < 5.05f }, seconds: 20, "the glasses are back on the counter");
        walk.Visit.Wait(1);
        player.Grab("spectacles");
        player.Use();
        walk.Visit.UntilSaid("Memory_Pocket_Worn");
        walk.Picture("GlassesWorn");
        // An arrow without a parent hangs on nothing in the scene, so none may be left once the
        // glasses have moved from the counter to the face.
        Assert.DoesNotContain(Scenes.FindAll<TutorialArrow>(), static arrow => arrow.Transform.Parent is null);
        walk.LookAtCustomer();
        player.Use();

        walk.PocketSpectacles();
    }

    [Fact]
    public void The_second_customer_sees_that_the_lid_is_open_and_the_hat_is_worn()
    {
        using var walk = StartAfterLunch();
        Channel("Shift_LostPet_Called").Invoke();
        var (player, said) = (walk.Player, new List<string>());
        // Listens to all talks of the customer before the first one starts. The event passes the
        // index of a line, which is looked up in its tree to get the token. The last assertions
        // need this full record to prove that two lines were never said.
        foreach (var tree in walk.Visit.Find<LostPetCustomer>()._TextTrees)
            tree.OnLineStart.Subscribe(line => said.Add(tree.TextLines[line].MessageToken));

        walk.ListenUntil("LostPet_Lost_Hat");
        player.Grab("bowler");
        walk.ListenUntil("LostPet_Found_There");
        walk.PutOnCounter(x: 3.05f);
        player.Grab(Creatures.Bobbin.Name);
        // The bowler goes to the left hand because Bobbin fills the other one. The customer has to
        // cope with both being taken at once.
        player.Grab("bowler", DesktopAction.LeftHand);
        player.Use();
        walk.ListenUntil("LostPet_Chute_Late");
        player.Hold(walk.Visit.Find<ZedAveveChute>()._AttachPoint.Transform.Position, DesktopAction.LeftHand);
        player.MoveMouse(0, -400);
        player.Put();
        walk.Visit.Wait(3);
        // The left hand lets go of the chute only three seconds after Bobbin was put in, so the
        // lid is held open all the while and the customer has no reason to speak of a closed one.
        player.Release(DesktopAction.LeftHand);
        walk.ListenUntil("LostPet_Hat_Worn");
        Assert.DoesNotContain("LostPet_Chute_Closed", said);
        Assert.DoesNotContain("LostPet_Goodbye_Keep", said);
    }

    [Fact]
    public void The_second_customer_waits_for_Bobbin_wherever_she_is_put()
    {
        using var walk = StartAfterLunch();
        Channel("Shift_LostPet_Called").Invoke();
        var player = walk.Player;
        walk.ListenUntil("LostPet_Lost_Hat");
        player.Grab("bowler");
        player.Pocket();
        // Hat and Bobbin are each pocketed once, and each time the customer has a line for it. The
        // talk may only go on when the thing is out of the pocket again.
        walk.Visit.UntilSaid("LostPet_Found_Pocketed");
        player.TakeFromPocket("bowler");
        Assert.True(player.Desk.Hints.Contains("LostPet_TakeBobbin"));

        walk.PutOnCounter(x: 3.05f);
        player.Grab(Creatures.Bobbin.Name);
        player.Pocket();
        walk.ListenUntil("LostPet_Chute_Pocketed");
        player.TakeFromPocket(Creatures.Bobbin.Name);
        player.BringTo("chute_door", hand: DesktopAction.LeftHand);
        walk.Visit.UntilSaid("LostPet_Chute_Shuts");
        player.Post();

        walk.ListenUntil("LostPet_Goodbye_Keep");
        walk.EndStep();
    }

    [Fact]
    public void After_a_quit_the_shift_begins_anew_and_takes_the_ghost_of_Bobbin()
    {
        // Both visits use the same save folder, and the first is disposed before the second
        // begins. The second must start without a pack and let Bobbin be found again, although the
        // game was saved after she had been found.
        for (var visit = 0; visit < 2; visit++)
        {
            using var walk = StartSavedGame(TILL);
            Assert.False(HasPack);
            Channel("Shift_LostPet_Called").Invoke();
            walk.FindBobbin();
            SessionManager.instance!.SaveBeforeLeaving();
        }
    }

    [Fact]
    public void A_customers_chair_ignores_requests_while_it_moves_and_the_door_lets_it_out()
    {
        using var visit = Visit.To<Training>(TILL);
        var (door, chair, move) = (
            visit.Find<StorefrontDoor>().Transform,
            Visit.FindObject("Shift_Memory_Chair").Transform,
            Channel("Shift_Memory_MoveChair")
        );
        // Taken while nobody is at the door. It is the direction from which the opening angles
        // below are measured.
        var shut = door.Forward;
        Channel("Shift_Memory_Called").Invoke();
        visit.Wait(1.5f);
        // Comes 1.5 seconds after the call, while the chair is still rolling in. If this request
        // counted, the chair would not be standing at 3.06 four seconds later.
        move.Invoke();
        visit.Wait(4);
        Assert.Equal(3.06f, chair.Position.X, tolerance: 0.02f);

        move.Invoke();
        visit.Until(() => chair.Position.X > 6.5f, seconds: 4);
        // A forward Z below -0.99 allows a deviation of about eight degrees from facing straight
        // back.
        Assert.True(chair.Forward.Z < -0.99f, "the chair has turned round");
        Assert.InRange(Vectors.Angle(shut, door.Forward), 70, 130);

        visit.Until(() => Vectors.Angle(shut, door.Forward) < 1, seconds: 6);
        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void The_door_stays_open_while_the_jigsaw_is_stuck_in_it()
    {
        using var visit = Visit.To<Training>(TILL);
        var (door, move) = (visit.Find<StorefrontDoor>().Transform, Channel("Shift_Jigsaw_MoveChair"));
        var shut = door.Forward;
        Channel("Shift_Jigsaw_Called").Invoke();
        visit.Wait(1.5f);
        move.Invoke();
        visit.Wait(4);
        move.Invoke();
        // The animator of the exit is inactive until the customer leaves, so it is only found with
        // inactive ones included. Its activation marks the moment at which he gets stuck.
        var leaving = Visit.FindObject("JigsawCustomer_Exit").GetInChildren<Animator>(includeInactive: true)!.Object;
        visit.Until(() => leaving.ActiveInHierarchy, seconds: 5);
        visit.Wait(0.5f);
        // The wait sits in the loop's step, so the first check comes at once and the sixth two
        // seconds later. The door must be open at each of them.
        for (var i = 0; i < 6; i++, visit.Wait(0.4f))
            Assert.InRange(Vectors.Angle(shut, door.Forward), 70, 130);

        visit.Until(() => Vectors.Angle(shut, door.Forward) < 1, seconds: 6);
    }

    [Fact]
    public void Whoever_serves_a_customer_sees_all_signs_of_the_counter_whole()
    {
        const float RIM = 0.05f; // of the plate around the letters, in metres at a distance of one metre
        using var walk = LateShift.StartAt("Memory");
        walk.LookAtCustomer();
        walk.Visit.Wait(1);
        var camera = Headset.HeadCamera!;
        // Half the size of the view at a distance of one metre. The tangent of half the vertical
        // angle gives the height, and the aspect stretches the width: at 90 degrees the tangent is
        // 1, so the half is as wide as the aspect and 1 high.
        var half = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * new Vector2(Screen.DESIGN_ASPECT, 1);
        foreach (var sign in (string[])["SnackBar_Help", "SnackBar_Open", "daycare_text"])
        {
            // The area is worked out in the camera's own space, so it can be compared with a view
            // centred on zero. A sign without an area fails here, as there is no value to take.
            var area = Visit.FindObject(sign).GetInChildren<KeepClear>()!.FindArea(camera.Transform.ToLocal)!.Value;
            Assert.True(area.Grown(RIM).ShareCoveredBy(new ViewArea(-half, half)) > 0.999f, sign);
        }
    }

    [Fact]
    public void Passing_is_saved_at_once_and_whoever_comes_back_finds_all_open()
    {
        using (var walk = StartSavedGame(TILL))
        {
            Assert.True(Point("WayOut").IsBlocked());
            // Saving has to be off during the shift. That makes the second half of the test
            // meaningful: the pass must be written although nothing else is being saved.
            walk.Visit.Until(static () => !SessionManager.IsSavingEnabled, seconds: 1);
            Channel("Shift_Served").Invoke();
            // The walk ends right after this and never calls SaveBeforeLeaving, so what the next
            // walk finds must have been saved within these 0.2 seconds.
            walk.Visit.Wait(0.2f);
        }

        using (var walk = StartSavedGame("Training_Slushie"))
        {
            Assert.All((string[])["Snacks", "Till", "WayOut"], static name => Assert.False(Point(name).IsBlocked(), name));
            Assert.True(HasPack);
            Assert.True(SessionManager.IsSavingEnabled);
            Assert.True(GoalManager.GetState(TrainingGoals.Passed));
            walk.Picture("BackAgain");
        }
    }

    [Fact]
    public void Whoever_comes_back_and_repeats_class_or_shift_is_helped_and_may_walk_out()
    {
        using (var walk = StartSavedGame(TILL))
        {
            // Added before Shift_Served, so that the ride already counts as done when the pass is
            // saved. Both later walks load this state, in which the next goal is Sleet.
            SessionManager
                .instance!.GetSessionData()
                .levelSaveData.Add(new LevelSaveData(Levels.Ride.Name, levelCompleted: true, macGuffinTurnedIn: true));
            Channel("Shift_Served").Invoke();
            walk.Visit.Wait(0.2f);
        }

        // The question is left unanswered, and the shift repeated.
        using (var walk = StartSavedGame("Training_Slushie"))
        {
            walk.Visit.StandAt("Training_Entrance");
            walk.Visit.UntilSaid("Class_Again_FromTheTop");
            walk.Player.TeleportTo("Training_Snacks");
            walk.Visit.Wait(1);
            Assert.False(Visit.IsSaid("Class_Again_FromTheTop"));
            Assert.False(walk.Visit.Find<TrainerCharacter>().IsVisible);
            // Everything is passed already, so the goal points past the training until the player
            // takes the oath again. Then it changes to Lunch, and it returns to Sleet when the
            // shift is served.
            Assert.Equal(("Training_Snacks", TrainingGoals.Sleet), (Walkthrough.Here, GoalManager.GetNextGoal()));

            walk.TakeOath();
            Assert.Equal(TrainingGoals.Lunch, GoalManager.GetNextGoal());
            walk.EatLunch();
            walk.OpenShop();
            walk.Visit.Until(() => VXMusicManager.ActiveMusicData != Classroom.Tune, seconds: 5);
            Channel("Shift_Served").Invoke();
            walk.Visit.Until(() => VXMusicManager.ActiveMusicData == Classroom.Tune, seconds: 2);
            Assert.Equal(TrainingGoals.Sleet, GoalManager.GetNextGoal());
            walk.EndStep();
        }

        // The class is repeated, and left in the dark.
        using (var walk = StartSavedGame("Training_Entrance"))
        {
            walk.Visit.UntilSaid("Class_Again_FromTheTop");
            walk.Player.Answer(yes: true);
            walk.LearnThumbs();
            Assert.Equal(TrainingGoals.Handling, GoalManager.GetNextGoal());

            walk.LearnToTeleport();
            walk.LearnToGrab();
            walk.SetUpProjector();
            walk.Visit.Until(() => IsDark, seconds: 10);
            // Darkness depends on where the player is. Leaving for the snacks or the options must
            // bring the light back, and returning to the desk must darken the class again, until
            // the clapping has been learnt.
            walk.Player.TeleportTo("Training_Snacks");
            Assert.False(IsDark);
            walk.Player.TeleportTo("Training_Desk");
            Assert.True(IsDark);
            walk.GoToOptions();
            Assert.False(IsDark);
            walk.ResumeFromOptions();
            Assert.True(IsDark);
            walk.WatchSlides();
            walk.LearnToClap();
            Assert.False(IsDark);
            walk.TakeBreak();
            walk.CallOperator();
        }
    }

    [Fact]
    public void Whoever_stays_after_the_shift_is_sent_to_reception_once()
    {
        using var walk = Walkthrough.StartIn<Training>("Training_Slushie");
        Channel("Shift_Served").Invoke();
        walk.Visit.UntilSaid("Shift_Hired_Reception", seconds: 12);
        walk.Visit.Until(static () => !Visit.Bubbles.Any(), seconds: 10, "the trainer is quiet");
    }

    [Fact]
    public void The_way_out_leads_to_the_hub()
    {
        using var walk = StartAfterLunch();
        walk.Player.Drag("SnackBar_OpenLever", right: 0, down: 400);
        Channel("Shift_Served").Invoke();

        walk.ClockOut();
    }

    static bool HasPack => Player.instance!._FannyPack!.Object.ActiveSelf;

    /// <summary>
    /// Without a current lighting config, or without data in it, the name is null and the answer is
    /// false.
    /// </summary>
    static bool IsDark => LightingManager.GetCurrentConfig()?.Data?.Name == "Class_Dark";

    /// <summary>
    /// Adds the prefix, so "Till" finds Training_Till. An unknown name makes First throw, which
    /// shows a misspelt point at once.
    /// </summary>
    static VXTeleportPoint Point(string name) => VXTeleportManager.Points.First(point => point.Data.Name == $"Training_{name}");

    /// <summary>
    /// Goes through the menu and loads the training from the shared folder, where
    /// StartIn&lt;Training&gt; alone would not be given that folder. The caller owns the walk and
    /// must dispose it before starting another on the same saves.
    /// </summary>
    Walkthrough StartSavedGame(string place)
    {
        var walk = Walkthrough.StartIn<Menu>(dataFolder: _saves.Path);
        walk.Visit.LoadGame(Levels.Training, place);
        return walk;
    }

    /// <summary>
    /// The oath comes before lunch, as the trainer expects it. The caller disposes the walk.
    /// </summary>
    static Walkthrough StartAfterLunch()
    {
        var walk = Walkthrough.StartIn<Training>(TILL);
        walk.TakeOath();
        walk.EatLunch();
        return walk;
    }
}
