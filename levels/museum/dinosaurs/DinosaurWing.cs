/// <summary>The dinosaur wing: the skeleton, the caveman with fire and catapult, the sky on its track, and the guarded case.</summary>
internal sealed partial class DinosaurWing(Museum museum) : MuseumWing(museum)
{
    const string THINGS = "museum/dinosaur_things";

    static AttachPointData RightLeg => AttachPointKind("SkeletonRightLeg");

    static AttachPointData LeftLeg => AttachPointKind("SkeletonLeftLeg");

    /// <summary>The caveman has kicked the catapult.</summary>
    static BasicEventData CatapultFired => Channel("Dinosaurs_CatapultFired");

    /// <summary>An egg is back in the catapult, and the pterodactyl has none.</summary>
    static BasicEventData EggMissed => Channel("Dinosaurs_EggMissed");
    static BasicEventData EggCaught => Channel("Dinosaurs_EggCaught");

    static BasicEventData SkyPushed => Channel("Dinosaurs_SkyPushed");

    /// <summary>The caveman's lunch, which is the skeleton's right thigh.</summary>
    static ItemData Drumstick => ItemKind("drumstick");

    protected override string SetModel => "museum/dinosaurs";

    protected override void Populate()
    {
        Set.Add(new TeleportLandmark(MuseumPlaces.Hall) { SeenFrom = MuseumPlaces.Lobby });
        SceneBuilder.BuildEach(
            PlaceSkeleton,
            PlaceCaveman,
            PlaceFire,
            PlaceCrank,
            PlaceCase,
            PlaceSky,
            PlaceCatapult,
            PlacePit,
            LightExhibits
        );
    }

    void PlaceCrank()
    {
        var crank = LooseItems.Place("common/controls", "crank_handle", Locator("crank_place"), mass: 0.5f, kind: AnnexItems.Crank.Name);
        crank.Object.Name = AnnexItems.Crank.Name;
        crank.Object.Add(new CrankAttachReaction());
        crank
            .OfMetal()
            .StartsOn(Locator("crank_place"), "Museum_Crank")
            .Fits(new AttachSettings { _AttachPoint = AnnexItems.CrankSlot, _finalAttachPoint = true });
        crank.OnlyByDay();
        Set.Part("crank_plinth").OnlyByDay();
        PlaceText("crank_text", "Dinosaurs_Crank", Palette.Ink, size: 0.05f);
    }

    static ItemAttachPoint PlaceAttachPoint(Transform at, AttachPointData kind, Collider trigger) =>
        new SceneObject(kind.Name, at).AddAttachPoint(kind, trigger);

    // By night moonlight from behind the caveman, so that only the fire and its lamp are warm.
    static LightingConfig Cave
    {
        get
        {
            var (sky, equator) = Shifts.IsOvertime ? ("#90A0F0", "#5468C4") : ("#C8C4DC", "#8488A8");
            return new LightingConfig()
                .WithAmbient(sky, equator, "#5C486C", 0.5f)
                .WithKey(Shifts.IsOvertime ? "#B4C6F2" : "#FFD9B4", 0.5f, bounce: 0.15f, from: new Vector3(-0.7f, 0.7f, 0.4f))
                .WithLinearFog("#6B6394", 8, 40);
        }
    }

    // From behind the skeleton the painted sunset, or by night the moon, lights the floor and all that the visitor sees on turning round.
    static LightingConfig Dusk =>
        new LightingConfig()
            .WithAmbient("#9088F0", "#6050B8", "#44307C", 0.46f)
            .WithKey(Shifts.IsOvertime ? "#9FB4FF" : "#FFC282", 0.62f, bounce: 0.05f, from: new Vector3(-0.5f, 0.8f, 0.1f))
            .WithLinearFog("#7C6494", 8, 40);

