/*
 * Checks that records survive a round trip through files in the persistent data folder, and that
 * content which couldn't be read is backed up before it is replaced. Tests place slot.json through
 * the data manager or directly with File, read it back as a Slot, and compare the text, the record
 * and the entries collected in _log. The backup tests depend on order: a failed read marks the
 * file as damaged, and the next write acts on that mark.
 */
using static Vorlix.VXDataManager;

public sealed class DataManagerTests : IDisposable
{
    const PathType DATA = PathType.PersistentDataPath;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no log entries or Run carry
    /// over from one case to the next.
    /// </summary>
    readonly Run _run = new();
    readonly List<string> _log = [];

    public DataManagerTests()
    {
        Log.IsSilent = true;
        // Entries still arrive here while the log is silent, and the tests that count them rely on
        // that.
        Log.Written.AddCallback(entry => _log.Add($"{entry.Level}: {entry.Text}"));
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_record_reads_back_as_written_and_leaves_nothing_of_a_longer_one()
    {
        // This text is longer than the whole second record, so a write that didn't cut the file
        // would leave its tail behind.
        SerializeObjectToFile(new Slot { name = new string('x', 500) }, "slot.json", DATA);
        SerializeObjectToFile(
            new Slot
            {
                name = "Zoë",
                part = { place = new Vector3(1, 2, 3) },
                numbers = [1, 2],
            },
            "slot.json",
            DATA
        );

        // The DateTime field is left out, the null list is written as an empty one, the enum as
        // its number (Tuesday is 2), and the inherited field comes first.
        Assert.Equal(
            """{"size":7,"name":"Zoë","kind":2,"weight":0.5,"part":{"place":{"x":1,"y":2,"z":3}},"numbers":[1,2],"words":[]}""",
            File.ReadAllText(persistentDataPath + "slot.json")
        );

        var read = DeserializeFromFile<Slot>("slot.json", DATA);
        Assert.Equal("Zoë", read.name);
        Assert.Equal(new Vector3(1, 2, 3), read.part.place);
        Assert.Equal([1, 2], read.numbers);
        Assert.Empty(_log);
    }

    /// <summary>
    /// The second value is the number of log entries. An unknown key and a null name pass silently,
    /// 1e40 doesn't fit the int field, and an empty file logs one entry instead of two.
    /// </summary>
    [Theory]
    [InlineData("{}", 0)]
    [InlineData("""{"unknown":[1],"name":null}""", 0)]
    [InlineData("[]", 2)]
    [InlineData("no record", 2)]
    [InlineData("""{"size":"large"}""", 2)]
    [InlineData("""{"size":1e40}""", 2)]
    [InlineData("""{"kind":0.5,"numbers":3}""", 2)]
    [InlineData("", 1)]
    public void Any_file_content_yields_a_record(string content, int lines)
    {
        WriteStringToFile(content, "slot.json", DATA);
        var read = DeserializeFromFile<Slot>("slot.json", DATA);

        // Fields that the content doesn't set properly keep the values from their initialisers.
        Assert.Equal((7, "new", 0.5f), (read.size, read.name, read.weight));
        Assert.Equal(lines, _log.Count);
    }

    /// <summary>
    /// The null entry is replaced by a record with default values, not dropped: Single would fail
    /// on an empty list.
    /// </summary>
    [Fact]
    public void A_list_of_records_is_read_without_null_entries() =>
        Assert.Equal("new", Assert.Single(DeserializeString<Wrapper<Slot>>("""{"Items":[null]}""", "slots").Items!).name);

    /// <summary>
    /// The second content is well-formed JSON, but in Latin-1 its ë is the single byte EB, which is
    /// invalid UTF-8 before a quote.
    /// </summary>
    [Theory]
    [InlineData("{ torn")]
    [InlineData("{\"name\":\"Zo\u00eb\"}")]
    public void A_damaged_file_is_backed_up_when_it_is_replaced(string content)
    {
        var bytes = System.Text.Encoding.Latin1.GetBytes(content);
        File.WriteAllBytes(persistentDataPath + "slot.json", bytes);
        // The result isn't needed, but this read is what finds the damage; the write below relies
        // on it.
        DeserializeFromFile<Slot>("slot.json", DATA);
        SerializeObjectToFile(new Slot(), "slot.json", DATA);

        // Compares bytes, because decoding to text would hide a change to the invalid one.
        Assert.Equal(bytes, File.ReadAllBytes(persistentDataPath + "slot.json.damaged"));
        Assert.Equal("new", DeserializeFromFile<Slot>("slot.json", DATA).name);
    }

    /// <summary>The old file is read, its copy is written and renamed, and then its successor.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void A_damaged_file_keeps_its_name_until_its_successor_has_it_and_pushes_out_no_older_copy(int failing)
    {
        var file = persistentDataPath + "slot.json";
        File.WriteAllText($"{file}.damaged", "{ older");
        File.WriteAllText(file, "{ torn");
        DeserializeFromFile<Slot>("slot.json", DATA);

        var operation = 0;
        // Counts the file operations and fails the chosen one. The count runs on during the retry
        // below, so it has passed the chosen number and that write succeeds.
        AtomicFile.BeforeOperation = path => _ = ++operation == failing ? throw new IOException($"{path} is in use") : path;
        Assert.False(SerializeObjectToFile(new Slot(), "slot.json", DATA));
        // An equal count shows that the write stopped at the failure and tried nothing after it.
        Assert.Equal(failing, operation);
        Assert.Equal(("{ older", "{ torn"), (File.ReadAllText($"{file}.damaged"), File.ReadAllText(file)));

        Assert.True(SerializeObjectToFile(new Slot { name = "Zoë" }, "slot.json", DATA));
        Assert.Equal("Zoë", DeserializeFromFile<Slot>("slot.json", DATA).name);
        // Both copies exist under different names; sorting puts the older one first.
        Assert.Equal(["{ older", "{ torn"], Directory.GetFiles(persistentDataPath, "*.damaged*").Order().Select(File.ReadAllText));
    }

    /// <summary>A crash during the write must leave either the old or the new file intact.</summary>
    [Fact]
    public void A_file_is_replaced_atomically_and_never_written_in_place()
    {
        WriteStringToFile("old", "slot.json", DATA);
        // Sharing Delete lets the file be replaced while this handle is open. The handle stays
        // with the old content, so an in-place write would show up as "new" below.
        using var old = new FileStream(
            persistentDataPath + "slot.json",
            FileMode.Open,
            FileAccess.Read,
            FileShare.ReadWrite | FileShare.Delete
        );
        WriteStringToFile("new", "slot.json", DATA);

        Assert.Equal("old", new StreamReader(old).ReadToEnd());
        Assert.Equal("new", ReadStringFromFile("slot.json", DATA));
        // A temporary file left behind would make this two.
        Assert.Single(Directory.GetFiles(persistentDataPath));
    }

    [Fact]
    public void A_file_that_cannot_be_read_for_a_moment_is_not_lost()
    {
        WriteStringToFile("""{"name":"Zoë"}""", "slot.json", DATA);
        // FileShare.None makes the read fail although the content is fine, so the caller gets a
        // default record.
        using (new FileStream(persistentDataPath + "slot.json", FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.Equal("new", DeserializeFromFile<Slot>("slot.json", DATA).name);

        // Without the backup, this write of defaults would destroy the good record.
        SerializeObjectToFile(new Slot(), "slot.json", DATA);
        Assert.Contains("Zoë", File.ReadAllText(persistentDataPath + "slot.json.damaged"));
    }

    [Fact]
    public void A_file_that_was_read_after_all_counts_as_intact()
    {
        WriteStringToFile("{}", "slot.json", DATA);
        using (new FileStream(persistentDataPath + "slot.json", FileMode.Open, FileAccess.Read, FileShare.None))
            DeserializeFromFile<Slot>("slot.json", DATA);

        // The failed read set the mark, and the successful one below clears it, so the write that
        // follows makes no backup.
        Assert.True(IsDamaged("slot.json", DATA));
        DeserializeFromFile<Slot>("slot.json", DATA);
        Assert.False(IsDamaged("slot.json", DATA));
        SerializeObjectToFile(new Slot(), "slot.json", DATA);
        Assert.Single(Directory.GetFiles(persistentDataPath));
    }

    [Fact]
    public void A_file_that_cannot_be_written_is_reported_and_stays()
    {
        // A directory of the same name makes the write fail; it has to end in one logged error,
        // not an exception.
        Directory.CreateDirectory(persistentDataPath + "taken.json");
        SerializeObjectToFile(new Slot(), "taken.json", DATA);

        Assert.StartsWith("Error:", Assert.Single(_log));
    }

    [Fact]
    public void Non_finite_numbers_do_not_corrupt_a_file()
    {
        SerializeObjectToFile(new Slot { weight = float.NaN }, "slot.json", DATA);
        // JSON has no NaN. The result is 0 and not the default 0.5, so the field was written as a
        // number and not left out.
        Assert.Equal(0, DeserializeFromFile<Slot>("slot.json", DATA).weight);
    }

    class Base
    {
        public int size = 7;
    }

    sealed class Slot : Base
    {
        public string name = "new";
        public DayOfWeek kind = DayOfWeek.Tuesday;
        public float weight = 0.5f;
        public Part part;
        public int[] numbers = [];
        public List<string>? words = null;
        public DateTime made = DateTime.UnixEpoch;
    }

    struct Part
    {
        public Vector3 place;
    }
}
