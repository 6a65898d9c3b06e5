namespace Engine;

/// <summary>
/// Poses a body from a tracked head and hands. Add it to the skeleton's root, which stands on the floor. The root trails the head, so
/// the body tips while the player leans or walks, and straightens when they stop. It takes no steps: legs only follow their targets.
/// </summary>
public sealed class VRBodySolver : IKSolver
{
    (Transform Bone, Pose Pose)[] _defaultPoses = [];

    public required Transform Pelvis { get; init; }

    /// <summary>A descendant of the pelvis, at the eyes.</summary>
    public required Transform Head { get; init; }

    public SpineSettings Spine { get; } = new();
    public LocomotionSettings Locomotion { get; } = new();
    public Limb LeftArm { get; } = new();
    public Limb RightArm { get; } = new();
    public Limb LeftLeg { get; } = new();
    public Limb RightLeg { get; } = new();

    public Transform Root => Transform;

    /// <summary>Whether the default pose has been recorded, which happens on creation.</summary>
    public bool IsInitiated => _defaultPoses.Length > 0;

    /// <summary>Puts the bones from head to pelvis back into their default local poses.</summary>
    public void RestoreDefaultPose()
    {
        foreach (var (bone, pose) in _defaultPoses)
            bone.SetLocalPose(pose.Position, pose.Rotation);
    }

    protected internal override void OnCreate()
    {
        if (Head == Pelvis || !Head.IsSelfOrDescendantOf(Pelvis))
            throw new InvalidOperationException(
                $"{this}: the head {Head.Object.Name} must be a descendant of the pelvis {Pelvis.Object.Name}"
            );

        for (var bone = Head; bone != Pelvis.Parent; bone = bone.Parent!)
            _defaultPoses = [.. _defaultPoses, (bone, new Pose(bone.LocalPosition, bone.LocalRotation))];
    }

    protected override void OnSolve()
    {
        RestoreDefaultPose();
        if (Spine.HeadTarget.Live() is { } headTarget)
        {
            var head = headTarget.Position;
            head.Y = Math.Max(head.Y, Root.Position.Y + Spine.MinHeadHeight);
            MoveRoot(head, headTarget);
            PlacePelvis(head);
            AimSpine(head, headTarget.Rotation);
        }

        LeftArm.Solve(Weight);
        RightArm.Solve(Weight);
        LeftLeg.Solve(Weight);
        RightLeg.Solve(Weight);
    }

    void MoveRoot(Vector3 head, Transform headTarget)
    {
        if (Object.Get<VRBodyRootController>() is { } controller && Spine.PelvisTarget.Live() is { } pelvisTarget)
        {
            controller.Follow(pelvisTarget);
            return;
        }

        var belowHead = head with { Y = Root.Position.Y };
        var t = 1 - MathF.Exp(-Time.UnscaledDelta / Locomotion.DampTime);
        var position = Vectors.Towards(belowHead, Vector3.Lerp(Root.Position, belowHead, t), Locomotion.MaxDistance);
        // The head's right axis gives a heading even when it looks straight down.
        var heading = Quaternion.Slerp(Root.Rotation, Rotations.Look(Vector3.Cross(headTarget.Right, Vector3.UnitY)), t);
        Root.SetPose(Vector3.Lerp(Root.Position, position, Locomotion.Weight), Quaternion.Slerp(Root.Rotation, heading, Locomotion.Weight));
    }

    void PlacePelvis(Vector3 head)
    {
        var (restPosition, restRotation) = (Pelvis.Position, Pelvis.Rotation);
        var target = Spine.PelvisTarget.Live();
        var turn = target is null ? Quaternion.Identity : target.Rotation * Quaternion.Conjugate(Root.Rotation);
        var tilt = Rotations.Towards(Quaternion.Identity, Rotations.FromTo(Vector3.UnitY, head - Root.Position), Spine.MaxTilt);
        var rotation = tilt * Quaternion.Slerp(Quaternion.Identity, turn, Spine.PelvisRotationWeight);

        var position = head - Vector3.Transform(Head.Position - restPosition, rotation);
        if (target is not null)
            position = Vector3.Lerp(position, target.Position, Spine.PelvisPositionWeight);

        Pelvis.SetPose(Vector3.Lerp(restPosition, position, Weight), Quaternion.Slerp(restRotation, rotation * restRotation, Weight));
    }

    /// <summary>
    /// Bends the lowest spine bone towards the head's target, which a pinned pelvis no longer points at, and turns the head.
    /// </summary>
    void AimSpine(Vector3 head, Quaternion headRotation)
    {
        var spine = _defaultPoses[^2].Bone;
        var bend = Rotations.FromTo(Head.Position - spine.Position, head - spine.Position);
        spine.Rotation = Quaternion.Slerp(Quaternion.Identity, bend, Weight) * spine.Rotation;
        Head.Rotation = Quaternion.Slerp(Head.Rotation, headRotation, Weight);
    }

    public sealed class SpineSettings
    {
        public Transform? HeadTarget { get; set; }
        public Transform? PelvisTarget { get; set; }

        /// <summary>0 hangs the pelvis below the head, 1 pins it to its target.</summary>
        public float PelvisPositionWeight { get; set; }

        /// <summary>0 turns the pelvis with the root, 1 with its target. It tips either way.</summary>
        public float PelvisRotationWeight { get; set; }

        /// <summary>Metres above the root below which the head doesn't follow its target.</summary>
        public float MinHeadHeight { get; set; } = 0.8f;

        /// <summary>Degrees by which the pelvis can tip.</summary>
        public float MaxTilt { get; set; } = 25;
    }

    public sealed class LocomotionSettings
    {
        /// <summary>0 leaves the root where it is.</summary>
        public float Weight { get; set; } = 1;

        /// <summary>Seconds in which the root covers two thirds of its way to the head.</summary>
        public float DampTime { get; set; } = 0.6f;

        /// <summary>Metres by which the root can trail the head.</summary>
        public float MaxDistance { get; set; } = 0.6f;
    }

    public sealed class Limb
    {
        /// <summary>Null on a body that lacks this limb. Leave it disabled: the body runs it after the spine.</summary>
        public LimbSolver? Solver { get; set; }

        public Transform? Target { get; set; }
        public Transform? BendGoal { get; set; }
        public float PositionWeight { get; set; }
        public float RotationWeight { get; set; }

        internal void Solve(float bodyWeight)
        {
            if (Solver is not { } solver)
                return;

            (solver.Target, solver.BendGoal) = (Target, BendGoal);
            (solver.Weight, solver.RotationWeight) = (bodyWeight * PositionWeight, bodyWeight * RotationWeight);
            solver.Solve();
        }
    }
}

/// <summary>
/// Beside a <see cref="VRBodySolver"/> whose pelvis is tracked: keeps the root below the pelvis target, in place of locomotion.
/// </summary>
public sealed class VRBodyRootController : Component
{
    /// <summary>The pelvis target's local axis that points to the body's right.</summary>
    public Vector3 PelvisTargetRight { get; init; } = Vector3.UnitX;

    internal void Follow(Transform pelvisTarget) =>
        Transform.SetPose(
            pelvisTarget.Position with
            {
                Y = Transform.Position.Y,
            },
            Rotations.Look(Vector3.Cross(pelvisTarget.DirectionToWorld(PelvisTargetRight), Vector3.UnitY))
        );
}
