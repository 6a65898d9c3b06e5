/// <summary>
/// The identities of Dozewell's characters whom other classes look up in the <see cref="CharacterManager"/>. Their rows use the same names.
/// </summary>
internal static class DozewellCast
{
    public static CharacterData Gator => Asset<CharacterData>(nameof(Gator));
    public static CharacterData Frog => Asset<CharacterData>(nameof(Frog));
    public static CharacterData Queen => Asset<CharacterData>(nameof(Queen));
    public static CharacterData Merchant => Asset<CharacterData>(nameof(Merchant));
    public static CharacterData Fisherman => Asset<CharacterData>(nameof(Fisherman));
    public static CharacterData Astronaut => Asset<CharacterData>(nameof(Astronaut));
    public static CharacterData BeeKeeper => Asset<CharacterData>(nameof(BeeKeeper));
    public static CharacterData ConstructionBee => Asset<CharacterData>(nameof(ConstructionBee));
}
