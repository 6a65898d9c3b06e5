namespace Engine;

/// <summary>
/// The keywords that turn on features of the surface shader, <see cref="Shader.LIT"/>. They can be combined, and a feature that is off
/// costs nothing. Its file in drawing/shaders/features lists its properties. On a mesh, u runs along the effect and v says how much it
/// applies; on a mesh without any texture coordinates it applies everywhere.
/// </summary>
public static class Surface
{
    /// <summary>Takes the elevator's light while inside it.</summary>
    public const string CABIN = "CABIN";

    /// <summary>Wet, frozen or glowing hot.</summary>
    public const string COAT = "COAT";

    /// <summary>Lit up to a level along u; cut off there; with <c>_Visibility</c> as the level.</summary>
    public const string FILL = "FILL",
        FILL_CUT = "FILL_CUT",
        FILL_BY_VISIBILITY = "FILL_BY_VISIBILITY";

    /// <summary>Eaten by round holes.</summary>
    public const string DISSOLVE = "DISSOLVE";

    /// <summary>Bands run along u; with <c>_Visibility</c> as their strength.</summary>
    public const string FLOW = "FLOW",
        FLOW_BY_VISIBILITY = "FLOW_BY_VISIBILITY";

    /// <summary>Grows, gets a waist, or carries bulges; with <c>_Visibility</c> as its scale.</summary>
    public const string SWELL = "SWELL",
        SWELL_BY_VISIBILITY = "SWELL_BY_VISIBILITY";

    /// <summary>Pushed aside by wind, by its own motion, or by a sphere.</summary>
    public const string SWAY = "SWAY";

    /// <summary>Flattened against a plane.</summary>
    public const string PRESS = "PRESS";

    /// <summary>A <see cref="Mesh.Tube"/> bent along a Bezier curve.</summary>
    public const string BEND = "BEND";

    /// <summary>Rings spread from a point.</summary>
    public const string RIPPLE = "RIPPLE";

    /// <summary>Receives two blob shadows.</summary>
    public const string BLOB = "BLOB";

    /// <summary>Unlit and added: lasers, cones and glowing shells.</summary>
    public const string BEAM = "BEAM";

    /// <summary>Lightning in a glass ball.</summary>
    public const string ARC = "ARC";

    /// <summary>A screen; goo where a texture says; a projected slide.</summary>
    public const string PICTURE = "PICTURE",
        PICTURE_GOO = "PICTURE_GOO",
        PICTURE_SLIDE = "PICTURE_SLIDE";

    /// <summary>A planet under one light; a sky with its sun. Neither is fogged.</summary>
    public const string SUN = "SUN",
        SUN_SKY = "SUN_SKY";

    /// <summary>Seen only through a doorway; the invisible opening of that doorway.</summary>
    public const string DOORWAY = "DOORWAY",
        DOORWAY_MASK = "DOORWAY_MASK";

    /// <summary>A global keyword: the fog takes its colours from <see cref="SceneLighting.FogGradient"/>.</summary>
    public const string GRADIENT_FOG = "GRADIENT_FOG";
}
