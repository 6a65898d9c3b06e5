namespace Engine;

/// <summary>How the tracked devices sit on the player. Axes are local to their tracker; offsets are in metres along those axes.</summary>
public sealed class VRBodyCalibrationSettings
{
    public Vector3 HeadTrackerForward { get; init; } = Vector3.UnitZ;
    public Vector3 HeadTrackerUp { get; init; } = Vector3.UnitY;
    public Vector3 HeadOffset { get; init; }
    public float ScaleMultiplier { get; init; } = 1;
    public Vector3 HandTrackerForward { get; init; } = Vector3.UnitZ;
    public Vector3 HandTrackerUp { get; init; } = Vector3.UnitY;
    public Vector3 HandOffset { get; init; }

    /// <summary>Applies only with a body tracker.</summary>
    public float PelvisPositionWeight { get; init; } = 1;

    /// <inheritdoc cref="PelvisPositionWeight"/>
    public float PelvisRotationWeight { get; init; } = 1;
}

/// <summary>
/// The result of fitting a <see cref="VRBodySolver"/> to a player. Each pose is a target's local one, or null if there is no such target.
/// </summary>
public readonly record struct VRBodyCalibration
{
    public float Scale { get; init; }
    public Pose? Head { get; init; }
    public Pose? Pelvis { get; init; }
    public Pose? LeftHand { get; init; }
    public Pose? RightHand { get; init; }
    public Pose? LeftFoot { get; init; }
    public Pose? RightFoot { get; init; }
    public Pose? LeftLegGoal { get; init; }
    public Pose? RightLegGoal { get; init; }
    public Vector3 PelvisTargetRight { get; init; }
    public float PelvisPositionWeight { get; init; }
    public float PelvisRotationWeight { get; init; }
}
