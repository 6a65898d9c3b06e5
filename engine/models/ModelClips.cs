namespace Engine;

/// <summary>The animations of a model, by their names.</summary>
public sealed class ModelClips
{
    readonly Model _model;
    readonly IReadOnlyDictionary<string, Clip> _clips;

    internal ModelClips(Model model, IReadOnlyDictionary<string, Clip> clips) => (_model, _clips) = (model, clips);

    public IEnumerable<string> Names => _clips.Keys;

    /// <summary>A name that the model doesn't have gets a line in the log, and a clip that moves nothing.</summary>
    public Clip this[string name] => _clips.GetValueOrDefault(name) ?? StandIns.ForClip(_model, name);
}
