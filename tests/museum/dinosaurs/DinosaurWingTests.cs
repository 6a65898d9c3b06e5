/// <summary>The dinosaur wing, played with mouse and keyboard. What other rooms give is put into the player's reach.</summary>
public sealed class DinosaurWingTests : IDisposable
{
    /// <summary>
    /// Stays null until a test calls Start, which is why Dispose asks before it disposes. A level
    /// that fails to load would otherwise hide its own error behind a second one.
    /// </summary>
    Walkthrough _walk = null!;

    /// <summary>
    /// Begins the wing by day or in overtime, then opens its teleport points. A test calls this
    /// before anything else, because the Visit property and the helpers read the walk that is set
    /// here.
    /// </summary>
    void Start(bool isOvertime = false)
    {
        _walk = Walkthrough.StartIn<Annex>("Museum_Caveman", level: isOvertime ? static () => Levels.AnnexOvertime : null);
        OpenWing();
    }

    /// <summary>
    /// Makes the three points of the wing available without the progress that would open them. It
    /// works on the level that is loaded now, so it has to run again after a reload.
    /// </summary>
    void OpenWing()
    {
        foreach (var point in (string[])["Museum_Dinosaur", "Museum_Caveman", "Museum_Case"])
            Visit.Find<VXTeleportPoint>(point).SetPointAccessibility(VXTeleportPoint.Accessibility.Available);
    }

    Visit Visit => _walk.Visit;

    public void Dispose() => _walk?.Dispose();

    [Fact]
    public void The_crank_stands_on_its_plinth_for_the_taking()
    {
        Start();
        _walk.TakeCrank();
    }

    [Fact]
    public void The_caveman_gives_up_his_lunch_once_he_has_a_fire()
    {
        Start();
        // The order matters: the matches must lie in the dish before the fire can be lit, and the
        // caveman parts with the bone only once the fire burns.
        PlaceMatches();
        _walk.LightFire();
        _walk.FeedCaveman();
        var bone = Visit.FindObject("drumstick").Transform.Position;
        // The bone must come to rest more than 0.5 farther along Z than the player's head, which
        // puts it in front of him where he can see and grab it.
        Assert.True(bone.Z > Player.instance!.Head.Transform.Position.Z + 0.5f, $"the bone lies at {bone}, out of the player's view");
        Assert.Equal(
            (int)TriggeredObjectBase.State.Forward,
            Visit.Find<MaterialBlenderTriggeredObject>("fire_sign_soon").CurrentStateIndex
        );
        _walk.FindBurble();
        _walk.Player.Put();
        _walk.FitRightLeg();
        Assert.Equal((int)DinoMuseumDiorama.State.RightLeg, Visit.Find<DinoMuseumDiorama>().CurrentStateIndex);
    }

    [Fact]
    public void The_bone_is_quiet_in_the_hand()
    {
        Start();
        PlaceMatches();
        _walk.LightFire();
        _walk.FeedCaveman();
        _walk.Player.Take("drumstick");
        Visit.Wait(1);
        // Taking the bone may make a sound, so the list is emptied one second later. The three
        // seconds after that must be silent, and the joined text names the culprits in a failure.
        Visit.PlayedSounds.Clear();
        Visit.Wait(3);
        Assert.Equal("", string.Join(' ', Visit.PlayedSounds));
    }

    [Fact]
    public void Whoever_wants_the_bone_in_the_cavemans_hair_hears_which_one_comes_loose()
    {
        Start();
        _walk.Player.Hold(Visit.Find<NeanderthalCharacter>().Object.Part("hat").Transform.Position);
        Visit.UntilSaid("Caveman_HairBone_Line");
    }

