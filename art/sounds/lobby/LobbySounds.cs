using static SoundKit.Signal;

namespace SoundKit;

public sealed class LobbySounds() : SoundTable("lobby")
{
    public override Sound[] Sounds =>
        [
            Varied("Bell_Desk", CONTROL, Machines.DeskBell, 1, 0.5, 0.25),
            Varied("Duck_Squeak", WONDER, Effects.RubberDuck, 880, 698, 1047),
            new("Music_Lobby", MUSIC, 1, LobbyTune),
            new("Reception_Game_Start", SIGNAL, 1, random => GameNotes(random, 0.075, 77, 81, 84, 89, 0, 89, 0)),
            new("Reception_Game_End", SIGNAL, 1, random => GameNotes(random, 0.15, 84, 83, 82, 0, 69, 65)),
            new("Reception_Game_Loop", PLACE, 1, GameInPlay),
            new("Reception_Message", SIGNAL, 1, Message),
            new("Reception_Monitor_Turn", CONTROL, 1, MonitorTurn),
            new("Reception_GoldLift_Open", WONDER, 1, GoldLift),
        ];

    /// <summary>A reedy chip through a tiny plastic loudspeaker. 0 is a rest.</summary>
    static double[] GameNotes(Random random, double step, params int[] notes)
    {
        var sound = Silence(step * notes.Length + 0.2);
        for (var i = 0; i < notes.Length; i++)
        {
            if (notes[i] == 0)
                continue;

            var pitch = Band.Frequency(notes[i]);
            foreach (var harmonic in (int[])[1, 2, 3, 5])
                sound.Add(Tone(0.18, _ => harmonic * pitch, Curve((0, 0), (0.005, 1), (0.06, 0.5), (0.18, 0))), step * i, 1.0 / harmonic);

            sound.Add(new Body(Material.Plastic).Strike(random, 0.06).Normalize(0.4), step * i);
        }

        return sound.Filter(Pass.High, 450).Filter(Pass.Low, 4200);
    }

    /// <summary>Thumbs on the pad, a jump now and then, and a coin. It has no tune, since the gramophone has one.</summary>
    static Clip GameInPlay(Random random)
    {
        const double LOOP = 3.6;
        var sound = Silence(LOOP + 0.6);
        for (var time = 0.07; time < LOOP - 0.08; time += random.Between(0.11, 0.3))
            sound.Add(new Body(Material.Plastic with { Pitch = random.Between(600, 900) }).Strike(random, 0.05).Normalize(0.5), time);

        foreach (var time in (double[])[0.3, 1.4, 2.1, 3.2])
            sound.Add(GameNotes(random, 0.03, 65, 69, 72, 77), time, 0.2);

        return sound.Add(GameNotes(random, 0.08, 84, 89), 2.6, 0.25).WrapLoop(LOOP);
    }

    /// <summary>The tube wakes with a thump, and plays a fanfare that is too big for it.</summary>
    static Clip Message(Random random)
    {
        var sound = Silence(1).Add(new Body(Material.Plastic with { Pitch = 175 }).Strike(random, 0.2).Normalize());
        foreach (var (time, note) in new[] { (0.12, 72), (0.22, 72), (0.32, 72), (0.45, 77), (0.45, 81) })
            sound.Add(new Body(Material.Metal with { Pitch = Band.Frequency(note) }).Strike(random, 0.5).Normalize(0.7), time);

        return sound.Filter(Pass.Low, 3800).Envelope(Curve((0.7, 1), (1, 0)));
    }

    /// <summary>A dry swivel that ticks ever more slowly, and meets its stop.</summary>
    static Clip MonitorTurn(Random random)
    {
        var sound = Silence(0.9);
        for (var tick = 0; tick < 11; tick++)
            sound.Add(
                new Body(Material.Plastic with { Pitch = 520 - 14 * tick }).Strike(random, 0.07).Normalize(0.4),
                0.02 * tick + 0.0035 * tick * tick
            );

        return sound.Add(new Body(Material.Wood with { Pitch = 175 }).Strike(random, 0.25).Normalize(), 0.62);
    }

