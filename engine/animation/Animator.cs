namespace Engine;

/// <summary>What an animator leaves out while it is out of sight.</summary>
public enum AnimatorCullingMode
{
    AlwaysAnimate = 0,

    /// <summary>States, parameters and clip events go on; the model keeps its pose.</summary>
    CullUpdateTransforms = 1,

    /// <summary>The animator stands still.</summary>
    CullCompletely = 2,
}

/// <summary>
/// Animates a model with the state machine of its graph. Game code sets parameters, and the graph's transitions pick the states.
/// The whole model is posed every tick, after all other movement and before late hooks such as solvers.
/// </summary>
public sealed class Animator : Component
{
    readonly ParameterSet _parameters;
    readonly LayerPlayback[] _layers;
    readonly ClipEventDispatcher _events;
    readonly SkeletonPose _pose = new();
    readonly List<Renderer> _renderers = [];
    Rig? _rig;

    public Animator(AnimatorGraph graph)
    {
        graph.Compile();
        Graph = graph;
        _parameters = new ParameterSet(graph);
        _layers = [.. graph.Layers.Select(layer => new LayerPlayback(layer, this, _parameters))];
        _events = new ClipEventDispatcher(this);
        for (var i = 0; i < _layers.Length; i++)
        {
            foreach (var behaviour in _layers[i].Behaviours)
                behaviour.LayerIndex = i;
        }
    }

    public AnimatorGraph Graph { get; }

    public IReadOnlyList<AnimatorParameter> Parameters => Graph.Parameters;

    /// <summary>Playback speed: 1 is the authored speed, 0 holds the pose.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the animator keeps its states and parameters while its object is inactive, instead of resetting.</summary>
    public bool KeepsState { get; set; }

    /// <summary>
    /// Out of sight means that no enabled renderer of the model is within the head camera's far plane. What was drawn, the window's
    /// shape and the direction of view don't count, so a replay without pictures ends alike.
    /// </summary>
    public AnimatorCullingMode CullingMode { get; set; }

    // ---- parameters; unknown names are ignored and read as 0

    public bool Has(NameHash parameter) => Graph.IndexOf(parameter) >= 0;

    public bool Has(NameHash parameter, ParameterKind kind) =>
        Graph.IndexOf(parameter) is >= 0 and var index && Parameters[index].Kind == kind;

    public bool GetBool(NameHash parameter) => _parameters.Get(parameter) != 0;

    public int GetInt(NameHash parameter) => (int)_parameters.Get(parameter);

    /// <summary>The value that a clip's curve drives the parameter to, or else the value that was set.</summary>
    public float GetFloat(NameHash parameter) => (float)_parameters.Get(parameter);

    public void SetBool(NameHash parameter, bool value) => _parameters.Set(parameter, ParameterKind.Bool, value ? 1 : 0);

    public void SetInt(NameHash parameter, int value) => _parameters.Set(parameter, ParameterKind.Int, value);

    public void SetFloat(NameHash parameter, float value) => _parameters.Set(parameter, ParameterKind.Float, value);

    /// <summary>Damps the parameter towards the value, covering about two thirds of the gap per damp time. Call every tick.</summary>
    public void SetFloat(NameHash parameter, float value, float dampTime, float delta)
    {
        var t = dampTime > 0 ? 1 - MathF.Exp(-delta / dampTime) : 1;
        SetFloat(parameter, float.Lerp(GetFloat(parameter), value, t));
    }

    /// <summary>The trigger stays set until a transition consumes it.</summary>
    public void SetTrigger(NameHash parameter) => _parameters.Set(parameter, ParameterKind.Trigger, 1);

    public void ResetTrigger(NameHash parameter) => _parameters.Set(parameter, ParameterKind.Trigger, 0);

    // ---- states

    /// <summary>Fades to a state, bypassing transitions. Safe inside a behaviour callback. False if the layer has no such state.</summary>
    /// <param name="state">The state's name, or its full path if the name is ambiguous.</param>
    public bool CrossFade(NameHash state, float seconds, int layer = 0) => _layers[layer].RequestState(state, seconds);

    public bool Play(NameHash state) => CrossFade(state, seconds: 0);

    public bool HasState(NameHash state, int layer = 0) => _layers[layer].Layer.Find(state) is not null;

    /// <summary>The layer's current state; during a crossfade, the source state.</summary>
    public StateInfo Current(int layer = 0) => _layers[layer].Current;

    /// <summary>The destination state of the layer's crossfade, or null if there is none.</summary>
    public StateInfo? Next(int layer = 0) => _layers[layer].Next;

    /// <summary>The index of a layer, or -1.</summary>
    public int FindLayer(string name) => Array.FindIndex(_layers, layer => layer.Layer.Name == name);

    public float GetLayerWeight(int layer) => _layers[layer].Weight;

    public void SetLayerWeight(int layer, float weight) => _layers[layer].Weight = Math.Clamp(weight, 0, 1);

    /// <summary>All state and group behaviours of this type, for wiring up their references.</summary>
    public IEnumerable<T> FindBehaviours<T>() => _layers.SelectMany(layer => layer.Behaviours).OfType<T>();

    // ---- playback

    /// <summary>Steps the state machine and applies the pose immediately.</summary>
    public void Advance(float seconds) => Advance(seconds, appliesPose: true);

    void Advance(float seconds, bool appliesPose)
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
            if (!appliesPose)
                continue;

            layer.Evaluate(rig);
            _pose.BlendLayer(layer.Pose, layer.Weight, layer.Mask);
        }

        if (appliesPose)
            rig.Apply(_pose);
    }

    protected internal override void OnRegister()
    {
        foreach (var behaviour in FindBehaviours<StateBehaviour>())
            behaviour.OnCreate();
    }

    protected internal override void OnCreate() => _rig ??= BuildRig();

    protected internal override void OnAnimate()
    {
        var isSeen = CullingMode == AnimatorCullingMode.AlwaysAnimate || IsInSight(Object, _renderers);
        if (isSeen || CullingMode == AnimatorCullingMode.CullUpdateTransforms)
            Advance(Time.Delta * Speed, appliesPose: isSeen);
    }

    protected internal override void OnDisable()
    {
        if (KeepsState || Object.ActiveInHierarchy)
            return;

        _parameters.Reset();
        foreach (var layer in _layers)
            layer.Reset();
    }

    /// <param name="buffer">For the model's renderers.</param>
    internal static bool IsInSight(SceneObject model, List<Renderer> buffer)
    {
        buffer.Clear();
        model.CollectInChildren(buffer);
        foreach (var renderer in buffer)
        {
            if (renderer.Enabled && (Headset.HeadCamera is not { } eyes || IsWithinFarPlane(renderer.Bounds, eyes)))
                return true;
        }

        return false;
    }

    static bool IsWithinFarPlane(in Bounds bounds, Camera eyes) =>
        Vector3.Distance(bounds.Centre, eyes.Transform.Position) - bounds.Size.Length() / 2 < eyes.Far;

    Rig BuildRig()
    {
        var rig = new Rig(Transform);
        foreach (var layer in _layers)
            layer.Bind(rig);

        // Masks need the full joint list, which is known only after all clips are bound.
        foreach (var layer in _layers)
            layer.BindMask(rig);

        return rig;
    }
}
