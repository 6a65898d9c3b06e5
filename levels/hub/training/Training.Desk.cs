/*
 * Sets out the controls on the bench and wires them to what they work. Lever, dial and large
 * button each raise a channel, and the same channel is handed to the mood of the room or to the
 * slide show, so neither side knows the other. The hold button is the exception: the steam jet
 * gets the button itself. Everything stands at named spots of the room's model, which therefore
 * has to be placed before PlaceDesk runs.
 */
using static NamedAssets;

/// <summary>The desk on the bench: one control of each kind, to get to know them.</summary>
internal sealed partial class Training
{
    /// <summary>
    /// To either side of the middle, so the dial has 240 in all.
    /// </summary>
    const float WIDEST_TURN = 120;            // degrees

    void PlaceDesk(IReadOnlyList<Light> lamps)
    {
        var light = Channel<IntEventData>("Training_LightSet");
        var tempo = Channel<TwoFloatEventData>("Training_TempoSet");
        var next = Channel("Training_NextSlide");

        Label(1, "Training_Pull");
        Controls.Place("lever", Spot("control_1"), new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _SettleOptions = Controls.ToEnds(),
            _StartOffset = new(true, true, 1),
            _Delegates = { OnSettle = light },
        });
        Label(2, "Training_Turn");
        Controls.Place("dial", Spot("control_2"), new AnchoredSpinner
        {
            _Movement = Asset(new MovementData { Name = "Training_Tempo", _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-WIDEST_TURN, WIDEST_TURN) }),
            _Delegates = { OnMove = tempo },
        });
        Label(3, "Training_Push");
        // A function here, since the button needs the press parameters that Controls.Place hands
        // it.
        Controls.Place("button_large", Spot("control_3"), press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _EventDelegates = { OnActivate = next },
        });
        Label(4, "Training_Hold");
        var valve = PlaceButton(Spot("control_4"));
        Label(5, "Training_Watch");
        Place("Steam", Spot("nozzle"), new SteamJet { Valve = valve });

        Place("Mood", new RoomMood { Lamps = lamps, Glow = Spot("room_glow").Object, _Listeners = { OnLightSet = light, OnTempoSet = tempo } });
        // Hung below slide_1, so the title goes wherever that slide goes, and is hidden with it.
        Write(Spot("screen_title"), "Training_Slide_1", 0.2f).Transform.SetParent(Spot("slide_1"));
        Place("Slides", new SlideShow
        {
            Projector = Spot("projector").Object,
            Beam = Spot("projector_beam").Object,
            First = Spot("slide_1").Object,
            Words = Write(Spot("screen_text"), "", 0.17f),
            _Listeners = { OnNext = next },
        });
    }

    static HoldButton PlaceButton(Transform spot)
    {
        var housing = Model.Load("controls").Place("button_large", spot);
        housing.Add(new Body { IsKinematic = true });
        housing.SetLayer(GameLayers.INTERACTABLE);
        // The cap is a part of its own, apart from the housing that carries body and button.
        return housing.Add(new HoldButton { Cap = housing.Part("button_large_cap").Transform });
    }

    /// <summary>
    /// The number picks the sign: 3 writes at control_text_3.
    /// </summary>
    void Label(int number, string term) => Write(Spot($"control_text_{number}"), term, 0.034f);
}
