namespace Engine;

public enum FogKind
{
    Linear = 1,
    Exponential,
    ExponentialSquared,
}

/// <summary>The current scene's lighting: trilight ambient, key light, reflections, sky and fog.</summary>
public sealed class SceneLighting
{
    /// <summary>The share of the key light that comes back in a place that sets none.</summary>
    public const float DEFAULT_KEY_BOUNCE = 0.8f;

    /// <summary>From over the left shoulder of a player who looks ahead on arrival.</summary>
    public static readonly Vector3 DEFAULT_KEY_DIRECTION = new(-0.75f, 0.75f, -0.3f);

    Values _values = new();

    static Values Current => Run.Get<SceneLighting>()._values;

    public static Color SkyColor
    {
        get => Current._skyColor;
        set => Current._skyColor = value;
    }
    public static Color EquatorColor
    {
        get => Current._equatorColor;
        set => Current._equatorColor = value;
    }
    public static Color GroundColor
    {
        get => Current._groundColor;
        set => Current._groundColor = value;
    }

    /// <summary>Multiplier on the sky, equator and ground colours.</summary>
    public static float AmbientIntensity
    {
        get => Current._ambientIntensity;
        set => Current._ambientIntensity = value;
    }

    public static Color KeyColor
    {
        get => Current._keyColor;
        set => Current._keyColor = value;
    }
    public static float KeyIntensity
    {
        get => Current._keyIntensity;
        set => Current._keyIntensity = value;
    }

    /// <summary>World direction towards the key light.</summary>
    public static Vector3 KeyDirection
    {
        get => Current._keyDirection;
        set => Current._keyDirection = value;
    }

    /// <summary>The share of the key light that comes back from the far side. The smaller, the clearer its direction.</summary>
    public static float KeyBounce
    {
        get => Current._keyBounce;
        set => Current._keyBounce = value;
    }

    public static float ReflectionIntensity
    {
        get => Current._reflectionIntensity;
        set => Current._reflectionIntensity = value;
    }

    /// <summary>The background of cameras that clear to the sky. With null they clear to their own colour.</summary>
    public static Material? SkyMaterial
    {
        get => Current._skyMaterial;
        set => Current._skyMaterial = value;
    }

    /// <summary>Fog that is switched off keeps its kind and values.</summary>
    public static bool HasFog
    {
        get => Current._hasFog;
        set => Current._hasFog = value;
    }

    public static FogKind FogKind
    {
        get => Current._fogKind;
        set => Current._fogKind = value;
    }
    public static Color FogColor
    {
        get => Current._fogColor;
        set => Current._fogColor = value;
    }

    /// <summary>
    /// Fog colours from near to far, used while <see cref="Surface.GRADIENT_FOG"/> is on. Their alpha scales the fog's opacity.
    /// </summary>
    public static Gradient? FogGradient
    {
        get => Current._fogGradient;
        set => Current._fogGradient = value;
    }

    /// <summary>Distance in metres at which linear fog begins.</summary>
    public static float FogStart
    {
        get => Current._fogStart;
        set => Current._fogStart = value;
    }

    /// <summary>Distance in metres at which linear fog is opaque.</summary>
    public static float FogEnd
    {
        get => Current._fogEnd;
        set => Current._fogEnd = value;
    }

    /// <summary>Density per metre of the two exponential kinds of fog.</summary>
    public static float FogDensity
    {
        get => Current._fogDensity;
        set => Current._fogDensity = value;
    }

    /// <summary>Restores the default office lighting, so that no scene inherits that of the one before.</summary>
    internal static void Reset() => Run.Get<SceneLighting>()._values = new();

    sealed class Values
    {
        internal Color _skyColor = Color.Hex("#FFF4E0"),
            _equatorColor = Color.Hex("#EEDFD2"),
            _groundColor = Color.Hex("#B08C86"),
            _keyColor = Color.Hex("#FFE6C0"),
            _fogColor = Color.Hex("#F3DEC6");
        internal float _ambientIntensity = 0.86f,
            _keyIntensity = 0.42f,
            _keyBounce = DEFAULT_KEY_BOUNCE,
            _fogStart = 7,
            _fogEnd = 45,
            _fogDensity = 0.02f,
            _reflectionIntensity = 1;
        internal Vector3 _keyDirection = DEFAULT_KEY_DIRECTION;
        internal bool _hasFog = true;
        internal FogKind _fogKind = FogKind.Linear;
        internal Gradient? _fogGradient;
        internal Material? _skyMaterial;
    }
}
