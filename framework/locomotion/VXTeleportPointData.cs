namespace Vorlix.Locomotion;

/// <summary>The authored data of a teleport point.</summary>
internal sealed class VXTeleportPointData : DataAsset
{
    internal VXTeleportPoint.Accessibility _accessibility;

    /// <summary>Per-level overrides of the starting accessibility; the first match wins.</summary>
    internal IReadOnlyList<LevelAccessibility> _levelAccessibilityOverrides = [];

    internal VXPhysicsSFXManager.FootstepSubstance _footstepSubstance;

    /// <summary>Width (X) and depth (Z) in metres of the area around the point that the player's head must arrive in.</summary>
    internal Vector3 _boundaries = new(1, 0, 1);

    /// <summary>The points that this one can be reached from. For a two-way link, each point lists the other.</summary>
    internal readonly List<VXTeleportPointData> _defaultLinkedPoints = [];

    /// <summary>Aim triggers per source point, for points that don't use a single collider.</summary>
    internal IReadOnlyList<PointConnectionConfig> _allPossibleConnectionConfigs = [];

    /// <summary>Creates two-way links between all the given points.</summary>
    public static void LinkAll(params ReadOnlySpan<VXTeleportPointData> points)
    {
        foreach (var point in points)
        {
            foreach (var other in points)
            {
                if (other != point && !point._defaultLinkedPoints.Contains(other))
                    point._defaultLinkedPoints.Add(other);
            }
        }
    }

    public Vector3 Boundaries => _boundaries;

    public IReadOnlyList<PointConnectionConfig> AllPossibleConnectionConfigs => _allPossibleConnectionConfigs;

    public VXPhysicsSFXManager.FootstepSubstance GetFootstepSubstance() => _footstepSubstance;

    public VXTeleportPoint.Accessibility GetDefaultAccessibilityState() => _accessibility;

    /// <summary>Returns a copy that the caller may change.</summary>
    public List<VXTeleportPointData> GetDefaultLinkedPoints() => [.. _defaultLinkedPoints];

    /// <summary>Whether the active level overrides the starting accessibility.</summary>
    public bool HasDefaultAccessibilityOverride(out VXTeleportPoint.Accessibility accessibility)
    {
        accessibility = VXTeleportPoint.Accessibility.Available;
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var levelOverride in _levelAccessibilityOverrides)
        {
            if (levelOverride.level != level)
                continue;

            accessibility = levelOverride.accessibility;
            return true;
        }

        return false;
    }

    public sealed record LevelAccessibility(LevelData level, VXTeleportPoint.Accessibility accessibility);
}

/// <summary>The aim trigger of a teleport point for one source point.</summary>
internal struct PointConnectionConfig(VXTeleportPointData fromPoint, TransformSettings triggerSettings)
{
    readonly VXTeleportPointData _fromPoint = fromPoint;
    readonly TransformSettings _triggerSettings = triggerSettings;
    Collider? _Collider;

    /// <summary>The source point, on which the player stands while aiming.</summary>
    public readonly VXTeleportPointData FromPoint => _fromPoint;

    /// <summary>The trigger box, relative to the destination point.</summary>
    public readonly TransformSettings TriggerSettings => _triggerSettings;

    public readonly Collider? Collider => _Collider;

    /// <summary>Stores the trigger collider built for this connection.</summary>
    public void Init(Collider collider) => _Collider = collider;

    public readonly void ToggleCollider(bool on) => _Collider?.Enabled = on;
}

/// <summary>Identifies a teleport region. It holds only a name.</summary>
internal sealed class VXTeleportRegionData : DataAsset;

/// <summary>The beacon colour for each accessibility state.</summary>
internal sealed class VXTeleportAccessibilityData : DataAsset
{
    internal AccessibilitySettings[] _Settings = [];

    /// <summary>Null if the state has no settings.</summary>
    public AccessibilitySettings? GetSettingsForAccessibility(VXTeleportPoint.Accessibility accessibility)
    {
        foreach (var settings in _Settings)
        {
            if (settings.Accessibility == accessibility)
                return settings;
        }

        return null;
    }

    public sealed class AccessibilitySettings(VXTeleportPoint.Accessibility accessibility, Color color)
    {
        readonly VXTeleportPoint.Accessibility _accessibility = accessibility;
        readonly Color _color = color;

        public VXTeleportPoint.Accessibility Accessibility => _accessibility;
        public Color Color => _color;
    }
}