    /// <summary>From where the player stands, the window repeats his words over his head.</summary>
    [Fact]
    public void The_cavemans_words_leave_the_bone_in_his_hair_clear()
    {
        Start();
        var head = Visit.Find<NeanderthalCharacter>().Object.GetInChildren<HeadOutline>()!;
        _walk.Player.LookAt(Visit.Find<NeanderthalCharacter>().Object.Part("mouth").Transform.Position);
        NamedAssets.Channel("Dinosaurs_LunchPushed").Invoke();
        Visit.UntilSaid("Caveman_Raw1_Line");
        // A layout of its own is updated for a window of 1280 by 720, with a whole second passing
        // so that the caption has time to appear.
        var captions = new CaptionLayout();
        captions.Update(new Vector2(1280, 720), seconds: 1);
        Assert.True(captions.IsShown);
        // Dividing height by depth projects the top of the head onto the view. A point 0.3 above
        // the line of sight and 2 away lies at 0.15, so the lower edge of the caption must then be
        // at 0.13 or higher.
        var top = Headset.HeadCamera!.Transform.PointToLocal(head.Top);
        Assert.InRange(captions.Area.Low.Y, top.Y / top.Z - 0.02f, 1);
    }

    [Fact]
    public void Whoever_takes_the_low_cloud_for_fog_hears_that_it_is_none()
    {
        Start();
        _walk.FindAlto();
        _walk.Player.Pocket();
        // The hand goes to the middle of the cloud as seen from above, but at a height of 1.25.
        // The find from before was pocketed first, so the hand is empty when it touches the cloud.
        _walk.Player.Hold(Visit.FindObject("low_cloud").Get<Renderer>()!.Bounds.Centre with { Y = 1.25f });
        Visit.Wait(1);
        _walk.Picture("cloud");
        Assert.Contains(Scenes.FindAll<KeyPrompt>(), static prompt =>
            prompt is { Enabled: true, Object.Name: "Dinosaurs_CloudFelt answer" }
        );
    }

    [Fact]
    public void The_beams_vanish_one_dial_at_a_time()
    {
        Start();
        _walk.Player.Receive(AnnexItems.Canister.Name);
        _walk.BeatLasers();
    }

    [Fact]
    public void Turning_the_dials_with_the_canister_in_the_other_hand_trips_no_beam()
    {
        var alarms = 0;
        Start();
        _walk.Player.Receive(AnnexItems.Canister.Name);
        _walk.GoTo("Museum_Case");
        // Counting starts only when the player is at the case with the canister in hand, so
        // nothing that happens on the way there can spoil the result.
        NamedAssets.Channel("Dinosaurs_CaseTriggered").Subscribe(() => alarms++);
        foreach (var dial in (string[])["SecurityDial_green", "SecurityDial_blue"])
        {
            // The left hand turns the dial while the canister stays in the other one. Looking at
            // the middle of the case after each drag swings the held canister towards the beams,
            // where it must trip none.
            _walk.Player.Drag(dial, 150, 0, DesktopAction.LeftHand);
            _walk.Player.LookAt("case_middle");
        }

        Assert.Equal(0, alarms);
    }

    [Fact]
    public void Using_the_pack_close_to_the_case_trips_no_beam()
    {
        var alarms = 0;
        Start();
        _walk.Player.Receive(AnnexItems.Canister.Name);
        _walk.GoTo("Museum_Case");
        _walk.Player.LookAt("case_middle");
        _walk.Player.Step(DesktopAction.Forward, seconds: 2);
        // The step forward comes before the subscription, so only putting the canister away and
        // taking it out again are judged.
        NamedAssets.Channel("Dinosaurs_CaseTriggered").Subscribe(() => alarms++);

        _walk.Player.Pocket();
        // The two checks of the held object prove that the canister really went into the pack and
        // came out again. Without them a refused action would also leave the count at 0.
        Assert.Null(DeskPlayer.HeldBy());
        _walk.Player.TakeFromPocket(AnnexItems.Canister.Name);
        Assert.Equal(AnnexItems.Canister.Name, DeskPlayer.HeldBy());
        Assert.Equal(0, alarms);
    }

