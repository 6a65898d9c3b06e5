/// <summary>The set with its dial and its socket.</summary>
internal partial class LivingRoom
{
    /// <summary>The knob's name, and the key of its saved position.</summary>
    public const string DIAL = "LivingRoom_Dial";

    const float CHANNEL_ANGLE = 45;         // degrees

    static readonly Color _screenGlow = Color.Hex("#BFD6FF");

    LivingRoomTV PlaceTelevision()
    {
        var set = Model.Load("living-room/television").Place(Locator("television_place"));
        var television = set.Part("television");
        var dial = PlaceDial(television.Part("dial"));
        var socket = AttachRing.Place(television.Part("antenna_place").Transform, DozewellItems.TelevisionSocket.Name,
            Model.Load("common/controls").Place("attach_ring", television.Part("antenna_ring").Transform).Transform, radius: 0.16f);

        var screen = television.Part("screen").Get<MeshRenderer>()!;
        screen.Material = new Material(Shader.UNLIT) { Name = "Television" };
        var tv = television.Add(new LivingRoomTV
        {
            _LivingRoomFloorData = Data,
            _TuningDial = dial,
            _AntennaeAttachPoint = socket,
            _ScreenRenderer = screen,
            _Light = new(television.Part("light_place").Add(new Light { Color = _screenGlow, Intensity = 0.8f, Range = 3.2f })),
            _channelVideos = [new(), new(), new(), new()],
            _teleportPoint = PointData(SET),
            _LookTarget = television.Part("look_target").Transform,
            _startingPowerStates = [new(Levels.Dozewell, false), new(Levels.DozewellOvertime, true)],
            _initialStateOverrides = [new(Levels.DozewellOvertime, (int)LivingRoomTV.State.Astronaut)],
        });
        // Last of all: it takes its channel from the dial, and its antenna from the socket.
        SaveObject.Persist(television, TelevisionID.Name, new SavableStateMachine { _StateMachine = tv })._restoreStage = RestoreStage.Late;
        return tv;
    }

    static TVTuningDial PlaceDial(SceneObject part)
    {
        part.Name = DIAL;
        var knob = Controls.Configure(part, new AnchoredSpinner
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Z, 3 * CHANNEL_ANGLE),
            _SettleOptions = new() { _useSettle = true, _speed = 220, _easeType = Ease.OutQuad, _locations = [0, CHANNEL_ANGLE, 2 * CHANNEL_ANGLE, 3 * CHANNEL_ANGLE] },
            _StartOffsetOverrides = [new(Levels.DozewellOvertime, new(offsetStartingMovementAmount: true, offsetIsPercentOfLimits: false, 3 * CHANNEL_ANGLE))],
        });
        SaveObject.Persist(part, DIAL, new SavableAnchoredObject { _AnchoredObject = knob });
        // Once the bees have seen off the keeper, the boy changes the channel. Later visits hear of it too, and keep the player's choice.
        ChannelRelay.On(DozewellChannels.ThroneOpen).Where(static _ => Time.SinceLoad > 1).Call(() => knob.SettleIntoLockLocation(3, instantly: false, speedMultiplier: 1));
        return part.Add(new TVTuningDial { _InteractiveObject = knob });
    }
}
