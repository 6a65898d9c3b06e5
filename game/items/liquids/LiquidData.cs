/// <summary>The liquids of the game.</summary>
internal sealed class LiquidData : DataAsset
{
    public enum Type { None = 0, Water = 1, Honey = 2, Slushie = 3, Butter = 4 }
}
