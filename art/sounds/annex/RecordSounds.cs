/*
 * Builds the music and jingles of two records from chord charts and note strings. The Sounds table
 * pairs each name with a method that gets a Random and returns a finished Clip. Most of these
 * methods create a Band on a chart, lay melody, bass and drum parts over it, place single sounds
 * by beat, and call Render last. CountIn uses no Band: it mixes its strokes into silence at times
 * in seconds. The tunes and charts are shared constants, so a change to one reaches several
 * tracks.
 */
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>
/// The Annex's two records, as each room plays them. The pink one is danced to: its tracks have a stroke on every beat, and none
/// comes later than the game's beats.
/// </summary>
public sealed class RecordSounds() : SoundTable("annex")
{
    /// <summary>
    /// Beats per minute: a dance beat lasts 60 / 128 = 0.469 s. The table entries and the bands
    /// read the same constants, so the Tempo given with a track matches the one it is played at.
    /// </summary>
    const double DANCE_TEMPO = 128,
        SLEEPY_TEMPO = 64;

    const string VERSE = "Gm7 | Gm7 | C7 | C7 | Gm7 | Gm7 | Bb6 F6 | Gm7";
    const string BRIDGE = "Dm7 | Dm7 | Gm7 | Gm7 | Am7 | Am7 | C7 | C7";
    /// <summary>
    /// Four sections of 8 bars, so parts enter at bars 0, 8, 16 and 24. The 32 bars of 4 beats last
    /// 128 beats, which is 60 s at this tempo.
    /// </summary>
    const string DANCE = $"{VERSE} | {VERSE} | {BRIDGE} | {VERSE}";

    /// <summary>
    /// Each note is a pitch and its length in beats, "-" is a rest, and the lengths between two bar
    /// lines must add up to 4. HOOK has 4 bars and ANSWER 3, both with a closing bar line, so that
    /// a last bar can follow directly and fill a section of 8.
    /// </summary>
    const string HOOK =
        "G4/.5 G4/.5 A#4/.5 C5/.5 D5/1 C5/.5 A#4/.5 | A#4/.5 C5/.5 A#4/.5 F4/.5 G4/1 -/1 | E4/.5 G4/.5 A#4/.5 G4/.5 E4/1 D4/.5 E4/.5 | G4/1 G4/1 G4/1 -/1 |";
    const string ANSWER =
        "G4/.5 G4/.5 A#4/.5 C5/.5 D5/1 C5/.5 A#4/.5 | F5/.5 D5/.5 C5/.5 D5/.5 A#4/1 -/1 | D5/.5 C5/.5 A#4/.5 C5/.5 A4/1 F4/1 |";
    const string END = "G4/1 G4/1 G4/1 -/1";
    const string CHANT =
        "D5/2 F5/1 E5/1 | D5/3 -/1 | A#4/2 D5/1 C5/1 | A#4/3 -/1 | C5/2 E5/1 D5/1 | C5/1.5 A4/.5 C5/2 | G4/.5 A#4/.5 C5/.5 E5/.5 G5/2 | E5/.5 C5/.5 A#4/.5 G4/.5 E4/1 -/1";

    /// <summary>
    /// 16 bars, or 60 s at the sleepy tempo. A bar with two chords, such as "Gm7 C7", still counts
    /// as one. CRADLE covers the first 8 bars and DREAM the other 8.
    /// </summary>
    const string LULLABY = "F6 | Dm7 | Bb6 | C7 | F6 | Dm7 | Gm7 C7 | F6 | Bb6 | F6 | Gm7 | Am7 | Bb6 | Am7 | Gm7 | C7";
    const string CRADLE =
        "A5/1.5 C6/.5 A5/1 F5/1 | A5/1.5 C6/.5 A5/2 | A#5/1.5 A5/.5 G5/1 F5/1 | E5/1 G5/1 C5/2 | A5/1.5 C6/.5 A5/1 F5/1 | D6/1.5 C6/.5 A5/2 | A#5/1 G5/1 E5/1 C5/1 | F5/3 -/1";
    const string DREAM =
        "D5/2 F5/1 D5/1 | C5/3 -/1 | D5/2 G5/1 F5/1 | E5/3 -/1 | F5/2 D5/1 F5/1 | E5/2 C5/2 | D5/1 F5/1 G5/1 A#5/1 | G5/2 -/2";

