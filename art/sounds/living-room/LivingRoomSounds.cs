using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

public sealed class LivingRoomSounds() : SoundTable("living-room")
{
    static readonly Material CABINET = Material.Wood with { Pitch = 175, Ring = 0.16 };

    static readonly Voice OTTO = new()
    {
        Pitch = 300,
        Size = 0.7,
        Pace = 5.4,
        Melody = 5,
        Breath = 0.15,
        Consonants = "bdgmn",
        Vowels = "aeiou",
        Mood = Mood.Cheerful,
    };

    public override Sound[] Sounds =>
        [
            new("TV_TurnOn", CONTROL, 1, TurnsOn),
            new("TV_Dial_Change", CONTROL, 3, DialChanges),
            new("TV_Static", PLACE, 1, Snow),
            new("TV_Slap", COLLIDE, 3, Slap),
            new("TV_Squeak", CREATURE, 1, Squeaks),
            new("TV_Door", CONTROL, 1, DoorFalls),
            new("LivingRoom_Mobile_Loop", MUSIC, 1, Mobile),
            new("TV_Show_Bees", MUSIC, 1, MindTheBees),
            new("TV_Show_Fishing", MUSIC, 1, StillWaters),
            new("TV_Show_Space", MUSIC, 1, OttoInOrbit),
            Babble("Otto", OTTO),
            new("VO_Kid_OohAhh", CREATURE, 2, Asks),
            new("VO_Kid_HitReact", CREATURE, 2, AsksBack),
            new("Pepper_Drop", CONTROL, 3, PepperDrops),
            new("LivingRoom_Ambience_Loop", AMBIENCE, 1, Evening),
            Events("LivingRoom_Ambience", 0.7, RadiatorTicks, RadiatorTicks, RadiatorGurgles, HouseSettles),
        ];

    /// <summary>A flat hand on veneer. The tube rings a little, and something inside shifts its grip.</summary>
    static Clip Slap(Random random) =>
        Silence(0.6)
            .Add(Hit(random, CABINET, random.Between(1.5, 1.8), 1, 0.7))
            .Add(Pat(random).Left.Normalize(0.7))
            .Add(Hit(random, Material.Glass with { Pitch = random.Between(660, 720) }, 1.8, 0.16, 0.5), 0.01)
            .Add(Hit(random, Material.Plastic, 0.7, 0.15, 0.2), random.Between(0.16, 0.24));

    static Clip Squeaks(Random random) =>
        Silence(0.8).Add(Foley.Squeak(random).Left.Normalize(0.8)).Add(Effects.Peep(random).Left.Normalize(0.6), 0.22);

    /// <summary>The catch gives, and the glass swings down on its hinge and bounces.</summary>
    static Clip DoorFalls(Random random)
    {
        var door = Silence(1.5).Add(Hit(random, Material.Metal, 1, 0.5, 0.1));
        foreach (var (time, level) in ((double, double)[])[(0.34, 1), (0.6, 0.45), (0.76, 0.2), (0.86, 0.1)])
            door.Add(Hit(random, CABINET, 1.3, level, 0.6), time).Add(Hit(random, Material.Glass, 2, 0.3 * level, 0.3), time);

        return door;
    }

    /// <summary>Off the twig, and on to the carpet.</summary>
    static Clip PepperDrops(Random random) =>
        Silence(0.5)
            .Add(Hit(random, Material.Wood, 0.45, 0.6, 0.2))
            .Add(Elements.Rustle(random, 0.2, 3200).Normalize(0.25), 0.01)
            .Add(DropCloth(random).Left.Normalize(0.35), 0.24);

    /// <summary>Otto wants a thing before he knows what it is.</summary>
    static Clip Asks(Random random) =>
        OTTO.Say(random, [('h', 0), ('u', 0.05), ('a', 0.3), ('.', 0.62)], Curve((0, -1), (0.25, random.Between(5, 8)), (0.6, 3)), 0.7);

    /// <summary>Otto had it first.</summary>
    static Clip AsksBack(Random random) =>
        OTTO.Say(random, [('e', 0), ('y', 0.12), ('.', 0.34)], Curve((0, 6), (0.12, random.Between(9, 11)), (0.34, 2)), 0.42);

