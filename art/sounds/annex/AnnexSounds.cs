using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The cabin's crank, which is brass on a wooden hub, and the tune of the night shift.</summary>
public sealed class AnnexSounds() : SoundTable("annex")
{
    static readonly Body BRASS = new(Material.Metal, 1.6);

    public override Sound[] Sounds =>
        [
            Varied("Elevator_Crank_Click", CONTROL, Notch, 1.05, 0.84, 1.32),
            new("Elevator_Crank_Crash", BREAK, 1, Crash),
            new("Annex_PlanB_Open", CONTROL, 1, LidFallsOpen),
            new("Music_Overtime", MUSIC, 1, NightTune),
        ];

    /// <summary>A pawl drops between two brass teeth, and the whole wheel answers.</summary>
    static Clip Notch(Random random, double size) =>
        Silence(0.4)
            .Add(Machines.Detent(random, size).Left.Normalize())
            .Add(new Body(Material.Metal, 1.5 * size).Strike(random, 2, 0.16).Normalize(0.5), 0.008);

    /// <summary>The cabin lands too fast, the crank shears off, and its knob rolls into a corner.</summary>
    static Clip Crash(Random random)
    {
        var sound = Silence(2.8)
            .Add(new Body(Material.Wood, 3.6).Strike(random, 2.6, 1.3).Normalize())
            .Add(BRASS.Strike(random, 1, 0.7).Normalize(0.8), 0.03)
            .Add(new Body(Material.Metal, 3).Strike(random, 1.4, 0.3).Normalize(0.6), 0.05);
        for (var (time, gap, size) = (0.16, 0.1, 1.2); time < 1.2; time += gap, gap *= random.Between(0.8, 1.2), size *= 0.88)
            sound.Add(new Body(Material.Metal, size).Strike(random, 1.2, 0.25).Normalize(0.5 * (1.3 - time)), time);

        for (var (time, gap) = (1.25, 0.13); time < 2.5; time += gap, gap *= 1.09)
            sound.Add(new Body(Material.Wood, 0.45).Strike(random, 1.2, 0.5).Normalize(0.22 * (2.7 - time)), time);

        return sound.WithReverb(0.5, 0.07);
    }

    /// <summary>The catch has waited for years. The lid falls open and bounces as the game moves it, and dust slides off.</summary>
    static Clip LidFallsOpen(Random random)
    {
        const double FALL = 0.9;
        var sound = Silence(1.5)
            .Add(Foley.Hit(random, Material.Metal, 0.7, 0.6, 0.1))
            .Add(Foley.Hit(random, Material.Metal, 0.5, 0.4, 0.3), 0.02);
        foreach (var (way, level) in ((double, double)[])[(1 / 2.75, 1), (2 / 2.75, 0.5), (2.5 / 2.75, 0.25), (1, 0.12)])
            sound
                .Add(Foley.Hit(random, Material.Wood, 1.5, level), FALL * way)
                .Add(BRASS.Strike(random, 2, 0.4).Normalize(0.6 * level), FALL * way);

        return sound.Add(Elements.Rustle(random, 0.4, 2400, 20).Normalize(0.14), FALL - 0.1);
    }

    /// <summary>The elevator's tune at half its pace, on bells. Nobody is there to whistle it.</summary>
    static Clip NightTune(Random random)
    {
        const string ONCE = $"{CommonSounds.STROLL} {CommonSounds.WAIT} {CommonSounds.STROLL}";
        var band = new Band(random, $"{CommonSounds.HUM} | {CommonSounds.HUM}", 4, 66, 0.5) { RoomSeconds = 2.4 };
        band.Melody(0, $"{ONCE} {CommonSounds.ARRIVE}", Bell, -0.2, 0.17, 0.35);
        band.Melody(8, "-/2 E6/2 | -/4 | -/2 D6/2 | -/4 | -/2 G6/2 | -/4 | -/2 A#5/2 | C6/2 -/2", Bell, 0.4, 0.07, 0.5);

        // The second time somebody hums it, who then only listens, and comes home with the bells.
        band.Melody(
            16,
            $"{CommonSounds.STROLL} {CommonSounds.WAIT}",
            (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds),
            0,
            0.07,
            0.35
        );
        band.Melody(24, "-/2 C6/2 | -/8 | G5/2 A#5/2 | -/2 E6/2 | -/6 E5/1 G5/1 | F5/3 -/1", Bell, -0.1, 0.16, 0.5);
        band.Melody(30, "-/2 E5/1 G5/1 | F5/3 -/1", (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds), 0, 0.06, 0.35);
        band.Bass(0, 32, walks: false, 0.4);
        band.Organ(0, 32, "0/3.6", 0.012);
        // The cleaner is two floors down.
        band.Brushes(0, 32, "3", 0.07);
        return band.Render();

        double[] Bell(int pitch, double seconds) => Instruments.Chime(pitch, 2.8, random);
    }
}