    public override Sound[] Sounds =>
        [
            new("Music_Egypt_Dance", MUSIC, 1, DanceInEgypt) { Tempo = DANCE_TEMPO },
            new("Music_Club_Dance", MUSIC, 1, DanceInClub) { Tempo = DANCE_TEMPO },
            new("Music_Record_Sleepy", MUSIC, 1, Sleepy) { Tempo = SLEEPY_TEMPO },
            new("Music_Club_Nursery", MUSIC, 1, MusicBox),
            new("Stinger_DanceIntro_01", JINGLE, 1, CountIn),
            new("Stinger_DanceOutro_01", JINGLE, 1, Finish),
        ];

    /// <summary>
    /// The dance tracks and the outro share this setup, so that they agree in tempo and Lateness;
    /// only the chart differs.
    /// </summary>
    static Band DanceBand(Random random, string chart) => new(random, chart, 4, DANCE_TEMPO, 0.5) { Lateness = 0.002 };

    /// <summary>A reed, a cowbell that never tires, two clay drums. In the last bar the reed has run out of breath.</summary>
    static Clip DanceInEgypt(Random random)
    {
        var band = DanceBand(random, DANCE);
        band.Melody(0, $"{HOOK} {ANSWER} {END}", Instruments.Reed, -0.15, 0.3, 0.25);
        band.Melody(8, $"{HOOK} {ANSWER} {END}", Instruments.Reed, -0.15, 0.3, 0.25);
        // The pluck doubles the reed an octave higher from the second verse on. It ignores the
        // written length and rings as long as it likes.
        band.Melody(8, $"{HOOK} {ANSWER} {END}", (pitch, _) => Instruments.Pluck(random, pitch + 12), 0.35, 0.24);
        band.Melody(16, CHANT, Instruments.Reed, -0.15, 0.24, 0.3);
        // The last bar is written out in place of END. It still adds up to 4 beats, while bass and
        // drums play on beneath the rest.
        band.Melody(24, $"{HOOK} {ANSWER} G4/1 -/3", Instruments.Reed, -0.15, 0.3, 0.25);
        band.Bass(0, 32, walks: false, 0.5);

        // This part puts the stroke on every beat that the dance relies on, so it must run through
        // all 32 bars. In the club version the kick does that.
        band.Drum(0, 32, "0 1 2 3", () => Instruments.Cowbell(random, 587, 0.5), 0.3, 0.5);
        band.Drum(0, 32, "0 1.5 2", () => Instruments.HandDrum(random, isLow: true), -0.35, 0.42);
        band.Drum(0, 32, "1 2.5 3 3.5", () => Instruments.HandDrum(random, isLow: false), -0.35, 0.34);
        band.Drum(8, 32, "0.5 1.5 2.5 3.5", () => Instruments.Shaker(random), 0.5, 0.18);
        // Bars count from 0 and the end is exclusive, so these are the last bars of the four
        // sections. With the strokes on 3 and 3.5 above, the fill makes four even strokes of the
        // last beat.
        foreach (var bar in (int[])[7, 15, 23, 31])
            band.Drum(bar, bar + 1, "3.25 3.75", () => Instruments.HandDrum(random, isLow: false), -0.35, 0.4);

        return band.Render();
    }

    /// <summary>
    /// The same song after dark: kick, octaves, an organ in sunglasses. Before the last bar somebody turns the record back by hand.
    /// </summary>
    static Clip DanceInClub(Random random)
    {
        var band = DanceBand(random, DANCE);
        band.Melody(0, $"{HOOK} {ANSWER} {END}", Lead, -0.1, 0.125, 0.2);
        band.Melody(8, $"{HOOK} {ANSWER} {END}", Lead, -0.1, 0.125, 0.2);
        band.Melody(8, $"{HOOK} {ANSWER} {END}", (pitch, seconds) => Lead(pitch + 12, seconds), 0.2, 0.035, 0.3);
        band.Melody(16, CHANT, Lead, -0.1, 0.11, 0.3);
        band.Melody(24, $"{HOOK} {ANSWER} {END}", Lead, -0.1, 0.125, 0.2);
        // Short chords halfway between the kicks: each entry is a beat within the bar and a
        // length.
        band.Organ(0, 32, ".5/.2 1.5/.2 2.5/.2 3.5/.2", 0.035);
        band.OctaveBass(0, 32, 0.42);

        band.Drum(0, 32, "0 1 2 3", () => Instruments.Kick(random), 0, 0.75, 0.02);
        band.Drum(4, 32, "1 3", () => Foley.Clap(random).Left.Normalize(), 0.1, 0.4, 0.2);
        band.Drum(8, 32, "0.5 1.5 2.5 3.5", () => Instruments.Shaker(random), 0.4, 0.3);
        band.Drum(24, 32, "0.25 0.75 1.25 1.75 2.25 2.75 3.25 3.75", () => Instruments.Shaker(random, 0.04), -0.4, 0.18);
        // Play counts beats from the start of the track, so 126.5 is beat 2.5 of bar 31 (31 * 4 =
        // 124). The sweeps alternate between falling and rising. The closest are a quarter of a
        // beat apart, 0.117 s, so each 0.11 s sweep is over before the next.
        foreach (var (beat, up) in ((double, bool)[])[(126.5, false), (127, true), (127.25, false), (127.5, true)])
            band.Play(
                Elements.Wind(random, 0.11, Curve((0, up ? 700 : 2400), (0.11, up ? 2600 : 600)), Curve((0, 0), (0.02, 1), (0.11, 0)), 5),
                beat,
                0.3,
                0.16,
                0.1
            );

        return band.Render();

        // Sounding for only 0.7 of the written length leaves a gap between repeated notes, such as
        // the two G4 that open the hook.
        static double[] Lead(int pitch, double seconds) => Instruments.Organ(pitch, seconds * 0.7);
    }

