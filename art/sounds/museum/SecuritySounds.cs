using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The alarm, the guard's console, and the time capsule, which is a tin drum with a clock in it.</summary>
public sealed class SecuritySounds() : SoundTable("museum")
{
    static readonly Material DRUM = Material.Metal with { Pitch = 587, Ring = 0.55, Damping = 0.2 };

    public override Sound[] Sounds =>
        [
            new("Security_Alarm_Loop", PLACE, 1, Alarm),
            new("Security_Console_Loop", MOTOR, 1, Console),
            new("Security_Static_Loop", PLACE, 1, Snow),
            new("Security_Ding", SIGNAL, 1, Ding),
            new("TimeCapsule_Change", CONTROL, 3, Years),
            new("TimeCapsule_Error", SIGNAL, 1, NotYet),
            new("TimeCapsule_Knob_Attach", CONTROL, 1, Knob),
            new("TimeCapsule_Open", WONDER, 1, Open),
        ];

    /// <summary>Two rubber horns take turns with each half turn of the lamp, and the lamp wants oil.</summary>
    static Clip Alarm(Random random)
    {
        const double LOOP = 2;
        var sound = Silence(LOOP + 0.5);
        for (var honk = 0; honk < 4; honk++)
        {
            var at = 0.5 * honk + 0.09;
            var horn = Instruments.Reed(honk % 2 == 0 ? 65 : 60, 0.3).Filter(Pass.Low, 2600).Normalize();
            sound.Add(horn, at).Add(Elements.Bubble(honk % 2 == 0 ? 349 : 262, 0.06, -0.3), at, 0.5);
            sound.Add(Tone(0.14, time => 1250 + 900 * time, Curve((0, 0), (0.05, 0.07), (0.14, 0))), at + 0.33);
        }

        var motor = Tone(LOOP, _ => 131, time => 0.05 * (1 + 0.4 * Math.Sin(Math.Tau * 2 * time)))
            .Add(Tone(LOOP, _ => 262, _ => 0.025))
            .Add(random.Noise(LOOP + 0.5).Filter(Pass.Band, 800, 0.8).CrossfadeLoop(LOOP).Normalize(0.05));
        return sound.WrapLoop(LOOP).Add(motor);
    }

