/// <summary>
/// Plays the Annex by the desktop controls and checks how people, things and creatures respond to
/// the player. A test starts a Walkthrough at a named place, acts through walk.Player with clicks,
/// holds, throws or signs, and then looks through walk.Visit for a spoken line, a sound or a
/// movement, or on the player's desk for a hint. Time matters throughout: the pauses between two
/// tries let the former answer go, so that it isn't taken for the next one. Start chooses between
/// day and night, and WordsOn picks the written answers from among the desk's hints.
/// </summary>
public sealed class AnswersTests
{
    /// <summary>
    /// A null item stands for an empty hand. The answer depends on person and item together: the
    /// clerk has one line for the ticket, another for the spoon and a third for the bare hand.
    /// </summary>
    [Theory]
    [InlineData("Museum_Lobby", "Guard", "spoon", "Guard_Offered_Line")]
    [InlineData("Museum_Booth", "Clerk", "green_ticket", "Clerk_Ticket_Line")]
    [InlineData("Museum_Booth", "Clerk", "spoon", "Clerk_Other_Line")]
    [InlineData("Museum_Booth", "Clerk", null, "Clerk_Dropped_Line")]
    [InlineData("Museum_Lobby", "Guard", null, "Guard_Hands1_Line")]
    [InlineData("Museum_Caveman", "Caveman", null, "Caveman_Mine_Line")]
    [InlineData("Museum_Caveman", "Caveman", "museum_crank", "Caveman_Useless_Line")]
    [InlineData("Museum_Dance", "Mummy", "pink_record", "Mummy_Asleep_Line")]
    [InlineData("DanceClub_Door", "Bouncer", "sunglasses", "Bouncer_InHand_Line")]
    [InlineData("DanceClub_Door", "Bouncer", "cloakroom_stub", "Bouncer_Offered_Line")]
    [InlineData("DanceClub_Deck", "DJ", null, "DJ_Offered_Line")]
    public void Everybody_answers_a_hand_that_is_held_out_to_them(string place, string person, string? item, string answer)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        if (item is not null)
            walk.Player.Receive(item);

