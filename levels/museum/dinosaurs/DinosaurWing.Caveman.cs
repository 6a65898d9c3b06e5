using static CharacterRow;

// The caveman, who cooks the skeleton's right thigh, and the campfire.
internal sealed partial class DinosaurWing
{
    static CharacterRow CavemanRow =>
        new("Caveman", "museum/caveman")
        {
            Fidgets = [],
            Events =
            [
                ("shiver", Sounds(0.4f, "Caveman_Sticks")),
                ("shiver", Sounds(1.9f, "Caveman_Shiver")),
                ("shiver", new ClipEvent(3.6f, nameof(NeanderthalDioramaAnimEvents.OnPokeMeat))),
                ("shiver", SequenceOver(4.6f)),
                ("feast", new ClipEvent(1.1f, nameof(NeanderthalDioramaAnimEvents.EatMeat))),
                ("feast", Sounds(1.2f, "Eat_Munch")),
                ("feast", Sounds(2.1f, "Eat_Munch")),
                ("feast", Sounds(3.1f, "Eat_Munch")),
                ("feast", Burp(4.4f)),
                ("feast", new ClipEvent(4.4f, nameof(NeanderthalDioramaAnimEvents.BurpRoutine))),
                ("feast", new ClipEvent(6, nameof(NeanderthalDioramaAnimEvents.ThrowBone))),
                ("feast", SequenceOver(6.6f)),
                ("burp", Burp(1)),
                ("burp", new ClipEvent(1, nameof(NeanderthalDioramaAnimEvents.BurpRoutine))),
                ("burp", SequenceOver(2.2f)),
                ("kick", Sounds(0.8f, "Caveman_Grunt")),
                ("kick", Sounds(1.2f, "Caveman_Kick")),
                ("kick", new ClipEvent(1.2f, nameof(NeanderthalDioramaAnimEvents.AE_Kick))),
                ("kick", SequenceOver(2.1f)),
            ],
            Extend = ExtendCaveman,
        };

    static ClipEvent Burp(float time) =>
        new(time, nameof(NeanderthalDioramaAnimEvents.Burp), (int)BodyReferences.Part.Head, Text: "Caveman_Burp");

    /// <summary>Must come before the clip's end: the transition out of it drops later events.</summary>
    static ClipEvent SequenceOver(float time) => new(time, nameof(MuseumDioramaAnimEvents.SetSequenceComplete));

    /// <summary>
    /// Cooking is the idle animation until the meat is eaten, and sitting from then on. The button plays one animation for each state of
    /// the diorama.
    /// </summary>
    static void ExtendCaveman(CastGraph cast)
    {
        cast.Graph.Int("dioramaStateIndex").Bool("sequencePlaying").Trigger("buttonPushed").Int("stateIndex").Trigger("load");
        cast.Graph.Float("eatProgress").Float("standOrSit").Float("burpVisibility").Float("burpScale");

        var rest = cast.Base.Group("Rest");
        rest.State("Cook", cast.Clip("cook").Looped());
        rest.State("Sit", cast.Clip("sit").Looped());
        rest.From("Cook").To("Sit", 0.3f).IfAbove("standOrSit", 0.5f);
        cast.Base.From("Standing").To("Rest", 0.2f).IfBelow("standOrSit", 0.5f).IfBelow("eatProgress", 0.5f);
        cast.Base.From("Standing").To("Rest.Sit", 0.2f).IfAbove("standOrSit", 0.5f);
        cast.Base.From("Standing").To("Rest.Sit", 0.2f).IfAbove("eatProgress", 1);
        cast.Base.FromAny().To("Rest.Sit").If("load");

        string[] animations = ["shiver", "feast", "burp", "kick"];
        for (var i = 0; i < animations.Length; i++)
        {
            cast.Base.State(animations[i], WithCurves(cast.Clip(animations[i])));
            cast.Base.FromAny().To(animations[i], 0.2f).If("buttonPushed").IfIs("dioramaStateIndex", i);
            cast.Base.From(animations[i]).To("Standing", 0.2f).AtEnd();
        }
    }