    /// <summary>Bells over a heartbeat and a clock, and somebody humming who has fallen asleep in the rests.</summary>
    static Clip Sleepy(Random random)
    {
        var band = new Band(random, LULLABY, 4, SLEEPY_TEMPO, 0.5) { Lateness = 0.004, RoomSeconds = 2.2 };
        band.Melody(0, CRADLE, (pitch, _) => Instruments.Chime(pitch, 2.6, random), -0.2, 0.4, 0.3);
        band.Melody(8, DREAM, (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds), 0.1, 0.14, 0.3);
        band.Melody(
            8,
            "-/3 A#5/1 | A5/1 F5/1 C5/2 | -/3 A#5/1 | A5/1 G5/1 E5/2 | -/3 D6/1 | C6/1 A5/1 E5/2 | -/4 | -/2 C6/1 E5/1",
            (pitch, _) => Instruments.Chime(pitch + 12, 2.2, random),
            -0.3,
            0.18,
            0.4
        );
        band.Bass(0, 16, walks: false, 0.42);
        band.Chimes(0, 16, "1/.5 3/.5", 0.09);
        // Filtering takes away level, so the drum is normalized again before the part's own volume
        // applies.
        band.Drum(0, 16, "0 1 2 3", () => Instruments.HandDrum(random, isLow: true).Filter(Pass.Low, 500).Normalize(), 0, 0.24, 0.1);
        band.Drum(0, 16, "0 1 2 3", () => Foley.Hit(random, Material.Wood, 0.5, 1, 0.5, 1.6), 0.4, 0.3, 0.2);
        // The last beats of bars 7 and 15 (7 * 4 + 3 = 31), where CRADLE and DREAM rest. A beat
        // lasts 0.94 s here, so a snore of 0.8 s fits in.
        foreach (var beat in (double[])[31, 63])
            band.Play(Snore(random), beat, 0.1, 0.07, 0.2);

        return band.Render();
    }

    /// <summary>
    /// Band-passed noise swells from silence and back over 0.8 s. The squared sine chops it 26
    /// times a second, which makes the rattle.
    /// </summary>
    static double[] Snore(Random random) =>
        random
            .Noise(0.8)
            .Filter(Pass.Band, 380, 2)
            .Envelope(time => Math.Sin(Math.PI * time / 0.8) * Math.Pow(0.5 + 0.5 * Math.Sin(Math.Tau * 26 * time), 2))
            .Normalize();

    /// <summary>The lullaby on a comb of steel. It slows to a halt before the end, and a small key winds it up again.</summary>
    static Clip MusicBox(Random random)
    {
        var band = new Band(random, LULLABY, 4, SLEEPY_TEMPO, 0.5) { RoomSeconds = 0.9, IsMachine = true };
        band.Melody(0, $"{CRADLE} | {DREAM}", (pitch, _) => Instruments.Comb(random, pitch + 12), -0.1, 0.24, 0.2);
        // The accompaniment stops after bar 14, so bar 15 has only the tune's last note and then
        // the key.
        for (var bar = 0; bar < 15; bar++)
        {
            // Root, fifth, octave and fifth, on F for the first 8 bars and on B flat after that,
            // whatever chord the chart has.
            int[] arpeggio = bar < 8 ? [53, 60, 65, 60] : [58, 65, 70, 65];
            foreach (var (beat, pitch) in arpeggio.Index())
                band.Play(Instruments.Comb(random, pitch + 12), bar * 4 + beat, 0.15, 0.09, 0.2);
        }

        // Two turns of nine clicks, with an extra 0.35 beat between them for a new grip. The last
        // click comes at 61.2 + 0.11 * 17 + 0.35 = 63.42, just before the 16 bars end at beat 64.
        for (var tooth = 0; tooth < 18; tooth++)
        {
            var click = new Body(Material.Metal, 0.5).Strike(random, 1, 0.05).Normalize();
            band.Play(click, 61.2 + 0.11 * tooth + (tooth >= 9 ? 0.35 : 0), 0.3, 0.05, 0.1);
        }

        return band.Render();
    }

