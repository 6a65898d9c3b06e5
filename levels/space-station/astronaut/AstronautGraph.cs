/*
 * Describes the astronaut to the shared character system as data, and adds his own states to the
 * shared graph. Row passes Extend as a callback, which declares the parameters first and then has
 * four methods add states and the transitions that test those parameters. On the base layer, Space
 * and Charades hand over to each other through isIndicatingFormula, while Standing is reached from
 * Space only. Nothing is stored here between calls: which state plays depends on the parameters
 * set at run time.
 */
using static CharacterRow;

/// <summary>
/// The astronaut's states. Outside, he floats, draws, touches and points. His jetpack has a layer of its own, since the shared walk would
/// otherwise cut in, and the cube is held by the layer of the right mitten.
/// </summary>
internal static class AstronautGraph
{
    const float FADE = 0.25f; // seconds
    /// <summary>
    /// The group prefix is needed by rows that start outside Space, from Standing or a charade.
    /// Rows within Space say plain "Float".
    /// </summary>
    const string FLOAT = "Space.Float";

    /// <summary>
    /// Must list each state that AddCharades makes. One left out would have no way back to Float
    /// when isIndicatingFormula drops.
    /// </summary>
    static readonly string[] _charades = ["Point", "Push", "Pull", "Yes", "No", "Hooray", "Slap"];

    public static CharacterRow Row =>
        new("Astronaut", "space-station/astronaut")
        {
            NameTerm = "Astronaut_Name",
            Events =
            [
                ("take_cube", new(0.55f, nameof(AstronautAnimEvents.GrabCube_AE))),
                ("yes", Sounds(0.1f, "Selection_Yes")),
                ("no", Sounds(0.05f, "Selection_No")),
                ("knock", Knock(0.2f)),
                ("knock", Knock(0.44f)),
                ("knock", Knock(0.68f)),
            ],
            Extend = Extend,
        };

    /// <summary>
    /// One event per tap, so Row lists "knock" three times, 0.24 apart. The sound comes from the
    /// right hand, unlike yes and no, which name no body part.
    /// </summary>
    static ClipEvent Knock(float time) => Sounds(time, "Window_Tap", BodyReferences.Part.HandRight);

    static void Extend(CastGraph cast)
    {
        cast.Graph.Int("stateIndex")
            .Bool("isPlayerLooking")
            .Bool("isFloatMoving")
            .Trigger("floatMovementStart")
            .Float("moveLeftRight")
            .Float("moveUpDown");
        cast.Graph.Bool("isDrawing")
            .Trigger("drawingStart")
            .Int("windowSymbolIndex")
            .Bool("isTouchingPlasmaBall")
            .Trigger("touchPlasmaBallStart");
        cast.Graph.Bool("isPointing");
        cast.Graph.Bool("isIndicatingFormula").Trigger("indicateFormula").Float("indicateFormulaLateral").Float("indicateFormulaVertical");
        cast.Graph.Bool("isPlayerNearCorrectPlunger")
            .Bool("isPlayerGrabbingPlunger")
            .Bool("isPlayerGrabbingCorrectPlunger")
            .Bool("desiredPlungerState");
        cast.Graph.Bool("isFormulaCorrect").Trigger("formulaCorrect").Trigger("plungerCorrect");
        cast.Graph.Bool("isUsingJetpack")
            .Bool("isHoldingPuzzleCube")
            .Trigger("grabPuzzleCube")
            .Trigger("landInSpaceStation")
            .Trigger("handPlayerPuzzleCube");
        cast.Graph.Trigger("holdItem").Trigger("holdOutHand");

        AddSpace(cast);
        AddCharades(cast);
        AddJetpack(cast);
        AddCube(cast);
    }

