/// <summary>The guard at work: he bars the way or waves one through, clutches his cap, and once soaked only drips, until he runs.</summary>
internal static class SecurityGuardGraph
{
    const float FADE = 0.2f; // seconds
    /// <summary>
    /// Halfway between SecurityGuardAnim's CLEAN (0) and WATCHING (1). DRIPPING (2) lies above it
    /// as well.
    /// </summary>
    const float BETWEEN_IDLES = 0.5f; // of "idleBlend"

    static readonly ClipEvent _yelp = CharacterRow.Sounds(0.05f, "Guard_Yelp");

    // States that the guard leaves at once to bar the way, wave the player through or jump.
    static readonly string[] _interruptible = ["Standing", "Duty", "Cap"];

    public static CharacterRow Row =>
        new("Guard", "museum/guard")
        {
            NameTerm = "Guard_Name",
            Events =
            [
                ("press", new ClipEvent(0.45f, nameof(SecurityGuardAnimEvents.PushElevatorButton))),
                ("poked", _yelp),
                ("soaked", _yelp),
            ],
            Extend = Extend,
        };

    /// <summary>
    /// Adds the guard's own parameters, states and transitions to the graph that the cast already
    /// has, including its "Idle" and "Fidgets" states.
    /// </summary>
    static void Extend(CastGraph cast)
    {
        var (body, standing) = (cast.Base, cast.Standing);
        // The names must agree with the parameters that SecurityGuardAnim and the triggers set
        // through AnimHashIDs.
        cast.Graph.Bool("playerAttemptingEnter").Bool("playerHasMetal").Trigger("playerAttemptEnter");
        cast.Graph.Float("idleBlend").Bool("liquidFalling").Bool("soaked");
        cast.Graph.Bool("playerTouchingHat").Trigger("playerTouchHat").Trigger("playerPokeButt");
        cast.Graph.Bool("runningToElevator").Trigger("runToElevator").Trigger("pushElevatorButton");

        standing.State("Watch", cast.Clip("watch").Looped()).With(LookAtPlayerLinkedSMB.LookAway);
        standing.State("Soaked", cast.Clip("soaked"));
        standing.State("Drip", cast.Clip("drip").Looped());
        foreach (var idle in (string[])["Idle", "Fidgets"])
        {
            // Soaking also raises "idleBlend" to 2, so both ways out of a dry idle are then open.
            // The one to "Soaked" comes first.
            standing.From(idle).To("Soaked", 0.1f).If("soaked");
            standing.From(idle).To("Watch", FADE).IfAbove("idleBlend", BETWEEN_IDLES);
        }

        standing.From("Watch").To("Soaked", 0.1f).If("soaked");
        standing.From("Watch").To("Idle", FADE).IfBelow("idleBlend", BETWEEN_IDLES);
        // "Drip" has no way back to the dry idles.
        standing.From("Soaked").To("Drip", FADE).AtEnd();

        var duty = body.Group("Duty");
        duty.State("Block", cast.Clip("block"));
        duty.State("Block Hold", cast.Clip("block_hold").Looped());
        duty.State("Let Through", cast.Clip("let_through"));
        // "Block" plays to its end before the hold can test whether the attempt is over, so even a
        // brief attempt shows the whole gesture, unless something interrupts it.
        duty.From("Block").To("Block Hold", 0.1f).AtEnd();
        // A guard who is soaked while he bars the way reacts at once. From "Let Through" he first
        // finishes waving, and the idles then take him to "Soaked".
        body.From("Duty.Block").To("Standing.Soaked", 0.1f).If("soaked");
        body.From("Duty.Block Hold").To("Standing.Soaked", 0.1f).If("soaked");
        body.From("Duty.Block Hold").To("Standing", FADE).IfNot("playerAttemptingEnter");
        body.From("Duty.Let Through").To("Standing", FADE).AtEnd();

        var cap = body.Group("Cap");
        cap.State("Clutch", cast.Clip("cap"));
        cap.State("Clutch Hold", cast.Clip("cap_hold").Looped());
        cap.From("Clutch").To("Clutch Hold", 0.1f).AtEnd();
        // SecurityGuardHatTrigger clears this flag when no hand is left around the cap.
        body.From("Cap.Clutch Hold").To("Standing", FADE).IfNot("playerTouchingHat");

        body.State("Poked", cast.Clip("poked"));
        body.From("Poked").To("Standing", FADE).AtEnd();

        // "Duty" is in the list too, so a new attempt can replace the answer to the last one: a
        // player who puts the metal down is waved through straight from "Block Hold".
        foreach (var doing in _interruptible)
        {
            body.From(doing)
                .To("Duty.Block", FADE)
                .If("playerAttemptEnter")
                .If("playerAttemptingEnter")
                .If("playerHasMetal")
                .IfNot("soaked");
            body.From(doing)
                .To("Duty.Let Through", FADE)
                .If("playerAttemptEnter")
                .If("playerAttemptingEnter")
                .IfNot("playerHasMetal")
                .IfNot("soaked");
            // Unlike the two answers above, this doesn't ask whether he is soaked, so a dripping
            // guard still jumps.
            body.From(doing).To("Poked", 0.05f).If("playerPokeButt");
        }

        // Only from "Standing": he doesn't clutch his cap while he bars the way or jumps.
        body.From("Standing").To("Cap", 0.1f).If("playerTouchHat");

        // Nothing may hold the guard up: the player can't leave before he has pressed the button.
        body.State("Run", cast.Clip("run").Looped()).With(LookAtPlayerLinkedSMB.LookAway).With(BodyCollisionOwnedSMB.Unhittable);
        body.State("Press", cast.Clip("press")).With(BodyCollisionOwnedSMB.Unhittable);
        // From any state, because the run may begin while he blocks, clutches his cap or jumps.
        body.FromAny().To("Run", 0.15f).If("runToElevator");
        // The trigger comes when he reaches the end of his path. This step must not be lost: the
        // event in "press" starts the routine that ends IsRunningAway, and GuardGoesToBathroom
        // waits for that.
        body.From("Run").To("Press", 0.1f).If("pushElevatorButton");
    }
}
