using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The device state for every tick of a play session. Replaying it on the same game version, from the same scene and seed, is
/// deterministic.
/// </summary>
public sealed class Recording
{
    internal const string MAGIC = "Havrel recording";

    // Ticks per second. No headset lies outside of these.
    const float MIN_RATE = 10, MAX_RATE = 1000;

    readonly ulong _seed;
    readonly float _tickRate;
    readonly List<DeviceState> _ticks = [];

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

        while (reader.ReadBoolean())
            _ticks.Add(MemoryMarshal.Read<DeviceState>(reader.ReadBytes(Unsafe.SizeOf<DeviceState>())));

        // Read past the end, since only then is the gzip checksum verified.
        if (reader.BaseStream.ReadByte() >= 0)
            throw new InvalidDataException();
    }

    /// <summary>The scene that the recording starts in.</summary>
    public string Scene { get; }

    public int TickCount => _ticks.Count;

    /// <summary>Reads the whole file. Throws a <see cref="RecordingException"/> if it can't be replayed.</summary>
    public static Recording Load(string path)
    {
        var name = Path.GetFileName(path);
        try
        {
            using var reader = new BinaryReader(new GZipStream(File.OpenRead(path), CompressionMode.Decompress));
            return new Recording(reader, name);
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

    /// <summary>Restores seed and tick rate and makes the replay the headset's input source. The caller loads the scene.</summary>
    public Replay Play()
    {
        RandomSource.Gameplay.State = _seed;
        Time.Rate = _tickRate;
        var replay = new Replay(_ticks);
        Headset.Source = replay;
        return replay;
    }
}

/// <summary>An input source that plays back a recording. After the last tick the player stands still.</summary>
public sealed class Replay(IReadOnlyList<DeviceState> ticks) : IHeadsetSource
{
    int _next;

    public bool IsOver => _next == ticks.Count;

    void IHeadsetSource.Poll(ref DeviceState state)
    {
        if (!IsOver)
            state = ticks[_next++];
    }
}

/// <summary>Wraps an input source and records its output. The file is complete only after disposal.</summary>
public sealed class Recorder : IHeadsetSource, IDisposable
{
    readonly IHeadsetSource _source;
    readonly BinaryWriter _writer;

    /// <param name="path">The file to write.</param>
    /// <param name="scene">The scene that the recording starts in.</param>
    /// <param name="source">The input source to record.</param>
    public Recorder(string path, string scene, IHeadsetSource source)
    {
        _source = source;
        _writer = new BinaryWriter(new GZipStream(File.Create(path), CompressionLevel.Fastest));
        _writer.Write(Recording.MAGIC);
        _writer.Write(Application.Version);
        _writer.Write(scene);
        _writer.Write(RandomSource.Gameplay.State);
        _writer.Write(Time.Rate);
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
