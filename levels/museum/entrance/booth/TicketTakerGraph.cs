/// <summary>The clerk in her booth: she strains for the ticket on the floor, reaches for one in a hand, eats it and opens a wing.</summary>
internal static class TicketTakerGraph
{
    const float FADE = 0.25f; // seconds
    /// <summary>
    /// Without a slap, "Offer" goes back to "Standing" after this many loops.
    /// </summary>
    const int OFFER_LOOPS = 3; // of the clip in which the clerk waits for a high five

    /// <summary>
    /// Shared by both eating clips. It sounds at 0.65 s, just after EatTicket has hidden the ticket
    /// at 0.6 s.
    /// </summary>
    static readonly ClipEvent _munch = CharacterRow.Sounds(0.65f, "Clerk_EatTicket");

    /// <summary>
    /// Times are seconds into the named clip, and the method names are those of
    /// TicketTakerAnimEvents. In "eat_gold" the lever moves at 2.8 s and the wing opens at 3.3 s;
    /// the shutter's sound runs from 5 to 6 s, pauses, and runs again from 7 to 8 s. Changing a
    /// clip's length means moving its events, too.
    /// </summary>
    public static CharacterRow Row =>
        new("Clerk", "museum/clerk")
        {
            NameTerm = "Clerk_Name",
            Events =
            [
                // The clerk looks at the floor once more: the ticket may have been dropped.
                ("habit", new ClipEvent(3.4f, nameof(TicketTakerAnimEvents.ReachForTicketOnGround))),
                ("idle", new ClipEvent(5.8f, nameof(TicketTakerAnimEvents.ReachForTicketOnGround))),
                ("eat_green", new ClipEvent(0.6f, nameof(TicketTakerAnimEvents.EatTicket))),
                ("eat_green", _munch),
                ("eat_green", new ClipEvent(2.6f, nameof(TicketTakerAnimEvents.PullLever), 0)),
                ("eat_green", new ClipEvent(3.1f, nameof(TicketTakerAnimEvents.OpenExhibit), 0)),
                ("eat_green", new ClipEvent(4.2f, nameof(TicketTakerAnimEvents.EnableHighFiveTrigger))),
                ("eat_gold", new ClipEvent(0.6f, nameof(TicketTakerAnimEvents.EatTicket))),
                ("eat_gold", _munch),
                ("eat_gold", new ClipEvent(2.8f, nameof(TicketTakerAnimEvents.PullLever), 1)),
                ("eat_gold", new ClipEvent(3.3f, nameof(TicketTakerAnimEvents.OpenExhibit), 1)),
                ("eat_gold", new ClipEvent(4.9f, nameof(TicketTakerAnimEvents.EndEatingSequence))),
                ("eat_gold", new ClipEvent(5, nameof(TicketTakerAnimEvents.CloseShutter_AE))),
                ("eat_gold", new ClipEvent(5, nameof(TicketTakerAnimEvents.ShutterResume))),
                ("eat_gold", new ClipEvent(6, nameof(TicketTakerAnimEvents.ShutterStopMid))),
                ("eat_gold", new ClipEvent(7, nameof(TicketTakerAnimEvents.ShutterResume))),
                ("eat_gold", new ClipEvent(8, nameof(TicketTakerAnimEvents.CloseShutterComplete_AE))),
            ],
            Extend = Extend,
        };

