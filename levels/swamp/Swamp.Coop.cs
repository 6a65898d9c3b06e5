// Three hens left of the landing. By day one lays a battery. At night another lays an egg, which takes thirty years to hatch. The third
// only sighs.
internal sealed partial class Swamp
{
    const string COOP_MODEL = "swamp/coop";
    const float SIGN_SIZE = 0.16f; // metres from the middle
    const float SQUAWK_TIME = 0.8f; // seconds before a hen who was touched finds words

    [ProcessWide("an outline never changes")]
    static readonly Sprite _feather = Sprite.FromPath(
        "Feather",
        "M50 98C47 80 46 70 44 62C24 52 26 18 50 2C74 18 76 52 56 62C54 70 53 80 50 98Z"
    );

    static readonly Vector3 _henCentre = new(0, 0.22f, 0),
        _henSize = new(0.44f, 0.5f, 0.44f);

    static AttachPointData FreeHenNest => AttachPointKind(nameof(FreeHenNest));

    void PlaceCoop()
    {
        var coop = Model.Load(COOP_MODEL).Place(Root);
        SignLettering.Write(coop, COOP_MODEL, nameof(Swamp));
        LightHens(coop);
        coop.Part("hatch_note").OnlyInOvertime();
        var sign = coop.Part("battery_sign");
        sign.Add(new Body { IsKinematic = true });
        sign.Add(new ShakeOnHit { _strength = 9, _vibrato = 7 });
        ReachAnswer.PlaceWobble(sign, SIGN_SIZE, "Collide_Wood_Light", new Vector3(0, 0, 7), term: null);
        var (first, second, third) = (coop.Part("hen_1").Transform, coop.Part("hen_2").Transform, coop.Part("hen_3").Transform);
        PlaceBattery(first);
        var battery = PlaceHen(
            HenGraph.BatteryHen,
            first,
            "#F2E3C8",
            DozewellItems.SmallBattery,
            DozewellItems.HenNest,
            canLayEgg: !Shifts.IsOvertime
        );
        var free = PlaceHen(HenGraph.FreeHen, second, "#D9A27E", DozewellItems.Egg, FreeHenNest, canLayEgg: Shifts.IsOvertime);
        PlaceEgg(second, free);
        foreach (var hen in (CharacterBase[])[battery, free, PlaceSadHen(third, "#B9B4C4")])
            AnswerFromAfar(hen);

        var mainsSign = coop.Part("mains_sign");
        ReachAnswer.PlaceWobble(mainsSign, SIGN_SIZE, "Collide_Wood_Light", new Vector3(0, 0, 7), term: null);
        ChannelRelay
            .On(CoopChannels.SighBegun)
            .Call(() =>
                Tween.PunchRotation(mainsSign.Transform, new Vector3(9, 0, 0), 2.4f, vibrato: 2, elasticity: 0).Delay(HenGraph.BREATHING_IN)
            );
    }

    /// <summary>By day a lamp shines on all three. At night it is gone, and a lantern picks out the one who lays.</summary>
    void LightHens(SceneObject coop)
    {
        (coop.Part("day_lamp").ActiveSelf, coop.Part("night_lantern").ActiveSelf) = (!Shifts.IsOvertime, Shifts.IsOvertime);
        var light = coop.Part(Shifts.IsOvertime ? "lantern_light" : "lamp_light");
        light.Add(
            new Light
            {
                Color = Color.Hex(Shifts.IsOvertime ? "#FFB45C" : "#FFCF8A"),
                Intensity = Shifts.IsOvertime ? 3.4f : 1.75f,
                Range = Shifts.IsOvertime ? 1.15f : 3.8f,
            }
        );
        light.Add(new VXLightTeleportCulling { _visiblePoints = [SwampPlaces.Landing, SwampPlaces.Coop] });
        if (Shifts.IsOvertime)
            DarkenCoop(coop);
    }

