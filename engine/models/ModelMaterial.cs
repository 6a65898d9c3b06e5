using System.Text.Json;

namespace Engine;

/// <summary>
/// The material that a sub-mesh of a model asks for: the opaque or the transparent default, or a copy of it with shader keywords
/// and properties. Models outlive runs and materials don't, so this only describes one. Equal descriptions share a material.
/// </summary>
internal sealed class ModelMaterial
{
    readonly string[] _keywords = [];
    readonly (int Id, Vector4 Value)[] _properties = [];

    /// <param name="shading">The material's "keywords" and "properties", if it has any.</param>
    public ModelMaterial(bool isTransparent, JsonElement? shading = null)
    {
        Key = (isTransparent, shading?.GetRawText());
        if (shading is not { } json)
            return;

        _keywords = [.. json.GetProperty("keywords").EnumerateArray().Select(keyword => keyword.GetString()!)];
        _properties =
        [
            .. json.GetProperty("properties")
                .EnumerateObject()
                .Select(property => (ShaderProperty.Id(property.Name), ReadValue(property.Value))),
        ];
    }

    /// <summary>Equal for descriptions of the same material.</summary>
    public (bool IsTransparent, string? Shading) Key { get; }

    /// <summary>The current run's material for this description.</summary>
    public Material Resolve()
    {
        var plain = Key.IsTransparent ? Material.Transparent : Material.Opaque;
        if (Key.Shading is null)
            return plain;

        var materials = Run.Get<Cache>().Materials;
        if (materials.TryGetValue(Key, out var cached))
            return cached;

        var material = materials[Key] = plain.With(_keywords);
        foreach (var keyword in _keywords.Except(material.Shader.Source.Keywords))
            Log.Error($"A model's material has the keyword {keyword}, which is no feature of the surface shader");

        foreach (var (id, value) in _properties)
            material.Properties.Set(id, value);

        return material;
    }

    static Vector4 ReadValue(JsonElement value) =>
        value.ValueKind switch
        {
            JsonValueKind.String => Color.Hex(value.GetString()!).ToVector(),
            JsonValueKind.Array => new Vector4([.. GlbFile.Floats(value), 0, 0, 0]),
            _ => new Vector4(value.GetSingle(), 0, 0, 0),
        };

    sealed class Cache
    {
        public Dictionary<(bool, string?), Material> Materials { get; } = [];
    }
}