    /// <summary>
    /// Parameters are declared before the transitions that test them. The idles go into the
    /// standing graph; eating and the high five go into the base one, where they replace "Standing"
    /// as a whole.
    /// </summary>
    static void Extend(CastGraph cast)
    {
        var (body, standing) = (cast.Base, cast.Standing);
        // The trigger "wave" is the gesture's.
        cast.Graph.Bool("ticketOnGround", initial: true).Float("idleBlend").Bool("reachingForTicket").Trigger("reachForTicket");
        // TicketTakerAnim sets these. "ticketType" has to be in place when "takeTicket" fires.
        cast.Graph.Bool("eatingSequence")
            .Trigger("takeTicket")
            .Int("ticketType")
            .Trigger("highFive")
            .Bool("playerInProximity")
            .Trigger("playerEnteredProximity");

        // At 0 the far clip plays, at 1 the near one, and at 0.5 half of each. The value 2 goes
        // with a ticket that is off the floor, when "Strain" is left for "Idle".
        standing
            .State("Strain", BlendTree.Blend1D("idleBlend", (0, cast.Clip("strain_far").Looped()), (1, cast.Clip("strain_near").Looped())))
            .With(LookAtPlayerLinkedSMB.LookAway);
        standing.State("Reach", cast.Clip("reach").Looped());
        standing.State("Lean Away", cast.Clip("lean_away").Looped());
        // Both moves need a trigger and its bool. The trigger starts the move once; the bool says
        // that its cause still holds. If the player has already left, a trigger that is still
        // pending can't start a move that would end at once.
        foreach (var idle in (string[])["Idle", "Fidgets", "Strain"])
        {
            standing.From(idle).To("Reach", FADE).If("reachForTicket").If("reachingForTicket");
            standing.From(idle).To("Lean Away", 0.15f).If("playerEnteredProximity").If("playerInProximity");
        }

        // ReachForTicketOnGround sets the bool again for a dropped ticket, which brings her from
        // "Idle" back to "Strain".
        standing.From("Idle").To("Strain", FADE).If("ticketOnGround");
        standing.From("Strain").To("Idle", FADE).IfNot("ticketOnGround");
        // "Reach" and "Lean Away" both return through "Idle", even if they began in "Strain". From
        // there a ticket on the floor leads back to straining.
        standing.From("Reach").To("Idle", FADE).IfNot("reachingForTicket");
        standing.From("Lean Away").To("Idle", FADE).IfNot("playerInProximity");

        // A gate waits for these clips' events, so no hit may cut them short.
        body.State("Eat Green", cast.Clip("eat_green")).With(BodyCollisionOwnedSMB.Unhittable);
        body.State("Eat Gold", cast.Clip("eat_gold")).With(BodyCollisionOwnedSMB.Unhittable);
        // Leaving this state lowers the mitten, whether by a slap or because the loops ran out.
        body.State("Offer", cast.Clip("offer_five").Looped()).With(static () => new LowerMittenSMB());
        body.State("High Five", cast.Clip("high_five"));
        // A ticket can go in during any state of the base graph, so eating starts from all of
        // them. The type decides between the two clips.
        body.FromAny().To("Eat Green", FADE).If("takeTicket").IfIs("ticketType", 0);
        body.FromAny().To("Eat Gold", FADE).If("takeTicket").IfIs("ticketType", 1);
        body.From("Eat Green").To("Offer", 0.1f).AtEnd();
        // The mitten is armed at 4.2 s, while "eat_green" may still be playing. A slap then goes
        // straight to "High Five" and skips "Offer".
        body.From("Eat Green").To("High Five", 0.1f).If("highFive");
        body.From("Offer").To("High Five", 0.1f).If("highFive");
        body.From("Offer").To("Standing", FADE).At(OFFER_LOOPS);
        body.From("High Five").To("Standing", FADE).AtEnd();
        // Gold makes no offer of a high five, because the shutter comes down during its clip.
        body.From("Eat Gold").To("Standing", FADE).AtEnd();
    }

    /// <summary>Ends the offer of a high five when its state is left.</summary>
    sealed class LowerMittenSMB : AdvancedSMB
    {
        /// <summary>
        /// After a slap the collider is already off, and turning it off again does no harm.
        /// </summary>
        protected override void OnAdvancedStateExit(StateInfo state) =>
            Animator.Object.Get<TicketTakerAnimEvents>()?.DisableHighFiveTrigger();
    }
}
