/// <summary>
/// Checks the controllers that steer limbs, fingers and hinged arms towards a target. Limb and
/// Hinges build their rigs from Chain, a straight row of bones under a shared root, and play a
/// moment before handing them over. Limbs and fingers are solved as the run plays, with weights
/// that can blend over time, while the hinged arm moves one step for each call to
/// InverseKinematics. Targets are given in the root's space through Local.
/// </summary>
public sealed class IKControllerTests : IDisposable
{
    const float BONE_LENGTH = 0.3f;

    readonly Run _run = new();
    /// <summary>
    /// The root is moved and turned away from the origin, so code that confuses local with world
    /// coordinates misses its target.
    /// </summary>
    readonly SceneObject _root = new("root") { Transform = { Position = new Vector3(1, 1, 1), Rotation = Rotations.Euler(0, 90, 0) } };

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_limb_follows_an_object_until_it_is_given_a_place_and_lets_go_when_cleared()
    {
        var arm = Limb();
        // The resting position has to be read before a target is set, since the last check
        // compares the hand with it.
        var (hand, rest, cup) = (arm._IK.Tip, arm._IK.Tip.Position, new SceneObject("cup").Transform);
        Assert.False(arm._IK.Enabled);

        arm.SetTarget(cup);
        arm.SetPositionWeight(1);
        arm.SetRotationWeight(1);
        // The cup gets its pose after it became the target, so the hand only matches if the limb
        // keeps reading it.
        cup.SetPose(Local(0.2f, 0.1f, 0.3f), Rotations.Euler(10, 20, 30));
        _run.Play(0.1f);
        Assert.Near(cup.Position, hand.Position);
        Assert.Equal(0, Rotations.Angle(cup.Rotation, hand.Rotation), 0.1f);

        arm.SetTargetPosition(Local(-0.2f, 0, 0.2f));
        // Moving the cup shows that the fixed place has replaced it as the target.
        cup.Position += Vector3.One;
        _run.Play(0.1f);
        Assert.Near(Local(-0.2f, 0, 0.2f), hand.Position);

        arm.SetPositionWeight(0);
        // A weight of zero does not switch the solver off; clearing the target does.
        Assert.True(arm._IK.Enabled);
        arm.ClearTarget();
        Assert.False(arm._IK.Enabled);
        Assert.Near(rest, hand.Position);
    }

    [Fact]
    public void A_limb_outlives_the_object_that_it_followed()
    {
        var (arm, cup) = (Limb(), new SceneObject("cup"));
        arm.SetTarget(cup.Transform);
        // The followed object goes away while it is still the target. The limb has to survive the
        // next frames and then accept a new place.
        cup.Destroy();
        _run.Play(0.1f);

        arm.SetTargetPosition(Local(0.2f, 0, 0.2f));
        arm.SetPositionWeight(1);
        _run.Play(0.1f);

        Assert.Near(Local(0.2f, 0, 0.2f), arm._IK.Tip.Position);
    }

    [Fact]
    public void A_blend_replaces_the_last_one_of_its_weight_only()
    {
        var arm = Limb();
        arm.BlendRotationWeight(1, blendTime: 2);
        arm.BlendPositionWeight(1, blendTime: 2);
        _run.Play(1);

        // With blendTimeIsSpeed the 2 is a rate per second: the position weight, about 0.5 after
        // one second, reaches 0 in a quarter of a second. The rotation blend runs on undisturbed
        // to 1.5 / 2 = 0.75.
        arm.BlendPositionWeight(0, blendTime: 2, blendTimeIsSpeed: true);
        _run.Play(0.5f);

        Assert.Equal(0, arm._IK.Weight);
        Assert.Equal(0.75f, arm._IK.RotationWeight, 0.02f);
    }

    [Fact]
    public void A_limb_that_is_told_to_let_go_does_not_reach_out_again()
    {
        var arm = Limb();
        arm.BlendPositionWeight(1, blendTime: 1);
        arm.BlendRotationWeight(1, blendTime: 1);
        _run.Play(0.5f);

        // Both blends are only halfway. Were they not cancelled, the following second would carry
        // the weights up to 1.
        arm.ClearTarget();
        _run.Play(1);
        Assert.Equal((0, 0, false), (arm._IK.Weight, arm._IK.RotationWeight, arm._IK.Enabled));
    }

