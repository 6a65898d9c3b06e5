namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <param name="Initial">Its value until somebody sets it; of a bool 0 or 1.</param>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Initial)
{
    public NameHash Hash { get; } = Name;
}

/// <summary>
/// What an animator knows: its parameters, and layers of states with the ways between them. It reads as a table:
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
/// Many animators may share a graph; after the first one has it, it stays as it is.
/// </summary>
public sealed class AnimatorGraph
{
    readonly List<AnimatorParameter> _parameters = [];
    readonly Dictionary<int, int> _indices = [];
    readonly List<AnimatorLayer> _layers = [];
    bool _isCompiled;

    public IReadOnlyList<AnimatorParameter> Parameters => _parameters;

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    public AnimatorGraph Float(string name, float initial = 0) => Add(new AnimatorParameter(name, ParameterKind.Float, initial));

    public AnimatorGraph Int(string name, int initial = 0) => Add(new AnimatorParameter(name, ParameterKind.Int, initial));

    public AnimatorGraph Bool(string name, bool initial = false) => Add(new AnimatorParameter(name, ParameterKind.Bool, initial ? 1 : 0));

    /// <summary>Stays set until a way that asks for it is taken.</summary>
    public AnimatorGraph Trigger(string name) => Add(new AnimatorParameter(name, ParameterKind.Trigger, 0));

    /// <summary>The first layer moves everything. Each further one covers those before it, by its weight.</summary>
    /// <param name="mask">Names of nodes that the layer moves, with all below them; none for everything.</param>
    public AnimatorLayer Layer(string name, float weight = 1, params ReadOnlySpan<string> mask)
    {
        var layer = new AnimatorLayer(name, weight, mask.ToArray());
        _layers.Add(layer);
        return layer;
    }

    /// <summary>The place of a parameter among all, or -1.</summary>
    internal int IndexOf(NameHash parameter) => _indices.GetValueOrDefault(parameter, -1);

    /// <summary>Joins the ways to the states that they name.</summary>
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
