using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The hand scanner and the screen over it: all glass, in one small plastic housing.</summary>
public sealed class ScannerSounds() : SoundTable("common")
{
    public override Sound[] Sounds =>
        [
            new("HandScanner_Scan", MOTOR, 1, Scan),
            new("HandScanner_Complete", SIGNAL, 1, Complete),
            new("HandScanner_Error", SIGNAL, 1, Error),
            new("Reception_ElevatorEntry_Arrive", SIGNAL, 1, NameRises),
            new("Reception_ElevatorEntry_ShowNotification", SIGNAL, 1, Notification),
            new("Reception_ElevatorEntry_Scanner_Reset_Beep", SIGNAL, 1, CountdownTick),
        ];

    static double[] Glass(Random random, int note, double ring = 0.6) =>
        new Body(Material.Glass with { Pitch = Band.Frequency(note), Ring = ring }).Strike(random, 2.5).Normalize();

    /// <summary>A lamp's carriage whirrs along a toothed belt, and the glass sings along.</summary>
    static Clip Scan(Random random)
    {
        const double LOOP = 1;
        const int TEETH = 18;
        var whirr = Silence(LOOP);
        foreach (var (pitch, gain) in new[] { (175, 0.5), (350, 0.4), (525, 0.3), (698, 0.25), (1047, 0.14), (1397, 0.07) })
            whirr.Add(
                Tone(
                    LOOP,
                    time => pitch * (1 + 0.02 * Math.Sin(Math.Tau * 3 * time)),
                    time => gain * (1 + 0.4 * Math.Sin(Math.Tau * 6 * time + pitch))
                )
            );

        var teeth = Silence(LOOP + 1);
        for (var tooth = 0; tooth < TEETH; tooth++)
            teeth.Add(
                new Body(Material.Plastic, 0.5).Strike(random, 1.4, 0.4).Normalize(tooth % 3 == 0 ? 0.7 : 0.4),
                (tooth + 0.5) * LOOP / TEETH
            );

        var belt = random.Noise(LOOP + 1).Filter(Pass.Band, 1800, 0.5).CrossfadeLoop(LOOP).Normalize(0.09);
        return whirr.Normalize(0.6).Add(teeth.WrapLoop(LOOP)).Add(belt);
    }

    /// <summary>Three glasses up to F, over a bolt that slides back.</summary>
    static Clip Complete(Random random) =>
        Silence(1.2)
            .Add(Machines.Detent(random, 1.6).Left.Normalize(0.7))
            .Add(Glass(random, 81), 0.03, 0.6)
            .Add(Glass(random, 84), 0.12, 0.7)
            .Add(Glass(random, 89, ring: 1), 0.21);

    /// <summary>Two glasses down, with a finger on them, and the bolt rattles in its place.</summary>
    static Clip Error(Random random) =>
        Silence(0.8)
            .Add(Glass(random, 70, ring: 0.2))
            .Add(new Body(Material.Plastic, 2).Strike(random, 2).Normalize(0.7))
            .Add(Glass(random, 64, ring: 0.3), 0.17)
            .Add(new Body(Material.Plastic, 2.6).Strike(random, 2.4).Normalize(0.8), 0.17)
            .Add(Machines.Detent(random, 1.4).Left.Normalize(0.3), 0.33)
            .Add(Machines.Detent(random, 1.5).Left.Normalize(0.18), 0.39);

    /// <summary>A roller blind runs up and slows down.</summary>
    static Clip NameRises(Random random)
    {
        var sound = Silence(0.9)
            .Add(Elements.Wind(random, 0.6, Curve((0, 500), (0.6, 1900)), Curve((0, 0), (0.1, 1), (0.6, 0)), 3).Normalize(0.45));
        for (var tooth = 0; tooth < 8; tooth++)
            sound.Add(
                new Body(Material.Plastic, 1.1 - 0.07 * tooth).Strike(random, 1.5, 0.5).Normalize(1 - 0.09 * tooth),
                0.035 * tooth + 0.0055 * tooth * tooth
            );

        return sound;
    }

    /// <summary>A bubble, and a fingernail on a glass.</summary>
    static Clip Notification(Random random) =>
        Silence(0.7)
            .Add(Elements.Bubble(520, 0.07))
            .Add(new Body(Material.Plastic, 0.8).Strike(random).Normalize(0.5))
            .Add(Glass(random, 84, ring: 0.4), 0.06, 0.5)
            .Add(Glass(random, 77, ring: 0.4), 0.06, 0.4);

    /// <summary>A kitchen timer's tick, and one stroke of a broom.</summary>
    static Clip CountdownTick(Random random) =>
        Silence(0.5)
            .Add(new Body(Material.Wood, 0.66).Strike(random, 1.2).Normalize())
            .Add(Glass(random, 77, ring: 0.2), 0, 0.5)
            .Add(Elements.Rustle(random, 0.22, 1700).Normalize(0.3), 0.12);
}
