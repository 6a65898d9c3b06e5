/// <summary>A snapshot of an object's wetness.</summary>
internal record struct WetnessInfo
{
    /// <summary>Amount of the dominant liquid, 0 to 1.</summary>
    public float amount;

    /// <summary>Change in amount since the last update.</summary>
    public float change;

    /// <summary>The liquid's colour, with the amount as alpha.</summary>
    public Color color;

    public LiquidData.Type lastLiquidType;
}
