/// <summary>
/// At night the code is written round the house, one symbol in each place. The dots of each symbol also stand below its slot on the keypad,
/// and where they are seen before the symbol is.
/// </summary>
/// <param name="jarLid">The lid of the plant's jar.</param>
internal sealed class NightCode(SpaceStation station, SceneObject machines, SceneObject jarLid, TractorBeamTarget satellite)
    : RoomPart(station)
{
    [ProcessWide("an outline never changes")]
    static readonly Sprite _sun = Sprite.FromStroke(
        "Sun",
        "M50 32C74 32 74 68 50 68C26 68 26 32 50 32M50 8V20M50 80V92M8 50H20M80 50H92M20 20L29 29M71 71L80 80M80 20L71 29M29 71L20 80",
        width: 6
    );

    public override void Build()
    {
        for (var i = 0; i < ReactorKeypad.CODE_LENGTH; i++)
            PlaceDots(machines.Part($"readout_{i}").Transform, i, size: 0.08f, Palette.Amber);

        PlaceUnderLid();
        satellite.Object.Part("satellite_sheet").OnlyInOvertime();
        PlaceSymbol(satellite.Object.Part("satellite_sheet_face").Transform, index: 1, size: 0.46f, Palette.Ink);
        PlaceOnWindmillCard();
        PlaceOnBallPlate();
    }

    void PlaceUnderLid()
    {
        const float SIZE = 0.15f; // metres
        PlaceSymbol(jarLid.Part("under_lid").Transform, index: 0, SIZE, Palette.Ink);
        PlaceDots(jarLid.Part("over_lid").Transform, index: 0, 2 * SIZE, Palette.Ink, height: 0);
    }

    /// <summary>The small beam of sunlight turns the card over, for good.</summary>
    void PlaceOnWindmillCard()
    {
        const float SIZE = 0.2f; // metres
        var card = machines.Part("windmill_card").OnlyInOvertime();
        var front = machines.Part("windmill_card_front").Transform;
        var lit = Channel("SpaceStation_WindmillFound");
        PlaceSymbol(machines.Part("windmill_card_back").Transform, index: 2, SIZE, Palette.Ink);
        PlaceSprite(_sun, 0.17f, front, new Vector3(0, 0.03f, 0), Palette.Ink);
        PlaceDots(front, index: 2, SIZE, Palette.Ink);
        ChannelRelay.On(BeamChannels.WindmillLit).Is(true).UnlessRestoring().Raise(lit);
        card.Add(
                new RotatorTriggeredObject
                {
                    _Movement = MovementData.Along(MovementData.MovementAxis.Y, 180),
                    _ForwardMoveSettings =
                    {
                        _moveTime = 0.6f,
                        _easeType = Ease.OutBack,
                        _triggerSound = "PowerIndicator_Appear",
                    },
                    _Listeners = { PlayForward = lit },
                }
            )
            .Saved("SpaceStation_WindmillCard");
    }

    /// <summary>This symbol shines while the plasma ball beside it is touched.</summary>
    void PlaceOnBallPlate()
    {
        machines.Part("ball_plate").OnlyInOvertime();
        var shining = PlaceSymbol(machines.Part("ball_plate_face").Transform, index: 3, size: 0.12f, Palette.Amber);
        shining.Enabled = false;
        ChannelRelay.On(AstronautChannels.EntryBallTouched).Call(isTouched => shining.Enabled = isTouched);
    }

    /// <summary>Places one symbol of the code above its dots.</summary>
    /// <param name="place">The reader looks along its forward axis.</param>
    static SpriteRenderer PlaceSymbol(Transform place, int index, float size, Color color)
    {
        var symbol = Place($"Code symbol {index + 1}", place).OnlyInOvertime();
        var renderer = PlaceSprite(KeypadSymbols.EMPTY_SLOT, size, symbol.Transform, Vector3.Zero, color);
        symbol.Add(
            new ReactorRoomHiddenCodeSymbol
            {
                _Renderer = renderer,
                _AccessPanelID = ReactorRoomAccessPanel.InstanceID,
                _sequenceIndex = index,
            }
        );
        PlaceDots(symbol.Transform, index, size, color);
        return renderer;
    }

    /// <summary>Places as many dots as a symbol's place in the code says.</summary>
    /// <param name="size">Of the symbol above them.</param>
    /// <param name="height">In parts of that size.</param>
    static void PlaceDots(Transform place, int index, float size, Color color, float height = -0.65f)
    {
        var dots = Place($"Code dots {index + 1}", place).OnlyInOvertime().Transform;
        for (var i = 0; i <= index; i++)
            PlaceSprite(Sprite.DISC, 0.13f * size, dots, new Vector3((i - index / 2f) * 0.22f, height, 0) * size, color);
    }

    static SpriteRenderer PlaceSprite(Sprite sprite, float size, Transform place, Vector3 position, Color color)
    {
        var drawn = Place(sprite.Name, place);
        drawn.Transform.LocalPosition = position;
        return drawn.Add(
            new SpriteRenderer
            {
                Sprite = sprite,
                Size = new(size),
                Color = color,
            }
        );
    }
}
