/// <summary>Glowing tiles in two interleaved sets, which take new colours on alternate beats and fade in between.</summary>
internal sealed class DanceFloor : Component
{
    const float FADE_RATE = 0.8f; // share of the glow that goes each second

    internal required Renderer[] _evenRenderers,
        _oddRenderers;

    /// <summary>The tiles on which the player stands. They stay dark.</summary>
    internal Renderer[] _playerTileRenderers = [];

    /// <summary>
    /// Needs at least one entry, since tiles index into it and IterateIndex takes the remainder by
    /// its length.
    /// </summary>
    internal required Color[] _colors;
    internal readonly Listeners _Listeners = new();

    bool _on;
    /// <summary>
    /// Next palette entry, shared by both sets and never reset. With five colours and four even
    /// tiles, the even set takes 0 to 3 and the odd set goes on with 4, then 0.
    /// </summary>
    int index;
    Routine? _fade;

    public void DanceStart() => Toggle(true);

    public void DanceComplete() => Toggle(false);

    public void Toggle(bool on)
    {
        // A second start would launch another fade routine and lose the handle of the first, which
        // could then not be stopped.
        if (on == _on)
            return;

        _on = on;
        if (on)
        {
            RandomizeColors(_evenRenderers);
            RandomizeColors(_oddRenderers);
            _fade = StartRoutine(FadeTiles());
            return;
        }

        _fade?.Stop();
        SetAllFloorTileColors(Color.BLACK);
    }

    /// <summary>Gives the tiles the next colours of the palette, in order.</summary>
    public void RandomizeColors(Renderer[] renderers)
    {
        foreach (var tile in renderers)
        {
            // A tween still running on the tile would overwrite the new colour.
            Tween.Kill(tile.Id);
            tile.SetInstancedProperty(ShaderProps.EMISSION_COLOR, _colors[index]);
            IterateIndex();
        }
    }

    public void OnBeat(int beat)
    {
        // Beats 1 and 3 recolour the even set, 2 and 4 the odd one. Other numbers change nothing.
        if (_on && beat is >= 1 and <= 4)
            RandomizeColors(beat % 2 == 1 ? _evenRenderers : _oddRenderers);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnDanceStart, DanceStart);
        Hear(_Listeners.OnDanceSuccess, DanceComplete);
        Hear(_Listeners.OnDanceFail, DanceComplete);
        Hear(_Listeners.OnBeat, OnBeat);
    }

    protected override void OnStart() => SetAllFloorTileColors(Color.BLACK);

    void IterateIndex() => index = (index + 1) % _colors.Length;

    void SetAllFloorTileColors(Color color)
    {
        foreach (var tiles in (ReadOnlySpan<Renderer[]>)[_evenRenderers, _oddRenderers, _playerTileRenderers])
        {
            foreach (var tile in tiles)
                tile.SetInstancedProperty(ShaderProps.EMISSION_COLOR, color);
        }
    }

    IEnumerator FadeTiles()
    {
        // Has no end of its own: Toggle(false) stops it.
        while (true)
        {
            Fade(_evenRenderers);
            Fade(_oddRenderers);
            yield return null;
        }
    }

    static void Fade(Renderer[] tiles)
    {
        // Each frame takes a share of what is left, so the glow falls quickly at first and then
        // ever more slowly. A frame of 0.02 seconds takes 1.6 percent, and about 45 percent
        // remains after a second.
        foreach (var tile in tiles)
            tile.SetInstancedProperty(
                ShaderProps.EMISSION_COLOR,
                Color.Lerp(tile.Properties.GetColor(ShaderProps.EMISSION_COLOR), Color.BLACK, FADE_RATE * Time.Delta)
            );
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnDanceStart,
            OnDanceSuccess,
            OnDanceFail;
        public IntEventData? OnBeat;
    }
}
