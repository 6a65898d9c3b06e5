/// <summary>The ids by which the classes of the CEO's office find each other's objects.</summary>
internal static class OfficeIds
{
    public static VXInstanceIDData CEO => Id("CEO");
    public static VXInstanceIDData MagicKey => Id("MagicKey");
    public static VXInstanceIDData SpellBook => Id("SpellBook");
    public static VXInstanceIDData Projector => Id("Projector");
    public static VXInstanceIDData ProjectorScreen => Id("ProjectorScreen");
    public static VXInstanceIDData Window => Id("Window");
    public static VXInstanceIDData SummoningTable => Id("SummoningTable");
    public static VXInstanceIDData SecondBattery => Id("SecondBattery");
    public static VXInstanceIDData Cheese => Id("Cheese");
    public static VXInstanceIDData PopcornMachine => Id("PopcornMachine");

    /// <summary>Where Tammy stands when she cleans.</summary>
    public static VXInstanceIDData CleanDeskLocation => Id("CleanDeskLocation");

    /// <summary>Where the straw hat lands.</summary>
    public static VXInstanceIDData HatThrowDestination => Id("HatThrowDestination");

    public static VXInstanceIDData IceBlock => Id("IceBlock");

    /// <summary>Where Bud lands when he comes out of the video game.</summary>
    public static VXInstanceIDData EscapeLocation => Id("EscapeLocation");

    public static VXInstanceIDData WarpTube => Id("WarpTube");
    public static VXInstanceIDData Television => Id("Television");
    public static VXInstanceIDData GameCamera => Id("GameCamera");
    public static VXInstanceIDData Trampoline => Id("Trampoline");

    /// <summary>The straw hat's balloons, 0 to 2, and the high one, 3.</summary>
    public static VXInstanceIDData Balloon(int index) => Id($"Balloon{index}");

    static VXInstanceIDData Id(string name) => Asset<VXInstanceIDData>($"Office_{name}");
}
