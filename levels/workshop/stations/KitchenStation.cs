/// <summary>
/// Fire and food: strike a match, light the candle or the campfire, grill a sausage on the fork, and put it all out with the jug.
/// </summary>
internal sealed class KitchenStation : WorkshopStation
{
    const string MODEL = "workshop/kitchen";
    /// <summary>
    /// Shared by the memo, counted from the end of its burn, and the sausage, counted from when it
    /// is eaten.
    /// </summary>
    const float RESTOCK_DELAY = 2; // seconds

    /// <summary>
    /// The seat on the fork and the sausage's attach settings both name this kind, which is what
    /// lets the one go on the other.
    /// </summary>
    static AttachPointData ForkTip => AttachPointKind("Workshop_ForkTip");

    static AttachPointData ChilliPlate => AttachPointKind("Workshop_ChilliPlate");

    public override void Build()
    {
        MatchBox.Place(Locator("Matches", -0.42f, 0, -0.27f));
        PlaceCandle(Locator("Candle", -0.36f, 0, -0.04f));
        PlaceMemo(Locator("Memo", -0.6f, 0, 0.02f));
        PlaceCampfire(Locator("Campfire", 0, 0, 0.02f));
        PlaceFork(Locator("Fork", 0.34f, 0, -0.16f));
        PlaceSausage(Locator("Sausage", 0.55f, 0, -0.14f));
        PlaceChillies(Locator("Chillies", 0.58f, 0, 0.08f));
        Vessel.AddTo(
            LooseItems
                .Place(MODEL, "jug", Locator("Jug", 0.32f, 0, 0.18f), mass: 0.6f)
                .HeldBy(new Vector3(0.094f, 0.085f, 0), ahead: -Vector3.UnitX, inwardTurn: 50),
            rimRadius: 0.066f,
            size: 2,
            fill: 1
        );
    }

    static void PlaceCandle(Transform locator)
    {
        var candle = LooseItems.Place(MODEL, "candle", locator, mass: 0.6f, GameLayers.NO_HAND_PUSH).Object;
        Fire.AddTo(candle, candle.Part("candle_flame").Transform, height: 0.07f, reach: 0.06f);
    }

    static void PlaceCampfire(Transform locator)
    {
        // Carries the fire's state to the logs: the fire raises it with true or false, and their
        // tween plays forward or back.
        var lit = Channel<BoolEventData>("Workshop_CampfireToggled");

        var campfire = Model.Load(MODEL).Place("campfire", locator);
        // Actions are aimed at a collider's body, so the campfire needs one although it never moves.
        campfire.Add(new Body { IsKinematic = true });
        Fire.AddTo(campfire, campfire.Part("campfire_flame").Transform, height: 0.24f, reach: 0.14f)._Delegates.OnFireToggled = lit;

        var logs = campfire.Part("campfire_logs").Get<MeshRenderer>()!;
        // The campfire must already have a WettableProperty at this point, and no line here adds
        // one by name, so keep this after Fire.AddTo.
        campfire.Add(new WettableObject { _WettableProperty = campfire.Get<WettableProperty>()!, _Renderers = [logs] });
        // The logs take two seconds to heat up to 0.9 and one to cool down. The reverse tween sets
        // no value of its own, so it ends on the default.
        logs.Object.Add(
            new InstancedFloatTriggeredObject
            {
                _Renderers = [logs],
                _InstancedProperty = "_HeatAmount",
                _ForwardTween = new() { _value = 0.9f, _changeTime = 2 },
                _ReverseTween = new() { _changeTime = 1 },
                _Listeners = { PlayForwardOrReverse = lit },
            }
        );
    }

