/// <summary>
/// Has its renderers draw a soft shadow below up to two casters, by <see cref="Surface.BLOB"/>, which it turns on for them.
/// It takes time for each of their pixels, so most casters have a <see cref="BlobShadow"/> instead.
/// </summary>
internal sealed class BlobShadowReceiver : VXObjectBase
{
    public static readonly int CASTER_POS_01 = ShaderProperty.Id("_CasterPos1"),
        CASTER_POS_02 = ShaderProperty.Id("_CasterPos2");

    // The place of a caster that has not reported yet: too far away for a shadow.
    static readonly Vector3 _farBelow = new(0, -10000, 0);

    internal Renderer[] _Renderers = [];

    /// <summary>The renderers of all their levels receive too. Give their models the keyword, so that it is warmed at load.</summary>
    internal LODMeshCombineGroup[] _LODMeshCombineGroups = [];

    [Hears]
    internal Vector3EventData? _onShadowCasterOneMove,
        _onShadowCasterTwoMove;

    [Hears]
    internal TwoVector3EventData? _onBothShadowCastersMove;

    [Hears]
    internal FloatEventData? _onShadowCasterOneVisibilityUpdated,
        _onShadowCasterTwoVisibilityUpdated;

    Renderer[] _allRenderers = [];
    Vector3 _position1 = _farBelow,
        _position2 = _farBelow;

    // Before the scene's shaders are warmed.
    protected override void OnCreate() => Array.ForEach(_Renderers, static renderer => renderer.EnableFeature(Surface.BLOB));

    protected override void OnEnable()
    {
        Hear(_onShadowCasterOneMove, MoveFirst);
        Hear(_onShadowCasterTwoMove, MoveSecond);
        Hear(_onBothShadowCastersMove, MoveBoth);
        Hear(_onShadowCasterOneVisibilityUpdated, SetFirstVisibility);
        Hear(_onShadowCasterTwoVisibilityUpdated, SetSecondVisibility);
        SubscribeToLateUpdate(true);
    }

    protected override void OnDisable()
    {
        SubscribeToLateUpdate(false);
    }

    // A tick later, because the groups combine their meshes when they start.
    protected override void OnStart() => CallLater(GatherRenderers, 1.5f * Time.Step);

    protected override void OnLateUpdate()
    {
        foreach (var renderer in _allRenderers)
        {
            renderer.SetInstancedProperty(CASTER_POS_01, _position1);
            renderer.SetInstancedProperty(CASTER_POS_02, _position2);
        }
    }

    void GatherRenderers()
    {
        var levels = _LODMeshCombineGroups.SelectMany(static group => new[] { group.High, group.Mid, group.Low });
        _allRenderers = [.. _Renderers, .. levels.SelectMany(static level => level.Renderers)];
        foreach (var renderer in _allRenderers)
            renderer.EnableFeature(Surface.BLOB);

        OnLateUpdate();
    }

    void MoveFirst(Vector3 position) => _position1 = position;

    void MoveSecond(Vector3 position) => _position2 = position;

    void MoveBoth(Vector3 first, Vector3 second) => (_position1, _position2) = (first, second);

    void SetFirstVisibility(float visibility) => SetVisibility(0, visibility);

    void SetSecondVisibility(float visibility) => SetVisibility(1, visibility);

    void SetVisibility(int caster, float visibility)
    {
        foreach (var renderer in _allRenderers)
            renderer.SetInstancedProperty(
                ShaderProps.VISIBILITY,
                renderer.GetValue(ShaderProps.VISIBILITY, new Vector4(1, 1, 0, 0)).WithElement(caster, visibility)
            );
    }
}
