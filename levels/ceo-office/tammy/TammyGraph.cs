/// <summary>
/// Tammy's states. She wipes, and looks up from it only when somebody reaches for her hat or scratches the board. A talk doesn't interrupt
/// any of this.
/// </summary>
internal static class TammyGraph
{
    /// <summary>Whether balloons lift Tammy's hat while she wipes.</summary>
    public const string IS_TUGGED = "isTugged";

    const float FADE = 0.25f; // seconds

    /// <summary>
    /// The row is built anew at each access; Tammy reads it to place the character, and again for a
    /// RemarkSpeaker. The two events of throwHat must keep their order: she takes the hat off at
    /// 1.35 and throws it at 2.25.
    /// </summary>
    public static CharacterRow Row =>
        new(OfficeCast.Tammy.Name, "ceo-office/tammy")
        {
            Events =
            [
                ("throwHat", new(1.35f, nameof(CEOOfficeTrainerAnimEvents.TakeOffHat_AE))),
                ("throwHat", new(2.25f, nameof(CEOOfficeTrainerAnimEvents.ThrowHat_AE))),
                ("grab_sponge", new(0.95f, nameof(CEOOfficeTrainerAnimEvents.TryGrabSponge_AE))),
            ],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        const int CLEANING = (int)CEOOfficeTrainerCharacter.State.CleaningTable,
            NO_SPONGE = (int)CEOOfficeTrainerCharacter.State.NoSponge;
        var (graph, body) = (cast.Graph, cast.Base);
        graph
            .Int("stateIndex")
            .Bool(IS_TUGGED, initial: true)
            .Bool("isPlayerAttemptingToTakeHat")
            .Trigger("playerAttemptToTakeHat")
            .Trigger("throwHat");
        graph.Bool("isPlayerScrapingChalkboard").Trigger("playerScrapeChalkboard");

        // The only way inside the group leads from Tugged to Free, so balloons that have stopped
        // tugging don't start again. IS_TUGGED therefore begins as true.
        var wiping = body.Group("Wiping");
        wiping.State("Tugged", cast.Clip("wipe_tugged").Looped());
        wiping.State("Free", cast.Clip("wipe").Looped());
        wiping.From("Tugged").To("Free", FADE).IfNot(IS_TUGGED);
        body.State("Guard Hat", cast.Clip("guard_hat").Looped());
        body.State("Throw Hat", cast.Clip("throwHat")).With(BodyCollisionOwnedSMB.Unhittable);
        body.State("Cover Ears", cast.Clip("cover_ears").Looped()).With(BodyCollisionOwnedSMB.Unhittable);
        body.State("Grab Sponge", cast.Clip("grab_sponge")).With(BodyCollisionOwnedSMB.Unhittable);

        // Throw Hat is missing here, so that no screech cuts off the throw between its two events.
        foreach (var idle in (string[])["Standing", "Talking", "Wiping", "Guard Hat"])
        {
            body.From(idle).To("Cover Ears", 0.1f).If("playerScrapeChalkboard");
            body.From(idle).To("Throw Hat", FADE).If("throwHat");
            // Guard Hat gets no way to itself: a second reach leaves the loop running. It ends
            // when isPlayerAttemptingToTakeHat turns false, and she gets back to Wiping by way of
            // Standing, if stateIndex is still CLEANING.
            if (idle != "Guard Hat")
                body.From(idle).To("Guard Hat", FADE).If("playerAttemptToTakeHat");
        }

        body.From("Standing").To("Wiping", FADE).IfIs("stateIndex", CLEANING);
        body.From("Wiping").To("Standing", FADE).IfIsNot("stateIndex", CLEANING);
        body.From("Guard Hat").To("Standing", FADE).IfNot("isPlayerAttemptingToTakeHat");
        body.From("Throw Hat").To("Standing", FADE).AtEnd();

        // The stricter of the two ways stands first. In NO_SPONGE both are met once the scraping
        // stops, and she must not reach for a sponge then.
        body.From("Cover Ears").To("Standing", FADE).IfNot("isPlayerScrapingChalkboard").IfIs("stateIndex", NO_SPONGE);
        body.From("Cover Ears").To("Grab Sponge", FADE).IfNot("isPlayerScrapingChalkboard");
        // A new screech breaks off the grab, which is entered afresh when the board falls silent.
        body.From("Grab Sponge").To("Cover Ears", 0.1f).If("playerScrapeChalkboard");
        body.From("Grab Sponge").To("Standing", FADE).AtEnd();
    }
}