    /// <summary>
    /// The mobile over the carpet turns on a music box, and knows the lobby's theme. It loses the thread twice before it comes home.
    /// </summary>
    static Clip Mobile(Random random)
    {
        const string THEME = "F6 | D7 | Gm7 | C7 | F6 | F6",
            OPENING = "C5/1 C5/.5 D5/.5 F5/1 A5/1 | A5/1.5 F#5/.5 D5/2 | D5/1 D5/.5 E5/.5 G5/1 A#5/1 | A#5/1.5 G5/.5 E5/2 | -/8 |",
            HOME = "C6/1.5 A5/.5 G5/1 E5/1 | F#5/1 A5/1 C6/1.5 A5/.5 | A#5/1 G5/1 E5/1 G5/1 | F5/4 | -/8";
        var band = new Band(random, $"{THEME} | {THEME} | Am7 | D7 | Gm7 C7 | F6 | F6 | F6", 4, 76, 0.5)
        {
            RoomSeconds = 0.9,
            IsMachine = true,
        };
        band.Melody(0, $"{OPENING} {OPENING} {HOME}", (pitch, _) => Instruments.Comb(random, pitch + 12), 0, 0.3, 0.2);
        band.Chords(0, 18, "0/1", (pitch, _) => Instruments.Comb(random, pitch + 12), 0, 0.04, strum: 0.2);
        var box = band.Render();
        return box with { Left = [.. box.Left.Zip(box.Right!, static (left, right) => (left + right) / 2)], Right = null };
    }

    // ---- each of the shows' tunes has seven bars, and once more as many with another lead: together they last as long as the film

    /// <summary>A reed that is busy, in C. It dozes off in the fifth bar, and tiptoes out.</summary>
    static Clip MindTheBees(Random random)
    {
        const string CHORDS = "C6 | F6 G7 | C6 | Dm7 G7 | Am7 | Dm7 | G7 C6",
            BUSY =
                "G4/.5 A4/.5 G4/.5 E4/.5 G4/1 C5/1 | A4/.5 B4/.5 A4/.5 F4/.5 B4/1 D5/1 | C5/.5 B4/.5 A4/.5 G4/.5 E4/1 G4/1 | F4/.5 A4/.5 D5/.5 A4/.5 B4/2",
            DOZING = "E4/3 -/1 D4/3 -/1 G4/.5 -/.5 B4/.5 -/.5 C5/1 -/1";
        var band = new Band(random, $"{CHORDS} | {CHORDS}", 4, 120, 0.58) { Phrase = 7 };
        band.Melody(0, BUSY, Instruments.Reed, -0.1, 0.3);
        band.Melody(4, DOZING, Instruments.Reed, -0.1, 0.34);
        band.Mallets(7, BUSY, 0.37, 12);
        band.Melody(11, DOZING, (pitch, seconds) => Instruments.Hum(random, pitch, seconds), 0.1, 0.24);
        foreach (var bar in (int[])[0, 7])
        {
            band.Bass(bar, bar + 7, walks: false);
            band.Brushes(bar, bar + 4, "13");
            band.Brushes(bar + 6, bar + 7, "13");
        }

        return band.Render();
    }

    /// <summary>A plucked string with time on its hands, in F. In the fifth bar the water goes, note by note.</summary>
    static Clip StillWaters(Random random)
    {
        const string CHORDS = "F6 | Bb6 | F6 C7 | F6 | Bb6 Gm7 | C7 | F6",
            WAITING = "C5/1 A4/.5 F4/.5 A4/2 D5/1 Bb4/.5 G4/.5 Bb4/2 C5/.5 D5/.5 C5/.5 A4/.5 G4/1 E4/1 F4/3 -/1",
            SINKING = "D5/1 C5/1 Bb4/1 A4/1 G4/1 F4/1 E4/1 D4/1 C4/.5 -/.5 F4/1 -/2";
        var band = new Band(random, $"{CHORDS} | {CHORDS}", 4, 120, 0.64) { Phrase = 7 };
        band.Melody(0, $"{WAITING} {SINKING}", (pitch, _) => Instruments.Pluck(random, pitch), 0.1, 0.5);
        band.Whistle(7, WAITING, 0.14);
        band.Melody(11, SINKING, Instruments.Reed, -0.1, 0.17);
        band.Bass(0, 14, walks: true, gain: 0.5);
        band.Brushes(0, 14, "13", 0.3);
        return band.Render();
    }

