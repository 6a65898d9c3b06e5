using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The dinosaur wing: bones that are nearly a marimba, a catapult of wood and rope, and a clockwork caveman at his fire.</summary>
public sealed class DinosaurSounds() : SoundTable("museum")
{
    static readonly Material BONE = new()
    {
        Modes = [1, 2.76, 5.4, 8.9],
        Pitch = 698,
        Ring = 0.13,
        Damping = 0.35,
        Contact = 0.0003,
        Grit = 0.15,
    };
    static readonly Material GLASS_CASE = Material.Glass with { Pitch = 1760, Ring = 0.8 };
    static readonly Voice CAVEMAN = new()
    {
        Pitch = 104,
        Size = 1.14,
        Breath = 0.12,
        Buzz = 0.3,
    };
    static readonly Voice DINOSAUR = new()
    {
        Pitch = 82,
        Size = 1.5,
        Breath = 0.35,
        Buzz = 0.55,
    };

    public override Sound[] Sounds =>
        [
            new("Dino_Shake", COLLIDE, 1, Shake),
            new("Dino_Crash", BREAK, 1, Crash),
            new("Dino_Rebuild", CONTROL, 1, Rebuild),
            new("Dino_Crash_Marimba", SIGNAL, 1, CrashMarimba),
            new("Dino_Marimba_Single", SIGNAL, 1, random => Marimba(random, 1.2, (69, 0))),
            new("Dino_Marimba_Chord", SIGNAL, 1, random => Marimba(random, 1.4, (65, 0), (69, 0.006), (72, 0.012))),
            new("Dino_Marimba_Success", SIGNAL, 1, random =>
                Marimba(random, 2, (60, 0), (65, 0.09), (69, 0.18), (72, 0.27), (77, 0.4), (84, 0.46))
            ),
            new("Dino_Bone_Attached", CONTROL, 1, BoneAttached),
            new("Dino_Move", CONTROL, 1, Move),
            new("Dino_Roar", CREATURE, 1, Roar),
            new("BoneCase_Open", CONTROL, 1, random => Lid(random, opens: true)),
            new("BoneCase_Close", CONTROL, 1, random => Lid(random, opens: false)),
            new("BoneCase_Ascend", MOTOR_END, 1, random => Cushion(random, rises: true)),
            new("BoneCase_Descend", MOTOR_END, 1, random => Cushion(random, rises: false)),
            new("BoneCase_Beams_On", CONTROL, 1, random => Beams(random, areOn: true)),
            new("BoneCase_Beams_Off", CONTROL, 1, random => Beams(random, areOn: false)),
            new("BoneCase_Beams_Trip", SIGNAL, 1, Trip),
            new("Dino_Catapult_Fire", WONDER, 1, CatapultFire),
            new("Dino_Catapult_Wobble", CONTROL, 1, CatapultWobble),
            new("Dino_Catapult_Settle", CONTROL, 1, CatapultSettle),
            new("Dino_Scaffolding_Movement_Loop", MOTOR, 1, Track),
            new("Woosh_Throw", WONDER, 1, BoneFlight),
            new("Splat_Soft", COLLIDE, 3, Poke),
            new("Fire_Cook", PLACE, 1, Sizzle),
            new("Campfire_Ignite", WONDER, 1, Ignite),
            new("Campfire_Loop", PLACE, 1, Campfire),
            new("Caveman_Grunt", CREATURE, 3, Grunt),
            new("Caveman_Burp", CREATURE, 3, Burp),
            new("Caveman_Shiver", CREATURE, 1, Shiver),
            new("Caveman_Sticks", COLLIDE, 1, Sticks),
            new("Caveman_Kick", COLLIDE, 1, Kick),
        ];

    static double[] Bone(Random random, double size, double level, double held = 1) => Hit(random, BONE, size, level, held);

    /// <summary>Notes on the ribs, each a pitch and the second at which it is struck.</summary>
    static double[] Marimba(Random random, double seconds, params (int Pitch, double At)[] notes)
    {
        var sound = Silence(seconds);
        foreach (var (pitch, at) in notes)
        {
            var rib = new Material
            {
                Modes = [1, 3.98, 9.6],
                Pitch = Band.Frequency(pitch),
                Ring = 0.85,
                Damping = 0.5,
                Contact = 0.0007,
                Grit = 0.1,
            };
            sound.Add(new Body(rib).Strike(random).Normalize(), at).Add(Bone(random, 0.8, 0.2, 0.5), at);
        }

        return sound;
    }

