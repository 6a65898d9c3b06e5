using static LivingRoomChannels;

// The set with its dial and its socket, the creature inside, and the drawings above.
internal sealed partial class LivingRoom
{
    /// <summary>The knob's name, and the key of its saved position.</summary>
    public const string DIAL = "LivingRoom_Dial";

    const float CHANNEL_ANGLE = 45; // degrees
    const float SHADOW_TIME = 1.6f; // seconds
    const float TURNING_TIME = 6; // seconds: whoever turns the dial again sooner is still looking through the channels

    [SoundName]
    const string SQUEAK_SOUND = "TV_Squeak",
        PORTRAIT_SOUND = "Pop";

    LivingRoomTV _television = null!;
    ZedAveveBase _rerun = null!;
    AnchoredInteractiveObject _dial = null!;

    /// <summary>The creature still hides in the set, where it never is at night.</summary>
    bool IsRerunInside => !Shifts.IsOvertime && _rerun.CurrentStateIndex == (int)ZedAveveBase.State.Hidden;

    void PlaceTelevision()
    {
        var set = Model.Load("living-room/television").Place(Locator("television_place")).Part("television");
        var dial = PlaceDial(set.Part("dial"));
        dial.Object.Add(new HandleView(set.Part("screen").Transform));
        var ring = Model.Load("common/controls").Place("attach_ring", set.Part("antenna_ring").Transform);
        var socket = AttachRing.Place(
            set.Part("antenna_place").Transform,
            DozewellItems.TelevisionSocket.Name,
            ring.Transform,
            radius: 0.16f
        );

        var screen = set.Part("screen").Get<MeshRenderer>()!;
        screen.Material = new Material(Shader.UNLIT) { Name = "Television" };
        var light = new Light
        {
            Color = LivingRoomTV.SnowLight,
            Intensity = 1.3f,
            Range = 3.2f,
        };
        _television = set.Add(
            new LivingRoomTV
            {
                _LivingRoomFloorData = Data,
                _TuningDial = dial,
                _AntennaeAttachPoint = socket,
                _ScreenRenderer = screen,
                _Light = new(set.Part("light_place").Add(light)),
                _channelVideos =
                [
                    new(),
                    PlaceChannel(set, TelevisionShows.Bees, "TV_Show_Bees"),
                    PlaceChannel(set, TelevisionShows.Fishing, "TV_Show_Fishing"),
                    PlaceChannel(set, TelevisionShows.Space, "TV_Show_Space"),
                ],
                _teleportPoint = LivingRoomPlaces.Set,
                _LookTarget = set.Part("look_target").Transform,
                _startingPowerStates = [new(Levels.Dozewell, false), new(Levels.DozewellOvertime, true)],
                _initialStateOverrides = [new(Levels.DozewellOvertime, (int)LivingRoomTV.State.Astronaut)],
            }
        );
        // At night the globes are worth a touch again, so the first film comes back.
        var secrets = TelevisionShows.Secrets;
        ChannelRelay
            .On(DozewellChannels.CageOpen)
            .Call(() => _television.ReplaceVideo((int)LivingRoomTV.State.Astronaut, secrets, VideoColorData.Load(secrets.Name)))
            .DestroyedInOvertime();
        MarkSocketAfterTries(ring, set.Part("antenna_ghost"));
        screen.Object.Add(new TVSnow { _Television = _television, _Screen = screen });
        set.Add(
            new LampGlow
            {
                _Light = light,
                _HaloRenderer = set.Part("floor_light").Get<Renderer>()!,
                _fullIntensity = light.Intensity,
            }
        );
        // Last of all: it takes its channel from the dial, and its antenna from the socket.
        var save = SaveObject.Persist(set, TelevisionID.Name, new SavableStateMachine { _StateMachine = _television });
        save._restoreStage = RestoreStage.Late;

        PlaceCreature(set);
        PlaceDrawings();
        FireWatcher
            .Place("Television heated", set.Part("screen").Transform, size: 0.45f)
            .Raise(SetHeated)
            .Call(SteamFrom(set.Part("top_place").Transform, radius: 0.3f));
    }

