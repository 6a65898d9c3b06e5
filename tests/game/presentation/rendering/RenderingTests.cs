/// <summary>
/// Checks blob shadows, instanced renderer values, palettes, a smear, a screen effect, sparks and
/// water through the state they leave on renderers and scene objects. xUnit builds a new instance
/// for every test case, so each case gets its own visit to the Training scene and its own renderer
/// on "Thing", and Dispose ends the visit. A test typically adds the component in question, lets
/// time pass with _visit.Wait and then reads material values, positions or events. Field
/// initialisers run in textual order, so the visit exists before the renderer's object is made.
/// </summary>
public sealed class RenderingTests : IDisposable
{
    readonly Visit _visit = Visit.To<Training>();
    readonly MeshRenderer _renderer = new SceneObject("Thing") { Transform = { Position = new Vector3(0, 50, 0) } }.Add(new MeshRenderer());

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void Hiding_one_blob_shadow_leaves_the_other()
    {
        // These two event objects are the only link between caster and receiver: the caster raises
        // them and the receiver is given the very same instances below.
        var (moved, faded) = (new Vector3EventData(), new FloatEventData());
        var caster = new SceneObject("Caster") { Transform = { Position = Vector3.One } }.Add(
            new BlobShadowCaster { _Delegates = { OnMove = moved, OnVisibilityUpdated = faded } }
        );
        _renderer.Object.Add(
            new BlobShadowReceiver
            {
                _Renderers = [_renderer],
                _onShadowCasterOneMove = moved,
                _onShadowCasterOneVisibilityUpdated = faded,
            }
        );
        // The caster needs time to report its place before it is hidden, or the position checked
        // below might never have arrived.
        _visit.Wait(0.1f);

        caster.SetShadowVisibility(0);

        Assert.True(_renderer.Material.HasKeyword(Surface.BLOB));
        // Visibility holds one number per caster. UnitY is (0, 1, 0, 0), so the first caster has
        // gone to 0 while the second, which nobody touched, still stands at 1. The position (1, 1,
        // 1) of the hidden caster stays in place.
        Assert.Equal(
            (new Vector4(1, 1, 1, 0), Vector4.UnitY),
            (_renderer.GetValue(BlobShadowReceiver.CASTER_POS_01), _renderer.GetValue(ShaderProps.VISIBILITY))
        );
    }

    /// <summary>It tells the player what is below the thing, so it must not stray, however flat the thing is.</summary>
    [Theory]
    [InlineData(0.02f, 1)]
    [InlineData(0.02f, 0.1f)]
    [InlineData(0.3f, 0.5f)]
    public void A_shadow_is_thrown_aside_by_the_key_light_but_stays_near_its_thing(float size, float height)
    {
        // The box is 1 high around 49.5, so the ground's surface lies at exactly 50 and the height
        // of a case is the distance from there to the middle of the thing.
        Playroom.Box("Ground", new Vector3(0, 49.5f, 0), new Vector3(4, 1, 4));
        _renderer.Mesh = Mesh.Box(new Vector3(0.1f, size, 0.1f));
        _renderer.Transform.Position = new Vector3(0, 50 + height, 0);
        _renderer.Object.Add(new BlobShadow());
        _visit.Wait(0.1f);

        // The thing stands at x = 0 and z = 0, so the shadow's position without its height is
        // already the offset from the thing.
        var aside = Scenes.FindObject("Shadow of Thing")!.Transform.Position with { Y = 0 };
        Assert.True(Vector3.Dot(aside, SceneLighting.KeyDirection) < 0);
        // The lower bound rejects a shadow straight below, for which the direction would mean
        // nothing. The upper bound keeps it within 10 cm even for the case that is 1 m up.
        Assert.InRange(aside.Length(), 0.001f, 0.1f);
    }

    /// <summary>Such as the meat of a drumstick. Its bone would seem to hang in the air, far from its shadow.</summary>
    [Fact]
    public void A_part_that_is_gone_throws_no_shadow()
    {
        Playroom.Box("Ground", new Vector3(0, 49.5f, 0), new Vector3(4, 1, 4));
        _renderer.Mesh = Mesh.Box(new Vector3(0.1f));
        _renderer.Transform.Position = new Vector3(0, 50.05f, 0);
        // The part's box reaches from x = 0.4 to 0.8 and the thing's own from -0.05 to 0.05. The
        // middle of both together is 0.375, which is why the shadow is first expected between 0.2
        // and 0.6.
        var part = new SceneObject("Part", _renderer.Transform) { Transform = { LocalPosition = new Vector3(0.6f, 0, 0) } };
        part.Add(new MeshRenderer { Mesh = Mesh.Box(new Vector3(0.4f)) });
        _renderer.Object.Add(new BlobShadow());
        _visit.Wait(0.1f);
        var shadow = Scenes.FindObject("Shadow of Thing")!.Transform;
        Assert.InRange(shadow.Position.X, 0.2f, 0.6f);

        // The part goes and the thing moves by 1 cm before the next look. The test therefore
        // vouches for the shadow after a movement, not for one that reacts to the deactivation
        // alone. Without the part the middle is at 0.01, well within the range below.
        part.ActiveSelf = false;
        _renderer.Transform.Position += 0.01f * Vector3.UnitX;
        _visit.Wait(0.1f);
        Assert.InRange(shadow.Position.X, -0.1f, 0.1f);
    }

