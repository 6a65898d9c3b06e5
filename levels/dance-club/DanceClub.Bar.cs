// The bar. A hatch in its wall meets the bathroom's window when the bathroom is docked outside,
// and its fountain can feed the bathroom's sink.
internal sealed partial class DanceClub
{
    /// <summary>
    /// The length of this array is the number of bottles, and each index picks the locator of the
    /// same number: entry 0 tints the bottle at "bottle_0". A seventh colour would therefore need a
    /// locator "bottle_6".
    /// </summary>
    static readonly Color[] _drinks =
    [
        Color.Hex("#3BC9F0"),
        Color.Hex("#FF7FB8"),
        Color.Hex("#FFC04A"),
        Color.Hex("#8FD86A"),
        Color.Hex("#B48CFF"),
        Color.Hex("#FF8A5C"),
    ];

    void PlaceBar()
    {
        LocalisedText.Place(Locator("bar_text"), "Club_Bar", Color.Hex("#FFC04A"), size: 0.2f, maxWidth: 1.3f);
        LocalisedText.Place(
            Locator("menu_text"),
            Shifts.IsOvertime ? "Club_NightMenu" : "Club_Menu",
            Palette.Cream,
            size: 0.052f,
            maxWidth: 0.47f
        );
        PlaceHatch();
        PlacePlumbing();
        PlaceAnswers();
        PlaceRestroomKey();
        PlaceBottles();
        // The last argument runs for the peppers alone and makes them edible and spicy. The
        // coasters below pass none and stay plain items.
        PlaceDispensers("pepper", "pepper_bowl", ["peppers_place"], static pepper =>
            pepper.MakeEdible(Color.Hex("#E0352F"), EdibleProperty.Type.Spicy)
        );
        // Both stacks come from one call, so they share one supply and one kind of holder. Two
        // separate calls would give each stack a supply of its own.
        PlaceDispensers("coaster", "coaster_stack", ["coasters_place", "deck_coasters_place"]);
    }

    /// <summary>While the bathroom is elsewhere, a painting of it fills the hatch and says when it comes.</summary>
    void PlaceHatch()
    {
        LocalisedText.Place(Locator("painting_text"), "Club_BathroomCalls", Palette.Ink, size: 0.054f, maxWidth: 0.7f);
        var painting = Part("painting");
        // The words hang from the painting, so that switching the painting off takes them along.
        Locator("painting_text").SetParent(painting.Transform);
        // The channel carries a Bathroom.Deck as a plain number, hence the cast. The painting is
        // off for Tub alone, which leaves the hatch open just while that deck is outside.
        ChannelRelay.On(AnnexChannels.Orientation).Call(deck => painting.ActiveSelf = deck != (int)Bathroom.Deck.Tub);
    }

    void PlacePlumbing()
    {
        // The path of the puzzle: the brackets raise this when their final item is attached, the
        // flag for AnnexChannels.Piped goes up, and that completes the pipe's goal.
        var laid = Channel("Club_PipeLaid");

        LocalisedText.Place(Locator("funnel_text"), "Club_Funnel", Palette.Ink, size: 0.12f, maxWidth: 0.12f);
        var spout = Spout.Place(Locator("fountain_spout"), radius: 0.02f, fillSpeed: 0.5f);
        spout._loopSound = "Club_Fountain_Loop";
        (spout._WetAction._StartingLiquidType, spout._WetAction._LiquidData) = Shifts.IsOvertime
            ? (LiquidData.Type.Butter, NightLiquids)
            : (LiquidData.Type.Slushie, LiquidData.Standard);
        // The spout is set flowing only when the level reports that it is restored, not while the
        // room is still being put together.
        ChannelRelay.On(LevelRestorer.Restored).Call(() => spout.SetFlow(1));

        var brackets = AttachRing.Place(
            Locator("pipe_seat"),
            AnnexItems.PipeBrackets.Name,
            Part("pipe_ring").OnlyByDay().Transform,
            radius: 0.22f
        );
        brackets._Delegates.OnFinalItemAttached = laid;
        AnnexGoals.Pipe.CompletedBy(Flag.Place(AnnexChannels.Piped, when: laid));
        // At night no pipe is wanted, and the bottle's stand is beside them.
        if (!Shifts.IsOvertime)
            ReachAnswer.PlaceAt(brackets, size: 0.2f);

        PlacePipeCap(brackets);

        var funnel = Part("funnel");
        funnel.Add(new Body { IsKinematic = true });
        // Drying is off, so a funnel that has been wetted stays wet. Each update goes out on
        // AnnexChannels.FunnelWetted, and the state is saved below, which keeps it over a reload.
        var wettable = funnel.Add(
            new WettableProperty
            {
                _canDry = false,
                _wetnessIsBinary = true,
                _overrideWetnessIncreaseSpeed = true,
                _Delegates = { OnWetnessUpdated = AnnexChannels.FunnelWetted },
            }
        );
        SaveObject.Persist(funnel, "Club_Funnel", new SavableWettable());
    }

