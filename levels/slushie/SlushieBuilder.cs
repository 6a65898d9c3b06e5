/// <summary>
/// Places the slushie machine with its crank, its chicken and Sleet. The locator is on the floor, 0.4 m from a wall, and faces the
/// player. The cabinet reaches 0.52 m to the player's left and 0.82 m to the right.
/// </summary>
internal static class SlushieBuilder
{
    /// <summary>
    /// The loose crank that replaces the broken one comes from this model too.
    /// </summary>
    const string MODEL = "slushie/machine";

    /// <summary>
    /// Looked up at each use, so that the stream's splash, the drips and the froth take the colour
    /// of the liquid type that the machine pours.
    /// </summary>
    static Color Slush => LiquidData.Standard.GetSettingsForType(LiquidData.Type.Slushie).Color;

    /// <param name="announce">Gives a tree its speaker, the megaphone, and returns it.</param>
    public static SlushieMachine Place(Transform locator, VXTeleportRegionData? region, Func<TextTreeData, TextTreeData> announce)
    {
        // These two channels connect the parts. The crank raises the first, and the hen, the strip
        // curtain, the machine and the leak sequence all wait for it. The machine sends its level
        // on the second, and Sleet listens to that.
        var (crankBroke, fill) = (Channel("Slushie_CrankBroke"), Channel<FloatEventData>("Slushie_Fill"));

        var model = PlaceModel(locator);
        PlaceCrank(model.Part("crank"), crankBroke);
        var chicken = CharacterBuilder.Place(
            SlushieFillerChicken.Row,
            model.Part("chicken_place").Transform,
            new SlushieFillerChicken { _Listeners = { OnWalkAway = crankBroke } },
            new SlushieFillerChickenAnim()
        );

        // A pat is answered with a squash and a higher cluck alone. It leaves her state as it is,
        // so it can't set off her walk.
        ReachWatcher
            .Place("Slushie_ChickenPatted", chicken.PlaceInHead("Face"), size: 0.15f, isWordless: true)
            .Call(() =>
            {
                ReachAnswer.Squash(chicken.Transform);
                VXAudioManager.PlaySound3DAtTransform("Chicken_Cluck", chicken.Transform, pitch: 1.3f);
            });

        foreach (var cups in (string[])["cups_0", "cups_1"])
            ReachAnswer.PlaceWobble(model.Part(cups), size: 0.09f, "Collide_Cardboard", new Vector3(0, 0, 14));

        // Their holder leaves little room.
        ReachAnswer.PlaceWobble(model.Part("cups_2"), size: 0.09f, "Collide_Cardboard", new Vector3(0, 0, 3), extent: 0.2f);

        foreach (var half in (string[])["strips_left", "strips_right"])
            PartFor(crankBroke, model.Part(half).Transform);

        // Sleet comes before the machine, which needs the revealer. It gets no channel because the
        // machine calls the revealer itself when the tank bursts. The level reaches Sleet through
        // the fill channel, so Sleet needs no reference to the machine.
        var sleet = PlaceSleet(model, fill);
        var machine = AddMachine(model, sleet.RevealedBy(channel: null));
        // The machine subscribes to the crank and the region in its OnEnable, so these have to be
        // set by the time it is enabled.
        machine._Listeners.OnCrankBreak = crankBroke;
        machine._Delegates.OnFillUpdated = fill;
        machine._danceClubRegion = region;

        // The waves set the pose of the model itself.
        sleet.WriggleWhenTried(size: 0.2f, body: sleet.Transform);

        // The warning gives the player the idea, so whoever only reaches for Sleet hears it again.
        var warning = announce(new TextTreeData { Name = "Slushie_Warning" }.Remark("Nozzle"));
        // Limited to LowLiquid, the state in which holding the nozzle is still to be done. Before
        // the leak and after the burst the warning would make no sense. Without a controller for
        // the warning, the reach does nothing.
        ReachWatcher
            .Place("Slushie_SleetWanted", sleet._BodyCenter, size: 0.2f, isWordless: true)
            .Where(_ => machine.CurrentStateIndex == (int)SlushieMachine.State.LowLiquid)
            .Call(() => TextTreeManager.GetController(warning)?.StartTextBox());
        var burst = announce(new TextTreeData { Name = "Slushie_Burst" }.Remark("Announced"));
        var thanks = announce(new TextTreeData { Name = "Slushie_Posted" }.Remark("Thanks"));

        // The still liquid is swapped for the one with a level before the first glug, or the
        // sinking would not show. Four glugs take the level from 0.621 to 0.221, so the jump to
        // 0.215 that comes with loading LowLiquid is hardly seen. That load also offers the
        // nozzle. The script then waits for the player to burst the tank, cuts the warning short,
        // and gives thanks once Sleet has been deposited.
        Sequence(
                "Slushie leak",
                Together(Call(() => machine.ToggleSimpleInteriorLiquid(false)), Call(() => machine.ToggleInteriorLiquid(true))),
                Glug(),
                Glug(),
                Glug(),
                Glug(),
                Call(() => machine.LoadIntoState((int)SlushieMachine.State.LowLiquid)),
                Talk(warning).Delayed(0.6f),
                WaitFor(When("Slushie burst", InState(machine, SlushieMachine.State.GlassBroken))),
                Call(() => TextTreeManager.GetController(warning)?.StopTextBox()),
                Talk(burst).Delayed(1.5f),
                WaitFor(When("Slushie_SleetPosted", InState(sleet, ZedAveveBase.State.Deposited)).Once()),
                Talk(thanks).Delayed(2)
            )
            .StartedBy(crankBroke);
        return machine;

        // Makes a new step at each call, which is why the sequence calls it four times. The wait
        // runs beside the sound and the drop in level, and spaces the glugs half a second apart.
        ScriptStep Glug() =>
            Together(Call(() => machine.IncrementFillAmount(-0.1f)), PlaySound("Slushie_Glug", machine._EmptyHeightRef), WaitSeconds(0.5f));
    }

