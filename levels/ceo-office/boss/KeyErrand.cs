using static CEOGraph;
using static OfficeChannels;
using static OfficeSteps;

/// <summary>The CEO has the player open the spell book with the key, and reads where the cube is.</summary>
/// <param name="bookPlace">Where the book lies on its stand.</param>
internal sealed class KeyErrand(
    CEOOffice office,
    CEOCharacter ceo,
    PopcornMachine popcorn,
    CEOZedAveveCharacter perk,
    Item key,
    Transform bookPlace
) : CEOErrand(office, ceo, popcorn)
{
    bool _isPerkHanging;

    protected override ItemData Trophy => OfficeItems.Key;

    protected override ScriptedSequence PlaceErrand(Speaker bubble)
    {
        var welcome = Tree("Welcome")
            .Say("NewHire")
            .Gesturing("wave")
            .Say("Volunteers")
            .Gesturing("present", Row)
            .Say("Walk")
            .Gesturing("explain");
        var locked = Tree("Lock").Say("Perk").Say("Cover").Task("You", raises: KeyOfferedBack);
        // The line turns the book, not the gesture: a quick click may cut that short.
        var read = Tree("Read")
            .Say("Granted")
            .Gesturing("read", Row)
            .Say("Cube", raises: SpinBookToPlayer)
            .Gesturing("turn_book", Row)
            .Say("Dozewell")
            .Gesturing("wave");
        CEO.Speaks(bubble, welcome);
        // Beside the book, which the player looks at by then.
        CEO.Speaks(new Speaker(Mark("CEO's bubble over the book", new Vector3(-0.72f, 1.46f, 7.6f))) { Scale = 0.7f }, locked, read);

        var received = Happened(KeyReceived);
        ChannelRelay.On(KeyTakenFromHand).Call(() => CEO.Anim.SetHoldingOutHand(false));
        // A thrown key would come back to the nearest place, and nobody may leave the desk until the book is open.
        var thing = key.InteractiveObject;
        ChannelRelay
            .On(thing.OnDeselectByInteractor)
            .Where(static _ => VXTeleportManager.GetLocked())
            .Call(() => thing.SetRetrievalPointOverride(OfficePlaces.Desk));
        return Sequence(
            "Key",
            Lock(),
            InConversation(true, OfficeCast.CEO),
            Talk(OfficeCast.CEO, welcome).InTurn(),
            HoldOutHand(received),
            Hold(),
            MovePlayerTo(OfficePlaces.Desk),
            Together(
                Animate(OfficeCast.CEO, CLEAR).Lasting(CLEAR_TIME),
                Animate(OfficeCast.Perk, PerkGraph.DANGLE).Delayed(1.05f),
                Call(HangPerk).Delayed(1.1f)
            ),
            Instruct(OfficeCast.CEO, locked, Happened(BookUnlocked)),
            Deactivate(key.Object),
            Animate(OfficeCast.CEO, OPEN).Lasting(OPEN_TIME),
            Talk(OfficeCast.CEO, read),
            Together(new SetLevelMacGuffinTurnedIn { _levelData = Levels.Annex }, CompleteLevel(), EnableSaving(), SaveNow()),
            UnlockTeleport(),
            LoadLevel(Levels.Hub)
        );
    }

    /// <summary>
    /// Until the CEO has read the cover out, nobody else gets at the book, nor wakes Perk on it. Whoever opens the safe already is told that
    /// its honey is for later.
    /// </summary>
    protected override void PlaceRemarks(RemarkSpeaker speaker)
    {
        const float SIZE = 0.2f; // metres
        var face = perk.Object.Part("head").Transform;
        var isKeyBack = false;
        ChannelRelay.On(KeyOfferedBack).Call(() => isKeyBack = true);
        var (touched, tooSoon, asleep) = (speaker.Remarks("BookTouched"), speaker.Remarks("BookTooSoon"), speaker.Remarks("PerkTouched"));
        ReachWatcher
            .Place("Book tried", bookPlace, SIZE)
            .Where(item => !isKeyBack && !(item is null && IsPerkMeant()))
            .Call(item => (item is null ? touched : tooSoon)());
        ReachWatcher
            .Place("Perk tried", face, SIZE)
            .Where(item => item is null && IsPerkMeant())
            .Call(() =>
            {
                VXAudioManager.PlaySound3DFollowTransform("ZedAveve_Window_Purr", perk.Transform);
                ReachAnswer.Squash(perk.Transform);
                if (!_isPerkHanging)
                    asleep();
            });
        ChannelRelay.On(SafeOpened).After(1.2f).Call(speaker.Remarks("Honey"));

        // Perk lies on the book.
        bool IsPerkMeant()
        {
            var eyes = Player.instance!.Head.Transform;
            return Vectors.Angle(eyes.Forward, face.Position - eyes.Position)
                < Vectors.Angle(eyes.Forward, bookPlace.Position - eyes.Position);
        }
    }

    /// <summary>Once the CEO has picked it up, the pet hangs by its curl.</summary>
    void HangPerk()
    {
        _isPerkHanging = true;
        var place = CEO.Object.Part("dangle_place").Transform;
        Tween.LocalPosition(perk.Transform, place.LocalPosition, 0.2f);
        Tween.LocalRotation(perk.Transform, place.LocalRotation, 0.2f);
    }
}
