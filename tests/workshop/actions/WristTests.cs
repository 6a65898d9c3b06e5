/// <summary>How the hand is drawn that turns a dial.</summary>
public sealed class WristTests
{
    [Theory]
    [InlineData(DesktopAction.RightHand, 18)]
    [InlineData(DesktopAction.RightHand, -18)]
    [InlineData(DesktopAction.LeftHand, 27)]
    public void The_wrist_stays_on_the_players_side_while_a_dial_is_turned_and_let_go(DesktopAction hand, int notches)
    {
        const float MAX_TURN = 80; // degrees
        using var visit = Visit.To<Workshop>("Gym_Handles");
        var player = new DeskPlayer(visit);
        var dial = visit.Find<AnchoredSpinner>("wheel_control");
        player.LookAtKnob(dial.Object);
        player.Hold(hand);
        visit.Wait(0.3f);
        // Fetched while the dial is held, because the hand model is reached through its
        // interactor.
        var model = dial.GetInteractor()!.Object.GetInChildren<PlayerIKHand>()!.Transform;
        var (start, before, farthest) = (model.Rotation, dial.CurrentMovementAmount, 0f);
        // Keeps the peak angle from the starting pose, so a brief swing counts even if the hand
        // has returned before an assert.
        visit.Ticked += () => farthest = Math.Max(farthest, Rotations.Angle(start, model.Rotation));

        player.Scroll(notches);
        visit.Wait(0.5f);
        // Abs lets one range serve both scroll directions; without real travel, the wrist limit
        // would prove little.
        Assert.InRange(MathF.Abs(dial.CurrentMovementAmount - before), 170, 280);
        Assert.InRange(farthest, 20, MAX_TURN);

        player.Release(hand);
        visit.Wait(0.1f);
        Assert.False(dial.HasInteractor());
        // The peak never falls, so only the upper bound can newly fail here, if letting go swings
        // the hand past 80.
        Assert.InRange(farthest, 20, MAX_TURN);
    }
}
