namespace Vorlix.Pooling;

/// <summary>Brings the pool of named templates along as soon as a level needs it, and keeps it from then on.</summary>
internal sealed class PoolingManager : VXGameManagerBase
{
    /// <summary>What the pool can lend.</summary>
    internal IReadOnlyList<Template> _templates = [];

    /// <summary>Levels that do without.</summary>
    internal IReadOnlyList<LevelData> _skipLoadLevels = [];

    protected override void OnTick()
    {
        if (LevelManager.instance?.ActiveLevel is not { } level || _skipLoadLevels.Contains(level))
            return;

        var pools = new SceneObject("Pools");
        pools.Add(new PoolManager { Templates = _templates });
        pools.SurviveLoads();
        Enabled = false;
    }
}
