using static SoundKit.Signal;

namespace SoundKit;

/// <summary>What the hand skins sound like when they close, open and clap. All that has a pitch is in F major.</summary>
public sealed class HandSkinSounds() : SoundTable("skins")
{
    const double SONG_SECONDS = 30;

    /// <summary>
    /// The singing hands' sighs: start, length, and the notes that each slides between, in semitones above F. The two hands start at
    /// different times, so only notes of the pentatonic scale are held, and much of the loop is rest.
    /// </summary>
    static readonly (double At, double Seconds, int From, int To)[] SONG =
    [
        (0.03, 3.4, 4, 7),
        (4.6, 2.6, 4, 0),
        (9.6, 3.8, 2, 4),
        (14.6, 2.2, 9, 7),
        (19.2, 2.8, -3, 0),
        (23.2, 3.6, 2, 0),
    ];

    static readonly int[] PENTATONIC = [0, 2, 4, 7, 9];

    public override Sound[] Sounds =>
        [
            new("HandSkin_Waffle_Grab", GRAB, 4, random => Crunch(random, 0.17, 2)),
            new("HandSkin_Waffle_Release", GRAB, 3, random => Crunch(random, 0.13, 1.5)),
            new("HandSkin_Waffle_Clap", COLLIDE, 3, random => Clapped(random, Crunch(random, 0.3, 2.6), 0.7)),
            new("HandSkin_Frog_Grab", GRAB, 4, random => Foley.Goop(random, 0.13, 380, 0.4)),
            new("HandSkin_Frog_Release", GRAB, 3, Unstick),
            Varied("HandSkin_Frog_Clap", COLLIDE, (random, throat) => Clapped(random, Croak(throat), 0.6), 698, 523, 880),
            Varied("HandSkin_Wood_Grab", GRAB, (random, size) => Castanets(random, size, 0, 0.028, 0.05), 0.62, 0.5, 0.8, 1),
            Varied("HandSkin_Wood_Release", GRAB, (random, size) => Castanets(random, size, 0, 0.04), 0.42, 0.33, 0.53),
            new("HandSkin_Wood_Clap", COLLIDE, 3, random =>
                Castanets(random, 0.33, 0, 0.085, 0.13, 0.175, 0.22, 0.34).WithReverb(0.3, 0.08)
            ),
            new("HandSkin_Butt_Grab", GRAB, 6, Toot),
            Varied("HandSkin_Butt_Release", GRAB, Refill, 1400, 1050, 1900),
            new("HandSkin_Butt_Clap", COLLIDE, 3, random => Clapped(random, Elements.Bubble(random.Between(150, 190), 0.2, 0.9), 1.2)),
            Varied("HandSkin_Mech_Grab", GRAB, (random, top) => Servo(random, 349, top, 0.14), 523, 440, 698),
            Varied("HandSkin_Mech_Release", GRAB, (random, top) => Servo(random, top, 262, 0.12), 440, 349, 587),
            Varied("HandSkin_Mech_Clap", COLLIDE, Clank, 1, 0.75, 1.33),
            new("HandSkin_Flesh_Grab", GRAB, 4, Knuckles),
            new("HandSkin_Flesh_Release", GRAB, 3, Cufflink),
            new("HandSkin_Flesh_Clap", COLLIDE, 3, random => Clapped(random, Change(random), 1.6)),
            new("HandSkin_Scream_Open_Loop", SPEECH, 1, random => Sing(random, 'a')),
            new("HandSkin_Scream_Muffled_Loop", SPEECH, 1, random => Sing(random, 'o').Filter(Pass.Low, 1000)),
            Varied("HandSkin_Scream_Clap", COLLIDE, (random, top) => Clapped(random, Ouch(random, top), 1.2), 7, 12, 4),
        ];

    static double AnyNote(Random random, int lowest) => Band.Frequency(lowest + PENTATONIC[random.Next(PENTATONIC.Length)]);

    /// <summary>A clap at the given level, with a skin's own sound just behind it.</summary>
    static double[] Clapped(Random random, double[] sound, double clap) =>
        Silence(1).Add(Foley.Clap(random).Left.Normalize(clap)).Add(sound.Normalize(), 0.02);

