/// <summary>Tells a character when the <see cref="Chalkboard"/> is being scraped within earshot.</summary>
internal sealed class ChalkboardScrapeReceiver : Component
{
    internal required Transform _ReceiverSource;
    internal float _listenRadius = 3; // metres

    /// <summary>
    /// Compared with squared distances, which spares a root: a radius of 3 gives 9. It is worked
    /// out once, so a radius changed after creation has no effect.
    /// </summary>
    float _sqrListenRadius;
    bool _isChalkboardBeingScrapedNearby;

    public VXCallback OnNearbyScrapeStart { get; } = new();

    public VXCallback OnNearbyScrapeEnd { get; } = new();

    /// <summary>Raised every frame of a scrape nearby, with its strength, 0 to 1.</summary>
    public VXCallback<float> OnNearbyScrapeUpdated { get; } = new();

    protected override void OnCreate() => _sqrListenRadius = _listenRadius * _listenRadius;

    protected override void OnEnable()
    {
        Hear(Chalkboard.OnScrapeStart, OnScrapeStart);
        Hear(Chalkboard.OnScrapeEnd, OnScrapeEnd);
        Hear(Chalkboard.OnScraped, OnScraped);
    }

    void OnScrapeStart(Vector3 position) => SetNearby(IsInEarshot(position));

    /// <summary>
    /// The end carries no position, so it counts at any distance. A receiver that was out of
    /// earshot stays quiet, because SetNearby passes on changes only.
    /// </summary>
    void OnScrapeEnd() => SetNearby(false);

    void OnScraped(Vector3 position, float intensity)
    {
        var isNearby = IsInEarshot(position);
        // Comes before the update, so that the start is always raised first. It also raises start
        // or end when the tip crosses the radius in the middle of a scrape.
        SetNearby(isNearby);
        if (isNearby)
            OnNearbyScrapeUpdated.Run(intensity);
    }

    bool IsInEarshot(Vector3 position) => Vector3.DistanceSquared(_ReceiverSource.Position, position) < _sqrListenRadius;

    void SetNearby(bool isNearby)
    {
        if (isNearby == _isChalkboardBeingScrapedNearby)
            return;

        _isChalkboardBeingScrapedNearby = isNearby;
        (isNearby ? OnNearbyScrapeStart : OnNearbyScrapeEnd).Run();
    }
}