        // The hand goes to the head with whatever it holds, so the same call offers a thing or
        // just the hand.
        walk.Player.BringTo(walk.Visit.Find<CharacterBase>(person).BodyRefs._Head!.Position);
        walk.Visit.UntilSaid(answer);
    }

    [Fact]
    public void What_is_laid_down_or_stroked_at_a_place_for_something_else_is_not_called_a_misfit()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: static () => Levels.AnnexOvertime);
        var isCalledMisfit = false;
        // Looks at the hints on each tick and keeps what it saw, because a hint could come and go
        // during the wait.
        walk.Visit.Ticked += () => isCalledMisfit |= walk.Player.Desk.Hints.Contains("Attach_Misfit");
        walk.Player.Receive("capsule");
        walk.Player.PutOn("CaveMatchDish");
        walk.Visit.Wait(1.5f);
        walk.Picture("laid down");
        Assert.False(isCalledMisfit, "laid down");

        walk.Player.Receive("Gem");
        walk.Player.LookAt("CatapultCup");
        // Forgets what happened while the creature was fetched and brought over the cup, so that
        // the stroke alone is judged.
        isCalledMisfit = false;
        walk.Player.Use();
        walk.Visit.Wait(1.5f);
        walk.Picture("stroked");
        Assert.False(isCalledMisfit, "stroked");
    }

    [Fact]
    public void The_guard_takes_a_lit_match_for_no_gift()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.Receive("matchbox", DesktopAction.LeftHand);
        // With the box in the left hand, this Use draws a match and the next one strikes it. It
        // has to burn before it is brought to his face.
        walk.Player.Use();
        walk.Player.Use();
        walk.Player.BringTo(walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Guard_Fire_Line");
    }

    [Fact]
    public void A_remark_that_has_been_read_goes_at_the_key_for_the_next_line_and_is_not_said_again()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman");
        var caveman = walk.Visit.Find<CharacterBase>("Caveman");
        walk.Player.Click(caveman.BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Caveman_Mine_Line");
        // The key is pressed only after the desk has named it, since that shows that the line can
        // be put away.
        walk.Visit.Until(() => walk.Player.Desk.Hints.Contains("Prompt_Next"), seconds: 3, "the line of keys names it");
        walk.Picture("remark");
        walk.Player.Continue();
        // The limit is tight: the line has to go at the key press and not linger.
        walk.Visit.Until(static () => !Visit.IsSaid("Caveman_Mine_Line"), seconds: 0.5f);

        // Taken before the click, as the pose to compare with.
        var size = caveman.Transform.LocalScale;
        walk.Player.Click();
        // A start shows in his scale. From (1, 1, 1) to (1, 1.06, 1) the distance is 0.06, which
        // is enough; at 1.04 it would not be.
        walk.Visit.Until(() => Vector3.Distance(size, caveman.Transform.LocalScale) > 0.05f, seconds: 2, "he gives a start instead");
    }

    /// <summary>
    /// The direction is part of the case: the pepper is carried into the hall, the crank out of it
    /// to the lobby.
    /// </summary>
    [Theory]
    [InlineData("pepper", "Museum_Lobby", "Museum_Hall", "Guard_Food_Line")]
    [InlineData("museum_crank", "Museum_Hall", "Museum_Lobby", "Guard_Out_Line")]
    public void The_guard_has_a_word_about_what_is_carried_through_his_arch(string item, string from, string to, string answer)
    {
        using var walk = Walkthrough.StartIn<Annex>(from);
        walk.Player.Receive(item);
        walk.Player.TeleportTo(to);
        walk.Visit.UntilSaid(answer);
    }

    [Fact]
    public void Whoever_pushes_SKY_sees_by_the_light_and_reads_what_it_has_done()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Dinosaur");
        var lamps = Scenes.FindAll<Light>();
        // Notes the colours before the push, in the order of the lamps, so that the second list
        // can be compared entry by entry.
        var colors = lamps.ConvertAll(static lamp => lamp.Color);
        walk.Player.Push("sky_button");
        // Asked without a wait: the words must be there at the push, though the light takes its
        // time.
        Assert.True(walk.Player.Desk.Hints.Contains("Dinosaurs_SkyTurns"));
        walk.Visit.Wait(4);
        // The lists differ as soon as one lamp has changed, so lamps that keep their colour do no
        // harm.
        Assert.NotEqual(colors, lamps.ConvertAll(static lamp => lamp.Color));
    }

    [Fact]
    public void The_guard_minds_a_hand_at_the_very_top_of_his_cap()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        // Aims 0.15 units above the hat's own position, where the click must still count as one on
        // the cap.
        walk.Player.Click(walk.Visit.Find<CharacterBase>("Guard").Object.Part("hat").Transform.Position + 0.15f * Vector3.UnitY);
        walk.Visit.UntilSaid("Guard_Cap_Line");
    }

    [Theory]
    [InlineData("DanceClub_Door", "Dancer1")]
    [InlineData("DanceClub_Floor", "Dancer4")]
    public void Dancers_answer_from_afar_for_as_long_as_they_dance(string place, string dancer)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        walk.Player.Click(walk.Visit.Find<CharacterBase>(dancer).BodyRefs._Head!.Position);
        walk.Visit.UntilSaid($"{dancer}_Busy_Line");

        // Announces the sleepy music on its channel, so no record has to be fetched and played.
        NamedAssets.Channel<IntEventData>("Club_MusicChanged").Invoke((int)DanceClubRecordPlayer.MusicType.Sleepy);
        walk.Visit.Until(() => Visit.Bubbles.Count == 0, seconds: 1, "the sleeper is silent");
        // Ten seconds let the dancer fall asleep and what was said before die away.
        walk.Visit.Wait(10);
        // Emptied right before the click, so that a grumble found afterwards must have come after
        // it.
        walk.Visit.PlayedSounds.Clear();
        walk.Player.Click(walk.Visit.Find<CharacterBase>(dancer).BodyRefs._Head!.Position);
        walk.Visit.Wait(1.5f);
        // A sleeper has a sound for an answer but no words; the line from before would show up
        // here as a bubble.
        Assert.Empty(Visit.Bubbles);
        Assert.Contains("Dancer_Grumble", walk.Visit.PlayedSounds);
    }

    [Theory]
    [InlineData("Bathroom_Toilet", "Dunk")]
    [InlineData("Museum_Caveman", "Burble")]
    [InlineData("DanceClub_Deck", "Fader")]
    public void A_creature_in_its_hiding_place_wriggles_when_a_hand_reaches_for_it(string place, string name)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        var creature = walk.Visit.Find<ZedAveveBase>(name);
        walk.Player.LookAt(creature._BodyCenter.Position);
        // The wriggle turns the animated model and not the creature's own transform, so the
        // model's rotation is the one to watch.
        var model = creature._Anim.GetAnimator()!.Transform;
        var rest = model.LocalRotation;
        walk.Player.Click();
        // Until checks again and again, so it is enough that the model passes 8 degrees once; it
        // may have swung back by the end.
        walk.Visit.Until(() => Rotations.Angle(rest, model.LocalRotation) > 8, seconds: 1.5f, $"{name} wriggles");
    }

    /// <summary>
    /// The last row alone runs in overtime. The others leave isNight at false.
    /// </summary>
    [Theory]
    [InlineData("Museum_Booth", "lever_egypt")]
    [InlineData("Museum_Hall", "dummy")]
    [InlineData("Museum_Booth", "key_board")]
    [InlineData("Museum_Office", "doughnut")]
    [InlineData("Museum_Caveman", "catapult_arm")]
    [InlineData("Museum_Caveman", "stone_bowl")]
    [InlineData("DanceClub_Door", "neon_sign")]
    [InlineData("Bathroom_Tub", "towel")]
    [InlineData("Bathroom_Tub", "shower_curtain")]
    [InlineData("Bathroom_Tub", "foam")]
    [InlineData("Museum_Dinosaur", "right_leg", true)]
    public void What_is_only_there_to_be_looked_at_gives_a_little(string place, string name, bool isNight = false)
    {
        using var walk = Start(place, isNight);
        var thing = Visit.FindObject(name).Transform;
        var rest = thing.LocalRotation;
        // An object's own position can lie at a hinge or an edge, so the aim is the middle of what
        // is drawn of it.
        walk.Player.LookAt(Renderer.BoundsOf(thing.Object).Centre);
        walk.Player.Click();
        // Three degrees from the pose before the click are enough, at whichever moment within the
        // limit they are reached.
        walk.Visit.Until(() => Rotations.Angle(rest, thing.LocalRotation) > 3, seconds: 1.5f, $"{name} wobbles");
    }

    [Theory]
    [InlineData("Bathroom_Tub", "Duck", "Duck_Squeak")]
    [InlineData("Museum_Dinosaur", "Nose", "zedAveve_sneeze")]
    [InlineData("Museum_Dinosaur", "Ribs", "Dino_Marimba_Single")]
    public void What_looks_as_if_it_had_a_voice_has_one(string place, string thing, string voice)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        // Here the objects' own positions serve as the aim, so they must lie where a click can hit
        // the thing.
        walk.Player.Click(Visit.FindObject(thing).Transform.Position);
        walk.Visit.Until(() => walk.Visit.PlayedSounds.Contains(voice), seconds: 1.5f);
    }

    [Fact]
    public void The_cabinets_door_swings_once_it_is_open()
    {
        using var walk = Walkthrough.StartIn<Annex>("Bathroom_Sink");
        // Opens the cabinet by its channel, without key or lock.
        AnnexChannels.CabinetOpened.Invoke();
        walk.Visit.Wait(2);
        var door = Visit.FindObject("cabinet_door").Transform;
        // Taken after two seconds, when the door has come to rest. Taken sooner, the opening
        // itself would pass for the swing.
        var rest = door.LocalRotation;
        walk.Player.Click(Renderer.BoundsOf(door.Object).Centre);
        walk.Visit.Until(() => Rotations.Angle(rest, door.LocalRotation) > 5, seconds: 1.5f);
        walk.Visit.Wait(3);
        // The swing must die out where it began: after three seconds the door is back in its open
        // pose to within 0.1 degrees.
        Assert.Equal(0, Rotations.Angle(rest, door.LocalRotation), 0.1f);
    }

    [Theory]
    [InlineData(DesktopAction.ThumbsDown)]
    [InlineData(DesktopAction.Clap)]
    [InlineData(DesktopAction.RaiseHand)]
    public void The_guard_answers_a_sign_that_is_meant_for_him(DesktopAction sign)
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        // At the start the player isn't looking at the guard, so the sign is meant for nobody and
        // must stay without an answer.
        walk.Player.Click(sign);
        walk.Visit.Wait(1);
        Assert.False(Visit.IsSaid("Guard_Greeted_Line"));
        walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position);
        // The same sign again, and the look at his head is what has changed.
        walk.Player.Click(sign);
        walk.Visit.UntilSaid("Guard_Greeted_Line");
    }

    [Theory]
    [InlineData("Museum_Caveman", "Caveman")]
    [InlineData("DanceClub_Door", "Bouncer")]
    [InlineData("DanceClub_Deck", "DJ")]
    [InlineData("DanceClub_Floor", "Dancer4")]
    public void Busy_people_give_a_start_when_they_are_greeted(string place, string name)
    {
        using var walk = Walkthrough.StartIn<Annex>(place);
        var person = walk.Visit.Find<CharacterBase>(name);
        var size = person.Transform.LocalScale;
        // The clap counts as a greeting for whoever is looked at, so the look must come first.
        walk.Player.LookAt(person.BodyRefs._Head!.Position);
        walk.Player.Tap(DesktopAction.Clap);
        // The answer is a movement and no line: a change of scale by more than 0.05, which may be
        // over again when the wait ends.
        walk.Visit.Until(() => Vector3.Distance(size, person.Transform.LocalScale) > 0.05f, seconds: 2, $"{name} gives a start");
    }

    [Fact]
    public void Fire_in_his_face_makes_the_guard_jump_and_complain()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        var mouth = Scenes.FindAll<PlayerMouth>()[0];
        // Raises the metal alarm by its channel, with no metal about, and gives the guard a second
        // to respond before the first flame.
        NamedAssets.Channel("Detector_Metal").Invoke();
        walk.Visit.Wait(1);
        foreach (var answer in (string[])["Guard_Burnt1_Line", "Guard_Burnt2_Line"])
        {
            // Aimed anew in both rounds, because the jump may have moved his head.
            walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position);
            // Starts the flame at the mouth itself, so the player needn't eat anything hot first.
            mouth.StartRoutine(mouth.FlameRoutine());
            walk.Visit.Wait(1.2f);
            walk.Picture($"{answer}");
            walk.Visit.UntilSaid(answer);
            Assert.Contains("Guard_Yelp", walk.Visit.PlayedSounds);
            // Lets flame and complaint pass before the next round, which expects the second line.
            walk.Visit.Wait(4);
        }
    }

    [Fact]
    public void The_clerk_falls_silent_about_the_slot_once_it_is_found()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Booth");
        walk.Player.Receive(AnnexItems.DinoTicket.Name);
        walk.Player.BringTo(walk.Visit.Find<CharacterBase>("Clerk").BodyRefs._Head!.Position);
        // The line must have been said before the ticket goes in; otherwise its absence at the end
        // would prove nothing.
        walk.Visit.UntilSaid("Clerk_Ticket_Line");
        walk.Player.PutOn("Ticket slot");
        walk.Visit.Wait(0.6f);
        // Checked 0.6 seconds after the ticket went in, so the line must be cut off by that.
        Assert.False(Visit.IsSaid("Clerk_Ticket_Line"));
    }

    [Fact]
    public void The_bouncer_has_an_answer_to_fire_and_thumbs()
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Door");
        // This look serves both halves of the test: the sign is made towards him, and the flame
        // goes the same way.
        walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Bouncer").BodyRefs._Head!.Position);
        walk.Player.Click(DesktopAction.ThumbsDown);
        walk.Visit.UntilSaid("Bouncer_Thumb_Line");
        Scenes.FindAll<PlayerMouth>()[0].StartRoutine(Scenes.FindAll<PlayerMouth>()[0].FlameRoutine());
        walk.Visit.UntilSaid("Bouncer_Fire_Line");
    }

    /// <summary>A click puts it in, and so does a long press that ends there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pipe_fits_while_the_other_hand_holds_the_cap_aside(bool isHeldThere)
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Bar");
        walk.Player.Receive(AnnexItems.Pipe.Name);
        walk.Player.Hold("pipe_cap", DesktopAction.LeftHand);
        // Drags the cap aside while the left hand keeps hold of it, which bares the brackets for
        // the pipe in the right.
        walk.Player.MoveMouse(0, -500);
        if (isHeldThere)
            walk.Player.Hold();
        else
            walk.Player.Put();

        // Ends the long press in the one case and lets go of what is still held in the other. The
        // pipe must be in its place by then or soon after.
        walk.Player.Release();
        walk.Visit.Until(
            () => walk.Visit.Find<ItemAttachPoint>(AnnexItems.PipeBrackets.Name).AttachedItem is not null,
            seconds: 2,
            "the pipe is in its brackets"
        );
    }

    /// <summary>
    /// A row names the place, the thing and the term of its answer. The last three run in overtime,
    /// where the capsule, the feather and the small button are clicked.
    /// </summary>
    [Theory]
    [InlineData("Elevator", "plan_b_lid", "Annex_PlanBShut")]
    [InlineData("Museum_Staff", "staff_door", "Museum_CapWanted")]
    [InlineData("Bathroom_Sink", "teal_pipe", "Bathroom_HoldsOn")]
    [InlineData("Museum_Dinosaur", "SkeletonLeftLeg", "Attach_Empty")]
    [InlineData("Museum_Caveman", "CaveMatchDish", "Attach_Empty")]
    [InlineData("DanceClub_Floor", "fader_place", "Club_FaderClings")]
    [InlineData("DanceClub_Door", "Coats", "Club_CoatsOfOthers")]
    [InlineData("Museum_Booth", "key_board", "Attach_Empty")]
    [InlineData("Bathroom_Toilet", "Dunk", "Bathroom_DunkStays")]
    [InlineData("Bathroom_Sink", "soap", "Bathroom_SoapSlips")]
    [InlineData("Bathroom_Tub", "Duck", "Bathroom_DuckOnDuty")]
    [InlineData("Bathroom_Tub", "shower_curtain", "Answer_ForShow")]
    [InlineData("Bathroom_Tub", "sunglasses", "Bathroom_GlassesStuck")]
    [InlineData("Museum_Caveman", "Catapult's trigger", "Dinosaurs_CatapultRests")]
    [InlineData("Museum_Caveman", "catapult_arm", "Dinosaurs_CatapultRests")]
    [InlineData("Museum_Booth", "Ticket slot", "Attach_Empty")]
    [InlineData("Bathroom_Sink", "cabinet_lock", "Answer_Locked")]
    [InlineData("Museum_Lobby", "Tuba", "Museum_Confiscated")]
    [InlineData("Museum_Hall", "dummy", "Answer_ForShow")]
    [InlineData("Museum_Hall", "cap_button", "Museum_CapsuleSealed", true)]
    [InlineData("Museum_Lobby", "feather_11", "Dinosaurs_FeatherLost", true)]
    [InlineData("DanceClub_Deck", "button_small", "Club_NoRecord", true)]
    public void What_cannot_be_had_says_why(string place, string thing, string answer, bool isNight = false)
    {
        using var walk = Start(place, isNight);
        walk.Player.Click(thing);
        walk.Visit.Wait(0.5f);
        // Compares the whole list, so a second answer from a neighbouring thing fails as surely as
        // a missing one.
        Assert.Equal([answer], WordsOn(walk));
        // Back to where they came from: many of these hang overhead.
        walk.Player.MoveMouse(1800, 0);
        // The words belong to what the mouse points at and must go when it points elsewhere.
        Assert.Empty(WordsOn(walk));
    }

    [Fact]
    public void Whoever_wears_sunglasses_is_answered_too()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Dance");
        walk.Player.Receive(AnnexItems.Sunglasses.Name);
        walk.Player.Use();
        // Leaves a second for the glasses to get from the hand to the face before the next click.
        walk.Visit.Wait(1);
        walk.Player.Click("blue_record");
        walk.Visit.Wait(0.8f);
        // The record's usual answer has to come although the player is wearing something.
        Assert.True(walk.Player.Desk.Hints.Contains("Egypt_RecordHeld"));
    }

    /// <summary>On its way a hand passes other things, which must not take that for a try.</summary>
    [Theory]
    [InlineData("DanceClub_Deck", "capsule_knob")]
    [InlineData("DanceClub_Door", "Eon")]
    [InlineData("DanceClub_Bar", "night_bottle", "bottle_stand_top")]
    public void Nothing_complains_of_a_hand_that_gets_what_it_wants(string place, string item, string? destination = null)
    {
        using var walk = Walkthrough.StartIn<Annex>(place, level: static () => Levels.AnnexOvertime);
        // Eon needs preparation: the capsule goes to the cloakroom's shelf, is set to state 0, in
        // which Eon is due, and is opened by its button. Until then there is no creature for the
        // hand to take.
        if (item == "Eon")
        {
            var shelf = AttachPointManager.GetAttachPoint(AnnexItems.CloakroomShelf)!;
            walk.Visit.Find<TimeCapsule>().Object.Get<AttachableItem>()!.ForceAttach(shelf, forceDetachFirst: true);
            walk.Visit.Find<TimeCapsule>().SetState(0);
            walk.Player.LookAt("cap_button");
            // Steps forward after looking at the button, so that the step leads towards it and
            // brings it within reach.
            walk.Player.Step(DesktopAction.Forward, seconds: 0.6f);
            walk.Player.Click("cap_button");
            walk.Visit.Wait(1.5f);
        }

        if (destination is not null)
        {
            // Aside, the cap bares the brackets for the pipe beside the stand.
            walk.Player.Drag("pipe_cap", 0, -500);
            // Fetched before the watch on complaints begins, like the rest of the preparation.
            walk.Player.Receive(item);
        }

        var complaints = new HashSet<string>();
        // Set after the preparations, so that hints they caused don't count. Gathers the written
        // answers on each tick, since one might vanish before the end; the set keeps a term once,
        // however long it shows.
        walk.Visit.Ticked = () =>
            complaints.UnionWith(
                walk.Player.Desk.Hints.All.ToArray().Where(static hint => hint.Icon == HintIcon.None).Select(static hint => hint.Term)
            );
        if (destination is null)
            walk.Player.Take(item);
        else
            walk.Player.PutOn(destination);

        // The watch goes on for another second, to catch a complaint that comes after the hand has
        // arrived.
        walk.Visit.Wait(1);
        walk.Picture($"{item}");
        Assert.Empty(complaints);
    }

    [Fact]
    public void The_sunglasses_stay_in_the_window_frame_above_the_bar_and_the_third_try_learns_why()
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Bar");
        AnnexChannels.OrientationChosen.Invoke((int)Bathroom.Deck.Tub);
        // The choice is announced on the channel and the floor is turned by this call. Both must
        // get the same deck, or the room and what the game believes about it would differ.
        walk.Visit.Find<FloorRotator>().Rotate((int)Bathroom.Deck.Tub);
        walk.Visit.Wait(1);
        walk.Player.Step(DesktopAction.Forward, seconds: 0.5f);
        // Two tries get the plain answer, and the third gets the one that explains more.
        foreach (var answer in (string[])["Bathroom_GlassesStuck", "Bathroom_GlassesStuck", "Bathroom_GlassesWouldFall"])
        {
            walk.Player.Click("sunglasses");
            walk.Visit.Wait(0.5f);
            Assert.True(walk.Player.Desk.Hints.Contains(answer));
            // Keeps the tries apart. Without the pause the first answer might still be showing and
            // satisfy the second check.
            walk.Visit.Wait(4);
        }
    }

    /// <summary>
    /// The stub is offered once by a click with the hand that holds it and once by a throw; the
    /// bouncer must refuse both with the same line.
    /// </summary>
    [Theory]
    [InlineData(DesktopAction.RightHand)]
    [InlineData(DesktopAction.Throw)]
    public void The_cloakrooms_ticket_fetches_no_coat(DesktopAction way)
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Door");
        walk.Player.Receive(AnnexItems.Stub.Name);
        walk.Player.Click("Coats", way);
        walk.Visit.UntilSaid("Bouncer_Coat_Line");
    }

    [Fact]
    public void The_guard_takes_neither_a_throw_nor_a_hand_raised_elsewhere_for_a_wave()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Guard").BodyRefs._Head!.Position);
        walk.Visit.Wait(1);
        walk.Player.Receive(AnnexItems.Spoon.Name);
        walk.Player.ThrowAt("block_place");
        // The throw gets a line of its own from him, which also shows that it was noticed.
        walk.Visit.UntilSaid("Guard_Zapped_Line");
        // Turns the player away from the guard. A hand raised towards him would count as a
        // greeting and rightly be answered.
        walk.Player.LookAt("spoon_place");
        // Lets his remark about the throw pass, so that it can't keep him from speaking when the
        // hand goes up.
        walk.Visit.Wait(8);
        walk.Player.Click(DesktopAction.RaiseHand);
        walk.Visit.Wait(2);
        Assert.False(Visit.IsSaid("Guard_Greeted_Line"));
    }

    [Fact]
    public void After_lunch_the_caveman_speaks_of_the_creature_in_his_throat()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman");
        // Sets the state after lunch directly, so no meat has to be fed to him first.
        walk.Visit.Find<NeanderthalMuseumDiorama>().SetState((int)NeanderthalMuseumDiorama.State.NoMeat);
        walk.Player.Click(walk.Visit.Find<CharacterBase>("Caveman").BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Caveman_Stuck_Line");
    }

    /// <summary>Each line must leave a way on: the button that has no more lunch still makes him burp.</summary>
    [Fact]
    public void The_lunch_button_speaks_of_burps_until_the_caveman_has_coughed_up_the_creature()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman");
        walk.Visit.Find<NeanderthalMuseumDiorama>().SetState((int)NeanderthalMuseumDiorama.State.NoMeat);
        // Two pushes make him burp, and the third brings the creature up with another line. The
        // order of the lines is therefore the count of the pushes.
        foreach (var line in (string[])["Caveman_Burping_Line", "Caveman_Burping_Line", "Caveman_Full_Line"])
        {
            walk.Player.Push("lunch_button");
            walk.Visit.UntilSaid(line);
            // A remark isn't repeated sooner.
            walk.Visit.Wait(12);
        }

        // Reads the state that is kept for saving, so the creature is out for a later game as
        // well.
        Assert.Equal(ZedAveveBase.State.Revealed, Creatures.Burble.SavedState);
    }

    [Fact]
    public void Fog_makes_the_caveman_sneeze_and_frees_no_throat()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Caveman");
        walk.Visit.Find<NeanderthalMuseumDiorama>().SetState((int)NeanderthalMuseumDiorama.State.NoMeat);
        walk.Player.Receive(AnnexItems.Canister.Name);
        // Looking at him is enough to bring the fog to his face; Use isn't called in this test.
        walk.Player.LookAt(walk.Visit.Find<CharacterBase>("Caveman").BodyRefs._Head!.Position);
        walk.Visit.UntilSaid("Caveman_Nose_Line");
        // Exactly one sneeze must be heard: none and two would both fail.
        Assert.Single(walk.Visit.PlayedSounds, static sound => sound == "zedAveve_sneeze");
    }

    [Fact]
    public void A_wrong_key_does_not_fit_the_clerks_cabinet()
    {
        using var walk = Walkthrough.StartIn<Annex>("Bathroom_Sink");
        walk.Player.Receive(AnnexItems.RestroomKey.Name);
        walk.Player.BringTo("cabinet_lock");
        // Asked right after the hand has arrived, with no wait, so the misfit must be reported at
        // the touch.
        Assert.True(walk.Player.Desk.Hints.Contains("Attach_Misfit"));
    }

    [Fact]
    public void What_would_help_is_told_from_the_third_try_on()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Dinosaur");
        // The third answer says more than the first two, and the fourth try repeats it: the count
        // doesn't start over.
        string[] answers = ["Dinosaurs_TicketHeld", "Dinosaurs_TicketHeld", "Dinosaurs_TicketHeldUntil", "Dinosaurs_TicketHeldUntil"];
        foreach (var answer in answers)
        {
            walk.Player.BringTo("gold_ticket");
            Assert.True(walk.Player.Desk.Hints.Contains(answer));
            // Five seconds between tries, so that a new answer is seen and not the last one still
            // on show.
            walk.Visit.Wait(5);
        }
    }

    [Fact]
    public void Whoever_sets_off_the_case_three_times_learns_where_there_is_fog()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Case");
        // The count is kept over separate alarms: two plain answers, then the one that tells of
        // the fog.
        foreach (var answer in (string[])["Dinosaurs_LightFelt", "Dinosaurs_LightFelt", "Dinosaurs_LightInFog"])
        {
            walk.Player.Click("left_bone");
            walk.Visit.Wait(0.5f);
            Assert.True(walk.Player.Desk.Hints.Contains(answer));
            // Longer than the half second before the check, so that the alarm has passed when the
            // hand reaches in again.
            walk.Visit.Wait(6);
        }
    }

    [Fact]
    public void The_guard_tells_whoever_lays_metal_on_his_mat_what_would_bring_him_there()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        walk.Player.Receive(AnnexItems.Spoon.Name);
        walk.Player.Click("block_place");
        walk.Visit.UntilSaid("Guard_Mat1_Line");
        // Takes the spoon back off the mat, so that it can be laid there a second time and bring
        // the second line.
        walk.Player.Grab(AnnexItems.Spoon.Name);
        walk.Player.Click("block_place");
        walk.Visit.UntilSaid("Guard_Mat2_Line");
    }

    /// <summary>The key was taken last, but only the canister has a use.</summary>
    [Fact]
    public void The_use_key_means_the_canister_and_says_which_hand_its_valve_needs()
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Bar");
        walk.Player.Receive(AnnexItems.Canister.Name);
        // With the left hand free, Use is on offer and lacks nothing.
        Assert.Contains(walk.Player.Desk.Hints.All.ToArray(), static hint => hint is { Action: DesktopAction.Use, LacksHand: false });
        walk.Player.Take(AnnexItems.RestroomKey.Name, DesktopAction.LeftHand);
        // The key fills the left hand. Use still means the canister, but the hand for its valve is
        // now missing.
        Assert.Contains(walk.Player.Desk.Hints.All.ToArray(), static hint => hint is { Action: DesktopAction.Use, LacksHand: true });
        walk.Player.Click(DesktopAction.Use);
        // Pressing the key anyway must give the reason in words and not just do nothing.
        Assert.Contains("Desk_NeedOtherHand", walk.Player.Desk.Hints.All.ToArray().Select(static hint => hint.Term));
    }

    [Fact]
    public void A_key_that_is_too_far_from_its_lock_stays_in_the_hand()
    {
        using var walk = Walkthrough.StartIn<Annex>("Museum_Lobby");
        AnnexChannels.OrientationChosen.Invoke((int)Bathroom.Deck.Window);
        // Turns the bathroom to the deck on which the window with the padlock can be seen from the
        // lobby.
        walk.Visit.Find<FloorRotator>().Rotate((int)Bathroom.Deck.Window);
        walk.Visit.Wait(1);
        walk.Player.Receive(AnnexItems.RestroomKey.Name);
        walk.Player.LookAt("padlock");
        // The hint must be there at the mere look, before the player has tried to put the key in.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_TooFarToPut"));
        walk.Player.Put();
        // Trying changes nothing about the advice: the same hint stays, and the one about stepping
        // closer doesn't join it.
        Assert.True(walk.Player.Desk.Hints.Contains("Desk_TooFarToPut") && !walk.Player.Desk.Hints.Contains("Desk_StepCloser"));
        Assert.Equal(AnnexItems.RestroomKey.Name, DeskPlayer.HeldBy());
        // Brought to 0.2 units beside the padlock, the key does reach it, and the rattle proves
        // the touch.
        walk.Player.BringTo(Visit.FindObject("padlock").Transform.Position + new Vector3(0.2f, 0, 0));
        Assert.Contains("Bathroom_Lock_Rattle", walk.Visit.PlayedSounds);
    }

    /// <summary>The glass above the padlock means it too, also from a step nearer.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    public void A_click_on_the_locked_window_puts_its_key_into_the_padlock(float secondsForward)
    {
        using var walk = Walkthrough.StartIn<Annex>("DanceClub_Bar");
        AnnexChannels.OrientationChosen.Invoke((int)Bathroom.Deck.Tub);
        walk.Visit.Find<FloorRotator>().Rotate((int)Bathroom.Deck.Tub);
        walk.Visit.Wait(1);
        walk.Player.Receive(AnnexItems.RestroomKey.Name);
        // Looks at the padlock before stepping, so that the way forward leads towards it. With 0
        // seconds the player stays where they are.
        walk.Player.LookAt("padlock");
        walk.Player.Step(DesktopAction.Forward, secondsForward);
        // Aims 0.35 units above the padlock, at the glass. The key must still find its way into
        // the lock below.
        walk.Player.PutOn(Visit.FindObject("padlock").Transform.Position + 0.35f * Vector3.UnitY);
        Assert.Equal((int)BathroomLock.State.Unlocked, walk.Visit.Find<BathroomLock>().CurrentStateIndex);
    }

    /// <summary>
    /// The written answers are the hints without an icon; those with one are left out. ToArray runs
    /// at the call, so the result shows the hints of that moment, even if it is read later.
    /// </summary>
    static IEnumerable<string> WordsOn(Walkthrough walk) =>
        walk.Player.Desk.Hints.All.ToArray().Where(static hint => hint.Icon == HintIcon.None).Select(static hint => hint.Term);

    /// <summary>
    /// By day it passes null for the level, which leaves the choice to StartIn.
    /// </summary>
    static Walkthrough Start(string place, bool isNight) =>
        Walkthrough.StartIn<Annex>(place, level: isNight ? static () => Levels.AnnexOvertime : null);
}
