namespace Engine;

/// <summary>
/// While something is put together, its objects and components lie still: fields and references can be set in any order.
/// The first steps of all of them run when it is complete.
/// </summary>
internal sealed class BuildScope
{
    readonly BuildScope? _outer;

    BuildScope() => _outer = RunState.Current;

    public static BuildScope? Current => RunState.Current;

    public List<SceneObject> Objects { get; } = [];

    static State RunState => Run.Get<State>();

    /// <summary>Runs the builder with everything it makes held still. Inner constructions become part of the outer one.</summary>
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
            // Its parts are born together with what they belong to.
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
