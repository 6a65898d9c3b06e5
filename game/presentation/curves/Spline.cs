/// <summary>
/// A path through control points in the scene; all queries are in world space. After moving a control point, call
/// <see cref="UpdateSpline"/>. A scene builder makes one with <see cref="Through"/>.
/// </summary>
internal sealed class Spline : Component, IContentCheck
{
    public const string POINT_NAME_FORMAT = "Point-{0}";
    public const string IN_HANDLE_NAME_FORMAT = "InHandle-{0}";
    public const string OUT_HANDLE_NAME_FORMAT = "OutHandle-{0}";
    public const string DIGITS_FORMATTER = "D2";

    internal List<ControlPoint> _ControlPoints = [];

    /// <summary>The path as separate curves, used instead of the control points when <see cref="_useNewMethod"/> is off.</summary>
    internal List<Controls> _Controls = [];
    internal bool _useNewMethod = true;

    /// <summary>Equal steps of the parameter cover equal distances within each curve.</summary>
    internal bool _normalize;
    internal int _resolution = 100;

    /// <summary>Spacing and scale of the points that <see cref="AddControlPoint_EDITOR"/> adds.</summary>
    internal float _newPointScale = 1;

    BezierSpline? _spline;
    Transform[] _allPoints = [];

    public List<ControlPoint> ControlPoints => _ControlPoints;

    int CurveCount => _useNewMethod ? Math.Max(0, _ControlPoints.Count - 1) : _Controls.Count;

    bool IsComplete =>
        CurveCount > 0
        && (
            _useNewMethod
                ? _ControlPoints.TrueForAll(static point => point.HasAllReferences)
                : _Controls.TrueForAll(static curve => curve.HasAllReferences)
        );

    // Built on demand, because a user may be created before the spline is.
    BezierSpline Built
    {
        get
        {
            if (_spline is null)
                UpdateSpline();

            return _spline ?? throw new InvalidOperationException($"{this} has no complete curve");
        }
    }

    /// <summary>Adds a smooth, normalized spline to the object, through points in its local space.</summary>
    public static Spline Through(SceneObject owner, params ReadOnlySpan<Vector3> points)
    {
        var spline = new Spline { _normalize = true };
        for (var i = 0; i < points.Length; i++)
        {
            var (toPrevious, toNext) = (points[Math.Max(i - 1, 0)] - points[i], points[Math.Min(i + 1, points.Length - 1)] - points[i]);
            var added = spline.AppendControlPoint(owner.Transform);
            added.Point.SetLocalPose(points[i], Rotations.Look(toNext.Normalized() - toPrevious.Normalized()));
            added.InHandle.LocalPosition *= toPrevious.Length() / 3;
            added.OutHandle.LocalPosition *= toNext.Length() / 3;
        }

        return owner.Add(spline);
    }

    protected override void OnCreate() => UpdateSpline();

    /// <summary>Reads the control points' positions. A spline with a missing point stays as it was.</summary>
    public void UpdateSpline()
    {
        if (!IsComplete)
            return;

        RefreshAllPoints();
        if (
            _spline is null
            || _spline.CurveCount != CurveCount
            || _spline.IsNormalized != _normalize
            || (_normalize && _spline.Resolution != _resolution)
        )
            _spline = _normalize ? new BezierSpline(_allPoints, _resolution) : new BezierSpline(CurveCount);

        _spline.SetPoints(_allPoints);
    }

    public void RefreshAllPoints()
    {
        Array.Resize(ref _allPoints, CurveCount * BezierSpline.POINTS_PER_CURVE);
        for (int i = 0, first = 0; i < CurveCount; i++, first += BezierSpline.POINTS_PER_CURVE)
        {
            (_allPoints[first], _allPoints[first + 1], _allPoints[first + 2], _allPoints[first + 3]) = _useNewMethod
                ? new Controls(
                    _ControlPoints[i].Point,
                    _ControlPoints[i].OutHandle,
                    _ControlPoints[i + 1].InHandle,
                    _ControlPoints[i + 1].Point
                )
                : _Controls[i];
        }
    }

    public Vector3 GetPoint(float t) => Built.GetPoint(t, _normalize);

    public Vector3 GetTangent(float t, bool normalizeLength = false) => Built.GetTangent(t, normalizeLength);

    public void GetClosestPoint(Vector3 sourcePoint, int iterations, out Vector3 closestPoint, out float closestT) =>
        Built.GetClosestPoint(sourcePoint, iterations, out closestPoint, out closestT);

    /// <summary>Adds a point ahead of the last one and returns it. An empty spline gets two points, and returns the first.</summary>
    public Transform AddControlPoint_EDITOR()
    {
        if (_ControlPoints is [.., { Point: var last }])
            return AppendAt(last.Parent, last.Position + last.Forward * _newPointScale, last.Rotation);

        var first = AppendAt(Transform, Transform.Position, Quaternion.Identity);
        AddControlPoint_EDITOR();
        return first;

        Transform AppendAt(Transform? parent, Vector3 position, Quaternion rotation)
        {
            var point = AppendControlPoint(parent).Point;
            point.SetPose(position, rotation);
            point.LocalScale = new Vector3(_newPointScale);
            return point;
        }
    }

    public IEnumerable<string> FindContentProblems() =>
        IsComplete ? [] : ["The spline has no curve, or one that lacks a point or a handle."];

    ControlPoint AppendControlPoint(Transform? parent)
    {
        var point = Create(POINT_NAME_FORMAT, parent, 0);
        _ControlPoints.Add(new ControlPoint(point, Create(IN_HANDLE_NAME_FORMAT, point, -1), Create(OUT_HANDLE_NAME_FORMAT, point, 1)));
        return _ControlPoints[^1];

        Transform Create(string format, Transform? under, float z)
        {
            var created = new SceneObject(string.Format(format, _ControlPoints.Count.ToString(DIGITS_FORMATTER)), under).Transform;
            created.LocalPosition = new Vector3(0, 0, z);
            return created;
        }
    }

    /// <summary>A point on the path, with the handles of the curves that arrive at it and leave it.</summary>
    internal readonly record struct ControlPoint(Transform Point, Transform InHandle, Transform OutHandle)
    {
        public bool HasAllReferences => Point.Live() is not null && InHandle.Live() is not null && OutHandle.Live() is not null;
    }

    /// <summary>The four points of one curve.</summary>
    internal readonly record struct Controls(Transform StartPoint, Transform StartHandle, Transform EndHandle, Transform EndPoint)
    {
        public bool HasAllReferences =>
            StartPoint.Live() is not null && StartHandle.Live() is not null && EndHandle.Live() is not null && EndPoint.Live() is not null;
    }
}
