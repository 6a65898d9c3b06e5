// The throwing game beside the stall, and the candle on its button.
internal sealed partial class Hive
{
    /// <summary>
    /// PlaceGame counts the cells from zero, so the set must have the parts cell_0 to cell_11. A
    /// larger number needs as many more parts in the model.
    /// </summary>
    const int GAME_CELLS = 12;

    /// <summary>
    /// Null until PlaceCandle runs. The filters in PlaceGame read it when an event comes, not when
    /// they are set up, so they go by whether the candle is standing at that moment.
    /// </summary>
    SceneObject _candle = null!;

    /// <summary>
    /// The answer to a try while IsWon is false: by day before the game has opened, and at night in
    /// every case.
    /// </summary>
    static BasicEventData GameRefused => Channel("Hive_GameRefused");

    /// <summary>Somebody who has won wants to play again.</summary>
    static BasicEventData GameOver => Channel("Hive_GameOver");

    static BasicEventData CandleTouched => Channel("Hive_CandleTouched");

    /// <summary>Somebody has breathed fire at the game's comb. It is of wax too, and larger than the candle.</summary>
    static BasicEventData CombHeated => Channel("Hive_CombHeated");

    /// <summary>
    /// PlaceBalls makes one ball of each kind, and the game takes the same list as the kinds it
    /// plays with, so a kind added here reaches both.
    /// </summary>
    static ItemData[] HoneyBalls => [ItemKind("honey_ball_1"), ItemKind("honey_ball_2")];

