namespace Vorlix;

/// <summary>Loads the next scene as soon as a headset is detected.</summary>
internal sealed class VXWaitForPlatform : Component
{
    /// <summary>Loads <see cref="sceneName"/> instead of the next scene in the scene list.</summary>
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
