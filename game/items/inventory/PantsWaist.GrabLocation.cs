internal sealed partial class PantsWaist
{
    /// <summary>The spline's middle control point, and how far it is pulled from its home.</summary>
    internal sealed class GrabLocation
    {
        const float REST_DISTANCE = 0.0005f; // metres
        const float REST_SPEED = 0.005f; // metres per second

        internal required Transform _ControlPoint;

        /// <summary>Children of the control point.</summary>
        internal required Transform _InHandle,
            _OutHandle;

        /// <summary>Returns the control point to its home.</summary>
        internal required HarmonicMotion.SpringSettings _springSettings;

        /// <summary>Metres that count as a full pull.</summary>
        internal float _maxDistFromHome = 2;

        /// <summary>The factor on the handles' length at full pull.</summary>
        internal float _maxHandlePosMultiplier = 2;

        readonly HarmonicMotion.SpringSettings _hoverSpringSettings = new(dampingRatio: 1, frequency: 30);
        Vector3 _velocity,
            _restingHandleLocalPos;

        public Transform ControlPoint => _ControlPoint;
        public Transform InHandle => _InHandle;
        public Transform OutHandle => _OutHandle;

        /// <summary>Stays at the control point's rest pose.</summary>
        public Transform ControlPointHomeReference { get; private set; } = null!;

        /// <summary>The forward pull, 0 to 1.</summary>
        public float NormalizedDistFromHomePoint { get; private set; }

        /// <summary>The pull up or down, 0 to 1.</summary>
        public float NormalizedYDistFromHomePoint { get; private set; }

        public bool IsAtHome =>
            Vector3.Distance(_ControlPoint.LocalPosition, Home.Position) < REST_DISTANCE && _velocity.Length() < REST_SPEED;

        // The springs work in local space, where a teleport or a turn doesn't disturb them.
        Pose Home => new(ControlPointHomeReference.LocalPosition, ControlPointHomeReference.LocalRotation);

        public void Init()
        {
            _restingHandleLocalPos = _OutHandle.LocalPosition;
            ControlPointHomeReference = new SceneObject("ControlPointHomeReference", _ControlPoint.Parent).Transform;
            ControlPointHomeReference.SetLocalPose(_ControlPoint.LocalPosition, _ControlPoint.LocalRotation);
        }

        public void SetGrabbed(bool grabbed)
        {
            if (grabbed)
                _velocity = Vector3.Zero;
        }

        /// <param name="position">In world space.</param>
        public void SetPosition(Vector3 position) => SetLocalPosition(_ControlPoint.Parent!.PointToLocal(position));

        /// <param name="distance">Metres ahead of the home point.</param>
        public void HoverAwayFromBody(float distance) => SetPositionSpringy(Home.Position + distance * Home.Forward, _hoverSpringSettings);

        public void ReturnToHomePoint() => SetPositionSpringy(Home.Position, _springSettings);

        void SetPositionSpringy(Vector3 localTarget, HarmonicMotion.SpringSettings spring)
        {
            var position = _ControlPoint.LocalPosition;
            HarmonicMotion.Calculate(ref position, ref _velocity, localTarget, spring.MotionParams);
            SetLocalPosition(position);
        }

        void SetLocalPosition(Vector3 position)
        {
            _ControlPoint.LocalPosition = position;
            var pull = Home.ToLocal(position);
            NormalizedDistFromHomePoint = Scalars.InverseLerp(0, _maxDistFromHome, pull.Z);
            NormalizedYDistFromHomePoint = Scalars.InverseLerp(0, _maxDistFromHome, MathF.Abs(pull.Y));
            _OutHandle.LocalPosition = _restingHandleLocalPos * float.Lerp(1, _maxHandlePosMultiplier, NormalizedDistFromHomePoint);
            _InHandle.LocalPosition = -_OutHandle.LocalPosition;
        }
    }
}
