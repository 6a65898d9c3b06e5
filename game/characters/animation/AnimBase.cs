/// <summary>
/// The wrapper through which scene code drives an animator. Parameters are addressed by the hashes in <see cref="AnimHashIDs"/>.
/// </summary>
internal class AnimBase : Component, IContentCheck
{
    /// <summary>Defaults to the first among the descendants.</summary>
    internal Animator? _Animator;

    // In a field, where the Content test also finds the channels that they raise.
    AnimatorStateBase[] _behaviours = [];

    /// <summary>The parameters that this wrapper writes unconditionally. The Content test names those that the animator lacks.</summary>
    protected virtual IEnumerable<int> RequiredParameters => [];

    public Animator? GetAnimator() => _Animator ??= Object.GetInChildren<Animator>(includeInactive: true);

    public bool GetBool(int id) => GetAnimator()?.GetBool(id) ?? false;

    public void SetBool(int id, bool value) => GetAnimator()?.SetBool(id, value);

    public void SetFloat(int id, float value) => GetAnimator()?.SetFloat(id, value);

    public void SetInteger(int id, int value) => GetAnimator()?.SetInt(id, value);

    public void SetTrigger(int triggerID) => GetAnimator()?.SetTrigger(triggerID);

    /// <summary>Sets a bool that holds an animator state, and with true also the trigger that enters it.</summary>
    public void SetBoolAndTrigger(int id, int triggerID, bool value)
    {
        SetBool(id, value);
        if (value)
            SetTrigger(triggerID);
    }

    public void ResetTrigger(int triggerID) => GetAnimator()?.ResetTrigger(triggerID);

    /// <summary>Sets a trigger for two frames, so that it can't fire much later in another state.</summary>
    public void SetTriggerThenReset(int triggerID)
    {
        if (Object.ActiveInHierarchy)
            StartRoutine(TriggerThenReset(triggerID));
    }

    public void SetTriggerDelayed(int triggerID, float delay) => StartRoutine(TriggerDelayed(triggerID, delay));

    public void SetLayerWeight(int layerID, float weight) => GetAnimator()?.SetLayerWeight(layerID, weight);

    /// <summary>Replaces a running blend of the same id. Layer indices and parameter hashes share the ids.</summary>
    public Tween BlendLayerWeight(int layerID, float destinationValue, float blendTime, Ease ease = Ease.Linear) =>
        GetAnimator() is { } animator && layerID < animator.Graph.Layers.Count
            ? StartBlend(
                    layerID,
                    animator.GetLayerWeight(layerID),
                    destinationValue,
                    blendTime,
                    new Blend(layerID, animator).SetLayerWeight
                )
                .Ease(ease)
            : default;

    /// <inheritdoc cref="BlendLayerWeight"/>
    /// <param name="speedBased">Takes <paramref name="blendTime"/> as units a second.</param>
    public Tween BlendFloat(int id, float destinationValue, float blendTime, bool speedBased = false, Ease ease = Ease.Linear) =>
        GetAnimator() is { } animator
            ? StartBlend(id, animator.GetFloat(id), destinationValue, blendTime, new Blend(id, animator).SetFloat)
                .SpeedBased(speedBased)
                .Ease(ease)
            : default;

    public void SetSpeed(float speed) => GetAnimator()?.Speed = speed;

    public void Pause() => SetSpeed(0);

    public void Resume() => SetSpeed(1);

    public virtual IEnumerable<string> FindContentProblems()
    {
        if (GetAnimator() is not { } animator)
            return ["There is no animator"];

        return RequiredParameters
            .Where(id => !animator.Has(id))
            .Select(id => $"The animator has no parameter {AnimHashIDs.NameOf(id)}")
            .Concat(_behaviours.SelectMany(behaviour => behaviour.FindProblems()))
            .Concat(ClipChecks.FindProblems(animator.Graph.Clips, animator.Object));
    }

    protected override void OnRegister() => _behaviours = [.. GetAnimator()?.FindBehaviours<AnimatorStateBase>() ?? []];

    protected override void OnCreate()
    {
        if (GetAnimator() is { } animator)
            CheckForParameters(animator.Parameters);
    }

    /// <summary>Lets a subclass note which of its optional parameters the animator has.</summary>
    protected virtual void CheckForParameters(IReadOnlyList<AnimatorParameter> parameters) { }

    protected static bool Contains(IReadOnlyList<AnimatorParameter> parameters, int id) =>
        parameters.Any(parameter => parameter.Hash.Value == id);

    Tween StartBlend(int id, float from, float to, float blendTime, Action<float> write)
    {
        Tween.Kill(this, id);
        return Tween.Value(from, to, blendTime, write).Target(this).Id(id);
    }

    IEnumerator TriggerThenReset(int triggerID)
    {
        SetTrigger(triggerID);
        yield return null;
        yield return null;
        ResetTrigger(triggerID);
    }

    IEnumerator TriggerDelayed(int triggerID, float delay)
    {
        yield return VXYielders.WaitForSeconds(delay);
        SetTrigger(triggerID);
    }

    sealed record Blend(int _animID, Animator _Animator)
    {
        public void SetFloat(float value) => _Animator.SetFloat(_animID, value);

        public void SetLayerWeight(float weight) => _Animator.SetLayerWeight(_animID, weight);
    }
}
