/// <summary>The light of the summoning table: motes that hop from the ingredients to the result, and comets that circle it.</summary>
internal static class SummoningEffects
{
    /// <summary>
    /// Flight time and lifetime of a mote at once, so it vanishes in the moment it lands.
    /// </summary>
    const float HOP_TIME = 0.8f; // seconds
    /// <summary>
    /// Height of the arc above the straight line from the socket to the result.
    /// </summary>
    const float HOP_HEIGHT = 0.16f; // metres

    static readonly Color _gold = Color.Hex("#FFE68A"),
        _violet = Color.Hex("#D89BFF");
    static readonly Color[] _palette = [_gold, _violet, Color.Hex("#FFF9E0")];

    /// <summary>
    /// Size over a mote's life: it grows from nothing during the first quarter and shrinks to
    /// nothing at the end, so none pops in or out.
    /// </summary>
    static Curve Twinkle => Curve.Smooth((0, 0), (0.25f, 1), (0.6f, 0.7f), (1, 0));

    /// <summary>
    /// Alpha peaks halfway. A halo with 0.2 is brightest after 0.65 s of its 1.3 s.
    /// </summary>
    static Gradient FadeInAndOut(float alpha) =>
        new((0, Color.WHITE.WithAlpha(0)), (0.5f, Color.WHITE.WithAlpha(alpha)), (1, Color.WHITE.WithAlpha(0)));

    /// <summary>Plays while something is summoned.</summary>
    public static ParticleSystemController PlaceCast(SceneObject table)
    {
        var result = table.Part("result_place").Transform;
        // The root of the whole cast. The other systems hang below it and don't play by
        // themselves, and the controller knows just this one, so a new effect of the cast belongs
        // below it too.
        var fountain = new SceneObject("Summoning", result).Add(CreateFountain());
        new SceneObject("Halo", fountain.Transform) { Transform = { LocalPosition = new Vector3(0, 0.08f, 0) } }.Add(
            CreateHalo(_gold, new(0.34f, 0.46f), 0.2f)
        );
        PlaceHops(fountain.Transform, table.Part("socket_1").Transform, result);
        PlaceHops(fountain.Transform, table.Part("socket_2").Transform, result);

        // An empty object that turns about its own Y axis and carries the comets around the
        // result.
        var orbit = new SceneObject("Orbit", fountain.Transform) { Transform = { LocalPosition = new Vector3(0, 0.1f, 0) } };
        orbit.Add(
            new LoopingSpinner
            {
                _space = LoopingMoverBase.Space.Local,
                _movement = new Vector3(0, 360, 0),
                _loopTimeOrSpeed = 0.9f,
            }
        );
        // The comets face each other across the circle, 0.12 m from its middle. As the turn is
        // about Y, each keeps its height: one 5 cm below the centre of the orbit, the other 5 cm
        // above.
        foreach (var side in (int[])[-1, 1])
            new SceneObject("Comet", orbit.Transform) { Transform = { LocalPosition = new Vector3(0.12f * side, 0.05f * side, 0) } }.Add(
                CreateComet()
            );

        return table.Add(new ParticleSystemController { _ParticleSystem = fountain, _startEnabled = false });
    }

    /// <summary>Plays around the ball while its ingredients are right.</summary>
    public static ParticleSystemController PlaceGlow(SceneObject ball, Color color)
    {
        // The halo is the root here, with the sparks below it, since the controller takes one
        // system.
        var halo = new SceneObject("Halo", ball.Transform).Add(CreateHalo(color, new(0.42f, 0.54f), 0.16f));
        new SceneObject("Sparks", halo.Transform).Add(
            new ParticleSystem
            {
                IsLooping = true,
                PlaysOnEnable = false,
                Rate = 9,
                Emitter =
                {
                    Shape = EmitterShape.Sphere,
                    Radius = 0.11f,
                    IsHollow = true,
                },
                Lifetime = new(0.7f, 1.3f),
                Speed = new(0.02f, 0.08f),
                Gravity = -0.015f,
                Size = new(0.012f, 0.032f),
                SizeOverLife = Twinkle,
                Sprites = [Sprite.SPARKLE],
                Palette = [color, Color.WHITE],
            }
        );
        return ball.Add(new ParticleSystemController { _ParticleSystem = halo, _startEnabled = false });
    }

