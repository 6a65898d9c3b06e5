/// <summary>The show on the workshop's television: a boat sails through a day and a night.</summary>
internal static class BoatShow
{
    const float LENGTH = 8; // seconds

    /// <summary>
    /// The clip's name is also the key by which the light station loads the colours that its screen
    /// casts on the bench.
    /// </summary>
    public static VideoClip Clip => NamedAssets.Asset("workshop/boat", static name => new VideoClip
        {
            Name = name,
            Length = LENGTH,
            BuildSet = BuildSet,
        });

    static Action<float> BuildSet(Transform stage)
    {
        // Parts are looked up once here; the returned function only poses them for a given second.
        var set = Model.Load("workshop/boat_show").Place(stage);
        var (sky, wheel, boat) = (set.Part("sky").Get<Renderer>()!, set.Part("wheel").Transform, set.Part("boat").Transform);
        var (farWave, nearWave) = (set.Part("far_wave").Transform, set.Part("near_wave").Transform);
        var (noon, sunset, midnight, dawn) = (Color.Hex("#9BE0F0"), Color.Hex("#FF8A4A"), Color.Hex("#2A2F7F"), Color.Hex("#F58CB8"));
        // Starts and ends on noon, so the sky does not jump when the clip loops.
        var skyColors = new Gradient(
            (0, noon),
            (0.1f, noon),
            (0.25f, sunset),
            (0.4f, midnight),
            (0.6f, midnight),
            (0.75f, dawn),
            (0.9f, noon)
        );

        return seconds =>
        {
            // One swell lasts two seconds, so four fit in the clip and the boat is level at both
            // ends.
            var swell = MathF.Sin(seconds * MathF.PI);
            sky.Color = skyColors.Evaluate(seconds / LENGTH);
            wheel.LocalRotation = Rotations.Euler(0, 0, -360 * seconds / LENGTH);
            boat.LocalRotation = Rotations.Euler(0, 0, 9 * swell);
            farWave.LocalPosition = farWave.LocalPosition with { X = 0.25f * swell };
            // Slides one unit left in two seconds, then starts over: at 3 s, X is -(1.5 % 1) =
            // -0.5.
            nearWave.LocalPosition = nearWave.LocalPosition with { X = -(seconds / 2 % 1) };
        };
    }
}
