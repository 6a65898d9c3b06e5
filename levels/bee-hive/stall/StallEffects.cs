/// <summary>The particles and the target colours of the game beside the stall.</summary>
internal static class StallEffects
{
    /// <summary>Of a target: shown, hit, missed.</summary>
    public static ColorPaletteData TargetColors =>
        NamedAssets.Asset("HoneyTargets", static name => new ColorPaletteData
        {
            Name = name,
            _colors = [Palette.Snap, Color.Hex("#FFF3B0"), Color.Hex("#FF5C5C")],
        });

    /// <summary>
    /// One burst of 22 drops at time zero and no loop, so a spawned splat is over once its
    /// longest-lived drop has gone, after 0.8 s. The size curve scales the random start size: a
    /// drop of 0.06 is down to 0.048 at 70% of its life and shrinks to nothing at the end, so that
    /// it doesn't pop out of sight.
    /// </summary>
    public static Template HoneySplat => new(nameof(HoneySplat), static () => new ParticleSystem
            {
                IsLooping = false,
                Duration = 0.2f,
                Bursts = [new Burst(0, 22)],
                Emitter =
                {
                    Shape = EmitterShape.Cone,
                    Radius = 0.08f,
                    Angle = 60,
                },
                Lifetime = new(0.45f, 0.8f),
                Speed = new(0.6f, 1.8f),
                Gravity = 0.8f,
                Size = new(0.02f, 0.06f),
                SizeOverLife = Curve.Smooth((0, 1), (0.7f, 0.8f), (1, 0)),
                Palette = [Color.Hex("#F7A81E"), Color.Hex("#FFC93F"), Color.Hex("#FFE9A8")],
                IsLit = true,
                Glow = 0.4f,
            });

    /// <summary>
    /// Builds a new system on each call, which stays still until the caller plays it. A run of 1.6
    /// s at a rate of 70 gives about 112 pieces, the last of them gone by 4.2 s.
    /// </summary>
    public static ParticleSystem Confetti() =>
        new()
        {
            PlaysOnEnable = false,
            Duration = 1.6f,
            Rate = 70,
            Emitter = { Shape = EmitterShape.Box, BoxSize = new Vector3(0.6f, 0.1f, 2.2f) },
            Lifetime = new(1.8f, 2.6f),
            Speed = new(0.1f, 0.5f),
            Gravity = 0.12f,
            Drag = 1,
            Size = new(0.025f, 0.05f),
            StartRotation = new(0, 360),
            AngularVelocity = new(-300, 300),
            Tumbles = true,
            Palette = [Color.Hex("#FFC93F"), Color.Hex("#D9506A"), Color.Hex("#F6EAD2"), Color.Hex("#4E8B9B"), Color.Hex("#8E4A8C")],
        };
}
