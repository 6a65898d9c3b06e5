using static SoundKit.Signal;

namespace SoundKit;

public sealed class MenuSounds() : SoundTable("menu")
{
    public override Sound[] Sounds =>
        [
            new("SaveButtons_Appear", CONTROL, 1, random => Machines.Panel(random, opens: true)),
            new("SaveButtons_Retract", CONTROL, 1, random => Machines.Panel(random, opens: false)),
            new("Trapdoor_Open", CONTROL, 1, random => Machines.TrapDoor(random, opens: true)),
            new("Trapdoor_Close", CONTROL, 1, random => Machines.TrapDoor(random, opens: false)),
            new("HandScanner_Retract", MOTOR_END, 1, ScannerSinks),
            new("Options_Appear", MOTOR_END, 1, random => Hoist(random, rises: true)),
            new("Options_Retract", MOTOR_END, 1, random => Hoist(random, rises: false)),
        ];

    /// <summary>Air leaves a piston, ever lower, and the piston lands on felt.</summary>
    static Clip ScannerSinks(Random random)
    {
        var air = Elements
            .Wind(random, 0.75, Curve((0, 1900), (0.75, 380)), Curve((0, 0), (0.12, 1), (0.65, 0.6), (0.75, 0)), 5)
            .Normalize(0.6);
        return Silence(1.05).Add(air).Add(Machines.Thud(random, 1.8, 0).Left.Normalize(0.7), 0.72);
    }

    /// <summary>
    /// A chain hoist with a heavy drum on it. Going up it labours and ends in a catch; going down it runs away and ends in the cellar.
    /// </summary>
    static Clip Hoist(Random random, bool rises)
    {
        const double TIME = 1.55;
        var sound = Silence(TIME + 0.5);
        for (var at = 0.0; at < TIME; at += rises ? 0.05 + 0.06 * at : 0.12 - 0.055 * at)
        {
            var clink = new Body(Material.Metal, rises ? 2.2 - 0.6 * at : 1.4 + 0.7 * at)
                .Strike(random, 2, 0.08)
                .Normalize(random.Between(0.3, 0.45));
            sound.Add(clink, at);
        }

        return sound.Add((rises ? Machines.Latch(random) : Machines.Thud(random, 2.8, 0.3)).Left.Normalize(0.8), TIME);
    }
}
