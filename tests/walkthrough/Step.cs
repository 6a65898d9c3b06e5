/// <summary>A part of the game that begins and ends with empty hands: the player can quit after it, or start it over.</summary>
/// <param name="Play">Plays it with mouse and keys.</param>
/// <param name="IsDone">What it has achieved, also after a quit. Null for a step that leaves nothing behind.</param>
internal sealed record Step(Action Play, Func<bool>? IsDone = null)
{
    public string Name => Play.Method.Name;

    /// <summary>What it is for has been achieved. False in other levels, which don't have what the question is about.</summary>
    public bool HasResult
    {
        get
        {
            try
            {
                return IsDone?.Invoke() ?? false;
            }
            catch (InvalidOperationException)
            {
                return false;
            }
        }
    }
}