    [Fact]
    public void On_two_legs_the_skeleton_roars_and_offers_its_ticket()
    {
        Start();
        foreach (var bone in (string[])["drumstick", "left_bone"])
        {
            _walk.Player.Receive(bone);
            _walk.FitLeg(bone == "drumstick" ? "SkeletonRightLeg" : "SkeletonLeftLeg");
        }

        Assert.Equal((int)DinoMuseumDiorama.State.BothLegs, Visit.Find<DinoMuseumDiorama>().CurrentStateIndex);
        _walk.TakeGoldTicket();
    }

    [Fact]
    public void The_second_leg_may_land_while_the_skeleton_still_points_out_that_it_is_missing()
    {
        Start();
        _walk.Player.Receive("drumstick");
        _walk.FitLeg("SkeletonRightLeg");
        var skeleton = Visit.Find<DinoMuseumDiorama>();
        // The push starts the skeleton's sequence, and the second leg is attached 0.4 seconds into
        // it. Attaching by force skips the hand, so the timing does not depend on how fast the
        // player aims.
        skeleton._Listeners.OnButtonPushed!.Invoke();
        Visit.Wait(0.4f);
        Visit.FindObject("left_bone").Get<AttachableItem>()!.ForceAttach(skeleton._LeftLegAttachPoint, forceDetachFirst: true);
        Visit.Wait(4);
        _walk.Player.Take(AnnexItems.EgyptTicket.Name);
        Visit.Wait(4);
        // The flag must be cleared at the end, as a sequence that never finishes would leave the
        // button dead. The text describes the state that is wanted.
        Assert.False(skeleton._Anim.GetBool(AnimHashIDs.SEQUENCE_PLAYING_BOOL), "the button works again");
    }

    [Fact]
    public void Two_turns_of_the_sky_bring_the_low_cloud_to_the_railing()
    {
        Start();
        _walk.FindAlto();
    }

    [Fact]
    public void By_night_the_skeleton_gives_away_the_secret_of_the_case()
    {
        Start(isOvertime: true);
        _walk.TakeCodeRing();
        _walk.FindGem();
        Assert.Contains("BoneCase_Beams_Off", _walk.Visit.PlayedSounds);
    }

    [Fact]
    public void By_night_the_pterodactyl_swaps_its_creature_for_an_egg()
    {
        Start(isOvertime: true);
        _walk.Player.Receive(AnnexItems.Egg.Name);
        _walk.FindKite();
    }

