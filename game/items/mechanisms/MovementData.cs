/// <summary>A mechanism's degree of freedom: the local axis it moves along or about, and optional limits.</summary>
internal sealed class MovementData : DataAsset
{
    internal MovementAxis _axis;
    internal bool _hasLimits;
    internal LimitsData _Limits;

    public enum MovementAxis
    {
        X = 0,
        NegX = 1,
        Y = 2,
        NegY = 3,
        Z = 4,
        NegZ = 5,
    }

    public MovementAxis Axis => _axis;

    public bool HasLimits => _hasLimits;

    public LimitsData Limits => _Limits;

    /// <summary>A movement from 0 to an upper limit, as movers and connected objects need it.</summary>
    public static MovementData Along(MovementAxis axis, float max) =>
        new()
        {
            _axis = axis,
            _hasLimits = true,
            _Limits = new(0, max),
        };

    /// <summary>Maps an amount to 0 to 1 between the limits. Without limits, returns the amount unchanged.</summary>
    public float GetNormalizedMovement(float value) =>
        _hasLimits ? Math.Clamp(Scalars.InverseLerp(_Limits._min, _Limits._max, value), 0, 1) : value;

    /// <summary>Clamps an amount to the limits, if there are any.</summary>
    public float Clamp(float value) =>
        _hasLimits ? Math.Clamp(value, Math.Min(_Limits._min, _Limits._max), Math.Max(_Limits._min, _Limits._max)) : value;

    public float GetAbsoluteMovement(float normalized) => float.Lerp(_Limits._min, _Limits._max, Math.Clamp(normalized, 0, 1));

    public Vector3 GetWorldAxis(Transform transform) => GetWorldAxis(transform, _axis);

    public static Vector3 GetWorldAxis(Transform transform, MovementAxis axis) => transform.DirectionToWorld(GetLocalAxis(axis));

    public Vector3 GetPositiveWorldAxis(Transform transform) => Vector3.Abs(GetWorldAxis(transform));

    public Vector3 GetLocalAxis() => GetLocalAxis(_axis);

    public Vector3 GetPositiveLocalAxis() => Vector3.Abs(GetLocalAxis());

    /// <summary>A world direction perpendicular to the axis, fixed relative to the transform.</summary>
    public Vector3 GetOrthogonal(Transform transform) =>
        _axis switch
        {
            MovementAxis.X or MovementAxis.NegX => transform.Forward,
            MovementAxis.Y or MovementAxis.NegY => transform.Right,
            _ => transform.Up,
        };

    static Vector3 GetLocalAxis(MovementAxis axis) =>
        axis switch
        {
            MovementAxis.X => Vector3.UnitX,
            MovementAxis.NegX => -Vector3.UnitX,
            MovementAxis.Y => Vector3.UnitY,
            MovementAxis.NegY => -Vector3.UnitY,
            MovementAxis.Z => Vector3.UnitZ,
            _ => -Vector3.UnitZ,
        };

    /// <summary>Limits in degrees, or for sliders in the parent's units.</summary>
    public record struct LimitsData(float _min, float _max)
    {
        public readonly float Min => _min;
        public readonly float Max => _max;
        public readonly float Distance => MathF.Abs(_max - _min);
    }
}
