/// <summary>The spell book with its lock and its shackles.</summary>
public sealed class BookTests
{
    const string HUM = "Tome_Key_Field_Loop";

    [Fact]
    public void The_key_hums_louder_the_nearer_it_comes_to_the_lock()
    {
        using var walk = Start(static () => Levels.Office);
        walk.Player.Receive("trophy_key");
        // The two channels are raised by hand to bring the book round and mark the key as given,
        // so the test needs no talk with the CEO first.
        OfficeChannels.SpinBookToPlayer.Invoke();
        OfficeChannels.KeyTakenFromHand.Invoke();
        walk.Player.LookAt("desk_lamp_bulb");
        walk.Visit.Wait(1.5f);
        // `Hum` uses `First`, which throws when no such voice exists. So this proves that the hum
        // is already playing, at volume 0, while the key points away from the lock.
        Assert.Equal(0, Hum().Volume);

        var unlocked = false;
        OfficeChannels.BookUnlocked.Subscribe(() => unlocked = true);
        walk.Player.LookAt(OfficeItems.BookLock.Name);
        walk.Player.Desk.Press(DesktopAction.RightHand);
        walk.Visit.Until(static () => Hum().Volume > 0.6f, seconds: 2);
        // The key is let go as soon as the hum passes 0.6. The rest of the unlocking has to run by
        // itself within 7 seconds.
        walk.Player.Release();
        walk.Visit.Until(() => unlocked, seconds: 7);
        // The voice has to be gone, not merely silent, so the list is searched here instead of
        // calling `Hum`.
        Assert.DoesNotContain(Sound.Voices, static voice => voice.Group.Name == HUM);
        walk.EndStep();

        static Voice Hum() => Sound.Voices.First(static voice => voice.Group.Name == HUM);
    }

    [Fact]
    public void A_shackle_reaches_from_its_knob_to_the_hand_and_lets_go()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        var shackle = walk.Visit.Find<MagicShackle>("Magic shackle_left");
        var hand = CharacterManager.GetCharacter(OfficeCast.CEO)!.BodyRefs.GetBodyPart(BodyReferences.Part.HandLeft)!;
        OfficeChannels.ActivateShackleLeft.Invoke();
        walk.Visit.Wait(0.1f);
        // `Points[0]` is the end that travels to the hand and `Points[^1]` the end that stays at
        // the knob. After 0.1 seconds the travelling end must still be more than 0.2 away.
        Assert.True(Vector3.Distance(shackle._LineRenderer.Points[0], hand.Position) > 0.2f, "the band grows");

        walk.Visit.Wait(0.6f);
        Assert.Near(hand.Position, shackle._LineRenderer.Points[0], 0.1f);
        Assert.Near(shackle.Transform.Position, shackle._LineRenderer.Points[^1]);
        Assert.True(shackle._Particles.Object.ActiveInHierarchy);

        // Called off while it grows, it leaves nothing on the hand.
        shackle.Activate();
        // Both calls fall in the same tick. The wait of 0.7 seconds is as long as the first band
        // had to reach the hand, so growth that went on regardless would show.
        shackle.Deactivate();
        walk.Visit.Wait(0.7f);
        Assert.False(shackle._LineRenderer.Enabled || shackle._Particles.Object.ActiveInHierarchy);
        walk.EndStep();
    }

    [Fact]
    public void The_book_that_has_come_down_can_be_slapped_shut()
    {
        using var walk = Start(static () => Levels.OfficeEnding);
        CEOCharacter.OnEndingScenarioStart.Run();
        OfficeChannels.ShowBookStand.Invoke();
        walk.Visit.Wait(1.5f);
        var book = walk.Visit.Find<SpellBook>();
        walk.Player.Click("opened_touch");
        walk.Visit.Wait(0.5f);
        // The open state is pinned down first, so that the later change to `Closed` can come from
        // nothing but what follows.
        Assert.Equal((int)SpellBook.State.Opened, book.CurrentStateIndex);

        OfficeChannels.BookMayBeShut.Invoke();
        walk.Visit.Wait(0.2f);
        walk.Player.Click();
        walk.Visit.Until(() => book.CurrentStateIndex == (int)SpellBook.State.Closed, seconds: 1);
        walk.EndStep();
    }

    static Walkthrough Start(Func<LevelData> level) => Walkthrough.StartIn<Office>("CEOOffice_Desk", level: level);
}