    /// <summary>A run of bells up two octaves, on a breath of warm air.</summary>
    static Clip GoldLift(Random random)
    {
        var sound = Elements.Wind(random, 2, time => 500 + 500 * time, Curve((0, 0), (0.6, 1), (2, 0))).Normalize(0.25);
        int[] notes = [65, 69, 72, 74, 77, 81, 84, 86, 89];
        for (var i = 0; i < notes.Length; i++)
            sound.Add(new Body(Material.Bell with { Pitch = Band.Frequency(notes[i]) }).Strike(random, 1.2).Normalize(0.5), 0.07 * i);

        return sound.Filter(Pass.Low, 6000).Envelope(Curve((1.3, 1), (2, 0)));
    }

    /// <summary>Elevator music that thinks it is an overture. 36 bars: theme, theme, bridge, theme, and a bow.</summary>
    static Clip LobbyTune(Random random)
    {
        const string THEME = "F6 | D7 | Gm7 | C7 | Am7 | D7 | Gm7 C7 |";
        const string BRIDGE = "Bb6 | Bdim | F6 | D7 | G7 | G7 | C7 | C7 |";
        const string OPENING = "C5/1 C5/.5 D5/.5 F5/1 A5/1 | A5/1.5 F#5/.5 D5/2 | D5/1 D5/.5 E5/.5 G5/1 A#5/1 | A#5/1.5 G5/.5 E5/2 |";
        const string ANSWER = "C6/1.5 A5/.5 G5/1 E5/1 | F#5/1 A5/1 C6/1.5 A5/.5 | A#5/1 G5/1 E5/.5 F5/.5 G5/.5 E5/.5 |";
        const string TURN =
            "C6/.5 B5/.5 C6/.5 A5/.5 G5/1 E5/1 | F#5/.5 G5/.5 A5/.5 B5/.5 C6/1.5 A5/.5 | A#5/.5 A5/.5 G5/1 E5/.5 F5/.5 G5/.5 E5/.5 |";
        const string SONG =
            "D5/3 C5/.5 D5/.5 | F5/3 G#5/1 | A5/3 G5/.5 A5/.5 | C6/2 A5/1 F#5/1 | B5/3 A5/.5 B5/.5 | D6/2 B5/1 G5/1 | A#5/1 A5/1 G5/1 F5/1 | E5/2.5 -/1.5";

        var band = new Band(random, $"{THEME} F6 C7 | {THEME} F6 F7 | {BRIDGE} {THEME} F6 | Gm7 | C7 | F6 D7 | Gm7 C7", 4, 116, 0.63);
        band.Mallets(0, $"{OPENING} {ANSWER} F5/2 -/2");
        band.Mallets(8, $"{OPENING} {TURN} F5/1 A5/.5 C6/.5 F6/1 -/1");
        band.Whistle(16, SONG);
        band.Mallets(17, "-/3 B4/.5 D5/.5 | -/4 | -/2 C5/1 D5/1 | -/4 | -/3 G4/.5 B4/.5 | -/4 | -/2 G4/.5 A4/.5 A#4/.5 B4/.5", 0.34);
        band.Mallets(24, $"{OPENING} {TURN} F5/2 -/2", 0.46);
        band.Whistle(24, $"{OPENING} {ANSWER} F5/2.5 -/1.5", 0.1);

        // The bow: the same small phrase from three steps of the stairs, then a hurried way back to the start.
        band.Mallets(32, "A#5/.5 A5/.5 G5/1 -/2 | G5/.5 F5/.5 E5/1 -/2 | F5/1 C5/1 D5/1 F#5/1 | G5/.5 A5/.5 A#5/.5 B5/.5 C6/1 -/1");
        band.Whistle(32, "-/2 D6/1.5 -/.5 | -/2 A#5/1.5 -/.5 | A5/3 -/1 | -/4", 0.12);

        band.Bass(0, 16, walks: false);
        band.Bass(16, 24, walks: true);
        band.Bass(24, 36, walks: false);
        band.Organ(0, 16, "0/.8 1.5/.4");
        band.Organ(16, 24, "0/3.6", 0.032);
        band.Organ(24, 36, "0/.8 1.5/.4 3.5/.3");
        band.Brushes(0, 36, "13");
        return band.Render();
    }
}
