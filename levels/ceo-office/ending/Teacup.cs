/// <summary>The cup on the CEO's desk. It doesn't survive the spell.</summary>
internal sealed class Teacup : StateMachine
{
    internal required SceneObject _Mug,
        _BrokenMug;
    internal required Renderer _TeaPuddle;

    public enum State
    {
        Normal = 0,
        Broken = 1,
    }

    /// <summary>
    /// Both the whole cup and its remains are set on each call, so no earlier state matters: index
    /// 0 shows the mug and hides shards and puddle, 1 does the reverse. The puddle loses just its
    /// renderer.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        var isBroken = stateIndex == (int)State.Broken;
        _Mug.ActiveSelf = !isBroken;
        _BrokenMug.ActiveSelf = _TeaPuddle.Enabled = isBroken;
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable() => Hear(CEOCharacter.OnEndingScenarioStart, Break);

    void Break() => SetState((int)State.Broken);
}
