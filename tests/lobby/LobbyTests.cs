/// <summary>The lobby's toys.</summary>
public sealed class LobbyTests
{
    [Fact]
    public void Everything_on_the_counter_lies_still_and_quiet()
    {
        using var visit = HubVisit.AtCounter();
        // Only things that are saved and lie within 3 units of the world's origin are taken.
        var things = Scenes
            .FindAll<Item>()
            .FindAll(static item => item.Object.Get<SaveObject>() is not null && item.Transform.Position.Length() < 3);
        // Assert.All passes on an empty list, so this keeps the check below from succeeding
        // because nothing was found.
        Assert.True(things.Count > 10);
        Assert.All(things, thing => Assert.True(thing.Object.Get<Body>()!.IsAsleep, $"{thing} moves"));
        Assert.DoesNotContain(visit.PlayedSounds, sound =>
            sound.StartsWith("Collide", StringComparison.Ordinal) || sound.StartsWith("Drag", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void The_bell_is_answered_with_the_errand_and_a_moving_mouth_but_never_during_the_welcome()
    {
        using var walk = Walkthrough.StartIn<Hub>();
        var plunger = Visit.FindObject("bell").Get<DeskBell>()!.Plunger;
        // This ring falls into the welcome: the bell sounds, but HearMessage must still be able to
        // follow the message to its end.
        Ring();
        Assert.Contains("Bell_Desk", walk.Visit.PlayedSounds);
        walk.HearMessage();

        Ring();
        var face = walk.Visit.Find<ReceptionistCharacter>().Object.GetInChildren<SkinnedRenderer>()!;
        // The mouth is read from the face's "talk" blend shape, which has to pass 30 while the
        // answer is given.
        walk.Visit.Until(() => face.GetBlendShape(face.FindBlendShape("talk")) > 30, seconds: 2);
        walk.Visit.UntilSaid("Receptionist_WinKey_Line");
        // The first answer gets time to end, since the next ring is expected to bring a different
        // line.
        walk.Visit.Wait(6);
        Ring();
        walk.Visit.UntilSaid("Receptionist_Answer1_Line");

        void Ring()
        {
            walk.Player.Click(plunger.Position);
        }
    }

    [Fact]
    public void Beside_a_book_in_the_right_hand_the_left_one_comes_up_to_the_bell_only_for_a_push()
    {
        using var walk = Walkthrough.StartIn<Hub>("Lobby_Counter");
        var plunger = Visit.FindObject("bell").Get<DeskBell>()!.Plunger;
        walk.Player.Take("book_3");
        walk.Player.LookAt(plunger.Position);
        walk.Visit.Wait(0.5f);
        // Looking at the bell is not enough to raise the left hand, which is still more than 0.4
        // away.
        Assert.True(DistanceToBell() > 0.4f);

        walk.Player.Click();
        // After the click the hand must first come within 0.15 and only then is the sound awaited.
        // The book staying in hand shows that the right one was not used.
        walk.Visit.Until(() => DistanceToBell() < 0.15f, seconds: 1);
        walk.Visit.Until(() => walk.Visit.PlayedSounds.Contains("Bell_Desk"), seconds: 1);
        Assert.Equal("book_3", DeskPlayer.HeldBy());

        float DistanceToBell() => Vector3.Distance(((Component)AvatarHands.On(isRight: false)!).Transform.Position, plunger.Position);
    }

    /// <summary>Positions are those of the lobby.</summary>
    [Theory]
    [InlineData("onto the floor", 2, 0, -2.4f)]
    [InlineData("onto the sofa", 0.3f, 0.5f, -4.5f)]
    [InlineData("behind the counter", 0.3f, 1, 2)]
    public void A_throw_resets_the_days_without_incident_and_the_thing_ends_up_in_reach(string where, float x, float y, float z)
    {
        using var visit = HubVisit.AtCounter();
        var (player, sign) = (new DeskPlayer(visit), visit.Find<DaysWithoutIncidentSign>());
        player.Grab("duck");
        // The sign starts at 12, so the 0 below can only come from the throw.
        Assert.Equal(("duck", "12"), (DeskPlayer.HeldBy(), sign.CounterText.Content));

        player.ThrowAt(new Vector3(x, y, z));

        visit.UntilSaid("Receptionist_Sigh1_Line");
        visit.Until(() => sign.CounterText.Content == "0", seconds: 4, $"a throw {where} has been counted");
        // The duck gets time to come to rest or to be brought back before its place is judged.
        visit.Wait(10);
        // One teleport point from which the duck can be reached is enough. It need not be the one
        // where the player stands.
        Assert.Contains(VXTeleportManager.Points, static point =>
            VXPhysicsInteractiveObject.IsWithinReach(point, Visit.FindObject("duck").Transform.Position)
        );
    }

    [Fact]
    public void The_stapler_bites_again_after_it_has_vanished_into_the_pack_with_its_jaw_shut()
    {
        using var visit = HubVisit.AtCounter();
        var stapler = Visit.FindObject("stapler");
        var jaw = stapler.Part("stapler_jaw").Transform;
        // Taken before the bite, as the measure for the jaw once the stapler has vanished.
        var atRest = jaw.LocalRotation;
        GetBitten();
        // The stapler is switched off right after the detent sounds, while the jaw is shut. The
        // jaw must be back at rest even though its object is inactive.
        stapler.ActiveSelf = false;
        visit.Wait(1);
        Assert.Equal(atRest, jaw.LocalRotation);

        // The hand is moved half a unit up before the stapler returns, so that the next touch is a
        // new contact and not one that was there all along.
        visit.RightHand.Touch(stapler.Transform.Position + 0.5f * Vector3.UnitY);
        stapler.ActiveSelf = true;
        GetBitten();

        void GetBitten()
        {
            // Without clearing, the second call would find the sound of the first bite and pass at
            // once.
            visit.PlayedSounds.Clear();
            visit.RightHand.Touch(stapler.Transform.Position);
            visit.Until(() => visit.PlayedSounds.Contains("Lever_Detent"), seconds: 1);
        }
    }

    [Theory]
    [InlineData("boater")]
    [InlineData("party_hat")]
    [InlineData("glasses")]
    public void What_hangs_on_the_coat_stand_can_be_put_on(string name)
    {
        using var visit = Visit.To<Hub>("Lobby_Music");
        var player = new DeskPlayer(visit);
        player.Grab(name);
        player.Use();
        Assert.Contains(
            Visit.FindObject(name).Get<AttachableItem>()!.PointData(),
            (AttachPointData?[])[PlayerHead.HatPoint, PlayerHead.GlassesPoint]
        );
    }

    [Theory]
    [InlineData("record")]
    [InlineData("Crank")]
    public void A_hand_on_the_gramophone_stops_the_music_for_a_moment(string part)
    {
        using var visit = Visit.To<Hub>("Lobby_Music");
        var player = new DeskPlayer(visit);
        player.LookAt(Visit.FindObject(part).Transform.Position);
        // The music runs at normal pitch while the player merely looks at the part, so the drop
        // below comes from the click.
        Assert.Equal(1, Music.Voice!.Pitch);
        player.Click();
        visit.Until(static () => Music.Voice.Pitch < 0.8f, seconds: 1);
        // The pitch has to return to exactly 1, not just near it.
        visit.Until(static () => Music.Voice.Pitch == 1, seconds: 3);
    }

    [Fact]
    public void The_shut_gold_lift_sends_whoever_comes_or_knocks_to_reception()
    {
        using var visit = HubVisit.At("Lobby_Elevator");
        var player = new DeskPlayer(visit);
        player.Click("Gold lift's doors");
        visit.UntilSaid("GoldLift_Shut_Line");
        // After 11 seconds the bubble is gone, as the check further down confirms for the second
        // one. The next wait therefore needs the line to be said anew.
        visit.Wait(11);
        player.TeleportTo("Lobby_Lift");
        visit.UntilSaid("GoldLift_Shut_Line");
        visit.Wait(11);
        Assert.Empty(Visit.Bubbles);

        // The player already stands at the lift, so this time it is the knock and not the arrival
        // that brings the line.
        player.Step(DesktopAction.Forward, seconds: 1);
        player.Click();
        visit.UntilSaid("GoldLift_Shut_Line");
    }

    [Fact]
    public void The_jar_has_another_mint_for_each_that_is_eaten()
    {
        using var visit = Visit.To<Hub>("Lobby_Lounge");
        var player = new DeskPlayer(visit);
        for (var mint = 0; mint < 2; mint++)
        {
            // Cleared in each round, so that the second munch must be heard for itself. Grabbing
            // "mint" again works only if the jar has been refilled.
            visit.PlayedSounds.Clear();
            player.Grab("mint");
            player.Use();
            Assert.Contains("Eat_Munch", visit.PlayedSounds);
        }
    }

    [Fact]
    public void The_chocolate_coin_is_gone_for_good_once_it_is_eaten()
    {
        using var visit = HubVisit.AtCounter();
        var player = new DeskPlayer(visit);
        player.Take("coin");
        player.Use();
        Assert.Contains("Eat_Munch", visit.PlayedSounds);

        visit.Reload("Lobby_Music");
        // The coin can still be found after the reload but must be inactive, so being eaten has
        // been saved.
        Assert.False(Visit.FindObject("coin").ActiveSelf);
        Assert.Empty(visit.Errors);
    }
}
