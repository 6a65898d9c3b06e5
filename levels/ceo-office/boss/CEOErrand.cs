using static OfficeChannels;

/// <summary>
/// What the CEO does with the trophy of this visit, and what he says to whoever tries something else. He is ready each time the player
/// comes to the desk, and the errand begins once.
/// </summary>
internal abstract class CEOErrand(CEOOffice office, CEOCharacter ceo, PopcornMachine popcorn) : RoomPart(office)
{
    Transform? _chest;

    protected CEOCharacter CEO => ceo;

    /// <summary>What the CEO asks for on this visit.</summary>
    protected abstract ItemData Trophy { get; }

    public sealed override void Build()
    {
        var bubble = new Speaker(Mark("CEO's bubble", new Vector3(0.8f, 1.85f, 8))) { Scale = 0.9f };
        var begun = Channel("Office_ErrandBegun");
        When("Office_ErrandReady", Heard(TestReady)).Once().Raises(begun);
        PlaceErrand(bubble).StartedBy(begun);

        var remarks = RemarkSpeaker.Place(ceo, CEOGraph.Row, bubble);
        PlaceRemarks(remarks);
        ChannelRelay
            .On(PopcornButtonPushed)
            .Where(_ => ceo.IsVisible && !popcorn.HasCorn)
            .After(1.2f)
            .Call(remarks.Remarks("Popcorn", at: Mark("CEO's bubble at the popcorn", new Vector3(4.3f, 1.9f, 5.6f))));
        remarks.AnswerHits(ceo);
        ChannelRelay.On(LunchTried).Where(_ => ceo.IsVisible && !VXTeleportManager.GetLocked()).Call(remarks.Remarks("Lunch"));

        // Held out to him, the trophy goes into his hand.
        var hand = ceo.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight)!;
        var (please, gift, emptyHand) = (
            remarks.Remarks(Trophy == OfficeItems.Key ? "KeyPlease" : "CubePlease"),
            remarks.Remarks("Gift"),
            remarks.Remarks("EmptyHand")
        );
        PlaceWatcher("CEO's hand tried", item => hand.IsActivated() && item?.Data != Trophy)
            .Call(item =>
                (
                    item is not null ? gift
                    : ItemManager.GetItem(Trophy)!.IsInInventory ? please
                    : emptyHand
                )()
            );
    }

    /// <summary>Notices a hand that is held out to the CEO on his throne, empty or with an item.</summary>
    protected ChannelRelay<Item?> PlaceWatcher(string name, Func<Item?, bool> isMeant) =>
        ReachWatcher.Place(name, _chest ??= Mark("CEO's chest", new Vector3(0, 0.6f, 0), parent: ceo.Transform), size: 0.4f).Where(isMeant);

    /// <param name="bubble">Beside the CEO on his throne.</param>
    protected abstract ScriptedSequence PlaceErrand(Speaker bubble);

    protected abstract void PlaceRemarks(RemarkSpeaker speaker);

    /// <summary>Has the CEO hold out a hand, and waits until the trophy lies in it.</summary>
    protected ScriptStep HoldOutHand(ConditionChecker received) =>
        Together(UnlockTeleport(), Raise(HandOpens), Call(() => ceo.Anim.SetHoldingOutHand(true)), WaitFor(received));
}
