namespace SoundKit;

/// <summary>Makes the files of sounds from their recipes.</summary>
public static class Rendering
{
    const int MAX_QUALITY = 8;

    /// <param name="path">Without extension.</param>
    public static Clip Write(string path, string name, Family family, Func<Random, Clip> recipe)
    {
        var clip = Mastering.Finish(recipe(RandomFor(name)), family);
        var quality = clip.Right is null ? 6 : 5;
        SoundFile.Write(path, clip, quality);

        // The encoder's error differs at the two ends of a file, and can put a click into a seamless loop.
        while (
            family.IsLoop && quality < MAX_QUALITY && File.Exists(path + ".ogg") && FloorCheck.ClicksAtSeam(SoundFile.Read(path + ".ogg"))
        )
            SoundFile.Write(path, clip, ++quality);

        return clip;
    }

    // The seed comes from the name alone, so a new line in a table leaves all other sounds as they were.
    public static Random RandomFor(string name) => new(name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter)));
}