    /// <summary>One burn dissolves the sheet; a new one takes its place.</summary>
    static void PlaceMemo(Transform locator)
    {
        var caught = Channel("Workshop_MemoCaught");

        var memo = Model.Load(MODEL).Place("memo_stand", locator).Part("memo");
        // Needed for the same reason as the campfire's: the match is aimed at a body.
        memo.Add(new Body { IsKinematic = true });
        // Raises caught at the start of the forward play only, so the sound is heard when the
        // sheet catches and not when it is restored.
        var burning = memo.Add(
            new InstancedFloatTriggeredObject
            {
                _Renderers = [memo.Get<MeshRenderer>()!],
                _InstancedProperty = "_BurnAmount",
                _ForwardTween = new()
                {
                    _value = 1,
                    _changeTime = 1.6f,
                    _easeType = Ease.Linear,
                },
                _Delegates = { OnForwardStart = caught },
            }
        );
        memo.Add(new BurnableProperty()).OnBurned.Subscribe(() => burning.PlayForward());
        memo.Add(new AudioTriggeredObject { _AudioName = "Fire_Catch", _Listeners = { PlayForward = caught } });
        // The new sheet is the old one with its burn played back. With 1.6 s of burning and 2 s of
        // waiting, it starts to return 3.6 s after it caught.
        ChannelRelay.On(burning.OnForwardComplete).After(RESTOCK_DELAY).Call(() => burning.PlayReverse());
    }

    static void PlaceFork(Transform locator)
    {
        var fork = LooseItems.Place(MODEL, "fork", locator, mass: 0.15f).HeldBy(new Vector3(0, 0.016f, -0.12f), radius: 0.014f);
        // The stab action and the seat at the tip are made inside the initializer, so the skewer
        // has both when it is added.
        fork.Object.Add(
            new Skewer
            {
                _StabAction = fork.Object.Add(new StabAction()),
                _Tip = LooseItems.PlaceSeat(fork.Object.Part("fork_tip").Transform, ForkTip, fork),
            }
        );
    }

    /// <summary>The sausage is deactivated when it is eaten, and comes back raw.</summary>
    static void PlaceSausage(Transform locator)
    {
        // The seat is where the sausage starts and also where Restock puts it back.
        var seat = Model.Load(MODEL).Place("plate", locator).Part("plate_seat").Transform;
        var item = LooseItems.Place(MODEL, "sausage", seat, mass: 0.12f, GameLayers.NO_HAND_PUSH);
        var sausage = item.Object;
        item.Fits(new AttachSettings { _AttachPoint = ForkTip, _noReactionRoutine = true });
        sausage.Add(new StabbableProperty());

        var browning = new Gradient((0, Color.WHITE), (0.5f, Color.Hex("#DDB278")), (1, Color.Hex("#946A52")));
        var cookable = sausage.Add(new CookableProperty { _cookSpeed = 0.2f });
        // The tint follows the cooked amount: white at 0, light brown at 0.5, dark brown at 1, and
        // blended in between, so 0.25 lies halfway from white to light brown.
        cookable.OnCooked.AddCallback(amount => sausage.Get<MeshRenderer>()!.Color = browning.Evaluate(amount));

        // The delay has to run on while the sausage's object is inactive, as it is what wakes it
        // again.
        item.MakeEdible(Color.Hex("#D98E7E")).OnEaten.Subscribe(() => item.CallLater(Restock, RESTOCK_DELAY));

        void Restock()
        {
            // Wakes the object first, so that putting it back and resetting it act on an active
            // sausage. The seat's pose is read at that moment, not remembered from Build.
            sausage.ActiveSelf = true;
            item.InteractiveObject.PutBack(new Pose(seat.Position, seat.Rotation));
            cookable.SetCookedAmount(0);
        }
    }

    /// <summary>Chillies come from the pool, and the player who eats one breathes fire.</summary>
    static void PlaceChillies(Transform locator)
    {
        var plate = Model.Load(MODEL).Place("plate", locator);
        // The first function makes a chilli and the second makes it edible. A chilli gets no
        // locator because the dispenser decides where it appears.
        var chillies = LooseItems.Supply(
            "chilli",
            ChilliPlate,
            static () => LooseItems.Place(MODEL, "chilli", locator: null, mass: 0.05f),
            vanishesAfter: 6,
            static chilli => chilli.MakeEdible(Color.Hex("#E0352F"), EdibleProperty.Type.Spicy)
        );
        // The seat is of the kind that the supply was given, so the chillies fit on it.
        plate.AddDispenser(LooseItems.PlaceSeat(plate.Part("plate_seat").Transform, ChilliPlate), chillies, hop: 0.012f);
    }
}