    /// <summary>Places the machine where it is only looked at: full, and without the parts that invite a hand.</summary>
    public static void PlaceScenery(Transform locator)
    {
        // No SlushieMachine is added here, so nothing would manage these parts later. The cracked
        // glass, the waterfall and the puddle belong to the burst, and the slush is the liquid
        // with a changing level; the still slush stays and makes the tank look full.
        var model = PlaceModel(locator);
        foreach (var part in (string[])["crank", "nozzle", "slush", "cracked_glass", "waterfall", "puddle"])
            model.Part(part).ActiveSelf = false;
    }

    static SceneObject PlaceModel(Transform locator)
    {
        var model = Model.Load(MODEL).Place("machine", locator);
        // One for all: the slush and the glass would throw theirs into the air around the tank.
        model.Add(new BlobShadow { IsFixed = true });
        LocalisedText.Place(model.Part("title").Transform, "Slushie_Title", Palette.Cream, size: 0.11f, maxWidth: 0.48f);
        LocalisedText.Place(model.Part("hatch_title").Transform, "Slushie_Hatch", Palette.Ink, size: 0.045f, maxWidth: 0.2f);
        // Hung on the mark for the full level, so it moves along if that mark is moved in the
        // model.
        new SceneObject("Cold light", model.Part("full").Transform) { Transform = { LocalPosition = new Vector3(0, 0, 0.35f) } }.Add(
            new Light
            {
                Color = Color.Hex("#9FE4FF"),
                Intensity = 1.5f,
                Range = 1.8f,
            }
        );
        return model;
    }

