/// <summary>Bud on his stool, his way back from the video game, and what he brings along.</summary>
internal sealed class Bud(CEOOffice office) : RoomPart(office)
{
    const int STINGERS = 3;

    public BudTestSubjectCharacter Character { get; private set; } = null!;

    /// <summary>On the far side of Bud's hair from the television, which would seem to talk.</summary>
    public Speaker Speaker => field ??= new(Mark("Bud's bubble", new Vector3(-3.77f, 1.5f, 1.45f))) { Scale = 0.65f };

    public override void Build()
    {
        var seat = Model.Load("ceo-office/console").Place("stool", Locator("stool_place")).Part("seat").Transform;
        Character = CharacterBuilder.Place(
            VolunteerGraphs.Bud,
            seat,
            new BudTestSubjectCharacter
            {
                _TPData = OfficePlaces.Console,
                _HairFlames = null!,
                _HeldButterObj = null!,
                _BeeStingerAttachPoints = [],
                _WarpRendererGroups = [],
                _ButterData = OfficeItems.Butter,
                _EscapedFromGameLocationID = OfficeIds.EscapeLocation,
                _BeeStingerItemData = OfficeItems.Stinger,
                _WarpTubeData = OfficeIds.WarpTube,
                _Listeners = { OnVideoGameWon = OfficeChannels.GameWon.InEnding() },
                _initialStateOverrides = [new(Levels.Office, (int)TestSubjectCharacter.State.TalkedToPlayer)],
            },
            new BudTestSubjectAnim(),
            new BudTestSubjectAnimEvents()
        );
        Character._HeldButterObj = OfficeItems.PlaceProp("butter", Character.Object.Part("butter_place").Transform);
        TurnVisitorsToBud();
        if (OfficeVisits.IsEnding)
            PlaceWayBack(seat);
    }

    /// <summary>Whoever comes here wants to see Bud, or the game that he is in.</summary>
    void TurnVisitorsToBud()
    {
        var point = Point(OfficePlaces.Console);
        var game = point.Object.Get<Outlook>()!;
        game.Enabled = false;
        var view = Place("View of Bud", point.Transform, new Outlook { Yaw = -128, Pitch = 14 });
        // Whoever has won the game reads the message until there is something to see of Bud.
        ChannelRelay.On(Character.OnStateUpdated).Where(state => !IsArriving(state)).Call(TurnVisitors);
        ChannelRelay.On(Character.OnStateUpdated).Where(IsArriving).After(BudTestSubjectCharacter.TIME_TO_ARRIVAL).Call(TurnVisitors);

        void TurnVisitors(int state) => game.Enabled = !(view.ActiveSelf = state != (int)TestSubjectCharacter.State.Trapped);

        static bool IsArriving(int state) => state == (int)TestSubjectCharacter.State.Released && !LevelRestorer.IsRestoring;
    }

    /// <summary>What Bud has to say, and how he comes back from the video game.</summary>
    void PlaceWayBack(Transform seat)
    {
        seat.Object.Add(new VXInstanceID { _Data = OfficeIds.EscapeLocation });
        for (var i = 1; i <= STINGERS; i++)
            PlaceStinger($"Office_Stinger{i}", seat);

        var tube = Model.Load("ceo-office/console").Place("warp_tube", Locator("television_place"));
        tube.Add(new VXInstanceID { _Data = OfficeIds.WarpTube });
        tube.Add(new TVWarpTube { _Renderer = tube.Get<Renderer>()! });

        Character._HairFlames = PlaceHairFlames(Character.Object.Part("flames").Transform);
        Character._BeeStingerAttachPoints = [.. Enumerable.Range(1, STINGERS).Select(PlaceHemPoint)];
        Character._WarpRendererGroups =
        [
            .. Character
                .Object.GetAllInChildren<Renderer>()
                .SelectMany(static renderer => renderer.Materials)
                .Distinct()
                .Select(Dissolving),
        ];
        var (problem, back) = (
            VolunteerProblem.PlaceTree("Bud", Root).Say("Butter").Say("Level"),
            new TextTreeData { Name = "Bud_Back" }
                .Say("Bees")
                .Say("Pull")
                .Say("Warm")
        );
        Character.Speaks(Speaker, problem, back).Saved("Office_Bud");
        Character.Object.Add(new BeckoningVolunteer { _Volunteer = Character });

        Sequence("Office_Warp", SaveNow(), WaitSeconds(4), Together(LookAtPlayer(OfficeCast.Bud), Talk(OfficeCast.Bud, back).InTurn()))
            .StartedBy(OfficeChannels.GameWon);
    }

