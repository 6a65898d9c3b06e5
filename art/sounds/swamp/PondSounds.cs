using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The swamp's pond: wood, goo and water, an outboard motor that is older than its owner, and a blues in F.</summary>
public sealed class PondSounds() : SoundTable("swamp")
{
    public override Sound[] Sounds =>
        [
            new("MotorBoat_Idle_Loop", MOTOR, 1, Putter),
            new("MotorBoat_Move_Loop", PLACE, 1, BowWave),
            new("Rod_Cast", CONTROL, 1, Cast),
            new("Swamp_Ambience_Loop", AMBIENCE, 1, Night),
            Events("Swamp_Ambience", 2.2, Croaks, Croaks, FishJumps, GatorTurnsOver),
            new("Music_Swamp", MUSIC, 1, MudBlues),
        ];

    /// <summary>The game plays it at less than half its speed, and slower the slower the boat goes. Every eighth stroke misses.</summary>
    static Clip Putter(Random random)
    {
        const double RATE_OF_FIRE = 24,
            LOOP = 4;
        var strokes = Silence(LOOP + 1);
        for (var i = 0; i < RATE_OF_FIRE * LOOP; i++)
        {
            var level = i % 8 == 5 ? 0.25 : random.Between(0.8, 1);
            strokes
                .Add(Hit(random, Material.Plastic, 0.75, level, 0.35), i / RATE_OF_FIRE)
                .Add(Hit(random, Material.Metal, 0.9, 0.16 * level, 0.15), i / RATE_OF_FIRE);
            strokes.Add(Elements.Bubble(random.Between(390, 450), 0.03, 0.9), i / RATE_OF_FIRE + 0.012, 0.55 * level);
        }

        return strokes.WrapLoop(LOOP).Add(Tone(LOOP, _ => 349, time => 0.05 * (1 + 0.6 * Math.Sin(Math.Tau * RATE_OF_FIRE * time))));
    }

    /// <summary>Water folds away from the bow and gurgles under the boards.</summary>
    static Clip BowWave(Random random)
    {
        const double LOOP = 5;
        var swell = random.SmoothNoise(LOOP, 1.4);
        return random
            .Noise(LOOP + 1)
            .Filter(Pass.Band, time => 650 + 350 * swell(time % LOOP), 0.7)
            .Envelope(time => 0.5 + 0.5 * swell(time % LOOP))
            .CrossfadeLoop(LOOP)
            .Normalize(0.5)
            .Add(Elements.Bubbles(random, LOOP, 60, 190, 900, time => 0.5 + 0.5 * swell(time)).WrapLoop(LOOP).Normalize(0.8));
    }

    /// <summary>The rod whips, the reel sings, and far out the float says plop.</summary>
    static Clip Cast(Random random)
    {
        var whip = Elements
            .Wind(random, 0.22, Curve((0, 500), (0.14, 2400), (0.22, 900)), Curve((0, 0), (0.14, 1), (0.22, 0)), 1.4)
            .Normalize(0.6);
        var sound = Silence(1.7).Add(whip);
        for (var (at, gap) = (0.2, 0.014); at < 0.85; at += gap, gap *= 1.035)
            sound.Add(Hit(random, Material.Metal, 0.5, 0.22 * (1 - at), 0.05), at);

        return sound
            .Add(Elements.Bubble(330, 0.08, 1.2).Normalize(0.45), 0.95)
            .Add(Elements.Bubbles(random, 0.3, 60, 500, 1800, time => 1 - time / 0.3).Normalize(0.15), 0.98);
    }

    /// <summary>Crickets all along the bank, and water that laps at the piles.</summary>
    static Clip Night(Random random)
    {
        const double LOOP = 20;
        var crickets = Silence(LOOP + 3);
        for (var cricket = 0; cricket < 14; cricket++)
        {
            var (songs, pitch, chirps, level) = (
                random.Next(11, 23),
                random.Between(2700, 3600),
                random.Next(3, 6),
                random.Between(0.3, 1)
            );
            for (var song = 0; song < songs; song++)
            {
                var at = LOOP * (song + cricket / 14.0) / songs;
                for (var i = 0; i < chirps; i++)
                    crickets.Add(
                        Tone(0.035, _ => pitch, time => Math.Sin(Math.PI * time / 0.035)),
                        at + 0.052 * i + random.Between(0, 0.004),
                        level
                    );
            }
        }

        return Elements.Ambience(crickets.Normalize(0.012), LOOP, 2.2, 0.8, () =>
            random
                .Noise(LOOP + 3)
                .Filter(Pass.Band, 420, 0.6)
                .CrossfadeLoop(LOOP)
                .Normalize(0.016)
                .Add(Elements.Bubbles(random, LOOP, 30, 160, 520, _ => 1).WrapLoop(LOOP).Normalize(0.012))
        );
    }

