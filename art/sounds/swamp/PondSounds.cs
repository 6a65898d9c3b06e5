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
        new("Music_Swamp", MUSIC, 1, MudBlues),
    ];

    /// <summary>The game plays it at less than half its speed, and slower the slower the boat goes. Every eighth stroke misses.</summary>
    static Clip Putter(Random random)
    {
        const double RATE_OF_FIRE = 24, LOOP = 4;
        var strokes = Silence(LOOP + 1);
        for (var i = 0; i < RATE_OF_FIRE * LOOP; i++)
        {
            var level = i % 8 == 5 ? 0.25 : random.Between(0.8, 1);
            strokes.Add(Hit(random, Material.Plastic, 0.75, level, 0.35), i / RATE_OF_FIRE).Add(Hit(random, Material.Metal, 0.9, 0.16 * level, 0.15), i / RATE_OF_FIRE);
            strokes.Add(Elements.Bubble(random.Between(390, 450), 0.03, 0.9), i / RATE_OF_FIRE + 0.012, 0.55 * level);
        }

        return strokes.WrapLoop(LOOP).Add(Tone(LOOP, _ => 349, time => 0.05 * (1 + 0.6 * Math.Sin(Math.Tau * RATE_OF_FIRE * time))));
    }

    /// <summary>Water folds away from the bow and gurgles under the boards.</summary>
    static Clip BowWave(Random random)
    {
        const double LOOP = 5;
        var swell = random.SmoothNoise(LOOP, 1.4);
        return random.Noise(LOOP + 1).Filter(Pass.Band, time => 650 + 350 * swell(time % LOOP), 0.7).Envelope(time => 0.5 + 0.5 * swell(time % LOOP)).CrossfadeLoop(LOOP).Normalize(0.5)
            .Add(Elements.Bubbles(random, LOOP, 60, 190, 900, time => 0.5 + 0.5 * swell(time)).WrapLoop(LOOP).Normalize(0.8));
    }

    /// <summary>The rod whips, the reel sings, and far out the float says plop.</summary>
    static Clip Cast(Random random)
    {
        var sound = Silence(1.7).Add(Elements.Wind(random, 0.22, Curve((0, 500), (0.14, 2400), (0.22, 900)), Curve((0, 0), (0.14, 1), (0.22, 0)), 1.4).Normalize(0.6));
        for (var (at, gap) = (0.2, 0.014); at < 0.85; at += gap, gap *= 1.035)
            sound.Add(Hit(random, Material.Metal, 0.5, 0.22 * (1 - at), 0.05), at);

        return sound.Add(Elements.Bubble(330, 0.08, 1.2).Normalize(0.45), 0.95).Add(Elements.Bubbles(random, 0.3, 60, 500, 1800, time => 1 - time / 0.3).Normalize(0.15), 0.98);
    }

    /// <summary>Crickets in two choirs, water that laps at the piles, and once in a while somebody large turns over.</summary>
    static Clip Night(Random random)
    {
        const double LOOP = 22;
        var events = Silence(LOOP + 4);
        foreach (var (period, pitch, chirps, level) in ((double, double, int, double)[])[(1.1, 3520, 3, 0.011), (1.375, 3136, 4, 0.008), (2.75, 2794, 6, 0.006)])
        {
            for (var time = 0.2 * chirps; time < LOOP; time += period)
            {
                for (var i = 0; i < chirps; i++)
                    events.Add(Tone(0.035, _ => pitch, t => Math.Sin(Math.PI * t / 0.035)), time + 0.052 * i + random.Between(0, 0.004), level);
            }
        }

        for (var time = 0.6; time < LOOP; time += random.Between(1.3, 2.6))
            events.Add(Elements.Bubbles(random, 0.5, 26, 160, 520, t => Math.Sin(Math.PI * t / 0.5)), time, 0.03);

        foreach (var (at, pitch) in ((double, double)[])[(6.3, 116), (6.75, 104), (17.2, 131)])
            events.Add(Tone(0.3, t => pitch * (1 + 0.3 * t), t => Math.Sin(Math.PI * t / 0.3) * (0.5 + 0.5 * Math.Sin(Math.Tau * 34 * t))).Filter(Pass.Low, 900), at, 0.05);

        events.Add(Elements.Bubble(98, 0.3, 1.5), 11.9, 0.09).Add(Elements.Bubbles(random, 1.4, 30, 120, 400, t => 1 - t / 1.4), 12.1, 0.05);
        return Elements.Ambience(events, LOOP, 2.2, 0.8, () => random.Noise(LOOP + 3).Filter(Pass.Band, 420, 0.6).CrossfadeLoop(LOOP).Normalize(0.016));
    }

    /// <summary>Twelve bars for somebody with time, and eight in which he forgets what he was going to do. A fish has the last word.</summary>
    static Clip MudBlues(Random random)
    {
        const string VERSE = "F7 | Bb7 | F7 | F7 | Bb7 | Bb7 | F7 | D7 | Gm7 | C7 | F7 D7 | Gm7 C7", BRIDGE = "Bb7 | Bb7 | F7 | F7 | G7 | G7 | Gm7 | C7";
        const string PICK = "F4/1 C5/.5 D#5/.5 F5/1 C5/1 | A#4/1 D5/.5 F5/.5 G#5/1 F5/1 | F4/1 C5/.5 D#5/.5 F5/1 C5/1 | A4/1 C5/.5 D#5/.5 C5/2 | "
            + "A#4/1 D5/.5 F5/.5 G#5/1 F5/1 | A#4/1 D5/.5 F5/.5 G#5/.5 G5/.5 F5/1 | F4/1 C5/.5 D#5/.5 F5/1 C5/1 | F#4/1 C5/.5 D5/.5 F#5/2 | "
            + "G4/1 D5/.5 F5/.5 A#5/1 G5/1 | C5/1 E5/.5 G5/.5 A#5/1 G5/1 | F4/1 C5/.5 A5/.5 F#4/1 C5/1 | G4/1 D5/1 C5/.5 A#4/.5 G4/1";
        const string TUNE = "-/2 C5/.5 D#5/.5 F5/1 | F5/2.5 D#5/.5 C5/1 | D#5/.5 C5/2.5 -/1 | -/1 F5/.5 G#5/.5 A5/.5 F5/1.5 | G#5/2.5 F5/.5 D#5/1 | F5/.5 D#5/2.5 -/1 | -/1 C5/.5 D#5/.5 F5/1 G#5/1 | A5/3 -/1 | A#5/1.5 G5/.5 D5/2 | C5/.5 E5/.5 G5/1 A#5/2 | A5/.5 G#5/.5 F5/2 -/1";
        const string DAYDREAM = "D6/2.5 C6/.5 A#5/1 | G#5/3 -/1 | C6/2.5 A5/.5 F5/1 | D#5/3 -/1 | B5/2 G5/1 D5/1 | F5/3 -/1 | A#5/1 G5/1 D5/2";

        var band = new Band(random, $"{VERSE} | {BRIDGE}", 4, 76, 0.66) { RoomSeconds = 1.8, RoomLevel = 1.3 };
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