    ButterGuyHairFlames PlaceHairFlames(Transform quiff)
    {
        // Metres. The large flame rises from the roots, behind the hair, or it would cut through the curl. Tongues lick around that.
        const float FLAME_HEIGHT = 0.95f;
        var roots = new Vector3(0, -0.34f, -0.18f);
        (Vector3 Foot, float Height)[] tongues =
        [
            (new(-0.2f, -0.3f, -0.1f), 0.6f),
            (new(0.2f, -0.3f, -0.1f), 0.66f),
            (new(-0.27f, -0.24f, 0.08f), 0.34f),
            (new(0.28f, -0.22f, 0.08f), 0.38f),
            (new(-0.13f, -0.3f, 0.19f), 0.3f),
            (new(0.16f, -0.31f, 0.18f), 0.36f),
            (new(0.03f, -0.05f, 0.15f), 0.34f),
        ];
        // Before the forehead, so that the face glows.
        var light = new Light
        {
            Color = Color.Hex("#FF5A1E"),
            Intensity = 4,
            Range = 2,
        };
        Place("Glow of the hair", quiff, light).Transform.LocalPosition = new Vector3(0, -0.28f, 0.5f);
        // So that something can be held to it. As wide as hair and flame, since Bud sways.
        Place(
            "Quiff",
            quiff,
            new CapsuleCollider
            {
                Radius = 0.17f,
                Height = 0.6f,
                Surface = "Clothing",
            },
            new Body { IsKinematic = true }
        );
        return quiff.Object.Add(
            new ButterGuyHairFlames
            {
                _BurnAction = quiff.Object.Add(new BurnAction()),
                _FlameFX = FlameAt(roots, FLAME_HEIGHT),
                _Tongues = [.. tongues.Select(tongue => FlameAt(tongue.Foot, tongue.Height))],
                _Light = light,
                _sphereCheckSettings = new()
                {
                    _Origin = quiff,
                    _radius = 0.35f,
                    _LayerMask = Layers.ALL,
                    _QueryTriggers = TriggerMode.Ignore,
                },
            }
        );

        BezierMeshFlame FlameAt(Vector3 foot, float height) => BezierMeshFlame.Create(Mark("Burning hair", foot, parent: quiff), height);
    }

    /// <summary>
    /// A place for a stinger, which only Bud's return from the game fills. It follows his hem, but isn't switched off with him.
    /// </summary>
    ItemAttachPoint PlaceHemPoint(int number)
    {
        var (hem, seat) = (Character.Object.Part($"sting_{number}").Transform, Place($"Hem {number}", Character.Transform));
        seat.Add(new ParentConstraint()).AddSource(hem);
        seat.Transform.SetPose(hem.Position, hem.Rotation);
        seat.Add(new VXInstanceID { _Data = Asset<VXInstanceIDData>($"Office_BudHem{number}") });
        seat.Add(new SphereCollider { Radius = 0.02f, IsTrigger = true });
        return seat.Add(new ItemAttachPoint { _Data = OfficeItems.BudHem, _mustBeActivated = true });
    }

    static void PlaceStinger(string id, Transform at)
    {
        var item = BeeStinger.Place(at, OfficeItems.Stinger, StabAction.EventType.Both, tipRadius: 0.05f);
        item.Object.Name = id;
        item.Fits(new AttachSettings { _AttachPoint = OfficeItems.BudHem, _noReactionRoutine = true });
        item.MakeIngredient(SummoningIngredient.Type.Bee);
        item.Object.Add(new StartDisabled());
        SaveObject.Persist(item.Object, id, new SavableAttachable());
    }

    static BudTestSubjectCharacter.RendererGroup Dissolving(Material material) =>
        new() { defaultMat = material, dissolveMat = material.With(Surface.DISSOLVE) };
}
