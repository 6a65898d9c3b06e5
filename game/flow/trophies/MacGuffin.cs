/// <summary>The trophy at the end of a level. Whoever takes it has done it.</summary>
internal sealed class MacGuffin : StateMachine
{
    internal LevelData? _LevelToLoad;

    public enum State { Undiscovered = 0, Collected = 1, Ghost = 2 }

    protected override void SetType() => StateMachineType = Type.MacGuffin;
}
