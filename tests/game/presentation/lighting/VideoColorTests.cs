/// <summary>Films each show, and compares the result with its colour table. This is also how a new table is made.</summary>
[Collection("Pictures")]
public sealed class VideoColorTests
{
    [Fact]
    public void The_colour_tables_match_the_shows_of_the_workshop() => CompareTables(Visit.To<Workshop>());

    [Fact]
    public void The_colour_tables_match_the_shows_of_the_living_room() => CompareTables(Visit.To<Dozewell>(), TelevisionShows.Secrets);

    /// <param name="later">Clips that no player has yet.</param>
    static void CompareTables(Visit scene, params VideoClip[] later)
    {
        // Takes over the visit that the caller opened, so it is closed here even if a check fails.
        using var visit = scene;
        using var window = new Window("Picture", 64, 36, isHidden: true);
        window.Draw();
        var clips = Scenes
            .FindAll<VideoPlayer>(includeInactive: true)
            .Select(static player => player.Clip)
            .OfType<VideoClip>()
            .Concat(later)
            .ToList();
        // Without a clip the loop would pass with nothing compared.
        Assert.NotEmpty(clips);

        // Differences are gathered instead of asserted one by one, so a single run names each clip
        // whose table has to be replaced.
        var changes = new List<string>();
        foreach (var clip in clips)
        {
            var (stored, filmed) = (VideoColorData.Load(clip.Name), new VideoColorData());
            var player = new SceneObject("Processor").Add(new VideoPlayer());
            player
                .Object.Add(
                    new VideoColorProcessor
                    {
                        _videoPlayer = player,
                        _videoClip = clip,
                        _videoColorData = filmed,
                    }
                )
                .ProcessVideo();
            // The extra second leaves the player room to stop after the length of the clip.
            visit.Until(() => !player.IsPlaying, seconds: clip.Length + 1);

            // Saved before the comparison, so the new table is at hand when the test fails.
            var path = Path.Combine(AppContext.BaseDirectory, Path.GetFileName(stored.FileName));
            filmed.Save(path);
            var isAlike = Enumerable
                .Range(0, filmed.Length)
                .All(i => Vector4.Distance(stored.GetLightColorAtIndex(i).ToVector(), filmed.GetLightColorAtIndex(i).ToVector()) < 0.03f);
            // The comparison covers the filmed entries, so a shorter film could match the start of
            // a longer table; the lengths must agree too.
            if (!isAlike || stored.Length != filmed.Length)
                changes.Add($"{clip.Name} has changed: put {path} in the place of assets/{stored.FileName}");
        }

        Assert.Empty(changes);
    }
}
