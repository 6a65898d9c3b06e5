/// <summary>The data passed from an action to the property that reacts to it.</summary>
internal record struct ActionPayload
{
    public ActionBase? action;

    /// <summary>The reacting property. Usually null until a property accepts the action.</summary>
    public ActionablePropertyBase? targetProperty;

    /// <summary>World position of the action; the hit point if there is a raycast hit.</summary>
    public Vector3 actionPosition;

    RaycastHit _raycastHitData;

    public ActionPayload(ActionBase action) => this.action = action;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty)
        : this(action) => this.targetProperty = targetProperty;

    public ActionPayload(ActionBase action, Vector3 position)
        : this(action) => actionPosition = position;

    public ActionPayload(ActionBase action, RaycastHit hit)
        : this(action) => RaycastHitData = hit;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty, RaycastHit hit)
        : this(action, targetProperty) => RaycastHitData = hit;

    public ActionPayload(ActionBase action, ActionablePropertyBase targetProperty, Vector3 position)
        : this(action, targetProperty) => actionPosition = position;

    public RaycastHit RaycastHitData
    {
        readonly get => _raycastHitData;
        set => (_raycastHitData, actionPosition) = (value, value.Point);
    }
}