    void DarkenCoop(SceneObject coop)
    {
        coop.Part("coop").Get<Renderer>()!.Color = Color.Hex("#B4BCDC");
        ReachAnswer.PlaceWobble(coop.Part("night_lantern"), size: 0.07f, "Collide_Metal_Light", new Vector3(0, 0, 12), term: null);
        var ground = Locator("ground").Object.Get<Renderer>()!;
        var shade = Color.Hex("#A4AABF");
        // Seen from elsewhere, the same ground is the pond's bank and bed, which have lights of their own.
        Place(
            "Meadow's shade",
            new VXToggleOnTeleport
            {
                _pointsToMonitor = [SwampPlaces.Coop],
                _delegates = isAtCoop => ground.Color = isAtCoop ? shade : Color.WHITE,
            }
        );
    }

    static SleepyChicken PlaceHen(CharacterRow row, Transform place, string feathers, ItemData egg, AttachPointData nest, bool canLayEgg)
    {
        var body = new SceneObject($"{row.Name}'s feathers", place) { Layer = Layers.Find(GameLayers.NO_GRAB) };
        var onHer = When(
            $"Coop_HandOn{row.Name}",
            FreeHandIn(
                body.Add(
                    new BoxCollider
                    {
                        Centre = _henCentre,
                        Size = _henSize,
                        IsTrigger = true,
                    }
                )
            )
        );
        onHer.Transform.Position = place.PointToWorld(_henCentre);
        var hen = CharacterBuilder.Place(
            row,
            place,
            new SleepyChicken
            {
                _EggData = egg,
                _EggAttachPoint = LooseItems.PlaceSeat(place, nest),
                _PlayerHandCondition = onHer,
                _FeathersVFX = Feathers(feathers),
                _canLayEgg = canLayEgg,
            },
            new SleepyChickenAnim { _animatorPauseAtStartMax = 2 },
            new SleepyChickenAnimEvents()
        );
        hen.Object.Get<BodyCollision>()!._feelsEveryTouch = true;
        hen._EggAttachPoint.Transform.LocalPosition = new Vector3(0, 0.12f, 0);
        Dye(hen, feathers, isLit: canLayEgg);
        PlaceExcuse(hen, row, isOnDuty: canLayEgg);
        return hen;
    }

    /// <summary>Has a hen say why she lays nothing: she has, or she isn't on duty.</summary>
    static void PlaceExcuse(SleepyChicken hen, CharacterRow row, bool isOnDuty)
    {
        var excuse = PlaceSpeaker(hen, row, side: 0.3f).Remarks(isOnDuty ? "Again" : "OffDuty");
        WhenTouched(hen).Where(_ => !hen.CanLayNow).After(SQUAWK_TIME).Call(excuse);
    }

    /// <summary>Hears what a hand that reaches her has brought, if anything.</summary>
    static ChannelRelay<Item?> WhenTouched(CharacterBase hen)
    {
        const float SIZE = 0.27f; // metres
        var middle = new SceneObject("Hen's middle", hen.Transform) { Transform = { LocalPosition = _henCentre } };
        return ReachWatcher.Place($"{hen.Object.Name} touched", middle.Transform, SIZE).Where(static _ => IsPlayerAtCoop());
    }

    static bool IsPlayerAtCoop() => Vorlix.Locomotion.VXTeleportManager.GetCurrentPoint()?.Data == SwampPlaces.Coop;

    /// <param name="side">Metres to which the bubble is beside her, seen from the landing: negative is right.</param>
    static RemarkSpeaker PlaceSpeaker(CharacterBase hen, CharacterRow row, float side)
    {
        var place = hen.Transform.Parent;
        var bubble = new SceneObject("Hen's bubble", place) { Transform = { LocalPosition = new Vector3(side, 0.66f, 0.2f) } };
        return RemarkSpeaker.Place(hen, row, new Speaker(bubble.Transform) { Mouth = hen.BodyRefs._Head, Scale = 0.6f });
    }