    /// <summary>
    /// The brackets are passed in because the cap's behaviour depends on two things, its own lever
    /// and whatever is attached to the pipe's point. Hence PlacePlumbing must have placed the
    /// brackets first.
    /// </summary>
    void PlacePipeCap(ItemAttachPoint brackets)
    {
        var cap = Part("pipe_cap");
        var hinge = Controls.Configure(
            cap,
            new AnchoredLever
            {
                // Farther back, it would reach into the wall.
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, 94),
                // It hangs under a sign about the bathroom, which it doesn't call.
                _clickTerm = "Club_PipeCap",
                _SettleOptions = Controls.SettleAtLimits(),
                _StartOffset = new(true, true, 0),
            }
        );
        cap.Add(new PipeCap { _InteractiveObject = hinge, _PipeAttachPoint = brackets });
        // The lever's position is saved apart from the pipe, under a key of its own. Renaming the
        // key would lose the position in existing saves.
        SaveObject.Persist(cap, "Club_PipeCap", new SavableAnchoredObject());
    }

    /// <summary>The fountain's knob spills a little, and the bottles on the shelves clink.</summary>
    void PlaceAnswers()
    {
        // An empty object beside the spout marks the knob. The reach is measured from it, and the
        // sound and the words come from it, so moving it moves all three.
        var knob = new SceneObject("Fountain's knob", Locator("fountain_spout"))
        {
            Transform = { LocalPosition = new Vector3(-0.2f, 0.2f, 0) },
        }.Transform;
        ReachWatcher
            .Place("Fountain tried", knob, size: 0.1f)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Collide_Goop", knob);
                ItemEffects.Spawn(
                    ItemEffects.Poof,
                    Locator("fountain_spout").Position,
                    LiquidData.Standard.GetSettingsForType(LiquidData.Type.Slushie).Color,
                    scale: 0.8f
                );
            })
            .InVain()
            .Call(ReachAnswer.PlaceWords(knob, ReachAnswer.FOR_SHOW));
        // As with the knob, an empty object stands for all the shelves. It is the centre of the
        // reach and the place from which the clink is heard.
        var shelves = Place("Shelves").Transform;
        shelves.LocalPosition = new Vector3(-4.9f, 1.8f, 1.16f);
        ReachWatcher
            .Place("Shelves tried", shelves, size: 0.5f)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Collide_Glass_Light", shelves));
    }

    void PlaceRestroomKey()
    {
        var key = LooseItems.Place(THINGS, "restroom_key", Locator("key_place"), mass: 0.15f, kind: AnnexItems.RestroomKey.Name).OfMetal();
        SignLettering.Write(key.Object, THINGS, "Club");
        var duck = key.Object.Part("restroom_duck");
        // The two remain one body, whose weight rests on the duck.
        duck.Part("col_restroom_duck").Transform.SetParent(key.Transform);
        duck.Add(new Upright());
        // The follower copies the key's position but not its rotation, so the duck goes wherever
        // the key goes and Upright alone decides how it is turned. Following the rotation as well
        // would tip the duck over with the key.
        key.Fits(new AttachSettings { _AttachPoint = AnnexItems.Padlock, _finalAttachPoint = true })._ObjectFollowers =
        [
            duck.Add(
                new ObjectFollower
                {
                    _ObjectToFollow = key.Transform,
                    _FollowType = ObjectFollower.FollowType.Position,
                    deparentOnCreate = false,
                }
            ),
        ];
        key.StartsOn(Locator("key_place"), "Club_RestroomKey").OnlyByDay();
    }

    /// <summary>Six bottles, restocked on every visit. One twitches, since the creature Corky hides in it.</summary>
    void PlaceBottles()
    {
        // An index into _drinks, counted from zero: 3 is the fourth bottle, the green one. It must
        // stay below the array's length, or the loop never meets it and no creature is placed.
        const int HIDING_PLACE = 3;
        for (var i = 0; i < _drinks.Length; i++)
        {
            var stand = Model.Load(THINGS).Place("bottle", Locator($"bottle_{i}"));
            stand.Part("bottle_mesh").Get<Renderer>()!.Color = _drinks[i];
            stand.Add(new Body { IsKinematic = true });
            // The shards hang from the locator and not from the bottle, so hiding the bottle's own
            // object doesn't hide them as well.
            var bottle = stand.Add(new DanceClubBottle { _ShatterParticles = PlaceShards(Locator($"bottle_{i}"), _drinks[i]) });
            if (i == HIDING_PLACE)
                PlaceCorky(bottle, stand.Part("bottle_mesh").Transform);

            stand.OnlyByDay();
        }
    }

    /// <summary>
    /// Corky waits at a locator of its own, while the revealer is put beside the bottle. The
    /// component that is added to the bottle joins the two, as it holds both the bottle and the
    /// revealer.
    /// </summary>
    void PlaceCorky(DanceClubBottle bottle, Transform mesh)
    {
        var corky = CreatureBuilder.Place(
            Creatures.Corky,
            Locator("corky_place"),
            new DanceClubBottleZedAveve { _visibleInHiddenState = false, _visibilityTogglesColliders = true }
        );
        corky.Item.InteractiveObject.startCanBeSelected = true;
        // No channel reveals this creature. The revealer is handed to the bottle's component below
        // instead.
        var revealer = corky.RevealedBy(channel: null);
        // The position is read once, here, and doesn't follow the bottle afterwards. The bottle
        // must be in its place by now.
        revealer.Transform.Position = bottle.Transform.Position + new Vector3(0.08f, 0.1f, 0);
        bottle.Object.Add(
            new DanceClubZedAveveBottle
            {
                _Bottle = bottle,
                _Revealer = revealer,
                _MeshParent = mesh,
            }
        );
        // This comes on top of the tint from _drinks, and only the hiding place gets it, so it
        // glows a little beside the other five.
        mesh.Object.Get<Renderer>()!.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Hex("#B8A030"));
    }

    /// <summary>
    /// The controller starts disabled, so nothing flies when the room is built. The bottle receives
    /// it as its shatter particles.
    /// </summary>
    static ParticleSystemController PlaceShards(Transform place, Color color)
    {
        var shards = new SceneObject("Shards", place);
        return shards.Add(
            new ParticleSystemController
            {
                _startEnabled = false,
                _ParticleSystem = Shards(color).PlaceUnder(shards.Transform, new Vector3(0, 0.12f, 0)),
            }
        );
    }

    /// <summary>
    /// Each bottle gets a system of its own, since the palette mixes the colour of its drink with
    /// white.
    /// </summary>
    static ParticleSystem Shards(Color color) =>
        new()
        {
            Rate = 160,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.04f },
            Lifetime = new(0.4f, 0.8f),
            Speed = new(0.5f, 1.4f),
            Gravity = 0.7f,
            Size = new(0.012f, 0.035f),
            Sprites = [Sprite.ARROW],
            StartRotation = new(0, 360),
            AngularVelocity = new(-500, 500),
            Tumbles = true,
            Palette = [color, Color.WHITE],
        };

    /// <summary>Holders that always have another of a pooled thing.</summary>
    void PlaceDispensers(string thing, string holder, string[] places, Action<Item>? prepare = null)
    {
        // Seconds after the release: time enough to do something else with the hand.
        const float DESPAWN_DELAY = 30;

        // The names are built from the thing: "pepper" gives the kind "Club_pepper_Holder" and,
        // below, the seat "pepper_seat". A new thing needs a seat in its holder's model that is
        // named in this way.
        var kind = AttachPointKind($"Club_{thing}_Holder");
        // The supply is given a way to make items rather than finished ones. They are made without
        // a locator, as they belong to no fixed place until a holder takes them.
        var supply = LooseItems.Supply(
            thing,
            kind,
            () => LooseItems.Place(THINGS, thing, locator: null, mass: 0.05f, fitsPocket: false),
            DESPAWN_DELAY,
            prepare
        );
        foreach (var place in places)
        {
            var stand = Model.Load(THINGS).Place(holder, Locator(place));
            // Each place has its own stand and seat, but all draw on the one supply that was made
            // above the loop.
            stand.AddDispenser(LooseItems.PlaceSeat(stand.Part($"{thing}_seat").Transform, kind), supply);
        }
    }
}
