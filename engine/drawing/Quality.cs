namespace Engine;

/// <summary>How fine pictures are drawn. Drawing takes from it what makes a difference on the machine it runs on.</summary>
public sealed class Quality
{
    public static Quality Current => Run.Get<Quality>();

    /// <summary>Samples for each pixel; 0 leaves edges as they are.</summary>
    public int Antialiasing { get; set; } = 4;

    /// <summary>How often the size of textures is halved.</summary>
    public int MipmapLimit { get; set; }

    /// <summary>0 never, 1 where a texture asks for it, 2 always.</summary>
    public int AnisotropicFiltering { get; set; } = 2;

    public bool RealtimeReflections { get; set; }
    public int PixelLights { get; set; } = 10;
    public bool SoftParticles { get; set; } = true;

    /// <summary>0 none, 1 hard ones, 2 all.</summary>
    public int Shadows { get; set; } = 2;

    /// <summary>0 low to 3 very high.</summary>
    public int ShadowResolution { get; set; } = 3;

    public float ShadowNearOffset { get; set; }
    public float ShadowDistance { get; set; } = 100;

    /// <summary>Above 1, finer models are kept at a greater distance.</summary>
    public float LodBias { get; set; } = 2;

    /// <summary>The finest level of detail that is shown; 0 is the finest there is.</summary>
    public int FinestLod { get; set; }

    /// <summary>Bones that may carry one corner of a skin.</summary>
    public int BonesPerVertex { get; set; } = 4;
}
