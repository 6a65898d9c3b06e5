/// <summary>A mouth's action: eats the <see cref="EdibleProperty"/> that it is fired at.</summary>
internal sealed class EatAction : ActionBase
{
    public sealed class EatEvent : VXEvent<EdibleProperty>;

    /// <summary>Edibles that this mouth refuses. Ids that aren't registered when the action is created exclude nothing.</summary>
    internal IReadOnlyList<VXInstanceIDData> _ExcludedEdibleIDs = [];

    readonly List<SceneObject> _ExcludedEdibles = [];

    public static ActionEvent OnEat => EventOf<EatAction>();

    /// <summary>Raised for each edible that this mouth eats, before it is removed.</summary>
    public EatEvent OnObjectEaten { get; } = new();

    public bool IsAcceptedEdible(SceneObject? obj) => obj is null || !_ExcludedEdibles.Contains(obj);

    public void ObjectEaten(EdibleProperty edible) => OnObjectEaten.Raise(edible);

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var id in _ExcludedEdibleIDs)
        {
            if (VXInstanceIDManager.GetObject(id) is { } instance)
                _ExcludedEdibles.Add(instance.Object);
        }
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (IsAcceptedEdible(target))
            OnEat.Raise(payload, target, contact);
    }
}

/// <summary>Food. Once eaten, a pooled object returns to the pool and any other is deactivated.</summary>
internal sealed class EdibleProperty : ActionablePropertyBase
{
    public sealed class EdibleEvent : VXEvent;

    internal Type _edibleType;

    [SoundName]
    internal string eatSoundClip = "";

    public enum Type
    {
        None = 0,
        Spicy = 1,
        Poison = 2,
        Rotten = 3,
    }

    /// <summary>Raised before the object is removed.</summary>
    public EdibleEvent OnEaten { get; } = new();

    public Type EdibleType => _edibleType;

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Add(new Usable(UseVerb.Eat));
    }

    protected override void SubscribeToActions() => EatAction.OnEat.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => EatAction.OnEat.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        (payload.action as EatAction)?.ObjectEaten(this);
        if (eatSoundClip != "")
            VXAudioManager.PlaySound3DAtTransform(eatSoundClip, Transform);

        OnEaten.Raise();
        if (Object.Get<Pooled>() is not null && PoolManager.Instance is { } pool)
            pool.Despawn(Transform);
        else
            Object.ActiveSelf = false;
    }
}
