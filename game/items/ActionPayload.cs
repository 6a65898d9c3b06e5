/// <summary>What a property has to know of the action that it answers.</summary>
internal record struct ActionPayload
{
    public ActionBase? action;

    /// <summary>The one that is about to react; nobody yet when the action sets out.</summary>
    public ActionablePropertyBase? targetProperty;

    /// <summary>Where it happened. The point of the hit, if there is one.</summary>
    public Vector3 actionPosition;

    RaycastHit _raycastHitData;

    public ActionPayload(ActionBase action) => this.action = action;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty) : this(action) => this.targetProperty = targetProperty;

    public ActionPayload(ActionBase action, Vector3 position) : this(action) => actionPosition = position;

    public ActionPayload(ActionBase action, RaycastHit hit) : this(action) => RaycastHitData = hit;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty, RaycastHit hit) : this(action, targetProperty) => RaycastHitData = hit;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty, Vector3 position) : this(action, targetProperty) => actionPosition = position;

    public RaycastHit RaycastHitData
    {
        readonly get => _raycastHitData;
        set => (_raycastHitData, actionPosition) = (value, value.Point);
    }
}
