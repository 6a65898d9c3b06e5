using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What the headset reported in every tick of a session. Played into the same version of the game, from the same scene and seed,
/// it leads to exactly the same end.
/// </summary>
public sealed class Recording
{
    internal const string MAGIC = "Havrel recording";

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
        while (reader.ReadBoolean())
            _ticks.Add(MemoryMarshal.Read<DeviceState>(reader.ReadBytes(Unsafe.SizeOf<DeviceState>())));

        // The check sum comes behind the last byte, and is only looked at by who asks for more.
        if (reader.BaseStream.ReadByte() >= 0)
            throw new InvalidDataException();
    }

    /// <summary>Where the session began.</summary>
    public string Scene { get; }

    /// <summary>Ticks.</summary>
    public int TickCount => _ticks.Count;

    /// <summary>Reads all of it, or says in one sentence why it can't be played.</summary>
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

    /// <summary>Lets the recording steer the present run from here on. Its scene is for the caller to load.</summary>
    public Replay Play()
    {
        RandomSource.Gameplay.State = _seed;
        Time.Rate = _tickRate;
        var replay = new Replay(_ticks);
        Headset.Source = replay;
        return replay;
    }
}

/// <summary>A recording under way, steering the headset. After its last tick the player stands still.</summary>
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

/// <summary>Writes down what another source does to the headset. The file is whole once this is disposed of.</summary>
public sealed class Recorder : IHeadsetSource, IDisposable
{
    readonly IHeadsetSource _source;
    readonly BinaryWriter _writer;

    /// <param name="path">The file to write.</param>
    /// <param name="scene">Where the session begins.</param>
    /// <param name="source">Who steers.</param>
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

/// <summary>A recording can't be played; the message says why in one sentence.</summary>
public sealed class RecordingException(string message) : Exception(message);