    /// <summary>Shows where the antenna goes to whoever has tried the set a few times without one, or brings it.</summary>
    void MarkSocketAfterTries(SceneObject ring, SceneObject ghost)
    {
        ring.ActiveSelf = ghost.ActiveSelf = false;
        var turns = new FailureCount { _tryTime = TURNING_TIME };
        ChannelRelay.On(_television.OnTVDialSettled).UnlessRestoring().Where(_ => _television.IsSnowing && turns.Add()).Call(_ => Mark());
        ChannelRelay.On(SetSlapped).FromThirdFailure().Call(Mark);
        ChannelRelay.On(When("LivingRoom_AntennaInHand", Holding(DozewellItems.Antenna)).OnConditionsUpdated).Is(true).Call(_ => Mark());
        ChannelRelay.On(_television.OnAntennaeAttachedToTV).Call(() => ghost.ActiveSelf = false);

        void Mark()
        {
            if (!_television.HasAntennae)
                ring.ActiveSelf = ghost.ActiveSelf = true;
        }
    }

    static LivingRoomTV.TVChannel PlaceChannel(SceneObject set, VideoClip clip, [SoundName] string tune) =>
        new(
            clip,
            new SceneObject(clip.Name, set.Transform).Add(new VideoPlayer { IsLooping = true }),
            tune,
            VideoColorData.Load(clip.Name)
        );

    TVTuningDial PlaceDial(SceneObject part)
    {
        part.Name = DIAL;
        _dial = Controls.Configure(
            part,
            new AnchoredSpinner
            {
                _Movement = MovementData.Along(MovementData.MovementAxis.Z, 3 * CHANNEL_ANGLE),
                _SettleOptions = Controls.SettleAt(speed: 220, Ease.OutQuad, 0, CHANNEL_ANGLE, 2 * CHANNEL_ANGLE, 3 * CHANNEL_ANGLE),
                _StartOffsetOverrides =
                [
                    new(
                        Levels.DozewellOvertime,
                        new(offsetStartingMovementAmount: true, offsetIsPercentOfLimits: false, 3 * CHANNEL_ANGLE)
                    ),
                ],
            }
        );
        SaveObject.Persist(part, DIAL, new SavableAnchoredObject { _AnchoredObject = _dial });
        // Once the bees have seen off the keeper, the boy changes the channel. Later visits hear of it too, and keep the player's choice.
        ChannelRelay
            .On(DozewellChannels.ThroneOpen)
            .Where(static _ => Time.SinceLoad > 1)
            .Call(() => _dial.SettleIntoLockLocation(3, instantly: false, speedMultiplier: 1));
        return part.Add(new TVTuningDial { _InteractiveObject = _dial });
    }

