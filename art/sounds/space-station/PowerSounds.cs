using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Metal, plastic and steam around a generator on B flat. The more power, the higher and calmer it hums.</summary>
public sealed class PowerSounds() : SoundTable("space-station")
{
    const double NOTE = 116.54; // B flat

    public override Sound[] Sounds =>
        [
            new("PowerLevel_Increase", WONDER, 1, GeneratorWakes),
            new("PowerIndicator_Appear", CONTROL, 1, random => Hologram(random, [932, 1397])),
            new("PowerIndicator_Flash", CONTROL, 1, random => Relay(random).Normalize()),
            new("PowerIndicator_Hide", CONTROL, 1, random => Hologram(random, [1397, 932])),
            new("BatteryCharger_Charge", WONDER, 1, Charge),
            new("BatteryCharger_Smoke", WONDER, 1, Smoke),
            new("BatteryCharger_Cage", CONTROL, 1, CageOpens),
            new("Reactor_Door_Open", MOTOR_END, 1, DoorSlides),
            new("Keypad_Ding", SIGNAL, 1, random =>
                Silence(1.2)
                    .Add(Instruments.Chime(82, 0.9, random).Normalize(0.8))
                    .Add(Instruments.Chime(89, 0.9, random).Normalize(), 0.14)
            ),
            new("Keypad_Refuse", SIGNAL, 1, random =>
                Silence(1).Add(Instruments.Chime(65, 0.5, random).Normalize(0.9)).Add(Instruments.Chime(58, 0.6, random).Normalize(), 0.17)
            ),
            new("Reactor_Battery_Lock", CONTROL, 1, random => Bail(random, locks: true)),
            new("Reactor_Battery_Unlock", CONTROL, 1, random => Bail(random, locks: false)),
            new("Reactor_InTune", SIGNAL, 1, random =>
                Silence(0.9)
                    .Add(Instruments.Chime(77, 0.5, random).Normalize(0.7))
                    .Add(Instruments.Chime(81, 0.5, random).Normalize(0.8), 0.07)
                    .Add(Instruments.Chime(84, 0.7, random).Normalize(), 0.14)
            ),
            new("ReactorMeter_Loop", MOTOR, 1, Goo),
            new("Drag_Reactor_Loop", DRAG, 1, LiveHandle),
            new("Station_Hum_Emergency_Loop", AMBIENCE, 1, random => Hum(random, 0.5, 0.2)),
            Events(
                "Station_Hum_Emergency",
                1,
                random => ValveBlows(random, 1900),
                random => ValveBlows(random, 1100),
                random => ValveBlows(random, 3300)
            ),
            new("Station_Hum_Half_Loop", AMBIENCE, 1, random => Hum(random, 0.75, 0.5)),
            Events("Station_Hum_Half", 1, random => ValveBlows(random, 1900), random => ValveBlows(random, 1100)),
            new("Station_Hum_Full_Loop", AMBIENCE, 1, random => Hum(random, 1, 1)),
            new("Music_Station", MUSIC, 1, Orbit),
            Babble(
                "Station",
                new Voice
                {
                    Pitch = 205,
                    Melody = 2,
                    Pace = 5.2,
                    Buzz = 0.12,
                    Mood = Mood.Pompous,
                    Consonants = "bdnl",
                    Vowels = "ieo",
                },
                static voice => voice.Filter(Pass.High, 500).Filter(Pass.Low, 3200)
            ),
        ];

    static double[] Relay(Random random) =>
        Hit(random, Material.Plastic, 0.7, 0.8, 0.3).Add(Hit(random, Material.Metal, 0.8, 0.4, 0.15), 0.018);

    /// <summary>A breaker is thrown, and something large turns faster until it is content.</summary>
    static Clip GeneratorWakes(Random random)
    {
        const double TIME = 2.2;
        var pitch = Curve((0, 0.35), (1.3, 1), (TIME, 1));
        var gain = Curve((0, 0), (0.5, 0.7), (1.3, 1), (TIME, 0));
        var sound = Silence(TIME + 0.4).Add(Hit(random, Material.Metal, 2.6, 0.9, 0.4)).Add(Hit(random, Material.Plastic, 2, 0.7), 0.05);
        foreach (var (ratio, level) in ((double, double)[])[(1, 0.5), (2, 0.4), (3, 0.2), (4, 0.12), (6, 0.06)])
            sound.Add(Tone(TIME, time => NOTE * ratio * pitch(time), time => level * gain(time)), 0.12);

        sound.Add(Elements.Wind(random, TIME, time => 300 + 1500 * pitch(time), gain, 1.6).Normalize(0.3), 0.12);
        foreach (var (at, note) in ((double, int)[])[(1.25, 70), (1.4, 74), (1.55, 77)])
            sound.Add(Instruments.Chime(note, 0.9, random).Normalize(0.35), at);

        return sound.WithReverb(1, 0.12);
    }

