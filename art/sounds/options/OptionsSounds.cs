using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The drum is a hollow wooden box with a brass ratchet; the room is heard through cloth.</summary>
public sealed class OptionsSounds() : SoundTable("options")
{
    static readonly Body DRUM = new(Material.Wood, 2.67);
    static readonly Body PAWL = new(Material.Metal, 1.33);

    public override Sound[] Sounds =>
        [
            new("Options_Spin_Start", CONTROL, 1, Release),
            new("Options_Spin", CONTROL, 3, Ratchet),
            new("Options_Steam", CONTROL, 1, Puffs),
            new("Options_ButtonPopUp", CONTROL, 1, PopUp),
            new("Button_Decompress_Fat", CONTROL, 1, FatSpring),
            new("Options_Ambience_Loop", AMBIENCE, 1, InsideThePack),
            new("Music_Options", MUSIC, 1, PocketTune),
        ];

    /// <summary>The brake lets go, and the drum begins to roll.</summary>
    static Clip Release(Random random) =>
        Silence(0.55)
            .Add(PAWL.Strike(random, 1.2, 0.08).Normalize(0.5))
            .Add(DRUM.Strike(random, 2, 1).Normalize(), 0.03)
            .Add(DRUM.Excite(random.Impulses(0.4, 110).Envelope(Curve((0, 0), (0.15, 1), (0.4, 0)))).Normalize(0.35), 0.06);

    static Clip Ratchet(Random random) =>
        Silence(0.22)
            .Add(PAWL.Strike(random, 0.9, 0.08).Normalize())
            .Add(DRUM.Strike(random, 1, 0.45).Normalize(0.8), random.Between(0.018, 0.026));

    /// <summary>One chuff from each pipe, the second with a whistle on F.</summary>
    static Clip Puffs(Random random) =>
        Silence(0.7)
            .Add(Elements.Wind(random, 0.2, Curve((0, 2400), (0.2, 1300)), Curve((0, 0), (0.015, 1), (0.2, 0))).Normalize(0.8))
            .Add(
                Elements.Wind(random, 0.5, Curve((0, 2900), (0.5, 1100)), Curve((0, 0), (0.02, 1), (0.15, 0.4), (0.5, 0))).Normalize(),
                0.14
            )
            .Add(Elements.Wind(random, 0.3, _ => 1397, Curve((0, 0), (0.08, 1), (0.3, 0)), 30).Normalize(0.35), 0.16)
            .Filter(Pass.Low, 6500);

    /// <summary>The drum locks, and the controls spring out one after another.</summary>
    static Clip PopUp(Random random)
    {
        var sound = Silence(0.45).Add(DRUM.Strike(random, 2.5, 0.7).Normalize(0.8));
        foreach (var (index, note) in ((int[])[65, 69, 72, 77]).Index())
        {
            sound.Add(Elements.Bubble(Band.Frequency(note), 0.07).Normalize(0.7), 0.04 + 0.04 * index);
            sound.Add(new Body(Material.Plastic, 1.2 - 0.1 * index).Strike(random).Normalize(0.3), 0.04 + 0.04 * index);
        }

        return sound;
    }

    static Clip FatSpring(Random random) =>
        Silence(0.4)
            .Add(Elements.Squelch(random, 0.09, 420).Normalize(0.35))
            .Add(new Body(Material.Plastic, 2.5).Strike(random, 2).Normalize(), 0.07)
            .Add(Elements.Bubble(175, 0.16).Normalize(0.6), 0.075);

    /// <summary>The wearer's heart at 60, and their breath.</summary>
    static Clip InsideThePack(Random random)
    {
        const double LOOP = 20;
        var heart = Silence(LOOP + 2);
        for (var beat = 0; beat < LOOP; beat++)
        {
            heart.Add(new Body(Material.Cloth, 1.12).Strike(random, 1.2, 2).Normalize(0.5), beat + 0.3);
            heart.Add(new Body(Material.Cloth, 0.9).Strike(random, 1.2, 1.5).Normalize(0.32), beat + 0.58);
        }

        heart.Filter(Pass.Low, 400);
        return new Clip(Side(), Side());

        double[] Side()
        {
            var side = Silence(LOOP + 4).Add(heart);
            for (var breath = 0; breath < 4; breath++)
            {
                var air = Elements
                    .Wind(random, 6.5, Curve((0, 260), (3, 520), (6.5, 240)), Curve((0, 0), (2.5, 1), (4, 0.7), (6.5, 0)))
                    .Normalize(0.14);
                side.Add(air, 5 * breath);
            }

            return side.Filter(Pass.High, 50).WrapLoop(LOOP);
        }
    }

    /// <summary>The elevator's tune, with little left above the bass.</summary>
    static Clip PocketTune(Random random)
    {
        var tune = CommonSounds.ElevatorTune(random);
        return tune with { Left = Muffle(tune.Left), Right = Muffle(tune.Right!) };

        // Filtered twice round, so that the loop's start carries the filter's memory of its end.
        static double[] Muffle(double[] loop) =>
            ((double[])[.. loop, .. loop]).Filter(Pass.Low, 750).Filter(Pass.Low, 1300)[loop.Length..].BreatheAtSeam(0.005);
    }
}