    /// <summary>Bones tremble on their wires, more and more of them.</summary>
    static Clip Shake(Random random)
    {
        var sound = Silence(1.1);
        for (var time = 0.0; time < 0.85; time += 0.055 - 0.025 * time)
            sound.Add(Bone(random, random.Between(0.6, 1.6), (0.35 + 0.65 * time) * random.Between(0.6, 1), 0.6), time);

        return sound.Add(Tone(0.9, time => 262 + 20 * Math.Sin(time * 70), Curve((0, 0), (0.6, 0.07), (0.9, 0))));
    }

    /// <summary>The spine goes first, the ribs follow, and the skull spins on its crown until it has had enough.</summary>
    static Clip Crash(Random random)
    {
        var sound = Silence(2.6).Add(Bone(random, 3.4, 1, 1.5)).Add(Hit(random, Material.Wood, 3, 0.7, 1.2, 2));
        for (var (time, gap) = (0.03, 0.02); time < 1.05; time += gap * random.Between(0.6, 1.5), gap *= 1.09)
            sound.Add(Bone(random, random.Between(0.6, 2.4), 0.75 * (1.15 - time) * random.Between(0.5, 1)), time);

        for (var (time, gap) = (1.1, 0.15); time < 2.3; time += gap, gap *= 0.87)
        {
            sound.Add(Bone(random, 1.7, 0.32 * (2.5 - time), 0.7), time);
            if (gap < 0.025)
                break;
        }

        return sound.WithReverb(0.8, 0.08);
    }

    /// <summary>One bone finds the next, ever faster, up to a small toe that snaps in last.</summary>
    static Clip Rebuild(Random random)
    {
        var sound = Silence(1.7);
        var (time, size) = (0.02, 2.6);
        for (var gap = 0.15; time < 1.1; time += gap, gap = Math.Max(0.035, gap * 0.88), size = Math.Max(0.5, size * 0.9))
            sound.Add(Bone(random, size, 0.5 + 0.3 * time), time).Add(Hit(random, Material.Wood, size * 0.5, 0.25, 0.4), time + 0.008);

        return sound.Add(Bone(random, 0.45, 1), time + 0.16).Add(Elements.Bubble(523, 0.06, 1), time + 0.16, 0.4);
    }

    /// <summary>What falls on a marimba plays one: down the ribs, and a wrong note to end on.</summary>
    static Clip CrashMarimba(Random random)
    {
        var notes = new List<(int, double)>();
        foreach (var (i, pitch) in ((int[])[84, 81, 82, 77, 74, 76, 72, 69, 65, 67, 60]).Index())
            notes.Add((pitch, 0.075 * i + random.Between(0, 0.03)));

        return Marimba(random, 2.2, [.. notes, (54, 1.1)]);
    }

    /// <summary>The joint pops in, a pin turns, and the whole leg says F.</summary>
    static Clip BoneAttached(Random random) =>
        Silence(1.3)
            .Add(Bone(random, 1.6, 0.8))
            .Add(Elements.Bubble(349, 0.07, 1.3), 0.035, 0.8)
            .Add(Machines.Detent(random, 0.7).Left.Normalize(0.5), 0.1)
            .Add(Marimba(random, 1.1, (65, 0)), 0.1, 0.8);

    /// <summary>The wires take the weight with a creak, and every joint from neck to tail clacks once.</summary>
    static Clip Move(Random random)
    {
        const double SECONDS = 1.3;
        var (pull, slips) = (Curve((0, 0), (0.3, 1), (0.9, 0.6), (SECONDS, 0)), Silence(SECONDS + 0.2));
        for (var time = 0.0; time < SECONDS - 0.01; time += random.Between(0.9, 1.1) / (38 + 70 * pull(time)))
            slips[Samples(time)] = pull(time) * random.Between(0.6, 1);

        var sound = Silence(1.9).Add(new Body(Material.Wood, 0.9).Excite(slips, 0.3, 0.4).Normalize(0.6));
        for (var joint = 0; joint < 11; joint++)
            sound.Add(Bone(random, 2.2 - 0.14 * joint, joint == 0 ? 1 : 0.7, 0.8), 0.12 + 0.1 * joint);

        return sound;
    }

