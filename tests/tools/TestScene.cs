/// <summary>A minimal scene: what every scene needs, plus the objects that a test adds.</summary>
internal sealed class TestScene(string name, Action? populate = null, string? path = null) : SceneBuilder
{
    public bool HasRig { get; init; } = true;

    public override string Name => name;

    public override string Path => path ?? base.Path;

    public override void Build()
    {
        if (HasRig)
            Place(
                "Rig",
                new VXCameraRig(),
                new Camera
                {
                    Near = 0.05f,
                    Far = 77,
                    Background = Color.Hex("#123456"),
                }
            );
        Place("Core", new VXCore());
        Place("Interactors", new VXInteractorManager());
        populate?.Invoke();
    }

    /// <summary>Registers the scene if necessary, and loads it.</summary>
    public static void Enter(string name, Action? populate = null)
    {
        if (!Scenes.Has(name))
            Scenes.Add(new TestScene(name, populate));

        Scenes.Load(name);
        Run.Current.Tick();
    }
}
