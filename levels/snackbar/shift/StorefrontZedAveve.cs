/// <summary>The creature Bobbin, which sulks on a hat with its back to the player until its cue.</summary>
internal sealed class StorefrontZedAveve : ZedAveveBase<StorefrontZedAveveAnim>
{
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_Listeners.OnTurnAround, OnTurnAround);
    }

    /// <summary>
    /// Ends at once, so revealing the creature adds no motion of its own. The turn comes from
    /// OnTurnAround, on a separate cue.
    /// </summary>
    protected override IEnumerator RevealRoutine()
    {
        yield break;
    }

    void OnTurnAround()
    {
        Anim.TurnAround();
        CheckForPlayerNearby(PlayerPosition);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnTurnAround;
    }
}

internal sealed class StorefrontZedAveveAnim : ZedAveveAnim
{
    internal override string HiddenClip => "sulk";

    public void TurnAround() => SetTrigger(AnimHashIDs.TURN_AROUND_TRIGGER);

    /// <summary>
    /// The trigger moves Hidden to Turn with a blend of 0.15 seconds, and the end of that clip
    /// leads on to Resting. The trigger's name must match the one behind TURN_AROUND_TRIGGER, or
    /// TurnAround has no effect.
    /// </summary>
    internal override void Extend(CreatureGraph creature)
    {
        creature.Graph.Trigger("turnAround");
        creature.Base.State("Turn", CreatureGraph.Voiced("turn_around", 0.75f, "zedAveve_hmph"));
        creature.Base.From("Hidden").To("Turn", 0.15f).If("turnAround");
        creature.Base.From("Turn").To("Resting", 0.2f).AtEnd();
    }
}
