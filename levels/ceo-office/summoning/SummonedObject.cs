/// <summary>Base class of what fades while something is summoned.</summary>
internal abstract class SummonedObject : Component
{
    internal SummoningRenderer[] _SummoningRenderers = [];

    public void StartSummon()
    {
        foreach (var part in _SummoningRenderers)
            part.StartSummon();

        UpdateSummoningProgress(0);
    }

    /// <param name="progress">From 0 to 1.</param>
    public abstract void UpdateSummoningProgress(float progress);

    protected override void OnCreate()
    {
        foreach (var part in _SummoningRenderers)
            part.Init();
    }

    protected void SetVisibility(float visibility)
    {
        foreach (var part in _SummoningRenderers)
            part.UpdateSummoningVisibility(visibility);
    }

    /// <summary>Ends the fading, with the default materials back.</summary>
    protected void EndSummon(float visibility)
    {
        SetVisibility(visibility);
        foreach (var part in _SummoningRenderers)
            part.CancelOrCompleteSummon();
    }
}
