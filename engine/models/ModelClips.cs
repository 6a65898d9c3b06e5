namespace Engine;

/// <summary>The animations of a model, by their names.</summary>
public sealed class ModelClips
{
    readonly Model _model;
    readonly IReadOnlyDictionary<string, Clip> _clips;

    internal ModelClips(Model model, IReadOnlyDictionary<string, Clip> clips) => (_model, _clips) = (model, clips);

    public IEnumerable<string> Names => _clips.Keys;

    public bool Has(string name) => _clips.ContainsKey(name);

    /// <summary>The clip with this name. An unknown name is logged and gives an empty clip.</summary>
    public Clip this[string name] => _clips.GetValueOrDefault(name) ?? Placeholders.ForClip(_model, name);
}
