/// <summary>
/// A volunteer in the CEO's office, who stops the player to tell what the trouble is. The CEO's spell grants each of them a wish, in the
/// words that they used.
/// </summary>
internal abstract class TestSubjectCharacter : TalkingCharacter
{
    /// <summary>The volunteer's own teleport point.</summary>
    internal required VXTeleportPointData _TPData;

    /// <summary>Index of the tree in which the volunteer explains the problem.</summary>
    internal int _explainProblemTextTreeIndex;

    VXTeleportPoint? _TP;

    public enum State
    {
        Waiting = 0,
        TalkedToPlayer = 1,
        Trapped = 2,
        Released = 3,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsReleased => CurrentState == State.Released;

    bool IsFreeToTalk => CurrentState is State.Waiting or State.TalkedToPlayer;

    public void SetState(State state) => SetState((int)state);

    protected override void OnCreate()
    {
        base.OnCreate();
        _TP = VXTeleportManager.GetPoint(_TPData);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_TP?.OnPointEntered, OnPlayerEnteredPoint);
        Hear(_TP?.OnPointExited, OnPlayerExitedPoint);
        Hear(CEOCharacter.OnTransformationBegin, OnCEOTransformationBegin);
        Hear(CEOCharacter.OnEndingScenarioStart, OnEndingScenarioStart);
    }

    protected virtual void OnCEOTransformationBegin() { }

    protected virtual void OnEndingScenarioStart() => SetState(State.Trapped);

    void OnPlayerEnteredPoint()
    {
        LookAt?.SetLookingAtPlayer(IsFreeToTalk, playerInPosition: true);
        if (CurrentState == State.Waiting)
            StartRoutine(ExplainProblem());
    }

    /// <summary>It counts once it has been heard out: whoever quits in its middle is told again.</summary>
    IEnumerator ExplainProblem()
    {
        yield return StopPlayerToTalk(_TextTrees[_explainProblemTextTreeIndex]);
        SetState(State.TalkedToPlayer);
    }

    void OnPlayerExitedPoint() => LookAt?.SetPlayerInPositionForLookAt(false);
}
