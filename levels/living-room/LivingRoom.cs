using static Vorlix.Audio.VXPhysicsSFXManager;

/// <summary>
/// Dozewell's first floor. A boy watches television, and what he watches decides what becomes of him on the other floors.
/// </summary>
internal sealed partial class LivingRoom : FloorBuilder
{
    [SoundName]
    const string AMBIENCE = "LivingRoom_Ambience_Loop";

    Light _lamp = null!;

    /// <summary>The television's id, by which the grown kids find it.</summary>
    public static VXInstanceIDData TelevisionID => Asset<VXInstanceIDData>("Television");

    public override FloorData Data => Asset(nameof(LivingRoom), static name => new FloorData
        {
            Name = name,
            _floorNumber = 1,
            _ambianceGroups = [new() { _soundGroups = [AMBIENCE] }],
        });

    protected override VXTeleportPointData EntryPoint => LivingRoomPlaces.Rug;

    protected override string RoomModel => "living-room/room";

    /// <summary>Both shifts are evenings. The standing lamp lights them, and the key light comes from where it stands.</summary>
    protected override LightingConfig Lighting
    {
        get
        {
            var lighting = new LightingConfig { _MainLights = [new(_lamp)] }.WithKey(
                "#FFD9A8",
                0.5f,
                bounce: 0.2f,
                from: new Vector3(0.6f, 0.5f, 0.65f)
            );
            return Shifts.IsOvertime
                ? lighting.WithAmbient("#A8A8F0", "#7878C8", "#5C5694", 0.46f).WithLinearFog("#6A5A90", 5, 30)
                : lighting.WithAmbient("#F0D0D0", "#C8A4B4", "#8A6478", 0.52f).WithLinearFog("#C98C84", 5, 30);
        }
    }

    protected override Bounds LocalBounds => Bounds.FromCentre(new Vector3(0, 2, 4), new Vector3(10, 8, 12));

    protected override FootstepSubstance GroundAt(VXTeleportPointData place) => FootstepSubstance.Carpet;

