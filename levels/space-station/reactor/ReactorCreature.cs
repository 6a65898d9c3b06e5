/// <summary>
/// At night a creature looks out of the porthole beside the keypad. When the door opens it leaps on to the warm column, and hugs that until
/// it is cold.
/// </summary>
/// <param name="handle">Sets how warm the column is.</param>
internal sealed class ReactorCreature(SpaceStation station, Transform column, AnchoredInteractiveObject handle) : RoomPart(station)
{
    const float COLD = 0.02f; // of the handle's travel

    static readonly Vector3 _portholeSill = new(-10.2f, 1.27f, 4.6f);

    /// <summary>Run when a hand tries the creature before it can be taken.</summary>
    public VXCallback OnTriedTooEarly { get; } = new();

    public override void Build()
    {
        var perch = LooseItems.PlaceHolder(column, AttachPointKind("ReactorColumn"), isSelectable: false);
        var warmSpot = perch.Transform.Position;
        perch.Transform.Position = Root.PointToWorld(_portholeSill);
        ChannelRelay.On(ReactorChannels.CodeEntered).Call(() => Tween.Position(perch.Transform, warmSpot, 0.5f).Ease(Ease.InOutQuad));
        var watt = CreatureBuilder.Place(Creatures.Watt, column, new ReactorRoomZedAveve()).StartingOn(perch);
        watt.OnlyInOvertime();
        // Through the porthole's glass it can only be heard.
        ReachWatcher
            .Place("Watt tried", Mark("Watt's place", Vector3.Zero, parent: watt.Transform), size: 0.12f)
            .Where(_ => watt.CurrentStateIndex == (int)ZedAveveBase.State.Hidden)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("zedAveve_huh", watt.Transform))
            .Call(OnTriedTooEarly.Run);
        var revealer = watt.RevealedBy(channel: null);
        revealer._OptionalConditionChecker = When("Column is cold", PlayerAt(StationPlaces.Reactor), Not(MovedPast(handle, COLD)));
        revealer._revealWhenConditionsAreTrue = true;
    }
}
