using Vorlix;
using static NamedAssets;
using static Script;

// Karen in her brass dish, with her chalkboard, and the ice that her wish brings.
internal sealed partial class CEOOffice
{
    const string ICE_MODEL = "ceo-office/ice";

    KarenTestSubjectCharacter _karen = null!;
    Chalkboard _chalkboard = null!;

    void PlaceKaren()
    {
        var dish = Model.Load(ICE_MODEL).Place("dish", Locator("dish_place"));
        var foot = dish.Part("ice_place").Transform;
        // The board starts before Karen, who puts it away at once.
        if (OfficeVisits.IsEnding)
            PlaceFrozenThings(foot, dish.Part("board_place").Transform);

        _karen = CharacterBuilder.Place(VolunteerGraphs.Karen, foot, new KarenTestSubjectCharacter
        {
            _TPData = PointData(ICE),
            _ChalkboardData = OfficeItems.Chalkboard,
            _IceBlockID = OfficeIds.IceBlock,
            _frozenTransformSettings = new() { Position = foot.Position, Rotation = foot.Rotation },
            _initialStateOverrides = [new(Levels.Office, (int)TestSubjectCharacter.State.TalkedToPlayer)],
        }, new KarenTestSubjectAnim(), new KarenTestSubjectAnimEvents());
        if (!OfficeVisits.IsEnding)
            return;

        var problem = Problem("Karen").Say("Growth").Say("Scratch").Say("Wish");
        _karen.Speaks(KarenSpeaker, problem).Saved("Office_Karen");
        _karen.Object.Add(new BeckoningVolunteer { _Volunteer = _karen });
        PlaceShownBoard(problem);
    }

    /// <summary>Places the ice with the chalkboard in it, and the puddle that it melts into.</summary>
    void PlaceFrozenThings(Transform foot, Transform boardPlace)
    {
        _chalkboard = PlaceChalkboard(boardPlace);
        var ice = PlaceIce(foot);
        PlacePuddle(foot);
        // Board, puddle and Karen come free together: what is left of the ice slumps with the board.
        var slumps = Channel("Office_IceSlumps");
        When("Office_BoardIsFree", InState(_chalkboard, Chalkboard.State.Free), InState(ice, IceBlock.State.Frozen)).Raises(slumps);
        ChannelRelay.On(slumps).Call(ice.MeltCompletely);
    }

    Speaker KarenSpeaker => field ??= new(Mark("Karen's bubble", new Vector3(4.5f, 1.86f, 2.5f), yaw: 90)) { Scale = 0.75f };

