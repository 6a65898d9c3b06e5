using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The waistband and the purse inside it.</summary>
public sealed class PackSounds() : SoundTable("common")
{
    public override Sound[] Sounds =>
        [
            new("FannyPack_Hover", GRAB, 2, random => Stretch(random, 150, 260)),
            new("FannyPack_Hover_Exit", GRAB, 2, random => Stretch(random, 230, 130)),
            Varied("FannyPack_Open", GRAB, Unzip, 1, 0.7, 1.4),
            Varied("FannyPack_Close", COLLIDE, SnapBack, 1, 0.8, 1.26),
            Varied("FannyPack_DropIn", CONTROL, DropIn, 1, 0.8, 1.26),
        ];

    /// <summary>Cloth slides over elastic, whose note follows its tension.</summary>
    static Clip Stretch(Random random, double from, double to) =>
        Silence(0.35)
            .Add(Elements.Rustle(random, 0.22, 1500, 30).Normalize())
            .Add(Tone(0.22, Curve((0, from), (0.22, to)), Curve((0, 0), (0.06, 1), (0.22, 0))), 0.01, 0.3);

    /// <summary>A zip's teeth, faster and faster, over the stretching band.</summary>
    static Clip Unzip(Random random, double size)
    {
        const double SECONDS = 0.3;
        var sound = Silence(0.5).Add(Elements.Rustle(random, SECONDS, 1300, 26).Normalize(0.35));
        for (var time = 0.02; time < SECONDS; time += random.Between(0.9, 1.1) / (55 + 520 * time) * size)
        {
            var tooth = random
                .Noise(0.008)
                .Filter(Pass.Band, (1900 + 3600 * time) / size, 3)
                .Envelope(Curve((0, 0), (0.001, 1), (0.008, 0)))
                .Normalize();
            sound.Add(tooth, time, 0.35 + 0.65 * Math.Sin(Math.PI * time / SECONDS));
        }

        return sound;
    }

    /// <summary>The elastic slaps the belly and wobbles out.</summary>
    static Clip SnapBack(Random random, double size)
    {
        var pitch = random.Between(125, 150) / size;
        return Silence(0.65)
            .Add(Elements.Rustle(random, 0.1, 2000, 40).Normalize(0.3))
            .Add(new Body(Material.Cloth, 0.7 * size).Strike(random).Normalize(), 0.08)
            .Add(
                Tone(
                    0.4,
                    time => pitch * (1 + Math.Exp(-time / 0.05) + 0.12 * Math.Sin(time * 110)),
                    Curve((0, 0), (0.006, 1), (0.12, 0.35), (0.4, 0))
                ),
                0.08,
                0.6
            );
    }

    /// <summary>A plop as the item shrinks, and a soft landing.</summary>
    static Clip DropIn(Random random, double size) =>
        Silence(0.6)
            .Add(Elements.Bubble(random.Between(300, 380) / size, 0.09, 1.5).Normalize())
            .Add(new Body(Material.Cloth, 0.8 * size).Strike(random).Normalize(0.7), 0.11)
            .Add(Elements.Rustle(random, 0.16, 1100, 26).Normalize(0.25), 0.11);
}
