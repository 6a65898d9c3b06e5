/// <summary>
/// One finger of the hand model. It closes joint by joint until each bone meets the held object, and from that pose its solver
/// presses the tip onto the surface. The solver alone would reach the same point with a claw, or through the object.
/// </summary>
internal sealed class IKFinger
{
    // Metres, at the hand's own scale.
    public const float RADIUS = 0.014f;
    const float TIP_OFFSET = 0.013f; // from the last joint to the centre of the fingertip
    const float MAX_PRESS = 0.02f; // a tip further from the surface than this stays where it has closed

    const int JOINTS = 3;
    const int CLOSING_STEPS = 14;

    readonly Transform _hand,
        _target;
    readonly Transform[] _bones;
    readonly Quaternion[] _open,
        _closed;
    readonly Vector3 _maxAngles,
        _axis;

    /// <param name="hand">The hand model, in its rest pose.</param>
    /// <param name="name">The finger's bones are called name_1 to name_3.</param>
    /// <param name="maxAngles">Degrees that the three joints bend in a fist.</param>
    public IKFinger(Transform hand, string name, Vector3 maxAngles)
    {
        var (first, second, last) = (Bone(1), Bone(2), Bone(3));
        var tip = new SceneObject($"{name}_tip", last).Transform;
        tip.LocalPosition = last.LocalPosition.Normalized() * TIP_OFFSET;
        _hand = hand;
        _bones = [first, second, last, tip];
        _maxAngles = maxAngles;
        _open = [first.LocalRotation, second.LocalRotation, last.LocalRotation];
        _closed = [.. _open];

        // Every joint bends about its own X axis, in the sense that takes the tip to the palm's side.
        _axis = Vector3.Dot(Vector3.Cross(first.Right, tip.Position - first.Position), hand.Up) < 0 ? Vector3.UnitX : -Vector3.UnitX;
        _target = new SceneObject($"{name}_FingerTarget", hand).Transform;
        Solver = first.Object.Add(
            new CCDSolver
            {
                Bones = [Hinge(0, 0.2f), Hinge(1, 0.6f), Hinge(2, 0.6f), new ChainBone(tip)],
                Target = _target,
                MaxIterations = 3,
                Tolerance = 0.001f,
            }
        );

        Transform Bone(int number) => hand.Object.Part($"{name}_{number}").Transform;

        ChainBone Hinge(int joint, float weight) => new(_bones[joint], weight, new HingeLimit(_axis, 0, maxAngles[joint]));
    }

    public CCDSolver Solver { get; }

    /// <summary>The centre of the fingertip.</summary>
    public Transform Tip => _bones[JOINTS];

    /// <summary>How far the finger has closed: 0 is straight, and 1 a fist. A bent tip alone doesn't count.</summary>
    public float Closure { get; private set; }

    /// <summary>Finds the finger's pose and target on a hand pose, for the hand as it stands now.</summary>
    /// <param name="pose">The surface.</param>
    /// <param name="maxClosure">Where the finger stops if it has met nothing.</param>
    public void CloseAround(VXHandPose pose, float maxClosure = 1)
    {
        var radius = RADIUS * _hand.Scale.X;
        ReadOnlySpan<Quaternion> animated = [_bones[0].LocalRotation, _bones[1].LocalRotation, _bones[2].LocalRotation];
        for (var joint = 0; joint < JOINTS; joint++)
            _bones[joint].LocalRotation = _open[joint];

        // A bone that touches stops its own joint and those before it.
        var firstFree = 0;
        for (var step = 1; step <= CLOSING_STEPS * maxClosure && firstFree < JOINTS; step++)
        {
            Bend(firstFree, step);
            for (var bone = JOINTS - 1; bone >= firstFree; bone--)
            {
                if (!Touches(bone, pose, radius))
                    continue;

                Bend(firstFree, step - 0.5f);
                firstFree = bone + 1;
            }
        }

        var (tip, closest) = (Tip.Position, pose.ClosestPointOnCollider(Tip.Position));
        var isNear = tip != closest && Vector3.Distance(tip, closest) < radius + MAX_PRESS * _hand.Scale.X;
        _target.Position = isNear ? closest + (tip - closest).Normalized() * radius : tip;
        Closure = (ClosureOf(0) + ClosureOf(1)) / 2;
        for (var joint = 0; joint < JOINTS; joint++)
        {
            _closed[joint] = _bones[joint].LocalRotation;
            _bones[joint].LocalRotation = animated[joint];
        }
    }

    /// <summary>Blends the animated finger towards its closed pose. Call between animation and solver.</summary>
    public void Curl(float weight)
    {
        for (var joint = 0; joint < JOINTS; joint++)
            _bones[joint].LocalRotation = Quaternion.Slerp(_bones[joint].LocalRotation, _closed[joint], weight);
    }

    void Bend(int firstJoint, float step)
    {
        for (var joint = firstJoint; joint < JOINTS; joint++)
            _bones[joint].LocalRotation = _open[joint] * Rotations.AxisAngle(_axis, _maxAngles[joint] * step / CLOSING_STEPS);
    }

    float ClosureOf(int joint) => Rotations.Angle(_open[joint], _bones[joint].LocalRotation) / _maxAngles[joint];

    bool Touches(int bone, VXHandPose pose, float radius)
    {
        var (start, end) = (_bones[bone].Position, _bones[bone + 1].Position);
        return IsWithin(end) || IsWithin(Vector3.Lerp(start, end, 0.6f));

        bool IsWithin(Vector3 point) => Vector3.Distance(pose.ClosestPointOnCollider(point), point) < radius;
    }
}
