/// <summary>
/// The astronaut answers whoever reaches for him, or for the cube on his belt. The hand knocks against the window between them, and he
/// waves. On the third time he points at what the player needs next on the way to the cube.
/// </summary>
/// <param name="compartment">Where the reactor takes its battery.</param>
internal sealed class AstronautAdvice(
    SpaceStation station,
    AstronautCharacter astronaut,
    SpaceStationPowerController grid,
    PlasmaBalls plasma,
    BatteryCharger charger,
    ItemAttachPoint compartment
) : RoomPart(station)
{
    static readonly Vector3 _solarPanel = new(-9.8f, 2.6f, 4.9f),
        _airlock = new(7.1f, 1, 9.8f);

    public override void Build()
    {
        const float MIDDLE = 0.85f; // metres
        const float SIZE = 0.5f; // metres
        var hints = astronaut.Object.Add(new AstronautHints { _FindWhatIsLacking = FindWhatIsLacking });
        var isBallTouched = When(
            "SpaceStation_AnyBallTouched",
            AnyOf(IsTrue(AstronautChannels.EntryBallTouched), IsTrue(AstronautChannels.ControlBallTouched))
        );
        var tried = Mark("Astronaut's middle", new Vector3(0, MIDDLE, 0), parent: astronaut.Transform)
            .Object.Add(new ReachWatcher { _size = SIZE })
            .OnReached;
        var print = Model.Load(PlasmaBalls.MODEL).Place("hand_print", Root).Add(new GlassPrint());
        // A hand may be on its way to a ball that is in front of him.
        ChannelRelay
            .On(tried)
            .After(0.3f)
            .Where(_ => !isBallTouched.AllConditionsMet && astronaut.CurrentState == AstronautCharacter.State.InSpace)
            .Call(item => print.Knock(isHandEmpty: item is null));
        ChannelRelay
            .On(tried)
            .After(0.7f)
            .Where(_ => !isBallTouched.AllConditionsMet && astronaut.CurrentState == AstronautCharacter.State.InSpace)
            .Call(hints.Ask);
    }

    Vector3 FindWhatIsLacking()
    {
        var power = grid.CurrentPowerLevel;
        if (power == SpaceStationPowerController.Power.None)
            return Root.PointToWorld(_solarPanel);

        if (!plasma.IsCageOpen)
            return plasma.Balls.MinBy(ball => Vector3.Distance(ball.Position, astronaut.Transform.Position))!.Position;

        if (ItemManager.GetComponentOnItem<Battery>(DozewellItems.BigBattery) is { CurrentState: not Battery.State.Full })
            return charger._AttachPoint.Transform.Position;

        return power == SpaceStationPowerController.Power.Full ? Root.PointToWorld(_airlock) : compartment.Transform.Position;
    }
}
