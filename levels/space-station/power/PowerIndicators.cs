using static SpaceStationPowerController;

/// <summary>
/// Connects devices to the station's power grid:
/// <code>PowerIndicators.Connect(wiper.Object, Power.Low, Locator("wiper_power"));</code>
/// </summary>
internal static class PowerIndicators
{
    const string MODEL = "space-station/indicator";
    const int LEVELS = 3;
    const float PIP_SIZE = 0.024f; // metres
    const float PANEL_UNIT = 0.0012f; // metres

    static readonly Color _lit = Color.Hex("#FFCF5A"),
        _unlit = Color.Hex("#3F4666");

    [ProcessWide("an outline never changes")]
    static readonly Sprite _bolt = Sprite.FromPath("Power", "M58 2L20 56H46L38 98L80 40H54Z");

    /// <summary>Gives the device a receiver, and places a plate that tells how much power it needs and whether it has that.</summary>
    /// <param name="device">If it has an <see cref="IPowerable"/>, that must be there already.</param>
    /// <param name="place">The reader looks along its forward axis.</param>
    public static SpaceStationPowerIndicator Connect(SceneObject device, Power required, Transform place)
    {
        var receiver = device.Add(new SpaceStationPowerReceiver { _minPowerLevelRequired = required });
        var plate = Model.Load(MODEL).Place("power_indicator", place);
        plate.Add(
            new SpaceStationPowerReceiverReadout
            {
                _PowerReceiver = receiver,
                _Sprites = [.. Enumerable.Range(0, LEVELS).Select(AddBolt)],
                // Unlit bolts beside lit ones would look like a gauge.
                _inactiveColor = Color.CLEAR,
                _activeColor = _lit,
            }
        );
        var panel = plate.Part("power_indicator_panel");
        return plate.Add(
            new SpaceStationPowerIndicator
            {
                _powerLevels = PlacePanel(panel.Transform, required),
                _lightRenderer = plate.Part("power_indicator_lamp").Get<MeshRenderer>()!,
                _hologramParticles = Motes().PlaceUnder(panel.Transform),
                _PowerReceiver = receiver,
                _poweredColor = Color.Hex("#58E07A"),
                _unpoweredColor = Color.Hex("#FF4F4F"),
            }
        );

        SpriteRenderer AddBolt(int i)
        {
            var bolt = new SpriteRenderer
            {
                Sprite = _bolt,
                Size = new(PIP_SIZE),
                Shading = Shading.FLAT,
            };
            return plate.Part($"power_indicator_pip_{i}").Add(bolt);
        }
    }

    /// <summary>Has a device without power show that it needs some when the player touches it.</summary>
    public static void AnnounceAtTouch(this SpaceStationPowerIndicator indicator, Transform device, Collider zone)
    {
        var touch = new PlayerTouchTrigger();
        SceneBuilder.Place("Without power", device, zone, touch);
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(indicator.Announce);
        ChannelRelay.On(PowerChannels.LevelUpdated).Call(level => touch.SetActive(level == 0));
    }

    /// <summary>It has as many bolts as the plate below. Those that the station has are lit, and those that it lacks blink.</summary>
    static Image[] PlacePanel(Transform parent, Power required)
    {
        var canvas = new SceneObject("Panel", parent);
        canvas.Transform.LocalScale = new Vector3(PANEL_UNIT);
        // The hand that works the device would hide it.
        canvas.Add(new Canvas { Size = new Vector2(230, 106), IsInFront = true });
        canvas.Add(new CanvasGroup());
        AddImage("Ground", new Vector2(0, 17), new Vector2(230, 106), Palette.Ink.WithAlpha(0.9f)).Radius = 26;
        var caption = new SceneObject("Caption", canvas.Transform);
        caption.Add(
            new Label
            {
                Position = new Vector2(0, 46),
                Size = new Vector2(220, 34),
                FontSize = 25,
                Color = Palette.Cream,
                Align = TextAlign.Center,
            }
        );
        caption.Add(new LocalisedText { _term = "Station_NeedsPower" });
        return
        [
            .. Enumerable
                .Range(0, LEVELS)
                .Select(i =>
                {
                    var place = new Vector2(52 * (i - (int)required / 2f), 0);
                    if (i <= (int)required)
                        AddImage("Socket", place, new Vector2(44), _unlit).Sprite = _bolt;

                    var pip = AddImage($"Level {i}", place, new Vector2(44), _lit);
                    pip.Sprite = _bolt;
                    return pip;
                }),
        ];

        Image AddImage(string name, Vector2 position, Vector2 size, Color color) =>
            new SceneObject(name, canvas.Transform).Add(
                new Image
                {
                    Position = position,
                    Size = size,
                    Color = color,
                }
            );
    }

    static ParticleSystem Motes() =>
        new()
        {
            Rate = 14,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.16f, 0.01f, 0.02f) },
            Lifetime = new(0.5f, 0.9f),
            Speed = new(0.02f, 0.05f),
            Gravity = -0.02f,
            Size = new(0.004f, 0.009f),
            Palette = [_lit],
            Glow = 1,
        };
}
