/// <summary>What every run of the game starts with, whoever plays it: the window, a test or the benchmark.</summary>
public static class Havrel
{
    public static void Begin()
    {
        Sound.Describe(SoundTable.ALL);
        Scenes.Add(new Lobby());
    }
}
