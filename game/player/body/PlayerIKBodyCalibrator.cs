/// <summary>Fits the body solver to the player's height and position whenever the left trigger is pressed.</summary>
[Order(Order.BODIES)]
internal sealed class PlayerIKBodyCalibrator : Component
{
    /// <summary>Metres. A head on the floor would scale the body to nothing, from which no later calibration recovers.</summary>
    const float MIN_HEAD_HEIGHT = 0.1f;

    /// <summary>The solver's targets serve as trackers, so any offset is added again by each calibration.</summary>
    internal VRBodyCalibrationSettings _Settings = new();

    /// <summary>
    /// Set by Init, which PlayerIKBody calls as it is created. OnLate needs it.
    /// </summary>
    PlayerIKBody _PlayerIKBody = null!;
    VRBodyCalibration _calibrationData;

    public float CalibratedScale => _calibrationData.Scale;

    public void Init(PlayerIKBody body)
    {
        _PlayerIKBody = body;
        // OutfitFit divides by this scale, so it must be 1 rather than 0 before the first
        // calibration.
        _calibrationData = _calibrationData with { Scale = 1 };
    }

    /// <summary>Moves and scales the solver's root to the head tracker, and hangs its targets on the trackers.</summary>
    /// <returns>Null if the solver isn't ready or there is no head tracker.</returns>
    public VRBodyCalibration? Calibrate(
        VRBodySolver solver,
        VRBodyCalibrationSettings settings,
        Transform? headTracker,
        Transform? bodyTracker,
        Transform? leftHandTracker,
        Transform? rightHandTracker
    )
    {
        if (!solver.IsInitiated || headTracker is null)
        {
            Log.Error(solver.IsInitiated ? "Calibration needs the head tracker." : "Calibration needs an initiated body solver.", this);
            return null;
        }

        // The order matters. The default pose comes first, since the scale is measured from the
        // solver's head bone, which a bowed pose would lower. The head comes before the pelvis,
        // whose target is placed at the pelvis bone after the root has been moved and scaled.
        solver.RestoreDefaultPose();
        CalibrateHead(solver, settings, headTracker);
        CalibrateArm(solver.LeftArm, settings, leftHandTracker, "Left Hand Target");
        CalibrateArm(solver.RightArm, settings, rightHandTracker, "Right Hand Target");
        var rootController = CalibratePelvis(solver, settings, bodyTracker);
        solver.Spine.MinHeadHeight = 0;
        solver.Locomotion.Weight = 1;
        return new VRBodyCalibration
        {
            Scale = solver.Root.LocalScale.Y,
            Head = LocalPoseOf(solver.Spine.HeadTarget),
            Pelvis = LocalPoseOf(solver.Spine.PelvisTarget),
            LeftHand = LocalPoseOf(solver.LeftArm.Target),
            RightHand = LocalPoseOf(solver.RightArm.Target),
            LeftFoot = LocalPoseOf(solver.LeftLeg.Target),
            RightFoot = LocalPoseOf(solver.RightLeg.Target),
            LeftLegGoal = LocalPoseOf(solver.LeftLeg.BendGoal),
            RightLegGoal = LocalPoseOf(solver.RightLeg.BendGoal),
            PelvisTargetRight = rootController?.PelvisTargetRight ?? Vector3.Zero,
            PelvisPositionWeight = solver.Spine.PelvisPositionWeight,
            PelvisRotationWeight = solver.Spine.PelvisRotationWeight,
        };
    }

    protected override void OnLate()
    {
        if (!VXInput.GetButtonDown(VXInput.Button.PrimaryTrigger, VXInput.Controller.LHandController))
            return;

        var solver = _PlayerIKBody.BodySolver;
        // The solver's own targets are passed as the trackers. If calibration returns null, the
        // last result stays, and with it the scale that OutfitFit reads.
        _calibrationData = Calibrate(
            solver,
            _Settings,
            solver.Spine.HeadTarget,
            bodyTracker: null,
            solver.LeftArm.Target,
            solver.RightArm.Target
        ) ?? _calibrationData;
    }

