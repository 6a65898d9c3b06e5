using static SoundKit.Signal;

namespace SoundKit;

public sealed class RoofSounds() : SoundTable("roof")
{
    public override Sound[] Sounds =>
        [
            Varied("CutOut_PopUp", CONTROL, PopUp, 53, 57, 60),
            new("Roof_Ambience_Loop", AMBIENCE, 1, OpenSky),
            Events("Roof_Ambience", 0.5, Coo, Coo, Coo, PigeonTakesOff, RailingWhistles),
            new("Music_Roof", MUSIC, 1, Medley),
        ];

    /// <summary>Card swishes up, hits its stop, and quivers on a spring.</summary>
    static Clip PopUp(Random random, int note)
    {
        var spring = Band.Frequency(note);
        return Silence(0.6)
            .Add(Elements.Wind(random, 0.18, Curve((0, 500), (0.18, 1500)), Curve((0, 0), (0.12, 1), (0.18, 0))).Normalize(0.35))
            .Add(new Body(Material.Cardboard, 1.4).Strike(random, 1.5).Normalize(), 0.16)
            .Add(
                Tone(0.4, time => spring * (1 + 0.08 * Math.Sin(Math.Tau * 16 * time)), Curve((0, 0), (0.01, 0.4), (0.12, 0.15), (0.4, 0))),
                0.17
            );
    }

    /// <summary>Wind over the edge of the roof.</summary>
    static Clip OpenSky(Random random)
    {
        const double LOOP = 20;
        return new Clip(Side(), Side());

        double[] Side()
        {
            // Shallow and many: a gust that stands out is heard coming round.
            var gusts = random.SmoothNoise(LOOP, 1.2);
            return random
                .Noise(LOOP + 2)
                .Filter(Pass.Band, time => 300 + 100 * gusts(time % LOOP), 0.9)
                .Envelope(time => 0.8 + 0.2 * gusts(time % LOOP))
                .Filter(Pass.High, 70)
                .CrossfadeLoop(LOOP);
        }
    }

    static double[] PigeonTakesOff(Random random)
    {
        var sound = Silence(1.2);
        for (var flap = 0; flap < 9; flap++)
            sound.Add(Elements.Rustle(random, 0.07, 1300).Normalize(1 - 0.1 * flap), 0.11 * flap);

        return sound;
    }

    static double[] RailingWhistles(Random random) =>
        Elements.Wind(random, 5, Curve((0, 1700), (2.2, 2400), (5, 1800)), Curve((0, 0), (2.2, 1), (5, 0)), 3);

    /// <summary>Short, long and rolled, short.</summary>
    static double[] Coo(Random random)
    {
        var (coo, pitch) = (Silence(1.6), random.Between(290, 350));
        foreach (var (at, seconds, roll) in ((double, double, double)[])[(0, 0.2, 0.1), (0.28, 0.62, 0.45), (1.02, 0.3, 0.15)])
        {
            var melody = Curve((0, pitch * 0.88), (seconds * 0.35, pitch * random.Between(1.08, 1.16)), (seconds, pitch * 0.84));
            var swell = Curve((0, 0), (seconds * 0.3, 1), (seconds, 0));
            foreach (var (harmonic, gain) in ((int, double)[])[(1, 1), (2, 0.25), (3, 0.06)])
                coo.Add(
                    Tone(
                        seconds,
                        time => harmonic * melody(time),
                        time => swell(time) * (1 - roll + roll * Math.Sin(Math.Tau * 27 * time))
                    ),
                    at,
                    gain
                );
        }

        return coo;
    }

