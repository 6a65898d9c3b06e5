/// <summary>
/// The identities of those in the CEO's office whom other classes look up in the <see cref="CharacterManager"/>.
/// Their rows use the same names.
/// </summary>
internal static class OfficeCast
{
    public static CharacterData CEO => Asset<CharacterData>("OfficeCEO");

    /// <summary>The CEO's pet.</summary>
    public static CharacterData Perk => Asset<CharacterData>(nameof(Perk));

    public static CharacterData GiantCEO => Asset<CharacterData>(nameof(GiantCEO));
    public static CharacterData GiantPerk => Asset<CharacterData>(nameof(GiantPerk));
    public static CharacterData Tammy => Asset<CharacterData>(nameof(Tammy));
    public static CharacterData Karen => Asset<CharacterData>(nameof(Karen));
    public static CharacterData Bud => Asset<CharacterData>(nameof(Bud));

    /// <summary>Bud, as he runs through the video game.</summary>
    public static CharacterData Runner => Asset<CharacterData>("VideoGameBud");
}
