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
        return Sequence(
            "Key",
            Lock(),
            InConversation(true, OfficeCast.CEO),
            Talk(OfficeCast.CEO, welcome).InTurn(),
            HoldOutHand(received),
            Hold(),
            MovePlayerTo(PointData(CEOOffice.DESK)),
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

    /// <summary>Until the CEO has read the cover out, nobody else gets at the book, nor wakes Perk on it.</summary>
    protected override void PlaceRemarks(RemarkSpeaker speaker)
    {
        const float SIZE = 0.2f; // metres
        var isKeyBack = false;
        ChannelRelay.On(KeyOfferedBack).Call(() => isKeyBack = true);
        var (touched, tooSoon) = (speaker.Remarks("BookTouched"), speaker.Remarks("BookTooSoon"));
        ReachWatcher.Place("Book tried", bookPlace, SIZE).Where(_ => !isKeyBack).Call(item => (item is null ? touched : tooSoon)());
        ReachWatcher
            .Place("Perk tried", perk.Transform, SIZE)
            .Where(static item => item is null)
            .Call(_ => VXAudioManager.PlaySound3DFollowTransform("ZedAveve_Window_Purr", perk.Transform));
    }

    /// <summary>Once the CEO has picked it up, the pet hangs by its curl.</summary>
    void HangPerk()
    {
        var place = CEO.Object.Part("dangle_place").Transform;
        Tween.LocalPosition(perk.Transform, place.LocalPosition, 0.2f);
        Tween.LocalRotation(perk.Transform, place.LocalRotation, 0.2f);
    }
}