    [Fact]
    public void A_hand_through_the_beams_sinks_the_bone_and_spins_both_dials()
    {
        Start();
        Visit.StandAt("Museum_Case");
        Visit.Wait(2);
        var bone = Visit.Find<Item>("left_bone");
        // Height and targets are noted before the hand goes in, as both change with the alarm.
        var (rest, targets) = (bone.Transform.Position.Y, Targets());

        _walk.Player.Grab("left_bone");
        Visit.Wait(1);
        Assert.Null(DeskPlayer.HeldBy());
        // The bone sinks by 0.2 to 0.5. From a rest at 1.0 it would have to lie between 0.5 and
        // 0.8 one second after the grab.
        Assert.InRange(bone.Transform.Position.Y, rest - 0.5f, rest - 0.2f);
        Assert.False(bone.InteractiveObject.CanBeSelected());
        // The old and new targets are paired by position, so the search has to return the dials in
        // the same order both times. No dial may keep its secret.
        Assert.All(Targets().Zip(targets), static pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Contains("BoneCase_Descend", Visit.PlayedSounds);
        _walk.Picture("Sunk");

        // The bone can be selected again before its height is checked, so another 1.5 seconds let
        // it finish rising.
        Visit.Until(() => bone.InteractiveObject.CanBeSelected(), seconds: 6);
        Visit.Wait(1.5f);
        _walk.Picture("Back");
        Assert.Equal(rest, bone.Transform.Position.Y, tolerance: 0.01f);

        // The values are copied into a new list. The one taken before the alarm therefore keeps
        // the old targets.
        List<float> Targets() => [.. Scenes.FindAll<SecurityLaserDial>().Select(static dial => dial.MovementTarget)];
    }

    [Fact]
    public void Nothing_is_out_of_reach_for_a_match_that_lights_the_fire_from_a_step_farther_off()
    {
        Start();
        PlaceMatches();
        _walk.Player.TeleportTo("Museum_Caveman");
        _walk.Player.Grab("match");
        _walk.Player.BringTo("matchbox_striker");
        // The short step back moves the player away from the fire with the burning match in hand.
        // The match must still reach it, and no hint may have the empty icon.
        _walk.Player.Step(DesktopAction.Back, 0.12f);
        _walk.Player.BringTo("campfire");
        Assert.True(Visit.Find<FlamableProperty>("campfire").IsOnFire);
        Assert.DoesNotContain(_walk.Player.Desk.Hints.All.ToArray(), static hint => hint.Icon == HintIcon.None);
    }

    [Fact]
    public void What_was_done_in_the_wing_is_still_done_on_the_next_visit()
    {
        Start();
        PlaceMatches();
        _walk.LightFire();
        // Heat alone has to cook the meat a little, even before the caveman is fed.
        Assert.InRange(Visit.Find<CookableProperty>("drumstick_meat").CookedAmount, 0.01f, 1);
        _walk.FeedCaveman();
        // The game is saved and loaded after each stage, so a stage that is lost shows up before
        // the next one builds on it. Objects are searched for again each time, since the level
        // begins anew.
        Continue();
        Assert.True(Visit.Find<FlamableProperty>("campfire").IsOnFire);
        Assert.Equal((int)NeanderthalMuseumDiorama.State.NoMeat, Visit.Find<NeanderthalMuseumDiorama>().CurrentStateIndex);
        Assert.False(Visit.FindObject("drumstick_meat").ActiveInHierarchy);

        _walk.FitRightLeg();
        Continue();
        Assert.Equal((int)DinoMuseumDiorama.State.RightLeg, Visit.Find<DinoMuseumDiorama>().CurrentStateIndex);
        Assert.False(Visit.Find<Item>("drumstick").Object.ActiveInHierarchy);

        _walk.Player.Receive("left_bone");
        _walk.FitLeg("SkeletonLeftLeg");
        Continue();
        _walk.TakeGoldTicket();
    }

    [Fact]
    public void A_bone_that_was_saved_in_mid_throw_can_be_picked_up()
    {
        Start();
        // The fire is switched on directly, because only the throw matters here and not how the
        // fire was lit.
        Visit.Find<CampFire>()._FlamableProperty.ToggleFire(true);
        Visit.Wait(1);
        _walk.Player.Click("lunch_button");
        Visit.Until(() => !Visit.Find<AttachableItem>("drumstick").IsAttached, seconds: 12);
        // A tenth of a second after letting go the bone is still in the air, and this is the
        // moment that gets saved. After the reload it must not hang out of reach or refuse the
        // hand.
        Visit.Wait(0.1f);
        Continue();
        _walk.Player.Take("drumstick");
    }

    [Fact]
    public void A_bone_that_was_saved_during_the_alarm_can_be_taken()
    {
        Start();
        Visit.Find<MuseumDisplayCase>().SetSecurityEngaged(true);
        Visit.Wait(0.5f);
        // The alarm makes the bone unselectable while it runs. Saving half a second into it must
        // not carry that lock into the next visit.
        Continue();
        Assert.True(Visit.Find<AttachableItem>("left_bone").InteractiveObject.CanBeSelected());
    }

    /// <summary>Saves the game, and begins the level again.</summary>
    void Continue()
    {
        Visit.Reload("Museum_Caveman");
        OpenWing();
    }

    /// <summary>
    /// Puts the matchbox into the cave's dish without a hand. It is detached from its present place
    /// first, and the wait gives the dish time to react before a test reaches for a match.
    /// </summary>
    void PlaceMatches()
    {
        var dish = Visit.Find<ItemAttachPoint>(AnnexItems.CaveDish.Name);
        Visit.Find<AttachableItem>("matchbox").ForceAttach(dish, forceDetachFirst: true);
        Visit.Wait(1.5f);
    }
}
