/// <summary>
/// Reminds the player, by blinking lamps, that the bathroom turns only on the next ride there: from the choice of another deck on the
/// cabin's model until the bathroom has turned to it. The operator says so at the first choice,
/// and to a player who goes on turning the model. Whoever stops at a deck has chosen it, also while their hand is still at the crank.
/// </summary>
internal sealed class RideReminder : Component
{
    const float BLINK_TIME = 0.45f; // seconds
    const float TIME_TO_CHOOSE = 1; // seconds for which the model shows a deck
    const int CHOICES_BEFORE_ADVICE = 3;

    // A glance between two blinks must not find the lamps dark.
    const float DIM = 0.45f;

    static readonly Color _lit = Color.Hex("#FFC247");

    internal required Renderer[] _Lamps;
    internal required Action _Advise;

    [Hears]
    internal required IntEventData _OnOrientationChosen,
        _OnOrientationChanged;

    /// <summary>Degrees of the model.</summary>
    [Hears]
    internal required TwoFloatEventData _OnModelTurned;

    int _chosen,
        _current,
        _choices,
        _shown;
    float _shownSince;
    bool _isAdvised;
    Routine? _blinking;

    protected override void OnEnable()
    {
        Hear(_OnOrientationChosen, OnChosen);
        Hear(_OnOrientationChanged, OnChanged);
        Hear(_OnModelTurned, OnModelTurned);
    }

    protected override void OnStart() => SetDue(false);

    protected override void OnTick()
    {
        if (_shown != _chosen && Time.Now > _shownSince + TIME_TO_CHOOSE)
            OnChosen(_shown);
    }

    void OnModelTurned(float degrees, float _)
    {
        const int DECKS = 4;
        var shown = ((int)MathF.Round(degrees * DECKS / 360) + DECKS) % DECKS;
        if (shown != _shown)
            (_shown, _shownSince) = (shown, Time.Now);
    }

    void OnChosen(int orientation)
    {
        _shown = orientation;
        // Crank and gear also report where they have been all along: when they are let go there, and after a load.
        if (orientation == _chosen)
            return;

        _chosen = orientation;
        _choices++;
        var isDue = orientation != _current;
        SetDue(isDue);
        if (!isDue || LevelRestorer.IsRestoring || (_isAdvised && _choices != CHOICES_BEFORE_ADVICE))
            return;

        _isAdvised = true;
        _Advise();
    }

    void OnChanged(int orientation)
    {
        _current = orientation;
        // The bathroom also turns back by itself once the player leaves it. That is no reason to remind the player again.
        if (orientation != _chosen)
            return;

        _choices = 0;
        SetDue(false);
    }

    void SetDue(bool isDue)
    {
        _blinking?.Stop();
        SetGlow(0);
        if (isDue)
            _blinking = StartRoutine(Blink());
    }

    IEnumerator Blink()
    {
        for (var isBright = true; ; isBright = !isBright)
        {
            SetGlow(isBright ? 1 : DIM);
            yield return VXYielders.WaitForSeconds(BLINK_TIME);
        }
    }

    void SetGlow(float share) => _Lamps.SetInstancedProperty(ShaderProps.EMISSION_COLOR, Color.Lerp(Color.BLACK, _lit, share));
}