    /// <summary>
    /// With no radius and no speed, the dots pile up in one spot. At 5 per second and 1.3 s each,
    /// six or seven overlap, which hides that each one fades in and out.
    /// </summary>
    static ParticleSystem CreateHalo(Color color, FloatRange size, float alpha) =>
        new()
        {
            IsLooping = true,
            IsLocal = true,
            PlaysOnEnable = false,
            Rate = 5,
            Emitter = { Radius = 0 },
            Lifetime = 1.3f,
            Speed = 0,
            Size = size,
            SizeOverLife = Curve.Smooth((0, 0.7f), (1, 1)),
            Sprites = [Sprite.DOT],
            Softness = 1,
            Palette = [color],
            ColorOverLife = FadeInAndOut(alpha),
        };

    static ParticleSystem CreateFountain() =>
        new()
        {
            IsLooping = true,
            PlaysOnEnable = false,
            Rate = 46,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.085f,
                Angle = 4,
                IsHollow = true,
            },
            Lifetime = new(0.6f, 1.1f),
            Speed = new(0.15f, 0.4f),
            Drag = 0.8f,
            Size = new(0.014f, 0.042f),
            SizeOverLife = Twinkle,
            AngularVelocity = new(-120, 120),
            Sprites = [Sprite.SPARKLE],
            Palette = _palette,
        };

    /// <summary>
    /// Not local, unlike the halo: motes stay where they were born while the comet moves on, and so
    /// form its tail. The high rate keeps the tail free of gaps.
    /// </summary>
    static ParticleSystem CreateComet() =>
        new()
        {
            Look = ParticleLook.Luminous,
            IsLooping = true,
            PlaysOnEnable = false,
            Rate = 150,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.002f },
            Lifetime = new(0.4f, 0.55f),
            Speed = new(0, 0.015f),
            Size = 0.018f,
            SizeOverLife = Curve.Smooth((0, 1), (1, 0)),
            Palette = _palette,
        };

    /// <summary>Motes that leave a socket and land on the result.</summary>
    static void PlaceHops(Transform parent, Transform socket, Transform result)
    {
        // Half the time of a hop is a fall from its height.
        var gravity = 8 * HOP_HEIGHT / (HOP_TIME * HOP_TIME);
        // The sideways part covers the distance in one hop, and the upward part cancels the fall.
        // Here gravity is 8 * 0.16 / 0.64 = 2 m/s² and the upward speed 2 * 0.8 / 2 = 0.8 m/s,
        // which peaks at 0.8² / (2 * 2) = 0.16 m after half the time.
        var velocity = (result.Position - socket.Position) / HOP_TIME + new Vector3(0, gravity * HOP_TIME / 2, 0);
        var source = new SceneObject("Hops", parent);
        // The cone emits along its Y axis, so that axis is turned to the starting velocity. The
        // start is 5 cm above the socket, and the motes therefore end 5 cm above the result.
        source.Transform.SetPose(socket.Position + new Vector3(0, 0.05f, 0), Rotations.FromTo(Vector3.UnitY, velocity.Normalized()));
        // The direction is in the pose, so Speed is just the length. Gravity is a factor of the
        // world's gravity, hence the division. Drag or a spread of speeds would make motes miss
        // the result.
        source.Add(
            new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                IsLooping = true,
                PlaysOnEnable = false,
                Rate = 70,
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.035f,
                    Angle = 0,
                },
                Lifetime = HOP_TIME,
                Speed = velocity.Length(),
                Gravity = gravity / Space.Gravity.Length(),
                Size = new(0.006f, 0.016f),
                SizeOverLife = Twinkle,
                Palette = _palette,
            }
        );
    }
}
