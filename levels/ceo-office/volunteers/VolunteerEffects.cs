/// <summary>The particles of the volunteers' puzzles.</summary>
internal static class VolunteerEffects
{
    /// <summary>Leaves the board where a stinger scratches it.</summary>
    public static ParticleSystem ChalkDust() =>
        new()
        {
            PlaysOnEnable = false,
            Rate = 60,
            Emitter =
            {
                Shape = EmitterShape.Cone,
                Radius = 0.01f,
                Angle = 35,
            },
            Lifetime = new(0.4f, 0.8f),
            Speed = new(0.1f, 0.35f),
            Gravity = 0.15f,
            Drag = 2,
            Size = new(0.006f, 0.016f),
            SizeOverLife = Curve.Smooth((0, 1), (0.6f, 0.8f), (1, 0)),
            Palette = [Color.Hex("#F3EBDC"), Color.Hex("#9AD06A"), Color.Hex("#FFCB3E")],
            IsLit = true,
            Glow = 0.4f,
        };
}
