// The sky on its track: sun and moon, a cloud that hangs too low, and the pterodactyl.
internal sealed partial class DinosaurWing
{
    void PlaceSky()
    {
        const float NIGHT_RISE = 1.5f; // metres

        var (pushed, over) = (SkyPushed, Channel("Dinosaurs_SkyOver"));

        var track = Set.Part("track");
        track.Add(
            new DinoCeilingTrack
            {
                _movementAmount = 90,
                _Listeners = { buttonPressed = pushed },
                _Delegates = { OnMovementComplete = over },
            }
        );
        PlaceButton("sky", "Dinosaurs_Sky", pushed, over);
        ChannelRelay.On(pushed).Call(ReachAnswer.PlaceWords(Locator("sky_button"), "Dinosaurs_SkyTurns"));

        CreatureBuilder
            .Place(Creatures.Alto, Locator("cloud_seat"), new PlaceholderZedAveve())
            .StartingOn(PlaceCreatureSeat("cloud_seat", "Cloud"))
            .OnlyByDay();
        // The picture over the case shows a cloud, which is fog.
        var hasFog = Happened(AnnexChannels.CanisterTaken);
        ReachAnswer
            .Place(
                "Dinosaurs_CloudTried",
                Locator("cloud_seat"),
                size: 0.3f,
                "Dinosaurs_CloudFelt",
                _ => !hasFog.AllConditionsMet,
                advice: "Dinosaurs_LightInFog"
            )
            .OnlyByDay();
        // By night nobody has to reach the cloud, which would hang before the player's face after two turns.
        if (Shifts.IsOvertime)
            Set.Part("low_cloud").Transform.LocalPosition += NIGHT_RISE * Vector3.UnitY;

        PlaceNeck();
        PlaceKite();
        PlaceFeathers();
    }

    void PlaceCatapult()
    {
        // Wide enough for an egg that is laid anywhere on the catapult.
        var cup = PlaceAttachPoint(Locator("catapult_cup"), AnnexItems.CatapultCup, new SphereCollider { Radius = 0.45f });
        var catapult = Set.Part("catapult");
        (cup._Front, cup._isForFittingOnly) = (catapult, Shifts.IsOvertime);
        catapult.Add(
            new DinoCatapult
            {
                _CatapultArmTransform = Locator("catapult_arm"),
                _CatapultAttachPoint = cup,
                _LaunchTarget = Locator("catapult_target"),
                _Listeners = { OnCatapultFired = CatapultFired },
            }
        );
        ReachAnswer
            .PlaceWobble(
                Locator("catapult_arm").Object,
                size: 0.35f,
                "Dino_Catapult_Wobble",
                new Vector3(18, 0, 0),
                term: "Dinosaurs_CatapultRests"
            )
            .OnlyByDay();
        if (Shifts.IsOvertime)
            ReachAnswer.PlaceAt(cup, size: 0.3f);

        PlaceTrigger();
        ReturnMissedEgg(cup);
        DrawFlight();
        Set.Part("catapult_ring").OnlyInOvertime();
        PlaceNightThing("catapult_sign", new Vector3(-7.75f, 0, 9.4f), yaw: -74);
        PlaceText("catapult_text", "Dinosaurs_Catapult", Palette.Ink, size: 0.046f);
        Set.Part("catapult_notice").OnlyByDay();
    }

    /// <summary>The post that the caveman kicks. By day players take it for a lever of theirs: it pulls at its rope, and the arm nods.</summary>
    void PlaceTrigger()
    {
        var (knob, arm) = (new SceneObject("Catapult's trigger", Root).Transform, Locator("catapult_arm"));
        knob.LocalPosition = new Vector3(-7.25f, 1.06f, 9.8f);
        ReachAnswer
            .Place("Dinosaurs_TriggerTried", knob, size: 0.12f, "Dinosaurs_CatapultRests", static _ => true)
            .Call(() =>
            {
                Tween.PunchRotation(arm, new Vector3(18, 0, 0), 1.6f, vibrato: 4);
                VXAudioManager.PlaySound3DAtTransform("Dino_Catapult_Wobble", arm);
            })
            .OnlyByDay();
    }

