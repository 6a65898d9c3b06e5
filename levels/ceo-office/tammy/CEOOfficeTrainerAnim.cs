/// <summary>
/// Turns what happens around Tammy's hat and ears into animator parameters. The hat methods pass
/// each call straight on, while a scrape is also remembered in a flag. That flag rises with the
/// first scrape and falls only in a delayed call, so the end of a scrape does not uncover her ears
/// at once.
/// </summary>
internal sealed class CEOOfficeTrainerAnim : TalkingCharacterAnim
{
    /// <summary>Seconds for which Tammy keeps her ears covered after the last scrape.</summary>
    internal float _playerStopScrapingDelay = 5;

    bool _isPlayerScrapingChalkboard;

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_PLAYER_ATTEMPTING_TO_TAKE_HAT_BOOL,
            AnimHashIDs.PLAYER_ATTEMPT_TO_TAKE_HAT_TRIGGER,
            AnimHashIDs.THROW_HAT_TRIGGER,
            AnimHashIDs.IS_PLAYER_SCRAPING_CHALKBOARD_BOOL,
            AnimHashIDs.PLAYER_SCRAPE_CHALKBOARD_TRIGGER,
        ];

    public void SetPlayerAttemptingToTakeHat(bool isAttempting)
    {
        SetBool(AnimHashIDs.IS_PLAYER_ATTEMPTING_TO_TAKE_HAT_BOOL, isAttempting);
        if (isAttempting)
            SetTriggerThenReset(AnimHashIDs.PLAYER_ATTEMPT_TO_TAKE_HAT_TRIGGER);
    }

    /// <summary>Whether balloons lift Tammy's hat while she wipes.</summary>
    public void SetTugged(bool isTugged) => SetBool(TextHash.Of(TammyGraph.IS_TUGGED), isTugged);

    public void ThrowHat() => SetTrigger(AnimHashIDs.THROW_HAT_TRIGGER);

    public void SetPlayerScrapingChalkboard(bool isScraping)
    {
        // Also while Tammy's ears are still covered: each scrape starts the wait anew.
        CancelCalls(SetPlayerScrapingChalkboardFalse);
        if (!isScraping)
        {
            // With the default delay, a scrape that ends at 2 s is let go at 7 s, unless another
            // at 4 s cancels that call. An end without a scrape schedules nothing.
            if (_isPlayerScrapingChalkboard)
                CallLater(SetPlayerScrapingChalkboardFalse, _playerStopScrapingDelay);

            return;
        }

        // A scrape during the wait has only to cancel the release; firing the trigger again would
        // restart the gesture.
        if (_isPlayerScrapingChalkboard)
            return;

        _isPlayerScrapingChalkboard = true;
        SetBoolAndTrigger(AnimHashIDs.IS_PLAYER_SCRAPING_CHALKBOARD_BOOL, AnimHashIDs.PLAYER_SCRAPE_CHALKBOARD_TRIGGER, true);
    }

    void SetPlayerScrapingChalkboardFalse()
    {
        _isPlayerScrapingChalkboard = false;
        SetBool(AnimHashIDs.IS_PLAYER_SCRAPING_CHALKBOARD_BOOL, false);
    }
}
