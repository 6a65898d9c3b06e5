/// <summary>The rows of the two volunteers, with what their wishes make of them.</summary>
internal static class VolunteerGraphs
{
    const int TRAPPED = (int)TestSubjectCharacter.State.Trapped,
        RELEASED = (int)TestSubjectCharacter.State.Released;
    const float FADE = 0.25f; // seconds

    public static CharacterRow Karen => new(OfficeCast.Karen.Name, "ceo-office/karen") { Extend = AddIce };

    public static CharacterRow Bud => new(OfficeCast.Bud.Name, "ceo-office/bud") { Extend = AddSmoulder };

    /// <summary>Karen freezes in the middle of a word. Thawed, she shivers for a while.</summary>
    static void AddIce(CastGraph cast)
    {
        const float SHIVER_TIME = 5;
        var body = cast.Base;
        cast.Graph.Int("stateIndex");
        body.State("Frozen", cast.Clip("frozen").Looped()).With(LookAtPlayerLinkedSMB.LookAway);
        body.State("Shiver", cast.Clip("shiver").Looped());
        foreach (var state in (string[])["Standing", "Talking", "Hit", "Walk"])
            body.From(state).To("Frozen").IfIs("stateIndex", TRAPPED);

        body.From("Frozen").To("Shiver", FADE).IfIsNot("stateIndex", TRAPPED);
        body.From("Shiver").To("Standing", FADE).At(SHIVER_TIME);
    }

    /// <summary>Back from the video game, Bud wonders about the warmth.</summary>
    static void AddSmoulder(CastGraph cast)
    {
        cast.Graph.Int("stateIndex");
        cast.Standing.State("Smoulder", cast.Clip("smoulder").Looped());
        foreach (var idle in (string[])["Idle", "Fidgets"])
            cast.Standing.From(idle).To("Smoulder", FADE).IfIs("stateIndex", RELEASED).If("canIdleBreak");

        // Not with something in the hand that fans the face.
        cast.Standing.From("Smoulder").To("Idle", FADE).IfNot("canIdleBreak");
    }
}
