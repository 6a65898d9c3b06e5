/// <summary>
/// Checks the solvers that bend a chain of bones towards a target: CCDSolver as a finger with
/// hinges, FABRIKSolver as a tail and LimbSolver as an arm with an elbow. Each test builds a
/// straight chain below one root, moves the shared target with Aim, which also ticks the run so
/// that the solvers work, and then measures the tip or the bones' rotations. Anything that shapes
/// the animated pose, such as an elbow bend, must be set before Aim. Target points are given in the
/// root's space.
/// </summary>
public sealed class SolverTests : IDisposable
{
    /// <summary>
    /// In metres. A chain of n bones has n - 1 links, so a limb reaches 0.06 and a finger 0.09.
    /// </summary>
    const float BONE_LENGTH = 0.03f;

    readonly Run _run = new();
    /// <summary>
    /// Moved and turned on all axes, so that mixing up world and local space can't go unnoticed.
    /// </summary>
    readonly SceneObject _root = new("root") { Transform = { Position = new Vector3(3, 1, -2), Rotation = Rotations.Euler(20, 70, 10) } };
    readonly Transform _target = new SceneObject("target").Transform;

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2.5f, 2.5f)]
    [InlineData(-1, 1)]
    public void A_finger_curls_onto_its_target_also_when_scaled_or_mirrored(float scaleX, float scale)
    {
        // Set before the chain is built, whose bones then inherit the scale. A negative X mirrors
        // the finger.
        _root.Transform.LocalScale = new Vector3(scaleX, scale, scale);
        var finger = Finger();

        Aim(0, -0.05f, 0.055f);

        // The bones grow with the scale, and so does the tolerance.
        Assert.Near(_target.Position, finger.Tip.Position, 0.002f * scale);
    }

    [Theory]
    [InlineData(0, 0.05f, 0.06f)]
    [InlineData(0.05f, -0.03f, 0.05f)]
    [InlineData(0, -0.005f, 0)]
    public void Hinges_never_bend_backwards_sideways_or_too_far(float x, float y, float z)
    {
        var finger = Finger();

        Aim(x, y, z);

        foreach (var bone in finger.Bones)
        {
            // The vector's direction is the axis and its length the angle in degrees. A clean
            // hinge turn therefore has only an X part, here within 0 to 80.
            var turn = Rotations.ToRotationVector(bone.Transform.LocalRotation);
            Assert.InRange(turn.X, -0.01f, 80.01f);
            Assert.Equal(0, MathF.Abs(turn.Y) + MathF.Abs(turn.Z), 0.01f);
        }
    }

    [Fact]
    public void The_weight_blends_from_the_animated_pose_and_switching_off_restores_it()
    {
        var finger = Finger();
        var middle = finger.Bones[1].Transform;
        middle.LocalEuler = new Vector3(10, 0, 0);
        Aim(0, -0.05f, 0.04f);
        // Read after several ticks, and used below as the result at full weight.
        var solved = middle.LocalEuler.X;
        Assert.True(solved > 30);

        finger.Weight = 0.5f;
        Aim(0, -0.05f, 0.04f);
        // Halfway between the animated 10 degrees and the solved angle, even after five ticks.
        // Blending from the previous result instead would creep towards the solved angle.
        Assert.Equal((10 + solved) / 2, middle.LocalEuler.X, 0.1f);

        finger.Enabled = false;
        Assert.Equal(10, middle.LocalEuler.X, 0.01f);

        finger.Weight = 1;
        // Called directly, as the disabled component isn't relied on to run with a tick. It must
        // reach the full solution again from the restored pose.
        finger.Solve();
        Assert.Equal(solved, middle.LocalEuler.X, 0.1f);
    }

    [Theory]
    [InlineData(0.05f, 0.06f, 0.08f)]
    [InlineData(-0.1f, -0.02f, -0.04f)]
    public void A_tail_reaches_its_target_and_spreads_the_bend(float x, float y, float z)
    {
        var tail = _root.Add(new FABRIKSolver { Bones = ChainSolver.BonesOf(Chain(7)), Target = _target });

        Aim(x, y, z);

        Assert.Near(_target.Position, tail.Tip.Position, 0.002f);
        // At least four bones must turn by more than 5 degrees, so a sharp kink in one or two
        // joints isn't accepted.
        Assert.True(tail.Bones.Count(static bone => Rotations.Angle(Quaternion.Identity, bone.Transform.LocalRotation) > 5) >= 4);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bone_without_weight_stays_stiff_and_the_others_make_up_for_it(bool isFabrik)
    {
        var bones = ChainSolver.BonesOf(Chain(5));
        ChainSolver chain = isFabrik
            ? _root.Add(new FABRIKSolver { Bones = bones, MaxIterations = 20 })
            : _root.Add(new CCDSolver { Bones = bones, MaxIterations = 20 });
        (chain.Target, bones[2].Weight) = (_target, 0);

        Aim(0.04f, 0.05f, 0.06f);

        // Exactly 0, without a tolerance: a bone of weight 0 must not be touched at all.
        Assert.Equal(0, Rotations.Angle(Quaternion.Identity, bones[2].Transform.LocalRotation));
        Assert.Near(_target.Position, chain.Tip.Position, 0.003f);
    }

    [Theory]
    [InlineData(0, 0.02f, 0.01f, 0.03f, 0)]
    [InlineData(0, 0, 0, 0.04f, 0)]
    [InlineData(30, 0, 0, -0.04f, 0)]
    [InlineData(30, 0, 0, 0, 0)]
    [InlineData(30, 0.1f, 0, 0, 0.04f)]
    public void A_limb_lands_exactly_or_stretches_towards_what_it_cannot_reach(float elbowBend, float x, float y, float z, float gap)
    {
        var limb = Limb();
        limb.Bones[1].Transform.LocalEuler = new Vector3(0, elbowBend, 0);

        Aim(x, y, z);

        // The gap is 0 for all that is within reach, including a target on the limb's own root,
        // where the two equal links fold back on each other. A target 0.1 away leaves 0.1 - 0.06 =
        // 0.04.
        Assert.Equal(gap, Vector3.Distance(limb.Tip.Position, _target.Position), 0.0002f);
    }

    [Fact]
    public void An_elbow_bends_on_as_it_is_animated_or_towards_its_goal()
    {
        var limb = Limb();
        var elbow = limb.Bones[1].Transform;
        elbow.LocalEuler = new Vector3(0, 10, 0);

        Aim(0, 0, 0.03f);
        // The target is one bone length away, so root, elbow and tip form an equilateral triangle.
        // Its inner angle of 60 degrees is a turn of 180 - 60 = 120 at the elbow, which lies 0.026
        // to the side.
        Assert.Equal(0, Rotations.Angle(Rotations.Euler(0, 120, 0), elbow.LocalRotation), 0.2f);
        Assert.True(_root.Transform.PointToLocal(elbow.Position).X < -0.025f);

        // The goal lies on the other side of the limb, so the elbow must swing over while the tip
        // stays on the target.
        limb.BendGoal = new SceneObject("goal", _root.Transform) { Transform = { LocalPosition = Vector3.UnitX } }.Transform;
        Aim(0, 0, 0.03f);
        Assert.True(_root.Transform.PointToLocal(elbow.Position).X > 0.025f);
        Assert.Near(_target.Position, limb.Tip.Position, 0.0002f);
    }

    [Fact]
    public void A_hand_takes_the_rotation_of_the_target_without_reaching_for_it()
    {
        var limb = Limb();
        var rest = limb.Tip.Position;
        limb.Weight = 0;
        limb.RotationWeight = 0.5f;
        _target.Rotation = _root.Transform.Rotation * Rotations.Euler(0, 0, 80);

        Aim(0.02f, 0, 0);

        // Half the rotation weight gives half of the 80 degrees. The position has a weight of its
        // own, which is 0, so the tip may not move at all.
        Assert.Equal(40, limb.Tip.LocalEuler.Z, 0.1f);
        Assert.Equal(rest, limb.Tip.Position);
    }

    [Fact]
    public void Solving_leaves_no_garbage()
    {
        ChainSolver[] solvers = [Finger(), Limb(), _root.Add(new FABRIKSolver { Bones = ChainSolver.BonesOf(Chain(7)), Target = _target })];
        // Solves everything a few times first, so that one-time allocations aren't counted below.
        Aim(0.01f, -0.03f, 0.03f);

        Assert.All(solvers, static solver => Assert.Equal(0, Garbage.Of(solver.Solve)));
    }

    LimbSolver Limb() => _root.Add(new LimbSolver { Bones = ChainSolver.BonesOf(Chain(3)), Target = _target });

    /// <summary>
    /// Hinges turn about X from 0 to 80 degrees, which curls the finger from +Z towards -Y. Targets
    /// with a positive Y are on its back.
    /// </summary>
    CCDSolver Finger() =>
        _root.Add(
            new CCDSolver
            {
                Bones = [.. Chain(4).Select(bone => new ChainBone(bone, hinge: new HingeLimit(Vector3.UnitX, 0, 80)))],
                Target = _target,
            }
        );

    /// <summary>A straight chain along the root's forward axis.</summary>
    Transform[] Chain(int count)
    {
        var bones = new Transform[count];
        for (var i = 0; i < count; i++)
        {
            bones[i] = new SceneObject($"bone{i}").Transform;
            // The local pose is kept, so each bone takes on its parent's place, rotation and
            // scale; the offset is then set along the parent's Z.
            bones[i].SetParent(i == 0 ? _root.Transform : bones[i - 1], keepWorldPose: false);
            bones[i].LocalPosition = new Vector3(0, 0, i == 0 ? 0 : BONE_LENGTH);
        }

        return bones;
    }

    /// <summary>Puts the target at a point of the root's space, for several ticks: nothing may accumulate.</summary>
    void Aim(float x, float y, float z)
    {
        _target.Position = _root.Transform.PointToWorld(new Vector3(x, y, z));
        _run.Tick(5);
    }
}
