using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A contact between two non-trigger colliders, from the side of <see cref="Own"/>. Safe to store.</summary>
public readonly struct Contact
{
    /// <summary>Size limit of the contact manifold.</summary>
    public const int MAX_POINTS = 4;

    readonly PointBuffer _points;
    readonly int _count;

    internal Contact(CollisionPair pair, ReadOnlySpan<Vector3> points, Vector3 normal, Vector3 relativeVelocity, Vector3 impulse)
    {
        Pair = pair;
        Normal = normal;
        RelativeVelocity = relativeVelocity;
        Impulse = impulse;
        _count = Math.Min(points.Length, MAX_POINTS);
        points[.._count].CopyTo(_points);
    }

    public CollisionPair Pair { get; }
    public Collider Own => Pair.Own;
    public Collider Other => Pair.Other;

    /// <summary>The other collider's body, or null.</summary>
    public Body? Body => Pair.Body;

    /// <summary>Contact points in world space; at least one.</summary>
    [UnscopedRef]
    public ReadOnlySpan<Vector3> Points => ((ReadOnlySpan<Vector3>)_points)[.._count];

    /// <summary>The average of the contact points.</summary>
    public Vector3 Point
    {
        get
        {
            var sum = Vector3.Zero;
            foreach (var point in Points)
                sum += point;

            return sum / _count;
        }
    }

    /// <summary>Contact normal, pointing from the other collider towards this one.</summary>
    public Vector3 Normal { get; }

    /// <summary>This collider's velocity relative to the other at first contact, before the solver ran.</summary>
    public Vector3 RelativeVelocity { get; }

    /// <summary>Impulse on this collider in this step, in newton seconds. It doesn't move a kinematic body, such as a hand.</summary>
    public Vector3 Impulse { get; }

    [InlineArray(MAX_POINTS)]
    struct PointBuffer
    {
        Vector3 _first;
    }
}