    /// <summary>A very large voice out of a chest with nothing in it: the ribs rattle along, and the jaw snaps shut.</summary>
    static Clip Roar(Random random)
    {
        const double SECONDS = 2.3;
        var voice = DINOSAUR.Say(
            random,
            [('g', 0), ('r', 0.04), ('a', 0.2), ('o', 1.3), ('r', 1.9), ('.', 2.1)],
            Curve((0, -3), (0.5, 9), (1.2, 7), (2.1, -4)),
            SECONDS
        );
        var flutter = random.SmoothNoise(SECONDS, 26);
        var sound = Silence(3).Add(voice.Envelope(time => 0.55 + 0.45 * flutter(time)).Normalize());
        for (var time = 0.25; time < 2; time += random.Between(0.03, 0.07))
            sound.Add(Bone(random, random.Between(0.8, 1.8), 0.22, 0.5), time);

        return sound.Add(Bone(random, 2, 0.9), 2.25).Add(Bone(random, 1.4, 0.4), 2.33).WithReverb(1.2, 0.14);
    }

    /// <summary>A brass catch and a pane in felt. Opening, the rim rings free; closing, the felt puts a finger on it.</summary>
    static Clip Lid(Random random, bool opens)
    {
        var sound = Silence(1.2);
        if (opens)
            return sound
                .Add(Hit(random, Material.Metal, 0.6, 0.8, 0.1))
                .Add(Hit(random, GLASS_CASE, 1, 0.7), 0.06)
                .Add(Elements.Wind(random, 0.3, Curve((0, 600), (0.3, 1900)), Curve((0, 0), (0.15, 1), (0.3, 0))).Normalize(0.25), 0.05);

        return sound
            .Add(Elements.Wind(random, 0.14, Curve((0, 1900), (0.14, 700)), Curve((0, 0), (0.1, 1), (0.14, 0))).Normalize(0.25))
            .Add(Hit(random, Material.Cloth, 1, 0.6), 0.12)
            .Add(Hit(random, GLASS_CASE, 1.35, 1, 0.15), 0.13)
            .Add(Hit(random, Material.Metal, 0.7, 0.7, 0.08), 0.22);
    }

    /// <summary>The bone's cushion on its little lift: a ratchet of brass, and glass that hums along from A to F or back.</summary>
    static Clip Cushion(Random random, bool rises)
    {
        var travel = rises ? 1 : 0.7;
        var height = rises ? Curve((0, 0), (travel, 1)) : Curve((0, 1), (travel, 0));
        var sound = Silence(travel + 0.5);
        for (var tooth = 0; tooth < 12; tooth++)
        {
            var at = travel * tooth / 12;
            sound.Add(Hit(random, Material.Metal, 0.95 - 0.4 * height(at), 0.45, 0.05), at);
        }

        foreach (var (pitch, gain) in ((double, double)[])[(440, 0.13), (1020, 0.05)])
            sound.Add(Tone(travel, time => pitch * Math.Pow(1.587, height(time)), Curve((0, 0), (0.2, gain), (travel, 0))));

        return rises
            ? sound.Add(Hit(random, GLASS_CASE, 1.1, 0.7, 0.5, 2), travel)
            : sound.Add(Hit(random, Material.Cloth, 1.2, 1), travel).Add(Hit(random, Material.Wood, 1.6, 0.6), travel);
    }

    /// <summary>
    /// Four glass rods, one after the other: lit, they ring upwards over a hum. Put out, each gets a felt finger, and the hum runs down.
    /// </summary>
    static Clip Beams(Random random, bool areOn)
    {
        var sound = Silence(1);
        for (var rod = 0; rod < 4; rod++)
            sound.Add(Hit(random, GLASS_CASE, areOn ? 1.7 - 0.25 * rod : 1.1 + 0.3 * rod, 0.7, areOn ? 0.6 : 0.12), 0.06 * rod);

        var pitch = areOn ? Curve((0, 220), (0.25, 440)) : Curve((0, 440), (0.45, 110));
        sound.Add(Tone(0.5, time => pitch(time) + 9 * Math.Sin(time * 150), Curve((0, 0), (0.03, 0.3), (0.5, 0))));
        return areOn ? sound : sound.Add(Hit(random, Material.Cloth, 1.2, 0.8), 0.42);
    }

