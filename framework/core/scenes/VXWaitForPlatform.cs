namespace Vorlix;

/// <summary>Goes on to another scene as soon as there is a headset.</summary>
internal sealed class VXWaitForPlatform : Component
{
    /// <summary>Goes to <see cref="sceneName"/> instead of the one that follows in the list of scenes.</summary>
    internal bool overrideNextScene;

    internal string sceneName = "";

    protected override void OnTick()
    {
        if (VXCore.GetActivePlatform() == VRPlatform.None)
            return;

        Enabled = false;
        Scenes.Load(overrideNextScene ? sceneName : NextScene());
    }

    static string NextScene()
    {
        var currentIndex = Scenes.Builders.Index().First(static known => known.Item.Name == Scenes.Active.Name).Index;
        return Scenes.Builders[currentIndex + 1].Name;
    }
}
