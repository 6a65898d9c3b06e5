/// <summary>
/// Bends a four-bone finger towards a target with CCDSolver and checks its reach, its hinge limits
/// and its blending with the animated pose. A test builds the finger under a shifted and tilted
/// root, so a mix-up of local and world space shows up. Aim then places the target in the root's
/// space and runs five ticks before anything is read.
/// </summary>
public sealed class SolverTests : IDisposable
{
    const float BONE_LENGTH = 0.03f;

    readonly Run _run = new();
    readonly SceneObject _root = new("root") { Transform = { Position = new Vector3(3, 1, -2), Rotation = Rotations.Euler(20, 70, 10) } };
    readonly Transform _target = new SceneObject("target").Transform;

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2.5f, 2.5f)]
    [InlineData(-1, 1)]
    public void A_finger_curls_onto_its_target_also_when_scaled_or_mirrored(float scaleX, float scale)
    {
        _root.Transform.LocalScale = new Vector3(scaleX, scale, scale);
        var finger = Finger();

        // About 7.4 cm from the root, within the 9 cm that the three 3 cm links can span, so the
        // tip can get there.
        Aim(0, -0.05f, 0.055f);

        Assert.Equal(0, Vector3.Distance(finger.Tip.Position, _target.Position), 0.002f * scale);
    }

    /// <summary>
    /// The rows lie above the finger, off to its side and almost at its root; in turn they tempt
    /// the hinges to bend backwards, sideways and beyond 80 degrees.
    /// </summary>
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
        var solved = middle.LocalEuler.X;
        Assert.True(solved > 30);

        finger.Weight = 0.5f;
        Aim(0, -0.05f, 0.04f);
        // Half the weight lies midway between the animated 10 degrees and the full solution: 50
        // solved would give 30. The 10 must survive earlier ticks for that.
        Assert.Equal((10 + solved) / 2, middle.LocalEuler.X, 0.1f);

        finger.Enabled = false;
        Assert.Equal(10, middle.LocalEuler.X, 0.01f);

        finger.Weight = 1;
        // Solve gives the full result at once, even while the component is switched off and
        // without a tick.
        finger.Solve();
        Assert.Equal(solved, middle.LocalEuler.X, 0.1f);
    }

    CCDSolver Finger() => _root.Add(new CCDSolver
    {
        Bones = [.. Chain(4).Select(bone => new ChainBone(bone, hinge: new HingeLimit(Vector3.UnitX, 0, 80)))],
        Target = _target,
    });

    /// <summary>A straight chain along the root's forward axis.</summary>
    Transform[] Chain(int count)
    {
        var bones = new Transform[count];
        for (var i = 0; i < count; i++)
        {
            bones[i] = new SceneObject($"bone{i}").Transform;
            // Keeping the local pose lets the bones take on the root's rotation and scale,
            // mirrored ones included.
            bones[i].SetParent(i == 0 ? _root.Transform : bones[i - 1], keepWorldPose: false);
            bones[i].LocalPosition = new Vector3(0, 0, i == 0 ? 0 : BONE_LENGTH);
        }

        return bones;
    }

    /// <summary>Puts the target at a point of the root's space, for several ticks: nothing may accumulate.</summary>
    void Aim(float x, float y, float z)
    {
        _target.Position = _root.Transform.PointToWorld(new Vector3(x, y, z));
        for (var i = 0; i < 5; i++)
            _run.Tick();
    }
}
