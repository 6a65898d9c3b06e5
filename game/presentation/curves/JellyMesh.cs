/// <summary>
/// Makes a mesh wobble: every vertex hangs on a damped spring, and pressure pushes it away from a point. At rest it costs nothing.
/// </summary>
internal sealed class JellyMesh : VXObjectBase
{
    const float WOBBLES_PER_SECOND = 3.5f;
    const float DAMPING = 3.5f; // per second
    const float REST_ENERGY = 1e-7f;

    // Radians per tick. The integration blows up at 2.
    const float MAX_PHASE_STEP = 1.5f;

    internal required MeshRenderer _Filter;

    /// <summary>Multiplies how fast the jelly wobbles.</summary>
    internal float _bounceSpeed = 1;

    /// <summary>Multiplies how soon it comes to rest.</summary>
    internal float _stiffness = 1;
    internal bool _startCanUpdate = true;
    internal Transform? _testPressurePoint;
    internal float _testRadius = 1,
        _testPressureAmt = 1;

    Mesh _mesh = null!;
    JellyVertex[] _jellyVerts = [];
    bool _canUpdate;

    public bool IsWobbling { get; private set; }

    protected override void OnCreate()
    {
        var source = _Filter.Mesh ?? new Mesh();
        _Filter.Mesh = _mesh = source.Copy(isDynamic: true, source.Name + "_Jelly");
        _jellyVerts = [.. source.Vertices.ToArray().Select(static vertex => new JellyVertex(vertex.Position))];
        _canUpdate = _startCanUpdate;
    }

    protected override void OnEnable() => SubscribeToLateUpdate(true);

    protected override void OnDisable() => SubscribeToLateUpdate(false);

    protected override void OnLateUpdate()
    {
        if (_canUpdate && IsWobbling && Time.Delta > 0)
            ProcessJellyVerts(Time.Delta);
    }

    /// <summary>While paused the mesh keeps its shape, and pressure adds up.</summary>
    public void SetCanUpdate(bool canUpdate) => _canUpdate = canUpdate;

    /// <summary>Pushes the vertices away from a point in world space for one tick.</summary>
    /// <param name="pressure">An acceleration: a single push of 40 moves the nearest vertices by about 2 cm.</param>
    /// <param name="radius">In the mesh's units. The push falls to nothing there.</param>
    public void ApplyPressureAtPosition(Vector3 position, float pressure, float radius)
    {
        var centre = _Filter.Transform.PointToLocal(position);
        foreach (ref var vertex in _jellyVerts.AsSpan())
        {
            var away = vertex.currentPos - centre;
            vertex.currentVel += away.Normalized() * (Time.Delta * pressure * Scalars.InverseLerp(radius, 0, away.Length()));
        }

        IsWobbling = true;
    }

    public void ApplyPressureAtTestPoint() =>
        ApplyPressureAtPosition((_testPressurePoint ?? Transform).Position, _testPressureAmt, _testRadius);

    void ProcessJellyVerts(float deltaTime)
    {
        var frequency = Math.Min(MathF.Tau * WOBBLES_PER_SECOND * _bounceSpeed, MAX_PHASE_STEP / deltaTime);
        var (pull, drag) = (frequency * frequency, MathF.Exp(-DAMPING * _stiffness * deltaTime));
        var vertices = _mesh.WriteVertices(_jellyVerts.Length);
        IsWobbling = false;
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref _jellyVerts[i];
            var offset = vertex.currentPos - vertex.startingPos;
            vertex.currentVel = (vertex.currentVel - offset * (pull * deltaTime)) * drag;
            vertices[i].Position = vertex.currentPos += vertex.currentVel * deltaTime;
            IsWobbling |= vertex.currentVel.LengthSquared() + pull * offset.LengthSquared() > REST_ENERGY;
        }
    }
}

/// <summary>A vertex of a <see cref="JellyMesh"/>, in the mesh's local space.</summary>
internal struct JellyVertex(Vector3 restPosition)
{
    public readonly Vector3 startingPos = restPosition;
    public Vector3 currentPos = restPosition,
        currentVel;
}
