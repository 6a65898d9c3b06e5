using static SoundKit.Signal;

namespace SoundKit;

public sealed class RideSounds() : SoundTable("ride")
{
    public override Sound[] Sounds =>
        [
            new("Ambiance_Intro_DrivingLoop", MOTOR, 1, Driving),
            new("Ambiance_Intro_CarCrash", BREAK, 1, Crash),
            new("Ambiance_Intro_CityLoop_Muffled", AMBIENCE, 1, StreetOutside),
            new("Ambiance_Intro_EnterBuilding", CONTROL, 1, GettingOut),
            new("Airbag_Pop", CONTROL, 1, Airbag),
            new("Car_Horn", CONTROL, 1, Horn),
            new("Music_CarRadio", MUSIC, 1, RadioTune),
            Babble(
                "Car",
                new()
                {
                    Pitch = 222,
                    Size = 0.9,
                    Pace = 4.6,
                    Melody = 2,
                    Breath = 0.02,
                    Buzz = 0.18,
                    Consonants = "dnrl",
                    Vowels = "aie",
                    Mood = Mood.Cheerful,
                },
                SmallSpeaker
            ),
        ];

    static double[] SmallSpeaker(double[] sound) => sound.Filter(Pass.High, 260, 0.9).Filter(Pass.Low, 3600, 1);

    /// <summary>Two cylinders in a tin body, tyres on the road, and a joint in it every second and a half.</summary>
    static Clip Driving(Random random)
    {
        const double LOOP = 6; // seconds
        const double STROKES = 22; // strokes a second
        var strokes = Silence(LOOP + 1);
        for (var i = 0; i < LOOP * STROKES; i++)
            strokes.Add(
                new Body(Material.Cardboard, i % 2 == 0 ? 2.1 : 1.8).Strike(random, 1.6).Normalize(i % 2 == 0 ? 0.5 : 0.34),
                (i + 0.5) / STROKES
            );

        for (var at = 0.4; at < LOOP; at += 1.5)
            strokes
                .Add(new Body(Material.Cloth, 1.1).Strike(random).Normalize(0.7), at)
                .Add(new Body(Material.Cloth, 1.2).Strike(random).Normalize(0.5), at + 0.22);

        var tyres = random.Noise(LOOP + 1).Filter(Pass.Band, 520, 1.2).CrossfadeLoop(LOOP).Normalize(0.1);
        // The gears sing an F and its fifth.
        var gears = Tone(LOOP, _ => 175, _ => 0.12).Add(Tone(LOOP, _ => 262, _ => 0.06)).Add(Tone(LOOP, _ => 699, _ => 0.03));
        return strokes.Filter(Pass.High, 60).Filter(Pass.Low, 1100).WrapLoop(LOOP).Add(tyres).Add(gears);
    }

    /// <summary>One blow, bricks that keep falling, and a hubcap that takes its time to lie down.</summary>
    static Clip Crash(Random random)
    {
        var sound = Silence(4.2);
        sound
            .Add(new Body(Material.Cloth, 1.3).Strike(random).Normalize(0.8))
            .Add(new Body(Material.Metal, 4.5).Strike(random, 2, 0.5).Normalize(0.7));
        sound.Add(random.Noise(1.2).Filter(Pass.Low, Curve((0, 3200), (1.2, 300))).Envelope(time => Math.Exp(-4.5 * time)).Normalize(0.7));
        for (var (at, gap) = (0.04, 0.025); at < 1.7; at += gap, gap *= 1.17)
            sound.Add(new Body(Material.Stone, random.Between(2, 4.5)).Strike(random, 1.5).Normalize(0.6 * Math.Exp(-0.8 * at)), at);

        for (var (at, gap) = (1.3, 0.27); gap > 0.018; at += gap, gap *= 0.89)
            sound.Add(new Body(Material.Metal, 1.5).Strike(random, 1.4, 0.35).Normalize(0.1 + 0.6 * gap), at);

        return sound.Filter(Pass.High, 50).WithReverb(0.7, 0.15);
    }

