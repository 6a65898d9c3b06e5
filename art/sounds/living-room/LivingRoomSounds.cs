using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

public sealed class LivingRoomSounds() : SoundTable("living-room")
{
    static readonly Material CABINET = Material.Wood with { Pitch = 175, Ring = 0.16 };

    public override Sound[] Sounds =>
    [
        new("TV_TurnOn", CONTROL, 1, TurnsOn),
        new("TV_Dial_Change", CONTROL, 3, DialChanges),
        new("TV_Static", PLACE, 1, Snow),
    ];

    /// <summary>A relay in a wooden box, then the tube warms up from a growl to a whine that only the young can hear.</summary>
    static Clip TurnsOn(Random random) => Silence(0.9).Add(Hit(random, CABINET, 1.3, 1, 0.6)).Add(Hit(random, Material.Metal, 0.8, 0.25, 0.1), 0.012)
        .Add(Tone(0.75, Curve((0, 87), (0.3, 349), (0.75, 698)), Curve((0, 0), (0.08, 0.35), (0.4, 0.12), (0.75, 0))), 0.04)
        .Add(Elements.Wind(random, 0.6, Curve((0, 700), (0.6, 3600)), Curve((0, 0), (0.1, 0.5), (0.6, 0))), 0.05);

    /// <summary>Two fat clicks of a drum of contacts, and the box answers.</summary>
    static Clip DialChanges(Random random) => Silence(0.35).Add(Hit(random, Material.Plastic, 1.7, 1, 0.5)).Add(Hit(random, CABINET, 1, 0.6, 0.5), 0.006)
        .Add(Hit(random, Material.Metal, random.Between(1.2, 1.4), 0.35, 0.08), random.Between(0.045, 0.06));

    /// <summary>Falling sand, with a hum on F and a few fat crackles: somewhere in there is a programme.</summary>
    static Clip Snow(Random random)
    {
        const double LOOP = 3;
        return random.Noise(LOOP + 1).Filter(Pass.Band, 1700, 0.6).Filter(Pass.Low, 5000).CrossfadeLoop(LOOP).Normalize(0.5)
            .Add(Effects.Crackle(random, LOOP + 0.4, 26).WrapLoop(LOOP).Normalize(0.6))
            .Add(Tone(LOOP, _ => 87, _ => 0.12));
    }
}