    static void CalibrateHead(VRBodySolver solver, VRBodyCalibrationSettings settings, Transform tracker)
    {
        var root = solver.Root;
        var head = OffsetFrom(tracker, settings.HeadTrackerForward, settings.HeadTrackerUp, settings.HeadOffset);
        var floor = root.Position.Y;
        // The root keeps its height, which stands for the floor in the measurements below, and
        // turns only about the vertical.
        root.SetPose(head with { Y = floor }, Rotations.Look(BodyFacing.Flat(tracker.DirectionToWorld(settings.HeadTrackerForward))));
        solver.Spine.HeadTarget = PlaceTarget(solver.Spine.HeadTarget, "Head Target", tracker, head);
        // The factor is relative to the present size, so repeated calibrations don't add up. With
        // a multiplier of 1, a skeleton whose head is at 1.6 m is halved for a head at 0.8 m; the
        // next calibration at 1.6 m measures 0.8 m and doubles it back to full size.
        root.LocalScale *= Math.Max(MIN_HEAD_HEIGHT, head.Y - floor) / (solver.Head.Position.Y - floor) * settings.ScaleMultiplier;
    }

    static void CalibrateArm(VRBodySolver.Limb arm, VRBodyCalibrationSettings settings, Transform? tracker, string targetName)
    {
        // An arm without a tracker gets no weight, so the solver doesn't pull it to its target,
        // which stays as it was.
        arm.PositionWeight = arm.RotationWeight = tracker is null ? 0 : 1;
        if (tracker is not null)
            arm.Target = PlaceTarget(
                arm.Target,
                targetName,
                tracker,
                OffsetFrom(tracker, settings.HandTrackerForward, settings.HandTrackerUp, settings.HandOffset)
            );
    }

    /// <returns>The root controller that the solver had or was given.</returns>
    static VRBodyRootController? CalibratePelvis(VRBodySolver solver, VRBodyCalibrationSettings settings, Transform? tracker)
    {
        var rootController = solver.Object.Get<VRBodyRootController>();
        // Without a tracker the pelvis target and its weights are left alone. That is the case in
        // OnLate, where the target stays on the player's hips and PlayerIKBody governs the
        // rotation weight.
        if (tracker is null)
        {
            rootController?.Destroy();
            return rootController;
        }

        var spine = solver.Spine;
        spine.PelvisTarget = PlaceTarget(spine.PelvisTarget, "Pelvis Target", tracker, solver.Pelvis.Position);
        (spine.PelvisPositionWeight, spine.PelvisRotationWeight) = (settings.PelvisPositionWeight, settings.PelvisRotationWeight);
        // The root's right is stored in the target's own space, so it turns along with the
        // tracker.
        return rootController
            ?? solver.Object.Add(new VRBodyRootController { PelvisTargetRight = spine.PelvisTarget.DirectionToLocal(solver.Root.Right) });
    }

    /// <summary>
    /// The offset is given in the axes that the settings name: its Z runs along the tracker's
    /// forward, its Y towards the tracker's up. The inner rotation maps it to the tracker, the
    /// outer one to the world. A zero offset yields the tracker's position.
    /// </summary>
    static Vector3 OffsetFrom(Transform tracker, Vector3 forward, Vector3 up, Vector3 offset) =>
        tracker.Position + Vector3.Transform(offset, tracker.Rotation * Rotations.Look(forward, up));

    /// <summary>
    /// Creates the target below the tracker if there is none, otherwise moves the existing one
    /// there, so that it follows the tracker from then on.
    /// </summary>
    static Transform PlaceTarget(Transform? target, string name, Transform tracker, Vector3 position)
    {
        target ??= new SceneObject(name, tracker).Transform;
        target.Position = position;
        // In OnLate target and tracker are the same object, which can't be its own parent.
        if (target != tracker)
            target.SetParent(tracker);

        return target;
    }

    /// <summary>
    /// Null marks a limb or bend goal that has no target. The pose is relative to the parent, which
    /// for a target hung on a tracker is that tracker.
    /// </summary>
    static Pose? LocalPoseOf(Transform? target) => target is null ? null : new Pose(target.LocalPosition, target.LocalRotation);
}