    /// <summary>An accordion remembers the first four bars of each floor's tune, in the order of a first day. The waltzes get a fourth beat.</summary>
    static Clip Medley(Random random)
    {
        (string Chords, string Melody, bool IsWhistled)[] quotes =
        [
            // The car radio and the class, both moved from C to F.
            (
                "F6 | D7 | Gm7 | C7",
                "C5/.5 D5/.5 F5/1 A5/1 F5/1 | F#5/1.5 D5/.5 A4/2 | A#4/.5 D5/.5 G5/1 F5/1 D5/1 | E5/1.5 C5/.5 G4/1 -/1",
                true
            ),
            ("Fmaj7 | Fmaj7 | G7 | G7 C7", "-/1 A4/1 C5/2 | E5/3 -/1 | -/1 B4/1 D5/2 | F5/2 -/2", false),
            // The snack bar.
            (
                "F6 | D7 | Gm7 | C7",
                "C5/1 A4/.5 C5/.5 F5/1 D5/.5 C5/.5 | D5/1 F#5/1 A5/.5 F#5/.5 D5/1 | A#4/1 G4/.5 A#4/.5 F5/1 D5/.5 A#4/.5 | E5/1 C5/1 -/.5 G4/.5 A4/.5 A#4/.5",
                false
            ),
            // The elevator.
            ("Fmaj7 | Fmaj7 | Gm7 | C7", "C6/1.5 A5/.5 -/1 G5/1 | A5/2.5 -/1.5 | A#5/1.5 A5/.5 -/1 F5/1 | G5/2.5 -/1.5", true),
            // The gates' minuet.
            ("F6 | C7 | Dm7 | Am7 C7", "F5/1 A5/.5 G5/.5 A5/2 | E5/1 G5/.5 F5/.5 G5/2 | D5/1 F5/.5 E5/.5 F5/2 | C5/2 -/2", false),
            // The daycare, moved from C to F.
            (
                "F6 | F6 | C7 | F6",
                "F5/.75 F5/.25 A5/1 C6/1 A5/1 | D6/.75 D6/.25 C6/1 A5/2 | A#5/.75 A#5/.25 G5/1 E5/1 G5/1 | A5/.75 A#5/.25 C6/1 F5/1 -/1",
                true
            ),
            // The reception.
            (
                "F6 | D7 | Gm7 | C7",
                "C5/1 C5/.5 D5/.5 F5/1 A5/1 | A5/1.5 F#5/.5 D5/2 | D5/1 D5/.5 E5/.5 G5/1 A#5/1 | A#5/1.5 G5/.5 E5/2",
                false
            ),
        ];
        var end = 4 * quotes.Length;
        var band = new Band(
            random,
            $"{string.Join(" | ", quotes.Select(static quote => quote.Chords))} | Bb6 | Bbm6 | F6 | Gm7 C7",
            4,
            116,
            0.6
        );
        foreach (var (index, (_, melody, isWhistled)) in quotes.Index())
        {
            if (isWhistled)
                band.Whistle(4 * index, melody, 0.15);
            else
                band.Melody(4 * index, melody, Instruments.Accordion, -0.2, 0.23);

            band.Bass(4 * index, 4 * index + 4, walks: index % 4 == 2, 0.55);
        }

        // A grand farewell, after which the mallets remember that it is Monday.
        band.Whistle(end, "D6/3 C6/.5 D6/.5 | C#6/2 A#5/1 G5/1 | A5/3 -/1", 0.15);
        band.Melody(end, "F5/3 E5/.5 F5/.5 | F5/2 C#5/1 A#4/1 | C5/3 -/1", Instruments.Accordion, -0.2, 0.13);
        band.Mallets(end + 3, "-/1 G4/.5 G4/.5 -/1 A#4/.5 B4/.5", 0.4);
        band.Bass(end, end + 4, walks: false, 0.55);
        // Four short strings, on a knee.
        band.Chords(
            0,
            end + 3,
            "0/.7 1/.3 2/.7 2.5/.4",
            (pitch, seconds) => Instruments.Guitar(random, pitch + 12, Math.Min(seconds, 0.3)),
            0.3,
            0.085,
            strum: 0.016
        );
        band.Brushes(0, end + 2, "13", 0.35);
        return band.Render();
    }
}
