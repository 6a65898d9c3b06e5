/// <summary>A character's identity: the key in <see cref="CharacterManager"/>, and the terms of its name.</summary>
internal sealed class CharacterData : DataAsset
{
    /// <summary>
    /// The first name, then the last name. The title isn't part of it.
    /// </summary>
    public const string FULL_NAME_FORMAT = "{0} {1}";

    [Term]
    internal string _firstNameToken = "";

    [Term]
    internal string _lastNameToken = "";

    [Term]
    internal string _titleToken = "";

    public string FirstNameToken => _firstNameToken;

    public string LastNameToken => _lastNameToken;

    public string TitleToken => _titleToken;

    /// <summary>
    /// Translated at each read and not kept here, like the other localised names.
    /// </summary>
    public string FirstNameLocalized => Localisation.Translate(_firstNameToken);

    public string LastNameLocalized => Localisation.Translate(_lastNameToken);

    public string TitleLocalized => Localisation.Translate(_titleToken);

    public string FullNameLocalized => string.Format(FULL_NAME_FORMAT, FirstNameLocalized, LastNameLocalized);

    /// <summary>
    /// Lets a character stand in wherever its identity is wanted, as in
    /// CharacterManager.GetCharacter. The character must not be null, since its Data is read.
    /// </summary>
    public static implicit operator CharacterData(CharacterBase character) => character.Data;
}
