/// <summary>Draws a fast object out into a streak behind it, by <see cref="Surface.SWAY"/>, which it turns on for the renderer.</summary>
internal sealed class SmearEffect : VXObjectBase
{
    public static readonly int PREV_POSITION = ShaderProperty.Id("_PrevPosition"),
        POSITION = ShaderProperty.Id("_Position");

    internal required Renderer _Renderer;

    /// <summary>The streak reaches back this many ticks, and one more.</summary>
    internal int _frameLag;

    readonly Queue<Vector3> _recentPositions = new();

    protected override void OnCreate() => _Renderer.EnableFeature(Surface.SWAY);

    protected override void OnEnable()
    {
        _Renderer.SetInstancedProperty(PREV_POSITION, Transform.Position);
        _Renderer.SetInstancedProperty(POSITION, Transform.Position);
        _recentPositions.Clear();
        SubscribeToLateUpdate(true);
    }

    protected override void OnDisable() => SubscribeToLateUpdate(false);

    protected override void OnLateUpdate()
    {
        if (_recentPositions.Count > Math.Max(0, _frameLag))
            _Renderer.SetInstancedProperty(PREV_POSITION, _recentPositions.Dequeue());

        _Renderer.SetInstancedProperty(POSITION, Transform.Position);
        _recentPositions.Enqueue(Transform.Position);
    }
}
