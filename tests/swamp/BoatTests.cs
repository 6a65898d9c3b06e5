/// <summary>
/// Plays the pond of the swamp level and checks how the fishing boat and the fisherman answer bait,
/// television channels, tide and reloads. Most tests first tune to channel 2, which switches the
/// fisherman on, then call the boat by a walkthrough step or by Splash, which reports a worm in the
/// water without a throw. Boat trips end in UntilArrived, and the results are read from the boat's
/// state index, its place, the spoken lines and the recorded errors. The scene objects are looked
/// up at each use, so the same properties serve before and after a reload.
/// </summary>
public sealed class BoatTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so no boat state carries over from one test
    /// to the next. Dispose ends the walkthrough.
    /// </summary>
    readonly Walkthrough _walk = Walkthrough.StartIn<Dozewell>("Swamp_Pier");

    /// <summary>
    /// Measured in the space of the water's parent; Splash turns them into world positions. A worm
    /// at the first brings the boat to state 1, at the second to state 2.
    /// </summary>
    static readonly Vector3 _byPier = new(0.3f, 0, 8.6f),
        _byChimney = new(-4.4f, 0, 10.4f);

    Visit Visit => _walk.Visit;

    FishingBoat Boat => Visit.Find<FishingBoat>();

    FishermanCharacter Fisherman => Visit.Find<FishermanCharacter>();

    SwampWater Water => Visit.Find<SwampWater>();

    /// <summary>Where the boat is, from the floor's origin.</summary>
    Vector3 Place => Boat.Transform.LocalPosition;

    public void Dispose() => _walk.Dispose();

    [Fact]
    public void Bait_brings_the_boat_to_the_pier_and_to_the_chimney()
    {
        Visit.TuneTelevision(2);
        _walk.CallBoat();
        _walk.TakeMinnow();
        _walk.ParkBoat();

        // The gator sits on his sofa below, and keeps his head in view.
        var eyes = Player.instance!.Head.Transform.Position;
        // Aims 0.3 above the head along the world's up axis, so it is the space over the gator's
        // head that the parked hull must leave open.
        var brow = Visit.Find<GatorCharacter>().BodyRefs._Head!.Position + 0.3f * Vector3.UnitY;
        var hull = Boat.ArtContainer.Object.GetInChildren<ConvexCollider>()!;
        Assert.False(hull.Raycast(eyes, brow - eyes, 20, out _));
    }

    [Fact]
    public void The_banner_on_the_mast_is_read_from_afar_and_rolled_up_beside_the_pier()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(8);
        var banner = Visit.FindObject("banner");
        foreach (var place in (string[])["Swamp_Landing", "Swamp_Door", "Swamp_Pier"])
        {
            _walk.GoTo(place);
            // Runs from the banner to the camera. An angle of 0 to the banner's forward axis means
            // that it faces the reader squarely, and up to 20 degrees passes at each of the three
            // places.
            var towardsEye = Headset.HeadCamera!.Transform.Position - banner.Transform.Position;
            Assert.InRange(Vectors.Angle(banner.Transform.Forward, towardsEye), 0, 20);
        }

        // The unrolled height has to be measured before CallBoat, since the banner rolls up once
        // the boat is at the pier. Height reads the bounds anew at each call, so the same function
        // serves both checks.
        Assert.InRange(Height(), 0.8f, 1);
        _walk.CallBoat();
        Assert.InRange(Height(), 0, 0.1f);

        float Height() => banner.Get<Renderer>()!.Bounds.Size.Y;
    }

    [Fact]
    public void Minnow_is_thrown_into_view_also_after_a_load()
    {
        Visit.TuneTelevision(2);
        _walk.CallBoat();
        // The reload falls between the boat's arrival and the throw, so the throw has to work from
        // restored state.
        Visit.Reload("Swamp_Pier");
        _walk.TakeMinnow();
    }

    [Fact]
    public void Minnow_is_seen_also_by_whoever_looks_across_the_pond()
    {
        Visit.TuneTelevision(2);
        // The boat is not called here: the minnow has to be seen and taken from where the
        // fisherman starts.
        Visit.Wait(8);
        _walk.TakeMinnow();
    }

    [Fact]
    public void What_the_fisherman_says_of_a_worm_agrees_with_his_signs()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(8);
        Offer("Fisherman_Deal_Line", "Swamp_WantsBait", "Swamp_ThrowIt");
        Fisherman.TradeForBait();
        // The second offer expects another line and other signs, which hold once the trade is
        // done, so the test waits until the catch has left him.
        Visit.Until(() => !Fisherman.HasCatch, seconds: 5, "the fisherman trades");
        Offer("Fisherman_SamePlaceAdvice_Line", "Swamp_ComesForBait", "Swamp_Traded");

        void Offer(string answer, params string[] notices)
        {
            // Compares the terms of the texts, not their wording, so the check holds in whatever
            // language is shown.
            var terms = Scenes.FindAll<LocalisedText>().ConvertAll(static text => text.Term);
            Assert.All(notices, notice => Assert.Contains(notice, terms));
            _walk.Player.Take("worm");
            _walk.Player.Click(Fisherman.BodyRefs._Head!.Position);
            Visit.UntilSaid(answer, seconds: 12);
            // Throws the worm away and gives it 6 seconds, because the next Offer begins by taking
            // the worm again.
            _walk.Player.Press(DesktopAction.Throw, thenWait: 6);
        }
    }

    [Fact]
    public void Whoever_talks_to_the_fisherman_again_hears_what_he_follows()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(12);
        // The order counts: the first click must bring the first line and the second click the
        // other one.
        foreach (var answer in (string[])["Fisherman_NotBiting_Line", "Fisherman_Arrival2_Line"])
        {
            _walk.Player.Click(Fisherman.BodyRefs._Head!.Position);
            Visit.UntilSaid(answer, seconds: 12);
            Visit.Wait(8);
        }
    }

    /// <summary>However often the player has clicked before.</summary>
    [Fact]
    public void Talk_with_the_fisherman_is_offered_only_when_he_has_an_answer()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(12);
        // Nothing is asserted in the loop itself. A failure has to come out of Address, which is
        // called twelve times with no wait between the calls.
        for (var click = 0; click < 12; click++)
            _walk.Player.Address(Fisherman.BodyRefs._Head!.Position);
    }

    [Fact]
    public void A_second_splash_turns_the_boat_on_its_way()
    {
        Visit.TuneTelevision(2);
        Splash(_byPier);
        // The fisherman doesn't set off in the same moment as the splash. The place is noted now
        // and compared exactly when he begins to drive, which shows that the boat doesn't slide
        // off ahead of him.
        Assert.False(Fisherman.IsDrivingBoat);
        var start = Place;
        Visit.Until(() => Fisherman.IsDrivingBoat, seconds: 2);
        Assert.Equal(start, Place);

        // Two seconds later the boat is on its way to the pier, so the second splash has to change
        // a trip that has begun.
        Visit.Wait(2);
        Splash(_byChimney);
        UntilArrived();
        Assert.Equal(2, Boat.CurrentStateIndex);
        // The target takes the boat's own height, so only the horizontal distance counts. A boat
        // that is 0.3 off in X and 0.4 in Z is 0.5 away, however high the water stands.
        Assert.Near(Boat.TargetBoatLocation!.HighLocation.LocalPosition with { Y = Place.Y }, Place, 0.5f);
        // The change of course must not start the motor's loop a second time.
        Assert.Single(Visit.PlayedSounds, "MotorBoat_Idle_Loop");
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_hat_of_a_leaning_fisherman_leaves_the_key_within_reach()
    {
        Visit.TuneTelevision(2);
        Splash(_byChimney);
        UntilArrived();
        // Another spot than _byPier that also brings him to speak of the key, reached this time
        // from the chimney.
        Splash(new Vector3(0, 0, 7.6f));
        Visit.UntilSaid("Fisherman_Key_Line", seconds: 20);
        Visit.Wait(3);
        new DeskPlayer(Visit).Take("cabin_key");
    }

    [Fact]
    public void The_fisherman_says_nothing_of_a_key_that_is_in_the_players_pack()
    {
        Visit.TuneTelevision(2);
        Splash(_byPier);
        Visit.UntilSaid("Fisherman_Key_Line", seconds: 20);
        var player = new DeskPlayer(Visit);
        player.Take("cabin_key");
        player.Pocket();
        // The boat has to leave and come back, so that he has a fresh occasion for the key line
        // while the key is in the pack.
        Splash(_byChimney);
        Visit.UntilSaid("Fisherman_Parked_Line", seconds: 20);
        Splash(_byPier);
        UntilArrived();
        // Looks once a second, because the line could start some time after the arrival and a
        // single look might miss it.
        for (var seconds = 0; seconds < 5; seconds++)
        {
            Visit.Wait(1);
            Assert.False(Visit.IsSaid("Fisherman_Key_Line"));
        }
    }

    [Fact]
    public void The_fisherman_faces_the_player_while_he_speaks_and_throws()
    {
        Visit.TuneTelevision(2);
        Splash(_byPier);
        Visit.UntilSaid("Fisherman_Key_Line", seconds: 20);
        ExpectFace();
        _walk.Picture("Speaking");

        // Later he looks at his float again, which lies on the other side of the boat.
        Visit.Until(() => AngleToPlayer() > 90, seconds: 12);

        // He has just been seen looking away. Without that, the check after the throw would pass
        // even if he never turned round.
        Fisherman.Anim.ThrowZedAveve();
        Visit.Wait(1.5f);
        Assert.False(Visit.Find<FishermanZedAveve>().Item.AttachableItem!.IsAttached);
        ExpectFace();
        _walk.Picture("Thrown");

        // From the chimney the player is astern.
        Splash(_byChimney);
        Visit.UntilSaid("Fisherman_Parked_Line", seconds: 20);
        ExpectFace();
        _walk.Picture("Parked");

        // Grants him a second to turn, and accepts up to 30 degrees off the player.
        void ExpectFace() => Visit.Until(() => AngleToPlayer() < 30, seconds: 1);

        // Both directions are flattened, so a difference in height doesn't count. A camera 2 ahead
        // of his head and 1 above it gives 0 degrees here, not the 27 it would give in space.
        float AngleToPlayer()
        {
            var head = Fisherman.BodyRefs._Head!;
            return Vectors.Angle(head.Forward with { Y = 0 }, (Headset.HeadCamera!.Transform.Position - head.Position) with { Y = 0 });
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Switching_the_fisherman_off_strands_neither_him_nor_the_boat(bool isLoaded)
    {
        Visit.TuneTelevision(2);
        Splash(_byPier);
        Visit.Wait(2);
        // Channel 1 takes the fisherman away in mid-trip, yet the boat must still reach state 1,
        // the place it was called to.
        Visit.TuneTelevision(1);
        UntilArrived();
        Assert.Equal(1, Boat.CurrentStateIndex);
        if (isLoaded)
            Visit.Reload("Swamp_Pier");

        // What falls in while nobody can drive must not use the place up.
        Splash(_byChimney);
        Visit.Wait(1);
        Assert.Equal(1, Boat.CurrentStateIndex);

        Visit.TuneTelevision(2);
        Splash(_byChimney);
        UntilArrived();
        Assert.Equal(2, Boat.CurrentStateIndex);
        Assert.Empty(Visit.Errors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_boat_is_found_where_it_was_left_and_follows_the_tide(int place)
    {
        Boat.LoadIntoState(place);
        Visit.Reload("Swamp_Pier");
        // Fetched after the reload, so that it belongs to the boat that was restored and not to
        // the one before.
        var location = Boat.TargetBoatLocation!;
        Assert.Equal(place, Boat.CurrentStateIndex);
        Assert.Near(location.HighLocation.LocalPosition with { Y = Place.Y }, Place);
        // The key and the creature travel with it.
        Assert.Near(Boat.Transform.Position, ItemManager.GetItem(DozewellItems.CabinKey)!.Transform.Position, 2);
        Assert.Near(Boat.Transform.Position, Visit.Find<FishermanZedAveve>().Transform.Position, 1);

        // Draws the tide out. At low water the boat is compared with its low location in full,
        // height included; at high water its height is left out of the comparison.
        DozewellChannels.MoonFar.Invoke();
        Assert.Near(location.LowLocation.LocalPosition, Place);
        _walk.Picture($"Low{place}");
        _walk.Player.TeleportTo("Swamp_Bed");
        _walk.Picture($"Bed{place}");

        DozewellChannels.MoonNear.Invoke();
        Assert.True(Water.IsHigh);
        Assert.Near(location.HighLocation.LocalPosition with { Y = Place.Y }, Place);
        Assert.Empty(Visit.Errors);
    }

    [Theory]
    [InlineData("in the fisherman's hand", 1.1f)]
    [InlineData("on its way", 1.8f)]
    public void A_throw_that_is_quit_halfway_can_be_had_again(string whereabouts, float seconds)
    {
        Visit.TuneTelevision(2);
        Boat.LoadIntoState(1);
        // Stores the objects with the boat at the pier and the minnow not yet thrown, before the
        // throw begins that the reload will cut off.
        SessionManager.StoreObjects();
        Fisherman.Anim.ThrowZedAveve();
        Visit.Wait(seconds);
        var minnow = Visit.Find<FishermanZedAveve>().Item.AttachableItem!;
        // Makes sure that the wait still hits the moment the case is named after: at 1.1 seconds
        // the minnow is attached, at 1.8 it has left the hand.
        Assert.Equal(whereabouts == "in the fisherman's hand", minnow.IsAttached);
        Visit.Reload("Swamp_Pier");
        Fisherman.Anim.ThrowZedAveve();
        Visit.Wait(6);
        _walk.Player.Take(Creatures.Minnow.Name);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void An_empty_boat_rocks_when_bait_calls_it_and_the_gator_says_why_it_stays()
    {
        var mast = Boat.ArtContainer;
        // The television is left alone, so nobody is in the boat. The null stands for a splash
        // that must rock the boat but for which no line is awaited.
        foreach (var answer in (string?[])["Gator_EmptyBoat_Line", null, "Gator_EmptyBoatAdvice_Line"])
        {
            Visit.Wait(4);
            // The mast must be upright again before each splash, or the tilt of more than 8
            // degrees could be left over from the one before.
            Assert.InRange(Vectors.Angle(mast.Up, Vector3.UnitY), 0, 1);
            Splash(_byPier);
            Visit.Until(() => Vectors.Angle(mast.Up, Vector3.UnitY) > 8, seconds: 2);
            if (answer is not null)
                Visit.UntilSaid(answer, seconds: 12);
        }
    }

    [Fact]
    public void The_fisherman_has_a_word_for_a_worm_on_land_and_for_hands_in_his_creel()
    {
        Visit.TuneTelevision(2);
        _walk.Player.Grab("worm");
        _walk.Player.ThrowAt(Visit.FindObject("Swamp_Pier").Transform.Position + new Vector3(-3.5f, 0, -2));
        Visit.UntilSaid("Fisherman_Ashore_Line");

        // The worm that has called him comes back to the pier, and was well thrown.
        Visit.Wait(10);
        _walk.Player.Grab("worm");
        // A real throw this time, not Splash, so the worm has to fly and reach the water by
        // itself.
        _walk.Player.ThrowAt(Water.Transform.Parent!.PointToWorld(_byPier));
        UntilArrived();
        Assert.False(Visit.IsSaid("Fisherman_Ashore_Line"));
        Visit.UntilSaid("Fisherman_Key_Line", seconds: 20);
        Visit.Wait(10);
        _walk.Player.Click("creel");
        Visit.UntilSaid("Fisherman_Catch_Line");
    }

    [Fact]
    public void A_worm_that_is_laid_into_the_boat_buys_the_smallest_catch()
    {
        Visit.TuneTelevision(2);
        Splash(_byPier);
        UntilArrived();
        Visit.Wait(3);
        _walk.Player.Grab("worm");
        // Aims beside and below the creel, so the worm comes to lie in the boat and doesn't touch
        // the fisherman.
        _walk.Player.PutOn(Visit.FindObject("creel").Transform.Position + new Vector3(0.3f, -0.2f, 0));
        Visit.Until(
            () => Visit.Find<FishermanZedAveve>().CurrentStateIndex == (int)ZedAveveBase.State.Revealed,
            seconds: 5,
            "the fisherman trades"
        );
    }

    /// <summary>One worm hits the fisherman and then lands in his boat, or two hit him.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.6f)]
    [InlineData(1)]
    public void The_fisherman_throws_once_for_bait_that_comes_while_he_is_at_it(float seconds)
    {
        Visit.TuneTelevision(2);
        Visit.Wait(8);
        Fisherman.TradeForBait();
        Visit.Wait(seconds);
        var animator = Fisherman.Anim.GetAnimator()!;
        var progress = animator.Current().NormalizedTime;
        Fisherman.TradeForBait();
        Visit.Wait(0.2f);
        Assert.Equal("Throw", animator.Current().Name);
        // Time within the throw has to run on past the value noted before the second call; a
        // restart would set it back. The message names the failure, not the expectation.
        Assert.True(animator.Current().NormalizedTime > progress, "the throw begins anew");
        Assert.Null(animator.Next());
    }

    [Fact]
    public void A_fisherman_who_was_switched_off_before_he_could_throw_still_trades()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(8);
        Fisherman.TradeForBait();
        Visit.Wait(0.2f);
        Visit.TuneTelevision(1);
        Visit.Wait(3);
        // Proves that the switch came before the creature was revealed. The call after he is back
        // must then complete the trade, so the broken one may not leave him believing that he is
        // still at it.
        Assert.False(Fisherman._DuvuvRevealer.IsComplete);
        Visit.TuneTelevision(2);
        Visit.Wait(1);
        Fisherman.TradeForBait();
        Visit.Until(() => Fisherman._DuvuvRevealer.IsComplete, seconds: 3, "the fisherman trades");
    }

    [Fact]
    public void A_worm_that_hits_the_fisherman_earns_a_creature_and_the_next_one_a_word()
    {
        Visit.TuneTelevision(2);
        Visit.Wait(8);
        ThrowAtFisherman();
        Visit.Until(() => Fisherman._DuvuvRevealer.IsComplete, seconds: 5, "the fisherman trades");
        Visit.Wait(8);
        ThrowAtFisherman();
        Visit.UntilSaid("Fisherman_SamePlace_Line");

        void ThrowAtFisherman()
        {
            _walk.Player.Take("worm");
            // Aims 0.3 below the head, at the body.
            _walk.Player.ThrowAt(Fisherman.BodyRefs._Head!.Position - 0.3f * Vector3.UnitY);
        }
    }

    /// <summary>Has a worm fall into the pond.</summary>
    void Splash(Vector3 place)
    {
        var worm = ItemManager.GetItem(NamedAssets.ItemKind("worm"))!;
        var tin = worm.Transform.Position;
        worm.Transform.Position = Water.Transform.Parent!.PointToWorld(place);
        SwampChannels.ItemHitWater.Invoke(worm);
        // Puts the worm back at once. The handlers that run within Invoke have seen it in the
        // water, and it is in its old place for the next Splash or Take.
        worm.Transform.Position = tin;
    }

    void UntilArrived()
    {
        var hasArrived = false;
        void Arrive() => hasArrived = true;
        // An arrival before this line isn't noticed, so call this while the boat is still under
        // way. The event belongs to the type and outlives the test's boat, which is why the
        // callback is taken off again.
        FishingBoat.OnArrivedAtDestination.AddCallback(Arrive);
        Visit.Until(() => hasArrived, seconds: 20, "the boat has arrived");
        FishingBoat.OnArrivedAtDestination.RemoveCallback(Arrive);
        Visit.Wait(0.2f);
    }
}
