/// <summary>
/// The brass dish in which Karen stands. Her wish fills it with ice, in which her chalkboard is frozen, and the ice melts into a puddle.
/// Build it before Karen, who puts the board away as soon as she starts.
/// </summary>
internal sealed class IceDish(CEOOffice office) : RoomPart(office)
{
    const string MODEL = "ceo-office/ice";

    public Transform Middle { get; private set; } = null!;

    /// <summary>Set in the ending only.</summary>
    public Chalkboard Chalkboard { get; private set; } = null!;

    public override void Build()
    {
        var dish = Model.Load(MODEL).Place("dish", Locator("dish_place"));
        Middle = dish.Part("ice_place").Transform;
        var boardStand = dish.Part("board_stand");
        boardStand.ActiveSelf = false;
        if (!OfficeVisits.IsEnding)
            return;

        Chalkboard = PlaceChalkboard(dish.Part("board_place").Transform);
        // While Karen has the board, the empty stand would hide her.
        ChannelRelay.On(Chalkboard.OnStateUpdated).Call(state => boardStand.ActiveSelf = state != (int)Chalkboard.State.Normal);
        var stand = PlaceStand(dish.Part("board_place"));
        var ice = PlaceIce();
        PlacePuddle();
        // Board, puddle and Karen come free together: what is left of the ice slumps, and the board stays on its stand.
        var slumps = Channel("Office_IceSlumps");
        When("Office_BoardIsFree", InState(Chalkboard, Chalkboard.State.Free), InState(ice, IceBlock.State.Frozen)).Raises(slumps);
        ChannelRelay.On(slumps).Call(() => Chalkboard._Item.AttachableItem!.ForceAttach(stand)).Call(ice.MeltCompletely);
    }

    /// <summary>It takes the board back, but not before that is free.</summary>
    ItemAttachPoint PlaceStand(SceneObject place)
    {
        var stand = place.AddAttachPoint(OfficeItems.ChalkboardStand, new SphereCollider { Radius = 0.15f });
        stand.SetCanAttachWithTrigger(false);
        ChannelRelay.On(Chalkboard.OnStateUpdated).Call(state => stand.SetCanAttachWithTrigger(state == (int)Chalkboard.State.Free));
        ReachAnswer.Place("Stand empty", stand.Transform, size: 0.2f, "Attach_Empty", item =>
            item is null && Chalkboard.IsFree && stand.AttachedItem is null
        );
        return stand;
    }

    Chalkboard PlaceChalkboard(Transform place)
    {
        var item = LooseItems.Place(
            OfficeItems.MODEL,
            "chalkboard",
            place,
            mass: 0.6f,
            fitsPocket: false,
            kind: OfficeItems.Chalkboard.Name
        );
        // With the chart to the player.
        item.Object.Add(new ItemGrip { _ahead = -Vector3.UnitZ });
        item.MakeIngredient(SummoningIngredient.Type.Chalkboard);
        item.Fits(
            new AttachSettings { _AttachPoint = OfficeItems.Easel },
            new AttachSettings { _AttachPoint = OfficeItems.ChalkboardStand, _noReactionRoutine = true }
        );
        // What a stinger has to touch: the board, and a little air before it.
        item.Object.Add(new BoxCollider { Size = new Vector3(0.5f, 0.39f, 0.08f), IsTrigger = true });
        var chart = Place("Chart", item.Transform, new BoxCollider { Size = new Vector3(0.5f, 0.39f, 0.08f), IsTrigger = true })
            .Get<Collider>()!;
        When("Office_ChartWatered", ItemIn(chart, OfficeItems.Sponge)).Raises(OfficeChannels.SpongeOnBoard);
        var board = item.Object.Add(
            new Chalkboard
            {
                _Item = item,
                _BeeStingerItemData = OfficeItems.Stinger,
                _ScrapeParticlesController = item.Object.Add(
                    new ParticleSystemController
                    {
                        _ParticleSystem = Place("Chalk dust", VolunteerEffects.ChalkDust()).Get<ParticleSystem>()!,
                        _startEnabled = false,
                    }
                ),
                _iceBlockMeltAmountToFree = 0.75f,
                _Listeners = { OnIceBlockMeltUpdated = OfficeChannels.IceMeltUpdated },
            }
        );
        item.PersistWithState("Office_Chalkboard");
        return board;
    }

