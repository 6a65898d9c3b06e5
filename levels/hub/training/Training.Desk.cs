using static NamedAssets;

/// <summary>The desk on the counter: one control of each kind, to get to know them.</summary>
internal sealed partial class Training
{
    const float WIDEST_TURN = 120;            // degrees

    void PlaceDesk(IReadOnlyList<Light> lamps)
    {
        var light = Channel<IntEventData>("Training_LightSet");
        var tempo = Channel<TwoFloatEventData>("Training_TempoSet");
        var next = Channel("Training_NextSlide");

        Label(1, "PULL");
        Controls.Place("lever", Spot("control_1"), new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _SettleOptions = Controls.ToEnds(),
            _StartOffset = new(true, true, 1),
            _Delegates = { OnSettle = light },
        });
        Label(2, "TURN");
        Controls.Place("dial", Spot("control_2"), new AnchoredSpinner
        {
            _Movement = Asset(new MovementData { Name = "Training_Tempo", _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-WIDEST_TURN, WIDEST_TURN) }),
            _Delegates = { OnMove = tempo },
        });
        Label(3, "PUSH");
        Controls.Place("button_large", Spot("control_3"), press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _EventDelegates = { OnActivate = next },
        });
        Label(4, "HOLD");
        var valve = PlaceButton(Spot("control_4"));
        Label(5, "LIFT");
        var nozzle = Model.Load("controls").Place("button_large", Spot("control_5"));
        nozzle.Part("button_large_cap").Destroy();
        Place("Steam", Spot("control_5"), new SteamJet { Valve = valve });

        Place("Mood", new RoomMood { Lamps = lamps, Glow = Spot("room_glow").Object, _Listeners = { OnLightSet = light, OnTempoSet = tempo } });
        Place("Slides", new SlideShow { Projector = Spot("projector").Object, Beam = Spot("projector_beam").Object, First = Spot("slide_1").Object, Screen = Spot("screen_text"), _Listeners = { OnNext = next } });
    }

    static HoldButton PlaceButton(Transform spot)
    {
        var housing = Model.Load("controls").Place("button_large", spot);
        housing.Add(new Body { IsKinematic = true });
        housing.SetLayer(GameLayers.INTERACTABLE);
        return housing.Add(new HoldButton { Cap = housing.Part("button_large_cap").Transform });
    }

    void Label(int number, string word) =>
        Place("Label", Spot($"control_text_{number}"), new Text { Words = word, Size = 0.034f, Ink = Color.Hex("#2A2F4F") });
}
