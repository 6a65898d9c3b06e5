/// <summary>What Karen says at her place, once she has thawed.</summary>
/// <param name="dish">The middle of the dish, with her puddle.</param>
internal sealed class KarensAdvice(CEOOffice office, Karen karen, Transform dish, CEOOfficeTrainerCharacter tammy, PopcornMachine popcorn)
    : OfficeAdvice(office)
{
    const float EARSHOT = 2.5f; // metres from the dish

    /// <summary>
    /// Read from Tammy's state: her NoSponge state makes this true, which turns Karen's advice from
    /// the board to the corn.
    /// </summary>
    bool HasSponge => tammy.CurrentState == CEOOfficeTrainerCharacter.State.NoSponge;

    public override void Build()
    {
        var speaker = RemarkSpeaker.Place(karen.Character, VolunteerGraphs.Karen, karen.Speaker);
        speaker.AnswerHits(karen.Character);
        // The board hint is due after 1.5 seconds at the ice, against the default 15 that the corn
        // hint keeps.
        var takeBoard = HintAt(OfficePlaces.Ice, VolunteerGraphs.Karen, speaker, "TakeBoard", NeedsSponge, patience: 1.5f);
        var waterChart = HintAt(OfficePlaces.Ice, VolunteerGraphs.Karen, speaker, "WaterChart", NeedsCorn);

        // HasSponge splits the two conditions, so at most one hint is due at a time and the order
        // of the pairs does not matter.
        AnswerAtFace(karen.Character, speaker, speaker.Remarks("Thanks"), (NeedsSponge, takeBoard), (NeedsCorn, waterChart));

        const float DISH_RADIUS = 0.4f; // metres
        ReachWatcher
            .Place("Dish tried", dish, DISH_RADIUS)
            .Where(item => item?.Data == OfficeItems.Chalkboard && karen.Character.IsReleased)
            .Call(speaker.Answers("Dip"));
        // Not beside Tammy, who minds more.
        ChannelRelay
            .On(Chalkboard.OnScrapeStart)
            .Where(tip => karen.Character.IsReleased && Vector3.Distance(tip, dish.Position) < EARSHOT)
            .Call(speaker.Answers("Screech"));

        // Both conditions run anew at each check, so the advice follows the puzzle although Build
        // wires it once.
        bool NeedsSponge() => karen.Character.IsReleased && !HasSponge;
        bool NeedsCorn() => karen.Character.IsReleased && HasSponge && !popcorn.HasCorn && !ItemManager.Exists(OfficeItems.Corn);
    }
}
