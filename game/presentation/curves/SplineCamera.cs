/// <summary>
/// Flies a camera along a spline. Waypoints divide the path into sections, each with its own rule for where the camera looks.
/// </summary>
internal sealed class SplineCamera : VXObjectBase
{
    internal required Camera _Camera;
    internal required Spline _Spline;

    /// <summary>In ascending order of <see cref="Waypoint.splineAlpha"/>. Without any, the camera keeps its rotation.</summary>
    internal Waypoint[] _Waypoints = [];

    /// <summary>Seconds; or, with <see cref="_durationIsSpeed"/>, the fraction of the path per second.</summary>
    internal float _duration = 1;
    internal bool _durationIsSpeed;
    internal float _delay;
    internal Ease _movementEase;
    internal bool _overrideEase;
    internal Curve? _easeCurve;

    public enum LookType
    {
        None,
        LookAhead,
        FollowTarget,
    }

    public Spline Spline => _Spline;

    /// <summary>Run with the spline parameter after every move of the camera.</summary>
    public VXCallback<float> OnMovementUpdated { get; } = new();

    /// <summary>Starts a run and enables the camera, which stays enabled. A run that is under way goes on: stop it first.</summary>
    public void PlayMovement(bool forward)
    {
        var start = forward ? 0f : 1f;
        _Spline.UpdateSpline();
        UpdateMovement(start);
        _Camera.Enabled = true;

        var tween = Tween.Value(start, 1 - start, _duration, UpdateMovement).Delay(_delay).SpeedBased(_durationIsSpeed).Target(this);
        if (_overrideEase && _easeCurve is not null)
            tween.Ease(_easeCurve);
        else
            tween.Ease(_movementEase);
    }

    public void StopMovement() => Tween.Kill(this);

    public void UpdateMovement(float splineAlpha)
    {
        var position = _Spline.GetPoint(splineAlpha);
        var rotation =
            _Waypoints.Length == 0
                ? Transform.Rotation
                : GetCameraOrientation(_Waypoints[GetCurrentWaypointIndex(splineAlpha)], position, _Spline.GetTangent(splineAlpha));
        Transform.SetPose(position, rotation);
        OnMovementUpdated.Run(splineAlpha);
    }

    /// <summary>The section that the parameter lies in; before the first section, the first.</summary>
    public int GetCurrentWaypointIndex(float splineAlpha)
    {
        var passed = 0;
        while (passed < _Waypoints.Length && _Waypoints[passed].splineAlpha <= splineAlpha)
            passed++;

        return Math.Max(0, passed - 1);
    }

    /// <summary>The camera's rotation after turning for one tick by the waypoint's rule.</summary>
    public Quaternion GetCameraOrientation(Waypoint waypoint, Vector3 splinePos, Vector3 splineTangent)
    {
        var direction = waypoint.lookType switch
        {
            LookType.LookAhead => splineTangent,
            LookType.FollowTarget when waypoint.lookTarget.Live() is { } target => target.Position - splinePos,
            _ => Vector3.Zero,
        };
        return direction == Vector3.Zero
            ? Transform.Rotation
            : Quaternion.Slerp(Transform.Rotation, Rotations.Look(direction), Math.Clamp(Time.Delta * waypoint.lookLerpSpeed, 0, 1));
    }

    internal sealed class Waypoint
    {
        /// <summary>The spline parameter at which the section starts.</summary>
        internal float splineAlpha;
        internal LookType lookType;

        /// <summary>The fraction of the remaining angle that the camera turns per second.</summary>
        internal float lookLerpSpeed = 1;
        internal Transform? lookTarget;
    }
}
