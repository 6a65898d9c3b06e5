/*
 * Places a model village on the bench and gives its named parts behaviour, by adding components to
 * them and joining these through event channels. The button raises one channel, which a controller
 * uses to play a list of triggered objects forward or in reverse; each object's own delays give
 * the morning its order. The dial raises another channel with its position, which the sails and
 * the mill lamp follow directly. Build must place the village first, since the part lookups of the
 * other methods read the shared scene object.
 */
using static MovementData;

/// <summary>
/// A toy village. The button plays a morning, in which each family of props has a part, and plays it back in reverse.
/// The dial drives connected objects; balloon and vane move by themselves; the sign rattles when the ball hits it.
/// </summary>
internal sealed class PropsStation : WorkshopStation
{
    /// <summary>
    /// The unlit colour is the lit one with zero alpha, so a blend between them changes only the
    /// alpha and the hue stays amber.
    /// </summary>
    static readonly Color _lit = Palette.Amber,
        _unlit = _lit.WithAlpha(0);

    /// <summary>
    /// Null until Build assigns it. Part and Add both read it, so neither may be called earlier.
    /// </summary>
    SceneObject _village = null!;

    /// <summary>
    /// Asks for the model at each use. Build places it, and PlaceCuckoo takes a clip from it.
    /// </summary>
    static Model Village => Model.Load("workshop/props");