    /// <summary>
    /// By day this goes through stages. While the candle stands, the button has no power. Once it
    /// has melted, a touch trigger over the button answers that the game is closed. When the
    /// stinger has been taken too, the button gets power and the trigger is switched off, until a
    /// win brings it back. PlaceCandle decides when the first two changes come, through the
    /// callbacks it is given.
    /// </summary>
    void PlaceGame(SceneObject set, BoolEventData atStall, HoneycombGameZedAveve prize)
    {
        var (start, cancel, won) = (Channel("Hive_GameStart"), Channel("Hive_GameCancel"), Channel("Hive_GameWon"));
        PlaceBalls();
        var comb = Place("Honeycomb game").Transform;
        comb.LocalPosition = new Vector3(4.42f, 1.95f, 9.72f);
        // On the comb itself. Any farther before it, and a ball from the side counts for a cell that nobody has aimed at.
        comb.Object.Add(new BoxCollider { Size = new Vector3(0.24f, 1.94f, 2.7f), IsTrigger = true });
        comb.Object.SetLayer(GameLayers.NO_GRAB);
        var game = comb.Object.Add(
            new HoneycombMiniGame
            {
                _MiniGameBallsData = HoneyBalls,
                _Hexes = [.. Enumerable.Range(0, GAME_CELLS).Select(i => PlaceGameCell(set.Part($"cell_{i}").Transform))],
                _Listeners = { StartGame = start, CancelGame = cancel },
                _Delegates = { OnGameWon = won },
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)HoneycombMiniGame.State.Complete)],
            }
        );
        game.Saved("Hive_Game");
        // Only the change to false is passed on, so leaving the stall cancels the game and
        // arriving does nothing.
        ChannelRelay.On(atStall).Is(false).Raise(cancel);

        var cap = set.Part("game_button");
        // Starts without power in both shifts. Only openGame below supplies it, once the candle
        // and the stinger are dealt with.
        var button = Controls.ConfigurePowered(cap, start, isPowered: false, staysDown: true);
        // By day only the candle keeps it from being pushed, so it isn't grey like a button without power.
        if (!Shifts.IsOvertime)
            cap.Get<PushButtonEmissiveRenderer>()!._behaviorOverride = Asset("HoneycombGameButton", static name => new ButtonBehaviorData
            {
                Name = name,
                _colors =
                {
                    colorProperty = "_Color",
                    unpressed = Palette.Touch,
                    pressed = Palette.Amber,
                    disabled = Color.Hex("#C25A34"),
                },
            });

        // Not on the button itself, which would then be free to push after each load.
        var state = new SceneObject("Game button's state", cap.Transform.Parent).Add(
            new HoneycombMiniGameButton
            {
                _Button = button,
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)HoneycombMiniGameButton.State.Unavailable)],
            }
        );
        state.Saved("Hive_GameButton");
        // Until the merchant has sold something, after a win, and at night, the freed button only gets an answer.
        var touch = Place(
                "Closed game",
                cap.Transform.Parent,
                new SphereCollider { Radius = 0.13f },
                new PlayerTouchTrigger { _startActive = false }
            )
            .Get<PlayerTouchTrigger>()!;
        // The trigger is the button's sibling, not its child, so it copies the world position to
        // lie over it.
        touch.Transform.Position = cap.Transform.Position;
        var tried = Channel("Hive_ClosedGameTried");
        ChannelRelay.On(touch.OnTouchedByPlayer).Raise(tried);
        // This filter and the next are opposites, so each try gets exactly one answer.
        ChannelRelay.On(tried).Where(_ => !IsWon()).Raise(GameRefused);
        ChannelRelay.On(tried).Where(_ => IsWon()).Raise(GameOver);
        // Set by openGame and read by the comb's filter below. It isn't saved: after a load it is
        // false until openGame runs again.
        var isOpen = false;
        PlaceCandle(
            set,
            freeButton: () => touch.SetActive(true),
            openGame: () =>
            {
                isOpen = true;
                // By day with the game unfinished, both sides are false: the trigger goes off and
                // the button gets power. By day after a win, or at night, the trigger stays on and
                // answers in the button's place.
                touch.SetActive(Shifts.IsOvertime || game.IsComplete);
                if (!game.IsComplete)
                    button.SetPowered(true);
            }
        );
        // openGame has switched the trigger off by the time somebody wins, so it has to come back
        // here, or the button would have no answer after the win.
        ChannelRelay.On(game.OnStateUpdated).Is((int)HoneycombMiniGame.State.Complete).Call(_ => touch.SetActive(true));
        // The comb jiggles at each try, but it speaks only when the candle is gone and the game is
        // either still closed or complete. A try during an open, unfinished game gets the jiggle
        // alone.
        AnswerAtComb(comb, game).Where(_ => !_candle.ActiveInHierarchy && (!isOpen || game.IsComplete)).Raise(tried);

        // The candle is checked after the delay, which gives it time to catch fire. A breath that
        // lights the candle then doesn't count as one at the comb as well.
        FireWatcher
            .Place("Comb heated", comb, size: 0.6f)
            .After(1)
            .Where(_ => _candle.Get<FlamableProperty>() is not { IsOnFire: true })
            .Raise(CombHeated);

        var confetti = new SceneObject("Confetti", comb) { Transform = { LocalPosition = Vector3.UnitY } }.Add(StallEffects.Confetti());
        ChannelRelay.On(won).Call(() => confetti.Play());
        Place(
            "Fanfare",
            comb,
            new StingerEventTrigger { _stinger = StingerEventTrigger.Stinger.Small_02, _listeners = { startEvent = won } }
        );
        // Saving stays off from the win until the prize is in somebody's hand. A save in between
        // would record a won game whose prize has not been taken, so the wait has to come before
        // saving is allowed again.
        Sequence("Prize", DisableSaving(), WaitFor(When("Hive_PrizeTaken", Holding(prize.Item.Data))), EnableSaving(), RequestSave())
            .StartedBy(won);

        // At night the game starts as Complete without anybody having won, so IsComplete alone
        // would raise GameOver instead of GameRefused.
        bool IsWon() => game.IsComplete && !Shifts.IsOvertime;
    }

    /// <summary>The full comb jiggles when a hand tries it, or the poster beside it.</summary>
    /// <returns>Hears each try.</returns>
    ChannelRelay<ValueTuple> AnswerAtComb(Transform comb, HoneycombMiniGame game)
    {
        const float COMB_SIZE = 0.9f,
            POSTER_SIZE = 0.3f; // metres
        var tried = Channel("Hive_CombTried");
        var poster = Place("Poster").Transform;
        poster.LocalPosition = new Vector3(4.56f, 1.86f, 8.02f);
        // Only an empty hand counts (item is null), and only when all the cells are full. A hand
        // that holds a ball, or a comb with one open cell, raises nothing.
        foreach (var (place, size) in ((Transform, float)[])[(comb, COMB_SIZE), (poster, POSTER_SIZE)])
            ReachWatcher
                .Place($"{place.Object.Name} tried", place, size)
                .Where(item => item is null && Array.TrueForAll(game._Hexes, static cell => cell.IsFull))
                .Raise(tried);

        ChannelRelay
            .On(tried)
            .Call(() =>
            {
                foreach (var cell in game._Hexes)
                    ReachAnswer.Squash(cell.Transform);

                VXAudioManager.PlaySound3DAtTransform("Collide_Goop", comb);
            });
        // A second relay on the same channel, so a filter that the caller adds doesn't hold back
        // the jiggle above.
        return ChannelRelay.On(tried);
    }

    static void PlaceBalls()
    {
        foreach (var kind in HoneyBalls)
        {
            var ball = LooseItems.Place(GOODS, "honey_ball", locator: null, mass: 0.15f, fitsPocket: false, kind: kind.Name);
            ball.Fits(new AttachSettings { _AttachPoint = DozewellItems.MerchantHand });
            ball.Object.Add(new HoneycombMiniGameBall { _Item = ball, _MerchantData = DozewellCast.Merchant });
            ball.Object.Add(new SmearEffect { _Renderer = ball.Object.Get<MeshRenderer>()!, _frameLag = 1 });
        }
    }

    static HoneycombHex PlaceGameCell(Transform place)
    {
        var cell = new SceneObject("Cell", place);
        var honey = Model.Load(STALL_MODEL).Place("game_honey", cell.Transform);
        var target = Model.Load(STALL_MODEL).Place("game_target", cell.Transform);
        // Both models start at the cell's origin. This sets the target 0.05 apart from the honey
        // along the cell's own Z.
        target.Transform.LocalPosition = new Vector3(0, 0, -0.05f);
        // Only the renderer is off, while the object stays active. The cell gets this same
        // renderer below as its _TargetRenderer.
        target.GetInChildren<MeshRenderer>()!.Enabled = false;
        return cell.Add(
            new HoneycombHex
            {
                _Renderer = honey.GetInChildren<MeshRenderer>()!,
                _TargetRenderer = target.GetInChildren<MeshRenderer>()!,
                _TargetColorPalette = StallEffects.TargetColors,
                _ExplodeVFX = StallEffects.HoneySplat,
            }
        );
    }

    /// <summary>Places the candle that keeps the button from being pushed until fire has melted it.</summary>
    void PlaceCandle(SceneObject set, Action freeButton, Action openGame)
    {
        const float MELT_TIME = 4; // seconds

        var melted = Channel("Hive_CandleMelted");
        _candle = set.Part("candle");
        _candle.Add(new Body { IsKinematic = true });
        ReachWatcher
            .Place("Hive_CandleTried", set.Part("game_button").Transform, size: 0.15f)
            .Where(item => item is null && _candle.ActiveInHierarchy)
            .Raise(CandleTouched);
        var fire = Fire.AddTo(_candle, _candle.Part("candle_flame").Transform, height: 0.09f, reach: 0.01f);
        fire._flameCanBurnOtherThings = false;
        // Squeezes the candle to a fiftieth of its height while it spreads by a quarter. InSine
        // starts slowly, so most of the sinking comes late in the four seconds. The end raises
        // melted, on which all the rest depends.
        var melting = _candle.Add(
            new ScalerTriggeredObject
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Y, 1),
                _forwardScale = new Vector3(1.25f, 0.02f, 1.25f),
                _ForwardMoveSettings =
                {
                    _moveTime = MELT_TIME,
                    _easeType = Ease.InSine,
                    _triggerSound = "Candle_Melt",
                },
                _Delegates = { OnForwardComplete = melted },
            }
        );
        ChannelRelay.On(fire.OnFireToggled).Is(true).Call(_ => melting.PlayForward());

        var (candleGone, stingerTaken, grabbed) = (
            Channel("Hive_CandleGone"),
            Channel("Hive_StingerTaken"),
            Channel("Hive_StingerGrabbed")
        );
        Flag.Place(candleGone, when: melted, Levels.DozewellOvertime);
        // The candle goes first, then the button is freed. Comb tries are filtered by whether the
        // candle is active, so they too are let through from here on.
        ChannelRelay.On(candleGone).Call(() => _candle.ActiveSelf = false).Call(freeButton);
        ChannelRelay.On(When("Hive_HoldingStinger", Holding(DozewellItems.Stinger)).OnConditionsUpdated).Is(true).Raise(grabbed);
        Flag.Place(stingerTaken, when: grabbed, Levels.DozewellOvertime);
        // Both must have been heard, in either order. Whoever takes the stinger before melting the
        // candle opens the game at the moment the candle goes.
        ChannelRelay.On(When("Hive_GameOpen", Heard(candleGone), Heard(stingerTaken)).OnConditionsUpdated).Is(true).Call(_ => openGame());
    }
}
