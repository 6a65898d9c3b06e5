using System.Text.Json;

/// <summary>The texts of the game in the player's language. A term that has no text yet is shown as it is.</summary>
internal static class Terms
{
    const string TABLE = "Terms/English";

    public static string Translate(string term) => Run.Get<State>().Texts.GetValueOrDefault(term, term);

    static Dictionary<string, string> Read()
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(TextResources.Load(TABLE) ?? "{}") ?? [];
        }
        catch (JsonException exception)
        {
            Log.Error($"{TABLE} is no table of texts: {exception.Message}");
            return [];
        }
    }

    sealed class State
    {
        public Dictionary<string, string> Texts { get; } = Read();
    }
}
