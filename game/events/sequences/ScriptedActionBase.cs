/// <summary>One step of a scripted sequence.</summary>
internal abstract class ScriptedActionBase : Component
{
    /// <summary>Performs the action; the routine ends when the action is finished.</summary>
    public abstract IEnumerator ActionRoutine();
}