    /// <summary>
    /// The needle drops. A quarter of a second later the drums and the cowbell begin to count two bars, which end where the tune begins.
    /// </summary>
    static Clip CountIn(Random random)
    {
        // Eight beats after the needle is 0.238 + 8 * 0.469 = 3.988 s; the clip stops 0.06 s short
        // of that. This END is a time and hides the class's END, which is a bar of notes.
        const double NEEDLE = 0.238,
            BEAT = 60 / DANCE_TEMPO,
            END = NEEDLE + 8 * BEAT - 0.06;
        var sound = Silence(END)
            .Add(new Body(Material.Plastic, 1.2).Strike(random, 1, 0.4).Normalize(0.35))
            .Add(random.Impulses(END, 30).Filter(Pass.Band, 2500, 0.8).Normalize(0.08));
        // The first bar is drums alone, low and high in turn. The second is louder and adds the
        // cowbell.
        for (var beat = 0; beat < 8; beat++)
        {
            sound.Add(Instruments.HandDrum(random, isLow: beat % 2 == 0), NEEDLE + beat * BEAT, beat < 4 ? 0.6 : 0.8);
            if (beat >= 4)
                sound.Add(Instruments.Cowbell(random, 587, 0.5), NEEDLE + beat * BEAT, 0.55);
        }

        // Extra strokes push toward the tune: together with the one on beat 7, the last three
        // split that beat into four.
        foreach (var beat in (double[])[6.5, 7.25, 7.5, 7.75])
            sound.Add(Instruments.HandDrum(random, isLow: false), NEEDLE + beat * BEAT, 0.5);

        // The reed tunes up, and slides to the first note.
        var drone = Instruments.Reed(67, 7 * BEAT).Envelope(Curve((0, 0.1), (7 * BEAT, 1)));
        // Pitch 67 is G4, the hook's first note. The drone grows for 7 beats and leaves the last
        // one to the drums. The fade over the final 0.05 s brings whatever still rings to zero, so
        // the cut doesn't click.
        return sound.Add(drone, NEEDLE, 0.4).Envelope(Curve((END - 0.05, 1), (END, 0)));
    }

    /// <summary>The hook once more, and three strokes that everybody knows.</summary>
    static Clip Finish(Random random)
    {
        // The parts fill only three of the four bars, and the last bar is left for the sound to
        // die away.
        var band = DanceBand(random, "Gm7 | Bb6 F6 | Gm7 | Gm7");
        const string LAST = "G4/.5 G4/.5 A#4/.5 C5/.5 D5/1 C5/.5 A#4/.5 | D5/.5 C5/.5 A#4/.5 C5/.5 A4/1 F4/1 | G4/.5 -/.5 G4/.5 -/.5 G5/1";
        band.Melody(0, LAST, Instruments.Reed, -0.1, 0.3, 0.3);
        band.Melody(0, LAST, (pitch, _) => Instruments.Pluck(random, pitch + 12), 0.3, 0.3);
        band.Drum(0, 2, "0 1 2 3", () => Instruments.Cowbell(random, 587, 0.4), 0.3, 0.24);
        band.Drum(0, 2, "0 1.5 2 3 3.5", () => Instruments.HandDrum(random, isLow: true), -0.3, 0.4);
        // In bar 2 the cowbell, drum and organ all strike on beats 0, 1 and 2, where LAST has its
        // three separate notes. Move one and the others must follow.
        band.Drum(2, 3, "0 1 2", () => Instruments.Cowbell(random, 587), 0.3, 0.3, 0.3);
        band.Drum(2, 3, "0 1 2", () => Instruments.HandDrum(random, isLow: true), -0.3, 0.55);
        band.Organ(2, 3, "0/.3 1/.3 2/1.2", 0.05);
        band.Bass(0, 3, walks: false, 0.5);
        return band.Render();
    }
}
