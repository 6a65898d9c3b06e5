/// <summary>
/// The car without a driver. It stands still, and the street slides towards it until the house's wall is in the windscreen.
/// </summary>
internal sealed class Car : RoomBuilder
{
    public const string DAWN = "#F9D2AE";

    const float DRIVE_TIME = 13; // seconds
    const float PATIENCE = 20; // seconds
    const float DISTANCE = 78; // metres from the player to the wall, at first
    const float WALL = 1.35f; // metres from the player to the wall, after the crash

    // Metres that those on the pavements walk during the drive, and that the trike comes along the street.
    const float WALK = 13,
        TRIKE_START = -16,
        TRIKE_WAY = 46;

    SceneObject _street = null!;

    public override FloorData Data => Asset("Ride", static name => new FloorData
        {
            Name = name,
            _floorNumber = 0,
            _onlyFloorInScene = true,
            _playMusicOnArrive = false,
        });

    protected override string RoomModel => "ride/car";

    protected override LightingConfig Lighting =>
        new LightingConfig()
            .WithAmbient("#E8DCEC", "#CDB8CE", "#957C98", 0.74f)
            .WithKey("#FFC98A", 1, bounce: 0.15f, from: new Vector3(-0.8f, 0.5f, -0.3f))
            .WithLinearFog(DAWN, 18, 75);

    protected override void Populate()
    {
        var (started, crashed, crashOver) = (Channel("Ride_Started"), Channel("Ride_StartCarCrash"), Channel("Ride_CarCrashComplete"));
        var (exitLit, exitWanted, exited) = (Channel("Ride_ExitLit"), Channel("Ride_ExitWanted"), Channel("Ride_ExitCar"));

        PlaceTeleportPoint(RidePlaces.Seat, Vector3.Zero, new Outlook { Pitch = 3, IsOnlyTeleportPoint = true });
        _street = Model.Load("ride/street").Place(Root);
        var (house, wreck) = (_street.Part("house"), PlaceWreck());
        // Lit, since flat letters would stand in the fog before their wall can be seen.
        LocalisedText.Place(house.Part("wall_text").Transform, "Ride_Wall", Palette.Ink, size: 0.5f, maxWidth: 2.8f).Shading = default;

        // The air freshener is saved only so that the ride has a record, in which the class is noted later.
        SaveObject.Persist(Room.Part("freshener"), "Ride_Freshener", new SavableGameObject());

        var voice = new Speaker(Locator("bubble"))
        {
            Mouth = Locator("voice"),
            Voice = "Babble_Car",
            Scale = 0.55f,
            Tail = TextBoxLine.AnchorPosition.BottomCenter,
        };
        var greeting = Line(
            new TextTreeData { Name = "Ride_Greeting" }
                .Remark("Morning")
                .Remark("Soon")
        );
        var arrive = Line(new TextTreeData { Name = "Ride_Arrive" }.Remark("Now"));
        var reached = Line(
            new TextTreeData { Name = "Ride_Reached" }
                .Remark("Destination")
                .Remark("Parts")
        );

        Place(
            "Intro",
            new IntroController
            {
                _vararUDIntroLevelData = Levels.Training,
                _Listeners = { StartCarCrash = crashed, ExitCar = exited },
                _Delegates = { CarCrashComplete = crashOver },
            }
        );
        Place(
            "Radio",
            new MusicChanger
            {
                _musicTrack = Asset("Music_CarRadio", static name => new VXMusicTrackData { Name = name }),
                _listeners = { musicStartEvent = started, musicStopEvent = crashed },
            }
        );
        PlaceExitButton(exitLit, exitWanted);
        // It starts anew with all that the player tries, or the end of the ride would look like the answer.
        var (tried, busy) = (Channel("Ride_Tried"), Channel("Ride_Busy"));
        Place(
            "Patience",
            new ToggleTimer
            {
                _waitTime = PATIENCE,
                _listeners = { timerCancelEvent = busy, timerStartEvent = busy },
                _timerCompleteDelegate = exitWanted,
            }
        );
        ChannelRelay.On(exitLit).Raise(busy);
        ChannelRelay.On(tried).While(Happened(exitLit)).Raise(busy);
        PlaceAirbag(crashOver, tried);
        PlaceHorn(tried);

        Sequence(
                "Ride",
                Raise(started),
                Together(Play(PlaceDrive()), Talk(greeting).Delayed(1.5f), Talk(arrive).Delayed(DRIVE_TIME - 3.7f)),
                Together(Raise(crashed), new FadeScriptedAction { _fadeTime = 0.1f, _fadeColor = Palette.Cream }),
                Together(Deactivate(house), Activate(wreck), WaitFor(crashOver), FadeIn(1.2f).Delayed(0.4f)),
                Talk(reached).Delayed(1),
                Together(Raise(exitLit), WaitFor(exitWanted)),
                Together(Raise(exited), FadeOut(0.8f))
            )
            .StartedWithScene();

        TextTreeData Line(TextTreeData tree)
        {
            voice.Place(tree);
            return tree;
        }
    }

