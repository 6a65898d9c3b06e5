/// <summary>What is said to the player, from tick to tick. Passing remarks are left out: they may be missed.</summary>
internal sealed class Transcript
{
    // A line stays for longer than this, and looking for it takes time.
    const int INTERVAL = 6; // ticks

    readonly HashSet<string> _lines = [];

    public IReadOnlyCollection<string> Lines => _lines;

    public void OnTick()
    {
        if (Time.Tick % INTERVAL == 0)
            _lines.UnionWith(
                Visit.Bubbles.Where(static bubble => bubble.Type != TextBox.MessageType.AutoAdvance).Select(static bubble => bubble.Text)
            );
    }
}
