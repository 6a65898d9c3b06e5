using System.Collections.Concurrent;

namespace Engine;

/// <summary>Integer ids for shader property names. Look an id up once and keep it.</summary>
public static class ShaderProperty
{
    [ProcessWide("a property has the same id in every run")]
    static readonly ConcurrentDictionary<string, int> _ids = new();

    [ProcessWide("the last property id handed out")]
    static int _lastId;

    public static readonly int COLOR = Id("_Color");
    public static readonly int VISIBILITY = Id("_Visibility");

    public static int Id(string name) => _ids.GetOrAdd(name, static _ => Interlocked.Increment(ref _lastId));
}
