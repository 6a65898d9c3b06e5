using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Two solid colliders pressed together, as one of them sees it. It may be kept and handed on.</summary>
public readonly struct Contact
{
    /// <summary>More points than this say nothing new about a touch.</summary>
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

    /// <summary>In the world; at least one.</summary>
    [UnscopedRef]
    public ReadOnlySpan<Vector3> Points => ((ReadOnlySpan<Vector3>)_points)[.._count];

    /// <summary>The middle of the points.</summary>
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

    /// <summary>Out of the other side's surface, towards the own.</summary>
    public Vector3 Normal { get; }

    /// <summary>How the own side moved against the other when they met, before either gave way.</summary>
    public Vector3 RelativeVelocity { get; }

    /// <summary>What the own side was pushed with in this step, in newton seconds. Nothing moves a side that has no weight, such as a hand.</summary>
    public Vector3 Impulse { get; }

    [InlineArray(MAX_POINTS)]
    struct PointBuffer
    {
        Vector3 _first;
    }
}
