/// <summary>The spell book's place on the desk, which the spell leaves empty until the book comes down again.</summary>
internal sealed class CEOOfficeBookStand : StateMachine
{
    internal required IReadOnlyList<SceneObject> _ToggleObjects;
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        Visible = 0,
        Hidden = 1,
    }

    /// <summary>
    /// Index 0 shows the objects and any other index hides them, so Hidden (1) clears the stand.
    /// The base call comes first and records the state.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        foreach (var obj in _ToggleObjects)
            obj.ActiveSelf = stateIndex == (int)State.Visible;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable()
    {
        // CEOCharacter runs this callback once its fade to the whiteout has finished, so the book
        // leaves the stand unseen. It stays hidden until OnEnableToggleObjects is raised.
        Hear(CEOCharacter.OnEndingScenarioStart, Hide);
        Hear(_Listeners.OnEnableToggleObjects, Show);
    }

    void Hide() => SetState((int)State.Hidden);

    void Show() => SetState((int)State.Visible);

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableToggleObjects;
    }
}
