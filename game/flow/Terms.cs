/// <summary>The texts of the game in the player's language.</summary>
internal static class Terms
{
    public static string Translate(string term) => term == "Time_Minutes" ? "minutes" : term;
}
