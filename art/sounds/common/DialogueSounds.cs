using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The sounds of speech bubbles, of the operator's line and of other answers to the player.</summary>
public sealed class DialogueSounds() : SoundTable("common")
{
    public override Sound[] Sounds =>
        [
            Varied("Selection_Continue", SIGNAL, (random, note) => Notes(random, Material.Wood, 0.25, note), 84, 81, 86, 79),
            new("Selection_Yes", SIGNAL, 1, random => Notes(random, Material.Bell, 0.7, 81, 84, 89)),
            new("Selection_No", SIGNAL, 1, random => Notes(random, Material.Wood, 0.4, 74, 69)),
            new("Teleport_Refused", CONTROL, 1, random => Notes(random, Material.Wood, 0.22, 62, 62)),
            new("Selection_Whistle_Loop", PLACE, 1, Whistle),
            new("Operator_Ring", SIGNAL, 1, Ring),
            new("Operator_HangUp", CONTROL, 1, HangUp),
            new("Operator_Line_Loop", PLACE, 1, OpenLine),
        ];

    /// <summary>Struck notes, a tenth of a second apart.</summary>
    static Clip Notes(Random random, Material material, double ring, params int[] notes)
    {
        var sound = Silence(ring + 0.1 * notes.Length);
        for (var i = 0; i < notes.Length; i++)
        {
            var note = new Body(material with { Pitch = Band.Frequency(notes[i]) })
                .Strike(random, ring)
                .Envelope(Curve((0.5 * ring, 1), (ring, 0)))
                .Normalize();
            sound.Add(note, 0.1 * i);
        }

        return sound;
    }

    /// <summary>A slide whistle with breath and vibrato. Every frequency fits the loop a whole number of times.</summary>
    static Clip Whistle(Random random)
    {
        const double LOOP = 2;
        var sound = random.Noise(LOOP + 0.5).Filter(Pass.Band, 1400, 3).Filter(Pass.Low, 3500).CrossfadeLoop(LOOP).Normalize(0.3);
        foreach (var (harmonic, gain) in new[] { (1, 0.5), (2, 0.18), (3, 0.12) })
            sound.Add(Tone(LOOP, time => harmonic * (698 + 7 * Math.Sin(Math.Tau * 5.5 * time)), _ => gain));

        return sound;
    }

    /// <summary>A clapper between two small bells, heard through the grille.</summary>
    static Clip Ring(Random random)
    {
        var sound = Silence(0.9);
        for (var stroke = 0; stroke < 10; stroke++)
            sound.Add(
                new Body(Material.Bell with { Pitch = Band.Frequency(stroke % 2 == 0 ? 84 : 81) }).Strike(random, 0.4).Normalize(),
                0.05 * stroke
            );

        return sound.Filter(Pass.Low, 3200).Envelope(Curve((0.55, 1), (0.9, 0)));
    }

    /// <summary>The receiver lands askew and then in its cradle, and the bell twitches.</summary>
    static Clip HangUp(Random random) =>
        Silence(0.5)
            .Add(new Body(Material.Plastic).Strike(random, 0.15).Normalize(0.5))
            .Add(new Body(Material.Plastic with { Pitch = 260 }).Strike(random, 0.25).Normalize(), 0.09)
            .Add(new Body(Material.Bell with { Pitch = Band.Frequency(81) }).Strike(random, 0.4).Normalize(0.2), 0.1)
            .Envelope(Curve((0.3, 1), (0.5, 0)));

    /// <summary>An old line: a hum on F, a narrow hiss, and crackle.</summary>
    static Clip OpenLine(Random random)
    {
        const double LOOP = 4;
        var crackle = random.Impulses(LOOP + 0.5, 14).Normalize().Add(random.Noise(LOOP + 0.5), 0, 0.04);
        return crackle
            .Filter(Pass.High, 400)
            .Filter(Pass.Low, 2400)
            .CrossfadeLoop(LOOP)
            .Normalize(0.5)
            .Add(Tone(LOOP, _ => 175, _ => 0.08))
            .Add(Tone(LOOP, _ => 350, _ => 0.04));
    }
}
