/// <summary>
/// Every kind of action that a floor asks of the hands, done with mouse and keyboard alone,
/// against the real class or a gauge of its threshold.
/// </summary>
public abstract class HandActionTests(DesktopAction hand, float degreesRight, float degreesDown)
{
    static readonly Dictionary<string, HandAction> _actions = new[]
    {
        EmptyHandActions.All,
        HandleActions.All,
        UseKeyActions.All,
        CarriedThingActions.All,
        DistantActions.All,
        SignActions.All,
        IdleHandActions.All,
    }
        .SelectMany(static actions => actions)
        .ToDictionary();

    public static TheoryData<string> Actions => [.. _actions.Keys];

    [Theory]
    [MemberData(nameof(Actions))]
    public void A_desk_player_can(string action)
    {
        var (place, gauges, play) = _actions[action];
        using var trial = new HandTrial(place, hand, new Vector2(degreesRight, degreesDown));
        if (hand == DesktopAction.LeftHand)
            trial.WakeHand();

        play(trial);

        Assert.Equal(gauges, HandTrial.PassedGauges);
        Assert.Empty(trial.Visit.Errors);
    }

    // A class for each way of playing, so that they run side by side.

    public sealed class DeadOn() : HandActionTests(DesktopAction.RightHand, 0, 0);

    public sealed class TwoDegreesUpAndLeft() : HandActionTests(DesktopAction.RightHand, -1.4f, -1.4f);

    public sealed class LeftHandedTwoDegreesDownAndRight() : HandActionTests(DesktopAction.LeftHand, 1.4f, 1.4f);
}
