namespace Engine;

/// <summary>
/// Defers the lifecycle hooks of new objects while a scene or template is built, so that fields and references can be set in
/// any order. <see cref="Finish"/> runs the hooks.
/// </summary>
internal sealed class BuildScope
{
    readonly BuildScope? _outer;

    BuildScope() => _outer = RunState.Current;

    public static BuildScope? Current => RunState.Current;

    public List<SceneObject> Objects { get; } = [];

    static State RunState => Run.Get<State>();

    /// <summary>Runs the builder and collects the objects it creates. A nested scope joins the outer one when it finishes.</summary>
    public static BuildScope Capture(Action build)
    {
        var scope = new BuildScope();
        RunState.Current = scope;
        try
        {
            build();
        }
        finally
        {
            RunState.Current = scope._outer;
        }

        return scope;
    }

    public void Finish(Action? afterSelection = null)
    {
        if (_outer is not null)
        {
            // Initialized together with the outer scope's objects.
            _outer.Objects.AddRange(Objects);
            return;
        }

        var components = new List<Component>();
        foreach (var built in Objects)
        {
            built.FinishBuild();
            built.GetAll(components);
        }

        Lifecycle.Initialize(components, afterSelection);
    }

    sealed class State
    {
        public BuildScope? Current { get; set; }
    }
}
