/// <summary>The wing's particle effects: puffs that swell and shrink, and crumbs.</summary>
internal static class DinosaurEffects
{
    /// <summary>A ring of stars and puffs, for something that has snapped into place.</summary>
    public static Template CartoonyPop => new("VFX-CartoonyPop", static () => new ParticleSystem
            {
                Look = ParticleLook.Cloud,
                Bursts = [new Burst(0, 16)],
                Emitter =
                {
                    Shape = EmitterShape.Sphere,
                    Radius = 0.09f,
                    IsHollow = true,
                },
                Lifetime = new(0.35f, 0.6f),
                Speed = new(0.6f, 1.1f),
                Drag = 3,
                Size = new(0.04f, 0.1f),
                SizeOverLife = ItemEffects.SwellAndShrink,
                Palette = [Color.Hex("#FFFBEF"), Color.Hex("#FFE08A"), Color.Hex("#F6EAD2")],
                IsLit = true,
                Glow = 0.6f,
            });

    /// <summary>A burst of sparks, where a beam has been touched.</summary>
    public static Template BeamSparks => new("VFX-BeamSparks", static () => new ParticleSystem
            {
                Look = ParticleLook.Luminous,
                Bursts = [new Burst(0, 18), new Burst(0.12f, 10), new Burst(0.3f, 6)],
                Emitter =
                {
                    Shape = EmitterShape.Sphere,
                    Radius = 0.02f,
                    IsHollow = true,
                },
                Lifetime = new(0.3f, 0.7f),
                Speed = new(0.3f, 0.9f),
                Drag = 2,
                Gravity = 0.2f,
                Size = new(0.012f, 0.03f),
                SizeOverLife = Curve.Linear((0, 1), (0.6f, 0.8f), (1, 0)),
                Palette = [Color.Hex("#FF4F6D"), Color.Hex("#FFD0D8"), Color.WHITE],
            });

    /// <summary>Dust thrown up from the floor by a heap of falling bones.</summary>
    public static ParticleSystem GroundPoof() =>
        new()
        {
            Look = ParticleLook.Cloud,
            Bursts = [new Burst(0, 26)],
            Duration = 0.3f,
            IsLooping = false,
            PlaysOnEnable = false,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.5f,
                Angle = 70,
                IsHollow = true,
            },
            Lifetime = new(0.7f, 1.3f),
            Speed = new(0.3f, 1.1f),
            Drag = 2,
            Gravity = -0.01f,
            Size = new(0.14f, 0.34f),
            SizeOverLife = ItemEffects.SwellAndShrink,
            Palette = [Color.Hex("#E9D8BE"), Color.Hex("#D7C0A4"), Color.Hex("#F3E7D3")],
            IsLit = true,
            Glow = 0.5f,
        };

    /// <summary>Dust that trickles from rattling bones.</summary>
    public static ParticleSystem BoneDust() =>
        new()
        {
            Rate = 30,
            Duration = 0.8f,
            IsLooping = false,
            PlaysOnEnable = false,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(1, 0.6f, 0.6f) },
            Lifetime = new(0.6f, 1.1f),
            Speed = 0,
            Gravity = 0.25f,
            Size = new(0.01f, 0.028f),
            Palette = [Color.Hex("#F6EAD2"), Color.Hex("#E4D2B4")],
            IsLit = true,
            Glow = 0.3f,
        };

    /// <summary>Shreds of meat that fly while somebody eats.</summary>
    public static ParticleSystem Shreds() =>
        new()
        {
            Rate = 26,
            Emitter = { Shape = EmitterShape.Sphere, Radius = 0.05f },
            Lifetime = new(0.35f, 0.6f),
            Speed = new(0.4f, 1),
            Gravity = 0.5f,
            Size = new(0.012f, 0.03f),
            SizeOverLife = Curve.Linear((0, 1), (0.7f, 1), (1, 0)),
            Palette = [Color.Hex("#A8532F"), Color.Hex("#D07A45"), Color.Hex("#E9B384")],
            IsLit = true,
            Glow = 0.2f,
        };
}
