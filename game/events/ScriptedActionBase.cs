/// <summary>One thing that happens in a scripted scene.</summary>
internal abstract class ScriptedActionBase : Component
{
    /// <summary>Does it, and ends when it is done.</summary>
    public abstract IEnumerator ActionRoutine();
}