    Chalkboard PlaceChalkboard(Transform place)
    {
        var item = LooseItems.Place(OFFICE_THINGS, "chalkboard", place, mass: 0.6f, fitsPocket: false, kind: OfficeItems.Chalkboard.Name);
        // By the lower edge of its frame, with the chart to the player.
        item.HeldBy(new Vector3(0, -0.18f, 0), ahead: -Vector3.UnitZ, radius: 0.016f);
        item.MakeIngredient(SummoningIngredient.Type.Chalkboard);
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.Easel });
        // What a stinger has to touch: the board, and a little air before it.
        item.Object.Add(new BoxCollider { Size = new Vector3(0.5f, 0.39f, 0.08f), IsTrigger = true });
        var chart = Place("Chart", item.Transform, new BoxCollider { Size = new Vector3(0.5f, 0.39f, 0.08f), IsTrigger = true }).Get<Collider>()!;
        When("Office_ChartWatered", ItemIn(chart, OfficeItems.Sponge)).Raises(OfficeChannels.SpongeOnBoard);
        var board = item.Object.Add(new Chalkboard
        {
            _Item = item,
            _BeeStingerItemData = OfficeItems.Stinger,
            _ScrapeParticlesController = item.Object.Add(new ParticleSystemController { _ParticleSystem = Place("Chalk dust", Root, VolunteerEffects.ChalkDust()).Get<ParticleSystem>()!, _startEnabled = false }),
            _iceBlockMeltAmountToFree = 0.75f,
            _Listeners = { OnIceBlockMeltUpdated = OfficeChannels.IceMeltUpdated },
        });
        Persist(item, "Office_Chalkboard");
        return board;
    }

    IceBlock PlaceIce(Transform foot)
    {
        const float WIDTH = 0.8f, HEIGHT = 2;       // metres
        var block = Model.Load(ICE_MODEL).Place("ice", foot);
        block.Add(new VXInstanceID { _Data = OfficeIds.IceBlock });
        block.Add(new Body { IsKinematic = true });
        // The block sinks as it melts, but this stays as tall: a flame held to Karen or her board still counts.
        var heated = Place("Heated ice", foot, new BoxCollider { Size = new Vector3(WIDTH, HEIGHT, WIDTH), Centre = new Vector3(0, HEIGHT / 2, 0), IsTrigger = true }, new Body { IsKinematic = true });
        heated.SetLayer(GameLayers.NO_GRAB);
        heated.ActiveSelf = false;
        var ice = block.Add(new IceBlock
        {
            _CookableProp = heated.Add(new CookableProperty { _cookSpeed = 0.125f }),
            _Renderer = block.Part("ice_clear").Get<Renderer>()!,
            _FrostRenderer = block.Get<Renderer>()!,
            _Collider = block.Add(new BoxCollider { Size = new Vector3(WIDTH, HEIGHT, WIDTH), Centre = new Vector3(0, HEIGHT / 2, 0), Surface = "Glass" }),
            _Delegates = { OnMeltUpdated = OfficeChannels.IceMeltUpdated },
        });
        ChannelRelay.On(ice.OnStateUpdated).Call(state => heated.ActiveSelf = state == (int)IceBlock.State.Frozen);
        ReachWatcher.Place("Ice tried", Mark("Middle of the ice", new Vector3(0, HEIGHT / 2, 0), parent: foot), HEIGHT / 3).Where(_ => ice.CurrentState == IceBlock.State.Frozen).Raise(OfficeChannels.IceTried);
        // Hands feel it, and it hides no teleport points.
        block.SetLayer(GameLayers.INTERACTABLE);
        return ice.Saved("Office_Ice");
    }

    void PlacePuddle(Transform foot)
    {
        const float WIDTH = 0.78f, DEPTH = 0.09f;   // metres
        var water = Place("Water", foot, new Body { IsKinematic = true });
        // Two boxes, an eighth of a turn apart, fill a round dish.
        foreach (var yaw in (float[])[0, 45])
            Mark("Water box", new Vector3(0, DEPTH / 2, 0), yaw, water.Transform).Object.Add(new BoxCollider { Size = new Vector3(WIDTH, DEPTH, WIDTH), IsTrigger = true });

        water.SetLayer(GameLayers.NO_GRAB);
        water.Add(new Puddle
        {
            _Renderer = Model.Load(ICE_MODEL).Place("puddle", foot).Get<Renderer>()!,
            _WetAction = water.Add(new WetAction { _StartingLiquidType = LiquidData.Type.Water, _liquidRenderType = WetAction.LiquidRenderType.None }),
            _IceBlockID = OfficeIds.IceBlock,
            _Listeners = { OnIceBlockMelt = OfficeChannels.IceMeltUpdated },
        }).Saved("Office_Puddle");
    }

    /// <summary>While Karen explains the problem, a likeness of the board is in her hand: the board itself is put away.</summary>
    void PlaceShownBoard(TextTreeData problem)
    {
        var shown = Prop("chalkboard", _karen.Object.Part("board_place").Transform);
        shown.ActiveSelf = false;
        ChannelRelay.On(problem.OnTreeStarted).Call(_ => shown.ActiveSelf = true);
        ChannelRelay.On(problem.OnTreeComplete).Call(_ => shown.ActiveSelf = false);
        ChannelRelay.On(problem.OnTreeCanceled).Call(_ => shown.ActiveSelf = false);
    }

    /// <summary>Places the likeness of an item, which nothing can touch.</summary>
    static SceneObject Prop(string item, Transform at)
    {
        var prop = Model.Load(OFFICE_THINGS).Place(item, at);
        prop.Transform.LocalScale = Vector3.One / at.Scale;
        foreach (var collider in prop.GetAllInChildren<Collider>())
            collider.Destroy();

        return prop;
    }

    void PlaceKarenRemarks()
    {
        var speaker = RemarkSpeaker.Place(_karen, VolunteerGraphs.Karen, KarenSpeaker);
        HintAt(ICE, VolunteerGraphs.Karen, speaker, "TakeBoard", () => IsFree(_karen) && !HasSponge, patience: 1.5f);
        var machine = FindPart<PopcornMachine>();
        HintAt(ICE, VolunteerGraphs.Karen, speaker, "WaterChart", () => IsFree(_karen) && HasSponge && !machine.HasCorn);
    }

    static bool IsFree(TestSubjectCharacter volunteer) => volunteer.CurrentState == TestSubjectCharacter.State.Released;

    bool HasSponge => _tammy.CurrentState == CEOOfficeTrainerCharacter.State.NoSponge;
}
