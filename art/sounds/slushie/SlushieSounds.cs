using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The slushie machine: a big glass tank of something thick, and its hen.</summary>
public sealed class SlushieSounds() : SoundTable("slushie")
{
    static readonly Voice HEN = new()
    {
        Pitch = 330,
        Size = 0.7,
        Breath = 0.15,
        Buzz = 0.6,
    };

    public override Sound[] Sounds =>
        [
            new("Slushie_Crank_Break", BREAK, 1, CrankBreak),
            new("Slushie_Drip_Loop", PLACE, 1, Drip),
            new("Slushie_Glug", CONTROL, 3, Glug),
            new("Slushie_Grab_Nozzle", GRAB, 1, Squeeze),
            new("Slushie_Fill_Loop", MOTOR, 1, Fill),
            new("Slushie_Glass_Crack", BREAK, 1, Crack),
            new("Slushie_Glass_Break", BREAK, 1, Burst),
            Varied("Chicken_Cluck", CREATURE, Cluck, 'o', 'a', 'u'),
            new("Chicken_Squawk", CREATURE, 1, Squawk),
        ];

    /// <summary>The shaft snaps, a spring unwinds, and a cog runs down.</summary>
    static Clip CrankBreak(Random random)
    {
        var sound = Silence(1.3)
            .Add(new Body(Material.Metal, 1.5).Strike(random, 0.8, 0.2).Normalize())
            .Add(new Body(Material.Wood, 1.6).Strike(random).Normalize(0.8))
            .Add(
                Tone(
                        0.7,
                        time => 175 * (1 + 0.5 * time) * (1 + 0.12 * Math.Sin(Math.Tau * 19 * time)),
                        time => Math.Min(1, time / 0.01) * Math.Exp(-time / 0.16)
                    )
                    .Normalize(0.45),
                0.04
            );
        for (var (time, gap) = (0.1, 0.025); time < 0.95; time += gap, gap *= 1.25)
            sound.Add(new Body(Material.Plastic, 0.6).Strike(random, 1.2, 0.5).Normalize(0.4 * (1.1 - time)), time);

        return sound;
    }

    /// <summary>Fat drops land in a puddle of their own.</summary>
    static Clip Drip(Random random)
    {
        const double LOOP = 3;
        return Elements
            .Bubbles(random, LOOP, 34, 190, 800, _ => 1)
            .WrapLoop(LOOP)
            .Normalize()
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 700, 0.8).CrossfadeLoop(LOOP).Normalize(0.14));
    }

    static Clip Glug(Random random) =>
        Silence(0.5)
            .Add(Elements.Bubble(random.Between(120, 150), 0.14, 0.9).Normalize())
            .Add(Elements.Bubble(random.Between(190, 240), 0.1, 1.2).Normalize(0.7), 0.13)
            .Add(Elements.Squelch(random, 0.3, 500).Normalize(0.5), 0.03);

    /// <summary>Wet rubber is pinched shut.</summary>
    static Clip Squeeze(Random random) =>
        Silence(0.45)
            .Add(Elements.Squelch(random, 0.25, 800).Normalize())
            .Add(Tone(0.16, Curve((0, 520), (0.16, 1150)), Curve((0, 0), (0.05, 1), (0.16, 0))).Normalize(0.35), 0.14);

    /// <summary>A pump that strains, under bubbles that have nowhere to go. The game raises its pitch.</summary>
    static Clip Fill(Random random)
    {
        const double LOOP = 2;
        var pump = Tone(LOOP, _ => 87.5, _ => 0.5)
            .Add(Tone(LOOP, _ => 175, _ => 0.6))
            .Add(Tone(LOOP, _ => 349, _ => 0.3))
            .Envelope(time => 0.7 + 0.3 * Math.Sin(Math.Tau * 6 * time));
        return Elements
            .Bubbles(random, LOOP, 90, 260, 1300, _ => 1)
            .WrapLoop(LOOP)
            .Normalize()
            .Add(pump.Normalize(0.4))
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1500, 0.8).CrossfadeLoop(LOOP).Normalize(0.15));
    }

    /// <summary>Cracks run through the glass ever faster, for as long as it holds.</summary>
    static Clip Crack(Random random)
    {
        var sound = Silence(0.9);
        for (var (time, gap) = (0.0, 0.19); time < 0.64; time += gap, gap = Math.Max(0.02, gap * 0.68))
            sound.Add(
                new Body(Material.Glass, random.Between(0.9, 1.7)).Strike(random, 1.2, 0.08).Normalize(time == 0 ? 1 : 0.4 + 0.6 * time),
                time
            );

        return sound.Add(Effects.Crackle(random, 0.66, 90).Filter(Pass.Low, 6000).Normalize(0.3));
    }

    /// <summary>The tank bursts, shards fall ever smaller and rarer, and the slush comes after them.</summary>
    static Clip Burst(Random random)
    {
        var sound = Silence(2.4)
            .Add(new Body(Material.Glass, 3).Strike(random, 1, 0.3).Normalize())
            .Add(Elements.Bubble(110, 0.18, 0.8).Normalize(0.7));
        for (var (time, gap) = (0.02, 0.012); time < 1.1; time += gap * random.Between(0.6, 1.4), gap *= 1.22)
            sound.Add(
                new Body(Material.Glass, random.Between(0.8, 1.8) - 0.3 * time).Strike(random, 1.3, 0.3).Normalize(0.5 * (1.2 - time)),
                time
            );

        var slush = Elements.Wind(random, 2.1, Curve((0, 1500), (2, 400)), Curve((0, 0), (0.15, 1), (1.3, 0.5), (2.1, 0))).Normalize(0.4);
        return sound.Add(slush, 0.03).Add(Elements.Bubbles(random, 2.1, 110, 220, 1500, time => 1 - time / 2.1).Normalize(0.45), 0.1);
    }

    static Clip Cluck(Random random, char vowel)
    {
        var pace = random.Between(0.15, 0.2);
        return HEN.Say(
            random,
            [('b', 0), (vowel, 0.02), ('g', 0.07), ('.', 0.085), ('b', pace), (vowel, pace + 0.02), ('g', pace + 0.08), ('.', pace + 0.1)],
            Curve((0, -2), (pace + 0.1, random.Between(-3, 3))),
            0.42
        );
    }

    static Clip Squawk(Random random) =>
        HEN.Say(
            random,
            [('b', 0), ('u', 0.02), ('.', 0.09), ('g', 0.15), ('a', 0.18), ('e', 0.5), ('g', 0.58), ('.', 0.6)],
            Curve((0.1, 0), (0.2, 13), (0.45, 15), (0.6, 9)),
            0.72
        );
}
