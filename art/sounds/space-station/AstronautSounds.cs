using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The astronaut behind his glass, the lightning that he touches, and the door that lets him in.</summary>
public sealed class AstronautSounds() : SoundTable("space-station")
{
    // As thick as it has to be.
    static readonly Material WINDOW = Material.Glass with { Pitch = 523, Ring = 0.22, Damping = 0.5, Contact = 0.0012 };

    public override Sound[] Sounds =>
        [
            Varied("Window_Tap", COLLIDE, Tap, 1, 0.8, 1.26),
            new("WindowDrawing_Squeak_Loop", DRAG, 4, FingerSqueak),
            new("PlasmaBall_Spark_Loop", PLACE, 1, Sparks),
            new("Jetpack_Loop", MOTOR, 1, Jetpack),
            new("Airlock_Open", MOTOR_END, 1, random => Door(random, opens: true)),
            new("Airlock_Close", MOTOR_END, 1, random => Door(random, opens: false)),
        ];

    /// <summary>A padded knuckle, and all of the pane.</summary>
    static Clip Tap(Random random, double size) =>
        Silence(0.5).Add(Hit(random, WINDOW, size, 1, 0.7, 1.5)).Add(Hit(random, Material.Cloth, 0.8, 0.4), 0.002);

    /// <summary>Rubber on wet glass: it sticks and slips, higher where the finger is quicker.</summary>
    static Clip FingerSqueak(Random random)
    {
        const double LOOP = 2.1,
            SECONDS = LOOP + 0.5;
        var (rate, pressure) = (random.SmoothNoise(LOOP, 3), random.SmoothNoise(LOOP, 8));
        var slips = Silence(SECONDS);
        for (var time = 0.0; time < SECONDS - 0.001; time += random.Between(0.99, 1.01) / (480 + 520 * rate(time % LOOP)))
            slips[Samples(time)] = (0.35 + 0.65 * pressure(time % LOOP)) * random.Between(0.85, 1);

        var squeal = new Body(WINDOW with { Ring = 0.05 }, 0.55)
            .Excite(slips.Filter(Pass.Low, 3600), 0.2, 0.03)
            .Filter(Pass.High, 350)
            .Normalize();
        return squeal.Add(random.Noise(SECONDS).Filter(Pass.Band, 900).Normalize(0.12))[Samples(0.1)..].CrossfadeLoop(LOOP);
    }

    /// <summary>A low hum that frays into sparks, inside a small glass room.</summary>
    static Clip Sparks(Random random)
    {
        const double LOOP = 3;
        var fray = random.SmoothNoise(LOOP, 9);
        var hum = Silence(LOOP);
        foreach (var (partial, gain) in ((double, double)[])[(1, 0.5), (2, 0.4), (3, 0.3), (5, 0.2), (8, 0.12)])
            hum.Add(Tone(LOOP, _ => 100 * partial, time => gain * (0.5 + 0.5 * fray(time))));

        var sparks = Effects.Crackle(random, LOOP, 46);
        var glass = new Body(Material.Glass with { Pitch = 1320, Ring = 0.06 }, 1)
            .Excite((double[])sparks.Clone(), 0.2, 0.2)
            .Normalize(0.35);
        return hum.Normalize(0.3).Add(sparks.Normalize(0.6).WrapLoop(LOOP)).Add(glass.WrapLoop(LOOP));
    }

    /// <summary>Two flasks that fizz, not quite together.</summary>
    static Clip Jetpack(Random random)
    {
        const double LOOP = 2.6;
        var (left, right) = (random.SmoothNoise(LOOP, 6), random.SmoothNoise(LOOP, 7));
        return random
            .Noise(LOOP + 0.5)
            .Filter(Pass.Band, time => 420 + 260 * left(time % LOOP), 1.4)
            .Normalize(0.7)
            .Add(random.Noise(LOOP + 0.5).Filter(Pass.Band, time => 900 + 420 * right(time % LOOP), 2).Normalize(0.4))
            .CrossfadeLoop(LOOP)
            .Add(Elements.Bubbles(random, LOOP, 24, 260, 620, _ => 1).Normalize(0.35).WrapLoop(LOOP));
    }

    /// <summary>Bolts, a slab on rails, and the air that comes or goes.</summary>
    static Clip Door(Random random, bool opens)
    {
        var seconds = opens ? 1.6 : 1.3;
        var sound = Silence(seconds + 0.6);
        for (var bolt = 0; bolt < 3; bolt++)
            sound.Add(Hit(random, Material.Metal with { Ring = 0.2 }, 2.2 - 0.2 * bolt, 0.7, 0.4), (opens ? 0 : seconds) + 0.07 * bolt);

        var slide = random
            .Noise(seconds)
            .Filter(Pass.Band, Curve((0, opens ? 180 : 320), (seconds, opens ? 340 : 170)), 2)
            .Envelope(Curve((0, 0), (0.2, 1), (seconds - 0.1, 0.9), (seconds, 0)));
        var hiss = Elements.Wind(random, 0.8, Curve((0, 2600), (0.8, 1300)), Curve((0, 0), (0.05, 1), (0.8, 0)));
        return sound.Add(slide.Normalize(0.5), 0.1).Add(hiss.Normalize(0.4), opens ? 0.05 : seconds - 0.1);
    }
}
