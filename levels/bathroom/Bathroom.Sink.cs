internal sealed partial class Bathroom
{
    const string THINGS = "bathroom/things";
    /// <summary>
    /// Also the travel against which the cabinet's mist measures the hot tap, so a change here
    /// keeps both in step.
    /// </summary>
    const float TAP_SWING = 85; // degrees

    static readonly Color _pipeDust = Color.Hex("#D9CCBC");

    /// <summary>
    /// Looked up by name, because two methods meet on it: PlaceSink has the tap raise it, and
    /// PlaceCabinet has the mist listen.
    /// </summary>
    static TwoFloatEventData HotTapMoved => Channel<TwoFloatEventData>("Bathroom_HotTap");

    // Metres that a stream falls from the tap, by orientation:
    // into the basin, down the tub's drain, to the museum's doormat, into the cistern.
    static float[] TapFalls => [0.55f, 2.2f, 8, 2.2f];

    /// <summary>A tap that is fed from the club, with the match box and a candle beside it.</summary>
    void PlaceSink()
    {
        var coldTapMoved = Channel<TwoFloatEventData>("Bathroom_ColdTap");

        var spout = Locator("sink_spout");
        // The stream falls straight down, whichever way the tap points.
        ChannelRelay.On(AnnexChannels.Orientation).Call(_ => spout.Rotation = Quaternion.Identity);
        var drops = Drops().PlaceUnder(spout, pitch: 180);
        var dust = Dust().PlaceUnder(spout, pitch: 180);
        // Each cough plays the dust once, for the half second of its Duration. If it looped, the
        // first cough would go on blowing.
        dust.IsLooping = false;
        // Of a thick stream that may fall through two floors.
        var splash = ItemEffects.Splash();
        splash.Rate = 130;
        splash.Size = new(0.014f, 0.045f);
        splash.Speed = new(0.6f, 1.5f);
        splash.Lifetime = new(0.2f, 0.38f);
        // On a cap it spreads, but in the cistern it would leave through the sides.
        ChannelRelay.On(AnnexChannels.Orientation).Call(deck => splash.Emitter.Angle = deck == (int)Deck.Window ? 74 : 26);
        // The inner Add runs first, so the wet action is already on the spout when the sink that
        // refers to it is added. The falls are picked by orientation, so their order has to follow
        // that of the decks: 8 metres belong to the one with the window down.
        spout.Object.Add(
            new BathroomSink
            {
                _WetAction = spout.Object.Add(
                    new WetAction
                    {
                        _liquidRenderType = WetAction.LiquidRenderType.BezierStream,
                        _BezierStream = BezierLiquidStream.Create(spout, radius: 0.032f, splash.PlaceUnder(spout)),
                    }
                ),
                _LiquidParticles = drops,
                _DustParticles = dust,
                _BathroomFloorID = Asset<VXInstanceIDData>($"Floor_{Data.Name}"),
                _RaycastDistancesPerOrientation = TapFalls,
                _RaycastSettings = new()
                {
                    _Origin = spout,
                    _radius = 0.1f,
                    _LayerMask = GameLayers.Scenery,
                    _QueryTriggers = TriggerMode.Ignore,
                },
                _Listeners =
                {
                    OnColdHandleChanged = coldTapMoved,
                    OnHotHandleChanged = HotTapMoved,
                    OnBathroomOrientationChanged = AnnexChannels.Orientation,
                    OnDanceClubPipeWetnessUpdated = AnnexChannels.FunnelWetted,
                },
            }
        );
        // The taps turn in opposite directions about the same axis. The hot one's axis is repeated
        // in the cabinet's mist, so change both together.
        var cold = PlaceTap("tap_cold", MovementData.MovementAxis.NegZ, coldTapMoved);
        var hot = PlaceTap("tap_hot", MovementData.MovementAxis.Z, HotTapMoved);
        // Has to come after the BathroomSink was added to the spout, since PlaceKnocks fetches it
        // from there and counts on finding it.
        PlaceKnocks(spout, dust, coldTapMoved, HotTapMoved);
        LocalisedText.Place(Locator("sink_warning"), "Bathroom_Running", Palette.Cream, size: 0.042f, maxWidth: 0.62f);

        // What the museum sees of it: slush on the doormat.
        When(
                "Bathroom_Pours",
                Heard(AnnexChannels.Piped),
                IsDown(Deck.Window),
                MovedPast(_sash, SASH_CLEAR),
                AnyOf(MovedPast(cold, 0.05f), MovedPast(hot, 0.05f))
            )
            .Raises(AnnexChannels.SlushFalls);

        MatchBox.PlaceOnDish(Locator("match_place"), AnnexItems.SinkDish, AnnexChannels.CampfireToggled).FitsDish(AnnexItems.CaveDish);
        // A candle on which the player can practise with matches.
        Locator("candle").Object.Add(new Body { IsKinematic = true });
        Fire.AddTo(Locator("candle").Object, Locator("candle_wick"), height: 0.1f, reach: 0.03f);
    }

    /// <summary>
    /// Each tap that is opened while dry makes the sink cough a few times, and says why. The pipe knocks along, joint by joint, towards the
    /// sign with the club's floor number.
    /// </summary>
    void PlaceKnocks(Transform spout, ParticleSystem dust, params ReadOnlySpan<TwoFloatEventData> taps)
    {
        const int COUGHS = 3;
        // The first cough comes 0.6 seconds after the opening and the others 2.2 seconds apart. A
        // tap counts as open above an opening of 0.05, the same value past which PlaceSink lets
        // the sink pour.
        const float FIRST_COUGH = 0.6f,
            PAUSE = 2.2f,
            MIN_OPENING = 0.05f;
        // Both taps share this one channel, so dust and knocks are hooked up once, after the loop.
        // Inside it, each cough would be heard twice.
        var (sink, coughed) = (spout.Object.Get<BathroomSink>()!, Channel("Bathroom_SinkCoughed"));
        var tellWhy = ReachAnswer.PlaceWords(spout, "Bathroom_TapDry", "Bathroom_TapDryFromClub");
        foreach (var tap in taps)
        {
            // Declared inside the loop, so that each tap remembers its own state.
            var (wasOpen, opened) = (false, Channel($"{tap.Name}Opened"));
            // Lets only the step from shut to open through. The single & matters: the right side
            // must run each time, as it also stores the new state. For openings of 0, 0.1, 0.3,
            // 0.02 and 0.1 it raises at both 0.1s. With && the state would stay true after the
            // first, and the second opening would go unnoticed.
            ChannelRelay.On(tap).Where(turn => !wasOpen & (wasOpen = turn.Item2 > MIN_OPENING)).Raise(opened);
            // The state above is tracked during a load too, but a tap that is merely restored as
            // open explains nothing. Dryness is checked after the delay, so whoever shuts the tap
            // within 0.6 seconds is told nothing.
            ChannelRelay.On(opened).UnlessRestoring().After(FIRST_COUGH).Where(_ => sink.IsOpenAndDry).Call(tellWhy);
            // Coughs are due 0.6, 2.8 and 5 seconds after the opening. Each checks the sink again
            // when its time comes, so the rest fall silent once water runs or the sink is shut.
            // The delay is worked out right here, so the lambda does not capture the loop
            // variable.
            for (var i = 0; i < COUGHS; i++)
                ChannelRelay.On(opened).UnlessRestoring().After(FIRST_COUGH + PAUSE * i).Where(_ => sink.IsOpenAndDry).Raise(coughed);
        }

        ChannelRelay
            .On(coughed)
            .Call(() =>
            {
                VXAudioManager.PlaySound3DAtTransform("Sink_Air_Spit", spout);
                dust.Play();
            });
        // The knocks follow 0.3, 0.6 and 0.9 seconds after the cough, in the order of the names,
        // so they seem to run along the pipe. The last comes well before the next cough, 2.2
        // seconds after this one.
        foreach (var (i, joint) in ((string[])["pipe_knock_1", "pipe_knock_2", "pipe_knock_3"]).Select(Locator).Index())
        {
            ChannelRelay
                .On(coughed)
                .After(0.3f * (i + 1))
                .Call(() =>
                {
                    VXAudioManager.PlaySound3DAtTransform("Bathroom_Pipe_Knock", joint);
                    // The position is read when the knock sounds, not when it is set up, because
                    // the joints may have turned with the room by then.
                    ItemEffects.Spawn(Effects.Puff, joint.Position, _pipeDust, scale: 0.7f);
                });
        }
    }

    /// <summary>
    /// Returns the lever so that PlaceSink can ask how far it has moved; everybody else follows the
    /// tap through the channel that it raises.
    /// </summary>
    AnchoredLever PlaceTap(string name, MovementData.MovementAxis axis, TwoFloatEventData moved)
    {
        var tap = Controls.Configure(
            Locator(name).Object,
            new AnchoredLever { _Movement = MovementData.Along(axis, TAP_SWING), _Delegates = { OnMove = moved } }
        );
        // The key in the save is made from the locator's name, such as Bathroom_tap_cold, so
        // renaming the locator would lose the tap's saved position.
        SaveObject.Persist(tap.Object, $"Bathroom_{name}", new SavableAnchoredObject())._lookForLoadablesInChildren = false;
        return tap;
    }

    /// <summary>
    /// The locked cabinet with the gear, which shows through its glass from the first visit. The key hangs in the museum.
    /// </summary>
    void PlaceCabinet()
    {
        // The key's final attachment raises this, which sets the CabinetOpened flag. Door, gear
        // and lock listen to the flag rather than to the key, so they also respond where the
        // cabinet is opened without one.
        var unlocked = Channel("Bathroom_CabinetUnlocked");

        // The lock goes, and takes the key with it.
        var lockObject = Locator("cabinet_lock").Object;
        var keyhole = lockObject.AddAttachPoint(AnnexItems.CabinetLock, new SphereCollider { Radius = 0.09f });
        (keyhole._OptionalAttachLocation, keyhole._Front) = (Locator("cabinet_keyhole"), Locator("cabinet_door").Object);
        keyhole._Delegates.OnFinalItemAttached = unlocked;
        // Anything but its key only makes it rattle, and so does a hand at the glass door.
        var rattle = lockObject.Add(
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new(0, 0, 14),
                _duration = 0.6f,
                _vibrato = 6,
                _canBeInterrupted = true,
                _triggerSound = "Bathroom_Lock_Rattle",
            }
        );
        // An empty hand arrives as a null item, which also differs from the key and so passes.
        // Once the key is in, the keyhole is no longer empty and the rattling ends.
        ReachWatcher
            .Place("Bathroom_CabinetTried", lockObject.Transform, size: 0.3f)
            .Where(item => item?.Data != AnnexItems.CabinetKey && keyhole.AttachedItem is null)
            .Call(() => rattle.PlayForward())
            .Under(lockObject);
        // Adds an answer to the rattle, in a smaller zone: a wrong item that is merely near the
        // lock makes it rattle, and only one held right at it is told that it does not fit. An
        // empty hand is left to the next watcher.
        ReachAnswer
            .Place("Bathroom_KeyTried", lockObject.Transform, size: 0.12f, "Attach_Misfit", item =>
                item is not null && item.Data != AnnexItems.CabinetKey && keyhole.AttachedItem is null
            )
            .Under(lockObject);
        // Only for an empty hand, and in the same wide zone as the rattle, so a pull at the door
        // gets both the rattle and the word that it is locked.
        ReachAnswer
            .Place("Bathroom_CabinetPulled", lockObject.Transform, size: 0.3f, ReachAnswer.LOCKED, item =>
                item is null && keyhole.AttachedItem is null
            )
            .Under(lockObject);
        lockObject.Add(new SavableGameObject());
        lockObject.Add(new SaveObject { _lookForLoadablesInChildren = false });
        Flag.Place(AnnexChannels.CabinetOpened, when: unlocked, Levels.AnnexOvertime);
        // In overtime the lock is gone without a key.
        ChannelRelay.On(AnnexChannels.CabinetOpened).Where(_ => keyhole.AttachedItem is null).Call(() => lockObject.ActiveSelf = false);

        // Kinematic, so that the door is moved by the components below and not by gravity or by
        // what bumps into it.
        Locator("cabinet_door").Object.Add(new Body { IsKinematic = true });
        // It listens for PlayForward alone, so nothing here turns it back. OutBack carries it a
        // little past its 125 degrees before it settles.
        var door = new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.Y, 125),
            _ForwardMoveSettings =
            {
                _moveTime = 0.9f,
                _easeType = Ease.OutBack,
                _triggerSound = "Bathroom_Cabinet_Open",
            },
            _Listeners = { PlayForward = AnnexChannels.CabinetOpened },
        };
        // Saved under its own key, apart from the lock, which may be switched off by then.
        Locator("cabinet_door").Object.Add(door).Saved("Bathroom_CabinetDoor");

        // Open, it stays so: nobody could shut it without the lock. It swings a little in its hinge.
        var swing = Locator("cabinet_door")
            .Object.Add(
                new PunchTriggeredObject
                {
                    _motionType = PunchTriggeredObject.Motion.Rotation,
                    _punchAmount = new(0, 14, 0),
                    _duration = 1.6f,
                    _vibrato = 4,
                    _canBeInterrupted = true,
                    _triggerSound = "Collide_Glass_Light",
                }
            );
        // The door turns about its own origin, at the hinge, so a zone placed there would miss
        // most of the glass. This one sits at the centre of what is seen of the door, and as its
        // child it swings along when the door opens.
        var middle = new SceneObject("Middle", Locator("cabinet_door")).Transform;
        middle.Position = Renderer.BoundsOf(Locator("cabinet_door").Object).Centre;
        // Takes over from the lock's watchers: before the cabinet is opened, a touch at the door
        // is theirs to answer.
        ReachWatcher
            .Place("Bathroom_OpenDoorTried", middle, size: 0.24f)
            .While(Happened(AnnexChannels.CabinetOpened))
            .After(0.35f)
            .Call(() => swing.PlayForward());

        // The hot tap mists the cabinet's glass.
        var mist = Locator("cabinet_mist").Object;
        // Clear at first, because the component below only reacts once the tap moves.
        mist.Get<Renderer>()!.SetInstancedProperty(ShaderProps.VISIBILITY, 0);
        // It follows the turn of the hot tap alone, whether or not water runs. With the lerp the
        // mist trails behind the hand instead of jumping with it.
        mist.Add(
            new InstancedValueConnectedObject
            {
                _PropertyName = "_Visibility",
                _Renderers = [mist.Get<Renderer>()!],
                _TrackedObjectMovementData = MovementData.Along(MovementData.MovementAxis.Z, TAP_SWING),
                _lerpMovement = true,
                _speed = 4,
                _Listeners = { OnTrackedObjectMove = HotTapMoved },
            }
        );

        // Despite the name of its kind, this is the peg that holds the gear; the keyhole has
        // AnnexItems.CabinetLock. What hangs on it cannot be selected, or a hand could take the
        // gear through the closed glass.
        var peg = LooseItems.PlaceHolder(Locator("gear_peg"), AttachPointKind("CabinLock"), isSelectable: false);
        var gear = LooseItems.Place(THINGS, AnnexItems.Gear.Name, Locator("gear_peg"), mass: 0.5f);
        gear.OfMetal();
        gear.Object.Add(new ElevatorGearAttachReaction { _AnchoredElevatorGearData = AnnexItems.AnchoredGear });
        // The peg is only where it starts. The one other place listed for it is the elevator's
        // slot, where the reaction added above brings in the anchored gear.
        gear.StartsOn(peg, "Annex_elevator_gear").Fits(new AttachSettings { _AttachPoint = AnnexItems.GearSlot });
        // In overtime the cabinet can stand open, but there is no gear in it.
        gear.OnlyByDay();
        // Lifts the block that was put on the peg above, as soon as the cabinet is open.
        ChannelRelay.On(AnnexChannels.CabinetOpened).Call(() => peg.SetAttachedObjectsSelectable(true));
    }

    /// <summary>They come loose from the stream, and fall beside it.</summary>
    static ParticleSystem Drops() =>
        new()
        {
            Rate = 45,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.02f,
                Angle = 9,
            },
            Speed = new(0.3f, 0.8f),
            Gravity = 1,
            Size = new(0.01f, 0.026f),
            Stretch = 0.012f,
            IsLit = true,
            Glow = 0.5f,
        };

    /// <summary>
    /// One cough: 21 puffs in three bursts, all of which must start within the Duration of 0.5
    /// seconds. The last ones start at 0.4 and live for a second at most, so the air has cleared
    /// after 1.4 seconds, before the next cough at 2.2.
    /// </summary>
    static ParticleSystem Dust() =>
        new()
        {
            Duration = 0.5f,
            Bursts = [new(0, 9), new(0.18f, 5), new(0.4f, 7)],
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.012f,
                Angle = 24,
            },
            Lifetime = new(0.6f, 1),
            Speed = new(0.3f, 0.7f),
            Drag = 2,
            Gravity = 0.05f,
            Size = new(0.025f, 0.06f),
            SizeOverLife = Curve.Smooth((0, 0.3f), (0.3f, 1), (1, 0)),
            Palette = [Color.Hex("#CDBFAE"), Color.Hex("#E5DACB")],
            IsLit = true,
            Glow = 0.4f,
        };
}