    /// <summary>A crust gives way in two bites.</summary>
    static double[] Crunch(Random random, double seconds, double size)
    {
        var pressure = Curve((0, 0), (0.006, 1), (seconds * 0.3, 0.25), (seconds * random.Between(0.4, 0.55), 0.8), (seconds, 0));
        var cracks = random.Impulses(seconds + 0.1, 1100).Envelope(pressure);
        var crust = new Body(Material.Cardboard, size * 0.2).Excite(cracks, 0.3, 0.25).Normalize();
        return crust.Add(cracks.Filter(Pass.Band, 2600).Normalize(0.8)).Filter(Pass.Low, 6000);
    }

    /// <summary>The pads come off, one after the other.</summary>
    static Clip Unstick(Random random)
    {
        var sound = Silence(0.25).Add(Elements.Squelch(random, 0.06, 700).Normalize(0.3));
        for (var pad = 0; pad < 3; pad++)
            sound.Add(
                Elements.Bubble(random.Between(480, 560) * (1 + 0.25 * pad), 0.04, 0.7),
                pad * random.Between(0.028, 0.04),
                1 - 0.2 * pad
            );

        return sound;
    }

    /// <summary>A throat that rattles twice, the second time higher.</summary>
    static double[] Croak(double throat)
    {
        return Silence(0.55).Add(Rattle(0.15, 62, throat), 0.03).Add(Rattle(0.13, 95, throat * 1.3), 0.25);

        static double[] Rattle(double seconds, double perSecond, double pitch)
        {
            var pulses = Silence(seconds + 0.05);
            for (var time = 0.0; time < seconds; time += 1 / (perSecond * (1 + time)))
                pulses[Samples(time)] = Math.Sqrt(Math.Sin(Math.PI * (time + 0.004) / (seconds + 0.004)));

            var upper = ((double[])pulses.Clone()).Filter(Pass.Band, pitch * 2.4, 14).Normalize(0.5);
            return pulses.Filter(Pass.Band, time => pitch * (1 + time), 11).Normalize().Add(upper).Filter(Pass.Low, 3500);
        }
    }

    /// <summary>Hollow shells of hard wood, struck at these times. The first and the last are the loudest.</summary>
    static double[] Castanets(Random random, double size, params double[] times)
    {
        var sound = Silence(times[^1] + 0.25);
        for (var i = 0; i < times.Length; i++)
        {
            var shell = new Body(Material.Wood, size * (i % 2 == 0 ? 1 : 0.84) * random.Between(0.97, 1.03));
            sound.Add(
                shell.Strike(random, 0.6, 0.5).Normalize(i == 0 || i == times.Length - 1 ? 1 : 0.6),
                times[i] * random.Between(0.95, 1.05)
            );
        }

        return sound;
    }

    /// <summary>Rubber lips flap at a low note, and end on a question or a sigh.</summary>
    static Clip Toot(Random random)
    {
        var (seconds, pitch) = (random.Between(0.14, 0.28), AnyNote(random, 41));
        var line = Curve(
            (0, pitch * 0.8),
            (seconds * 0.2, pitch),
            (seconds * 0.6, pitch),
            (seconds, pitch * (random.Next(2) == 0 ? 1.7 : 0.65))
        );
        var press = Curve((0, 0.3), (0.02, 1), (seconds * 0.7, 0.8), (seconds, 0));
        var flaps = Silence(seconds + 0.06);
        for (var time = 0.002; time < seconds; time += random.Between(0.95, 1.05) / line(time))
            flaps[Samples(time)] = press(time) * random.Between(0.7, 1);

        var nozzle = ((double[])flaps.Clone()).Filter(Pass.Band, time => 9 * line(time), 3).Normalize(0.6);
        return flaps.Filter(Pass.Low, time => 4 * line(time), 2.5).Normalize().Add(nozzle).Filter(Pass.High, 80).Filter(Pass.Low, 3200);
    }

    /// <summary>The cushion draws breath.</summary>
    static Clip Refill(Random random, int top) =>
        Elements.Wind(random, 0.2, Curve((0, top * 0.4), (0.2, top)), Curve((0, 0), (0.12, 1), (0.2, 0)), 4);