    static Clip Hologram(Random random, double[] notes)
    {
        var sound = Silence(0.45).Add(Relay(random).Normalize(0.5));
        for (var i = 0; i < notes.Length; i++)
        {
            var note = notes[i];
            sound.Add(Tone(0.2, time => note * (1 + 0.03 * Math.Exp(-time / 0.02)), Curve((0, 0), (0.01, 0.5), (0.2, 0))), 0.03 + 0.07 * i);
            sound.Add(Elements.Bubble(note / 2, 0.05, 0.4).Normalize(0.25), 0.03 + 0.07 * i);
        }

        return sound;
    }

    /// <summary>A second of rising fizz with a crackle in it, and a lid that pops up.</summary>
    static Clip Charge(Random random)
    {
        var rise = Curve((0, 0), (0.1, 0.5), (0.95, 1), (1.05, 0));
        var sound = Silence(1.5);
        foreach (var ratio in (double[])[2, 3, 4])
            sound.Add(Tone(1.05, time => NOTE * ratio * (1 + time), time => 0.3 * rise(time)));

        return sound
            .Add(Elements.Bubbles(random, 1, 90, 500, 2600, time => time).Normalize(0.5))
            .Add(Effects.Crackle(random, 0.9, 30).Normalize(0.35), 0.05)
            .Add(Hit(random, Material.Plastic, 0.9, 1), 1.02)
            .Add(Instruments.Chime(77, 0.7, random).Normalize(0.5), 1.04);
    }

    /// <summary>A fuse, then a cough, then a long sigh of smoke.</summary>
    static Clip Smoke(Random random)
    {
        var sigh = Elements.Wind(
            random,
            1.7,
            Curve((0, 1500), (0.3, 900), (1.7, 380)),
            Curve((0, 0), (0.06, 1), (0.5, 0.5), (1.7, 0)),
            0.8
        );
        return Silence(2.1)
            .Add(Hit(random, Material.Metal, 0.9, 0.7, 0.2))
            .Add(Effects.Crackle(random, 0.5, 60).Normalize(0.5), 0.02)
            .Add(Goop(random, 0.25, 150, 0.6).Left.Normalize(0.7), 0.16)
            .Add(sigh.Normalize(0.7), 0.22);
    }

    static Clip CageOpens(Random random)
    {
        var sound = Silence(1.3).Add(Machines.Latch(random).Left.Normalize(0.8));
        for (var i = 0; i < 7; i++)
            sound.Add(Hit(random, Material.Metal, 0.55 + 0.03 * i, 0.22, 0.1), 0.14 + 0.055 * i);

        return sound
            .Add(Hit(random, Material.Metal, 0.9, 1, 0.6), 0.6)
            .Add(Hit(random, Material.Metal, 0.92, 0.5, 0.5), 0.78)
            .Add(Hit(random, Material.Metal, 0.95, 0.25, 0.4), 0.88);
    }

    /// <summary>Air leaves the seal, the leaf rolls away and lands on rubber.</summary>
    static Clip DoorSlides(Random random) =>
        Silence(1.9)
            .Add(Elements.Wind(random, 0.5, Curve((0, 2600), (0.5, 1100)), Curve((0, 0), (0.02, 1), (0.5, 0)), 1.1).Normalize(0.6))
            .Add(
                Drag(random, Material.Metal, 2.4, 60, 700, 0.3)
                    .Left[..Samples(1.2)]
                    .Envelope(Curve((0, 0), (0.2, 1), (1, 0.8), (1.2, 0)))
                    .Normalize(0.45),
                0.15
            )
            .Add(Machines.Thud(random, 2, 0.2).Left.Normalize(0.8), 1.38);

    static Clip Bail(Random random, bool locks) =>
        locks
            ? Silence(0.8)
                .Add(Hit(random, Material.Metal, 1.3, 0.5, 0.3))
                .Add(Hit(random, Material.Metal, 2, 1, 0.4), 0.16)
                .Add(Relay(random).Normalize(0.6), 0.2)
                .Add(Tone(0.35, time => NOTE * (1 + time), Curve((0, 0), (0.1, 0.4), (0.35, 0))), 0.22)
            : Silence(0.7)
                .Add(Relay(random).Normalize(0.7))
                .Add(Hit(random, Material.Metal, 1.6, 0.8, 0.3), 0.08)
                .Add(Elements.Wind(random, 0.3, Curve((0, 1800), (0.3, 500)), Curve((0, 0), (0.03, 1), (0.3, 0)), 1.2).Normalize(0.4), 0.1);

    /// <summary>A fat liquid hum with slow bubbles. The game bends its pitch.</summary>
    static Clip Goo(Random random)
    {
        const double LOOP = 4;
        var sound = Elements.Bubbles(random, LOOP + 1, 26, 120, 320, _ => 1).Normalize(0.25);
        foreach (var (cycles, level) in ((double, double)[])[(466, 0.5), (932, 0.35), (1398, 0.2), (1864, 0.1)])
            sound.Add(Tone(LOOP + 1, _ => cycles / LOOP, time => level * (1 + 0.25 * Math.Sin(Math.Tau * time * 6 / LOOP))));

        return sound.CrossfadeLoop(LOOP);
    }

