/// <summary>
/// Fixes the conventions of the engine's maths: axes and the sense of angles, results for
/// degenerate input, how transforms convert between parent and world, and repeatable random numbers
/// and text hashes. Other code and saved data build on these, so a changed expectation here means a
/// changed convention. The run is there for the tests that create scene objects.
/// </summary>
public sealed class SpaceMathsTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_space_is_left_handed_and_a_positive_pitch_looks_down()
    {
        Assert.Near(Vector3.UnitY, Vector3.Cross(Vector3.UnitZ, Vector3.UnitX));
        // Angles are degrees given as pitch, yaw and roll. A yaw of 90 turns forward to the right,
        // a pitch of 90 turns it down, and a roll of 90 lifts the right side up.
        Assert.Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, 90, 0)));
        Assert.Near(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Rotations.Euler(90, 0, 0)));
        Assert.Near(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, Rotations.Euler(0, 0, 90)));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(10, 20, 30)]
    [InlineData(300, 190, 45)]
    [InlineData(90, 40, 0)]
    [InlineData(270, 200, 0)]
    public void Angles_read_back_as_written(float x, float y, float z)
    {
        // Angles come back between 0 and 360, so 300 is not read as -60. At a pitch of 90 or 270,
        // yaw and roll turn about the same axis, and the whole turn must be read as yaw with a
        // roll of 0.
        var read = Rotations.ToEuler(Rotations.Euler(x, y, z));
        Assert.Near(new Vector3(x, y, z), read, 0.05f);
    }

    [Fact]
    public void Rotations_survive_zero_vectors()
    {
        // The checks below pick entries by index, so keep the order. A division by a zero length
        // would give NaN, which fails the check for length 1. For opposite vectors many axes are
        // possible, so only where X ends up is tested.
        Quaternion[] rotations =
        [
            Rotations.Look(Vector3.Zero),
            Rotations.Look(Vector3.UnitY, Vector3.UnitY),
            Rotations.FromTo(Vector3.Zero, Vector3.UnitX),
            Rotations.FromTo(Vector3.UnitX, -Vector3.UnitX),
            Rotations.AxisAngle(Vector3.Zero, 90),
        ];
        Assert.All(rotations, rotation => Assert.Equal(1, rotation.Length(), 0.001f));
        Assert.Near(Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, rotations[1]));
        Assert.Near(-Vector3.UnitX, Vector3.Transform(Vector3.UnitX, rotations[3]));
        Assert.Equal(0, Vectors.Angle(Vector3.Zero, Vector3.UnitX));
        Assert.Equal(Vector3.Zero, Vectors.ProjectOnPlane(Vector3.UnitY, Vector3.UnitY));
    }

    [Fact]
    public void Near_zero_inputs_give_correct_results()
    {
        // Adding 360 to -1e-6 rounds to 360 itself, as floats of that size are about 0.00003
        // apart. The result has to stay below the limit, hence 0.
        Assert.Equal(0, Scalars.Wrap(-1e-6f, 360));
        // The up vector is very short but has a clear direction. Its squared length is just
        // 2.5e-7, so a coarse test for zero would wrongly drop it.
        Assert.Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitY, Rotations.Look(Vector3.UnitZ, up: Vector3.UnitX * 0.0005f)));
    }

    [Fact]
    public void Reparenting_keeps_the_world_pose_and_scale()
    {
        var parent = new SceneObject("parent").Transform;
        // Offset, turn and scale all differ from the default, so leaving one of them out of the
        // conversion shows up.
        parent.SetPose(new Vector3(3, 0, 1), Rotations.Euler(0, 90, 0));
        parent.LocalScale = new Vector3(2, 2, 2);

        var child = new SceneObject("child").Transform;
        child.SetPose(new Vector3(1, 2, 3), Rotations.Euler(20, 30, 40));
        child.LocalScale = new Vector3(1, 2, 1);
        var forward = child.Forward;

        child.SetParent(parent);
        Assert.Near(new Vector3(1, 2, 3), child.Position);
        Assert.Near(forward, child.Forward);

        child.SetParent(null);
        Assert.Near(new Vector3(1, 2, 3), child.Position);
        // Under a parent of scale 2 the local scale has to change to keep the size, and it must
        // return to its old value on leaving.
        Assert.Near(new Vector3(1, 2, 1), child.LocalScale, 0.01f);

        // Now the local values stay and the world pose changes. Local (1, 2, 3) doubles to (2, 4,
        // 6), turns to (6, 4, -2) and ends up at (9, 4, -1).
        child.SetParent(parent, keepWorldPose: false);
        Assert.Near(parent.PointToWorld(new Vector3(1, 2, 3)), child.Position);
        Assert.Near(new Vector3(1, 2, 3), parent.PointToLocal(child.Position));
    }

    [Fact]
    public void Zero_scale_gives_finite_positions()
    {
        var flat = new SceneObject("flat").Transform;
        // A scale of zero can't be inverted, so no local position reaches (1, 2, 3). The child has
        // to end up at its parent's origin, not at NaN or infinity.
        flat.LocalScale = Vector3.Zero;
        var child = new SceneObject("child", flat).Transform;
        child.Position = new Vector3(1, 2, 3);

        Assert.Equal(Vector3.Zero, child.Position);
        Assert.Equal(Vector3.Zero, flat.VectorToLocal(Vector3.One));
    }

    [Fact]
    public void Random_state_can_be_restored_and_text_hashes_are_stable()
    {
        var random = new RandomSource(7);
        // This draw moves the state on from the seed, so restoring must bring back a point in the
        // middle of the sequence.
        random.Range(0, 10);
        var saved = random.State;
        var first = (random.Range(0, 1000), random.Value, random.Range(0f, 5f));
        random.State = saved;

        Assert.Equal(first, (random.Range(0, 1000), random.Value, random.Range(0f, 5f)));
        Assert.Equal(3, random.Range(3, 3));
        // Written into saved games: these numbers must never change.
        Assert.Equal(unchecked((int)2166136261), TextHash.Of(""));
        // The constant is larger than int.MaxValue, so the cast compiles only as unchecked.
        Assert.Equal(unchecked((int)0xE40C292C), TextHash.Of("a"));
    }
}
