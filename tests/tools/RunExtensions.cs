internal static class RunExtensions
{
    public static void Tick(this Run run, int count)
    {
        for (var i = 0; i < count; i++)
            run.Tick();
    }

    /// <summary>Ticks for the given seconds of game time, also while the game is paused.</summary>
    public static void Play(this Run run, float seconds) => run.Tick((int)MathF.Round(seconds * Time.Rate));
}