    /// <summary>A handle on a rail that has current: metal rubs, and the current sings in it.</summary>
    static Clip LiveHandle(Random random)
    {
        const double LOOP = 2.4;
        var sound = Drag(random, Material.Metal, 1.8, 140, 2400, 0.25).Left.Normalize(0.6);
        foreach (var (cycles, level) in ((double, double)[])[(560, 0.5), (840, 0.3), (1120, 0.2)])
            sound.Add(Tone(LOOP, _ => cycles / LOOP, time => level * (1 + 0.3 * Math.Sin(Math.Tau * time * 12 / LOOP))));

        return sound;
    }

    /// <summary>Fans and transformers behind the walls.</summary>
    static Clip Hum(Random random, double octave, double motor)
    {
        const double LOOP = 8;
        // The motors repeat by themselves. Crossfaded, they would swell at the seam.
        var air = random.Noise(LOOP + 1).Filter(Pass.Low, 500).Filter(Pass.High, 70).Normalize(0.5).CrossfadeLoop(LOOP);
        foreach (var (cycles, level) in ((double, double)[])[(932, 0.4), (1398, 0.22), (1864, 0.2), (2796, 0.08)])
            air.Add(
                Tone(
                    LOOP,
                    _ => Math.Round(cycles * octave) / LOOP,
                    time => motor * level * (1 + 0.15 * Math.Sin(Math.Tau * time * 3 / LOOP))
                )
            );

        return air;
    }

    /// <summary>Steam, as long as the power is low.</summary>
    static double[] ValveBlows(Random random, double top) =>
        Elements.Wind(random, 0.8, Curve((0, top), (0.8, top * 0.55)), Curve((0, 0), (0.05, 1), (0.8, 0)), 1.3).Filter(Pass.Low, 3000);

    /// <summary>A waltz that never quite lands: the raised fourth keeps it in orbit.</summary>
    static Clip Orbit(Random random)
    {
        const string ORBIT = "Bbmaj7 | C7 | Bbmaj7 | C7 | Gm7 | Am7 | Bbmaj7 | C7",
            FAR_SIDE = "Dm7 | Am7 | Gm7 | C7 | Dm7 | Em7 | Fmaj7 | C7";
        const string RISE = "F5/1.5 A5/.5 D6/1 | E6/2 C6/1 | D6/1 A5/1 F5/1 | G5/3 |",
            FALL = "D6/1.5 C6/.5 A#5/1 | C6/1 A5/1 E5/1 | F5/1 D5/1 A5/1";

        const string FAR_TUNE =
            "A5/2 F5/1 | E5/2 G5/1 | A#5/1.5 A5/.5 G5/1 | E5/3 | A5/1 D6/1 F6/1 | E6/2 B5/1 | C6/1.5 A5/.5 E5/1 | G5/2 -/1";
        const string ONCE = $"{ORBIT} | {FAR_SIDE} | {ORBIT} | {ORBIT}";

        var band = new Band(random, $"{ONCE} | {ONCE}", 3, 84, 0.5) { RoomSeconds = 3.6, RoomLevel = 1.7 };
        foreach (var bar in (int[])[0, 16])
            band.Melody(bar, $"{RISE} {FALL} | G5/3", (pitch, _) => Instruments.Chime(pitch, 1.6, random), -0.5, 0.29, 0.3);

        band.Melody(8, FAR_TUNE, (pitch, _) => Instruments.Chime(pitch, 1.6, random), -0.1, 0.29, 0.35);
        band.Melody(24, $"{RISE} -/12", (pitch, _) => Instruments.Chime(pitch, 1.6, random), -0.5, 0.25, 0.4);

        // On the second orbit the chimes rest. Someone hums on the far side, and whistles on the way back.
        band.Melody(40, FAR_TUNE, (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds), -0.1, 0.075, 0.4);
        band.Whistle(48, $"{RISE} {FALL} | G5/3", 0.075);
        band.Melody(60, $"{FALL} | -/3", (pitch, _) => Instruments.Chime(pitch, 1.6, random), -0.5, 0.25, 0.4);
        band.Organ(0, 64, "0/2.95", 0.036);
        band.Bass(0, 64, walks: false, 0.42);
        foreach (var bar in (int[])[8, 32])
            band.Chimes(bar, bar + 16, "1/.5 2/.5", 0.05);

        // Dust that the ship flies through.
        band.Drum(0, 64, "0 1 1.5 2", () => Instruments.Shaker(random, 0.1), 0.35, 0.1, 0.3);

        // Somebody outside knocks on the hull, politely.
        foreach (var beat in (double[])[88, 88.33, 88.66, 90])
            band.Play(Hit(random, Material.Metal, 2.2, 1, 0.3), beat, 0.6, 0.07, 0.5);

        return band.Render();
    }
}