    static void AddSpace(CastGraph cast)
    {
        var (body, space) = (cast.Base, cast.Base.Group("Space"));
        space.State("Float", cast.Clip("float_idle").Looped());
        space.State(
            "Drift",
            BlendTree.Blend2D(
                "moveLeftRight",
                "moveUpDown",
                (Vector2.Zero, cast.Clip("float_idle").Looped()),
                (-Vector2.UnitX, cast.Clip("float_left").Looped()),
                (Vector2.UnitX, cast.Clip("float_right").Looped()),
                (Vector2.UnitY, cast.Clip("float_up").Looped()),
                (-Vector2.UnitY, cast.Clip("float_down").Looped())
            )
        );
        space.State("Wave", cast.Clip("wave"));
        space.State("Knock", cast.Clip("knock").Looped());
        space.State("Draw", cast.Clip("draw").Looped());
        // Shares its parameter with the pointing trees, so whoever sets it for one sets it for the
        // other. At -1 the clip is touch_right, at 0 plain touch, and at 0.5 an even mix of touch
        // and touch_left.
        space.State(
            "Touch",
            BlendTree.Blend1D(
                "indicateFormulaLateral",
                (-1, cast.Clip("touch_right").Looped()),
                (0, cast.Clip("touch").Looped()),
                (1, cast.Clip("touch_left").Looped())
            )
        );
        // With both direction values at 0 the tree plays "think", so he ponders until a direction
        // is set. A lateral of -1 plays point_right.
        space.State("Point", PointSomewhere(cast, "point"));

        body.From("Standing").To(FLOAT, FADE).IfIs("stateIndex", (int)AstronautCharacter.State.InSpace);
        // Written for the Space group as a whole, so any state value other than InSpace (1, 2 or
        // 3) ends floating, drawing or touching alike. Charades has no such row: from there he
        // first returns to Float, when isIndicatingFormula is cleared.
        body.From("Space").To("Standing", FADE).IfIsNot("stateIndex", (int)AstronautCharacter.State.InSpace);
        // Wave is left out on purpose of these starting points: a wave plays to its end and
        // returns to Float before drawing, touching or miming can begin.
        foreach (var idle in (string[])["Float", "Drift", "Point"])
        {
            // With isDrawing set and the player looking away, this row and the next both hold, so
            // the narrower one stands first. He knocks for attention, and draws at once only if he
            // is already watched.
            space.From(idle).To("Knock", FADE).If("isDrawing").IfNot("isPlayerLooking");
            space.From(idle).To("Draw", FADE).If("isDrawing");
            space.From(idle).To("Touch", FADE).If("isTouchingPlasmaBall");
            space.From(idle).To("Charades.Point", FADE).If("isIndicatingFormula");
            space.From(idle).To("Wave", FADE).If("wave");
        }

        space.From("Float").To("Point", FADE).If("isPointing");
        space.From("Point").To("Float", FADE).IfNot("isPointing");
        space.From("Float").To("Drift", 0.4f).If("isFloatMoving");
        space.From("Drift").To("Float", 0.4f).IfNot("isFloatMoving");
        space.From("Wave").To("Float", FADE).AtEnd();
        // There is no row back from Draw to Knock, so a player who looks away does not interrupt a
        // drawing. Only clearing isDrawing ends either state within the group.
        space.From("Knock").To("Draw", FADE).If("isPlayerLooking");
        foreach (var drawing in (string[])["Knock", "Draw"])
            space.From(drawing).To("Float", FADE).IfNot("isDrawing");

        space.From("Touch").To("Float", FADE).IfNot("isTouchingPlasmaBall");
    }

    /// <summary>
    /// Where to go, what to do there, yes, no, and hooray. The player faces the astronaut, so his right is the player's left.
    /// </summary>
    static void AddCharades(CastGraph cast)
    {
        var space = cast.Base.Group("Charades");
        space.State("Point", PointSomewhere(cast, "guide"));
        space.State("Push", cast.Clip("push").Looped());
        space.State("Pull", cast.Clip("pull").Looped());
        space.State("Yes", cast.Clip("yes"));
        space.State("No", cast.Clip("no").Looped());
        space.State("Hooray", cast.Clip("hooray"));
        space.State("Slap", cast.Clip("slap").Looped());

        foreach (var charade in _charades)
            space.From(charade).To(FLOAT, FADE).IfNot("isIndicatingFormula");

        // Includes No, so a formula completed while he shakes his head is still cheered. Hooray
        // and Slap are absent, so the trigger cannot restart a cheer.
        foreach (var hint in (string[])["Point", "Push", "Pull", "Yes", "No"])
            space.From(hint).To("Hooray", 0.1f).If("formulaCorrect");

        foreach (var hint in (string[])["Point", "Push", "Pull", "No"])
            space.From(hint).To("Yes", 0.1f).If("plungerCorrect");

        space.From("Yes").To("Point", FADE).AtEnd();

        // Slap loops until isFormulaCorrect drops, which sends him back to pointing, or
        // isIndicatingFormula drops, which sends him to Float.
        space.From("Hooray").To("Slap", FADE).AtEnd();
        foreach (var happy in (string[])["Hooray", "Slap"])
            space.From(happy).To("Point", FADE).IfNot("isFormulaCorrect");

        foreach (var hint in (string[])["Point", "Push", "Pull", "Yes"])
            space.From(hint).To("No", 0.1f).If("isPlayerGrabbingPlunger").IfNot("isPlayerGrabbingCorrectPlunger");

        // However briefly a plunger was touched, the astronaut's no is seen.
        space.From("No").To("Point", FADE).IfNot("isPlayerGrabbingPlunger").At(2);
        // Skips the wait of the row above: a hand that moves to the correct plunger ends the no at
        // once.
        space.From("No").To("Point", FADE).If("isPlayerGrabbingCorrectPlunger");
        space.From("Point").To("Push", 0.15f).If("isPlayerNearCorrectPlunger").If("desiredPlungerState");
        space.From("Point").To("Pull", 0.15f).If("isPlayerNearCorrectPlunger").IfNot("desiredPlungerState");
        // The wanted position can flip while he mimes, so the two mimes swap directly without
        // passing through Point.
        space.From("Push").To("Pull", 0.15f).IfNot("desiredPlungerState");
        space.From("Pull").To("Push", 0.15f).If("desiredPlungerState");
        // Both conditions must hold. If the player is no longer near but still grips the correct
        // plunger, the mime goes on.
        foreach (var mime in (string[])["Push", "Pull"])
            space.From(mime).To("Point", 0.15f).IfNot("isPlayerNearCorrectPlunger").IfNot("isPlayerGrabbingCorrectPlunger");
    }

