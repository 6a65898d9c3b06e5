/// <summary>
/// The robot arm in a playpen. Put the power glove on the left hand and turn it: the arm swings after it, and the left trigger
/// closes the claw. The button puts scattered blocks back.
/// </summary>
internal sealed class RobotStation : WorkshopStation
{
    public override bool HasBench => false;

    public override float StandingDistance => 1.3f;

    public override float ViewPitch => 38;

    public override void Build()
    {
        var tidied = Channel("Robot_Tidied");

        var pen = Model.Load("workshop/robot").Place(Bench);
        var blocks = RobotArm.Place(pen.Part("arm_place").Transform);
        RobotArm.PlaceGlove(pen.Part("stand_place").Transform);
        Controls.PlaceButton("button_small", pen.Part("tidy_place").Transform, tidied, clicks: false);

        foreach (var block in blocks)
        {
            var home = new Pose(block.Transform.Position, block.Transform.Rotation);
            ChannelRelay.On(tidied).Where(_ => !block.InteractiveObject.HasInteractor()).Call(() => block.InteractiveObject.PutBack(home));
        }
    }
}
