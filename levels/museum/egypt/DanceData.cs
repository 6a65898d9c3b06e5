/// <summary>A song of the mummy's dance: its tempo, its music and its moves in order.</summary>
internal sealed class DanceData : DataAsset
{
    const int BEATS_PER_BAR = 4;

    internal int _bpm = 128;

    /// <summary>Plays while the mummy dances.</summary>
    internal required VXMusicTrackData _callTrack;

    /// <summary>
    /// For songs in which the player's answer and the end have music of their own. The game has none yet, and doesn't play them.
    /// </summary>
    internal VXMusicTrackData? _responseTrack,
        _endTrack;

    internal required IReadOnlyList<DanceMoveSet> _danceMoves;

    int _index;

    public enum DanceMove
    {
        Egyptian = 0,
        EgyptianReverse = 1,
        FeverPoint = 10,
        DoublePointUp = 20,
        Eyes = 30,
        DoubleWagUp = 40,
        FlexPoint = 50,
        FlexPointReverse = 51,
        BellyRub = 60,
        Hitchhiker = 70,
        HitchhikerReverse = 71,
        Ballet = 80,
    }

    public VXMusicTrackData CallTrack => _callTrack;

    public VXMusicTrackData? ResponseTrack => _responseTrack;

    /// <returns>Whether moves remain.</returns>
    public bool IncrementDanceMove() => ++_index != _danceMoves.Count;

    public DanceMove GetCurrentDanceMove() => _danceMoves[_index].move;

    public VXMusicTrackData? GetTrack() => _danceMoves[_index].musicTrack;

    public int GetBPM() => _bpm;

    /// <summary>One bar, in seconds.</summary>
    public float GeMoveTime() => 60f / _bpm * BEATS_PER_BAR;

    public float GetResponseTime() => GeMoveTime();

    public void Reset() => _index = 0;

    internal sealed record DanceMoveSet(DanceMove move, VXMusicTrackData? musicTrack = null);
}