    /// <summary>The street through shut windows: far traffic, a bird, and a motor that ticks as it cools.</summary>
    static Clip StreetOutside(Random random)
    {
        const double LOOP = 16;
        var events = Silence(LOOP + 4);
        for (var at = 0.3; at < LOOP; at += random.Between(0.7, 1.9))
            events.Add(new Body(Material.Metal, random.Between(0.7, 0.9)).Strike(random, 1.5, 0.1).Normalize(0.1), at);

        foreach (var at in (double[])[2.1, 2.3, 2.45, 11.2, 11.4])
            events.Add(Elements.Bubble(random.Between(1700, 2100), 0.09, 0.4).Normalize(0.035), at);

        events.Add(
            Elements.Wind(random, 3.5, Curve((0, 260), (1.7, 520), (3.5, 200)), Curve((0, 0), (1.7, 1), (3.5, 0)), 1.5).Normalize(0.16),
            5.5
        );
        var looped = events.WrapLoop(LOOP);
        return new Clip(Side(), Side());

        double[] Side() =>
            random.Noise(LOOP + 3).Filter(Pass.Low, 260).Filter(Pass.High, 70).CrossfadeLoop(LOOP).Normalize(0.12).Add(looped);
    }

    /// <summary>The door unlatches and groans; two steps over rubble; the door falls off.</summary>
    static Clip GettingOut(Random random) =>
        Silence(2)
            .Add(Machines.Latch(random).Left.Normalize(0.8))
            .Add(Foley.Squeak(random).Left.Normalize(0.3), 0.15)
            .Add(Foley.Gravel(random, 0.2).Left.Normalize(0.5), 0.65)
            .Add(Foley.Gravel(random, 0.24).Left.Normalize(0.45), 1)
            .Add(new Body(Material.Metal, 3.6).Strike(random, 2, 0.4).Normalize(0.8), 1.35);

    /// <summary>A short breath into a paper bag, and the squeak of its seam.</summary>
    static Clip Airbag(Random random) =>
        Silence(0.55)
            .Add(Elements.Wind(random, 0.22, Curve((0, 500), (0.22, 1900)), Curve((0, 0), (0.18, 1), (0.22, 0)), 2).Normalize(0.5))
            .Add(new Body(Material.Cardboard, 0.9).Strike(random, 1.5).Normalize(), 0.19)
            .Add(Elements.Bubble(620, 0.16, 0.7).Normalize(0.3), 0.24);

    /// <summary>Two reeds a third apart, no larger than the car.</summary>
    static Clip Horn(Random random)
    {
        const double LENGTH = 0.5; // seconds
        var horn = Silence(LENGTH);
        foreach (var pitch in (double[])[415, 523])
        {
            for (var partial = 1; partial <= 7; partial++)
                horn.Add(Tone(LENGTH, time => partial * pitch * (1 - 0.05 * Math.Exp(-30 * time)), _ => 1.0 / partial));
        }

        return horn.Filter(Pass.Band, 900, 0.7)
            .Envelope(Curve((0, 0), (0.02, 1), (0.16, 0.9), (0.19, 0.05), (0.24, 0.05), (0.26, 1), (0.42, 0.9), (LENGTH, 0)));
    }

    /// <summary>Morning radio that has never heard of walls. The ride ends in its first half.</summary>
    static Clip RadioTune(Random random)
    {
        const string CHORDS = "C6 | A7 | Dm7 | G7 | C6 | C7 | F6 | G7";
        const string CALL = "G5/.5 A5/.5 C6/1 E6/1 C6/1 | C#6/1.5 A5/.5 E5/2 | F5/.5 A5/.5 D6/1 C6/1 A5/1 | B5/1.5 G5/.5 D5/1 -/1 |";

        var band = new Band(random, $"{CHORDS} | {CHORDS}", 4, 132, 0.62);
        band.Whistle(0, $"{CALL} E5/.5 G5/.5 C6/1 E6/1 C6/1 | A#5/1.5 G5/.5 E6/2 | D6/1 C6/1 A5/1 F5/1 | G5/2 -/2", 0.2);
        band.Mallets(8, $"{CALL} E5/1 G5/1 C6/2 | E5/1 G5/1 A#5/2 | A5/1 C6/1 D6/1 C6/1 | B5/1 G5/1 -/2");
        band.Organ(0, 16, "1/.45 2.5/.3 3/.45", 0.07);
        band.Bass(0, 16, walks: true);
        band.Brushes(0, 16, "13");
        return band.Render();
    }
}