    /// <summary>A finger on a string of light: it snaps, spits, and all the glass in the case complains.</summary>
    static Clip Trip(Random random)
    {
        var sound = Silence(1.2).Add(Hit(random, GLASS_CASE, 0.8, 0.8, 0.8, 0.6));
        foreach (var (partial, gain) in ((double, double)[])[(1, 0.7), (1.06, 0.5), (2.1, 0.3)])
            sound.Add(
                Tone(
                    0.5,
                    time => partial * (233 + 900 * Math.Exp(-time / 0.03)),
                    time => gain * Math.Min(1, time * 700) * Math.Exp(-time / 0.14)
                )
            );

        sound.Add(Effects.Crackle(random, 0.45, 70).Envelope(time => Math.Exp(-time / 0.16)).Normalize(0.5), 0.03);
        for (var pane = 0; pane < 5; pane++)
            sound.Add(Hit(random, GLASS_CASE, random.Between(0.9, 1.5), 0.3, 0.3), 0.08 + 0.07 * pane);

        return sound;
    }

    /// <summary>The catch lets go, and the arm hits its bar before anybody has seen it move.</summary>
    static Clip CatapultFire(Random random) =>
        Silence(1)
            .Add(Hit(random, Material.Wood, 0.6, 0.5, 0.4))
            .Add(Effects.Whoosh(random, 0.14, 1300).Left.Normalize(0.7), 0.01)
            .Add(Hit(random, Material.Wood, 2.7, 1, 1.4, 1.4), 0.1)
            .Add(Hit(random, Material.Cloth, 0.8, 0.5), 0.1)
            .Add(Elements.Bubble(175, 0.12, 0.9).Normalize(0.5), 0.1);

    /// <summary>A long ruler over the edge of a desk.</summary>
    static Clip CatapultWobble(Random random)
    {
        var sound = Silence(1.2);
        for (var (time, gap, level) = (0.0, 0.052, 1.0); time < 0.9; time += gap, gap *= 0.965, level *= 0.86)
            sound.Add(Hit(random, Material.Wood, 1.9 - 0.7 * time, level, 0.4, 2), time);

        return sound.Add(Tone(1, time => 131 + 90 * time + 24 * Math.Sin(Math.Tau * 17 * time), time => 0.55 * Math.Exp(-time / 0.22)));
    }

    /// <summary>The arm falls back and bounces as the game moves it, each time lower; then the rope sighs.</summary>
    static Clip CatapultSettle(Random random)
    {
        const double FALL = 0.7,
            LATE = 0.1; // the sound starts a tenth of a second after the fall
        var sound = Silence(1.1)
            .Add(Elements.Wind(random, 0.2, Curve((0, 400), (0.2, 900)), Curve((0, 0.3), (0.14, 1), (0.2, 0))).Normalize(0.12));
        foreach (var (way, level) in ((double, double)[])[(1 / 2.75, 1), (2 / 2.75, 0.5), (2.5 / 2.75, 0.25), (1, 0.12)])
            sound
                .Add(Hit(random, Material.Wood, 2.2, level), FALL * way - LATE)
                .Add(Hit(random, Material.Wood, 0.9, 0.4 * level, 0.5), FALL * way - LATE + 0.012);

        return sound.Add(Elements.Rustle(random, 0.3, 800).Normalize(0.16), 0.6);
    }

    /// <summary>A ratchet and wooden wheels along the ceiling, over a joint now and then; one pulley has a mouse in it.</summary>
    static Clip Track(Random random)
    {
        const double LOOP = 2;
        var force = random.Noise(LOOP + 0.8).Envelope(_ => 0.3).Add(random.Impulses(LOOP + 0.8, 200), 0, 2).Filter(Pass.Low, 700);
        var events = Silence(LOOP + 0.6);
        foreach (var at in (double[])[0.2, 0.31, 1.2, 1.31])
            events.Add(Hit(random, Material.Wood, 2.1, 1, 0.8, 1.4), at);
        for (var tooth = 0; tooth < 16; tooth++)
            events.Add(Hit(random, Material.Wood, 0.7, 0.35, 0.5), LOOP * tooth / 16 + 0.03);
        foreach (var (at, pitch) in ((double, double)[])[(0.6, 880), (1.6, 932)])
            events.Add(
                Tone(0.19, time => pitch * (1 + 0.9 * time) + 30 * Math.Sin(time * 260), Curve((0, 0), (0.07, 0.14), (0.19, 0))),
                at
            );

        return new Body(Material.Wood, 2.6)
            .Excite(force, 0.3, 0.5)
            .Filter(Pass.High, 60)
            .CrossfadeLoop(LOOP)
            .Normalize(0.4)
            .Add(events.WrapLoop(LOOP));
    }

