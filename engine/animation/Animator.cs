namespace Engine;

/// <summary>
/// Moves a model by the states of its graph. Game code sets parameters; the graph decides what follows from them. Every tick,
/// after all else has moved and before late hooks bend anything, the whole model takes its pose afresh.
/// </summary>
public sealed class Animator : Component
{
    readonly ParameterSet _parameters;
    readonly LayerPlayback[] _layers;
    readonly ClipEventDispatcher _events;
    readonly SkeletonPose _pose = new();
    Rig? _rig;

    public Animator(AnimatorGraph graph)
    {
        graph.Compile();
        Graph = graph;
        _parameters = new ParameterSet(graph);
        _layers = [.. graph.Layers.Select(layer => new LayerPlayback(layer, this, _parameters))];
        _events = new ClipEventDispatcher(this);
    }

    public AnimatorGraph Graph { get; }

    /// <summary>All parameters, with their names and kinds.</summary>
    public IReadOnlyList<AnimatorParameter> Parameters => Graph.Parameters;

    /// <summary>1 is as fast as the clips were made; 0 holds the pose.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Goes on where it was when its object is switched on again, in place of starting over.</summary>
    public bool KeepsState { get; set; }

    // ---- parameters; those that the graph doesn't have are ignored and read as 0

    public bool Has(NameHash parameter) => Graph.IndexOf(parameter) >= 0;

    public bool GetBool(NameHash parameter) => _parameters.Get(parameter) != 0;

    public int GetInt(NameHash parameter) => (int)_parameters.Get(parameter);

    /// <summary>What a clip drives it to, or else what was set.</summary>
    public float GetFloat(NameHash parameter) => (float)_parameters.Get(parameter);

    public void SetBool(NameHash parameter, bool value) => _parameters.Set(parameter, ParameterKind.Bool, value ? 1 : 0);

    public void SetInt(NameHash parameter, int value) => _parameters.Set(parameter, ParameterKind.Int, value);

    public void SetFloat(NameHash parameter, float value) => _parameters.Set(parameter, ParameterKind.Float, value);

    /// <summary>Lets the value follow softly: after the damp time about two thirds of the way are done. To be called every tick.</summary>
    public void SetFloat(NameHash parameter, float value, float dampTime, float delta)
    {
        var t = dampTime > 0 ? 1 - MathF.Exp(-delta / dampTime) : 1;
        SetFloat(parameter, float.Lerp(GetFloat(parameter), value, t));
    }

    /// <summary>Stays set until a way that asks for it is taken.</summary>
    public void SetTrigger(NameHash parameter) => _parameters.Set(parameter, ParameterKind.Trigger, 1);

    public void ResetTrigger(NameHash parameter) => _parameters.Set(parameter, ParameterKind.Trigger, 0);

    // ---- states

    /// <summary>Goes to a state past all ways, also from inside a behaviour's call. False if the layer has no such state.</summary>
    /// <param name="state">Its name, or its full path where names occur twice.</param>
    /// <param name="time">Where its clip begins, 0 to 1.</param>
    public bool CrossFade(NameHash state, float seconds, int layer = 0, float time = 0) => _layers[layer].RequestState(state, seconds, time);

    public bool Play(NameHash state, int layer = 0, float time = 0) => CrossFade(state, 0, layer, time);

    /// <summary>The state that a layer is in; while it changes, the one that it comes from.</summary>
    public StateInfo Current(int layer = 0) => _layers[layer].Current;

    /// <summary>The state that a layer goes to, or null while it stays in one.</summary>
    public StateInfo? Next(int layer = 0) => _layers[layer].Next;

    /// <summary>The place of a layer, or -1.</summary>
    public int FindLayer(string name) => Array.FindIndex(_layers, layer => layer.Layer.Name == name);

    public float GetLayerWeight(int layer) => _layers[layer].Weight;

    public void SetLayerWeight(int layer, float weight) => _layers[layer].Weight = Math.Clamp(weight, 0, 1);

    /// <summary>All behaviours of this class on states and groups, to join them with what they need.</summary>
    public IEnumerable<T> FindBehaviours<T>() => _layers.SelectMany(layer => layer.Behaviours).OfType<T>();

    // ---- at work

    /// <summary>Goes on by hand, and takes the pose at once.</summary>
    public void Advance(float seconds)
    {
        var rig = _rig ??= BuildRig();
        foreach (var layer in _layers)
            layer.Advance(seconds, _events);

        _parameters.ResetConsumedTriggers();
        _parameters.ClearDriven();
        rig.GetRestPose(_pose);
        foreach (var layer in _layers)
        {
            layer.DriveParameters();
            layer.Evaluate(rig);
            _pose.BlendLayer(layer.Pose, layer.Weight, layer.Mask);
        }

        rig.Apply(_pose);
    }

    protected internal override void OnRegister()
    {
        foreach (var behaviour in FindBehaviours<StateBehaviour>())
            behaviour.OnCreate();
    }

    protected internal override void OnCreate() => _rig ??= BuildRig();

    protected internal override void OnAnimate() => Advance(Time.Delta * Speed);

    protected internal override void OnDisable()
    {
        if (KeepsState || Object.ActiveInHierarchy)
            return;

        _parameters.Reset();
        foreach (var layer in _layers)
            layer.Reset();
    }

    Rig BuildRig()
    {
        var rig = new Rig(Transform);
        foreach (var layer in _layers)
            layer.Bind(rig);

        // Only now all joints are known.
        foreach (var layer in _layers)
            layer.BindMask(rig);

        return rig;
    }
}
