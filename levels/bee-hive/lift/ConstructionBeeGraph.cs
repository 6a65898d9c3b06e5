/// <summary>The construction bee's row: its states for riding, launching, filling a cell and being stuck.</summary>
internal static class ConstructionBeeGraph
{
    const float FADE = 0.25f; // seconds
    /// <summary>
    /// Halfway between the 0 and 1 that SetIsInOverdrive writes.
    /// </summary>
    const float OVERDRIVE = 0.5f;

    public static CharacterRow Row => BeeCast.Row(DozewellCast.ConstructionBee.Name, "bee-hive/construction_bee", Extend);

    /// <summary>
    /// Adds to the graph that the bees share. The parameter names must match those behind the hash
    /// IDs that ConstructionBeeAnim requires.
    /// </summary>
    static void Extend(CastGraph cast)
    {
        var body = cast.Base;
        cast.Graph.Bool("moving").Trigger("move").Float("lateralSpeed").Float("verticalSpeed").Float("isInOverdrive");
        cast.Graph.Bool("isLaunching")
            .Trigger("launch")
            .Bool("isVomiting")
            .Trigger("vomit")
            .Bool("isStuckInSmoker")
            .Trigger("getStuckInSmoker");

        body.State("Stuck", cast.Clip("stuck").Looped());
        // Two ways in: the trigger interrupts whatever is playing when the bee is caught, while
        // the bool below takes a loaded bee there from Standing.
        body.FromAny().To("Stuck", 0.05f).If("getStuckInSmoker");
        body.From("Standing").To("Stuck").If("isStuckInSmoker");

        body.State("Launch", cast.Clip("launch").Looped());
        body.FromAny().To("Launch", 0.1f).If("launch");
        body.From("Launch").To("Standing", FADE).IfNot("isLaunching");

        // The behaviour starts the honey when this state is left, so Fill depends on the
        // transition to Vomiting.
        body.State("Vomit Start", cast.Clip("vomit_start")).With(static () => new ConstructionBeeVomitSMB());
        body.State("Vomiting", cast.Clip("vomiting").Looped());
        // The trigger alone is not enough: a stuck bee stays in its pose.
        body.FromAny().To("Vomit Start", 0.1f).If("vomit").IfNot("isStuckInSmoker");
        body.From("Vomit Start").To("Vomiting", 0.1f).AtEnd();
        body.From("Vomiting").To("Standing", FADE).IfNot("isVomiting");

        // Both axes run from -1 to 1, as TrackMotion normalises them. Travel towards positive Z
        // plays ride_left.
        body.State(
            "Ride",
            BlendTree.Blend2D(
                "lateralSpeed",
                "verticalSpeed",
                (Vector2.Zero, Loop("idle")),
                (Vector2.UnitX, Loop("ride_left")),
                (-Vector2.UnitX, Loop("ride_right")),
                (Vector2.UnitY, Loop("ride_up")),
                (-Vector2.UnitY, Loop("ride_down"))
            )
        );
        body.State("Fast Ride", Loop("ride_fast"));
        foreach (var state in (string[])["Standing", "High"])
        {
            // In overdrive the conditions of both transitions hold, so the fast one is added
            // first.
            body.From(state).To("Fast Ride", 0.1f).If("moving").IfAbove("isInOverdrive", OVERDRIVE);
            body.From(state).To("Ride", FADE).If("moving");
        }

        body.From("Ride").To("Standing", FADE).IfNot("moving");
        body.From("Fast Ride").To("Standing", FADE).IfNot("moving");

        Clip Loop(string clip) => cast.Clip(clip).Looped();
    }
}
