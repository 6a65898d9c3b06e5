using static CharacterRow;

/// <summary>The hen who tops up the slushie machine, and walks out on her cue.</summary>
internal sealed class SlushieFillerChicken : CharacterBase
{
    // Seconds.
    const float WALK_AWAY_DELAY = 0.6f;
    const float DISABLE_DELAY = 5.5f;

    internal readonly Listeners _Listeners = new();

    SlushieFillerChickenAnim _chickenAnim = null!;

    public enum State
    {
        FillingSlushie = 0,
        Gone = 1,
    }

    public static CharacterRow Row =>
        new("Chicken", "slushie/chicken")
        {
            Events =
            [
                ("idle", Says(4.6f, "Chicken_Cluck")),
                ("habit", Says(1.9f, "Chicken_Cluck")),
                ("walk_away", Says(0.05f, "Chicken_Squawk")),
                ("walk_away", Says(2.6f, "Chicken_Cluck")),
            ],
            Extend = static cast =>
            {
                cast.Graph.Trigger("walkAway");
                cast.Base.State("Walk Away", cast.Clip("walk_away"))
                    .With(static () => new LookAtPlayerLinkedSMB { _setStateOnEnter = true });
                cast.Base.FromAny().To("Walk Away", 0.1f).If("walkAway");
            },
        };

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex == (int)State.Gone)
            Object.ActiveSelf = false;
    }

    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    protected override void OnEnable() => Hear(_Listeners.OnWalkAway, OnWalkAway);

    protected override void InitAnimReferences() => _chickenAnim = (SlushieFillerChickenAnim)_Anim;

    void OnWalkAway()
    {
        CallLater(_chickenAnim.WalkAway, WALK_AWAY_DELAY);
        // Her clip walks off, but not her model, below which it lies.
        CallLater(() => Object.GetInChildren<BlobShadow>()?.Enabled = false, WALK_AWAY_DELAY);
        CallLater(() => ToggleVisibility(false), WALK_AWAY_DELAY + DISABLE_DELAY);
        SetState((int)State.Gone);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnWalkAway;
    }
}

internal sealed class SlushieFillerChickenAnim : CharacterAnim
{
    /// <summary>A hit would put the walking hen back on her place, so from now on none counts.</summary>
    public void WalkAway()
    {
        BodyCollision?.SetCanBeHit(false);
        SetTrigger(AnimHashIDs.WALK_AWAY_TRIGGER);
    }
}
