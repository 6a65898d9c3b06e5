using System.Collections.Concurrent;

namespace Engine;

/// <summary>Integer ids for shader property names. Look an id up once and keep it.</summary>
public static class ShaderProperty
{
    [ProcessWide("a property has the same id in every run")]
    static readonly ConcurrentDictionary<string, int> _ids = new();

    [ProcessWide("property names by id")]
    static readonly ConcurrentDictionary<int, string> _names = new();

    [ProcessWide("the last property id handed out")]
    static int _lastId;

    public static readonly int COLOR = Id("_Color");
    public static readonly int EMISSION_COLOR = Id("_EmissionColor");
    public static readonly int VISIBILITY = Id("_Visibility");
    public static readonly int HIGHLIGHT_COLOR = Id("_HighlightColor");

    public static int Id(string name) => _ids.GetOrAdd(name, static name =>
    {
        var id = Interlocked.Increment(ref _lastId);
        _names[id] = name;
        return id;
    });

    public static string Name(int id) => _names.GetValueOrDefault(id, "");
}
