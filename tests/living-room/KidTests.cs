/*
 * Plays out what Otto does and says about gifts, television shows and a slapped set. Some tests
 * use a Walkthrough, whose player takes, holds and drags things and whose pictures record the
 * scene; others use a plain Visit and set the television or raise its events directly. The tests
 * with gifts run in the DozewellOvertime level, which is the night. Results are read from Otto's
 * state, his animator and the lines being said, and waiting for a line also keeps the steps in
 * order.
 */
using static KidCharacter.State;

/// <summary>Otto, the boy before the television. At night he keeps gifts until he is an astronaut.</summary>
public sealed class KidTests
{
    [Fact]
    public void Otto_reaches_for_a_thing_from_his_future_and_keeps_it()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set", level: () => Levels.DozewellOvertime);
        var otto = walk.Visit.Find<KidCharacter>();
        // The state machine exposes its state as a bare index, which the cast turns into a named
        // state. Otto must already be waiting, or the gifts below would find him in the wrong
        // state.
        Assert.Equal(WaitingForItem, (KidCharacter.State)otto.CurrentStateIndex);

        // Otto doesn't wait for what has been eaten.
        TakeGift("snack", DozewellItems.Carrot);
        Assert.True(otto.Anim.GetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL));
        // The snack vanishes while the player still holds it. No time passes before the next
        // check, so the hand has to be withdrawn at once.
        Visit.FindObject("snack").ActiveSelf = false;
        Assert.False(otto.Anim.GetBool(AnimHashIDs.IS_HOLDING_OUT_HAND_BOOL));

        TakeGift("egg", DozewellItems.Egg);
        walk.Visit.UntilSaid("Otto_Offered_Line");
        walk.Player.LookAt("Otto");
        walk.Picture("Offered");
        walk.Player.PutOn("Otto_HandRight");
        walk.Visit.UntilSaid("Otto_Egg_Line");
        Assert.Equal(HoldingItem, (KidCharacter.State)otto.CurrentStateIndex);
        walk.Picture("Kept");

        // Another show changes nothing.
        walk.Visit.TuneTelevision(2);
        walk.Visit.Wait(0.5f);
        Assert.Equal(HoldingItem, (KidCharacter.State)otto.CurrentStateIndex);

        // With one hand full, Otto declines the next gift, and says why.
        TakeGift("carrot", DozewellItems.Carrot);
        walk.Player.PutOn("Otto_HandRight");
        walk.Visit.UntilSaid("Otto_HandFull_Line");
        walk.Picture("Declined");
        // Declining must not disturb the first gift: the egg is still attached to Otto's right
        // hand after the carrot was offered to it.
        Assert.Equal("egg", otto.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!.AttachedItem!.Object.Name);
        walk.Player.Take("egg", DesktopAction.LeftHand);

        // Stands in for what grows on other floors.
        void TakeGift(string name, ItemData kind)
        {
            // Each gift is the same snow globe model, and only its kind tells Otto what it is. The
            // new name lets the player and the assertions find the right one.
            var gift = LooseItems.Place(
                "living-room/things",
                "snow_globe",
                Visit.FindObject("LivingRoom_Set").Transform,
                mass: 0.1f,
                kind: kind.Name
            );
            gift.Object.Name = name;
            gift.Transform.Position += new Vector3(0.1f, 0.3f, -0.7f);
            // This makes the globe a gift Otto can accept: it fits the attach point of his hand
            // and counts as Young. A grown item is refused, as the next test shows.
            gift.Object.Add(
                new TimeTravellingItem
                {
                    _AttachableItem = gift.Fits(new AttachSettings { _AttachPoint = DozewellItems.OttoHand }),
                    _thisItemAge = TimeTravellingItem.ItemAge.Young,
                }
            );
            // The gift is put down in the air near the set and needs a moment to come to rest
            // before it is taken.
            walk.Visit.Wait(1);
            walk.Player.Take(name);
        }
    }

    [Fact]
    public void Otto_keeps_nothing_that_has_grown_up()
    {
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set", level: static () => Levels.DozewellOvertime);
        walk.Player.Receive(DozewellItems.OldCarrot.Name);
        // The old carrot is only held out to Otto, not put into his hand. His remark is the proof
        // that he turns it down.
        walk.Player.Hold("Otto");
        walk.Visit.UntilSaid("Otto_Grown_Line");
        walk.Picture("Grown");
    }

    [Fact]
    public void Otto_is_glad_of_the_show_that_an_antenna_brings_to_a_snowing_set()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        // The dial is set first and the antenna follows 8 s later. The line awaited below must
        // therefore be caused by the antenna and not by the turn of the dial.
        visit.Find<AnchoredInteractiveObject>(LivingRoom.DIAL).SettleIntoLockLocation(1, instantly: true, speedMultiplier: 1);
        visit.Wait(8);
        var antenna = ItemManager.GetItem(DozewellItems.Antenna)!.AttachableItem!;
        antenna.ForceAttach(AttachPointManager.GetAttachPoint(DozewellItems.TelevisionSocket)!, forceDetachFirst: true);
        visit.UntilSaid("Otto_Bees_Line", seconds: 4);
    }

    [Fact]
    public void What_Otto_says_of_a_show_ends_with_the_show()
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set");
        visit.TuneTelevision(2);
        visit.Until(static () => Visit.IsSaid("Otto_Fish_Line"), seconds: 4);
        // Channel 3 is passed without any time in between. Its line must never be heard, and the
        // one about channel 2 must be broken off, though it had already begun.
        visit.TuneTelevision(3);
        visit.TuneTelevision(1);
        visit.UntilSaid("Otto_Bees_Line", seconds: 3);
        Assert.False(Visit.IsSaid("Otto_Fish_Line") || Visit.IsSaid("Otto_Space_Line"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Slapping_the_set_hints_at_a_creature_only_where_one_is(bool isNight)
    {
        using var visit = Visit.To<Dozewell>("LivingRoom_Set", level: isNight ? static () => Levels.DozewellOvertime : null);
        visit.TuneTelevision(2);
        visit.Wait(6);
        LivingRoomChannels.SetSlapped.Invoke();
        visit.Wait(2);
        // The same channel is slapped in the same way by day and by night. The line is due only by
        // day, so at night its absence is what is tested.
        Assert.Equal(!isNight, Visit.IsSaid("Otto_Slapped_Line"));
    }

    [Fact]
    public void Otto_tells_where_the_ears_went_only_to_somebody_who_comes_back_to_the_dial()
    {
        // One drag of this width turns the dial by one channel, and a negative one turns it back.
        const float CHANNEL = 112; // pixels
        const string WHERE_TO = "Otto_SnowAdvice_Line";
        using var walk = Walkthrough.StartIn<Dozewell>("LivingRoom_Set");
        walk.Player.Drag(LivingRoom.DIAL, CHANNEL, 0);
        walk.Visit.UntilSaid("Otto_Snow_Line");
        // Whoever looks through the channels has not failed three times.
        walk.Player.Drag(LivingRoom.DIAL, CHANNEL, 0);
        walk.Player.Drag(LivingRoom.DIAL, CHANNEL, 0);
        walk.Visit.Wait(10);
        // Counted in channels from the start, the dial goes 1, 2, 3 and then back to 2. That is
        // not yet a return to where Otto spoke of the snow, so he must keep silent for these 8 s.
        walk.Player.Drag(LivingRoom.DIAL, -CHANNEL, 0);
        walk.Visit.Wait(8);
        Assert.False(Visit.IsSaid(WHERE_TO));
        // This drag brings the dial back to 1, the place of the first snow line, and only now is
        // the advice due.
        walk.Player.Drag(LivingRoom.DIAL, -CHANNEL, 0);
        walk.Visit.UntilSaid(WHERE_TO);
    }
}
