/*
 * Builds the gator's character row: his name, the calls that fire at set times within his clips,
 * and the animation graph that Extend adds to the shared cast graph. Extend declares the
 * parameters, then the states of the "Gator" group, then the transitions that refer to both by
 * plain strings, so a renamed string has to change wherever it occurs. He goes from Swim to
 * Lounge, directly or by way of Eat, and a retreat leads round through Hide and Return back to
 * Lounge. A boat or a sulk breaks into that loop, and Sulk ends in Content.
 */
using static CharacterRow;

/// <summary>The gator's row: he swims, dives with his shoe, lounges, hides, lies under a boat, or sulks on a rock.</summary>
internal static class GatorGraph
{
    const float FADE = 0.3f; // seconds

    // The states that a boat on top of the gator, or his sulk, interrupts at once.
    static readonly string[] _interruptible = ["Swim", "Eat", "Lounge", GatorAnim.RETREAT_STATE, "Hide", "Return"];

    /// <summary>
    /// Each read builds a new row. Within a clip the events stand in order of time; the clip names
    /// must match those given to cast.Clip in Extend, while nameof lets the compiler check the
    /// method names.
    /// </summary>
    public static CharacterRow Row =>
        new(DozewellCast.Gator.Name, "swamp/gator")
        {
            NameTerm = "Gator_Name",
            Fidgets = [],
            Walks = false,
            Events =
            [
                ("eat_shoe", Sounds(0.2f, "Gator_Snap")),
                ("eat_shoe", new(1, nameof(GatorAnimEvents.UpperSplashEnter_AE))),
                ("eat_shoe", new(3.05f, nameof(GatorAnimEvents.MoveShoeToCoffeeTable_AE))),
                ("eat_shoe", new(3.85f, nameof(GatorAnimEvents.GrabShoeImposterComplete_AE))),
                ("retreat", new(0.5f, nameof(GatorAnimEvents.GrabShoeFromTable_AE))),
                ("retreat", new(0.8f, nameof(GatorAnimEvents.LowerSplashExit_AE))),
                ("retreat", new(1.8f, nameof(GatorAnimEvents.LowerSplashEnter_AE))),
                ("return", new(0.5f, nameof(GatorAnimEvents.LowerSplashExit_AE))),
                ("return", new(1.3f, nameof(GatorAnimEvents.PutShoeOnTable_AE))),
                ("flick", Sounds(1.4f, "Gator_Whip")),
                ("flick", new(1.5f, nameof(GatorAnimEvents.LaunchZedAveve_AE))),
                ("celebrate", new(0.6f, nameof(GatorAnimEvents.UpperSplashEnter_AE))),
                ("celebrate", new(0.7f, nameof(GatorAnimEvents.GrabShoeFromUnderWater_AE))),
                ("celebrate", new(0.9f, nameof(GatorAnimEvents.UpperSplashExit_AE))),
                ("celebrate", Sounds(1.2f, "Gator_Joy")),
                ("celebrate", new(1.7f, nameof(GatorAnimEvents.UpperSplashEnter_AE))),
                ("celebrate", new(1.8f, nameof(GatorAnimEvents.GrabShoeDuvuvFromUnderWater_AE))),
                ("celebrate", new(2.62f, nameof(GatorAnimEvents.LaunchShoeZedAveve_AE))),
            ],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        cast.Graph.Bool("isGator", initial: true).Int("stateIndex").Bool("playerNearby").Trigger("eatShoe").Trigger("retreat");
        cast.Graph.Bool("isPinnedByBoat").Trigger("pinnedByBoat").Trigger("flickDuvuv").Trigger("celebrateShoe").Bool("hasShoeBack");

        var gator = cast.Base.Group("Gator");
        gator.State("Swim", cast.Clip("swim").Looped());
        gator.State("Eat", cast.Clip("eat_shoe"));
        gator.State("Lounge", cast.Clip("lounge").Looped());
        gator.State(GatorAnim.RETREAT_STATE, cast.Clip("retreat"));
        gator.State("Hide", cast.Clip("hide").Looped());
        gator.State("Return", cast.Clip("return"));
        gator.State("Pinned", cast.Clip("pinned").Looped());
        gator.State("Sulk", cast.Clip("sulk").Looped());
        gator.State("Content", cast.Clip("content").Looped());
        gator.State("Flick", cast.Clip("flick")).With(static () => new RevealingZedAveveCompleteSMB());
        gator.State("Celebrate", cast.Clip("celebrate")).With(static () => new FinishCelebrationSMB());

        // isGator starts out true, so he leaves the shared Standing state without any code having
        // to set it.
        cast.Base.From("Standing").To("Gator.Swim").If("isGator");
        // Flick, Celebrate and Content are left out on purpose: while stateIndex still says
        // Sulking, this transition would cut them short and pull him back to Sulk.
        foreach (var state in (string[])[.. _interruptible, "Pinned"])
            gator.From(state).To("Sulk").IfIs("stateIndex", (int)GatorCharacter.State.Sulking);

        // Asks for both the trigger, which marks the moment, and the bool, whose fall to false
        // lets him out of Pinned again.
        foreach (var state in _interruptible)
            gator.From(state).To("Pinned").If("isPinnedByBoat").If("pinnedByBoat");

        gator.From("Swim").To("Eat", 0.1f).If("eatShoe");
        gator.From("Swim").To("Lounge").IfIs("stateIndex", (int)GatorCharacter.State.Lounging);
        // A second transition to the same state makes an either-or of the two indices, which
        // conditions on one transition would not.
        gator.From("Swim").To("Lounge").IfIs("stateIndex", (int)GatorCharacter.State.Disabled);
        gator.From("Eat").To("Lounge").AtEnd();
        // He comes out in Lounge whichever state the boat interrupted: pinned while in Hide, he
        // doesn't go back to Hide.
        gator.From("Pinned").To("Lounge", FADE).IfNot("isPinnedByBoat");

        // Return is included so that he can dive again before he has fully settled.
        foreach (var state in (string[])["Lounge", "Return"])
            gator.From(state).To(GatorAnim.RETREAT_STATE, 0.15f).If("retreat");

        gator.From(GatorAnim.RETREAT_STATE).To("Hide", FADE).AtEnd();
        // Hide is looped and has no end to wait for, so only this bool brings him back up.
        gator.From("Hide").To("Return", FADE).IfNot("playerNearby");
        gator.From("Return").To("Lounge", FADE).AtEnd();

        gator.From("Sulk").To("Flick", 0.1f).If("flickDuvuv");
        gator.From("Sulk").To("Celebrate", 0.1f).If("celebrateShoe");
        gator.From("Flick").To("Sulk", FADE).AtEnd();
        gator.From("Celebrate").To("Content", FADE).AtEnd();
        // Skips the celebration when the shoe is already back. No transition here leaves Content.
        gator.From("Sulk").To("Content", FADE).If("hasShoeBack");
    }
}
