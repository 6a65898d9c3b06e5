/// <summary>
/// Checks limbs that reach for a target: a lamp and a snake that follow a carried yarn, a hand that
/// goes out to an offer point and back, and a finger that tracks a cherry. The tests carry the yarn
/// or press buttons, let time pass, and then measure distances and angles between named parts. Part
/// looks a transform up afresh by name, and Gap builds on it.
/// </summary>
public sealed class LimbsStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Gym_Limbs");

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Lamp_and_snake_follow_the_yarn_that_is_carried()
    {
        var (yarn, shade, snake) = (Part("yarn"), Part("lamp_shade"), Part("bead_9"));
        var coiled = snake.Position;

        _visit.RightHand.ReachFor(yarn.Position);
        _visit.RightHand.Grab();
        _visit.RightHand.MoveTo(Part("basket place").Parent!.PointToWorld(new Vector3(-0.36f, 0.2f, -0.2f)));
        _visit.Wait(2);

        Assert.InRange(Vectors.Angle(Part("lamp_focus").Position - shade.Position, yarn.Position - shade.Position), 0, 10);
        Assert.True(Vector3.Distance(snake.Position, yarn.Position) < Vector3.Distance(coiled, yarn.Position) / 2);

        _visit.RightHand.Release();
        _visit.Until(() => Vector3.Distance(snake.Position, coiled) < 0.001f, seconds: 2);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_buttons_offer_the_mitten_and_stiffen_the_finger_for_a_while()
    {
        var player = new DeskPlayer(_visit);
        var resting = Part("waiter_hand").Position;

        player.Click("Limbs_Offer");
        _visit.Until(() => Gap("waiter_hand", "waiter_offer") < 0.001f, seconds: 1);
        _visit.Until(() => Part("waiter_hand").Position == resting, seconds: 4);

        Assert.InRange(LargestGapToTheCherry(seconds: 6), 0, 0.01f);
        player.Click("Limbs_Stiffen");
        // Once stiffened, the finger must fall behind by more than 0.02 at some moment within four
        // seconds. The next line then shows that it follows closely again with no second click.
        Assert.True(LargestGapToTheCherry(seconds: 4) > 0.02f);
        Assert.InRange(LargestGapToTheCherry(seconds: 1), 0, 0.01f);
    }

    float LargestGapToTheCherry(int seconds) =>
        Enumerable
            .Range(0, 4 * seconds)
            .Max(_ =>
            {
                // Waiting inside the selector moves the scene on between samples. Four samples a
                // second make 24 for six seconds.
                _visit.Wait(0.25f);
                return Gap("pointer_tip", "cherry");
            });

    static float Gap(string a, string b) => Vector3.Distance(Part(a).Position, Part(b).Position);

    static Transform Part(string name) => Visit.FindObject(name).Transform;
}
