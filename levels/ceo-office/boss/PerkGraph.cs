/// <summary>
/// Perk's states: it sleeps until its master lifts it by its curl, or until it peers at the cube from the top of the hat.
/// </summary>
internal static class PerkGraph
{
    public const string DANGLE = "dangle",
        PEER = "peer";

    const string STATE = "stateIndex";
    const float FADE = 0.2f; // seconds

    public static CharacterRow Row =>
        new(OfficeCast.Perk.Name, "ceo-office/perk")
        {
            Walks = false,
            Fidgets = [],
            Extend = Extend,
        };

    static void Extend(CastGraph cast)
    {
        cast.Graph.Int(STATE);
        var perk = cast.Base.Group(OfficeCast.Perk.Name);
        foreach (var clip in (string[])["sleep", DANGLE, PEER, "eat"])
        {
            var state = perk.State(clip, cast.Clip(clip).Looped());
            if (clip != PEER)
                state.With(static () => new LookAtPlayerLinkedSMB { _setStateOnEnter = true });
        }

        // It never just stands.
        const int IN_POPCORN = (int)CEOZedAveveCharacter.State.TrappedInPopcornMachine;
        cast.Base.From("Standing").To("Perk.eat").IfIs(STATE, IN_POPCORN);
        cast.Base.From("Standing").To("Perk.sleep").IfIsNot(STATE, IN_POPCORN);
        foreach (var trigger in (string[])[DANGLE, PEER])
        {
            cast.Graph.Trigger(trigger);
            perk.From("sleep").To(trigger, FADE).If(trigger);
        }

        foreach (var clip in (string[])["sleep", DANGLE, PEER])
            perk.From(clip).To("eat", FADE).IfIs(STATE, IN_POPCORN);
    }
}
