/// <summary>
/// Checks that a dancer's Animator takes one culling mode when the cabin departs and another when
/// it arrives. The test places the model in or out of sight, fires the floor's events itself, and
/// has Watch compare the animator state and the body's pose over a tenth of a second. These events
/// don't move the cabin, which the last step relies on.
/// </summary>
public sealed class AnimatorCullingTests
{
    /// <summary>
    /// The modes take effect out of sight: CullUpdateTransforms lets the state run on but freezes
    /// the pose, and CullCompletely stops both. The last row shows that a dancer in sight is
    /// spared.
    /// </summary>
    [Theory]
    [InlineData(AnimatorCullingMode.AlwaysAnimate, false, true, true)]
    [InlineData(AnimatorCullingMode.CullUpdateTransforms, false, true, false)]
    [InlineData(AnimatorCullingMode.CullCompletely, false, false, false)]
    [InlineData(AnimatorCullingMode.CullCompletely, true, true, true)]
    public void A_dancer_out_of_sight_is_culled_once_the_cabin_has_left(AnimatorCullingMode mode, bool isInSight, bool advances, bool moves)
    {
        using var visit = Visit.To<Workshop>();
        var graph = new AnimatorGraph();
        graph.Layer("Base Layer").State("Dance", Model.Load("cast/clips").Clips["waddle"].Looped());
        var dancer = Model.Load("cast/attendant").Place();
        dancer.Transform.Position = new Vector3(0, 0, isInSight ? -30 : 300);
        var (animator, floor) = (dancer.Add(new Animator(graph)), visit.Find<Floor>("Workshop"));
        var controller = dancer.Add(
            new AnimatorCullingModeController
            {
                _Animator = animator,
                _FloorData = floor.Data,
                _cullingModeOnPlayerArrive = AnimatorCullingMode.AlwaysAnimate,
                _cullingModeOnPlayerDepart = mode,
            }
        );
        visit.Wait(0.1f);

        floor.ElevatorDeparted();
        Assert.Equal((advances, moves), Watch());
        floor.ElevatorArrived();
        Assert.Equal((true, true), Watch());

        // Enabled again, it goes by where the cabin really is.
        floor.ElevatorDeparted();
        (controller.Enabled, controller.Enabled) = (false, true);
        Assert.Equal((true, true), Watch());

        (bool Advances, bool Moves) Watch()
        {
            // State and pose are read separately, since the state can advance while the pose
            // stands still.
            var body = dancer.Find("body")!.Transform;
            var (state, pose) = (animator.Current(), body.ToWorld);
            visit.Wait(0.1f);
            return (animator.Current() != state, body.ToWorld != pose);
        }
    }
}
