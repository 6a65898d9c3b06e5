/*
 * Places the summoning table, with its sockets, crystal ball and recipe scroll, and the things
 * that go into it or come out. Its recipes are fixed here: Cow and Bee give a battery from the
 * pool, Chalkboard and Water give the corn. Batteries and corn are made before the table, because
 * the recipes refer to them, and the ball after it, because ball and table refer to each other.
 * Whether a summoning is going on is told by one channel, which the chalk on the table follows.
 * Batteries, corn, butter and cheese are loose items whose state is saved only in the ending.
 */
using Vorlix;
using static MovementData;
using static NamedAssets;
using static Script;
using static SummoningIngredient.Type;

// The summoning table with its ball and its scroll, and what can be summoned there.
internal sealed partial class CEOOffice
{
    const string SUMMONING = "ceo-office/summoning", OFFICE_THINGS = "ceo-office/things";
    const float SCROLL_TRAVEL = 0.35f;      // metres

    static readonly Color _ballYes = Color.Hex("#5CFF7A"), _ballNo = Color.Hex("#FF4A3D");

    /// <summary>The CEO's lunch.</summary>
    Item _cheese = null!;

    void PlaceSummoning()
    {
        // Near enough for the right hand to reach the result at the table's far left.
        var table = Model.Load(SUMMONING).Place("table", Mark("Summoning", new Vector3(-4.1f, 0, 5.92f), yaw: 90));
        // The arguments are evaluated first, so the batteries and the corn exist by the time the
        // recipes are written.
        PlaceSummoningTable(table, PlaceBatteryPool(table.Transform), PlaceCorn(table.Transform));
        PlaceScroll(table.Part("scroll"));
        // Nobody sees the floor between the table and the wall.
        Mark("Behind the summoning table", new Vector3(-4.5f, 0, 5.95f)).Object.Add(new VXInvalidSettleVolume { _size = new Vector3(1, 0.85f, 1.4f) });
        PlaceSafe();
        PlaceButter();
        PlaceCheese();
    }

    void PlaceSummoningTable(SceneObject model, BatteryPool batteries, Item corn)
    {
        // Raised by the table when a summoning starts or stops, and heard by the chalk below.
        var isSummoning = Channel<BoolEventData>("Office_IsSummoning");
        // Two seats: a battery may still lie there when the corn appears.
        var result = LooseItems.PlaceHolder(model.Part("result_place").Transform, OfficeItems.Result);
        result._maxObjectsToAttach = 2;

        // A recipe names either a pool or a single item as its result. The pool holds two
        // batteries, so that recipe has a second one to give; the corn is there once.
        var table = model.Add(new SummoningTable
        {
            _ResultAttachPoint = result,
            _IngredientAttachPoints = [PlaceSocket(model, 1), PlaceSocket(model, 2)],
            _SummoningParticles = SummoningEffects.PlaceCast(model),
            _recipes = [new() { _BatteryPool = batteries, _ingredients = [Cow, Bee] }, new() { _ResultItemData = corn.Data, _ingredients = [SummoningIngredient.Type.Chalkboard, Water] }],
            _Delegates = { OnSummoningToggled = isSummoning },
        });
        // Ball and table need each other. The table comes first, is handed to the ball, and gets
        // the ball assigned here, before it is registered for saving and before the watcher below
        // uses the ball's transform.
        table._CrystalBall = PlaceCrystalBall(model.Part("ball"), table);
        table.SavedInEnding(OfficeIds.SummoningTable.Name);
        // A hand on the ball that has nothing to show for it.
        ReachWatcher.Place("Ball tried", table._CrystalBall.Transform, size: 0.1f).Where(item => item is null && !table.IsSummoning && table.CurrentState != SummoningTable.State.CorrectIngredients)
            .Call(_ => VXAudioManager.PlaySound3DAtTransform("CrystalBall_Fail", table._CrystalBall.Transform));

        ChannelRelay.On(SummoningResult.OnItemSummoned).Call(() => Effects.Spawn(Effects.StarBurst, result.Transform.Position + new Vector3(0, 0.12f, 0)));

        // The same channel plays it both ways: the chalk's value rises to 1 in 0.6 s when the
        // summoning starts, and falls back to 0 in 0.2 s when it stops.
        model.Part("chalk").Add(new InstancedFloatTriggeredObject
        {
            _Renderers = [model.Part("chalk").Get<Renderer>()!],
            _ForwardTween = { _value = 1, _changeTime = 0.6f },
            _ReverseTween = { _value = 0, _changeTime = 0.2f },
            _Listeners = { PlayForwardOrReverse = isSummoning },
        });
    }

