namespace Engine;

public enum ParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}

/// <param name="Initial">The default value; 0 or 1 for a bool.</param>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Initial)
{
    public NameHash Hash { get; } = Name;
}

/// <summary>
/// An animator's state machine: its parameters, and layers of states with their transitions. It reads as a table:
/// <code>
/// var graph = new AnimatorGraph().Bool("isTalking").Trigger("wave");
/// var body = graph.Layer("Base Layer");
/// body.State("Idle", clips["idle"].Looped());
/// body.State("Talk", clips["talk"].Looped());
/// body.State("Wave", clips["wave"]);
///
/// body.From("Idle").To("Talk", 0.25f).If("isTalking");
/// body.From("Talk").To("Idle", 0.25f).IfNot("isTalking");
/// body.FromAny().To("Wave", 0.1f).If("wave");
/// body.From("Wave").To("Idle", 0.3f).AtEnd();
/// </code>
/// Many animators may share a graph. It must not change once the first animator uses it.
/// </summary>
public sealed class AnimatorGraph
{
    readonly List<AnimatorParameter> _parameters = [];
    readonly Dictionary<int, int> _indices = [];
    readonly List<AnimatorLayer> _layers = [];
    bool _isCompiled;

    public IReadOnlyList<AnimatorParameter> Parameters => _parameters;

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    /// <summary>The clips of all states.</summary>
    public IEnumerable<Clip> Clips =>
        _layers.SelectMany(layer => layer.AllStates()).SelectMany(state => state.Motion?.Clips ?? []).Select(part => part.Clip).Distinct();

    public AnimatorGraph Float(string name, float initial = 0) => Add(new AnimatorParameter(name, ParameterKind.Float, initial));

    public AnimatorGraph Int(string name, int initial = 0) => Add(new AnimatorParameter(name, ParameterKind.Int, initial));

    public AnimatorGraph Bool(string name, bool initial = false) => Add(new AnimatorParameter(name, ParameterKind.Bool, initial ? 1 : 0));

    /// <summary>Adds a trigger, which stays set until a transition consumes it.</summary>
    public AnimatorGraph Trigger(string name) => Add(new AnimatorParameter(name, ParameterKind.Trigger, 0));

    /// <summary>Adds a layer. The first is the base layer; each further one overrides those before it by its weight.</summary>
    /// <param name="mask">Names of the nodes that the layer animates, with their descendants; empty for all nodes.</param>
    public AnimatorLayer Layer(string name, float weight = 1, params ReadOnlySpan<string> mask)
    {
        var layer = new AnimatorLayer(name, weight, mask.ToArray());
        _layers.Add(layer);
        return layer;
    }

    /// <summary>The index of a parameter, or -1.</summary>
    internal int IndexOf(NameHash parameter) => _indices.GetValueOrDefault(parameter, -1);

    /// <summary>Resolves the state and parameter names in all transitions.</summary>
    internal void Compile()
    {
        if (_isCompiled)
            return;

        foreach (var layer in _layers)
            layer.Compile(this);

        _isCompiled = true;
    }

    AnimatorGraph Add(AnimatorParameter parameter)
    {
        if (!_indices.TryAdd(parameter.Hash, _parameters.Count))
            throw new ArgumentException($"There are two parameters \"{parameter.Name}\"");

        _parameters.Add(parameter);
        return this;
    }
}