    /// <summary>Somebody whistles alone among the stars, in D minor. In the fifth bar a friend joins in.</summary>
    static Clip OttoInOrbit(Random random)
    {
        const string CHORDS = "Dm7 | Gm7 | Dm7 | A7 | Dm7 | Gm7 A7 | Dm7",
            ALONE = "D5/1.5 F5/.5 A5/2 G5/1.5 F5/.5 D5/2 F5/1 E5/1 D5/1 F5/1 E5/3 -/1",
            TOGETHER = "D5/1 F5/1 A5/2 Bb5/1 G5/1 E5/1 A5/1 D5/3 -/1",
            FRIEND = "F5/1 A5/1 D5/2 G5/1 Bb5/1 C5/1 E5/1 F5/2 D5/1 -/1";
        var band = new Band(random, $"{CHORDS} | {CHORDS}", 4, 120, 0.5) { Phrase = 7 };
        band.Whistle(0, ALONE, 0.2);
        band.Whistle(4, TOGETHER, 0.2);
        band.Mallets(4, FRIEND, 0.3);

        // Then it is the friend who is alone at first.
        band.Mallets(7, ALONE, 0.56);
        band.Mallets(11, TOGETHER, 0.52);
        band.Whistle(11, FRIEND, 0.15);
        band.Brushes(4, 7, "13", 0.2);
        band.Brushes(11, 14, "13", 0.2);
        band.Organ(0, 14, "0/3.6", 0.035);
        band.Bass(0, 14, walks: false, gain: 0.5);
        return band.Render();
    }

    /// <summary>A warm room, and a clock on the sideboard.</summary>
    static Clip Evening(Random random)
    {
        const double LOOP = 12;
        var clock = Silence(LOOP + 1);
        for (var tick = 0; tick < LOOP; tick++)
            clock.Add(Hit(random, Material.Wood, tick % 2 == 0 ? 0.42 : 0.48, 0.22, 0.1), tick + 0.3);

        return Elements.Ambience(clock, LOOP, 0.7, 0.25, () =>
            random.Noise(LOOP + 1).Filter(Pass.Low, 420).Filter(Pass.High, 70).CrossfadeLoop(LOOP).Normalize(0.35)
        );
    }

    static double[] RadiatorTicks(Random random)
    {
        var sound = Silence(1.6);
        for (var (at, ticks) = (0.0, random.Next(2, 5)); ticks > 0; ticks--, at += random.Between(0.25, 0.5))
            sound.Add(Hit(random, Material.Metal with { Pitch = 466 }, 1.7, random.Between(0.5, 1), 0.25), at);

        return sound.Filter(Pass.Low, 2500);
    }

    static double[] RadiatorGurgles(Random random) => Elements.Bubbles(random, 1.6, 12, 160, 420, _ => 1);

    static double[] HouseSettles(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Wood, 2.6, 1, 0.5))
            .Add(Hit(random, Material.Wood, 2.2, 0.5, 0.5), 0.35)
            .Filter(Pass.Low, 1200);

    /// <summary>A relay in a wooden box, then the tube warms up from a growl to a whine that only the young can hear.</summary>
    static Clip TurnsOn(Random random) =>
        Silence(0.9)
            .Add(Hit(random, CABINET, 1.3, 1, 0.6))
            .Add(Hit(random, Material.Metal, 0.8, 0.25, 0.1), 0.012)
            .Add(Tone(0.75, Curve((0, 87), (0.3, 349), (0.75, 698)), Curve((0, 0), (0.08, 0.35), (0.4, 0.12), (0.75, 0))), 0.04)
            .Add(Elements.Wind(random, 0.6, Curve((0, 700), (0.6, 3600)), Curve((0, 0), (0.1, 0.5), (0.6, 0))), 0.05);

    /// <summary>Two fat clicks of a drum of contacts, and the box answers.</summary>
    static Clip DialChanges(Random random) =>
        Silence(0.35)
            .Add(Hit(random, Material.Plastic, 1.7, 1, 0.5))
            .Add(Hit(random, CABINET, 1, 0.6, 0.5), 0.006)
            .Add(Hit(random, Material.Metal, random.Between(1.2, 1.4), 0.35, 0.08), random.Between(0.045, 0.06));

    /// <summary>Falling sand, with a hum on F and a few fat crackles: somewhere in there is a programme.</summary>
    static Clip Snow(Random random)
    {
        const double LOOP = 3;
        return random
            .Noise(LOOP + 1)
            .Filter(Pass.Band, 1700, 0.6)
            .Filter(Pass.Low, 5000)
            .CrossfadeLoop(LOOP)
            .Normalize(0.5)
            .Add(Effects.Crackle(random, LOOP + 0.4, 26).WrapLoop(LOOP).Normalize(0.6))
            .Add(Tone(LOOP, _ => 87, _ => 0.12));
    }
}