    /// <summary>
    /// The creature in the set holds on to the warm tube. Once the set is off, a slap shakes it loose, and the screen falls open like an
    /// oven's door.
    /// </summary>
    void PlaceCreature(SceneObject set)
    {
        PlaceSlap(set);
        _rerun = CreatureBuilder.Place(Creatures.Rerun, set.Part("niche").Transform, new LivingRoomTVZedAveve());
        var seat = LooseItems.PlaceSeat(set.Part("niche").Transform, AttachPointKind("LivingRoom_BehindScreen"));
        _rerun.StartingOn(seat).OnlyByDay();
        var revealer = _rerun.RevealedBy(SetSlapped);
        (revealer._OptionalConditionChecker, revealer._Delegates.OnZedAveveRevealed) = (When("SetOff", SettledAt(_dial, 0)), RerunRevealed);
        Flag.Place(ScreenOpen, when: RerunRevealed);

        var door = new RotatorTriggeredObject
        {
            _Movement = MovementData.Along(MovementData.MovementAxis.X, 105),
            _ForwardMoveSettings =
            {
                _moveTime = 0.9f,
                _easeType = Ease.OutBounce,
                _triggerSound = "TV_Door",
            },
        };
        set.Part("screen_door").Add(door);
        var isInside = When("RerunInside", Attached(seat));
        ChannelRelay.On(ScreenOpen).While(isInside).Call(() => door.PlayForward());
        ChannelRelay.On(ScreenOpen).After(0.6f).Call(() => _rerun.Item.InteractiveObject.SetCanBeSelected(true));
        ChannelRelay.On(seat.OnItemDetached).After(0.8f).Call(() => door.PlayReverse());

        var (bead, shadow) = (set.Part("bead"), set.Part("shadow"));
        shadow.ActiveSelf = false;
        ChannelRelay.On(_television.OnChannelUpdated).Call(ShowBead);
        ChannelRelay.On(_rerun.OnStateUpdated).Call(ShowBead);
        ChannelRelay
            .On(SetSlapped)
            .Where(_ => _television.IsPowerOn && IsRerunInside)
            .Call(() =>
            {
                shadow.ActiveSelf = true;
                VXAudioManager.PlaySound3DAtTransform(SQUEAK_SOUND, set.Transform);
            });
        ChannelRelay.On(SetSlapped).After(SHADOW_TIME).Call(() => shadow.ActiveSelf = false);

        void ShowBead(int _) => bead.ActiveSelf = !_television.IsPowerOn && IsRerunInside;
    }

    /// <summary>
    /// The set can be slapped on its top, and on the screen, behind which the bead glows. The side towards the dial is left out, as a left
    /// hand on its way there brushes it.
    /// </summary>
    void PlaceSlap(SceneObject set)
    {
        var touched = Channel("LivingRoom_SetTouched");
        PlaceZone("top_place", new BoxCollider { Centre = new Vector3(0, 0.03f, 0), Size = new Vector3(1.15f, 0.13f, 0.5f) });
        PlaceZone("screen", new BoxCollider { Centre = new Vector3(0.11f, 0, 0.012f), Size = new Vector3(0.44f, 0.5f, 0.02f) });

        // The hand that puts the antenna on brushes the set as it lets go and leaves.
        var attachedAt = float.NegativeInfinity;
        ChannelRelay.On(_television._AntennaeAttachPoint.OnItemAttached).Call(_ => attachedAt = Time.Now);
        ChannelRelay.On(touched).After(0.06f).Where(_ => Time.Now > attachedAt + 1.5f).Raise(SetSlapped);

        var punch = new SceneObject("Slapped", set.Transform).Add(
            new PunchTriggeredObject
            {
                _transformOverride = set.Transform,
                _motionType = PunchTriggeredObject.Motion.Rotation,
                _punchAmount = new Vector3(0, 0, 2.5f),
                _duration = 0.5f,
                _triggerSound = "TV_Slap",
                _canBeInterrupted = true,
            }
        );
        punch._Listeners.PlayForward = SetSlapped;

        void PlaceZone(string part, BoxCollider zone)
        {
            set.Part(part).Add(zone);
            set.Part(part).Add(new PlayerTouchTrigger { _Delegates = { OnTouchedByPlayer = touched } });
        }
    }

    /// <summary>Each portrait has a spot of light while that Otto exists.</summary>
    void PlaceDrawings()
    {
        var drawings = Model.Load("living-room/drawings").Place(Locator("drawings_place"));
        drawings.Part("night_drawings").OnlyInOvertime();
        BoolEventData[] friends = [DozewellChannels.KeeperToggled, DozewellChannels.FishermanToggled, DozewellChannels.AstronautToggled];
        foreach (var (i, toggled) in friends.Index())
        {
            // It shines from the start: each of them is there until he leaves, also after a load.
            var glow = drawings.Part($"portrait_{i + 1}_glow");
            ChannelRelay.On(toggled).Call(isThere => glow.ActiveSelf = isThere);
            ChannelRelay
                .On(toggled)
                .Is(true)
                .UnlessRestoring()
                .Call(_ => VXAudioManager.PlaySound3DAtTransform(PORTRAIT_SOUND, glow.Transform));
        }
    }
}