    [Fact]
    public void Resetting_ends_the_blend_of_a_bone_and_restores_its_authored_weight()
    {
        var solver = _root.Add(new CCDSolver { Bones = [.. Chain(4).Select(static bone => new ChainBone(bone, weight: 0.8f))] });
        var finger = _root.Add(new CCDIKController { _IK = solver });
        _run.Play(0.1f);

        finger.SetBoneWeight(1, 0.1f);
        finger.BlendBoneWeight(2, 0, blendTime: 2);
        _run.Play(0.5f);
        // A quarter of the two seconds has passed, so 0.8 has dropped by a quarter to 0.6.
        Assert.Equal(0.6f, solver.Bones[2].Weight, 0.02f);

        finger.ResetAllBoneWeights();
        // Playing on after the reset would expose a blend that still pulls bone 2 towards 0.
        _run.Play(0.5f);
        Assert.All(solver.Bones, static bone => Assert.Equal(0.8f, bone.Weight));
    }

    [Fact]
    public void Hinges_work_their_way_to_a_target_and_return_to_their_starting_angles()
    {
        var (arm, target) = (Hinges(), Local(0.3f, -0.2f, 0.3f));
        var end = arm.GetLastJoint().Joint.Transform;
        var rest = end.Position;

        Approach(arm, target);
        // The lower bound matters too: the arm is expected to end just short of the target, not on
        // it.
        Assert.InRange(Vector3.Distance(target, end.Position), 0.08f, 0.1f);

        arm.ReturnToDefaultPose(1, Ease.OutQuad);
        _run.Play(1.1f);
        Assert.Near(rest, end.Position);
    }

    [Fact]
    public void Hinges_stop_at_their_limits()
    {
        var arm = Hinges();
        var limits = arm.Joints[0]._Constraints;
        limits._useConstraints = true;
        limits._MinAngle = -25;
        limits._MaxAngle = 25;

        // The chain points along Z and the target lies along X, so the turntable would need about
        // 90 degrees and must stop at 25.
        Approach(arm, Local(0.5f, 0, 0));

        Assert.Equal(25, arm.Joints[0].Transform.LocalEuler.Y, 0.01f);
    }

    LimbIKController Limb()
    {
        // Three bones span two lengths of 0.3, so targets have to lie within 0.6 of the root to be
        // reachable.
        var limb = _root.Add(new LimbIKController { _IK = _root.Add(new LimbSolver { Bones = ChainSolver.BonesOf(Chain(3)) }) });
        _run.Play(0.1f);
        return limb;
    }

    /// <summary>A turntable and an elbow, which starts bent.</summary>
    SimpleIKArm Hinges()
    {
        var bones = Chain(3);
        bones[1].LocalEuler = new Vector3(-20, 0, 0);
        // The elbow's axis has length 2, so the arm is also tried with an axis that is not a unit
        // vector.
        var arm = _root.Add(
            new SimpleIKArm
            {
                _Joints =
                [
                    .. bones.Select(
                        static (bone, i) => bone.Object.Add(new SimpleIKJoint { _Axis = i == 0 ? Vector3.UnitY : 2 * Vector3.UnitX })
                    ),
                ],
                _LearningRate = 400,
            }
        );
        _run.Play(0.1f);
        return arm;
    }

    /// <summary>Lets the arm approach the target, one small step with each call.</summary>
    static void Approach(SimpleIKArm arm, Vector3 target)
    {
        for (var pass = 0; pass < 300; pass++)
            arm.InverseKinematics(target);
    }

    Transform[] Chain(int count)
    {
        var bones = new Transform[count];
        // Each bone is a child of the one before, so turning one carries along the rest of the
        // chain.
        for (var i = 0; i < count; i++)
            bones[i] = new SceneObject($"bone{i}", i == 0 ? _root.Transform : bones[i - 1])
            {
                Transform = { LocalPosition = new Vector3(0, 0, i == 0 ? 0 : BONE_LENGTH) },
            }.Transform;

        return bones;
    }

    Vector3 Local(float x, float y, float z) => _root.Transform.PointToWorld(new Vector3(x, y, z));
}