    /// <summary>The curves that the meat and the burp's cloud follow.</summary>
    static Clip WithCurves(Clip clip) =>
        clip.Name switch
        {
            "feast" => clip.WithCurve(
                    "eatProgress",
                    Curve.Linear((0, 0), (1, 0), (1.2f, 0.16f), (2, 0.16f), (2.1f, 0.33f), (2.9f, 0.33f), (3.05f, 0.5f), (7, 1))
                )
                .WithCurve("burpVisibility", Curve.Linear((4.34f, 0), (4.35f, 0.6f), (4.6f, 1), (5.4f, 0)))
                .WithCurve("burpScale", Curve.Linear((4.35f, 0.1f), (5.4f, 1))),
            "burp" => clip.WithCurve("burpVisibility", Curve.Linear((0.94f, 0), (0.95f, 0.6f), (1.2f, 1), (2, 0)))
                .WithCurve("burpScale", Curve.Linear((0.95f, 0.1f), (2, 1))),
            _ => clip,
        };

    void PlaceCaveman()
    {
        var (pushed, over, coughedUp) = (Channel("Dinosaurs_LunchPushed"), Channel("Dinosaurs_LunchOver"), Channel("Dinosaurs_CoughedUp"));

        var events = new NeanderthalDioramaAnimEvents
        {
            _DinoBoneData = Drumstick,
            _BoneThrowWaypoints = [.. ((string[])["bone_way_1", "bone_way_1", "bone_way_2", "bone_way_3"]).Select(Locator)],
            _zedAveveEvent = coughedUp,
            _Delegates = { OnCatapultFire = CatapultFired },
        };
        var caveman = CharacterBuilder.Place(CavemanRow, Locator("caveman_place"), new NeanderthalCharacter(), events: events);
        var body = caveman.Object;
        events._Animator = body.GetInChildren<Animator>()!;
        events._BurpFXMesh = PlaceThing("burp", body.Part("gullet").Transform);
        foreach (var eye in (string[])["eye.L", "eye.R"])
            body.Part(eye).Add(new NeanderthalBobblyEyes { _Target = body.Part("head").Transform });

        var diorama = body.Add(
                new NeanderthalMuseumDiorama
                {
                    _Anim = caveman.CharacterAnim,
                    _BodyRefs = caveman.BodyRefs,
                    _DinoRightLegAttachPointData = RightLeg,
                    _initialStateOverrides = [new(Levels.AnnexOvertime, (int)NeanderthalMuseumDiorama.State.EggCatapult)],
                    _Listeners = { OnButtonPushed = pushed },
                    _Delegates = { OnAnimationComplete = over },
                }
            )
            .Saved("Caveman");
        events._Diorama = diorama;
        PlaceButton("lunch", Shifts.IsOvertime ? "Dinosaurs_Launch" : "Dinosaurs_Lunch", pushed, over);

        // A load lights the fire again. That must not bring back the state with the meat.
        diorama._OnFireToggled = Channel<BoolEventData>("Dinosaurs_FireToggled");
        ChannelRelay.On(AnnexChannels.CampfireToggled).UnlessRestoring().Raise(diorama._OnFireToggled);
        PlaceDrumstick(body, diorama);
        caveman.StartleWhenGreeted();
        PlaceCavemanRemarks(caveman, diorama, pushed, PlaceBurble(body.Part("gullet").Transform, coughedUp, over));
    }