    /// <summary>Places the sad hen, who lays nothing, but doesn't like to be slapped either.</summary>
    CharacterBase PlaceSadHen(Transform place, string feathers)
    {
        var sad = CharacterBuilder.Place(HenGraph.MainsHen, place, new SadChickenCharacter(), new SadChickenAnim());
        Dye(sad, feathers, isLit: false);
        var speaker = PlaceSpeaker(sad, HenGraph.MainsHen, side: -0.75f);
        var socket = Mark("Hen's socket", new Vector3(-4.32f, 1.14f, 4.2f));
        var (taken, offDuty) = (speaker.Remarks("Socket"), speaker.Remarks("OffDuty"));
        // From the landing's side it is behind her head, at which most hands mean her.
        var touchedAt = float.NegativeInfinity;
        ReachWatcher
            .Place("Coop_SocketTried", socket, size: 0.05f)
            .After(0.4f)
            .Where(item => item is not null || Time.Now > touchedAt + 1)
            .Call(taken);
        WhenTouched(sad).After(SQUAWK_TIME).Call(item => (item?.Data == DozewellItems.SmallBattery ? taken : offDuty)());
        var body = new SceneObject("Sad hen's feathers", place) { Layer = Layers.Find(GameLayers.NO_GRAB) };
        body.Add(new BoxCollider { Centre = _henCentre, Size = _henSize });
        var (touch, plume) = (body.Add(new PlayerTouchTrigger()), Feathers(feathers));
        ChannelRelay
            .On(touch.OnTouchedByPlayer)
            .Call(() => touchedAt = Time.Now)
            .Call(() => sad.Anim.SetTrigger(AnimHashIDs.HIT_BY_PLAYER_TRIGGER))
            .Call(() =>
                PoolManager.Instance?.Spawn(plume, place.PointToWorld(_henCentre + 0.5f * _henSize.Y * Vector3.UnitY), Quaternion.Identity)
            );
        return sad;
    }

    /// <summary>A hen starts up when somebody reaches for her who would have to come nearer.</summary>
    void AnswerFromAfar(CharacterBase hen)
    {
        const float SIZE = 0.2f,
            RANGE = 7; // metres
        ReachWatcher
            .Place("Hen tried from afar", hen.PlaceInHead("Hen's face"), SIZE, RANGE, isWordless: true)
            .Where(static _ => !IsPlayerAtCoop())
            .Call(() =>
            {
                ReachAnswer.Squash(hen.Transform);
                VXAudioManager.PlaySound3DAtTransform("Hen_Squawk", hen.Transform);
            });
    }

    /// <param name="isLit">By the lantern, at night.</param>
    static void Dye(CharacterBase hen, string feathers, bool isLit) =>
        hen.Object.Add(
            new GPUInstancedColor
            {
                _Renderers = [.. hen._Renderers],
                _instancedProperties = ["_Color"],
                _values = [Color.Lerp(Color.Hex(feathers), Color.Hex("#3E4A80"), Shifts.IsOvertime && !isLit ? 0.35f : 0)],
            }
        );

    /// <summary>Places the battery, which nobody sees before it is laid. By night it drives the bees' lift.</summary>
    static void PlaceBattery(Transform nest)
    {
        var battery = StationItems.PlaceSmallBattery(nest);
        battery.Object.Get<Battery>()!._initialStateOverrides = [new(Levels.DozewellOvertime, (int)Battery.State.Full)];
        MakeEgg(battery, DozewellItems.HenNest, "Swamp_SmallBattery")._StartingAttachPointLevelOverride =
        [
            new(Levels.DozewellOvertime, new(DozewellItems.LiftSlot)),
        ];
        if (!Shifts.IsOvertime)
            battery.Object.Add(new StartDisabled { _WhenToDisable = StartDisabled.StartupTime.BeforeFirstFrame });
    }

