using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The hand-present machine: a tin box that hums on C, and works like a washing machine with a toy band inside.</summary>
public sealed class HandPresentsSounds() : SoundTable("daycare")
{
    const double HUM = 131; // Hz

    public override Sound[] Sounds =>
        [
            new("HandPresesnts_Cartridge_Insert", CONTROL, 1, random => Cartridge(random, goesIn: true)),
            new("HandPresesnts_Cartridge_Eject", CONTROL, 1, random => Cartridge(random, goesIn: false)),
            new("HandPresentsMachine_Start", SIGNAL, 1, Start),
            new("HandPresentsMachine_LowHum_Loop", MOTOR, 1, Hum),
            new("HandPresentsMachine_PullHands", MOTOR_END, 1, random => Pistons(random, pulls: true)),
            new("HandPresentsMachine_Lock", CONTROL, 1, Bolts),
            new("HandPresentsMachine_Transform", WONDER, 1, Transform),
            new("HandPresentsMachine_PushHands", MOTOR_END, 1, random => Pistons(random, pulls: false)),
            new("HandPresentsMachine_Complete", JINGLE, 1, Complete),
        ];

    static double[] Tin(Random random, double size, double held = 0.3) =>
        new Body(Material.Metal, size).Strike(random, 1.6, held).Normalize();

    /// <summary>Plastic slides and a catch takes it; or a spring lets go first.</summary>
    static Clip Cartridge(Random random, bool goesIn)
    {
        var slide = Elements
            .Wind(
                random,
                0.16,
                goesIn ? Curve((0, 2400), (0.16, 900)) : Curve((0, 900), (0.16, 2600)),
                Curve((0, 0), (0.06, 1), (0.16, 0)),
                3
            )
            .Normalize(0.35);
        var sound = Silence(0.5)
            .Add(slide, goesIn ? 0 : 0.06)
            .Add(new Body(Material.Plastic, goesIn ? 1.3 : 0.7).Strike(random).Normalize(), goesIn ? 0.14 : 0);
        return goesIn
            ? sound.Add(Tin(random, 1.8), 0.2, 0.5)
            : sound.Add(Tone(0.35, time => 330 + 60 * Math.Sin(Math.Tau * 24 * time), time => 0.3 * Math.Exp(-time / 0.07)), 0.02);
    }

    /// <summary>The hum comes up, and three lamps ping on.</summary>
    static Clip Start(Random random)
    {
        var sound = Silence(1.2).Add(Motor(1, Curve((0, 0.4), (0.6, 1)), Curve((0, 0), (0.5, 0.35), (1, 0))));
        foreach (var (note, at) in ((int, double)[])[(72, 0.15), (76, 0.3), (79, 0.45)])
            sound.Add(Instruments.Chime(note, 0.6, random), at, 0.5);

        return sound;
    }

    /// <summary>A loose screw ticks along.</summary>
    static Clip Hum(Random random)
    {
        const double LOOP = 3;
        var screw = Silence(LOOP + 1);
        for (var tick = 0; tick < 12; tick++)
            screw.Add(Tin(random, 0.7, 0.1), 0.02 + LOOP * tick / 12, tick % 4 == 0 ? 0.25 : 0.1);

        return Motor(LOOP, _ => 1, time => 0.5 + 0.12 * Math.Sin(Math.Tau * time))
            .Add(screw.WrapLoop(LOOP))
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1600, 0.8).CrossfadeLoop(LOOP).Normalize(0.12));
    }

    /// <summary>A slurp that ends against tin; or a puff of steam that ends in a pop.</summary>
    static Clip Pistons(Random random, bool pulls)
    {
        var seconds = pulls ? 0.26 : 0.6;
        var air = Elements.Wind(
            random,
            seconds,
            pulls ? Curve((0, 350), (seconds, 2400)) : Curve((0, 3200), (seconds, 700)),
            Curve((0, 0), (pulls ? 0.22 : 0.03, 1), (seconds, 0)),
            2.5
        );
        return Silence(0.7).Add(air.Normalize(0.8)).Add(pulls ? Tin(random, 3) : Elements.Bubble(260, 0.1).Normalize(), 0.2, 0.8);
    }

    static Clip Bolts(Random random) =>
        Silence(0.45)
            .Add(Tin(random, 1.2, 0.15))
            .Add(Tin(random, 1.5, 0.15), 0.07)
            .Add(new Body(Material.Wood, 2).Strike(random, 2).Normalize(0.7), 0.07);

    /// <summary>Four swells, one a second, each a step higher: scrubbing, hammering, sewing and polishing.</summary>
    static Clip Transform(Random random)
    {
        const double LENGTH = 4;
        static double Swell(double time) => 0.3 + 0.7 * Math.Pow(Math.Sin(Math.PI * time), 2);
        var fade = Curve((0, 0), (0.05, 1), (LENGTH - 0.1, 1), (LENGTH, 0));
        var sound = Silence(LENGTH + 0.3)
            .Add(Motor(LENGTH, time => 1 + time / LENGTH + 0.15 * Swell(time), time => 0.3 * Swell(time) * fade(time)));
        sound.Add(Elements.Bubbles(random, 1, 45, 300, 1300, Swell).Normalize(0.6));
        for (var blow = 0; blow < 6; blow++)
            sound.Add(Tin(random, random.Between(0.9, 2.2), 0.5), 1.05 + blow * 0.15, 0.7);
        for (var stitch = 0; stitch < 16; stitch++)
            sound.Add(new Body(Material.Plastic, stitch % 2 == 0 ? 0.5 : 0.65).Strike(random).Normalize(0.6), 2.05 + stitch * 0.055);
        for (var rub = 0; rub < 5; rub++)
            sound.Add(Tone(0.14, time => (900 + 130 * rub) * (1 + 2.5 * time), Curve((0, 0), (0.05, 0.3), (0.14, 0))), 3.05 + rub * 0.18);

        return sound;
    }

    /// <summary>Ta-da, and the ding of an oven.</summary>
    static Clip Complete(Random random)
    {
        var sound = Silence(2);
        foreach (var (note, at) in ((int, double)[])[(67, 0), (72, 0.1), (76, 0.2), (79, 0.42), (84, 0.42), (88, 0.42)])
            sound.Add(Instruments.Chime(note, 1.2, random), at, 0.5);

        return sound.Add(Instruments.Chime(96, 1.1, random), 0.8, 0.4).WithReverb(0.8, 0.15);
    }

    static double[] Motor(double seconds, Func<double, double> speed, Func<double, double> gain)
    {
        var sound = Silence(seconds);
        foreach (var (partial, level) in ((int, double)[])[(1, 0.8), (2, 0.6), (3, 0.35), (5, 0.15)])
            sound.Add(Tone(seconds, time => HUM * partial * speed(time), time => level * gain(time)));

        return sound;
    }
}
