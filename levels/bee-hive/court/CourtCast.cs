/// <summary>The rows of the queen, her knights and the merchant.</summary>
internal static class CourtCast
{
    const float FADE = 0.25f; // seconds

    /// <summary>
    /// Keys in Events are clip names, and the times order the two steps. GrabMedal_AE at 1 puts the
    /// medal in her hand. HandMedalToPlayer_AE at 2.3 then makes selectable whatever hangs on the
    /// medal's attach point at that moment, so it has to come second.
    /// </summary>
    public static CharacterRow Queen =>
        BeeCast.Row(DozewellCast.Queen.Name, "bee-hive/queen", ExtendQueen) with
        {
            Events =
            [
                ("present", new(1, nameof(QueenBeeAnimEvents.GrabMedal_AE))),
                ("present", new(2.3f, nameof(QueenBeeAnimEvents.HandMedalToPlayer_AE))),
            ],
        };

    /// <summary>
    /// Adds the queen's own parameters and states to a graph that must already hold "Standing",
    /// since each path here leads back to it. The parameter names have to agree with those that
    /// QueenBeeAnim requires and sets.
    /// </summary>
    static void ExtendQueen(CastGraph cast)
    {
        // A trigger starts a state and a bool decides how long it lasts, so QueenBeeAnim mostly
        // sets them in pairs. With the trigger alone, "See Shoe" would be left at once, because
        // its way out is open while the bool is false.
        cast.Graph.Bool("isPlayerNearbyWithShoe").Bool("isShoeFullyOn").Bool("isPresentingMedal").Bool("isPlayerStealingShoe");
        cast.Graph.Trigger("playerNearbyWithShoe").Trigger("shoeAttachedToFoot").Trigger("presentMedal").Trigger("playerStealShoe");

        AddLoop("See Shoe", "see_shoe", "playerNearbyWithShoe").IfNot("isPlayerNearbyWithShoe");
        // Unlike its two neighbours, this loop ends when its bool becomes true: it fills the time
        // from the shoe touching the foot until the slider reports it fitted.
        AddLoop("Shoe On", "shoe_on", "shoeAttachedToFoot").If("isShoeFullyOn");
        AddLoop("Robbed", "robbed", "playerStealShoe").IfNot("isPlayerStealingShoe");

        cast.Base.State("Present", cast.Clip("present")).With(BodyCollisionOwnedSMB.Unhittable);
        cast.Base.State("Present Hold", cast.Clip("present_hold").Looped()).With(BodyCollisionOwnedSMB.Unhittable);
        cast.Base.FromAny().To("Present", FADE).If("presentMedal");
        // "Present" doesn't look at isPresentingMedal. If the player takes the medal before the
        // clip is over, the clip still plays out, and "Present Hold" then passes straight on to
        // "Standing".
        cast.Base.From("Present").To("Present Hold").AtEnd();
        cast.Base.From("Present Hold").To("Standing", FADE).IfNot("isPresentingMedal");

        // Returns the transition that ends the loop, for the caller to add its condition.
        Engine.StateTransition AddLoop(string state, string clip, string trigger)
        {
            cast.Base.State(state, cast.Clip(clip).Looped());
            cast.Base.FromAny().To(state, FADE).If(trigger);
            return cast.Base.From(state).To("Standing", FADE);
        }
    }

    /// <param name="number">1 or 2. The second knight is the mirror image of the first.</param>
    public static CharacterRow Knight(int number) => BeeCast.Row($"Knight{number}", "bee-hive/knight", cast =>
        {
            // isGuarding starts true, so a knight who reaches "Standing" goes on to "Guard"
            // without anyone asking for it.
            cast.Graph.Int("stateIndex")
                .Bool("isGuarding", initial: true)
                .Bool("playerAttemptingEnter")
                .Bool("isSmokerClogged")
                .Bool("canAttack")
                .Trigger("playerAttemptEnter");

            // The number picks the mirrored clips: 1 gives guard_1, bar_1, bar_1_hold and
            // clogged_1. Taking off, flying and attacking share one clip each between the knights.
            cast.Base.State("Guard", cast.Clip($"guard_{number}").Looped());
            cast.Base.State("Bar", cast.Clip($"bar_{number}"));
            cast.Base.State("Bar Hold", cast.Clip($"bar_{number}_hold").Looped());
            cast.Base.From("Guard").To("Bar", 0.1f).If("playerAttemptEnter");
            cast.Base.From("Bar").To("Bar Hold").AtEnd();
            // Only the hold checks the bool. A player who looks away while "Bar" still plays sees
            // it finish before the knight returns to "Guard".
            cast.Base.From("Bar Hold").To("Guard", FADE).IfNot("playerAttemptingEnter");

            cast.Base.State("Clogged", cast.Clip($"clogged_{number}"));
            cast.Base.State("Take Off", cast.Clip("take_off")).With(static () => new KnightBeeFlySMB());
            cast.Base.State("Fly", cast.Clip("fly").Looped());
            cast.Base.State("Attack", cast.Clip("attack").Looped());
            // The sources are listed rather than taken from FromAny, because KnightBeeCharacter
            // sets isSmokerClogged and doesn't clear it. A transition from any state would keep
            // pulling the knight back to "Clogged" out of "Take Off" and "Fly".
            foreach (var state in (string[])["Guard", "Bar", "Bar Hold", "High", "Standing"])
                cast.Base.From(state).To("Clogged", FADE).If("isSmokerClogged");

            cast.Base.From("Clogged").To("Take Off", 0.1f).AtEnd();
            // Leaving "Take Off" is what sets the knight moving: KnightBeeFlySMB then calls
            // FlyAfterBeeKeeper. "Fly" loops until that flight reaches the keeper and sets
            // canAttack.
            cast.Base.From("Take Off").To("Fly", 0.1f).AtEnd();
            cast.Base.From("Fly").To("Attack", 0.1f).If("canAttack");

            cast.Base.From("Guard").To("High", FADE).If("isHigh");
            cast.Base.From("Standing").To("Guard", FADE).If("isGuarding");
        });