    /// <summary>Places the egg of the night, and what comes out of it after thirty years with Otto.</summary>
    void PlaceEgg(Transform nest, SleepyChicken hen)
    {
        var egg = LooseItems.Place("swamp/hen_egg", "hen_egg", nest, mass: 0.1f, kind: DozewellItems.Egg.Name);
        var attachable = MakeEgg(egg, FreeHenNest, "Swamp_HenEgg");
        egg.Fits(new AttachSettings { _AttachPoint = DozewellItems.OttoHand });
        var (shell, browning) = (
            egg.Object.Get<MeshRenderer>()!,
            new Gradient((0, Color.WHITE), (0.5f, Color.Hex("#DDB278")), (1, Color.Hex("#946A52")))
        );
        egg.Object.Add(new CookableProperty { _cookSpeed = 0.4f }).OnCooked.AddCallback(amount => shell.Color = browning.Evaluate(amount));
        var yolk = CreatureBuilder.Place(Creatures.Yolk, nest, new NightcapZedAveve()).Item;
        // Upright on the glove that holds it out.
        var offered = new TransformSettings { Position = new Vector3(-0.016f, 0, 0.026f), _rotation = new Vector3(-58, 53, 96) };
        var hatched = yolk.Fits(new AttachSettings { _AttachPoint = DozewellItems.AstronautHand, _TransformData = offered });
        var young = egg.Object.Add(
            new TimeTravellingItem
            {
                _AttachableItem = attachable,
                _thisItemAge = TimeTravellingItem.ItemAge.Young,
                _ConnectedItemData = yolk.Data,
            }
        );
        yolk.Object.Add(
            new TimeTravellingItem
            {
                _AttachableItem = hatched,
                _thisItemAge = TimeTravellingItem.ItemAge.Old,
                _ConnectedItemData = egg.Data,
            }
        );
        foreach (var item in (Item[])[egg, yolk])
            item.OnlyInOvertime().Object.Add(new StartDisabled { _WhenToDisable = StartDisabled.StartupTime.BeforeFirstFrame });

        // A second egg would fetch the same creature back, even from the daycare.
        var aged = Channel("Coop_EggAged");
        young.OnAged.Subscribe(aged.Invoke);
        Flag.Place(CoopChannels.Hatched, when: aged);
        ChannelRelay.On(CoopChannels.Hatched).Call(() => hen._canLayEgg = false);
    }

    /// <summary>Lets a hen lay the item. One that was saved in its flight can be taken afterwards.</summary>
    static AttachableItem MakeEgg(Item item, AttachPointData nest, string id)
    {
        var attachable = item.Fits(new AttachSettings { _AttachPoint = nest, _noReactionRoutine = true });
        item.Object.Add(new ChickenEgg { _AttachableItem = attachable });
        // The hen speaks over it.
        item.Object.Add(new KeepClear());
        SaveObject.Persist(item.Object, id, new SavableAttachable());
        ChannelRelay.On(LevelRestorer.Restored).Where(_ => !attachable.IsAttached).Call(() => attachable.SetCanBeSelected(true));
        return attachable;
    }

    static Template Feathers(string color) => new($"hen-feathers{color}", () => new ParticleSystem
            {
                Bursts = [new Burst(0, 18)],
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.07f },
                Duration = 0.1f,
                Lifetime = new(1.1f, 1.9f),
                Speed = new(0.7f, 1.7f),
                Drag = 2.6f,
                Gravity = 0.05f,
                Size = new(0.05f, 0.09f),
                SizeOverLife = Curve.Linear((0, 1), (0.8f, 1), (1, 0)),
                Sprites = [_feather],
                StartRotation = new(0, 360),
                AngularVelocity = new(-160, 160),
                Tumbles = true,
                Palette = [Color.Hex(color), Color.WHITE],
                IsLit = true,
                Glow = 0.4f,
            });
}
