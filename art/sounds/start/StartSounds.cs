namespace SoundKit;

public sealed class StartSounds() : SoundTable("start")
{
    public override Sound[] Sounds => [new("Jingle_Sunrise", JINGLE, 1, SunriseTune)];

    /// <summary>The sun comes up, brings six letters along, and somebody says hello.</summary>
    static Clip SunriseTune(Random random)
    {
        var band = new Band(random, "F6 | F6 | F6", 4, 150, 0.5);
        band.Whistle(0, "C5/.8 F5/.8 -/.4", 0.14);
        band.Mallets(0, "-/1.75 F4/.25 A4/.25 C5/.25 D5/.25 F5/.25 A5/.25 C6/.25 F6/.5", 0.5);
        band.Organ(0, 1, "3.5/1.6", 0.05);
        band.Bass(1, 2, walks: false, 0.5);
        return band.Render();
    }
}
