internal sealed partial class Bathroom
{
    /// <summary>
    /// The toilet. Its cistern has no water until the sink's tap, hanging above, fills it.
    /// A flush brings the creature Dunk out of the bowl.
    /// </summary>
    void PlaceToilet()
    {
        // These channels are the only link between the parts of the toilet: PlaceCistern and
        // PlaceFlushHandle hand them to components that raise them, and the relays below listen. A
        // push is announced whether or not there is water, so the test for water belongs here.
        var (pushed, pushedOnWall, cisternWetted) = (
            Channel("Bathroom_HandlePushed"),
            Channel("Bathroom_HandlePushedOnWall"),
            Channel<WetnessInfoEventData>("Bathroom_CisternWetted")
        );

        PlaceCistern(cisternWetted);
        PlaceFlushHandle(pushed, pushedOnWall);
        var water = Locator("toilet_water").Object;
        // The bowl listens to Flushed and not to the raw push, so it stays still when the handle
        // is pushed over a dry cistern.
        water.Add(new ToiletWater { _Renderer = water.Get<Renderer>()!, _Listeners = { OnToiletFlush = Flushed } });
        var dunk = PlaceDunk();

        var isFilled = false;
        var (level, levelColor) = (Locator("sight_liquid"), Locator("sight_liquid").Object.Get<Renderer>()!);
        // The same 0.02 is the lower bound in the handler below, so the level starts as a thin
        // film and its height is not scaled to zero.
        level.LocalScale = new Vector3(1, 0.02f, 1);
        var setSlush = PlaceCisternSlush();
        ChannelRelay
            .On(cisternWetted)
            .Call(wetness =>
            {
                // The relays further down capture this variable and read it at the moment of a
                // push, not when they are set up. Any amount above zero counts as filled.
                isFilled = wetness.amount > 0;
                level.LocalScale = new Vector3(1, Math.Max(0.02f, wetness.amount), 1);
                // A dry cistern, as it is restored, has no colour to give.
                if (isFilled)
                    levelColor.Color = water.Get<Renderer>()!.Color = wetness.color.WithAlpha(1);
                // This is called for a dry cistern too, since an amount of 0 is what hides the
                // slush again.
                setSlush(wetness);
            });

        // Here a push becomes a flush. The guard, the shower and the water in the bowl hear
        // Flushed, so this one test for water holds for them all.
        ChannelRelay.On(pushed).Where(_ => isFilled).Raise(Flushed);
        ChannelRelay.On(Flushed).After(1.6f).Call(() => dunk.Reveal(revealer: null));
        // Without water the toilet coughs, and Dunk droops.
        var droop = new PunchTriggeredObject
        {
            _motionType = PunchTriggeredObject.Motion.Scale,
            _punchAmount = new(0.1f, -0.35f, 0.1f),
            _duration = 1.4f,
            _vibrato = 2,
            _elasticity = 0.2f,
            _canBeInterrupted = true,
        };
        // The punch sits on the place where Dunk starts, not on Dunk himself. Its negative Y
        // squashes that place while X and Z widen it a little.
        Locator("dunk_hides").Object.Add(droop);
        dunk.WriggleWhenTried(size: 0.2f, hop: 0.17f * Vector3.UnitY);
        SayWhyHidden(dunk, "Bathroom_DunkStays", "Bathroom_DunkWantsFlush");
        var cistern = Locator("cistern_inside");
        ChannelRelay
            .On(pushed)
            .Where(_ => !isFilled)
            .Call(ReachAnswer.PlaceWords(cistern, "Bathroom_CisternEmpty", "Bathroom_CisternUnderTap"))
            .Call(Cough);
        // A push on the wall coughs with or without water, and is not turned into a flush.
        ChannelRelay.On(pushedOnWall).Call(ReachAnswer.PlaceWords(cistern, "Bathroom_FlushOnWall")).Call(Cough);
        // At last the tap over the cistern joins in.
        var tap = Locator("sink_spout");
        // The test for water comes before the count, so pushes that do flush are not counted as
        // failures.
        ChannelRelay
            .On(pushed)
            .Where(_ => !isFilled)
            .FromThirdFailure()
            .After(0.8f)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Sink_Air_Spit", tap);
                ItemEffects.Spawn(Effects.Puff, tap.Position, _pipeDust);
            });

        var basket = Locator("dunk_lands");
        // Once Dunk has left the Hidden state he may sit at this very spot, and the knock on the
        // basket stops. The state is compared as an index, hence the cast.
        ReachWatcher
            .Place("Basket tried", basket, size: 0.18f)
            .Where(_ => dunk.CurrentStateIndex == (int)ZedAveveBase.State.Hidden)
            .Call(() => VXAudioManager.PlaySound3DAtTransform("Collide_Wood_Light", basket));
        PlacePipe();
        PlaceNest();

        // Both failing pushes share this answer. It uses droop, so droop has to be assigned before
        // a relay is given Cough, or the code does not compile.
        void Cough()
        {
            droop.PlayForward();
            VXAudioManager.PlaySound3DAtTransform("Toilet_Dry", water.Transform);
            ItemEffects.Spawn(Effects.Puff, water.Transform.Position, _pipeDust);
            ItemEffects.Spawn(Effects.Puff, cistern.Position, _pipeDust);
        }
    }

    /// <summary>In overtime there is an egg, which the museum's pterodactyl would rather sit on.</summary>
    void PlaceNest()
    {
        var nest = LooseItems.PlaceHolder(Locator("egg_place"), AnnexItems.Nest, isSelectable: false);
        // The guard's remark is fetched at once, so PlaceTub, which sets _guard, has to run before
        // PlaceToilet. The nest is placed unselectable, and this call lets a hand use it while the
        // toilet's side is down.
        MakeSelectableWhileDown(nest, Deck.Toilet).Call(_guard.Remarks("Egg", count: 3));
        var egg = LooseItems.Place(THINGS, AnnexItems.Egg.Name, Locator("egg_place"), mass: 0.3f);
        egg.StartsOn(nest, "Annex_egg").Fits(new AttachSettings { _AttachPoint = AnnexItems.CatapultCup });
        egg.OnlyInOvertime();
        Locator("nest").Object.OnlyInOvertime();
        var lamp = new Light
        {
            Color = Color.Hex("#FFB45C"),
            Intensity = 3.6f,
            Range = 2.2f,
        };
        Place("Nest's lamp", Locator("nest_lamp"), lamp);
    }

    void PlaceCistern(WetnessInfoEventData wetted)
    {
        // A stream wets the object of the very collider that it hits.
        var cistern = Locator("cistern_inside").Object.GetInChildren<Collider>()!.Object;
        // As the water can't dry, the cistern stays filled after the stream has moved away, and
        // the handle can be pushed later.
        cistern.Add(
            new WettableProperty
            {
                _canDry = false,
                _wetnessIsBinary = true,
                _overrideWetnessIncreaseSpeed = true,
                _Delegates = { OnWetnessUpdated = wetted },
            }
        );
        SaveObject.Persist(cistern, "Bathroom_Cistern", new SavableWettable())._lookForLoadablesInChildren = false;

        // The two resting places are the ends of the travel, so a lid that is let go falls fully
        // shut or fully open.
        var lid = Controls.Configure(
            Locator("cistern_lid").Object,
            new AnchoredLever
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegZ, 105),
                _clickTerm = "Desk_Pull",
                _SettleOptions = Controls.SettleAt(speed: 260, Ease.InQuad, 0, 105),
            }
        );
        // The lid gets a WettableProperty of its own. A stream that lands on it makes a puddle
        // there and leaves the cistern's amount as it was.
        PlacePuddle("lid_puddle", lid.Object);
        SaveObject.Persist(lid.Object, "Bathroom_CisternLid", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
    }

    /// <summary>Shows what is in the cistern to whoever lifts the lid.</summary>
    /// <returns>Takes what the cistern is filled with.</returns>
    Action<WetnessInfo> PlaceCisternSlush()
    {
        const float RISE = 0.28f, // metres
            RISE_TIME = 1.2f; // seconds
        var slush = Model.Load(THINGS).Place("cistern_slush", Locator("cistern_inside"));
        // The top is 0.23 above the cistern's locator and the rise is 0.28, so the slush starts
        // 0.05 below the locator.
        var (renderer, top) = (slush.Get<Renderer>()!, 0.23f * Vector3.UnitY);
        renderer.Enabled = false;
        // Colour and shade change at different times, one with the liquid and one with the sink.
        // Each handler stores its own half and redraws with the other's latest value.
        var (color, shade) = (Color.WHITE, 0f);
        ShadeFromSink(share => renderer.Color = Shaded(color, shade = share));
        return wetness =>
        {
            color = wetness.color.WithAlpha(1);
            renderer.Color = Shaded(color, shade);
            // Only a change between dry and wet passes. From 0 to 0.4 the slush appears and rises,
            // while from 0.4 to 0.9 it merely takes the new colour and does not rise again.
            if (renderer.Enabled == wetness.amount > 0)
                return;

            renderer.Enabled = !renderer.Enabled;
            slush.Transform.LocalPosition = top - RISE * Vector3.UnitY;
            Tween.LocalPosition(slush.Transform, top, RISE_TIME).Ease(Ease.OutSine);
        };
    }

    void PlaceFlushHandle(BasicEventData pushed, BasicEventData pushedOnWall)
    {
        // With 0 as its one resting place the handle swings back when let go, ready for the next
        // push.
        var handle = Controls.Configure(
            Locator("toilet_handle").Object,
            new AnchoredLever
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.NegX, 55),
                _clickTerm = "Desk_Pull",
                _SettleOptions = Controls.SettleAt(speed: 240, Ease.OutQuad, 0),
            }
        );
        // A hand that waited beside it would be over the lid, and light that up.
        handle.Object.Add(new ReadableHandle());
        handle.Object.Add(
            new ToiletHandle
            {
                _AnchoredObject = handle,
                _flushPoint = BathroomPlaces.Toilet,
                _Delegates = { OnToiletFlushed = pushed, OnPushedOnWall = pushedOnWall },
            }
        );
    }

    /// <summary>
    /// Dunk is placed at the basket where he lands, but starts in a holder in the bowl. He stays
    /// hidden until PlaceToilet calls Reveal after a flush.
    /// </summary>
    BathroomToiletZedAveve PlaceDunk() =>
        CreatureBuilder
            .Place(Creatures.Dunk, Locator("dunk_lands"), new BathroomToiletZedAveve { _BathroomFloorData = Data })
            .StartingOn(LooseItems.PlaceHolder(Locator("dunk_hides"), AttachPointKind("ToiletBowl")))
            .OnlyByDay();

    /// <summary>The pipe that belongs at the club's bar. Here it looks like a grab rail.</summary>
    void PlacePipe()
    {
        var clips = LooseItems.PlaceHolder(Locator("pipe_clips"), AttachPointKind("PipeClips"), isSelectable: false);
        MakeSelectableWhileDown(clips, Deck.Toilet);
        var pipe = LooseItems.Place(THINGS, AnnexItems.Pipe.Name, Locator("pipe_clips"), mass: 0.7f);
        pipe.OfMetal();
        pipe.Object.Add(new SinkPipe { _PipeEndOne = MakeEnd("teal_pipe_one"), _PipEndTwo = MakeEnd("teal_pipe_two") });
        pipe.StartsOn(clips, "Annex_teal_pipe")
            .Fits(new AttachSettings { _AttachPoint = AnnexItems.PipeBrackets, _finalAttachPoint = true });
        pipe.OnlyByDay();

        // Builds one end from two parts of the model, such as "teal_pipe_one" and
        // "teal_pipe_one_mouth". The first can be wetted, on the object of its collider, and the
        // second pours. The pipe must exist before this is called.
        SinkPipe.PipeEnd MakeEnd(string name)
        {
            var (end, mouth) = (pipe.Object.Part(name), pipe.Object.Part($"{name}_mouth"));
            var drips = ItemEffects.Drips(new Vector3(0.03f, 0, 0.03f)).PlaceUnder(mouth.Transform);
            drips.Rate = 30;
            // The drips are shared by the WetAction and the end itself, so both must get the same
            // instance. The ray starts at the mouth and reaches 0.6 through scenery, ignoring
            // triggers.
            return new()
            {
                WetAction = mouth.Add(new WetAction { _liquidRenderType = WetAction.LiquidRenderType.Particles, _LiquidParticles = drips }),
                WettableProperty = end.GetInChildren<Collider>()!
                    .Object.Add(new WettableProperty { _wetnessIsBinary = true, _overrideWetnessIncreaseSpeed = true }),
                _Particles = drips,
                _RaycastSettings = new()
                {
                    _Origin = mouth.Transform,
                    _distance = 0.6f,
                    _LayerMask = GameLayers.Scenery,
                    _QueryTriggers = TriggerMode.Ignore,
                },
            };
        }
    }
}