    /// <summary>The street slides by with those who are on it, while the wheel steers a little and the air freshener swings.</summary>
    TimelineTriggeredObject PlaceDrive()
    {
        var (street, wheel, freshener) = (_street.Transform, Locator("wheel"), Locator("freshener"));
        var (left, right, trike) = (
            _street.Part("walkers_left").Transform,
            _street.Part("walkers_right").Transform,
            _street.Part("trike").Transform
        );
        var director = new TimelineDirector().Track(0, DRIVE_TIME, Drive);
        Drive(0);
        return Place("Drive", director).Add(new TimelineTriggeredObject { _Director = director });

        void Drive(float way)
        {
            var weave = MathF.Sin(3 * MathF.PI * way);
            street.LocalPosition = new Vector3(0.5f * weave, 0, float.Lerp(DISTANCE, WALL, way));
            wheel.LocalEuler = new Vector3(0, 0, 30 * MathF.Cos(3 * MathF.PI * way));
            freshener.LocalEuler = new Vector3(0, 0, 14 * MathF.Sin(60 * way));
            // They hop, as everybody does who has no legs.
            left.LocalPosition = new Vector3(0, 0.07f * MathF.Abs(MathF.Sin(75 * way)), -WALK * way);
            right.LocalPosition = new Vector3(0, 0.07f * MathF.Abs(MathF.Sin(68 * way + 1)), -0.8f * WALK * way);
            trike.LocalPosition = trike.LocalPosition with { Z = TRIKE_START - TRIKE_WAY * way };
        }
    }

    /// <summary>Plaster that still trickles from the hole's edge.</summary>
    static ParticleSystem Crumbs() =>
        new()
        {
            Rate = 9,
            Duration = 14,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(1.5f, 0.05f, 0.3f) },
            Lifetime = new(0.7f, 1),
            Speed = 0,
            Gravity = 0.5f,
            Size = new(0.008f, 0.026f),
            Palette = [Palette.Cream, Color.Hex("#C9796A")],
            IsLit = true,
            Glow = 0.2f,
        };

    SceneObject PlaceWreck()
    {
        var wreck = _street.Part("wreck");
        wreck.ActiveSelf = false;
        LocalisedText.Place(wreck.Part("banner_text").Transform, "Ride_Banner", Palette.Cream, size: 0.36f, maxWidth: 3);
        // It ticks only once the wreck is there, so the crash seems to have pushed it.
        SwingingLamp.AddTo(wreck.Part("wreck_lamp").Transform, intensity: 2.4f).Lamp.Push(new Vector3(2.2f, 0, 0.6f));
        var dustPlaces = wreck.Transform.Children.Where(static child => child.Object.Name.StartsWith("dust", StringComparison.Ordinal));
        foreach (var locator in dustPlaces)
        {
            locator.Object.Add(
                new ParticleSystem
                {
                    Look = ParticleLook.Cloud,
                    Bursts = [new Burst(0, 16)],
                    Rate = 3,
                    Emitter = { Shape = EmitterShape.Sphere, Radius = 0.3f },
                    Duration = 16,
                    Lifetime = new(2.5f, 4.5f),
                    Speed = new(0.1f, 0.4f),
                    Drag = 1,
                    Gravity = -0.01f,
                    Size = new(0.3f, 0.75f),
                    SizeOverLife = Curve.Smooth((0, 0.6f), (0.3f, 1), (1, 0)),
                    Palette = [Palette.Cream, Color.Hex("#EBCDB4")],
                    IsLit = true,
                    Glow = 0.5f,
                }
            );
        }

        Crumbs().PlaceUnder(wreck.Transform, new Vector3(0, 2.35f, 0.1f), playsOnEnable: true).IsLooping = false;
        return wreck;
    }

    /// <summary>It pops out after the crash, and again whenever a hand has pushed it in.</summary>
    void PlaceAirbag(BasicEventData late, BasicEventData tried)
    {
        const float SIZE = 0.2f; // metres
        var airbag = Room.Part("airbag");
        airbag.Transform.LocalScale = new Vector3(0.01f);
        var bag = airbag.Add(
            new ScalerTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 1),
                _ForwardMoveSettings =
                {
                    _delay = 0.18f,
                    _moveTime = 0.7f,
                    _easeType = Ease.OutElastic,
                },
            }
        );
        ChannelRelay.On(late).Call(Pop);
        ReachWatcher
            .Place("Airbag tried", airbag.Transform, SIZE)
            .Where(_ => bag.CurrentStateIndex == (int)TriggeredObjectBase.State.Forward && !bag.IsPlaying)
            .Call(_ =>
            {
                bag.LoadIntoReverseState();
                Pop();
            })
            .Raise(tried);

        void Pop()
        {
            bag.PlayForward();
            VXAudioManager.PlaySound3DAtTransform("Airbag_Pop", airbag.Transform);
        }
    }

    /// <summary>A hand on the steering wheel's hub sounds the horn, as the player will have expected.</summary>
    void PlaceHorn(BasicEventData tried)
    {
        var touch = new PlayerTouchTrigger();
        var hub = Place("Horn", Locator("wheel"), new SphereCollider { Radius = 0.16f }, touch);
        ChannelRelay.On(touch.OnTouchedByPlayer).Call(() => VXAudioManager.PlaySound3DAtTransform("Car_Horn", hub.Transform)).Raise(tried);
    }

    void PlaceExitButton(BasicEventData lit, BasicEventData pushed)
    {
        var button = Controls.ConfigurePowered(Room.Part("exit_button"), pushed, isPowered: false);
        LocalisedText.Place(Locator("exit_text"), "Ride_Exit", Palette.Cream, size: 0.05f, maxWidth: 0.12f);
        ChannelRelay.On(lit).Call(() => button.SetPowered(true));
        Place(
            "Chime",
            button.Transform,
            new AudioTriggeredObject { _AudioName = "Button_Press_DigitalChime", _Listeners = { PlayForward = lit } }
        );
    }
}