    /// <summary>Gathers half of the strip curtain while the chicken walks through the door.</summary>
    static void PartFor(BasicEventData leaving, Transform strips)
    {
        // Both times count from the break of the crank, not from each other. The strips open from
        // 2.8 to 3.15 seconds and fall back from 4.7 to 5.4. The hen sets off 0.6 seconds after
        // the same event and is hidden at 6.1, so a change to her delay or her clip calls for a
        // change here.
        const float HER_ARRIVAL = 2.8f; // seconds
        const float HER_EXIT = 4.7f; // seconds
        const float PARTING = 0.35f; // seconds
        // Lower, too: at the sides the arch has no room for the middle strip.
        var gathered = new Vector3(0.15f, 0.72f, 1);
        ChannelRelay.On(leaving).After(HER_ARRIVAL).Call(() => Tween.Scale(strips, gathered, PARTING).Ease(Ease.OutBack));
        // Falls back at half the speed of the parting, and to a scale of one, so the strips must
        // have that scale in the model.
        ChannelRelay.On(leaving).After(HER_EXIT).Call(() => Tween.Scale(strips, Vector3.One, 2 * PARTING).Ease(Ease.OutBack));
    }

    static void PlaceCrank(SceneObject crank, BasicEventData broke)
    {
        // Private to the crank: the lever reports its movement on this channel, and the crank
        // component listens to it.
        var moved = Channel<TwoFloatEventData>("Slushie_CrankMoved");

        // Placed at the crank itself, so that it is already in position when the crank breaks. It
        // starts disabled, and the crank component gets its data.
        var loose = LooseItems.Place(MODEL, "broken_crank", crank.Transform, mass: 0.4f);
        loose.Object.Add(new StartDisabled());
        crank.Name = "slushie_crank";
        // The lever is configured inside the initialiser, since the crank component needs it as a
        // finished object. Movement goes from the lever to the crank component, which raises the
        // shared channel when it breaks.
        crank.Add(
            new SlushieMachineCrank
            {
                _CrankItemData = loose.Data,
                _AnchoredCrank = Controls.Configure(
                    crank,
                    new AnchoredLever
                    {
                        _Movement = new() { _axis = MovementData.MovementAxis.Z },
                        _Delegates = { OnMove = moved },
                    }
                ),
                _amountToCrankBeforeBreak = 540,
                _Listeners = { OnCrankMove = moved },
                _Delegates = { OnCrankBreak = broke },
            }
        );
    }

    static SlushieMachineZedAveve PlaceSleet(SceneObject model, FloatEventData fill)
    {
        // Taken from world positions, so a scaled locator is accounted for. The two marks must be
        // the same ones that the machine gets as its full and empty heights.
        var tankHeight = model.Part("full").Transform.Position.Y - model.Part("empty").Transform.Position.Y;
        // Fill amounts are shares of the tank, so the share between the low level and Sleet's top
        // level, times the height of the tank, is how far Sleet can rise.
        var sleet = new SlushieMachineZedAveve
        {
            _maxFloatHeight = (SlushieMachineZedAveve.TOP_FILL_AMOUNT - SlushieMachine.FILL_AMT_LOW) * tankHeight,
            _waveSpeed = 2.4f,
            _waveAmplitude = 0.014f,
            _maxRotationAmount = 16,
            _Listeners = { OnSlushieMachineFillAmountUpdated = fill },
        };
        return CreatureBuilder.Place(Creatures.Sleet, model.Part("sleet_place").Transform, sleet, isSaved: false);
    }