    /// <summary>
    /// The keys take_seed, eat_flower and eat_chip are also the clip names from which
    /// ExtendMerchant builds the reactions, so a renamed clip has to change in both places.
    /// </summary>
    public static CharacterRow Merchant =>
        BeeCast.Row(DozewellCast.Merchant.Name, "bee-hive/merchant", ExtendMerchant) with
        {
            Events =
            [
                ("give", new(0.5f, nameof(MerchantBeeAnimEvents.TakeItemOutOfPocket_AE), (int)CharacterBase.BodyPart.HandRight)),
                ("take_seed", new(1.4f, nameof(MerchantBeeAnimEvents.PutSeedInPocket_AE))),
                ("take_seed", new(2.15f, nameof(MerchantBeeAnimEvents.PullOutStinger_AE))),
                ("eat_flower", new(1.5f, nameof(MerchantBeeAnimEvents.EatSunflower_AE))),
                ("eat_flower", new(3, nameof(MerchantBeeAnimEvents.Vomit_AE))),
                ("eat_chip", new(1.6f, nameof(MerchantBeeAnimEvents.EatBreadChip_AE))),
                ("eat_chip", new(2.45f, nameof(MerchantBeeAnimEvents.GrabZedAveve_AE))),
            ],
        };

    static void ExtendMerchant(CastGraph cast)
    {
        cast.Graph.Int("receivedItemIndex")
            .Int("frogStateIndex")
            .Bool("isHoldingObject")
            .Bool("isVomiting")
            .Bool("isPlayerAtMerchantTable")
            .Bool("isReacting");
        cast.Graph.Trigger("reactToItem").Trigger("holdOutHand").Trigger("playerApproachMerchantTable");

        cast.Base.State("Greet", cast.Clip("greet"));
        cast.Base.From("Standing").To("Greet", FADE).If("playerApproachMerchantTable");
        cast.Base.From("Greet").To("Standing", FADE).AtEnd();

        // The behaviours hang on the group, not on its states, so isReacting spans a whole
        // reaction, including the step from eat_flower to vomit. The right arm reads it to hold
        // back the next item.
        var reaction = cast
            .Base.Group("Reaction")
            .With(static () => new MerchantBeeItemReactionCompleteSMB())
            .With(static () =>
                new BoolParamValueChanger
                {
                    _paramName = "isReacting",
                    _enterTiming = BoolParamValueChanger.EnterTiming.StateMachineEnter,
                    _valueOnEnter = true,
                    _exitTiming = BoolParamValueChanger.ExitTiming.StateMachineExit,
                }
            );
        // The position in this array is the value of receivedItemIndex: 0 plays take_seed, 1
        // eat_flower and 2 eat_chip. Reordering the clips would give the wrong reaction to an
        // item.
        var clips = (string[])["take_seed", "eat_flower", "eat_chip"];
        for (var i = 0; i < clips.Length; i++)
        {
            reaction.State(clips[i], cast.Clip(clips[i])).With(BodyCollisionOwnedSMB.Unhittable);
            // Both conditions must hold, so the index has to be in place when the trigger fires.
            // An index outside 0 to 2 starts none of these reactions.
            cast.Base.FromAny().To($"Reaction.{clips[i]}", 0.15f).If("reactToItem").IfIs("receivedItemIndex", i);
        }

        reaction.State("vomit", cast.Clip("vomit").Looped()).With(BodyCollisionOwnedSMB.Unhittable);
        // The flower is the one reaction that doesn't end with its clip. It goes on to a loop that
        // lasts until isVomiting is false.
        reaction.From("eat_flower").To("vomit").AtEnd();
        cast.Base.From("Reaction.vomit").To("Standing", FADE).IfNot("isVomiting");
        cast.Base.From("Reaction.take_seed").To("Standing", FADE).AtEnd();
        cast.Base.From("Reaction.eat_chip").To("Standing", FADE).AtEnd();

        // Items stay in the merchant's mitten until the player takes them.
        cast.RightArm.State("Hand Over", cast.Clip("offer").Looped()).With(static () => new MerchantBeeHandPlayerItemSMB());
        // Two ways lead to "Hand Over": after "Give" has played to its end with the hand still
        // out, or from a hand already held out once it has an object and no reaction is running.
        cast.RightArm.From("Give").To("Hand Over", FADE).If("isHoldingOutHand").AtEnd();
        cast.RightArm.From("Hand Out").To("Hand Over", FADE).If("isHoldingObject").IfNot("isReacting");
        cast.RightArm.From("Hand Over").To("Free", FADE).IfNot("isHoldingOutHand");
    }
}
