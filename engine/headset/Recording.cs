using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The device state for every tick of a play session, and all else that the game learns from outside: seed, date, language and machine.
/// With the same version of the game and no saved games, its replay ends as the session did.
/// </summary>
public sealed class Recording
{
    internal const string MAGIC = "Havrel recording";

    // Ticks per second. No headset lies outside of these.
    const float MIN_RATE = 10,
        MAX_RATE = 1000;

    readonly ulong _seed;
    readonly float _tickRate;
    readonly DateTime _begun;
    readonly SystemLanguage _language;
    readonly string _machineName;
    IEnumerable<DeviceState> _ticks;

    Recording(BinaryReader reader, string name)
    {
        if (reader.ReadString() != MAGIC)
            throw new RecordingException($"{name} is no recording of this game");

        var version = reader.ReadString();
        if (version != Application.Version)
            throw new RecordingException($"{name} was made with version {version} of the game; this is version {Application.Version}");

        Scene = reader.ReadString();
        _seed = reader.ReadUInt64();
        _tickRate = reader.ReadSingle();
        if (_tickRate is not (>= MIN_RATE and <= MAX_RATE))
            throw new RecordingException($"{name} is damaged: it has {_tickRate} ticks a second, not {MIN_RATE} to {MAX_RATE}");

        _begun = new DateTime(reader.ReadInt64(), DateTimeKind.Local);
        _language = (SystemLanguage)reader.ReadInt32();
        _machineName = reader.ReadString();
        _ticks = ReadTicks(reader);
    }

    /// <summary>The scene that the recording starts in.</summary>
    public string Scene { get; }

    /// <summary>Reads the whole file. Throws a <see cref="RecordingException"/> if it can't be replayed.</summary>
    public static Recording Load(string path)
    {
        var name = Path.GetFileName(path);
        try
        {
            using var reader = Open(File.OpenRead(path));
            var recording = new Recording(reader, name);
            // Read to the end now, so that a damaged file is found before the replay begins.
            recording._ticks = [.. recording._ticks];
            return recording;
        }
        catch (Exception exception) when (exception is InvalidDataException or EndOfStreamException or ArgumentException or FormatException)
        {
            throw new RecordingException($"{name} is damaged or no recording of this game");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new RecordingException($"{name} can't be read: {exception.Message}");
        }
    }

    /// <summary>Opens a recording that is still being written. Its replay waits for each tick.</summary>
    public static Recording Follow(Stream stream) => new(Open(stream), "The recording");

    /// <summary>
    /// Restores what the game learned from outside, and makes the replay the headset's input source. The caller loads the scene.
    /// </summary>
    public Replay Play()
    {
        RandomSource.Gameplay.State = _seed;
        Time.Rate = _tickRate;
        Application.Now = _begun;
        Application.Language = _language;
        Application.MachineName = _machineName;
        var replay = new Replay(_ticks);
        Headset.Source = replay;
        return replay;
    }

    static BinaryReader Open(Stream stream) => new(new GZipStream(stream, CompressionMode.Decompress));

    static IEnumerable<DeviceState> ReadTicks(BinaryReader reader)
    {
        while (reader.ReadBoolean())
        {
            var state = default(DeviceState);
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(new Span<DeviceState>(ref state)));
            yield return state;
        }

        // Read past the end, since only then is the gzip checksum verified.
        if (reader.BaseStream.ReadByte() >= 0)
            throw new InvalidDataException();
    }
}

/// <summary>An input source that plays back a recording. After the last tick the player stands still.</summary>
public sealed class Replay : IHeadsetSource
{
    readonly IEnumerator<DeviceState> _ticks;

    internal Replay(IEnumerable<DeviceState> ticks)
    {
        _ticks = ticks.GetEnumerator();
        IsOver = !_ticks.MoveNext();
    }

    public bool IsOver { get; private set; }

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        if (IsOver)
            return;

        state = _ticks.Current;
        IsOver = !_ticks.MoveNext();
    }
}

/// <summary>Wraps an input source and records its output. The recording is complete only after disposal.</summary>
public sealed class Recorder : IHeadsetSource, IDisposable
{
    readonly IHeadsetSource _source;
    readonly BinaryWriter _writer;

    /// <param name="path">The file to write.</param>
    /// <param name="scene">The scene that the recording starts in.</param>
    /// <param name="source">The input source to record.</param>
    public Recorder(string path, string scene, IHeadsetSource source)
        : this(File.Create(path), scene, source) { }

    /// <param name="stream">Takes the recording, and is closed with it.</param>
    /// <inheritdoc cref="Recorder(string, string, IHeadsetSource)"/>
    public Recorder(Stream stream, string scene, IHeadsetSource source)
    {
        _source = source;
        _writer = new BinaryWriter(new GZipStream(stream, CompressionLevel.Fastest));
        _writer.Write(Recording.MAGIC);
        _writer.Write(Application.Version);
        _writer.Write(scene);
        _writer.Write(RandomSource.Gameplay.State);
        _writer.Write(Time.Rate);

        // From now on the clock goes with the ticks, as it will in the replay.
        var begun = Application.Now;
        Application.Now = begun;
        _writer.Write(begun.Ticks);
        _writer.Write((int)Application.Language);
        _writer.Write(Application.MachineName);
        Headset.Source = this;
    }

    public void Dispose()
    {
        _writer.Write(false);
        _writer.Dispose();
        if (Headset.Source == this)
            Headset.Source = _source;
    }

    Pose IHeadsetSource.PredictHead(Pose head) => _source.PredictHead(head);

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        _source.Poll(ref state);
        _writer.Write(true);
        _writer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<DeviceState>(in state)));
    }
}

/// <summary>A recording can't be replayed. The message is one sentence for the user.</summary>
public sealed class RecordingException(string message) : Exception(message);