    [Fact]
    public void A_shadow_falls_on_the_ground_and_not_on_people()
    {
        Playroom.Box("Ground", new Vector3(0, 49.5f, 0), new Vector3(4, 1, 4));
        // The head fills the heights from 50.1 to 50.5, directly between the thing and the ground.
        // A shadow that took it for a surface would end at 50.5 and not at 50.
        Playroom.Box("Head", new Vector3(0, 50.3f, 0), new Vector3(0.4f)).Add(new BodyPartCollider());
        _renderer.Mesh = Mesh.Box(new Vector3(0.1f));
        _renderer.Transform.Position = new Vector3(0, 50.7f, 0);
        _renderer.Object.Add(new BlobShadow());
        _visit.Wait(0.1f);

        Assert.Equal(50, Scenes.FindObject("Shadow of Thing")!.Transform.Position.Y, 0.01f);
    }

    /// <summary>
    /// The support's top is at 50.2 and the thing is 0.1 wide. A support of 0.06 is too narrow, so
    /// the shadow drops to the ground at 50, while one of 0.3 carries it. In the last case the
    /// turned thing measures 0.14 along the world's axes, more than the support's 0.12, yet the
    /// shadow must stay on top: a size taken from world-aligned bounds would fail here.
    /// </summary>
    [Theory]
    [InlineData(0.06f, 0, 50)]
    [InlineData(0.3f, 0, 50.2f)]
    [InlineData(0.12f, 45, 50.2f)]
    public void A_shadow_falls_past_a_thing_that_is_too_small_for_it(float thingSize, float yaw, float height)
    {
        Playroom.Box("Ground", new Vector3(0, 49.5f, 0), new Vector3(4, 1, 4));
        Playroom.Box("Support", new Vector3(0, 50.1f, 0), new Vector3(thingSize, 0.2f, thingSize));
        _renderer.Mesh = Mesh.Box(new Vector3(0.1f));
        _renderer.Transform.SetPose(new Vector3(0, 50.3f, 0), Rotations.Euler(0, yaw, 0));
        _renderer.Object.Add(new BlobShadow());
        _visit.Wait(0.1f);

        Assert.Equal(height, Scenes.FindObject("Shadow of Thing")!.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void Instanced_values_of_several_components_add_up()
    {
        // The null among the renderers is deliberate input: the component must pass over it and
        // still reach the renderer that follows.
        var grey = _renderer.Object.Add(
            new GPUInstancedColor
            {
                _Renderers = [null, _renderer],
                _instancedProperties = ["_Color"],
                _values = [new(0.5f, 0.5f, 0.5f, 0.5f)],
                _applyGammaCorrection = true,
            }
        );
        _renderer.Object.Add(
            new GPUInstancedVector
            {
                _Renderers = [_renderer],
                _instancedProperties = ["_Velocity"],
                _values = [Vector4.One],
            }
        );

        // Gamma correction turns 0.5 into 0.735 by the sRGB curve. The tolerance is tight enough
        // to tell this from a plain power of 1/2.2, which gives 0.730. Alpha is not corrected and
        // stays 0.5.
        Assert.Equal(0.735f, _renderer.Color.R, 0.001f);
        Assert.Equal((0.5f, Vector4.One), (_renderer.Color.A, _renderer.GetValue(ShaderProps.VELOCITY)));
        // Clearing through the colour component alone has to leave the renderer with no instanced
        // value, the velocity from the other component included.
        grey.ClearValues();
        Assert.True(_renderer.Properties.IsEmpty);
    }

    /// <summary>
    /// An index outside the list is clamped: -5 gives entry 0, and 7 gives entry 1 of two. With an
    /// empty list there is no nearest entry, which null stands for.
    /// </summary>
    [Theory]
    [InlineData(2, -5, 0)]
    [InlineData(2, 7, 1)]
    [InlineData(0, 0, null)]
    public void Palettes_and_material_sets_take_the_nearest_entry(int count, int index, int? expected)
    {
        var colors = new[] { Color.BLACK, Color.CLEAR }[..count];
        // The query is lazy and makes new materials whenever it is enumerated. It is spread just
        // once below, so the swapper holds the only set of them.
        var sets = colors.Select(color => new MaterialSwapper.MaterialSet
        {
            _materialMaps =
            [
                new()
                {
                    _material = new(Shader.LIT) { Color = color },
                    _renderers = [_renderer],
                },
            ],
        });

        new MaterialSwapper { _materialSets = [.. sets] }.SwapToMaterialSet(index);

        // White serves both halves of the empty case: the palette has to return it, and the
        // renderer shows it because no material was swapped in.
        var color = expected is { } entry ? colors[entry] : Color.WHITE;
        Assert.Equal((color, color), (new ColorPaletteData { _colors = colors }.GetColorAtIndex(index), _renderer.Color));
    }

    [Fact]
    public void A_smear_trails_by_its_lag_and_one_more_tick()
    {
        _renderer.Object.Add(new SmearEffect { _Renderer = _renderer, _frameLag = 2 });

        // Select does nothing until ToArray runs it, so the moves and ticks happen inside the
        // assertion. Enumerating the trail a second time would move the thing and let time pass
        // again.
        var trail = Enumerable
            .Range(1, 6)
            .Select(x =>
            {
                _renderer.Transform.Position = new Vector3(x, 0, 0);
                _visit.Wait(Time.Step);
                return _renderer.GetValue(SmearEffect.PREV_POSITION).X;
            });

        // With a lag of 2 the value is 3 ticks old: at x = 4 it reads 1, at x = 6 it reads 3. The
        // first three ticks still show the 0 from where the thing began.
        Assert.Equal([0, 0, 0, 1, 2, 3], trail.ToArray());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screen_effect_is_hidden_for_a_system_pause_and_comes_back_as_it_was(bool isOn)
    {
        var toggle = new BoolEventData();
        // The effect starts in the opposite state, so the toggle event has to make a real change
        // before the pause. Otherwise a listener that ignored the event would pass.
        new SceneObject("Effect").Add(
            new FakePostEffectBase
            {
                _ToggleObjects = [_renderer.Object],
                _startEnabled = !isOn,
                _Listeners = { OnToggleEffect = toggle },
            }
        );
        toggle.Invoke(isOn);

        // The pause must hide the object in both cases, and its end must restore the toggled
        // state. An effect that was off may not be switched on by the end of a pause.
        FocusManager.OnSystemPause.Run(true);
        Assert.False(_renderer.IsActive);
        FocusManager.OnSystemPause.Run(false);
        Assert.Equal(isOn, _renderer.IsActive);
    }

    [Fact]
    public void A_spark_flares_and_returns_to_the_pool_each_time()
    {
        // The second round shows that a spark still flares after one has gone back to the pool,
        // when light and particles must start afresh.
        for (var i = 0; i < 2; i++)
        {
            var spark = PoolManager.Instance!.Spawn(SparkFX.Template.Name, Vector3.One, Quaternion.Identity)!.Get<SparkFX>()!;
            _visit.Wait(spark._ParticleSystem.Duration / 2);
            Assert.Equal((true, true), (spark._Light.Intensity > 0.8f, spark._ParticleSystem.Count > 0));
            _visit.Until(() => !spark.IsActive, spark._ParticleSystem.Duration);
        }
    }

    [Fact]
    public void Water_splashes_once_per_plunge_and_louder_while_it_is_agitated()
    {
        const string SMALL = "Pop",
            LARGE = "Water_Splash";
        _renderer.Object.Add(new BoxCollider { IsTrigger = true, Size = new Vector3(9, 0.2f, 9) });
        var water = _renderer.Object.Add(
            new InteractiveLiquidSurface
            {
                _Renderer = _renderer,
                _smallSplashSound = SMALL,
                _largeSplashSound = LARGE,
            }
        );
        var hits = new List<string>();
        water.OnItemHitSurface.AddCallback(item => hits.Add(item.Object.Name));
        _visit.Wait(0.5f);

        // Each number is the time until the next thing falls. "too soon" comes 0.2 s after a hit
        // and is not counted, "second" comes 0.6 s after it and is. "blocked" comes over 5 s after
        // the last counted hit but only 0.2 s after the thing without an Item, so that one holds
        // it back although it is not reported itself.
        var steps = new[] { ("first", 0.2f), ("too soon", 0.4f), ("second", 5), ("no item", 0.2f), ("blocked", 0.4f), ("third", 0.2f) };
        foreach (var (name, secondsToNext) in steps)
        {
            // The place moves on by 1 m with every counted hit, so a new thing doesn't drop onto
            // the one counted before it.
            var thing = new SceneObject(name) { Transform = { Position = new Vector3(hits.Count, 50, 0) } };
            thing.Add(new Body());
            thing.Add(new BoxCollider { Size = new Vector3(0.02f) });
            if (name != "no item")
                thing.Add(new Item { _Data = NamedAssets.ItemKind(name) });

            _visit.Wait(secondsToNext);
        }

        Assert.Equal(["first", "second", "third"], hits);
        // The second hit follows soon after the first and is loud. The pause of 5 s lets the water
        // calm down, so the last sound is the small one again. Other sounds of the scene are
        // filtered out.
        Assert.Equal([SMALL, LARGE, SMALL], _visit.PlayedSounds.Where(static sound => sound is SMALL or LARGE));
    }
}
