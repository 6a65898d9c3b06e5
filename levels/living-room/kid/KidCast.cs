/// <summary>The boy's row.</summary>
internal static class KidCast
{
    const float FADE = 0.25f; // seconds

    public static CharacterRow Otto =>
        new("Otto", "living-room/otto")
        {
            NameTerm = "Otto_Name",
            Extend = static cast =>
            {
                // The names have to match the parameters that KidAnim sets; stateIndex is compared
                // below with values of KidCharacter.State.
                cast.Graph.Int("stateIndex").Bool("isTVOn").Bool("tvHasAntennae").Float("leanAmount");
                cast.Graph.Trigger("holdOutHand").Trigger("reactToChannelChange").Trigger("playDisappointment").Trigger("playGreeting");

                // The boy leans to the left past a player who stands to his right.
                var watch = BlendTree.Blend1D(
                    "leanAmount",
                    (-1, cast.Clip("lean_right").Looped()),
                    (0, cast.Clip("watch").Looped()),
                    (1, cast.Clip("lean_left").Looped())
                );
                cast.Standing.State("Watch", watch)
                    .With(static () =>
                        new RandomizedSMB
                        {
                            animationParameter = "idleIndex",
                            randomAnimCount = 4,
                            chanceOfRandomAnim = 0.4f,
                        }
                    );
                cast.Standing.From("Idle").To("Watch", FADE).If("isTVOn");
                cast.Standing.From("Watch").To("Idle", FADE).IfNot("isTVOn");
                // KidAnim clears canIdleBreak while the boy leans, so he does not start to fidget
                // with the player in his way.
                cast.Standing.From("Watch").To("Fidgets", FADE).If("canIdleBreak").AtEnd();

                AddOutburst(cast, "greet", "playGreeting");
                AddOutburst(cast, "react", "reactToChannelChange");
                AddOutburst(cast, "droop", "playDisappointment");

                // The arm stays in Keep as long as the state is HoldingItem, 5. Once the item is
                // taken, KidCharacter goes to WaitingForItem, 4, and the last transition below
                // frees the arm.
                var keeps = (int)KidCharacter.State.HoldingItem;
                cast.RightArm.State("Keep", cast.Clip("hold").Looped());
                cast.RightArm.From("Free").To("Keep", FADE).IfIs("stateIndex", keeps);
                // Offers the item back without a change of state: the bool alone moves the arm.
                cast.RightArm.From("Keep").To("Hand Out", FADE).If("isHoldingOutHand");
                cast.RightArm.From("Keep").To("Free", FADE).IfIsNot("stateIndex", keeps);
            },
        };

    /// <summary>
    /// Adds a clip that a trigger starts from any state of the base layer, and that returns to
    /// Standing when it ends. The clip's name is also the state's name. It blends in faster, in
    /// 0.12 seconds, than it blends out, in 0.25.
    /// </summary>
    static void AddOutburst(CastGraph cast, string clip, string trigger)
    {
        cast.Base.State(clip, cast.Clip(clip));
        cast.Base.FromAny().To(clip, 0.12f).If(trigger);
        cast.Base.From(clip).To("Standing", FADE).AtEnd();
    }
}