    /// <summary>
    /// Number 1 takes the model's socket_1 and socket_ring_1 and the id ending in _1, so the model
    /// must have both parts for each number. The returned component sits on the same object as the
    /// attach point that it wraps.
    /// </summary>
    static SummoningAttachPoint PlaceSocket(SceneObject table, int number)
    {
        var ring = table.Part($"socket_ring_{number}").Transform;
        var point = AttachRing.Place(table.Part($"socket_{number}").Transform, OfficeItems.Ingredient, $"Office_SummoningIngredient_{number}", ring, radius: 0.11f, height: 0.05f, number);
        return point.Object.Add(new SummoningAttachPoint { _AttachPoint = point });
    }

    CrystalBall PlaceCrystalBall(SceneObject ball, SummoningTable table)
    {
        // The first renderer found is taken for the clear glass, so the order of the meshes in the
        // model matters.
        var renderers = ball.GetAllInChildren<MeshRenderer>();
        // Only values that a material has can be blended, so the clear glass has them too.
        renderers[0].Material = Tinted(Color.WHITE, glow: 0);
        // A turn in 9 s, which is 40 degrees a second.
        ball.Part("ball_mist").Add(new LoopingSpinner { _space = LoopingMoverBase.Space.Local, _movement = new Vector3(0, 360, 0), _loopTimeOrSpeed = 9 });
        return ball.Add(new CrystalBall
        {
            _InteractionCenter = ball.Transform,
            // Wider than the ball: the summoning begins while the hand still approaches, so that a press of 3.5 s suffices.
            _interactionRadius = 0.25f,
            _SummoningTable = table,
            _PlayerNearSummoningTableCondition = When("Office_AtTable", PlayerAt(PointData(TABLE))),
            _BallParticles = SummoningEffects.PlaceGlow(ball, _ballYes),
            _BallRenderers = [.. renderers],
            _correctMat = Tinted(_ballYes, glow: 0.5f),
            _incorrectMat = Tinted(_ballNo, glow: 0.5f),
            _colorChangeSpeed = 2.5f,
        });

        // Works on a copy, since the transparent material is shared. The strength of the glow goes
        // into the emission colour's alpha. Even a glow of 0 sets the property, so that all three
        // materials have the same ones to blend.
        static Material Tinted(Color color, float glow)
        {
            var material = Material.Transparent.Copy();
            material.Color = color;
            material.Properties.Set(ShaderProps.EMISSION_COLOR, color.WithAlpha(glow));
            return material;
        }
    }

    void PlaceScroll(SceneObject scroll)
    {
        // The scroll hides its recipes whenever its sheet settles. The sheet also settles when pulled down to be read, which the scroll must not hear.
        const int ROLLED_UP = 1;
        // The sheet reports to the first channel, and the scroll listens only to the second.
        var (settled, rolledUp) = (Channel<IntEventData>("Office_ScrollSettled"), Channel<IntEventData>("Office_ScrollRolledUp"));
        // The number is the index into the slider's _locations: 0 is pulled down by 0.35 m, 1 is
        // rolled up. Only 1 is passed on, so whoever reorders the locations must change ROLLED_UP
        // too.
        ChannelRelay.On(settled).Where(static location => location == ROLLED_UP).Raise(rolledUp);
        var pull = scroll.Part("pull");
        LocalisedText.Place(scroll.Part("scroll_text").Transform, "Office_Scroll_Title", Palette.Ink, size: 0.026f, maxWidth: 0.28f);
        // The limits and the places to settle use the same SCROLL_TRAVEL, so the sheet comes to
        // rest at either end of its way.
        scroll.Add(new SummoningScroll
        {
            _PullOutPiece = Controls.Configure(pull, new AnchoredSlider
            {
                _Movement = Asset(new MovementData { Name = "SummoningScroll", _axis = MovementAxis.Y, _hasLimits = true, _Limits = new(-SCROLL_TRAVEL, 0) }),
                _StartOffset = new(true, true, 1),
                _SettleOptions = new() { _useSettle = true, _speed = 0.9f, _easeType = Ease.InOutQuad, _locations = [-SCROLL_TRAVEL, 0] },
                _clickTerm = "Summoning_Scroll",
                _Delegates = { OnSettle = settled },
            }),
            _ScrollSprites = [WriteRecipe("energy_text", "Office_Scroll_Energy"), WriteRecipe("forecast_text", "Office_Scroll_Forecast")],
            _StenciledObjects = [pull.Part("sheet")],
            _PullOutStandInRenderer = pull.Part("sheet_edge").Get<Renderer>()!,
            _Listeners = { OnPullOutPieceSettle = rolledUp },
        });

        // Written on the sheet, so that the recipe moves with it. The renderer is returned because
        // the scroll hides and shows the recipes by it.
        Renderer WriteRecipe(string spot, string term) => LocalisedText.Place(pull.Part(spot).Transform, term, Palette.Ink, size: 0.02f, maxWidth: 0.3f);
    }

