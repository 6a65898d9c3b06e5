/*
 * Tests where an idle hand waits when a face comes behind it. The trial first brings the hand into
 * view beside a target, then puts a face behind the fingers and expects the hand to leave the view
 * while the target stays hovered. A hold must still take the target.
 */
using static HandTrial;

/// <summary>An idle hand doesn't come up where it would hide somebody's face.</summary>
public sealed class FaceTests
{
    const DesktopAction HAND = DesktopAction.RightHand;

    [Theory]
    [InlineData("Gym_Things", "jam_jar")]
    [InlineData("Gym_Handles", "lift_control")]
    public void The_hand_stays_off_a_face_and_what_it_would_take_still_glows(string place, string name)
    {
        using var trial = new HandTrial(place, HAND);
        var target = Visit.FindObject(name);
        trial.Player.LookAtKnob(target);
        trial.Visit.Wait(0.5f);
        var fingers = Interactor(HAND).Transform.PointToWorld(new Vector3(0, 0, 0.08f));
        Assert.True(IsInView(fingers) && IsGlowing());

        var face = new SceneObject("face").Add(new Face(0.08f));
        // Half a unit beyond the fingers on the line from the eyes, so the fingers cover the face.
        face.Transform.Position = fingers + 0.5f * (fingers - Eyes.Position).Normalized();
        trial.Visit.Wait(1);
        Assert.True(IsGlowing());
        Assert.False(IsInView(Interactor(HAND).Transform.Position));

        trial.Player.Hold(HAND);
        Assert.Equal(name, DeskPlayer.HeldBy(HAND));

        bool IsGlowing() => target.Get<VXInteractiveObjectBase>()!.IsHoveredByHand;
    }
}
