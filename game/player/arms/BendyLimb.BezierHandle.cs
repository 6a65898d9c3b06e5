internal sealed partial class BendyLimb
{
    /// <summary>
    /// A handle of the arm's curve. It springs to a point on one of its control point's axes, at a distance that depends on how slack the
    /// arm is.
    /// </summary>
    internal sealed class BezierHandle
    {
        const float MIN_DISTANCE = 0.1f; // metres

        internal required Transform _Handle;
        internal required MovementData.MovementAxis _directionFromControlPoint;

        /// <summary>The distance from the control point on a taut and on a wholly slack arm, as shares of the arm's length.</summary>
        internal float _minHandleDistAsPercentOfLimb,
            _maxHandleDistAsPercentOfLimb;

        internal required HarmonicMotion.SpringSettings _springSettings;

        Vector3 _cachedRelativePosition,
            _velocity;
        float _minHandleDist,
            _maxHandleDist;

        public Transform Handle => _Handle;

        public Transform TargetControlPoint { get; private set; } = null!;

        /// <summary>Added to the point on the axis, in world space.</summary>
        public Vector3 Offset { get; set; }

        public void Init(Transform controlPoint, float armLength)
        {
            TargetControlPoint = controlPoint;
            _minHandleDist = Math.Max(MIN_DISTANCE, _minHandleDistAsPercentOfLimb * armLength);
            _maxHandleDist = _maxHandleDistAsPercentOfLimb * armLength;
            _springSettings.Calculate();
            _Handle.SetParent(null);
        }

        public void Update(Transform target, bool useSpring) => SetPosition(target.Position, useSpring);

        /// <param name="distanceLerpVal">0 on a taut arm, 1 with the hand at the shoulder.</param>
        public void Update(float distanceLerpVal, bool useSpring)
        {
            var direction = MovementData.GetWorldAxis(TargetControlPoint, _directionFromControlPoint);
            SetPosition(
                TargetControlPoint.Position + Offset + direction * float.Lerp(_minHandleDist, _maxHandleDist, distanceLerpVal),
                useSpring
            );
        }

        public void SetPosition(Vector3 targetPos, bool useSpring)
        {
            var position = useSpring ? _Handle.Position : targetPos;
            if (useSpring)
                HarmonicMotion.Calculate(ref position, ref _velocity, targetPos, _springSettings.MotionParams);

            _Handle.SetPose(position, TargetControlPoint.Rotation);
        }

        /// <summary>Remembers the handle's position along the control point's axes, since a teleport can also turn the player.</summary>
        public void CacheRelativePosition() =>
            _cachedRelativePosition = TargetControlPoint.DirectionToLocal(_Handle.Position - TargetControlPoint.Position);

        public void ApplyCachedPosition() =>
            _Handle.Position = TargetControlPoint.Position + TargetControlPoint.DirectionToWorld(_cachedRelativePosition);
    }
}