    static SlushieMachine AddMachine(SceneObject model, ZedAveveRevealer revealer)
    {
        var (spout, full) = (model.Part("spout").Transform, model.Part("full").Transform);
        // Both parts must carry a renderer, because the next statement already uses them. The
        // liquid is hidden through its object and the waterfall through its renderer, the same
        // switches that the machine uses to show them.
        var (liquid, waterfall) = (model.Part("slush").Get<Renderer>()!, model.Part("waterfall").Get<Renderer>()!);
        (liquid.Object.ActiveSelf, waterfall.Enabled) = (false, false);
        // This liquid has no level, just a slow turn. It is the one on view until the leak begins.
        var stillLiquid = model.Part("still_slush");
        stillLiquid.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 360, 0),
                _loopTimeOrSpeed = 9,
            }
        );

        var nozzle = model.Part("nozzle");
        nozzle.Name = "slushie_nozzle";
        // The mark for the full level serves as the view's target, too.
        nozzle.Add(new HandleView(full));
        // The ray of the pour starts at the spout and is 2 long. Its mask adds the player's hand
        // to the scenery, so a hand under the spout gets wet, while triggers are ignored. The
        // radius of the upper splash grows as the tank empties: its factor is 1 when full, 1.075
        // at half and 1.15 when empty.
        return model.Add(
            new SlushieMachine
            {
                _WetAction = AddPour(spout),
                _RaycastSettings = new()
                {
                    _Origin = spout,
                    _distance = 2,
                    _LayerMask = GameLayers.Scenery | Layers.Mask(GameLayers.PLAYER_HAND),
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _DuvuvRevealer = revealer,
                _SmallSpoutParticles = PlaceDrips(spout),
                _SimpleInteriorLiquid = stillLiquid,
                _InteriorLiquidRenderer = liquid,
                _FullHeightRef = full,
                _EmptyHeightRef = model.Part("empty").Transform,
                _Glass = model.Part("glass"),
                _CrackedGlass = model.Part("cracked_glass"),
                _GlassParticles = PlaceBurst(full),
                _WaterfallRenderer = waterfall,
                _Puddle = model.Part("puddle"),
                _WaterfallSplashParticles = PlaceEffect(Froth(radius: 0.27f), model.Part("foot").Transform),
                _WaterfallSourceSplashParticles = PlaceEffect(Froth(radius: 0.2f), full),
                _sourceSplashRadiusMultiplier = Curve.Linear((0, 1.15f), (1, 1)),
                _NormalNozzle = model.Part("plain_nozzle"),
                _InteractiveNozzle = ConfigureNozzle(),
            }
        );

        // The nozzle can be turned a little, so that a hand keeps hold of it as of any handle.
        AnchoredLever ConfigureNozzle() =>
            Controls.Configure(
                nozzle,
                new AnchoredLever
                {
                    _holdTerm = "Slushie_HoldShut",
                    _Movement = new() { _hasLimits = true, _Limits = new(-10, 10) },
                    _SettleOptions = Controls.SettleAt(speed: 60, Ease.Linear, 0),
                }
            );
    }

    static WetAction AddPour(Transform spout)
    {
        // Made first, because the stream takes the splash when it is created. It needs the colour
        // set by hand, as it is a general effect for any liquid.
        var splash = ItemEffects.Splash().PlaceUnder(spout);
        splash.StartColor = Slush;
        return spout.Object.Add(
            new WetAction
            {
                _StartingLiquidType = LiquidData.Type.Slushie,
                _liquidRenderType = WetAction.LiquidRenderType.BezierStream,
                _BezierStream = BezierLiquidStream.Create(spout, radius: 0.011f, splash),
                _wetnessIncreaseSpeed = 3,
            }
        );
    }

    static SceneObject PlaceDrips(Transform spout)
    {
        // Returned as an object because the machine switches the drips by activating it. They play
        // on enable, so activating is enough to start them.
        var drips = ItemEffects.Drips(new Vector3(0.02f, 0, 0.02f)).PlaceUnder(spout, playsOnEnable: true);
        drips.StartColor = Slush;
        drips.Rate = 3;
        drips.Lifetime = 0.27f;
        return drips.Object;
    }

    static ParticleSystemController PlaceEffect(ParticleSystem system, Transform parent, float height = 0)
    {
        // Gives each effect an object of its own, since the burst and the upper froth both hang
        // from the full mark. The height shifts the particles within that object. Nothing plays
        // until the machine asks for it.
        var effect = new SceneObject("Effect", parent);
        return effect.Add(
            new ParticleSystemController
            {
                _ParticleSystem = system.PlaceUnder(effect.Transform, height * Vector3.UnitY),
                _startEnabled = false,
            }
        );
    }

    /// <summary>Glass, slush and a pink mist fly out of the tank at once.</summary>
    static ParticleSystemController PlaceBurst(Transform full)
    {
        // The shards own the controller that the machine plays. The gobs and the mist have none of
        // their own, so they hang below the shards' system to go off together with it.
        var burst = PlaceEffect(Shards(), full, height: -0.2f);
        Gobs().PlaceUnder(burst.SystemTransform);
        Mist().PlaceUnder(burst.SystemTransform);
        return burst;
    }

    /// <summary>
    /// Gobs shrink to nothing instead of vanishing at full size. One of 0.045 still measures 0.036
    /// at 70% of its life and loses the rest in the last 30%.
    /// </summary>
    static ParticleSystem Gobs() =>
        new()
        {
            Rate = 420,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.17f,
                IsHollow = true,
            },
            Lifetime = new(0.5f, 1),
            Speed = new(0.8f, 2.6f),
            Drag = 0.8f,
            Gravity = 0.7f,
            Size = new(0.012f, 0.045f),
            SizeOverLife = Curve.Linear((0, 1), (0.7f, 0.8f), (1, 0)),
            Stretch = 0.008f,
            Palette = [Color.Hex("#FF7DB8"), Color.Hex("#FF9CCB"), Color.Hex("#FFC2DE")],
            IsLit = true,
            Glow = 0.4f,
        };

    /// <summary>
    /// Much more drag than the gobs have, and no gravity set, so the mist puffs out and hangs. Each
    /// puff swells from 40% to full size early in its life, and then shrinks away.
    /// </summary>
    static ParticleSystem Mist() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Rate = 50,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.15f,
                IsHollow = true,
            },
            Lifetime = new(0.5f, 0.9f),
            Speed = new(0.6f, 1.2f),
            Drag = 3,
            Size = new(0.16f, 0.3f),
            SizeOverLife = Curve.Smooth((0, 0.4f), (0.4f, 1), (1, 0)),
            StartColor = Color.Hex("#FFC2DE"),
            IsLit = true,
            Glow = 0.6f,
        };

    /// <summary>
    /// A single sprite stands for all the glass, so the random start angle, the spin in either
    /// direction and the tumbling are what make the pieces look different.
    /// </summary>
    static ParticleSystem Shards() =>
        new()
        {
            Rate = 200,
            Emitter =
            {
                Shape = EmitterShape.Sphere,
                Radius = 0.2f,
                IsHollow = true,
            },
            Lifetime = new(0.5f, 0.8f),
            Speed = new(0.4f, 1.1f),
            Gravity = 0.6f,
            Size = new(0.02f, 0.05f),
            Sprites = [Sprite.ARROW],
            StartRotation = new(0, 360),
            AngularVelocity = new(-400, 400),
            Tumbles = true,
            Palette = [Color.WHITE, Color.Hex("#DDF3F5")],
        };

    /// <summary>
    /// Used at the foot of the waterfall with radius 0.27 and at its source with 0.2. Each call
    /// builds a separate system, so the machine can move the one at the source, change its radius,
    /// and stop it before the other.
    /// </summary>
    static ParticleSystem Froth(float radius) =>
        new()
        {
            Rate = 110,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = radius,
                Angle = 35,
                IsHollow = true,
            },
            Lifetime = new(0.25f, 0.45f),
            Speed = new(0.3f, 0.8f),
            Gravity = 0.45f,
            Size = new(0.02f, 0.05f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.3f, 1), (1, 0)),
            Palette = [Slush, Color.Hex("#FFC2DE")],
            IsLit = true,
            Glow = 0.5f,
        };
}