    /// <param name="clips">To point at something, or to guide the player's hand to a plunger.</param>
    static BlendTree PointSomewhere(CastGraph cast, string clips) =>
        BlendTree.Blend2D(
            "indicateFormulaLateral",
            "indicateFormulaVertical",
            (Vector2.Zero, cast.Clip("think").Looped()),
            (-Vector2.UnitX, cast.Clip($"{clips}_right").Looped()),
            (Vector2.UnitX, cast.Clip($"{clips}_left").Looped()),
            (Vector2.UnitY, cast.Clip($"{clips}_up").Looped()),
            (-Vector2.UnitY, cast.Clip($"{clips}_down").Looped())
        );

    static void AddJetpack(CastGraph cast)
    {
        var jetpack = cast.Graph.Layer("Jetpack");
        jetpack.State("Off");
        jetpack.State("Fly", cast.Clip("fly").Looped());
        jetpack.State("Take Cube", cast.Clip("take_cube"));
        jetpack.State("Carry", cast.Clip("carry").Looped());
        jetpack.State("Land", cast.Clip("land"));

        // Take Cube is missing here, so that clip runs to its end, past its GrabCube_AE event,
        // even if the jetpack is switched off meanwhile. Carry then leads to Off.
        foreach (var flying in (string[])["Fly", "Carry", "Land"])
            jetpack.From(flying).To("Off", FADE).IfNot("isUsingJetpack");

        // The two triggers stand before the plain flying row, because isUsingJetpack may be set at
        // the same moment. From Fly, Land is reached only by way of Take Cube and Carry.
        jetpack.From("Off").To("Take Cube", FADE).If("grabPuzzleCube");
        jetpack.From("Off").To("Land", FADE).If("landInSpaceStation");
        jetpack.From("Off").To("Fly", FADE).If("isUsingJetpack");
        jetpack.From("Fly").To("Take Cube", FADE).If("grabPuzzleCube");
        jetpack.From("Take Cube").To("Carry", FADE).AtEnd();
        jetpack.From("Carry").To("Land", FADE).If("landInSpaceStation");
    }

    static void AddCube(CastGraph cast)
    {
        var hand = cast.RightArm;
        hand.State("Carry Cube", cast.Clip("hold").Looped());
        hand.State("Offer Cube", cast.Clip("hand_out"));
        hand.From("Free").To("Carry Cube", FADE).If("isHoldingPuzzleCube");
        // An offer starts only from Carry Cube, so the cube must be in the hand first, as
        // HoldOutPuzzleCube does by attaching before offering. The pose then stays until the cube
        // leaves the hand and isHoldingPuzzleCube is cleared.
        hand.From("Carry Cube").To("Offer Cube", FADE).If("handPlayerPuzzleCube");
        foreach (var holding in (string[])["Carry Cube", "Offer Cube"])
            hand.From(holding).To("Free", FADE).IfNot("isHoldingPuzzleCube");
    }
}
