/// <summary>The particles of popping, poured and thrown popcorn.</summary>
internal static class PopcornEffects
{
    [ProcessWide("an outline never changes")]
    static readonly Sprite _piece = Sprite.FromPath(
        "Popcorn",
        "M50 18A20 20 0 0 1 82 34A19 19 0 0 1 84 66A20 20 0 0 1 54 84A20 20 0 0 1 20 70A19 19 0 0 1 18 36A20 20 0 0 1 50 18Z"
    );

    /// <summary>Jumps out of the kettle and falls on the heap.</summary>
    public static ParticleSystem Popping()
    {
        var corn = Corn();
        corn.Rate = 9;
        corn.Lifetime = new(0.4f, 0.5f);
        corn.Speed = new(0.4f, 0.7f);
        corn.Gravity = 0.35f;
        (corn.Emitter.Radius, corn.Emitter.Angle) = (0.05f, 60);
        return corn;
    }

    /// <summary>Falls as far as the shelf.</summary>
    public static ParticleSystem Pour()
    {
        var corn = Corn();
        corn.Rate = 60;
        corn.Lifetime = new(0.18f, 0.24f);
        corn.Speed = new(0.3f, 0.5f);
        corn.Gravity = 0.8f;
        (corn.Emitter.Radius, corn.Emitter.Angle) = (0.025f, 8);
        return corn;
    }

    /// <summary>Bounces off what it hits, and falls to the floor on all sides.</summary>
    public static ParticleSystem Spill()
    {
        var corn = Corn();
        corn.Rate = 45;
        corn.Lifetime = new(0.9f, 1.2f);
        corn.Speed = new(0.7f, 1.3f);
        corn.Gravity = 0.7f;
        (corn.Emitter.Radius, corn.Emitter.Angle) = (0.04f, 65);
        return corn;
    }

    /// <summary>Lies where it has fallen until somebody sweeps after all.</summary>
    /// <param name="radius">Metres.</param>
    public static ParticleSystem Litter(float radius)
    {
        var corn = Corn();
        corn.PlaysOnEnable = false;
        corn.MaxParticles = 30;
        corn.Lifetime = new(90, 120);
        corn.Speed = 0;
        corn.AngularVelocity = 0;
        corn.SizeOverLife = Curve.Smooth((0, 1), (0.98f, 1), (1, 0));
        (corn.Emitter.Shape, corn.Emitter.Radius) = (EmitterShape.Disc, radius);
        return corn;
    }

    /// <summary>A whole bag, thrown for joy.</summary>
    public static ParticleSystem Thrown()
    {
        var corn = Corn();
        corn.Bursts = [new Burst(0, 46)];
        corn.Lifetime = new(1.6f, 2.2f);
        corn.Speed = new(2.6f, 4.4f);
        corn.Gravity = 0.6f;
        corn.Drag = 0.4f;
        (corn.Emitter.Radius, corn.Emitter.Angle) = (0.1f, 26);
        return corn;
    }

    static ParticleSystem Corn() =>
        new()
        {
            Emitter = { Shape = EmitterShape.Cone },
            Size = new(0.028f, 0.042f),
            Sprites = [_piece],
            StartRotation = new(0, 360),
            AngularVelocity = new(-300, 300),
            Palette = [Color.Hex("#FFF1C8"), Color.Hex("#FFE6A0")],
            IsLit = true,
            Glow = 0.45f,
        };
}
