internal static class RunExtensions
{
    /// <summary>Ticks for the given seconds of game time.</summary>
    public static void Play(this Run run, float seconds)
    {
        for (var ticks = MathF.Round(seconds * Time.Rate); ticks > 0; ticks--)
            run.Tick();
    }
}
