/// <summary>A match's action: sends a spark to whatever its head touches. Belongs on the object with the rigid body.</summary>
internal sealed class SparkAction : ActionBase
{
    const string LOG_PREFIX = "<color=yellow>Is sparkable collider: </color>";

    /// <summary>The colliders that can strike, such as the match's head.</summary>
    internal required Collider[] _SparkableColliders;

    public static ActionEvent OnSpark => EventOf<SparkAction>();

    public bool IsSparkableCollider(Collider collider) => Array.IndexOf(_SparkableColliders, collider) >= 0;

    protected override void OnContactEnter(in Contact contact)
    {
        if (!IsActionEnabled)
            return;

        var isSparkable = IsSparkableCollider(contact.Own);
        Log.Info(isSparkable ? LOG_PREFIX + "True" : LOG_PREFIX + "False", this);
        if (isSparkable)
            TriggerAction(contact.Other.GetSceneObject(), contact);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        OnSpark.Raise(payload, target, contact);
}

/// <summary>
/// A striker. Each strike makes a sound and a spark; a fast one also burns the bodies around the contact, which lights the match.
/// </summary>
internal sealed class SparkableProperty : ActionablePropertyBase
{
    public const string SPARK_FX = "vfx-spark-01";

    const float MIN_SPEED_TO_SPARK = 0.2f; // metres per second
    const float COOLDOWN = 1; // real seconds
    const float SPARK_OFFSET = 0.01f; // metres off the surface
    const int MAX_OBJECTS_TO_BURN = 20;

    [SoundName]
    const string STRIKE_SOUND = "Match_Strike",
        IGNITE_SOUND = "Match_Ignite";

    internal required BurnAction _BurnAction;

    /// <summary>The striking surfaces.</summary>
    internal required Collider[] _SparkableColliders;

    internal float _sparkRadius = 0.1f; // metres
    internal float _chanceForSparkToCauseFire = 1;

    readonly Collider[] _nearbyColliders = new Collider[MAX_OBJECTS_TO_BURN];
    float _lastContactTime;

    public bool IsSparkableCollider(Collider collider) => Array.IndexOf(_SparkableColliders, collider) >= 0;

    protected override void SubscribeToActions()
    {
        _lastContactTime = float.NegativeInfinity;
        SparkAction.OnSpark.Subscribe(OnActionTriggered);
    }

    protected override void UnsubscribeFromActions() => SparkAction.OnSpark.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (contact is not { } strike || !IsSparkableCollider(strike.Other) || Time.UnscaledNow - _lastContactTime < COOLDOWN)
            return;

        _lastContactTime = Time.UnscaledNow;
        VXAudioManager.PlaySound3DAtTransform(STRIKE_SOUND, Transform);
        PoolManager.Instance?.Spawn(SPARK_FX, strike.Point + SPARK_OFFSET * strike.Normal, Rotations.Look(strike.Normal));
        if (strike.RelativeVelocity.Length() < MIN_SPEED_TO_SPARK)
            return;

        VXAudioManager.PlaySound3DAtTransform(IGNITE_SOUND, Transform);
        if (RandomSource.Gameplay.Value < _chanceForSparkToCauseFire)
            _BurnAction.BurnInSphere(strike.Point, _sparkRadius, _nearbyColliders);
    }
}
