namespace Engine;

[Flags]
public enum Axes
{
    None = 0,
    X = 1,
    Y = 2,
    Z = 4,
    All = X | Y | Z,
}

/// <summary>
/// Moves its object as if it were a child of other objects, without their scale. Several sources blend by their weights.
/// It is applied after the animators, so it may follow a bone.
/// </summary>
[Order(Order.DEFAULT + 1)]
public sealed class ParentConstraint : Component
{
    readonly List<Source> _sources = [];

    /// <summary>How far the object moves from where it is to where the sources put it, 0 to 1, in each tick.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>The world axes along which the object follows. The others stay free.</summary>
    public Axes PositionAxes { get; set; } = Axes.All;

    /// <summary>The Euler angles that follow. The others stay free.</summary>
    public Axes RotationAxes { get; set; } = Axes.All;

    /// <param name="keepOffset">Keeps the object's present pose relative to the source, instead of moving onto it.</param>
    public void AddSource(Transform source, float weight = 1, bool keepOffset = false)
    {
        _sources.Add(
            keepOffset
                ? new Source(
                    source,
                    weight,
                    source.DirectionToLocal(Transform.Position - source.Position),
                    Quaternion.Conjugate(source.Rotation) * Transform.Rotation
                )
                : new Source(source, weight, Vector3.Zero, Quaternion.Identity)
        );
    }

    /// <summary>Follows at once, for an object whose sources may still move after the animators.</summary>
    public void Apply()
    {
        var (position, rotation, total) = (Vector3.Zero, Quaternion.Identity, 0f);
        foreach (var (source, weight, offset, turn) in _sources)
        {
            if (weight <= 0 || source.IsDestroyed)
                continue;

            total += weight;
            position = Vector3.Lerp(position, source.Position + source.DirectionToWorld(offset), weight / total);
            rotation = Quaternion.Slerp(rotation, source.Rotation * turn, weight / total);
        }

        var blend = Weight * Math.Min(1, total);
        if (blend <= 0)
            return;

        if (PositionAxes != Axes.None)
            Transform.Position = Vector3.Lerp(Transform.Position, Select(PositionAxes, position, Transform.Position), blend);

        if (RotationAxes == Axes.None)
            return;

        if (RotationAxes != Axes.All)
            rotation = Rotations.Euler(Select(RotationAxes, Rotations.ToEuler(rotation), Transform.Euler));

        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, rotation, blend);
    }

    protected internal override void OnAnimate() => Apply();

    static Vector3 Select(Axes axes, Vector3 followed, Vector3 free) =>
        new(
            (axes & Axes.X) != 0 ? followed.X : free.X,
            (axes & Axes.Y) != 0 ? followed.Y : free.Y,
            (axes & Axes.Z) != 0 ? followed.Z : free.Z
        );

    readonly record struct Source(Transform Transform, float Weight, Vector3 Offset, Quaternion Turn);
}