    /// <summary>A frog that croaks one to three times.</summary>
    static double[] Croaks(Random random)
    {
        var (croaks, pitch) = (random.Next(1, 4), random.Between(104, 131));
        var sound = Silence(0.45 * croaks);
        for (var croak = 0; croak < croaks; croak++)
        {
            foreach (var harmonic in (int[])[1, 2, 3, 4, 6])
                sound.Add(
                    Tone(
                        0.3,
                        time => harmonic * pitch * (1 + 0.3 * time),
                        time => Math.Sin(Math.PI * time / 0.3) * (0.5 + 0.5 * Math.Sin(Math.Tau * 34 * time))
                    ),
                    0.45 * croak
                );
        }

        return sound.Filter(Pass.Low, 900);
    }

    static double[] FishJumps(Random random) =>
        Silence(1.2)
            .Add(Elements.Bubble(random.Between(280, 330), 0.08, 1.2))
            .Add(Elements.Bubble(random.Between(190, 230), 0.14, 1.4), 0.5)
            .Add(Elements.Bubbles(random, 0.4, 60, 400, 1500, time => 1 - time / 0.4).Normalize(0.3), 0.53);

    /// <summary>A gator, under water.</summary>
    static double[] GatorTurnsOver(Random random) =>
        Silence(1.9)
            .Add(Elements.Bubble(98, 0.3, 1.5))
            .Add(Elements.Bubbles(random, 1.4, 30, 120, 400, time => 1 - time / 1.4).Normalize(0.6), 0.2);

    /// <summary>
    /// Twelve bars for somebody with time, and eight in which he forgets what he was going to do. A fish has the last word.
    /// </summary>
    static Clip MudBlues(Random random)
    {
        const string VERSE = "F7 | Bb7 | F7 | F7 | Bb7 | Bb7 | F7 | D7 | Gm7 | C7 | F7 D7 | Gm7 C7",
            BRIDGE = "Bb7 | Bb7 | F7 | F7 | G7 | G7 | Gm7 | C7";
        const string PICK =
            "F4/1 C5/.5 D#5/.5 F5/1 C5/1 | A#4/1 D5/.5 F5/.5 G#5/1 F5/1 | F4/1 C5/.5 D#5/.5 F5/1 C5/1 | A4/1 C5/.5 D#5/.5 C5/2 | "
            + "A#4/1 D5/.5 F5/.5 G#5/1 F5/1 | A#4/1 D5/.5 F5/.5 G#5/.5 G5/.5 F5/1 | F4/1 C5/.5 D#5/.5 F5/1 C5/1 | F#4/1 C5/.5 D5/.5 F#5/2 | "
            + "G4/1 D5/.5 F5/.5 A#5/1 G5/1 | C5/1 E5/.5 G5/.5 A#5/1 G5/1 | F4/1 C5/.5 A5/.5 F#4/1 C5/1 | G4/1 D5/1 C5/.5 A#4/.5 G4/1";
        const string TUNE =
            "-/2 C5/.5 D#5/.5 F5/1 | F5/2.5 D#5/.5 C5/1 | D#5/.5 C5/2.5 -/1 | -/1 F5/.5 G#5/.5 A5/.5 F5/1.5 | G#5/2.5 F5/.5 D#5/1 | F5/.5 D5/2.5 -/1 | -/1 C5/.5 D#5/.5 F5/1 G#5/1 | A5/3 -/1 | A#5/1.5 G5/.5 D5/2 | C5/.5 E5/.5 G5/1 A#5/2 | A5/.5 G#5/.5 F5/2 -/1";
        const string DAYDREAM =
            "D6/2.5 C6/.5 A#5/1 | G#5/3 -/1 | C6/2.5 A5/.5 F5/1 | D#5/3 -/1 | B5/2 G5/1 D5/1 | F5/3 -/1 | A#5/1 G5/1 D5/2";

        var band = new Band(random, $"{VERSE} | {BRIDGE}", 4, 76, 0.66)
        {
            RoomSeconds = 1.8,
            RoomLevel = 1.3,
            Phrase = 4,
        };
        band.Melody(0, PICK, (pitch, _) => Instruments.Pluck(random, pitch - 12), -0.3, 0.3);
        band.Whistle(0, TUNE, 0.12);
        band.Whistle(12, DAYDREAM, 0.12);
        band.Chimes(12, 20, "1/.5 3/.5", 0.1);
        band.Bass(0, 12, walks: false, 0.62);
        band.Bass(12, 20, walks: true, 0.55);
        band.Brushes(0, 20, "13", 0.3);
        band.Drum(0, 20, "3.5", () => Elements.Bubble(random.Between(230, 260), 0.09, 1.1), 0.4, 0.16, 0.3);

        band.Play(Elements.Bubble(165, 0.17, 1.4).Normalize(), 78.5, 0.3, 0.34, 0.4);
        band.Play(Elements.Bubbles(random, 0.6, 60, 300, 1200, time => 1 - time / 0.6).Normalize(), 78.7, 0.3, 0.1, 0.4);
        return band.Render();
    }
}
