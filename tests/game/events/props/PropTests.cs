/*
 * Checks the props that events set in motion: movers, fades, particle effects, clips, timelines,
 * objects that follow a lever, and mechanisms that settle. A test builds its props through Add or
 * the other helpers, starts them and advances the simulation through _run, either for a set time
 * or with Finish until a prop has stopped. xUnit creates an instance per test, so each one gets a
 * Run of its own, disposed afterwards. Many tests switch ActiveSelf off and on in mid play,
 * because a prop that is put away must neither hang nor lose its end state.
 */
using static MovementData;

public sealed class PropTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(MoverTriggeredObject.Type.Tween)]
    [InlineData(MoverTriggeredObject.Type.Spring)]
    internal void A_slider_goes_along_its_own_axis_and_back(MoverTriggeredObject.Type type)
    {
        var drawer = new SceneObject("drawer");
        // Turned by 90 degrees, the drawer's own negative Z points along the world's negative X.
        // Two units from x = 1 therefore end at -1, where a slider using world axes would have
        // changed z.
        drawer.Transform.SetPose(Vector3.One, Rotations.Euler(0, 90, 0));
        var slider = drawer.Add(new SliderTriggeredObject { _Type = type, _Movement = Along(MovementAxis.NegZ, 2) });

        Finish(slider.PlayForward());
        Assert.Near(new(-1, 1, 1), drawer.Transform.Position);
        Finish(slider.PlayReverse());
        Assert.Near(Vector3.One, drawer.Transform.Position);
    }

    [Fact]
    public void An_additive_rotator_turns_a_step_further_with_each_play()
    {
        var wheel = Add(new RotatorTriggeredObject { _Movement = Along(MovementAxis.Y, 90), _movementIsAdditive = true });

        // Select is lazy: the plays run one after the other while the assertion reads the angles.
        // The remainder turns a rounded 360 into 0.
        var angles = "FFRRR".Select(request =>
        {
            Finish(request == 'F' ? wheel.PlayForward() : wheel.PlayReverse());
            return MathF.Round(wheel.Transform.Euler.Y) % 360;
        });

        // Each play starts from where the last one ended: 90, 180, back to 90 and 0, then -90,
        // which reads as 270.
        Assert.Equal([90, 180, 90, 0, 270], angles);
    }

    [Fact]
    public void A_mover_that_is_restored_before_it_was_ever_active_keeps_its_authored_pose_as_the_reverse_one()
    {
        // The object has never been active when its state is restored, so the scaler must take its
        // starting scale of 2 at that moment and not later from the enlarged object.
        var balloon = new SceneObject("balloon") { ActiveSelf = false };
        balloon.Transform.LocalScale = new Vector3(2);
        var scaler = balloon.Add(
            new ScalerTriggeredObject
            {
                _Movement = Along(MovementAxis.X, 1.5f),
                _movementIsPercentOfStartingScale = true,
                _forwardScale = new(1, 2, 1),
            }
        );

        scaler.LoadIntoState(1);
        balloon.ActiveSelf = true;
        // The starting scale 2 times 1.5 times (1, 2, 1) gives (3, 6, 3).
        Assert.Near(new(3, 6, 3), balloon.Transform.LocalScale);
        Finish(scaler.PlayReverse());
        Assert.Near(new(2), balloon.Transform.LocalScale);
    }

    /// <summary>
    /// With a delay of 1 the drawer is put away after 0.1 s, while it is still waiting to move; it
    /// must come back at its end all the same.
    /// </summary>
    [Theory]
    [InlineData(MoverTriggeredObject.Type.Tween, -1)]
    [InlineData(MoverTriggeredObject.Type.Tween, 1)]
    [InlineData(MoverTriggeredObject.Type.Spring, -1)]
    internal void A_mover_that_is_put_away_in_mid_play_comes_back_at_its_end_and_completes(MoverTriggeredObject.Type type, float delay)
    {
        var (drawer, completed) = (
            Add(
                new SliderTriggeredObject
                {
                    _Type = type,
                    _Movement = Along(MovementAxis.Z, 1),
                    _forwardDelay = delay,
                }
            ),
            0
        );
        drawer.OnForwardComplete.AddCallback(() => completed++);
        drawer.PlayForward();
        _run.Play(0.1f);

        drawer.Object.ActiveSelf = false;
        // Whoever waits for the prop is let go at once, not when the object returns.
        Assert.False(drawer.IsPlaying);
        _run.Play(2);
        drawer.Object.ActiveSelf = true;
        // Read before any tick, so the drawer must never be seen at the place where it was cut
        // off. The completion may take two ticks more, but has to come exactly once.
        Assert.Equal(1, drawer.Transform.Position.Z);
        _run.Tick(2);
        Assert.Equal((1, false), (completed, drawer.IsPlaying));

        Finish(drawer.PlayReverse());
        Assert.Equal(0, drawer.Transform.Position.Z, 0.001f);
    }

    [Fact]
    public void An_endless_motion_goes_on_after_its_object_was_away()
    {
        var fan = Add(
            new RotatorTriggeredObject
            {
                _Movement = Along(MovementAxis.Y, 90),
                _movementIsAdditive = true,
                _ForwardMoveSettings =
                {
                    _moveTime = 1,
                    _looping = true,
                    _loopType = LoopKind.Incremental,
                },
            }
        );
        // Stopped at 1.2 s, in the second loop. Unlike a motion with an end, this one has no final
        // pose to jump to and has to resume.
        fan.PlayForward();
        _run.Play(1.2f);
        fan.Object.ActiveSelf = false;
        _run.Play(0.1f);
        fan.Object.ActiveSelf = true;
        _run.Tick(2);

        // The angle stays far below 360 in this short time, so the comparison can't be upset by a
        // wrap. Five degrees are a cautious share of a loop's 90.
        var angle = fan.Transform.Euler.Y;
        _run.Play(0.2f);
        Assert.True(fan.IsPlaying && fan.Transform.Euler.Y > angle + 5);
    }

    [Fact]
    public void A_punch_that_is_restarted_or_cancelled_leaves_no_offset()
    {
        // The bell is an object of its own, moved through the override, so the offset is measured
        // there and not on the prop.
        var bell = new SceneObject("bell").Transform;
        var punch = Add(
            new PunchTriggeredObject
            {
                _transformOverride = bell,
                _punchAmount = Vector3.UnitY,
                _canBeInterrupted = true,
            }
        );

        // Restarts the punch while the bell is displaced. If a restart took the displaced position
        // as its rest, the offset would grow from round to round and remain after the stop.
        for (var i = 0; i < 3; i++)
        {
            punch.PlayForward();
            _run.Play(0.04f);
            Assert.InRange(bell.Position.Y, 0.3f, 1);
        }

        punch.ForceStop();
        Assert.Near(Vector3.Zero, bell.Position);
    }

    [Fact]
    public void Shader_values_blend_during_a_pause_and_materials_blend_in_a_copy()
    {
        var source = new Material(Shader.LIT) { Color = Color.WHITE };
        var renderer = Add(new MeshRenderer { Material = source });
        var fade = Add(new InstancedFloatTriggeredObject { _Renderers = [renderer], _ForwardTween = { _value = 3 } });
        var charring = Add(
            new MaterialBlenderTriggeredObject
            {
                _Renderers = [renderer],
                _ReverseSettings = new() { _targetMaterial = source },
                _ForwardSettings = new()
                {
                    _targetMaterial = new(Shader.LIT) { Color = Color.BLACK },
                    _duration = 2,
                    _easeType = Ease.Linear,
                },
            }
        );

        // 1.5 s of a linear 2 s blend from white to black leaves a quarter of the red, 0.25.
        charring.PlayForward();
        _run.Play(1.5f);
        Time.Pause(this);
        // Finish keeps ticking during the pause. The fade has to reach 3 in that time, while the
        // blend of the materials stays at its quarter.
        Finish(fade.PlayForward());

        Assert.Equal(3, renderer.Properties.GetFloat(ShaderProps.VISIBILITY));
        Assert.Equal(0.25f, renderer.Material.Color.R, 0.02f);
        // The renderer was given this very material, so blending in place would have darkened it
        // for every other user.
        Assert.Equal(Color.WHITE, source.Color);
    }

    /// <summary>
    /// A negative duration stands for an effect without end. One of 2 s would long be over when a
    /// saved state is loaded, so it isn't shown.
    /// </summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(2, false)]
    public void A_restored_particle_prop_shows_only_an_effect_that_goes_on(float duration, bool isShown)
    {
        var prop = Add(
            new ParticleSystemTriggeredObject
            {
                _type = ParticleSystemTriggeredObject.ParticleType.ParticleController,
                _ParticleController = AddSteam(),
                _playDuration = duration,
            }
        );

        prop.LoadIntoState(1);

        Assert.Equal(isShown, prop._ParticleController!.MainModule.Object.ActiveSelf);
    }

    [Fact]
    public void A_stopped_effect_stays_until_its_particles_are_gone_and_a_new_burst_outlives_an_old_one()
    {
        var steam = AddSteam();
        steam.PlayForDuration(1);
        _run.Play(0.8f);
        // The second burst starts at 0.8 s and so lasts until 1.8. The check at 1.7 fails if the
        // first burst's end at 1.0 still stops the effect.
        steam.PlayForDuration(1);

        _run.Play(0.9f);
        Assert.True(steam.MainModule.IsPlaying);
        _run.Play(0.3f);
        // At 2.0 s nothing new is emitted, but the object must stay active, or the particles still
        // in the air would vanish with it.
        Assert.Equal((false, true), (steam.MainModule.IsPlaying, steam.MainModule.Object.ActiveSelf));
        _run.Play(1);
        Assert.False(steam.MainModule.Object.ActiveSelf);
    }

    [Fact]
    public void An_endless_effect_goes_on_after_its_owner_was_away_and_a_burst_is_over()
    {
        var (steam, puff) = (AddSteam(), AddSteam());
        steam.Play();
        puff.PlayForDuration(1);
        // Plays 0.2 s, puts both owners away, plays another 0.2 s and brings them back. The burst
        // would have had until 1 s, yet it isn't taken up again.
        foreach (var isActive in (bool[])[false, true])
        {
            _run.Play(0.2f);
            steam.Object.ActiveSelf = puff.Object.ActiveSelf = isActive;
        }

        Assert.Equal((true, false), (steam.MainModule.IsPlaying, puff.MainModule.IsPlaying));
    }

    [Fact]
    public void A_clip_prop_plays_its_group_in_order_between_two_static_copies()
    {
        SceneObject animated = new("animated") { ActiveSelf = false },
            open = new("open") { ActiveSelf = false },
            shut = new("shut");
        var log = animated.Add(new ClipLog());
        // "opening" is the second group and lists b before a, so neither the first group nor the
        // order of the definitions gives the right result. Clip b takes 2 s at double speed, hence
        // 1 s, and a takes another: 2 s in all.
        var anim = animated.Add(
            new LegacyAnimBase
            {
                _AnimComponent = animated.Add(new ClipPlayer()),
                _AnimationDefs =
                [
                    new("a", new Clip("one", 1).WithEvent(0.5f, "Note", text: "a")),
                    new("b", new Clip("two", 2).WithEvent(1, "Note", text: "b"), animSpeed: 2),
                ],
                _AnimationGroups = [new("other", "a"), new("opening", "b", "a")],
            }
        );
        var prop = Add(
            new LegacyAnimStaticTriggeredObject
            {
                _LegacyAnim = anim,
                _ForwardAnimation = new("opening", LegacyAnimTriggeredObject.AnimType.Sequence),
                _animatedObjectsContainer = animated,
                _staticForwardObject = open,
                _staticReverseObject = shut,
            }
        );

        prop.PlayForward();
        _run.Play(1.9f);
        // At 1.9 s the animated copy stands in for both static ones. At 2.1 s the group is over
        // and the open copy takes its place.
        Assert.Equal((true, false, false), (animated.ActiveSelf, open.ActiveSelf, shut.ActiveSelf));
        _run.Play(0.2f);
        Assert.Equal((false, true, false), (animated.ActiveSelf, open.ActiveSelf, prop.IsPlaying));
        Assert.Equal("ba", log.Notes);

        // An unknown name still yields an index that can be passed on, and playing it must start
        // nothing.
        anim.PlayGroupAsSequenceNoQueue(anim.GetGroupIndex("nothing"));
        Assert.False(anim.IsPlaying);
    }

    [Fact]
    public void While_nothing_of_a_prop_is_seen_its_clip_goes_on_and_its_parts_stand_still()
    {
        var prop = new SceneObject("crane");
        var hook = new SceneObject("hook", prop.Transform).Add(new MeshRenderer());
        var log = prop.Add(new ClipLog());
        var clip = new Clip("lift", 1).WithPosition("hook", Vector3.UnitY, Curve.Linear((0, 0), (1, 1))).WithEvent(0.3f, "Note", text: "a");
        var anim = prop.Add(new LegacyAnimBase { _AnimComponent = prop.Add(new ClipPlayer(clip)), _startingAnim = clip.Name });
        // The hook has the crane's one renderer, so disabling it leaves nothing of the prop to be
        // seen. The event at 0.3 s still has to fire, while the hook isn't moved.
        hook.Enabled = false;
        _run.Play(0.4f);
        Assert.Equal((0, "a"), (hook.Transform.LocalPosition.Y, log.Notes));

        hook.Enabled = true;
        // One tick brings the hook to where the clip is by now, about 0.4, and not to the start of
        // its curve.
        _run.Tick();
        Assert.Equal(0.4f, hook.Transform.LocalPosition.Y, 0.05f);

        hook.Enabled = false;
        _run.Play(0.7f);
        // The clip ends at 1 s while unseen. Its last pose has to be written even so, or the hook
        // would be left hanging at 0.4.
        Assert.Equal((1, false), (hook.Transform.LocalPosition.Y, anim.IsPlaying));
    }

    [Fact]
    public void Clips_and_timelines_keep_nobody_waiting_while_they_are_put_away_and_go_on_afterwards()
    {
        var (stage, cues) = (new SceneObject("stage"), 0);
        var log = stage.Add(new ClipLog());
        // The props sit on objects of their own and stay active; just the stage, with the director
        // and the clip player, is put away. A prop must notice that what it waits for has gone.
        TriggeredObjectBase[] props =
        [
            Add(new TimelineTriggeredObject { _Director = stage.Add(new TimelineDirector().Cue(0.5f, () => cues++)) }),
            Add(
                new LegacyAnimTriggeredObject
                {
                    _LegacyAnim = stage.Add(
                        new LegacyAnimBase
                        {
                            _AnimComponent = stage.Add(new ClipPlayer(new Clip("bow", 1).WithEvent(0.5f, "Note", text: "a"))),
                        }
                    ),
                    _ForwardAnimation = new("bow"),
                }
            ),
        ];
        Array.ForEach(props, static prop => prop.PlayForward());
        _run.Play(0.1f);

        stage.ActiveSelf = false;
        _run.Tick(2);
        Assert.All(props, static prop => Assert.False(prop.IsPlaying));

        stage.ActiveSelf = true;
        _run.Play(1);
        // The cue and the clip's event, both at 0.5 s, lay ahead when the stage went away at 0.1
        // s. Each has to come once, neither lost nor repeated.
        Assert.Equal((1, "a"), (cues, log.Notes));
    }

    [Fact]
    public void A_timeline_plays_its_cues_once_in_order_and_drops_them_when_cancelled()
    {
        var (notes, progress) = ("", 0f);
        // The cues are added out of order, and two of them are just 0.001 s apart, so that one
        // tick can reach both. They still have to run by time.
        var director = Add(
            new TimelineDirector()
                .Cue(1, () => notes += "c")
                .Cue(0.001f, () => notes += "b")
                .Cue(0, () => notes += "a")
                .Track(0.2f, 0.6f, t => progress = t)
        );
        var prop = Add(new TimelineTriggeredObject { _Director = director });

        Finish(prop.PlayForward());
        Assert.Equal(("abc", 1f), (notes, progress));

        // The reverse play runs the same timeline from its start: a and b come again. At 0.4 s the
        // track from 0.2 to 0.6 is half way, and the cancelled c never follows.
        prop.PlayReverse();
        _run.Play(0.4f);
        prop.ForceStop();
        _run.Play(1);
        Assert.Equal("abcab", notes);
        Assert.Equal(0.5f, progress, 0.05f);
    }

    [Fact]
    public void A_spline_camera_fires_its_props_once_on_each_pass()
    {
        var camera = Add(
            new SplineCamera { _Camera = Add(new Camera()), _Spline = Spline.Through(new SceneObject("path"), Vector3.Zero, Vector3.UnitZ) }
        );
        // No time passes between the passes, so the first play may still be going on. Being
        // interruptible lets the second one start.
        var (knock, knocks) = (Add(new ToggleTriggeredObject { _canBeInterrupted = true }), 0);
        knock.OnForwardStart.AddCallback(() => knocks++);
        Add(
            new SplineCameraTriggeredObjectController
            {
                _SplineCamera = camera,
                _TriggeredObjects = [knock],
                _splineAlphaToTrigger = 0.5f,
            }
        );

        // Starting exactly at 0.5 doesn't fire; moving on to 0.6 does, and 0.9 adds nothing. The
        // way back to 0 is silent but arms the prop again for 0.7. The list is lazy, so the camera
        // moves as the assertion reads it.
        var counts = new[] { 0.5f, 0.6f, 0.9f, 0, 0.7f }.Select(alpha =>
        {
            camera.UpdateMovement(alpha);
            return knocks;
        });

        Assert.Equal([0, 1, 1, 1, 2], counts);
    }

    /// <summary>
    /// With limits on both sides the share counts: 0.5 of 120 is 60. Otherwise the angle is passed
    /// on times the factor, 45 or 90, and a limited gear stops at its end: 45 times 4 is 180, cut
    /// to 120.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1, 60)]
    [InlineData(true, false, 1, 45)]
    [InlineData(false, false, 2, 90)]
    [InlineData(false, true, 4, 120)]
    public void A_gear_follows_a_lever_at_45_of_90_degrees(bool leverHasLimits, bool gearHasLimits, float factor, float expected)
    {
        var moved = Channel<TwoFloatEventData>("Moved");
        var gear = Add(
            new RotatorConnectedObject
            {
                _TrackedObjectMovementData = leverHasLimits ? Along(MovementAxis.X, 90) : new(),
                _ConnectedData = gearHasLimits ? Along(MovementAxis.Y, 120) : new() { _axis = MovementAxis.Y },
                _speedModifier = factor,
                _Listeners = { OnTrackedObjectMove = moved },
            }
        );

        moved.Invoke(45, 0.5f);

        Assert.Equal(expected, gear.Transform.Euler.Y, 0.01f);
    }

    /// <summary>
    /// The same value, 1, arrives twice with a factor of 2. As an absolute value it sets the target
    /// to 2 both times; as a delta it adds up to 4.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 4)]
    public void A_glide_ends_on_its_target_whatever_the_factor(bool isDelta, float expected)
    {
        var gate = Add(
            new SliderConnectedObject
            {
                _TrackedObjectMovementData = new(),
                _lerpMovement = true,
                _speed = 10,
                _speedModifier = 2,
                _Listeners = { _incomingValuesAreDelta = isDelta },
            }
        );

        gate.OnTrackedObjectMove(1, -1);
        gate.OnTrackedObjectMove(1, -1);

        _run.Play(1);
        // Both cases have come equally far after 1 s, so the pace doesn't depend on the distance
        // left. The 5 s in all are enough for the longer way, which has to end exactly on its
        // target.
        Assert.Equal(1, gate.Transform.Position.X, 0.03f);
        _run.Play(4);
        Assert.Equal(expected, gate.Transform.Position.X);
    }

    [Fact]
    public void A_glide_that_is_cut_off_ends_once_its_object_is_back()
    {
        var gate = Add(
            new SliderConnectedObject
            {
                _TrackedObjectMovementData = new(),
                _lerpMovement = true,
                _speed = 10,
            }
        );
        gate.OnTrackedObjectMove(1, -1);
        _run.Play(0.3f);
        gate.Object.ActiveSelf = false;
        _run.Play(1);
        // The gate stays near the 0.3 it had reached, although a second has passed since. The rest
        // of the way is made once the object is back.
        Assert.InRange(gate.Transform.Position.X, 0.2f, 0.4f);

        gate.Object.ActiveSelf = true;
        _run.Play(1);
        Assert.Equal(1, gate.Transform.Position.X);
    }

    [Fact]
    public void A_crank_can_be_grabbed_only_while_both_hatches_rest_open()
    {
        AnchoredLever left = AddHatch("left"),
            right = AddHatch("right"),
            crank = AddHatch("crank");
        // The states are matched to the settle locations by index: 0, shut, forbids the grab and
        // 1, open, allows it. Both hatches have to allow it, so one open hatch isn't enough.
        var toggle = Add(
            new ToggleInteractionOnSettle
            {
                _ThisInteractiveObject = crank,
                _AnchoredObjectsToListenTo = [left._Data!, right._Data!],
                _interactiveStates = [false, true],
            }
        );
        _run.Play(0.5f);

        left.SettleIntoLockLocation(1, instantly: true, 1);
        Assert.False(crank.CanBeSelected());
        right.SettleIntoLockLocation(1, instantly: true, 1);
        Assert.True(crank.CanBeSelected());

        // The left hatch closes while the toggle isn't listening, so enabling it has to read where
        // the hatches rest now.
        toggle.Enabled = false;
        left.SettleIntoLockLocation(0, instantly: true, 1);
        toggle.Enabled = true;
        Assert.False(crank.CanBeSelected());
    }

    [Fact]
    public void A_switcher_gives_a_mechanism_other_settle_locations()
    {
        var sash = AddHatch("sash");
        var switcher = Add(
            new SettleOptionsSwitcher
            {
                _AnchoredObject = sash,
                _defaultSettleOptionsIndex = 1,
                _SettleOptions = [RestAt(0.25f), RestAt(0.5f)],
            }
        );
        _run.Play(0.5f);

        // Number 2 picks the second entry, so these indices count from one, unlike those of the
        // array. Half of the hatch's range of 80 is 40.
        switcher.ApplySettleOptionsToAnchoredObject(2, evaluateSettleLocation: true, delay: 0.5f);
        _run.Play(0.4f);
        // At 0.4 s the delay of 0.5 s isn't over, so the sash may not have moved yet.
        Assert.Equal(0, sash.CurrentMovementAmount);
        _run.Play(0.5f);
        Assert.Equal(40, sash.CurrentMovementAmount, 0.01f);
    }

    /// <summary>
    /// Gives the component an object of its own, so that putting one prop away leaves the others
    /// active.
    /// </summary>
    static T Add<T>(T component)
        where T : Component => new SceneObject(typeof(T).Name).Add(component);

    /// <summary>
    /// The emitter loops by itself and sits on another object than its controller. An end to the
    /// effect therefore has to come from the controller, and the two can be switched off
    /// separately.
    /// </summary>
    static ParticleSystemController AddSteam() =>
        Add(
            new ParticleSystemController
            {
                _ParticleSystem = Add(new ParticleSystem { Rate = 30, IsLooping = true }),
                _startEnabled = false,
            }
        );

    /// <summary>
    /// The values are shares of the mechanism's range, so 0.25 means 20 on a hatch that moves by
    /// 80.
    /// </summary>
    static SettleOptionsDef RestAt(params float[] fractions) =>
        new()
        {
            _useSettle = true,
            _speed = 500,
            _locationsArePercentageOfLimits = true,
            _locations = fractions,
        };

    /// <summary>
    /// Makes a lever with two resting places, 0 and 80. The data asset carries the hatch's name and
    /// is what listeners use to refer to it.
    /// </summary>
    static AnchoredLever AddHatch(string name)
    {
        var hatch = new SceneObject(name);
        hatch.Add(new Body { IsKinematic = true });
        return hatch.Add(
            new AnchoredLever
            {
                _Data = Asset<AnchoredObjectData>(name),
                _Movement = Along(MovementAxis.X, 80),
                _SettleOptions = RestAt(0, 1),
            }
        );
    }

    /// <summary>
    /// Ticks until the prop has stopped, and not at all if it already has. The limit of 500 turns a
    /// prop that never ends into a failed test instead of a hang, so endless motions need
    /// _run.Play.
    /// </summary>
    void Finish(TriggeredObjectBase prop)
    {
        for (var ticks = 0; prop.IsPlaying; ticks++)
        {
            Assert.True(ticks < 500, $"{prop} is still playing");
            _run.Tick();
        }
    }

    /// <summary>
    /// Receives the clips' events. They name the method "Note" as a string, so renaming it would
    /// break them without a compile error, and the tests put it on the same object as the clip
    /// player.
    /// </summary>
    sealed class ClipLog : Component
    {
        public string Notes { get; private set; } = "";

        public void Note(string text) => Notes += text;
    }
}