    IceBlock PlaceIce()
    {
        const float WIDTH = 0.8f; // metres
        const float HEIGHT = 2; // metres
        var block = Model.Load(MODEL).Place("ice", Middle);
        block.Add(new VXInstanceID { _Data = OfficeIds.IceBlock });
        block.Add(new Body { IsKinematic = true });
        // The block sinks as it melts, but this stays as tall: a flame held to Karen or her board still counts.
        var heated = Place(
            "Heated ice",
            Middle,
            new BoxCollider
            {
                Size = new Vector3(WIDTH, HEIGHT, WIDTH),
                Centre = new Vector3(0, HEIGHT / 2, 0),
                IsTrigger = true,
            },
            new Body { IsKinematic = true }
        );
        heated.SetLayer(GameLayers.NO_GRAB);
        heated.ActiveSelf = false;
        var ice = block.Add(
            new IceBlock
            {
                _CookableProp = heated.Add(new CookableProperty { _cookSpeed = 0.125f }),
                _Renderer = block.Part("ice_clear").Get<Renderer>()!,
                _FrostRenderer = block.Get<Renderer>()!,
                _Collider = block.Add(
                    new BoxCollider
                    {
                        Size = new Vector3(WIDTH, HEIGHT, WIDTH),
                        Centre = new Vector3(0, HEIGHT / 2, 0),
                        Surface = "Glass",
                    }
                ),
                _Delegates = { OnMeltUpdated = OfficeChannels.IceMeltUpdated },
            }
        );
        ChannelRelay.On(ice.OnStateUpdated).Call(state => heated.ActiveSelf = state == (int)IceBlock.State.Frozen);
        ReachWatcher
            .Place("Ice tried", Mark("Middle of the ice", new Vector3(0, HEIGHT / 2, 0), parent: Middle), HEIGHT / 3)
            .Where(_ => ice.CurrentState == IceBlock.State.Frozen)
            .Raise(OfficeChannels.IceTried);
        // Hands feel it, and it hides no teleport points.
        block.SetLayer(GameLayers.INTERACTABLE);
        return ice.Saved("Office_Ice");
    }

    void PlacePuddle()
    {
        const float WIDTH = 0.78f; // metres
        const float DEPTH = 0.09f; // metres
        const float RIPPLES = 0.4f;
        var water = Place("Water", Middle, new Body { IsKinematic = true });
        // Two boxes, an eighth of a turn apart, fill a round dish.
        foreach (var yaw in (float[])[0, 45])
            Mark("Water box", new Vector3(0, DEPTH / 2, 0), yaw, water.Transform)
                .Object.Add(new BoxCollider { Size = new Vector3(WIDTH, DEPTH, WIDTH), IsTrigger = true });

        water.SetLayer(GameLayers.NO_GRAB);
        var surface = Model.Load(MODEL).Place("puddle", Middle).Get<Renderer>()!;
        surface.SetInstancedProperty(InteractiveLiquidSurface.IMPACT_POINT, Middle.Position);
        surface.SetInstancedProperty(InteractiveLiquidSurface.IMPACT_INTENSITY, RIPPLES);
        var puddle = new Puddle
        {
            _Renderer = surface,
            _WetAction = water.Add(
                new WetAction { _StartingLiquidType = LiquidData.Type.Water, _liquidRenderType = WetAction.LiquidRenderType.None }
            ),
            _IceBlockID = OfficeIds.IceBlock,
            _Listeners = { OnIceBlockMelt = OfficeChannels.IceMeltUpdated },
        };
        water.Add(puddle).Saved("Office_Puddle");
    }
}
