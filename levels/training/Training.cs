/// <summary>The first level: a class that teaches the controls, and a shift in the snack bar next door.</summary>
internal sealed class Training : GameScene
{
    const float MIN_DETAIL = 0.0036f;       // size over distance, below which meshes are drawn coarser

    protected override LevelData Level => Levels.Training;

    protected override void Populate()
    {
        var classroom = new Classroom();
        classroom.Build();
        new SnackBar(classroom).Build();

        // Each room is in full view from the other.
        foreach (var renderer in classroom.Root.Object.GetAllInChildren<MeshRenderer>(includeInactive: true))
            renderer.MinApparentDetail = Math.Max(renderer.MinApparentDetail, MIN_DETAIL);
    }
}
