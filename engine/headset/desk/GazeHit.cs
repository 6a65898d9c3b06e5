namespace Engine;

/// <summary>A point on a collider that the player looks at, in room space.</summary>
/// <param name="Collider">Null if nothing was hit. The point then lies far along the gaze.</param>
/// <param name="Normal">The surface normal at the point.</param>
internal readonly record struct GazeHit(Collider? Collider, Vector3 Point, Vector3 Normal)
{
    const float MAX_HAND_SIZED = 0.16f; // metres

    /// <summary>The hit is on a UI panel, which is pointed at.</summary>
    public bool IsOnPanel => Collider?.Object.GetInParents<Canvas>() is not null;

    /// <summary>A thing can lie on the surface.</summary>
    public bool IsLevel => Normal.Y > 0.7f;

    /// <summary>A hand can do something with the collider, as opposed to a wall or a table.</summary>
    public bool IsInteractable => Collider is { } collider && SpatialQueries.IsInteractable(collider);

    /// <summary>The collider belongs to a thing, a button or a handle, even if it doesn't answer to hands for now.</summary>
    public bool IsForHands => HandTarget is not null;

    /// <summary>To whom the collider belongs, if anybody.</summary>
    public IRecipient? Recipient => Collider?.Object.GetInParents<IRecipient>();

    /// <summary>The object that a hand would take, push or work.</summary>
    public SceneObject? Owner => (HandTarget as Component)?.Object ?? Collider?.Body?.Object;

    /// <summary>The button, lever or other fixture that was hit, if any.</summary>
    public IFixture? Fixture => HandTarget as IFixture;

    public bool IsButton => Fixture is { Motion: FixtureMotion.Push };

    public bool IsHandle => Fixture is { Motion: not FixtureMotion.Push };

    /// <summary>Where a hand grabs the object: over the centre of a small one, at the hit point on a large one.</summary>
    public Vector3 GrabPoint => Collider is { } collider ? GrabPointOn(collider, Point) : Point;

    /// <summary>Well inside the object's outline, which the gaze may only have grazed.</summary>
    public Vector3 InnerPoint => Collider is { } collider ? Vectors.Towards(Point, Headset.ToRoom(collider.Bounds.Centre), 0.06f) : Point;

    IHandTarget? HandTarget => Collider is { } collider ? SpatialQueries.HandTargetOf(collider.Object) : null;

    /// <summary>
    /// The centre of the object's first solid collider, as if it were looked at. For a thing that is used without looking.
    /// </summary>
    public static GazeHit On(SceneObject thing)
    {
        var colliders = Run.Get<Buffer>().Colliders;
        thing.CollectInChildren(colliders);
        var (own, solid, any) = ((Collider?)null, (Collider?)null, colliders.Count > 0 ? colliders[0] : null);
        foreach (var part in colliders)
        {
            if (part.IsTrigger)
                continue;

            solid ??= part;
            // A valve that is mounted on the thing is a target of its own.
            if (new GazeHit(part, default, default).Owner != thing)
                continue;

            own = part;
            break;
        }

        colliders.Clear();
        var collider = own ?? solid ?? any;
        return new GazeHit(collider, Headset.ToRoom(collider?.Bounds.Centre ?? thing.Transform.Position), Vector3.UnitY);
    }

    /// <param name="collider">The collider to grab.</param>
    /// <param name="surfacePoint">A point on the collider in room space, used if the collider is large.</param>
    public static Vector3 GrabPointOn(Collider collider, Vector3 surfacePoint)
    {
        var bounds = collider.Bounds;
        if (Math.Max(bounds.Size.X, bounds.Size.Z) >= MAX_HAND_SIZED)
            return surfacePoint;

        var centre = Headset.ToRoom(bounds.Centre);
        var overhand = EmulatedBody.OverhandWeight(centre);
        if (overhand == 1)
            return Headset.ToRoom(bounds.Centre with { Y = TopAbove(bounds, collider.Body) });

        // Objects near shoulder height are grabbed from the front.
        var side = Vector3.Lerp(((Headset.State.Head.Position - centre) with { Y = 0 }).Normalized(), Vector3.UnitY, overhand).Normalized();
        var reach = Vector3.Abs(Headset.ToWorld(centre + side) - bounds.Centre) / (bounds.Size / 2);
        return centre + side / Math.Max(reach.X, Math.Max(reach.Y, reach.Z));
    }

    /// <summary>The point of the collider's surface that lies in a direction from its centre, or nearly so.</summary>
    public static Vector3 SurfaceTowards(Collider collider, Vector3 direction)
    {
        var centre = Headset.ToRoom(collider.Bounds.Centre);
        var point = centre + direction * collider.Bounds.Size.Length();
        // From far away the closest point is a corner, so the probe moves in along the direction.
        for (var i = 0; i < 3; i++)
            point = Headset.ToRoom(
                collider.ClosestPoint(Headset.ToWorld(centre + Vectors.Project(point - centre, direction) + 0.005f * direction))
            );

        return point;
    }

    /// <summary>
    /// The top of the body's colliders over the part's centre: a hand that reaches for a lamp's socket lands on the bulb.
    /// </summary>
    static float TopAbove(Bounds part, Body? body)
    {
        var top = part.Max.Y;
        if (body?.SimBody is not { } solid)
            return top;

        foreach (var other in solid.Colliders)
        {
            var bounds = other.Bounds;
            if (bounds.Contains(part.Centre with { Y = bounds.Centre.Y }))
                top = Math.Max(top, bounds.Max.Y);
        }

        return top;
    }

    sealed class Buffer
    {
        public List<Collider> Colliders { get; } = [];
    }
}

/// <summary>A point that stays on a collider while that moves.</summary>
internal readonly struct TrackedPoint(Collider collider, Vector3 point)
{
    readonly Vector3 _local = collider.Transform.PointToLocal(Headset.ToWorld(point));

    /// <summary>In room space.</summary>
    public Vector3 Position => Headset.ToRoom(collider.Transform.PointToWorld(_local));

    public bool IsGone => collider.Live() is not { Object.ActiveInHierarchy: true };
}
