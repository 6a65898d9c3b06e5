/// <summary>A hat and a pair of glasses to put on and take off, and a button each for giant and seated mode.</summary>
internal sealed class WardrobeStation : WorkshopStation
{
    const string MODEL = "workshop/wardrobe";

    public override void Build()
    {
        PlaceOnStand(Wearables.PlaceBoater(), "hat_stand", Locator("Hat", -0.27f, 0, 0.02f));
        PlaceOnStand(Wearables.PlaceGlasses(), "glasses_stand", Locator("Glasses", 0.2f, 0, -0.06f));

        PlaceSwitch(
            "giant",
            Locator("Giant", -0.62f, 0, -0.16f),
            static () => OptionsManager.CameraScaleBoost,
            static on => OptionsManager.CameraScaleBoost = on
        );
        PlaceSwitch(
            "seated",
            Locator("Seated", 0.58f, 0, -0.16f),
            static () => OptionsManager.SeatedMode,
            static on => OptionsManager.SeatedMode = on
        );
    }

    /// <summary>
    /// Names of the seat, the ring and the attach point are built from node: "hat_stand" looks up
    /// the parts "hat_stand_seat" and "hat_stand_ring" and makes the point "Gym_hat_stand".
    /// </summary>
    static void PlaceOnStand(Item item, string node, Transform locator)
    {
        var stand = Model.Load(MODEL).Place(node, locator);
        var seat = stand.Part($"{node}_seat").Transform;
        var point = AttachRing.Place(seat, $"Gym_{node}", stand.Part($"{node}_ring").Transform, radius: 0.09f);
        item.Transform.SetPose(seat.Position, seat.Rotation);
        // The same point is both the place the item fits and the one it starts on, so the pose set
        // above has to agree with the seat.
        item.Fits(new AttachSettings { _AttachPoint = point.Data })._OptionalStartingAttachPoint = new AttachPointReference(point.Data);
    }

    /// <summary>A button that toggles an option, with a lamp that shows it.</summary>
    static void PlaceSwitch(string name, Transform locator, Func<bool> isOn, Action<bool> set)
    {
        // The name picks the channel and the parts alike: "giant" gives Gym_giantPushed,
        // giant_plate, giant_button and giant_lamp.
        var pushed = Channel($"Gym_{name}Pushed");

        var plate = Model.Load(MODEL).Place($"{name}_plate", locator);
        Controls.PlaceButton("button_small", plate.Part($"{name}_button").Transform, pushed, clicks: false);
        var lamp = plate.Part($"{name}_lamp").Get<Renderer>();
        // The option may already be on when the gym is built, so the lamp is set once before any
        // push.
        ShowOption();
        ChannelRelay
            .On(pushed)
            .Call(() =>
            {
                set(!isOn());
                // Reads the option back through isOn, so the lamp shows what was stored and not
                // what was asked for.
                ShowOption();
            });

        void ShowOption() => lamp?.Color = Color.Hex(isOn() ? "#FFC247" : "#6F6A70");
    }
}
