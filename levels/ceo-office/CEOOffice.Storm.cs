/*
 * Brings the storm over the office and clears it away in the morning. One toggle, played forward
 * by StormStart and back by StormEnd, exchanges the evening's things for the storm's; its state
 * also selects the lighting and, going forward, overturns the throne. PlaceStorm builds the set,
 * has PlaceStormLight and PlaceFlyingBook add their parts, and marks the pieces that stand still
 * for batching. The flying book follows the book stand's state and not the storm's. _view and
 * _bookStand must be set before PlaceStorm is called.
 */
using Vorlix;

// What the spell leaves behind: night, violet lamps, papers everywhere, and the throne on its back. The morning clears it away.
internal sealed partial class CEOOffice
{
    const float WHIRL_TIME = 16, VORTEX_TIME = 48;           // seconds a turn
    const float FALL_TIME = 0.7f;                            // seconds
    /// <summary>
    /// How many times its own size the book has in flight. DropBook shrinks it from this to 1.
    /// </summary>
    const float FLIGHT_SCALE = 2;

    // Turns the book's pages to whoever comes in.
    static readonly Quaternion _flightTilt = Rotations.Euler(-125, 0, 0);

    void PlaceStorm()
    {
        var chaos = Model.Load("ceo-office/storm");
        var papers = chaos.Place("papers", Mark("Whirl", new Vector3(0, 0.55f, 5.2f)));
        var fallenPapers = chaos.Place("papers_down", Root);
        // Touching the papers on the floor only raises a channel, on which one of Tammy's remarks
        // hangs.
        fallenPapers.Add(new PlayerTouchTrigger { _Delegates = { OnTouchedByPlayer = OfficeChannels.PaperTouched } });
        // A turn in 16 s makes 22.5 degrees a second for the papers about y. The vortex, at 48 s,
        // makes 7.5 about z.
        Spin(papers, new Vector3(0, 360, 0), WHIRL_TIME);
        Spin(_view.Part("vortex"), new Vector3(0, 0, -360), VORTEX_TIME);

        // What has _forwardIsOn false belongs to the calm evening and is off during the storm; the
        // rest is on only then. Playing in reverse therefore brings back evening sky, clouds,
        // sunlight and ticking together.
        var storm = Place("Storm", Root).Add(new ToggleTriggeredObject
        {
            _ObjectsToToggle =
            [
                new(_view.Part("evening"), _forwardIsOn: false), new(_view.Part("clouds"), _forwardIsOn: false), new(Room.Part("sunlight"), _forwardIsOn: false),
                new(_view.Part("storm")), new(_view.Part("vortex")), new(papers), new(fallenPapers),
                new(_ticking, _forwardIsOn: false), new(PlaceAmbience("CEO_Storm_Ambience_Loop")),
            ],
            _Listeners = { PlayForward = OfficeChannels.StormStart, PlayReverse = OfficeChannels.StormEnd },
        }).SavedInEnding();
        // Nothing has been played yet, so the calm state is set by hand. Otherwise the papers just
        // placed would lie about before the storm.
        storm.ToggleAllObjects(forward: false);

        PlaceStormLight(storm);
        PlaceFlyingBook();
        var throne = Root.Object.Part("throne").Transform;
        // The throne stays down for good: upright, it would hide the window and the sunrise.
        ChannelRelay.On(storm.OnStateUpdated).Is((int)TriggeredObjectBase.State.Forward).Call(_ =>
        {
            throne.SetPose(Locator("throne_fallen_place").Position, Locator("throne_fallen_place").Rotation);
            _clock.SetSpeed(-500);
            _view.Part("city").Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, Color.Hex("#5A3F9A"));
        });
        // A dark sky, so that the giant stands out.
        _view.Part("vortex").Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, Color.Hex("#B9AEE0"));
        _view.Part("storm").Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.COLOR, Color.Hex("#D0C8F0"));

        // Dropped in the dark, while everybody stands round the player and watches the slides.
        var crumbs = chaos.Place("crumbs", Mark("Crumbs", new Vector3(0, 0.015f, 2.4f)));
        // The whirling papers and the vortex are left out, because what is batched can no longer
        // move.
        BatchStormSet(_view.Part("storm"), fallenPapers, crumbs);
        crumbs.ActiveSelf = false;
        ChannelRelay.On(OfficeChannels.SwitchLamps).Call(() => crumbs.ActiveSelf = true);
    }

    /// <summary>None of it moves, and most is off while the scene loads, when the batches are made.</summary>
    void BatchStormSet(params SceneObject[] set)
    {
        Root.Object.Add(new RuntimeStaticBatchGroupOverride());
        // The inactive ones must be asked for, or the search would pass over whatever is switched
        // off at this time.
        foreach (var renderer in set.SelectMany(static thing => thing.GetAllInChildren<MeshRenderer>(includeInactive: true)))
            renderer.Object.Add(new RuntimeStaticBatchObject { _Renderer = renderer });

        Place("Storm batches", Root, new RuntimeStaticBatchForceInit { parentObjects = set });
    }

    void PlaceStormLight(ToggleTriggeredObject storm)
    {
        // The room's lighting has to be set up already, and has to be of the kind with several
        // configurations; any other fails here at once.
        var applicator = (MultiConfigLightingApplicator)LightingApplicator!;
        // The storm's state is also the index of its lighting configuration, which the elevator applies when it arrives, also after a load.
        ChannelRelay.On(storm.OnStateUpdated).Call(applicator.SetLightingConfig);
        // Hears only the start. The way back to morning is the sunrise's, further down.
        Place("Storm light", Root, new LightingTriggeredObject
        {
            _ForwardConfigData = StormLight,
            _ReverseConfigData = LightingKey,
            _canBeInterrupted = true,
            _Listeners = { PlayForward = OfficeChannels.StormStart },
        });
        // One event works both ways: the first SwitchLamps goes to DarkLight, the next to
        // NightLight.
        Place("Lamp switch", Root, new LightingTriggeredObject
        {
            _ForwardConfigData = DarkLight,
            _ReverseConfigData = NightLight,
            _Listeners = { PlayForward = OfficeChannels.SwitchLamps, forwardEventIsToggle = true },
        });
        // On StormEnd the light blends within 6 s to the configuration at EVENING. EVENING and
        // NIGHT are indices, so they must keep to the order of the applicator's configurations.
        Place("Sunrise", Root).Add(new Sunrise
        {
            _Light = Place("Morning light", Root).Add(new LightingBlenderTriggeredObject
            {
                _MultiConfigLightingApplicator = applicator,
                _forwardSettings = { _targetConfigIndex = EVENING, _duration = 6, _easeType = Ease.InOutSine },
                _reverseSettings = { _targetConfigIndex = NIGHT },
            }),
            _SkyRenderer = _view.Part("evening").Get<MeshRenderer>()!,
            _SilhouetteRenderers = [_view.Part("city").Get<MeshRenderer>()!, _view.Part("clouds").Get<MeshRenderer>()!],
            _SunlightRenderers = [RendererOf("sunlight")],
            _Listeners = { PlayForward = OfficeChannels.StormEnd },
        });
        // The clock is set by the same event as the sunrise, so that the two agree.
        ChannelRelay.On(OfficeChannels.StormEnd).Call(() => _clock.SetTime(MORNING_TIME));
    }

    /// <summary>The open book hovers under the ceiling and lights the room, until it comes down on its stand again.</summary>
    void PlaceFlyingBook()
    {
        var flight = Mark("Flying book", new Vector3(0, 4.35f, 6.3f), -25);
        var book = Model.Load(SPELL_BOOK).Place("book_opened", flight);
        book.Transform.SetLocalPose(Vector3.Zero, _flightTilt);
        book.Transform.LocalScale = new Vector3(FLIGHT_SCALE);
        book.Get<MeshRenderer>()!.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Hex("#D79BFF").WithAlpha(0.35f));
        // The book in the air is only for show, and must not stop a hand or anything thrown.
        foreach (var collider in book.GetAllInChildren<Collider>())
            collider.Enabled = false;

        // Two movers on two objects: the outer one swings by 50 degrees, the inner one bobs by
        // 0.25 m. Glow and runes hang on the outer one, so they swing along without bobbing.
        Hover(flight.Object.Add(new LoopingSpinner { _movement = new Vector3(0, 50, 0) }), seconds: 5);
        Hover(book.Add(new LoopingSlider { _movement = new Vector3(0, 0.25f, 0) }), seconds: 2.6f);
        Place("Book glow", flight).Add(_bookGlow);
        Place("Runes", flight).Add(Runes()).PlaysOnEnable = true;

        // Off until the stand reports that it is hidden. The runes play on being enabled, so they
        // start afresh with each appearance.
        flight.Object.ActiveSelf = false;
        ChannelRelay.On(_bookStand.OnStateUpdated).Call(state => flight.Object.ActiveSelf = state == (int)CEOOfficeBookStand.State.Hidden);
        ChannelRelay.On(OfficeChannels.ShowBookStand).Call(() => DropBook(flight.Position));
    }

    void DropBook(Vector3 from)
    {
        // Read before the book is moved, because this is where the tweens must end. The book has
        // to be at rest on its place when this is called.
        var (position, rotation) = (_bookPlace.LocalPosition, _bookPlace.LocalRotation);
        _bookPlace.SetPose(from, _flightTilt);
        _bookPlace.LocalScale = new Vector3(FLIGHT_SCALE);
        // Size, turn and position take the same 0.7 s, so the book arrives upright and at size 1.
        // Sound and bounce wait for the position.
        Tween.Scale(_bookPlace, 1, FALL_TIME).Ease(Ease.InSine);
        Tween.LocalRotation(_bookPlace, rotation, FALL_TIME).Ease(Ease.InSine);
        Tween.LocalPosition(_bookPlace, position, FALL_TIME).Ease(Ease.InQuad).OnComplete(() =>
        {
            VXAudioManager.PlaySound3DAtTransform("Tome_Open", _bookPlace);
            Tween.PunchPosition(_bookPlace, new Vector3(0, 0.06f, 0), 0.5f);
        });
    }

    /// <summary>
    /// Yoyo runs the movement there and back, so the book rises and sinks instead of jumping to its
    /// start.
    /// </summary>
    static void Hover(LoopingMoverBase mover, float seconds) =>
        (mover._space, mover._loopTimeOrSpeed, mover._ease, mover._loopType) = (LoopingMoverBase.Space.Local, seconds, Ease.InOutSine, LoopKind.Yoyo);

    static void Spin(SceneObject thing, Vector3 turn, float seconds) =>
        thing.Add(new LoopingSpinner { _space = LoopingMoverBase.Space.Local, _movement = turn, _loopTimeOrSpeed = seconds });
}
