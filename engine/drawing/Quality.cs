namespace Engine;

/// <summary>Graphics quality settings. The renderer applies only those that make a difference on the current machine.</summary>
public sealed class Quality
{
    public static Quality Current => Run.Get<Quality>();

    /// <summary>Samples per pixel; 0 turns antialiasing off.</summary>
    public int Antialiasing { get; set; } = 4;

    /// <summary>Number of top mip levels to skip; each halves the texture resolution.</summary>
    public int MipmapLimit { get; set; }

    /// <summary>0 never, 1 where a texture asks for it, 2 always.</summary>
    public int AnisotropicFiltering { get; set; } = 2;

    public bool RealtimeReflections { get; set; }
    public int PixelLights { get; set; } = 10;
    public bool SoftParticles { get; set; } = true;

    /// <summary>0 no shadows, 1 hard shadows only, 2 all.</summary>
    public int Shadows { get; set; } = 2;

    /// <summary>0 low to 3 very high.</summary>
    public int ShadowResolution { get; set; } = 3;

    public float ShadowNearOffset { get; set; }
    public float ShadowDistance { get; set; } = 100;

    /// <summary>Above 1, finer levels of detail are kept to a greater distance.</summary>
    public float LodBias { get; set; } = 2;

    /// <summary>The finest level of detail that is shown; 0 is the finest there is.</summary>
    public int FinestLod { get; set; }

    public int BonesPerVertex { get; set; } = 4;
}
