namespace Engine;

/// <summary>
/// While something is put together, its objects and components lie still: fields and references can be set in any order.
/// The first steps of all of them run when it is complete.
/// </summary>
internal sealed class Construction
{
    readonly Construction? _outer;

    Construction() => _outer = Site.Current;

    public static Construction? Current => Site.Current;

    public List<SceneObject> Objects { get; } = [];

    static State Site => Run.Get<State>();

    /// <summary>Runs the builder with everything it makes held still. Inner constructions become part of the outer one.</summary>
    public static Construction Of(Action build)
    {
        var construction = new Construction();
        Site.Current = construction;
        try
        {
            build();
        }
        finally
        {
            Site.Current = construction._outer;
        }

        return construction;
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
            built.Born();
            built.GetAll(components);
        }

        Life.Begin(components, afterSelection);
    }

    sealed class State
    {
        public Construction? Current { get; set; }
    }
}
