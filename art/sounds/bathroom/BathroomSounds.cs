using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Tile, glass and water, and copper pipes on B flat that join them.</summary>
public sealed class BathroomSounds() : SoundTable("bathroom")
{
    static readonly Material PIPE = Material.Metal with { Modes = [1, 2.76, 5.4, 8.93], Pitch = 466, Ring = 0.5, Damping = 0.25 };
    static readonly Material PADLOCK = Material.Metal with { Pitch = 1245, Ring = 0.35 };

    public override Sound[] Sounds =>
        [
            new("Sink_Air_Spit", WONDER, 1, AirSpit),
            new("Sink_Water_Loop", PLACE, 1, Tap),
            new("Sink_Water_End", CONTROL, 1, TapCloses),
            new("Shower_Loop", PLACE, 1, Shower),
            new("Toilet_Flush", WONDER, 1, Flush),
            new("Toilet_Dry", WONDER, 1, DryFlush),
            new("Bathroom_Lock_InsertKey", CONTROL, 1, InsertKey),
            new("Bathroom_Lock_Unlock", CONTROL, 1, Unlock),
            new("Bathroom_Lock_Poof", WONDER, 1, LockPoof),
            Varied("Bathroom_Lock_Rattle", COLLIDE, PadlockWags, 4, 2, 7),
            new("Bathroom_Cabinet_Open", CONTROL, 1, CabinetOpens),
            new("Bathroom_Turn", MOTOR_END, 1, DrumTurns),
            new("Bathroom_Pipe_Knock", COLLIDE, 1, PipeKnocks),
            new("Bathroom_Jacket_Deflate", WONDER, 1, JacketDeflates),
            new("Bathroom_Ambience_Loop", AMBIENCE, 1, TiledRoom),
            Events("Bathroom_Ambience", 1.8, Drip, Drip, Drip, PipeClearsItsThroat, PipeClearsItsThroat, DrumSettles),
            new("Music_Bathroom", MUSIC, 1, TubAria),
        ];

    static double[] Pipe(Random random, double size, double level, double held = 1) => Hit(random, PIPE, size, level, held, 1.5);

    /// <summary>Three coughs of dust, each from farther down the pipe.</summary>
    static Clip AirSpit(Random random)
    {
        var sound = Silence(1.2);
        foreach (var (at, size, level) in ((double, double, double)[])[(0, 1, 0.8), (0.17, 1.2, 1), (0.43, 1.7, 0.7)])
        {
            var dust = Elements
                .Wind(
                    random,
                    0.16,
                    Curve((0, 2600 / size), (0.16, 900 / size)),
                    time => Math.Min(1, time * 300) * Math.Exp(-time / 0.04),
                    1.2
                )
                .Normalize(level);
            sound.Add(dust, at);
            sound.Add(Pipe(random, size, 0.45 * level, 0.5), at + 0.01);
        }

        return sound.Add(random.Impulses(0.5, 500).Filter(Pass.Band, 3200, 1).Envelope(time => Math.Exp(-time / 0.15)).Normalize(0.2), 0.2);
    }

