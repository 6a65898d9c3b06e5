/*
 * Builds the desk's controls and wires them to what they drive. PlaceDesk makes three event
 * channels first, then hands each to one control as its output and to RoomControls or SlideShow as
 * its input: the lever feeds the lights, the dial the tempo and the push button the next slide.
 * The hold button uses no channel, as SteamJet gets a direct reference to it.
 */
using static NamedAssets;

/// <summary>The practice desk, with one control of each kind to try out.</summary>
internal sealed partial class Training
{
    const float DIAL_LIMIT = 120;            // degrees

    void PlaceDesk(IReadOnlyList<Light> lamps)
    {
        var light = Channel<IntEventData>("Training_LightSet");
        var tempo = Channel<TwoFloatEventData>("Training_TempoSet");
        var next = Channel("Training_NextSlide");

        PlaceControlLabel(1, "Training_Pull");
        // Reports through OnSettle, so the lights get an int for a resting place. The dial below
        // uses OnMove instead and sends two floats.
        Controls.Place("lever", Locator("control_1"), new AnchoredLever
        {
            _Movement = Controls.LeverSwing,
            _SettleOptions = Controls.SettleAtLimits(),
            _StartOffset = new(true, true, 1),
            _Delegates = { OnSettle = light },
        });
        PlaceControlLabel(2, "Training_Turn");
        Controls.Place("dial", Locator("control_2"), new AnchoredSpinner
        {
            _Movement = Asset(new MovementData { Name = "Training_Tempo", _axis = MovementData.MovementAxis.Y, _hasLimits = true, _Limits = new(-DIAL_LIMIT, DIAL_LIMIT) }),
            _Delegates = { OnMove = tempo },
        });
        PlaceControlLabel(3, "Training_Push");
        Controls.Place("button_large", Locator("control_3"), press => new PushButton
        {
            _ButtonMoveParams = press,
            _deactivateAutomatically = true,
            _EventDelegates = { OnActivate = next },
        });
        PlaceControlLabel(4, "Training_Hold");
        // Has to come before the jet, which takes the button itself as its Valve.
        var valve = PlaceHoldButton(Locator("control_4"));
        PlaceControlLabel(5, "Training_Watch");
        Place("Steam", Locator("nozzle"), new SteamJet { Valve = valve });

        Place("Mood", new RoomControls { Lamps = lamps, Glow = Locator("room_glow").Object, _Listeners = { OnLightSet = light, OnTempoSet = tempo } });
        // The title becomes a child of slide_1 and so goes with that object, while screen_text
        // starts empty and is handed to SlideShow.
        PlaceText(Locator("screen_title"), "Training_Slide_1", 0.2f).Transform.SetParent(Locator("slide_1"));
        Place("Slides", new SlideShow
        {
            Projector = Locator("projector").Object,
            Beam = Locator("projector_beam").Object,
            FirstSlide = Locator("slide_1").Object,
            SlideText = PlaceText(Locator("screen_text"), "", 0.17f),
            _Listeners = { OnNext = next },
        });
    }

    /// <summary>
    /// Shares the button_large model with the push button but does not go through Controls, so the
    /// kinematic body and the layer are added here.
    /// </summary>
    static HoldButton PlaceHoldButton(Transform locator)
    {
        var housing = Model.Load("common/controls").Place("button_large", locator);
        housing.Add(new Body { IsKinematic = true });
        housing.SetLayer(GameLayers.INTERACTABLE);
        return housing.Add(new HoldButton { Cap = housing.Part("button_large_cap").Transform });
    }

    void PlaceControlLabel(int number, string term) => PlaceText(Locator($"control_text_{number}"), term, 0.034f);
}
