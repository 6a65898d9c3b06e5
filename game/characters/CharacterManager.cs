/// <summary>The registry of live characters, by their identity.</summary>
internal static class CharacterManager
{
    static Dictionary<CharacterData, CharacterBase> _characters => Run.Get<State>().Characters;

    public static Dictionary<CharacterData, CharacterBase>.ValueCollection All => _characters.Values;

    public static void Register(CharacterBase character)
    {
        if (!_characters.TryAdd(character.Data, character))
            Log.Error($"A character is already registered as {character.Data.Name}", character);
    }

    /// <summary>Does nothing for a refused duplicate, which must not take the first character's entry with it.</summary>
    public static void Unregister(CharacterBase character)
    {
        if (GetCharacter(character.Data) == character)
            _characters.Remove(character.Data);
    }

    public static CharacterBase? GetCharacter(CharacterData? data) => data is null ? null : _characters.GetValueOrDefault(data);

    public static T? GetCharacter<T>(CharacterData? data)
        where T : CharacterBase => GetCharacter(data) as T;

    sealed class State
    {
        public Dictionary<CharacterData, CharacterBase> Characters { get; } = [];
    }
}

/// <summary>Keeps a character in the <see cref="CharacterManager"/> while it exists.</summary>
internal sealed class CharacterRegistrator : Component
{
    internal required CharacterBase _Character;

    protected override void OnRegister() => CharacterManager.Register(_Character);

    protected override void OnDestroy() => CharacterManager.Unregister(_Character);
}
