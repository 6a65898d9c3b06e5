using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The classroom's machines. The projector is plastic round a hot lamp, and hums on C.</summary>
public sealed class ProjectorSounds() : SoundTable("training")
{
    const double HUM = 131; // Hz

    public override Sound[] Sounds =>
        [
            new("Training_Lights_On", CONTROL, 1, random => Switch(random, isOn: true)),
            new("Training_Lights_Off", CONTROL, 1, random => Switch(random, isOn: false)),
            new("Training_SlideProjector_Loop", MOTOR, 1, Fan),
            new("Training_SlideProjector_Advance", CONTROL, 1, Advance),
            new("Classroom_Ambience_Loop", AMBIENCE, 1, Room),
            Events("Classroom_Ambience", 0.7, BonnetPings, BonnetPings, BonnetPings),
        ];

    /// <summary>A fat relay. The hum winds up and the filament tinks, or the hum sags away.</summary>
    static Clip Switch(Random random, bool isOn)
    {
        var pitch = isOn ? Curve((0, 0.5), (0.35, 1)) : Curve((0, 1), (0.7, 0.4));
        var gain = isOn ? Curve((0, 0), (0.25, 1), (0.7, 0)) : Curve((0, 0), (0.02, 1), (0.7, 0));
        var sound = Silence(0.9)
            .Add(new Body(Material.Plastic, isOn ? 1.1 : 1.7).Strike(random).Normalize(0.7))
            .Add(new Body(Material.Wood, isOn ? 1.5 : 2.2).Strike(random, 1.6).Normalize(), 0.045);
        for (var partial = 1; partial <= 4; partial++)
        {
            var frequency = HUM * partial;
            sound.Add(Tone(0.7, time => frequency * pitch(time), gain), 0.05, 0.2 / partial);
        }

        if (isOn)
            sound.Add(new Body(Material.Glass, 1).Strike(random, 1.5, 0.5).Normalize(0.2), 0.22);

        return sound.WithReverb(0.5, 0.08);
    }

    /// <summary>Air through the vents, and one blade that ticks on its guard.</summary>
    static Clip Fan(Random random)
    {
        const double LOOP = 3;
        const int TURNS = 21;
        var sound = random.Noise(LOOP + 1).Filter(Pass.Band, 750, 0.8).Filter(Pass.Low, 2600).CrossfadeLoop(LOOP).Normalize(0.6);
        for (var partial = 1; partial <= 3; partial++)
        {
            var frequency = HUM * partial;
            sound.Add(Tone(LOOP, _ => frequency, time => 1 + 0.25 * Math.Sin(Math.Tau * time * TURNS / LOOP)), 0, 0.16 / partial);
        }

        var ticks = Silence(LOOP + 1);
        for (var turn = 0; turn < TURNS; turn++)
            ticks.Add(new Body(Material.Plastic, 0.6).Strike(random, 1.6, 0.4).Normalize(random.Between(0.1, 0.2)), LOOP * turn / TURNS);

        return sound.Add(ticks.WrapLoop(LOOP));
    }

    /// <summary>One slide is lifted out, the drum ratchets on, and the next drops into the gate when the picture changes.</summary>
    static Clip Advance(Random random)
    {
        var sound = Silence(0.8)
            .Add(new Body(Material.Plastic, 1.3).Strike(random).Normalize(0.8))
            .Add(Elements.Rustle(random, 0.14, 1800).Normalize(0.25), 0.03);
        for (var tooth = 0; tooth < 3; tooth++)
            sound.Add(new Body(Material.Plastic, 0.8 - 0.06 * tooth).Strike(random, 1.2, 0.5).Normalize(0.35), 0.11 + 0.04 * tooth);

        return sound
            .Add(new Body(Material.Cardboard, 0.7).Strike(random).Normalize(0.6), 0.27)
            .Add(new Body(Material.Wood, 1.3).Strike(random).Normalize(), 0.3)
            .WithReverb(0.4, 0.05);
    }

    /// <summary>A slow ceiling fan, and the clock that never gets past nine.</summary>
    static Clip Room(Random random)
    {
        const double LOOP = 12;
        var clock = Silence(LOOP + 1);
        for (var second = 0; second < LOOP; second++)
            clock.Add(new Body(Material.Wood, second % 2 == 0 ? 0.5 : 0.67).Strike(random, 1.3, 0.6).Normalize(0.4), second + 0.3);

        return Elements.Ambience(clock, LOOP, 0.7, 0.15, () =>
            random
                .Noise(LOOP + 1)
                .Filter(Pass.Low, 420)
                .Filter(Pass.Low, 1400)
                .Filter(Pass.High, 70)
                .CrossfadeLoop(LOOP)
                .Envelope(time => 1 + 0.2 * Math.Sin(Math.Tau * time * 1.5))
                .Normalize(0.5)
                .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1300, 0.4).CrossfadeLoop(LOOP).Normalize(0.08))
        );
    }

    /// <summary>The bonnet of the car in the wall, which is still cooling.</summary>
    static double[] BonnetPings(Random random)
    {
        var sound = Silence(1.8);
        for (var (at, pings) = (0.0, random.Next(1, 4)); pings > 0; pings--, at += random.Between(0.2, 0.6))
            sound.Add(new Body(Material.Metal, random.Between(0.8, 1.2)).Strike(random, 2, 0.4).Normalize(random.Between(0.6, 1)), at);

        return sound.Filter(Pass.Low, 3000);
    }
}