    /// <summary>Two reels of tape, a fan, and a relay that counts the cameras: one, two, three, and one that is painted on.</summary>
    static Clip Console(Random random)
    {
        const double LOOP = 4;
        var events = Silence(LOOP + 0.6);
        foreach (var (i, at) in ((double[])[0.3, 0.6, 0.9, 2.6]).Index())
            events
                .Add(Hit(random, Material.Metal, 0.6 + 0.08 * i, 0.35, 0.04), at)
                .Add(Hit(random, Material.Plastic, 0.8, 0.5, 0.6), at + 0.01);
        for (var turn = 0; turn < 6; turn++)
            events.Add(Elements.Rustle(random, 0.5, 1100, 14).Normalize(0.16), LOOP * turn / 6);

        return events
            .WrapLoop(LOOP)
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 520, 0.7).CrossfadeLoop(LOOP).Normalize(0.2))
            .Add(Tone(LOOP, _ => 116.5, time => 0.05 * (1 + 0.2 * Math.Sin(Math.Tau * time))))
            .Add(Tone(LOOP, _ => 233, _ => 0.03))
            .Add(Tone(LOOP, _ => 466, _ => 0.012));
    }

    /// <summary>Snow on three small screens. Behind it a quiz goes on, which nobody can follow.</summary>
    static Clip Snow(Random random)
    {
        const double LOOP = 4;
        var drift = random.SmoothNoise(LOOP, 3);
        var host = new Voice
        {
            Pitch = 170,
            Pace = 6,
            Melody = 11,
        }
            .Babble(random)[..Samples(LOOP)]
            .Filter(Pass.Band, 1100, 1.5)
            .Envelope(time => 0.2 + 0.8 * drift(time))
            .Envelope(Curve((0, 0), (0.1, 1), (LOOP - 0.1, 1), (LOOP, 0)));
        return random
            .Noise(LOOP + 1)
            .Filter(Pass.Band, time => 2100 + 700 * drift(time % LOOP), 0.6)
            .Filter(Pass.Low, 5000)
            .CrossfadeLoop(LOOP)
            .Normalize(0.6)
            .Add(random.Impulses(LOOP + 1, 60).Filter(Pass.Band, 1700, 1).CrossfadeLoop(LOOP).Normalize(0.35))
            .Add(host.Normalize(0.16));
    }

    /// <summary>One lamp, one small bell, one grain of pride.</summary>
    static Clip Ding(Random random) =>
        Silence(1.1)
            .Add(Hit(random, Material.Plastic, 0.6))
            .Add(Instruments.Chime(84, 0.9, random), 0.008, 0.7)
            .Add(Hit(random, Material.Glass, 0.8, 0.2, 0.3), 0.05);

    /// <summary>Four tin flaps fall over each other until the year is right.</summary>
    static Clip Years(Random random)
    {
        var sound = Silence(0.6);
        for (var flap = 0; flap < 4; flap++)
            sound
                .Add(Hit(random, DRUM, 0.6 + 0.07 * flap, 0.5 + 0.12 * flap, 0.08), 0.045 * flap)
                .Add(Hit(random, Material.Cardboard, 0.5, 0.5, 0.5), 0.045 * flap);

        return sound.Add(Hit(random, DRUM, 1.3, 0.35, 0.35, 2), 0.15);
    }

    /// <summary>The lid hits its bolt twice. Inside, somebody turns over.</summary>
    static Clip NotYet(Random random) =>
        Silence(1)
            .Add(Hit(random, DRUM, 2.1, 1, 0.2, 2))
            .Add(Hit(random, Material.Wood, 1.9, 0.7))
            .Add(Hit(random, DRUM, 2.4, 0.9, 0.25, 2), 0.15)
            .Add(Hit(random, Material.Wood, 2.2, 0.7), 0.15)
            .Add(
                new Voice
                {
                    Pitch = 410,
                    Size = 0.56,
                    Breath = 0.4,
                }
                    .Say(random, [('m', 0), ('u', 0.06), ('.', 0.26)], Curve((0, 4), (0.26, -4)), 0.34)
                    .Filter(Pass.Low, 1000)
                    .Normalize(0.35),
                0.42
            );

    /// <summary>A square shaft finds its square hole at the third try; the clock inside takes a breath.</summary>
    static Clip Knob(Random random) =>
        Silence(1.1)
            .Add(Hit(random, DRUM, 0.8, 0.4, 0.1))
            .Add(Hit(random, DRUM, 0.85, 0.5, 0.1), 0.07)
            .Add(Hit(random, DRUM, 1.2, 1, 0.4), 0.17)
            .Add(Hit(random, Material.Wood, 1.1, 0.7), 0.17)
            .Add(Machines.Detent(random, 0.6).Left.Normalize(0.5), 0.3)
            .Add(Machines.Detent(random, 0.55).Left.Normalize(0.4), 0.42)
            .Add(Machines.Detent(random, 0.5).Left.Normalize(0.3), 0.54);

    /// <summary>Old air goes in with a gasp, the lid springs up and trembles, and a music box remembers two bars' worth of F.</summary>
    static Clip Open(Random random)
    {
        var sound = Silence(2.8).Add(Hit(random, DRUM, 1.2, 0.7, 0.1));
        sound.Add(
            Elements.Wind(random, 0.45, Curve((0, 2400), (0.45, 700)), Curve((0, 0), (0.36, 1), (0.45, 0)), 1.8).Normalize(0.7),
            0.03
        );
        sound.Add(Elements.Bubble(196, 0.13, 1.3).Normalize(0.8), 0.47);
        for (var tremble = 0; tremble < 6; tremble++)
            sound.Add(Hit(random, DRUM, 1.5, 0.6 / (tremble + 1), 0.4), 0.5 + 0.07 * tremble);
        foreach (var (at, note) in ((double, int)[])[(0.95, 89), (1.12, 93), (1.29, 96), (1.55, 94), (1.72, 93), (1.98, 89)])
            sound.Add(Instruments.Chime(note, 0.8, random), at, 0.3);

        return sound.WithReverb(0.7, 0.1);
    }
}
