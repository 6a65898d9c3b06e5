/// <summary>
/// Drives the runner's flipbook through an animator whose four states each show one of four
/// pictures. CreateGraph lays down the states and the conditions between them, and the instance
/// methods only set the parameters that these conditions read. VideoGameCharacter calls them as it
/// runs, jumps, dies and starts over. The parameters are set through AnimHashIDs, so the names
/// there and in the graph have to agree.
/// </summary>
internal sealed class VideoGameCharacterAnim : CharacterAnim
{
    const float STEP_TIME = 0.13f; // seconds

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_GROUNDED_BOOL,
            AnimHashIDs.JUMP_TRIGGER,
            AnimHashIDs.DIE_TRIGGER,
            AnimHashIDs.GAME_RESTART_TRIGGER,
            AnimHashIDs.NORMALIZED_MOVE_SPEED_FLOAT,
        ];

    /// <summary>Shows the runner's pictures: standing, stepping, jumping and dead.</summary>
    public static AnimatorGraph CreateGraph()
    {
        const float RUNNING = 0.05f; // of the greatest speed
        // Grounded from the start, or the runner would go straight from standing to the jump.
        var graph = new AnimatorGraph()
            .Bool("isGrounded", initial: true)
            .Trigger("jump")
            .Trigger("die")
            .Trigger("gameRestart")
            .Float("normalizedMoveSpeed");
        var body = graph.Layer("Base Layer");
        Add("Stand", 0);
        Add("Step", 1);
        Add("Jump", 2);
        Add("Dead", 3);

        // Death can interrupt any picture, even a jump. No other rule leads out of "Dead", so it
        // stays until a restart.
        body.FromAny().To("Dead", 0).If("die");
        body.FromAny().To("Stand", 0).If("gameRestart");
        foreach (var beat in (string[])["Stand", "Step"])
        {
            body.From(beat).To("Jump", 0).If("jump");
            // Running off an edge shows the jump too, without a push of the button.
            body.From(beat).To("Jump", 0).IfNot("isGrounded");
        }

        // The character clears isGrounded before it triggers a jump. Otherwise this rule would end
        // the picture at once.
        body.From("Jump").To("Stand", 0).If("isGrounded");
        // Only standing asks for the speed. A step always falls back to standing, so a runner who
        // stops finishes one step at most, and a full stride takes 2 * 0.13 = 0.26 seconds.
        body.From("Stand").To("Step", 0).AtEnd().IfAbove("normalizedMoveSpeed", RUNNING);
        body.From("Step").To("Stand", 0).AtEnd();
        return graph;

        // Switches all four pictures on entry, so none is left over from the state before. For
        // "Jump", shown is 2, and only the third is active.
        void Add(string name, int shown) =>
            body.State(name, new Clip(name, STEP_TIME))
                .With(() =>
                    new AnimControlledPropsLinkedSMB
                    {
                        _evalType = AnimControlledPropsLinkedSMB.Type.State,
                        _evaluateOnEnter = true,
                        _enterPropsSettings =
                        [
                            .. Enumerable.Range(0, 4).Select(prop => new AnimControlledProps.PropActivationData(prop, prop == shown)),
                        ],
                    }
                );
    }

    public void SetGrounded(bool isGrounded) => SetBool(AnimHashIDs.IS_GROUNDED_BOOL, isGrounded);

    public void Jump() => SetTrigger(AnimHashIDs.JUMP_TRIGGER);

    public void Die()
    {
        // A restart still pending would lift the dead runner back to his feet.
        ResetTrigger(AnimHashIDs.GAME_RESTART_TRIGGER);
        SetTrigger(AnimHashIDs.DIE_TRIGGER);
    }

    public void Restart()
    {
        // Speed and ground are put right as well, or old values would lead out of "Stand" again.
        SetNormalizedMoveSpeed(0);
        SetGrounded(true);
        SetTrigger(AnimHashIDs.GAME_RESTART_TRIGGER);
    }
}