    /// <summary>
    /// By day the caveman grunts about his lunch, and then about the creature that is stuck in his throat. At night he knows where things go.
    /// </summary>
    void PlaceCavemanRemarks(CharacterBase caveman, NeanderthalMuseumDiorama diorama, BasicEventData pushed, ZedAveveBase burble)
    {
        var place = new SceneObject("Caveman's bubble", Locator("caveman_place"))
        {
            Transform = { LocalPosition = new Vector3(0, 1.75f, 0) },
        }.Transform;
        var speaker = RemarkSpeaker.Place(caveman, CavemanRow, new Speaker(place) { Scale = 0.6f });
        var (raw, full, mine, hair, useless, stuck, burping, nose) = (
            speaker.Remarks("Raw", count: 3),
            speaker.Remarks("Full"),
            speaker.Remarks("Mine"),
            speaker.Remarks("HairBone"),
            speaker.Remarks("Useless"),
            speaker.Answers("Stuck", reason: IsStuck),
            speaker.Remarks("Burping", reason: IsStuck),
            speaker.Remarks("Nose", reason: IsStuck)
        );
        var byDay = new SceneObject("Caveman's lunch", Root).OnlyByDay();
        ChannelRelay.On(pushed).Where(_ => IsLunchRaw()).After(0.8f).Call(() => Grunt(raw)).Under(byDay);
        ChannelRelay.On(pushed).Where(_ => HasEaten()).After(2.2f).Call(() => Grunt(IsStuck() ? burping : full)).Under(byDay);
        ReachWatcher
            .Place("Caveman_Tried", caveman, size: 0.6f)
            .Call(item =>
                Grunt(
                    item is null && IsHairMeant() ? hair
                    : item is not null && IsLunchRaw() ? useless
                    : !HasEaten() ? mine
                    : IsStuck() ? stuck
                    : full
                )
            )
            .Under(byDay);
        PlaceCavemanNose(caveman.Object.Part("head").Transform, diorama, () =>
        {
            if (!Shifts.IsOvertime && HasEaten() && IsStuck())
                nose();
        });

        var (early, egg, milk, overtime) = (
            speaker.Remarks("Early"),
            speaker.Remarks("Egg"),
            speaker.Remarks("Milk"),
            speaker.Remarks("Overtime", count: 3)
        );
        ReachWatcher
            .Place("Caveman_Offered", caveman, size: 0.4f)
            .Call(item =>
                Grunt(
                    item?.Data == TimeCapsuleBuilder.Capsule ? early
                    : item?.Data == AnnexItems.Egg ? egg
                    : item?.Data == AnnexItems.NightBottle ? milk
                    : overtime
                )
            )
            .OnlyInOvertime();
        var (missed, caught, empty) = (speaker.Answers("Missed"), speaker.Remarks("Caught"), speaker.Remarks("Empty"));
        ChannelRelay.On(EggMissed).Call(() => Grunt(missed)).OnlyInOvertime();
        // It happens behind whoever has pushed the button.
        ChannelRelay.On(EggCaught).UnlessRestoring().Call(() => Grunt(caught)).OnlyInOvertime();
        // Once the kick is over.
        ChannelRelay
            .On(pushed)
            .Where(static _ => AttachPointManager.GetAttachPoint(AnnexItems.CatapultCup)!.AttachedItem is null)
            .After(2)
            .Call(() => Grunt(empty))
            .OnlyInOvertime();
        // Its creature looks frozen, but waits for its time.
        ReachWatcher
            .Place("Capsule in the fire", Set.Part("campfire").Transform, size: 0.25f)
            .Where(static item => item?.Data == TimeCapsuleBuilder.Capsule)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Steam_Burst", Locator("campfire_flame"), 0.5f);
                ItemEffects.Spawn(Effects.Puff, Locator("campfire_flame").Position + 0.2f * Vector3.UnitY, Color.WHITE, scale: 1.8f);
                Grunt(early);
            })
            .OnlyInOvertime();

        // His head swings about, so any hand at it is meant for the creature.
        bool IsStuck() => burble.CurrentStateIndex == (int)ZedAveveBase.State.Hidden;

        bool IsLunchRaw() => diorama.CurrentStateIndex == (int)NeanderthalMuseumDiorama.State.CookNoFire;

        // The skeleton lacks bones, and here is one.
        bool IsHairMeant()
        {
            const float NEAR = 8; // degrees
            var (eyes, bone) = (Player.instance!.Head.Transform, caveman.Object.Part("hat").Transform);
            return Vectors.Angle(eyes.Forward, bone.Position - eyes.Position) < NEAR;
        }

        bool HasEaten() => diorama.CurrentStateIndex == (int)NeanderthalMuseumDiorama.State.NoMeat;

        void Grunt(Action remark)
        {
            VXAudioManager.PlaySound3DAtTransform("Caveman_Grunt", place);
            remark();
        }
    }

    /// <summary>Smoke makes the caveman sneeze. That frees the nose, but no throat.</summary>
    static void PlaceCavemanNose(Transform head, NeanderthalMuseumDiorama diorama, Action remark)
    {
        const float PAUSE = 4; // seconds
        const float PITCH = 0.75f; // of a creature's sneeze
        var nextSneeze = 0f;
        SmokeWatcher
            .Place(head, radius: 0.25f)
            .Where(_ => Time.Now >= nextSneeze && !diorama.IsSequencePlaying)
            .Call(() =>
            {
                nextSneeze = Time.Now + PAUSE;
                VXAudioManager.PlaySound3DAtTransform("zedAveve_sneeze", head, pitch: PITCH);
                ReachAnswer.Squash(head);
                remark();
            });
    }

    /// <summary>The creature Burble in the caveman's throat. Its curl shows between the lips, and more of it after each burp.</summary>
    ZedAveveBase PlaceBurble(Transform gullet, BasicEventData coughedUp, BasicEventData over)
    {
        var throat = new SceneObject("Throat", gullet).Transform;
        // Head first, and turned so that its forward axis, which gives the launch its angle, rises by 50 degrees.
        throat.SetLocalPose(new Vector3(0, 0.028f, -0.098f), Rotations.Look(new Vector3(0.64f, 0.77f, 0), Vector3.UnitZ));
        var seat = LooseItems.PlaceSeat(throat, AttachPointKind("CavemanThroat"));
        seat._startAttachedObjectSelectable = false;
        var burble = CreatureBuilder.Place(Creatures.Burble, Locator("burble_landing"), new CavehoomanZedAveve()).StartingOn(seat);
        burble.RevealedBy(coughedUp);
        burble.WriggleWhenTried(size: 0.4f);
        burble.OnlyByDay();
        ChannelRelay.On(over).Call(() => throat.LocalPosition += 0.02f * Vector3.UnitZ);
        return burble;
    }

    /// <summary>
    /// The drumstick, which the caveman holds over the fire until he tosses it away. The throw sets the state without meat, so the meal
    /// can't be repeated.
    /// </summary>
    void PlaceDrumstick(SceneObject caveman, NeanderthalMuseumDiorama diorama)
    {
        // Across the palm, with the meat hanging into the flames.
        var mitten = new SceneObject("Drumstick's place", caveman.Part("grip.R").Transform).Transform;
        mitten.SetLocalPose(new Vector3(0.13f, 0, 0.02f), Rotations.Euler(0, 0, -90));
        var item = PlaceThigh(Drumstick, mitten, RightLeg).StartsOn(mitten, "Museum_Drumstick", isSelectable: false);
        var (leg, meat) = (item.Object, item.Object.Part("drumstick_meat"));
        // An attached item has no body, and a flame finds the meat's own collider.
        meat.Add(new SphereCollider { Radius = 0.12f, Surface = "Clothing" });
        leg.Add(
            new TurkeyLeg
            {
                _Meat = meat.Transform,
                _MeatParticles = PlaceEffect(DinosaurEffects.Shreds(), leg.Transform, height: 0.2f),
                _AttachableItem = item.AttachableItem!,
                _CookableProperty = meat.Add(new CookableProperty { _cookSpeed = 0.1f }),
                _MeatMesh = meat.Get<MeshRenderer>()!,
                _CookedColor = Color.Hex("#B9744A"),
            }
        );
        SaveObject.Persist(meat, "DrumstickMeat", new SavableGameObject());
        item.OnlyByDay();

        var tossed = item.AttachableItem!.OnDetached;
        ChannelRelay.On(tossed).Call(() => diorama.SetState((int)NeanderthalMuseumDiorama.State.NoMeat));
        ChannelRelay.On(tossed).Call(() => SessionManager.instance?.RequestSave());
        ChannelRelay.On(tossed).After(0.6f).Call(() => item.InteractiveObject.SetCanBeSelected(true));
    }

    void PlaceFire()
    {
        var pit = Set.Part("campfire");
        pit.Transform.SetParent(Root);
        // Actions are aimed at a collider's body, so the campfire needs one although it never moves.
        pit.Add(new Body { IsKinematic = true });
        var flame = Fire.AddTo(pit, pit.Part("campfire_flame").Transform, height: 0.36f, reach: 0.65f);
        flame._Delegates.OnFireToggled = AnnexChannels.CampfireToggled;
        // The strongest light of the cave, up to the vault.
        var (color, range, intensity) = Shifts.IsOvertime
            ? ("#FF9A48", 2.8f, new Vector2(1.9f, 2.5f))
            : ("#FF9838", 3.3f, new Vector2(3.4f, 4.2f));
        var glow = flame._OptionalLight!;
        (glow.Color, glow.Range) = (Color.Hex(color), range);
        glow.Object.Get<PixelLightFlicker>()!._intensityRange = intensity;
        var campfire = pit.Add(new CampFire { _Renderer = pit.Get<MeshRenderer>()!, _FlamableProperty = flame }).Saved("Campfire");
        AnnexGoals.Fire.CompletedBy(campfire, CampFire.State.OnFire);

        ReachAnswer.PlaceAt(MatchBox.PlaceDish(Locator("cave_dish"), AnnexItems.CaveDish), size: 0.14f, isTable: true);
        // By night nothing is coughed up into it, and it would stand before the pit.
        var bowl = Set.Part("stone_bowl").OnlyByDay();
        ReachAnswer.PlaceWobble(bowl, size: 0.16f, "Collide_Stone", new Vector3(6, 0, 0));
        ReachWatcher
            .Place("Cold campfire tried", pit.Transform, size: 0.25f)
            .Where(item => item is null && !flame.IsOnFire)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Caveman_Sticks", pit.Transform);
                ItemEffects.Spawn(Effects.Puff, pit.Transform.Position + 0.2f * Vector3.UnitY, Color.Hex("#4A4450"), scale: 1.2f);
            });
        // By night the fire burns already. The pit's state alone doesn't light it.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => flame.ToggleFire(true)).OnlyInOvertime();
        PlaceFireSign();
    }

    /// <summary>The sign FIRE: COMING SOON. A flame burns its lower half away, from below.</summary>
    void PlaceFireSign()
    {
        const float BURN_TIME = 2.5f; // seconds

        // By night the fire speaks for itself.
        Set.Part("fire_sign").OnlyByDay();
        PlaceText("fire_sign_text", "Dinosaurs_Fire", Palette.Ink, size: 0.07f);
        PlaceText("fire_sign_soon_text", "Dinosaurs_Soon", Palette.Ink, size: 0.045f);
        var soon = Set.Part("fire_sign_soon");
        soon.Add(new Body { IsKinematic = true });
        var renderer = soon.Get<MeshRenderer>()!;
        var charred = soon.Add(
            new MaterialBlenderTriggeredObject
            {
                _Renderers = [renderer],
                _ReverseSettings = new() { _targetMaterial = SignWood(heat: 0) },
                _ForwardSettings = new() { _targetMaterial = SignWood(heat: 1), _duration = BURN_TIME },
            }
        );
        soon.Add(new BurnableProperty()).OnBurned.Subscribe(() => charred.PlayForward());
        charred.OnForwardStart.AddCallback(() =>
        {
            Locator("fire_sign_soon_text").Object.ActiveSelf = false;
            Tween.Scale(soon.Transform, new Vector3(0.8f, 0.01f, 1), BURN_TIME).Ease(Ease.InSine);
        });

        Material SignWood(float heat)
        {
            var wood = renderer.Material.Copy();
            wood.Properties.Set(ShaderProps.HEAT_AMOUNT, heat);
            return wood;
        }
    }
}