    /// <summary>A bone turns over in the air, ever more slowly.</summary>
    static Clip BoneFlight(Random random)
    {
        const double SECONDS = 0.85;
        var turn = 0.0;
        var air = Elements.Wind(random, SECONDS, Curve((0, 500), (0.3, 1200), (SECONDS, 420)), Curve((0, 0), (0.1, 1), (SECONDS, 0)), 1.8);
        for (var i = 0; i < air.Length; i++)
        {
            turn += (13 - 7 * i / (double)air.Length) / RATE;
            air[i] *= 0.25 + 0.75 * Math.Pow(Math.Sin(Math.PI * turn), 2);
        }

        return air;
    }

    /// <summary>A finger in a roast: it gives, and comes back.</summary>
    static Clip Poke(Random random) =>
        Silence(0.4)
            .Add(Hit(random, Material.Cloth, 0.55, 0.8, 0.7, 0.6))
            .Add(Elements.Squelch(random, 0.12, random.Between(300, 360)).Normalize(0.7), 0.005)
            .Add(Elements.Bubble(random.Between(220, 260), 0.09, -0.35), 0.13, 0.5);

    /// <summary>Fat drips, and each drip hisses.</summary>
    static Clip Sizzle(Random random)
    {
        const double LOOP = 4;
        var drips = Silence(LOOP + 1);
        for (var drip = 0; drip < 9; drip++)
        {
            var at = LOOP * (drip + random.Between(0.1, 0.8)) / 9;
            drips.Add(
                Elements
                    .Wind(random, 0.5, Curve((0, 4200), (0.5, 2400)), time => Math.Min(1, time * 200) * Math.Exp(-time / 0.11), 0.9)
                    .Normalize(random.Between(0.3, 0.9)),
                at
            );
            drips.Add(Elements.Bubble(random.Between(500, 800), 0.03, 1), at, 0.5);
        }

        var spit = random.Impulses(LOOP + 1, 220).Filter(Pass.Band, 2700, 1.2).CrossfadeLoop(LOOP).Normalize(0.5);
        return drips
            .WrapLoop(LOOP)
            .Add(spit)
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 2300, 0.8).CrossfadeLoop(LOOP).Normalize(0.12))
            .Filter(Pass.Low, 7000);
    }

    /// <summary>Twigs catch one after the other, then the whole pit says whoomp.</summary>
    static Clip Ignite(Random random)
    {
        var sound = Silence(1.8);
        foreach (var (at, level) in ((double, double)[])[(0, 0.25), (0.14, 0.4), (0.25, 0.5)])
            sound.Add(
                Elements.Wind(random, 0.3, Curve((0, 700), (0.08, 1300), (0.3, 500)), Curve((0, 0), (0.04, 1), (0.3, 0))).Normalize(level),
                at
            );

        sound.Add(
            Elements.Wind(random, 1.2, Curve((0, 90), (0.14, 330), (1.2, 120)), Curve((0, 0), (0.1, 1), (0.4, 0.5), (1.2, 0)), 0.8),
            0.36
        );
        return sound.Add(Effects.Crackle(random, 1.2, 45).Normalize(0.45), 0.2);
    }

    /// <summary>Thick logs with time on their hands. Now and then one whistles through a knot.</summary>
    static Clip Campfire(Random random)
    {
        const double LOOP = 7;
        var draught = random.SmoothNoise(LOOP, 2.5);
        var roar = random
            .Noise(LOOP + 1)
            .Filter(Pass.Low, time => 130 + 190 * draught(time % LOOP))
            .Filter(Pass.High, 50)
            .Envelope(time => 0.5 + 0.5 * draught(time % LOOP))
            .CrossfadeLoop(LOOP)
            .Normalize(0.3);
        var events = Effects.Crackle(random, LOOP, 11).Normalize(0.5);
        foreach (var at in (double[])[1.3, 4.6])
            events
                .Add(Hit(random, Material.Wood, 1.3, 0.4, 0.6), at)
                .Add(
                    Elements
                        .Wind(random, 0.9, Curve((0, 1300), (0.5, 1750), (0.9, 1500)), Curve((0, 0), (0.3, 1), (0.9, 0)), 14)
                        .Normalize(0.1),
                    at + 0.1
                );

        return roar.Add(events.WrapLoop(LOOP));
    }

    /// <summary>One of the caveman's three opinions, after which a spring in his back ticks.</summary>
    static Clip Grunt(Random random)
    {
        var (vowel, lift) = ("uoa"[random.Next(3)], random.Between(-5, 6));
        return Silence(0.7)
            .Add(CAVEMAN.Say(random, [('h', 0), (vowel, 0.02), ('g', 0.2), ('.', 0.24)], Curve((0, 0), (0.08, 3), (0.24, lift)), 0.34))
            .Add(Hit(random, Material.Metal, 0.5, 0.14, 0.1), 0.36)
            .Add(Hit(random, Material.Metal, 0.55, 0.1, 0.1), 0.42);
    }

    /// <summary>It starts at the feet, takes its time, and surprises the caveman at the end.</summary>
    static Clip Burp(Random random)
    {
        var length = random.Between(0.5, 0.75);
        var belly = new Voice
        {
            Pitch = 78,
            Size = 1.3,
            Breath = 0.2,
            Buzz = 0.8,
        };
        var rate = random.Between(21, 26);
        var burp = belly.Say(
            random,
            [('b', 0), ('u', 0.03), ('o', 0.15), ('a', length * 0.7), ('p', length), ('.', length + 0.03)],
            Curve((0, 0), (length * 0.4, 5), (length, 9)),
            length + 0.15
        );
        burp.Envelope(time => 0.35 + 0.65 * Math.Pow(Math.Sin(Math.PI * (time * (rate + 10 * time))), 2));
        return Silence(length + 0.4).Add(burp.Normalize()).Add(Elements.Bubble(random.Between(180, 230), 0.09, 1.1), length + 0.07, 0.5);
    }

    /// <summary>Teeth of bone, and a voice that can't hold its note.</summary>
    static Clip Shiver(Random random)
    {
        var voice = CAVEMAN
            .Say(random, [('b', 0), ('r', 0.04), ('u', 0.3), ('r', 0.7), ('.', 1.1)], time => 7 + 1.5 * Math.Sin(Math.Tau * 11 * time), 1.2)
            .Normalize(0.8);
        var sound = Silence(1.5).Add(voice);
        for (var time = 0.1; time < 1.15; time += 0.045)
            sound.Add(Bone(random, time % 0.09 < 0.045 ? 0.5 : 0.6, 0.5, 0.4), time);

        return sound;
    }

    /// <summary>Two sticks, rubbed with hope: there and back, faster, and nothing.</summary>
    static Clip Sticks(Random random)
    {
        var sound = Silence(1.8);
        for (var (stroke, at, length) = (0, 0.0, 0.24); stroke < 8; stroke++, at += length, length *= 0.9)
        {
            var rub = random
                .Noise(length)
                .Envelope(_ => 0.2)
                .Add(random.Impulses(length, 1600), 0, 2)
                .Envelope(Curve((0, 0), (length * 0.4, 1), (length, 0)));
            sound.Add(new Body(Material.Wood, stroke % 2 == 0 ? 0.75 : 0.6).Excite(rub, 0.3, 0.35).Normalize(0.6 + 0.05 * stroke), at);
        }

        return sound.Add(Hit(random, Material.Wood, 0.7, 0.8), 1.5);
    }

    /// <summary>A bare foot meets a beam, and both are sorry.</summary>
    static Clip Kick(Random random) =>
        Silence(1)
            .Add(CAVEMAN.Say(random, [('u', 0), ('o', 0.1), ('.', 0.28)], Curve((0, 2), (0.08, 12), (0.28, 4)), 0.4).Normalize(0.6), 0.22)
            .Add(Hit(random, Material.Cloth, 0.7, 0.9, 1, 0.7))
            .Add(Hit(random, Material.Wood, 2, 1, 1.2, 1.5), 0.004)
            .Add(Tone(0.35, time => 175 + 30 * Math.Sin(Math.Tau * 19 * time), time => 0.3 * Math.Exp(-time / 0.1)), 0.02);
}