    /// <summary>A thin stream into a basin that is never full: the plughole gargles under it.</summary>
    static Clip Tap(Random random)
    {
        const double LOOP = 4;
        var gargle = Elements
            .Bubbles(random, LOOP, 26, 150, 420, time => 0.5 + 0.5 * Math.Sin(Math.Tau * time / 2))
            .WrapLoop(LOOP)
            .Normalize(0.7);
        return gargle
            .Add(Elements.Bubbles(random, LOOP, 240, 900, 4200, _ => 1).WrapLoop(LOOP).Normalize(0.8))
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1900, 0.8).CrossfadeLoop(LOOP).Normalize(0.2));
    }

    /// <summary>The washer squeaks shut, and three drops haven't heard of it.</summary>
    static Clip TapCloses(Random random)
    {
        var sound = Silence(1.5)
            .Add(Tone(0.12, time => 700 + 2600 * time, Curve((0, 0), (0.05, 0.25), (0.12, 0))))
            .Add(Pipe(random, 0.8, 0.7, 0.3), 0.12);
        foreach (var (at, pitch) in ((double, double)[])[(0.35, 880), (0.62, 698), (1.05, 932)])
            sound.Add(Elements.Bubble(pitch, 0.06, 0.6), at, 0.8).Add(Hit(random, Material.Stone, 0.8, 0.15), at);

        return sound.WithReverb(0.7, 0.12);
    }

    /// <summary>Rain from a rose onto tiles and a curtain, which billows.</summary>
    static Clip Shower(Random random)
    {
        const double LOOP = 5;
        var billow = random.SmoothNoise(LOOP, 1.6);
        var drops = random.Impulses(LOOP + 1, 2400).Filter(Pass.Band, 2500, 0.7).CrossfadeLoop(LOOP).Normalize(0.9);
        var curtain = random
            .Impulses(LOOP + 1, 420)
            .Filter(Pass.Band, time => 480 + 260 * billow(time % LOOP), 1.3)
            .Envelope(time => 0.3 + 0.7 * billow(time % LOOP))
            .CrossfadeLoop(LOOP)
            .Normalize();
        return drops
            .Add(curtain)
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1500, 0.5).Filter(Pass.Low, 5000).CrossfadeLoop(LOOP).Normalize(0.25))
            .Add(Elements.Bubbles(random, LOOP, 30, 250, 900, _ => 1).WrapLoop(LOOP).Normalize(0.35));
    }

    /// <summary>The lever, the rush, the whirl that tightens until it swallows; then the cistern fills as the picture does.</summary>
    static Clip Flush(Random random)
    {
        const double RUSH = 2.7,
            END = 4.7;
        var whirl = 0.0;
        var water = Elements.Wind(
            random,
            RUSH,
            Curve((0, 500), (0.7, 1700), (2, 900), (RUSH, 350)),
            Curve((0, 0), (0.5, 1), (1.9, 0.7), (RUSH, 0)),
            0.7
        );
        for (var i = 0; i < water.Length; i++)
        {
            whirl += (2.5 + 7 * Math.Pow(i / (double)water.Length, 2)) / RATE;
            water[i] *= 0.7 + 0.3 * Math.Sin(Math.Tau * whirl);
        }

        var sound = Silence(END + 0.3).Add(Pipe(random, 1.3, 0.6, 0.3)).Add(Hit(random, Material.Stone, 2, 0.4), 0.03).Add(water, 0.08);
        sound.Add(Elements.Bubbles(random, 2.4, 140, 200, 1400, Curve((0, 0.3), (1.4, 1), (2.4, 0.4))).Normalize(0.6), 0.3);
        foreach (var (at, pitch) in ((double, double)[])[(2.45, 190), (2.65, 150), (2.9, 116)])
            sound.Add(Elements.Bubble(pitch, 0.17, 1.5).Normalize(0.9), at);

        var filling = Elements.Wind(
            random,
            END - RUSH,
            Curve((0, 700), (END - RUSH, 1500)),
            Curve((0, 0), (0.3, 1), (1.7, 0.8), (END - RUSH, 0)),
            2.5
        );
        return sound.Add(filling.Normalize(0.2), RUSH).Add(Pipe(random, 1.1, 0.25, 0.4), END).WithReverb(0.8, 0.08);
    }

    /// <summary>All the effort of a flush, and one pebble.</summary>
    static Clip DryFlush(Random random) =>
        Silence(1.1)
            .Add(Pipe(random, 1.3, 0.7, 0.3))
            .Add(Elements.Wind(random, 0.35, Curve((0, 300), (0.12, 800), (0.35, 260)), Curve((0, 0), (0.1, 1), (0.35, 0)), 1.2), 0.06)
            .Add(Elements.Wind(random, 0.2, Curve((0, 600), (0.2, 300)), Curve((0, 0), (0.03, 0.6), (0.2, 0)), 1.2), 0.44)
            .Add(Hit(random, Material.Stone, 0.7, 0.5), 0.66)
            .Add(Hit(random, Material.Stone, 0.65, 0.3), 0.77)
            .Add(Hit(random, Material.Stone, 0.68, 0.2), 0.84);

    /// <summary>Five pins ride up the key, one after the other.</summary>
    static Clip InsertKey(Random random)
    {
        var sound = Silence(0.6);
        for (var pin = 0; pin < 5; pin++)
            sound.Add(Hit(random, PADLOCK, 0.9 - 0.07 * pin, 0.5, 0.08), 0.034 * pin + random.Between(0, 0.006));

        return sound.Add(Hit(random, PADLOCK, 1.4, 1, 0.2), 0.19).Add(Hit(random, Material.Wood, 0.9, 0.4), 0.19);
    }

    /// <summary>The barrel turns for as long as the key does, and the shackle jumps.</summary>
    static Clip Unlock(Random random)
    {
        var turn = random.Impulses(0.3, 700).Filter(Pass.Band, 2600, 1.2).Envelope(Curve((0, 0), (0.15, 1), (0.3, 0.4))).Normalize(0.35);
        return Silence(1)
            .Add(turn)
            .Add(Hit(random, PADLOCK, 1.7, 1, 0.35), 0.3)
            .Add(Hit(random, PADLOCK, 0.8, 0.6, 0.8), 0.335)
            .Add(Hit(random, Material.Wood, 1.3, 0.6), 0.3);
    }

    /// <summary>Key and lock go up in a puff of talcum powder.</summary>
    static Clip LockPoof(Random random) =>
        Silence(0.9)
            .Add(Elements.Bubble(233, 0.1, 1.1))
            .Add(
                Elements
                    .Wind(random, 0.6, Curve((0, 1500), (0.6, 600)), time => Math.Min(1, time * 120) * Math.Exp(-time / 0.13), 0.7)
                    .Normalize(0.8)
            )
            .Add(Hit(random, PADLOCK, 0.6, 0.13, 0.8), 0.22)
            .Add(Hit(random, PADLOCK, 0.5, 0.08, 0.8), 0.31);

    /// <summary>Something taps on glass, and on the far side a padlock swings against its hasp.</summary>
    static Clip PadlockWags(Random random, int swings)
    {
        // The harder it is pulled at, the more often it swings, and the quicker.
        var (size, pace) = (1.7 - 0.1 * swings, 0.46 / swings);
        var sound = Silence(0.9).Add(Hit(random, Material.Glass, size + 0.4, 1, 0.3, 2));
        for (var (swing, at) = (0, 0.1); swing < swings; swing++, at += pace * random.Between(0.9, 1.1))
            sound.Add(Hit(random, PADLOCK, size, 0.6 / (swing + 1), 0.3).Filter(Pass.Low, 3500), at);

        return sound;
    }

    /// <summary>A magnet lets go with a smack, the glass door swings out, and a toothbrush falls over in its mug.</summary>
    static Clip CabinetOpens(Random random)
    {
        var sound = Silence(1.5).Add(Hit(random, Material.Wood, 1.1)).Add(Hit(random, Material.Glass, 2, 0.4, 0.4, 2), 0.01);
        sound.Add(Tone(0.3, time => 520 + 260 * time + 12 * Math.Sin(time * 200), Curve((0, 0), (0.12, 0.12), (0.3, 0))), 0.08);
        sound.Add(Hit(random, Material.Wood, 1.5, 0.5, 0.8, 2), 0.55);
        return sound
            .Add(Hit(random, Material.Glass, 1.3, 0.4, 0.3), 0.7)
            .Add(Hit(random, Material.Plastic, 0.7, 0.3), 0.7)
            .Add(Hit(random, Material.Glass, 1.25, 0.25, 0.3), 0.8);
    }

    /// <summary>A room as heavy as a room rolls a quarter of the way round; whatever is loose in it goes along.</summary>
    static Clip DrumTurns(Random random)
    {
        const double TRAVEL = 2.6;
        var speed = Curve((0, 0), (0.8, 1), (1.9, 0.9), (TRAVEL, 0));
        var force = random
            .Noise(TRAVEL + 0.5)
            .Envelope(_ => 0.4)
            .Add(random.Impulses(TRAVEL + 0.5, 160), 0, 2)
            .Filter(Pass.Low, time => 160 + 420 * speed(time))
            .Envelope(speed);
        var sound = Silence(3.8).Add(new Body(Material.Wood, 3.8).Excite(force, 0.3, 1.2).Filter(Pass.High, 55).Normalize(0.8));
        for (var time = 0.5; time < TRAVEL; time += random.Between(0.1, 0.3))
            sound.Add(
                random.Next(3) == 0
                    ? Hit(random, Material.Glass, random.Between(1, 1.6), 0.16, 0.4)
                    : Hit(random, Material.Stone, random.Between(0.9, 1.6), 0.25),
                time
            );

        return sound
            .Add(Hit(random, Material.Wood, 3.8, 1, 1.3, 3), TRAVEL)
            .Add(Pipe(random, 2.2, 0.25), TRAVEL + 0.03)
            .Add(Elements.Bubble(150, 0.16, 1.2), TRAVEL + 0.3, 0.35)
            .WithReverb(0.9, 0.1);
    }

    /// <summary>A knock that walks away along the pipe, round a corner, and up.</summary>
    static Clip PipeKnocks(Random random)
    {
        var sound = Silence(2);
        foreach (var (i, at) in ((double[])[0, 0.16, 0.3, 0.62, 0.76, 0.9, 1.04]).Index())
            sound.Add(Pipe(random, i < 3 ? 1 : 1.335 - 0.09 * i, 1 - 0.11 * i, 0.6).Filter(Pass.Low, 6000 - 700 * i), at);

        return sound.WithReverb(0.8, 0.1);
    }

    /// <summary>Air leaves rubber by a hole that is too small for it, and takes the occasion to speak.</summary>
    static Clip JacketDeflates(Random random)
    {
        const double SECONDS = 1.7;
        var lips = Silence(SECONDS + 0.1);
        var pace = Curve((0, 190), (0.3, 150), (0.8, 175), (1.3, 95), (SECONDS, 38));
        for (var time = 0.02; time < SECONDS; time += random.Between(0.94, 1.06) / pace(time))
            lips[Samples(time)] = random.Between(0.7, 1);

        var flap = new Body(Material.Cloth with { Modes = [1, 2.3, 3.9, 6.1], Pitch = 262, Ring = 0.02 })
            .Excite(lips, 0.3)
            .Add(((double[])lips.Clone()).Filter(Pass.Band, 900, 1.2), 0, 0.4)
            .Normalize();
        return Silence(SECONDS + 0.3)
            .Add(Elements.Bubble(523, 0.05, 1.6), 0, 0.7)
            .Add(flap.Envelope(Curve((0, 0.4), (0.15, 1), (1.2, 0.7), (SECONDS, 0.2))), 0.02)
            .Add(
                Elements.Wind(random, SECONDS, Curve((0, 2600), (SECONDS, 900)), Curve((0, 0), (0.05, 1), (SECONDS, 0))).Normalize(0.16),
                0.02
            );
    }

    /// <summary>Air between tiles, and the boiler's hum.</summary>
    static Clip TiledRoom(Random random)
    {
        const double LOOP = 12;
        return new Clip(Air(), Air());

        double[] Air() =>
            random
                .Noise(LOOP + 3)
                .Filter(Pass.Band, 330, 0.8)
                .CrossfadeLoop(LOOP)
                .Normalize(0.022)
                .Add(Tone(LOOP, _ => 1398 / LOOP, time => 0.003 * (1 + 0.5 * Math.Sin(Math.Tau * time / 6))));
    }

    /// <summary>One to three drops on stone.</summary>
    static double[] Drip(Random random)
    {
        var (drops, pitch) = (random.Next(1, 4), random.Between(690, 1180));
        var sound = Silence(0.9 * drops);
        for (var drop = 0; drop < drops; drop++)
            sound
                .Add(Elements.Bubble(pitch * random.Between(0.97, 1.03), 0.05, 0.7), 0.8 * drop)
                .Add(Hit(random, Material.Stone, 0.9, 0.25), 0.8 * drop);

        return sound;
    }

    static double[] PipeClearsItsThroat(Random random)
    {
        var size = random.Between(1.6, 2.2);
        return Silence(1.2)
            .Add(Pipe(random, size, 1, 0.5))
            .Add(Pipe(random, size, 0.8, 0.5), 0.2)
            .Add(Pipe(random, 1.2 * size, 0.9, 0.5), random.Between(0.45, 0.65))
            .Filter(Pass.Low, 1500);
    }

    /// <summary>The room is a drum on rollers.</summary>
    static double[] DrumSettles(Random random) => Machines.Thud(random, 3, 0).Left.Filter(Pass.Low, 400);

    /// <summary>
    /// Somebody whistles an aria in the tub, because it sounds so good in there. 28 bars; the soap gets away before the last four.
    /// </summary>
    static Clip TubAria(Random random)
    {
        const string VERSE = "Bb6 | Gm7 | Cm7 | F7 | Bb6 | Bb7 | Eb6 | F7",
            BRIDGE = "Eb6 | Edim | Bb6 | G7 | C7 | C7 | F7 | F7";
        const string ARIA =
            "D5/1.5 F5/.5 A#5/2 | A#5/1 G5/1 D5/2 | D#5/1.5 G5/.5 C6/2 | A5/3 -/1 | F5/1.5 A#5/.5 D6/2 | D6/1 A#5/1 G#5/2 | G5/1 A#5/1 D#6/1 C6/1 | C6/2.5 -/1.5";
        const string CLIMB =
            "D#6/2 C6/1 A#5/1 | A#5/3 -/1 | D6/2 A#5/2 | B5/3 -/1 | C6/1 A#5/1 G5/1 E5/1 | G5/3 -/1 | A5/1 C6/1 D#6/1 C6/1 | F6/3 -/1";

        var band = new Band(random, $"{VERSE} | {BRIDGE} | {VERSE} | Bb6 | Gm7 | Cm7 | F7", 4, 100, 0.6)
        {
            RoomSeconds = 3.4,
            RoomLevel = 1.9,
        };
        band.Whistle(0, ARIA, 0.11);
        band.Whistle(8, CLIMB, 0.11);
        band.Whistle(16, ARIA, 0.11);
        band.Whistle(26, "-/2 G5/1 A#5/1 | A5/1.5 -/2.5", 0.1);
        band.Bass(0, 28, walks: false, 0.75);
        band.Chimes(8, 16, "1/.5 3/.5", 0.13);
        band.Drum(0, 28, "1 3", () => Elements.Bubble(random.Between(640, 740), 0.05, 0.7), 0.45, 0.2, 0.5);
        // The back wants scrubbing, too.
        band.Brushes(0, 28, "13", 0.4);

        // Soap: it squeaks out of the hand, and lands in the water.
        band.Play(Tone(0.2, time => 800 + 3200 * time, Curve((0, 0), (0.1, 1), (0.2, 0))), 96.5, 0.3, 0.06, 0.4);
        band.Play(Elements.Bubble(165, 0.17, 1.4).Normalize(), 98, 0.3, 0.32, 0.4);
        band.Play(Elements.Bubbles(random, 0.6, 60, 300, 1200, time => 1 - time / 0.6).Normalize(), 98.2, 0.3, 0.1, 0.4);
        return band.Render();
    }
}