    /// <summary>A line of chalk joins the dots above the caveman, from the catapult's egg to the bird.</summary>
    void DrawFlight()
    {
        var (flight, chalk) = (new SceneObject("Painted flight", Root), Color.Hex("#F4E0BF"));
        var path = Spline.Through(
            flight,
            new(-8.02f, 1.76f, 10.6f),
            new(-7.58f, 2.33f, 10.6f),
            new(-7.14f, 2.71f, 10.6f),
            new(-6.7f, 2.9f, 10.6f),
            new(-6.26f, 2.91f, 10.6f)
        );
        var line = flight.Add(new Line { Width = 0.012f, ColorGradient = new(chalk, chalk) });
        line.SetPoints(new Vector3[24]);
        flight.Add(new SplineLineRenderer { _Spline = path, _LineRenderer = line });
    }

    /// <summary>Bends the pterodactyl's neck towards the player.</summary>
    void PlaceNeck()
    {
        var creature = Set.Part("pterodactyl");
        var bones = ChainSolver.BonesOf([
            .. ((string[])["pterodactyl_neck_1", "pterodactyl_neck_2", "pterodactyl_head", "beak"]).Select(Locator),
        ]);
        var neck = creature.Add(new FABRIKController { _IK = creature.Add(new FABRIKSolver { Bones = bones }) });
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Call(() =>
            {
                neck.SetTarget(VXCameraRig.instance.GetCenter());
                neck.BlendPositionWeight(0.8f, 1);
            });
    }

    /// <summary>By night the pterodactyl broods on the creature Kite, and drops it for an egg.</summary>
    void PlaceKite()
    {
        var claws = Locator("claws");
        var kite = CreatureBuilder
            .Place(Creatures.Kite, Locator("kite_landing"), new PterodactylZedAveve())
            .StartingOn(PlaceCreatureSeat("claws", "PterodactylClaws"));
        kite.RevealedBy(EggCaught);
        kite.OnlyInOvertime();

        var reach = new SceneObject("Claws' reach", claws).Add(new SphereCollider { Radius = 0.35f, IsTrigger = true });
        When("Dinosaurs_EggInClaws", ItemIn(reach, AnnexItems.Egg)).Once().Raises(EggCaught);

        // The egg that was thrown gives way to one that stays.
        var hatching = Channel("Dinosaurs_EggHatching");
        var flag = Flag.Place(hatching, when: EggCaught);
        var egg = PlaceThing("nest_egg", claws).Object;
        egg.ActiveSelf = false;
        (flag._forwardDelay, flag._ObjectsToToggle) = (0.5f, [new(egg)]);
        ChannelRelay.On(hatching).After(0.5f).Call(() => ItemManager.GetItem(AnnexItems.Egg)?.Object.ActiveSelf = false);
    }

    /// <summary>By night the pterodactyl's feathers lead to the elevator, since its own egg is on another floor.</summary>
    void PlaceFeathers()
    {
        const int COUNT = 15;
        Set.Part("feathers").OnlyInOvertime();
        for (var i = 0; i < COUNT; i++)
            ReachAnswer
                .Place($"Dinosaurs_Feather{i}Tried", Locator($"feather_{i}"), size: 0.14f, "Dinosaurs_FeatherLost", static item =>
                    item is null
                )
                .OnlyInOvertime();
    }

    /// <summary>The pit. Things that are buried here at night turn up on the shelf of the club's cloakroom, older.</summary>
    void PlacePit()
    {
        Set.Part("pit_lid").OnlyByDay();
        Set.Part("pit_sign").OnlyInOvertime();
        // A hand comes from above, and stops at the edge. What is meant for the hole may also end up on the stone in front of it,
        // but what is put into the fire, to its left, isn't.
        var pit = PlaceAttachPoint(
            Locator("time_pit"),
            AnnexItems.TimePit,
            new BoxCollider { Size = new Vector3(0.76f, 0.88f, 0.9f), Centre = new Vector3(0.1f, 0.24f, -0.1f) }
        );
        pit.Object.Add(
            new TimeTravelAttachPoint
            {
                _AttachPoint = pit,
                _ConnectedAttachPointData = AnnexItems.CloakroomShelf,
                _ContainingFloorData = Data,
                _timePeriod = TimeTravelAttachPoint.Period.Past,
            }
        );
        PlaceBurial(pit);
    }

    ItemAttachPoint PlaceCreatureSeat(string locator, string kind) => LooseItems.PlaceSeat(Locator(locator), AttachPointKind(kind));
}
