/*
 * Shortens setting per-renderer material properties, for one renderer or an array, by forwarding
 * to the renderer's Properties. It also tests layer masks: layer 3 is in mask 8, since 1 shifted
 * by 3 is 8. Layers must be 0 to 31, because the shift count wraps at 32.
 */
namespace Vorlix;

internal static class VXRendererExtensions
{
    /// <summary>Overrides one material property for this renderer only, keeping its other overrides.</summary>
    public static void SetInstancedProperty(this Renderer renderer, int propertyID, float value) =>
        renderer.Properties.Set(propertyID, value);

    /// <summary>
    /// Widened to four components, with z and w set to 0.
    /// </summary>
    public static void SetInstancedProperty(this Renderer renderer, int propertyID, Vector2 value) =>
        renderer.Properties.Set(propertyID, new Vector4(value, 0, 0));

    public static void SetInstancedProperty(this Renderer renderer, int propertyID, Vector3 value) =>
        renderer.Properties.Set(propertyID, value);

    public static void SetInstancedProperty(this Renderer renderer, int propertyID, Vector4 value) =>
        renderer.Properties.Set(propertyID, value);

    public static void SetInstancedProperty(this Renderer renderer, int propertyID, Color value) =>
        renderer.Properties.Set(propertyID, value);

    /// <summary>
    /// Null entries are skipped and an empty array does nothing, but the array itself must not be
    /// null.
    /// </summary>
    public static void SetInstancedProperty(this Renderer?[] renderers, int propertyID, float value)
    {
        foreach (var renderer in renderers)
            renderer?.Properties.Set(propertyID, value);
    }

    public static void SetInstancedProperty(this Renderer?[] renderers, int propertyID, Color value)
    {
        foreach (var renderer in renderers)
            renderer?.Properties.Set(propertyID, value);
    }

    /// <summary>Whether the layer mask includes the layer.</summary>
    public static bool Contains(this uint mask, int layer) => (mask & (1u << layer)) != 0;
}
