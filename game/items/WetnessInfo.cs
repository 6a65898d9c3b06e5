/// <summary>How wet something is, by what it was last told.</summary>
internal record struct WetnessInfo
{
    /// <summary>Of the liquid that there is most of, 0 to 1.</summary>
    public float amount;

    /// <summary>Since the last report.</summary>
    public float change;

    /// <summary>The liquid's, with the amount as alpha.</summary>
    public Color color;

    public LiquidData.Type lastLiquidType;
}
