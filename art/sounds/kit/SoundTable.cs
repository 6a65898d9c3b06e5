namespace SoundKit;

/// <summary>One line of a table: a sound group and its recipes.</summary>
/// <param name="Recipes">One gives a single file called after the sound; more give its variations, files with _01, _02 and so on.</param>
public sealed record Sound(string Name, Family Family, Func<Random, Clip>[] Recipes)
{
    public Sound(string name, Family family, int variations, Func<Random, Clip> recipe)
        : this(name, family, [.. Enumerable.Repeat(recipe, variations)]) { }

    /// <summary>Beats per minute, for music whose beats the game counts. Its strokes are checked against them.</summary>
    public double Tempo { get; init; }

    public IEnumerable<(string Name, Func<Random, Clip> Recipe)> Files =>
        Recipes.Select((recipe, index) => (Recipes.Length == 1 ? Name : $"{Name}_{index + 1:00}", recipe));
}

/// <summary>The recipes for a folder of assets/sounds. Subclasses are found by reflection, and a folder may have several.</summary>
public abstract class SoundTable(string folder)
{
    // Decibels. The attacks of syllables and notes need it, and they rise from a phrase, where a click rises from a murmur.
    const double PHRASE_CREST = 18;

    protected static readonly Family GRAB = new("Grab", -15);
    protected static readonly Family COLLIDE = new("Collide", -15);
    protected static readonly Family STEP = new("Step", -16);
    protected static readonly Family CONTROL = new("Control", -15);
    protected static readonly Family WONDER = new("Wonder", -12);
    protected static readonly Family CREATURE = new("Creature", -10);
    protected static readonly Family DRAG = new("Drag", -26, IsLoop: true);
    protected static readonly Family PLACE = new("Place", -28, IsLoop: true);
    protected static readonly Family SPEECH = new("Speech", -23, IsLoop: true, HasPhrases: true, PHRASE_CREST);
    protected static readonly Family AMBIENCE = new("Ambience", -32, IsLoop: true);
    protected static readonly Family EVENT = new("Event", -16);
    protected static readonly Family MUSIC = new("Music", -20, IsLoop: true, HasPhrases: true, PHRASE_CREST);
    protected static readonly Family JINGLE = new("Jingle", -14);
    protected static readonly Family MOTOR = new("Motor", -28, IsLoop: true);
    protected static readonly Family MOTOR_END = new("MotorEnd", -15);
    protected static readonly Family BREAK = new("Break", -12);
    protected static readonly Family SIGNAL = new("Signal", -15);

    public string Folder => folder;

    public abstract Sound[] Sounds { get; }

    public static IEnumerable<SoundTable> FindAll() =>
        from type in typeof(SoundTable).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(SoundTable))
        orderby type.Name
        select (SoundTable)Activator.CreateInstance(type)!;

    /// <summary>
    /// The events of an ambience: single sounds that the game plays around the player while the loop of this name is heard.
    /// </summary>
    /// <param name="echo">Seconds that the room rings.</param>
    protected static Sound Events(string ambience, double echo, params Func<Random, double[]>[] recipes) =>
        new(
            $"{ambience}_Event",
            EVENT,
            [.. recipes.Select(recipe => (Func<Random, Clip>)(random => recipe(random).WithReverb(echo, 0.3)))]
        );

    /// <summary>
    /// For what is heard over and over: variations that the ear can tell apart. Those that differ by chance alone may be near copies.
    /// </summary>
    /// <param name="values">What the recipe is given for each, such as a size or a note.</param>
    protected static Sound Varied<T>(string name, Family family, Func<Random, T, Clip> recipe, params T[] values) =>
        new(name, family, [.. values.Select(value => (Func<Random, Clip>)(random => recipe(random, value)))]);

    /// <param name="variations">More than one for those who have some 40 lines or more.</param>
    protected static Sound Babble(string who, Voice voice, Func<double[], double[]>? effect = null, int variations = 1) =>
        new($"Babble_{who}", SPEECH, variations, random => effect?.Invoke(voice.Babble(random)) ?? voice.Babble(random));
}