    // ---- what is summoned

    static BatteryPool PlaceBatteryPool(Transform table)
    {
        // Created before the pool, which deactivates its batteries: components that are added to an inactive battery don't find its colliders.
        CEOOfficeBattery[] batteries = [PlaceBattery(table, "Office_FirstBattery"), PlaceBattery(table, OfficeIds.SecondBattery.Name)];
        // The pool gets batteries that are complete, with their attachments and saving already set
        // up.
        return new SceneObject("Battery pool", table).Add(new BatteryPool { _BatteryInstances = batteries });
    }

    static CEOOfficeBattery PlaceBattery(Transform at, string id)
    {
        var battery = LooseItems.Place(OFFICE_THINGS, "battery", at, mass: 0.3f, kind: OfficeItems.Battery.Name);
        // Both batteries come from the same model part, so each is named after its id to tell them
        // apart.
        battery.Object.Name = id;
        // The batteries' seat is at -0.045 m and the corn's at 0.045 m, so the two lie 9 cm apart
        // in the one result holder.
        battery.MakeSummonable(SeatAt(-0.045f));
        // A battery fits the console as well as the projector's sockets, so the player can move it
        // from one to the other.
        var attachable = battery.Fits(new AttachSettings { _AttachPoint = OfficeItems.Console }, new AttachSettings { _AttachPoint = OfficeItems.ProjectorBattery });
        SaveObject.Persist(battery.Object, id, new SavableAttachable()).OnlyInEnding();
        return battery.Object.Add(new CEOOfficeBattery { _AttachableItem = attachable });
    }

    static Item PlaceCorn(Transform table)
    {
        var corn = LooseItems.Place("ceo-office/popcorn", OfficeItems.Corn.Name, table, mass: 0.3f);
        corn.MakeSummonable(SeatAt(0.045f));
        // The hopper is the only place it fits, and is marked as final.
        corn.Fits(new AttachSettings { _AttachPoint = OfficeItems.Hopper, _finalAttachPoint = true });
        SaveObject.Persist(corn.Object, "Office_Corn", new SavableAttachable()).OnlyInEnding();
        // Added after everything else, so that the corn is complete before it is switched off to
        // wait for its summoning.
        corn.Object.Add(new StartDisabled());
        return corn;
    }

    /// <summary>A seat beside the middle of the result socket.</summary>
    static TransformSettings SeatAt(float x) => new() { Position = new Vector3(x, 0, 0) };

    // ---- what it is summoned from; the rest comes from Bud, Karen and Tammy

    void PlaceButter()
    {
        const float STOOL_HEIGHT = 0.27f;       // metres

        var butter = LooseItems.Place(OFFICE_THINGS, "butter", Locator("stool_place"), mass: 0.25f, kind: OfficeItems.Butter.Name);
        // The item is first put at the stool's own place, and is then raised by the stool's height
        // to lie on top.
        butter.Transform.Position += new Vector3(0, STOOL_HEIGHT, 0);
        // Butter and cheese are both made a Cow, so either of them goes with a Bee to give a
        // battery.
        butter.Object.Add(new CEOOfficeButter { _SummoningIngredient = butter.MakeIngredient(Cow), _DisabledLevels = [Levels.Office] });
        // Both are needed: the state tells whether the butter can be used, the attachment where it
        // has been put.
        SaveObject.Persist(butter.Object, "Office_Butter", new SavableStateMachine(), new SavableAttachable()).OnlyInEnding();
    }

    void PlaceCheese()
    {
        // Placed without a locator, so its position is given on the next line, converted from the
        // room's coordinates to the world's.
        _cheese = LooseItems.Place(OFFICE_THINGS, "cheese", locator: null, mass: 0.4f, kind: OfficeItems.Cheese.Name);
        _cheese.Transform.Position = Root.PointToWorld(new Vector3(-1.2f, 0.02f, 4.4f));
        // Can't be picked up at first; that has to be allowed later, from elsewhere.
        _cheese.InteractiveObject.startCanBeSelected = false;
        _cheese.MakeIngredient(Cow);
        // Starts on the balloon's string, in the pose that CheeseHang gives it there.
        _cheese.Fits(new AttachSettings { _AttachPoint = OfficeItems.BalloonString, _noReactionRoutine = true, _TransformData = CheeseHang })
            ._OptionalStartingAttachPoint = new(OfficeItems.BalloonString);
        SaveObject.Persist(_cheese.Object, OfficeIds.Cheese.Name, new SavableAttachable()).OnlyInEnding();
    }
}