    /// <summary>A small geared motor runs from one pitch to another, and meets its stop.</summary>
    static Clip Servo(Random random, double from, double to, double seconds)
    {
        seconds *= random.Between(0.85, 1.15);
        var (line, power) = (Curve((0, from), (seconds * 0.7, to)), Curve((0, 0), (0.015, 1), (seconds * 0.8, 0.8), (seconds, 0)));
        var motor = Elements.Wind(random, seconds, time => line(time) * 4, power, 2).Normalize(0.5);
        for (var harmonic = 1; harmonic <= 6; harmonic++)
        {
            var overtone = Tone(
                seconds,
                time => line(time) * harmonic,
                time => power(time) * (1 + 0.4 * Math.Sin(Math.Tau * 70 * time)) / (1 + Math.Abs(harmonic - 2))
            );
            motor.Add(overtone);
        }

        return Silence(0.4)
            .Add(motor.Normalize(0.7))
            .Add(new Body(Material.Metal, 0.8).Strike(random, 1.6, 0.06).Normalize(), seconds * 0.9);
    }

    /// <summary>Two tins meet, and a spring inside shivers.</summary>
    static Clip Clank(Random random, double size)
    {
        var sound = Silence(0.9).Add(new Body(Material.Metal, 1.78 * size).Strike(random, 1.3, 0.35).Normalize());
        sound.Add(new Body(Material.Metal, 1.33 * size).Strike(random, 1.2, 0.3).Normalize(0.7), 0.004);
        for (var shiver = 1; shiver <= 4; shiver++)
            sound.Add(new Body(Material.Metal, 0.5).Strike(random, 1.6, 0.1).Normalize(0.3 / shiver), shiver * random.Between(0.05, 0.056));

        return sound;
    }

    /// <summary>A starched cuff shifts, and two unused knuckles pop.</summary>
    static Clip Knuckles(Random random)
    {
        var sound = Silence(0.3).Add(Elements.Rustle(random, 0.14, 2000).Normalize(0.3));
        foreach (var at in (double[])[0.01, random.Between(0.045, 0.075)])
            sound
                .Add(new Body(Material.Plastic, random.Between(0.6, 0.9)).Strike(random, 1.6, 0.3).Normalize(), at)
                .Add(Elements.Bubble(random.Between(380, 460), 0.025), at, 0.5);

        return sound;
    }

    static Clip Cufflink(Random random) =>
        Silence(0.35)
            .Add(Elements.Rustle(random, 0.12, 2200))
            .Add(new Body(Material.Bell, 1).Strike(random, 1.2, 0.08).Normalize(0.45), random.Between(0.03, 0.06));

    /// <summary>Small change falls out of the sleeve.</summary>
    static double[] Change(Random random)
    {
        var sound = Silence(0.9);
        for (var coin = 0; coin < 4; coin++)
        {
            var metal = Material.Bell with { Pitch = AnyNote(random, 89), Ring = 0.4 };
            sound.Add(new Body(metal).Strike(random).Normalize(1 - 0.18 * coin), 0.06 + coin * random.Between(0.06, 0.075));
        }

        return sound.Filter(Pass.Low, 7000);
    }

    static Voice Chorister =>
        new()
        {
            Pitch = Band.Frequency(65),
            Size = 0.86,
            Breath = 0.12,
        };

    /// <summary>The song, on one mouth position throughout. Each sigh swells and fades, and is rounded off at the top.</summary>
    static double[] Sing(Random random, char letter)
    {
        var song = Silence(SONG_SECONDS);
        foreach (var (at, seconds, from, to) in SONG)
        {
            var melody = Curve((0, from - 1.5), (0.2, from), (seconds * 0.42, from), (seconds * 0.55, to));
            var sigh = Chorister.Say(random, [(letter, 0)], melody, seconds).Filter(Pass.Low, 2600);
            song.Add(sigh.Envelope(Curve((0, 0), (0.18, 0.8), (seconds * 0.55, 1), (seconds, 0))), at);
        }

        return song;
    }

    static double[] Ouch(Random random, double top) =>
        Chorister.Say(random, [('a', 0.04), ('u', 0.17), ('.', 0.3)], Curve((0, 2), (0.1, top), (0.32, 0)), 0.38);
}
