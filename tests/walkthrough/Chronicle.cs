using System.Globalization;

/// <summary>Describes the game in a line every ten seconds, so that the first difference between two runs can be dated.</summary>
internal sealed class Chronicle(IHeadsetSource source) : IHeadsetSource
{
    const int INTERVAL = 720; // ticks

    public List<string> Lines { get; } = [];

    /// <summary>Saves the game, and adds the file with a line for each record.</summary>
    public void End()
    {
        AddLine();
        Assert.True(SessionManager.instance!.SaveSessionData());
        var saved = File.ReadAllText(
            Path.Combine(Application.DataFolder, SaveManager.GetFileName(SessionManager.instance.GetSlotNumber()))
        );
        Lines.AddRange(saved.Replace(",{", ",\n{").Split('\n'));
    }

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        if (Time.Tick % INTERVAL == 0)
            AddLine();

        source.Poll(ref state);
    }

    Pose IHeadsetSource.PredictHead(Pose head) => source.PredictHead(head);

    void AddLine()
    {
        var places = Scenes.FindAll<Body>().Aggregate(Vector3.Zero, static (sum, body) => sum + body.Transform.Position);
        Lines.Add(
            string.Create(
                CultureInfo.InvariantCulture,
                $"tick {Time.Tick}, {Scenes.Active.Name}: random numbers at {RandomSource.Gameplay.State:X}, bodies at {places}"
            )
        );
    }
}
