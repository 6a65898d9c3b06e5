/// <summary>The first level: a class that teaches the controls, and a shift in the snack bar next door.</summary>
internal sealed class Training : GameScene
{
    protected override LevelData Level => Levels.Training;

    protected override void Populate()
    {
        var classroom = new Classroom();
        classroom.Build();
        new SnackBar(classroom).Build();
        TrainingGoals.Sleet.CompletedByCreatures(ZedAveveBase.State.Deposited, [Creatures.Sleet]);
    }
}
