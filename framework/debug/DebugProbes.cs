/// <summary>Finds holes in a room's colliders: casts rays all around, and draws those that escape in red.</summary>
internal sealed class CollisionAuditor : Component
{
    /// <summary>Its square is the number of rays.</summary>
    internal int _raysDensity = 100;

    internal float _rayDrawDuration = 5; // seconds
    /// <summary>
    /// When set, the green rays for hits are left out, which also saves a scene object for each of
    /// them.
    /// </summary>
    internal bool _onlyDrawFailedCollision;
    internal RaycastSettings _raycastSettings;

    /// <summary>
    /// Costs the square of _raysDensity in raycasts, all in one call: the default of 100 casts
    /// 10,000, and each ray that is drawn becomes a scene object of its own.
    /// </summary>
    public void CheckCollision()
    {
        // Without an origin in the settings, the rays start at this object. At 100 rays per turn
        // the step is 3.6 degrees.
        var (origin, step) = ((_raycastSettings.Origin ?? Transform).Position, 360f / _raysDensity);
        // This stays set after the audit, so gizmos drawn later by other code last as long unless
        // they set it again.
        VXGizmos.Duration = _rayDrawDuration;
        for (var around = 0; around < _raysDensity; around++)
        {
            for (var over = 0; over < _raysDensity; over++)
            {
                // Both angles stop one step short of a full turn, at 356.4 degrees for a step of
                // 3.6, because 360 would repeat 0.
                var direction = Vector3.Transform(Vector3.UnitY, Rotations.Euler(over * step, around * step, 0));
                // A ray that hits nothing within the distance has escaped and is drawn at full
                // length. One that hits is drawn just as far as the surface.
                if (
                    !Space.Raycast(
                        origin,
                        direction,
                        _raycastSettings.Distance,
                        out var hit,
                        _raycastSettings.LayerMask,
                        _raycastSettings.QueryTriggers
                    )
                )
                    VXGizmos.DrawRay(origin, direction * _raycastSettings.Distance, Color.Hex("#FF0000"));
                else if (!_onlyDrawFailedCollision)
                    VXGizmos.DrawRay(origin, hit.Point - origin, Color.Hex("#00FF00"));
            }
        }
    }
}

/// <summary>Draws what a headset at this place would see.</summary>
internal sealed class DebugCameraFrustum : Component
{
    const float FIELD_OF_VIEW = 110; // degrees
    const float HEAD_RADIUS = 0.1f; // metres

    internal float farClip = 50;

    /// <summary>
    /// What is drawn stays for the current VXGizmos.Duration, which this method leaves as it finds
    /// it.
    /// </summary>
    public void Draw()
    {
        // Half the side of the far square: tan(55°) is about 1.43, so a farClip of 50 gives about
        // 71 metres.
        var (eye, half) = (Transform.Position, farClip * MathF.Tan(float.DegreesToRadians(FIELD_OF_VIEW / 2)));
        // The corners go round the square in order, in local space with the view along +Z.
        // Swapping two would make the closed line cross itself.
        Vector3[] corners =
        [
            .. (
                (Vector3[])[new(-half, -half, farClip), new(-half, half, farClip), new(half, half, farClip), new(half, -half, farClip)]
            ).Select(Transform.PointToWorld),
        ];
        VXGizmos.DrawLines(Color.WHITE, isClosed: true, corners);
        foreach (var corner in corners)
            VXGizmos.DrawRay(eye, corner - eye, Color.WHITE);

        // Three circles at right angles to one another suggest a ball for the head. Their normals
        // are up, right and forward in turn.
        VXGizmos.DrawCircle(eye, Transform.Forward, Transform.Up, HEAD_RADIUS, resolution: 24, drawNormal: false);
        VXGizmos.DrawCircle(eye, Transform.Up, Transform.Right, HEAD_RADIUS, resolution: 24, drawNormal: false);
        VXGizmos.DrawCircle(eye, Transform.Right, Transform.Forward, HEAD_RADIUS, resolution: 24, drawNormal: false);
    }
}

/// <summary>Logs the vertex colours of the mesh on its object.</summary>
internal sealed class DebugVertColors : Component
{
    public void PrintVertColors()
    {
        if (Object.Get<MeshRenderer>()?.Mesh is not { } mesh)
            return;

        // Writes one log entry per vertex, in mesh order, so a dense mesh floods the log.
        foreach (var vertex in mesh.Vertices)
            Log.Info($"{vertex.Color}");
    }
}

/// <summary>Shows that channels are raised: each gives the renderer on this object an emission colour of its own.</summary>
internal sealed class DebugChangeColor : Component
{
    internal required IReadOnlyList<EventColors> Events;

    /// <summary>
    /// Runs parallel to Events: the handler at an index belongs to the entry at the same index.
    /// </summary>
    Action[] _handlers = [];

    protected override void OnCreate()
    {
        var renderer = Object.Get<Renderer>();
        // Each handler captures its own entry and the shared renderer. Without a renderer the
        // channels are still heard, but nothing changes colour.
        _handlers = [.. Events.Select(entry => (Action)(() => renderer?.SetInstancedProperty(ShaderProps.EMISSION_COLOR, entry._Color)))];
    }

    protected override void OnEnable()
    {
        // Relies on OnCreate having filled _handlers, since Zip stops at the shorter list and an
        // empty one would subscribe nothing.
        foreach (var (entry, handler) in Events.Zip(_handlers))
            Hear(entry._OnTrigger, handler);
    }

    internal sealed record EventColors([property: Hears] BasicEventData? _OnTrigger, Color _Color);
}

/// <summary>Moves from one place to another at the key Z, for filming.</summary>
internal sealed class SimpleCameraMover : Component
{
    internal required Transform startPos,
        endPos;
    internal float movementTime; // seconds
    internal Ease ease;

    protected override void OnTick()
    {
        if (!MouseAndKeyboard.WasPressed(DesktopAction.MoveCamera))
            return;

        // The tween carries the object's id, so a second press ends the running move instead of
        // leaving two tweens to fight over the position.
        Tween.Kill(Object.Id);
        // The move begins with a jump to startPos. Both ends are read again at each step, so the
        // path follows them if they move, and the rotation is left alone.
        Tween
            .Value(0, 1, movementTime, way => Transform.Position = Vector3.Lerp(startPos.Position, endPos.Position, way))
            .Ease(ease)
            .Id(Object.Id);
    }
}
