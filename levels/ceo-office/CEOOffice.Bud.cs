using Vorlix;
using Vorlix.Locomotion;
using static NamedAssets;
using static Script;

// Bud on his stool, his way back from the video game, and what he brings along.
internal sealed partial class CEOOffice
{
    const int STINGERS = 3;
    const float HAND_AT_FLAME = 0.35f;      // metres from the middle of Bud's quiff

    BudTestSubjectCharacter _bud = null!;

    void PlaceBud()
    {
        var seat = Model.Load("ceo-office/console").Place("stool", Locator("stool_place")).Part("seat").Transform;
        var bud = new BudTestSubjectCharacter
        {
            _TPData = PointData(CONSOLE),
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
        };
        _bud = CharacterBuilder.Place(VolunteerGraphs.Bud, seat, bud, new BudTestSubjectAnim(), new BudTestSubjectAnimEvents());
        bud._HeldButterObj = Prop("butter", bud.Object.Part("butter_place").Transform);
        if (OfficeVisits.IsEnding)
            PlaceWayBack(bud, seat);
    }

    /// <summary>What Bud has to say, and how he comes back from the video game.</summary>
    void PlaceWayBack(BudTestSubjectCharacter bud, Transform seat)
    {
        seat.Object.Add(new VXInstanceID { _Data = OfficeIds.EscapeLocation });
        for (var i = 1; i <= STINGERS; i++)
            PlaceStinger($"Office_Stinger{i}", seat);

        var tube = Model.Load("ceo-office/console").Place("warp_tube", Locator("television_place"));
        tube.Add(new VXInstanceID { _Data = OfficeIds.WarpTube });
        tube.Add(new TVWarpTube { _Renderer = tube.Get<Renderer>()! });

        bud._HairFlames = PlaceHairFlames(bud.Object.Part("flames").Transform);
        bud._BeeStingerAttachPoints = [.. Enumerable.Range(1, STINGERS).Select(PlaceHemPoint)];
        bud._WarpRendererGroups = [.. bud.Object.GetAllInChildren<Renderer>().SelectMany(static renderer => renderer.Materials).Distinct().Select(Dissolving)];
        var (problem, back) = (Problem("Bud").Say("Butter").Say("Level"), new TextTreeData { Name = "Bud_Back" }.Say("Bees").Say("Pull").Say("Warm"));
        // The television, before which Bud's later bubbles stand, isn't there yet.
        bud.Speaks(new Speaker(Mark("Bud's first bubble", new Vector3(-4.5f, 1.74f, 2.45f), yaw: -90)) { Scale = 0.75f }, problem);
        bud.Speaks(BudSpeaker, back).Saved("Office_Bud");
        bud.Object.Add(new BeckoningVolunteer { _Volunteer = bud });

        Sequence("Office_Warp",
            SaveNow(),
            WaitSeconds(4),
            Together(LookAtPlayer(OfficeCast.Bud), Talk(OfficeCast.Bud, back).InTurn())).StartedBy(OfficeChannels.GameWon);
    }

    /// <summary>Before the top of the television. On its far side from Bud, the television would seem to talk.</summary>
    Speaker BudSpeaker => field ??= new(Mark("Bud's bubble", new Vector3(-4.3f, 1.83f, 2.8f), yaw: -90))
    {
        Scale = 0.6f,
        Elsewhere = [new(PointData(ICE), Mark("Bud's bubble at the ice", new Vector3(4.55f, 1.9f, 0.85f), yaw: 90))],
    };

    ButterGuyHairFlames PlaceHairFlames(Transform quiff)
    {
        const float FLAME_HEIGHT = 0.75f;           // metres; wide enough to rise on all sides of the quiff
        var light = new Light { Color = Color.Hex("#FFD08A"), Intensity = 0.6f, Range = 2 };
        quiff.Object.Add(light);
        // So that something can be held to it.
        Place("Quiff", quiff, new CapsuleCollider { Radius = 0.1f, Height = 0.5f, Surface = "Clothing" }, new Body { IsKinematic = true });
        return quiff.Object.Add(new ButterGuyHairFlames
        {
            _BurnAction = quiff.Object.Add(new BurnAction()),
            _FlameFX = BezierMeshFlame.Create(quiff, FLAME_HEIGHT),
            _Light = light,
            _sphereCheckSettings = new() { _Origin = quiff, _radius = 0.35f, _LayerMask = Layers.ALL, _QueryTriggers = TriggerMode.Ignore },
        });
    }

    /// <summary>A place for a stinger, which only Bud's return from the game fills. It follows his hem, but isn't switched off with him.</summary>
    ItemAttachPoint PlaceHemPoint(int number)
    {
        var (hem, seat) = (_bud.Object.Part($"sting_{number}").Transform, Place($"Hem {number}", _bud.Transform));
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

    static BudTestSubjectCharacter.RendererGroup Dissolving(Material material) => new() { defaultMat = material, dissolveMat = material.With(Surface.DISSOLVE) };

    void PlaceBudRemarks()
    {
        // Seconds. Without this hint nobody thinks of the hat as a torch.
        const float THAW_PATIENCE = 4;
        var speaker = RemarkSpeaker.Place(_bud, VolunteerGraphs.Bud, BudSpeaker);
        HintAt(CONSOLE, VolunteerGraphs.Bud, speaker, "Thaw", NeedsFlame, THAW_PATIENCE);
        // Bud calls it over to Karen's place, too.
        var thaw = StuckAt(ICE, $"{VolunteerGraphs.Bud.Name}_Thaw", NeedsFlame, THAW_PATIENCE);
        ChannelRelay.On(OfficeChannels.IceTried).Where(_ => NeedsFlame()).Raise(thaw);
        HintAt(CONSOLE, VolunteerGraphs.Bud, speaker, "Darts", () => IsFree(_bud) && IsFree(_karen) && IsLunchUp);

        // One game was enough.
        var isOver = speaker.Remarks("GameOver");
        foreach (var push in (BasicEventData[])[OfficeChannels.ConsoleButtonPushed, OfficeChannels.ConsoleRefused])
            ChannelRelay.On(push).Where(_ => IsFree(_bud)).After(0.4f).Call(isOver);

        // Not in the last scene, in which the burning hat is put away.
        ChannelRelay.On(OfficeChannels.HatBurns).UnlessRestoring().Is(false).Where(_ => IsFree(_bud) && !VXTeleportManager.GetLocked()).Call(speaker.Remarks("HatOut"));

        var handAtFlame = Channel("Office_HandAtFlame");
        When("Bud_HandAtFlame", new PlayerProximityCondition { _OptionalProximityCenter = _bud._HairFlames.Transform, _radius = HAND_AT_FLAME, _trackHead = false, _activatesItself = true }).Raises(handAtFlame);
        ChannelRelay.On(handAtFlame).Where(_ => _bud._HairFlames.IsBurning && !HoldsFuel(isRight: false) && !HoldsFuel(isRight: true)).Call(speaker.Answers("Flame"));

        bool NeedsFlame() => IsFree(_bud) && !IsFree(_karen) && ItemManager.GetComponentOnItem<FlamableProperty>(OfficeItems.StrawHat) is { IsOnFire: false };
        static bool HoldsFuel(bool isRight) => AvatarHands.On(isRight)?.Held?.Get<FlamableProperty>() is not null;
    }
}
