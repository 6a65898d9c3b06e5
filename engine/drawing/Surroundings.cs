namespace Engine;

public enum FogKind { None, Linear, Exponential, Squared }

/// <summary>The light of a place: what shines from above, from around and from below, the key light, the air between.</summary>
public sealed class Surroundings
{
    Values _values = new();

    static Values Now => Run.Get<Surroundings>()._values;

    public static Color Sky { get => Now._sky; set => Now._sky = value; }
    public static Color Equator { get => Now._equator; set => Now._equator = value; }
    public static Color Ground { get => Now._ground; set => Now._ground = value; }

    /// <summary>How strong sky, equator and ground shine.</summary>
    public static float Ambient { get => Now._ambient; set => Now._ambient = value; }

    public static Color Key { get => Now._key; set => Now._key = value; }
    public static float KeyPower { get => Now._keyPower; set => Now._keyPower = value; }

    /// <summary>Towards the key light.</summary>
    public static Vector3 KeyDirection { get => Now._keyDirection; set => Now._keyDirection = value; }

    /// <summary>How strongly polished things mirror the place.</summary>
    public static float Reflections { get => Now._reflections; set => Now._reflections = value; }

    /// <summary>What cameras that show the sky show behind everything. Without one they show the colour of the fog.</summary>
    public static Material? SkyMaterial { get => Now._skyMaterial; set => Now._skyMaterial = value; }

    public static FogKind FogKind { get => Now._fogKind; set => Now._fogKind = value; }
    public static Color Fog { get => Now._fog; set => Now._fog = value; }

    /// <summary>Colours from where the fog begins to where it ends, in place of <see cref="Fog"/>. Their alpha thins it.</summary>
    public static Gradient? FogColors { get => Now._fogColors; set => Now._fogColors = value; }

    /// <summary>Metres at which linear fog begins.</summary>
    public static float FogStart { get => Now._fogStart; set => Now._fogStart = value; }

    /// <summary>Metres at which linear fog hides everything.</summary>
    public static float FogEnd { get => Now._fogEnd; set => Now._fogEnd = value; }

    /// <summary>For the other kinds: the thicker, the nearer.</summary>
    public static float FogDensity { get => Now._fogDensity; set => Now._fogDensity = value; }

    /// <summary>Every scene begins in the light of an office, whatever the last one has left.</summary>
    internal static void Reset() => Run.Get<Surroundings>()._values = new();

    sealed class Values
    {
        internal Color _sky = Color.Hex("#FFF4E0"), _equator = Color.Hex("#EEDFD2"), _ground = Color.Hex("#B08C86"), _key = Color.Hex("#FFE6C0"), _fog = Color.Hex("#F3DEC6");
        internal float _ambient = 0.86f, _keyPower = 0.42f, _fogStart = 7, _fogEnd = 45, _fogDensity = 0.02f, _reflections = 1;
        internal Vector3 _keyDirection = new(-0.45f, 0.75f, -0.65f);
        internal FogKind _fogKind = FogKind.Linear;
        internal Gradient? _fogColors;
        internal Material? _skyMaterial;
    }
}
