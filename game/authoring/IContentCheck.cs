/// <summary>A component or data asset that can tell what is wrong with the way it was authored. Only the Content test asks.</summary>
internal interface IContentCheck
{
    /// <summary>
    /// One sentence for each fault, naming what is asked for and missing. Called once the scene has started, also on inactive objects.
    /// </summary>
    IEnumerable<string> FindContentProblems();
}