    void LightExhibits()
    {
        // Of the sun, the pterodactyl's wings, the cloud and the moon, which each push brings over the skeleton in turn.
        (Color Color, float Intensity)[] skies =
        [
            (Color.Hex("#FFDDB0"), 5),
            (Color.Hex("#FF8A5C"), 2.2f),
            (Color.Hex("#F2F0FF"), 3.4f),
            (Color.Hex("#6F96FF"), 5),
        ];

        // The sky is out of view from its button, but not its light.
        var sun = PlaceLamp(new(-8.9f, 3.9f, 6.7f), "#FFDDB0", skies[0].Intensity, range: 4.6f);
        (sun.Angle, sun.InnerAngle) = (84, 30);
        sun.Transform.LocalRotation = Rotations.Look(new Vector3(-10, 1.3f, 6) - sun.Transform.LocalPosition, Vector3.UnitY);
        var turns = 0;
        ChannelRelay
            .On(SkyPushed)
            .Call(() =>
            {
                var (before, after) = (skies[turns % skies.Length], skies[++turns % skies.Length]);
                Tween
                    .Value(0, 1, DinoCeilingTrack.TURN_TIME, share =>
                        (sun.Color, sun.Intensity) = (
                            Color.Lerp(before.Color, after.Color, share),
                            float.Lerp(before.Intensity, after.Intensity, share)
                        )
                    )
                    .Ease(Ease.InOutSine)
                    .Target(sun);
            });
        // On the caveman, as a warm mark to those who look across the room. The faintest of four, it gives way to the flame.
        var caveLamp = PlaceLamp(new(-6.7f, 1.75f, 9.3f), "#FFB070", 2.9f, range: 2.2f);
        Museum.LightPoints(
            [MuseumPlaces.Dinosaur],
            [
                sun,
                PlaceLamp(new(-10.1f, 0.6f, 6), "#B45CD0", 1.4f, range: 3),
                PlaceLamp(new(-9.9f, 2.4f, 4.5f), "#6F9CFF", 2.4f, range: 3.2f),
                caveLamp,
            ],
            Dusk
        );
        // By night the visitor looks up from the cave to what flies past the hearth. By day the rock is to stay blue above the fire: its light
        // comes from far enough away to leave no patch.
        Museum.LightPoints(
            [MuseumPlaces.Caveman],
            Shifts.IsOvertime
                ?
                [
                    PlaceFaceSpot(),
                    PlaceBirdSpot(),
                    // Moonlight on the wall behind the caveman, which the fire alone would turn brown.
                    PlaceLamp(new(-6.5f, 2.5f, 10.7f), "#5C84FF", 4, range: 2.4f),
                ]
                :
                [
                    PlaceHearthSpot(),
                    PlaceLamp(new(-6.5f, 3.2f, 9.6f), "#7488E0", 1.6f, range: 4.5f),
                    // Behind the caveman, whose dark fur would be lost in the cave.
                    PlaceLamp(new(-6.5f, 2.1f, 10.9f), "#7FC0FF", 4, range: 1.8f),
                ],
            Cave
        );
        // By night the wall is blue without it, and the flame wants its room.
        Light[] blueWall = Shifts.IsOvertime ? [] : [PlaceLamp(new(-4.3f, 2.2f, 3.5f), "#6F8CFF", 1.8f, range: 2.4f)];
        Museum.LightPoints(
            [MuseumPlaces.Case],
            [
                PlaceLamp(new(-4.7f, 2.6f, 4.9f), "#FFD8A0", 1.3f, range: 2.6f),
                // By night somebody small sits under it.
                PlaceLamp(new(-3.8f, 1.36f, 4.35f), "#FFD08C", Shifts.IsOvertime ? 4.2f : 1.8f, range: 0.9f),
                .. blueWall,
                caveLamp,
            ]
        );
    }

    /// <summary>On the cold hearth and the caveman behind it, so that one sees where something is missing.</summary>
    Light PlaceHearthSpot()
    {
        var lamp = PlaceLamp(new(-6.6f, 3.1f, 8.7f), "#FFF0E4", 10, range: 4.2f);
        (lamp.Angle, lamp.InnerAngle) = (72, 6);
        lamp.AimAt(new(-6.5f, 0.7f, 10.05f));
        return lamp;
    }

    /// <summary>On the caveman's face alone: by night, the rock around him stays dark.</summary>
    Light PlaceFaceSpot()
    {
        var lamp = PlaceLamp(new(-6.7f, 2.4f, 8.8f), "#FFE0B4", 4, range: 3.2f);
        (lamp.Angle, lamp.InnerAngle) = (34, 14);
        lamp.AimAt(new(-6.5f, 1.45f, 10.4f));
        return lamp;
    }

    /// <summary>On the pterodactyl where the catapult can reach it. It ends below the ceiling, which it would turn brown.</summary>
    Light PlaceBirdSpot()
    {
        var lamp = PlaceLamp(new(-6.2f, 1.9f, 8.5f), "#FFD0A0", 5, range: 2.6f);
        (lamp.Angle, lamp.InnerAngle) = (84, 50);
        lamp.AimAt(new(-6.1f, 3.7f, 8.1f));
        return lamp;
    }

    Light PlaceLamp(Vector3 position, string color, float intensity, float range)
    {
        var lamp = new SceneObject("Lamp", Root) { Transform = { LocalPosition = position } };
        return lamp.Add(
            new Light
            {
                Color = Color.Hex(color),
                Intensity = intensity,
                Range = range,
            }
        );
    }

    /// <summary>Places a button that stays in until the channel tells that what it has started is over.</summary>
    void PlaceButton(string name, string term, BasicEventData pushed, BasicEventData isOver)
    {
        PlaceText($"{name}_text", term, Palette.Ink, size: 0.034f);
        var button = Controls.Place("button_small", Locator($"{name}_button"), press =>
        {
            press.stayCompressedUntilAvailableAgain = true;
            return new PushButton
            {
                _ButtonMoveParams = press,
                _buttonPressSound = VXInteractionSFXManager.ButtonPressSound.Small,
                _EventDelegates = { OnActivate = pushed },
                _Listeners = { DeactivateButton = isOver },
            };
        });
        button.Object.Name = $"{name}_button";
    }
}
