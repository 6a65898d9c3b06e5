/// <summary>The video game, with its console and its television.</summary>
internal sealed class VideoGameCorner(CEOOffice office) : RoomPart(office)
{
    /// <summary>
    /// Keeps the course, which is a real place with bodies and a camera, well away from the room.
    /// </summary>
    const float GAME_DEPTH = 50; // metres below the room

    static ButtonBehaviorData ConsoleButton => Asset(nameof(ConsoleButton), static name => new ButtonBehaviorData
        {
            Name = name,
            _movement =
            {
                localMoveAmount = new Vector3(0, -0.016f, 0),
                moveTime = 0.06f,
                easeType = Ease.OutQuad,
                pressType = ButtonBehaviorData.PressType.Spring,
            },
            _sounds = { activate = "Button_Press_Large" },
        });

    public override void Build()
    {
        var isAtConsole = When("AtConsole", PlayerAt(OfficePlaces.Console));
        // The game listens to this channel through the condition, so it is assigned before the
        // condition is handed over.
        isAtConsole._Delegates.OnConditionsUpdated = OfficeChannels.AtConsole;

        var below = Place("Below the office");
        below.Transform.LocalPosition = -GAME_DEPTH * Vector3.UnitY;
        // Game, console and television don't know each other. The console raises the power and
        // button channels, and the game is given the same ones to hear, so a channel swapped on
        // one side only would cut the connection.
        VideoGameCourse
            .Place(
                below.Transform,
                new VideoGame
                {
                    _PlayerAtGameConsoleCondition = isAtConsole,
                    _Listeners =
                    {
                        OnConsolePowerUpdated = OfficeChannels.ConsolePowerUpdated,
                        OnConsoleButtonPressed = OfficeChannels.ConsoleButtonPushed,
                    },
                    _Delegates = { OnGameWon = OfficeChannels.GameWon },
                }
            )
            .Saved("Office_VideoGame");

        // One model holds both console and television. The console comes first, because the
        // television needs its button.
        var model = Model.Load("ceo-office/console");
        var button = PlaceConsole(model);
        PlaceTelevision(model, button.Transform);
    }

    PushButtonAdvanced PlaceConsole(Model model)
    {
        const float RADIUS = 0.12f; // metres
        var place = Place("Game console", Locator("console_place"));
        var art = model.Place("console", place.Transform);
        LocalisedText.Place(art.Part("title_text").Transform, "OfficeGame_Title", Color.Hex("#FFF6E2"), size: 0.07f, maxWidth: 0.42f);

        // Outside of what is hidden until the ending, or a restored battery would find no socket.
        var socketPlace = Place("Socket", place.Transform).Transform;
        // The socket hangs from the place and not from the art, so it takes over the pose of the
        // art's battery part by hand.
        socketPlace.SetPose(art.Part("battery_place").Transform.Position, art.Part("battery_place").Transform.Rotation);
        var socket = AttachRing.Place(socketPlace, OfficeItems.Console.Name, art.Part("battery_ring").Transform, RADIUS);
        // The ghost of the battery is a child of the art, and so stays hidden with it, unlike the
        // socket.
        AttachRing.ShowWhileEmpty(Model.Load(OfficeItems.MODEL).Place("battery_ghost", art.Part("battery_place").Transform), socket);
        ReachAnswer.PlaceAt(socket, RADIUS);
        // The socket exists from the beginning but waits for Activate, which the relay below
        // calls. Without this, it could take a battery while the console is still invisible.
        socket._mustBeActivated = true;

        var button = PlaceConsoleButton(art.Part("button_place").Transform);
        // Power is reported only when it changes. A push goes to one of two channels: to the game
        // with a battery in place, and to ConsoleRefused without one.
        var console = new VideoGameConsole
        {
            _BatteryAttachPoint = socket,
            _Button = button,
            _Container = art,
            _Delegates =
            {
                OnPowerUpdated = OfficeChannels.ConsolePowerUpdated,
                OnButtonPushed = OfficeChannels.ConsoleButtonPushed,
                OnRefused = OfficeChannels.ConsoleRefused,
            },
        };
        // The console turns visible when the ending begins, and that same change opens the socket.
        // The relay is set up before the console is added, so that it misses no change of state.
        ChannelRelay.On(console.OnStateUpdated).Is((int)VideoGameConsole.State.Visible).Call(socket.Activate);
        place.Add(console).Saved("Office_GameConsole");
        return button;
    }

    static PushButtonAdvanced PlaceConsoleButton(Transform at)
    {
        var housing = Model.Load("common/controls").Place("button_large", at);
        housing.Name = "Game button";
        // Kinematic, so that neither gravity nor a push moves the housing.
        housing.Add(new Body { IsKinematic = true });
        // Bud sits beside it, and remarks on each push.
        housing.Add(new KeepClear());
        // Only the cap moves, and it is also what a hand has to touch. The housing around it stays
        // still.
        var cap = housing.Part("button_large_cap").Transform;
        var button = housing.Add(
            new PushButtonAdvanced
            {
                _buttonBehavior = ConsoleButton,
                _moveableParent = cap,
                _TouchOverrideLocation = cap,
                _distanceToActivate = 0.12f,
            }
        );
        housing.SetLayer(GameLayers.INTERACTABLE);
        return button;
    }

    /// <summary>
    /// Needs the transform of the console's button, so PlaceConsole has to run before it.
    /// </summary>
    void PlaceTelevision(Model model, Transform button)
    {
        var place = Place("Game television", Locator("television_place"));
        var art = model.Place("television", place.Transform);
        // Players watch the runner, not the button.
        art.Add(new ButtonView(button));
        // Finds the game's camera by its ID, since that camera belongs to the course far below and
        // not to this art. It hears of power over the channel that the console raises.
        var television = new VideoGameTV
        {
            _VideoGameCameraID = OfficeIds.GameCamera,
            _ScreenRenderer = art.Part("screen").Get<Renderer>()!,
            _Container = art,
            _Listeners = { OnConsolePowerUpdated = OfficeChannels.ConsolePowerUpdated },
        };
        place.Add(television).Saved(OfficeIds.Television.Name);
    }
}
