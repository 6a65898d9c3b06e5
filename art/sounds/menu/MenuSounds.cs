namespace SoundKit;

public sealed class MenuSounds() : SoundTable("menu")
{
    public override Sound[] Sounds =>
    [
        new("SaveButtons_Appear", CONTROL, 1, random => Machines.Panel(random, opens: true)),
        new("SaveButtons_Retract", CONTROL, 1, random => Machines.Panel(random, opens: false)),
        new("Trapdoor_Open", CONTROL, 1, random => Machines.TrapDoor(random, opens: true)),
        new("Trapdoor_Close", CONTROL, 1, random => Machines.TrapDoor(random, opens: false)),
    ];
}