    protected override void Populate()
    {
        // At night the drawings beside the window tell what there is to do.
        PlaceTeleportPoint(LivingRoomPlaces.Rug, new Vector3(0, 0, 2.8f), new Outlook { Yaw = Shifts.IsOvertime ? 22 : -8, Pitch = 5 });
        PlaceTeleportPoint(LivingRoomPlaces.Set, new Vector3(1.12f, 0, 5.32f), new Outlook { Yaw = 91, Pitch = 32 });
        PlaceTeleportPoint(LivingRoomPlaces.Sideboard, new Vector3(-2, 0, 3.3f), new Outlook { Yaw = -116, Pitch = 24 });
        LinkWithCabin(
            Shifts.IsOvertime
                ? [LivingRoomPlaces.Rug, LivingRoomPlaces.Set, LivingRoomPlaces.Sideboard, LivingRoomPlaces.Dust]
                : [LivingRoomPlaces.Rug, LivingRoomPlaces.Set, LivingRoomPlaces.Sideboard]
        );

        _lamp = new Light
        {
            Color = Color.Hex("#FFC98A"),
            Intensity = 2.6f,
            Range = 4.6f,
        };
        Locator("lamp_light").Object.Add(_lamp);
        FlickerWhenTried(_lamp, _lamp.Transform);
        var mushroom = Locator("mushroom_light").Object;
        var glow = new Light
        {
            Color = Color.Hex("#FFC07A"),
            Intensity = 1.6f,
            Range = Shifts.IsOvertime ? 2.6f : 3.4f,
        };
        mushroom.Add(glow);
        // It shines from before the mushroom.
        FlickerWhenTried(glow, Mark("Mushroom", new Vector3(-3.22f, 1.14f, 4.37f)));
        // At night it is also seen behind the boy, by whoever gives him something.
        mushroom.Add(
            new VXLightTeleportCulling
            {
                _visiblePoints = Shifts.IsOvertime ? [LivingRoomPlaces.Sideboard, LivingRoomPlaces.Set] : [LivingRoomPlaces.Sideboard],
            }
        );
        var small = new Light
        {
            Color = Color.Hex("#FFC68A"),
            Intensity = 1.8f,
            Range = 3.4f,
        };
        var chest = Locator("chest_light");
        chest.Object.Add(small);
        FlickerWhenTried(small, chest);
        chest.Object.Add(new VXLightTeleportCulling { _visiblePoints = [LivingRoomPlaces.Rug, LivingRoomPlaces.Set] });
        // The cloud over the pepper tree glows in the corner that the lamp doesn't reach.
        var cloud = new SceneObject("Cloud's light", Locator("cloud_place"));
        cloud.Add(
            new Light
            {
                Color = Color.Hex("#C8D8FF"),
                Intensity = 1.3f,
                Range = 2.6f,
            }
        );
        cloud.Add(new VXLightTeleportCulling { _visiblePoints = [LivingRoomPlaces.Sideboard] });
        (RendererOf("sky").Color, RendererOf("moon").Color) = Shifts.IsOvertime
            ? (Color.Hex("#2F3A7A"), Color.Hex("#FFF3C8"))
            : (Color.Hex("#6B63A8"), Color.Hex("#FFE9A8"));
        BuildEach(PlaceTelevision, PlaceKid, PlaceSideboard);
        Room.Part("dust").ActiveSelf = Room.Part("ceiling_stars").ActiveSelf = Shifts.IsOvertime;
        if (Shifts.IsOvertime)
        {
            PlaceDust();
            var stars = RendererOf("ceiling_stars");
            FlickerWhenTried(stars, Mark("Ceiling over the couch", new Vector3(-2.4f, 3.2f, 6.3f)), size: 0.9f, share =>
                stars.Color = Color.Lerp(Color.BLACK, Color.WHITE, share)
            );
        }

        BakeShade();
        var mobile = Room.Part("mobile");
        mobile.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 360, 0),
                _loopTimeOrSpeed = 50,
            }
        );
        mobile.Add(
            new NearbyLoop
            {
                _sound = "LivingRoom_Mobile_Loop",
                _points = [LivingRoomPlaces.Rug, LivingRoomPlaces.Set, LivingRoomPlaces.Sideboard, LivingRoomPlaces.Dust],
                _isOn = () => !_television.IsPowerOn,
            }
        );

        PlaceAmbience(AMBIENCE);
    }

    /// <summary>Has a lamp flicker when a hand tries to switch it off.</summary>
    static void FlickerWhenTried(Light light, Transform at)
    {
        var full = light.Intensity;
        FlickerWhenTried(light, at, size: 0.18f, share => light.Intensity = share * full);
    }

    /// <param name="shine">Takes the share of its light that it is to give, up to 1.</param>
    static void FlickerWhenTried(Component lamp, Transform at, float size, Action<float> shine)
    {
        const float RANGE = 5; // metres
        ReachWatcher
            .Place("Lamp tried", at, size, RANGE)
            .Call(_ =>
            {
                Tween.Kill(lamp);
                Tween.Value(0.25f, 1, 0.9f, shine).Ease(Ease.OutBounce).Target(lamp);
                VXAudioManager.PlaySound3DAtTransform("TV_Dial_Change", at);
            });
    }

    /// <summary>At night the couch stands nearer to the television, and what lay under it comes to light.</summary>
    void PlaceDust()
    {
        PlaceTeleportPoint(LivingRoomPlaces.Dust, new Vector3(-2.08f, 0, 4.75f), new Outlook { Yaw = 68, Pitch = 35 });
        // The couch's shade lies below the light of moon and torch, and the things there throw their shadows on both.
        RendererOf("couch_clear").SortingOrder = -3;
        RendererOf("dust_clear").SortingOrder = -2;

        // The moon shines on the couch's back, and on what lies behind it.
        var moonlight = Place(
            "Moonlight",
            new Light
            {
                Color = Color.Hex("#9FB4FF"),
                Intensity = 2.2f,
                Range = 1.9f,
            },
            new VXLightTeleportCulling { _visiblePoints = [LivingRoomPlaces.Dust] }
        );
        moonlight.Transform.LocalPosition = new Vector3(-0.9f, 1.35f, 5.8f);

        var torch = new Light
        {
            Color = Color.Hex("#FFC46A"),
            Intensity = 2.4f,
            Range = 1.3f,
        };
        var torchlight = Locator("torch_light").Object;
        torchlight.Add(torch);
        torchlight.Add(new VXLightTeleportCulling { _visiblePoints = [LivingRoomPlaces.Dust] });
        FlickerWhenTried(torch, Room.Part("torch").Transform);
        for (var i = 0; i < 3; i++)
            ReachAnswer.PlaceWobble(Room.Part($"fluff_{i}"), size: 0.1f, "Collide_Clothing", new Vector3(0, 0, 14));

        var can = LooseItems.Place(
            "dance-club/things",
            "smoke_canister",
            Locator("can_place"),
            mass: 0.5f,
            kind: DozewellItems.SmokeCan.Name
        );
        can.MakeSprayCan(Channel<IntEventData>("LivingRoom_CanSwitched"));
        SaveObject.PersistLocation(can.Object, "LivingRoom_SmokeCan");
    }

    /// <summary>Bakes the shade of couch and television into floor and walls. At night the couch stands further forward.</summary>
    void BakeShade()
    {
        var couch = Room.Part("couch");
        // The boy takes the couch along when the level starts, which is later.
        var step = (Shifts.IsOvertime ? STEP_AT_NIGHT : 0) * couch.Transform.Forward;
        couch.Transform.Position += step;
        new GIBaker
        {
            giReceivers = [Room.Part("room").Add(new GIReceiver { _Renderer = Room.Part("room").Get<MeshRenderer>()! })],
            giContributors = [couch.Get<MeshRenderer>()!, _television.Object.Get<MeshRenderer>()!],
            maxContributingDistance = 0.6f,
        }.Bake();
        couch.Transform.Position -= step;
    }

    Renderer RendererOf(string name) => Room.Part(name).Get<Renderer>()!;
}