    public override void Build()
    {
        _village = Village.Place(Bench);
        PlaceMorning();
        PlaceWindmill();

        Add(
            "vane",
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new(0, 140, 0),
                _loopTimeOrSpeed = 3,
                _ease = Ease.InOutSine,
                _loopType = LoopKind.Yoyo,
            }
        );
        // Needs no channel: it plays on start and loops back and forth. It rises 0.06 in 2 seconds
        // and comes back in another 2, so a full cycle takes 4.
        Add(
            "balloon",
            new SliderTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, 0.06f),
                _ForwardMoveSettings =
                {
                    _moveTime = 2,
                    _easeType = Ease.InOutSine,
                    _looping = true,
                    _loopType = LoopKind.Yoyo,
                },
                _playOnStart = true,
            }
        );
        // Kinematic, so the ball's blow does not push the sign out of place; the movement seen
        // comes from the shake component alone.
        Add("sign", new Body { IsKinematic = true });
        Add("sign", new ShakeOnHit { _strength = 12, _vibrato = 9 });
        Add("ball", new Body { Mass = 0.15f, AngularDrag = 3 });
        Add("ball", new VXPhysicsInteractiveObject());
        Add("ball", new LooseObjectSFX());
        _village.Part("ball").MakeItem("Props_Ball").Object.SetLayer(GameLayers.INTERACTABLE);
        HandPoses.FromColliders(_village.Part("ball"));
    }

    void PlaceMorning()
    {
        // The one link between the button and the controller: the button raises this channel and
        // the controller listens to it.
        var pushed = Channel("Props_ButtonPushed");

        Controls.PlaceButton("button_large", Part("button_place"), pushed);
        // One event serves both directions, because it is treated as a toggle: one push plays
        // forward, the next in reverse. The Add calls in the list run while the initializer is
        // evaluated, so every prop has its component before the controller is placed. Forward, the
        // sun takes 2 seconds, the tree starts after 1 and is done at 2, and the train, delayed by
        // 0.6, has finished its 4-second round at 4.6.
        Place(
            "Morning",
            Bench,
            new TriggeredObjectController
            {
                _Listeners = { PlayForward = pushed, forwardEventIsToggle = true },
                _TriggeredObjects =
                [
                    Add(
                        "sun",
                        new SliderTriggeredObject
                        {
                            _Movement = Along(MovementAxis.Y, 0.26f),
                            _ForwardMoveSettings =
                            {
                                _moveTime = 2,
                                _easeType = Ease.OutBack,
                                _triggerSound = "Magic_Reveal",
                            },
                            _ReverseMoveSettings = { _moveTime = 1.5f },
                        }
                    ),
                    Add(
                        "barrier",
                        new RotatorTriggeredObject
                        {
                            _Type = MoverTriggeredObject.Type.Spring,
                            _Movement = Along(MovementAxis.NegX, 80),
                            _reverseDelay = 3,
                        }
                    ),
                    Add(
                        "tree",
                        new ScalerTriggeredObject
                        {
                            _Movement = Along(MovementAxis.Y, 1.35f),
                            _ForwardMoveSettings =
                            {
                                _delay = 1,
                                _moveTime = 1,
                                _easeType = Ease.OutElastic,
                            },
                        }
                    ),
                    Add(
                        "windows",
                        new InstancedColorTriggeredObject
                        {
                            _Renderers = [Part("windows").Object.Get<Renderer>()!],
                            _ForwardTween = { _Color = _lit, _delay = 0.6f },
                            _ReverseTween = { _Color = _unlit },
                        }
                    ),
                    Add("chimney", new ParticleSystemTriggeredObject { _ParticleSystem = PlaceSmoke() }),
                    Add(
                        "train",
                        new SplineFollowerTriggeredObject
                        {
                            _Spline = PlaceTrack(),
                            _forwardSettings =
                            {
                                _delay = 0.6f,
                                _moveTime = 4,
                                _lookAlongPath = true,
                            },
                            _reverseSettings =
                            {
                                _moveTime = 2.5f,
                                _lookAlongPath = true,
                                _lookAheadAmount = -0.01f,
                            },
                        }
                    ),
                    PlaceChimes(),
                    PlaceCuckoo(),
                ],
            }
        );
    }

    /// <summary>A timeline that strikes three, and jolts the windows at each stroke.</summary>
    TimelineTriggeredObject PlaceChimes()
    {
        // Kept out of the controller's list, so only the timeline's cues play it. A punch lasts
        // 0.4 seconds and the strokes are 0.5 apart, so each ends before the next; being
        // interruptible, it could still restart if the cues were moved closer.
        var stroke = Add(
            "windows",
            new PunchTriggeredObject
            {
                _motionType = PunchTriggeredObject.Motion.Scale,
                _punchAmount = new(0.12f, 0.25f, 0),
                _duration = 0.4f,
                _triggerSound = "Bell_Desk",
                _canBeInterrupted = true,
            }
        );
        // The first stroke falls as the sun's 2-second rise ends. The last, at 3, is over at 3.4,
        // which is the cuckoo's delay, so a change here should be matched there.
        var director = new TimelineDirector().Cue(2, Strike).Cue(2.5f, Strike).Cue(3, Strike);
        return Place("Chimes", Bench, director).Add(new TimelineTriggeredObject { _Director = director });

        void Strike() => stroke.PlayForward();
    }

    /// <summary>A clip from the model, with two sound events.</summary>
    LegacyAnimTriggeredObject PlaceCuckoo()
    {
        // Taken from the method itself, so that renaming it in code also renames the event that
        // the clip sends.
        const string PLAY_SOUND = nameof(LegacyAnimEvents.PlaySound);
        var call = Village.Clips["call"].WithEvent(0.2f, PLAY_SOUND, text: "Duck_Squeak").WithEvent(0.8f, PLAY_SOUND, text: "Duck_Squeak");

        // Holds the PlaySound method that the clip's events name, on the same object as the player
        // of the clip.
        Add("cuckoo_home", new LegacyAnimEvents());
        // The name "call" given to the definition here is the one the triggered object asks for
        // below, so the two must stay equal. The inner Add runs first, so the clip player exists
        // before the component that refers to it.
        var clips = Add(
            "cuckoo_home",
            new LegacyAnimBase { _AnimComponent = Add("cuckoo_home", new ClipPlayer()), _AnimationDefs = [new("call", call)] }
        );
        return Add(
            "cuckoo_home",
            new LegacyAnimTriggeredObject
            {
                _LegacyAnim = clips,
                _ForwardAnimation = new("call"),
                _forwardDelay = 3.4f,
            }
        );
    }

    void PlaceWindmill()
    {
        var turned = Channel<TwoFloatEventData>("Props_DialTurned");
        // Shared by the dial and by both objects that follow it, so all three agree on what a full
        // turn is. A different range for one of them would put it out of step with the dial.
        var travel = Along(MovementAxis.Y, 270);

        Controls.Place("dial", Part("dial_place"), new AnchoredSpinner { _Movement = travel, _Delegates = { OnMove = turned } });
        // The dial's 270 degrees are spread over 1080 degrees of sail, a ratio of 4: a quarter
        // turn of the dial, 90 degrees, turns the sails once round. The movement is lerped, so the
        // sails ease after the dial instead of jumping with it.
        Add(
            "sails",
            new RotatorConnectedObject
            {
                _TrackedObjectMovementData = travel,
                _Listeners = { OnTrackedObjectMove = turned },
                _ConnectedData = Along(MovementAxis.NegZ, 1080),
                _lerpMovement = true,
                _speed = 4,
            }
        );
        Add(
            "mill_lamp",
            new InstancedColorConnectedObject
            {
                _TrackedObjectMovementData = travel,
                _Listeners = { OnTrackedObjectMove = turned },
                _PropertyName = "_EmissionColor",
                _Renderers = [Part("mill_lamp").Object.Get<Renderer>()!],
                _MinColor = _unlit,
                _MaxColor = _lit,
            }
        );
    }

    /// <summary>Once round the oval of rails, from where the train stands.</summary>
    Spline PlaceTrack()
    {
        // Steps of 360 / 24 = 15 degrees. One more point than there are segments is made, so the
        // last falls on the first and closes the loop.
        const int SEGMENTS = 24;
        var start = Part("train").LocalPosition;
        // The offset is zero at i = 0, so the path begins exactly at the train. A quarter round,
        // at i = 6, it is (-0.6, 0, 0.2), half way (0, 0, 0.4), and at i = 18 (0.6, 0, 0.2): an
        // oval 1.2 wide and 0.4 deep. Swapping the sign of the sine would send the train round the
        // other way.
        var points = Enumerable
            .Range(0, SEGMENTS + 1)
            .Select(static i => MathF.SinCos(i * MathF.Tau / SEGMENTS))
            .Select(turn => start + new Vector3(-0.6f * turn.Sin, 0, 0.2f * (1 - turn.Cos)));
        return Spline.Through(Place("Track", _village.Transform), [.. points]);
    }

    ParticleSystem PlaceSmoke()
    {
        // Created inactive, so that the looping smoke does not start with the level, before the
        // morning has been played.
        var smoke = new SceneObject("Smoke", Part("chimney")) { ActiveSelf = false };
        // At 3 puffs a second, each living 1.6 seconds, about five are in the air at once.
        // Negative gravity lifts them. Each starts at 0.3 of its size, is full at 0.6 of its life
        // and shrinks to nothing, so none vanishes abruptly.
        return smoke.Add(
            new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Emitter = { Shape = EmitterShape.Sphere, Radius = 0.005f },
                Rate = 3,
                IsLooping = true,
                Lifetime = 1.6f,
                Speed = 0.02f,
                Gravity = -0.015f,
                Size = new(0.04f, 0.06f),
                SizeOverLife = Curve.Smooth((0, 0.3f), (0.6f, 1), (1, 0)),
                StartColor = Color.Hex("#FFF8EA"),
            }
        );
    }

    Transform Part(string name) => _village.Part(name).Transform;

    /// <summary>
    /// Returns the component it was given, so a call can stand inside an initializer or a list
    /// while it also attaches the component to the part.
    /// </summary>
    T Add<T>(string part, T component)
        where T : Component => _village.Part(part).Add(component);
}
