/// <summary>A customer's animator wrapper: passes on how the chair moves.</summary>
internal class CustomerAnim : TalkingCharacterAnim
{
    const float FULL_LEAN_LAG = 0.16f; // metres by which the sway's spring trails the chair
    const float REST_SPEED = 0.0001f; // squared metres a second

    protected override IEnumerable<int> RequiredParameters =>
        [.. base.RequiredParameters, AnimHashIDs.MOVE_DIR_X_FLOAT, AnimHashIDs.MOVE_DIR_Z_FLOAT, AnimHashIDs.MOVE_SPEED_FLOAT];

    /// <summary>For a row's <see cref="CharacterRow.Extend"/>: a layer that tips the whole customer against the chair's motion.</summary>
    public static void AddSway(CastGraph cast)
    {
        var clips = Model.Load("snackbar/sway").Clips;
        var sway = cast.Graph.Float("moveDirX").Float("moveDirZ").Float("moveSpeed").Layer("Sway");
        sway.State("Still", clips["upright"].Looped());
        sway.State(
            "Swaying",
            BlendTree.Blend2D(
                "moveDirX",
                "moveDirZ",
                (Vector2.Zero, clips["upright"].Looped()),
                (FULL_LEAN_LAG * Vector2.UnitX, clips["left"].Looped()),
                (-FULL_LEAN_LAG * Vector2.UnitX, clips["right"].Looped()),
                (FULL_LEAN_LAG * Vector2.UnitY, clips["back"].Looped()),
                (-FULL_LEAN_LAG * Vector2.UnitY, clips["forward"].Looped())
            )
        );
        sway.From("Still").To("Swaying").IfAbove("moveSpeed", REST_SPEED);
        sway.From("Swaying").To("Still", 0.2f).IfBelow("moveSpeed", REST_SPEED).AtEnd();
    }

    public void SetMovement(Vector3 direction, float speed)
    {
        SetFloat(AnimHashIDs.MOVE_DIR_X_FLOAT, direction.X);
        SetFloat(AnimHashIDs.MOVE_DIR_Z_FLOAT, direction.Z);
        SetFloat(AnimHashIDs.MOVE_SPEED_FLOAT, speed);
    }
}

/// <summary>Receives the events of a customer's clips.</summary>
internal class CustomerAnimEvents : CharacterAnimEventsBase<CustomerCharacter>;
